// Opens pages, asks for draws, and shows what they bring.
#include "events/supply_office/MilitarySuppliesRaffleAssembleUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/supply_office.h"
#include "data/global/items/cost.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "events/supply_office/LotteryShipRewardShowUILogic.h"
#include "events/supply_office/MilitarySuppliesLotteryBuyButton.h"
#include "events/supply_office/SupplyPage.h"
#include "events/supply_office/pages.h"
#include "lobby/new_ships/ObtainWarShipUILogic.h"
#include "lobby/showcase/DrawCardsController.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/WARSHIP.h"
#include "shop/draws/ShopDraw.h"
#include "shop/draws/ShopRewardUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryShop.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"
#include "ui/common/rewards.h"
#include "ui/framework/showing.h"
#include "ui/framework/touch.h"
using namespace PROTO_LOTTERY_CORE;

// Runs the supply office: chooses a tab and a page, sends draws to the server and shows what they
// bring. ReloadDatas checks the chosen tab and page against those on offer, then ShowPage makes or
// reuses the page object for that kind of tab. A lottery goes from Draw, which checks the price
// and may ask first, to Send, and its result arrives in OnDrawn; shop goods go through mReward
// instead. Showing the office or sending a draw sets the flags that hold back news of ships, and
// hiding or destroying it clears them.
const TemplateOf<MilitarySuppliesRaffleAssembleUILogic> kTemplate{"MilitarySuppliesRaffleFrame"};
const LobbyEntry kEntry{"MilitarySuppliesRaffleAssemble",
                        "ID_Sundrel_Dating_junxu",
                        "MilitarySuppliesRaffleAssembleUILogic",
                        0,
                        {.hasNews = HasFreeMilitarySupplies}};
// The usual tab is a template parameter because the table of jumps takes bare functions. Its two
// entries fall back on tabs 1 and 4 when the argument holds no number.
template <int kUsual>
static void OpenTab(const Any& argument) {
  Open<MilitarySuppliesRaffleAssembleUILogic>(QuickUI::NumberIn(argument, kUsual));
}
const QuickUI::Jump kJumps[]{{QuickUI_MilitarySupplies, OpenTab<1>}, {QuickUI_JunXu, OpenTab<4>}};

// A battle ends all screens without hiding them.
MilitarySuppliesRaffleAssembleUILogic::~MilitarySuppliesRaffleAssembleUILogic() { HoldBackNews(false); }

void MilitarySuppliesRaffleAssembleUILogic::OnOpen(const Any& param) {
  // Without a number, or with 0, the tab and page he last looked at stay chosen.
  if (const int* tab = param.TryGet<int>(); tab && *tab) {
    mTab = *tab;
    // Means that no page is chosen yet; unless the tab has a page 0, ReloadDatas puts in its first
    // one.
    mPage = 0;
  }
}
void MilitarySuppliesRaffleAssembleUILogic::ShowUI(const Any& param) {
  // The hook and the flags are set before the base class shows the screen, so they already hold
  // for whatever that sets off.
  DrawCardsController::sIsPageOpen = GetPageIsOpen;
  HoldBackNews(true);
  Screen::ShowUI(param);
}
void MilitarySuppliesRaffleAssembleUILogic::HideUI() {
  if (mOpen) mOpen->HideUI();
  // Asks first whether the panel was made, so that hiding the office doesn't touch one that was
  // never used.
  if (mReward.IsMade()) mReward->HideUI();
  HoldBackNews(false);
  Screen::HideUI();
}
void MilitarySuppliesRaffleAssembleUILogic::HoldBackNews(bool isHeld) {
  Warships& ships = Datas<Warships>();
  // All three flags get the same value and calls aren't counted: a single false ends the hold,
  // however often it was set.
  ships.WarShipToItemControl = ships.GetWarShipControl = ships.ItemToItemControl = isHeld;
}
void MilitarySuppliesRaffleAssembleUILogic::OnClose() {   // first what a draw brought, then the office
  if (!mReward.IsMade() || !mReward->IsVisible()) return Screen::OnClose();
  mReward->OnClose();
  // The reward may stay open after its OnClose, if it has more to show. Only once it is gone does
  // the page below need to come back, and ReloadDatas shows it only then.
  if (!mReward->IsVisible()) ReloadDatas();
}

void MilitarySuppliesRaffleAssembleUILogic::ReloadDatas() {
  const auto tabs = SupplyTabs();
  if (tabs.empty()) return;
  // A tab that is no longer on offer gives way to the first: with tabs 1, 4 and 6 and mTab at 5,
  // chosen stays 0 and mTab becomes 1.
  int chosen = 0;
  for (int i = 0; i < int(tabs.size()); ++i)
    if (tabs[i]->LotteryShop == mTab) chosen = i;
  mTab = tabs[chosen]->LotteryShop;
  mTabs.SetCurTagIndex(chosen);
  mTabs.Fill(tabs.size(), [&](SupplyTab& tab, int i) { tab.Show(*tabs[i]); });
  // Relies on every tab having at least one page.
  if (const List<int> pages = PagesOf(*tabs[chosen]); !pages.Contains(mPage)) mPage = pages[0];
  if (!mReward.IsMade() || !mReward->IsVisible()) ShowPage();
}
void MilitarySuppliesRaffleAssembleUILogic::ShowMoney(const List<int>& taken) {
  using namespace WARSHIP;
  List<int> money{ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold, ECurrencyType_Military};
  // The four usual currencies come first, and those that the page takes follow them.
  money.insert(money.end(), taken.begin(), taken.end());
  mMoney->SetAllCurrency(money);
}
void MilitarySuppliesRaffleAssembleUILogic::SupplyTab::Show(const StdLotteryShop& tab) {
  mName->text = Localise(tab.Name);
  mIcon->spriteName = ToText(tab.Icon);
  mNew.SetActive(tab.IsntNew == 1);   // the rules call it so, and mean that it is new
  mRedPoint.SetActive(HasSupplyNews(tab));
}
void MilitarySuppliesRaffleAssembleUILogic::OnTab(int index) {
  // Has to come before ReloadDatas, which doesn't show the page while the reward is visible.
  if (mReward.IsMade()) mReward->HideUI();
  mTab = SupplyTabs()[index]->LotteryShop;
  mPage = 0;
  ReloadDatas();
}
void MilitarySuppliesRaffleAssembleUILogic::OnClickLotteryTypeMember(int page) {
  // The tab stays the same, so the page alone is shown, without filling the tab row again.
  mPage = page;
  ShowPage();
}

// Kinds without a layout of their own share the first one. The references may be kept, since
// type_info objects last as long as the program.
static const std::type_info& PageOf(int kind) {
  switch (kind) {
    case Supply_Requisitions: return typeid(MilitarySuppliesLotteryFormworkThreeUILogic);
    case Supply_Chosen: return typeid(MilitarySuppliesLotteryFormworkFourUILogic);
    case Supply_Guaranteed: return typeid(MilitarySuppliesLotteryFormworkFiveUILogic);
    case Supply_Featured: return typeid(MilitarySuppliesLotteryFormworkSixUILogic);
    default: return typeid(MilitarySuppliesLotteryFormworkOneUILogic);
  }
}
void MilitarySuppliesRaffleAssembleUILogic::ShowPage() {
  const int kind = GetMetaData<StdLotteryShop>(mTab)->Type;
  // Pages are kept by kind, not by tab, so two tabs of one kind share an object. That is why
  // mShown also remembers the tab and page it was last shown for.
  auto& page = mMade[kind];
  if (!page) page = NewPage(PageOf(kind), *mPages, this);
  const std::pair chosen(mTab, mPage);
  StandsFor(*mRoot, Format("{0} {1}", mTab, mPage));   // what he looks at may end, and the next page comes
  // All three must hold for a mere reload: the same object, the same tab and page, and still
  // visible. A page that was hidden behind a reward goes through ShowUI again.
  if (mOpen.Get() == page.get() && mShown == chosen && mOpen->IsVisible())
    return mOpen->ReloadDatas();   // pages ask the servers when they are shown
  if (mOpen && mOpen.Get() != page.get()) mOpen->HideUI();
  // Both are set before ShowUI, so that a reload set off while the page is being shown would find
  // them up to date.
  mOpen = page.get();
  mShown = chosen;
  const Showing showing(*mOpen);
  mOpen->ShowUI(mPage);
}

// A draw

void MilitarySuppliesRaffleAssembleUILogic::Draw(const StdLotteryCore& lottery, ELotteryWay way) {
  // The callbacks below keep this number and look the row up again, rather than hold on to the
  // reference until he answers.
  const int id = lottery.Id;
  const bool isFeatured = GetMetaData<StdLotteryShop>(mTab)->Type == Supply_Featured;
  if (isFeatured && !GetPageIsOpen(id))   // of the others the server knows
    return ShowToast(Localise("ID_LotteryCore_MaxCountLimit"), Refusal);
  // A single draw and the other way have separate price rows. Send and ExtrasOf choose in the same
  // way and must agree with this.
  const int consume = way == ELotteryWay_sigle ? lottery.LotteryStyleID1 : lottery.LotteryStyleID2;
  const DrawPrice price(lottery, GetMetaData<StdLotteryCoreConsume>(consume), way, DrawRule::Office);
  // If he gets what he lacks, the callback begins again at Draw, so that every check is made anew
  // at the new price.
  if (!price.CanPay())
    return OfferMoreDraws(lottery, price, {this, [this, id, way] { Draw(*GetMetaData<StdLotteryCore>(id), way); }});
  // Only a price of items and money together needs his consent; any other is sent at once.
  if (!price.IsMixed()) return Send(id, way);
  // A function rather than a text: the dialog takes its words now, and AtPrice can have them
  // worked out again.
  const auto cost = [=] {   // some of the items may go while he reads
    const auto row = GetMetaData<StdLotteryCore>(id);
    return CostInWords(DrawPrice(*row, GetMetaData<StdLotteryCoreConsume>(consume), way, DrawRule::Office));
  };
  ShowDialog(DialogData(Localise("ID_SupplyOffice_Mixed", cost()), Localise("ID_OK"),
                        AtPrice(cost, {this, [this, id, way] { Send(id, way); }}), Localise("ID_Cancel")));
}
void MilitarySuppliesRaffleAssembleUILogic::Send(int id, ELotteryWay way) {
  constexpr int kDrawn = 8;   // of StdUiSound
  // The price is worked out again here, so the voucher sent is the one that applies now and not
  // when a dialog opened.
  const auto lottery = GetMetaData<StdLotteryCore>(id);
  const int consume = way == ELotteryWay_sigle ? lottery->LotteryStyleID1 : lottery->LotteryStyleID2;
  UISoundPlayer::PlayUISound(kDrawn);
  HoldBackNews(true);   // who closes a draw of goods lets them go
  SendLOTTERY_CORE_WAY(std::uint32_t(id), way,
                       DrawPrice(*lottery, GetMetaData<StdLotteryCoreConsume>(consume), way, DrawRule::Office).voucher);
}

// The lottery is taken from the result itself, so the extras are right even if he has moved to
// another page. The price row may be missing and is then passed on empty.
static List<CostItem> ExtrasOf(const TSCM_LOTTERY_CORE_WAY& result) {   // what every draw brings besides
  const auto lottery = GetMetaData<StdLotteryCore>(int(result.LotteryInfo->StdLotteryCorelID));
  const auto consume = FindMetaData<StdLotteryCoreConsume>(
      result.LotteryWay == ELotteryWay_sigle ? lottery->LotteryStyleID1 : lottery->LotteryStyleID2);
  return ExtrasAt(consume);
}

// New ships first, out at sea; then all that was drawn, as cards.
void MilitarySuppliesRaffleAssembleUILogic::OnDrawn(const TSCM_LOTTERY_CORE_WAY& result) {
  TakeItemsLeft();
  ObtainWarShipUILogic::Ships ships;
  LotteryShipRewardShowUILogic::Result drawn{.also = ToText(GetMetaData<StdLotteryShop>(mTab)->AwardText),
                                             .extras = ExtrasOf(result)};
  // Counts the skipped prizes too, because ConverData refers to places in this list.
  for (std::size_t i = 0; i < result.LotteryAward.size(); ++i) {
    const auto prize = FindMetaData<StdLotteryCorePool>(int(result.LotteryAward[i]));
    const auto item = prize ? FindMetaData<StdItem_Stuff>(prize->ItemID) : Row<StdItem_Stuff>();
    if (!item) continue;
    DrawnPrize card{.item = prize->ItemID, .count = prize->ItemCnt, .isGreat = prize->IsShow > 0};
    // Both the item and its place must match, as one draw may bring the same ship twice. If she
    // comes at 2 and 7 and only 7 was converted, only that card lists what she became.
    for (const auto& one : result.ConverData)
      if (int(one->ID) == prize->ItemID && one->Index == i)
        for (const auto& became : one->ConverItem)
          card.insteadOf.push_back({int(became->ItemStdID), int(became->ItemCnt)});
    // A ship that became something else gets a card but no entrance at sea.
    if (item->item_type == EItemType_Warship && card.insteadOf.empty())
      ships.push_back({.ShipId = item->item_to_xxx_param1});
    drawn.prizes.push_back(card);
  }
  if (!ships.empty()) Datas<Warships>().CackAppendWarship = {};   // she is shown here
  // Holds its own copy of the result, because it may run after this method has returned.
  const auto showCards = [drawn] { Open<LotteryShipRewardShowUILogic>(drawn); };
  const bool skips = Datas<LotteryCore>().MilitarySuppliesIsSkipAnimation;
  // Without new ships, or if he skips animations, the cards open at once; otherwise they are
  // handed on to follow the ships.
  if (ships.empty() || skips)
    showCards();
  else
    ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Choujiang, showCards, false);
  ReloadDatas();
}

// Needs no test whether the panel was made, since here it is wanted in any case.
void MilitarySuppliesRaffleAssembleUILogic::Draw(const ShopDraw& draw) { mReward->Draw(draw); }
void MilitarySuppliesRaffleAssembleUILogic::OnGoods(const PROTO_SHOP::TSM_SHOP_LOTTERY& result) {
  // The page makes room for the reward. When that closes, OnClose calls ReloadDatas, and ShowPage
  // finds the page hidden and shows it again.
  if (mOpen) mOpen->HideUI();
  mReward->ShowResult(result);
}
