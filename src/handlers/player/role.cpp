// Keeps the player's role, and tells how it grows.
#include "handlers/player/role.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/guild/guild.h"
#include "data/global/player/currencies.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/port_levels.h"
#include "data/global/player/servers.h"
#include "data/global/shops/recharge.h"
#include "data/tables/item_ids.h"
#include "data/tables/meta_data.h"
#include "handlers/player/forced_logout.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoleInfo.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ROLE;

// Keeps the player's role in Datas<Player>().PlayerInfo and follows each change the server
// reports. The full role comes first and replaces everything, along with the currencies and the
// local settings; the smaller messages then change single fields of that same object, so they
// depend on it being there. Handlers that show growth compare the old value with the new one
// before or while overwriting it, and raise a toast or a flag for a later screen. Requests are
// sent from the end of the file, and their answers come back through the handlers.
constexpr int kExperienceItem = 2104;
constexpr std::uint32_t kLastToldLevel = 5;   // later ones come with a screen of their own

// The role brings what the player can pay with, too.
static void KeepMoney(const TcltRoleInfo& role) {
  using namespace WARSHIP;
  auto& money = Datas<Currencies>();
  money.SetAmount(ECurrencyType_Gold, role.Gold);
  money.SetAmount(ECurrencyType_Score, role.CurrencyScore);
  money.SetAmount(ECurrencyType_FleetScore, role.FleetScoreCurrency);
  money.SetAmount(ECurrencyType_Honor, role.CurrencyHonor);
  money.SetAmount(ECurrencyType_AthleticsPoint, role.Athletics_Point);
  money.SetAmount(ECurrencyType_CampFightScore, role.CampFightScore_Currency);
  money.SetAmount(ECurrencyType_WarshipTaskCurrency, role.warshiptask_currency);
}

inline namespace NetDataReceiver_Depot {
static void RecallPromotion() {   // he left before he had read of it
  // Compares the rank he was last told of with the present one. Told 3 and now 5 raises the flag;
  // told 0, which means none is remembered, or told 7 and now 5 just stores 5; equal ranks do
  // nothing.
  const int told = ToldRank(), rank = Datas<Player>().MilitaryRank();
  if (!told || told > rank) return RememberToldRank(rank);
  if (told < rank) Datas<Player>().MMilitaryRankLevelUp = true;
}
// After a lost line some servers go on with another role of the account. Pages and questions are still the first one's.
static bool IsSomebodyElse(const TcltRoleInfo& role) {
  const std::string known = Datas<Player>().RoleId();
  // Before the lobby has been reached, or while no role is known, any role is accepted, so
  // choosing another one at the login isn't taken for a mix-up.
  return Datas<Player>().HaveArriveDepotSence && !known.empty() && known != role.Id.Get();
}
static void OnReceiveHandleReceiveRoleInfo(const TSM_ROLE_INFO& msg) {
  const Ref<TcltRoleInfo> role = msg.RoleInfo;
  // Must come before PlayerInfo is replaced, since the known id is read from Player. The new role
  // is then dropped whole, and nothing of it is kept.
  if (IsSomebodyElse(*role)) return SendAway(Localise("ID_NetWorkLessTips"));
  // Ranks begin at 1 here. That also keeps 0 free for RecallPromotion, where it stands for nothing
  // remembered.
  if (role->MilitaryRank == 0) role->MilitaryRank = 1;
  // Stored before RecallPromotion, which asks Player for the rank and not the message.
  Datas<Player>().PlayerInfo = role;
  RecallPromotion();
  auto& news = Datas<Activities>();   // to be shown once more
  news.mIsOpenGameNotice = false;
  news.mIsOpenRechargeAd = true;
  LocalDeviceDataManager::LoadPlayerSetting();
  StringMessageLoc::ChooseTextVariants();
  KeepMoney(*role);
  if (const auto server = Datas<Servers>().DepotServerInfo) server->id = role->SvrID;
  GameManager::UIManager().Reflesh();
  // Comes last, so that listeners find the role, the settings and the money already in place.
  OnDelegateReceiveNewRole();
}

static void OnReceiveHandleUpdateExp(const TSM_EXP& msg) {
  const Ref<TcltRoleInfo> role = Datas<Player>().PlayerInfo;
  // The message carries the new total, not the gain: from 1200 to 1500 the toast says 300. A total
  // that is equal or lower is stored without a toast, as is one for which the item has no row in
  // the tables.
  const int gain = int(msg.exp - role->Exp);
  role->Exp = msg.exp;
  if (gain > 0 && GetMetaData<StdItem_Stuff>(kExperienceItem))
    ShowToast({.mDesc = Localise("ID_Info_Exp", gain),
               .mMsgType = Positive,
               .mItemToastData = ItemToastData{.itemId = kExperienceItem, .mNumber = gain}});
  GameManager::UIManager().Reflesh();
}

static void OnReceiveHandleUpdateLevel(const TSM_LEVEL& msg) {
  Player& player = Datas<Player>();
  // Stores the new level and finds where the rise began. From 3 to 5 this gives min(3, 4) = 3. If
  // the role already stood at 5, because its data came first, min(5, 4) = 4 still counts one
  // level, so the fuel isn't reckoned over an empty span.
  const int before = int(std::min(std::exchange(player.PlayerInfo->Level, msg.level), msg.level - 1));
  const auto level = GetMetaData<StdRoleInfo>(msg.level);
  if (msg.level <= kLastToldLevel) {
    ShowToast(Localise("ID_Info_LevelUpdate", msg.level), Positive);
    // Without a row for this level in the tables only the toast with the level itself appears.
    if (level) ShowToast(Localise("ID_Info_StaminaMax", level->stamina_max), Positive);
    if (level) ShowToast(Localise("ID_Info_LvupSstaminaGive", FuelOfPortLevels(before, int(msg.level))), Positive);
    if (level && !std::exchange(player.NavalPortsLevelUp, true)) Datas<LobbyState>().PortLevelBefore = before;
  }
  GameManager::UIManager().Reflesh();
}

static void OnReceiveHandleUpdateMilitaryRank(const TSM_UPDATE_MILITARY_RANK& msg) {
  Player& player = Datas<Player>();
  // The old rank is taken out in the same step, so a message that repeats the present rank raises
  // no flag.
  const std::uint32_t before = std::exchange(player.PlayerInfo->MilitaryRank, msg.new_rank);
  constexpr int kTaught = 2;   // the tutorial tells of it
  // Remembered as told at once, so that RecallPromotion doesn't bring it up again at the next
  // login.
  if (msg.new_rank == kTaught)
    RememberToldRank(kTaught);
  else if (msg.new_rank != before)
    player.MMilitaryRankLevelUp = true;
  GameManager::UIManager().Reflesh();
}

static void OnReceiveHandleCommanderCost(const TSM_UPDATE_CHANGENAME_COST& msg) {
  // The price may come while there is no role yet; then it is dropped.
  if (const auto role = Datas<Player>().PlayerInfo) role->Change_Name_Cost = msg.Change_Name_Cost;
}

static void OnReceiveHandleVIPLevel(const PROTO_VIP::TSM_VIP_LEVEL& msg) {
  const int gain = Datas<Recharge>().SetVipLevel(msg.level, msg.exp);
  Datas<Player>().PlayerVIPLevel = int(msg.level);
  // The points that arrive before the lobby is reached are part of the login, not something just
  // earned, so they show no toast.
  if (gain > 0 && Datas<Player>().HaveArriveDepotSence && GetMetaData<StdItem_Stuff>(ItemId::VipExperience))
    ShowToast({.mDesc = Localise("ID_Info_VIPPower", gain),
               .mMsgType = Positive,
               .mItemToastData = ItemToastData{.itemId = ItemId::VipExperience, .mNumber = gain}});
  GameManager::UIManager().Reflesh();
  OnReceiveVIPLevel();
}

static void OnReceiveHandleRoleName(const TSM_ROLE_NAME& msg) {
  const Ref<TcltRoleInfo> role = Datas<Player>().PlayerInfo;
  role->Name = msg.Name;
  // The guild's member list holds a copy of the name, which has to follow. He may have no entry
  // there.
  if (const auto member = Datas<Guild>().GetFleetMemberInfo(role->Id)) member->name = msg.Name;
  OnReceiveUpdateRoleReult(msg.Name);
}
static void OnReceiveHandleGetRoleName(const TSM_GET_ROLENAME& msg) { OnReceiveGetRoleName(msg.name); }
static void OnReceiveHandleUpdateFlag(const TSM_COUNTRY& msg) {
  Datas<Player>().PlayerInfo->Country = msg.Country;
  OnReceiveUpdateFlag();
}
static void OnReceiveREPLENISH_PARAM(const TSM_ROLE_REPLENISH_PARAM& msg) {
  const Ref<TcltRoleInfo> role = Datas<Player>().PlayerInfo;
  role->flowerCnt = msg.flowerCnt;
  role->eggCnt = msg.eggCnt;
}
static void OnReceiveHandleUpdateRoleScore(const TSM_SCORE& msg) { Datas<Player>().PlayerInfo->Score = msg.score; }
static void OnReceiveHandleUpdateRoleScoreSeason(const TSM_SCORE_SEASON& msg) {
  Datas<Player>().PlayerInfo->ScoreSeason = msg.score_season;
}
static void OnReceiveHandleUpdateRoleScoreCurrencySeason(const TSM_CURRENCY_SCORE_SEASON& msg) {
  Datas<Player>().PlayerInfo->CurrencyScoreSeason = msg.currency_score_season;
}

// The role is locked for a while. The player may go on until he leaves, if the server lets him; of several notices the
// last one holds.
static void OnReceiveReciveLockRole(const TSM_LOCK_INFO& msg) {
  // Numbers the notices. Each dialog copies its own number, while the static is read afresh at
  // every check: when notice 2 comes, the first dialog finds 1 != 2 and its condition fails, and
  // only the second one still holds.
  static int notices = 0;
  // Set before the dialog is shown, whose condition reads it. Cancelling clears it, which ends
  // that condition as well.
  gRunFlags.IsLockRole = true;
  const std::string until = ToText(LocalTime(msg.UnLockTime), "yyyy/MM/dd HH:mm");
  DialogData data(Localise("ID_LockRoleTip", until), Localise("ID_OK"), StageManagerSubsystem::EnterLoginStage);
  if (msg.IsShowCancel) {
    data.mCancelDesc = Localise("ID_Cancel");
    data.mCancelCallback = [] { gRunFlags.IsLockRole = false; };
    data.mIsCancelGolden = true;   // he can't come back before that date
  }
  ShowUntilAnswered(data, [notice = ++notices] { return gRunFlags.IsLockRole && notice == notices; });
}
static void OnReceiveHandleCFGNoRole() { LeadToLogin(Localise("ID_Role_ServerNoRegister")); }

void SendToServerUpdateRole(const std::string& name) { SendAndWait(CM_CHANGE_ROLENAME, {.RoleName = name}); }
void SendToServerGetRoleName() { Send(CM_GET_ROLENAME); }
void SendToServerChangeFlag(std::uint32_t flag) { Send(CM_CHANGE_COUNTRY, {.CountryID = flag}); }
void SendToServerGET_CURRENCY() { Send(CM_ROLE_REPLENISH_PARAM); }

// HideWaiting stands at the answers that end a wait. The renaming goes out through SendAndWait, so
// the new name carries it.
const Handlers kRole{
    {SM_ROLE_INFO, OnReceiveHandleReceiveRoleInfo},
    {SM_EXP, OnReceiveHandleUpdateExp},
    {SM_LEVEL, OnReceiveHandleUpdateLevel},
    {SM_UPDATE_MILITARY_RANK, OnReceiveHandleUpdateMilitaryRank},
    {SM_UPDATE_CHANGENAME_COST, OnReceiveHandleCommanderCost, HideWaiting},
    {PROTO_VIP::SM_VIP_LEVEL, OnReceiveHandleVIPLevel},
    {SM_ROLE_NAME, OnReceiveHandleRoleName, HideWaiting},
    {SM_GET_ROLENAME, OnReceiveHandleGetRoleName},
    {SM_COUNTRY, OnReceiveHandleUpdateFlag},
    {SM_ROLE_REPLENISH_PARAM, OnReceiveREPLENISH_PARAM},
    {SM_SCORE, OnReceiveHandleUpdateRoleScore},
    {SM_SCORE_SEASON, OnReceiveHandleUpdateRoleScoreSeason},
    {SM_CURRENCY_SCORE_SEASON, OnReceiveHandleUpdateRoleScoreCurrencySeason},
    {SM_LOCK_INFO, OnReceiveReciveLockRole},
    {SM_SERVER_CFG_NO_ROLE, OnReceiveHandleCFGNoRole},
};
}
