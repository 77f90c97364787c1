// Teams of captains: who is in them, who leads them, and with whom they sail.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/battle.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_SOCIAL_TEAM;

namespace {
// Requests go straight to their answers, and each captain's send sorts what he is told into the
// records below, which the tests then read. Calls that the world wants to make later are only
// queued, until a test runs them itself. Ann has created a team before each test begins, so others
// can join hers at once, and she has to quit it before she makes another.
struct TeamsOfCaptains : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  TeamsOfCaptains() {
    // The delay is dropped and the call kept, so no test has to wait for real time.
    world.common.after = [this](float, std::function<void()> call) { later.push_back(std::move(call)); };
    for (Captain* captain : {&world.OfAccount("ann"), &world.OfAccount("ben"), &world.OfAccount("cid")}) {
      world.Meet(*captain);
      captain->send = [this, captain](Command command, const std::string& body) {
        // The latest team replaces the one before, while the clips in the next line are added up.
        if (command == SCM_TEAM_INFO) info[captain->role] = Decode<TSCM_TEAM_INFO>(body);
        if (command == SCM_TEAM_VOICE) heard[captain->role] += Decode<TSCM_TEAM_VOICE>(body).DataStream;
        if (command == SCM_TEAM_ERROR) error = Decode<TSCM_TEAM_ERROR>(body).Error;
        if (command == SCM_TEAM_MEMBER_ERROR) {
          // Two different captains are noted: the one who is at fault and the one who receives the
          // message.
          lacking = Decode<TSCM_TEAM_MEMBER_ERROR>(body).ErrorRole->RoleID;
          told = captain->role;
        }
      };
    }
    ann = world.RoomOf(world.OfAccount("ann"));
    ben = world.RoomOf(world.OfAccount("ben"));
    // Comes last, because the answer needs Ann's room and may already send to her.
    Ask(ann, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
  }
  // Body is deduced from the command alone, which lets the tests write the second argument as a
  // plain braced list.
  template <class Body>
  static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  static void Ask(Room& room, ToServer<> command) { (*FindAnswer(command))(room, ""); }
  std::string Members(Room& room) {   // as he hears when he asks
    // Old news is thrown away first, so a captain who gets no answer yields an empty text instead
    // of the team he was in before. Whoever isn't Ann is written as "ben", so this suits only
    // teams of these two; a star marks who leads.
    info.clear();
    Ask(room, CSM_TEAM_INFO);
    std::string names;
    if (info.contains(room.role))
      for (const auto& member : info[room.role].Team->Members)
        names += (member->Role->RoleID.Get() == ann.role ? "ann" : "ben") + std::string(member->IsCaptain ? "* " : " ");
    return names;
  }

  // Has to stand before the world, which is built from it.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Room ann, ben;
  List<std::function<void()>> later;
  std::map<std::string, TSCM_TEAM_INFO> info;
  std::map<std::string, std::string> heard;   // clips, by role
  std::uint32_t error = 0;
  std::string lacking, told;   // who keeps the team from sailing, and who hears that
};
}

TEST_F(TeamsOfCaptains, TheLeadPassesOnAndTheLastOneEndsIt) {
  EXPECT_EQ(Members(ann), "ann* ");
  Ask(ben, CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  EXPECT_EQ(Members(ben), "ann* ben ");
  // The error is kept until another one comes, and here it is the first that this test expects.
  Ask(ben, CSM_TEAM_KICK, {.Member_RoleID = ann.role});   // he may not
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Team_OnlyCaptainCanOperate));
  Ask(ann, CSM_TEAM_QUIT);
  // Left of the bar is Ann, who is in no team any more; right of it is Ben, who has become the
  // leader by her leaving.
  EXPECT_EQ(Members(ann) + "|" + Members(ben), "|ben* ");
  Ask(ben, CSM_TEAM_DELETE, {});
  EXPECT_EQ(Members(ben), "");
}

TEST_F(TeamsOfCaptains, NobodySailsBeforeAllAreReady) {
  // Any ship of level 1 will do, as only the lack of a choice and then the lack of readiness are
  // tested.
  const auto small = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 1)->id);
  Ask(ben, CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  Ask(ann, CSM_TEAM_MATCH_ENTER);
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Team_NotSelectShip));
  // Choosing a ship doesn't make a captain ready, so the next attempt gets past the first error
  // and meets the second.
  for (Room* room : {&ann, &ben}) Ask(*room, CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = small});
  Ask(ann, CSM_TEAM_MATCH_ENTER);
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Team_Somebody_NotReady));
  // Neither has said that he is ready, yet it is Ben who is named, and Ann, who wanted to sail,
  // who is told.
  EXPECT_EQ(lacking + told, ben.role + ann.role);
}

TEST_F(TeamsOfCaptains, FurtherAttemptsCostMoreEachTime) {
  using namespace PROTO_GLOBAL_PVE;
  constexpr std::uint32_t kRaids = 1;
  Ask(ann, CM_ASK_PVE_INFO);
  // Gives what was spent of one currency. The numbers are unsigned, so a purse that grew would
  // show as a huge price and not as a negative one.
  const auto buy = [&](std::uint32_t currency) {
    const std::uint32_t before = AmountOf(ann, currency);
    Ask(ann, CM_ASK_BUY_CHALLENGE, {.group = kRaids});
    return before - AmountOf(ann, currency);
  };
  EXPECT_EQ(buy(WARSHIP::ECurrencyType_Gold), 50000u);
  EXPECT_EQ(buy(WARSHIP::ECurrencyType_Diamond), 20u);
  EXPECT_EQ(FindBy(ann.Kept(SM_PVE_INFO).challenge_count, &TChallengeCount::group, kRaids)->count, 5u);
}

TEST_F(TeamsOfCaptains, FriendsWhomNobodyPlaysBringShipsThatFit) {
  constexpr std::uint32_t kTrialOfDestroyers = 5021;
  constexpr int kDestroyer = 2;
  // She is still in the team that the fixture made for her.
  Ask(ann, CSM_TEAM_QUIT);
  Ask(ann, PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_CREATE, {.InstanceStdID = kTrialOfDestroyers});
  int best = 0;
  for (const auto& ship : ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    best = std::max(best, StarsOf(int(ship->StdWarshipID)));
  // The first on her friend list is a captain whom nobody plays, so what he does comes out of the
  // queued calls.
  Ask(ann, CSM_TEAM_INVITE, {.Target_RoleIDs = {ann.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends[0]->role_id}});
  // A call may queue another one. Taking the whole queue out before running it keeps the loop
  // sound while new calls arrive, and these wait for the next of the four rounds.
  for (int moment = 0; moment < 4; ++moment)
    for (const auto& call : std::exchange(later, {})) call();
  Ask(ann, CSM_TEAM_INFO);
  const auto& members = info[ann.role].Team->Members;
  ASSERT_EQ(members.size(), 2u);
  const auto ship = GetMetaData<StdWarship>(int(members[1]->WarshipStdID));
  EXPECT_EQ(ship->type, kDestroyer);
  // The friend's ship must suit the trial by its type and match the best of Ann's own by its
  // level.
  EXPECT_EQ(ship->level, best);
}

TEST(Sides, ATeamSailsTogether) {
  const SeaBattle sea("Dawnmist",
                      {{.name = "Ann", .ship = 11012, .side = 1},
                       {.name = "Ben", .ship = 12010, .side = 1},
                       {.name = "Cid", .ship = 11012, .side = 0}},
                      1, 2);
  // IndexOf counts from 1 and the list of ships from 0, so index 1 is ships[0].
  const auto camp = [&](std::size_t captain) { return sea.State().ships[sea.IndexOf(captain) - 1].camp; };
  // The camps are compared with each other, not with the side numbers given above.
  EXPECT_EQ(camp(0), camp(1));
  EXPECT_NE(camp(0), camp(2));
}

TEST_F(TeamsOfCaptains, HearClipsOfTheirOwnTeam) {
  Room cid = world.RoomOf(world.OfAccount("cid"));
  Ask(ben, CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  // Gives Cid a team of his own, so that a second team exists to which the clip must not go.
  Ask(cid, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
  Ask(ann, CSM_TEAM_VOICE, {.DataStream = "ahoy"});
  EXPECT_EQ(heard[ben.role], "ahoy");
  EXPECT_EQ(heard[cid.role], "");
}
