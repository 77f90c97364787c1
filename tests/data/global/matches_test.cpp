// Rooms, teams, wars and ladders, as their messages change them.
#include "data/global/guild/guild.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/camp_fight.h"
#include "data/global/matches/clan_war.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/social/friend_records.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tables/StdSports.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/state.h"

using MatchState = State;

TEST_F(MatchState, TheCampIsThatOfThePlayerOrOfWhomHeWatches) {
  using namespace PROTO_ARENA_LOADING;
  Arena& arena = Datas<Arena>();
  EXPECT_EQ(arena.GetMyLoadingCamp(), 0u);
  arena.ArenaLoadingInfo = TSM_LOADING_INFO{
      .players = {ArenaPlayer{.roleid = "me", .rolecamp = 2}, ArenaPlayer{.roleid = "bob", .rolecamp = 0}}};
  EXPECT_EQ(arena.GetMyLoadingCamp(), 2u);
  // While a match is watched, the watched player's camp counts and the player's own 2 does not.
  // Bob's camp 0 and a stranger who is not among the players both end at 1, so a watcher still
  // gets a side.
  for (const char* watched : {"bob", "stranger"}) {
    arena.GameWatch =
        PROTO_ROOM_WATCH::TSM_ENTER_WATCH{.battle_info = PROTO_ROOM_WATCH::TBattleInfo{.role_id = watched}};
    EXPECT_EQ(arena.GetMyLoadingCamp(), 1u) << watched;
  }
}

TEST_F(MatchState, ARoomFollowsItsMessages) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  auto& room = Datas<BattleRoom>();
  room.AddRoomTeamMemeber(1, TMemberInfo{.RoleID = "me"});
  EXPECT_EQ(room.GetMyRoomTeamType(), 0) << "without a room nothing changes";
  room.RoomData = TRoomInfo{.OwerRoleId = "me", .TeamA = TTeamInfo{}, .TeamB = TTeamInfo{}, .TeamC = TTeamInfo{}};
  EXPECT_TRUE(room.IsRoomLastPlayer());
  for (int twice = 0; twice < 2; ++twice) {
    // The number picks the team, 2 for TeamB and 3 for TeamC. A repeated message must not seat the
    // same RoleID twice.
    room.AddRoomTeamMemeber(2, TMemberInfo{.RoleID = "me"});
    room.AddRoomTeamMemeber(3, TMemberInfo{.RoleID = "ann", .RoleName = "Ann"});
  }
  EXPECT_EQ(room.RoomData->TeamB->MemberInfo.size(), 1u);
  EXPECT_EQ(room.GetMyRoomTeamType(), 2);

  // Here the new captain has to be in the team, and the stranger is not. RoomSetCaption makes no
  // such demand and takes the role as it comes.
  room.RoomChangeCaptain(2, "stranger");
  EXPECT_FALSE(room.IsRoomCaptain("stranger"));
  room.RoomSetCaption({.RoleID = "stranger", .TeamType = 2});
  EXPECT_TRUE(room.IsRoomCaptain("stranger"));
  room.RoomSetBet({.BetCount = 9, .RoleID = "me", .TeamType = 2, .IsTrue = true});
  EXPECT_TRUE(room.IsRoomBetPlayer("me"));
  // IsTrue is left out and so false, which takes the bet back: the count goes to 0 although the
  // message still says 9.
  room.RoomSetBet({.BetCount = 9, .RoleID = "me", .TeamType = 2});
  EXPECT_FALSE(room.IsRoomBetPlayer("me"));
  EXPECT_EQ(room.RoomData->TeamB->BetCount, 0u);
  room.RoomUpdateMemberInfo(TMemberInfo{.RoleID = "ann", .HeadId = 7});
  EXPECT_EQ(room.GetRoomMemberInfo("ann")->HeadId, 7u);
}

TEST_F(MatchState, TheCaptainHeadsThePveTeam) {
  using namespace PROTO_PVE_ROOM;
  const auto member = [](const char* id) { return Ref<TMemberInfo>(TMemberInfo{.RoleID = id, .RoleName = id}); };
  auto& pve = Datas<GuildPve>();
  member("A")->IsCaptain = true;
  pve.UpdatePveInfo(
      {.pve_list = {TPVE{.pve_id = 5,
                         .show_team_info = TTeamInfo{.member_info = {member("A"), member("me"), member("C")}}}},
       .player_cd = {TPlayerCD{.pve_id = 6}},
       .challenge_count = TChallengeCount{.use_count = 5, .buy_count = 1, .free_max_count = 3}});
  Receive(SM_CHANGE_CAPTAIN, {.pve_id = 5, .old_role_id = "A", .new_role_id = "C"});
  std::string names;
  for (auto& one : pve.GetPveInfo(5)->pve->show_team_info->member_info) names += ToText(one->RoleID) + " ";
  // The old and the new captain change places and the one between them stays. Only moving C to the
  // front would give "C A me".
  EXPECT_EQ(names, "C me A ");
  EXPECT_TRUE(pve.IsPveCaptain(5, "C"));
  EXPECT_EQ(Toasts().size(), 1u);
  // 3 free and 1 bought make 4, of which 5 are used; the -1 is held at 0.
  EXPECT_EQ(pve.GetAllChallageCount(), 0u) << "never below";
  pve.PveKickTeamMember({.pve_id = 5, .kick_role_id = "me"});
  EXPECT_FALSE(pve.InThePveTeam(5));
  pve.PveRemoveTeam({.pve_id = 99});
  EXPECT_EQ(Logged("no PVE room 99"), 1);
}

TEST_F(MatchState, TheWarsLogKeepsTheNewest) {
  using namespace PROTO_FLEET_CLANWARS;
  auto& war = Datas<ClanWar>();
  List<Ref<TDynamicNode>> logs;
  for (std::uint32_t time = 1; time <= 60; ++time)
    logs.push_back(TDynamicNode{.event_time = time, .type = time % 2 ? EDynamicType_BAttleCount : EDynamicType(1)});
  war.InitClanWarsLogList(logs);
  ASSERT_EQ(war.GetClanWarsLogList().size(), 50u);
  EXPECT_EQ(war.GetClanWarsLogList()[0]->event_time, 60u);
  // The list runs from the newest, 60, down to 11. 2 is older than all 50 held, so it finds no
  // place and 11 stays the last.
  war.AddClanWarsLog(TDynamicNode{.event_time = 2});
  EXPECT_EQ(war.GetClanWarsLogList().back()->event_time, 11u);
  war.ClanWarsInfo =
      TSM_CLANWARS_INFO{.areaid = 3, .area = {TArea{.areaid = 3, .ownerfleetid = "us", .isempty = true}}};
  war.InitClanWarsLogList(logs);
  // Odd and even times are of two types, 30 nodes each, and one type is left out while the area is
  // empty. That has to happen before the cut to 50: cutting first would leave times 11 to 60, with
  // only 25 of either type.
  EXPECT_EQ(war.GetClanWarsLogList().size(), 30u) << "nobody to fight";

  // Without GuildInfo there is no guild that could be the owner. Afterwards "us" matches the owner
  // of area 3, while area 4 is not in the list.
  EXPECT_FALSE(war.IsClanWarsOccupyGuild());
  Datas<Guild>().GuildInfo = PROTO_CLIENT_FLEET::TSM_FLEET_INFO{.fleetid = "us"};
  EXPECT_TRUE(war.IsClanWarAreanOwner(3));
  EXPECT_FALSE(war.IsClanWarAreanOwner(4));
}

TEST_F(MatchState, ArenasComeByNumberAndInPages) {
  using namespace PROTO_FLEET_CLANWARS;
  auto& war = Datas<ClanWar>();
  // Pages are rounded up, so 11 arenas in tens make 2, and an empty list still has 1.
  for (auto [arenas, pages] : {std::pair(0, 1), {10, 1}, {11, 2}, {21, 3}}) {
    List<Ref<TArena>> list;
    // The list is given from the highest number down, so arena 1 at index 0 shows that it was
    // sorted by num.
    for (int i = arenas; i > 0; --i) list.push_back(TArena{.arenaid = ToText(i), .num = std::uint32_t(i)});
    war.SetClanWarsArenaList(list);
    EXPECT_EQ(war.CalcClanWarsArenaPageNum(10), pages) << arenas;
  }
  EXPECT_EQ(war.ClanWarsArena(0)->num, 1u);
  // The last round left 21 arenas. Number 1 goes and the unknown 77 is passed over, so 20 remain
  // and index 20 is the first past the end.
  war.DeleteClanWarsArena({"1", "77"});
  EXPECT_EQ(war.ClanWarsArena(0)->num, 2u);
  EXPECT_FALSE(war.ClanWarsArena(20));
}

TEST_F(MatchState, WhoIsInAnotherTeamOfTheWar) {
  using namespace PROTO_FLEET_CLANWARS;
  const auto team = [](const char* id, std::initializer_list<const char*> roles) {
    TTeam made{.teamid = id};
    for (const char* role : roles) made.member.push_back(TMember{.roleid = role});
    return Ref<TTeam>(made);
  };
  auto& war = Datas<ClanWar>();
  EXPECT_FALSE(war.InClanWarOtherTeam("A", "x"));
  war.ClanWarsReadyInfo = TSM_CLANWARS_READYINFO{.team = {team("A", {"x", "y"}), team("B", {"z"})}};
  // x sits in A, which is another team for B but not for A itself; w sits in none, and that does
  // not count as another team.
  struct {
    const char *team, *role;
    bool isInOther;
  } cases[] = {{"B", "x", true}, {"A", "x", false}, {"A", "z", true}, {"A", "w", false}};
  for (auto [id, role, isInOther] : cases) EXPECT_EQ(war.InClanWarOtherTeam(id, role), isInOther) << id << role;
  EXPECT_FALSE(war.InClanWarTeam("A", "z"));
}

TEST_F(MatchState, ALaddersNextTierAndNextReward) {
  // 640 is a multiple of 64, so the ids 641 to 643 fall on bits 1 to 3 of the award mark. Bits 1
  // and 2 set below therefore leave 643 as the next one.
  for (int id : {1, 2, 3})
    SetMetaData(StdSports{.id = id + 640,
                          .mark = id == 3 ? 99999 : id * 100,
                          .min = (id - 1) * 100,
                          .rewardid1 = 1,
                          .rewardnum1 = 1,
                          .ranktype = 9});
  EXPECT_EQ(GetMyNextSportMinScore(99, 9), 100);
  EXPECT_EQ(GetMyNextSportMinScore(100, 9), 200) << "a tier's end belongs to the next one";
  EXPECT_TRUE(IsMaxLadderSport(200, 9));
  // The mark lies outside its tier, and this holds for the last tier too.
  EXPECT_FALSE(IsMaxLadderSport(99999, 9));
  auto& season = Datas<Season>();
  EXPECT_EQ(season.GetNextStdSportId(9), 641);
  season.SetStageAwardMark(9, 0b110);   // ids count up to 63, then anew
  EXPECT_EQ(season.GetNextStdSportId(9), 643);
}

TEST_F(MatchState, ARankFallsIntoItsBand) {
  using PROTO_RANKING::TRankRewardData;
  auto& rewards = Datas<RankRewards>();
  rewards.StdRankingDatas[1] = TRankRewardData{.ID = 1, .RankType = 5, .ActivityID = 7, .RankMax = 4, .RankMin = 10};
  rewards.StdRankingDatas[2] = TRankRewardData{.ID = 2, .RankType = 5, .ActivityID = 8, .RankMax = 11, .RankMin = 20};
  // RankMax is the better and so the smaller number. Both ends belong to the band: 4 and 10 to the
  // first, 11 to the second, while 3 and 21 lie in none.
  for (auto [rank, id] : {std::pair(3, 0), {4, 1}, {10, 1}, {11, 2}, {21, 0}}) {
    const auto band = rewards.GetStdRankReward(rank, 5);
    EXPECT_EQ(band ? int(band->ID) : 0, id) << rank;
  }
  // The third argument asks for an ActivityID as well: rank 4 fits the first band, but that one is
  // of activity 7.
  EXPECT_FALSE(rewards.GetStdRankReward(4, 5, 8));
  // The largest RankMax of the type, which is where its last band starts; a type without bands
  // gives 0.
  EXPECT_EQ(rewards.GetStdRankRewardRankMax(5), 11);
  EXPECT_EQ(rewards.GetStdRankRewardRankMax(6), 0);
}

TEST_F(MatchState, TasksWithARewardComeFirst) {   // however far apart their rows are
  using PROTO_CAMP_FIGHT::Task;
  // This puts 40'000 between rows 1 and 3. An order that adds status and id into one weighed
  // number could let that distance win over the status.
  constexpr std::uint32_t kFirst = 900'000'000, kApart = 20'000;
  for (std::uint32_t id : {1, 2, 3}) SetMetaData(StdTaskManage{.protoID = int(kFirst + id * kApart)});
  auto& fight = Datas<CampFight>();
  for (auto [id, status] : {std::pair(2u, 0u), {1, 2}, {3, 1}})
    fight.CampFightTaskListTaskRed.push_back(Task{.taskstdid = kFirst + id * kApart, .status = status});
  fight.SortAllCampFightTaskData();
  std::string order;
  for (auto& task : fight.CampFightTaskListTaskRed) order += ToText((task->taskstdid - kFirst) / kApart) + " ";
  // Status 1 goes first, then 0, and 2 goes last.
  EXPECT_EQ(order, "3 2 1 ");
}

TEST_F(MatchState, AnInvitationKnowsItsSender) {
  const Any message =
      Ref<PROTO_CLIENT_TEAM::TSM_TEAM_INVITE>(PROTO_CLIENT_TEAM::TSM_TEAM_INVITE{.Inviter_RoleID = "ann"});
  const auto isFromAnn = [&](AllInviteType type) {
    // The type decides which message is looked for, so the same content gives no sender under
    // another type.
    return FindOutInvitationData(TeamInviteData{.InviteType = type, .PlayerInviteData = message}, "ann");
  };
  EXPECT_TRUE(isFromAnn(NomalTeam_Invite));
  EXPECT_FALSE(isFromAnn(GuildPve_Invite)) << "its messages are others";
  EXPECT_FALSE(isFromAnn(Invalid_Invite));
}

TEST_F(MatchState, AReportKnowsBothSidesOfThePlayer) {
  using namespace PROTO_MATCH;
  auto& reports = Datas<BattleReports>();
  EXPECT_TRUE(reports.GetTeamTowerFields().empty());
  const auto camp = [](std::uint32_t number) {
    // The value repeats the camp's number, so a field shows by itself whose it is: 2 for the
    // player's camp, 1 for the other.
    return Ref<TReportCamp>(TReportCamp{.Camp = number, .Fields = {TReportField{.id = 1, .value = int(number)}}});
  };
  reports.MBattleReport =
      TSM_ROOM_BATTLE_REPORT{.Players = {TReportPlayer{.Camp = 2, .RoleID = "me"}}, .Camps = {camp(1), camp(2)}};
  EXPECT_EQ(reports.GetTeamTowerFields()[0]->value, 2);
  EXPECT_EQ(reports.GetEnemyTowerFields()[0]->value, 1);
  reports.SafeFreeBattleReport();
  EXPECT_FALSE(reports.MBattleReport);
}
