// What the player wants is kept here, and told to the service as soon as it can hear it: also after an outage.
#include "teams/live_voice.h"

#include <array>
#include <map>

#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/doors/toasts.h"
#include "core/event_points.h"
#include "core/stages/where.h"
#include "core/subsystem.h"
#include "core/switches.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "engine/device/sound.h"
#include "engine/device/speech.h"
#include "engine/scene/clock.h"
#include "handlers/social/messaging.h"
#include "messages/CHAT_SERVICE.h"
#include "net/codec/handlers.h"
using namespace CHAT_SERVICE;

namespace {
// A place for a channel; one without a name is free.
struct Channel {
  std::string name;
  bool isTold = false;   // the service knows that he is there
};
// Somebody else in at least one of the channels. He is forgotten when the last entry of micOpen
// goes, and his voice is made with his first packet.
struct Speaker {
  std::map<std::string, bool> micOpen;   // by channel
  // Once true it stays so until he is forgotten; CheckPlayerIsForceMute depends on it.
  bool wasHeard = false;
  float volume = 0;
  std::unique_ptr<SpeechOutput> voice;
};
struct Voices {
  std::array<Channel, 3> channels;       // he speaks in the first
  bool speaks = false, listens = true;   // in them
  bool isPaused = false;
  std::map<std::uint32_t, Speaker> speakers;
  List<std::uint32_t> muted;   // by the player
  bool isAmongMates = false;   // in a team or a room, which outlives its channels
  // Exists only while he speaks, isn't paused and there is a device; Update sends whatever it
  // gives.
  std::unique_ptr<SpeechInput> microphone;
  float gameVolume = 1;   // of everything else, softer while he speaks
  // No volumes are reported before this time.
  double reportAt = 0;
};
class LiveVoiceSubSystem : public ISubsystem {
 public:
  void Update() override;
  void Clear() override { LiveVoice::LeaveCompany(); }
};
}   // namespace
static const StartSubsystem<LiveVoiceSubSystem> kStart{SubSystemType::LiveVoiceManager};
static Voices gVoices;

// Channels

static void Tell(const Channel& channel, bool isIn) {
  // Compares addresses, not names: only the first place may announce an open microphone, the
  // others just listen.
  const bool speaks = gVoices.speaks && &channel == &gVoices.channels[0];
  Messaging::Join({.Channel = channel.name, .Uid = PlayerVoiceUid(), .IsIn = isIn, .IsMicOpen = speaks});
}
static void Leave(Channel& channel) {
  // The service is told only if it knew of him. The name is still needed here and for the
  // speakers, so the place is emptied last.
  if (channel.isTold) Tell(channel, false);
  for (auto& [uid, speaker] : gVoices.speakers) speaker.micOpen.erase(channel.name);
  std::erase_if(gVoices.speakers, [](auto& entry) { return entry.second.micOpen.empty(); });
  channel = {};
}

// What he wishes holds in the next channel too, and after a new start.
static constexpr const char *kMicOpen = "MicOpen", *kListenOpen = "ListenOpen";

static void OpenMicrophone() {
  // Assigning null closes the microphone; this is also how silence and a pause take effect.
  gVoices.microphone = gVoices.speaks && !gVoices.isPaused ? std::make_unique<SpeechInput>() : nullptr;
  if (!gVoices.microphone || *gVoices.microphone) return;
  gVoices.microphone = nullptr;   // there is none: nobody would hear him
  // The wish is withdrawn and saved as well, so that the buttons show him silent and the next
  // channel doesn't try again.
  gVoices.speaks = false;
  GamePrefs::SetInt(kMicOpen, 0);
  ShowMessageError("ID_NewChat_NoMicrophone");
}
static void Speak(bool speaks) {
  // The exchange returns the old value: without a change the microphone isn't opened again and the
  // service hears nothing.
  if (std::exchange(gVoices.speaks, speaks) == speaks) return;
  OpenMicrophone();
  gVoices.channels[0].isTold = false;   // it is told anew
}
static void Enter(Channel& channel, const std::string& name) {
  // The same name keeps the place as it is, with its speakers, and isn't announced again.
  if (channel.name == name) return;
  Leave(channel);
  channel.name = name;
}

namespace LiveVoice {
bool EnableRecord() { return !gSwitches.IsReView && GameQuality::RealVoice(); }
bool IsInChannel() { return !gVoices.channels[0].name.empty(); }
const std::string& ChannelName() { return gVoices.channels[0].name; }
// In a channel the live value counts, outside it the saved wish. Without one he is silent, but
// listens.
bool IsMicOpen() { return IsInChannel() ? gVoices.speaks : GamePrefs::GetInt(kMicOpen, 0) != 0; }
bool IsListenOpen() { return IsInChannel() ? gVoices.listens : GamePrefs::GetInt(kListenOpen, 1) != 0; }

void SDKJoinChannel(const std::string& channel, bool speaks, bool listens) {
  // Who neither speaks nor listens isn't brought in, but who is already in a channel may still
  // change to another.
  if (channel.empty() || !EnableRecord() || (!speaks && !listens && !IsInChannel())) return;
  if (ChannelName() != channel) PointEvent("战场语音使用");
  Enter(gVoices.channels[0], channel);
  // Noted on joining, because it decides later whether leaving the channels also forgets whom he
  // muted.
  gVoices.isAmongMates = Datas<Team>().IsTheTeam() || Datas<BattleRoom>().RoomData;
  Speak(speaks);
  gVoices.listens = listens;
  OnActUpdateInChannelPlayerState();
}
void SDKJoinSecondChannel(const std::string& channel) {
  // The further channels need a first one; without it the call does nothing.
  if (IsInChannel()) Enter(gVoices.channels[1], channel);
}
void SDKJoinThridChannel(const std::string& channel) {
  if (IsInChannel()) Enter(gVoices.channels[2], channel);
}
void SDKQuickSwitchChannel(const std::string& first, const std::string& second, const std::string& third) {
  // Enter only signs off; signing in waits for Update. When "a", "all" become "all", "a", he
  // leaves "a", then "all", and both are announced afterwards. Signing in at once would be undone
  // when the second place leaves "all".
  Enter(gVoices.channels[0], first);
  if (!second.empty()) SDKJoinSecondChannel(second);
  if (!third.empty()) SDKJoinThridChannel(third);
}
void SDKLeaveChannel() {
  for (Channel& channel : gVoices.channels) Leave(channel);
  gVoices.speakers.clear();
  // Among mates the muted stay muted, so a change of channel doesn't bring them back.
  if (!gVoices.isAmongMates) gVoices.muted.clear();
  // Only the live value ends; the saved wish is untouched and holds for the next channel.
  Speak(false);
  OnActUpdateInChannelPlayerState();
}
void LeaveCompany() {
  gVoices.isAmongMates = false;
  // In a battle the channels stay. As the mark has gone, the next SDKLeaveChannel also forgets the
  // muted.
  if (!IsInBattle()) SDKLeaveChannel();
}
void Pause(bool isPaused) {
  if (std::exchange(gVoices.isPaused, isPaused) == isPaused) return;
  // Follows the new isPaused, so it has to come after the exchange: it closes the microphone, or
  // opens it again if he still speaks.
  OpenMicrophone();
  for (auto& [uid, speaker] : gVoices.speakers) speaker.voice = nullptr;   // what he was saying ends, too
}
void SDKMuteLocalAudioStream(bool mute) {
  // Saved even outside a channel, since Join takes the wish from here.
  GamePrefs::SetInt(kMicOpen, !mute);
  if (IsInChannel()) Speak(!mute);
  OnActUpdateInChannelPlayerState();
}
static void Listen(bool listens) {
  GamePrefs::SetInt(kListenOpen, listens);
  gVoices.listens = listens;
}
void SDKMuteAllRemoteAudioStreams(bool mute) {
  Listen(!mute);
  // Listening to everybody again also lifts what was muted one by one.
  if (!mute) gVoices.muted.clear();
  OnActUpdateInChannelPlayerState();
}

// Others

static const Speaker* Find(std::uint32_t uid) {
  const auto found = gVoices.speakers.find(uid);
  return found == gVoices.speakers.end() ? nullptr : &found->second;
}
// Whoever can be heard in one of the further channels alone speaks for the other side, until he does speak to all.
bool CheckPlayerIsForceMute(std::uint32_t uid) {
  // With "a" as his first channel, a speaker known in "all" alone counts as mute. One known in
  // both doesn't, nor does one who has been heard.
  const Speaker* speaker = Find(uid);
  return speaker && !speaker->wasHeard && speaker->micOpen.size() == 1 && !speaker->micOpen.contains(ChannelName());
}
bool CheckPlayerIsMicOpen(std::uint32_t uid) {
  const Speaker* speaker = Find(uid);
  return speaker && !CheckPlayerIsForceMute(uid) &&
         std::any_of(speaker->micOpen.begin(), speaker->micOpen.end(), [](auto& one) { return one.second; });
}
bool CheckPlayerIsListenOpen(std::uint32_t uid) { return IsListenOpen() && !gVoices.muted.Contains(uid); }
float GetPlayerVolumeInfo(std::uint32_t uid) {
  // Find can't return null here: CheckPlayerIsMicOpen is true only for a speaker who is known.
  return CheckPlayerIsListenOpen(uid) && CheckPlayerIsMicOpen(uid) ? Find(uid)->volume : 0;
}
void SDKMuteRemoteAudioStream(std::uint32_t uid, bool mute) {
  // Everybody was off and one is wanted: listening goes on, and all known speakers are muted
  // first. With 1, 2 and 3 present, choosing 2 leaves 1 and 3 muted.
  if (!mute && !IsListenOpen()) {   // he alone is to be heard
    Listen(true);
    for (const auto& [other, speaker] : gVoices.speakers) gVoices.muted.push_back(other);
  }
  // Removes every copy before one may be added, so muting twice still leaves a single entry.
  std::erase(gVoices.muted, uid);
  if (mute) gVoices.muted.push_back(uid);
  OnActUpdateInChannelPlayerState();
}
}

// The service

static bool MayCome(const TSM_VOICE& msg) {
  constexpr std::size_t kMostSpeakers = 50;   // each has a decoder
  const auto isHere = [&](const Channel& channel) { return channel.name == msg.Channel.Get(); };
  // Free places have an empty name, so a message without a channel would match them; it is refused
  // first. When the list is full, those already in it still get through, or they could never sign
  // off.
  return !msg.Channel.Get().empty() && std::ranges::any_of(gVoices.channels, isHere) &&
         (gVoices.speakers.size() < kMostSpeakers || gVoices.speakers.contains(msg.Uid));
}
static void OnVoice(const TSM_VOICE& msg) {
  if (!MayCome(msg)) return;
  auto& speaker = gVoices.speakers[msg.Uid];
  if (msg.IsIn)
    speaker.micOpen[msg.Channel] = msg.IsMicOpen;
  else
    speaker.micOpen.erase(msg.Channel);
  if (!msg.IsMicOpen) speaker.volume = 0;
  // The lookup above makes an entry for anyone. If he is in no channel after this message, it goes
  // again, also for a sign-off of somebody unknown.
  if (speaker.micOpen.empty()) gVoices.speakers.erase(msg.Uid);
  LiveVoice::OnActUpdateInChannelPlayerState();
}
static void OnSpeech(const TSM_SPEECH& msg) {
  constexpr float kQuiet = 15 / 255.f;
  const auto found = gVoices.speakers.find(msg.Uid);
  // Packets make no speakers: he must have been announced by OnVoice. During a pause they are
  // dropped, or his voice would be made anew.
  if (found == gVoices.speakers.end() || gVoices.isPaused) return;
  Speaker& speaker = found->second;
  if (!speaker.voice) speaker.voice = std::make_unique<SpeechOutput>();
  const float level = speaker.voice->Hear(msg.Packet, !LiveVoice::CheckPlayerIsListenOpen(msg.Uid));
  // 15/255 is about 0.06: a level of 0.05 counts as silence and doesn't make him heard, one of 0.1
  // does both.
  speaker.volume = level > kQuiet ? level : 0;
  speaker.wasHeard |= speaker.volume > 0;
}
const Handlers kVoices{{SM_VOICE, OnVoice}, {SM_SPEECH, OnSpeech}};

// The names of the channels are kept and only marked as untold, so Update announces them all after
// the next login. It runs at each Update while logged out, and so reports a change only if there
// were speakers to forget.
static void ForgetService() {
  for (Channel& channel : gVoices.channels) channel.isTold = false;
  if (!std::exchange(gVoices.speakers, {}).empty()) LiveVoice::OnActUpdateInChannelPlayerState();
}

// While he speaks, the game is softer.
static void MoveGameVolume() {
  constexpr float kBesideSpeech = 0.2f, kASecond = 0.8f;
  const float goal = gVoices.speaks && LiveVoice::IsInChannel() ? kBesideSpeech : 1;
  if (gVoices.gameVolume == goal) return;
  // The volume moves by 0.8 a second, so the way from 1 to 0.2 takes one second; a frame of 0.1
  // seconds goes from 1 to 0.92. The clamp lets the last step end exactly on the goal, where the
  // comparison above stops it.
  const float step = kASecond * gClock.delta;
  gVoices.gameVolume += std::clamp(goal - gVoices.gameVolume, -step, step);
  SetMasterVolume(gVoices.gameVolume);
}
void LiveVoiceSubSystem::Update() {
  constexpr double kReports = 0.4;   // seconds
  // Stands before the login check, so the game's volume comes back even when the service is away.
  MoveGameVolume();
  if (!Messaging::IsLoggedIn()) return ForgetService();
  for (Channel& channel : gVoices.channels)
    if (!channel.name.empty() && !std::exchange(channel.isTold, true)) Tell(channel, true);
  if (gVoices.microphone && LiveVoice::IsInChannel())
    for (const std::string& packet : gVoices.microphone->Packets())
      Send(CM_SPEECH, {.Channel = LiveVoice::ChannelName(), .Packet = packet});
  // With nobody there, or within 0.4 seconds of the last report, listeners aren't called.
  if (gVoices.speakers.empty() || gClock.seconds < gVoices.reportAt) return;
  gVoices.reportAt = gClock.seconds + kReports;
  LiveVoice::OnActVolumeIndicationCallback();
}
