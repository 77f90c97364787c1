// Materials and money for one item, several times at once. Shops that exchange derive from it, say what a row of theirs
// takes and gives, and open it with that row's id:
//   Page<NationalWarShopComposeExchange> mExchange{this, "Pages"};   then   PushUIBase(&*mExchange, row);
#pragma once
#include "data/global/items/cost.h"
#include "handlers/player/lobby_entry.h"
#include "ui/cells/CostCell.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases/CountChoice.h"

class ComposeExchangeUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // the row, an int
  void ReloadDatas() override;
  List<CostItem> PriceOf(int row) const;   // of one; money as the item that stands for it

 protected:
  enum ItemType { AnItem, Money, Beans = 3, Score };   // what a cost's id means
  struct ItemStruct {
    int ItemType = AnItem, ItemId = 0, ItemNum = 0;
  };
  struct ShopStruct {
    int ShopItemId = 0, LimitBuyNum = -1;   // less than 0: there is no limit
  };
  virtual ShopStruct ShopData(int row) const = 0;
  virtual List<ItemStruct> Costs(int row) const = 0;   // of one
  virtual int Bought(int row) const = 0;               // -1: the server hasn't said
  virtual int HeldOf(int row) const;                   // what it gives
  // More than he can pay for, when there is a limit: the server says what is missing.
  virtual bool MayAskForMore() const { return true; }
  virtual void SendShopBuy(std::uint32_t row, std::uint32_t count) = 0;

 private:
  struct Target : ItemCell {
    Target() : ItemCell({"texIcon", "lblName", "lblCount", "sprStar?", "LimitTime?", "LimitTimeValue?"}) {}
    using ItemCell::ShowItem;
    Child<Sprite> mQuality{this, "WeaponBgRight"};
  };
  int CanBuyCount() const;
  void UpdateNeedItems();
  void OnClickCompose();

  Slot<Target> mTarget{this, "Target"};
  Child<Label> mDesc{this, "lblDesc"}, mHaveTitle{this, "lblHaveTitle", "ID_Shop_Have"};
  Child<Label> mLimitBuyCount{this, "lblLimitBuyCount"};
  GUIGrid<CostCell> mItems{this, "grdItem", "prefabItem"};
  Slot<CountChoice> mCount{this, "Count"};
  Click mCompose{this, "btnCompose", &ComposeExchangeUILogic::OnClickCompose, "ID_StdStrongTap_laiyuan36"};
  Click mHideButton{this, "HideButton", &ComposeExchangeUILogic::Close};
  WhileShown mLostAnswers{this, &ComposeExchangeUILogic::Close, OnReceiveDepotServerEndNext};   // he may have got it
  int mShopTableId = 0;
  List<CostItem> mCosts;   // of one
};
