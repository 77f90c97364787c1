// Real money: one order for one press, and the goods when the store was paid.
#include "handlers/shops/payments.h"

#include "core/device/account_secrets.h"
#include "core/device/game_prefs.h"
#include "core/doors/payments.h"
#include "core/doors/screens.h"
#include "core/text/durations.h"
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
#include "handlers/shops/mall.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_DEFEATPUSH.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_PRIVILEGE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "platform/heard.h"
#include "platform/launcher_url.h"
#include "tests/fixtures/full_disk.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/host/standin.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/gamepad/light.h"
using namespace PROTO_RECHARGE;
using namespace PROTO_ROOM_MAIN;

namespace {
// Shared ground for the tests of real-money orders. A press goes through Pay, the lobby answers
// with an order number, PayDialogUI asks the player, and only his OK brings the store in. The
// tests move gClock by hand and then count what was sent, what the toasts said and which dialog is
// open.
struct RealMoney : Lobby, testing::Test {
  RealMoney() { SetLocalText("ID_GiftBagCoolingTime", "Wait a moment"); }
  static Ref<TItemInfo> Product(int type) { return TItemInfo{.ItemID = ToText(type), .Price = 600, .Type_ID = type}; }
  int Orders() const { return CountSent(CM_GET_ORDER_ID); }
  // The text is compared as well as the name, because MustReadDialogUI can carry other messages,
  // and one of those must not count as this warning.
  static bool IsWarned() {   // that he may have paid
    return IsOpenByName("MustReadDialogUI") &&
           TextOf(GetUI<MustReadDialogUI>(), "Description") == Localise("ID_Pay_Unknown");
  }
  // The wait comes first because the dialog ignores a touch that follows too soon after it
  // appears. ABattleThatBeginsMeanwhileForgetsNoOrder relies on the same rule.
  void Read() {
    Pass(1.1f);
    Touch(GetUI<MustReadDialogUI>(), "OKButton");
    Pass(0.5f);
  }
  // Web answers arrive in real time, so this sleeps for a millisecond each round instead of only
  // moving the game's clock. It ends when gOpenOrder expires, or after 3000 rounds without
  // reporting anything, so the caller's own expectations have to notice an answer that never came.
  void AwaitAnswers() {   // of a store
    for (int i = 0; i < 3000 && !gOpenOrder.expired(); ++i) {
      PollWebRequests();
      Frame();
      usleep(1000);
    }
  }
};
}

TEST_F(RealMoney, OnePressIsOneOrder) {
  // Seconds count from the start of the test and orders is the running total after the press. The
  // order sent at 0 blocks the presses at 6, 12 and 40; at 61 the wait is over and a second goes
  // out, and at 130, 69 seconds later, a third.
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
    // Sets the clock outright, so whatever Pass added doesn't shift the times in the table.
    gClock.seconds = began + seconds;
    Pay(Product(type));
    EXPECT_EQ(Orders(), orders) << why;
  }
  EXPECT_GT(std::ranges::count(Toasts(), "Wait a moment"), 0);
  Pass(6);
  // 70 seconds after the third order, so the fourth goes out. The fifth follows at the same clock
  // time, which works only because SM_READY ends the wait for the fourth one's number.
  gClock.seconds = began + 200;
  Pay(Product(30));
  Receive(SM_READY, {});
  Pay(Product(68));
  EXPECT_EQ(Orders(), 5) << "the lobby was connected anew, and nobody sends the first one's number";
}

TEST_F(RealMoney, WhoSaidNoMayChangeHisMind) {
  Pay(Product(6));
  DropOrder();   // its question is open
  Pass(6);
  Pay(Product(6));
  EXPECT_EQ(Orders(), 1) << "nobody knows yet whether that was paid";
  // Without this the second press stays blocked, as the expectation above shows. It lifts the
  // block for this product at once, with no minute to wait.
  LetPayAgain(*Product(6));
  Pay(Product(6));
  EXPECT_EQ(Orders(), 2);
}

TEST_F(RealMoney, PricesAreExactToTheCent) {
  // Prices are whole cents. Needless zeros are dropped, so 650 gives 6.5 and 64800 gives 648, but
  // those that carry value stay, so 5 gives 0.05.
  const std::pair<std::uint32_t, const char*> prices[] = {
      {600, "¥ 6"}, {650, "¥ 6.5"}, {99, "¥ 0.99"}, {64800, "¥ 648"}, {5, "¥ 0.05"}};
  for (const auto& [cents, text] : prices) EXPECT_EQ(PriceText({.Price = cents, .CurrencyName = "¥"}), text);
  // Of the currency's name only the sign before the space is shown; otherwise the text would read
  // like a price of 1.
  EXPECT_EQ(PriceText({.Price = 64800, .CurrencyName = "¥ 1 in place of"}), "¥ 648");
}

TEST_F(RealMoney, NoNameHidesThePrice) {
  SetLocalText("ID_MonthCard_BuyDiamondTip", "Buy {1} for {0}?");
  // The name holds markup and line breaks that could colour or push away the price behind it. The
  // breaks must shrink to one space and the brackets must be shown as plain letters.
  AskToPay("[00000000]A\n\ngift", "¥ 648", {});
  Frame();
  Frame();
  // StripMarkup takes away markup that works, so brackets that survive it prove that the name was
  // put in as text.
  EXPECT_EQ(StripMarkup(TextOf(GetUI<PayDialogUI>(), "Description")), "Buy [00000000]A gift for ¥ 648?");
}

// It came up under his finger.
TEST_F(RealMoney, WhoGoesOnTappingDoesNotPay) {
  int paid = 0;
  AskToPay("A gift", "¥ 648", [&] { ++paid; });
  Frame();
  Frame();
  const glm::vec2 ok = PlaceOnScreen(*GetUIGameObject(*GetUI<PayDialogUI>().GetGameObject(), "OKButton"));
  // Goes through the pointer at a place on the screen, with a frame between down and up, so it
  // passes the same checks as a finger.
  const auto tap = [&] {
    PointerDown(0, ok);
    Frame();
    PointerUp(0, ok);
    Frame();
  };
  // The eight taps stretch over more than six seconds, far longer than the dialog's delay. None of
  // them pays, so the delay must count from the last tap and not from the opening.
  for (int i = 0; i < 8; ++i) {
    tap();
    Pass(0.8f);
  }
  EXPECT_EQ(paid, 0);
  // Together with the 0.8 seconds after the last tap this makes 1.1 seconds of quiet, which is
  // enough for the next tap to count.
  Pass(0.3f);
  tap();
  EXPECT_EQ(paid, 1) << "once he has looked";
}

// The store is the stand-in's; what it sells goes to the captain's client, which isn't this one.
TEST_F(RealMoney, TheStoreIsPaidOnceForEachOrder) {
  standin::Standin servers(standin::ReadScenario(SCENARIOS "/player.txt"));
  // The address has to change before FindLauncher runs, and the old one is kept so that it can be
  // put back at the end.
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
  // Plays one purchase from press to answer. The number arrives as often as times says, says names
  // the button he touches, and sleeps is how many seconds the machine was asleep before the number
  // came.
  const auto order = [&](const char* number, int times, const char* says = "OKButton", int sleeps = 0) {
    // Gets past the wait for an earlier order's number, which would otherwise block this press.
    gClock.seconds += 100;
    Pay(TItemInfo{.ItemID = "diamonds_6", .Price = 600, .CurrencyName = currency, .Type_ID = 6});
    // Only the wall clock moves and gClock.seconds stands still, so a wait measured by the latter
    // alone would miss the sleep.
    gClock.startUnixMilliseconds += sleeps * 1000;   // as the machine does
    for (int i = 0; i < times; ++i) Receive(SM_ORDER_ID, {.OrderID = number});
    Frame();
    Frame();
    Pass(1.1f);
    // A number that comes too late opens no dialog, and then there is nothing to touch.
    if (IsOpenByName("PayDialogUI")) {
      Touch(GetUI<PayDialogUI>(), says);
      Pass(0.5f);
    }
    // The goods come before the store's answer is polled, so no notice of late goods may follow.
    if (isDelivered) Receive(SM_RECHARGE_SUCCESS, {.ItemID = "diamonds_6", .PayPrice = 600});
    AwaitAnswers();
    Pass(10);
    gClock.startUnixMilliseconds -= sleeps * 1000;
  };
  order("7-8", 1, "CancelButton");
  EXPECT_EQ(diamonds(), 0u) << "he has read the price";
  // The number comes twice, yet the store may be paid only once for it.
  order("7-1", 2);
  EXPECT_EQ(diamonds(), 1u);
  EXPECT_EQ(isLate(), 1) << "he reads that he needn't pay again";
  isDelivered = true;
  // Sixteen seconds asleep are too long for the number to be taken up, so the count stays at 1
  // even though the button would be OK.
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
  // The first answer gets lost and the client asks again with the same order. The count rises by
  // one, from 1 to 2, and since the second answer is clear he needs no warning.
  servers.Do("store lost");
  order("7-4", 1);
  EXPECT_EQ(diamonds(), 2u) << "asked twice, paid once";
  EXPECT_FALSE(IsWarned());
  EXPECT_EQ(isLate(), 1) << "the goods were there first";
  // Closes the warning as it reports it, so the next order starts without one and can't pass on an
  // old dialog.
  const auto readsThatHeMayHavePaid = [&] { return IsWarned() && (Read(), true); };
  // The store is still losing first answers here. A refusal on the second asking doesn't prove
  // that the first one took nothing, so he gets the warning and not the toast of failure.
  currency = "₫";
  order("7-6", 1);
  EXPECT_TRUE(readsThatHeMayHavePaid()) << "refused, but only when it was asked again";
  currency = "ID_Rule_Yuan";
  // The store takes the money and never answers: the count reaches 3, but the client can't know
  // it.
  servers.Do("store mute");
  order("7-5", 1);
  EXPECT_EQ(diamonds(), 3u);
  EXPECT_TRUE(readsThatHeMayHavePaid());
  EXPECT_EQ(failures(), 2) << "no failure is told where he may have paid";
  ForgetWebRequests();
  gLauncherUrl = launcher;
}

namespace {
// A client whose store gives no answer, for testing how an order is remembered over restarts. Each
// test places an order, ends or leaves the client in some way and enters again to see whether the
// warning comes, and comes only until it is read.
struct SilentStore : RealMoney {
  SilentStore() {
    FindLauncher();
    Enter("7");
  }
  ~SilentStore() override {
    ForgetWebRequests();
    gLauncherUrl = mLauncher;
  }
  // Hands the number straight to PayInStore, without the lobby. On return the request is usually
  // still open, so a test that needs its outcome calls AwaitAnswers.
  void Order() {
    PayInStore("7-1", *Product(6));
    Frame();
    Pass(1.1f);
    Touch(GetUI<PayDialogUI>(), "OKButton");
    Frame();
  }
  // SM_DATA_END is what sets off the look for unread orders, so PlayerInfo must hold the role
  // before it is told.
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
  // Drops what lives only in memory and loads the preferences again, so whatever is known
  // afterwards must have been saved. Requests and routines go first, so none of them acts on the
  // new session.
  void EndClient() {
    ForgetWebRequests();
    ForgetRoutines();
    EnterStage(StageType_Login);
    ClearAllScreens();
    GamePrefs::LoadGamePrefs();
    EnterStage(StageType_Depot);
  }
  // Members are initialised before the constructor's body runs, so FindLauncher already meets the
  // address where nothing answers, although this stands last.
  const std::string mLauncher = std::exchange(gLauncherUrl, "http://127.0.0.1:1");
};
}

TEST_F(SilentStore, WhoRestartsBeforeItAnswersReadsThatHeMayHavePaid) {
  Order();
  EXPECT_FALSE(Enter("7")) << "the answer may still come";
  EXPECT_FALSE(MayAskToBuy(Product(30))) << "until then he buys nothing else";
  EXPECT_FALSE(Restart("8")) << "somebody else";
  EXPECT_TRUE(Restart("7"));
  // Showing the warning isn't enough to settle the order; it stays kept until he touches OK.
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
  // An order that can't be written down isn't sent, so no request is left open and the restart
  // below has nothing to warn of.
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
  // Written after this client has entered, so its own save in Order must keep this entry instead
  // of replacing the file with what it knew before. The key joins launcher, captain and number.
  other.Set(AtThisLauncher("7") + " 7-1-1", 1L);
  other.Save();
  // Captain 8 is the one playing now, so this order is his and the one in the file belongs to 7.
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
  // Not telling it at the other launcher must not have used it up.
  EXPECT_TRUE(Restart("7"));
  Read();
}

TEST_F(SilentStore, AnOrderKeptByAnEarlierVersionIsToldToo) {
  // The older form is a list of numbers under a key with the captain's Id. It has to be told once
  // and then be gone like the newer ones.
  GamePrefs::SetString("UnheardOrders 9", R"(["9-1-1"])");
  EXPECT_TRUE(Enter("9"));
  Read();
  EXPECT_FALSE(IsWarned() || Restart("9"));
}

TEST_F(RealMoney, NothingIsSoldForRealMoneyWhereOthersCanChangeTheOrder) {
  const std::string launcher = gLauncherUrl;
  for (const auto& [url, isSafe] : {std::pair("http://192.168.1.2:8000", false), {"https://play.example", true}}) {
    gClock.seconds += 100;
    gLauncherUrl = url;
    EXPECT_EQ(MayAskToBuy(Product(30)), isSafe) << url;
    EXPECT_EQ(MayOrder(), isSafe) << url;
    // Both calls refuse in the first round and each leaves a toast. The second round adds none, so
    // the total is 2 both times.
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
  // The warning is open when this battle begins and its screen is cleared away unread. It must
  // stay away during the battle and come back in the depot.
  EnterStage(StageType_Arena);
  ClearAllScreens();
  Pass(2);
  EXPECT_FALSE(IsWarned()) << "the next battle has swept it away";
  EnterStage(StageType_Depot);
  Pass(0.5f);
  ASSERT_TRUE(IsWarned());
  // Going back must not close the warning, and neither may the touch right after it, which comes
  // before the dialog's delay is over.
  GameManager::UIManager().BackUIFrame();
  Touch(GetUI<MustReadDialogUI>(), "OKButton");
  Pass(0.5f);
  EXPECT_TRUE(IsWarned()) << "a touch that was meant for something else";
  Read();
  EXPECT_FALSE(IsWarned() || Restart("7"));
}

TEST_F(RealMoney, ANumberOfTheMallsPaysForItsOwnGoodsOnly) {
  const auto mallAnswers = [this] {
    // Each call needs a fresh number, since one that was used before could be turned down for that
    // reason alone.
    static int numbers = 0;
    Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_RECHARGE, {.PayType = 1, .OrderID = Format("mall-{0}", ++numbers)});
    Frame();
    Frame();
    return IsOpenByName("PayDialogUI");
  };
  gClock.seconds += 100;
  BeginOrder(Product(1001));
  // Twenty seconds lie between two limits: too late for the number to open the dialog, too early
  // for another order to be sent.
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
// A page with one button that buys mall goods for money. The 1001 in the level code matches the
// product that the test puts into RechargeBuyItems.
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
TEST_F(RealMoney, WhoDeclinesWhatTheMallSellsMayBuyItAfterAll) {
  AddTemplates("@ MoneyShop page\n  Buy button=primary at=0,0 text=Buy\n", "test.ui");
  Datas<Recharge>().RechargeBuyItems = {Product(1001)};
  Open<MoneyShop>();
  Pass(2);
  for (const char* answer : {"CancelButton", "OKButton"}) {
    gLight.Press();   // lights it
    gLight.Release();
    Pass(1);
    gLight.Press();
    gLight.Release();
    // Longer than a number is waited for. The dialog still opens at the end, so the time he spends
    // on the question doesn't count against the order.
    Pass(20);
    Touch(GetUI<DialogUILogic>(), answer);
    Pass(1);
  }
  // Declining sends nothing and blocks nothing, so the two rounds make one request.
  EXPECT_EQ(CountSent(PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY), 1);
  Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_RECHARGE, {.PayType = 1, .OrderID = "mall-20"});
  Frame();
  Frame();
  EXPECT_TRUE(IsOpenByName("PayDialogUI"));
}

TEST_F(RealMoney, APaidNumberThatComesAgainPaysForNothingElse) {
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
  // The first number has arrived, so this order needn't wait a minute. If the old number were
  // accepted now, 7-1 would pay for product 30 instead of 6.
  Pay(Product(30));
  EXPECT_FALSE(isAskedToPay(first));
  EXPECT_TRUE(isAskedToPay(second)) << "it still waits for its own";
}

TEST_F(RealMoney, NothingIsOrderedWhileTheStoreIsBusy) {
  // Keeps gOpenOrder alive for as long as the handle lives; the reset after the first round frees
  // the store.
  auto order = HoldOrder();   // the store hasn't answered
  for (const bool isBusy : {true, false}) {
    Pay(Product(6));
    EXPECT_EQ(Orders(), isBusy ? 0 : 1);
    DropOrder();
    EXPECT_EQ(MayOrder(), !isBusy);
    EXPECT_EQ(MayAskToBuy(Product(68)), !isBusy);
    // Pay, MayOrder and MayAskToBuy each leave one toast while the store is busy. The second round
    // must add none, so 3 holds for both.
    EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_Pay_Due")), 3) << "he reads why";
    order.reset();
  }
}

// Whatever the lobby's server allows, and however often: one touch pays for one thing.
TEST_F(RealMoney, OnlyWhatWasTouchedIsPaid) {
  constexpr int kSmall = 106, kLarge = 648;
  // A touched of 0 means no touch, and orders is the running total. Permission counts only for the
  // product touched last and uses that touch up, so the fourth row stays at 1.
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

TEST_F(RealMoney, WhatServersTellOfOffersIsSeen) {
  namespace Boxes = PROTO_GLOBAL_SHOP;
  // The two items end up in different lists: the cases below find the first in RechargeBuyItems
  // and the second in LimitedGoods.
  Receive(SM_ITEM_LIST, {.Items = {TItemInfo{.ItemID = "always", .isFirstBuy = true, .reValidTime = ~0ull, .Index = 1},
                                   TItemInfo{.ItemID = "today", .reValidTime = 60}}});
  Receive(Boxes::SM_SHOP_INIT, {.ShopList = {Boxes::TShopInfo{.StdIndexId = 3}, Boxes::TShopInfo{.StdIndexId = 4}}});
  const auto toasts = [this] { return std::int64_t(Toasts().size()); };
  // Each case checks a value, sends one notice and checks it again, so a change can only come from
  // that notice. Time left is rounded up to minutes: 60 seconds give (60 + 59) / 60 = 1 and 3600
  // give 60. The order matters for the last two, which share one count of toasts.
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
