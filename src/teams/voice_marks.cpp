// Of himself the player sees whether he speaks.
#include "teams/voice_marks.h"

#include "core/doors/toasts.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"

// Turns a role id into the voice number that LiveVoice goes by, then draws the mark or flips
// whether that person is heard. The player is told apart by his role id: for him the mark shows
// his own microphone, and he can neither be marked as unheard nor silenced here.
void ShowVoice(VoicePlayerVolume& mark, const std::string& roleId) {
  const bool isSelf = roleId == Datas<Player>().RoleId();
  const std::uint32_t player = GetPlayerVoiceId(roleId);
  mark.SetClose(!isSelf && !LiveVoice::CheckPlayerIsListenOpen(player));
  mark.SetMute(isSelf ? !LiveVoice::IsMicOpen() : !LiveVoice::CheckPlayerIsMicOpen(player));
}
void ShowVolume(VoicePlayerVolume& mark, const std::string& roleId) {
  mark.SetVolume(LiveVoice::GetPlayerVolumeInfo(GetPlayerVoiceId(roleId)));
}
void SilenceOrHear(const std::string& roleId, const std::string& name) {
  if (roleId == Datas<Player>().RoleId()) return;
  const std::uint32_t player = GetPlayerVoiceId(roleId);
  const bool wasHeard = LiveVoice::CheckPlayerIsListenOpen(player);
  // The state from before the change serves twice: somebody heard until now is muted, and the
  // toast speaks of refusing.
  LiveVoice::SDKMuteRemoteAudioStream(player, wasHeard);
  ForceToast({.mDesc = Localise(wasHeard ? "ID_RealVoice_Refuse" : "ID_RealVoice_Receive", name)});
}
