// Offers what the shop lists for the chosen type.
#include "shop/draws/ShopLotteryUILogic.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/ship_grades.h"
#include "core/text/durations.h"
#include "data/global/activities/period.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "shop/ShopUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSupplycenterpicture.h"
#include "tables/StdSupplycentertype.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace PROTO_SHOP;

// Fills the lottery page from what Shops holds for one shop. ShowUI asks the server for the item
// list, and ReloadDatas turns whatever list is there into tabs and picks one; ShowType then finds
// that item's single and tenfold draws and hands them to the two buttons. The chosen item is
// remembered by id and the adverts by ship type, so a refresh keeps both. OnUpdate quotes the
// single draw again as time runs, and a click passes the draw on to ShopUILogic.
const TemplateOf<ShopLotteryUILogic> kTemplate{"ShopFrameSub/Lottery"};
const ShopPage kPage{EShopShowType_Lottery, typeid(ShopLotteryUILogic)};

void ShopLotteryUILogic::ShowUI(const Any& Param) {
  if (const int* shop = Param.TryGet<int>()) mShopId = std::uint32_t(*shop);
  Screen::ShowUI(Param);
  constexpr float kEach = 8;   // seconds
  mCircle->StartFlip(kEach, CiclePage::Dragged::Rests);
  SendToServerShopGetItemList(mShopId);
}

void ShopLotteryUILogic::BeginAnew() {
  mShownItem = 0;
  mCircle->GoOn();
}

static int ShipTypeOf(const TShopItem& item) { return ParseOrZero(ToText(item.GoodsName)); }

void ShopLotteryUILogic::ReloadDatas() {
  const auto shop = Datas<Shops>().GetShopData(mShopId);
  const auto list = shop ? shop->itemList : nullptr;
  const auto items = list ? list->items : List<Ref<TShopItem>>();
  // A list that hasn't come yet is not an empty one: while it is null, both the notice and the
  // pages stay hidden.
  mNothing.SetActive(list && items.empty());
  mCircle.SetActive(!items.empty());
  mSparkles.SetActive(!items.empty());
  mScanButton.SetActive(!items.empty());
  // Matching by id keeps the same type chosen when the list changes its order or length; if the
  // item has gone, the first is taken.
  int chosen = 0;
  for (int i = 0; i < int(items.size()); ++i)
    if (items[i]->ShopItemID == mShownItem) chosen = i;
  mTypes.SetCurTagIndex(chosen);
  mTypes.Fill(items.size(), [&](LotteryTypeItem& tab, int i) { tab.Show(ShipTypeOf(*items[i])); });
  ShowType(chosen);
}

// Compares kinds, not positions. If several goods are of this kind the last wins, and without a
// match the ids stay 0.
static ShopDraw DrawOf(std::uint32_t shop, const Ref<TShopItem>& item, ShopDraw::Kind kind) {   // may have no goods
  ShopDraw found;
  if (item)
    for (const auto& goods : item->ShopGoods)
      if (const ShopDraw draw{shop, item->ShopItemID, goods->ItemStdID}; draw.GetKind() == kind) found = draw;
  return found;
}
// Counts down within the current round: with every at 10, 23 draws leave 10 - 3 = 7, and 20 draws
// give 10, not 0. The max keeps a zero or negative setting from reaching the remainder.
static std::string GuaranteeAfter(std::uint32_t draws) {
  const int every = std::max(GameUtil::GetStdGlobalVariablesInt(Variable::DrawsForGuarantee, 1), 1);
  return Localise("ID_Shop_CombatBuy_Tips", every - int(draws % std::uint32_t(every)));
}
void ShopLotteryUILogic::ShowType(int index) {
  const auto shop = Datas<Shops>().GetShopData(mShopId);
  const bool isThere = shop && shop->itemList && index < int(shop->itemList->items.size());
  const Ref<TShopItem> item = isThere ? shop->itemList->items[index] : nullptr;
  const ShopDraw ten = DrawOf(mShopId, item, ShopDraw::Ten);
  ShowDraw(mOne, DrawOf(mShopId, item, ShopDraw::One));
  ShowDraw(mTen, ten);
  mTenWords.SetActive(mTen.IsActive());
  if (mTen.IsActive()) mGuarantee->text = GuaranteeAfter(ten.Goods()->CurBuyCount);
  // Both buttons are hidden by now, and mShownItem keeps its value, so the type is found again
  // once the list is back.
  if (!item) return;
  mShownItem = item->ShopItemID;
  const int type = ShipTypeOf(*item);
  const std::string name = PlayerShipHelper::GetShipTypeNameMin(type);
  mTenDesc->text = Localise("ID_Shop_BattleBuy_Tips", name);
  mWeapon->text = Localise("ID_ShopLottery_Weapon", name, Localise("ID_Weapon"));
  // The exchange stores the new type even as it compares, so only a change of type reloads the
  // pictures.
  if (type == std::exchange(mShownType, type)) return;   // a purchase doesn't turn the pages
  const auto pictures = GetShopSupplyCenterPic(type);
  mAdverts.Fill(pictures.size(), [&](AdItem& advert, int i) { advert.Init(*pictures[i]); });
  mCircle->Refersh(true);
}

void ShopLotteryUILogic::ShowDraw(const Slot<DrawButton>& button, const ShopDraw& draw) {
  button.SetActive(bool(draw.Goods()));
  if (button.IsActive()) button->Show(draw);
}

void ShopLotteryUILogic::OnUpdate() {
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  if (mOne.IsActive()) mOne->ShowFreeDraws();
}

void ShopLotteryUILogic::OnClickDisplayButton() {
  Shops& shops = Datas<Shops>();
  // The display screen gets only the number of draws as its parameter; the shop and item go
  // through Shops and must be set before it opens.
  shops.ShowShopDisplayID = int(mShopId);
  shops.ShowShopDisplayGroupID = int(mShownItem);
  constexpr int kDraws = 1;
  OpenByName("ShopDisplayUILogic", kDraws);
}

// A type of ship

static int FeaturedType() {
  const auto news = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto ship = news ? FindMetaData<StdWarship>(int(news->selwarshipid)) : Row<StdWarship>();
  return ship ? ship->type : 0;
}
void ShopLotteryUILogic::LotteryTypeItem::Show(int shipType) {
  const auto row = FindMetaData<StdSupplycentertype>(shipType);
  const bool isUp = row && row->isup == 1;
  mShipName->text = PlayerShipHelper::GetShipTypeName(shipType);
  mIcon->spriteName = GameUtil::GetUIShipType(shipType, 0);
  mDiscountSprite.SetActive(isUp);
  mDiscountLabel.SetActive(isUp);
  mMain.SetActive(FeaturedType() == shipType);
}

// One draw, or ten

static std::string VoucherUse(const Quote& quote) {   // "50% Supply Coupon 1/3"
  return quote.voucher ? Format("{0} 1/{1}", quote.voucher->item_name, quote.ofThisKind) : "";
}
void ShopLotteryUILogic::DrawButton::Show(const ShopDraw& draw) {
  mDraw = draw;
  const TShopGoods& goods = *draw.Goods();
  const Quote quote = draw.QuoteNow();
  ShowQuote(quote);
  const std::int64_t left = PurchasesLeft(goods);
  // Purchases left are not told for gold, even when the goods have a limit.
  const bool isLimited = left != kNoLimit && quote.currency != WARSHIP::ECurrencyType_Gold;
  mLeft->text = isLimited ? Localise("ID_DianJin_SurplusItemNum", left) : "";
  // Discount counts tenths of the full price, so 10 means no rebate; a free draw shows none
  // either.
  const bool isCheaper = goods.Discount < 10 && quote.price != 0;
  mRebateBackground.SetActive(isCheaper);
  mRebate.SetActive(isCheaper);
  mRebate->text = DiscountText("ID_Shop_Rebate", goods.Discount);
  mVouchers.SetActive(bool(quote.voucher));
  mVoucherUse.Set(&Label::text, VoucherUse(quote));
  ShowFreeDraws();
}
void ShopLotteryUILogic::DrawButton::ShowFreeDraws() {
  const auto goods = mDraw.Goods();
  // This also runs on a timer, so the goods may have gone since Show. A button without a free
  // number label shows no red point.
  if (!goods || !mFreeNumber) return mRedPoint.SetActive(false);
  const std::uint32_t free = goods->CurFreeCount + goods->CurFreeCountAdd;
  const Quote quote = mDraw.QuoteNow();
  const bool isTimed = goods->CurFreeTime != 0 && goods->CurFreeTime != kNoFreeDraw;
  const std::int64_t wait = isTimed ? GameUtil::DelayTimer(std::int64_t(goods->CurFreeTime)) : 0;
  // The first case that holds wins: with a voucher at hand its use is told, even at a price of 0;
  // a wait of 0 or less leaves the label blank.
  mFreeNumber->text = quote.voucher      ? VoucherUse(quote)
                      : quote.price == 0 ? Localise("ID_Shop_FreeNumber", free, 1)
                      : wait > 0         ? Localise("ID_Shop_FreeTime", GameUtil::FormatTimerString(wait))
                                         : "";
  ShowQuote(quote);
  mRedPoint.SetActive(quote.price == 0);
}
void ShopLotteryUILogic::DrawButton::ShowQuote(const Quote& quote) {   // a rebate or a voucher may run out
  ShowReducedPrice(quote, *mPrice, *mMoneyIcon);
  const std::string read = Format("{0} {1} {2}", mDraw.item, mPrice->text, mMoneyIcon->spriteName);
  StandsFor(mButton.Object(), quote.price ? read : kFreeNow);
}
void ShopLotteryUILogic::DrawButton::OnClick() { GetUI<ShopUILogic>().Draw(mDraw); }
