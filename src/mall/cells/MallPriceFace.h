// What goods of the mall, or a stage of them, cost, and what they cost before. Fragment `MallPrice`.
#pragma once
#include "engine/widgets/widget.h"
#include "ui/framework/gui_grid.h"

inline namespace GlobalDatas {
struct MallPrice;
}
class Label;
class Texture;

class MallPriceFace : public GUIGridCell {
 public:
  void Show(const MallPrice& price, int count = 1);

 private:
  Node mCoins{this, "go_CoinCost"}, mMoney{this, "go_MoneyCost"};
  Child<Texture> mCoin{this, "tex_Coin"};
  Child<Label> mAmount{this, "lbl_PriceCoin"}, mOldAmount{this, "lbl_OldPriceCoin"};
  Child<Label> mSum{this, "lbl_PriceNumber"}, mOldSum{this, "lbl_OldPriceNumber"};
  std::optional<Colour4> mEnough;   // the price's colour in the template: dark on golden buttons
};
