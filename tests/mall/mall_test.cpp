// The mall as a player uses it: its service answers over HTTP, its purchases go to the lobby's server.
#include <nlohmann/json.hpp>
#include <set>

#include "core/doors/shops.h"
#include "core/text/server_time.h"
#include "data/global/battle/arena_items.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/activities/activity_tasks.h"
#include "mall/WebShopMainUILogic.h"
#include "mall/events/WeekCardUILogic.h"
#include "mall/gifts/WebShopAllGiftUILogic.h"
#include "mall/gifts/WebShopGiftLinkUILogic.h"
#include "mall/gifts/WebShopGiftUILogic.h"
#include "mall/gifts/WebShopRecommendGiftUILogic.h"
#include "mall/gifts/WebShopSelfSelectGiftUILogic.h"
#include "mall/purchase/WebShopNormalMuchUILogic.h"
#include "mall/purchase/WebShopNormalUILogic.h"
#include "mall/web/WebShopUILogic.h"
#include "match/preparation/ArenaItemSettingsUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/WARSHIP.h"
#include "platform/launcher_url.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "shop/recharge/RechargeUILogic.h"
#include "tables/StdARCActivityRewardCard.h"
#include "tables/StdArenaItem.h"
#include "tables/StdItem_Stuff.h"
#include "tables/Std_ALLGift_Classify.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/lost_line.h"
#include "tests/fixtures/web_here.h"
#include "tools/standin/servers/topics/shops/mall.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/QuickUI.h"
#include "ui/common/dialogs/small_dialogs.h"
using namespace PROTO_SOCIAL_GMDP_SHOP;

namespace {
// Plays the mall with a client, a lobby server that takes the money and an HTTP service that tells
// the goods, all within the test. OpenMall and OpenGifts bring up a page and wait for its goods;
// the tests then tap, and compare the purse with the records in WebShop. Frame and Pass move the
// client on, while web.Until and web.For let the answers of the service in, so a step often needs
// both before the screen can be read. gMakeWebView and gLauncherUrl are shared by the tests, and
// whoever sets them puts them back at the end.
enum Shop { Today = 11, ThisWeek = 12, Warehouse = 2 };

struct Mall : CaptainHere {
  Mall() {
    standin::Happen(standin::FirstLogin, room);
    // This changes what the server keeps; the client learns of it by the Tell that follows.
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 5000;
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    room.Tell(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO);
    standin::Happen(standin::EachLogin, room);
    // The requests to the mall's service carry this id as their roleKey, so it has to be the role
    // that the room knows.
    Datas<Player>().PlayerInfo->Id = room.role;
    SetServerTime(room.time());   // some goods have their hours
  }
  // With shop 0 the mall chooses where it starts. The frames before the wait let the screen come
  // up and ask for its goods, those after it let the cells fill, so the caller may tap them at
  // once.
  WebShopMainUILogic& OpenMall(int shop = 0) {
    auto& mall = Datas<WebShop>();
    WebShopMainUILogic::Show(WebShopMain, shop);
    Frame();
    Frame();
    web.Until([&] { return mall.mShelves.pages.Count() > 0; });
    Frame();
    Frame();
    return GetUI<WebShopMainUILogic>();
  }
  // The row is found by its TertiaryType, so the tests needn't know its id. Like OpenMall it
  // returns when the first page of goods has come, and waits a little longer for the contents of
  // the first gift.
  template <class Page>
  Page& OpenGifts(int kind) {
    for (const auto& [id, row] : GetMetaDataMap<Std_ALLGift_Classify>())
      if (row->TertiaryType == kind) Open<Page>(row);
    Frame();
    Frame();
    web.Until([] { return Datas<WebShop>().mShelves.pages.Count() > 0; });
    web.For(0.1);
    Frame();
    Frame();   // what is in the first one
    return GetUI<Page>();
  }
  // Counts the requests so far whose path ends with these words. A test that wants just the new
  // ones compares with an earlier count or empties web.asked first.
  int AskedFor(std::string_view path) const {
    return int(std::ranges::count_if(web.asked, [=](auto& one) { return one.first.ends_with(path); }));
  }
  WebHere web{lobby};
};
}

TEST_F(Mall, AHundredGoodsComeInPages) {
  auto& screen = OpenMall(Warehouse);
  // The first page came with OpenMall, pages 2 and 3 are asked for here. A set of 100 ids beside a
  // list of 100 goods shows that no goods came twice where two pages meet.
  std::set<int> ids;
  for (int page = 2; page <= 3; ++page) {
    WebShopRequest::RequestPage(page);
    web.Until([&] { return Datas<WebShop>().mShelves.pages.Contains(page); });
  }
  for (const auto& goods : Datas<WebShop>().webShopGoodsList()) ids.insert(goods->id);
  EXPECT_EQ(ids.size(), 100u);
  EXPECT_EQ(Datas<WebShop>().webShopGoodsList().size(), 100u);
  EXPECT_FALSE(WebShopRequest::HasPage(4));
  Frame();
  EXPECT_LE(GetUIGameObject(*screen.GetGameObject(), "grd_GoodsList")->Children().size(), 24u) << "cells are reused";
}

TEST_F(Mall, AShopsTabLeadsBackToItsFirstPart) {
  auto& screen = OpenMall(ThisWeek);
  // Today and ThisWeek are parts of one shop. The tap on the shop itself has to leave the second
  // part, where the mall was opened, for the first.
  TapCell(screen, "listGrd_shopList", 0);
  EXPECT_EQ(Datas<WebShop>().curSelectShopID, Today);
}

TEST_F(Mall, AnEntranceThatTheServerDoesNotHaveShowsNoOthersGoods) {
  auto& screen = OpenMall(ThisWeek);
  EXPECT_TRUE(IsShown(screen, "go_GoodsList"));
  // The goods of ThisWeek are still loaded when the missing entrance is opened. The page has to
  // hide them and say that there are none, or they would seem to belong to this entrance.
  std::erase_if(Datas<WebShop>().WebShopEntranceList,
                [](auto& way) { return way->FuncType == webshopGood_DrawCardGoods; });
  WebShopMainUILogic::Show(webshopGood_DrawCardGoods, 0);
  Frame();
  Frame();
  EXPECT_FALSE(IsShown(screen, "go_GoodsList"));
  EXPECT_TRUE(IsShown(screen, "go_HaveNoGoods"));
}

TEST_F(Mall, AGoodsIsBoughtUntilItsLimit) {
  auto& screen = OpenMall(ThisWeek);
  EXPECT_EQ(Money(29), 500);
  const auto goods = Datas<WebShop>().GetShopGoodsList()[0];
  const auto item = std::uint32_t(goods->GetInnerItem()[0].itemId), before = Held(item);
  TapCell(screen, "grd_GoodsList", 0);
  web.For(0.1);
  Frame();
  auto& window = GetUI<WebShopNormalUILogic>();
  const auto count = GetUIComponet<InputField>(*window.GetGameObject(), "inp_buyNum");
  // The field doesn't take the 5 out of this text, it falls back to 1, and the purchase below goes
  // by what the field shows.
  count->Set("5abc");
  Frame();
  EXPECT_EQ(count->Value(), "1") << "as many as will be bought";
  EXPECT_EQ(GetUIComponet<Label>(*window.GetGameObject(), "lbl_HaveNum")->text, "500") << "what he can pay with";
  Tap(window, "btn_BuyButton");
  web.Until([&] { return goods->cycleRemainBuyCount == 4; });
  // One piece costs 120: 500 - 120 = 380, and of the five that he may buy four are left.
  EXPECT_EQ(Money(29), 380);
  EXPECT_EQ(Held(item), before + 1);
  // Three more pieces bring 380 down to 20. Each round waits for the new count, because the next
  // purchase is checked against it.
  for (int left = 3; left >= 1; --left) {
    ASSERT_TRUE(SendWebShopGoodBuy(*goods));
    web.Until([&] { return goods->cycleRemainBuyCount == left; });
  }
  // The call itself refuses, and the purse stays at 20.
  EXPECT_FALSE(SendWebShopGoodBuy(*goods, 5)) << "there is only one left";
  EXPECT_EQ(Money(29), 20);

  const int lists = AskedFor("v1/list");   // once it is sold out, others may take its place
  // The 20 that are left wouldn't pay for the last piece.
  standin::Earn(room, 29, 500);
  ASSERT_TRUE(SendWebShopGoodBuy(*goods));
  web.Until([&] { return AskedFor("v1/list") == lists + 1; });
}

TEST_F(Mall, WhatWasBoughtAsTheLineBrokeIsCounted) {
  auto& screen = OpenMall(ThisWeek);
  const auto goods = Datas<WebShop>().GetShopGoodsList()[0];
  TapCell(screen, "grd_GoodsList", 0);
  web.For(0.1);
  Frame();
  LoseTheLineAfter(lobby, [&] { Tap(GetUI<WebShopNormalUILogic>(), "btn_BuyButton"); });
  // The server has sold the piece before the line broke, 500 - 120. The number left has to follow
  // to 4 although the answer to the purchase may be lost, or the shelf would offer one too many.
  EXPECT_EQ(Money(29), 380);
  web.Until([&] { return goods->cycleRemainBuyCount == 4; });
}

TEST_F(Mall, APackageThatWasBoughtAsTheLineBrokeIsntOfferedAgain) {
  OpenMall(ThisWeek);
  auto& package = Open<WebShopNormalMuchUILogic>(Datas<WebShop>().GetShopGoodsList()[0]->id);
  web.For(0.1);
  Frame();
  // The window still shows the package when the line comes back. It has to close by itself, or a
  // second tap would pay another 120.
  LoseTheLineAfter(lobby, [&] { Tap(package, "btn_BuyButton"); });
  Pass(0.5f);
  EXPECT_EQ(Money(29), 380);
  EXPECT_FALSE(package.IsVisible());
}

TEST_F(Mall, ADamagedPriceIsToldToWhoeverBuys) {
  webShopGoodsUnit goods;
  goods.payType = MallPrice::Money;
  // A price for real money that has a level code but no amount. Shelves work out the text for
  // whatever they show, so MallPriceText has to keep quiet about it, and the toast comes with the
  // attempt to buy.
  goods.legalTenderTypeData = {{.legalTenderLevelCode = "6"}};
  const auto told = [&] { return std::ranges::count(Toasts(), Localise("ID_webShopGoodPriceError")); };
  MallPriceText(goods);
  EXPECT_EQ(told(), 0) << "whoever looks at the shelf";
  EXPECT_FALSE(SendWebShopGoodBuy(goods));
  EXPECT_EQ(told(), 1);
}

TEST_F(Mall, AnAnswerWithoutAPriceLeavesTheOldOne) {
  webShopGoodsUnit goods;
  goods.SetPrice(nlohmann::ordered_json::parse(R"([{"payMethod": 3, "legalTenderTypeData": [{}]}])"));
  // The second answer names the same way to pay but leaves out the list. The entry from the first
  // has to stay, one before and one after.
  goods.SetPrice(nlohmann::ordered_json::parse(R"([{"payMethod": 3}])"));
  EXPECT_EQ(goods.legalTenderTypeData.size(), 1u);
}

namespace {
// A browser without a page: it notes the address that it should load and gathers the scripts that
// the game runs in it, and a test speaks for the page by calling onMessage. The pointer open leads
// to the living one and becomes null with it, which shows that the window was really closed.
struct PageHere : WebView {
  PageHere() { open = this; }
  ~PageHere() override { open = nullptr; }
  void Load(const std::string& url) override { address = url; }
  void Run(const std::string& script) override { told += script; }
  void Update(const Bounds&) override {}
  std::string address, told;
  inline static PageHere* open = nullptr;
};
}
TEST_F(Mall, APageOfTheWebBuysThroughTheGame) {
  OpenMall();
  // Every shop gets the address, so it doesn't matter which of them is opened. As the address has
  // a query already, the game has to add its own values with "&"; "%7b" is the encoded "{" with
  // which param begins.
  for (const auto& info : Datas<WebShop>().tWebShopInfo) {
    info->IsH5WebShop = true;
    info->H5WebShopUrl = "https://shop.example/?a=b";
  }
  EXPECT_FALSE(OpenMallOnTheWeb()) << "there is no browser";
  gMakeWebView = [] { return std::make_unique<PageHere>(); };
  ASSERT_TRUE(OpenMallOnTheWeb());
  Frame();
  Frame();
  ASSERT_TRUE(PageHere::open);
  EXPECT_TRUE(PageHere::open->address.starts_with("https://shop.example/?a=b&pf=0&param=%7b"))
      << PageHere::open->address;
  SetLocalText("ID_MonthCard_BuyDiamondTip", "Buy {1} for {0}?");
  // The page offers a gift, the game asks the player, and button is his answer. The page claims a
  // price of 1, but the question has to show the one from the mall's record. With taps he taps at
  // the place of OK as soon as the question appears; with rise the price goes up between the
  // question and his answer.
  const auto buy = [&](const char* button, int rise = 0, int taps = 0) {
    PageHere::open->onMessage("OnClickBuyGood",
                              {{"goodsinfo", R"({"goodID":700009,"goodPrice":1,"goodName":"a gift"})"}});
    web.For(0.1);
    Frame();
    Frame();
    const auto& question = GetUI<PayDialogUI>();
    const glm::vec2 ok = PlaceOnScreen(*GetUIGameObject(*question.GetGameObject(), "OKButton"));
    // The taps come after about 0, 0.4 and 0.8 seconds, sooner than the 1.1 seconds that the test
    // otherwise lets pass before it answers.
    for (; taps > 0; --taps) {
      PointerDown(0, ok);
      PointerUp(0, ok);
      Pass(0.4f);
    }
    Pass(1.1f);
    const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(700009);
    EXPECT_NE(TextOf(question, "Description").find(MallPriceText(*goods)), std::string::npos) << "not the page's words";
    // The question has been read by now, so an OK agrees to the old price and mustn't pay the new
    // one. The rise is taken back below, for the next offer.
    goods->coinPriceFen += rise;
    Touch(question, button);
    Pass(0.5f);
    web.For(0.1);
    goods->coinPriceFen -= rise;
  };
  buy("CancelButton");
  EXPECT_EQ(Money(29), 500) << "the page can't buy by itself";
  buy("CancelButton", 0, 3);
  EXPECT_EQ(Money(29), 500) << "nor by taps that were meant for it";
  buy("CloseButton");
  buy("OKButton", 1);
  EXPECT_EQ(Money(29), 500) << "he has read another price";
  // The first offer that is agreed to at the price shown: after four that cost nothing, 500 - 120
  // = 380.
  buy("OKButton");
  web.Until([] { return PageHere::open->told.find("\"success\"") != std::string::npos; });
  // The answer goes back as a script, and told grows with each script, so the newest is at its
  // end.
  PageHere::open->onMessage("GetCoinNumByType", {{"cointype", "29"}});
  EXPECT_TRUE(PageHere::open->told.ends_with("GetCoinNumCallBack({\"29\":380});")) << PageHere::open->told;

  const int card = WeekCardsOf(2042)[0]->GMDPGoodsID;   // for real money
  // The page asks for five, but the question has to speak of one. The doubled braces are Format's
  // way to write a single one.
  PageHere::open->onMessage("OnClickBuyGood", {{"goodsinfo", Format("{{\"goodID\":{0},\"goodNum\":5}}", card)}});
  web.Until([&] {
    Frame();
    return IsOpenByName("PayDialogUI");
  });
  EXPECT_NE(TextOf(GetUI<PayDialogUI>(), "Description").find("×1 "), std::string::npos) << "an order pays for one";
  Touch(GetUI<PayDialogUI>(), "CancelButton");
  Pass(0.5f);
  // Emptied so that a new loading shows. With the line the answer to the page is lost too, so the
  // game has to load the page anew. The gift itself was sold, and once: 380 - 120 = 260.
  PageHere::open->address.clear();
  LoseTheLineAfter(lobby, [&] { buy("OKButton"); });
  EXPECT_TRUE(PageHere::open->address.starts_with("https://shop.example/")) << "it would wait for an answer";
  EXPECT_EQ(Money(29), 260);
  PageHere::open->onMessage("OnClickClose", {});
  Pass(1);
  EXPECT_FALSE(PageHere::open);
  gMakeWebView = nullptr;
}

TEST_F(Mall, ASlowShopDoesNotFillTheNextOne) {
  // The answer for Today is held back for 0.3 seconds, long enough for the player to move on to
  // ThisWeek.
  room.State<standin::MallService>().delays[Today] = 0.3f;
  auto& screen = OpenMall(ThisWeek);
  const auto first = Datas<WebShop>().GetShopGoodsList()[0]->id;
  TapCell(screen, "listGrd_subShopList", 0);
  EXPECT_EQ(Datas<WebShop>().curSelectShopID, Today);
  TapCell(screen, "listGrd_subShopList", 1);
  web.Until([&] { return Datas<WebShop>().mShelves.pages.Count() > 0; });
  // By now the late answer for Today is there as well. It has to be dropped, as the shelves hold
  // the goods of one shop and ThisWeek is on show.
  web.For(0.5);
  EXPECT_EQ(Datas<WebShop>().GetShopGoodsList()[0]->id, first);
}

TEST_F(Mall, ASilentOrDamagedServiceTellsIt) {
  // One service doesn't answer, the other sends what can't be read. The player has to be told in
  // both cases, and the toasts are counted anew for each so that the first doesn't stand in for
  // the second.
  for (const char* fault : {"drop", "garbage"}) {
    room.State<standin::MallService>().fault = fault;
    const std::size_t before = Toasts().size();
    WebShopMainUILogic::Show(WebShopMain, 0);
    Frame();
    Frame();
    web.Until([&] { return Toasts().size() > before; });
  }
  ForgetFaults();
  // Once the service is well again, opening the mall is enough to get its ten goods.
  room.State<standin::MallService>().fault = "";
  OpenMall(ThisWeek);
  EXPECT_EQ(Datas<WebShop>().GetShopGoodsList().size(), 10u);
}

TEST_F(Mall, AnotherCaptainAsksWithHisOwnId) {
  OpenMall();
  web.asked.clear();
  // The id has to be read when the request is made: one kept from the first opening would ask for
  // the captain before. It stands in the header and in the body, and both have to change.
  Datas<Player>().PlayerInfo->Id = "another";
  WebShopRequest::RequestWebShopList(101);
  web.Until([&] { return AskedFor("tree") == 1; });
  EXPECT_EQ(web.asked.back().second.header("roleKey"), "another");
  EXPECT_EQ(nlohmann::json::parse(web.asked.back().second.body)["user"]["roleKey"], "another");
}

TEST_F(Mall, AGiftIsPutTogether) {
  auto& page = OpenGifts<WebShopSelfSelectGiftUILogic>(10);
  const auto gift = Datas<WebShop>().GetShopGoodsList()[1];   // paid with diamonds
  ASSERT_EQ(gift->payType, MallPrice::Coins);
  TapCell(page, "grd_GoodList", 1);
  // What a gift consists of comes with an answer of its own after the tap, and before that there
  // is nothing to choose from.
  web.Until([&] { return !gift->itemPkgs.empty(); });
  // Fills the first of four places with the second choice. The others stay empty, so the purchase
  // has to stop in the client.
  TapCell(page, "grd_RewardGrid", 1);
  Tap(page, "btn_BuyButton");
  EXPECT_EQ((*lobby.room.numbers)["picked in the mall: 1"], 0) << "nothing is sent while a place is empty";
  for (int place = 1; place < 4; ++place) TapCell(page, "grd_RewardGrid", 0);
  const auto purchases = gift->cycleRemainBuyCount;
  Tap(page, "btn_BuyButton");
  Tap(page, "btn_Sure");
  web.Until([&] { return gift->cycleRemainBuyCount == purchases - 1; });
  // Place 1 got the cell with index 1, which is 102, and place 4 the one with index 0, which is
  // 401. So the server received each choice with its own place.
  EXPECT_EQ((*lobby.room.numbers)["picked in the mall: 1"], 102);
  EXPECT_EQ((*lobby.room.numbers)["picked in the mall: 4"], 401);
}

TEST_F(Mall, AGiftStaysHalfPutTogetherWhileAnotherPageCoversIt) {
  // Turns the service and the client on by turns, because an answer may make the page ask for the
  // next thing.
  const auto wait = [&] {
    for (int i = 0; i < 4; ++i) {
      web.For(0.1);
      Pass(0.2f);
    }
  };
  Open<NewAllWelfareUILogic>(GiftPath{GiftKind::SelfChosen});
  wait();
  auto& gifts = GetUI<NewAllWelfareUILogic>();
  TapCell(gifts, "grd_GoodList", 1);
  web.Until([] { return !Datas<WebShop>().GetShopGoodsList()[1]->itemPkgs.empty(); });
  TapCell(gifts, "grd_RewardGrid", 1);
  // The button for adding is shown on a place that has nothing in it yet.
  const auto isEmpty = [&](int place) {
    return GetUIGameObject(CellOf(gifts, "grd_SelectListScrollView", place), "AddBtn")->IsActive();
  };
  EXPECT_TRUE(!isEmpty(0) && isEmpty(1));
  OpenByName("EmailUILogic");
  wait();
  // The gift page comes back to the top and may load its goods again. The first place has to keep
  // its choice and the second has to be empty still.
  GameManager::UIManager().PopUIPlugin();
  wait();
  EXPECT_TRUE(!isEmpty(0) && isEmpty(1));
}

TEST_F(Mall, EachStageOpensTheNext) {
  auto& page = OpenGifts<WebShopGiftLinkUILogic>(11);
  const auto gift = Datas<WebShop>().GetShopGoodsList()[0];
  const std::string bought = Format("bought in the mall: {0}", gift->id);
  room.numbers->at(bought) = 0;
  // Despite its name, boughtState is true for the stage that can be bought now: it is false for
  // the second until the first is paid, and comes back to the first when the count starts again.
  EXPECT_FALSE(gift->itemPkgs[1].boughtState);
  TapCell(page, "listGrd_LinkRewardList", 0, "btn_BuyButton");
  Tap(page, "btn_LinkBuyButton");
  web.Until([&] { return gift->itemPkgs[1].boughtState; });
  EXPECT_EQ(gift->itemPkgs[0].stepState, ItemPkgvo::Past);
  EXPECT_EQ(gift->payType, MallPrice::Money) << "the gift costs what its present stage does";

  CloseByName("GiftsResultUILogic");
  Pass(0.5f);
  // The server starts again at the first stage while the page still shows the second. What he taps
  // is no longer what he would get, so no order may go out and no question may appear; the page
  // has to fetch the stages anew instead.
  room.numbers->at(bought) = 0;   // a new week has begun
  TapCell(page, "listGrd_LinkRewardList", 1, "btn_BuyButton");
  Tap(page, "btn_LinkBuyButton");
  EXPECT_EQ(room.numbers->at(bought), 0) << "the first stage isn't what he saw";
  EXPECT_FALSE(IsOpenByName("PayDialogUI"));
  web.Until([&] { return gift->itemPkgs[0].boughtState; });
}

TEST_F(Mall, APriceThatRisesUnderTheFingerIsNotPaid) {
  TapCell(OpenMall(ThisWeek), "grd_GoodsList", 0);
  web.For(0.1);
  Frame();
  auto& window = GetUI<WebShopNormalUILogic>();
  const auto goods = Datas<WebShop>().GetShopGoodsList()[0];
  // The record is made cheaper by one, and the window shows that. The request below brings back
  // the true 120, so the price goes up just before the touch.
  --goods->coinPriceFen;
  window.ReloadDatas();
  Pass(1.5f);
  WebShopRequest::RequestWebShopGoodsInfo(goods->id);   // the service tells what it costs now
  web.For(0.1);
  Frame();
  TouchAtOnce(window, "btn_BuyButton");
  Pass(1);
  EXPECT_EQ(Money(29), 500);
  // With another number he makes a new choice at the price that is now shown, so a touch right
  // after it counts: 500 - 2 * 120 = 260.
  GetUIComponet<InputField>(*window.GetGameObject(), "inp_buyNum")->Set("2");
  TouchAtOnce(window, "btn_BuyButton");
  Pass(0.5f);
  EXPECT_EQ(Money(29), 260) << "he may choose another number of them";
}

// Its event began two days ago: whoever buys now gets those days too.
TEST_F(Mall, AWeekCardPaysEachDayOnce) {
  // The launcher takes the payments in real money. For this test its address is that of the test's
  // own service, and it has to be set before FindLauncher looks for it.
  const std::string launcher = std::exchange(gLauncherUrl, Format("http://127.0.0.1:{0}", web.Port()));
  FindLauncher();
  auto& events = room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys;
  // With a start two days ago today is the third day, so three days can be collected at once.
  FindOrAdd(events, &PROTO_ACTIVITY::TActivity::id, {.id = 2042}).StartTime = std::uint32_t(room.time() - 2 * 86400);
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  WeekCardUILogic::Open(2042);
  Frame();
  Frame();
  const auto cards = WeekCardsOf(2042);
  web.Until([&] { return bool(Datas<WebShop>().GetWebShopGoodsUnit(cards[0]->GMDPGoodsID)); });
  SendWebShopGoodBuy(*Datas<WebShop>().GetWebShopGoodsUnit(cards[0]->GMDPGoodsID));
  Frame();
  Pass(1.1f);
  Answer();   // to the store
  web.Until([&] { return IsBought(*cards[0]); });
  Frame();
  // Taken after the purchase, so that the differences below hold nothing but the daily rewards.
  const int diamonds = Money(WARSHIP::ECurrencyType_Diamond), gold = Money(WARSHIP::ECurrencyType_Gold);
  // The server has to refuse the fourth request: 180 diamonds and 60000 gold are what three days
  // pay together.
  for (int day = 0; day < 4; ++day) {   // the fourth is tomorrow's
    SendToServerRECEIVE_REWARD_TRACK(std::uint32_t(cards[0]->ID));
    Pass(0.2f);
  }
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond) - diamonds, 180);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Gold) - gold, 60000);
  EXPECT_EQ(DaysOf(*cards[0])[0].day, 4) << "tomorrow's";
  EXPECT_EQ(DaysOf(*cards[0])[0].state, WeekCardDay::NotYet);
  EXPECT_FALSE(IsBought(*cards[1]));
  // One day later by the client's clock the fourth day opens without a word from the server.
  SetServerTime(room.time() + 86400);
  EXPECT_EQ(DaysOf(*cards[0])[0].state, WeekCardDay::Open);
  gLauncherUrl = launcher;
}

TEST_F(Mall, WhatHePaidInTheStoreWhileTheLineWasLostIsntOfferedAgain) {
  const std::string launcher = std::exchange(gLauncherUrl, Format("http://127.0.0.1:{0}", web.Port()));
  FindLauncher();
  WeekCardUILogic::Open(2042);
  Frame();
  Frame();
  const int id = WeekCardsOf(2042)[0]->GMDPGoodsID;
  web.Until([&] { return bool(Datas<WebShop>().GetWebShopGoodsUnit(id)); });
  const int before = WebShopGoodsLeft(id);
  SendWebShopGoodBuy(*Datas<WebShop>().GetWebShopGoodsUnit(id));
  Frame();
  Pass(1.1f);
  // From here on what the server sends is thrown away. The store is paid and the server counts the
  // sale, but the client doesn't hear of it and still shows the old number.
  const auto send = std::exchange(lobby.captain.send, [](Command, const std::string&) {});
  Answer();   // to the store
  web.Until([&] { return (*room.numbers)[Format("bought in the mall: {0}", id)] == 1; });
  EXPECT_EQ(WebShopGoodsLeft(id), before);
  // The way back has to be open before the line is renewed, or the news of the reconnection would
  // be thrown away as well.
  lobby.captain.send = send;
  // Nothing is done before the line breaks, so it is the new connection that brings the number
  // left down by one.
  LoseTheLineAfter(lobby, [] {});
  web.Until([&] { return WebShopGoodsLeft(id) == before - 1; });
  gLauncherUrl = launcher;
}

TEST_F(Mall, ThePageOfTheWebSellsOnceForRealMoneyAlsoWithALostLine) {
  const std::string launcher = std::exchange(gLauncherUrl, Format("http://127.0.0.1:{0}", web.Port()));
  FindLauncher();
  OpenMall();
  for (const auto& info : Datas<WebShop>().tWebShopInfo) {
    info->IsH5WebShop = true;
    info->H5WebShopUrl = "https://shop.example/?a=b";
  }
  gMakeWebView = [] { return std::make_unique<PageHere>(); };
  ASSERT_TRUE(OpenMallOnTheWeb());
  Frame();
  Frame();
  const int card = WeekCardsOf(2042)[0]->GMDPGoodsID;
  const auto sold = [&] { return (*room.numbers)[Format("bought in the mall: {0}", card)]; };
  // The page offers the card and the player says yes in the game's question. The store's own
  // question comes after that and is left to the caller.
  const auto agree = [&] {
    PageHere::open->onMessage("OnClickBuyGood", {{"goodsinfo", Format("{{\"goodID\":{0}}}", card)}});
    web.Until([&] {
      Frame();
      return IsOpenByName("PayDialogUI");
    });
    Pass(1.1f);
    Touch(GetUI<PayDialogUI>(), "OKButton");
    Pass(1.1f);
  };
  // Emptied before each of the two losses, so that an address in it afterwards means that the page
  // was loaded anew and doesn't wait for an answer that is lost.
  PageHere::open->address.clear();
  LoseTheLineAfter(lobby, agree);   // the order's number is lost: nothing is paid
  web.For(0.3);
  EXPECT_EQ(sold(), 0);
  EXPECT_FALSE(PageHere::open->address.empty());
  Pass(5);
  PageHere::open->address.clear();
  agree();
  // This time the order gets through and is paid, but the news of it is dropped. After the
  // reconnection the page has to be loaded anew and the count has to stay at 1.
  const auto send = std::exchange(lobby.captain.send, [](Command, const std::string&) {});
  Answer();   // to the store
  web.Until([&] { return sold() == 1; });
  lobby.captain.send = send;
  LoseTheLineAfter(lobby, [] {});
  web.For(0.3);
  EXPECT_EQ(sold(), 1);
  EXPECT_FALSE(PageHere::open->address.empty()) << "it waits for ever";
  PageHere::open->onMessage("OnClickClose", {});
  Pass(1);
  gMakeWebView = nullptr;
  gLauncherUrl = launcher;
}

TEST_F(Mall, GiftsHaveAHallAndAParade) {
  Open<WebShopAllGiftUILogic>();
  Frame();
  Frame();
  web.Until([] { return Datas<WebShop>().mShelves.pages.Count() > 0; });
  Frame();
  Frame();
  EXPECT_TRUE(CellOf(GetUI<WebShopAllGiftUILogic>(), "sv_GoodsGrid", 0).IsActiveInHierarchy());
  GameManager::UIManager().BackUIFrame();
  Frame();
  Frame();
  Open<WebShopRecommendGiftUILogic>();
  Frame();
  Frame();
  // The shelves are shared by the mall's pages and may still hold goods from the hall. Waiting for
  // a page of goods isn't enough, they have to belong to the parade's shop.
  web.Until([] {
    constexpr int kTonight = 301;
    const MallShelves& shelves = Datas<WebShop>().mShelves;
    return shelves.shop == kTonight && shelves.pages.Count() > 0;
  });
  // Without a touch the parade moves on by itself, so after this time its first page is no longer
  // the selected one.
  Pass(6);
  auto& parade = GetUI<WebShopRecommendGiftUILogic>();
  EXPECT_FALSE(GetUIGameObject(CellOf(parade, "grd_RecommonPage", 0), "select")->IsActive());
}

TEST_F(Mall, TheLastOfManyGiftShopsIsWithinReach) {
  Open<WebShopAllGiftUILogic>();
  Frame();
  Frame();
  web.Until([] { return Datas<WebShop>().mShelves.pages.Count() > 0; });
  const auto hall = Datas<WebShop>().webShopList[0];
  // Fills the hall up to ten shops with copies of the first one. Each copy gets an id of its own,
  // from 9001 on, because the page is opened by id and has to find the last.
  for (int id = 9001; hall->subShop.size() < 10; ++id) {
    hall->subShop.push_back(New<webShopUnit>(*hall->subShop[0]));
    hall->subShop.back()->id = id;
  }
  auto& page = Open<WebShopGiftUILogic>(MallShopPath{hall->id, hall->subShop.back()->id});
  Pass(0.5f);
  // The tenth cell can be touched only if the row has scrolled to it on opening.
  EXPECT_TRUE(ClickPoint(CellOf(page, "grd_ChildShopGrid", 9)));
}

TEST_F(Mall, WhoeverFetchesMoneyComesBackToWhatHeLookedAt) {
  // Covers the present page with the one for buying money and goes back, then lets time pass for
  // whatever the uncovered page loads again.
  const auto fetchMoney = [&] {
    Open<RechargeUILogic>();
    Pass(0.7f);
    GameManager::UIManager().BackUIFrame();
    Pass(0.7f);
    web.For(0.1);
    Pass(0.1f);
  };
  TapCell(OpenMall(), "listGrd_subShopList", 1);
  ASSERT_EQ(Datas<WebShop>().curSelectShopID, ThisWeek);
  fetchMoney();
  EXPECT_EQ(Datas<WebShop>().curSelectShopID, ThisWeek);

  auto& items = Open<ArenaItemSettingsUILogic>(1);
  Pass(0.1f);
  // Tab and item are both away from where the screen begins, so a page that started over on its
  // return would show it.
  TapCell(items, "Tags", 2);
  items.SelectArenaItem(3);
  const std::string chosen = TextOf(items, "ItemName");
  fetchMoney();
  EXPECT_EQ(TextOf(items, "ItemName"), chosen);
  EXPECT_TRUE(CellOf(items, "Tags", 2).Get<Toggle>()->Value());
}

TEST_F(Mall, OtherScreensBuyTheirOwnGoods) {
  // These goods are kept in mOtherGoods, apart from the shelves, so other screens can sell them
  // without the mall being open.
  WebShopRequest::RequestGoodsOf(webshopGood_ArenaItemGoods);
  web.Until([] { return Datas<WebShop>().mOtherGoods.Count() > 0; });
  const auto goods = Datas<WebShop>().mOtherGoods.begin()->second;
  EXPECT_EQ(WebShopGoodsLeft(goods->id), 99);
  // An id that the mall hasn't told gives -1, which can't be mistaken for sold out.
  EXPECT_EQ(WebShopGoodsLeft(1), -1);
  BuyWebShopGoods(goods->id, 2);
  web.Until([&] { return WebShopGoodsLeft(goods->id) == 97; });
}

TEST_F(Mall, ABattleItemCostsWhatTheMallAsks) {
  const auto dear = FirstRow(&StdArenaItem::item_quality, 2);
  auto& settings = Open<ArenaItemSettingsUILogic>(0);
  Frame();
  Frame();
  web.Until([&] { return WebShopGoodsLeft(dear->BDCGoodsId) > 0; });
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(dear->BDCGoodsId);
  // The item's table has a price too. If the two were equal, the test couldn't tell which of them
  // the screen shows and charges.
  ASSERT_NE(goods->coinPriceFen, GetMetaData<StdItem_Stuff>(dear->item_id)->quick_buy_price);
  settings.SelectArenaItem(std::uint32_t(dear->id));
  // Returns the price that the window showed before the purchase. Closing the results afterwards
  // clears the way for the next round.
  const auto buy = [&](const char* count) {
    Tap(settings, "Buy");
    const auto input = GetUIComponet<InputField>(*settings.GetGameObject(), "CenterAnchor/Input");
    input->Set(count);
    Frame();
    const std::string price = GetUIComponet<Label>(*settings.GetGameObject(), "MoneyCount")->text;
    Tap(settings, "BuyButton");
    web.For(0.2);
    Frame();
    CloseByName("GiftsResultUILogic");
    Pass(0.7f);
    return price;
  };
  const int diamonds = Money(goods->coinType), left = WebShopGoodsLeft(goods->id);
  EXPECT_EQ(buy("2"), ToText(2 * goods->coinPriceFen));
  EXPECT_EQ(Money(goods->coinType), diamonds - 2 * goods->coinPriceFen);
  // More than are left: the number has to stay where the first purchase brought it, and a toast
  // names the item.
  buy("500");
  EXPECT_EQ(WebShopGoodsLeft(goods->id), left - 2) << "there aren't so many";
  EXPECT_TRUE(
      Toasts().Contains(Localise("ID_ArenaItem_desc130024", GetMetaData<StdItem_Stuff>(dear->item_id)->item_name)));
}

TEST_F(Mall, ARefillIsChosenAndAgreedTo) {
  const auto item = FirstRow(&StdArenaItem::item_quality, 1);
  auto& settings = Open<ArenaItemSettingsUILogic>(0);
  Frame();
  Frame();
  web.Until([&] { return WebShopGoodsLeft(item->BDCGoodsId) > 0; });
  settings.SelectArenaItem(std::uint32_t(item->id));
  const auto wanted = [&] { return Datas<ArenaItems>().GetArenaItem(std::uint32_t(item->id))->AutoBuyNum; };
  // Opens the dialog, touches one amount and leaves by the given button. It returns the price
  // shown after the touch, which is empty when no amount is chosen.
  const auto choose = [&](int amount, const char* end) {
    Tap(settings, "AutoBuy");
    const auto& dialog = GetUI<ArenaItemRefill>();
    TapCell(dialog, "grdGrid", amount);
    Frame();
    const std::string price = GetUIComponet<Label>(*dialog.GetGameObject(), "lblPrice")->text;
    Tap(dialog, end);
    return price;
  };
  EXPECT_NE(choose(1, "btnClosePanel"), "") << "what it costs at once";
  EXPECT_EQ(wanted(), 0u) << "he hasn't agreed";
  choose(1, "btnOk");
  // The amount with index 1 stands for 20 pieces, and it is stored by the OK, not by the touch.
  EXPECT_EQ(wanted(), 20u);
  // The dialog opens with the 20 still chosen. The same touch takes the choice away, so there is
  // no price, and OK stores 0.
  EXPECT_EQ(choose(1, "btnOk"), "");
  EXPECT_EQ(wanted(), 0u) << "the second touch switches it off";
}

TEST_F(Mall, GoodsOfTheEveningWaitForTheNextOneAfterMidnight) {
  // At 2:10 the evening's goods are over. The next midnight is 21 hours and 50 minutes away, (21 *
  // 60 + 50) * 60 = 78600 seconds; the check leaves 5 seconds for the time that the test takes.
  lobby.world.MoveClock("2:10");
  SetServerTime(room.time());
  OpenMall(Today);
  const auto goods = FindBy(Datas<WebShop>().GetShopGoodsList(), &webShopGoodsUnit::scheduleOffSwitch, 1);
  ASSERT_TRUE(goods);
  EXPECT_TRUE(goods->IsPreTimeState());
  EXPECT_NEAR(goods->scheduleOffTimeStamp - room.time(), (21 * 60 + 50) * 60, 5) << "at the next midnight";
  // Sent straight to the server, past the checks of the client, so the refusal is the server's
  // own.
  Send(CSM_GMDP_SHOP_BUY, {.GoodsID = std::uint32_t(goods->id), .Num = 1, .Version = std::uint32_t(goods->version)});
  EXPECT_EQ(Money(29), 500) << "the servers know their hours, too";
}

TEST_F(Mall, TheDialogStaysForGoodsThatHaveTheirTime) {
  OpenMall(ThisWeek);
  const auto goods = Datas<WebShop>().GetShopGoodsList()[0];
  auto& window = Open<WebShopNormalUILogic>(goods->id);
  web.For(0.2);
  Frame();
  const auto known = Datas<WebShop>().GetWebShopGoodsUnit(goods->id);
  // The goods can't be bought now but go on sale in 600 seconds. The window has to stay open for
  // them, and the tap has to give the reason.
  known->canBuy = false;
  known->scheduleSellBeforeShowSwitch = 1;
  known->scheduleSellTimeStamp = CurServerTime() + 600;
  window.OnGoodsInfo(goods->id);
  Tap(window, "btn_BuyButton");
  EXPECT_TRUE(Toasts().Contains(Localise("ID_webShopPreShowNotice"))) << "it says why not";
  // Goods without contents aren't a damaged answer: the window has to stay and show their title,
  // although there is no item to take a name from.
  known->itemPkgs.clear();
  known->itemPkgList.clear();   // only the VIP level rises
  window.OnGoodsInfo(goods->id);
  EXPECT_TRUE(window.IsVisible());
  EXPECT_EQ(GetUIComponet<Label>(*window.GetGameObject(), "lbl_ItemName")->text, ToText(goods->title));
}
