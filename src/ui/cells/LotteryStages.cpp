// Each stage is an equal part of the bar. What can't be taken yet can be looked at.
#include "ui/cells/LotteryStages.h"

#include "data/global/activities/lottery_core.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreStage.h"
#include "tables/StdLotteryCoreStageAward.h"
#include "ui/common/tips/ItemPreviewUILogic.h"

// Shows how far the player's draws have come along a lottery's stages. Show collects the stages in
// use, stores stage, award and state in each cell, and sets the bar through Passed; a later click
// reads what the cell stored and either calls the Take or opens a preview. Each stage fills an
// equal share of the bar, however many draws it needs: for steps 10 and 30 with 20 drawn, the
// first gives 1 and the second 10/20, so 1.5 / 2 = 0.75. The steps must rise, as each is divided
// by its distance from the one before.
static float Passed(const List<int>& steps, int drawn) {   // 0 to 1
  float passed = 0;
  int before = 0;
  for (const int step : steps) {
    passed += std::clamp(float(drawn - before) / float(step - before), 0.f, 1.f);
    before = step;
  }
  return steps.empty() ? 0 : passed / float(steps.size());
}
void LotteryStages::Show(const Row<StdLotteryCore>& lottery, Take take) {
  mTake = std::move(take);
  // Without a lottery no stage is found, so the grid is filled with no cells and the bar stands at
  // 0.
  const auto stages = lottery ? FindMetaData<StdLotteryCoreStage>(lottery->StageAwardLib) : Row<StdLotteryCoreStage>();
  const auto info = lottery ? Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(lottery->Id)) : nullptr;
  const auto draws = GetLotteryDrawCntInfo(info);
  const int drawn = draws ? int(draws->StageCnt) : 0;
  List<int> steps, numbers;   // a stage in between may not be in use
  const List<int> counts = stages ? GetPropertyList<int>(stages, "StageCnt") : List<int>();
  for (int n = 0; n < int(counts.size()); ++n)
    if (counts[n] > 0 && NumberedColumn(stages, "StageLib", n + 1) > 0) {
      steps.push_back(counts[n]);
      numbers.push_back(n);
    }
  mDrawCount->text = ToText(drawn);
  mRewards.Fill(steps.size(), [&](CellReward& cell, int i) {
    // The cell's index won't do here, because skipped stages shift it: with stages 0 and 2 in use,
    // the second cell holds stage 2 and reads column 3 of StageLib.
    cell.mStage = numbers[i];
    cell.mAward = NumberedColumn(stages, "StageLib", cell.mStage + 1);
    cell.mState = GetLottoryStageRewardState(lottery, info, cell.mStage);
    cell.mCount->text = Localise("ID_CommanderEquipLottery_7", steps[i]);
    cell.mGlow.SetActive(cell.mState == LotteryStage_CanTake);
    cell.mTaken.SetActive(cell.mState == LotteryStage_Taken);
    cell.mIcon->SetAlpha(cell.mState == LotteryStage_Taken ? 0.4f : 1);
  });
  mBar->Set(Passed(steps, drawn));
}
void LotteryStages::CellReward::ClickGo() {
  if (mState == LotteryStage_CanTake) return Owner<LotteryStages>().mTake(mStage);
  const auto award = FindMetaData<StdLotteryCoreStageAward>(mAward);
  List<ItemPreviewUILogic::Item> items;
  for (const CostItem& item : award ? ItemsIn(*award, "StageAwardItem", "StageAwardCnt") : List<CostItem>())
    items.push_back({item.itemId, item.mCount});
  ItemPreviewUILogic::OpenUI(Localise("ID_CommanderEquipLottery_1"), items);
}
