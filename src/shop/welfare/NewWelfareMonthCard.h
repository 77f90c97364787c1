// The two month cards, side by side. A page of the welfare screen and of the gifts' screen.
#pragma once
#include "data/global/items/cost.h"
#include "shop/welfare/WelfareCardItem.h"
#include "ui/cells/SimplePreviewWindowUILogic.h"
#include "ui/framework/screen.h"

class NewWelfareMonthCard : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void ShowReward(const List<CostItem>& items, const char* why);   // of a purchase

 private:
  void ClickMonthCardShop();
  Slot<WelfareCardItem> mWelfareCard1{this, "CardItem1"}, mWelfareCard2{this, "CardItem2"};
  Click mMonthCardShop{this, "Shop", &NewWelfareMonthCard::ClickMonthCardShop, "ID_YKSC_miaoshu001"};
  Page<SimplePreviewWindowUILogic> mCardMonthPanel{this, "CenterAnchor"};
};
