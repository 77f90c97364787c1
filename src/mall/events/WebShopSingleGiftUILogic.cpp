// Grounds rise from card to card, where the service has no pictures.
#include "mall/events/WebShopSingleGiftUILogic.h"

#include "engine/widgets/controls.h"
#include "ui/framework/touch.h"
#include "ui/notices/AsyncImageDownload.h"

// Shows the gifts of an event in one of two lists and sells them straight from the card.
// ShowWebShopSingleGift packs entrance and layout, OnOpen unpacks them, and ShowUI enters the mall
// and asks for the gifts. OnGoods then fills the list that fits the layout, and news about single
// goods draws it again.
const TemplateOf<WebShopSingleGiftUILogic> kTemplate{"WebShop/WebShopSingleGiftFrame"};

namespace {
struct Way {
  int entrance;
  WebShopSingleGiftUILogic::LayOut layOut;
};
}
void WebShopSingleGiftUILogic::ShowWebShopSingleGift(int entrance, LayOut layOut) {
  Open<WebShopSingleGiftUILogic>(Way{entrance, layOut});
}

// Without a Way the entrance and layout of before remain. An entrance other than the two compared
// here gets the carnival title.
void WebShopSingleGiftUILogic::OnOpen(const Any& param) {
  if (const auto* way = param.TryGet<Way>()) {
    mEntrance = way->entrance;
    mLayOut = way->layOut;
  }
  mShopName->text = Localise(mEntrance == webshopGift_ThemeGifts     ? "ID_webshopGift_ThemeGifts"
                             : mEntrance == webshopGift_ActivityDraw ? "ID_webshopGift_ActivityDraw"
                                                                     : "ID_webshopGift_CarnivalGifts");
}
void WebShopSingleGiftUILogic::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  // Hidden before the mall is entered, so that neither gifts nor the notice from an earlier
  // showing stand there while the answer is awaited.
  for (const Node* part : {&mHorizontalList, &mVerticalList, &mHaveNoGoods}) part->SetActive(false);
  const bool isThere = Enter(mEntrance);
  mHaveNoGoods.SetActive(!isThere);
  if (isThere) OpenGifts(80);
}

void WebShopSingleGiftUILogic::OnGoods(bool) {
  const auto gifts = Datas<WebShop>().GetShopGoodsList();
  mHaveNoGoods.SetActive(gifts.empty());
  mHorizontalList.SetActive(mLayOut == Horizontal && !gifts.empty());
  mVerticalList.SetActive(mLayOut == Vertical && !gifts.empty());
  // The grid of the other layout is left as it was; its list has been hidden just above.
  if (mLayOut == Horizontal)
    mCards.Fill(gifts.size(), [&](PrefabHorizontalItem& card, int i) { card.Show(gifts[i]); });
  else
    mGifts.Fill(gifts.size(), [&](GiftForMoney& card, int i) { card.Show(gifts[i], i); });
}
void WebShopSingleGiftUILogic::OnGoodsInfo(int) {
  // Before the first page has come the list is empty, and OnGoods would announce that there are no
  // gifts.
  if (Datas<WebShop>().mShelves.pages.Count() > 0) OnGoods(false);
}
void WebShopSingleGiftUILogic::RefreshTimes() {
  // The vertical cards alone are visited, since the horizontal ones show no time.
  for (int i = 0; i < mGifts.Size(); ++i) mGifts[i].RefreshTime();
}

// Used by both kinds of card, so that a card stands for a gift at its price: id 12 with the price
// text "5.00" gives "12 5.00".
static std::string OfferOf(const webShopGoodsUnit& gift) { return Format("{0} {1}", gift.id, MallPriceText(gift)); }
void WebShopSingleGiftUILogic::GiftForMoney::Show(const Ref<webShopGoodsUnit>& gift, int index) {
  UpdateShopItem(gift, index);
  mGift = gift;
  StandsFor(*mRoot, OfferOf(*gift));
  const bool wasDearer = gift->IsSetlegalTenderScribePriceFen();
  // The former price is added behind the present one, struck out, if the gift has one.
  mBuyButton.SetText(MallPriceText(*gift) + (wasDearer ? Format("  [s]{0}[/s]", gift->GetPayMoney(false)) : ""));
  // The button sends the purchase at once, so it is there only for a price in money and while the
  // gift can be had. Gifts for coins are left to the touch on the card.
  mBuyButton.SetActive(gift->payType == MallPrice::Money && gift->canBuy && !gift->IsSoldOut());
}
void WebShopSingleGiftUILogic::PrefabHorizontalItem::Show(const Ref<webShopGoodsUnit>& gift) {
  static constexpr const char* kGrounds[] = {"zltc_hui_dengji", "zltc_lan_dengji", "zltc_zi_dengji", "zltc_jin_dengji"};
  mUnit = gift;
  StandsFor(*mRoot, OfferOf(*gift));
  // The ground is used where the gift has no picture. The index stops at the last of the four:
  // cards 0 to 3 take their own, and card 5 takes number 3 again.
  AsyncImageDownload::SetAsyncImageOr(
      gift->GetImage(1), &*mPicture,
      Format("Gui/Textures/WebShop/{0}", kGrounds[std::min<int>(Index(), std::size(kGrounds) - 1)]));
  mName->text = gift->title;
  mLimit->text = gift->GetLimitSellStr();
  mDiscountMark.SetActive(!gift->GetDisCoutStr().empty());
  mDiscount->text = gift->GetDisCoutStr();
  mInnerItems->Show(gift->GetInnerItem());
  mBuyButton.SetText(MallPriceText(*gift));
  mGone.SetActive(!gift->canBuy);
}
