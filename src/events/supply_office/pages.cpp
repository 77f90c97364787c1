// What each kind of page has of its own.
#include "events/supply_office/pages.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/scenes/geometry.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/items/item_columns.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "handlers/activities/lottery_core.h"
#include "lobby/showcase/DrawCardsController.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "ships/storage/StorageItemSelectDialog.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreShow.h"
#include "tables/StdLotteryCoreStyle3.h"
#include "tables/StdLotteryCoreStyle5.h"
#include "tables/StdLotteryShopPage.h"
#include "tables/StdLotteryUpShipShow.h"
#include "tables/StdSupplycenterpicture.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_LOTTERY_CORE;

// Ties page classes to their layouts and adds what each kind shows beyond the shared lottery or
// goods page. Each ShowPage calls its base first, because that finds the lottery and its counts,
// or the goods, and sets the buttons; prizes, guarantees, limits, vouchers and ships are then
// drawn over it. The counts of past draws come from the server and may be missing, in which case
// they show as 0. The season's page also steers the scene behind it and gives it back when hidden.
const TemplateOf<MilitarySuppliesLotteryFormworkOneUILogic> kOne{
    "MilitarySuppliesRaffleAssembleSub/LotteryFormworkOne"};
const TemplateOf<MilitarySuppliesLotteryFormworkThreeUILogic> kThree{
    "MilitarySuppliesRaffleAssembleSub/LotteryFormworkThree"};
const TemplateOf<MilitarySuppliesLotteryFormworkFourUILogic> kFour{
    "MilitarySuppliesRaffleAssembleSub/LotteryFormworkFour"};
const TemplateOf<MilitarySuppliesLotteryFormworkFiveUILogic> kFive{
    "MilitarySuppliesRaffleAssembleSub/LotteryFormworkFive"};
const TemplateOf<MilitarySuppliesLotteryFormworkSixUILogic> kSix{
    "MilitarySuppliesRaffleAssembleSub/LotteryFormworkSix"};

void MilitarySuppliesLotteryFormworkOneUILogic::ShowPage() {
  LotteryPage::ShowPage();
  // The order matters: ShowItems gives the cell at place n the page's item n.
  ShowItems({&mItems[0], &mItems[1], &mItems[2], &mItems[3], &mItems[4]});
}
void MilitarySuppliesLotteryFormworkOneUILogic::OnClickJump() { QuickUI::ShowQuickUI(QuickUI_BuJiShangDian); }

void MilitarySuppliesLotteryFormworkFourUILogic::ShowPage() {
  GoodsPage::ShowPage();
  ShowItems({&mItems[0], &mItems[1], &mItems[2], &mItems[3], &mItems[4]});
}

// Builds on the page with five prizes. What comes besides is read from one fixed row of pictures,
// whichever page is open; without that row the caption is blank and the box of extras is hidden.
void MilitarySuppliesLotteryFormworkThreeUILogic::ShowPage() {
  constexpr int kCruisers = 1;
  MilitarySuppliesLotteryFormworkFourUILogic::ShowPage();
  const auto prizes = FindMetaData<StdSupplycenterpicture>(kCruisers);
  mExtraCaption->text = prizes ? ToText(prizes->picturetext1) : "";
  ShowExtras(prizes ? WithItem(ItemColumns(*prizes, "pictureid", "Num")) : List<CostItem>());
}

// The one with a guarantee

void MilitarySuppliesLotteryFormworkFiveUILogic::OnOpen(const Any&) { mShowsAllVouchers = false; }
// The counts held may be old, so they are asked for after the page is up. The office listens for
// TSCM_LOTTERY_CORE_SINGLE_INFO and reloads when it comes.
void MilitarySuppliesLotteryFormworkFiveUILogic::ShowUI(const Any& param) {
  LotteryPage::ShowUI(param);
  if (mLottery) SendLOTTERY_CORE_SINGLE_INFO(std::uint32_t(mLottery->Id));
}
void MilitarySuppliesLotteryFormworkFiveUILogic::ShowPage() {
  LotteryPage::ShowPage();
  if (!mLottery) return;
  const auto prizes = GetStdLotteryCoreShowMain(mLottery);
  // Goes by the number of cells: cells left over are hidden, and prizes beyond the last cell are
  // not shown.
  for (std::size_t i = 0; i < std::size(mPrizes); ++i) {
    mPrizes[i]->SetActive(i < prizes.size());
    if (i < prizes.size()) mPrizes[i]->UpdateData(std::uint32_t(prizes[i]->ItemId), ToText(prizes[i]->ItemCnt));
  }
  ShowGuarantee();
  ShowLimit();
  ShowVouchers();
  ShowExchange();
  // The month card is offered when either of the two prices names a card.
  const auto hasCard = [](int consume) {
    const auto row = FindMetaData<StdLotteryCoreConsume>(consume);
    return row && row->CardID > 0;
  };
  mMonthCard.SetActive(hasCard(mLottery->LotteryStyleID1) || hasCard(mLottery->LotteryStyleID2));
}

// The first rule of the lottery that is a plain count, or the first of its pools.
static std::pair<int, int> GuaranteeOf(const Row<StdLotteryCore>& lottery, const Ref<TLotteryInfo>& info) {
  enum { Loop = 3, Pools = 5 };   // StyleTableType
  const auto counts = GetLotteryDrawCntInfo(info);
  // Goes through the rules in order and passes over other kinds, and rules whose row is missing.
  // With kinds 1, 5, 3 the pool in the second place decides and the third is never read. The
  // result is draws made and draws needed, or 0 and 0 without such a rule.
  for (int n = 1; n <= 4; ++n) {
    const int kind = NumberedColumn(lottery, "StyleTableType", n), rule = NumberedColumn(lottery, "LotteryWay", n);
    if (kind == Loop)
      if (const auto row = FindMetaData<StdLotteryCoreStyle3>(rule))
        return {counts ? int(counts->MustCnt) : 0, row->LoopCnt};
    if (kind == Pools)
      if (const auto row = FindMetaData<StdLotteryCoreStyle5>(rule)) {
        const auto pool = counts ? FindBy(counts->Style5Cnt, &TStyle5Cnt::PoolID, row->poolid1) : nullptr;
        return {pool ? int(pool->LotteryCnt) : 0, row->num1};
      }
  }
  return {0, 0};
}
void MilitarySuppliesLotteryFormworkFiveUILogic::ShowGuarantee() {
  const auto [count, loop] = GuaranteeOf(mLottery, mInfo);
  mSureText->text = Localise(Format("ID_linglongbaoxiang_zuozhanshi{0}", mLottery->Id));
  mSureCount->text = Format("{0}/{1}", count, loop);
  // 30 of 50 fills the bar to 0.6. A loop of 0 means there is no guarantee, and the check keeps it
  // from dividing by zero.
  mSureBar->Set(loop ? float(count) / float(loop) : 0);
}
// A limit on money goes before one on draws, and the count of what was used is taken to match. A
// resetCycle below 1 leaves the text blank; otherwise it is part of the text's key, so 2 gives
// "ID_LotteryCore_Limit002".
void MilitarySuppliesLotteryFormworkFiveUILogic::ShowLimit() {
  const auto counts = GetLotteryDrawCntInfo(mInfo);
  const bool isOfMoney = mLottery->ConsumelimitNumber != 0;
  const int most = isOfMoney ? mLottery->ConsumelimitNumber : mLottery->limitBuy;
  const int used = isOfMoney ? (mInfo ? int(mInfo->MoneyCnt) : 0) : counts ? int(counts->LotteryResCnt) : 0;
  const std::string key =
      Format(isOfMoney ? "ID_LotteryCore_MoneyLimit00{0}" : "ID_LotteryCore_Limit00{0}", mLottery->resetCycle);
  // Never below 0: with 100 allowed and 120 used, 0 is shown.
  mLimit->text = mLottery->resetCycle < 1 ? ""
                 : GameUtil::GetStdGlobalVariablesInt(Variable::DrawsUnderReview) > 0
                     ? Localise("ID_ShenHe_Five_Count1")
                     : Localise(key, std::max(0, most - used));
}

// The best one, or all of them after a touch.
void MilitarySuppliesLotteryFormworkFiveUILogic::ShowVouchers() {
  // Vouchers in store that pay for either draw. One that is good for both would come up twice,
  // hence the check for those already held.
  List<Row<StdItem_Stuff>> held;
  for (const int way : {mLottery->LotteryStyleID1, mLottery->LotteryStyleID2})
    if (const auto consume = FindMetaData<StdLotteryCoreConsume>(way))
      for (const int id : VouchersOf(*consume, DrawRule::Office))
        if (const auto item = GetMetaData<StdItem_Stuff>(id);
            GameUtil::GetCurrencyOrItemNum(id) > 0 && !held.Contains(item))
          held.push_back(item);
  held = SortedBy(&StdItem_Stuff::item_to_xxx_param1, held);
  // Folded, at most one is shown: five held give one cell, or five after a touch. With none held
  // the list is simply empty.
  const std::size_t shown = mShowsAllVouchers ? held.size() : std::min<std::size_t>(held.size(), 1);
  mVouchers.Fill(shown, [&](DiscountItem& cell, int i) { cell.RefreshData(held[i]->id, i == 0); });
}
void MilitarySuppliesLotteryFormworkFiveUILogic::DiscountItem::RefreshData(int item, bool isFirst) {
  mIcon->path = GameUtil::GetItemIcon(item);
  mName->text = ToText(GetMetaData<StdItem_Stuff>(item)->item_name);
  mHeld->text = Localise("ID_LotteryShop_zuozhanshi003", GameUtil::GetCurrencyOrItemNum(item));
  mArrow.SetActive(isFirst);
}
// The flag lives in the page, not in the cell, as cells are filled anew. Only the vouchers are
// redrawn.
void MilitarySuppliesLotteryFormworkFiveUILogic::DiscountItem::OnClick() {
  auto& page = Owner<MilitarySuppliesLotteryFormworkFiveUILogic>();
  page.mShowsAllVouchers = !page.mShowsAllVouchers;
  page.ShowVouchers();
}

// The exchange and the jump are independent: an item id above 0 shows the one, a filled Jump
// column the other.
void MilitarySuppliesLotteryFormworkFiveUILogic::ShowExchange() {
  const CostItem needed{mPage->ItemId, mPage->ItemNum};
  mExchange.SetActive(needed.itemId > 0);
  if (needed.itemId > 0) mExchangeItem->UpdateData(std::uint32_t(needed.itemId), HeldOfNeeded(needed));
  mJumpTo.SetActive(!mPage->Jump.empty());
  mJumpTo.SetText(Localise(mPage->JumpDescribe));
}
void MilitarySuppliesLotteryFormworkFiveUILogic::OnClickExchange() {
  const CostItem needed{mPage->ItemId, mPage->ItemNum};
  // The store is asked again at the touch, since it may have changed after the page was drawn.
  if (!needed.IsInStore()) return ShowToast(Localise("ID_ComposeItemNotEnough"));
  SelectItemUILogic::Show(*GetMetaData<StdItem_Stuff>(needed.itemId), needed.mCount);
}
void MilitarySuppliesLotteryFormworkFiveUILogic::OnClickMonthCard() { QuickUI::ShowQuickUI(QuiickUI_YueKa); }
void MilitarySuppliesLotteryFormworkFiveUILogic::OnClickJumpTo() { QuickUI::ShowQuickUI(ToText(mPage->Jump)); }

// The season's ships

void MilitarySuppliesLotteryFormworkSixUILogic::ShowUI(const Any& param) {
  // Asked before the controller is fetched and set up, as that could change the answer. The camera
  // needs to know whether the scene was already there.
  const bool isFirst = !DrawCardsController::Shown();
  LotteryPage::ShowUI(param);
  auto& sea = DrawCardsController::Instance();
  sea.InitCardModel();
  sea.SwitchCameraView(mPage->LotteryShopPage, isFirst);
  sea.UpdateUpShipActive(mPage->LotteryShopPage);
}
void MilitarySuppliesLotteryFormworkSixUILogic::HideUI() {
  // Has to come before the base hides the page, or IsVisible would already be false. A page that
  // isn't visible leaves the scene alone.
  if (IsVisible()) DrawCardsController::Revert();
  LotteryPage::HideUI();
}
void MilitarySuppliesLotteryFormworkSixUILogic::ShowPage() {
  LotteryPage::ShowPage();
  ShowShips();
  // LotteryWay1 is taken as a row of StdLotteryCoreStyle5. Without a lottery or such a row the
  // number of pools stays 0 and no guarantee is shown.
  const auto rule = mLottery ? FindMetaData<StdLotteryCoreStyle5>(mLottery->LotteryWay1) : Row<StdLotteryCoreStyle5>();
  const auto counts = GetLotteryDrawCntInfo(mInfo);
  int pools = 0;
  while (rule && NumberedColumn(rule, "poolid", pools + 1) > 0) ++pools;
  mGuarantees.Fill(std::size_t(pools), [&](Guarantee& cell, int i) {
    // The first cell reads the columns ending in 1, the next those ending in 2.
    const int pool = i ? rule->poolid2 : rule->poolid1, needed = i ? rule->num2 : rule->num1;
    const auto drawn = counts ? FindBy(counts->Style5Cnt, &TStyle5Cnt::PoolID, pool) : nullptr;
    cell.mText->text = Localise(i ? rule->description2 : rule->description1, drawn ? drawn->LotteryCnt : 0, needed);
    // 12 draws of 40 fill the bar to 0.3. A pool without a count, or one that needs 0, leaves it
    // empty.
    cell.mBar->Set(needed && drawn ? float(drawn->LotteryCnt) / float(needed) : 0);
  });
}
void MilitarySuppliesLotteryFormworkSixUILogic::ShowShips() {
  const auto show = FindMetaData<StdLotteryUpShipShow>(mPage->LotteryShopPage);
  const List<std::string> places = show ? GetPropertyList<std::string>(show, "UIPosition") : List<std::string>();
  // Ships 11, 12, 0, 14 fill two plates; the fourth ship stays hidden because goesOn doesn't turn
  // true again.
  bool goesOn = bool(show);   // ships end at the first gap
  for (int n = 1; n <= int(std::size(mPlates)); ++n) {
    const int ship = goesOn ? NumberedColumn(show, "UpShipid", n) : 0;
    goesOn = ship > 0;
    mPlates[n - 1]->SetActive(goesOn);
    // UIPosition needs an entry for each ship shown, its numbers parted by "|".
    if (ship > 0) mPlates[n - 1]->Refresh(ship, GameUtil::StringToVector('|', places[n - 1]), 1);
  }
}
