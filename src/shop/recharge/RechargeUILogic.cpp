// Draws the store's offers as they are now; a press asks for an order.
#include "shop/recharge/RechargeUILogic.h"

#include "core/device/edition.h"
#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shop_records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/vip.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/WARSHIP.h"
#include "tables/StdBourseRecharge.h"
#include "tables/StdVip.h"
using PROTO_RECHARGE::TItemInfo;

// Fills the three product grids and the VIP bar from the recharge records, and sends a press on a
// cell to Pay. ReloadDatas rebuilds the whole screen, and it runs again when the records change,
// so nothing is patched piece by piece. Between those redraws, OnUpdate refreshes just the timers
// of the limited offers. The cells keep their product from UpdateItem, which therefore has to come
// before a press.
const TemplateOf<RechargeUILogic> kTemplate{"RechargeFrame"};

void RechargeUILogic::OnOpen(const Any& param) {
  // Without an int, or with another number than BlackDiamond, the diamond tab is chosen.
  const int* tab = param.TryGet<int>();
  (tab && *tab == BlackDiamond ? mBtnBlackDiamond : mBtnDiamond)->Set(true);
}
void RechargeUILogic::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  Screen::ShowUI(Param);
  mPlayerGoldDiamond->SetAllCurrency(
      {ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold, ECurrencyType_BlackGold});
}

static bool IsShown(const TItemInfo& product) { return product.ShowState == 1; }
// A product must be flagged as shown, belong to this edition's project number and have the right
// ShowState. The rest is ordered by ascending sort_value.
static List<Ref<TItemInfo>> OnSale() {   // in this edition
  const auto edition = ParseOrZero<std::uint32_t>(VeridaSDKTypeDefine::GetProjectID());
  List<Ref<TItemInfo>> products = Where(Datas<Recharge>().RechargeBuyItems, [=](auto& product) {
    return product->isShow && product->ProjectID == edition && IsShown(*product);
  });
  Sort(products, [](auto& a, auto& b) { return a->sort_value < b->sort_value; });
  return products;
}
static List<Row<StdBourseRecharge>> BlackDiamonds() {
  return Where(EveryRow<StdBourseRecharge>(), [](auto& row) {
    const auto product = Datas<Recharge>().GetRechargeById(row->RechargeId);
    // A row is dropped only if its product is known and hidden. A row without a product stays, and
    // its cell then has an empty mProduct.
    return !product || IsShown(*product);
  });
}

void RechargeUILogic::ReloadDatas() {
  const auto products = OnSale();
  mRechargeBuyItems.Fill(products.size(), [&](RechargeBuyItem& cell, int i) { cell.UpdateItem(products[i]); });
  const auto packs = BlackDiamonds();
  mRechargeBuyBourseItems.Fill(packs.size(), [&](RechargeBourseBuyItem& cell, int i) { cell.UpdateItem(packs[i]); });
  const auto& offers = Datas<Recharge>().LimitedGoods;
  mOffers.SetActive(!offers.empty());
  mRechargeLimitedItems.Fill(offers.size(), [&](RechargeLimitedItem& cell, int i) { cell.UpdateItem(*offers[i]); });
  SetVIPInfo();
  OnTab();
}
void RechargeUILogic::OnTab() {
  // One toggle decides both panels, so exactly one of them is visible.
  const bool isDiamonds = mBtnDiamond->Value();
  mDiamonds.SetActive(isDiamonds);
  mBlackDiamonds.SetActive(!isDiamonds);
  mRechargeDesc->text = Localise(isDiamonds ? "ID_RechargeDesc" : "ID_RechargeDescBlack");
}
void RechargeUILogic::OnUpdate() {
  // Lets the timers through about once a second: drawn at 12.3, they are due again from 13.3. As
  // mTickAt starts at 0, the first update draws at once.
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  for (int i = 0; i < mRechargeLimitedItems.Size(); ++i) mRechargeLimitedItems[i].UpdataTimer();
}
void RechargeUILogic::OnclickPrivilegeBtn() {
  if (!AuditIsOpen()) SendToServerGetState(true, 0);   // the answer opens the VIP screen
}

// VIP

void RechargeUILogic::SetVIPInfo() {
  constexpr float kWhole = 490;
  const Recharge& vip = Datas<Recharge>();
  const auto levels = VipVIPFileData();
  const int level = int(vip.CurVIPLV);
  // Levels serve as indexes from 0. With 11 rows, level 10 is the highest, since 10 + 1 >= 11. A
  // level beyond the table counts as highest too, and the return below then keeps it from being
  // used as an index.
  const bool isHighest = std::size_t(level) + 1 >= levels.size();
  const int next = isHighest ? level : level + 1;
  mCurVIPBG->spriteName = GameUtil::GetNewVipName(level);
  mVIPBG->spriteName = GameUtil::GetNewVipName(next);
  mCurVIPLVLabel->text = GameUtil::GetVipName(level);
  mGoLabel->text = Localise("ID_VIP_RechargeDesc1", GameUtil::GetVipName(next));
  mMoney.SetActive(!isHighest);
  mExp->width = kWhole;
  if (isHighest) return;
  // Whole units only: half the progress makes 490 * 0.5 = 245.
  mExp->width = std::trunc(VipProgress() * kWhole);
  mPriceLabel->text = Localise("ID_Recharge_PriceSpan", std::int64_t(levels[level]->lvUpNeedExp) - vip.CurVIPEXP);
}

// Cells

// "For the first time {0} more|{0} more": what comes on top.
static std::string BonusOf(const TItemInfo& product) {
  const List<std::string> cases = Split(Localise(ToText(product.Describe)), "|");
  // A text without "|" is returned as it stands, with no number put in. With two cases and
  // GiveDiamonds at 60, a first purchase reads "For the first time 60 more".
  if (cases.size() < 2) return cases[0];
  return product.isFirstBuy ? Format(cases[0], product.GiveDiamonds) : Format(cases[1], product.NormalGiveDiamonds);
}
void RechargeUILogic::RechargeBuyItem::UpdateItem(const Product& product) {
  mProduct = product;
  const bool isCard = product->CardType != 0;
  mIcon->path = PathManager::GetItemIconPath(ToText(product->ShowIcon));
  mMoneyIcon.SetActive(isCard);
  mX->text = isCard ? "+" : "×";
  mNumber->text = ToText(product->Diamond);
  mDesc->text = BonusOf(*product);
  // The badge needs a multiple above 1, because a multiple of 1 would promise nothing extra.
  mFirstBuyIcon.SetActive(product->isFirstBuy && product->Multiple > 1);
  mFirstBuy->text = Localise("ID_Recharge_Double1", product->Multiple);
  mBuyBtn.SetText(PriceText(*product));
}

void RechargeUILogic::RechargeBourseBuyItem::UpdateItem(const Row<StdBourseRecharge>& row) {
  // The lookup may find nothing, so the Ref itself goes to PriceText below, while the other two
  // cells dereference theirs.
  mProduct = Datas<Recharge>().GetRechargeById(row->RechargeId);
  mIcon->path = Format("Gui/Textures/256/Heijinshop/{0}", row->Showitem_icon);
  mNumber->text = ToText(row->item_num_1);
  mBuyBtn.SetText(PriceText(mProduct));
}
void RechargeUILogic::RechargeBourseBuyItem::OnClickItemBuyBtn() {
  // Without a product no order can be made, and the dialog's OK button has an empty callback.
  if (mProduct) return Pay(mProduct);
  ShowDialog(DialogData(Localise("ID_AreyouOverTwentyYearsOfAge"), Localise("ID_OK"), {}, Localise("ID_Cancel")));
}

void RechargeUILogic::RechargeLimitedItem::UpdateItem(const LimitedGoodsData& offer) {
  mProduct = offer.LimitedGoodsInfo;
  mEndTime = offer.EndTime;
  mActivityBG->spriteName = ToText(mProduct->ShowIcon);
  mName->text = Localise(ToText(mProduct->ItemName));
  mBuyBtn.SetText(PriceText(*mProduct));
  // Runs after mEndTime is set, so a refilled cell shows its own time at once instead of the
  // previous offer's until the next tick.
  UpdataTimer();
}
void RechargeUILogic::RechargeLimitedItem::UpdataTimer() {
  mTimer->text = GameUtil::FormatTimerString(GameUtil::DelayTimer(mEndTime));
}
