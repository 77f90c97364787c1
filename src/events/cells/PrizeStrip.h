// Prizes along a bar that the player moves, or everybody together. Fragment `PrizeStrip`:
//   Slot<PrizeStrip> mSteps{this, "Steps"};   mSteps->onTake = …;   mSteps->Show(steps, reached);
#pragma once
#include "data/global/activities/prize.h"
#include "data/global/items/cost.h"
#include "engine/widgets/controls.h"
#include "ui/cells/SimpleItemBase.h"

struct PrizeStep {
  std::uint32_t id = 0;     // by which it is taken
  std::int64_t count = 0;   // at which it is reached
  CostItem prize;
  Prize state = Prize::NotYet;
};
float PartOf(std::int64_t from, std::int64_t to, std::int64_t reached);   // 0 to 1; full where both are the same

class PrizeStrip : public GUIGridCell {
 public:
  void Show(const List<PrizeStep>& steps, std::int64_t reached);
  void StartAt(int step);                         // as far as the strip can be moved
  std::function<void(std::uint32_t id)> onTake;   // one that waits was touched

 private:
  struct Step : NewSimpleItemBase {
    void Init() override;
    void Show(const PrizeStep& step, float part);
    void OnTouch();
    Node mGlow{this, "CanReward"}, mLock{this, "StatusLock"}, mTaken{this, "StatusFinish"};
    Child<Label> mStepCount{this, "StepCount"};
    Child<ProgressBar> mBar{this, "Bar"};
    std::uint32_t mId = 0;
  };
  GUIGrid<Step> mSteps{this, "Grid", "Step"};
};
