// Leads from one shop to the next, and remembers the last.
#include "shop/ShopUILogic.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/shop_panels.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "shop/draws/ShopLotteryUILogic.h"
#include "shop/draws/ShopTargetLotteryUILogic.h"
#include "shop/goods/ShopStuffUILogic.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/currency_sources.h"
#include "ui/framework/showing.h"
#include "ui/framework/touch.h"
using namespace PROTO_SHOP;

// Opens the shops from the jumps below, picks the tab and shows the page that fits the shop's
// ShowType. The choice lives in sChosen and the shop on screen in mShopID: a tab changes the first
// and calls ReloadDatas, which settles the second and then draws categories, money and the refresh
// button from that shop's data. A draw's prizes take the page's place until they are closed.
const TemplateOf<ShopUILogic> kTemplate{"ShopFrame"};
const ShopPage kGoodsPage{EShopShowType_Shop, typeid(ShopStuffUILogic)};

static std::uint32_t sChosen = 0;   // for the whole run: it outlives logins, after which shops come one by one

int GameUtil::GetShopShowPanelID(Weak<UIBase> screen) {
  const std::string name = screen ? screen->GetUIID() : "";
  if (name == "GuildMainUILogic") return EShopShowPanel_Guild;
  if (name != "ShopUILogic") return -1;
  return ShopShowDataType == EShowPanel_Shop ? EShopShowPanel_Shop : EShopShowPanel_Sports;
}

// Ways in

static void OpenShop(EShopShowDataType tabs, int shop) {
  // Set before Open, because OnOpen compares it with the kind of the last opening.
  GameUtil::ShopShowDataType = tabs;
  Open<ShopUILogic>(ShopUIOpenParam{.openShopId = shop});
}
// Takes the shop from the jump's argument and falls back on the template's; OpenJust ignores the
// argument.
template <EShopShowDataType tabs, int shop>
static void OpenAt(const Any& argument) {
  OpenShop(tabs, QuickUI::NumberIn(argument, shop));
}
template <EShopShowDataType tabs, int shop>
static void OpenJust(const Any&) {
  OpenShop(tabs, shop);
}
static void OpenCardShop(const Any& argument) {   // with a ShopUIOpenParam: who comes from the cards' page
  GameUtil::ShopShowDataType = EShowPanel_Shop;
  const auto* from = argument.TryGet<ShopUIOpenParam>();
  Open<ShopUILogic>(from ? *from : ShopUIOpenParam{.openShopId = ShopId::CardHolders});
}
const QuickUI::Jump kJumps[]{
    {QuickUI_MonthCardShop, OpenCardShop},
    {QuickUI_ShangCheng, OpenAt<EShowPanel_Shop, ShopId::Requisitions>},
    {QuickUI_RongYu, OpenJust<EShowPanel_Sports, ShopId::Honour>},
    {QuickUI_VIPShop, OpenJust<EShowPanel_Shop, ShopId::Vip>},
    {QuickUI_CaiLiaoShangRen, OpenJust<EShowPanel_Shop, ShopId::Materials>},
    {QuickUI_JunGongShangDian, OpenJust<EShowPanel_Shop, ShopId::Points>},
    {QuickUI_JingJiShangDian, OpenJust<EShowPanel_Sports, ShopId::Ladder>},
    {QuickUI_BuJiShangDian, OpenJust<EShowPanel_Shop, ShopId::Merit>},
};

ShopUILogic::~ShopUILogic() = default;

void ShopUILogic::OnOpen(const Any& param) {
  const auto* wish = param.TryGet<ShopUIOpenParam>();
  Datas<Cards>().MonthCardOpenFrom = wish ? wish->openFrom : -1;
  // Static, so it remembers the kind between openings. When the kind changes, sChosen goes back to
  // 0, which FillTabs reads as the first shop. The wish is applied after that, or the reset would
  // wipe it out.
  static EShopShowDataType tabs = EShowPanel_Shop;
  const EShopShowDataType now = GameUtil::ShopShowDataType;
  if (std::exchange(tabs, now) != now) sChosen = 0;   // the first
  if (wish && wish->openShopId > 0) sChosen = std::uint32_t(wish->openShopId);
  if (!IsVisible()) ForgetPages();   // else he goes from one shop to another
}
void ShopUILogic::ForgetPages() {   // they stay as he left them until the shop is closed
  if (const auto draws = GetSubUI<ShopLotteryUILogic>()) draws->BeginAnew();
  if (const auto draws = GetSubUI<ShopTargetLotteryUILogic>()) draws->ForgetType();
}
void ShopUILogic::HideUI() {
  if (!IsOpenByName(GetUIID())) PopAllUI();   // closed, not covered
  if (mPage) mPage->HideUI();
  if (mShopRewardUI.IsMade()) mShopRewardUI->HideUI();
  // With mShopID at 0 the next ShowPage doesn't take the shop for one already shown; mLastShopID
  // lets it recognise a return.
  mLastShopID = std::exchange(mShopID, 0);
  Screen::HideUI();
}

void ShopUILogic::OnClose() {   // first what a draw brought, then the shop
  if (!mShopRewardUI.IsMade() || !mShopRewardUI->IsVisible()) return Screen::OnClose();
  mShopRewardUI->OnClose();
  // OnReceiveLottery hid the page, so it has to be shown again once the prizes are gone. If they
  // are still visible after their OnClose, the page stays hidden.
  if (!mShopRewardUI->IsVisible() && mPage) mPage->ShowUI();
}
void ShopUILogic::Draw(const ShopDraw& draw) { mShopRewardUI->Draw(draw); }
void ShopUILogic::OnReceiveLottery(const TSM_SHOP_LOTTERY& result) {
  if (mPage) mPage->HideUI();
  mShopRewardUI->ShowResult(result);
}

void ShopUILogic::ReloadDatas() {
  const bool isLadder = GameUtil::ShopShowDataType == EShowPanel_Sports;
  mTitle->text = Localise(isLadder ? "ID_ShopTitle_Sports" : "ID_Shop");
  // Must come before the rest: it sets mShopID, from which the others get their data, and the
  // ladder's panel, whose state ShowCategories reads.
  ShowTabs();
  ShowCategories();
  ShowMoney();
  SetRefreshObjActive();
}
Ref<sShopDatas> ShopUILogic::ShopData() const { return Datas<Shops>().GetShopData(mShopID); }

// Tabs

static List<std::uint32_t> Ids(const List<Ref<sShopDatas>>& shops) {
  List<std::uint32_t> ids;
  for (const auto& shop : shops) ids.push_back(shop->statu->ShopID);
  return ids;
}
static int PlaceIn(const List<std::uint32_t>& shops, std::uint32_t shop) {   // -1: it isn't there
  const auto found = std::find(shops.begin(), shops.end(), shop);
  return found == shops.end() ? -1 : int(found - shops.begin());
}
static std::string NameOf(std::uint32_t shop) {
  return Localise(shop == 0 ? "ID_KingLadderShop" : ToText(Datas<Shops>().GetShopData(shop)->statu->ShopName));
}

// Returns the shop to show. With shops 3 and 5, ladder shops 8 and 9, a ladder tab and sChosen 9,
// mShops becomes 3, 5, 0: the main row stands at index 2, the ladder's row at index 1, and 9 is
// returned. If sChosen is 7, which neither list has, 3 is returned, but sChosen stays 7 and is
// found should that shop come later.
std::uint32_t ShopUILogic::FillTabs() {
  const bool isLadder = GameUtil::ShopShowDataType == EShowPanel_Sports;
  mLadderShops = Ids(ShopsWithTabs(LadderShops));
  mShops = isLadder ? mLadderShops : Ids(ShopsWithTabs(NormalShops));
  const bool hasLadderTab = !isLadder && !mLadderShops.empty() && !AuditIsOpen();
  const bool isOnLadder = hasLadderTab && mLadderShops.Contains(sChosen);
  const std::uint32_t first = mShops.empty() ? 0 : mShops[0];
  const std::uint32_t shown = isOnLadder || mShops.Contains(sChosen) ? sChosen : first;
  // Added after the search for sChosen, where 0 means no choice and must not match this tab.
  if (hasLadderTab) mShops.push_back(0);
  mGridButtonList.SetCurTagIndex(PlaceIn(mShops, isOnLadder ? 0 : shown));
  mGridButtonList.Fill(mShops.size(), [&](GridButton& tab, int i) {
    tab.mLabel->text = NameOf(mShops[i]);
    tab.mRedPoint.SetActive(HasShopNews(mShops[i]));
    tab.mFreeMark.SetActive(mShops[i] == ShopId::NewCaptains && IsFreeGiftWaiting());
  });
  mSportsPanel.SetActive(isOnLadder);
  if (isOnLadder) mSportsShopList.SetCurTagIndex(PlaceIn(mLadderShops, shown));
  mSportsShopList.Fill(mLadderShops.size(),
                       [&](LabelledTag& tab, int i) { tab.mLabel->text = NameOf(mLadderShops[i]); });
  return shown;
}
void ShopUILogic::OnClickGridButton(int index) {   // the ladder's tab leads to the one that he left there
  // The remembered index may be older than the list: index 3 with two ladder shops left becomes 1.
  const int lastLadderShop = std::min(mSportsShopList.CurTagIndex(), int(mLadderShops.size()) - 1);
  sChosen = mShops[index] ? mShops[index] : mLadderShops[lastLadderShop];
  ReloadDatas();
}
void ShopUILogic::OnClickSportsButton(int index) {
  sChosen = mLadderShops[index];
  ReloadDatas();
}

// The page

UIBase& ShopUILogic::PageOf(int showType) {
  // One page serves all shops of a ShowType; it is made at first need and kept, so moving between
  // two such shops uses it again.
  auto& page = mMadePages[showType];
  const bool hasRowAbove = showType == EShopShowType_Shop;   // of categories
  if (!page) page = NewPage(*FindShopPage(showType), hasRowAbove ? *mShelves : *mPages, this);
  return *page;
}
void ShopUILogic::ShowPage(std::uint32_t shop) {
  // ReloadDatas comes here at every update; for the same shop nothing is reopened. The exchange
  // also stores the new id, which ShopData() below relies on.
  if (shop == std::exchange(mShopID, shop)) return;
  StandsFor(*mRoot, shop);   // one may close, and the first one's page comes
  // Coming back to the shop that was covered keeps its open windows and its category. Any other
  // change drops both.
  const bool isBack = IsShowUIRestored() && shop == mLastShopID;
  if (!isBack) PopAllUI();   // questions about the last shop's goods
  if (mShopRewardUI.IsMade()) mShopRewardUI->HideUI();
  if (mPage) mPage->HideUI();
  mPage = nullptr;
  if (!shop) return;
  const int showType = int(ShopData()->statu->ShowType);
  mPage = &PageOf(showType);
  const Showing showing(*mPage);
  mPage->ShowUI(int(shop));
  if (!isBack) mCategory = 0;
  SeeShop(shop);
}

void ShopUILogic::ShowCategories() {
  const bool hasGoods = ShopData() && ShopData()->statu->ShowType == EShopShowType_Shop;
  mCategories = hasGoods && !mSportsPanel.IsActive() ? CategoriesOf(mShopID) : List<ShopCategory>();
  mSortRoot.SetActive(!mCategories.empty());
  // The choice is kept as a place, not as an index, so it survives a changed list: with places 1,
  // 2, 4 a choice of 4 gives index 2. A place that is gone falls back to the first.
  const auto chosen = std::ranges::find(mCategories, mCategory, &ShopCategory::place);
  mSortItems.SetCurTagIndex(chosen == mCategories.end() ? 0 : int(chosen - mCategories.begin()));
  mSortItems.Fill(mCategories.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = mCategories[i].name; });
  // Treated like a touch, so that the goods page gets the category even when the player chose
  // none.
  if (!mCategories.empty()) OnClickSortItem(mSortItems.CurTagIndex());
}
void ShopUILogic::OnClickSortItem(int index) {
  mCategory = mCategories[index].place;
  if (const auto goods = GetSubUI<ShopStuffUILogic>()) goods->ShowCategory(mCategory);
}

// Money: gold and diamonds, and whatever else this shop takes.
void ShopUILogic::ShowMoney() {
  using namespace WARSHIP;
  List<int> types;
  if (ShopData() && ShopData()->itemList)
    for (const auto& item : ShopData()->itemList->items)
      for (const auto& goods : item->ShopGoods)
        if (!types.Contains(int(goods->CurrencyType))) types.push_back(int(goods->CurrencyType));
  constexpr int kUsual[] = {ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold};
  // The usual three are taken out first, so that the line about a source appears just when one
  // other currency is left. They go back at the end: goods for gold and one other currency show
  // that other one, then super diamonds, diamonds and gold.
  for (const int usual : kUsual) std::erase(types, usual);
  mSource->text = types.size() == 1 ? GameUtil::AboutCurrency(types[0]) : "";
  for (const int usual : kUsual) types.push_back(usual);
  mMoney->SetAllCurrency(types);
}

// New goods

void ShopUILogic::SetRefreshObjActive() {
  constexpr std::uint32_t kNever = ~0u;
  const auto status = ShopData() ? ShopData()->statu : nullptr;
  // A price of 0 means that the shop can't be refreshed by hand, so free refreshes too need a
  // price to be set.
  const bool mayRefresh = status && status->RefreshCurrencyPrice != 0;
  const bool hasRowAbove = status && status->ShowType == EShopShowType_Shop;   // other pages cover the clock
  mTimeBackground.SetActive(hasRowAbove && status->NextRefresf != kNever);
  mRefreshButton.SetActive(mayRefresh);
  mFreeBG.SetActive(mayRefresh);
  if (!mayRefresh) return;
  const bool isFree = status->RefreshCount != 0;
  mFree->text = isFree ? Localise("ID_Shop_RefreshFree", status->RefreshCount)
                       : Localise("ID_Shop_RefreshNumber", status->FlushCount);
  // Runs before the free case, which overwrites the price's text and colour; the other order would
  // show a price on a free refresh.
  ShowPrice(Cost(int(status->RefreshCurrencyType), int(status->RefreshCurrencyPrice)), *mRefreshPrice, *mRefreshIcon);
  mRefreshIcon.SetActive(!isFree);
  if (isFree) {
    mRefreshPrice->text = Localise("ID_Shop_FreeOne");
    mRefreshPrice->color = Colour4();
  }
  StandsFor(mRefreshButton.Object(), isFree ? kFreeNow : mRefreshPrice->text);
}
void ShopUILogic::OnClickRefresh() {
  constexpr int kShelvesFill = 46;   // of StdUiSound
  UISoundPlayer::PlayUISound(kShelvesFill);
  SendToServerShopRefreshItemList(mShopID);
}
void ShopUILogic::OnUpdate() {
  // Runs about five times a second, and not at all without a shop's data.
  if (gClock.seconds < mTickAt || !ShopData()) return;
  mTickAt = gClock.seconds + 0.2;
  SetRefreshObjActive();
  mRefreshTimes->text =
      Localise("ID_Shop_NewIn", GameUtil::FormatTimerString(GameUtil::DelayTimer(ShopData()->EndTime)));
}

void ShopUILogic::OnClickCompose() { OpenByName("StorgaeComposeUILogic"); }
