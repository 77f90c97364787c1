// The buttons follow what the voice service says; who has just switched waits a moment before he switches again.
#include "teams/TeamVoiceRecordPlay.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "teams/live_voice.h"

static float PauseSeconds() {
  constexpr int kPause = 100;   // a global variable
  return GameUtil::GetStdGlobalVariablesFloat(kPause);
}

void TeamVoiceRecordPlay::JoinVoiceChannel(const std::string& channel) {
  mChannel = channel, mAll.clear();
  if (!LiveVoice::IsInChannel()) Join();
}
void TeamVoiceRecordPlay::JoinVoiceChannels(const std::string& ownSide, const std::string& all) {
  const bool isSame = LiveVoice::IsInChannel() && mChannel == ownSide && mAll == all;
  const bool speaksToAll = SpeaksToAll();
  mChannel = ownSide, mAll = all;
  if (isSame) return;
  if (speaksToAll)
    LiveVoice::SDKQuickSwitchChannel(all, ownSide);
  else
    Join();
}
void TeamVoiceRecordPlay::Join() {   // who neither speaks nor listens stays out
  LiveVoice::SDKJoinChannel(mChannel, LiveVoice::IsMicOpen(), LiveVoice::IsListenOpen());
  if (!mAll.empty()) LiveVoice::SDKJoinSecondChannel(mAll);
}
bool TeamVoiceRecordPlay::SpeaksToAll() const { return !mAll.empty() && LiveVoice::ChannelName() == mAll; }

void TeamVoiceRecordPlay::UpdateRecord() {
  const float pause = PauseSeconds(), left = float(mSwitchedAt + pause - gClock.seconds);
  SetRootActive(LiveVoice::EnableRecord());
  mPause->fillAmount = pause > 0 && left > 0 ? left / pause : 0, mListenPause->fillAmount = 0;
  mIsSilent.SetActive(!LiveVoice::IsMicOpen()), mIsDeaf.SetActive(!LiveVoice::IsListenOpen());
  const bool hasChoice = !mAll.empty() && LiveVoice::IsMicOpen();
  mTips->text = !hasChoice ? "" : Localise(SpeaksToAll() ? "ID_RealVoice_Channel_2" : "ID_RealVoice_Channel_1");
  mIcon->spriteName = !hasChoice ? "yuyin_mai" : SpeaksToAll() ? "yuyin_yang02" : "yuyin_yang01";
}
void TeamVoiceRecordPlay::OnVoiceClick() {   // silent, to his side, to all, silent …
  if (gClock.seconds < mSwitchedAt + PauseSeconds()) return ShowToast(Localise("ID_RealVoiceReset"));
  const bool speaks = LiveVoice::IsMicOpen();
  if (speaks && !mAll.empty() && !SpeaksToAll()) return LiveVoice::SDKQuickSwitchChannel(mAll, mChannel);
  mSwitchedAt = gClock.seconds;
  if (!speaks && SpeaksToAll()) LiveVoice::SDKQuickSwitchChannel(mChannel, mAll);
  LiveVoice::SDKMuteLocalAudioStream(speaks);
  if (!LiveVoice::IsInChannel()) Join();
}
void TeamVoiceRecordPlay::OnListenClick() {
  LiveVoice::SDKMuteAllRemoteAudioStreams(LiveVoice::IsListenOpen());
  if (!LiveVoice::IsInChannel()) Join();
}
