// The beast that a fleet hunts, and the raids that it sails.
#include "core/doors/lobby.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/hunted_boss.h"
#include "data/global/guild/raid_seats.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/matches/match_records.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/hunts.h"
#include "guild/boss/GuildBossAwardReceiveUILogic.h"
#include "handlers/guild/guild_pve.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdFleetBossSkill.h"
#include "tables/StdPVE.h"
#include "tables/StdTeamMode.h"
#include "tests/fixtures/in_fleet.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_PVE_ROOM;

// Plays a fleet member at the hub page: a test opens a tab with Visit or OpenGuild, presses
// widgets by name, and reads the outcome from the page, the purse or the shared Datas. Changed
// tables are set before the tab opens, so that the page is filled from them. The last test needs
// no lobby and checks SeatsOf on teams built by hand.
TEST_F(InFleet, ABoxComesBeforeTheNextHunt) {
  Visit(T_FleetBoss);
  EXPECT_EQ(BossPoints(*HuntedBoss(), 5), 486308u);
  Tap(hub, "CurBoxIcon");
  auto& box = GetUI<GuildBossAwardReceiveUILogic>();
  Tap(box, "FleetItem");
  EXPECT_FALSE(IsShown(box, "ReceiveButton"));
  Tap(box, "PersonalItem");
  // Both moneys are added up, so the test holds whichever of them the box pays into.
  const int before = Money(1) + Money(2);
  Tap(box, "ReceiveButton");
  EXPECT_GT(Money(1) + Money(2), before);
  EXPECT_FALSE(IsShown(box, "ReceiveButton"));
  EXPECT_TRUE(IsShown(hub, "JoinedGuild/IsAward"));
  box.OnClose();
  Pass(1);
  Tap(hub, "SinglePersonButton");
  EXPECT_TRUE(IsShown(hub, "AllShipScrollView"));
}

TEST_F(InFleet, ABeastOfOtherRulesIsShownAsFarAsTheyAreKnown) {
  constexpr int kLists = 10000, kUnknown = 99999999;
  StdFleetBossRandom beast = *HuntedBoss();
  beast.BasicHeath = beast.GrowthFactor = 2'100'000'000;   // together more than any message holds
  SetMetaData(beast);
  // A skill row's key is the list times 10000 plus the layer: list 3 in layer 2 would be 30002.
  StdFleetBossSkill skills = *GetMetaData<StdFleetBossSkill>(beast.SkillList * kLists + HuntedLayer());
  // The unknown id takes the first place and the known skill moves to the second, so the grid has
  // to pass over the first to show anything.
  skills.FleetBossSkill_2 = std::exchange(skills.FleetBossSkill_1, kUnknown);
  skills.FleetBossSkill_3 = 0;
  SetMetaData(skills);
  StdTeamMode ships = *HuntersShips();
  // No level is both at least 5 and at most 4, so no ship fits and the list must say so.
  ships.min_ship_level = 5;
  ships.max_ship_level = 4;
  SetMetaData(ships);
  Visit(T_FleetBoss);
  EXPECT_TRUE(TextsOf(hub, "AllProgressValue").ends_with("ID_UtilityW_1")) << TextsOf(hub, "AllProgressValue");
  CellOf(hub, "SkillGrid", 0);   // behind the one that nobody knows
  // Changing the kept message moves only the room's side; Tell brings it to the client, whose
  // untaken box would otherwise bar the hunt.
  room.Kept(PROTO_FLEET_BOSS::SM_BOSS_AWARD_INFO).award = 2;
  room.Tell(PROTO_FLEET_BOSS::SM_BOSS_AWARD_INFO);
  Tap(hub, "SinglePersonButton");
  EXPECT_TRUE(IsShown(hub, "NoShip"));
}

TEST_F(InFleet, ARaidIsOpenedWithTheFleetsMoney) {
  constexpr std::uint32_t kReef = 1001;
  Visit(T_Duplicate_Id);
  EXPECT_EQ(PriceOfRest(*GetMetaData<StdPVE>(int(kReef)), 1800)->cost, 22);
  const auto rules = GetMetaData<StdPVE>(int(kReef));
  const auto key = std::uint32_t(rules->OpenCostItemId), keys = std::uint32_t(rules->Count);
  // Fetched once and read after both attempts, so the test relies on the record being updated in
  // place.
  const auto raid = Datas<GuildPve>().GetPveInfo(kReef);
  standin::Give(room, key, keys);
  TapCell(hub, "DuplicateGrid", 0);
  // The keys vanish between the question and his answer. The second tap then has to ask anew, from
  // what he owns now.
  standin::TakeAll(room, {{key, keys}});
  Confirm();
  EXPECT_EQ(raid->pve->status, PVE_STATUS_COST_OPEN) << "he has read of a key, which has gone";
  TapCell(hub, "DuplicateGrid", 0);
  Confirm();
  ASSERT_EQ(raid->pve->status, PVE_STATUS_OPEN);
}

TEST_F(InFleet, ARaidThatWasPaidAsTheLineBrokeIsOpen) {
  constexpr std::uint32_t kReef = 1001;
  LoseTheLineAfter(lobby, [] {});   // he has just come
  Visit(T_Duplicate_Id);
  TapCell(hub, "DuplicateGrid", 0);
  LoseTheLineAfter(lobby, [&] { Confirm(); });
  Pass(0.2f);
  EXPECT_EQ(Datas<GuildPve>().GetPveInfo(kReef)->pve->status, PVE_STATUS_OPEN);
  EXPECT_TRUE(IsShown(hub, "ReadyButton"));
}

TEST_F(InFleet, AfterARaidItsPageOpensAndAfterNoOtherBattle) {
  constexpr std::uint32_t kLadder = 3, kRaid = 4;   // EMATCH_TYPE
  // The ladder comes first because the hub must still be hidden then; after the raid it is open.
  for (const std::uint32_t kind : {kLadder, kRaid}) {
    Datas<BattleReports>().MBattleReport = BattleReports::Report{.BattleManagerBattleType = kind};
    ReturnFromBattle();
    Pass(1);
    EXPECT_EQ(hub.IsVisible(), kind == kRaid);
  }
  Datas<BattleReports>().SafeFreeBattleReport();
  ForgetFaults();   // the lobby asks for more than a fleet has
}

TEST_F(InFleet, TheChosenRaidStaysAlsoForWhomWasInvitedToAnother) {
  Visit(T_Duplicate_Id);
  const std::string first = TextOf(hub, "DuplicateDuceName");
  hub.OnClose();
  OpenGuild(T_Duplicate_Id, 1002);
  Pass(1);
  EXPECT_NE(TextOf(hub, "DuplicateDuceName"), first);
  // His own choice now replaces the invitation to 1002, and must survive a change of tabs. Only a
  // new invitation may override it.
  TapCell(hub, "DuplicateGrid", 0);
  if (GameManager::UIManager().GetPopUI()) GameManager::UIManager().GetPopUI()->OnClose();
  ASSERT_EQ(TextOf(hub, "DuplicateDuceName"), first);
  hub.OnClickTag(T_Home_ID);
  hub.OnClickTag(T_Duplicate_Id);
  Pass(1);
  EXPECT_EQ(TextOf(hub, "DuplicateDuceName"), first);
  OpenGuild(T_Duplicate_Id, 1002);
  Pass(1);
  EXPECT_NE(TextOf(hub, "DuplicateDuceName"), first) << "also where he looks at the raids";
}

TEST(Raids, EachSeesHimselfSecond) {
  const auto seats = [](const char* self, std::initializer_list<const char*> roles, std::uint32_t places) {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = self};
    TTeamInfo team{.Max_Team_Count = places};
    // IsCaptain is worked out before the push, while the list is still empty for the first role
    // alone, so that one leads.
    for (const char* role : roles)
      team.member_info.push_back(PROTO_PVE_ROOM::TMemberInfo{.RoleID = role, .IsCaptain = team.member_info.empty()});
    std::string text;
    for (const auto& member : SeatsOf(team)) text += member ? ToText(member->RoleID) : "-";
    return text;
  };
  // Captain A stays first, C moves up to second, B follows, and the fourth place is open.
  EXPECT_EQ(seats("C", {"A", "B", "C"}, 4), "ACB-");
  // D is not in the team yet, so the second place is kept open for him; with three places, as
  // below, there is none to keep.
  EXPECT_EQ(seats("D", {"A", "B", "C"}, 4), "A-BC");
  EXPECT_EQ(seats("D", {"A", "B", "C"}, 3), "ABC");
  // A captain already stands first and isn't moved to the second place.
  EXPECT_EQ(seats("A", {"A", "B"}, 4), "AB--");
}
