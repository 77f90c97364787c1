// Shows goods in full, with their total price and their limits.
#include "shop/goods/ShopBuyUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/guild.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/property_texts.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shops.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdVip.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace PROTO_SHOP;

// Sells the first goods of a shop item, from the chosen count to the request. Offer stores the
// item before it opens the dialog, because the other methods read their goods through it. Prices
// aren't stored: QuoteNow works them out at each use, so a refreshed shelf or a changed voucher
// counts at once. A purchase passes IsRefused first, then either goes straight to the server or,
// with a voucher, by way of the discount panel.
void ShopBuyUILogic::Offer(std::uint32_t shop, const Ref<TShopItem>& item) {
  mShopID = shop;
  mItem = item;
  OpenWithOne();
}

// Needs an item with at least one entry in ShopGoods; ReloadDatas and OnUpdate return early while
// there is no item.
const TShopGoods& ShopBuyUILogic::Goods() const { return *mItem->ShopGoods[0]; }
Quote ShopBuyUILogic::QuoteNow() const {   // a voucher is good for one piece, so none goes with a bundle
  const Quote quote(Sale::Goods, mShopID, *mItem, Goods());
  return Goods().BuyCount > 1 ? quote.WithoutVoucher() : quote;
}
// A BuyCount of 5 sells five together and ignores the chosen number; 0 leaves the number to the
// player.
std::uint32_t ShopBuyUILogic::Pieces() const { return Goods().BuyCount ? Goods().BuyCount : mBuyNumber; }

void ShopBuyUILogic::ReloadDatas() {
  if (!mItem) return;
  // If the shop no longer lists the item, the one already held stays on show.
  if (const auto now = Datas<Shops>().GetShopItemData(mShopID, mItem->ShopItemID)) mItem = now;
  const auto item = GetMetaData<StdItem_Stuff>(int(Goods().ItemStdID));
  if (!item) return Close();
  const Quote quote = QuoteNow();   // others may come to the same place of a shelf, and a voucher may run out
  StandsFor(*mRoot, Format("{0} {1} {2}", Goods().ItemStdID, quote.currency, quote.price));
  ShowThing(*item);
  mPlusBtn.SetActive(Goods().BuyCount == 0);
  mLessBtn.SetActive(Goods().BuyCount == 0);
  ShowTotal();
  ShowLimits();
  // Only an open panel is redrawn, since ShowDiscount would also open a closed one.
  if (mDiscountPanel.IsActive()) ShowDiscount();
}

// How many

std::int64_t ShopBuyUILogic::Most() const { return PurchasesLeft(Goods()); }
void ShopBuyUILogic::ShowTotal() {
  mItemNumber->text = ToText(Pieces());
  // The voucher is left out here; its price appears only in the discount panel.
  ShowPrice(QuoteNow().WithoutVoucher(), Pieces(), *mMoneyNumber, *mMoneyIcon);
}
void ShopBuyUILogic::BuyPlus() {
  if (QuoteNow().voucher) {   // told once, not in every frame of a long press
    if (mPlusBtn.HeldSeconds() == 0) ShowToast(Localise("ID_Discount_Buy"));
    return;
  }
  PurchaseDialog::BuyPlus();
}

// Limits

void ShopBuyUILogic::ShowLimits() {
  const auto limit = LimitOf(Goods());
  const std::int64_t left = PurchasesLeft(Goods()), wait = GameUtil::DelayTimer(std::int64_t(Goods().BuyResetTime));
  // An unmet limit comes first: it takes the place of both the count and the countdown, as neither
  // matters to a player who may not buy.
  if (limit && !MeetsLimit(*limit)) {
    mVipBuyCount->text = "";
    mVipResetTime->text = NameOf(*limit) + Localise("ID_Shop_VipBuyDesc");
    return;
  }
  mVipBuyCount->text = left == kNoLimit ? "" : Format("{0}{1}", Localise("ID_Shop_VIPBuyCount"), left);
  mVipResetTime->text =
      left == kNoLimit || wait == 0 ? "" : Localise("ID_Shop_MoreIn", GameUtil::FormatTimerString(wait));
}
void ShopBuyUILogic::OnUpdate() {
  if (!mItem || gClock.seconds < mTickAt) return;
  // Keeps the countdown to one redraw a second: after one at 12.3 the next is due at 13.3.
  // Starting from 0 lets the first frame through.
  mTickAt = gClock.seconds + 1;
  ShowLimits();
}

static std::string Lack(std::uint32_t shop, const TItemLimit& limit) {
  if (limit.type == ShopLimit_LadderRank) return Localise("ID_eError_Sports_CantGetCostAward");
  if (shop == ShopId::VipSpecials) return Localise("ID_eError_Vip_CantGetCostAward");
  const Recharge& vip = Datas<Recharge>();
  const auto levels = VipVIPFileData();
  // At level 2, a limit of 5 is more than one step away (5 > 3) and the toast names the level. A
  // limit of 3 goes on to the experience still lacking, say 1000 - 400 = 600. The second test
  // keeps the index below within the table.
  if (limit.value > vip.CurVIPLV + 1 || vip.CurVIPLV >= levels.size())
    return Localise("ID_eError_Shop_NeedVipLevel", limit.value);
  return Localise("ID_eError_Shop_NeedVipExp", levels[vip.CurVIPLV]->lvUpNeedExp - int(vip.CurVIPEXP));
}
bool ShopBuyUILogic::IsRefused(const Quote& quote) {
  if (const auto limit = LimitOf(Goods()); limit && !MeetsLimit(*limit)) {
    ShowToast(Lack(mShopID, *limit), Positive);
    return true;
  }
  // Only a lack of fleet score is caught here, because the dialog can lead to the guild's
  // donations. Other currencies pass without a look at the player's money.
  if (quote.currency != WARSHIP::ECurrencyType_FleetScore ||
      GameUtil::GetCanAffordPrice(int(quote.price), quote.currency))
    return false;
  ShowDialog(DialogData(
      Localise("ID_GuildShopBuyNotice"), Localise("ID_OK"), [] { OpenGuild(T_Donate_ID); }, Localise("ID_Cancel")));
  return true;
}

// Buying

void ShopBuyUILogic::OnClickBuyBtn() {
  const Quote quote = QuoteNow();
  if (IsRefused(quote)) return;
  // Nothing is sent yet: the dialog stays open, and the panel's own button buys.
  if (quote.voucher) return ShowDiscount();
  SendToServerShopBuy(quote.Request(Pieces()));
  Close();
}
void ShopBuyUILogic::ShowDiscount() {
  const Quote quote = QuoteNow();
  mDiscountDesc->text = quote.voucher ? Localise("ID_Discount_Desc", quote.voucher->item_name) : "";
  ShowPrice(quote.WithoutVoucher(), 1, *mPrice, *mIcon);
  ShowPrice(quote, 1, *mDiscountPrice, *mDiscountIcon);
  mDiscountPanel.SetActive(true);
}
void ShopBuyUILogic::OnClickDiscountOKButton() {
  SendToServerShopBuy(QuoteNow().Request());
  Close();
}
