// What all warships are made of: hull, guns, masts, boats. x runs to port, y up, z to the bow; metres.
#pragma once
#include "art/shipyard/yards.h"

namespace view {

constexpr float SIDES[] = {1, -1};   // port, starboard
constexpr vec3 UP{0, 1, 0};
constexpr vec3 GLASS{0.05f, 0.07f, 0.09f}, WHITE{0.84f, 0.84f, 0.80f}, BRASS{0.74f, 0.55f, 0.29f}, SOOT{0.05f};

class Shipwright {
 public:
  explicit Shipwright(const ShipSpec& spec);
  virtual ~Shipwright() = default;
  ShipModel Build();

 protected:
  virtual void Compose() = 0;
  virtual vec3 Kerb(float t, float side) const;   // along the edge of her top deck, where something may stand
  int Dice(int salt, int sides) const;            // always the same for a ship

  // hull
  void Hull();
  void DeckPlan(Surface surface);
  void Ensign(vec3 foot);
  void Number(const std::function<vec3(vec2, float)>& at);
  void HullNumber();
  void Crest();
  void Decal();
  void Moorings();                                        // anchors, chains, capstans, bollards
  void HullSides();                                       // cable, gangway, boom, ladders
  void Rail(vec3 from, vec3 to, bool hasRings = false);   // with posts
  void RailRound(const Outline& outline, vec3 base);

  // houses
  enum Fit { Blind, Ports, Windows };
  float Storey(const Outline& plan, vec3 base, float height, Fit fit);   // returns the height of its roof
  float Tower(vec3 base, float width, float length, float height);
  void Ladder(vec3 foot, vec3 top);
  void Director(vec3 base, float size);   // range finder over a drum
  void Searchlight(vec3 base, float yaw);
  void Mast(vec3 foot, float height, float spread, bool hasRadar = true);
  void Funnel(vec3 base, float width, float length, float height);
  void Boat(vec3 place, float length, bool hangs);
  void Crane(vec3 foot, float height, float reach, float yaw);
  void Catapult(vec3 foot, float yaw);
  void Sailor(vec3 feet, int look);

  // weapons
  void Turret(float z, bool isRaised, bool isAft);
  void SmallGun(vec3 place, float yaw, float size);
  void Flak(vec3 place, float size);
  void Tubes(vec3 place);
  void Radars();
  void Rigging();
  void DressUp();
  void Lines(vec3 from, vec3 to, int count);   // flags or lanterns from mast to mast

  const ShipSpec& s;
  const Yard& yard;
  const HullLines hull;
  const float l, b;
  const vec3 dark, light;
  MeshBuilder m;
  std::vector<Mount> mounts;
  std::vector<vec3> sideGuns, tubes, funnels, radars, mastTops;
};

// For the time of a scope: the parts show only from nearby.
struct OnlyWhen {
  OnlyWhen(MeshBuilder& mesh, Seen seen) : mesh(mesh), before(mesh.seen) { mesh.seen = std::max(before, seen); }
  ~OnlyWhen() { mesh.seen = before; }
  MeshBuilder& mesh;
  Seen before;
};

std::shared_ptr<const Coat> PaintCoat(const ShipSpec& spec);
ShipModel BuildWarship(const ShipSpec& spec);
ShipModel BuildCarrier(const ShipSpec& spec);
ShipModel BuildSubmarine(const ShipSpec& spec);

}
