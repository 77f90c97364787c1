// Spoken chat: the player talks and listens in one channel, and may listen in two more. Who is there, whether he may be
// heard and how loud he is, by his voice number (GetPlayerVoiceId).
#pragma once
#include "engine/lang.h"

namespace LiveVoice {
inline Notification<> OnActVolumeIndicationCallback,
    OnActUpdateInChannelPlayerState;   // loudness; who is there, and how

bool EnableRecord();   // the player wants it
bool IsInChannel();
const std::string& ChannelName();
bool IsMicOpen();   // outside of channels: as he will join the next one
bool IsListenOpen();
void SDKJoinChannel(const std::string& channelName, bool openMic, bool openListen);
void SDKJoinSecondChannel(const std::string& channelName);   // only to listen
void SDKJoinThridChannel(const std::string& channelName);
void SDKQuickSwitchChannel(const std::string& channelName, const std::string& channelName2,
                           const std::string& channelName3 = "");
void SDKLeaveChannel();                    // all of them
void LeaveCompany();                       // his team or room is over for him; at sea he talks on with his side
void Pause(bool isPaused);                 // while the app is in the background nobody is heard, nor is he
void SDKMuteLocalAudioStream(bool mute);   // both are remembered
void SDKMuteAllRemoteAudioStreams(bool mute);

// One of the others
bool CheckPlayerIsMicOpen(std::uint32_t uid);
bool CheckPlayerIsForceMute(std::uint32_t uid);   // he is of the other side
bool CheckPlayerIsListenOpen(std::uint32_t uid);
float GetPlayerVolumeInfo(std::uint32_t uid);   // 0 to 1
void SDKMuteRemoteAudioStream(std::uint32_t uid, bool mute);
}
