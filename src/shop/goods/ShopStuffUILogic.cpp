// Shows what the store knows of its shop, and asks for it whenever it comes into view.
#include "shop/goods/ShopStuffUILogic.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/global/shops/welfare_tabs.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_SHOP.h"
#include "shop/cards/month_cards.h"
#include "shop/goods/ShopBuyUILogic.h"

// Shows one shop's goods from the data already held, while the requests that renew it go out on
// their own. ShowUI picks the shop and asks the server; ReloadDatas, which also runs when a shop
// refresh or a discount update arrives, rebuilds the two lists that OnUpdateItem reads for each
// card. OnUpdate refreshes the cards' times and asks again once the shop's end time has passed.
const TemplateOf<ShopStuffUILogic> kTemplate{"ShopFrameSub/Stuff"};

constexpr float kAskingAgain = 10;   // seconds, for a server that doesn't know the new goods yet

void ShopStuffUILogic::ShowUI(const Any& Param) {
  const int* shop = Param.TryGet<int>();
  // Only a change of shop drops the category, since a category is a place in that one shop's list.
  // The same shop, or no id, keeps it.
  if (shop && std::uint32_t(*shop) != mShopId) {
    mShopId = std::uint32_t(*shop);
    mCategory = 0;
  }
  Screen::ShowUI(Param);
  SendToServerShopGetItemList(mShopId);
  mAskAgainAt = gClock.seconds + kAskingAgain;
}

void ShopStuffUILogic::ReloadDatas() {
  const Ref<sShopDatas> shop = Datas<Shops>().GetShopData(mShopId);
  mItems = GoodsOn(mShopId, mCategory);
  mNeeded = ItemsNeededNext();
  mStuffGrid.SetActive(shop && shop->itemList);
  // Filling comes after mItems and mNeeded are renewed, because OnUpdateItem reads both by index.
  mStuffGrid.Fill(mItems.size());
  const std::uint32_t vouchers = VouchersHeld(mShopId);
  mDiscountVolumes.SetActive(vouchers > 0);
  mNumber->text = ToText(vouchers);
  ShowMonthCards();
}
void ShopStuffUILogic::OnUpdateItem(ShopStuffCardItem& card, int index) {
  if (index >= int(mItems.size())) return;
  const Ref<PROTO_SHOP::TShopItem>& item = mItems[index];
  card.UpdateShopItem(mShopId, item, mNeeded.Contains(int(item->ShopGoods[0]->ItemStdID)));
}

void ShopStuffUILogic::ShowCategory(int id) {
  // Choosing the current category again returns here, so the player's place in the grid is kept.
  if (id == std::exchange(mCategory, id)) return;
  ReloadDatas();
  mStuffGrid.ShowFromStart();
}

void ShopStuffUILogic::OnUpdate() {
  AskWhenDue();
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  for (int i = 0; i < mStuffGrid.Size(); ++i) mStuffGrid[i].SetResetTime();
}
// An EndTime of -1 never falls due. With EndTime 1000 and server time 1001, a request sent at
// second 50 is repeated at 60 at the earliest, and so on until newer data arrives.
void ShopStuffUILogic::AskWhenDue() {
  const Ref<sShopDatas> shop = Datas<Shops>().GetShopData(mShopId);
  const bool isDue = shop && shop->EndTime != -1 && shop->EndTime < CurServerTime();
  if (!isDue || gClock.seconds < mAskAgainAt) return;
  mAskAgainAt = gClock.seconds + kAskingAgain;
  SendToServerShopGetItemList(mShopId);
}

void ShopStuffUILogic::Offer(const Ref<PROTO_SHOP::TShopItem>& item) {
  // A screen without a purchase dialog ignores the offer.
  if (const auto dialog = GetOwner()->GetSubUI<ShopBuyUILogic>()) dialog->Offer(mShopId, item);
}

// The shop for those who hold month cards

void ShopStuffUILogic::ShowMonthCards() {
  mTips.SetActive(mShopId == ShopId::CardHolders);
  mTips->text = Localise("ID_YKSC_miaoshu003", GetMonthCardBuyedNum(), 2);
  mMonthCard.SetActive(mShopId == ShopId::CardHolders && MayOfferMonthCards());
}
void ShopStuffUILogic::ClickMonthCard() { OpenMonthCards(); }
