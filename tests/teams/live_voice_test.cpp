// Voice channels: who is there, and what is heard. The servers of two captains stand between them.
#include "teams/live_voice.h"

#include <cmath>

#include "core/device/game_quality.h"
#include "core/doors/match.h"
#include "core/game_manager.h"
#include "core/subsystem.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "engine/device/speech.h"
#include "handlers/social/messaging.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_ROLE.h"
#include "tests/fixtures/lobby.h"
using namespace CHAT_SERVICE;

TEST(Speech, ArrivesAsLoudAsItWasSpoken) {
  // Static, so that the microphone's lambda can read it without a capture.
  static float loudness;
  Speech::gMicrophone = [] {
    // Two packets' worth at each call, as a sine whose peak is the wanted loudness.
    List<std::int16_t> samples;
    for (int i = 0; i < 2 * Speech::kPacket; ++i) samples.push_back(std::int16_t(loudness * std::sin(i * 0.1)));
    return samples;
  };
  SpeechInput microphone;
  SpeechOutput ear;
  for (const float loud : {0.f, 2000.f, 9000.f}) {
    loudness = loud;
    float heard = 0;
    // Only the last value counts; the earlier rounds let the sound settle.
    for (int i = 0; i < 5; ++i)
      for (const std::string& packet : microphone.Packets()) heard = ear.Hear(packet, true);
    // The mean loudness of a sine is its peak divided by the root of 2. A peak of 2000 gives 1414,
    // and 1414 / 8000 is about 0.18; 9000 gives about 0.80. The scale ends at 1.
    EXPECT_NEAR(heard, std::min(loud / std::sqrt(2.f) / 8000, 1.f), 0.05f);
  }
  EXPECT_EQ(ear.Hear("nonsense", true) >= 0, true);
  Speech::gMicrophone = nullptr;
}

namespace {
// Logs the player in to the message service without a real line, as the voice channels run over
// it. Come then plays the server's part and tells who is in a channel.
struct VoiceChannels : Lobby, testing::Test {
  VoiceChannels() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "7"};
    GameQuality::RealVoice.Set(true);
    // Opening the line does nothing here; the two messages below are the server's side of the
    // login.
    Messaging::gOpenLine = [] {};
    Messaging::Login({}, [](Messaging::Step, int) {});
    Dispatch(SM_READY, "");
    // The answer has to carry the number of the login request, or it couldn't be matched to it.
    Receive(SM_ANSWER, {.No = Sent(CM_LOGIN).No, .Code = Messaging::Done});
  }
  // The wishes for microphone and hearing last beyond a channel, so leaving it isn't enough: they
  // are set back as well.
  ~VoiceChannels() override {
    LiveVoice::SDKLeaveChannel();
    LiveVoice::SDKMuteLocalAudioStream(true);
    LiveVoice::SDKMuteAllRemoteAudioStreams(false);   // as at first
    Messaging::Logout();
    Messaging::gOpenLine = nullptr;
    GameQuality::RealVoice.Set(false);
  }
  void Come(const char* channel, std::uint32_t uid, bool micOpen = true) {
    Receive(SM_VOICE, {.Channel = channel, .Uid = uid, .IsIn = true, .IsMicOpen = micOpen});
  }
};
}

// The first channel holds the player's own side, the second everybody. Player 1 is in both, and
// player 2 only in the second, so 2 counts as silenced by force.
TEST_F(VoiceChannels, OthersAreHeardUnlessTheyAreSilencedOrOfTheOtherSide) {
  LiveVoice::SDKJoinChannel("team", false, true);
  LiveVoice::SDKJoinSecondChannel("all");
  Come("team", 1);
  Come("all", 1);
  Come("all", 2);
  Come("team", 3, false);
  EXPECT_TRUE(LiveVoice::CheckPlayerIsMicOpen(1));
  EXPECT_TRUE(LiveVoice::CheckPlayerIsForceMute(2));
  EXPECT_FALSE(LiveVoice::CheckPlayerIsMicOpen(3));
  LiveVoice::SDKMuteRemoteAudioStream(9, true);   // who isn't there yet
  LiveVoice::SDKMuteAllRemoteAudioStreams(true);
  EXPECT_FALSE(LiveVoice::CheckPlayerIsListenOpen(1));
  // Hearing is open again after this, but for player 1 alone: 3 stays silent with the rest, and so
  // does 9, who was silenced by himself.
  LiveVoice::SDKMuteRemoteAudioStream(1, false);   // he listens again
  EXPECT_TRUE(LiveVoice::IsListenOpen() && LiveVoice::CheckPlayerIsListenOpen(1));
  EXPECT_FALSE(LiveVoice::CheckPlayerIsListenOpen(3) || LiveVoice::CheckPlayerIsListenOpen(9)) << "only to him";
  // Silencing and opening for everybody clears the single choices, so 3 is heard again.
  LiveVoice::SDKMuteAllRemoteAudioStreams(true);
  LiveVoice::SDKMuteAllRemoteAudioStreams(false);
  EXPECT_TRUE(LiveVoice::CheckPlayerIsListenOpen(3)) << "to all";
  LiveVoice::SDKLeaveChannel();
  EXPECT_FALSE(LiveVoice::IsInChannel() || LiveVoice::CheckPlayerIsMicOpen(1));
}

TEST_F(VoiceChannels, WhatHeWishesHoldsInTheNextOne) {
  // Joins with the wishes as they stand, so each call shows what was kept from before.
  const auto join = [](const char* channel) {
    LiveVoice::SDKJoinChannel(channel, LiveVoice::IsMicOpen(), LiveVoice::IsListenOpen());
  };
  join("team");
  EXPECT_TRUE(!LiveVoice::IsMicOpen() && LiveVoice::IsListenOpen()) << "at first";
  LiveVoice::SDKMuteLocalAudioStream(false);
  LiveVoice::SDKMuteAllRemoteAudioStreams(true);
  LiveVoice::SDKLeaveChannel();
  // Joining with a closed microphone and open hearing must not change his own wishes. The next
  // channel has them the other way round.
  LiveVoice::SDKJoinChannel("battle", false, true);   // this battle's own choice
  LiveVoice::SDKLeaveChannel();
  join("next");
  Come("next", 1);
  EXPECT_TRUE(LiveVoice::IsMicOpen());
  EXPECT_FALSE(LiveVoice::CheckPlayerIsListenOpen(1));
}

TEST_F(VoiceChannels, WithoutAMicrophoneItStaysClosedAndHeReadsWhy) {
  Speech::gMicrophone = nullptr;
  // With no source set, SpeechInput looks for a real device. Where it finds one, the case can't be
  // tried.
  if (SpeechInput()) GTEST_SKIP() << "this computer has one";
  LiveVoice::SDKJoinChannel("team", false, true);
  LiveVoice::SDKMuteLocalAudioStream(false);
  EXPECT_FALSE(LiveVoice::IsMicOpen());
  EXPECT_TRUE(LiveVoice::IsInChannel()) << "he still listens";
  LiveVoice::SDKLeaveChannel();
  // A microphone that couldn't be opened must not be remembered as a wish either.
  EXPECT_FALSE(LiveVoice::IsMicOpen()) << "nor in the next channel";
}

TEST_F(VoiceChannels, InTheBackgroundNobodyIsHeard) {
  // There is something to send at each call, so silence below can only come from the pause.
  Speech::gMicrophone = [] { return List<std::int16_t>(2 * Speech::kPacket, 900); };
  LiveVoice::SDKJoinChannel("team", true, true);
  SubsystemMakers()[SubSystemType::LiveVoiceManager](GameManager::Instance().Object());
  // Compares the count before and after, as speech sent earlier is still counted.
  const auto spoken = [this] {
    const int before = CountSent(CM_SPEECH);
    Pass(0.2f);
    return CountSent(CM_SPEECH) > before;
  };
  EXPECT_TRUE(spoken());
  GameManager::OnApplicationPause(true);
  EXPECT_FALSE(spoken());
  EXPECT_TRUE(LiveVoice::IsMicOpen()) << "it comes back with him";
  GameManager::OnApplicationPause(false);
  EXPECT_TRUE(spoken());
  Speech::gMicrophone = nullptr;
}

// Player 1 is silenced in the room. With RoomData still set he stays silent in the battle's
// channel; without it he is heard there.
TEST_F(VoiceChannels, WhoStaysWithHisMatesKeepsThemSilent) {
  for (const bool stays : {true, false}) {
    Datas<BattleRoom>().RoomData =
        stays ? Ref<PROTO_CLIENT_GLOBAL_ROOM::TRoomInfo>(PROTO_CLIENT_GLOBAL_ROOM::TRoomInfo{}) : nullptr;
    LiveVoice::SDKJoinChannel("room", false, true);
    LiveVoice::SDKMuteRemoteAudioStream(1, true);
    LiveVoice::SDKLeaveChannel();
    LiveVoice::SDKJoinChannel("battle", false, true);
    EXPECT_EQ(LiveVoice::CheckPlayerIsListenOpen(1), !stays);
    LiveVoice::SDKLeaveChannel();
  }
}

TEST_F(VoiceChannels, WhoseCompanyEndsWhileHeIsAtSeaTalksOnThere) {
  for (const auto leave : {LeaveTeamRoom, LeaveBattleRoom, LeaveMatchRoom})
    for (const StageType stage : {StageType_Arena, StageType_Depot}) {
      // The stage is entered before he leaves, because it decides whether the channel closes: in
      // the arena he stays in it, in the depot he is out.
      EnterStage(stage);
      LiveVoice::SDKJoinChannel("his side's", false, true);
      leave();
      EXPECT_EQ(LiveVoice::IsInChannel(), stage == StageType_Arena);
    }
}

TEST_F(VoiceChannels, NobodyFillsThemWithStrangers) {
  LiveVoice::SDKJoinChannel("team", false, true);
  // A channel he isn't in and one without a name must not count, nor take up a place.
  Come("elsewhere", 7);
  Come("", 8);
  // Of these 2900 only the first 50 find room, 100 to 149. So 149 is known and 150 isn't.
  for (std::uint32_t uid = 100; uid < 3000; ++uid) Come("team", uid);
  for (const auto& [uid, isHeard] : {std::pair(7u, false), {8u, false}, {149u, true}, {150u, false}})
    EXPECT_EQ(LiveVoice::CheckPlayerIsMicOpen(uid), isHeard) << uid;
}
