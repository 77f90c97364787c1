// Sells a paint: for a week, for a month, or for ever.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "handlers/ships/skins.h"
#include "ui/cells/ShipPaintItem.h"
#include "ui/common/PopUp.h"

struct PaintPrice {
  int money, count, vip, isGift;   // money 0: not offered; the VIP level that may give it to a friend
};
PaintPrice PriceOf(const StdPainting& paint, PaintTime time);

// One way to pay. Without buttons it only tells the price.
class BuyItem : public GUIGridCell {
 public:
  static bool IsOffered(const StdPainting& paint, PaintTime time);
  static bool CanGive(const StdPainting& paint, PaintTime time);   // to a friend
  void Init(const StdPainting& paint, PaintTime time, bool hideGive = true);

 private:
  void OnClickBuyButton();
  void OnClickGiveFirendButton();
  Child<Label> mDayLabel{this, "DayLabel"}, mConsumeCount{this, "Count"};
  Child<Sprite> mConsumeIcon{this, "Icon"};
  Child<Label> mOwnLabel{this, "Own?"};
  Click mBuyButton{this, "BuyButton?", &BuyItem::OnClickBuyButton, "ID_Shop_BuyTitle"};
  Click mGiveFriendButton{this, "GiveButton?", &BuyItem::OnClickGiveFirendButton, "ID_GiveFriend"};
  int mPaint = 0;
  PaintTime mPaintTime = Paint_Time_7Day;
};

class ShipPaintingBuyUI : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  Slot<BuyItem> mBuyItem[3]{{this, "BuyItem1"}, {this, "BuyItem2"}, {this, "BuyItem3"}};
  Child<Grid> mGrid{this, "Ops"};
  Click mCloseButton{this, "CloseBuyUIButton", &ShipPaintingBuyUI::Close};
  WhileShown mChanges{this, &ShipPaintingBuyUI::ReloadDatas, OnReceiveSkinUpdate};
  int mPaint = 0;
};
