// Nobody silences himself: his own microphone has its own button.
#include "social/VoiceMark.h"

#include "data/global/player/player.h"
#include "ui/common/widgets/VoicePlayerVolume.h"

// Turns a role into his voice account, then paints microphone and mute state from LiveVoice; while
// shown, events repaint it, and a touch flips whether that account is heard.
void VoiceMark::Show(const std::string& roleId) {
  mUid = GetPlayerVoiceId(roleId);
  ShowState();
}
void VoiceMark::ShowState() {
  const auto mark = mMark->Get<VoicePlayerVolume>();
  const bool isOwn = mUid == PlayerVoiceUid();
  mark->SetMute(isOwn ? !LiveVoice::IsMicOpen() : !LiveVoice::CheckPlayerIsMicOpen(mUid));
  mark->SetClose(!isOwn && !LiveVoice::CheckPlayerIsListenOpen(mUid));
  mMark->scale = glm::vec3(LiveVoice::IsInChannel() ? 1 : 0);   // hidden, it would hear of nothing
}
void VoiceMark::ShowVolume() { mMark->Get<VoicePlayerVolume>()->SetVolume(LiveVoice::GetPlayerVolumeInfo(mUid)); }
void VoiceMark::OnTouch() {
  // His present listening state goes in as the mute flag: open gives true and silences him, closed
  // gives false.
  if (LiveVoice::IsInChannel() && mUid != PlayerVoiceUid())
    LiveVoice::SDKMuteRemoteAudioStream(mUid, LiveVoice::CheckPlayerIsListenOpen(mUid));
}
