// Real money: one order for one press, and the goods when the store was paid.
#include "handlers/shops/payments.h"

#include "core/device/account_secrets.h"
#include "core/device/game_prefs.h"
#include "core/doors/payments.h"
#include "core/doors/screens.h"
#include "core/text/durations.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/special_shops.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/device/web_requests.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "engine/widgets/markup.h"
#include "engine/widgets/touch_count.h"
#include "handlers/activities/carnival.h"
#include "handlers/activities/festival_pve.h"
#include "handlers/activities/lucky_shooting.h"
#include "handlers/activities/war_fund.h"
#include "handlers/crew/pets.h"
#include "handlers/items/items.h"
#include "handlers/minigames/card_lobby.h"
#include "handlers/port/port_skins.h"
#include "handlers/ships/star_maps.h"
#include "handlers/shops/arms_dealer.h"
#include "handlers/shops/gold_exchange.h"
#include "handlers/shops/mall.h"
#include "handlers/shops/monday_shop.h"
#include "handlers/shops/shops.h"
#include "handlers/social/team_pve.h"
#include "handlers/worldmap/rich_man.h"
#include "handlers/worldmap/war_shop.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_DEFEATPUSH.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_PRIVILEGE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_SUPPLIES.h"
#include "messages/WARSHIP.h"
#include "platform/heard.h"
#include "platform/launcher_url.h"
#include "tests/fixtures/full_disk.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/host/standin.h"
#include "ui/common/PopUp.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/gamepad/light.h"
using namespace PROTO_RECHARGE;
using namespace PROTO_ROOM_MAIN;

namespace {
struct GoodsWindow : PopUp {   // closes as he buys, and then the shelf lies there
  void OnBuy() {
    OnSendToServerRICH_MAN_BUY_DICE(mGoods);
    Close();
  }
  Click mBuy{this, "Buy", &GoodsWindow::OnBuy};
  int mGoods = 0;
};
const TemplateOf<GoodsWindow> kGoodsWindow{"GoodsWindow"};
struct GoodsShelf : Screen {
  void OnOther() {
    GetUI<GoodsWindow>().mGoods = 2;
    Open<GoodsWindow>();
  }
  Click mOther{this, "Other", &GoodsShelf::OnOther};
};
const TemplateOf<GoodsShelf> kGoodsShelf{"GoodsShelf"};

struct Payments : Lobby, testing::Test {
  Payments() {
    SetLocalText("ID_GiftBagCoolingTime", "Wait a moment");
    SpendGold();
  }
  void SpendGold() {   // whoever pays hears of that, and of what came of it, if the server tells so
    Receive(PROTO_ROLE::SM_GOLD, {.gold = --gold});
    Pass(0.6f);
  }
  void TakeDice() { Receive(PROTO_SOCIAL_RICH_MAN::SCM_RICH_MAN_DICE_RECOVER, {}); }
  static Ref<TItemInfo> Product(int type) { return TItemInfo{.ItemID = ToText(type), .Price = 600, .Type_ID = type}; }
  int Orders() const { return CountSent(CM_GET_ORDER_ID); }
  static bool IsWarned() {   // that he may have paid
    return IsOpenByName("MustReadDialogUI") &&
           TextOf(GetUI<MustReadDialogUI>(), "Description") == Localise("ID_Pay_Unknown");
  }
  void Read() {
    Pass(1.1f);
    Touch(GetUI<MustReadDialogUI>(), "OKButton");
    Pass(0.5f);
  }
  void AwaitAnswers() {   // of a store
    for (int i = 0; i < 3000 && !gOpenOrder.expired(); ++i) {
      PollWebRequests();
      Frame();
      usleep(1000);
    }
  }
  std::uint32_t gold = 1000;
};
}

TEST_F(Payments, OnePressIsOneOrder) {
  const struct {
    int seconds, type, orders;
    const char* why;
  } presses[] = {{0, 6, 1, "the first"},
                 {6, 6, 1, "pressed twice"},
                 {12, 30, 1, "another while the order has no number"},
                 {40, 30, 1, "its number may still come"},
                 {61, 30, 2, "the order was never answered"},
                 {130, 6, 3, "a while later"}};
  const double began = gClock.seconds;
  for (const auto& [seconds, type, orders, why] : presses) {
    Pass(6);   // no sign of waiting is left
    gClock.seconds = began + seconds;
    Pay(Product(type));
    EXPECT_EQ(Orders(), orders) << why;
  }
  EXPECT_GT(std::ranges::count(Toasts(), "Wait a moment"), 0);
  Pass(6);
  gClock.seconds = began + 200;
  Pay(Product(30));
  Receive(SM_READY, {});
  Pay(Product(68));
  EXPECT_EQ(Orders(), 5) << "the lobby was connected anew, and nobody sends the first one's number";
}

TEST_F(Payments, WhoSaidNoMayChangeHisMind) {
  Pay(Product(6));
  DropOrder();   // its question is open
  Pass(6);
  Pay(Product(6));
  EXPECT_EQ(Orders(), 1) << "nobody knows yet whether that was paid";
  LetPayAgain(*Product(6));
  Pay(Product(6));
  EXPECT_EQ(Orders(), 2);
}

TEST_F(Payments, ASecondTouchWhileTheServerIsSlowBuysNothingMore) {
  const std::pair<Command, std::function<void()>> purchases[] = {
      {PROTO_MONDAYSHOP::CM_BUY, [] { SendModayShopBuyRequest(1, 1); }},
      {PROTO_MUNITION_STORE::CSM_MUNITION_STORE_BUY, [] { SendMunitionStoreBuy(1, 1); }},
      {PROTO_POKEMON::CM_POKEMON_LOTTERY, [] { SendToServerPokemonLottery(PROTO_POKEMON::ELotteryWay_ten, 1, 0); }},
      {PROTO_LUCKYSHOOTING::CM_LUCKYSHOOTING, [] { SendToServerLuckShooting(1); }},
      {PROTO_NAVALPORTSKIN::CM_NP_BUYSKIN, [] { SendToServerNavalPortSkinBuy(1, 1); }},
      {PROTO_CARNIVAL_PARTY::CM_BUY_LEVEL, [] { SendServerBuyCarnivalBuyLevel(1, 1); }},
      {PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_SHOP_BUY, [] { SendServerSpringFestivalPVEShopBuy(1, 1); }},
      {PROTO_SHOP::CM_SHOP_REFRESH, [] { SendToServerShopRefreshItemList(1); }},
      {PROTO_ITEM::CM_ITEM_QUICK_BUY, [] { OnSendToServerQuickBuyItem(1, 1, 1, 1); }},
      {PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_BUY, [] { SendSLGWarShopBuy(1, 1); }},
      {PROTO_STARMAP::CM_STARMAP_STARCARD_LOTTERY,
       [] { SendToServerStarCardLottery(PROTO_STARMAP::ELotteryWay(1), 0); }},
      {PROTO_SOCIAL_DDZ::CSM_DDZ_BUY, [] { OnSendToServerDDZShopBuy(1, 1); }}};
  for (const auto& [command, buy] : purchases) {
    for (int i = 0; i < 2; ++i) {
      ++gTouches;
      buy();
    }
    EXPECT_EQ(CountSent(command), 1) << command.module;
    SpendGold();
  }
}

TEST_F(Payments, WhateverCostsSomethingIsAskedForOnce) {
  for (const CommandEntry* entry : AllCommands())
    if (entry->isPaid) {
      for (const char* body : {"1", "2"}) {
        ++gTouches;
        SendBytes(entry->command, body);
      }
      EXPECT_EQ(CountSent(entry->command), 1) << entry->name;
      SpendGold();
    }
  const auto sent = [this] { return CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE) - 1; };
  const struct {
    float later;
    int sent;
    const char* why;
  } touches[] = {{0, 1, "the first"}, {4.9f, 1, "the server is slow"}, {1, 1, "it stays silent, and he is asked"}};
  for (const auto& [later, expected, why] : touches) {
    Pass(later);
    ++gTouches;
    OnSendToServerRICH_MAN_BUY_DICE(7);
    EXPECT_EQ(sent(), expected) << why;
  }
  Answer();
  EXPECT_EQ(sent(), 2) << "he wants it again";
  SpendGold();
  ++gTouches;
  SendToServerRaiseWarFund();
  SendToServerRaiseWarFund();
  EXPECT_EQ(CountSent(PROTO_SUPPLIES::CM_RAISE), 3) << "one touch asked for two";
}

TEST_F(Payments, WhoGetsNoAnswerMayBuyAllElse) {
  OnSendToServerRICH_MAN_BUY_DICE(7);
  for (const int sent : {0, 1}) {
    ++gTouches;
    SendModayShopBuyRequest(1, 1);
    EXPECT_EQ(CountSent(PROTO_MONDAYSHOP::CM_BUY), sent);
    EXPECT_EQ(Toasts().back(), Localise("ID_webShopBuyAgainNotice"));
    Pass(5.1f);
  }
}

namespace {
struct Shelf : Screen {};
struct Counter : PopUp {
  void ShowUI(const Any& param) override {
    PopUp::ShowUI(param);
    PushUIBase(&*mShelf);
  }
  Part<Shelf> mShelf{this, "Shelf"};
};
struct NextShop : Screen {};
const TemplateOf<Counter> kCounter{"Counter"};
const TemplateOf<NextShop> kNextShop{"NextShop"};
}
TEST_F(Payments, APopUpWithTabsClosesWhenItsPurchaseGotNoAnswer) {
  AddTemplates("@ Counter popup size=600,400\n  Shelf fill hidden\n@ NextShop page\n", "test.ui");
  const auto buy = [] { OnSendToServerRICH_MAN_BUY_DICE(7); };
  const struct {
    const char* what;
    std::function<void()> buy;
  } ways[] = {{"at a touch", buy},
              {"after a question",
               [&] {
                 ShowDialog(DialogData("Buy it?", "Yes", buy, "No"));
                 Answer();
               }},
              {"and he goes on to another page", [&] {
                 buy();
                 Open<NextShop>();
               }}};
  for (const auto& [what, buy] : ways) {
    Open<Counter>();
    Pass(0.5f);
    buy();
    Pass(0.5f);
    EXPECT_TRUE(IsOpenByName("Counter")) << what;
    Receive(SM_READY, {});
    Dispatch(SM_DATA_END, "");
    Pass(0.5f);
    EXPECT_FALSE(IsOpenByName("Counter")) << what;
  }
}

TEST_F(Payments, WhatOthersBuyIsNoAnswerToHim) {
  using namespace PROTO_SALE_SHOP;
  const auto bid = [] {
    ++gTouches;
    Send(CM_ASK_BUY, {.StdIndexId = 1, .CostCount = 5});
  };
  const struct {
    std::function<void()> news;
    int sent;
    const char* why;
  } steps[] = {{[] {}, 1, "the server is slow"},
               {[&] {
                  Receive(SM_ADD_BUY_LOG, {});
                  Receive(SM_UPDATE_SALE_PRICE, {});
                },
                1, "somebody else bids"},
               {[&] { Receive(PROTO_SALE_SHOP::SM_ERROR, {}); }, 2, "refused"},
               {[this] { SpendGold(); }, 3, "paid"},
               {[&] {
                  Pass(11);
                  Receive(SM_ADD_BUY_LOG, {});
                },
                3, "that server never answers him: he is asked"},
               {[&] {
                  Receive(SM_READY, {});
                  SpendGold();
                },
                3, "a new connection answers nothing from before"},
               {[] { Dispatch(SM_DATA_END, ""); }, 4, "he sees what he has got"}};
  for (const auto& [news, sent, why] : steps) {
    bid();
    news();
    Pass(0.5f);
    bid();
    EXPECT_EQ(CountSent(CM_ASK_BUY), sent) << why;
  }
}

// Its refusals come from the module that all teams share.
TEST_F(Payments, ATeamThatWasNotReadyMaySailWhenItIs) {
  using namespace PROTO_SOCIAL_TEAM;
  const auto start = [this] {
    ++gTouches;
    SendToServerSocialTeamPVEBattleEnter(1);
    Pass(1);
  };
  const auto notReady = PROTO_ERROR::eError_Team_Somebody_NotReady;
  start();
  start();
  EXPECT_EQ(CountSent(PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLEENTER), 1) << "the server is slow";
  Receive(SCM_TEAM_MEMBER_ERROR, {.Error = notReady, .ErrorRole = stRole{.RoleName = "bob"}});
  Pass(1);
  start();
  EXPECT_EQ(CountSent(PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLEENTER), 2) << "a mate wasn't ready";
  Receive(SCM_TEAM_ERROR, {.Error = notReady});
  Pass(1);
  start();
  EXPECT_EQ(CountSent(PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLEENTER), 3) << "refused";
}

TEST_F(Payments, OnlyWhatIsTakenIsAnAnswer) {
  using namespace PROTO_EXCHANGE_GOLD;
  const auto purse = [&](std::uint32_t diamonds) { Receive(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = diamonds}); };
  purse(1000);
  const struct {
    std::uint32_t diamonds;
    int sent;
    const char* why;
  } steps[] = {{1000, 1, "nothing has come"}, {1200, 1, "a gift pays nothing"}, {1180, 2, "it is paid"}};
  SendServerExchangeGoldType(1);
  for (const auto& [diamonds, sent, why] : steps) {
    purse(diamonds);
    Pass(0.6f);
    ++gTouches;
    SendServerExchangeGoldType(10);
    EXPECT_EQ(CountSent(CM_EXCHANGE_TYPE), sent) << why;
  }
}

// Pages go on asking for lists, and some servers answer these first.
TEST_F(Payments, WhatAPageAsksMeanwhileIsNoAnswerToAPurchase) {
  using namespace PROTO_MONDAYSHOP;
  const auto buy = [] {
    ++gTouches;
    Send(CM_BUY, {.goodsid = 1, .goodsnum = 1});
  };
  buy();
  Send(CM_LIST);
  Receive(SM_LIST, {});
  buy();
  EXPECT_EQ(CountSent(CM_BUY), 1);
  Receive(SM_BUYNUMCHANGGE, {.Goods = PROTO_MONDAYSHOP::TGoodsInfo{}});
  buy();
  EXPECT_EQ(CountSent(CM_BUY), 2);
}

// A server that still talks, but answers a purchase after 12 seconds or more.
TEST_F(Payments, WhoeverBuysAgainBeforeALateAnswerIsAsked) {
  const auto buy = [] {
    ++gTouches;
    OnSendToServerRICH_MAN_BUY_DICE(7);
  };
  const auto isAsked = [&] {
    Pass(0.5f);
    return IsOpenByName("DialogUILogic") && TextOf(GetUI<DialogUILogic>(), "Description") == Localise("ID_PayAgain");
  };
  const auto sent = [&] { return CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE); };
  buy();
  Pass(12);
  buy();
  EXPECT_TRUE(isAsked());
  SpendGold();
  EXPECT_FALSE(isAsked()) << "he has it now";
  EXPECT_EQ(sent(), 1);
  buy();
  EXPECT_EQ(sent(), 2);
  Pass(55);
  buy();
  EXPECT_TRUE(isAsked());
  Touch(GetUI<DialogUILogic>(), "CancelButton");
  Pass(0.5f);
  EXPECT_EQ(sent(), 2);
  buy();
  Answer();
  EXPECT_EQ(sent(), 3);
  Pass(2);
  buy();
  EXPECT_FALSE(isAsked()) << "the new one may take its time";
  EXPECT_EQ(sent(), 3);
}

namespace {
struct DiceShop : Screen {
  Click mBuy{this, "Buy", [] { OnSendToServerRICH_MAN_BUY_DICE(7); }};
};
const TemplateOf<DiceShop> kDiceShop{"DiceShop"};
}
// He tapped on because nothing happened.
TEST_F(Payments, ATouchThatCrossesALateAnswerBuysNothingMore) {
  AddTemplates("@ DiceShop page\n  Buy button at=0,0\n", "test.ui");
  const auto& shop = Open<DiceShop>();
  Pass(1);
  const struct {
    float answer, touch;   // seconds after the touch before
    int sent;
    const char* why;
  } cases[] = {{2, 2.1f, 1, "it came while his finger was on its way"},
               {2, 2.6f, 2, "he has seen it"},
               {0.3f, 0.6f, 2, "he goes on as quickly as the server"}};
  for (const auto& [answer, touch, sent, why] : cases) {
    const int before = CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE);
    TouchAtOnce(shop, "Buy");
    Pass(answer);
    TakeDice();
    Pass(touch - answer);
    TouchAtOnce(shop, "Buy");
    EXPECT_EQ(CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE) - before, sent) << why;
    SpendGold();
    Pass(2);
  }
}

TEST_F(Payments, WhoGoesOnTouchingBuyOnABadLineBuysNothingElse) {
  AddTemplates("@ GoodsShelf page\n  Other button at=0,0\n@ GoodsWindow screen\n  Buy button at=0,0\n", "test.ui");
  Open<GoodsShelf>();
  const auto touch = [&](float pause = 0.4f) {
    Pass(pause);
    PointerDown(0, {0, 0});
    PointerUp(0, {0, 0});
    return CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE);
  };
  const std::function<void()> ends[] = {[this] { TakeDice(); },
                                        [&] {   // the line was lost, and is back
                                          Receive(SM_READY, {});
                                          Dispatch(SM_DATA_END, "");
                                        }};
  int sent = 0;
  for (const auto& end : ends) {
    Pass(2);
    Open<GoodsWindow>();
    EXPECT_EQ(touch(1), ++sent);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(touch(), sent) << "nothing has come yet";
    end();
    for (int i = 0; i < 4; ++i) EXPECT_EQ(touch(), sent) << "he goes on";
    EXPECT_FALSE(GetUI<GoodsWindow>().IsVisible());
    EXPECT_EQ(touch(0.6f), sent);
    Pass(1.5f);
    EXPECT_TRUE(GetUI<GoodsWindow>().IsVisible()) << "he wants something else";
    EXPECT_EQ(touch(), ++sent);
    SpendGold();
  }
}

TEST_F(Payments, PricesAreExactToTheCent) {
  const std::pair<std::uint32_t, const char*> prices[] = {
      {600, "¥ 6"}, {650, "¥ 6.5"}, {99, "¥ 0.99"}, {64800, "¥ 648"}, {5, "¥ 0.05"}};
  for (const auto& [cents, text] : prices) EXPECT_EQ(PriceText({.Price = cents, .CurrencyName = "¥"}), text);
  EXPECT_EQ(PriceText({.Price = 64800, .CurrencyName = "¥ 1 in place of"}), "¥ 648");
}

TEST_F(Payments, NoNameHidesThePrice) {
  SetLocalText("ID_MonthCard_BuyDiamondTip", "Buy {1} for {0}?");
  AskToPay("[00000000]A\n\ngift", "¥ 648", {});
  Frame();
  Frame();
  EXPECT_EQ(StripMarkup(TextOf(GetUI<PayDialogUI>(), "Description")), "Buy [00000000]A gift for ¥ 648?");
}

// It came up under his finger.
TEST_F(Payments, WhoGoesOnTappingDoesNotPay) {
  int paid = 0;
  AskToPay("A gift", "¥ 648", [&] { ++paid; });
  Frame();
  Frame();
  const glm::vec2 ok = PlaceOnScreen(*GetUIGameObject(*GetUI<PayDialogUI>().GetGameObject(), "OKButton"));
  const auto tap = [&] {
    PointerDown(0, ok);
    Frame();
    PointerUp(0, ok);
    Frame();
  };
  for (int i = 0; i < 8; ++i) {
    tap();
    Pass(0.8f);
  }
  EXPECT_EQ(paid, 0);
  Pass(0.3f);
  tap();
  EXPECT_EQ(paid, 1) << "once he has looked";
}

// The store is the stand-in's; what it sells goes to the captain's client, which isn't this one.
TEST_F(Payments, TheStoreIsPaidOnceForEachOrder) {
  standin::Standin servers(standin::ReadScenario(SCENARIOS "/player.txt"));
  const std::string launcher = std::exchange(gLauncherUrl, servers.LauncherUrl());
  FindLauncher();
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "7"};
  const auto diamonds = [&] {
    std::uint32_t held = 0;
    servers.Act("7", [&](standin::Room& room) { held = std::uint32_t((*room.numbers)["paid: diamonds_6"]); });
    return held;
  };
  const auto failures = [&] { return std::ranges::count(Toasts(), "ID_eError_GMDPShop_Pay"); };
  std::string currency = "ID_Rule_Yuan";
  const auto isLate = [&] { return std::ranges::count(Toasts(), Localise("ID_Pay_GoodsLate")); };
  bool isDelivered = false;
  const auto order = [&](const char* number, int times, const char* says = "OKButton", int sleeps = 0) {
    gClock.seconds += 100;
    Pay(TItemInfo{.ItemID = "diamonds_6", .Price = 600, .CurrencyName = currency, .Type_ID = 6});
    gClock.startUnixMilliseconds += sleeps * 1000;   // as the machine does
    for (int i = 0; i < times; ++i) Receive(SM_ORDER_ID, {.OrderID = number});
    Frame();
    Frame();
    Pass(1.1f);
    if (IsOpenByName("PayDialogUI")) {
      Touch(GetUI<PayDialogUI>(), says);
      Pass(0.5f);
    }
    if (isDelivered) Receive(SM_RECHARGE_SUCCESS, {.ItemID = "diamonds_6", .PayPrice = 600});
    AwaitAnswers();
    Pass(10);
    gClock.startUnixMilliseconds -= sleeps * 1000;
  };
  order("7-8", 1, "CancelButton");
  EXPECT_EQ(diamonds(), 0u) << "he has read the price";
  order("7-1", 2);
  EXPECT_EQ(diamonds(), 1u);
  EXPECT_EQ(isLate(), 1) << "he reads that he needn't pay again";
  isDelivered = true;
  order("7-9", 1, "OKButton", 16);
  EXPECT_EQ(diamonds(), 1u) << "he had given it up";
  servers.Do("store refused");
  order("7-2", 1);
  EXPECT_EQ(diamonds(), 1u);
  EXPECT_EQ(failures(), 1) << "the player reads that nothing was paid";
  servers.Do("store paid");
  currency = "₫";
  order("7-3", 1);
  EXPECT_EQ(diamonds(), 1u) << "the store takes yuan";
  EXPECT_EQ(failures(), 2);
  currency = "ID_Rule_Yuan";
  servers.Do("store lost");
  order("7-4", 1);
  EXPECT_EQ(diamonds(), 2u) << "asked twice, paid once";
  EXPECT_FALSE(IsWarned());
  EXPECT_EQ(isLate(), 1) << "the goods were there first";
  const auto readsThatHeMayHavePaid = [&] { return IsWarned() && (Read(), true); };
  currency = "₫";
  order("7-6", 1);
  EXPECT_TRUE(readsThatHeMayHavePaid()) << "refused, but only when it was asked again";
  currency = "ID_Rule_Yuan";
  servers.Do("store mute");
  order("7-5", 1);
  EXPECT_EQ(diamonds(), 3u);
  EXPECT_TRUE(readsThatHeMayHavePaid());
  EXPECT_EQ(failures(), 2) << "no failure is told where he may have paid";
  ForgetWebRequests();
  gLauncherUrl = launcher;
}

namespace {
struct SilentStore : Payments {
  SilentStore() {
    FindLauncher();
    Enter("7");
  }
  ~SilentStore() override {
    ForgetWebRequests();
    gLauncherUrl = mLauncher;
  }
  void Order() {
    PayInStore("7-1", *Product(6));
    Frame();
    Pass(1.1f);
    Touch(GetUI<PayDialogUI>(), "OKButton");
    Frame();
  }
  bool Enter(const char* role) {   // and reads that he may have paid
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = role};
    TellHeard(SM_DATA_END);
    Pass(0.5f);
    return IsWarned();
  }
  bool Restart(const char* role) {
    EndClient();
    return Enter(role);
  }
  void EndClient() {
    ForgetWebRequests();
    ForgetRoutines();
    EnterStage(StageType_Login);
    ClearAllScreens();
    GamePrefs::LoadGamePrefs();
    EnterStage(StageType_Depot);
  }
  const std::string mLauncher = std::exchange(gLauncherUrl, "http://127.0.0.1:1");
};
}

TEST_F(SilentStore, WhoRestartsBeforeItAnswersReadsThatHeMayHavePaid) {
  Order();
  EXPECT_FALSE(Enter("7")) << "the answer may still come";
  EXPECT_FALSE(MayAskToBuy(Product(30))) << "until then he buys nothing else";
  EXPECT_FALSE(Restart("8")) << "somebody else";
  EXPECT_TRUE(Restart("7"));
  EXPECT_TRUE(Restart("7")) << "he has ended the game without reading it";
  Read();
  EXPECT_FALSE(IsWarned() || Restart("7")) << "once";
}

// It stood at its title meanwhile.
TEST_F(SilentStore, GetsNoOrderThatAFullDiskWouldForget) {
  {
    const FullDisk full;
    Order();
  }
  EXPECT_TRUE(gOpenOrder.expired());
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_Pay_NoRoom")), 1);
  EXPECT_FALSE(Restart("7"));
  Order();
  EXPECT_TRUE(Restart("7")) << "there is room again";
  Read();
}

TEST_F(SilentStore, AnotherWindowWarnsOfAnOrderToo) {
  const std::string file = PersistentFolder() + "unheard_orders.json";
  EXPECT_FALSE(Enter("8"));
  Preferences other;   // is killed while it waits for the store
  other.Open(file);
  other.Set(AtThisLauncher("7") + " 7-1-1", 1L);
  other.Save();
  Order();
  AwaitAnswers();
  Pass(0.5f);
  Read();   // this one's captain has an order, too
  EXPECT_TRUE(Enter("7"));
  Read();
  EXPECT_FALSE(IsWarned() || Restart("7") || Restart("8"));
}

// Two launchers' servers may give their captains the same numbers.
TEST_F(SilentStore, AnOrderIsToldAtTheLauncherThatGotIt) {
  Order();
  EndClient();
  const std::string launcher = std::exchange(gLauncherUrl, "https://play.example");
  EXPECT_FALSE(Enter("7")) << "there he wouldn't know what it is about";
  gLauncherUrl = launcher;
  EXPECT_TRUE(Restart("7"));
  Read();
}

TEST_F(SilentStore, AnOrderKeptByAnEarlierVersionIsToldToo) {
  GamePrefs::SetString("UnheardOrders 9", R"(["9-1-1"])");
  EXPECT_TRUE(Enter("9"));
  Read();
  EXPECT_FALSE(IsWarned() || Restart("9"));
}

TEST_F(Payments, NothingIsSoldForRealMoneyWhereOthersCanChangeTheOrder) {
  const std::string launcher = gLauncherUrl;
  for (const auto& [url, isSafe] : {std::pair("http://192.168.1.2:8000", false), {"https://play.example", true}}) {
    gClock.seconds += 100;
    gLauncherUrl = url;
    EXPECT_EQ(MayAskToBuy(Product(30)), isSafe) << url;
    EXPECT_EQ(MayOrder(), isSafe) << url;
    EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_Pay_Unsafe")), 2) << "he reads why";
  }
  gLauncherUrl = launcher;
}

TEST_F(SilentStore, ABattleThatBeginsMeanwhileForgetsNoOrder) {
  Order();
  EnterStage(StageType_Arena);
  AwaitAnswers();
  EXPECT_FALSE(IsWarned()) << "in the middle of a battle";
  EXPECT_TRUE(Restart("7")) << "he has ended the game there";
  EnterStage(StageType_Arena);
  ClearAllScreens();
  Pass(2);
  EXPECT_FALSE(IsWarned()) << "the next battle has swept it away";
  EnterStage(StageType_Depot);
  Pass(0.5f);
  ASSERT_TRUE(IsWarned());
  GameManager::UIManager().BackUIFrame();
  Touch(GetUI<MustReadDialogUI>(), "OKButton");
  Pass(0.5f);
  EXPECT_TRUE(IsWarned()) << "a touch that was meant for something else";
  Read();
  EXPECT_FALSE(IsWarned() || Restart("7"));
}

TEST_F(Payments, ANumberOfTheMallsPaysForItsOwnGoodsOnly) {
  const auto mallAnswers = [this] {
    static int numbers = 0;
    Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_RECHARGE, {.PayType = 1, .OrderID = Format("mall-{0}", ++numbers)});
    Frame();
    Frame();
    return IsOpenByName("PayDialogUI");
  };
  gClock.seconds += 100;
  BeginOrder(Product(1001));
  gClock.seconds += 20;
  EXPECT_FALSE(MayOrder()) << "the first one's number may still come";
  EXPECT_FALSE(mallAnswers()) << "he has given it up";
  Pay(Product(1003));
  EXPECT_FALSE(mallAnswers()) << "he wants something else by now";
  gClock.seconds += 100;
  EXPECT_TRUE(MayOrder());
  BeginOrder(Product(1002));
  EXPECT_TRUE(mallAnswers());
}

namespace {
struct MoneyShop : Screen {
  void OnBuy() {
    webShopGoodsUnit goods;
    goods.id = 5;
    goods.payType = MallPrice::Money;
    goods.legalTenderTypeData = {MoneyPayvo{.legalTenderLevelCode = "6,1001"}};
    SendWebShopGoodBuy(goods);
  }
  Click mBuy{this, "Buy", &MoneyShop::OnBuy};
};
const TemplateOf<MoneyShop> kMoneyShop{"MoneyShop"};
}
// What the page had lit asks first, and he takes his time.
TEST_F(Payments, WhoDeclinesWhatTheMallSellsMayBuyItAfterAll) {
  AddTemplates("@ MoneyShop page\n  Buy button=primary at=0,0 text=Buy\n", "test.ui");
  Datas<Recharge>().RechargeBuyItems = {Product(1001)};
  Open<MoneyShop>();
  Pass(2);
  for (const char* answer : {"CancelButton", "OKButton"}) {
    gLight.Press();   // lights it
    Pass(1);
    gLight.Press();
    Pass(20);
    Touch(GetUI<DialogUILogic>(), answer);
    Pass(1);
  }
  EXPECT_EQ(CountSent(PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY), 1);
  Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_RECHARGE, {.PayType = 1, .OrderID = "mall-20"});
  Frame();
  Frame();
  EXPECT_TRUE(IsOpenByName("PayDialogUI"));
}

TEST_F(Payments, APaidNumberThatComesAgainPaysForNothingElse) {
  const std::string first = "7-1", second = "7-2";
  const auto isAskedToPay = [this](const std::string& number) {
    Receive(SM_ORDER_ID, {.OrderID = number});
    Frame();
    Frame();
    return IsOpenByName("PayDialogUI");
  };
  Pay(Product(6));
  ASSERT_TRUE(isAskedToPay(first));
  Pass(1.1f);
  Touch(GetUI<PayDialogUI>(), "CancelButton");
  Pass(6);
  Pay(Product(30));
  EXPECT_FALSE(isAskedToPay(first));
  EXPECT_TRUE(isAskedToPay(second)) << "it still waits for its own";
}

TEST_F(Payments, NothingIsOrderedWhileTheStoreIsBusy) {
  auto order = HoldOrder();   // the store hasn't answered
  for (const bool isBusy : {true, false}) {
    Pay(Product(6));
    EXPECT_EQ(Orders(), isBusy ? 0 : 1);
    DropOrder();
    EXPECT_EQ(MayOrder(), !isBusy);
    EXPECT_EQ(MayAskToBuy(Product(68)), !isBusy);
    EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_Pay_Due")), 3) << "he reads why";
    order.reset();
  }
}

// Whatever the lobby's server allows, and however often: one touch pays for one thing.
TEST_F(Payments, OnlyWhatWasTouchedIsPaid) {
  constexpr int kSmall = 106, kLarge = 648;
  const struct {
    int touched, allowed, orders;
    const char* why;
  } answers[] = {{0, kLarge, 0, "nobody has asked"},
                 {kSmall, kLarge, 0, "he has asked for another one"},
                 {kSmall, kSmall, 1, "as it should be"},
                 {0, kSmall, 1, "allowed once more"}};
  for (const auto& [touched, allowed, orders, why] : answers) {
    gClock.seconds += 100;
    if (touched) EXPECT_TRUE(MayAskToBuy(Product(touched)));
    PayAllowed(true, Product(allowed));
    EXPECT_EQ(Orders(), orders) << why;
  }
}

TEST_F(Payments, WhatServersTellOfOffersIsSeen) {
  namespace Boxes = PROTO_GLOBAL_SHOP;
  Receive(SM_ITEM_LIST, {.Items = {TItemInfo{.ItemID = "always", .isFirstBuy = true, .reValidTime = ~0ull, .Index = 1},
                                   TItemInfo{.ItemID = "today", .reValidTime = 60}}});
  Receive(Boxes::SM_SHOP_INIT, {.ShopList = {Boxes::TShopInfo{.StdIndexId = 3}, Boxes::TShopInfo{.StdIndexId = 4}}});
  const auto toasts = [this] { return std::int64_t(Toasts().size()); };
  const struct {
    const char* notice;
    std::function<void()> tell;
    std::function<std::int64_t()> seen;
    std::int64_t before, after;
  } cases[] = {
      {"SM_VALID_TIME",
       [&] { Receive(SM_VALID_TIME, {.item_valid_time = {TValidTime{.ItemID = "today", .reValidTime = 3600}}}); },
       [] { return (GameUtil::DelayTimer(Datas<Recharge>().LimitedGoods[0]->EndTime) + 59) / 60; }, 1, 60},
      {"SM_ITEM_ISFIRSTBUY", [&] { Receive(SM_ITEM_ISFIRSTBUY, {.Index = 1, .isFirstBuy = false}); },
       [] { return std::int64_t(Datas<Recharge>().RechargeBuyItems[0]->isFirstBuy); }, 1, 0},
      {"SM_REMOVE_SHOP", [&] { Receive(Boxes::SM_REMOVE_SHOP, {.StdIndexId = 3}); },
       [] { return std::int64_t(Datas<LotteryShop>().GetLotteryShopList().size()); }, 2, 1},
      {"SM_PRIVILEGE_ERROR",
       [&] { Receive(PROTO_PRIVILEGE::SM_PRIVILEGE_ERROR, {.error = PROTO_ERROR::eError_ShopItem_Lack}); }, toasts, 0,
       1},
      {"SM_DEFEATPUSH_ERROR",
       [&] { Receive(PROTO_DEFEATPUSH::SM_DEFEATPUSH_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward}); },
       toasts, 1, 2}};
  for (const auto& [notice, tell, seen, before, after] : cases) {
    EXPECT_EQ(seen(), before) << notice;
    tell();
    EXPECT_EQ(seen(), after) << notice;
  }
}
