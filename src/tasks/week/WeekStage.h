// A gift on the week's bar. A touch takes it, or shows what it holds.
#pragma once
#include "ui/framework/screen.h"

struct StdNew7DayStage;

class WeekStage : public GUIGridCell {
 public:
  void Reflesh(const Row<StdNew7DayStage>& stage, int number);

 private:
  void ClickGo();
  Child<Sprite> mIcon{this, "sprIcon"}, mRing{this, "sprYuan"};
  Child<Label> mNeeded{this, "lblNeed"};
  Node mGlow{this, "goParReward"};
  Click mOpen{this, ".", &WeekStage::ClickGo};
  Row<StdNew7DayStage> mStage;
};
