// The buttons follow what the voice service says; who has just switched waits a moment before he switches again.
#include "teams/TeamVoiceRecordPlay.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/sound/sound_player.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/social/chat_blacklist.h"
#include "data/tables/variable_ids.h"
#include "engine/device/microphone.h"
#include "engine/device/recording.h"
#include "engine/device/sound.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "teams/live_voice.h"
#include "ui/framework/screen.h"

// Rooms with sides and rooms without take their pause from different variables; mAll tells which
// kind this is.
float TeamVoiceRecordPlay::PauseSeconds() const {
  return GameUtil::GetStdGlobalVariablesFloat(mAll.empty() ? Variable::CountryListsAge : Variable::VoiceMessage);
}

// In the cup's room he may have stayed: mates with whom he sails go before.
static bool IsWithHisGuild() {
  const auto& guild = Datas<Guild>().GuildInfo;
  return guild && LiveVoice::ChannelName() == guild->fleetid.Get();
}
void TeamVoiceRecordPlay::JoinVoiceChannel(const std::string& channel) {
  if (mChannel != channel) mPlayerVoices.clear();
  // Both names are kept even if he doesn't join now: a later touch on a button may call Join,
  // which uses them.
  mChannel = channel;
  mAll.clear();
  // Whoever is already in some other channel stays there; only the guild's is given up for this
  // one.
  if (!LiveVoice::IsInChannel() || IsWithHisGuild()) Join();
}
void TeamVoiceRecordPlay::JoinVoiceChannels(const std::string& ownSide, const std::string& all) {
  const bool isSame = LiveVoice::IsInChannel() && mChannel == ownSide && mAll == all;
  // SpeaksToAll compares the current channel with the old mAll, so it must be asked before mAll is
  // overwritten, and so must isSame.
  const bool speaksToAll = SpeaksToAll();
  if (mAll != all) mPlayerVoices.clear();
  mChannel = ownSide;
  mAll = all;
  if (isSame) return;
  // He spoke to all before, so the new channel for all comes first and he goes on speaking to all.
  // Otherwise Join puts his own side first.
  if (speaksToAll)
    LiveVoice::SDKQuickSwitchChannel(all, ownSide);
  else
    Join();
}
void TeamVoiceRecordPlay::Join() {   // who neither speaks nor listens stays out
  // Outside a channel these two answer from the saved wishes, so he comes in as he last chose. The
  // first channel must be joined before the second, which is refused without it.
  LiveVoice::SDKJoinChannel(mChannel, LiveVoice::IsMicOpen(), LiveVoice::IsListenOpen());
  if (!mAll.empty()) LiveVoice::SDKJoinSecondChannel(mAll);
}
bool TeamVoiceRecordPlay::SpeaksToAll() const { return !mAll.empty() && LiveVoice::ChannelName() == mAll; }

void TeamVoiceRecordPlay::UpdateRecord() {
  UpdateClips();
  // The seconds left of the pause: with a pause of 10 and a switch 4 seconds ago, 6 are left and
  // the ring is filled to 0.6.
  const float pause = PauseSeconds(), left = float(mSwitchedAt + pause - gClock.seconds);
  SetRootActive(LiveVoice::EnableRecord());
  mPause->fillAmount = pause > 0 && left > 0 ? left / pause : 0;
  mListenPause->fillAmount = 0;
  mIsSilent.SetActive(!LiveVoice::IsMicOpen());
  mIsDeaf.SetActive(!LiveVoice::IsListenOpen());
  const bool hasChoice = !mAll.empty() && LiveVoice::IsMicOpen();
  mTips->text = !hasChoice ? "" : Localise(SpeaksToAll() ? "ID_RealVoice_Channel_2" : "ID_RealVoice_Channel_1");
  mIcon->spriteName = !hasChoice ? "yuyin_mai" : SpeaksToAll() ? "yuyin_yang02" : "yuyin_yang01";
}
void TeamVoiceRecordPlay::OnVoiceClick() {   // silent, to his side, to all, silent …
  if (gClock.seconds < mSwitchedAt + PauseSeconds()) return ShowMessageError("ID_RealVoiceReset");
  const bool speaks = LiveVoice::IsMicOpen();
  // From his own side to all the two channels only change places. The microphone stays open and
  // mSwitchedAt is left alone, so no new pause begins.
  if (speaks && !mAll.empty() && !SpeaksToAll()) return LiveVoice::SDKQuickSwitchChannel(mAll, mChannel);
  mSwitchedAt = gClock.seconds;
  // He fell silent while speaking to all; when he opens the microphone again he starts with his
  // own side.
  if (!speaks && SpeaksToAll()) LiveVoice::SDKQuickSwitchChannel(mChannel, mAll);
  // Passing the present state as the mute flag turns it round. Outside a channel this only saves
  // the wish, which Join then reads; hence it comes before Join.
  LiveVoice::SDKMuteLocalAudioStream(speaks);
  if (LiveVoice::IsInChannel()) return;
  Join();
  if (!speaks) mSwitchedAt = kLongAgo;   // who came in by it may stop at once
}
void TeamVoiceRecordPlay::OnListenClick() {
  // An open ear is muted and a closed one opened. The wish is saved first, so a Join after it
  // already follows the new one.
  LiveVoice::SDKMuteAllRemoteAudioStreams(LiveVoice::IsListenOpen());
  if (!LiveVoice::IsInChannel()) Join();
}

// Clips

void TeamVoiceRecordPlay::AddVoice(const std::string& roleId, const std::string& clip) {
  // Clips are dropped on arrival, not when played, if he doesn't listen to the speaker, has him on
  // the blacklist or sent them himself.
  const bool isWanted = LiveVoice::CheckPlayerIsListenOpen(GetPlayerVoiceId(roleId)) && !CheckBlackList(roleId);
  if (isWanted && roleId != Datas<Player>().RoleId()) mPlayerVoices.push_back(clip);
}
void TeamVoiceRecordPlay::UpdateClips() {
  if (!LiveVoice::IsListenOpen()) mPlayerVoices.clear();
  // One clip at a time: the next waits until the last has ended. A sound that no longer exists
  // counts as ended.
  if (mPlayerVoices.empty() || (mHeard && mHeard->IsPlaying())) return;
  const auto next = ReadRecording(mPlayerVoices[0]);
  // Taken from the queue before it is known to be readable, so a broken clip is skipped and
  // doesn't block those behind it.
  mPlayerVoices.erase(mPlayerVoices.begin());
  if (next) mHeard = SoundPlayer::PlayVoice(std::make_shared<SoundClip>(*next));
}

void TeamVoiceRecordPlay::StartClip(int seconds) { RecordClip(seconds); }
Routine TeamVoiceRecordPlay::RecordClip(int seconds) {
  constexpr int kLongest = 7, kBits = 8;   // a message holds 64 kB
  // Asked for 12 seconds it records 7, asked for 0 it records 1.
  const int lasts = std::clamp(seconds, 1, kLongest);
  if (!RecordFinishedCallback) co_return;
  if (!Microphone::Start()) co_return ShowMessageError("ID_NewChat_NoMicrophone");
  co_await RealSeconds(float(lasts));
  auto spoken = ReadRecording(Microphone::Stop());
  if (!spoken) co_return ShowMessageError("ID_NewChat_VoiceSendFailed");
  // Cuts what exceeds the time: 3 seconds at 16000 samples a second leave at most 48000. The
  // minimum keeps a shorter recording from being filled up with silence.
  spoken->samples.resize(std::min(spoken->samples.size(), std::size_t(lasts * spoken->perSecond)));
  // The screen may have been hidden during the wait; then the clip is thrown away unsent.
  if (FindOwner<Screen>()->IsVisible()) RecordFinishedCallback(WriteRecording(*spoken, kBits));   // he is still there
}
