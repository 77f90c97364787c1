// Keeps the state of passes, and tells what the player has reached.
#include "handlers/activities/carnival.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "handlers/shops/payments.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "ui/common/rewards/prize_news.h"
using namespace PROTO_CARNIVAL_PARTY;

// Server messages about passes are stored in Datas<Carnival>() or Datas<ThemeWarOrder>(), and then
// a notification tells the screens. Several messages have an IsInit flag that chooses between the
// notification for a full state and the one for a change. Storing invitations also yields
// CarnivalNews, which Tell turns into toasts and local events. Buying for real money takes two
// steps: the request is sent if MayAskToBuy agrees, and the server's answer then releases the
// payment through PayAllowed.
static void TellScreens(MsgCommand command, const Any& body) {
  GameManager::HandleMessage(MsgType_Logic, command, body);
}
// Levels are told first, then opened invitations, each with an event of its own. Rewards are
// gathered into a single event, which is left out when nothing was taken; news with three empty
// lists therefore shows nothing.
static void Tell(const CarnivalNews& news) {
  for (const auto& group : news.risen) {
    ShowToast(Localise("ID_CarnivalInvation_LevelUpdate", group->Level), Positive);
    TellScreens(MsgCmd_Carnival_LevelUp, group->GroupID);
  }
  for (const auto& invitation : news.unlocked) TellScreens(MsgCmd_Carnival_UnLockShow, invitation);
  if (!news.taken.empty()) TellScreens(MsgCmd_Carnival_RewardShow, ItemsOf(news.taken));
}

// Goes from the invitation's row to its recharge number and from there to the product. Null if the
// invitation has no row.
static Ref<PROTO_RECHARGE::TItemInfo> ProductOfInvitation(std::uint32_t invitation) {
  const auto row = GetMetaData<StdInvitation>(int(invitation));
  return row ? Datas<Recharge>().GetRechargeById(row->recharge) : nullptr;
}

inline namespace NetDataReceiver_Depot {
static void OnReciveCarnivalInvationInfo(const TSM_INVITATION& msg) {
  // What is new is found while storing, but kept until the notification below has run, so that
  // listeners take in the new state before they hear of a level or reward.
  const CarnivalNews news = Datas<Carnival>().SetCarnivalInfo(msg);
  msg.IsInit ? OnDelegateCarnivalInvationInfo() : OnDelegateCarnivalInvationInfoUpdate();
  Tell(news);
}
static void OnReciveCarnivalTaskInfo(const TSM_TASK& msg) {
  Datas<Carnival>().SetCarnivalTaskInfo(msg);
  msg.IsInit ? OnDelegateCarnivalTaskInfo() : OnDelegateCarnivalTaskInfoUpdate();
}
static void OnReciveCarnivalBuyLevelInfo(const TSM_BUY_LEVEL& msg) {
  Datas<Carnival>().SetCarnivalBuyLevelInfo(msg);
  msg.IsInit ? OnDelegateCarnivalBuyLevelInfo() : OnDelegateCarnivalBuyLevelInfoUpdate();
}
static void OnReciveCarnivalLotteryInfo(const TSM_LOTTERY& msg) {
  Datas<Carnival>().SetCarnivalLotteryInfo(msg);
  // A full state ends here, so that the prizes it lists are not handed to KeepPrize as if they had
  // just been won.
  if (msg.IsInit) return OnDelegateCarnivalLotteryInfo();
  // Prizes are kept before RunToPrize gets the notification. A won number without a row in
  // StdInvitationAward is passed over, yet it remains in the message that listeners receive.
  for (const auto& wheel : msg.LotteryGroups)
    for (const auto& won : wheel->LotteryList)
      if (const auto prize = FindMetaData<StdInvitationAward>(int(won->Id))) KeepPrize(prize->item, prize->itemNum);
  RunToPrize(OnDelegateCarnivalLotteryInfoUpdate, msg);
}
static void OnReciveCarnivalInvationError(const TSM_CARNIVAL_PARTY_ERROR& msg) {
  // Runs for each error of this protocol, not just a refused recharge, since the message is not
  // examined for which request failed.
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.error);
}
static void OnReciveRechargeResult(const TSM_RECHARGE_RESULT& msg) {
  // The product is looked up again from the invitation in the answer, so nothing has to be
  // remembered between request and result.
  PayAllowed(true, ProductOfInvitation(msg.InvitationId));
}
static void OnReceiveServerWarorderRewards(const TSM_GLOBAL_REWARD& msg) {
  Datas<ThemeWarOrder>().ThemeGlobalRewards = msg;
  OnReceiveServerWarorderRewardsInfo();
}
static void OnReceiveWarorderPlayerNum(const TSM_GLOBAL_REWARD_NUM& msg) {
  Datas<ThemeWarOrder>().ThemeGlobalRewardInfo = msg;
  OnReceiveServerWarorderPlayerNum();
}
static void OnReciveThemeWarStageInfo(const TSM_STAGE& msg) {
  // Just the first stage is used. An empty list leaves the earlier stage in place, though
  // listeners are told all the same.
  if (!msg.Stages.empty()) Datas<ThemeWarOrder>().ThemeWarStageInfo = msg.Stages[0];
  OnDelegateThemeWarStageInfo();
}

void SendServerCarnivalListInfo(eActivityDataType type, std::uint32_t param) {
  TCM_GET_ACTIVITY_DATA ask{.ActivityDataType = type};
  // 0 stands for no parameter: 7 is sent as a list holding 7, while 0 leaves the list as it is by
  // default. A real parameter of 0 can't be asked for this way.
  if (param) ask.Param = {param};
  Send(CM_GET_ACTIVITY_DATA, ask);
}
void SendServerBuyCarnivalBuyLevel(std::uint32_t package, std::uint32_t count) {
  SendAndWait(CM_BUY_LEVEL, {.LevelPackageId = package, .Num = count});
}
void SendServerGetCarnivalLevelReward(std::uint32_t group) { Send(CM_GET_INVITATION_REWARD, {.GroupID = group}); }
void SendServerGetCarnivalLottery(std::uint32_t wheel) { Send(CM_LOTTERY, {.LotteryId = wheel}); }
void SendServerBuyRecharge(std::uint32_t invitation) {
  if (MayAskToBuy(ProductOfInvitation(invitation))) Send(CM_RECHARGE, {.InvitationId = invitation});
}
void SendServerBuyCarnival(std::uint32_t invitation) { Send(CM_BUY_INVITATION, {.InvitationId = invitation}); }
void SendServerThemeWarorderGetGlobalReward(const List<Ref<TGlobalReward>>& rewards) {
  Send(CM_GET_GLOBAL_REWARD, {.GetGlobalRewards = rewards});
}
void SendServerThemeWarorderPlayerNum(std::uint32_t group) { Send(CM_GLOBAL_REWARD_NUM, {.GroupID = group}); }

// Levels are bought with SendAndWait, so both their answer and the error must hide the waiting.
const Handlers kCarnival{
    {SM_INVITATION, OnReciveCarnivalInvationInfo},
    {SM_TASK, OnReciveCarnivalTaskInfo},
    {SM_BUY_LEVEL, OnReciveCarnivalBuyLevelInfo, HideWaiting},
    {SM_LOTTERY, OnReciveCarnivalLotteryInfo},
    {SM_CARNIVAL_PARTY_ERROR, OnReciveCarnivalInvationError, HideWaiting},
    {SM_RECHARGE_RESULT, OnReciveRechargeResult},
    {SM_GLOBAL_REWARD, OnReceiveServerWarorderRewards},
    {SM_GLOBAL_REWARD_NUM, OnReceiveWarorderPlayerNum},
    {SM_STAGE, OnReciveThemeWarStageInfo},
};
}
