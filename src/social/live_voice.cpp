// The place of spoken chat among the subsystems, and what it remembers.
#include "social/live_voice.h"

#include "core/device/game_quality.h"
#include "core/subsystem.h"
#include "engine/lang/list.h"
#include "engine/lang/log.h"

namespace {
// Empty on purpose of its place: kStart registers it as LiveVoiceManager, while the state lives in
// the variables below.
class LiveVoiceSubSystem : public ISubsystem {};
}   // namespace
static const StartSubsystem<LiveVoiceSubSystem> kStart{SubSystemType::LiveVoiceManager};

static std::string gChannel;   // empty: in none
static bool gSpeaks = false, gListens = true;
// Players muted one by one. Each is listed at most once, as a number is erased before it is added.
static List<std::uint32_t> gUnheard;

namespace LiveVoice {
bool EnableRecord() { return GameQuality::RealVoice(); }
bool IsInChannel() { return !gChannel.empty(); }
const std::string& ChannelName() { return gChannel; }
bool IsMicOpen() { return gSpeaks; }
bool IsListenOpen() { return gListens; }

void SDKJoinChannel(const std::string& channel, bool speaks, bool listens) {
  // An empty name would read as being in no channel, so it is ignored and the present channel
  // stays.
  if (channel.empty()) return;
  gChannel = channel, gSpeaks = speaks, gListens = listens;
  LogInfo(Ui, "in a voice channel, which is silent here");
}
void SDKLeaveChannel() { gChannel.clear(), gSpeaks = false; }
void SDKMuteLocalAudioStream(bool mute) { gSpeaks = !mute; }
// Also forgets the single mutes: mute player 7, then unmute everyone, and 7 is heard again.
void SDKMuteAllRemoteAudioStreams(bool mute) { gListens = !mute, gUnheard.clear(); }
bool CheckPlayerIsListenOpen(std::uint32_t player) { return gListens && !gUnheard.Contains(player); }
void SDKMuteRemoteAudioStream(std::uint32_t player, bool mute) {
  std::erase(gUnheard, player);
  if (mute) gUnheard.push_back(player);
}
}
