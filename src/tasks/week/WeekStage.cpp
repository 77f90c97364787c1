/*
 * Draws one gift of the week's bar from its table row and answers a touch on it. Reflesh keeps the
 * row, so that ClickGo can ask for its state anew and either claim the gift or list what it holds.
 */
#include "tasks/week/WeekStage.h"

#include "core/doors/screens.h"
#include "data/global/activities/newcomer_week.h"
#include "data/global/items/cost.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/newcomer_week.h"
#include "tables/StdNew7DayStage.h"

void WeekStage::Reflesh(const Row<StdNew7DayStage>& stage, int number) {
  mStage = stage;
  const Prize state = Datas<NewcomerWeek>().StateOf(*stage);
  mIcon->spriteName = Format("qiri_b{0}", number);
  mIcon->color.a = state == Prize::Taken ? 0.4f : 1;
  mRing->spriteName = state == Prize::Waits ? "qiri_yuan02" : "qiri_yuan";
  mNeeded->text = ToText(stage->NeedValue);
  mGlow.SetActive(state == Prize::Waits);
}

void WeekStage::ClickGo() {
  if (Datas<NewcomerWeek>().StateOf(*mStage) == Prize::Waits) return OnSendToServerGuideTaskReward(*mStage);
  List<CostItem> prizes;
  // Columns are numbered from 1; a place whose item is 0 or less is skipped, so items 5, 0, 7 give
  // two entries.
  for (int i = 1; i <= 8; ++i)
    if (const int item = NumberedColumn(mStage, "Reward", i); item > 0)
      prizes.push_back({item, NumberedColumn(mStage, "RewardValue", i)});
  OpenByName("PrintLuckDrawItemUILogic", prizes);
}
