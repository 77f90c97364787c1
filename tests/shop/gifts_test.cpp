// All gifts in one place, as a player buys them from the stand-in's servers.
#include "data/global/shops/gifts.h"
#include "core/doors/payments.h"
#include "core/game_manager.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/server_time.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/shops/chain_packs.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/tables/queries.h"
#include "engine/device/web_requests.h"
#include "engine/scene/clock.h"
#include "handlers/activities/task_manager.h"
#include "handlers/shops/limited_gifts.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/WARSHIP.h"
#include "shop/daily/DailyRechargeUILogic.h"
#include "shop/gifts/LimitedTimeGiftUILogic.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "shop/recharge/RechargeAdUILogic.h"
#include "tables/StdChainPack.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMysteryReward.h"
#include "tables/StdNewPlayGift.h"
#include "tables/Std_ALLGift_Classify.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/framework/ui_manager.h"
using namespace WARSHIP;

namespace {
// Sets up player "1", of rank 21, in a room with its own servers, and runs the first login and the
// daily one before the test's body. Tests change what the room keeps or what the clock says, touch
// the gifts, and let Pay play the store. The server must be declared before room, which is a
// reference into it.
struct AllGifts : Lobby, testing::Test {
  AllGifts() {
    if (!FindMetaData<StdItem_Stuff>(2101)) OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Id = "1", .CreateTime = 1700000000, .MilitaryRank = 21};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    // The client's clock is taken from the room, so that end times counted from room.time() lie as
    // far ahead for the client as they do for the servers.
    SetServerTime(room.time());
    standin::Happen(standin::FirstLogin, room);
    standin::Happen(standin::EachLogin, room);
  }
  ~AllGifts() override { ForgetWebRequests(); }   // the client pays, too
  // Lets two frames pass between opening and handing the screen out, so that callers read labels
  // and touch cells of a screen that has been running. The path may name a kind alone, or a kind
  // and the number of a pack or shelf to be led to.
  NewAllWelfareUILogic& OpenAt(const GiftPath& path) {
    Open<NewAllWelfareUILogic>(path);
    Frame();
    Frame();
    return GetUI<NewAllWelfareUILogic>();
  }
  // Pays the store's last order, or makes one first if there is none. The amount is the price with
  // two zeros behind it: 18 becomes item "gift_18" and amount 1800. The outer braces are added
  // afterwards, because Format reads braces as places to fill.
  void Pay(int yuan) {   // as the store does; there is no order yet if the client had to cool down
    const std::string last = room.State<standin::Store>().lastOrder;
    const std::string order = Format(R"("orderId": "{0}", "roleId": "{1}", "itemId": "gift_{2}", "amount": {2}00)",
                                     last.empty() ? standin::NewOrder(room) : last, room.role, yuan);
    standin::TakePayment(room, "{" + order + "}");
  }
  static int Held(int currency) { return Datas<Currencies>().GetCurrencyNum(currency); }
  static bool IsEnabled(const UIBase& screen, std::string_view path) {
    return GetUIComponet<Button>(*screen.GetGameObject(), path)->isEnabled;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

// Touches the second link before the first: it can be looked at, but not bought. After the payment
// nobody touches a cell, so an enabled button means that the screen itself has gone on to the next
// link.
TEST_F(AllGifts, ALinkOfAChainOpensTheNext) {
  auto& gifts = OpenAt({GiftKind::ChainPacks});
  Touch(&CellOf(gifts, "MultipleChain", 1));
  EXPECT_FALSE(IsEnabled(gifts, "BuyButton")) << "the first comes first";
  Touch(&CellOf(gifts, "MultipleChain", 0));
  Touch(gifts, "BuyButton");
  Pay(1);
  EXPECT_EQ(Held(ECurrencyType_Gold), 20000);
  EXPECT_TRUE(IsEnabled(gifts, "BuyButton")) << "the next one is open, and in view";
  EXPECT_EQ(TextsOf(gifts, "Count"), "120, 2, 5");
}

// The path leads to one pack, and a touch then chooses another. Reopening the covered page must
// not follow the old path again.
TEST_F(AllGifts, WhoWasLedToAPackAndTurnedToAnotherStaysThereWhileTheGiftsAreCovered) {
  auto& gifts = OpenAt({GiftKind::ChainPacks, 21});
  const std::string first = TextOf(gifts, "TitleLabel");
  Touch(&CellOf(gifts, "ShelfGrid", 0));
  const std::string chosen = TextOf(gifts, "TitleLabel");
  // Without this, a touch that changed nothing would let the last check pass.
  EXPECT_NE(chosen, first);
  OpenByName("EmailUILogic");
  Pass(0.5f);
  CloseByName("EmailUILogic");
  Pass(0.5f);
  EXPECT_EQ(TextOf(gifts, "TitleLabel"), chosen);
}

// Moves a single pack of a chain to index 99 and expects the chain to stay in the list. The
// lengths of the joined names are compared, not the names, since the chain may well stand in
// another place afterwards.
TEST_F(AllGifts, AChainStandsWhereTheRulesListAnyOfItsPacks) {
  const auto packs = [this] { return TextsOf(OpenAt({GiftKind::ChainPacks}), "PackageName"); };
  const std::string chain = packs();
  // This writes into the loaded table itself, which outlives the test; the old index has to be put
  // back at the end, or later tests would see the changed order.
  auto& listed = const_cast<StdChainPack&>(*GetMetaData<StdChainPack>(1));
  const int first = std::exchange(listed.index, 99);
  EXPECT_EQ(packs().size(), chain.size()) << "the listed pack is its last one";
  listed.index = first;
}

// Two of the three rows share SecondaryType 1. They must give one shelf, which stands where type 1
// belongs, before type 2, but is called "New" like the later row, not "Old".
TEST_F(AllGifts, AShelfOfChainsStandsOnceUnderItsLastName) {
  constexpr int kAlways = -1, kType = 777;
  SetMetaData(
      Std_ALLGift_Classify{.id = 7771, .Name = "Old", .PrimaryType = kType, .SecondaryType = 1, .BeginShow = kAlways});
  SetMetaData(
      Std_ALLGift_Classify{.id = 7772, .Name = "Next", .PrimaryType = kType, .SecondaryType = 2, .BeginShow = kAlways});
  SetMetaData(
      Std_ALLGift_Classify{.id = 7773, .Name = "New", .PrimaryType = kType, .SecondaryType = 1, .BeginShow = kAlways});
  std::string names;
  for (const auto& shelf : ChainShelves(kType)) names += shelf->Name + " ";
  EXPECT_EQ(names, "New Next ");
}

// A pack with places to fill must not be sold before they are filled, and what was chosen belongs
// to the player who chose it. The toast's text is set first, so that it can be recognised and
// counted.
TEST_F(AllGifts, APackIsSoldOnceAllItsPlacesAreFilled) {
  SetLocalText("ID_StdFeelPack_tishimiaoshu", "Fill it first");
  auto& gifts = OpenAt({GiftKind::ChainPacks, 21});
  Touch(gifts, "BuyButton");
  EXPECT_EQ(Toasts().back(), "Fill it first");
  // Fills places 1 to 5, with the second reward in each. Place 0 is left alone, as it offers no
  // choice.
  for (int place = 1; place < 6; ++place) {
    Touch(&CellOf(gifts, "OptionalGift", place));
    Touch(GetUIGameObject(CellOf(gifts, "RewardGrid", 1), "Choose"));
  }
  // Puts another player's id in place for one touch. The choices made above must not count for
  // him, so the toast comes a second time: once from the empty pack, once from here. The first id
  // returns before the real purchase.
  const auto role = std::exchange(Datas<Player>().PlayerInfo->Id, "another");
  Touch(gifts, "BuyButton");
  EXPECT_EQ(std::ranges::count(Toasts(), "Fill it first"), 2) << "whoever plays here, too, chooses himself";
  Datas<Player>().PlayerInfo->Id = role;
  Touch(gifts, "BuyButton");
  Pay(30);
  EXPECT_EQ(Held(ECurrencyType_Diamond), 300) << "the only thing that the first place offers";
}

// Checks two ways out of the list. The bought gift takes its name from the screen, and a day later
// the remaining ones have run out as well.
TEST_F(AllGifts, ALimitedGiftGoesOnceItIsBoughtOrOver) {
  auto& gifts = OpenAt({GiftKind::LimitTimeGifts});
  const auto names = [&] { return TextsOf(gifts, "Name"); };
  const std::string before = names();
  Touch(gifts, "Buy");
  Pay(18);
  EXPECT_LT(names().size(), before.size());
  SetServerTime(room.time() + 24 * 3600);
  // The clock jumps in one step, but the lists are cleaned up as frames go by, so some have to run
  // before the data is read.
  for (int i = 0; i < 90; ++i) Frame();
  EXPECT_EQ(Datas<LimitTimeGifts>().GiftInfo.size(), 0u);
}

TEST_F(AllGifts, AGiftThatEndsLosesItsTagAlsoWhileAnotherIsInView) {
  using PROTO_MYSTERY_GIFT::TGiftInfo;
  const auto now = std::uint32_t(room.time());
  // The first gift ends after 60 seconds and the second after 600. At now + 61 the first is over,
  // while the second, which is in view, still has 539 seconds left.
  room.Kept(PROTO_MYSTERY_GIFT::SCM_MYSTERY_GIFT_LIST).GiftInfo = {TGiftInfo{.GiftID = 1, .EndTime = now + 60},
                                                                   TGiftInfo{.GiftID = 2, .EndTime = now + 600}};
  auto& gifts = OpenAt({GiftKind::LimitTimeGifts});
  // Looks at the second gift, so the end of the first can't be noticed by the part of the screen
  // that shows a gift in full.
  Touch(&CellOf(gifts, "Tags/Grid", 1));
  const std::string before = TextsOf(gifts, "Name");
  SetServerTime(now + 61);
  Lobby::Pass(2);
  EXPECT_LT(TextsOf(gifts, "Name").size(), before.size());
}

// When the gift in view ends, the next one moves under the finger. A touch right after that change
// must not buy it, and one 0.6 seconds later must.
TEST_F(AllGifts, WhoseFingerWasOnItsWayToAGiftThatEndsDoesNotBuyTheNext) {
  using namespace PROTO_MYSTERY_GIFT;
  // A row with a MoneyAmount above 0 is paid for in the game's own currency, and any other with
  // real money. The coin gift stands second, because a purchase of it sends CSM_MYSTERY_GIFT_BUY
  // at once and so can be counted.
  const auto forCoins = FirstRow<StdMysteryReward>([](const StdMysteryReward& row) { return row.MoneyAmount > 0; }),
             forMoney = FirstRow<StdMysteryReward>([](const StdMysteryReward& row) { return row.MoneyAmount <= 0; });
  const auto now = std::uint32_t(room.time());
  // A reference into what the room keeps: erasing from it below changes the list that Tell then
  // sends to the client.
  auto& offers = room.Kept(SCM_MYSTERY_GIFT_LIST).GiftInfo;
  offers = {TGiftInfo{.GiftID = std::uint32_t(forMoney->ID), .EndTime = now + 60},
            TGiftInfo{.GiftID = std::uint32_t(forCoins->ID), .EndTime = now + 600}};
  auto& gifts = OpenAt({GiftKind::LimitTimeGifts});
  offers.erase(offers.begin());
  room.Tell(SCM_MYSTERY_GIFT_LIST);
  // Purchases are counted and not passed on, so no answer from the servers can change the list
  // between the two touches.
  int asked = 0;
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { asked += command == CSM_MYSTERY_GIFT_BUY; });
  for (const int expected : {0, 1}) {
    TouchAtOnce(gifts, "Buy");
    EXPECT_EQ(asked, expected);
    Lobby::Pass(0.6f);
  }
  // The replacement refers to the local counter, so it must be gone before the test returns.
  gLink.send = serve;
}

// An order for real money that hangs must not hold up a gift that is paid for in the game's
// currency. The second call comes at once and has to end in a toast, with the price taken a single
// time.
TEST_F(AllGifts, AGiftForDiamondsIsSoldWhileTheStoreIsBusy) {
  const auto gift = FirstRow<StdMysteryReward>([](const StdMysteryReward& row) { return row.MoneyAmount > 0; });
  room.Kept(PROTO_MYSTERY_GIFT::SCM_MYSTERY_GIFT_LIST)
      .GiftInfo.push_back(
          PROTO_MYSTERY_GIFT::TGiftInfo{.GiftID = std::uint32_t(gift->ID), .EndTime = std::uint32_t(room.time()) + 60});
  // Exactly 1000 are given in the currency that the gift asks for, so what is held after the
  // purchase is 1000 less its price.
  standin::Earn(room, std::uint32_t(gift->MoneyType), 1000);
  const auto order = HoldOrder();   // for real money, and without an answer
  BuyLimitedGift(gift->ID);
  EXPECT_EQ(Held(gift->MoneyType), 1000 - gift->MoneyAmount);
  SetLocalText("ID_MysteryRechargeSpace", "Too fast");
  BuyLimitedGift(gift->ID);
  EXPECT_EQ(Toasts().back(), "Too fast");
  EXPECT_EQ(Held(gift->MoneyType), 1000 - gift->MoneyAmount) << "a second touch isn't meant for a second gift";
}

// Buys the first pack for 1 yuan, which also fills the first chest, and then opens that chest.
TEST_F(AllGifts, ADailyPackCountsForItsChest) {
  auto& gifts = OpenAt({GiftKind::DailyRecharge});
  Touch(GetUIGameObject(CellOf(gifts, "giftGrid", 0), "BuyButton"));
  Pay(1);
  EXPECT_FALSE(GetUIComponet<Button>(CellOf(gifts, "giftGrid", 0), "BuyButton")->isEnabled);
  // Read after the payment, so that gold from the pack itself isn't taken for the chest's 20000.
  const int before = Held(ECurrencyType_Gold);
  Touch(&CellOf(gifts, "BoxGrid", 0));
  EXPECT_EQ(Held(ECurrencyType_Gold), before + 20000);
  // News may remain for other reasons, but not together with a reward that could still be taken.
  EXPECT_FALSE(HasDailyRechargeNews() && Datas<DailyRecharge>().IsCanReceiveDailyRechargeReward());
}

TEST_F(AllGifts, ADayRewardThatWasTakenCallsNobodyToItsTab) {
  Datas<Player>().HaveArriveDepotSence = true;
  auto& gifts = OpenAt({GiftKind::DailyRecharge});
  // Counts the tabs whose red point is lit. A hidden tab is passed over before its red point is
  // looked up, as its state means nothing to the player.
  const auto calls = [&] {
    int lit = 0;
    for (const auto& tab : GetUIGameObject(*gifts.GetGameObject(), "TypeGrid")->Children())
      lit += tab->IsActive() && GetUIGameObject(*tab, "RedPoint")->IsActive();
    return lit;
  };
  // The lights get three seconds to settle before they are counted, or a late one could hide the
  // one that goes out.
  Pass(3);
  const int before = calls();
  Touch(gifts, "TaskReward/RewardButton");
  // Exactly one light goes out: the reward's own tab, and no other along with it.
  EXPECT_EQ(calls(), before - 1);
}

TEST_F(AllGifts, TheBackKeyClosesTheDailyPacksAsAWhole) {
  OpenAt({GiftKind::DailyRecharge});   // the last screen of all never closes
  Open<DailyRechargeUILogic>();
  Frame();
  Frame();
  // A single press has to be enough, with no inner page that takes the key for itself and leaves
  // the dialog open.
  GameManager::UIManager().BackUI();
  Frame();
  Frame();
  EXPECT_FALSE(GetUI<DailyRechargeUILogic>().IsVisible());
}

// Goes through six cases: three kinds of gifts, each closed by the back key and by the button. The
// kind is chosen through the path, so the screen starts deep inside and not on its first page.
TEST_F(AllGifts, TheBackKeyAndTheButtonCloseThemWhateverTheyShow) {
  Open<DailyRechargeUILogic>();   // the last screen of all never closes
  for (const GiftKind kind : {GiftKind::NewPlayerGifts, GiftKind::MonthCards, GiftKind::LimitTimeGifts})
    for (const bool byKey : {true, false}) {
      auto& gifts = OpenAt({kind});
      // A screen that never opened would also be invisible at the end, so this comes first.
      ASSERT_TRUE(gifts.IsVisible());
      byKey ? GameManager::UIManager().BackUI() : gifts.OnClose();
      Pass(0.5f);
      EXPECT_FALSE(gifts.IsVisible()) << int(kind);
    }
}

// Walks over the moment at which the offer stops being new. At kDate + kDay, which is 2051308800,
// it is no longer new; 60 seconds earlier it is. The clock may go backwards here because being new
// is worked out from the current time, not remembered.
TEST_F(AllGifts, WhatNewcomersCanBuyAtOnceIsNewUntilADayAfterItsDate) {
  constexpr std::int64_t kDate = 2051222400, kDay = 24 * 3600;   // Mark, in the rules
  EXPECT_FALSE(IsStraightUpWelfareOpen()) << "not on his first day";
  // The offer isn't open after the logins of the fixture; it takes a new morning to open it.
  standin::Happen(standin::EachMorning, room);
  SetServerTime(kDate + kDay);
  ASSERT_TRUE(IsStraightUpWelfareOpen());
  EXPECT_FALSE(IsNew(StraightUpGifts()[0]));
  // Opened at a time when no offer is new, the pop-up must close by itself within two frames and
  // not stay as an empty window.
  Open<LimitedTimeGiftUILogic>(LimitTimeGifts::kWelfareOffer);
  Frame();
  Frame();
  EXPECT_FALSE(GetUI<LimitedTimeGiftUILogic>().IsVisible()) << "it waited too long, and has nothing to show";
  SetServerTime(kDate + kDay - 60);
  EXPECT_TRUE(IsNew(StraightUpGifts()[0]));
  Open<LimitedTimeGiftUILogic>(LimitTimeGifts::kWelfareOffer);
  Frame();
  Frame();
  auto& popUp = GetUI<LimitedTimeGiftUILogic>();
  EXPECT_NE(TextOf(popUp, "lbl_DescName"), "");
  EXPECT_TRUE(IsEnabled(popUp, "go_Buy"));
  // Showing the pop-up is what sets this; nothing has been touched in it yet.
  EXPECT_TRUE(Datas<Gifts>().mHasSeenStraightUp) << "its red point goes once it was seen";
  Touch(popUp, "CloseButton");
  Frame();
  Frame();
  EXPECT_FALSE(popUp.IsVisible());
}

// Reads each gift's text in two languages and looks for the price of the gift with the next GiftID
// in it, so that a changed price or translation is noticed.
TEST_F(AllGifts, AGiftForNewcomersNamesThePriceOfTheNextOne) {
  for (const int language : {Language_English, Language_SimpleChinese}) {
    ASSERT_TRUE(StringMessageLoc::ChooseLanguage(language));
    // Counts the gifts that really have a successor. Were there none, the loop would check nothing
    // and still pass, which the check after it prevents.
    int followed = 0;
    for (const auto& gift : EveryRow<StdNewPlayGift>()) {
      const auto next = FindMetaData<StdNewPlayGift>(gift->GiftID + 1);
      if (!next) continue;   // the last of its group
      const auto product = ProductOf(*next);
      // A product's price is kept in hundredths, so 3000 is looked for as "30". A gift without a
      // product costs CurrencyCount, which is taken as it stands.
      const std::string price = std::to_string(product ? product->Price / 100 : next->CurrencyCount);
      EXPECT_NE(ToText(gift->EmphasisName).find(price), std::string::npos) << ToText(gift->EmphasisName);
      ++followed;
    }
    EXPECT_GT(followed, 0);
  }
}

// When the first group closes, the second moves up to its place. The page must follow the gift he
// chose, and not the position at which he chose it.
TEST_F(AllGifts, AWelfarePackStaysChosenWhenOneBeforeItEnds) {
  standin::Happen(standin::EachMorning, room);
  const auto gifts = StraightUpGifts();
  ASSERT_GT(gifts.size(), 1u);
  auto& page = OpenAt({GiftKind::StraightUpWelfare});
  Touch(&CellOf(page, "listGrdPage", 1));
  const std::string name = TextOf(page, "lbl_DescName"), prizes = TextsOf(page, "lblNumber");
  // A copy, so that the client's own data still says the group is open until the message below
  // arrives.
  auto ended = *Datas<Gifts>().GiftGroupMap[std::uint32_t(gifts[0]->Group)];
  ended.IsOpen = false;
  Receive(PROTO_NEW_PLAYER_GIFT::SM_UPDATE_GIFTGROUP, {.GiftGroupINFO = ended});
  EXPECT_EQ(TextOf(page, "lbl_DescName"), name);
  EXPECT_EQ(TextsOf(page, "lblNumber"), prizes);
}

// Builds two activities of two links each, all of them for sale. In 7001 the first link, 70011,
// leads to 70012, so the screen goes on and opens on "Link 2". In 7002 the first link has a
// next_packid of 0, so there is nothing to go on to, and it opens on "Link 1".
TEST_F(AllGifts, AChainOpensOnTheFirstLinkWhoseNextIsLocked) {
  constexpr int kLinked = 7001, kLoose = 7002;   // activities
  for (const int activity : {kLinked, kLoose})
    for (const int place : {1, 2}) {
      const int id = activity * 10 + place;
      const bool leadsOn = activity == kLinked && place == 1;
      SetMetaData(StdChainPack{.id = id,
                               .activityid = activity,
                               .type = int(ChainPackKind::Chain),
                               .index = place,
                               .next_packid = leadsOn ? id + 1 : 0,
                               .text1 = Format("Link {0}", place)});
      // Written straight into the player's data, as the servers know nothing of these made-up
      // packs.
      Datas<Gifts>().ChainPackDic[std::uint32_t(id)] =
          PROTO_CHAIN_PACK::TPack{.StdID = std::uint32_t(id), .IsCanBuy = true};
    }
  for (const auto& [activity, text] : {std::pair(kLinked, "Link 2"), {kLoose, "Link 1"}}) {
    OpenByName("ChainPackageUILogic", activity);
    Pass(0.5f);
    EXPECT_EQ(TextOf(*UIByName("ChainPackageUILogic"), "NowCostDesc1"), text);
    GameManager::UIManager().BackUI();
    Pass(0.5f);
  }
}

// Whatever he looks at by the time the server answers: one order, and for what he asked for.
TEST_F(AllGifts, PacksForMoneyAreAskedForWheneverTheyAreShown) {
  standin::Happen(standin::EachMorning, room);
  // The second round shows that the request belongs to a visit and isn't made once for all.
  for (int i = 0; i < 2; ++i) {
    ForgetSent();
    int asked = 0;
    const auto serve = gLink.send;
    // Counts the request and still passes everything on, so the pages are answered as usual. The
    // old sender is put back before the counter goes out of scope.
    gLink.send = [&](Command command, const std::string& body) {
      asked += command == PROTO_NEW_PLAYER_GIFT::CM_GIFTSHOP_INFO;
      serve(command, body);
    };
    OpenAt({GiftKind::StraightUpWelfare});
    OpenAt({GiftKind::MonthCards});
    gLink.send = serve;
    // One request has to do for both pages that were opened, though it must not be missing either.
    EXPECT_EQ(asked, 1);
  }
}

TEST_F(AllGifts, AnOfferThatEndsWhileHePaysIsHis) {
  SetLocalText("ID_MysteryRechargeInformation", "Sold");
  Touch(OpenAt({GiftKind::LimitTimeGifts}), "Buy");
  // The offer leaves the servers' list after the touch and before the money arrives. The payment
  // must still be honoured, with one toast and not two.
  room.Kept(PROTO_MYSTERY_GIFT::SCM_MYSTERY_GIFT_LIST).GiftInfo.clear();
  Pay(18);
  EXPECT_EQ(std::ranges::count(Toasts(), "Sold"), 1);
}

// Runs the same check over five screens that sell for real money: he asks for one thing, looks at
// another before the servers have heard of it, and the order must still be for the first.
TEST_F(AllGifts, WhatWasAskedForIsPaidWhateverIsInViewByThen) {
  using namespace PROTO_RECHARGE_IMAGE;
  // Makes an advert that can be bought once. Of the text, the part behind the & is what its label
  // shows later on.
  const auto advert = [](std::uint32_t id, std::uint32_t product) {
    return TImageInfo{.image_data = TImageData{.id = id,
                                               .text = Format("1&Offer {0}", id),
                                               .buy_count = 1,
                                               .is_delete = true,
                                               .chongzhi_typeid = product},
                      .is_can_buy = true};
  };
  room.Kept(SM_IMAGE_LIST).image_infos = {advert(1, 6006), advert(2, 6012)};
  room.Send(SM_IMAGE_LIST, room.Kept(SM_IMAGE_LIST));
  // Holds back all that the client sends while ask and lookAway run, then lets the servers have
  // it, and compares the log before and after. The total must rise by one, and so must the count
  // for this product, which rules out both a second order and one for the wrong thing.
  const auto expectOrder = [&](const char* product, auto ask, auto lookAway) {
    SCOPED_TRACE(product);
    gClock.seconds += 20;   // the last order's cool-down
    List<std::pair<Command, std::string>> held;
    const auto answers =
        std::exchange(gLink.send, [&](Command command, const std::string& body) { held.push_back({command, body}); });
    ask();
    lookAway();
    Frame();
    // The servers' sender has to be back before the held messages go out; the other one would
    // append them to the very list that is being walked through.
    gLink.send = answers;
    // The comma belongs to the pattern: without it, looking for gift_1 would also find gift_18.
    // Both counts are taken here because earlier calls have left orders in the same log.
    const int orders = Logged("an order for "), his = Logged(Format("an order for {0},", product));
    for (auto& [command, body] : held) gLink.send(command, body);
    EXPECT_EQ(Logged("an order for "), orders + 1);
    EXPECT_EQ(Logged(Format("an order for {0},", product)), his + 1);
    Frame();
    Frame();
    // Closes the payment dialog, so that the next screen isn't covered by it and its touches reach
    // their buttons.
    Touch(GetUI<PayDialogUI>(), "CancelButton");
    Pass(0.5f);   // the store asks
  };
  auto& limited = OpenAt({GiftKind::LimitTimeGifts});
  expectOrder("gift_18", [&] { Touch(limited, "Buy"); }, [&] { Touch(&CellOf(*limited.GetSubTopUI(), "Grid", 1)); });
  auto& chain = OpenAt({GiftKind::ChainPacks});
  expectOrder("gift_1", [&] { Touch(chain, "BuyButton"); }, [&] { Touch(&CellOf(chain, "MultipleChain", 1)); });
  auto& daily = OpenAt({GiftKind::DailyRecharge});
  const auto buyPack = [&](int pack) { Touch(GetUIGameObject(CellOf(daily, "giftGrid", pack), "BuyButton")); };
  // Here looking away is itself a touch on another pack's button. It must not add an order of its
  // own for gift_1.
  expectOrder("gift_3", [&] { buyPack(1); }, [&] { buyPack(0); });

  Open<RechargeAdUILogic>();
  Frame();
  Frame();
  auto& adverts = GetUI<RechargeAdUILogic>();
  const auto touchAdvert = [&](int page) { Touch(&CellOf(adverts, "ZhouQiScrollView/Grid", page)); };
  expectOrder("gift_6", [&] { touchAdvert(0); }, [&] { touchAdvert(1); });
  // Pays the order for the first advert, which may be bought once and therefore leaves the list.
  Pay(6);
  Frame();
  EXPECT_EQ(TextsOf(adverts, "textLabel"), "Offer 2") << "the other one was bought, and goes";
  adverts.OnClose();
  Frame();

  // Opens the newcomers' offers, which the pop-up below has to show.
  standin::Happen(standin::EachMorning, room);
  Open<LimitedTimeGiftUILogic>(LimitTimeGifts::kWelfareOffer);
  Frame();
  Frame();
  auto& popUp = GetUI<LimitedTimeGiftUILogic>();
  expectOrder("gift_30", [&] { Touch(popUp, "go_Buy"); }, [&] { Touch(&CellOf(popUp, "listGrdPage", 1)); });
}

// One button serves two gifts. The first touch takes the reward of the day, and from then on it
// stands for the gift for many days, which isn't due yet: the second touch must show what is
// inside instead of doing nothing.
TEST_F(AllGifts, TheGiftForManyDaysCanBeLookedIntoBeforeItIsDue) {
  Datas<Player>().HaveArriveDepotSence = true;
  auto& gifts = OpenAt({GiftKind::DailyRecharge});
  SendToServerTaskManagerListSource(PROTO_TASKMANAGE::Src_RechargeDaily);
  Pass(0.5f);
  Touch(gifts, "RewardButton");
  Pass(0.5f);   // the day's own
  Touch(gifts, "RewardButton");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(gifts, "BoxName"));
}
