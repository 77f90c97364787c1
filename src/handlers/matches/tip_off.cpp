// Keeps whom the player has reported and what was given, and tells of gifts.
#include "handlers/matches/tip_off.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "data/global/battle/battle_state.h"
#include "data/global/battle/gift_records.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TIPOFF.h"
#include "net/codec/handlers.h"
using namespace PROTO_TIPOFF;

// A gift with any other GiveType is neither counted nor shown.
constexpr std::uint32_t kFlower = 1, kEgg = 2;   // GiveType

inline namespace NetDataReceiver_Depot {
// The server answers in the order in which it was asked, and doesn't say about whom.
static std::string TakeAnswered() {
  // A queue: SendToServerReportPlayer appends at the end, and each answer, accepted or refused,
  // takes one from the front. With A and B sent, the first answer is taken to be about A and
  // leaves B for the next.
  auto& sent = Datas<BattleReports>().ReportsSent;
  // An answer with nothing outstanding yields an empty id, which OnReceiveReportPlayerSuccess
  // doesn't record.
  if (sent.empty()) return "";
  // Must be a copy, because the erase below destroys or overwrites the front element.
  const std::string role = sent.front();
  sent.erase(sent.begin());
  return role;
}
static void OnReceiveReportPlayerSuccess() {
  if (const std::string role = TakeAnswered(); !role.empty()) Datas<BattleReports>().ReportedPlayers.push_back(role);
  onReceiveReportPlayer();
}
static void OnReceiveROOM_TIP_ERROR(const TSM_ROOM_TIP_ERROR& msg) {
  // The id is dropped on purpose. If it stayed in front, the next success would record the refused
  // role instead of its own.
  TakeAnswered();
  ShowErrorMsg(msg.Error);
}

// Empty if GetReportPlayer finds nobody; the toast then appears without that name.
static std::string NameOf(const std::string& roleId) {
  const auto player = Datas<BattleReports>().GetReportPlayer(roleId);
  return player ? ToText(player->RoleName) : "";
}
static void TellGift(const TSM_ROOM_TIP_GIVE_REWARD& gift) {
  // Without a battle report there are no names to show, so neither toast nor record is made; the
  // caller still updates the counts.
  if (!Datas<BattleReports>().MBattleReport) return;
  const bool isEgg = gift.GiveType == kEgg;
  // Only gifts to the player himself are kept, but the toast tells of gifts to others as well.
  if (gift.TargetID == Datas<Player>().RoleId())
    KeepGift(isEgg ? PrefsType_Egg : PrefsType_Flower, NameOf(gift.RoleID), gift.TargetID, gift.ItemCnt);
  ShowToast({.mDesc = Localise(isEgg ? "ID_SlowerRankGiftTips" : "ID_FlowerRankGiftTips", NameOf(gift.RoleID),
                               NameOf(gift.TargetID)),
             .mMsgType = isEgg ? Egg : Flower,
             .mTime = GameUtil::GetStdGlobalVariablesFloat(Variable::FlowerOrEggSeconds, 1),
             .mParam = int(gift.ItemCnt)});
}
// Listeners are told at the end whatever the type. For 3 eggs from the player to X, UpDateEgg gets
// X and 3, while OwnEggs gains X once: one entry for each message, not for each egg.
static void OnReceiveSM_ROOM_TIP_GIVE_REWARD(const TSM_ROOM_TIP_GIVE_REWARD& msg) {
  auto& gifts = Datas<FlowersAndEggs>();
  const bool isOwn = msg.RoleID == Datas<Player>().RoleId();
  if (msg.GiveType == kEgg) {
    TellGift(msg);
    gifts.UpDateEgg(msg.TargetID, msg.ItemCnt);
    if (isOwn) gifts.OwnEggs.push_back(msg.TargetID);
  } else if (msg.GiveType == kFlower) {
    TellGift(msg);
    gifts.UpDateFlower(msg.TargetID, msg.ItemCnt);
    if (isOwn) gifts.OwnFlowers.push_back(msg.TargetID);
  }
  OnReceiveReportSM_ROOM_TIP_GIVE_REWARD(msg);
}
static void OnReceiveSM_ROOM_TIP_CLEAR_EGG(const TSM_ROOM_TIP_CLEAR_EGG& msg) {
  // The server's count is taken as it stands; nothing is subtracted here.
  Datas<Player>().PlayerInfo->eggCnt = msg.EggCnt;
  OnReceiveReportTIP_CLEAR_EGG();
}

void SendToServerReportPlayer(const std::string& roleName, const std::string& roleId,
                              const List<std::uint32_t>& reasons) {
  BattleReports& reports = Datas<BattleReports>();
  // 0 as the battle's end stands for no report at hand.
  const std::uint32_t ended = reports.MBattleReport ? reports.MBattleReport->FightEndTime : 0;
  // One entry for each message sent, in the same order, since TakeAnswered matches answers by
  // position alone.
  reports.ReportsSent.push_back(roleId);
  Send(CM_ROOM_TIP_OFF, {.roleID = roleId, .tipoffID = reasons, .battleTime = ended, .roleName = roleName});
}
void SendToServerROOM_TIP_GIVE_REWARDPlayer(const TCM_ROOM_TIP_GIVE_REWARD& gift) {
  Send(CM_ROOM_TIP_GIVE_REWARD, gift);
}
void SendToServerROOM_TIP_LEVEL_REPORT() { Send(CM_ROOM_TIP_LEVEL_REPORT); }
void SendToServerROOM_TIP_CLEAR_EGG(std::uint32_t count) { Send(CM_ROOM_TIP_CLEAR_EGG, {.Cnt = count}); }

const Handlers kTipOff{
    {SM_ROOM_TIP_OFF, OnReceiveReportPlayerSuccess},
    {SM_ROOM_TIP_GIVE_REWARD, OnReceiveSM_ROOM_TIP_GIVE_REWARD},
    {SM_ROOM_TIP_CLEAR_EGG, OnReceiveSM_ROOM_TIP_CLEAR_EGG},
    {SM_ROOM_TIP_ERROR, OnReceiveROOM_TIP_ERROR},
};
}
