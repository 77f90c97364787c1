// Fuel by the portion: how much of it, for how much, and how often today.
#pragma once
#include "ui/common/PopUp.h"

// Ties the fuel dialog's fields to the nodes of its template. Fields with a text id carry a fixed
// caption, while the remaining labels and the icon wait for ReloadDatas to fill them from the
// player's data.
class BuyOilUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  void OnClickOKButton();
  void OnClickVIPButton();

  Child<Label> mTitle{this, "Title", "ID_BuyOilTitleNew"}, mDesc{this, "Desc", "ID_BuyOilDesc"};
  Child<Label> mBoughtLabel{this, "BoughtLabel", "ID_BuyOilTimes"}, mVIPLabel{this, "VIPLabel", "ID_BuyOilTips"};
  Child<Label> mRemainValue{this, "RemainValue"}, mOilBuyTimes{this, "BoughtValue"};
  Child<Label> mOilCount{this, "EngeryNumber"}, mMoneyCount{this, "DiamondNumber"};
  Child<Sprite> mMoneyType{this, "DiamondIcon"};
  // Has no text id, as ReloadDatas chooses between two captions by VIP level.
  Click mVIPButton{this, "VIPButton", &BuyOilUILogic::OnClickVIPButton};
  Click mOKButton{this, "OKButton", &BuyOilUILogic::OnClickOKButton, "ID_Shop_BuyTitle"};
  Click mCloseButton{this, "CloseButton", &BuyOilUILogic::Close};
};
