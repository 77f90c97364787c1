// What the player's ship alone meets on her way: showers on one side of some seas, and what drifts in the air.
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "tables/StdGlobalVariables.h"

// Keeps one timer for rain and one for the pendant's particles, and shows the weather's drifting
// air before the main camera. CreateScreenParticles sets both timers and finds the weather that
// UpdateSurroundings then works from.
constexpr float kBetweenShowers = 30;   // seconds

void PlayerShipController::CreateScreenParticles() {
  mBattleRainCD = kBetweenShowers;
  mSkinPendantTime = 30;
  if (const auto rule = FindMetaData<StdGlobalVariables>(Variable::PaintPendantSeconds))
    mSkinPendantTime = float(rule->type_int);
  mWeather = WeatherControl::Instance();
  const auto eyes = Camera::Main();
  if (eyes && mWeather && !mWeather->air.empty()) mEnvParticle.Show(mWeather->air, eyes->Object(), {0, 0, 2});
}

void PlayerShipController::UpdateSurroundings() {
  mEnvParticle.SetSeen(GameQuality::Quality() != Quality_Low);
  CheckWeather();
  UpdateShipPendantState();
}

void PlayerShipController::CheckWeather() {
  if (!mWeather || !mWeather->showersFrom) return;
  if (GetPosition().x < *mWeather->showersFrom) {
    // On the dry side the timer is put back to full, so rain may begin as soon as she crosses
    // again. The exchange hands back the old value, so the rain is hidden once and not on every
    // frame.
    if (std::exchange(mBattleRainCD, kBetweenShowers) != kBetweenShowers) CameraBattleEffect::HideBattleRain();
    return;
  }
  mBattleRainCD += gClock.delta;
  // The timer starts full, so the first shower needs no wait. The callback sets it to 0, and the
  // next needs 30 seconds more on the rainy side.
  if (mBattleRainCD >= kBetweenShowers && CameraBattleEffect::GetBattleRainStatus() == BattleRain::None)
    CameraBattleEffect::ShowBattleRain({this, [this] { mBattleRainCD = 0; }});
}

void PlayerShipController::UpdateShipPendantState() {   // who wants so sees it only at first
  // Below zero means done, so the particles are hidden once at most.
  if (mSkinPendantTime < 0 || !Battle().IsGameStart()) return;
  mSkinPendantTime -= gClock.delta;
  if (mSkinPendantTime < 0 && GamePrefs::GetIntValue(PrefsType_ShowPendantInArena, 0) == 1)
    Trimmings.HidePendantParticles();
}
