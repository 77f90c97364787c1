// Shells of guns: an arc that is higher the farther they go, fast at first.
#include <algorithm>

#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/geometry.h"
#include "core/stages/battle_clock.h"
#include "engine/scene/clock.h"
#include "settings/sound_player.h"
#include "tables/StdBullet.h"

// Moves a gun's shell along a curve by the share of its flight time that has passed. Fire sets
// that time from distance and speed and resets what the last shot left, since shells are reused;
// it needs the owner, whose range sets the boost. UpdateBullet advances the time, faster at first,
// asks PlaceAt for the place and tests for strikes every second frame. A shell that strikes
// nothing ends after one and a half times its flight time.
class MissileBullet : public BulletBase {
 public:
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) override {
    BulletBase::Fire(owner, speed, pos, target);
    mDistance = glm::distance(pos, target);
    // 500 units at 250 a second take 2 seconds, and the shell is gone after 3 at the latest.
    mBulletLifeTime = std::max(mDistance / std::max(speed, 1.f), 0.01f);
    mMaxLifeTime = 1.5f * mBulletLifeTime, mBulletTime = 0, mAccTime = kBoost;
    mACCFactor = std::clamp(mDistance / std::max(owner->Player().MaxFiringRange(), 1.f), 0.f, 1.f);
    mLastPos = pos, BulletFrame = 0;
    ExecuteTimeScale = bRemote ? ArenaSynTime::ComputeSynTimeExecuteScale(speed, mDistance, mRemoteTime) : 1;
    if (bEnableAudio && IsInPlayerView(pos))
      SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(SoundOf(*owner)), pos, 1, 50, SoundType::BattleSound);
  }

  void UpdateBullet() override {
    const float seconds = gClock.delta * ExecuteTimeScale;
    // The boost runs on scaled time, the limit on plain time.
    mAccTime = std::max(mAccTime - seconds, 0.f), mMaxLifeTime -= gClock.delta;
    // At full range time starts at nearly 4 times its pace, at no distance at 1.5 times; both sink
    // evenly to 1 over the boost.
    mBulletTime += seconds * (1 + mAccTime / kBoost * (0.5f + 2.5f * mACCFactor));
    const glm::vec3 before = GetGameObject()->position;
    MoveTo(PlaceAt(mBulletTime / mBulletLifeTime));
    const bool isTested = BulletFrame++ % 2;   // over the way of two frames
    // An untested frame notes where it began, and the next one tests from there, so no part of the
    // way is left out.
    if (!isTested) mLastPos = before;
    if (mMaxLifeTime < 0 || (isTested && Strikes(mLastPos, GetGameObject()->position, FliesThrough))) DestroyBullet();
  }

 private:
  static constexpr float kBoost = 0.3f;   // seconds

  static bool FliesThrough(const ActorController& actor) {
    return actor.IsGhostState() || actor.IsSuperDeepDivingState();
  }

  glm::vec3 PlaceAt(float part) const {   // past 1 it goes on falling
    const float far = std::clamp(mDistance / 250, 0.f, 1.f);
    // The point that bends the curve: 125 units give (7.5 + 15) * 0.5 = 11.25 for its height, 250
    // and more give 30.
    const glm::vec3 top{(mPos.x + mFireTarget.x) / 2, (15 * far + 15) * far, (mPos.z + mFireTarget.z) / 2};
    return GameUtil::Bezier(mPos, top, mFireTarget, part);
  }

  const std::string& SoundOf(const ShipController& ship) const {
    switch (ship.GetShipType()) {
      case Ship_Type_QuZhuJian: return BulletInfo()->fire_sound1;
      case Ship_Type_ZhanLieJian: return BulletInfo()->fire_sound2;
      default: return BulletInfo()->fire_sound;
    }
  }

  float mDistance = 0, mBulletTime = 0, mBulletLifeTime = 1, mMaxLifeTime = 0, mAccTime = 0, mACCFactor = 1;
  float ExecuteTimeScale = 1;   // what others fired catches up with their clock
  int BulletFrame = 0;
  glm::vec3 mLastPos{0};
};
const BulletKind kShell{0, &NewBullet<MissileBullet>};
