// What a draw can give, on a large picture. Fragment `ShopDraw` has it in a row of pages that take turns.
#pragma once
#include "ui/cells/ItemCell.h"

struct StdSupplycenterpicture;

class AdItem : public GUIGridCell {
 public:
  void Init(const StdSupplycenterpicture& picture);

 private:
  struct RewardItem : ItemCell {
    RewardItem();
    void Init(int itemId);
    using ItemCell::Init;
    Child<Sprite> mRank{this, "Rank"};
  };
  Child<Texture> mTexture{this, "MaxAdTexture"};
  Child<Label> mRewardDes{this, "RewardDes"}, mOnceMust{this, "BuyGet"};
  GUIGrid<RewardItem> mRewards{this, "RewardGrid", "RewardItem"};
};
