// Looks up funds and their tasks.
#include "data/global/activities/funds.h"

#include "data/global/records.h"
#include "messages/PROTO_FUNDTASK.h"
using namespace PROTO_FUNDTASK;

static bool IsWaiting(const TTask& task) { return task.status == 1; }   // its reward can be taken

Ref<TFundInfo> Funds::GetFundInfo(std::uint32_t id) const { return FindBy(FundInfoList, &TFundInfo::fundID, id); }
Ref<TTask> Funds::GetFundTaskInfo(std::uint32_t id) const { return ValueAt(FundTaskDic, id); }
bool Funds::FundTaskHasBeenCompleted() const {
  for (const auto& [id, task] : FundTaskDic)
    if (IsWaiting(*task)) return true;
  return false;
}
bool Funds::TheFundTaskHasBeenCompleted(std::uint32_t fund) const {
  for (const auto& [id, task] : FundTaskDic)
    if (IsWaiting(*task) && task->fundid == fund) return true;
  return false;
}
void Funds::UpdataFundInfo(const TSM_FUND_UPDATE& data) { ReplaceBy(FundInfoList, data.FundList, &TFundInfo::fundID); }
void Funds::UpDataFundBuyNum(const TSM_TFUND_BUYNUM& data) {
  if (const auto fund = GetFundInfo(data.fundID)) fund->buyNum = data.buyNumFalse;   // what players are meant to see
}
