// What draws cost, and which rewards they lead to.
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreShow.h"
#include "tables/StdLotteryCoreStage.h"
#include "tables/StdLotteryCoreStageGlobal.h"
#include "tables/StdLotteryCoreStyle3.h"
using namespace PROTO_LOTTERY_CORE;

// Links an activity to its lottery row, and that row to the prizes shown, the pool, the stages and
// the prices. The state of a stage comes from the table's threshold together with what LotteryCore
// has recorded, for the player or for all players. The red points build on this: an activity is
// marked if a stage of either kind can be taken or a draw is free. An activity without a lottery
// row gets no mark, while the functions that take a row directly mostly expect it to be present.
Row<StdLotteryCore> GlobalDatas::GetStdLotteryCoreGlobel(const PROTO_ACTIVITY::TActivity& activity) {
  return FirstRow(&StdLotteryCore::LotteryActivity, activity.id);
}
// The row is read without a check, so callers must have found the lottery first. The same holds
// for the main prizes and for the pool by row.
List<Row<StdLotteryCoreShow>> GlobalDatas::GetStdLotteryCoreShow(const Row<StdLotteryCore>& lottery) {
  return RowsWhere(&StdLotteryCoreShow::LibId, lottery->ShowLibID);
}
List<Row<StdLotteryCoreShow>> GlobalDatas::GetStdLotteryCoreShowMain(const Row<StdLotteryCore>& lottery) {
  return RowsWhere<StdLotteryCoreShow>([&](auto& row) { return row.LibId == lottery->ShowLibID && row.IsMain > 0; });
}
int GlobalDatas::PlaceAmong(const List<Row<StdLotteryCoreShow>>& shown, std::uint32_t poolRow) {
  const auto prize = FindMetaData<StdLotteryCorePool>(int(poolRow));
  const int item = prize ? prize->ItemID : int(poolRow);   // some servers name the item itself
  int found = -1;
  for (int place = 0; place < int(shown.size()); ++place) {
    // The first row with the item is kept until one with the same count turns up. If places 0 and
    // 2 show the item, 1 and 10 pieces, a prize of 10 goes to place 2, while a prize of 3 stays at
    // place 0. Without a pool row no count is known, so the first place wins.
    const bool isExact = prize && shown[place]->ItemCnt == prize->ItemCnt;   // several may bring the same item
    if (shown[place]->ItemId == item && (found < 0 || isExact)) found = place;
  }
  return found;
}
int GlobalDatas::GuaranteedWithin(const StdLotteryCore& lottery) {
  constexpr int kRules = 4, kLoop = 3;   // StyleTableType
  // Column n of StyleTableType says which kind of rule column n of LotteryWay points to. If
  // StyleTableType2 is 3 and LotteryWay2 is 7, the answer is the LoopCnt of row 7 in
  // StdLotteryCoreStyle3. If that row doesn't exist, the search goes on with the next column.
  for (int n = 1; n <= kRules; ++n)
    if (NumberedColumn(Row(&lottery), "StyleTableType", n) == kLoop)
      if (const auto rule = FindMetaData<StdLotteryCoreStyle3>(NumberedColumn(Row(&lottery), "LotteryWay", n)))
        return rule->LoopCnt;
  return 0;
}
List<Row<StdLotteryCorePool>> GlobalDatas::GetStdLotteryCorePool(int id) {
  return RowsWhere(&StdLotteryCorePool::LotteryLib, id);
}
List<Row<StdLotteryCorePool>> GlobalDatas::GetStdLotteryCorePool(const Row<StdLotteryCore>& lottery) {
  // Pool rows refer to the lottery's own Id, whereas the shown rows are tied to it by ShowLibID.
  return GetStdLotteryCorePool(lottery->Id);
}

// Indexes count from 0 but the columns from 1, so index 2 is measured against StageCnt3. It knows
// nothing of rewards already taken; both callers must rule that out first. A stage row that
// doesn't exist is never met.
template <class T>
static int StageState(int stageId, int index, int drawn) {
  const auto stages = GetMetaData<T>(stageId);
  return stages && drawn >= NumberedColumn(stages, "StageCnt", index + 1) ? LotteryStage_CanTake : LotteryStage_NotMet;
}
int GlobalDatas::GetLottoryStageRewardState(const Row<StdLotteryCore>& lottery, const Ref<TLotteryInfo>& info,
                                            int index) {
  // Has to come before the count: with a threshold of 50 and 60 draws the stage would still look
  // ready after its reward was taken.
  if (info && info->StageGotAward.Contains(index)) return LotteryStage_Taken;
  const auto counts = GetLotteryDrawCntInfo(info);
  return StageState<StdLotteryCoreStage>(lottery->StageAwardLib, index, counts ? counts->StageCnt : 0);
}
int GlobalDatas::GetLottoryStageGlobalRewardState(const Row<StdLotteryCore>& lottery, int index) {
  const auto& core = Datas<LotteryCore>();
  if (core.IsGlobalStageTaken(lottery->Id, index)) return LotteryStage_Taken;
  return StageState<StdLotteryCoreStageGlobal>(lottery->GlobalStageAwardLib, index,
                                               core.GetLotteryGlobalCount(lottery->Id));
}

// Slots whose StageLib isn't above 0 hold no reward and are skipped, or an unused one with a
// threshold of 0 would count as reached. The position in this list is the index that stateOf gets,
// so it must match the numbering of the StageCnt columns.
template <class T>
static bool AnyStageWaits(const Row<T>& stages, auto stateOf) {
  const List<int> rewards = stages ? GetPropertyList<int>(stages, "StageLib") : List<int>();
  for (std::size_t i = 0; i < rewards.size(); ++i)
    if (rewards[i] > 0 && stateOf(int(i)) == LotteryStage_CanTake) return true;
  return false;
}
bool GlobalDatas::IsShowLotteryCoreStageRedPoint(const PROTO_ACTIVITY::TActivity& activity) {
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  return lottery && AnyStageWaits(GetMetaData<StdLotteryCoreStage>(lottery->StageAwardLib), [&](int index) {
           // The player's record may still be null here; the stage is then judged with 0 draws.
           return GetLottoryStageRewardState(lottery, Datas<LotteryCore>().GetLotteryInfo(lottery->Id), index);
         });
}
bool GlobalDatas::IsShowLotteryCoreStageGlobalRedPoint(const PROTO_ACTIVITY::TActivity& activity) {
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  return lottery && AnyStageWaits(GetMetaData<StdLotteryCoreStageGlobal>(lottery->GlobalStageAwardLib),
                                  [&](int index) { return GetLottoryStageGlobalRewardState(lottery, index); });
}

static bool IsFree(const Row<StdLotteryCore>& lottery, int consumeId, bool isSingle, DrawRule rule) {
  // An id of 0 or less means that the lottery has no such kind of draw, so it can't be free.
  const auto consume = consumeId > 0 ? GetMetaData<StdLotteryCoreConsume>(consumeId) : Row<StdLotteryCoreConsume>();
  return consume && DrawPrice(*lottery, consume, isSingle ? ELotteryWay_sigle : ELotteryWay_ten, rule).IsFree();
}
bool GlobalDatas::HasFreeDraw(const Row<StdLotteryCore>& lottery, DrawRule rule) {
  // LotteryStyleID1 prices the single draw and LotteryStyleID2 the draw of ten.
  return lottery && (IsFree(lottery, lottery->LotteryStyleID1, true, rule) ||
                     IsFree(lottery, lottery->LotteryStyleID2, false, rule));
}
bool GlobalDatas::IsShowLotteryCoreRedPoint(const PROTO_ACTIVITY::TActivity& activity) {
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  return lottery && (IsShowLotteryCoreStageRedPoint(activity) || IsShowLotteryCoreStageGlobalRedPoint(activity) ||
                     HasFreeDraw(lottery, DrawRule::Plain));
}
bool GlobalDatas::SmallGameFishingRedPoint(int activityId) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(activityId);
  return activity && IsShowLotteryCoreRedPoint(*activity);
}
