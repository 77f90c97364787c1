// VIP gifts, month cards, funds and cards for good, as a player uses them against the stand-in's.
#include "shop/welfare/WelfareUILogic.h"

#include "core/device/edition.h"
#include "data/global/activities/funds.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/one_key.h"
#include "data/global/shops/welfare_tabs.h"
#include "data/tables/switch_ids.h"
#include "handlers/activities/task_manager.h"
#include "handlers/shops/new_player_gifts.h"
#include "handlers/shops/subscription.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "shop/cards/WelfareCardUILogic.h"
#include "shop/daily/OneKeyUILogic.h"
#include "shop/gold/GoldExchangeUILogic.h"
#include "shop/recharge/RechargeUILogic.h"
#include "shop/vip/VIPUILogic.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdFund.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdNewPlayGift.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/QuickUI.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace WARSHIP;

namespace {
struct Welfare : Lobby, testing::Test {
  Welfare() {
    // The tables outlast a single test, so they are opened only when a row looked for isn't there.
    // Whoever changes a row in a test must therefore put it back.
    if (!FindMetaData<StdItem_Stuff>(2101)) OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Id = "1", .CreateTime = 1700000000, .MilitaryRank = 21};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Kept(PROTO_VIP::SM_VIP_LEVEL) = {.level = 3, .exp = 120};
    room.Tell(PROTO_VIP::SM_VIP_LEVEL);
    standin::Earn(room, ECurrencyType_Diamond, 3680);
    standin::Earn(room, ECurrencyType_SuperDiamond, 240);
    standin::Happen(standin::EachLogin, room);
  }
  static int Held(int currency) { return Datas<Currencies>().GetCurrencyNum(currency); }
  // Goes by the jump's number, as the game does, and lets two frames pass before the screen is
  // handed out. Screen must be the one that the jump leads to, as nothing here compares the two.
  template <class Screen>
  Screen& Jump(int jump) {
    QuickUI::ShowQuickUI(jump);
    Frame();
    Frame();
    return GetUI<Screen>();
  }
  static bool IsEnabled(const UIBase& screen, std::string_view path) {
    return GetUIComponet<Button>(*screen.GetGameObject(), path)->isEnabled;
  }
  standin::LobbyHere server;
  // Refers into server and so has to be declared after it: members are made in the order in which
  // they stand.
  standin::Room& room = server.room;
};
}

TEST_F(Welfare, VipGiftsAreTakenOnceAndOnlyUpToTheOwnLevel) {
  // With the bare placeholder as its text the label holds the number alone, and the comparison
  // needs no wording from the tables.
  SetLocalText("ID_Recharge_PriceSpan", "{0}");
  auto& vip = Jump<VIPUILogic>(QuickUI_VIP);
  EXPECT_EQ(TextOf(vip, "Price"), "480");
  const int before = Held(ECurrencyType_Diamond);
  Touch(vip, "ReceiveButton");
  EXPECT_EQ(Held(ECurrencyType_Diamond), before + 150);
  EXPECT_FALSE(IsEnabled(vip, "ReceiveButton"));
  Touch(vip, "RightButton");
  EXPECT_FALSE(IsEnabled(vip, "ReceiveButton")) << "level 4 isn't reached";
  EXPECT_EQ(TextOf(vip, "Price"), "480") << "what the player lacks stays that of his own level";
}

TEST_F(Welfare, WhoeverIsAskedForMoneyReadsHowMuchAndForWhat) {
  SetLocalText("ID_VIP_Price", "{0}");
  SetLocalText("ID_VIP_Tip_WhetherToBuy", "{0} {1}");
  // Argument 1 doesn't appear: {0} takes the 300 and {2} the gift's name, which gives "300 Tools".
  SetLocalText("ID_StdNewplayinggift_18", "{0} {2}");
  const auto question = [this] {
    Pass(0.5f);
    return TextOf(GetUI<DialogUILogic>(), "Description");
  };
  auto& vip = Jump<VIPUILogic>(QuickUI_VIP);
  Touch(vip, "BuyButton");
  EXPECT_EQ(question(), TextOf(vip, "PackagePrice") + " " + TextOf(vip, "SprVipLevel"));
  GetUI<DialogUILogic>().OnClose();
  Pass(0.5f);
  const StdNewPlayGift gift{.listname = {"Tools"}, .GiftType = 2, .CurrencyType = 1, .CurrencyCount = 300};
  BuyNewGift(gift);
  EXPECT_EQ(question(), "300 Tools");
}

// Two screens are laid over the VIP page, the store and then the mail, and they close in the
// reverse order. The store must keep its black diamond tab under the mail, and the VIP page both
// its turned page and its opened info under the store.
TEST_F(Welfare, AVipLevelAndAPageOfTheStoreStayInViewWhileTheyAreCovered) {
  auto& vip = Jump<VIPUILogic>(QuickUI_VIP);
  Touch(vip, "RightButton");
  const std::string next = TextOf(vip, "SprVipLevel");
  Touch(vip, "BtnVipInfoShow");
  Open<RechargeUILogic>();
  auto& store = GetUI<RechargeUILogic>();
  Pass(0.5f);
  Touch(store, "btnBlackDiamond");
  OpenByName("EmailUILogic");
  Pass(0.5f);
  CloseByName("EmailUILogic");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(store, "BlackScroll"));
  store.Close();
  Pass(0.5f);
  EXPECT_EQ(TextOf(vip, "SprVipLevel"), next);
  EXPECT_TRUE(IsShown(vip, "VIPInfo"));
}

TEST_F(Welfare, WhoFirstComesForBlackDiamondsFindsTheirTab) {
  auto& store = Open<RechargeUILogic>(int(RechargeUILogic::BlackDiamond));
  const auto isLit = [&](const char* tab) { return GetUIComponet<Toggle>(*store.GetGameObject(), tab)->Value(); };
  Pass(0.5f);
  // The first round looks at the tab that the store was opened with, then presses the other; the
  // second expects all three answers turned round. The press that ends the second round is
  // followed by no check.
  for (const bool isBlack : {true, false}) {
    EXPECT_EQ(isLit("btnBlackDiamond"), isBlack);
    EXPECT_EQ(isLit("btnDiamond"), !isBlack);
    EXPECT_EQ(IsShown(store, "BlackScroll"), isBlack);
    Touch(store, "btnDiamond");
  }
}

TEST_F(Welfare, VipGiftsCanBeTakenBeforeTheRulesKnowTheLevel) {
  room.Send(PROTO_VIP::SM_VIP_LEVEL, {.level = 99, .exp = 5});
  auto& vip = Jump<VIPUILogic>(QuickUI_VIP);
  ASSERT_TRUE(vip.IsVisible());
  Touch(vip, "LeftButton");
  EXPECT_TRUE(IsEnabled(vip, "ReceiveButton"));
}

TEST_F(Welfare, EachEditionHasAStoreOfItsOwn) {
  // Sets the edition for the whole program, goes to the store and returns its prices as one
  // string, so two editions compare in one step. The store may still be up from the call before,
  // hence the reload.
  const auto pricesIn = [this](SDKType edition) {
    VeridaSDKTypeDefine::gEdition = edition;
    auto& store = Jump<RechargeUILogic>(QuickUI_ChongZhi);
    store.ReloadDatas();
    return TextsOf(store, "Number");
  };
  const std::string atHome = pricesIn(Normal);
  EXPECT_NE(atHome, "");
  EXPECT_EQ(pricesIn(VeridaTaiwan), "") << "these are sold elsewhere";
  standin::Happen(standin::EachLogin, room);
  EXPECT_EQ(pricesIn(VeridaTaiwan), atHome);
  // The edition is global and would otherwise reach the tests that follow.
  VeridaSDKTypeDefine::gEdition = Normal;
}

// 240 super diamonds don't pay for a card of 250, so the first press leaves them alone. With 120
// more there are 360, and the second press leaves 360 - 250 = 110.
TEST_F(Welfare, AMonthCardTakesSuperDiamondsAndPaysOnceADay) {
  SetLocalText("ID_MonthCard_DiamondLessTip", "Top up?");
  auto& welfare = Jump<WelfareUILogic>(QuiickUI_YueKa);
  EXPECT_EQ(TextOf(welfare, "CardItem1/BuyButton/Price"), "250");
  Touch(welfare, "CardItem1/BuyButton");
  EXPECT_EQ(Held(ECurrencyType_SuperDiamond), 240) << "too few";
  Frame();
  Frame();
  GameManager::UIManager().BackUIFrame();
  Frame();
  Frame();
  standin::Earn(room, ECurrencyType_SuperDiamond, 120);
  Touch(welfare, "CardItem1/BuyButton");
  EXPECT_EQ(Held(ECurrencyType_SuperDiamond), 110);
  EXPECT_EQ(Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Month)->RemainDays, 30u);
  const int before = Held(ECurrencyType_Diamond);
  Touch(welfare, "CardItem1/GetRewardButton");
  EXPECT_GT(Held(ECurrencyType_Diamond), before);
  EXPECT_FALSE(IsEnabled(welfare, "CardItem1/GetRewardButton"));
  standin::Happen(standin::EachMorning, room);
  EXPECT_TRUE(IsEnabled(welfare, "CardItem1/GetRewardButton"));
}

TEST_F(Welfare, ACardThatRunsPaysAlsoBelowTheRankThatItAsksForNow) {
  using namespace PROTO_DIAMOND;
  Datas<Player>().PlayerInfo->MilitaryRank = 12;
  EXPECT_EQ(WelfareCardTabs(), List<int>());
  // A reference, so the room's own list changes and not a copy: the room has to agree with the
  // client that the card runs when the reward is asked for.
  TCard& card = *FindBy(room.Kept(SM_CARD_LIST).Cards, &TCard::Id, ECardId_Week);
  card.Remain = card.CanGet = true;
  room.Send(SM_CARD_UPDATE, {.Card = card});
  auto& page = Jump<WelfareCardUILogic>(QuiickUI_XinShouKa);
  const int before = Held(ECurrencyType_Diamond);
  Touch(page, "BuyButton");
  EXPECT_GT(Held(ECurrencyType_Diamond), before);
}

TEST_F(Welfare, WhoWantsTheLastDaysRewardDoesNotBuyTheNextCardUnread) {
  // 240 + 500 = 740 is enough for a card of 250, so when the purse stays as it is, lack of money
  // isn't the reason.
  standin::Earn(room, ECurrencyType_SuperDiamond, 500);
  // Starts from the card that the client holds and changes the days alone. The dereference makes a
  // copy, so the client's card isn't touched until the message arrives.
  const auto tell = [&](std::uint32_t days) {
    PROTO_DIAMOND::TCard card = *Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Month);
    card.RemainDays = days;
    room.Send(PROTO_DIAMOND::SM_CARD_UPDATE, {.Card = card});
  };
  tell(1);
  auto& welfare = Jump<WelfareUILogic>(QuiickUI_YueKa);
  EXPECT_TRUE(IsShown(welfare, "CardItem1/GetRewardButton"));
  tell(0);
  const int before = Held(ECurrencyType_SuperDiamond);
  // The days have just run out and the button that buys has taken over. A press in that moment
  // must be ignored, while the ordinary Touch after it does buy.
  TouchAtOnce(welfare, "CardItem1/BuyButton");
  EXPECT_EQ(Held(ECurrencyType_SuperDiamond), before);
  Touch(welfare, "CardItem1/BuyButton");
  EXPECT_LT(Held(ECurrencyType_SuperDiamond), before);
}

TEST_F(Welfare, AFundPaysForEachGoalOnce) {
  Datas<Player>().HaveArriveDepotSence = true;
  Send(PROTO_FUNDTASK::CM_FUND_LIST);
  Open<WelfareUILogic>(WelfarePage{FUND, 1});
  Frame();
  Frame();
  auto& welfare = GetUI<WelfareUILogic>();
  EXPECT_EQ(TextOf(welfare, "BuyFundValue"), "680");
  Touch(welfare, "FundPanel/BuyButton");
  // 3680 - 680 = 3000 after the purchase, and the first goal then pays 340, which makes 3340.
  EXPECT_EQ(Held(ECurrencyType_Diamond), 3000);
  EXPECT_FALSE(IsEnabled(welfare, "FundPanel/BuyButton"));
  Touch(GetUIGameObject(CellOf(welfare, "TaskGrid", 0), "OkButton"));
  EXPECT_EQ(Held(ECurrencyType_Diamond), 3340);
  const std::string goals = TextsOf(welfare, "ProgressLabel");
  // TextsOf joins the labels with commas, so nine commas mean ten goals.
  EXPECT_EQ(std::count(goals.begin(), goals.end(), ','), 9) << goals;
}

TEST_F(Welfare, AFundThatIsShownIsNewNoMore) {
  Datas<Player>().HaveArriveDepotSence = true;
  Send(PROTO_FUNDTASK::CM_FUND_LIST);
  Datas<Funds>().FundTaskDic.Clear();   // no reward waits
  ASSERT_GT(FundsOnOffer().size(), 1u);
  Open<WelfareUILogic>(WelfarePage{FUND});
  Pass(0.5f);
  auto& welfare = GetUI<WelfareUILogic>();
  const auto isMarked = [&](int fund) {
    return GetUIGameObject(CellOf(welfare, "ButtonGrid", fund), "RedPoint")->IsActive();
  };
  EXPECT_FALSE(isMarked(0));
  EXPECT_TRUE(isMarked(1));
  // Starts at 1 because the first fund was seen on opening and lost its mark by that. Once the
  // others have been visited too, the tab has no news left.
  for (int fund = 1; fund < int(FundsOnOffer().size()); ++fund) Touch(&CellOf(welfare, "ButtonGrid", fund));
  EXPECT_FALSE(HasWelfareTabNews(FUND));
}

TEST_F(Welfare, WhoseFingerWasOnItsWayToAFundThatEndsDoesNotBuyTheNext) {
  Datas<Player>().HaveArriveDepotSence = true;
  Send(PROTO_FUNDTASK::CM_FUND_LIST);
  Open<WelfareUILogic>(WelfarePage{FUND, 1});
  Frame();
  Frame();
  auto& welfare = GetUI<WelfareUILogic>();
  ASSERT_GT(FundsOnOffer().size(), 1u);
  // The fund ends in the client's data, and the task manager's update makes the page notice. The
  // next fund then stands under the same button.
  Datas<Funds>().GetFundInfo(std::uint32_t(FundsOnOffer()[0]->id))->fundState = PROTO_FUNDTASK::EFundState_Close;
  OnReceiveServerTaskManagerUpdate();
  int asked = 0;
  // Takes the link's place: it counts requests to buy and passes nothing on, so no purchase
  // happens. It refers to a local variable and must be taken out before the test returns.
  const auto serve = std::exchange(
      gLink.send, [&](Command command, const std::string&) { asked += command == PROTO_FUNDTASK::CM_FUND_BUY; });
  for (const int expected : {0, 1}) {
    TouchAtOnce(welfare, "FundPanel/BuyButton");
    EXPECT_EQ(asked, expected);
    Pass(0.6f);
  }
  gLink.send = serve;
}

TEST_F(Welfare, TheFirstPurchaseBringsAShip) {
  auto& welfare = Jump<WelfareUILogic>(QuickUI_FirstRechanrge);
  EXPECT_TRUE(IsShown(welfare, "RechargeButton"));
  room.Kept(PROTO_DIAMOND::SM_FIRST_RECHARGE).status = PROTO_DIAMOND::ERewardStatus_waitReward;
  room.Send(PROTO_DIAMOND::SM_FIRST_RECHARGE_UPDATE, {.status = PROTO_DIAMOND::ERewardStatus_waitReward});
  EXPECT_TRUE(HasWelfareTabNews(FIRSTRECHARGE));
  Touch(welfare, "RechargeButton");
  EXPECT_FALSE(HasWelfareTabNews(FIRSTRECHARGE));
  EXPECT_EQ(WelfareTabs().back(), int(FIRSTRECHARGE)) << "it moves to the end";
  auto& again = Jump<WelfareUILogic>(QuickUI_FirstRechanrge);
  EXPECT_TRUE(IsShown(again, "giftGrid")) << "and leads to the daily packs from then on";
  Open<WelfareUILogic>(WelfarePage{SUBCRIPTION});
  Frame();
  Frame();
  EXPECT_EQ(TextOf(again, "Title"), Localise("ID_FuLi_DingYue_Ship")) << "which has no tab";
}

TEST_F(Welfare, WhoCameTooLateForTheFirstPurchaseStillTakesWhatItBroughtHim) {
  Datas<Player>().PlayerInfo->CreateTime = 2'000'000'000;
  ASSERT_FALSE(HasFirstRechargeOffer());
  room.Kept(PROTO_DIAMOND::SM_FIRST_RECHARGE).status = PROTO_DIAMOND::ERewardStatus_waitReward;
  room.Send(PROTO_DIAMOND::SM_FIRST_RECHARGE_UPDATE, {.status = PROTO_DIAMOND::ERewardStatus_waitReward});
  ASSERT_TRUE(IsFirstRewardWaiting()) << "the lobby's button says so";
  Touch(Jump<WelfareUILogic>(QuickUI_FirstRechanrge), "RechargeButton");
  EXPECT_FALSE(IsFirstRewardWaiting());
}

TEST_F(Welfare, WhereNothingElseIsOfferedTheFirstPurchaseIs) {
  Datas<Player>().PlayerInfo->MilitaryRank = 0;
  // Together with rank 0 and the switch for funds turned off, this empties the list of tabs, and
  // yet the jump has to find its page.
  Datas<Cards>().mFirstRecharge = nullptr;
  Datas<Cards>().ListCard.clear();
  // The row belongs to tables shared by the tests, so the cast away from const is paired with
  // putting the status back at the end.
  auto& funds = const_cast<StdFunctionSwitch&>(*GetMetaData<StdFunctionSwitch>(FunctionSwitch::Funds));
  const int status = std::exchange(funds.status, 0);
  EXPECT_TRUE(WelfareTabs().empty());
  EXPECT_TRUE(IsShown(Jump<WelfareUILogic>(QuickUI_FirstRechanrge), "RechargeButton"));
  funds.status = status;
}

TEST_F(Welfare, WarFundsCostLessTheFirstTimes) {
  auto& funds = Jump<GoldExchangeUILogic>(QuickUI_MuJiJunZi);
  SetLocalText("ID_Shop_free", "Free");
  // The prices add up to 0 + 10 + 16 + 20 = 46, the amount missing from 3680 at the end. Each
  // round reloads first, to show the price that follows from the purchase before.
  for (const char* price : {"Free", "10", "16", "20"}) {
    funds.ReloadDatas();
    EXPECT_EQ(TextOf(funds, "FromPrice"), price);
    Touch(funds, "OneBuyButton");
    Pass(0.5f);
    if (IsOpenByName("DialogUILogic")) Touch(GetUI<DialogUILogic>(), "OKButton");   // it was free until now
    for (int i = 0; i < 60; ++i) Frame();                                           // the card turns
  }
  EXPECT_EQ(Held(ECurrencyType_Diamond), 3680 - 46);
}

TEST_F(Welfare, OnePressTakesAllThatWaits) {
  ASSERT_TRUE(IsOneKeyDue());
  Open<OneKeyUILogic>();
  Frame();
  Frame();
  Touch(GetUI<OneKeyUILogic>(), "OnekeyButton");
  EXPECT_FALSE(IsOneKeyDue()) << "and nothing was asked for that the server refuses";
  // The whole list is compared, order included: money first, then diamonds. A further toast, such
  // as one for a refusal, would break it.
  EXPECT_EQ(Toasts(), (List<std::string>{"ID_Info_GainMoney", "ID_Info_GainDiamond"}));
}

// The platform's store subscribes him; the servers only tell it, and pay.
TEST_F(Welfare, ASubscriberIsPaidOnceADay) {
  using namespace PROTO_SUBSCRIBE;
  constexpr std::uint32_t kPlate = 1201012;
  room.Kept(SM_SUBSCRIBE_STATUS).status = 1;
  room.Kept(SM_SUBSCRIBE_REWARD).list = {stReward{.item = kPlate, .num = 4}};
  Open<WelfareUILogic>(WelfarePage{.tag = SUBCRIPTION});
  Frame();
  Frame();
  auto& page = GetUI<WelfareUILogic>();
  const auto held = [] { return Datas<Storage>().GetStuffCountByStdID(kPlate); };
  const std::uint32_t before = held();
  Touch(page, "DrawButton");
  Frame();
  EXPECT_EQ(held(), before + 4);
  EXPECT_FALSE(IsEnabled(page, "DrawButton"));
  standin::Happen(standin::EachMorning, room);
  SendToServerSubcriptionOpen();
  Frame();
  EXPECT_TRUE(IsEnabled(page, "DrawButton"));
}
