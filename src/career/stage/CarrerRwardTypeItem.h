// A prize of a stage: some are won only the first time, some with luck.
#pragma once
#include "ui/cells/CarrerRewardItem.h"

struct StdCampaignAward;

class CarrerRwardTypeItem : public GUIGridCell {
 public:
  void UpdateItem(const StdCampaignAward& award);

 private:
  Slot<CarrerRewardItem> mReward{this, "Item"};
  Child<Sprite> mStateSprite{this, "StateSprite"};
  Child<Label> mStateLabel{this, "StateLabel"};
  Node mEffect{this, "Effect"};
};
