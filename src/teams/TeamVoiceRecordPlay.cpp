// The buttons follow what the voice service says; who has just switched waits a moment before he switches again.
#include "teams/TeamVoiceRecordPlay.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "teams/live_voice.h"

static float PauseSeconds() {
  constexpr int kPause = 100;   // a global variable
  return float(GameUtil::GetStdGlobalVariablesInt(kPause, 0));
}

void TeamVoiceRecordPlay::JoinVoiceChannel(const std::string& channel) {
  const bool speaks = LiveVoice::IsMicOpen(), listens = LiveVoice::IsListenOpen();
  if (LiveVoice::EnableRecord() && !LiveVoice::IsInChannel() && (speaks || listens))
    LiveVoice::SDKJoinChannel(channel, speaks, listens);
}
void TeamVoiceRecordPlay::UpdateRecord() {
  const float pause = PauseSeconds(), left = float(mSwitchedAt + pause - gClock.seconds);
  SetRootActive(LiveVoice::EnableRecord());
  mPause->fillAmount = pause > 0 && left > 0 ? left / pause : 0, mListenPause->fillAmount = 0;
  mIsSilent.SetActive(!LiveVoice::IsMicOpen()), mIsDeaf.SetActive(!LiveVoice::IsListenOpen());
  mTips->text = "";
}
void TeamVoiceRecordPlay::OnVoiceClick() {
  if (gClock.seconds < mSwitchedAt + PauseSeconds()) return ShowToast(Localise("ID_RealVoiceReset"));
  mSwitchedAt = gClock.seconds;
  LiveVoice::SDKMuteLocalAudioStream(LiveVoice::IsMicOpen());
}
void TeamVoiceRecordPlay::OnListenClick() { LiveVoice::SDKMuteAllRemoteAudioStreams(LiveVoice::IsListenOpen()); }
