// Keeps funds, their tasks, and how many players have bought them.
#include "handlers/activities/funds.h"

#include "core/doors/toasts.h"
#include "data/global/activities/funds.h"
#include "data/global/player/player.h"
#include "messages/PROTO_FUNDTASK.h"
#include "net/codec/handlers.h"
using namespace PROTO_FUNDTASK;

void SendToServerFundBuy(std::uint32_t fund) { Send(CM_FUND_BUY, {.fundID = fund}); }
void SendToServerFundBuyNum(std::uint32_t fund) { Send(CM_FUND_BUYNUM, {.fundID = fund}); }
void SendToServerFundBuyNumActive(std::uint32_t activity) { Send(CM_FUND_BUYNUMACTIVE, {.activeID = activity}); }
// The task is named by a text id here, not by the numeric taskstdid that is the key of
// FundTaskDic.
void SendToServerFundTaskReward(std::uint32_t fund, const std::string& taskId) {
  Send(PROTO_FUNDTASK::CM_TASK_REWARD, {.fundID = fund, .fundTaskID = taskId});
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveFundList(const TSM_FUND_LIST& msg) {
  // A list that comes earlier is dropped whole and nobody is notified. The other handlers here
  // have no such condition.
  if (!Datas<Player>().HaveArriveDepotSence) return;   // the lobby asks for it
  Datas<Funds>().FundInfoList = msg.FundList;
  OnDelegateReceiveFundList();
}
static void OnReceiveFundUpdate(const TSM_FUND_UPDATE& msg) {
  // An update is merged by the store, whereas the list above replaces everything that was kept.
  Datas<Funds>().UpdataFundInfo(msg);
  OnDelegateReceiveFundUpdate();
}
static void OnReceiveFundTaskList(const TSM_TASK_LIST& msg) {
  // The dictionary is built from nothing and then put in place of the old one, so tasks missing
  // from the message disappear. If an id comes twice the later task wins: ids 5, 7, 5 leave two
  // entries, with 5 holding the last one.
  Dict<std::uint32_t, Ref<PROTO_FUNDTASK::TTask>> tasks;
  for (const auto& task : msg.tasklist) tasks[task->taskstdid] = task;
  Datas<Funds>().FundTaskDic = tasks;
  OnDelegateReceiveFundTaskList();
}
static void OnReceiveFundBuyNum(const TSM_TFUND_BUYNUM& msg) {
  Datas<Funds>().UpDataFundBuyNum(msg);
  OnDelegateReceiveFundBuyNumUpdate();
}
static void OnReceiveFundBuyNumActive(const TSM_FUND_BUYNUMACTIVE& msg) {
  // The whole message is kept under its activity, so a newer count for the same activity replaces
  // the older and other activities stay as they are.
  Datas<Funds>().FundBuyNumActive[msg.activeID] = msg;
  OnDelegateReceiveFundBuyNumActiveUpdate();
}
static void OnReceiveFundERROR(const TSM_FUND_ERROR& msg) { ShowErrorMsg(msg.error); }

// No entry has HideWaiting, which fits the requests above: they all use plain Send and start no
// wait.
const Handlers kFunds{
    {SM_FUND_LIST, OnReceiveFundList},
    {SM_FUND_UPDATE, OnReceiveFundUpdate},
    {SM_TASK_LIST, OnReceiveFundTaskList},
    {SM_TFUND_BUYNUM, OnReceiveFundBuyNum},
    {SM_FUND_BUYNUMACTIVE, OnReceiveFundBuyNumActive},
    {SM_FUND_ERROR, OnReceiveFundERROR},
};
}
