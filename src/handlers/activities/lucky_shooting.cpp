// Keeps the wheels of fortune.
#include "handlers/activities/lucky_shooting.h"

#include "core/doors/toasts.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/tables/meta_data.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "net/codec/handlers.h"
#include "tables/StdLuckyShootingPackage.h"
#include "ui/common/rewards/prize_news.h"
using namespace PROTO_LUCKYSHOOTING;

inline namespace NetDataReceiver_Depot {
// The first wheel's page is asked for.
static void OnReceiveLuckyShootingActivityList(const TSM_LUCKYSHOOTING_ACTIVITYLIST& msg) {
  // This comes first so that the search below runs over what the store holds after the clearing.
  Datas<LuckyShooting>().ClearInvalidLuckyShootingData(msg);
  // Looks for the smallest id. While nothing is found value_or(id) compares an id with itself, so
  // the first one is taken: ids 30, 12, 25 give 30, then 12, then 12. With no wheels it stays
  // empty and no page is asked for.
  std::optional<std::uint32_t> first;
  for (const auto& [id, wheel] : Datas<LuckyShooting>().GetAllLuckyShootData())
    first = std::min(first.value_or(id), id);
  if (first) SendToServerLockShootingPage(*first);
}
static void OnReceiveLuckyShootingTaskList(const TSM_LUCKYSHOOTING_TASKLIST& msg) {
  Datas<LuckyShooting>().UpdataLuckyShootingTaskList(msg);
  OnDelegateReceiveLuckyShootingTasks();
}
// The hit is recorded, then the prize is kept, then the notification is handed to RunToPrize.
// Unlike the jackpot, both the item and its number come from the table row. If hititem has no row
// no prize is kept, but the hit is still recorded and handed on.
static void OnReceiveLuckyShootingHitItem(const TSM_LUCKYSHOOTING_HITITEM& msg) {
  Datas<LuckyShooting>().UpdataLuckyShootingHitItemRecord(msg);
  if (const auto prize = FindMetaData<StdLuckyShootingPackage>(int(msg.hititem))) KeepPrize(prize->itemid, prize->num);
  RunToPrize(OnDelegateReceiveLuckyShootingHitItem, msg);
}
static void OnReceiveLuckyShootingInfo(const TSM_LUCKYSHOOTING_INFO& msg) {
  Datas<LuckyShooting>().UpdataLuckyShootingInfo(msg);
  // The message goes along with the notification, but the store has been updated by then, so the
  // two can be used together.
  OnDelegateReceiveLuckyShootingInfo(msg);
}
static void OnReceiveLuckyShootingRewardRecord(const TSM_LUCKYSHOOTING_REWARDRECORDS& msg) {
  Datas<LuckyShooting>().UpdataLuckyShootingRewardRecord(msg);
  OnDelegateReceiveLuckyShootingRewardRecord(msg);
}
// Stores nothing and only passes the signal on. Its table entry has no HideWaiting, so this
// message does not end the wait that SendToServerLuckShootingOpen starts.
static void OnReceiveLuckyShootingOpen() { OnDelegateReceiveLuckyShootingFinish(); }
// The log is not kept in the store; whoever is not listening when it comes misses it.
static void OnReceiveLuckyShootingLog(const TSM_LUCKYSHOOTING_LOG& msg) { OnDelegateReceiveLuckyShootingLog(msg); }
static void OnReceiveLuckyShootingRefrshItem() {}   // shown nowhere
// Does nothing with the message; the entry in the table only gives it a handler.
static void OnReceiveLuckyShootingRefreshManual() {}
static void OnReceiveLuckyShootingError(const TSM_LUCKYSHOOTING_ERROR& msg) { ForceErrorMsg(msg.error); }

void SendToServerLuckShootingOpen() { SendAndWait(CM_LUCKYSHOOTING_OPEN); }
void SendToServerLuckShootingClose() { Send(CM_LUCKYSHOOTING_CLOSE); }
// Called by screens or by the activity list handler above, so a wait can begin without the player
// having pressed anything.
void SendToServerLockShootingPage(std::uint32_t activity) {
  SendAndWait(CM_LUCKYSHOOTING_PAGE, {.activityid = activity});
}
// Waits for the outcome: the hit and the error both carry HideWaiting, so a refused shot does not
// leave the player waiting.
void SendToServerLuckShooting(std::uint32_t activity) { SendAndWait(CM_LUCKYSHOOTING, {.activityid = activity}); }
void SendToServerLuckShootingEffectEnd() { Send(CM_LUCKYSHOOTING_EFFECT_END); }
void SendToServerLuckShootingShootingAward(std::uint32_t activity, std::uint32_t award) {
  Send(CM_LUCKYSHOOTING_SHOOTINGAWARD, {.activityid = activity, .awardid = award});
}
void SendToServerLuckShootingRefereshManual(std::uint32_t activity) {
  Send(CM_LUCKYSHOOTING_REFRESH_MANUAL, {.activityid = activity});
}

// HideWaiting stands with the hit, the info, the log and the error. A request sent with
// SendAndWait needs one of these to come back.
const Handlers kLuckyShooting{
    {SM_LUCKYSHOOTING_ACTIVITYLIST, OnReceiveLuckyShootingActivityList},
    {SM_LUCKYSHOOTING_TASKLIST, OnReceiveLuckyShootingTaskList},
    {SM_LUCKYSHOOTING_HITITEM, OnReceiveLuckyShootingHitItem, HideWaiting},
    {SM_LUCKYSHOOTING_INFO, OnReceiveLuckyShootingInfo, HideWaiting},
    {SM_LUCKYSHOOTING_LOG, OnReceiveLuckyShootingLog, HideWaiting},
    {SM_LUCKYSHOOTING_ERROR, OnReceiveLuckyShootingError, HideWaiting},
    {SM_LUCKYSHOOTING_OPEN, OnReceiveLuckyShootingOpen},
    {SM_LUCKYSHOOTING_REWARDRECORDS, OnReceiveLuckyShootingRewardRecord},
    {SM_LUCKYSHOOTING_REFRESHITEM, OnReceiveLuckyShootingRefrshItem},
    {SM_LUCKYSHOOTING_REFRESH_MANUAL, OnReceiveLuckyShootingRefreshManual},
};
}
