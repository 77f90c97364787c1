// What the sea chart shows besides ships and flags: things that lie or float somewhere, aircraft, areas. Each is known
// by its kind and its number on the server, but what moves by itself.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ActorController;

enum class ChartMark {
  AirDrop,   // lie at a place
  BuffCircle,
  Wreck,
  Collect,
  SkillPackage,
  WaterBomb,
  Fighter,   // move
  Seaplane,
  SubmarineAircraft,
  OpenSkyTorpedo,
  Camera,
  Bomber,
  SupplyAircraft,
  BombTarget,   // of a raid
  Explosion,
  Area,   // have a radius
  SafeCircle,
  PoisonCircle,
};

struct ChartPlace {
  glm::vec3 place{0};              // in the world
  std::optional<float> heading;    // degrees; none: its sign stands upright
  float radius = 0;                // units of the world; 0: as large as its kind is
  std::optional<Colour4> colour;   // none: its kind's, like the next
  std::string sprite = {};
  std::string effect = {};   // that plays there
};

class ChartMarks : public GUIGridCell {
 public:
  ChartMarks();
  ~ChartMarks() override;
  void Init() override;
  void Show(ChartMark kind, int unit, const ChartPlace& place);   // also moves it
  void Resize(ChartMark kind, int unit, float radius);
  void Hide(ChartMark kind, int unit);
  void Follow(ChartMark kind, ActorController& craft);
  void Leave(const ActorController& craft);   // follows it no more
  void Update(bool isLarge);                  // in each frame

 private:
  struct Mark;
  Mark* Find(ChartMark kind, int unit);
  Mark* Of(const ActorController& craft);
  Mark& Take(ChartMark kind, int unit);
  void Free(Mark& mark);
  Node mTemplate{this, "Mark"};
  List<std::unique_ptr<Mark>> mMarks;
  List<int> mWrecksGoneEarly;   // removed before they came: those never appear
  int mFollowed = 0;            // numbers their marks
};
