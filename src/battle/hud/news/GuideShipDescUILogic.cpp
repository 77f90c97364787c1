// What is said in the first three battles.
#include "battle/hud/news/GuideShipDescUILogic.h"

#include "battle/control/ActorController.h"
#include "core/device/path_manager.h"
#include "core/doors/battle.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"

// Shows a text with a voice and lets it be closed after a second. InitUI can run again on the open
// screen: it replaces the text, stops the voice before and restarts the wait that OnUpdate
// measures. HideUI silences the voice along with the screen.
const TemplateOf<GuideShipDescUILogic> kTemplate{"GuideShipDescFrame"};

void ShowShipDesc(int step, const std::string& text) { Open<GuideShipDescUILogic>().InitUI(step, text); }

void GuideShipDescUILogic::InitUI(int step, const std::string& text) {
  static constexpr const char* voices[] = {"xinshouyindao47", "xinshouyindao58", "xinshouyindao46"};
  mDescription->text = text;
  mSince = gClock.seconds;
  mNextButton.SetActive(false);
  if (mAudioSource) mAudioSource->Stop();
  // For a step other than 0, 1 or 2 the text stands without a voice.
  if (step < 0 || step >= int(std::size(voices))) return;
  mAudioSource = SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(voices[step]),
                                              ActorController::GetCachedCamera().Object().WorldPosition(), 1, 50,
                                              SoundType::BattleSound);
}

void GuideShipDescUILogic::OnUpdate() {   // a finger that is still busy doesn't send her away
  constexpr double kRest = 1;             // second
  Screen::OnUpdate();
  mNextButton.SetActive(gClock.seconds - mSince >= kRest);
}

void GuideShipDescUILogic::HideUI() {
  if (mAudioSource) mAudioSource->Stop();
  Screen::HideUI();
}
