// Battles of a team against the computer.
#include "social/teams/operations/operations.h"
#include "core/doors/dialogs.h"
#include "core/lookups/ship_grades.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "login/DownloadResUILogic.h"
#include "match/modes/mode_news.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "social/teams/operations/SocialPveTeamSelectShipFrame.h"
#include "social/teams/operations/SocialPveTeamUILogic.h"
#include "social/teams/operations/SocialPveUILogic.h"
#include "social/teams/operations/operation_rewards.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEAward.h"
#include "tables/StdGlobalPVERoundAward.h"
#include "tables/StdGlobalPVEShipLimit.h"
#include "tables/StdGlobalPVEType.h"
#include "tables/StdGlobalTypeAll.h"
#include "tables/StdRoomMatchMode.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/reef_elsewhere.h"
#include "ui/gamepad/light.h"
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVE;

namespace {
// Puts the player "me" into a team of "ann" for battle 1011 and lets the server's messages arrive
// through Receive, so that the room, the list of battles and the choice of ships can be checked by
// what they show and by the commands that Sent() finds. The team lives in Datas<SocialTeam>, which
// the windows share: some tests set it to nullptr to look on from outside, others change it in
// place. Rows come from OpenMetaData() where a test needs the game's own tables, and from
// SetMetaData where a few are enough.
struct Operations : Lobby, testing::Test {
  Operations() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    Receive(SCM_TEAM_INFO, {.Team = stTeam{.TeamID = "1",
                                           .Team_Type = ETeamType_PVE,
                                           .Team_Mode = 1011,
                                           .Member_CountMax = 5,
                                           .Captain_RoleID = "ann",
                                           .Members = {stTeamMember{.Role = stRole{.RoleID = "ann"}, .IsCaptain = true},
                                                       stTeamMember{.Role = stRole{.RoleID = "me"}, .Position = 1}}}});
    // The message about the team opens its room by itself, and tests that fetch the room with
    // GetUI without opening it rely on this second.
    Pass(1);
  }
};
}

TEST_F(Operations, AMemberIsAskedUntilItIsCalledOff) {
  ShowDialog(DialogData("Buy this?", "OK", {}, "Cancel"));
  Pass(0.5f);
  for (const bool joins : {true, false}) {
    Receive(SCM_TEAMPVE_BATTLECONFIRM, {.time = 30});
    Pass(1.5f);
    // Going back counts as a no and is sent as one, so the server isn't left waiting for an
    // answer.
    joins ? Answer() : GameManager::UIManager().BackUIFrame();
    EXPECT_EQ(Sent(CSM_TEAMPVE_BATTLECONFIRM).isready, joins);
    Receive(SCM_TEAMPVE_BATTLECONFIRMINFO, {.roleid = "me", .isready = joins});
    Pass(0.5f);
  }
  Receive(SCM_TEAMPVE_BATTLECONFIRM, {.time = 30});
  for (int i = 0; i < 2; ++i) {   // the first press only brings the light
    Pass(1.5f);
    gLight.Press();
    gLight.Release();
  }
  EXPECT_TRUE(Sent(CSM_TEAMPVE_BATTLECONFIRM).isready);
  // The question ends when it is called off as well as when the team is gone. Ann's answer in
  // between must not disturb it, nor may closing it send anything: the three answers counted below
  // are the yes, the no and the one by gamepad.
  for (const Command end : {Command(SCM_TEAMPVE_BATTLECONFIRMCANCL), Command(SCM_TEAM_DELETE)}) {
    Receive(SCM_TEAMPVE_BATTLECONFIRM, {.time = 30});
    Pass(1);
    EXPECT_TRUE(IsOpenByName("MustReadDialogUI"));
    Receive(SCM_TEAMPVE_BATTLECONFIRMINFO, {.roleid = "ann"});
    Dispatch(end, "");
    Pass(1);
    EXPECT_FALSE(IsOpenByName("MustReadDialogUI"));
  }
  EXPECT_TRUE(IsOpenByName("DialogUILogic")) << "his own question has nothing to do with it";
  EXPECT_EQ(CountSent(CSM_TEAMPVE_BATTLECONFIRM), 3);
}

TEST_F(Operations, ATeamsRoomOpensAlsoOverAQuestion) {
  const stTeam team = *Datas<SocialTeam>().SocialTeamInfo->Team;
  Dispatch(SCM_TEAM_DELETE, "");
  Pass(1);
  ShowDialog(DialogData("Buy this?", "OK", {}, "Cancel"));
  Pass(0.5f);
  Receive(SCM_TEAM_INFO, {.Team = team});
  Pass(1);
  EXPECT_TRUE(GetUI<SocialPveTeamUILogic>().IsVisible());
}

TEST_F(Operations, TheRoomCountsFleetMatesOnceTheyAreKnown) {
  using namespace PROTO_GLOBAL_PVE;
  OpenMetaData();
  Receive(SM_PVE_INFO, {.instance_list = {TINSTANCE{.InstanceStdID = 1011, .status = PVE_STATUS_OPEN}}});
  Datas<Guild>().GuildInfo = PROTO_CLIENT_FLEET::TSM_FLEET_INFO{.name = "Gulls"};
  auto& room = GetUI<SocialPveTeamUILogic>();
  // Until this answer comes, ann's fleet isn't known to be the player's own; now the count is 2,
  // himself and her.
  Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT,
          {.roles = {PROTO_COMMON::TRoleInfo{.ID = "ann", .FleetName = "Gulls"}}});
  EXPECT_TRUE(TextOf(room, "FleetMemberNum").starts_with("2"));
  room.OnClose();
  Pass(1);
  auto& list = GetUI<SocialPveUILogic>();
  EXPECT_TRUE(IsShown(list, "ReturnTeam"));
  Dispatch(SCM_TEAM_DELETE, "");
  EXPECT_FALSE(IsShown(list, "ReturnTeam"));
}

TEST_F(Operations, PayMoreInHotHours) {
  SetLocalText("ID_SocialPveHotTimeSurplusEnd", "{0} left");
  SetLocalText("ID_SocialPveHotTimeSurplusBegin", "in {0}");
  SetLocalText("ID_SocialPveHotTimeEnd", "over");
  OpenMetaData();
  // Moves the clock to noon where the player lives and adds the hours: in a zone 8 hours ahead the
  // given moment is 20:00, so 8 hours are taken off first. Thus 1 is 13:00, an hour before 14:00;
  // 3 is 15:00, four hours before 19:00; and 10 is 22:00, after the last end at 21:30.
  const auto at = [](int hour) {   // on a Wednesday, where the player lives
    constexpr std::int64_t kWednesday = 1700049600;
    SetServerTime(kWednesday + 3600 * hour - (LocalTime(kWednesday).SecondOfDay() - 12 * 3600));
    return HotHours();
  };
  EXPECT_EQ(at(1), "1:00:00 left");
  EXPECT_EQ(at(3), "in 4:00:00");
  EXPECT_EQ(at(10), "over");
  EXPECT_EQ(HotHoursToday(), "12:00-14:00 19:00-21:30");
}

TEST_F(Operations, AModeMayBeOpenUntilMidnightOrLonger) {
  constexpr int kMode = 1, kNight = 2;
  // An end of 0 is the midnight after the start, and one above 24 reaches into the next day: 26 is
  // 2 at night.
  SetMetaData(StdRoomMatchMode{.id = kMode, .start_time = 10, .end_time = 0});
  SetMetaData(StdRoomMatchMode{.id = kNight, .start_time = 20, .end_time = 26});
  // Shifts the clock by the difference to the local hour; no text from OpenHours means the mode is
  // open. For the night mode hour 2 is held against 26, so the hour of closing still counts, while
  // 12 lies between closing and the next start at 20.
  const auto isOpen = [](int mode, int hour) {
    constexpr std::int64_t kWednesday = 1700049600;
    SetServerTime(kWednesday + 3600 * (hour - LocalTime(kWednesday).hour));
    return OpenHours(*GetMatchModeData(std::uint32_t(mode))).empty();
  };
  EXPECT_TRUE(isOpen(kMode, 23));
  EXPECT_FALSE(isOpen(kMode, 9));
  EXPECT_TRUE(isOpen(kNight, 23));
  EXPECT_TRUE(isOpen(kNight, 2));
  EXPECT_FALSE(isOpen(kNight, 12));
}

TEST_F(Operations, TheListFollowsItsTablesAndTheServersWord) {
  using namespace PROTO_GLOBAL_PVE;
  // Sorted by id, the empty type gets tab 0 and the one with battle 4 gets tab 1, which is why the
  // list has to pass over the first tab on opening.
  constexpr int kEmpty = -2, kFilled = -1;   // before those of the rules
  SetLocalText("ID_SocialPVEFindTeamWaitingTime", "{0}");
  SetMetaData(StdGlobalPVEType{.Id = kFilled});
  SetMetaData(StdGlobalPVEType{.Id = kEmpty});
  SetMetaData(StdGlobalPVE{.Id = 4, .PVEType = kFilled});
  SetMetaData(StdGlobalTypeAll{.Id = 1, .PVEType = kFilled, .Pveld_1 = 4});
  Datas<SocialTeam>().SocialTeamInfo = nullptr;
  Receive(SM_PVE_INFO, {.instance_list = {TINSTANCE{.InstanceStdID = 4, .status = PVE_STATUS_CLOSE}}});
  auto& list = Open<SocialPveUILogic>(0);
  const auto isChosen = [&](int tab) {
    return GetUIGameObject(CellOf(list, "FunctionTypeGrid", tab), "Select")->IsActive();
  };
  Pass(1);
  EXPECT_TRUE(isChosen(1)) << "the first type that has battles";
  EXPECT_TRUE(IsShown(list, "CreateTeam")) << "it isn't open yet, but a team may gather";

  Receive(SCM_TEAM_MEMBER_INFO, {.WarshipStdID = 1, .PVEId = 4});
  // These 30 seconds come before the search and must not count. The 70 after it and three more for
  // tabs and windows make 73, shown as 01:13, while 103 would be 01:43.
  Pass(30);
  Receive(SCM_TEAM_MEMBER_INFO, {.WarshipStdID = 1, .IsSearch = true, .PVEId = 4});
  Pass(70);
  Touch(&CellOf(list, "FunctionTypeGrid", 0));
  Pass(1);
  EXPECT_TRUE(isChosen(0));
  list.OnClose();
  Pass(1);
  Open<SocialPveUILogic>(0);
  Pass(1);
  EXPECT_TRUE(IsShown(list, "CancelSearch"));
  EXPECT_TRUE(TextOf(list, "SearchState").starts_with("01:1")) << "he has searched all the while";
}

TEST_F(Operations, SealedChartsAreShownAndNobodyIsSoughtForThem) {
  OpenMetaData();
  Datas<SocialTeam>().SocialTeamInfo = nullptr;
  auto& list = Open<SocialPveUILogic>(int(kSealedCharts));
  Pass(12);
  EXPECT_TRUE(IsShown(list, "TiggerItem"));
  EXPECT_FALSE(IsShown(list, "ShipNumberGrid"));
  EXPECT_EQ(CountSent(CSM_TEAMPVE_SEARCH_NUM), 0);
  EXPECT_EQ(CountSent(PROTO_FESTIVAL_PVE::CSM_WEEK_PVE_INFO), 1) << "who has fought this week";
}

TEST_F(Operations, AMemberMayLookAtOtherBattlesAndFindsThemAgain) {
  OpenMetaData();
  auto& list = Open<SocialPveUILogic>(0);
  Pass(1);
  const std::string own = TextOf(list, "PveInfo/PveName");
  // His team stays in battle 1011; just the view moves on. Coming back from another page must
  // restore that view and not the battle of his team.
  Touch(&CellOf(list, "FunctionTypeGrid", 1));
  const std::string other = TextOf(list, "PveInfo/PveName");
  EXPECT_NE(other, own);
  EXPECT_TRUE(IsShown(list, "Operations/LockLabel")) << "nothing is known of it yet";
  OpenByName("EmailUILogic");
  Pass(1);
  ASSERT_FALSE(list.IsVisible());
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  ASSERT_TRUE(list.IsVisible());
  EXPECT_EQ(TextOf(list, "PveInfo/PveName"), other);
}

TEST_F(Operations, PreviewTheHighestStep) {
  OpenMetaData();
  const auto highest =
      SortedBy(&StdGlobalPVERoundAward::PVERoundAward, RowsWhere(&StdGlobalPVERoundAward::group, 2011)).back();
  EXPECT_EQ(PreviewOf(*OperationOf(2011))[0].count, highest->Personal1RewardNum);
  const auto defence = RewardsOf(*OperationOf(3011));
  EXPECT_GT(defence.back().items.size(), 5u) << "what may be won, too";
}

TEST_F(Operations, OfferEveryLevelThatHasAName) {
  constexpr int kKind = 77;   // without battles in the rules
  SetMetaData(StdGlobalPVE{.Id = 91, .PVEType = kKind, .Difficulty = 1});
  SetMetaData(StdGlobalPVE{.Id = 92, .PVEType = kKind, .Difficulty = 2});
  // Three levels have names but just two have battles. The room must list "deadly" too, as row 2,
  // without sending anything when it is chosen; row 1 is "hard" and sends its battle, 92.
  SetMetaData(StdGlobalTypeAll{.Id = 9,
                               .PVEType = kKind,
                               .Pveld_1 = 91,
                               .difficulty_1 = "easy",
                               .Pveld_2 = 92,
                               .difficulty_2 = "hard",
                               .difficulty_3 = "deadly"});
  Datas<SocialTeam>().SocialTeamInfo->Team->Team_Mode = 91;
  auto& room = Open<SocialPveTeamUILogic>();
  Datas<SocialTeam>().SocialTeamInfo->Team->Captain_RoleID = "me";
  Receive(SCM_TEAM_CAPTAIN_SWAP, {.NewCaptain_RoleID = "me"});
  Pass(1);
  const auto choose = [&](int level) {
    Touch(room, "BattleType/Button");
    Pass(0.5f);
    Touch(&CellOf(room, "BattleType/Box/List", level));
    Pass(0.5f);
  };
  choose(2);
  EXPECT_EQ(CountSent(CSM_TEAM_CHANGE_INSTANCE), 0) << "nobody fights there yet";
  choose(1);
  EXPECT_EQ(Sent(CSM_TEAM_CHANGE_INSTANCE).InstanceID, 92u);

  Datas<SocialTeam>().SocialTeamInfo = nullptr;
  auto& list = Open<SocialPveUILogic>(kKind);
  Pass(1);
  EXPECT_TRUE(IsShown(list, "Difficulty"));
}

TEST_F(Operations, AnEmptyPlaceEndsNoPrizesWhileItsNeighbourIsFilled) {
  // Places are numbered from 1 to 3, and both the sure prizes and the others leave place 2 empty.
  // Reading must go on past such a gap: 11 and 13 are both found, with the hot 21 put after them.
  StdGlobalPVEAward award{.PVEAwardId = 7};
  award.MustAwardId_1 = 11;
  award.MustAwardCount_1 = 1;
  award.HotAwardId2 = 21;
  award.HotAwardCount2 = 1;
  award.MustAwardId_3 = 13;
  award.MustAwardCount_3 = 1;
  award.AccessAwardId_1 = 31;
  award.AccessAwardCount_1 = 1;
  // A weight without a prize in its place must add nothing. In place 3 the weight marks 33 as hot,
  // while 31 has none and stays plain.
  award.hotweight_2 = 5;
  award.AccessAwardId_3 = 33;
  award.AccessAwardCount_3 = 1;
  award.hotweight_3 = 5;
  SetMetaData(award);
  StdGlobalPVE battle{.Id = 4, .PVEType = 2, .AwardType = 1, .FirstWinAwardPropId = 7, .AwardWinPropId = 8};
  const auto idsOf = [](const OperationReward& reward) {
    std::string ids;
    for (const auto& item : reward.items) ids += std::to_string(item.id) + (item.isHot ? "! " : " ");
    return ids;
  };
  const auto rewards = RewardsOf(battle);
  ASSERT_EQ(rewards.size(), 2u);
  EXPECT_EQ(idsOf(rewards[0]), "11 13 21! ");
  EXPECT_EQ(idsOf(rewards[1]), "31 33! ");

  using namespace PROTO_GLOBAL_PVE;
  Receive(SM_PVE_INFO, {.instance_list = {TINSTANCE{.InstanceStdID = 4, .status = PVE_STATUS_OPEN}}});
  EXPECT_TRUE(PreviewOf(battle).empty()) << "only some kinds pay more for the first victory";
  battle.PVEType = 1;
  EXPECT_EQ(PreviewOf(battle).size(), 2u);
}

TEST_F(Operations, UnderATabStandOnlyBattlesOfItsKind) {
  constexpr int kNew = 50;
  SetMetaData(StdGlobalPVE{.Id = 5, .PVEType = kRaids});
  SetMetaData(StdGlobalPVE{.Id = 6, .PVEType = kNew});
  // Row 1 names a battle of another kind beside its own, row 2 just a foreign one. So row 1 keeps
  // level 6 alone and row 2, with nothing left, vanishes from the families.
  SetMetaData(StdGlobalTypeAll{.Id = 1, .PVEType = kNew, .Pveld_1 = 5, .Pveld_2 = 6});
  SetMetaData(StdGlobalTypeAll{.Id = 2, .PVEType = kNew, .Pveld_1 = 5});
  const auto families = FamiliesOf(kNew);
  ASSERT_EQ(families.size(), 1u);
  EXPECT_EQ(LevelsOf(*families[0]), List<int>{6});
}

TEST_F(Operations, ATrialWhoseDaysHaveNoNameIsLockedOnOthers) {
  // Nothing but the id and the kind is given, so no days can be named and the general text has to
  // do.
  EXPECT_EQ(WhyLocked(StdGlobalPVE{.Id = 4, .PVEType = kTrials}), Localise("ID_This_Pve_is_yet_open"));
}

TEST_F(Operations, TellSureRollsFromLuckyOnes) {
  OpenMetaData();
  const auto rewards = RewardsOf(*OperationOf(1011));
  ASSERT_GT(rewards.size(), 2u);
  const OperationReward &sure = rewards[rewards.size() - 2], &lucky = rewards.back();
  EXPECT_TRUE(sure.title.ends_with(Localise("ID_SocialPveAwardTitle_RollMode_Must")));
  EXPECT_TRUE(lucky.title.ends_with(Localise("ID_SocialPveAwardTitle_RollMode_Random")));
  EXPECT_EQ(sure.items.size(), 1u);
  EXPECT_EQ(lucky.items.size(), 3u);
}

TEST_F(Operations, AFestivalTeamsRoomLeadsBackToTheFestival) {
  OpenMetaData();
  // Where closing leads depends on the team's mode: 6201 belongs to a festival, so the list of
  // battles must not open here as it does for 1011.
  Datas<SocialTeam>().SocialTeamInfo->Team->Team_Mode = 6201;
  auto& room = Open<SocialPveTeamUILogic>();
  room.ReloadDatas();
  Pass(1);
  room.OnClose();
  Pass(1);
  EXPECT_TRUE(IsOpenByName("FestivalPVEMainUILogic"));
  EXPECT_FALSE(IsOpenByName("SocialPveUILogic"));
}

TEST_F(Operations, ASpecialShipMaySailAsWhatSheIs) {
  using namespace PROTO_WARSHIP;
  constexpr std::uint32_t kSpecial = 16001;
  OpenMetaData();
  Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = kSpecial, .Rank = 1, .Equiped = 1}}});
  auto& ships = Open<SocialPveTeamSelectShipFrame>(1011);
  Pass(1);
  EXPECT_TRUE(IsShown(ships, "ShipSubToggle"));
  Touch(ships, "SureOkButton");
  Pass(1);
  EXPECT_EQ(Sent(CSM_TEAM_CHANGE_WARSHIP).WarshipStdID, kSpecial);
  EXPECT_EQ(Sent(CSM_TEAM_CHANGE_WARSHIP).ReplaceShipType, 0u);

  Datas<SocialTeam>().SocialTeamInfo = nullptr;   // now she looks for a team
  // Without a team the same button sends a search instead of a change of ship. The test goes on
  // with its old reference, so Open must bring the same frame back.
  Open<SocialPveTeamSelectShipFrame>(1011);
  Pass(1);
  Touch(&CellOf(ships, "ShipSubTypeGrid", 0));
  Touch(ships, "SureOkButton");
  EXPECT_EQ(int(Sent(CSM_TEAMPVE_SEARCH_TEAM).ReplaceShipType), PlayerShipHelper::GetSubShipType(kSpecial).at(0));
}

TEST_F(Operations, ShipsAreChosenForTheLevelThatTheCaptainChoseMeanwhile) {
  using namespace PROTO_WARSHIP;
  constexpr int kHarder = 4, kShip = 16001;
  OpenMetaData();
  SetMetaData(StdGlobalPVE{.Id = kHarder, .PVEType = 1, .WarshipLimitPropId = kHarder});
  SetMetaData(StdGlobalPVEShipLimit{.PVEShipLimitId = kHarder, .ForbidShipId = kShip});
  Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = kShip, .Rank = 1, .Equiped = 1}}});
  auto& ships = Open<SocialPveTeamSelectShipFrame>(1011);
  Pass(1);
  EXPECT_FALSE(IsShown(ships, "NoShip"));
  // The window was opened for 1011, where ship 16001 may sail. The new battle's limit forbids her,
  // so the choice has to be made anew while the window is open, or she would be offered for a
  // battle she can't join.
  Receive(SCM_TEAM_CHANGE_INSTANCE, {.New_Instance = kHarder});
  Pass(0.5f);
  EXPECT_TRUE(IsShown(ships, "NoShip"));
}

TEST_F(Operations, AMapThatIsntHereIsFetchedBeforeATeamIsFounded) {
  // Bound to a name so that it lives to the end of the test; a temporary would be gone at the end
  // of this line.
  const ReefElsewhere reef;
  SetMetaData(StdGlobalPVE{.Id = 4, .PVEType = 1, .DownloadMapid = "Reef"});
  SetMetaData(StdGlobalTypeAll{.Id = 1, .PVEType = 1, .Pveld_1 = 4});
  Datas<SocialTeam>().SocialTeamInfo = nullptr;
  using namespace PROTO_GLOBAL_PVE;
  Receive(SM_PVE_INFO, {.instance_list = {TINSTANCE{.InstanceStdID = 4, .status = PVE_STATUS_OPEN}}});
  auto& list = Open<SocialPveUILogic>(1);
  Pass(1);
  EXPECT_TRUE(GetUIGameObject(CellOf(list, "PveGrid", 0), "goNeedDownload")->IsActive());
  Touch(list, "CreateTeam");
  Pass(1);
  EXPECT_EQ(CountSent(CSM_TEAMPVE_CREATE), 0);
  EXPECT_TRUE(IsShown(GetUI<DownloadResUILogic>(), "goChoose"));
}
