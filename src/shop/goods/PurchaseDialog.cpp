// Draws the thing, and counts.
#include "shop/goods/PurchaseDialog.h"

#include "core/lookups/items.h"
#include "data/global/ships/property_texts.h"
#include "tables/StdItem_Stuff.h"

// Keeps the count and draws the goods for dialogs that bring their own price, limit and request.
// Each opening starts from one piece, set before the dialog is pushed.
void PurchaseDialog::OpenWithOne() {
  mBuyNumber = 1;
  GetOwner()->PushUIBase(this);
  mDiscountPanel.SetActive(false);
}

void PurchaseDialog::ShowThing(const StdItem_Stuff& item) {
  mFace->Show(item);
  mItemDesc->text = GameUtil::GetItemDesc(mFace->Item());
  mLockCondition.SetActive(item.item_type == EItemType_Condition);
  mPreviewBtn.SetActive(GameUtil::GetTipsShowType(item.id) != 0);
  mViewButton.SetActive(item.item_type == EItemType_ExtraPart);
  mWeapon->Show(item, WeaponFacts::New);
}

void PurchaseDialog::BuyPlus() {
  // Most is asked at each step: with 5 allowed, 4 becomes 5 and 5 stays. The total is redrawn
  // either way.
  if (mBuyNumber < Most()) ++mBuyNumber;
  ShowTotal();
}
void PurchaseDialog::BuyLess() {
  if (mBuyNumber > 1) --mBuyNumber;
  ShowTotal();
}

void PurchaseDialog::OnClickPreviewBtn() { GameUtil::GetTipsBoxItemList(mFace->Item()->id); }
void PurchaseDialog::OnClickViewButton() {
  OpenByName("ShipUnitsAllProperSubUILogic", mFace->Item()->item_to_xxx_param1);
}
