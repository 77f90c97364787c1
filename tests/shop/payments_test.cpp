// One touch pays for one thing, whatever the servers and the line do meanwhile.
#include "handlers/paid_once.h"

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
#include "handlers/shops/monday_shop.h"
#include "handlers/shops/shops.h"
#include "handlers/social/team_pve.h"
#include "handlers/worldmap/rich_man.h"
#include "handlers/worldmap/war_shop.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_SUPPLIES.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/PopUp.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/gamepad/light.h"
using namespace PROTO_ROOM_MAIN;

namespace {
// Sells the goods named by mGoods. It and the shelf below have their buttons at the same spot, so
// a finger that goes on tapping after the window has closed lands on the shelf's button.
struct GoodsWindow : PopUp {   // closes as he buys, and then the shelf lies there
  void OnBuy() {
    OnSendToServerRICH_MAN_BUY_DICE(mGoods);
    Close();
  }
  Click mBuy{this, "Buy", &GoodsWindow::OnBuy};
  int mGoods = 0;
};
const TemplateOf<GoodsWindow> kGoodsWindow{"GoodsWindow"};
// Its button opens the window again with other goods, number 2 instead of 0. A hasty touch that
// gets through here would put him one tap away from buying what he never chose.
struct GoodsShelf : Screen {
  void OnOther() {
    GetUI<GoodsWindow>().mGoods = 2;
    Open<GoodsWindow>();
  }
  Click mOther{this, "Other", &GoodsShelf::OnOther};
};
const TemplateOf<GoodsShelf> kGoodsShelf{"GoodsShelf"};

// Plays the servers' side of a purchase by sending messages to the client by hand. The constructor
// reports a purse of 999 first, because a payment is recognised by the gold becoming less, and for
// that an earlier amount must be known.
struct Payments : Lobby, testing::Test {
  Payments() { SpendGold(); }
  // Reports one gold less than the last time, which settles a purchase that is waiting. The 0.6
  // seconds afterwards let the short pause run out in which touches are still ignored.
  void SpendGold() {   // whoever pays hears of that, and of what came of it, if the server tells so
    Receive(PROTO_ROLE::SM_GOLD, {.gold = --gold});
    Pass(0.6f);
  }
  // Settles a purchase of dice by its own answer, with no change in the purse and no time passing,
  // so that tests can choose when the next touch comes.
  void TakeDice() { Receive(PROTO_SOCIAL_RICH_MAN::SCM_RICH_MAN_DICE_RECOVER, {}); }
  std::uint32_t gold = 1000;
};
}

// Calls the real handler of each purchase twice, with no answer in between. The second call counts
// as a new touch and still must not be sent.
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
    // Settles this purchase before the next one in the list; an unanswered one would hold that up,
    // too.
    SpendGold();
  }
}

TEST_F(Payments, WhateverCostsSomethingIsAskedForOnce) {
  // Goes by the mark in the table of commands and not by a list kept here, so a command that is
  // marked as paid later on is covered as well. The two bodies differ, which shows that the
  // command counts and not what it asks for.
  for (const CommandEntry* entry : AllCommands())
    if (entry->isPaid) {
      for (const char* body : {"1", "2"}) {
        ++gTouches;
        SendBytes(entry->command, body);
      }
      EXPECT_EQ(CountSent(entry->command), 1) << entry->name;
      SpendGold();
    }
  // The loop above has sent this command once already, and that one is taken off.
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
  // Two calls without a new touch between them both go out, since one touch may need several
  // requests. With the one from the loop that makes three.
  SendToServerRaiseWarFund();
  SendToServerRaiseWarFund();
  EXPECT_EQ(CountSent(PROTO_SUPPLIES::CM_RAISE), 3) << "one touch asked for two";
}

// An unanswered purchase of dice holds up another shop for a while. At once the request is refused
// with a notice; after 5.1 seconds it is sent without a question.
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
// A pop-up whose content is a screen of its own. As the shelf is pushed on top, the pop-up isn't
// the topmost screen when he buys, and still it is the one that has to close.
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
  // Asks for dice and never gets an answer, so the purchase is still open when the connection
  // returns.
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
    // A new connection is ready and all data has been sent again. The purchase can't be answered
    // any more, so the pop-up, which would show what was true before, has to close.
    Receive(SM_READY, {});
    Dispatch(SM_DATA_END, "");
    Pass(0.5f);
    EXPECT_FALSE(IsOpenByName("Counter")) << what;
  }
}

TEST_F(Payments, WhatOthersBuyIsNoAnswerToHim) {
  using namespace PROTO_SALE_SHOP;
  // Each bid is a touch of its own, so it is held back for the sake of an open purchase and not as
  // part of the same touch.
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
  // The counts run through all steps. The last bid of a step stays open, so the first bid of the
  // next is held back, and the second goes out if the news has settled the open one. "Refused"
  // raises the count from 1 to 2 and "paid" from 2 to 3; the new connection leaves it at 3 until
  // all data has come.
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
  // Tries to set sail and waits a second, so that a refusal and the next try don't fall together.
  const auto start = [this] {
    ++gTouches;
    SendToServerSocialTeamPVEBattleEnter(1);
    Pass(1);
  };
  const auto notReady = PROTO_ERROR::eError_Team_Somebody_NotReady;
  start();
  start();
  EXPECT_EQ(CountSent(PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLEENTER), 1) << "the server is slow";
  // The refusal names a mate and comes as a message of the shared team module, not of the one that
  // was asked. It must free the button all the same, as must the plain error further down.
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
  // Tells the client how many diamonds he has; the difference from the amount before is what
  // counts.
  const auto purse = [&](std::uint32_t diamonds) { Receive(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = diamonds}); };
  purse(1000);
  const struct {
    std::uint32_t diamonds;
    int sent;
    // Each amount is compared with the last one and not with the first: 1180 is more than the 1000
    // he began with, but 20 less than 1200, and so it is a payment.
    const char* why;
  } steps[] = {{1000, 1, "nothing has come"}, {1200, 1, "a gift pays nothing"}, {1180, 2, "it is paid"}};
  // Goes out at once and stays open. The tries below ask for another number and are held back
  // nevertheless.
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
  // A list is asked for and answered while the purchase is open. The answer comes from the same
  // module, so the module alone can't tell which request it belongs to.
  Send(CM_LIST);
  Receive(SM_LIST, {});
  buy();
  EXPECT_EQ(CountSent(CM_BUY), 1);
  // This message is the purchase's own answer, and the next touch may buy again.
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
  // Half a second passes before the look, for the dialog to open or close. The text is compared,
  // too, as other questions use the same dialog.
  const auto isAsked = [&] {
    Pass(0.5f);
    return IsOpenByName("DialogUILogic") && TextOf(GetUI<DialogUILogic>(), "Description") == Localise("ID_PayAgain");
  };
  const auto sent = [&] { return CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE); };
  buy();
  Pass(12);
  buy();
  EXPECT_TRUE(isAsked());
  // The late answer arrives while the question is still open. The question must go by itself, or a
  // yes to it would buy a second time.
  SpendGold();
  EXPECT_FALSE(isAsked()) << "he has it now";
  EXPECT_EQ(sent(), 1);
  buy();
  EXPECT_EQ(sent(), 2);
  // However long the silence lasts, here 55 seconds, an open purchase doesn't lapse into being
  // allowed again without a question.
  Pass(55);
  buy();
  EXPECT_TRUE(isAsked());
  Touch(GetUI<DialogUILogic>(), "CancelButton");
  Pass(0.5f);
  // Saying no sends nothing and leaves the old purchase open, which is why the next touch leads to
  // the question again.
  EXPECT_EQ(sent(), 2);
  buy();
  Answer();
  EXPECT_EQ(sent(), 3);
  Pass(2);
  // Saying yes has started a new wait. Two seconds into it a touch is simply ignored, with neither
  // a question nor a request.
  buy();
  EXPECT_FALSE(isAsked()) << "the new one may take its time";
  EXPECT_EQ(sent(), 3);
}

namespace {
// A single button that always asks for the same dice, so that what differs between the cases is
// the time alone.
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
  // Touches at once, lets the answer come, and touches again. In the first case 0.1 seconds lie
  // between answer and touch, in the second 0.6. In the third it is 0.3, which is enough here
  // because the answer itself took just 0.3.
  for (const auto& [answer, touch, sent, why] : cases) {
    const int before = CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE);
    TouchAtOnce(shop, "Buy");
    Pass(answer);
    TakeDice();
    Pass(touch - answer);
    TouchAtOnce(shop, "Buy");
    EXPECT_EQ(CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE) - before, sent) << why;
    // Settles a second purchase if there was one, and the pause keeps one case from reaching into
    // the next.
    SpendGold();
    Pass(2);
  }

  // The same with a gamepad and a question in between: a purchase that began with his yes is
  // protected in the same way, so the touch 0.1 seconds after the answer adds nothing to the one
  // that was sent.
  const int before = CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE);
  for (int i = 0; i < 2; ++i) {   // the first press only brings the light, and then he is asked
    gLight.Press();
    gLight.Release();
    Pass(1);
  }
  Answer();
  Pass(1.5f);
  TakeDice();
  Pass(0.1f);
  TouchAtOnce(shop, "Buy");
  EXPECT_EQ(CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE) - before, 1);
}

// He taps the same spot every 0.4 seconds. The first tap buys and closes the window; all that
// follow land on the shelf and must do nothing, before the answer and after it, until he pauses.
TEST_F(Payments, WhoGoesOnTouchingBuyOnABadLineBuysNothingElse) {
  AddTemplates("@ GoodsShelf page\n  Other button at=0,0\n@ GoodsWindow screen\n  Buy button at=0,0\n", "test.ui");
  Open<GoodsShelf>();
  // Waits, taps the spot where both buttons lie, and returns how many purchases have been sent so
  // far.
  const auto touch = [&](float pause = 0.4f) {
    Pass(pause);
    PointerDown(0, {0, 0});
    PointerUp(0, {0, 0});
    return CountSent(PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_BUY_DICE);
  };
  // A purchase can end by its answer or by a new connection, and going on tapping must be harmless
  // after either.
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
    // The answer alone doesn't free the button: as long as the taps keep coming 0.4 seconds apart,
    // the shelf's button stays dead and the window closed.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(touch(), sent) << "he goes on";
    EXPECT_FALSE(GetUI<GoodsWindow>().IsVisible());
    // After a pause of 0.6 seconds the tap counts again. It opens the window and buys nothing, so
    // the count stays; the purchase comes with the next tap, once the window is in view.
    EXPECT_EQ(touch(0.6f), sent);
    Pass(1.5f);
    EXPECT_TRUE(GetUI<GoodsWindow>().IsVisible()) << "he wants something else";
    EXPECT_EQ(touch(), ++sent);
    // Settles the last purchase, so that the second way of ending starts with nothing open.
    SpendGold();
  }
}
