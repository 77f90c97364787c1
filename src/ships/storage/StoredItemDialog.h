// One entry of the storage: what it is, how many of it, and what that many bring when they are sold. The base of the
// dialogs for items and for materials. Fragments `ItemDetails` and `StuffDetails`.
#pragma once
#include "data/tables/meta_data.h"
#include "ui/common/purchases/CountChoice.h"
#include "ui/framework/screen.h"

struct StdItem_Stuff;
namespace PROTO_ITEM {
struct TCltItemInfo;
}

class StoredItemDialog : public Screen {
 public:
  using Item = PROTO_ITEM::TCltItemInfo;
  StoredItemDialog();
  void UpdateItemInfo(const Ref<Item>& item);   // opens it
  void LoadResource() override;
  void ReloadDatas() override;

 protected:
  virtual int Most() const = 0;   // of it at once
  virtual int Start() const { return 1; }
  virtual void Sell(std::uint32_t count);
  const StdItem_Stuff& Stuff() const { return *mStuff; }

  Ref<Item> mItemInfo;
  Slot<CountChoice> mCount{this, "Count"};
  Child<Label> mCondition{this, "Condition"};

 private:
  void ShowMoney();
  void OnClickSellButton();

  Row<StdItem_Stuff> mStuff;
  Child<Label> mItemName{this, "WeaponName"}, mItemDesc{this, "WeaponDesc"}, mItemCount{this, "ItemCounter"};
  Child<Label> mHaveLabel{this, "HaveLabel", "ID_Shop_Have"}, mMoneyCount{this, "MoneyCount"};
  Child<Texture> mItemIcon{this, "WeaponIcon"};
  Child<Sprite> mQuality{this, "WeaponBgRight"}, mItemStar{this, "WeaponLevelStar"}, mMoneyType{this, "MoneyType"};
  Child<Sprite> mSuitShipType{this, "Weapontype"};
  Click mSellButton{this, "SellButton", &StoredItemDialog::OnClickSellButton};   // not for what nobody buys
  Node mPrice{this, "Price?"};
  Click mCloseButton{this, "CloseSellButton|Mask", &StoredItemDialog::Close};
};

// Items are used or sold; boxes are opened, at once or after a choice.
class StorageItemDialog : public StoredItemDialog {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  int Most() const override;
  int Start() const override;
  void ShowCondition();
  void OnClickUseItem();
  void OnClickPreviewBtn();

  Node mLockSprite{this, "Lock"};
  Child<Label> mCanOpenLabel{this, "CanOpenLabel", "ID_Shop_CanOpen"}, mCanOpenCount{this, "CanOpenNum"};
  Click mUseButton{this, "UseButton", &StorageItemDialog::OnClickUseItem, "ID_UseItem"};
  Click mPreviewBtn{this, "PreviewButton", &StorageItemDialog::OnClickPreviewBtn, "ID_ShopDisplay_Title"};
};

// Materials are sold; some of them expire.
class StorageStuffSellConfirmDialog : public StoredItemDialog {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  int Most() const override;
};
