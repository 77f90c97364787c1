// The career in its first sea, with half of the route behind the player, others open, and a pack on offer.
#include "data/global/career/career.h"
#include "../lobby.h"
#include "../opener.h"
#include "career/PveCareerMainUI.h"
#include "career/rewards/PveCarrerPromotionPackUILogic.h"
#include "core/text/server_time.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "handlers/career/career.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "reports/PveCarrerBattleReport.h"
using namespace PROTO_MYCAREER;

// Writes a made-up career into the global data and opens the route, the pack and the battle report
// on it. The pack and the report have their data in place before they open. The route is the other
// way round: the screen opens, a wait passes, and only then does Sail write the data and a notice
// go out.
static void Sail() {
  // The assignment starts the list afresh, so the loop can append stages 1101 to 1106 without
  // doubling them on a second opening.
  Datas<Career>().mLevelAreansOpen = {2101, 3101, 1201, 1301};
  TSCM_MYCAREER_INFO sea{.domain_id = 1, .diff_type = EDiffType_Normal};
  for (std::uint32_t stage = 1101; stage <= 1106; ++stage) {
    // Stages 1101 to 1105 count as passed and 1106 does not, which leaves it as the next one to
    // play.
    sea.customsInfo.push_back(TCustoms{.customs_id = stage, .times = 1, .isfirstpass = stage < 1106});
    Datas<Career>().mLevelAreansOpen.push_back(stage);
  }
  Datas<Career>().AddAreanInfos(sea);
  Datas<Career>().endTime[EDiffType_Normal] = 1;
}
static void ShowRoute() {
  Open<PveCareerMainUI>();
  PassUntil(0.3f, [] { return false; });   // the servers tell of a captain who has yet to set out
  // Sail has to follow the wait, or the servers' answer could replace its data. The notice comes
  // last because it carries no data itself.
  Sail();
  OnDelegateRecivePVECarrerInfo();
}
static void ShowPack() {
  using namespace PROTO_MYCAREER_PACK;
  Datas<Career>().PveCarrerPackList = {TPack{.ID = 1, .ExpireTime = std::uint32_t(CurServerTime()) + 8000}};
  Open<PveCarrerPromotionPackUILogic>();
}
static void ShowReport() {
  using namespace PROTO_MATCH;
  TSM_ROOM_BATTLE_REPORT report{.WinCamp = 1, .BattleType = 12, .BattleManagerBattleType = 19, .FightTime = 212};
  // i / 2 % 2 puts sailors 0, 1, 4 and 5 in camp 1, which wins, and 2 and 3 in camp 2. Sailor 0 is
  // the real player, and the ships repeat as 11001, 12001, 13001. Field 4 falls from 18000 to 7500
  // while field 27 rises from 4000 to 16500.
  for (std::uint32_t i = 0; i < 6; ++i)
    report.Players.push_back(TReportPlayer{
        .Camp = 1 + i / 2 % 2,
        .RoleID = i ? Format("sailor{0}", i) : Datas<Player>().RoleId(),
        .Warship = TFightWarship{.StdWarShipID = 11001 + i % 3 * 1000, .Rank = 3},
        .Fields = {TReportField{4, std::int32_t(18000 - i * 2100)}, TReportField{27, std::int32_t(4000 + i * 2500)}},
        .VivudezInfo = TVivudezInfo{},
        .random_task = TRandomTaskReport{}});
  report.Players[0]->PVE_RandItems = {TItem{2101, 4500}, TItem{1201012, 2}};
  report.Players[0]->PVEAwardItems = {TItem{2102, 15}};
  Datas<BattleReports>().MBattleReport = report;
  // Set once the report is stored and before the screen opens.
  Datas<BattleReports>().MReceiveReportFinish = true;
  Open<PveCarrerBattleReport>();
}
const Opener kOpeners[] = {
    {"PveCareerMainUI", ShowRoute}, {"PveCarrerPromotionPackUILogic", ShowPack}, {"PveCarrerBattleReport", ShowReport}};
