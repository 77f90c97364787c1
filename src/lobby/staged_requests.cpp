// What the lobby asks the server for after a login: in four batches, so that the answers don't all come in one frame.
#include "lobby/staged_requests.h"

#include "core/game_manager.h"
#include "core/timers.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/guild/guild.h"
#include "data/global/minigames/wish_pool.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/lobby_state.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "handlers/activities/carnival.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/shops/exchange.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_DAILY_RECHARGE.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MANUAL.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE_LOCK.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_SUDOKU.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WISHPOOL.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdCurrency.h"
#include "tables/StdStarAtlas.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Not only a command
static void AskForShipPower() {
  // An id of 0 sends nothing. The test stands in here because a row of the table that holds a
  // function has no condition of its own.
  if (const int ship = Datas<Warships>().SelectPlayerShipID()) OnSendToServerShipCapacity(std::uint32_t(ship), 0);
}
static void AskForStarMaps() {
  // One message for each row of the table, so the second batch grows with the number of star maps.
  for (auto [id, map] : GetMetaDataMap<StdStarAtlas>())
    Send(PROTO_STARMAP::CM_STARMAP_INFO, {.StarMapStdId = std::uint32_t(id)});
}
static void AskForCurrencies() {
  // These two are asked for whatever the table says; its rows add their types only where IsNew is
  // 1. All of them travel in a single call, unlike the star maps.
  List<std::uint32_t> types{WARSHIP::ECurrencyType_Stardust, WARSHIP::ECurrencyType_FestivalPVE_Score};
  for (auto [id, currency] : GetMetaDataMap<StdCurrency>())
    if (currency->IsNew == 1) types.push_back(std::uint32_t(currency->Type));
  SendToServerGetCurrency(types);
}
static void AskForWishPool() {   // whose red point begins anew
  // Both are reset before the request leaves, so that the answer can't be overwritten by the
  // reset.
  Datas<WishPool>().WishPoolFirstLogin = 0;
  Datas<WishPool>().WishPoolRedPointSstatus = false;
  Send(PROTO_WISHPOOL::CM_WISHPOOL_INFO);
}
// The source is a template argument so that each use is a plain function without parameters. The
// table keeps bare function pointers, which have no room for a value to pass along.
template <PROTO_TASKMANAGE::TaskSrc source>
static void AskForTasks() {
  Send(PROTO_TASKMANAGE::CM_LIST_SOURCE, {.source_id = source});
}
// The type is fixed at compile time for the same reason as in AskForTasks.
template <PROTO_CARNIVAL_PARTY::eActivityDataType type>
static void AskForCarnival() {
  SendServerCarnivalListInfo(type);
}

// Conditions
static bool HasGuild() { return bool(Datas<Guild>().GuildInfo); }
// Used both ways: as it stands it lets the second batch ask for the cards, and negated it makes
// AskServerSomeInfoAgain ask for them at once.
static bool HasNoStarCards() { return Datas<StarMaps>().StarMapCardInfo.Count() == 0; }
// Like the other conditions, this is called when its batch goes out and not when the table is
// built, so what has arrived by then counts.
static bool LacksCycleActivities() { return !Datas<CycleActivities>().cycleListHasRequest; }
static bool SeesWorldMap() { return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::SLG); }

namespace {
// A row holds either a command or a function, depending on the constructor that its second value
// fits. Only a command can have a condition beside it; a function has to decide for itself whether
// to send.
struct StagedRequest {
  StagedRequest(int second, ToServer<> command, bool (*isDue)() = nullptr)
      : second(second), command(command), isDue(isDue) {}
  // Takes lambdas too, as long as they capture nothing, since only those turn into a plain
  // function pointer.
  StagedRequest(int second, void (*send)()) : second(second), send(send) {}

  // Must be a whole number from 1 to 4, for those are the batches that get a timer. A row with 5
  // would never be sent unless the loop in WaitDepotFinishToAskServerSomeInfoOneTime went further
  // too.
  int second;   // after the lobby came up
  ToServer<> command{};
  void (*send)() = nullptr;    // in place of the command
  bool (*isDue)() = nullptr;   // none: always
};
}   // namespace

// In the order in which they are sent.
static const StagedRequest kStagedRequests[] = {
    {1, PROTO_COMPANION::CM_COMPANION_LIST},
    {1, PROTO_COMPANION_TASK::CM_TASK_LIST},
    {1, PROTO_SUPPORT_OFFICER::CM_SUPPORT_OFFICER_LIST},
    {1, PROTO_ARENA_ITEM::CM_ARENA_ITEM_LIST},
    {1, PROTO_VIP::CM_GET_STATE},
    {1, PROTO_ACTIVITY_CYCLE::CSM_AC_LIST, LacksCycleActivities},
    {1, PROTO_SOCIAL_ESPORTS::CSM_ESPORTS_SWITCH},
    {1, PROTO_FIRST_RECHARGE::CSM_FIRST_RECHARGE_INFO},
    {1, PROTO_SETTING::CM_SETTING_BUTTON_LIST},
    {1, SendWarShipWeaponFight},
    {1, PROTO_SETTING::CM_SETTING2},
    {1, PROTO_ACTIVITY_REWARD_CARD::CSM_ARC_CARD_LIST},
    {1, PROTO_MEMBER::CM_MEMBER_EQUIP_SLOT_LIST},
    {1, PROTO_MEMBER::CM_MEMBER_EQUIP_GOT},
    {1, PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_INFO},
    {1, PROTO_ROLE_LOCK::CM_ROLE_FUNC_LOCK_LIST},
    {1, PROTO_MEMBER::CM_MEMBER_SKIN_INFO},
    {1, PROTO_LABORATORY::CM_LABORATORY_MANUAL_LIST},
    {1, PROTO_LABORATORY::CM_LABORATORY_SLOT_LIST},
    {1, PROTO_LABORATORY::CM_LABORATORY_PROJECT_LIST},
    {1, PROTO_LABORATORY::CM_LABORATORY_CHART_SELECT_LIST},
    {1, PROTO_LABORATORY::CM_LABORATORY_LIST},

    {2, PROTO_FLEET_BOSS::CM_BOSS_INFO, HasGuild},
    {2, PROTO_FLEET_BOSS::CM_BOSS_UPDATE_HP, HasGuild},
    {2, PROTO_SPECIAL_DEVICE::CM_SPECIAL_DEVICE_INFO},
    {2, PROTO_WORLDBOSS::CM_WORLDBOSS_TIME},
    {2, [] { OnSendToServerShipPublicCapacity(PROTO_WARSHIP::EFIGHT_CAPACITY_Total); }},
    {2, AskForShipPower},
    {2, PROTO_CLIENT_ARENA_SPECIAL_EFFECT::CSM_ARENA_SPECIAL_EFFECT_LIST},
    {2, PROTO_WARSHIP::CM_COLLECTION_INFO},
    {2, PROTO_MUNITION_STORE::CSM_MUNITION_STORE_INFO},
    {2, PROTO_SOCIAL_SLG_COUNTRY::CSM_COUNTRY_ROLE_MYSELF},
    {2, PROTO_SECOND_PASSWORD::CM_QERUEST_DATE},
    {2, AskForStarMaps},
    {2, PROTO_STARMAP::CM_STARMAP_STARCARD_INFO, HasNoStarCards},
    {2, PROTO_STARMAP::CM_STARMAP_STARCARD_LOTTERY_INFO},
    {2, PROTO_MYSTERY_GIFT::CSM_MYSTERY_GIFT_LIST},
    {2, AskForCurrencies},
    {2, PROTO_SOCIAL_SLG_ESCORT::CSM_ESCORT_INFO, SeesWorldMap},
    {2, PROTO_SOCIAL_SLG_ESCORT::CSM_ESCORT_LIST, SeesWorldMap},
    {2, PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_SHOP_INFO},
    {2, PROTO_SKILL_RUNES::CM_SKILL_RUNES_INFO},
    {2, PROTO_TASK::CM_LIST},
    {2, AskForWishPool},
    {2, PROTO_SOCIAL_CASTSHIP::CSM_CASTSHIP_SELF_SHIP_LIST},
    {2, PROTO_LOTTERY_CORE::CSM_LOTTERY_CORE_ALL_INFO},
    {2, PROTO_POKEMON::CM_POKEMON_LIST},
    {2, PROTO_SKIN::CM_INLAY_LIST},
    {2, PROTO_SOCIAL_SLG_PEERAGE::CSM_PEERAGE_INFO},
    {2, PROTO_MEDAL_WALL::CSM_HONOR_LIST},
    {2, PROTO_KEEPSAKE::CSM_KEEPSAKE_LIST},

    {3, PROTO_FUNDTASK::CM_FUND_LIST},
    {3, AskForTasks<PROTO_TASKMANAGE::Src_8DayOnTimeLogin>},
    {3, AskForTasks<PROTO_TASKMANAGE::Src_RechargeDaily>},
    {3, PROTO_LUCKYSHOOTING::CM_LUCKYSHOOTING_TASKLISTALL},
    {3, PROTO_WARSHIP::CM_QUERY_ADEPT},
    {3, PROTO_SUDOKU::CM_SUDOKU_INFO},
    {3, PROTO_COLOR_EGG::CSM_EGG_INFO},
    {3, PROTO_AMENDPART::CM_AMENDPART_LIST},
    {3, PROTO_FRIEND::CM_FRIEND_LIST},
    {3, PROTO_SOCIAL_FRIEND::CSM_FRIEND_LIST_RECV_APPLY},
    {3, PROTO_SOCIAL_FRIEND::CSM_FRIEND_LIST},
    {3, PROTO_SOCIAL_FRIEND::CSM_FRIEND_LIST_BLACK},
    {3, PROTO_MANUAL::CM_MANUALINFO},
    {3, PROTO_MANUAL::CM_AllGETAWARDSTTUS},
    {3, PROTO_DAILY_RECHARGE::CM_RECHARGE_LIST},
    {3, PROTO_DIAMOND_BATTLE::CM_DIAMOND_BATTLE_LIST},
    {3, PROTO_MYCAREER::CSM_MYCAREER_BOSS_TIMES},
    {3, PROTO_CW_CUP::CM_CWCUB_INFO},
    {3, PROTO_CW_CUP::CM_CWCUB_INFO_SIMPLE},
    {3, AskForCarnival<PROTO_CARNIVAL_PARTY::eInvitation>},
    {3, AskForCarnival<PROTO_CARNIVAL_PARTY::eTask>},
    {3, PROTO_SETTING::CM_SETTING_QUICKCHAT_GET},
    {3, AskForCarnival<PROTO_CARNIVAL_PARTY::eSTAGE>},
    {3, PROTO_THE7DAYACTIVITY::CM_TASKLIST},
    {3, PROTO_CLIENT_FLEET::CM_FLEET_RECRUIT_INVITE_LIST},

    {4, PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_ALL},
    {4, PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_GIVE_SEND},
    {4, PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_GIVE_RECV},
    {4, PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_BLAG_SEND},
    {4, PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_BLAG_RECV},
    {4, PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_GIVE_RECV_LOG},
    {4, AskForExchanges},
};

// Goes through the whole table and picks the rows of its own second. Within a batch the order of
// the rows is therefore the order of sending, while a row that stood among those of another batch
// would still go out at its own time.
static void SendBatch(int second) {
  for (const StagedRequest& request : kStagedRequests) {
    // A row whose condition fails is dropped for this round; no later batch takes it up again.
    if (request.second != second || (request.isDue && !request.isDue())) continue;
    // Each request gets a Guard of its own, instead of one round the whole loop. A function, where
    // there is one, goes before the command, which is then only the empty default.
    Guard("a request of the lobby", [&] { request.send ? request.send() : Send(request.command); });
  }
}

// Does nothing once the flag is up. Otherwise the three lists of guidance tasks are asked for at
// once, ahead of the batches, and the rest is left to timers, so the call returns before any batch
// has gone out.
void WaitDepotFinishToAskServerSomeInfoOneTime() {
  if (Datas<LobbyState>().FirstToDepotFinish) return;
  AskForTasks<PROTO_TASKMANAGE::Src_MainlineGuidanceChapter>();
  AskForTasks<PROTO_TASKMANAGE::Src_MainlineGuidance>();
  AskForTasks<PROTO_TASKMANAGE::Src_NoviceGuidance>();
  auto& timers = GameManager::TimeManager();
  // The number is captured by value, because the loop is long over when the timers fire; a
  // reference to it would point at nothing. The same number is both delay and batch: after 2
  // seconds the rows marked 2 are sent.
  for (int second = 1; second <= 4; ++second) timers.RegisteTime(float(second), [second] { SendBatch(second); });
  // The flag goes up after four seconds, when the last batch is due, and not when the function is
  // entered. It tells that the requests were made, not that they were answered.
  timers.RegisteTime(4, [] { Datas<LobbyState>().FirstToDepotFinish = true; });
}

// For asking everything anew. The flag has to be lowered first, or the call below would return at
// once.
void AskServerSomeInfoAgain() {
  Datas<LobbyState>().FirstToDepotFinish = false;
  // The second batch asks for the star cards only while there are none, so a player who has some
  // would keep the old ones. Those are asked for here; if there are none, the batch sees to it.
  if (!HasNoStarCards()) Send(PROTO_STARMAP::CM_STARMAP_STARCARD_INFO);
  WaitDepotFinishToAskServerSomeInfoOneTime();
  // The first three times lie half a second after batches 1, 2 and 3, and the last a full second
  // after batch 4, to give the answers time to arrive. They count from this call, as the batches
  // do.
  for (const float answered : {1.5f, 2.5f, 3.5f, 5.f})   // seconds: until then open pages show what was before
    GameManager::TimeManager().RegisteTime(answered, [] { GameManager::UIManager().Reflesh(); });
}
