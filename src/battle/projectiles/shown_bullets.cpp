// Projectiles that are only looked at: lava of a volcano, and effects that pass from ship to ship.
#include "battle/projectiles/shown_bullets.h"

#include "battle/control/controller_manager.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"

namespace {
// Its speed says how many seconds it takes.
class VolcanoBullet : public BulletBase {
 public:
  // Lays out an arc from the crater to the target. Its middle point is 20 to 60 % along the way
  // and 1.1 to 1.3 times as high as the higher end, by chance, so that lumps fired together spread
  // out.
  void Fire(Weak<ShipController> owner, float seconds, glm::vec3 pos, glm::vec3 target) override {
    BulletBase::Fire(owner, seconds, pos, target);
    const glm::vec3 middle = pos + (target - pos) * RandomRange(0.2f, 0.6f);
    mHightPos = {middle.x, std::max(pos.y, target.y) * RandomRange(1.1f, 1.3f), middle.z};
    mStart = gClock.seconds;
    // A floor of 0.1 s, because UpdateBullet divides by it.
    mSeconds = std::max(seconds, 0.1f);
    if (bEnableAudio) PlayFireSounds();
  }
  void UpdateBullet() override {
    constexpr float kLongest = 3;   // times its way: it has sunk by then
    // Goes by the clock and not by steps, so the flight takes equally long at any frame rate. It
    // isn't capped at 1: the lump follows its curve past the target until it is below the surface.
    const float part = float(gClock.seconds - mStart) / mSeconds;
    MoveTo(GameUtil::Bezier(mPos, mHightPos, mFireTarget, part));
    const glm::vec3 place = GetGameObject()->position;
    if (place.y >= 0 && part < kLongest) return;
    // No strike is tested for on the way, so the hit is filled in by hand, before DestroyBullet
    // ends the flight.
    mHitEnity = {HitType_Ground, nullptr, place};
    DestroyBullet();
  }

 private:
  glm::vec3 mHightPos{0};
  double mStart = 0;
  float mSeconds = 1;
};
}   // namespace

void TransferEffectBullet::SetTarget(std::uint32_t skill, int from, int to) {
  mSkill = skill;
  mFrom = from;
  mTo = to;
  mPart = 0;
}
void TransferEffectBullet::UpdateBullet() {
  // Looks both ships up in each frame, so the effect follows them as they move, and notices when
  // one is gone.
  const auto from = Battle().GetShipController(mFrom), to = Battle().GetShipController(mTo);
  // With a speed of 0.5 the passage takes 2 s, however far apart the ships are.
  mPart += gClock.delta * mBulletSpeed;
  if (from && to) MoveTo(glm::mix(from->GetCenterPos(), to->GetCenterPos(), std::min(mPart, 1.f)));
  // If either ship is missing the effect ends early, but the server is still told, just as on
  // arrival.
  if (from && to && mPart < 1) return;
  Send(PROTO_ARENA_SKILL::CM_SKILL_TRANSFER_EFFECT,
       {float(gClock.seconds), mSkill, std::uint32_t(mFrom), std::uint32_t(mTo)});
  Destroy();
}

const BulletKind kLava{BT_VolcanoSkillBullet, &NewBullet<VolcanoBullet>},
    kTransfer{BT_TransferEffectBullet, &NewBullet<TransferEffectBullet>};
