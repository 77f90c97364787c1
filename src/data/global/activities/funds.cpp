// Looks up funds and their tasks.
#include "data/global/activities/funds.h"

#include "core/device/game_prefs.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdFund.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_FUNDTASK;

// Answers what funds the player can see and buy, which of their tasks wait for a reward, and which
// funds are new to him. Funds holds the lists that messages update; the free functions join them
// with the tables and the player's rank. Funds already seen are kept on the device in one text for
// each role, which IsFundNew reads and NoteFundSeen extends.
static bool IsWaiting(const Funds::Task& task) {   // its reward can be taken
  return task.status == PROTO_TASKMANAGE::ETaskStatus_complete;
}

Ref<TFundInfo> Funds::GetFundInfo(std::uint32_t id) const { return FindBy(FundInfoList, &TFundInfo::fundID, id); }
Ref<Funds::Task> Funds::GetFundTaskInfo(std::uint32_t id) const { return ValueAt(FundTaskDic, id); }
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

List<Row<StdFund>> GlobalDatas::FundsOnOffer() {
  List<Row<StdFund>> offers;
  for (const auto& fund : Datas<Funds>().FundInfoList) {
    // Closed funds get an empty row and drop out below, together with those above the player's
    // rank.
    const auto row = fund->fundState > EFundState_Close ? GetMetaData<StdFund>(int(fund->fundID)) : Row<StdFund>();
    if (row && row->limitrank <= Datas<Player>().MilitaryRank()) offers.push_back(row);
  }
  return SortedBy(&StdFund::sort, offers);
}
// A finished fund depends on canBuy. Of the other states, closed and activated ones can't be
// bought.
bool GlobalDatas::CanBuyFund(const TFundInfo& fund) {
  return fund.fundState == EFundState_Finish
             ? fund.canBuy == 1
             : fund.fundState != EFundState_Close && fund.fundState != EFundState_Activate;
}
List<Ref<Funds::Task>> GlobalDatas::TasksOfFund(std::uint32_t fund) {
  const auto placeOf = [](const Ref<Funds::Task>& task) {
    const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid));
    // Pairs compare the flag first and false comes before true, so an open task with sort 5 stands
    // before a rewarded one with sort 1. Statuses beyond getaward count as rewarded too.
    return std::pair(task->status >= PROTO_TASKMANAGE::ETaskStatus_getaward, row ? row->sorttaskid : 0);
  };
  List<Ref<Funds::Task>> tasks;
  for (const auto& [id, task] : Datas<Funds>().FundTaskDic)
    if (task->fundid == fund) tasks.push_back(task);
  Sort(tasks, [&](auto& a, auto& b) { return placeOf(a) < placeOf(b); });
  return tasks;
}

static std::string SeenKey() { return Datas<Player>().RoleId() + ToText(PrefsType_RedPontState_Fund); }
bool GlobalDatas::IsFundNew(std::uint32_t fund) {
  // Compares whole entries, so fund 1 isn't taken as seen because "|12" is stored.
  return !Split(GamePrefs::GetString(SeenKey()), "|").Contains(ToText(fund));
}
void GlobalDatas::NoteFundSeen(std::uint32_t fund) {
  // The check keeps an id from being added twice. The first fund seen, say 3, gives "|3"; the
  // empty entry before the bar matches no id.
  if (IsFundNew(fund)) GamePrefs::SetString(SeenKey(), Format("{0}|{1}", GamePrefs::GetString(SeenKey()), fund));
}
bool GlobalDatas::HasNewFund() {
  // Only funds on offer count, so one that is closed or above his rank raises no point.
  return AnyOf(FundsOnOffer(), [](auto& fund) { return IsFundNew(std::uint32_t(fund->id)); });
}
