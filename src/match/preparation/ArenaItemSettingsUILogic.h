// Which consumables go into battles: at most one of a kind, chosen apart for each group of modes. More can be bought
// here.
#pragma once
#include "core/type_events.h"
#include "handlers/battle/arena_items.h"
#include "handlers/items/items.h"
#include "handlers/shops/mall.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/common/purchases/QuickBuyMaterialUILogic.h"
#include "ui/lists/TagUI.h"

struct StdArenaItem;
namespace PROTO_ARENA_ITEM {
struct TSM_ARENA_ITEM_MODE_LIST;
struct TSM_ARENA_ITEM_MODE_UPDATE;
struct TSM_ARENA_ITEM_UPDATE;
}

class ArenaItemCell : public GUIGridCell {
 public:
  void Show(std::uint32_t id);
  // Read by SelectArenaItem to find the cells to mark, and handed back to it on a click; Show must
  // have set it first.
  std::uint32_t id = 0;
  // Public because the screen, not the cell, decides which cells are marked.
  Node mSelect{this, "Select"};

 private:
  void OnClick();
  Click mSelf{this, ".", &ArenaItemCell::OnClick};
  Child<Sprite> mFace{this, "Face"};
  Child<Texture> mIcon{this, "Icon"};
  Child<Label> mNum{this, "Num"};
};

// Replaces two steps of the common purchase window: where the price comes from and how the order
// is placed. Both find the goods through the item's row, so they must agree on that lookup.
class ArenaItemPurchase : public QuickBuyMaterialUILogic {   // from the mall, at its price
  Price PriceOf(const StdItem_Stuff& item) const override;
  void Buy(const StdItem_Stuff& item, int count) override;
};

class ArenaItemRefill : public PopUp {   // how many he always wants to have; the missing ones are bought by themselves
 public:
  void OnOpen(const Any& item) override;   // of StdArenaItem
  void ReloadDatas() override;

 private:
  // Each cell keeps the amount it stands for and passes it to Choose, which refills the grid; the
  // cell never changes its own mark on a click.
  struct Amount : GUIGridCell {
    void Show(std::uint32_t amount, bool isChosen);
    void OnClick() { Owner<ArenaItemRefill>().Choose(mAmount); }
    Child<Label> mNumber{this, "Label"};
    Node mSelect{this, "Select"};
    Click mSelf{this, ".", &Amount::OnClick};
    std::uint32_t mAmount = 0;
  };
  void Choose(std::uint32_t amount);   // for the second time: none
  std::string Price() const;
  void OnClickOK();

  Child<Label> mTitle{this, "lblTitle", "ID_ArenaItem_desc130012"}, mTips{this, "lblTips"}, mPrice{this, "lblPrice"};
  Child<Label> mPurchaseQuantity{this, "lblRemainingPurchaseQuantity"};
  GUIGrid<Amount> mAmounts{this, "grdGrid", "btnReplenish"};
  Click mOK{this, "btnOk", &ArenaItemRefill::OnClickOK, "ID_OK"};
  Click mClose{this, "btnClosePanel", &ArenaItemRefill::Close};
  // New shop data redraws price and remaining count. The player's draft survives, since only
  // OnOpen and Choose write mWanted.
  WhileShown mGoods{this, &ArenaItemRefill::ReloadDatas, WebShopRequest::OnDelegateWebShopGoodsInfo};
  // mItem stays at its last value, at first 1, when the window is opened without an int.
  std::uint32_t mItem = 1, mWanted = 0;
};

// Two things steer what is shown: the tab, which says whose choice is edited, and mSelected, which
// says what the details and buttons act on. Changes go out as requests, and the events below bring
// the results back into ReloadDatas.
class ArenaItemSettingsUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // a MATCH_MODE; 999: all that have no choice of their own
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  // Public for the cells, which reach it through their owner.
  void SelectArenaItem(std::uint32_t id);

 private:
  // The index it is given isn't needed: Chosen asks mTags itself.
  void SelectTag(int tag);
  void UpdateArenaItemMode();
  void OnActivation();
  void OnBuy();
  void OnAutoBuy();
  // The choice for the group of the tab in front; it has nothing to do with mSelected.
  Ref<PROTO_ARENA_ITEM::TArenaItemMode> Chosen() const;

  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<LabelledTag> mTags{this, "Tags", &ArenaItemSettingsUILogic::SelectTag, "Tag"};
  GUIGrid<ArenaItemCell> mBasic{this, "BasicItems", "Item"}, mAdvanced{this, "AdvancedItems", "Item"};
  GUIGrid<ArenaItemCell> mActive{this, "ActiveItems", "Item"};
  Child<Label> mTitle{this, "Title", "ID_ArenaItem_desc130002"},
      mTips{this, "ActivationTips", "ID_ArenaItem_desc130018"};
  Child<Texture> mIcon{this, "ItemIcon"};
  Child<Label> mName{this, "ItemName"}, mDesc{this, "ItemDesc"}, mNum{this, "ItemNum"}, mAutoTips{this, "AutoTips"};
  Child<Label> mPurchaseQuantity{this, "PurchaseQuantity"};   // that may still be bought
  Click mActivation{this, "Activation", &ArenaItemSettingsUILogic::OnActivation};
  Click mBuy{this, "Buy", &ArenaItemSettingsUILogic::OnBuy, "ID_ArenaItem_desc130009"};
  Click mAutoBuy{this, "AutoBuy", &ArenaItemSettingsUILogic::OnAutoBuy, "ID_ArenaItem_desc130011"};
  Click mClose{this, "CloseButton", &ArenaItemSettingsUILogic::OnClose};
  void OnHelp();
  Click mHelp{this, "btnHelp", &ArenaItemSettingsUILogic::OnHelp};
  Page<ArenaItemPurchase> mQuickBuy{this, "CenterAnchor"};
  void OnItemsChanged();
  // Stock news has a handler of its own because that handler asks the shop for fresh goods. Were
  // the goods event below tied to it as well, each answer would cause the next request.
  WhileShown mItems{this, &ArenaItemSettingsUILogic::OnItemsChanged,
                    TypeEvent<PROTO_ARENA_ITEM::TSM_ARENA_ITEM_UPDATE>(), OnReceiveStorageUpdate};
  WhileShown mChanges{this, &ArenaItemSettingsUILogic::ReloadDatas, WebShopRequest::OnDelegateWebShopGoodsInfo,
                      TypeEvent<PROTO_ARENA_ITEM::TSM_ARENA_ITEM_MODE_LIST>(),
                      TypeEvent<PROTO_ARENA_ITEM::TSM_ARENA_ITEM_MODE_UPDATE>()};
  // Survives reloads and changes of tab; only a click or opening the screen anew replaces it.
  std::uint32_t mSelected = 1;
};
