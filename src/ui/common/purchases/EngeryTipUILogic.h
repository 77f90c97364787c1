// The fuel is not enough for a battle: use an item that the player has, or buy some.
#pragma once
#include "ui/common/PopUp.h"

class EngeryTipUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  void OnClickBuyButton();
  void OnClickUseButton();

  Node mBG{this, "BG"}, mIcon{this, "Icon"};   // the item that can be used; a picture when there is none
  Child<Texture> mTexture{this, "Texture"};
  Child<Label> mDesc{this, "Desc"}, mNumber{this, "Number"};
  Click mBuyBtn{this, "BuyButton", &EngeryTipUILogic::OnClickBuyButton, "ID_Shop_BuyTitle"};
  Click mUseBtn{this, "UseButton", &EngeryTipUILogic::OnClickUseButton, "ID_UseItem"};
  Click mCloseButton{this, "CloseButton", &EngeryTipUILogic::Close};
  int mItemID = 0;   // 0: the player has none of them
};
