// What is said in the first three battles.
#include "battle/hud/news/GuideShipDescUILogic.h"

#include "battle/control/ActorController.h"
#include "core/device/path_manager.h"
#include "core/doors/battle.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"

const TemplateOf<GuideShipDescUILogic> kTemplate{"GuideShipDescFrame"};

void ShowShipDesc(int step, const std::string& text) { Open<GuideShipDescUILogic>().InitUI(step, text); }

void GuideShipDescUILogic::InitUI(int step, const std::string& text) {
  static constexpr const char* voices[] = {"xinshouyindao47", "xinshouyindao58", "xinshouyindao46"};
  mDescription->text = text;
  mSince = gClock.seconds;
  if (mAudioSource) mAudioSource->Stop();
  if (step < 0 || step >= int(std::size(voices))) return;
  mAudioSource = SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(voices[step]),
                                              ActorController::GetCachedCamera().Object().WorldPosition(), 1, 50,
                                              SoundType::BattleSound);
}

void GuideShipDescUILogic::OnUpdate() {
  constexpr double kReads = 12;   // seconds
  Screen::OnUpdate();
  if (gClock.seconds - mSince > kReads) Close();
}

void GuideShipDescUILogic::HideUI() {
  if (mAudioSource) mAudioSource->Stop();
  Screen::HideUI();
}
