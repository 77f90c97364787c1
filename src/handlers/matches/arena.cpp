// Logs in to the battle's server, enters the battle once there is something to load, and puts its report together.
#include "handlers/matches/arena.h"

#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "core/text/durations.h"
#include "core/timers.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "messages/PROTO_BATTLE_SUPPLIES.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
#include "net/session/network_reconnect.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_MAIN;
using namespace PROTO_ARENA_WATCH;
using namespace PROTO_BATTLE_SUPPLIES;
using namespace PROTO_MATCH;

// Takes the player from a connected battle server to the battle's stage, and gathers what the
// battle reports back. The ready message triggers the login, the loading info that follows is
// stored and starts the change of stage, and progress messages then update the players in that
// stored info. Reports arrive whole or in parts; parts grow in MTempBattleReport and move to
// MBattleReport when the last one is in. Supplies are kept in Datas<Season>(). The table at the
// end ties each message to its handler.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleArenaReady() {
  NetworkReconnect::OnArenaReady();
  NetSubSystem::SetNetSessionReady(CON_Arena, true);
  const std::string role = Datas<Player>().RoleId();
  // A battle to be watched comes first: while GameWatch is set, the player logs in as a spectator
  // with that battle's own code and not with the one for fighting.
  if (const auto watched = Datas<Arena>().GameWatch)
    Send(CM_WATCH_BATTLE,
         {.BattleID = watched->battle_info->battle_id, .role_id = role, .check_code = watched->own_check_code});
  else
    Send(CM_LOGIN, {.roleid = role, .token = gRunFlags.ArenaCheckCode});
}
// Nothing to do yet: the loading info is what moves the player on.
static void OnReceiveHandleArenaLoginOKWait() {}

// Stores the info before the rest, as the later progress messages look up their players in it.
static void OnReveiveHandleArenaLoadingInfo(const TSM_LOADING_INFO& msg) {
  constexpr int kToBattle = 105;   // of StdUiSound
  Arena& arena = Datas<Arena>();
  arena.ArenaLoadingInfo = msg;
  // The message is const and carries a text key; the stored copy gets the text in the player's
  // language.
  arena.ArenaLoadingInfo->map_name = Localise(msg.map_name.Get());
  UISoundPlayer::PlayUISound(kToBattle);
  SocialChatSubSystem::JoinSide(SocialChatChannel_AREANALL, {"0", std::to_string(arena.GetMyLoadingCamp())});
  // The stage is entered by a timer and not from within this handler.
  GameManager::TimeManager().RegisteTime(0.7f, StageManagerSubsystem::EnterArenaStage);
}
static void OnReveiveHandleLoadingInfoSYN(const TSM_LOADING_SYN& msg) {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // Without loading info, or with an unknown index, nothing is stored, but listeners still hear of
  // the progress.
  const auto player = battle ? FindBy(battle->players, &ArenaPlayer::index, msg.index) : nullptr;
  if (player) player->procees = msg.procees;   // the loading screen may not be there yet
  OnDelegateReveiveLoadingInfoSYN(msg);
}

// One entry for each kind of item.
static void Join(List<Ref<PROTO_MATCH::TItem>>& items) {
  // The first entry of a kind keeps its place and takes up the counts of later ones: 5 x2, 7 x1, 5
  // x3 becomes 5 x5, 7 x1. The counts are added in the entry itself, not in a copy of it.
  List<Ref<PROTO_MATCH::TItem>> joined;
  for (const auto& item : items)
    if (const auto known = FindBy(joined, &PROTO_MATCH::TItem::stdId, item->stdId))
      known->num += item->num;
    else
      joined.push_back(item);
  // The joined list must replace the old one: its first entries already hold the sums, so joining
  // the old list again would count the later ones twice.
  items = joined;
}
// Joins the awards of the whole report and those of the player himself. The lists of other players
// stay as they came.
static Ref<TSM_ROOM_BATTLE_REPORT> Tidied(const TSM_ROOM_BATTLE_REPORT& msg) {
  const Ref<TSM_ROOM_BATTLE_REPORT> report = msg;
  Join(report->FleetAward);
  Join(report->PVE_RandItems);
  if (const auto own = FindBy(report->Players, &TReportPlayer::RoleID, Datas<Player>().RoleId())) {
    Join(own->Ex_DropItems);
    Join(own->PVEAwardItems);
    Join(own->PVE_RandItems);
    Join(own->RTask_Item);
  }
  return report;
}
// Adds a further part to the report begun. Only the lists named below grow; everything else stays
// as the first part had it.
static void Continue(TSM_ROOM_BATTLE_REPORT& report, const TSM_ROOM_BATTLE_REPORT& part) {
  // Takes pointers to members and appends the same list of `part` to that of `report`, one after
  // another, so entries keep the order in which the parts came.
  const auto append = [&](auto... lists) {
    (((report.*lists).insert((report.*lists).end(), (part.*lists).begin(), (part.*lists).end())), ...);
  };
  using Report = TSM_ROOM_BATTLE_REPORT;
  append(&Report::Fields, &Report::Players, &Report::Camps, &Report::FleetAward, &Report::PVE_RandItems,
         &Report::PVE_RandRoleId, &Report::arena_env);
}
// A long one comes in parts. The last one only says that nothing follows.
static void OnReceiveHandleBattleReport(const TSM_ROOM_BATTLE_REPORT& msg) {
  BattleReports& reports = Datas<BattleReports>();
  Datas<WholeDatas>().ReceveReportTime = int(GameUtil::GetTimestamp());
  // A new beginning replaces a report left half built.
  if (msg.package_flag == EPackageFlag_Begin) reports.MTempBattleReport = Tidied(msg);
  // A part without a beginning is ignored.
  if (msg.package_flag == EPackageFlag_Some && reports.MTempBattleReport) Continue(*reports.MTempBattleReport, msg);
  if (msg.package_flag == EPackageFlag_NotSplit) {
    reports.MBattleReport = Tidied(msg);
    reports.MReceiveReportFinish = true;
  }
  // The exchange empties the temporary report, so a second end without a new beginning changes
  // nothing.
  if (msg.package_flag == EPackageFlag_End && reports.MTempBattleReport) {
    reports.MBattleReport = std::exchange(reports.MTempBattleReport, nullptr);
    reports.MReceiveReportFinish = true;
  }
  // Worked out anew with each message: true when a report is finished and the player is already
  // back in the lobby.
  reports.IsLate = reports.MReceiveReportFinish && IsInLobby();
}
// Types 1 and 2 are kept apart, so one doesn't overwrite the other. Another type is not stored,
// but listeners still get it.
static void OnReceiveHandleBattleReportShip(const TSM_ROOM_REPORT_SHIP& msg) {
  if (msg.type == 1) Datas<BattleReports>().MBattleKillSupplementReport = msg;
  if (msg.type == 2) Datas<BattleReports>().MBattleHurtSupplementReport = msg;
  OnReceiveBattleReportShip(msg);
}

static void OnReceiveHandleSuppliesInfo(const TSM_SUPPLIES_INFO& msg) {
  Datas<Season>().SupplesInfo = msg;
  OnReceiveSuppliesInfo();
}
static void OnReceiveHandleSuppliesCount(const TSM_UPDATE_SUPPLIES_COUNT& msg) {
  // A count that comes before the supplies themselves has nothing to change; it is only passed on.
  if (const auto supplies = Datas<Season>().SupplesInfo) supplies->use_count = msg.use_count;
  OnReceiveUpdateSuppliesCount(msg);
}
static void OnReceiveHandleSuppliesError(const PROTO_BATTLE_SUPPLIES::TSM_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerWatchPlayerSkill() {
  const auto watched = Datas<Arena>().GameWatch;
  // Without a watched battle there is no id to send, so the request is dropped.
  if (watched && watched->battle_info) Send(CM_WATCH_PALYER_SKILL, {.BattleID = watched->battle_info->battle_id});
}
void SendToServerBuySupplies() { Send(CM_ASK_BUY_SUPPLIES); }

// SM_ERROR is written with its namespace because other protocols have a message of the same name.
const Handlers kArena{
    {SM_ARENA_READY, OnReceiveHandleArenaReady},
    {SM_LOGIN_OK_WAIT, OnReceiveHandleArenaLoginOKWait},
    {SM_LOADING_INFO, OnReveiveHandleArenaLoadingInfo},
    {SM_LOADING_SYN, OnReveiveHandleLoadingInfoSYN},
    {SM_ROOM_BATTLE_REPORT, OnReceiveHandleBattleReport},
    {SM_ROOM_REPORT_SHIP, OnReceiveHandleBattleReportShip},
    {SM_SUPPLIES_INFO, OnReceiveHandleSuppliesInfo},
    {SM_UPDATE_SUPPLIES_COUNT, OnReceiveHandleSuppliesCount},
    {PROTO_BATTLE_SUPPLIES::SM_ERROR, OnReceiveHandleSuppliesError},
};
}
