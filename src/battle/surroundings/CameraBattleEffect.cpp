// How long cracks stay, and how rain comes and goes.
#include "battle/surroundings/CameraBattleEffect.h"

#include "battle/control/ActorController.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "core/assets/resources.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/random.h"
#include "core/timers.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"

// Ends for the easing in Update: a layer within 0.1 of full or of dry is set there exactly, so
// that the tests for equality can skip it.
constexpr float kFull = 128, kNearlyFull = 127.9f, kNearlyDry = 0.1f;
// The pause outlasts the crack: one is seen for 2 seconds and the next may come after 2.5, so the
// lens is clear for at least half a second.
constexpr float kCrackSeconds = 2, kCrackPause = 2.5f;
constexpr int kLargest = 3, kCracks = 4;
constexpr const char *kLight = "YRLA_fx_yu_xiao", *kHeavy = "YRLA_fx_yu";

static Weak<CameraBattleEffect> sBattleEffect;

void CameraBattleEffect::CreateCameraBattleEffect() {
  sBattleEffect = &ActorController::GetCachedCamera().Object().GetOrAdd<CameraBattleEffect>();
}
void CameraBattleEffect::ShowBrokenRandom() {
  if (sBattleEffect && !AuditIsOpen()) sBattleEffect->ShowBroken(RandomRange(0, kCracks));
}
void CameraBattleEffect::ShowBrokenFullScreen() {
  if (sBattleEffect) sBattleEffect->ShowBroken(kLargest);
}
void CameraBattleEffect::ShowBroken(int type) {
  // A crack asked for too soon is dropped, not kept for later. mBrokenTime starts at 10, so the
  // first one need not wait.
  if (mBrokenTime <= kCrackPause) return;
  mBrokenTime = 0;
  mBrokenType = type;
}
int CameraBattleEffect::Broken() {
  return sBattleEffect && sBattleEffect->mBrokenTime < kCrackSeconds ? sBattleEffect->mBrokenType : -1;
}

void CameraBattleEffect::ShowBattleRain(Callback back) {
  if (!sBattleEffect) return;
  // Replaces a callback that still waits, which is then not called. The layers keep their level,
  // so rain that returns while the lens dries builds on what is left.
  sBattleEffect->mBack = std::move(back);
  sBattleEffect->mBattleRain = BattleRain::Show;
}
void CameraBattleEffect::HideBattleRain() {
  if (!sBattleEffect || sBattleEffect->mBattleRain == BattleRain::None) return;
  sBattleEffect->mBattleRain = BattleRain::Hide;
  // The falling drops go at once, while the layers on the lens dry bit by bit in Update.
  sBattleEffect->LetFall("");
}
BattleRain CameraBattleEffect::GetBattleRainStatus() {
  return sBattleEffect ? sBattleEffect->mBattleRain : BattleRain::None;
}
glm::vec3 CameraBattleEffect::RainOnLens() {
  if (!sBattleEffect) return glm::vec3(0);
  const auto& rain = sBattleEffect->mRain;
  return glm::vec3(rain[0], rain[1], rain[2]) / kFull;
}

void CameraBattleEffect::Update() {
  mBrokenTime += gClock.delta;
  // Capped at 1: a long frame of 0.6 seconds gives 1 and not 1.2, which would ask for more than
  // the whole way.
  const float part = std::min(2 * gClock.delta, 1.f);
  if (mBattleRain == BattleRain::Show) {   // one layer after the other
    for (int i = 0; i < 3; ++i) {
      if (mRain[i] == kFull) continue;
      mRain[i] = Ease(mRain[i], kFull, part);
      // Leaving here holds back the next layers until this one is full.
      if (mRain[i] < kNearlyFull) return;
      mRain[i] = kFull;
      // Comes once per build-up, because afterwards all three layers are full and the loop skips
      // them.
      if (i == 2) RainCycle();
    }
  } else if (mBattleRain == BattleRain::Hide) {
    for (int i = 2; i >= 0; --i) {
      if (mRain[i] == 0) continue;
      mRain[i] = Ease(mRain[i], 0, part);
      if (mRain[i] > kNearlyDry) return;
      mRain[i] = 0;
    }
    // Reached only when all layers are 0. The state and mBack are cleared before the call, so the
    // callback can start new rain without having it wiped.
    mBattleRain = BattleRain::None;
    std::exchange(mBack, {})();
  }
}

void CameraBattleEffect::RainCycle() {
  LetFall(kLight);
  const auto later = [this](float seconds, const char* rain) {
    GameManager::TimeManager().RegisteTime(seconds, {this, [this, rain] {
                                                       // Asked when the time comes, since the rain may have
                                                       // been hidden or the game may have ended in the
                                                       // meantime.
                                                       if (!Battle().IsGameEnd() && mBattleRain == BattleRain::Show)
                                                         LetFall(rain);
                                                     }});
  };
  // Light rain for 10 seconds, heavy until 20, light again until 30, then the lens dries.
  later(10, kHeavy);
  later(20, kLight);
  GameManager::TimeManager().RegisteTime(30, {this, &CameraBattleEffect::HideBattleRain});
}

void CameraBattleEffect::LetFall(const std::string& rain) {
  // The old effect goes first, so that two don't fall together. On low quality none follows it,
  // while the layers and timers run as before.
  Destroy(mFalling);
  if (rain.empty() || GameQuality::Quality() == Quality_Low) return;
  if (auto falling = ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetGameParticlePath(rain)))
    mFalling = &Object().Adopt(std::move(falling));
}
