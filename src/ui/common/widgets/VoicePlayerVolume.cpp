// Draws the microphone and its bar.
#include "ui/common/widgets/VoicePlayerVolume.h"

#include "core/game_manager.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "ui/framework/lookup.h"

// Each reported level is a target that the bar climbs to and then falls from, two full bars a
// second, while the icon follows the bar. SetVolume notes target and direction, and Update does
// the moving. Closed outranks muted, but both are kept, so opening again brings the mute state
// back.
constexpr float kBarsPerSecond = 2;
constexpr const char *kSilent = "yuyin_mai01", *kOff = "yuyin_mai02", *kSpeaking = "yuyin_yuyin02";
const ComponentWord kWord{"VoicePlayerVolume", AddPlain<VoicePlayerVolume>};

void VoicePlayerVolume::Awake() {
  ShowLevel(0);
  SetClose(mIsClosed);
  if (!GameManager::Find<ISubsystem>(SubSystemType::LiveVoiceManager)) Object().SetActive(false);
}

void VoicePlayerVolume::ShowIcon(const char* name) {
  if (const Weak<Sprite> icon = Object().Get<Sprite>()) icon->spriteName = name;
}
void VoicePlayerVolume::ShowLevel(float level) {
  mCurVolume = std::clamp(level, 0.f, 1.f);
  if (const auto bar = GetUIComponet<Sprite>(Object(), "VoiceVolume")) bar->fillAmount = mCurVolume;
}

void VoicePlayerVolume::SetClose(bool endable) {
  mIsClosed = endable;
  if (const auto line = GetUIGameObject(Object(), "CloseLine")) line->SetActive(endable);
  if (!endable) return SetMute(mIsMute);
  ShowIcon(kOff);
  ShowLevel(0);
}

void VoicePlayerVolume::SetMute(bool mute) {
  mIsMute = mute;
  if (mIsClosed) return;
  ShowIcon(mute ? kOff : kSilent);
  if (mute) {
    ShowLevel(0);
    mBar = Bar::Stands;
  }
}

void VoicePlayerVolume::SetVolume(float volume) {
  mVolume = volume;
  // A zero has still replaced the target, so a rising bar turns at its next step.
  if (mIsClosed || volume <= 0) return;
  mBar = Bar::Rises;
  ShowIcon(kSpeaking);
}

void VoicePlayerVolume::MoveBar(float step) {
  if (mBar == Bar::Stands) return;
  // At 0.02 s a frame the step is 0.04: a level of 0.1 is passed at 0.12 in the third frame, and
  // the fourth begins the fall.
  ShowLevel(mCurVolume + (mBar == Bar::Rises ? step : -step));
  if (mBar == Bar::Rises && mCurVolume >= mVolume)
    mBar = Bar::Falls;
  else if (mCurVolume <= 0) {
    ShowLevel(mVolume);
    mBar = Bar::Stands;
  }   // until the next report
}

void VoicePlayerVolume::Update() {
  if (mIsClosed || mIsMute) return ShowLevel(0);
  MoveBar(kBarsPerSecond * gClock.delta);
  if (mCurVolume > 0)
    ShowIcon(kSpeaking);
  else
    SetMute(mIsMute);
}
