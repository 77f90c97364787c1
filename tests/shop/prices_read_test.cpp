// What a captain has read goes out of date: while a question is open, or before his finger is there. Then nothing is
// paid, and he is told so; else he pays as ever.
#include "core/doors/screens.h"
#include "core/lookups/shop_panels.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/gold_exchange.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/queries.h"
#include "events/voyage/PeriodActivityMainUILogic.h"
#include "handlers/activities/period.h"
#include "handlers/shops/shops.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/escorts.h"
#include "lobby/new_ships/GetWarShipUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_SUPPLIES.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/WARSHIP.h"
#include "minigames/salvage/SmallGameFactoryUILogic.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "shop/ShopUILogic.h"
#include "shop/gold/GoldExchangeUILogic.h"
#include "tables/StdDayTask.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdWarship.h"
#include "tasks/challenges/DayTaskUILogic.h"
#include "tests/world/sea_war.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "ui/common/purchases/BuyOilUILogic.h"
#include "world/convoys/DazuZaVareEscortUILogic.h"
#include "world/orders/ArmyGroupStationedUILogic.h"
#include "world/raids/DazuZaVarePlunderUILogic.h"

namespace {
struct PricesRead;
using Step = std::function<void(PricesRead&)>;
// One row of the suite. read brings the captain to the point where one more act pays, news then
// changes the price or the offer behind it, and paid is the command that would carry the payment.
// The row's button decides what that last act is: a touch where there is one, a yes to the open
// question where it is null.
struct PageWithPrice {
  const char* name;
  Command paid;
  Step read;   // the page, and its question if it asks one
  Step news;
  Weak<SceneObject> (*button)();   // that pays at a touch; none: he says yes to the question
};
// The purse is filled with 100,000 of both kinds of diamonds, and the countries and escorts are
// asked for, before a page opens. Each test then runs read, perhaps news, and CountPaid, in that
// order. Kept is the server's own record and Tell sends it to the client, so a change to the first
// needs the second.
struct PricesRead : SeaWar, testing::WithParamInterface<PageWithPrice> {
  PricesRead() {
    SendToServerSLGCountryCOUNTRY_TEAMDATA();
    SendSLGGetEscortInfo();
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 100'000;
    room.Kept(PROTO_DIAMOND::SM_SUPER_DIAMOND).Super_Diamond = 100'000;
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    room.Tell(PROTO_DIAMOND::SM_SUPER_DIAMOND);
  }
  // Datas is shared by all tests of the program, and some rows write a CargoLevel of 99 straight
  // into its lists. Without this the next test would begin with those convoys.
  ~PricesRead() override { Datas<Escorts>() = {}; }
  // Gives how many payments his last act sends. Commands are counted but not passed on, so no
  // answer comes back to change the page, and what read sent earlier is not in the count.
  int CountPaid(void (*touch)(Weak<SceneObject>)) {   // by what he does last
    int paid = 0;
    // The comparison adds 1 for the row's own command and 0 for others, so a page that also asks
    // for fresh data does not spoil the count. The lambda holds a reference to the local paid, so
    // the old line has to be back before this returns.
    const auto line =
        std::exchange(gLink.send, [&](Command command, const std::string&) { paid += command == GetParam().paid; });
    // The button is looked up here, after the news, so a page that has rebuilt itself gives the
    // widget that it has now. With a question, touch is not used at all.
    GetParam().button ? touch(GetParam().button()) : Answer();
    gLink.send = line;
    return paid;
  }
};
}

// The control for the next test: with no news the same steps pay exactly once. Were a button
// misnamed or a question not open, a count of 0 there would prove nothing.
TEST_P(PricesRead, HePaysWhatHeHasRead) {
  GetParam().read(*this);
  EXPECT_EQ(CountPaid(Touch), 1);
}
// The news comes between reading and paying, and the touch follows with no pause, as TouchAtOnce.
// A row with a question must also leave a toast that says why nothing was paid.
TEST_P(PricesRead, HePaysNothingElse) {
  GetParam().read(*this);
  GetParam().news(*this);
  EXPECT_EQ(CountPaid(TouchAtOnce), 0);
  if (GetParam().button) return;   // it shows the new price itself
  // Stops the test here when there is no toast, since back() on an empty list is undefined.
  ASSERT_FALSE(Toasts().empty());
  EXPECT_EQ(Toasts().back(), Localise("ID_webShopPriceChanged"));
}

// Cargoes and prey have a counter each in the same message, so the caller names the one to raise
// by a pointer to member. The rest of the kept message goes out as it was.
static void TellEscorts(PricesRead& here, std::uint32_t PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_INFO::* refreshes) {
  here.room.Kept(PROTO_SOCIAL_SLG_ESCORT::SCM_ESCORT_INFO).*refreshes = 9;   // none is free any more
  here.room.Tell(PROTO_SOCIAL_SLG_ESCORT::SCM_ESCORT_INFO);
}

// The question comes up only for a cargo worth keeping, so the level is written into the client's
// own list. That has to happen after the page has opened and before the button is tapped, and the
// list must hold at least one convoy.
static void AskForOtherCargoes(PricesRead& here) {
  auto& page = Open<DazuZaVareEscortUILogic>();
  here.Pass(0.5f);
  Datas<Escorts>().EscortList[0]->CargoLevel = 99;   // too good to lose: he is asked
  here.Tap(page, "EscortRefersh");
}
// The same steps for the raiders' page, with its own list. Its button bears the same name as that
// on the escorts' page, so it is the page given to Tap that tells them apart.
static void AskForOtherPrey(PricesRead& here) {
  auto& page = Open<DazuZaVarePlunderUILogic>();
  here.Pass(0.5f);
  Datas<Escorts>().PlunderList[0]->CargoLevel = 99;
  here.Tap(page, "EscortRefersh");
}

// Only the number of free changes left differs between calls. The total of 1, the payment of 20
// and the 5 of 5 changes stay the same, so going from 1 to 0 turns a free change into one for 20
// and alters nothing else.
static void TellChanges(PricesRead& here, std::uint32_t free) {
  here.Receive(PROTO_SPECIALTASK::SM_SPECIALTASK_REFRESH_INFO, {.freerefreshtotalnum = 1,
                                                                .freerefreshsurplusnum = free,
                                                                .paymentrefreshtype = 1,
                                                                .paymentrefresh = 20,
                                                                .refreshtotalnummax = 5,
                                                                .refreshsurplusnum = 5});
}
static void AskForAnotherChallenge(PricesRead& here) {
  using namespace PROTO_SPECIALTASK;
  // The challenge sent next points to this row by stdid 1, so the row has to be in the table
  // before the list comes.
  SetMetaData(StdDayTask{.protoID = 1, .taskName = "1", .TaskType = 1, .level = 1, .ConditionP1 = 4});
  here.Receive(SM_SPECIALTASK_LIST, {.list = {stSpecialTask{.id = "a", .stdid = 1, .taskidx = 0}}});
  // One change is still free when he is asked. The row's news later takes it away while the
  // question is open.
  TellChanges(here, 1);
  auto& page = Open<DayTaskUILogic>();
  here.Pass(0.5f);
  here.TapCell(page, "TagGrid", 0, "FreshBtn");
}

// Chooses the first team and sends it out, which leaves a question open: the Rally row has no
// button, so CountPaid says yes to it.
static void CallRally(PricesRead& here) {
  ArmyGroupStationedUILogic::Show(SeaWar::kFishery, ArmyGroupStationedUILogic::Fight);
  here.Pass(0.5f);
  const auto& orders = GetUI<ArmyGroupStationedUILogic>();
  here.TapCell(orders, "TeamGrid", 0);
  here.Tap(orders, "SetOutButton");
}

// The price of 50 is the same in each call. What changes is the number of free salvages, 1 when
// the dock opens and 0 as the news.
static void TellSalvages(PricesRead& here, std::uint32_t free) {
  here.Receive(PROTO_WARSHIPFACTORY::SM_WARSHIPFACTORY_INFO, {.salvagetimes = free, .gameTimes = 1, .money = 50});
}
// Both messages come before the page opens, so it finds a game that has started and one free
// salvage.
static void OpenDock(PricesRead& here) {
  using namespace PROTO_WARSHIPFACTORY;
  TellSalvages(here, 1);
  here.Receive(SM_WARSHIPFACTORY_STATUS, {.index = 1, .status = Game_Start});
  Open<SmallGameFactoryUILogic>();
  here.Pass(0.5f);
}
// The table of pages is built before any test runs, when no screen exists. So it holds functions
// such as this one, which find the screen and its button when they are called.
template <class Screen>
static Weak<SceneObject> ButtonOf(const char* name) {
  return GetUIGameObject(*GetUI<Screen>().GetGameObject(), name);
}
static Weak<SceneObject> Salvage() { return ButtonOf<SmallGameFactoryUILogic>("SalvageButton"); }
// Here one part has been salvaged already, so the touch brings a question instead of a payment.
// That touch belongs to the reading and comes before CountPaid; only the yes is counted.
static void AskToSalvageOnceMore(PricesRead& here) {
  using namespace PROTO_WARSHIPFACTORY;
  OpenDock(here);
  here.Receive(SM_WARSHIPFACTORY_SPLITJOINTLIST, {.index = 1});
  here.Receive(SM_WARSHIPFACTORY_SALVAGEPOSLIST, {.index = 1, .poslist = {SalvagePosUnit{.Pos = 1, .Part = 1}}});
  // The dock needs its time after the two lists before the button is touched.
  here.Pass(4);
  Touch(Salvage());
  here.Pass(0.1f);
}

static void AskForAnotherShip(PricesRead& here) {
  using namespace PROTO_PERIODACTIVITY;
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  here.Pass(0.5f);
  // A reference into the kept message, so the two changes below are what Tell sends. A copy would
  // leave the old event in place.
  auto& info = *here.room.Kept(SM_SENDACTIVITYINFO).periodinfo[0];
  // The event's number is taken from the table by what the event does, so the test doesn't depend
  // on a fixed id. There must be at least one such row.
  info.specialgroupid = std::uint32_t(RowsWhere(&StdPeriodEvent::eventAction1, int(EVENT_WarshipChange))[0]->eventID);
  info.specialgroupidstatus = false;
  here.room.Tell(SM_SENDACTIVITYINFO);
  here.Pass(0.3f);
  here.Tap(screen, "SwitchShipButton");
  here.TapCell(screen, "EventPanel/OfferGrid", 0);
}
// Calls the handler directly with an event of another kind, while the question about the ship is
// still open. The offer he was asked about is then no longer the current one.
static void BeginAnotherEvent(PricesRead&) {
  using namespace PROTO_PERIODACTIVITY;
  OnPeriodEvent(std::uint32_t(RowsWhere(&StdPeriodEvent::eventAction1, int(EVENT_SelSkill))[0]->eventID));
}

constexpr int kRampart = 13002;
static void AskForAShip(PricesRead& here) {
  // A copy of the row is changed and put back under the same id, so this ship counts as one that
  // is bought and the button asks about her.
  StdWarship row = *GetMetaData<StdWarship>(kRampart);
  row.have_type = HaveType::Bought;
  SetMetaData(row);
  Open<ShipResearchBaseUILogic>(AWarship::CreateDefaultWarship(kRampart, true, 0));
  here.Pass(0.5f);
  here.Tap(GetUI<ShipResearchBaseUILogic>(), "ResearchButton");
}
// The ship comes to him by another way while he is being asked, so a yes would pay for one he has.
// The screen that presents her must be closed, or the answer would go to it and not to the
// question.
static void GetHer(PricesRead& here) {
  standin::GiveShip(here.room, kRampart);
  here.Pass(0.5f);
  GetUI<NewGetWarShipUILogic>().Close();   // she is shown over the question
}

// Only the price differs between calls: 20 when the page opens, 40 as the news. Currency, amount
// and limit stay, so the price alone must stop the payment.
static void TellFuel(PricesRead& here, std::uint32_t price) {
  here.Receive(
      PROTO_STAMINA::SM_STAMINA_BUY_INFO,
      {.NextBuyMoneyType = WARSHIP::ECurrencyType_Diamond, .NextBuyPrice = price, .AddValue = 60, .MaxCount = 9});
}
static void OpenFuel(PricesRead& here) {
  TellFuel(here, 20);
  Open<BuyOilUILogic>();
  here.Pass(0.5f);
}

// The price goes from 10 to 20 while the gold to be gained stays at 8000.
static void TellWarFund(PricesRead& here, std::uint32_t price) {
  here.Receive(PROTO_SUPPLIES::SM_RAISE_COUNT, {.MaxRaiseCount = 5, .NextCostDiamond = price, .NextReapGold = 8000});
}
static void OpenWarFund(PricesRead& here) {
  using namespace PROTO_ACTIVITY;
  TellWarFund(here, 10);
  // The screen is opened by its name and is handed the activity it belongs to. The price was told
  // before, so it is there at the first look.
  OpenByName("RaiseWarFundLogic", Ref<TActivity>(TActivity{.type = ID_RaiseWarFund}));
  here.Pass(0.5f);
}

static void OpenGoldExchange(PricesRead& here) {
  Open<GoldExchangeUILogic>();
  here.Pass(0.5f);
}
// Starts from a copy of what the client knows and changes only the count of exchanges, so
// everything else in the message is as he read it.
static void TheFreeExchangeIsMade(PricesRead& here) {
  auto info = PROTO_EXCHANGE_GOLD::TSM_INFO(*Datas<GoldExchangeRecords>().Info);
  info.exchange_times = 1;
  here.Receive(PROTO_EXCHANGE_GOLD::SM_INFO, info);
}

// What the server sends at each login has to come first, since the page and the helpers below read
// the shops from it. The panel is a global that other tests set too, so it is chosen anew before
// the page opens.
static ShopUILogic& OpenShop(PricesRead& here, std::uint32_t id) {
  standin::Happen(standin::EachLogin, here.room);
  GameUtil::ShopShowDataType = EShowPanel_Shop;
  Open<ShopUILogic>(ShopUIOpenParam{.openShopId = int(id)});
  here.Pass(1);
  return GetUI<ShopUILogic>();
}
constexpr std::uint32_t kMaterials = 4, kSupplies = 26;
// Writes into the client's own record and sends no message, so the page has to be told to read it
// again. With free at 1 the new goods cost nothing, with 0 they cost 20.
static void TellNewGoods(std::uint32_t free) {
  PROTO_SHOP::TSM_SHOP_STATUS& shop = *Datas<Shops>().GetShopData(kMaterials)->statu;
  shop.RefreshCurrencyPrice = 20;
  shop.RefreshCount = free;
  GetUI<ShopUILogic>().ReloadDatas();
}
static void OpenShelves(PricesRead& here) {
  // The shop has to be open first: TellNewGoods needs both its record and its page.
  OpenShop(here, kMaterials);
  TellNewGoods(1);
}
constexpr std::uint32_t kPicks = 12;
static void AskForAPick(PricesRead& here) {
  here.TapCell(OpenShop(here, kPicks), "RecommendGrid", 0, "One/Deal/BuyButton");
}
// The number stays the same and only the currency changes. A check that compared amounts alone
// would let this payment through.
static void PicksArePaidOtherwise(PricesRead&) {
  for (const auto& item : Datas<Shops>().GetShopData(kPicks)->itemList->items)
    for (const auto& goods : item->ShopGoods) goods->CurrencyType = WARSHIP::ECurrencyType_SuperDiamond;
  OnReceiveShopRefresh();
}
static void ChooseDraws(PricesRead& here) {
  // Takes the second type of draw, at index 1. TheyEnd removes the item at that same index, so
  // what he has chosen is what goes.
  here.TapCell(OpenShop(here, kSupplies), "LotteryTypeGrid", 1);
  here.Pass(2);
}
// Turns 10 into 5 and any other rebate into 10, so the value changes whatever it was: 9 becomes
// 10, and 10 becomes 5.
static void RebateChanges(std::uint32_t shop) {
  for (const auto& item : Datas<Shops>().GetShopData(shop)->itemList->items)
    for (const auto& goods : item->ShopGoods) goods->Discount = goods->Discount == 10 ? 5 : 10;
  OnReceiveShopRefresh();
}
// The first draw is paid here, before CountPaid listens. What is counted is the button that draws
// again from the result, and it has to wait for the end of the show.
static void DrawOnce(PricesRead& here) {
  here.Tap(OpenShop(here, kSupplies), "OneBuyButton");
  here.Pass(60);   // the show is over
}
static void TheyEnd(PricesRead&) {
  auto& draws = Datas<Shops>().GetShopData(kSupplies)->itemList->items;
  draws.erase(draws.begin() + 1);
  OnReceiveShopRefresh();
}

// Rows without a fifth entry get a null button and so are answered through their question. The
// name of a row becomes part of the test's name, so it must be unique and made of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(
    Pages, PricesRead,
    testing::Values(
        PageWithPrice{"Cargoes", PROTO_SOCIAL_SLG_ESCORT::CSM_ESCORT_SEARCH_CARGO, AskForOtherCargoes,
                      [](PricesRead& here) {
                        TellEscorts(here, &PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_INFO::FreshCargoNumToday);
                      }},
        PageWithPrice{"Prey", PROTO_SOCIAL_SLG_ESCORT::CSM_ESCORT_SEARCH_PLUNDER, AskForOtherPrey,
                      [](PricesRead& here) {
                        // In this message the counter for prey has Escort in its name, and that
                        // for cargoes has Cargo.
                        TellEscorts(here, &PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_INFO::FreshEscortNumToday);
                      }},
        PageWithPrice{"Challenge", PROTO_SPECIALTASK::CM_SPECIALTASK_REFRESH, AskForAnotherChallenge,
                      [](PricesRead& here) { TellChanges(here, 0); }},
        PageWithPrice{"Rally", PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::CSM_SLGWAR_FIGHTGROUP_START, CallRally,
                      [](PricesRead& here) {
                        here.Receive(PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::SCM_SLGWAR_FIGHTGROUP_INFO,
                                     {.FightGroupFreeNum = 99});
                      }},
        PageWithPrice{"Salvage", PROTO_WARSHIPFACTORY::CM_WARSHIPFACTORY_SALVAGE, OpenDock,
                      [](PricesRead& here) { TellSalvages(here, 0); }, Salvage},
        PageWithPrice{"SalvageOnceMore", PROTO_WARSHIPFACTORY::CM_WARSHIPFACTORY_SALVAGE, AskToSalvageOnceMore,
                      [](PricesRead& here) { TellSalvages(here, 0); }},
        PageWithPrice{"Gold", PROTO_EXCHANGE_GOLD::CM_EXCHANGE_TYPE, OpenGoldExchange, TheFreeExchangeIsMade,
                      [] { return ButtonOf<GoldExchangeUILogic>("OneBuyButton"); }},
        PageWithPrice{"Fuel", PROTO_STAMINA::CM_STAMINA_BUY, OpenFuel, [](PricesRead& here) { TellFuel(here, 40); },
                      [] { return ButtonOf<BuyOilUILogic>("OKButton"); }},
        PageWithPrice{"WarFund", PROTO_SUPPLIES::CM_RAISE, OpenWarFund, [](PricesRead& here) { TellWarFund(here, 20); },
                      [] { return GetUIGameObject(*UIByName("RaiseWarFundLogic")->GetGameObject(), "RaiseButton"); }},
        PageWithPrice{"Pick", PROTO_SHOP::CM_SHOP_BUY, AskForAPick, PicksArePaidOtherwise},
        PageWithPrice{"NewGoods", PROTO_SHOP::CM_SHOP_REFRESH, OpenShelves, [](PricesRead&) { TellNewGoods(0); },
                      [] { return ButtonOf<ShopUILogic>("RefreshButton"); }},
        PageWithPrice{"Draws", PROTO_SHOP::CM_SHOP_BUY, ChooseDraws, TheyEnd,
                      [] { return ButtonOf<ShopUILogic>("OneBuyButton"); }},
        PageWithPrice{"DrawAgain", PROTO_SHOP::CM_SHOP_BUY, DrawOnce, [](PricesRead&) { RebateChanges(kSupplies); },
                      [] { return ButtonOf<ShopUILogic>("RewardAgainButton"); }},
        PageWithPrice{"PickWithRebate", PROTO_SHOP::CM_SHOP_BUY, AskForAPick,
                      [](PricesRead&) { RebateChanges(kPicks); }},
        PageWithPrice{"Voyage", PROTO_PERIODACTIVITY::CM_EVENT, AskForAnotherShip, BeginAnotherEvent},
        PageWithPrice{"Ship", PROTO_WARSHIP::CM_RANKUP_WARSHIP, AskForAShip, GetHer}),
    [](const auto& page) { return page.param.name; });
