// Clips that are recorded for a team's room, and those that others have sent there.
#include "data/global/player/player.h"
#include "engine/device/microphone.h"
#include "engine/device/recording.h"
#include "engine/device/sound.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "teams/TeamVoiceRecordPlay.h"
#include "teams/live_voice.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_SOCIAL_TEAM;

namespace {
// Puts the player, as "me", into a team of one, since clips belong to a team's room. The tests let
// others speak with Hear and recognise what is playing by its length.
struct Clips : Lobby, testing::Test {
  Clips() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    Receive(SCM_TEAM_INFO,
            {.Team = stTeam{.TeamID = "1",
                            .Team_Type = ETeamType_PVP,
                            .Team_Mode = 1,
                            .Member_CountMax = 6,
                            .Captain_RoleID = "me",
                            .Members = {stTeamMember{.Role = stRole{.RoleID = "me", .RoleName = "me"}}}}});
    Pass(1);
  }
  ~Clips() override {
    // Voice settings and the microphone's source outlive the fixture, so they are put back for the
    // next test.
    LiveVoice::SDKLeaveChannel();
    LiveVoice::SDKMuteAllRemoteAudioStreams(false);
    Microphone::gSpoken = nullptr;
  }
  // A steady tone of 5000 at 8000 samples a second: two seconds are 16000 samples.
  static std::string Spoken(int seconds) {
    constexpr int kPerSecond = 8000;
    return WriteRecording({List<std::int16_t>(std::size_t(seconds * kPerSecond), 5000), kPerSecond});
  }
  void Hear(const char* role, int seconds) {
    Receive(SCM_TEAM_VOICE, {.Role = stRole{.RoleID = role, .RoleName = role}, .DataStream = Spoken(seconds)});
  }
  float Playing() {   // how long that clip is; 0: none
    const auto mouth = Scene().Find("_AudioSounds_/_Voice_");
    const auto source = mouth ? mouth->Get<AudioSource>() : nullptr;
    return source && source->IsPlaying() ? source->clip->Seconds() : 0;
  }
};
}

// The lengths 2, 1 and 4 tell the clips apart. Ann's plays at 0.2 seconds, Ben's at 2.2, and at
// 3.2 there is silence, as the player's own is left out.
TEST_F(Clips, AreHeardOneAfterTheOtherAndOnce) {
  Hear("ann", 2);
  Hear("ben", 1);
  Hear("me", 4);
  Pass(0.2f);
  EXPECT_EQ(Playing(), 2);
  Pass(2);
  EXPECT_EQ(Playing(), 1);
  Pass(1);
  EXPECT_EQ(Playing(), 0) << "nobody hears himself";
}
TEST_F(Clips, OfWhomThePlayerDoesntHearAreDropped) {
  LiveVoice::SDKMuteRemoteAudioStream(GetPlayerVoiceId("ann"), true);
  Hear("ann", 2);
  Pass(0.2f);
  EXPECT_EQ(Playing(), 0);
  // Ben's clip comes while everybody is silenced. It must not be kept and played once they are
  // heard again.
  LiveVoice::SDKMuteAllRemoteAudioStreams(true);
  Hear("ben", 2);
  Pass(0.2f);
  LiveVoice::SDKMuteAllRemoteAudioStreams(false);
  Pass(0.2f);
  EXPECT_EQ(Playing(), 0);
}
TEST_F(Clips, GoToTheRoomThatIsOpenAndFitIntoAMessage) {
  // Sixty seconds are 480,000 samples, 960,000 bytes at 16 bits each. What is sent must stay below
  // 65,000.
  Microphone::gSpoken = [] { return Spoken(60); };
  OnRecordClip(60);
  Pass(8);
  const std::string sent = Sent(CSM_TEAM_VOICE).DataStream;
  EXPECT_GT(sent.size(), 50'000u);
  EXPECT_LT(sent.size(), 65'000u);
  // The packing may change a sample a little, so 256 either way is allowed.
  EXPECT_NEAR(ReadRecording(sent)->samples[0], 5000, 256);
  // The team is gone before this second clip is ready, so it has no room to go to and isn't sent.
  OnRecordClip(1);
  Dispatch(SCM_TEAM_DELETE, "");
  Pass(2);
  EXPECT_EQ(CountSent(CSM_TEAM_VOICE), 1) << "he has left it meanwhile";
}
