// Draws goods of the mall.
#include "mall/cells/WebShopGoodsItem.h"

#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "data/global/shops/web_shop.h"
#include "engine/widgets/controls.h"
#include "mall/entrances.h"
#include "tables/StdItem_Stuff.h"
#include "ui/notices/AsyncImageDownload.h"

// Draws a card of the mall and the small grid of what is in a package. UpdateShopItem keeps the
// goods and their place, ShowContents picks the face, and RefreshTime comes last; it can also run
// alone later, as it reads nothing but mUnit. A touch stores the place as curSelectIndex before it
// opens the panel for buying.
void InnerItemPn::Show(const List<itemVo>& things, std::size_t most) {
  mThings.Fill(std::min(things.size(), most), [&](Common2025Item& cell, int i) {
    cell.UpdateData(std::uint32_t(things[i].itemId), GameUtil::SpiltMoney(std::uint32_t(things[i].itemAmount)));
  });
  // With 9 things and room for 6, six cells are filled and the text speaks of the other 3.
  mMore->text = things.size() > most ? Localise("ID_WebShoplistMoreItems", things.size() - most) : "";
}

void WebShopGoodsItem::UpdateShopItem(const Ref<webShopGoodsUnit>& goods, int index) {
  SetRootActive(bool(goods));
  if (!goods) return;
  mUnit = goods;
  mPlace = index;
  ShowContents();
  mName->text = goods->title;
  mNewMark.SetActive(goods->isNew);
  mDiscountMark.SetActive(!goods->GetDisCoutStr().empty());
  mDiscount->text = goods->GetDisCoutStr();
  mLimit->text = goods->GetLimitSellStr();
  mPrice->Show(*goods);
  RefreshTime();
}
void WebShopGoodsItem::ShowContents() {
  const List<itemVo> things = mUnit->GetInnerItem();
  const std::string picture = mUnit->GetImage(0);
  // The row stays empty for goods that are not normal ones, have no contents or have an id the
  // table lacks. They are then all drawn as a bundle.
  const auto thing = mUnit->IsNormalShopGood() && !things.empty() ? GetMetaData<StdItem_Stuff>(things[0].itemId)
                                                                  : Row<StdItem_Stuff>();
  AsyncImageDownload::SetAsyncImage(thing ? "" : picture, &*mIcon);
  thing ? Show(*thing) : ShowAsBundle();
  mItemCount->text = thing && things[0].itemAmount > 1 ? Format("x{0}", things[0].itemAmount) : "";
  mHave.SetActive(thing && thing->item_type != EItemType_Warship);
  mIcon.SetActive(thing || !picture.empty());
  // The contents are listed only as the last choice: a known thing shows its icon, a bundle with a
  // picture shows that, and a bundle without one shows this grid.
  mInnerItems->SetRootActive(!thing && picture.empty());
  mInnerItems->Show(things);
}

void WebShopGoodsItem::RefreshTime() {
  if (!mUnit) return;
  // Being early rules out being gone, so goods before their start are masked and show their start
  // time, but do not bear the mark for gone.
  const bool isEarly = mUnit->IsPreTimeState(), isGone = !isEarly && (!mUnit->canBuy || mUnit->IsSoldOut());
  // The text stays empty for goods that are gone for good and for those on sale with no end
  // switched on; the time's ground is then hidden too.
  const std::string time = isEarly                                    ? mUnit->GetStartTimeStr()
                           : isGone && mUnit->ComesBack()             ? mUnit->GetNextTimeStr()
                           : !isGone && mUnit->scheduleOffSwitch == 1 ? mUnit->GetEndTimeStr()
                                                                      : "";
  mMask.SetActive(isEarly || isGone);
  mGone.SetActive(isGone);
  mGoneText->text = Localise("ID_DailyRechargeBuyFinish");
  mTime.SetActive(!time.empty());
  mTimeText->text = time;
}

void WebShopGoodsItem::OnGoodsClick() {
  if (!mUnit) return;
  Datas<WebShop>().curSelectIndex = mPlace;
  PushBuyPanel(*mUnit);
}
