// Shows one thing in full, and counts.
#include "mall/purchase/WebShopNormalUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/purse_watch.h"
#include "ui/notices/AsyncImageDownload.h"

// Draws one thing with its price, stock and purse, and settles how many will be bought. The
// buttons and the input field end in Choose, which stores the wish unchecked and reloads;
// ShowGoods then brings it into range before the base class draws the price.
const TemplateOf<WebShopNormalUILogic> kTemplate{"WebShop/WebShopNormalFrame"};

void WebShopNormalUILogic::ShowGoods(const webShopGoodsUnit& goods) {
  const List<itemVo> things = goods.GetInnerItem();
  const itemVo thing = things.empty() ? itemVo() : things[0];
  // Goods for money, and those with at most one left to buy, get no counter and are bought singly.
  const bool isCounted = goods.limitUnit == "SUM" && goods.payType != MallPrice::Money && goods.GetLastBuyCount() > 1;
  // With 5 left, a wish of 9 becomes 5 and one of 0 becomes 1. std::clamp needs bounds that don't
  // cross, which isCounted ensures.
  mCount = isCounted ? std::clamp(mCount, 1, goods.GetLastBuyCount()) : 1;
  mCounter.SetActive(isCounted);
  mInput->SetQuietly(ToText(mCount));
  const int currency = goods.GetCoinOrItemID();
  mPurse.SetActive(currency != 0);
  GameUtil::SetCurrency(&*mPurseIcon, currency);
  mPurseNumber->text = AmountText(currency);
  mPieces->text = thing.itemAmount > 1 ? Format("x{0}", thing.itemAmount) : "";
  mStock.SetActive(goods.storageShow);
  mStock->text = Localise("ID_Shop_BuyNumber", goods.storageAmount);
  const auto item = FindMetaData<StdItem_Stuff>(thing.itemId);
  item ? ShowItem(item) : ShowWithoutItem(goods);
  mHaveTitle.SetActive(bool(item));
  mHaveNumber.SetActive(bool(item));
}
void WebShopNormalUILogic::ShowItem(const Row<StdItem_Stuff>& item) {
  mFace->Show(*item);
  mPicture.SetActive(true);
  mItemDes->text = GameUtil::GetItemDesc(item);
  mWeapon->Show(*item, WeaponFacts::New);
  mPreviewButton.SetActive(GameUtil::GetTipsShowType(item->id) != 0);
  mViewButton.SetActive(item->item_type == EItemType_ExtraPart);
}
// Some only raise the VIP level: the mall has words and a picture for them.
void WebShopNormalUILogic::ShowWithoutItem(const webShopGoodsUnit& goods) {
  const std::string picture = goods.GetImage(0);
  mFace->ShowAsBundle();
  mItemName->text = goods.title;
  mItemDes->text = goods.node;
  AsyncImageDownload::SetAsyncImage(picture, &*mPicture);
  mPicture.SetActive(!picture.empty());
  mWeapon.SetActive(false);
  mPreviewButton.SetActive(false);
  mViewButton.SetActive(false);
}
std::string WebShopNormalUILogic::TimeText(const webShopGoodsUnit& goods) const {
  return goods.IsPreTimeState() ? goods.GetStartTimeStr() : goods.scheduleOffSwitch == 1 ? goods.GetEndTimeStr() : "";
}

// Needs no check of its own: OnReduce at 1 passes 0, and the reload turns it back into 1.
void WebShopNormalUILogic::Choose(int count) {
  mCount = count;
  ReloadDatas();
}
void WebShopNormalUILogic::OnSubmit() {
  int count = 0;
  if (mInput->Value().empty()) return;   // he goes on writing
  const bool isNumber = TryParse(mInput->Value(), count);
  if (!isNumber) ShowToast(Localise("ID_WebShopInputNumber"));
  // Text that is no number keeps the current count, and the reload writes that over it.
  Choose(isNumber ? count : mCount);   // which says what will be bought
}

// Reads the item of the face, so the button has to stay hidden for goods without one, as
// ShowWithoutItem sees to.
void WebShopNormalUILogic::OnClickPreviewBtn() { GameUtil::GetTipsBoxItemList(mFace->Item()->id); }
void WebShopNormalUILogic::OnClickViewButton() {
  OpenByName("ShipUnitsAllProperSubUILogic", mFace->Item()->item_to_xxx_param1);
}
