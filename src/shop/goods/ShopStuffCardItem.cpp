// Draws goods from the store.
#include "shop/goods/ShopStuffCardItem.h"

#include "core/lookups/battle_names.h"
#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shelves.h"
#include "data/tables/ladder_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SHOP.h"
#include "shop/goods/ShopStuffUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
using namespace PROTO_SHOP;

// Draws one card of goods: price, badges, limit, and what is left to buy. UpdateShopItem fills it
// all and keeps the item, which SetResetTime needs to redraw the countdown on its own and
// OnClickItem to hand the goods to the owning screen. Stock, limit and time are each read from the
// goods, not stored in the card.
static std::string LeftText(const TShopGoods& goods) {
  const std::int64_t left = PurchasesLeft(goods);
  // None left needs no text, as SetResetTime then shows the sold-out ground; without a limit there
  // is no number to give.
  if (left == 0 || left == kNoLimit) return "";
  if (goods.ResetBuyTime == 0) return Localise("ID_DianJin_SurplusItemNum", left);
  constexpr std::uint32_t kDay = 24 * 3600;
  // Periods are in seconds: 86400 reads as today, 604800 as this week, and others are spelled out
  // as a time.
  if (goods.ResetBuyTime == kDay) return Localise("ID_Shop_LeftToday", left);
  if (goods.ResetBuyTime == 7 * kDay) return Localise("ID_Shop_LeftThisWeek", left);
  return Localise("ID_Shop_CurLimitTimes", left, GameUtil::FormatVavUzTimerString(std::int64_t(goods.ResetBuyTime)));
}
void ShopStuffCardItem::UpdateShopItem(std::uint32_t shop, const Ref<TShopItem>& item, bool isNeeded) {
  mItemData = item;
  const TShopGoods& goods = *item->ShopGoods[0];
  const auto stuff = GetMetaData<StdItem_Stuff>(int(goods.ItemStdID));
  Show(*stuff);
  // A BuyCount of 0 leaves the number open, so the card prices one piece; 5 gives the price of
  // five and "×5".
  const std::uint32_t pieces = std::max(goods.BuyCount, 1u);
  ShowPrice(Quote(Sale::Goods, shop, *item, goods).WithoutVoucher(), pieces, *mPriceNumber, *mMoneyIcon);
  mPieces->text = pieces > 1 ? Format("×{0}", pieces) : "";

  enum { kNone, kNew, kPaint };
  mHot.SetActive(goods.Hot != kNone);
  mHotLabel->text = Localise(goods.Hot == kPaint ? "ID_ShipPaintText" : "ID_Shop_NewHot");
  mNeed.SetActive(isNeeded);
  ShowLimit(goods);
  mLimitTimes->text = LeftText(goods);
  SetResetTime();
}

void ShopStuffCardItem::ShowLimit(const TShopGoods& goods) {
  const auto limit = LimitOf(goods);
  const bool isVip = limit && limit->type == ShopLimit_Vip;
  mVIPBG.SetActive(isVip);
  mSportsIcon.SetActive(limit && !isVip);
  // Both marks are already switched off by now, so a reused card doesn't keep the limit of its
  // last goods.
  if (!limit) return;
  mVIPBG->spriteName = GameUtil::GetNewVipName(int(limit->value));
  mSportsIcon->spriteName = GameUtil::GetSprotsIconName(int(limit->value), ELadderType_All);
}

void ShopStuffCardItem::SetResetTime() {
  // May be called before the card has its first item.
  if (!mItemData) return;
  const TShopGoods& goods = *mItemData->ShopGoods[0];
  const std::int64_t wait = GameUtil::DelayTimer(std::int64_t(goods.BuyResetTime));
  mSoldOutBG.SetActive(PurchasesLeft(goods) == 0);
  // The countdown depends on the wait alone, so it can also stand on goods that aren't sold out.
  mTimeBG.SetActive(wait > 0);
  mTimeLabel->text = Localise("ID_Shop_MoreIn", GameUtil::FormatTimerString(wait));
}

void ShopStuffCardItem::OnClickItem() { Owner<ShopStuffUILogic>().Offer(mItemData); }
