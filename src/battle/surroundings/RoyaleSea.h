// What the server lays on the sea of a battle of all against all: crates with skills, supplies from the air, the ring
// of poison. It goes with the scene.
#pragma once
#include <map>
#include <memory>

#include "battle/hud/chart/DiamondBattleMapItemLogic.h"
#include "battle/skills/SeaCircle.h"
#include "engine/scene/component.h"

namespace PROTO_ARENA_LOGIC {
struct TSM_DRUGCIRCLE;
struct TSM_INIT_AIRDROP;
struct TSM_INIT_SKILLBAG;
}

class RoyaleSea : public Component {
 public:
  static RoyaleSea& Here();
  void Update() override;

  // Crates. Who sails within the radius of one may take from it: MsgCmd_SkillPackageEnter tells of another crate or
  // none, MsgCmd_SkillPackageUpdate of other contents.
  void LayCrate(const PROTO_ARENA_LOGIC::TSM_INIT_SKILLBAG& crate);
  void FillCrate(std::uint32_t unit, const List<std::uint32_t>& skills);   // none: it is gone, until it gets some again
  void RemoveCrates();
  std::uint32_t CrateInReach() const { return mInReach; }   // 0: none
  List<std::uint32_t> SkillsInReach() const;                // those to be used first, then those that help

  void StartAirDrop(const PROTO_ARENA_LOGIC::TSM_INIT_AIRDROP& drop);
  bool HasAirWarning() const;   // for some seconds, once a plane comes
  void SetRing(const PROTO_ARENA_LOGIC::TSM_DRUGCIRCLE& ring);

 private:
  struct Crate {
    int row = 0;   // StdDiamondBattleSkillPackge
    glm::vec3 place{0};
    float radius = 0;
    List<std::uint32_t> skills;
    Weak<SceneObject> model;   // none: too far away to be seen
    std::shared_ptr<SeaCircle> circle;
  };
  struct AirDrop {
    glm::vec3 from{0}, to{0};
    double begins = 0, arrives = 0, lands = 0;   // by the game's clock
    Weak<SceneObject> plane, crate;
    bool hasEntered = false;   // the map
  };
  void ShowCrate(std::uint32_t unit, Crate& crate);
  bool Fly(std::uint32_t unit, AirDrop& drop);   // false: it is over
  std::map<std::uint32_t, Crate> mCrates;
  std::map<std::uint32_t, AirDrop> mAirDrops;
  std::uint32_t mInReach = 0;
  double mWarnsUntil = 0;   // by the game's clock
  std::shared_ptr<SeaCircle> mRing = std::make_shared<SeaCircle>(), mSafe = std::make_shared<SeaCircle>();
};
