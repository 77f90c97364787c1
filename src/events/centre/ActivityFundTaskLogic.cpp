// The more captains join in, the more everybody gets: the step that was reached last, and the next one.
#include "core/text/dates.h"
#include "data/global/activities/funds.h"
#include "data/global/items/item_columns.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/funds.h"
#include "messages/PROTO_FUNDTASK.h"
#include "tables/StdFundActivityAward.h"
#include "tables/StdFundAwardID.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/lists/ActivityPage.h"

// Asks the server how many have joined and draws at most two cards from the activity's row of
// steps. The answer comes as a signal that reloads the page.
class ActivityFundTaskLogic : public ActivityPage {
  struct Step {
    // needed is a running total of captains, not the number to be added since the step before.
    int prize = 0, needed = 0;   // of StdFundAwardID; captains
    bool isFinal = false;
  };
  struct FundTaskItem : GUIGridCell {
    void Show(const Step& step, int joined);
    Child<Label> mAward{this, "TaskAwardLabel", "ID_Fund_Active_Task_Title"}, mContent{this, "ContentLabel"},
        mTaskState{this, "TaskState", "ID_Fund_Active_Task_NotFinsh"},
        mFinishState{this, "TaskFinishState", "ID_Fund_Active_Task_Finsh"};
    Node mReached{this, "MaskPanel"}, mAhead{this, "MaskPanel2"};
    GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  void Ask() override { SendToServerFundBuyNumActive(Activity().id); }
  void Draw() override;
  Child<Label> mDesc{this, "DescLabel"};
  GUIGrid<FundTaskItem> mSteps{this, "Grid", "TaskItem"};
  WhileShown mChanges{this, &ActivityFundTaskLogic::ReloadDatas, OnDelegateReceiveFundBuyNumActiveUpdate};
};
const TemplateOf<ActivityFundTaskLogic> kTemplate{"ActivityFrameSub/FundTaskPanel"};
const ActivityPageOf<ActivityFundTaskLogic> kPage{PROTO_ACTIVITY::ID_FundTask};

void ActivityFundTaskLogic::Draw() {
  mDesc->text = Localise(ToText(Activity().Content));
  const auto known = ValueAt(Datas<Funds>().FundBuyNumActive, Activity().id);
  // Until the server has told the number, the page is drawn as if nobody had joined.
  const int joined = known ? int(known->buyNumFalse) : 0;
  const auto row = FindMetaData<StdFundActivityAward>(int(Activity().id));
  List<Step> steps, shown;
  // The steps stand in numbered columns, awardid and awardvalue from 1 on. The first pair without
  // a prize or a number ends the list, so a gap hides what comes after it. Without a row there are
  // no steps.
  for (int n = 1; row; ++n) {
    const Step step{NumberedColumn(row, "awardid", n), NumberedColumn(row, "awardvalue", n)};
    if (step.prize < 1 || step.needed < 1) break;
    steps.push_back(step);
  }
  // The first step still ahead, or end() when all are reached. This needs the steps in rising
  // order.
  const auto next = std::ranges::find_if(steps, [=](const Step& step) { return joined < step.needed; });
  // The last one is known by its prize, unless it is the only card that tells who is missing.
  if (!steps.empty()) steps.back().isFinal = next == steps.end() || (next == steps.begin() && steps.size() > 1);
  // With steps at 100, 200 and 500: 50 captains show 100 and 500, 150 show 100 and 200, 250 show
  // 200 and 500, and 600 show 500 alone. Stepping back from next is possible only when it is not
  // the first, which also covers an empty list, where begin and end are the same.
  if (next == steps.begin() && steps.size() > 1)
    shown = {steps[0], steps.back()};
  else
    for (auto step = next == steps.begin() ? next : next - 1; step != steps.end() && shown.size() < 2; ++step)
      shown.push_back(*step);
  mSteps.Fill(shown.size(), [&](FundTaskItem& card, int i) { card.Show(shown[std::size_t(i)], joined); });
}
void ActivityFundTaskLogic::FundTaskItem::Show(const Step& step, int joined) {
  const bool isReached = joined >= step.needed;
  mReached.SetActive(isReached);
  mAhead.SetActive(!isReached);
  // isFinal is tested first, so the last step keeps its own text even once it is reached.
  // Otherwise, at 150 captains, a step of 200 tells 150 and the 50 still missing.
  mContent->text = step.isFinal ? Localise("ID_Fund_Active_Task_State3")
                   : isReached  ? Localise("ID_Fund_Active_Task_State1", joined)
                                : Localise("ID_Fund_Active_Task_State2", joined, step.needed - joined);
  const auto prize = FindMetaData<StdFundAwardID>(step.prize);
  // An unknown prize gives an empty list, and the grid is then filled with no cells.
  const auto items = prize ? UntilGap(ItemColumns(*prize, "itemid", "count")) : List<CostItem>();
  mRewards.Fill(items.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(items[std::size_t(i)].mCount, items[std::size_t(i)].itemId);
  });
}
