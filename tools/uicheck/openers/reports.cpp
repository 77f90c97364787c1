// The reports after a battle, and what its players roll for.
#include "../opener.h"
#include "core/doors/battle.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_SUPPLIES.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "reports/BattleAthleticsReportUILogic.h"
#include "reports/BattleReportDialogUILogic.h"
#include "reports/BattleReportLotteryUILogic.h"
#include "reports/BattleReportUILogic.h"
#include "reports/BattleTerritorialWar2ReportUILogic.h"
#include "reports/BattleTryDriveReportUILogic.h"
#include "reports/DiamondBattleReportLogic.h"
#include "reports/RoomBattleAthleticsReportUILogic.h"
#include "reports/boss_reports.h"
#include "reports/pve_reports.h"
using namespace PROTO_MATCH;

// Twelve captains, and gains of all kinds.
static void KeepReport() {
  // The winning camp is 1, which is the player's own, since he is captain 0.
  TSM_ROOM_BATTLE_REPORT report{.WinCamp = 1, .BattleType = 1, .BattleManagerBattleType = 7};
  // One field with id 28 for each camp: 1000 for camp 1 and 640 for camp 2.
  for (const std::uint32_t camp : {1, 2})
    report.Camps.push_back(TReportCamp{.Camp = camp, .Fields = {TReportField{28, camp == 1 ? 1000 : 640}}});
  // Dividing by 6 puts captains 0 to 5 in camp 1 and 6 to 11 in camp 2. Captain 7, for one, is in
  // camp 2 with ship 12012 (odd numbers add 1000) and is its MVP, as 7 % 6 is 1. Only captain 0
  // has the player's own RoleId, isn't run by the AI and has a random task with an id.
  for (std::uint32_t i = 0; i < 12; ++i) {
    TReportPlayer player{.Camp = 1 + i / 6,
                         .RoleID = i ? Format("sailor{0}", i) : Datas<Player>().RoleId(),
                         .RoleName = i ? Format("[ff0000]Captain[-] {0}", i) : "晨曦舰长",
                         .Warship = TFightWarship{.StdWarShipID = 11012 + i % 2 * 1000, .Rank = 3},
                         .is_mvp = i % 6 == 1,
                         .isAIControl = i != 0,
                         .VivudezInfo = TVivudezInfo{},
                         .random_task = TRandomTaskReport{.id = i ? 0 : 1u, .state = 1, .award_value = 40}};
    for (std::uint32_t line = 0; line < 60; ++line)
      player.Fields.push_back(TReportField{line, std::int32_t((line * 37 + i * 5) % 9)});
    // Reached by position, which works because the loop above pushed id 4 fifth. The value drops
    // by 9731 a captain, from 186420 to 79379 for the last, so it stays positive.
    player.Fields[4]->value = std::int32_t(186420 - i * 9731);
    // Runs through 0 to 3, so countries are mixed within a camp.
    player.Country = i % 4;
    // Awards and items go to the player alone; the other eleven keep empty lists.
    if (!i) {
      player.Awards = {TValueAward{1, 24000}, TValueAward{0, 620}, TValueAward{2, 35}};
      player.MVP_Awards = {TValueAward{1, 8000}, TValueAward{0, 155}};
      player.Mul_Awards = {TFloatAward{1, 1.5f}, TFloatAward{0, 1.5f}};
      player.DropItems = {TItem{1202003, 1}, TItem{1202022, 1}, TItem{1201012, 4}, TItem{1200102, 2}};
      player.RTask_Awards = {TValueAward{2, 2000}};
      player.RTask_Item = {TItem{1202002, 1}};
    }
    report.Players.push_back(player);
  }
  // The report is stored together with the finish flag and two supplement reports, so a screen
  // opened next finds them all. A new call overwrites the four.
  BattleReports& reports = Datas<BattleReports>();
  reports.MBattleReport = report;
  reports.MReceiveReportFinish = true;
  reports.MBattleKillSupplementReport = TSM_ROOM_REPORT_SHIP{.type = 1, .name = "Northwind", .value = 4};
  reports.MBattleHurtSupplementReport = TSM_ROOM_REPORT_SHIP{.type = 2, .name = "疾风", .value = 213080};
}
// Each screen gets its own function without arguments, which can stand in kOpeners as it is.
// KeepReport has to come first, so that the report is stored by the time the screen opens.
template <class Screen>
static void Show() {
  KeepReport();
  Open<Screen>();
}
template <class Screen>
static void ShowPve(std::uint32_t mission) {
  constexpr std::uint32_t kRaid = 17;   // large sums are shortened
  KeepReport();
  // A reference into the store, so the writes below change the report the screen will read. They
  // must follow KeepReport, which would otherwise put the battle type back to 7.
  auto& report = *Datas<BattleReports>().MBattleReport;
  report.MapId = mission;
  report.BattleManagerBattleType = kRaid;
  Open<Screen>();
}
static void ShowDialog() {
  KeepReport();
  // Index 1 is the first captain after the player, who is also the MVP of camp 1.
  Open<BattleReportDialogUILogic>(Datas<BattleReports>().MBattleReport->Players[1]);
}
static void ShowCrate() {
  // Only these two fields are set; the others keep their defaults.
  Datas<Season>().SupplesInfo = PROTO_BATTLE_SUPPLIES::TSM_SUPPLIES_INFO{.max_count = 3, .cost_fule = 10};
  Open<BattleReportLotteryUILogic>();
}
static void ShowWatched() {
  using namespace PROTO_ROOM_WATCH;
  TSM_WATCH_REPORT report{.WinCamp = 1};
  // Camps alternate here instead of filling up in turn, so the first two captains are one MVP for
  // each camp. Captains at 0, 3, 6 and 9 have no team name. The types are written with their
  // namespace because PROTO_MATCH, in use for the whole file, has types of the same names.
  for (std::uint32_t i = 0; i < 10; ++i)
    report.Players.push_back(
        PROTO_ROOM_WATCH::TReportPlayer{.Camp = 1 + i % 2,
                                        .RoleName = Format("Captain {0}", i + 1),
                                        .TeamName = i % 3 ? "Northern Lights" : "",
                                        .Fields = {PROTO_ROOM_WATCH::TReportField{4, std::int32_t(186420 - i * 9731)}},
                                        .is_mvp = i < 2,
                                        .warship = PROTO_ROOM_WATCH::TFightWarship{11012 + i % 2 * 1000, 3}});
  Datas<BattleReports>().WatchReport = report;
  OpenByName("BattleWatchReportUILogic");
}
static void Roll() {
  using namespace PROTO_ARENA_LOGIC;
  // Fixes the count at 2 and the time at 20, so that the rewards differ only in round, item and
  // state.
  const auto reward = [](std::uint32_t round, std::uint32_t item, EmRollReportFromType state) {
    return TRollReward{.Round = round, .Reward = THaveItem{item, 2}, .RollType = state, .RollTime = 20};
  };
  // The one record is for round 1 and carries the player's own id, matching the reward below that
  // has the state ReportFromType_Point.
  Datas<RollRewards>().RollReportFromList = {TSM_ROLL_REPORTFROM{
      .Round = 1, .RollCnt = 64, .ReportFromType = ReportFromType_Point, .RoleId = Datas<Player>().RoleId()}};
  // Round 2 is left at ReportFromType_Null, so the list holds both a rolled and an unrolled
  // reward.
  Datas<RollRewards>().SetRollRewardList(
      {reward(1, 1202003, ReportFromType_Point), reward(2, 1202022, ReportFromType_Null)});
  ShowRollRewards(true);
}
// The two PvE screens that take a mission are wrapped in lambdas, because ShowPve needs an
// argument and an opener has none.
const Opener kOpeners[] = {{"BattleRollModelRewardUILogic", Roll},
                           {"BattleWatchReportUILogic", ShowWatched},
                           {"BattleReportUILogic", Show<BattleReportUILogic>},
                           {"BattleAthleticsReportUILogic", Show<BattleAthleticsReportUILogic>},
                           {"RoomBattleAthleticsReportUILogic", Show<RoomBattleAthleticsReportUILogic>},
                           {"BattleTryDriveReportUILogic", Show<BattleTryDriveReportUILogic>},
                           {"BattleTerritorialWar2ReportUILogic", Show<BattleTerritorialWar2ReportUILogic>},
                           {"BattlePveRepotUILogic", [] { ShowPve<BattlePveRepotUILogic>(1); }},
                           {"BattleSocialPveRepotUILogic", [] { ShowPve<BattleSocialPveRepotUILogic>(1011); }},
                           {"BattleBossPveReportUILogic", Show<BattleBossPveReportUILogic>},
                           {"BattleWorldBossReportUILogic", Show<BattleWorldBossReportUILogic>},
                           {"DiamondBattleReportLogic", Show<DiamondBattleReportLogic>},
                           {"BattleReportDialogUILogic", ShowDialog},
                           {"BattleReportLotteryUILogic", ShowCrate}};
