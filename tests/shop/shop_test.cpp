// The shop as a player uses it, against the stand-in's: find goods, buy them, see the change, come back.
#include "shop/ShopUILogic.h"

#include "core/doors/lobby.h"
#include "core/lookups/shop_panels.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/queries.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/shops/shops.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "shop/draws/DepotLotteryUILogic.h"
#include "shop/draws/ShopDraw.h"
#include "shop/draws/ShopRewardUILogic.h"
#include "shop/goods/ShopStuffUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShopSheet.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_SHOP;

namespace {
// Sold in heaps of ten, so a price of 350 each stands on its card as 3500.
constexpr std::uint32_t kPlate = 1201012;
// Puts a server and a client into one process: what a test touches is sent to the room, and the
// answers change Datas, which the checks read. The purse is filled before the login, with 20000
// gold and 1000 diamonds; tests that draw more raise it themselves. Datas and the chosen panel are
// global, so the constructor sets the panel again each time.
struct Shopping : Lobby, testing::Test {
  Shopping() {
    // The tables are opened only when the plate is missing, so one loading serves the tests that
    // follow.
    if (!FindMetaData<StdItem_Stuff>(int(kPlate))) OpenMetaData();
    GameUtil::ShopShowDataType = EShowPanel_Shop;
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "1", .Gold = 20000};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 1000;
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    standin::Happen(standin::EachLogin, room);
  }
  // Takes the way a player takes, by a jump, and gives the page two frames to open and fill its
  // cells.
  ShopUILogic& OpenShop(int jump) {
    QuickUI::ShowQuickUI(jump);
    Frame();
    Frame();
    return GetUI<ShopUILogic>();
  }
  // Finds a card by the name written on it, not by its place, so a change in the order of goods
  // doesn't matter. It throws when there is none, so callers need not check the result.
  static SceneObject& Card(const UIBase& shop, std::string_view name) {
    for (auto& label : shop.GetGameObject()->GetBelow<Label>())
      if (label->Object().name == "ItemName" && label->text == name) return *label->Object().Parent();
    throw GameError(Format("no card {0}", name));
  }
  static std::string On(SceneObject& card, std::string_view name) { return GetUIComponet<Label>(card, name)->text; }

  standin::LobbyHere server;
  // A reference into server, which therefore has to be declared above it.
  standin::Room& room = server.room;
};
}

// Five purchases of ten plates for 3500 each use up 17500 of the 20000 gold and leave 2500. Then
// the shelf must fill again after a week, with no message to say so.
TEST_F(Shopping, GoodsAreBoughtUntilTheyAreSoldOut) {
  auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  const std::string plate = GetMetaData<StdItem_Stuff>(int(kPlate))->item_name;
  EXPECT_EQ(On(Card(shop, plate), "PriceNumber"), "3500");
  for (int left = 5; left > 0; --left) {
    // Looked up anew in each round, since a purchase may refill the cells.
    SceneObject& card = Card(shop, plate);
    EXPECT_FALSE(GetUIGameObject(card, "SoldOutBG")->IsActive());
    Touch(&card);
    EXPECT_EQ(TextOf(shop, "Buy/MoneyNumber"), "3500");
    Touch(shop, "BuyButton");
    Frame();
  }
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kPlate), 50u);
  EXPECT_EQ(Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold), 2500);
  EXPECT_TRUE(GetUIGameObject(Card(shop, plate), "SoldOutBG")->IsActive());
  // With the 2500 that are left this makes 6000, enough for one more heap.
  standin::Earn(room, WARSHIP::ECurrencyType_Gold, 3500);
  // The time is read once, when the lambda is made, and stays fixed. Reading room.time inside the
  // body would have the clock call itself.
  room.time = [next = room.time() + 7 * 24 * 3600] { return next; };
  Touch(&Card(shop, plate));
  Touch(shop, "BuyButton");
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kPlate), 60u) << "its hour has come, though nobody has told him";
}

// Opening the shop without naming one must lead to the tab used last, even after the player's data
// were dropped and sent again. A jump to the shop as a whole starts with the first tab instead.
TEST_F(Shopping, TheTabThatWasLeftOpensAgain) {
  OpenShop(QuickUI_JunGongShangDian);
  GameManager::UIManager().BackUIFrame();
  Frame();
  Frame();
  EXPECT_FALSE(GetUI<ShopUILogic>().IsVisible()) << "one press of the back key leaves the shop";
  // No shop is passed here, so the page has to remember by itself.
  const auto openAgain = [&] {
    Open<ShopUILogic>();
    Frame();
    Frame();
    return GetUI<ShopUILogic>().GetShopID();
  };
  EXPECT_EQ(openAgain(), 8814u);
  EXPECT_EQ(OpenShop(QuickUI_VIPShop).GetShopID(), 88275u) << "a jump from one shop to another";
  ForgetPlayer();
  standin::Happen(standin::EachLogin, room);
  EXPECT_EQ(openAgain(), 88275u) << "after a new login, too";
  EXPECT_EQ(OpenShop(QuickUI_ShangCheng).GetShopID(), 26u) << "who is led to the shop begins with its first tab";
}

TEST_F(Shopping, TheLaddersTabLeadsToTheShopThatWasLeftThere) {
  auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  // The ladder's tab stands behind the normal ones, so their number is its index.
  const auto ladder = [&] { Touch(&CellOf(shop, "ShopTypeGrid", int(ShopsWithTabs(NormalShops).size()))); };
  ladder();
  const std::uint32_t first = shop.GetShopID();
  // The second shop of the ladder, not the first that opens by itself; otherwise remembering and
  // starting anew would look the same.
  Touch(&CellOf(shop, "SportsShopTypeGrid", 1));
  const std::uint32_t second = shop.GetShopID();
  EXPECT_NE(second, first);
  Touch(&CellOf(shop, "ShopTypeGrid", 0));
  EXPECT_NE(shop.GetShopID(), second);
  ladder();
  EXPECT_EQ(shop.GetShopID(), second);
}

TEST_F(Shopping, LateGoodsNeverStandUnderAnotherTab) {
  // Requests go nowhere from here on, so neither shop gets its list until the test sends one.
  const auto answers = std::exchange(gLink.send, [](Command, const std::string&) {});
  auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  OpenShop(QuickUI_VIPShop);
  // Goods of shop 4 arrive when shop 88275 is already open. They must not be drawn there.
  room.Send(SM_SHOP_ITEM_LIST,
            {.ShopID = 4, .items = {TShopItem{.ShopItemID = 1, .ShopGoods = {TShopGoods{.ItemStdID = kPlate}}}}});
  EXPECT_EQ(TextsOf(shop, "ItemName"), "");
  gLink.send = answers;
  // With the line restored the same page does fill, so the empty one above was no accident of the
  // test.
  SendToServerShopGetItemList(88275);
  EXPECT_NE(TextsOf(shop, "ItemName"), "");
}

TEST_F(Shopping, AtALoginTheShelvesWaitForTheWeaponsOfShips) {
  // The ship list names a weapon that the client has not been told about, as happens while a login
  // is still under way. The search for needed items has to bear that and not throw.
  constexpr std::uint32_t kUntold = 999;
  room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST,
            {.Warships = {PROTO_WARSHIP::TWarshipData{
                 .StdWarshipID = 11012,
                 .Rank = 1,
                 .InstalledWeapons = {PROTO_WARSHIP::TInstalledWeapon{.WeaponID = kUntold, .EquipSlot = 1}}}}});
  EXPECT_NO_THROW(ItemsNeededNext());
}

// The list of names is compared before and after the ship arrives. It shows that needed goods get
// a label and are not moved to another place.
TEST_F(Shopping, WhatAShipThatHeBuildsNeedsBearsAMarkWhereItStands) {
  constexpr int kTrader = 4;
  const auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  const std::string names = TextsOf(shop, "ItemName");
  EXPECT_EQ(TextsOf(shop, "NeedLabel"), "");
  room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST, {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11003}}});
  // Asks for the goods again after the ship has come, so the marks are worked out with her.
  SendToServerShopGetItemList(kTrader);
  Frame();
  EXPECT_EQ(TextsOf(shop, "ItemName"), names);
  EXPECT_NE(TextsOf(shop, "NeedLabel"), "");
}

// Both titles get the number 7 and differ only in the qualities they take. GoodsOn must therefore
// go by a tab's place; by its number both tabs would give the same goods.
TEST_F(Shopping, TabsWithTheSameNumberListTheirOwnGoods) {
  constexpr int kTrader = 4;
  for (const auto& sheet : EveryRow<StdShopSheet>())
    if (sheet->id == kTrader) {
      StdShopSheet row = *sheet;
      row.active = 1;
      row.title1_id = row.title2_id = 7;
      row.title3_id = -1;
      row.title1_name = row.title2_name = {"ID_Shop"};
      row.type1 = row.type2 = "0";
      row.quality1 = "0,2";
      row.quality2 = "3,9";
      SetMetaData(row);
    }
  // Tab 0 stands for the whole shop. The two tabs together must have just as many goods, so none
  // is lost or listed twice.
  const auto all = [&](int tab) { return GoodsOn(kTrader, tab).size(); };
  SendToServerShopGetItemList(kTrader);
  ASSERT_EQ(CategoriesOf(kTrader).size(), 2u);
  EXPECT_NE(GoodsOn(kTrader, 1)[0], GoodsOn(kTrader, 2)[0]);
  EXPECT_EQ(all(1) + all(2), all(0));
}

TEST_F(Shopping, AChosenCategoryStaysWhenAnotherHasSoldOut) {
  constexpr int kTrader = 4;
  auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  const auto categories = CategoriesOf(kTrader);
  const int last = int(categories.size()) - 1;
  // At least three categories are needed: the last is chosen, and the one before it, which is to
  // go, must not be the first.
  ASSERT_GT(last, 1);
  // The last one is chosen because its index drops by one when its neighbour disappears. A page
  // that kept only the index would lose the choice.
  Touch(&CellOf(shop, "StuffTypeGrid", last));
  const std::string prices = TextsOf(shop, "PriceNumber");
  // A copy, so the client's own list stays whole until the server's message replaces it.
  TSM_SHOP_ITEM_LIST left = *Datas<Shops>().GetShopData(kTrader)->itemList;
  const auto gone = GoodsOn(kTrader, categories[last - 1].place);
  std::erase_if(left.items, [&](auto& item) { return gone.Contains(item); });
  room.Send(SM_SHOP_ITEM_LIST, left);
  Frame();
  EXPECT_EQ(CategoriesOf(kTrader).size(), categories.size() - 1);
  EXPECT_EQ(TextsOf(shop, "PriceNumber"), prices);
}

// The numbers are those of the shop items that a draw asks for. The choice must last over two
// draws and the closing of their results, and be gone once the shop itself was closed.
TEST_F(Shopping, AChosenTypeOfShipStaysUntilTheShopIsClosed) {
  constexpr std::uint32_t kSubmarines = 480, kBattleships = 476;
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 10000);
  const auto open = [&]() -> ShopUILogic& {
    GameUtil::ShopShowDataType = EShowPanel_Sports;
    Open<ShopUILogic>(ShopUIOpenParam{.openShopId = 5});
    Frame();
    Frame();
    Frame();
    return GetUI<ShopUILogic>();
  };
  auto& shop = open();
  std::uint32_t asked = 0;
  const auto serve = gLink.send;
  // Notes which item is asked for and still passes the command on, so the draw takes place and its
  // result appears.
  gLink.send = [&](Command command, const std::string& body) {
    if (command == CM_SHOP_BUY) asked = Decode<TCM_SHOP_BUY>(body).ShopItemID;
    serve(command, body);
  };
  const auto draw = [&] {
    Touch(&CellOf(shop, "BuyBtnGrid", 2));
    Pass(6);
  };
  Touch(&CellOf(shop, "TargetLotteryGrid", 4));
  for (int i = 0; i < 2; ++i) {
    draw();
    // Set back to 0 after each look, so the second round can't pass on the number left by the
    // first.
    EXPECT_EQ(std::exchange(asked, 0), kSubmarines) << i;
    // While a result is shown, closing takes away that result and leaves the shop open. The call
    // after the loop, with no result left, closes the shop.
    shop.OnClose();
    Frame();
    Frame();   // what it brought
  }
  shop.OnClose();
  Pass(1);
  EXPECT_FALSE(shop.IsVisible());
  open();
  // No type is touched this time, so the draw shows which one the page starts with.
  draw();
  EXPECT_EQ(asked, kBattleships);
  gLink.send = serve;
}

TEST_F(Shopping, AShipThatHeHasJustWonIsCounted) {
  constexpr std::uint32_t kShipCard = 1111001;
  auto& shop = OpenShop(QuickUI_ShangCheng);
  // He has the ship before the news of the draw arrives. The card must show one of her and not
  // count her out because she is already his.
  standin::Give(room, kShipCard, 1);
  ASSERT_TRUE(Datas<Warships>().HasShipOf(kShipCard));
  room.Send(SM_SHOP_LOTTERY,
            {.shop_id = 1, .lottery = {TLottery{.item_id = kShipCard, .item_count = 1, .item_type = 1}}});
  Pass(60);   // a great prize takes its time
  EXPECT_EQ(TextsOf(*shop.GetSubUI<ShopRewardUILogic>(), "ItemLabel"), "x1");
}

TEST_F(Shopping, NewsOfShipsGoOnAfterADrawWhoseAnswerWasLost) {
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 10000);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  // The draw is sent and the line fails before an answer. What was held back for the show must be
  // let go all the same, or later ships would wait for a show that doesn't come.
  LoseTheLineAfter(server, [] { Touch(GetUI<ShopUILogic>(), "BuyButtonItem"); });
  Frame();
  EXPECT_FALSE(Datas<Warships>().GetWarShipControl);
}

TEST_F(Shopping, ATypeOfShipOffersItsOwnDrawsOnly) {
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  auto& shop = GetUI<ShopUILogic>();
  const auto isOffered = [&](const char* button) { return GetUIGameObject(*shop.GetGameObject(), button)->IsActive(); };
  auto& types = Datas<Shops>().GetShopData(26)->itemList->items;
  // Takes the draws of ten away from the second type alone. If the page then still offered ten,
  // they would be those of the first type.
  std::erase_if(types[1]->ShopGoods,
                [](auto& goods) { return ShopDraw{.goods = goods->ItemStdID}.GetKind() == ShopDraw::Ten; });
  // Its price of 1 gives it away: were these unknown goods taken for the single draw, OnePrice
  // would read 1.
  types[1]->ShopGoods.push_back(TShopGoods{.ItemStdID = 999999999, .Price = 1, .Discount = 10});   // no item of ours
  Touch(&CellOf(shop, "LotteryTypeGrid", 1));
  EXPECT_TRUE(isOffered("BuyButtonItem"));
  EXPECT_FALSE(isOffered("BuyTen"));
  EXPECT_NE(TextOf(shop, "OnePrice"), "1");

  // Closed and opened again, the shop is back at the first type, which kept its draws of ten.
  shop.OnClose();
  Pass(1);
  OpenShop(QuickUI_ShangCheng);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  EXPECT_TRUE(isOffered("BuyTen")) << "the first type, once the shop was closed";
}

// The ladder's shops and the cards' shop are different panels of one page, so the panel left
// behind must not decide which shop the next jump opens.
TEST_F(Shopping, TheCardsShopOpensAfterTheLaddersToo) {
  const std::uint32_t ladder = OpenShop(QuickUI_JingJiShangDian).GetShopID();
  GameManager::UIManager().BackUIFrame();
  Pass(0.1f);
  EXPECT_EQ(OpenShop(QuickUI_MonthCardShop).GetShopID(), ShopId::CardHolders);
  EXPECT_NE(ladder, ShopId::CardHolders);
}

TEST_F(Shopping, AfterTheFreeDrawTheNextOneAsks) {
  const auto diamonds = [] { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond); };
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Pass(1);
  auto& shop = GetUI<ShopUILogic>();
  Touch(&CellOf(shop, "LotteryTypeGrid", 1));
  Pass(2);
  const int before = diamonds();
  // The same button twice. The first draw is free and opens no question; the second must ask. The
  // diamonds are the same both times, since the question has not been answered yet.
  for (const bool isFree : {true, false}) {
    Touch(shop, "OneBuyButton");
    Pass(8);
    EXPECT_EQ(IsOpenByName("DialogUILogic"), !isFree);
    EXPECT_EQ(diamonds(), before);
    // The result of the free draw has to be put away before the button can be touched again.
    if (isFree) Touch(shop, "DoneButton");
    Pass(3);
  }
}

TEST_F(Shopping, DrawsAreCalledEmptyOnceTheirListHasCome) {
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  // A null list means that none has come and an empty one that there is nothing to draw. The page
  // may say so only in the second case.
  const auto isCalledEmpty = [](const Ref<TSM_SHOP_ITEM_LIST>& list) {
    Datas<Shops>().GetShopData(26)->itemList = list;
    GameManager::UIManager().Reflesh();
    return IsShown(GetUI<ShopUILogic>(), "Nothing");
  };
  EXPECT_FALSE(isCalledEmpty(nullptr));
  EXPECT_TRUE(isCalledEmpty(TSM_SHOP_ITEM_LIST{}));
}

// Three things are kept apart: another page on top leaves the category and the open purchase as
// they are, a change of shop closes the purchase, and a return to the first shop shows all its
// goods again.
TEST_F(Shopping, WhatHeHasChosenStaysWhileAnotherPageCoversTheShop) {
  const auto& shop = OpenShop(QuickUI_JunGongShangDian);
  const std::string all = TextsOf(shop, "ItemName");
  Touch(&CellOf(shop, "StuffTypeGrid", 1));
  const std::string chosen = TextsOf(shop, "ItemName");
  // If the category showed the same names as the whole shop, the checks below could not tell one
  // from the other.
  ASSERT_NE(chosen, all);
  OpenByName("EmailUILogic");
  Pass(1);
  ASSERT_FALSE(shop.IsVisible());
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_EQ(TextsOf(shop, "ItemName"), chosen);
  Touch(&CellOf(shop, "StuffGrid", 0));
  ASSERT_TRUE(IsShown(shop, "Buy"));
  OpenByName("EmailUILogic");
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_TRUE(IsShown(shop, "Buy")) << "he fetched money for it";
  OpenShop(QuickUI_CaiLiaoShangRen);
  EXPECT_FALSE(IsShown(shop, "Buy"));
  OpenShop(QuickUI_JunGongShangDian);
  EXPECT_EQ(TextsOf(shop, "ItemName"), all) << "after another shop he begins anew";
}

// The four shops are told in an order that is not that of the rules. The unlisted one must stay
// second, where it was told, while the listed ones are sorted around it.
TEST_F(Shopping, AShopThatTheRulesDoNotListKeepsItsPlace) {
  auto& shops = Datas<Shops>().ShopDatas;
  shops.Clear();
  const List<std::uint32_t> told{4, 777777, 8814, 2};
  for (const std::uint32_t id : told) Receive(SM_SHOP_STATUS, {.ShopID = id, .Opened = true});
  const auto tabs = ShopsWithTabs(NormalShops);
  ASSERT_EQ(tabs.size(), told.size());
  EXPECT_EQ(tabs[1]->statu->ShopID, 777777u);
  // Compares the neighbours on both sides of the unlisted shop, so it also shows that the sorting
  // reaches across it.
  EXPECT_LT(ShopSortDatas(int(tabs[0]->statu->ShopID))->sequence, ShopSortDatas(int(tabs[2]->statu->ShopID))->sequence);
}

TEST_F(Shopping, WhatServersLeaveOutIsFilledIn) {
  auto& shops = Datas<Shops>();
  Receive(SM_SHOP_STATUS, {.ShopID = 5, .Opened = true});
  // Takes away the list, so that the status that follows meets a shop without one and has to
  // supply it.
  shops.ShopDatas[5]->itemList = nullptr;
  Receive(SM_SHOP_STATUS, {.ShopID = 5, .Opened = true});
  const auto cruisers = shops.GetShopItemData(5, 478);
  ASSERT_TRUE(cruisers) << "no list has come";
  EXPECT_EQ(Quote(Sale::Draw, 5, *cruisers, *cruisers->ShopGoods[0]).currency, WARSHIP::ECurrencyType_Diamond);
  // A list that does come, even an empty one, counts as the server's word and is not filled in.
  Receive(SM_SHOP_ITEM_LIST, {.ShopID = 5});
  EXPECT_TRUE(shops.GetShopData(5)->itemList->items.empty());

  SendToServerShopGetItemList(30);
  // Taken as tenths, 0 would make the draw free. A rebate that was left out must count as none,
  // which gives 120.
  shops.GetShopData(30)->itemList->items[0]->ShopGoods[0]->Discount = 0;
  EXPECT_EQ(ArmouryDraw().QuoteNow().Request().Price, 120u);
}

TEST_F(Shopping, AServerThatHasNoNewGoodsIsntPestered) {
  OpenShop(QuickUI_CaiLiaoShangRen);
  int asked = 0;
  // Counts the requests and drops them, so the shop's time stays past and the page has reason to
  // ask again during the whole minute.
  gLink.send = [&](Command command, const std::string&) { asked += command == CM_SHOP_GET; };
  Datas<Shops>().GetShopData(4)->EndTime = 1;
  Pass(60);
  // At least once, or new goods would never be fetched; at most seven times in 60 seconds, so not
  // at every frame.
  EXPECT_GE(asked, 1);
  EXPECT_LE(asked, 7);
}

// A battle starts half a second into the show of ten cards and clears the screens. What was drawn
// must still be listed once he is back in the lobby and the pop-ups are worked through.
TEST_F(Shopping, CardsThatABattleEndsAreListedAfterIt) {
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 10000;
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Pass(0.1f);
  Touch(GetUI<ShopUILogic>(), "TenBuyButton");
  Pass(0.5f);
  gLink.send = [](Command, const std::string&) {};
  EnterStage(StageType_Arena);
  ClearAllScreens();
  Pass(1);
  EnterStage(StageType_Depot);
  OpenLobbyScreens();
  Pass(1);
  UpdateLobbyPopUps();
  Pass(1);
  EXPECT_TRUE(IsOpenByName("CommonGetGoodsUILogic"));
}

// Follows the purse through a whole round: 2800 at 9 tenths is 2520, so 10000 becomes 7480, then
// 4960, then 2440. Each step is paid when the button is touched and not when the show ends.
TEST_F(Shopping, TenDrawsAreShownOneByOneAndPaidOnce) {
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 10000;
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  const auto diamonds = [] { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond); };
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  auto& shop = GetUI<ShopUILogic>();
  EXPECT_EQ(TextOf(shop, "TenPrice"), "2520");
  Touch(shop, "TenBuyButton");
  EXPECT_EQ(diamonds(), 7480);
  // Counts the active children only; the cells for cards still to come are there but switched off.
  const auto cardsShown = [&] {
    int cards = 0;
    for (const auto& card :
         GetUIGameObject(*shop.GetSubUI<ShopRewardUILogic>()->GetGameObject(), "RewardGrid")->Children())
      cards += card->IsActive();
    return cards;
  };
  const auto& result = *shop.GetSubUI<ShopRewardUILogic>();
  Pass(0.25f);
  EXPECT_EQ(cardsShown(), 0);
  Pass(1.3f);
  // About a second and a half after the touch half the cards are out, so the checks below fall in
  // the middle of the show.
  EXPECT_EQ(cardsShown(), 5);
  GameManager::UIManager().BackUIFrame();
  EXPECT_TRUE(result.IsVisible()) << "the show isn't cut off";
  // Still during the show, so this touch must not buy. The same button pays after the long wait
  // below.
  Touch(shop, "RewardAgainButton");
  EXPECT_EQ(diamonds(), 7480);
  Pass(60);   // great prizes take their time
  Touch(shop, "RewardAgainButton");
  EXPECT_EQ(diamonds(), 4960);
  Pass(60);
  Touch(shop, "DoneButton");
  EXPECT_FALSE(result.IsVisible());
  EXPECT_EQ(diamonds(), 4960);
  Touch(shop, "TenBuyButton");
  EXPECT_EQ(diamonds(), 2440);
  Pass(1);
  // A jump to another shop may end the show, which the back key may not.
  OpenShop(QuickUI_CaiLiaoShangRen);   // in the middle of the show
  EXPECT_FALSE(result.IsVisible());
  Pass(0.6f);   // it came by itself
  // A single press must leave the shop. It would not if the hidden result still stood in the way.
  GameManager::UIManager().BackUIFrame();
  Frame();
  Frame();
  EXPECT_FALSE(shop.IsVisible());
}

TEST_F(Shopping, WhatHisSecondShipsBecameIsToldAfterTheCards) {
  constexpr std::uint32_t kShip = 1111001;
  // He owns the ship beforehand, so each further one that is given to him turns into something
  // else, and that is news to tell.
  standin::Give(room, kShip, 1);
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 10000;
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  auto& shop = GetUI<ShopUILogic>();
  Touch(shop, "TenBuyButton");
  // Both come during the show. Their windows must wait for it and then for the cards to be put
  // away.
  for (int i = 0; i < 2; ++i) standin::Give(room, kShip, 1);
  Pass(60);
  EXPECT_FALSE(IsOpenByName("GoodsChangeUILogic"));
  shop.GetSubUI<ShopRewardUILogic>()->OnClose();
  Pass(0.5f);
  // One window for each ship, the second after the first is closed; the check after the loop sees
  // that there is no third.
  for (int i = 0; i < 2; ++i) {
    ASSERT_TRUE(IsOpenByName("GoodsChangeUILogic")) << i;
    UIByName("GoodsChangeUILogic")->OnClose();
    Pass(0.5f);
  }
  EXPECT_FALSE(IsOpenByName("GoodsChangeUILogic"));
}

TEST_F(Shopping, ARefusedDrawMayBeTriedAgain) {
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 26);
  Frame();
  Frame();
  auto& shop = GetUI<ShopUILogic>();
  int asked = 0;
  // Nothing is answered, so the first request stays open and the second touch must send nothing.
  // Only the error received below sets the button free.
  gLink.send = [&](Command command, const std::string&) { asked += command == CM_SHOP_BUY; };
  Touch(shop, "OneBuyButton");
  Touch(shop, "OneBuyButton");
  EXPECT_EQ(asked, 1);
  Receive(SM_SHOP_ERROR, {.Error = 405});
  Touch(shop, "OneBuyButton");
  EXPECT_EQ(asked, 2);
}

TEST_F(Shopping, HundredsOfGoodsTakeFewCells) {
  auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  TSM_SHOP_ITEM_LIST many{.ShopID = 4};
  // Each price equals the place in the list, so the prices on the page tell which part of it is
  // shown.
  for (std::uint32_t i = 1; i <= 300; ++i)
    many.items.push_back(TShopItem{.ShopItemID = i, .ShopGoods = {TShopGoods{.ItemStdID = kPlate, .Price = i}}});
  room.Send(SM_SHOP_ITEM_LIST, many);
  Frame();
  const std::string prices = TextsOf(shop, "PriceNumber");
  EXPECT_TRUE(prices.starts_with("1, 2, 3")) << prices;
  // Prices up to 300 have no commas of their own, so the commas separate cells: 30 of them mean 31
  // cells for 300 goods.
  EXPECT_LE(std::count(prices.begin(), prices.end(), ','), 30);
  auto& list = *GetUIGameObject(*shop.GetGameObject(), "StuffGrid")->GetInParents<ScrollView>();
  list.MoveRelative({0, 2000, 0});
  Frame();
  const std::string middle = TextsOf(shop, "PriceNumber");
  EXPECT_NE(middle, prices);
  // Goods near the middle are updated as after a stranger's purchase. Rebuilding the list from the
  // top would show 1, 2, 3 again.
  room.Send(SM_SHOP_UPDATE, {.ShopID = 4, .item = many.items[150]});   // somebody buys there
  Frame();
  EXPECT_EQ(TextsOf(shop, "PriceNumber"), middle) << "the list stays where it was";
}

TEST_F(Shopping, AShipIsSoldToNobodyWhoOwnsHer) {
  constexpr std::uint32_t kShop = 88275, kShip = 14013;
  // Asks for the list anew at each call, since the answer must reflect the ships he has at that
  // moment. The card that sells a ship has her number plus 1100000, here 1114013.
  const auto isLeft = [&] {
    SendToServerShopGetItemList(kShop);
    for (const auto& item : Datas<Shops>().GetShopData(kShop)->itemList->items)
      if (item->ShopGoods[0]->ItemStdID == 1100000 + kShip) return PurchasesLeft(*item->ShopGoods[0]) > 0;
    throw GameError("she isn't on sale");
  };
  const auto goods = GetMetaData<StdItem_Stuff>(1100000 + int(kShip));
  EXPECT_EQ(HeldLike(*goods), 0);
  EXPECT_TRUE(isLeft());
  standin::Give(room, std::uint32_t(goods->id), 1);
  EXPECT_EQ(HeldLike(*goods), 1);
  EXPECT_FALSE(isLeft());
}
TEST_F(Shopping, GoodsThatWereSoldOutComeBackInTime) {
  SetServerTime(1000);
  const struct {
    std::uint64_t filledAgain;
    std::int64_t left;
  } cases[]{{0, 0}, {1001, 0}, {1000, 3}};   // 0: never
  // All three allowed purchases are used up and the time is 1000. A reset at 1001 is still to come
  // and leaves 0; one at 1000 has just come and gives all 3 back.
  for (const auto& [filledAgain, left] : cases)
    EXPECT_EQ(PurchasesLeft({.MaxBuyCount = 3, .CurBuyCount = 3, .BuyResetTime = filledAgain}), left) << filledAgain;
}
TEST_F(Shopping, LooksThatHeWearsAreKnownAsHis) {
  for (const int card : {1502003, 1502115, 1502212, 1190102}) {   // a frame, a portrait, a figure, an effect
    const auto row = GetMetaData<StdItem_Stuff>(card);
    // Must be 0 first, or the 1 after the gift could come from something he had from the start.
    EXPECT_EQ(HeldLike(*row), 0) << card;
    standin::Give(room, std::uint32_t(card), 1);
    EXPECT_EQ(HeldLike(*row), 1) << card;
  }
}

TEST_F(Shopping, TodaysPicksShowThatThereAreMore) {
  auto& shop = OpenShop(QuickUI_ShangCheng);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, 12);
  Frame();
  Frame();
  Frame();
  EXPECT_TRUE(IsShown(shop, "RightDir"));
  EXPECT_FALSE(IsShown(shop, "LeftDir"));
  // Drags the row to its far end. There the arrows change places, since nothing follows any more
  // and something lies before.
  GetUIGameObject(*shop.GetGameObject(), "RecommendScrollView")->GetBelow<ScrollView>()[0]->SetDragAmount(1, 0);
  Frame();
  EXPECT_FALSE(IsShown(shop, "RightDir"));
  EXPECT_TRUE(IsShown(shop, "LeftDir"));
}

TEST_F(Shopping, APickThatIsSoldOutSaysSo) {
  constexpr int kPicks = 12;
  auto& shop = OpenShop(QuickUI_ShangCheng);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, kPicks);
  Frame();
  const auto goods = Datas<Shops>().GetShopData(kPicks)->itemList->items[0]->ShopGoods[0];
  // One bought of one allowed: sold out on the client's side, with the button still there to be
  // touched.
  goods->CurBuyCount = goods->MaxBuyCount = 1;
  OnReceiveShopRefresh();
  Frame();
  Touch(GetUIGameObject(CellOf(shop, "RecommendGrid", 0), "One/Deal/BuyButton"));
  Frame();
  ASSERT_FALSE(Toasts().empty());
  EXPECT_EQ(Toasts().back(), Localise("ID_eError_ShopItem_Lack"));
  // The refusal has to come before the question, not after he has said yes.
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
}

TEST_F(Shopping, WhoMayNotBuyReadsWhatIsMissing) {
  // The texts are set here so that the sentences expected below don't depend on the language
  // files.
  SetLocalText("ID_eError_Shop_NeedVipLevel", "Reach VIP {0}");
  SetLocalText("ID_Shop_VipBuyDesc", " to buy");
  auto& shop = OpenShop(QuickUI_VIPShop);
  room.Send(
      SM_SHOP_ITEM_LIST,
      {.ShopID = 88275,
       .items = {TShopItem{.ShopItemID = 1,
                           .ShopGoods = {TShopGoods{
                               .ItemStdID = kPlate, .BuyCount = 1, .Limit = {TItemLimit{.type = 0, .value = 9}}}}}}});
  ForgetSent();
  Touch(&CellOf(shop, "StuffGrid", 0));
  // The level from the limit is joined with the second text: VIP, 9 and " to buy".
  EXPECT_EQ(TextOf(shop, "Buy/VipResetTimeDesc"), "VIP9 to buy");
  Touch(shop, "BuyButton");
  EXPECT_EQ(Toasts().back(), "Reach VIP 9");
  EXPECT_TRUE(IsShown(shop, "BuyButton"));
}

TEST_F(Shopping, AGiftForVipsIsNewsWhateverElseItAsks) {
  constexpr std::uint32_t kVipShop = 82;
  // The limit on rank stands first, so a check that looked at the first limit alone would miss the
  // one for VIPs.
  const auto offer = [this](std::uint32_t level) {
    const List<Ref<TItemLimit>> limits{TItemLimit{.type = ShopLimit_LadderRank, .value = 1},
                                       TItemLimit{.type = ShopLimit_Vip, .value = level}};
    const TShopGoods gift{.ItemStdID = kPlate, .MaxBuyCount = 1, .Limit = limits};
    room.Send(SM_SHOP_ITEM_LIST, {.ShopID = kVipShop, .items = {TShopItem{.ShopItemID = 1, .ShopGoods = {gift}}}});
  };
  Datas<Player>().PlayerVIPLevel = 3;
  // At level 3 a gift for level 4 is no news, and one for level 3 is. The limit on rank is the
  // same in both and must not matter.
  offer(4);
  EXPECT_FALSE(HasShopNews(kVipShop));
  offer(3);
  EXPECT_TRUE(HasShopNews(kVipShop));
}

TEST_F(Shopping, GoodsWithTwoLimitsNameTheOneThatHeMisses) {
  Datas<Player>().PlayerVIPLevel = 3;
  // The rank of 0 bars nobody, while VIP 4 is above his 3. The second limit is therefore the one
  // to name, although it isn't the first.
  const TShopGoods goods{
      .ItemStdID = kPlate,
      .Limit = {TItemLimit{.type = ShopLimit_LadderRank, .value = 0}, TItemLimit{.type = ShopLimit_Vip, .value = 4}}};
  EXPECT_EQ(LimitOf(goods)->type, std::uint32_t(ShopLimit_Vip));
}

// What stands on the button is what is asked, with vouchers and without.
TEST_F(Shopping, ThePriceShownIsThePriceAsked) {
  constexpr std::uint32_t kHalfPrice = 1500003;
  // Large numbers are shown with commas, which have to go before the text can be read as a number.
  const auto number = [](const std::string& text) { return ParseStrict<std::uint32_t>(Replace(text, ",", "")); };
  SetLocalText("ID_Discount_Desc", "{0}");
  const std::string voucher = GetMetaData<StdItem_Stuff>(int(kHalfPrice))->item_name;
  int asked = 0;
  // First without vouchers, then with 99 of them, in that order because nothing here takes them
  // away again.
  for (const bool hasVoucher : {false, true}) {
    if (hasVoucher) standin::Give(room, kHalfPrice, 99);
    for (const int id : {2, 3, 4}) {
      QuickUI::ShowQuickUI(QuickUI_ShangCheng, id);
      Frame();
      Frame();
      auto& shop = GetUI<ShopUILogic>();
      TCM_SHOP_BUY ask;
      // Keeps the request and doesn't send it on, so no money is spent and no goods run out over
      // the rounds.
      const auto answers = std::exchange(gLink.send, [&](Command command, const std::string& body) {
        if (command == CM_SHOP_BUY) ask = Decode<TCM_SHOP_BUY>(body);
      });
      for (int i = 0; i < 8; ++i) {
        SceneObject& card = CellOf(shop, "StuffGrid", i);
        const std::uint32_t onCard = number(On(card, "PriceNumber"));
        Touch(&card);
        std::uint32_t onButton = number(TextOf(shop, "Buy/MoneyNumber"));
        EXPECT_EQ(onCard, onButton);
        const std::string count = TextOf(shop, "Buy/BuyNumber");
        Touch(shop, "BuyButton");
        // With a voucher the button opens a second panel with the lower price. That is then the
        // price he has read, so it replaces the one from the button.
        if (IsShown(shop, "DiscountPanel")) {
          EXPECT_EQ(TextOf(shop, "DiscountPanel/DiscountDesc"), voucher) << "which one";
          onButton = number(TextOf(shop, "DiscountPanel/DiscountPrice"));
          Touch(shop, "OKButton");
        }
        // The request holds the price of one piece and the number of pieces, while the button
        // shows their product.
        EXPECT_EQ(ask.Price * ask.BuyCount, onButton);
        EXPECT_EQ(ToText(ask.BuyCount), count);
        // The refusal also ends the open request. Without an answer the next card's purchase would
        // be held back.
        Receive(SM_SHOP_BUY_FAILED_MONEY, {.ShopID = ask.ShopID});   // he may buy the same with a voucher
        ++asked;
      }
      gLink.send = answers;
    }
  }
  // Two rounds, three shops and eight cards make 48, so no card was passed over.
  EXPECT_EQ(asked, 48);
}

TEST_F(Shopping, APriceThatChangesUnderTheFingerIsReadFirst) {
  constexpr std::uint32_t kMaterials = 4;
  auto& shop = OpenShop(QuickUI_CaiLiaoShangRen);
  Touch(&Card(shop, ToText(GetMetaData<StdItem_Stuff>(int(kPlate))->item_name)));
  Pass(1);
  for (const auto& item : Datas<Shops>().GetShopData(kMaterials)->itemList->items)
    if (item->ShopGoods[0]->ItemStdID == kPlate) {
      // A copy is made dearer, so the client learns the new price from the message and not from a
      // change in its own goods.
      TShopGoods dearer = *item->ShopGoods[0];
      dearer.Price = 9000;
      room.Send(SM_SHOP_UPDATE,
                {.ShopID = kMaterials, .item = TShopItem{.ShopItemID = item->ShopItemID, .ShopGoods = {dearer}}});
      break;
    }
  int asked = 0;
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { asked += command == CM_SHOP_BUY; });
  // The new price is for one piece: 9000 times ten is 90000, written with a comma before the last
  // four digits.
  EXPECT_EQ(TextOf(shop, "Buy/MoneyNumber"), "9,0000");
  // The button already shows the new price, but only just, so this touch is meant for the old one
  // and must not buy. The next one does.
  TouchAtOnce(shop, "BuyButton");
  EXPECT_EQ(asked, 0);
  Touch(shop, "BuyButton");
  EXPECT_EQ(asked, 1);
  gLink.send = serve;
}

TEST_F(Shopping, ARebateThatEndsUnderTheFingerIsReadFirst) {
  constexpr std::uint32_t kDraws = 26;
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 10000;
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  auto& shop = OpenShop(QuickUI_ShangCheng);
  QuickUI::ShowQuickUI(QuickUI_ShangCheng, kDraws);
  Pass(2);
  for (const auto& item : Datas<Shops>().GetShopData(kDraws)->itemList->items) {
    TShopItem dearer = *item;
    for (auto& goods : dearer.ShopGoods) {
      // The copied item still points to the client's own goods. Each is replaced by a copy before
      // the rebate is changed, or the page's data would change before any message came.
      goods = TShopGoods(*goods);
      goods->Discount = 10;
    }
    room.Send(SM_SHOP_UPDATE, {.ShopID = kDraws, .item = dearer});
  }
  // The 2520 at 9 tenths has become the full 2800.
  EXPECT_EQ(TextOf(shop, "TenPrice"), "2800");
  int asked = 0;
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { asked += command == CM_SHOP_BUY; });
  // The first touch comes with the new price and buys nothing; after 0.6 seconds to read it the
  // same touch buys once.
  for (const int expected : {0, 1}) {
    TouchAtOnce(shop, "TenBuyButton");
    EXPECT_EQ(asked, expected);
    Pass(0.6f);
  }
  gLink.send = serve;
}
