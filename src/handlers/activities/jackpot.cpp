// Keeps a record for each jackpot that the server names.
#include "handlers/activities/jackpot.h"

#include "core/doors/toasts.h"
#include "data/global/activities/jackpots.h"
#include "data/global/minigames/jackpot.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_JACKPOT.h"
#include "net/codec/handlers.h"
#include "tables/StdJackpotItem.h"
#include "ui/common/rewards/prize_news.h"
using namespace PROTO_JACKPOT;

// Returns a reference and not a copy, so that what the handlers assign lands in the record itself.
static JackPotData& DataOf(std::uint32_t activity) { return *Datas<JackPots>().JackPotDatas(activity); }

inline namespace NetDataReceiver_Depot {
static void OnReceiveJackPot_ACTIVITY_LIST(const TSM_JACKPOT_ACTIVITY_LIST& msg) {
  // Only the list of activities is replaced; this handler leaves the separate records of the
  // jackpots alone.
  Datas<JackPots>().JackPotActivityList = msg.Activitys;
  OnJackpotChange();
}
static void OnReceiveJackPot_INFO(const TSM_JACKPOT_INFO& msg) {
  Datas<JackPots>().JackPotDataUpdate(msg);
  OnJackpotChange();
}
// The message names a row of StdJackpotItem and not the item itself. The item comes from the row
// but the amount from the message: if row 12 has itemid 900 and JackpotItemNum is 3, KeepPrize
// gets 900 and 3. With no such row no prize is kept, but the hit is still handed on.
static void OnReceiveJackPot_HIT(const TSM_JACKPOT_HIT& msg) {
  const auto prize = FindMetaData<StdJackpotItem>(int(msg.JackpotItem->JackpotItemID));
  if (prize) KeepPrize(prize->itemid, int(msg.JackpotItem->JackpotItemNum));
  // The prize must be kept before this call, which gets the notification and the message to pass
  // on instead of raising OnJackpotHit directly.
  RunToPrize(OnJackpotHit, msg);
}
static void OnReceiveJackPot_LOG_LIST(const TSM_JACKPOT_LOG_LIST& msg) {
  // The full log takes the place of the old one; single entries are then added by the next
  // handler.
  DataOf(msg.ActivityID).LogList = msg.Log;
  OnJackpotChange();
}
static void OnReceiveJackPot_LOG(const TSM_JACKPOT_LOG& msg) {
  // A message without an entry changes nothing, so listeners are not told either.
  if (!msg.Log) return;
  constexpr std::size_t kMost = 50;
  auto& log = DataOf(msg.ActivityID).LogList;
  // New entries go to the back, so the front holds the oldest. Making room comes before adding: a
  // log of 49 just grows to 50, and one of 50 drops to 49 and returns to 50.
  if (log.size() >= kMost) log.erase(log.begin());
  log.push_back(msg.Log);
  OnJackpotChange();
}
static void OnReceiveJackPot_UPDATE_JACKPOT(const TSM_JACKPOT_UPDATE_JACKPOT& msg) {
  DataOf(msg.ActivityID).JackpotNum = msg.JackpotNum;
  OnJackpotChange();
}
static void OnReceiveJackPot_TOP_ROLE(const TSM_JACKPOT_TOP_ROLE& msg) {
  DataOf(msg.activityid).TopRole = msg.top_role;
  OnJackpotChange();
}
// The three numbers arrive together and are all written before the one notification, so listeners
// never see a new Count beside old Rounds.
static void OnReceiveJackPot_INFO_COUNT(const TSM_JACKPOT_INFO_COUNT& msg) {
  JackPotData& data = DataOf(msg.ActivityID);
  data.Count = msg.Count;
  data.Rounds = msg.Rounds;
  data.CountOfRewardEx = msg.CountOfRewardEx;
  OnJackpotChange();
}
static void OnReceiveJackPot_INFO_LUCKY(const TSM_JACKPOT_INFO_LUCKY& msg) {
  DataOf(msg.ActivityID).LuckyValue = msg.LuckyValue;
  OnJackpotChange();
}
static void OnReceiveJackPot_INFO_ITEMS(const TSM_JACKPOT_INFO_ITEMS& msg) {
  DataOf(msg.ActivityID).JackpotItem = msg.JackpotItem;
  OnJackpotChange();
}
static void OnReceiveJackPot_INFO_REWARDEX(const TSM_JACKPOT_INFO_REWARDEX& msg) {
  DataOf(msg.ActivityID).RewardExRecords = msg.RewardExRecords;
  OnJackpotChange();
}
static void OnReceiveJackPot_INFO_REWARDEX_RESET(const TSM_JACKPOT_INFO_REWARDEX_RESET& msg) {
  DataOf(msg.ActivityID).NextResetTime = msg.NextResetTime;
  OnJackpotChange();
}
static void OnReceiveJackPot_ERROR(const TSM_JACKPOT_ERROR& msg) { ForceErrorMsg(msg.Error); }

// Opening is followed at once by a request for the info, whose answer goes to JackPotDataUpdate.
// Each call should be matched by CloseJackpot when the news are no longer wanted.
void OpenJackpot(std::uint32_t activity) {
  Send(CM_JACKPOT_OPEN, {.ActivityID = activity});
  Send(CM_JACKPOT_INFO, {.ActivityID = activity});
}
void CloseJackpot(std::uint32_t activity) { Send(CM_JACKPOT_CLOSE, {.ActivityID = activity}); }
// Both ways of drawing send the same message. This one fills ItemID and ItemNum and leaves the
// currency fields at their defaults.
void DrawWithTicket(std::uint32_t activity, std::uint32_t item, std::uint32_t count) {
  Send(CM_JACKPOT_LAUNCH, {.ActivityID = activity, .ItemID = item, .ItemNum = count});
}
// The counterpart of the ticket draw: the currency fields are filled and the item fields keep
// their defaults. Filling both pairs would blur how the draw is paid for.
void DrawForMoney(std::uint32_t activity, std::uint32_t currency, std::uint32_t price) {
  Send(CM_JACKPOT_LAUNCH, {.ActivityID = activity, .CurrencyType = currency, .CurrencyNum = price});
}
void ClaimJackpotReward(std::uint32_t activity, std::uint32_t reward) {
  Send(CM_JACKPOT_GET_REWARDEX, {.ActivityID = activity, .RewardExID = reward});
}

const Handlers kJackpots{
    {SM_JACKPOT_ACTIVITY_LIST, OnReceiveJackPot_ACTIVITY_LIST},
    {SM_JACKPOT_INFO, OnReceiveJackPot_INFO},
    {SM_JACKPOT_HIT, OnReceiveJackPot_HIT},
    {SM_JACKPOT_LOG_LIST, OnReceiveJackPot_LOG_LIST},
    {SM_JACKPOT_LOG, OnReceiveJackPot_LOG},
    {SM_JACKPOT_UPDATE_JACKPOT, OnReceiveJackPot_UPDATE_JACKPOT},
    {SM_JACKPOT_TOP_ROLE, OnReceiveJackPot_TOP_ROLE},
    {SM_JACKPOT_INFO_COUNT, OnReceiveJackPot_INFO_COUNT},
    {SM_JACKPOT_INFO_LUCKY, OnReceiveJackPot_INFO_LUCKY},
    {SM_JACKPOT_INFO_ITEMS, OnReceiveJackPot_INFO_ITEMS},
    {SM_JACKPOT_INFO_REWARDEX, OnReceiveJackPot_INFO_REWARDEX},
    {SM_JACKPOT_INFO_REWARDEX_RESET, OnReceiveJackPot_INFO_REWARDEX_RESET},
    {SM_JACKPOT_ERROR, OnReceiveJackPot_ERROR},
};
}
