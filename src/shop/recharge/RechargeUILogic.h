// Super diamonds, black diamonds and offers for a time, for real money; and how far the next VIP level is.
#pragma once
#include "handlers/player/role.h"
#include "handlers/shops/payments.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// Lays out the store screen: two tabs of products, a strip of limited offers and the player's VIP
// progress. Three kinds of cell share one pattern, in which UpdateItem draws an entry and stores
// its product, and the click handler pays for what was stored. The screen's own methods fill the
// grids and switch the tabs. The records themselves live elsewhere, and the cells hold references
// to the products.
struct StdBourseRecharge;
namespace PROTO_RECHARGE {
struct TItemInfo;
}
// The namespace is inline, so the cell below can name LimitedGoodsData without a prefix.
inline namespace GlobalDatas {
struct LimitedGoodsData;
}

class RechargeUILogic : public Screen {
 public:
  // OnOpen reads the tab from its Any as an int, so Diamond is 0 and BlackDiamond is 1.
  enum OpenType { Diamond, BlackDiamond };
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // an OpenType; none: diamonds
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void ReloadDatas() override;

 private:
  using Product = Ref<PROTO_RECHARGE::TItemInfo>;
  struct RechargeBuyItem : GUIGridCell {
    void UpdateItem(const Product& product);
    void OnClickItemBuyBtn() { Pay(mProduct); }
    Child<Texture> mIcon{this, "Icon"};
    Node mMoneyIcon{this, "Amount/MoneyIcon"};
    Child<Label> mX{this, "X"}, mNumber{this, "Number"}, mDesc{this, "Desc"};
    Node mFirstBuyIcon{this, "FirstBuyIcon"};
    Child<Label> mFirstBuy{this, "FirstBuyIcon/Label"};
    Click mBuyBtn{this, "BuyBtn", &RechargeBuyItem::OnClickItemBuyBtn};
    Product mProduct;
  };
  // Its click handler isn't a plain Pay like those of the other cells, because mProduct may be
  // empty here.
  struct RechargeBourseBuyItem : GUIGridCell {
    void UpdateItem(const Row<StdBourseRecharge>& row);
    void OnClickItemBuyBtn();
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mNumber{this, "Number"};
    Click mBuyBtn{this, "BuyBtn", &RechargeBourseBuyItem::OnClickItemBuyBtn};
    Product mProduct;   // none: the store hasn't got it
  };
  // Keeps the end time besides the product, so UpdataTimer can redraw the countdown each second
  // without the offer.
  struct RechargeLimitedItem : GUIGridCell {
    void UpdateItem(const LimitedGoodsData& offer);
    void UpdataTimer();
    void OnClickItemBuyBtn() { Pay(mProduct); }
    Child<Sprite> mActivityBG{this, "ActivityBG"};
    Child<Label> mTimerTitle{this, "TimerTitle", "ID_Recharge_TimerTitle"}, mTimer{this, "Timer"};
    Child<Label> mName{this, "OfferName"};
    Click mBuyBtn{this, "ActivityBuyBtn", &RechargeLimitedItem::OnClickItemBuyBtn};
    Product mProduct;
    std::int64_t mEndTime = 0;
  };

  void SetVIPInfo();
  void OnTab();
  void OnclickPrivilegeBtn();

  Child<Label> mTitle{this, "Title", "ID_Recharge_Title"}, mRechargeDesc{this, "RechargeDesc", "ID_RechargeDesc"};
  Slot<NewPlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  // Only this toggle carries OnTab, and OnTab reads only this one. Choosing black diamonds
  // therefore takes effect through this toggle going off.
  Child<Toggle> mBtnDiamond{this, "btnDiamond", &RechargeUILogic::OnTab, "ID_chongzhijiemian02"};
  Child<Toggle> mBtnBlackDiamond{this, "btnBlackDiamond", "ID_BlackDiamond"};
  GUIGrid<RechargeBuyItem> mRechargeBuyItems{this, "BuyItemGrid", "Item"};
  GUIGrid<RechargeBourseBuyItem> mRechargeBuyBourseItems{this, "BuyBourseItemGrid", "BourseItem"};
  Node mDiamonds{this, "Scroll"}, mBlackDiamonds{this, "BlackScroll"}, mOffers{this, "Offers"};
  GUIGrid<RechargeLimitedItem> mRechargeLimitedItems{this, "ActivityItemGrid", "ActivityItem"};

  Child<Sprite> mCurVIPBG{this, "CurVIPBG"}, mVIPBG{this, "VIPBG"}, mExp{this, "Exp"};
  Child<Label> mCurVIPLVLabel{this, "CurVIPLVLabel"}, mGoLabel{this, "GoLabel"};
  Node mMoney{this, "Money"};
  Child<Label> mRechargeLabel{this, "RechargeLabel", "ID_VIP_ContinueRecharge"}, mPriceLabel{this, "PriceLabel"};
  Click mPrivilegeButton{this, "PrivilegeButton", &RechargeUILogic::OnclickPrivilegeBtn, "ID_Recharge_Privilege"};
  Click mCloseButton{this, "CloseButton", &RechargeUILogic::Close};
  // While the screen is shown, new products, a changed product status or a new VIP level lead to a
  // full ReloadDatas.
  WhileShown mChanges{this, &RechargeUILogic::ReloadDatas, OnReceiveRechargeItems, OnReceiveRechargeItemStatus,
                      OnReceiveVIPLevel};
  // The clock time in seconds from which the timers are drawn again.
  double mTickAt = 0;
};
