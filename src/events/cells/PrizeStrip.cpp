/*
 * Draws prizes along a bar that is cut into pieces, one to each step, and passes on the touch of a
 * prize that waits. Show fills the cells and works out how full each piece is; StartAt then
 * scrolls by whole cells, so it belongs after Show. A touched cell reports to its strip, which
 * calls onTake with the step's id.
 */
#include "events/cells/PrizeStrip.h"

#include "data/global/player/money.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/touch.h"

// From 100 to 300, a count of 150 gives 0.25. Where both ends are equal one of the first two tests
// answers, so nothing is divided by zero.
float PartOf(std::int64_t from, std::int64_t to, std::int64_t reached) {
  return reached >= to ? 1 : reached <= from ? 0 : float(reached - from) / float(to - from);
}

void PrizeStrip::Show(const List<PrizeStep>& steps, std::int64_t reached) {
  mSteps.Fill(steps.size(), [&](Step& cell, int i) {
    const auto& step = steps[std::size_t(i)];
    // Each piece begins at the count of the step before, the first at 0, so the counts must rise
    // along the list.
    cell.Show(step, PartOf(i ? steps[std::size_t(i) - 1].count : 0, step.count, reached));
  });
}
void PrizeStrip::StartAt(int step) {
  mSteps.ShowFromStart();
  const auto scroll = mSteps.GetParentScrollView();
  scroll->MoveRelative({-float(step) * mSteps->Get<Grid>()->cellWidth, 0, 0});
  scroll->RestrictWithinBounds(true);
}
void PrizeStrip::Step::Init() {
  NewSimpleItemBase::Init();
  AddClickCallback(mRoot, {this, &Step::OnTouch});
}
void PrizeStrip::Step::Show(const PrizeStep& step, float part) {
  mId = step.id;
  mListsContents = step.state != Prize::Waits;   // else a touch takes it
  UpdateData(std::uint32_t(step.prize.itemId), GameUtil::SpiltMoney(std::uint32_t(step.prize.mCount)));
  mGlow.SetActive(step.state == Prize::Waits);
  mTaken.SetActive(step.state == Prize::Taken);
  mLock.SetActive(step.state == Prize::NotYet);
  mStepCount->text = GameUtil::FormatNumberString(step.count);
  mBar->Set(part);
}
void PrizeStrip::Step::OnTouch() {
  const auto& strip = Owner<PrizeStrip>();
  if (mGlow.IsActive() && strip.onTake) strip.onTake(mId);
}
