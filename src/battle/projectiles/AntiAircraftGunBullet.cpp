// Rounds of guns against aircraft: straight on, through ships and past their aim, until they meet an enemy's plane.
#include "battle/aircraft/AirforceController.h"
#include "battle/control/masks.h"
#include "battle/projectiles/ArcBullet.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "core/scenes/layers.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using PROTO_ARENA_LOGIC::TargetInfo;

namespace {
// Flies rounds in a straight line at even speed and lets them end at land, at the sea or at a
// plane of the other team. The clocks, the hit test and the end of the flight come from ArcBullet
// and BulletBase; the overrides here change the path, the mask, who is passed through and how a
// hit is reported. Fire lets the base store the shot first and then draws a random size from it.
class AntiAircraftGunBullet : public ArcBullet {
 public:
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) override {
    // Has to come first: Size measures between mPos and mFireTarget, which the base sets here.
    ArcBullet::Fire(owner, speed, pos, target);
    GetGameObject()->scale = glm::vec3(Size(*owner));
  }

 protected:
  std::uint32_t FireLayer() const override { return MaskOf(LAYER_BUNKER, LAYER_BUNKER_NO_REFLECTION, LAYER_AIRFORCE); }
  bool FliesThrough(const ActorController& actor, glm::vec3) const override {
    // Land isn't asked about here, because Strikes settles the bunker layers before it looks for
    // an actor.
    return !actor.IsAirforce() || actor.IsTeam() == mOwner->IsTeam() || actor.IsGhostState();
  }
  void Report(const List<Weak<ActorController>>& struck) override {   // the carrier, which group, which plane
    List<Ref<TargetInfo>> targets;
    // Whatever isn't a plane, or is a plane without an owner, is left out, since the message names
    // a plane by way of its owner.
    for (auto& actor : struck)
      if (const auto plane = dynamic_cast<AirforceController*>(actor.Get()); plane && plane->Owner())
        targets.push_back(TargetInfo{.Index = std::uint32_t(plane->Owner()->RemoteIndex),
                                     .HitPoint = std::uint32_t(plane->GetAirforceType()),
                                     .EquipSlot = std::uint32_t(plane->RemoteIndex)});
    if (!targets.empty()) SendAttackOK(targets, true);
  }
  bool ExcuteParticle() const override { return IsShotShown(*mOwner); }
  float Boost() const override { return 0; }
  bool Whistles() const override { return false; }
  // Not clamped: at part 1.5 the round is half its way beyond the aim, which is where its longest
  // lifetime ends.
  glm::vec3 PlaceAt(float part) const override { return mPos + (mFireTarget - mPos) * part; }

 private:
  float Size(const ShipController& owner) const {   // some look larger, the more so when they don't go far
    if (RandomRange(0.f, 1.f) > GameUtil::GetStdGlobalVariablesFloat(Variable::OddFlakShells, 0.5f)) return 1;
    // 0 at the muzzle, 1 at full range. With sizes from 1 to 2, a quarter of the range allows up
    // to 2 * 0.75 = 1.5.
    const float far = glm::distance(mPos, mFireTarget) / owner.Player().mAntiAircraftGunMaxRange;
    const float least = GameUtil::GetStdGlobalVariablesFloat(Variable::SmallestFlakShell, 1);
    // The inner max keeps the upper bound from falling below the lower: at three quarters of the
    // range 2 * 0.25 = 0.5 is raised to 1, and the size is exactly 1.
    return RandomRange(
        least, std::max(least, GameUtil::GetStdGlobalVariablesFloat(Variable::LargestFlakShell, 2) * (1 - far)));
  }
};
}   // namespace
const BulletKind kRound{BT_AircraftGunBullet, &NewBullet<AntiAircraftGunBullet>};
