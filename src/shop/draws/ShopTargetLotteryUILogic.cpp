// Offers what the shop lists for the chosen type.
#include "shop/draws/ShopTargetLotteryUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "data/global/records.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SHOP.h"
#include "shop/ShopUILogic.h"
#include "tables/StdShopOpenActivity.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace PROTO_SHOP;

// Fills the page of aimed draws from the shop's items, each of which gives its ship type in
// GoodsName. ReloadDatas finds the item for mShipType, rebuilds the tabs and calls ShowTarget for
// the text, the vouchers and a button for each Target draw. A click on a tab at most changes
// mShipType and then goes through ReloadDatas again, so server news and clicks take one path. Each
// button keeps its draw's ids and hands them to ShopUILogic.
const TemplateOf<ShopTargetLotteryUILogic> kTemplate{"ShopFrameSub/TargetLottery"};
const ShopPage kPage{EShopShowType_Target, typeid(ShopTargetLotteryUILogic)};

static int TypeOfTarget(const TShopItem& target) { return ParseOrZero(ToText(target.GoodsName)); }

void ShopTargetLotteryUILogic::ShowUI(const Any& Param) {
  if (const int* shop = Param.TryGet<int>()) mShopId = std::uint32_t(*shop);
  Screen::ShowUI(Param);
  SendToServerShopGetItemList(mShopId);
}

static List<Ref<TShopItem>> TargetsOf(std::uint32_t shop) {
  const auto data = Datas<Shops>().GetShopData(shop);
  return data && data->itemList ? data->itemList->items : List<Ref<TShopItem>>();
}

static int UsualType(const List<Ref<TShopItem>>& targets) {   // battleships, where the shop has them
  if (targets.empty()) return 0;
  const bool hasThem = AnyOf(targets, [](auto& target) { return TypeOfTarget(*target) == Ship_Type_ZhanLieJian; });
  // Otherwise the first target decides; an empty list gives 0, so ReloadDatas asks again next
  // time.
  return hasThem ? int(Ship_Type_ZhanLieJian) : TypeOfTarget(*targets[0]);
}
void ShopTargetLotteryUILogic::ReloadDatas() {
  const auto targets = TargetsOf(mShopId);
  if (!mShipType) mShipType = UsualType(targets);
  // Stays -1 if the type is no longer listed; ShowTarget then hides the display button and clears
  // the rest.
  int chosen = -1;
  for (int i = 0; i < int(targets.size()); ++i)
    if (TypeOfTarget(*targets[i]) == mShipType) chosen = i;
  mTargets.SetCurTagIndex(chosen);
  mTargets.Fill(targets.size(), [&](TargetItem& cell, int i) { cell.UpdateData(TypeOfTarget(*targets[i])); });
  ShowTarget();
}
void ShopTargetLotteryUILogic::OnTarget(int index) {
  // The list is fetched again, so the index must come from tabs filled from the same list.
  const int type = TypeOfTarget(*TargetsOf(mShopId)[index]);
  // For this type either the domestic area or the switch is enough. When refused, mShipType stays,
  // and the reload below puts the tab back on the earlier type.
  if (type == Ship_Type_HangMu && !GameUtil::IsDomesticArea() &&
      !GameUtil::IsFunctionActive(FunctionSwitch::CarrierDraws))
    ShowToast(Localise("ID_WorkNotPublic"));
  else
    mShipType = type;
  ReloadDatas();
}

// A text of its own wins, with each bar turned into a line break. Without one a default is built,
// with 5 where the rule's row is missing.
static std::string DescOf(const TShopItem& target) {
  const std::string text = Localise(ToText(target.Text));
  if (!text.empty()) return Replace(text, "|", "\n");
  constexpr int kUsual = 5;
  const auto rule = GetMetaData<StdShopOpenActivity>(5);
  return Localise("ID_Shop_TargetDefaultDesc") + "\n" +
         Localise("ID_Sundrel_Server_DropVipData_500_miaoshu", rule ? rule->VIPlevel : kUsual);
}
void ShopTargetLotteryUILogic::ShowTarget() {
  const auto targets = TargetsOf(mShopId);
  const int chosen = mTargets.CurTagIndex();
  const auto target = chosen < 0 ? nullptr : targets[chosen];
  mDisplayButton.SetActive(bool(target));
  mItemDesc->text = target ? DescOf(*target) : "";
  List<ShopDraw> draws;
  if (target)
    for (const auto& goods : target->ShopGoods)
      if (const ShopDraw draw{mShopId, target->ShopItemID, goods->ItemStdID}; draw.GetKind() == ShopDraw::Target)
        draws.push_back(draw);
  mBuyItems.Fill(draws.size(), [&](BuyBtnItem& cell, int i) { cell.UpdateInfo(draws[i], i); });
  // The count is read from the first draw alone and shown for the whole page.
  const std::uint32_t vouchers = draws.empty() ? 0 : draws[0].QuoteNow().vouchersHeld;
  mVouchers.SetActive(vouchers > 0);
  mVoucherNumber->text = ToText(vouchers);
}

void ShopTargetLotteryUILogic::OnClickDisplayButton() {
  constexpr int kChosenDraws = 2;
  Shops& shops = Datas<Shops>();
  shops.ShowShopDisplayID = int(mShopId);
  // Indexes without a check: ShowTarget keeps this button hidden while no target is chosen.
  shops.ShowShopDisplayGroupID = int(TargetsOf(mShopId)[mTargets.CurTagIndex()]->ShopItemID);
  OpenByName("ShopDisplayUILogic", kChosenDraws);
}

// A type of ship

void ShopTargetLotteryUILogic::TargetItem::UpdateData(int type) {
  static constexpr const char* kPictures[] = {"", "巡洋舰", "驱逐舰", "战列舰", "航母", "潜艇"};
  // Place 0 is blank, so only 1 to 5 have pictures; other types get an empty path and sprite name.
  const bool isKnown = type > 0 && type < int(std::size(kPictures));
  mBG->path = isKnown ? PathManager::GetShipCombatRecord(kPictures[type]) : "";
  mIcon->spriteName = isKnown ? std::string("HG_") + kPictures[type] : "";
  mTitle->text = GameUtil::GetShipTypeName(type);
}
void ShopTargetLotteryUILogic::TargetItem::Selected(bool isChosen) {
  mDark.SetActive(!isChosen);
  mSelect.SetActive(isChosen);
}

// A kind of draw

void ShopTargetLotteryUILogic::BuyBtnItem::UpdateInfo(const ShopDraw& draw, int place) {
  static constexpr const char* kNames[] = {"ID_ShipName", "ID_Weapon", "ID_Member"};
  mDraw = draw;
  const TShopGoods& goods = *draw.Goods();
  const Quote quote = draw.QuoteNow();
  const std::int64_t left = PurchasesLeft(goods);
  // The name goes by position and not by goods: a fourth draw would have a blank one.
  mName->text = place < int(std::size(kNames)) ? Localise(kNames[place]) : "";
  ShowReducedPrice(quote, *mPrice, *mMoneyIcon);
  const std::string read = Format("{0} {1} {2} {3}", draw.item, draw.goods, mPrice->text, mMoneyIcon->spriteName);
  StandsFor(*mRoot, quote.price ? read : kFreeNow);
  mBuyCount->text = left == kNoLimit ? "" : Localise("ID_Shop_BuyNumber", left);
  mDiscountNumber->text = goods.Discount < 10 && quote.price != 0 ? DiscountText("ID_Shop_Rebate", goods.Discount) : "";
}
void ShopTargetLotteryUILogic::BuyBtnItem::OnClickItem() {
  const auto shop = Datas<Shops>().GetShopData(mDraw.shop);
  // A shop that is missing, has no statu yet or isn't open is refused here, before the draw is
  // passed on.
  if (!shop || !shop->statu || !shop->statu->Opened) return ShowToast(Localise("ID_eError_Shop_unavailable"), Refusal);
  GetUI<ShopUILogic>().Draw(mDraw);
}
