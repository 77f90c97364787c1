/*
 * Both calls go through the same three slots: Update refreshes their bars every time it is called,
 * while SoundAlarm only stores the moment of a hit, which the next Update turns into light.
 */
#include "battle/hud/panels/Towers.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/tower_types.h"
#include "core/device/path_manager.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"

namespace {
struct Kind {
  int shipType;
  const char* alarm;
};
}   // namespace
// The place in this table is also the index into mTowers, so both must keep the same order.
constexpr Kind kKinds[] = {
    {kLowerTower, "DownTower"}, {kMainTower, "MiddleTower"}, {kUpperTower, "UpTower"}};   // from left to right
constexpr double kLights = 2, kAlarmGap = 10;                                             // seconds

void Towers::Tower::Show(Weak<ShipController> tower) {
  // Set before the early return, so the light still goes out when the tower no longer exists.
  mAlarm.SetActive(gClock.seconds < mAlarmed + kLights);
  if (!tower) return;
  const int hp = tower->Player().CurHp(), most = tower->Player().MaxHp();
  mTowerIcon->color = hp < 1 ? Colour4{0.39f, 0.39f, 0.39f, 1} : Colour4{};
  mFg->fillAmount = most > 0 ? float(hp) / float(most) : 0;
  mLabel->text = Format("{0}/{1}", hp, most);
}

void Towers::Update(bool ofTeam) {
  for (std::size_t i = 0; i < std::size(kKinds); ++i) mTowers[i]->Show(Battle().GetTower(kKinds[i].shipType, ofTeam));
}

void Towers::SoundAlarm(const ShipController& hit) {
  for (std::size_t i = 0; i < std::size(kKinds); ++i) {
    // A hit at second 100 lights until 102, and further hits stay silent until 110.
    if (hit.GetShipType() != kKinds[i].shipType || gClock.seconds < mTowers[i]->mAlarmed + kAlarmGap) continue;
    mTowers[i]->mAlarmed = gClock.seconds;
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(kKinds[i].alarm),
                                 ActorController::GetCachedCamera().Object().WorldPosition(), 1, 50,
                                 SoundType::BattleSound);
  }
}
