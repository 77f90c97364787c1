// What all pages of the supply office share: the row of pages above, what a draw gives besides, tips, two buttons. Its
// parameter is the page's id, of StdLotteryShopPage.
#pragma once
#include "engine/widgets/layout.h"
#include "events/supply_office/MilitarySuppliesLotteryBuyButton.h"
#include "handlers/items/items.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/ShipFlage.h"
#include "ui/lists/TagUI.h"

class MilitarySuppliesRaffleAssembleUILogic;
struct StdLotteryCore;
struct StdLotteryCoreConsume;
struct StdLotteryShop;
struct StdLotteryShopPage;
struct CostItem;
struct ShopDraw;
namespace PROTO_LOTTERY_CORE {
enum ELotteryWay : std::int32_t;
struct TLotteryInfo;
}
namespace PROTO_SHOP {
struct TShopGoods;
}

List<CostItem> ExtrasAt(const Row<StdLotteryCoreConsume>& price);   // what a draw gives besides

class SupplyPage : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 protected:
  struct ShowItem : ItemCell {   // a prize, large; a touch shows the ship at her best
    ShowItem();
    void Refresh(int item, int best, const std::string& picture);
    void OnClick();
    Child<Texture> mPicture{this, "HighDefinition"};
    Node mNothing{this, "ShipSprite"};   // a prize that isn't there yet
    Child<Label> mWeaponType{this, "WeaponTypeName"};
    Slot<ShipFlage> mTags{this, "shipFlage"};
    Click mTouch{this, ".", &ShowItem::OnClick, nullptr, ""};
    int mBest = 0;
  };
  MilitarySuppliesRaffleAssembleUILogic& Office() const;
  Row<StdLotteryShop> Tab() const;
  void ShowExtras(const List<CostItem>& items);
  void ShowItems(const List<Slot<ShowItem>*>& cells);
  virtual void ShowPage() = 0;   // what is its own, and the buttons

  Row<StdLotteryShopPage> mPage;
  Slot<MilitarySuppliesLotteryBuyButton> mBuyOne{this, "BuyOne"}, mBuyTwo{this, "BuyTwo"};
  Child<Label> mExtraCaption{this, "ActivityLabel1", "换购一次"}, mExtraNote{this, "ActivityLabel2"};

 private:
  struct PageTag : LabelledTag {
    void Show(const StdLotteryShop& tab, const StdLotteryShopPage& page);
    void Selected(bool isChosen) override;
    Child<Sprite> mGround{this, "ButtonBg"}, mShipType{this, "ShipType"};
    Child<Texture> mPicture{this, "PageIcon"};
    Node mNovice{this, "Novice"}, mRedPoint{this, "RedPoint"};
  };
  struct Poster : GUIGridCell {   // they share the page's width
    void Show(int place, int count, const std::string& picture, const std::string& over, const std::string& effect);
    Child<Texture> mPicture{this, "Picture"}, mOver{this, "Over"};
    Child<Sprite> mEffect{this, "Effect"};
  };
  struct ModelItem : ItemCell {
    ModelItem();
    void Refresh(int item, int count);
    Child<Sprite> mFrame{this, "ItemStage"};
  };
  void ShowPosters();
  void OnPage(int index);
  void ShowTips();
  void OnSkip();

  GUIGrid<Poster> mPosters{this, "Posters", "Poster"};
  TagUI<PageTag> mPages{this, "TypeGrid", &SupplyPage::OnPage, "ShopButton"};
  Node mModel{this, "Model"};
  GUIGrid<ModelItem> mExtras{this, "ModelItemBg", "ModelItem"};
  Child<Label> mTips1{this, "Tips1Label"}, mTips2{this, "Tips2Label"}, mTips3{this, "Tips3Label"};
  Node mTick{this, "TipsPoint"};
  Click mSkip{this, "Tips3Label", &SupplyPage::OnSkip, nullptr, ""};
  Click mSkipBox{this, "SkipBox", &SupplyPage::OnSkip, nullptr, ""};
  WhileShown mStorage{this, &SupplyPage::ReloadDatas, OnReceiveQuickUseItemUpdate};
};

class LotteryPage : public SupplyPage {   // that sells draws of a lottery
 protected:
  void ShowPage() override;
  void OnClickShow();        // what there is to win, and the chances
  void OnClickShowShips();   // only the ships of the season, and the chances
  void OnClickHelp();
  Row<StdLotteryCore> mLottery;
  Ref<PROTO_LOTTERY_CORE::TLotteryInfo> mInfo;   // none: never drawn

 private:
  List<int> Taken() const;   // by its draws: currencies and items
  void ShowButton(MilitarySuppliesLotteryBuyButton& button, PROTO_LOTTERY_CORE::ELotteryWay way);
};

class GoodsPage : public SupplyPage {   // that sells draws of a shop
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;   // a discount runs out

 protected:
  void ShowPage() override;
  void OnClickShow();

 private:
  std::uint32_t Shop() const;
  List<ShopDraw> Draws() const;
  void ShowButton(MilitarySuppliesLotteryBuyButton& button, const ShopDraw& draw);
  static std::string LeftText(const PROTO_SHOP::TShopGoods& goods);
  void ShowDiscount();
  struct Left : GUIGridCell {   // how often a draw can still be bought, over its button
    Child<Label> mText{this, "BuyNum"};
  };
  GUIGrid<Left> mLeft{this, "LeftGrid", "Left"};
  Child<Grid> mButtons{this, "BuyGrid"};
  Node mDiscount{this, "ActivityDiscount"};
  Child<Label> mDiscountSize{this, "DiscountLabel"}, mDiscountTime{this, "DiscountTime"};
  std::int64_t mTimeShown = 0;
};
