// The hall of small games and draws.
#include "core/switches.h"
#include "data/global/minigames/small_games.h"
#include "data/global/shops/special_shops.h"
#include "events/hall/SmallGameMainUILogic.h"
#include "events/live_shops/live_cards.h"

#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/shops/gold_exchange.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "lobby/showcase/DepotShipController.h"
#include "lobby/showcase/showcase.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_WARSHIP.h"
#include "minigames/digger/SmallGameActivityDiggerUILogic.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdGlobalShopGroup.h"
#include "tables/StdGlobalShopLibrary.h"
#include "tables/StdSudokuLimit.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"

namespace {
struct GamesHall : Lobby, testing::Test {
  GamesHall() {
    OpenMetaData();
    // The role is put into what the room keeps and then sent from there, so server and client
    // start from the same captain.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60, .MilitaryRank = 30};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
  }
  // The list is asked for anew at each call, so a test can change the clock or a switch and see
  // the effect without opening a screen.
  static bool Has(PlayHall hall, const std::string& screen) {
    for (const HallGame* game : GamesOf(hall))
      if (game->screen == screen) return true;
    return false;
  }
  // Must stay declared before room, which refers into it: members are initialised in the order of
  // their declaration.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(GamesHall, ACardStandsBehindOneDoorOnly) {
  EXPECT_TRUE(Has(PlayHall::Draws, "PromisePoolFrameUILogic"));
  EXPECT_FALSE(Has(PlayHall::Games, "PromisePoolFrameUILogic"));
  EXPECT_TRUE(Has(PlayHall::Games, "MedalWallUILogic"));
}
TEST_F(GamesHall, TheWheelHasACardWhileItIsOn) {
  EXPECT_FALSE(Has(PlayHall::Draws, "WheelOfFortureUILogic"));
  // Clock, VIP level and login messages are all in place before the list is read again, so the
  // test doesn't tell which of them brings the card.
  SetServerTime(room.time());
  Datas<Player>().PlayerVIPLevel = 9;
  standin::Happen(standin::EachLogin, room);
  EXPECT_TRUE(Has(PlayHall::Draws, "WheelOfFortureUILogic"));
}
TEST_F(GamesHall, LiveShopsShowWhatTheyHave) {
  SetServerTime(room.time());
  standin::Happen(standin::EachLogin, room);
  auto& hall = Open<SmallGameMainUILogic>(int(PlayHall::Draws));
  Pass(1);
  const auto games = GamesOf(PlayHall::Draws);
  for (const char* shop : {"HeartBeatLotteryUILogic", "HeartBeatCrowdFundingUILogic", "HeartBeatAuctionUILogic"}) {
    // The position found here is used below as the index of the cell, so it has to be checked
    // against the end first.
    const auto game = std::ranges::find(games, std::string(shop), &HallGame::screen);
    ASSERT_NE(game, games.end()) << shop;
    const auto labels = CellOf(hall, "GameGrid", int(game - games.begin())).GetBelow<Label>();
    // A cell holds more than one label, hence the search by the object's name instead of taking
    // the first.
    const auto line = std::ranges::find(labels, "NameLabel", [](auto& label) { return label->Object().name; });
    ASSERT_NE(line, labels.end()) << shop;
    EXPECT_NE((*line)->text, "") << shop;
  }
}
TEST_F(GamesHall, AShipInTheSharedChestsLiesAtTheQuayMeanwhile) {
  // Gives 0 when no ship lies there, so a comparison fails instead of reaching through a null
  // pointer.
  const auto atQuay = [] {
    const auto ship = DepotShipController::GetDepotShipController();
    return ship ? int(ship->Warship()->StdWarshipID()) : 0;
  };
  // One equipped ship gives a known id, 11001, that must be at the quay before the chests open and
  // again after they close.
  room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST,
            {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11001, .Rank = 1, .Equiped = 1}}});
  ShowSelectedShip();
  ASSERT_EQ(atQuay(), 11001);
  OpenByName("HeartBeatLotteryUILogic");
  Pass(1);
  const auto pools = Datas<LotteryShop>().GetLotteryShopList();
  ASSERT_FALSE(pools.empty());
  // Which pool the page starts with isn't fixed, so the ship at the quay may belong to whichever
  // of them; the library row turns a pool into its ship's id.
  EXPECT_TRUE(AnyOf(
      pools, [&](auto& pool) { return GetMetaData<StdGlobalShopLibrary>(int(pool->ShopLibId))->item_id == atQuay(); }));
  CloseByName("HeartBeatLotteryUILogic");
  Pass(1);
  EXPECT_EQ(atQuay(), 11001);
}
// Others have opened the last one, and the page goes on to the next ship.
TEST_F(GamesHall, WhoeverMeantTheChestsThatAreGoneBuysNoOthers) {
  SetServerTime(room.time());
  standin::Happen(standin::EachLogin, room);
  OpenByName("HeartBeatLotteryUILogic");
  Pass(2);
  const UIBase& chests = *UIByName("HeartBeatLotteryUILogic");
  int bought = 0;
  // Counts the purchases and passes nothing on, so no answer from the server can change the pools
  // during the test.
  gLink.send = [&](Command command, const std::string&) { bought += command == PROTO_GLOBAL_SHOP::CM_ASK_BUY; };
  const auto pools = Datas<LotteryShop>().GetLotteryShopList();
  // With a single pool the loop would remove nothing and the touch below would be an ordinary
  // purchase.
  ASSERT_GT(pools.size(), 1u);
  for (const auto& pool : pools)
    if (pool != pools.back())
      Receive(PROTO_GLOBAL_SHOP::SM_REMOVE_SHOP,
              {.ShopId = pool->ShopId, .TabId = pool->TabId, .StdIndexId = pool->StdIndexId});
  // The touch follows the removals without a pause, as from someone who still meant the old page.
  // The count is read a second later, so a delayed purchase would show too.
  TouchAtOnce(&CellOf(chests, "BuyGrid", 0));
  Pass(1);
  EXPECT_EQ(bought, 0);
  // The same cell after that second does buy, which proves that the first touch was held back and
  // the button isn't simply dead.
  Touch(&CellOf(chests, "BuyGrid", 0));
  EXPECT_EQ(bought, 1);
}
TEST_F(GamesHall, WhoWonAPoolIsNamedWhenItBeginsAnew) {
  OpenByName("HeartBeatLotteryUILogic");
  Pass(2);
  const UIBase& chests = *UIByName("HeartBeatLotteryUILogic");
  const int great = EveryRow<StdGlobalShopGroup>()[0]->shop_id;
  // A copy, so the new log reaches the client through the message alone.
  PROTO_GLOBAL_SHOP::TShopInfo pool = *Datas<LotteryShop>().GetLotteryShopList()[0];
  pool.BugLogList = {
      PROTO_GLOBAL_SHOP::TBuyLog{.RoleName = "Ada", .Goods = PROTO_GLOBAL_SHOP::TItem{.ItemId = std::uint32_t(great)}}};
  Receive(PROTO_GLOBAL_SHOP::SM_UPDATE_SHOP, {.ShopList = pool});
  EXPECT_EQ(TextOf(chests, "SpecialShipBeOpen/Desc"), Localise("ID_HeartBeat_AuctionReward", "Ada"));
}
TEST_F(GamesHall, ThreeOffersStandInTheirOrderToo) {
  List<Ref<PROTO_GLOBAL_SHOP::TShopInfo>> pools;
  const auto row = std::uint32_t(EveryRow<StdGlobalShopLibrary>()[0]->lib_id);
  // The pools come unsorted and share one library row, so only what is left tells them apart. Of
  // 30, 10 and 20 left, the 10 must come first and the 30 last.
  for (const int left : {30, 10, 20})
    pools.push_back(PROTO_GLOBAL_SHOP::TShopInfo{
        .ShopLibId = row, .LotteryCount = {PROTO_GLOBAL_SHOP::TLotteryCount{.MaxCount = 50, .RemainCount = left}}});
  Datas<LotteryShop>().InitLotteryShopList(pools);
  const auto lines = FirstLinesOf(LiveShop::Lottery);
  ASSERT_EQ(lines.size(), 3u);
  EXPECT_EQ(lines[0].count, "10/50");
  EXPECT_EQ(lines[2].count, "30/50");
}
TEST_F(GamesHall, TheExchangeSaysHowOftenItIsStillOpenWhereverItStands) {
  StdFunctionUnlock unlock = *GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::MuJiJunZi);
  for (const PlayHall place : {PlayHall::Games, PlayHall::Draws}) {
    // The row's own field decides which hall holds the card, so the one test can put it into each
    // of them in turn.
    unlock.UIClassify = int(place);
    SetMetaData(unlock);
    // Emptied in each round: otherwise the second hall could pass with the answer that the first
    // one had fetched.
    Datas<GoldExchangeRecords>().Info = nullptr;
    auto& hall = Open<SmallGameMainUILogic>(int(place));
    Pass(1);
    const auto games = GamesOf(place);
    const auto exchange = std::ranges::find(games, std::string("GoldExchangeUILogic"), &HallGame::screen);
    ASSERT_NE(exchange, games.end());
    const auto info = Datas<GoldExchangeRecords>().Info;
    ASSERT_TRUE(info && info->times > 0);
    const auto status = GetUIGameObject(CellOf(hall, "GameGrid", int(exchange - games.begin())), "TipName");
    EXPECT_EQ(status->Get<Label>()->text, Localise("ID_DianJin_SurplusCount", info->times));
    // Closed before the next round, so that the hall is opened afresh with the other place.
    hall.Close();
    Pass(1);
  }
}
TEST_F(GamesHall, TheIslandOpensOnlyWhileItIsOnAndClosesAfterwards) {
  // Opens the hall, touches the card's button and tells whether the digger's screen came up. It is
  // used before the start and at the start.
  const auto go = [&] {
    auto& hall = Open<SmallGameMainUILogic>(int(PlayHall::Games));
    Frame();
    const auto games = GamesOf(PlayHall::Games);
    const auto island = std::ranges::find(games, std::string("Digger"), &HallGame::card);
    Touch(GetUIGameObject(CellOf(hall, "GameGrid", int(island - games.begin())), "GoButton"));
    Frame();
    Frame();
    return GetUI<SmallGameActivityDiggerUILogic>().IsVisible();
  };
  const auto limit = GetMetaData<StdSudokuLimit>(1);
  SetServerTime(1000);
  // Shown from 2000 to 3000: at 1000 the touch must do nothing, at 2000 exactly it must work, and
  // at 3001 the time is over.
  PROTO_ACTIVITY::TActivity event{.id = std::uint32_t(limit->activityid),
                                  .Status = PROTO_ACTIVITY::EActivityStatus_Open,
                                  .ShowStartTime = 2000,
                                  .ShowStopTime = 3000};
  Datas<Activities>().AddActivityEntry(1, event);
  EXPECT_FALSE(go());
  SetServerTime(2000);
  EXPECT_TRUE(go());
  SetServerTime(3001);
  // Nobody touches anything here; the screen that go() left open has to notice the end by itself
  // within two frames.
  Frame();
  Frame();
  EXPECT_FALSE(GetUI<SmallGameActivityDiggerUILogic>().IsVisible());
}

TEST_F(GamesHall, CapsulesComeWithTheirRankAndSayHowLongTheyStay) {
  SetServerTime(room.time());
  standin::Happen(standin::EachLogin, room);
  auto& hall = Open<SmallGameMainUILogic>(int(PlayHall::Draws));
  Pass(1);
  // The text alone isn't enough, since a hidden label keeps its text. The phrase is searched for
  // within the label because more may stand around it.
  const auto isSeen = [&] {
    return std::ranges::any_of(hall.GetGameObject()->GetBelow<Label>(), [&](auto& label) {
      return label->Object().IsActiveInHierarchy() &&
             label->text.find(Localise("ID_ChainPackActiveOpenTime")) != std::string::npos;
    });
  };
  EXPECT_TRUE(isSeen());
  Datas<Player>().PlayerInfo->MilitaryRank = 1;
  // The rank was changed in the data without a message, so the hall is told to build its cards
  // again.
  hall.ReloadDatas();
  EXPECT_FALSE(isSeen());
}
TEST_F(GamesHall, TheLauncherCanCloseTheCardTables) {
  EXPECT_TRUE(Has(PlayHall::Games, "LandMainUILogic"));
  gSwitches.LandGameOpenFlag = false;
  EXPECT_FALSE(Has(PlayHall::Games, "LandMainUILogic"));
  // The switches are global and outlive the test; left as they were, the card tables would stay
  // closed for the tests that follow.
  gSwitches = {};
}
TEST_F(GamesHall, WhoeverLeavesItIsntSentToTheRangeAfterABattle) {
  auto& hall = Open<SmallGameMainUILogic>(int(PlayHall::Games));
  Pass(1);
  // Filled while the hall is open, it must be empty again once the hall was left by its button.
  EXPECT_TRUE(Datas<SmallGames>().StInfo);
  Touch(hall, "CloseButton");
  Pass(0.5f);
  EXPECT_FALSE(Datas<SmallGames>().StInfo);
}
TEST_F(GamesHall, AnAuctionAsksWhatElseIsThereOnceTheWinnerWasSeen) {
  using namespace PROTO_SALE_SHOP;
  OpenByName("HeartBeatAuctionUILogic");
  Pass(0.5f);
  int asked = 0;
  // The former sender is captured before the new one replaces it, so requests are counted and
  // still answered.
  gLink.send = [&, answer = gLink.send](Command command, const std::string& body) {
    asked += command == CM_OPEN_SHOP;
    answer(command, body);
  };
  const UIBase& auctions = *UIByName("HeartBeatAuctionUILogic");
  const std::string sold = TextOf(auctions, "SaleNode/Item/NameLabel");
  TShopInfo offer = *Datas<AuctionShop>().GetSaleShopOnSaleList()[0];
  offer.isOnSale = false;
  Receive(SM_UPDATE_SHOP, {.ShopList = offer});
  // The sold offer stays with its winner for more than 9 and at most 11 seconds: no request and
  // the old name at 9, one request and another name at 11.
  Pass(9);
  EXPECT_EQ(asked, 0);
  EXPECT_EQ(TextOf(auctions, "SaleNode/Item/NameLabel"), sold);
  Pass(2);
  EXPECT_EQ(asked, 1);
  EXPECT_NE(TextOf(auctions, "SaleNode/Item/NameLabel"), sold);
  // These touches come soon after the offers changed, so the bid has to stop at a dialog first.
  for (const char* button : {"BuyItem3", "AuctionButton"}) {
    Touch(auctions, button);
    Pass(2);
  }
  EXPECT_TRUE(IsOpenByName("DialogUILogic")) << "he may have tapped on for the one that is sold";
}
TEST_F(GamesHall, WhoWaitsForAnAuctionSeesItBegin) {
  using namespace PROTO_SALE_SHOP;
  OpenByName("HeartBeatAuctionUILogic");
  Pass(0.5f);
  const UIBase& auctions = *UIByName("HeartBeatAuctionUILogic");
  // With the server silent, the page changes only by the messages that the test delivers.
  gLink.send = [](Command, std::string) {};
  List<Ref<TShopInfo>> offers = Datas<AuctionShop>().GetSaleShopList();
  // With no offer on sale the page must fall back to its preview.
  for (auto& offer : offers) offer->isOnSale = false;
  Receive(SM_SHOP_INIT, {.ShopList = offers});
  EXPECT_TRUE(IsShown(auctions, "ForeshowNode"));
  TShopInfo begun = *offers[0];
  begun.isOnSale = true;
  Receive(SM_UPDATE_SHOP, {.ShopList = begun});
  EXPECT_TRUE(IsShown(auctions, "SaleNode"));
  EXPECT_FALSE(IsShown(auctions, "ForeshowNode"));
  Pass(1);
  // From here the player has chosen the preview himself, so the same update that switched the page
  // before must now leave it alone.
  Touch(auctions, "BuyItem4");
  Receive(SM_UPDATE_SHOP, {.ShopList = begun});
  EXPECT_TRUE(IsShown(auctions, "ForeshowNode")) << "he looks ahead himself";
}
TEST_F(GamesHall, SharesAreTakenWithinADayAndTheNextOnesHaveTheirOwn) {
  for (const char* passed : {"2 days", "10 minutes"}) server.world.MoveClock(passed);
  OpenByName("HeartBeatCrowdFundingUILogic");
  Pass(0.5f);
  const auto offers = Datas<CrowdFundingShop>().GetFinanceOnSaleList();
  // An empty list would let the loop below pass without checking anything.
  EXPECT_FALSE(offers.empty());
  // 80,000 seconds are a little over 22 hours, so each offer must still have most of a day before
  // it.
  for (const auto& offer : offers) EXPECT_GT(offer->EndTime, room.time() + 80'000);
}
TEST_F(GamesHall, AnAuctionAndTheOpenBoxStayWhileAnotherPageCoversThem) {
  OpenByName("HeartBeatAuctionUILogic");
  Pass(0.5f);
  UIBase& auctions = *UIByName("HeartBeatAuctionUILogic");
  const std::string first = TextOf(auctions, "SaleNode/Item/NameLabel");
  // The second entry is chosen and the bid raised, because a page that merely starts again with
  // its defaults would otherwise look the same afterwards.
  Touch(&CellOf(auctions, "EntryGrid", 1));
  const std::string chosen = TextOf(auctions, "SaleNode/Item/NameLabel");
  EXPECT_NE(chosen, first);
  Touch(auctions, "BuyItem3");
  Touch(auctions, "PlusButton");
  const std::string bid = TextOf(auctions, "BuyNumber");
  OpenByName("EmailUILogic");
  Pass(0.5f);
  CloseByName("EmailUILogic");
  Pass(0.5f);
  EXPECT_EQ(TextOf(auctions, "SaleNode/Item/NameLabel"), chosen);
  EXPECT_TRUE(IsShown(auctions, "AuctionBox"));
  EXPECT_EQ(TextOf(auctions, "BuyNumber"), bid);
}
TEST_F(GamesHall, ABidStandsForItsOwnAuctionOnly) {
  using namespace PROTO_SALE_SHOP;
  Receive(SM_UPDATE_BUYER_PRICE, {.BuyerPriceList = {BUYER_PRICE{.ShopId = 7, .StdIndexId = 1, .PersonPrice = 500}}});
  // A bid is found by shop and index together: 7 and 1 give 500, while 8 and 1, where none was
  // made, give 0.
  EXPECT_EQ(Datas<AuctionShop>().OwnBid({.ShopId = 7, .StdIndexId = 1}), 500u);
  EXPECT_EQ(Datas<AuctionShop>().OwnBid({.ShopId = 8, .StdIndexId = 1}), 0u) << "the next one of the same goods";
}
