// Spoken chat. This platform has no voice service: it only remembers which channel the player is in, and whether he
// speaks and listens there.
#pragma once
#include <cstdint>
#include <string>

namespace LiveVoice {
bool EnableRecord();   // the player wants it
bool IsInChannel();
const std::string& ChannelName();
bool IsMicOpen();
bool IsListenOpen();
void SDKJoinChannel(const std::string& channelName, bool openMic, bool openListen);
void SDKLeaveChannel();
void SDKMuteLocalAudioStream(bool mute);
void SDKMuteAllRemoteAudioStreams(bool mute);

// Another player, by his number in voice channels
bool CheckPlayerIsListenOpen(std::uint32_t player);
void SDKMuteRemoteAudioStream(std::uint32_t player, bool mute);
}
