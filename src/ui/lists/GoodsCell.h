// An item as lists of goods show it, explained while it is held down. Its nodes are those of the fragment `GoodsCell`:
// GUIGrid<GoodsCell> mRewards{this, "RewardGrid"};
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
class Texture;

class GoodsCell : public GUIGridCell {
 public:
  void Init() override;
  void Show(int itemId, const std::string& count);   // of StdItem_Stuff; an unknown one leaves the cell as it was

 private:
  void OnPress(SceneObject& pressed, bool isPressed);

  Child<Sprite> mBg{this, "RewardBg"}, mStar{this, "RewardLevel"};
  Child<Label> mName{this, "RewardName"}, mNum{this, "RewardNum"}, mLimitLabel{this, "LimitTimeValue"};
  Child<Texture> mIcon{this, "RewardIcon"};
  Node mLimitNode{this, "LimitTime"}, mExpSprite{this, "ExpSprite?"};
  int mItemId = 0;
};
