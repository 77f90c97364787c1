// Titles, and the looks that a title can take from another one.
#pragma once
#include "profile/looks/TitleList.h"

class NewTitleUILogic : public TitleList {
 public:
  void OnOpen(const Any& param) override;

 private:
  struct NewRoleTitleChangeItem : GUIGridCell {   // a look
    void OnClickItemBtn();
    Child<Sprite> mGround{this, "Background"}, mMark{this, "StatusSprite"};
    Slot<TitlePlate> mPlate{this, "TitleInfo"};
    Child<Label> mMarkText{this, "StatusLabel"};
    Click mTouch{this, ".", &NewRoleTitleChangeItem::OnClickItemBtn};
    std::uint32_t mLook = 0;
  };
  void ShowLook(NewRoleTitleChangeItem& cell, int row);
  void ShowChosen() override;
  void OnBuy();
  void OnHelp();

  Click mHelp{this, "HelpButton", &NewTitleUILogic::OnHelp};
  GUIGrid<NewRoleTitleChangeItem> mLooks{this, "RightTitleGrid", &NewTitleUILogic::ShowLook, "RightTitleButton"};
  Click mBuy{this, "BuyButton", &NewTitleUILogic::OnBuy, "ID_NewTitleBuyButton"};
  Node mPrice{this, "NeedBuy"};
  Child<Sprite> mPriceIcon{this, "CurrencyIcon"};
  Child<Label> mPriceText{this, "ConsumValue"};
  List<Row<StdRoleTitle>> mStyles;          // of the chosen title; its own look first
  std::uint32_t mStyle = 0, mStyleOf = 0;   // the look that is tried on, and the title that tries it
};
