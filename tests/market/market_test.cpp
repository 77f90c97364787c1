// The market among captains: what its gateway is asked, what players see of it, and what they trade.
#include <random>

#include "core/doors/waiting.h"
#include "core/lookups/ship_names.h"
#include "core/stages/depot_stage.h"
#include "core/switches.h"
#include "core/text/server_time.h"
#include "data/global/market/bourse_rules.h"
#include "data/global/market/goods_payload.h"
#include "data/global/market/goods_views.h"
#include "data/global/market/market_queries.h"
#include "data/global/market/own_goods.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "engine/device/secrets.h"
#include "engine/lang/base64.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/skin.h"
#include "handlers/market/bourse.h"
#include "handlers/market/gateway.h"
#include "market/BourseGoodsInfoTips.h"
#include "market/BourseGoodsWindow.h"
#include "market/BourseMainUILogic.h"
#include "market/GoodsCell.h"
#include "market/trades.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBourseItem.h"
#include "tables/StdBourseShow.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"
#include "tools/standin/servers/topics/market/market.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/web.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_BOURSE;

namespace {
// Currency types as the purse knows them. Prices and bids are paid in kBlackGold; the charge for
// putting goods on sale is taken from kGold.
constexpr int kGold = 2, kBlackGold = 26;

// Each test starts with a captain who is logged in and has the market open. He trades through the
// windows of the client, while other captains come from NewCaptain and act through Ask, straight
// at the server. Both sides share one world, so a test can change a listing there and then see
// what the client makes of it.
struct MarketHere : CaptainHere {
  MarketHere() {
    // The client's clock and the room's must agree: whether a sale has begun is judged by both, on
    // one side with CurServerTime, on the other with room.time().
    SetServerTime(std::uint32_t(room.time()));
    // The switches are global and outlive the fixture, so the destructor empties Market again.
    gSwitches.Market = {.game = "standin-market-v", .key = "standin-market-key-of-32-letters"};
    standin::Happen(standin::FirstLogin, room);
    // Written before EachLogin, so that the login already finds a captain with a password.
    // need_validation isn't set here; the test of a bid that waits for the password sends it
    // itself.
    room.Kept(PROTO_SECOND_PASSWORD::SM_PASSWORD_INFO) = {.have_password = true};
    standin::Happen(standin::EachLogin, room);
    room.Tell(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO);
    // The player's own id has to be the room's role, since that is how the server names him, for
    // instance as the leading bidder of a listing.
    Datas<Player>().PlayerInfo->Id = room.role;
    Open<BourseMainUILogic>();
    Settle();
  }
  ~MarketHere() override { gSwitches.Market = {}; }
  // The order matters: a frame in which the last touch takes effect, then 0.3 seconds for the web,
  // then game time in which the answer can be shown. An answer slower than that isn't waited for,
  // so a test with a late one calls web.For itself.
  void Settle() {
    Frame();
    web.For(0.3);
    Pass(0.2f);
  }
  // The cell is the tab's distance from Buy, so Buy is cell 0. This holds as long as the enum
  // lists the tabs in the order of the grid.
  void Turn(BourseSubUIType tab) {
    TapCell(market, "grdHandleType", int(tab) - int(BourseSubUIType::Buy));
    Settle();
  }
  // He joins the world of the first captain and so meets the same listings. His 20000 cover the
  // bids below: the listings chosen there cost less than 9000, and a bid goes at most 101 above
  // that.
  standin::Room NewCaptain(const char* login) {   // with money to spend
    standin::Captain& captain = lobby.world.OfAccount(login);
    lobby.world.Meet(captain);
    standin::Room his = lobby.world.RoomOf(captain);
    standin::Earn(his, kBlackGold, 20000);
    return his;
  }
  // Other captains have no client here, so their purse is read from the currency message that
  // their room keeps. It needs an entry for kBlackGold, which the money from NewCaptain brings.
  static std::uint32_t MoneyOf(standin::Room& captain) {
    return FindBy(captain.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO).Currencys, &PROTO_ROLE::TCurrency::CurrencyType,
                  std::uint32_t(kBlackGold))
        ->CurrencyNum;
  }
  // Calls the server's answer to a command directly, past the windows and past gLink. The answer
  // has run when this returns, so purses can be compared in the next line.
  template <class Body>
  static void Ask(standin::Room& captain, ToServer<Body> command, const Body& body) {
    (*standin::FindAnswer(command))(captain, Encode(body));
  }
  const Label& Text(const UIBase& screen, const char* name) {
    return *GetUIGameObject(*screen.GetGameObject(), name)->Get<Label>();
  }
  // Fills in the window but doesn't confirm. The caller taps Ok, and can thus read the sums first
  // or try a second price in the same window.
  void PutOnSale(const BourseOpenWinData& goods, const char* count, const char* price) {
    auto& window = GetUI<BourseGoodsWindow>();
    Open<BourseGoodsWindow>(goods);
    Pass(0.5f);
    GetUIGameObject(*window.GetGameObject(), "InputNum")->Get<InputField>()->Set(count);
    GetUIGameObject(*window.GetGameObject(), "GoodsPrice")->Get<InputField>()->Set(price);
  }
  // Row IDs are the item's number times ten plus a last digit for one of a kind, so dividing by
  // ten gives the item: 12010120 and 12010121 both lead to 1201012. The result is 0 if the market
  // takes nothing of that type.
  static int OfKind(int type) {   // an item that the market takes
    const auto offer = FirstRow<StdBourseItem>([=](auto& row) {
      const auto item = ItemOnOffer(row);
      return item && item->item_type == type;
    });
    return offer ? offer->ID / 10 : 0;
  }
  SceneObject& Goods(int index) { return CellOf(market, "grdItem", index); }

  // Members are made before the constructor's body runs, so web is in place when the market window
  // opens and asks for its first list.
  WebHere web{lobby};
  BourseMainUILogic& market = GetUI<BourseMainUILogic>();
};
}

// The query is compared as text, so the order of the fields and their quotes count too: pageNo is
// a string, pageSize a number. Two goods numbers give two conditions joined by OR.
TEST(MarketGateway, QueriesAndSignsAreWhatItExpects) {
  EXPECT_EQ(InterestQuery({"A", "B"}, 2),
            R"({"pageNo":"1","pageSize":2,"action":2,"dataTypes":[1,2,3,4],"filts":{"relation":"OR","list":[)"
            R"({"dataType":2,"field":"goodsid_app","fieldType":"STRING","symValue":"equal","value":"A"},)"
            R"({"dataType":2,"field":"goodsid_app","fieldType":"STRING","symValue":"equal","value":"B"}]}})");
  // A known answer for a fixed key, start vector and text. Another padding, mode or encoding would
  // change it, and the signs with it.
  EXPECT_EQ(ToBase64(EncryptCbc("0123456789abcdef0123456789abcdef", "0123456789abcdef", "1001")),
            "IC7UMhKgEV5mxOl8lSTcTw==");
}

// A page replaces the list as a whole. Here success and total come as strings, while the page in
// ABadGatewayTakesNothingAway has them as a boolean and a number; the reader has to take both.
TEST(MarketGateway, AnAnswerIsReadWholeOrNotAtAll) {
  auto& bourse = Datas<Bourse>();
  const std::string entry = R"({"bill":[{}],"goods":[{"goodsid_app":"g1","goods_num":1}],"item":[{}],"user":{}})";
  const auto page = [](const std::string& entries) {
    return R"({"success":"True","msg":"Ok","data":{"data":{"total":"7","data":[)" + entries + "]}}}";
  };
  TakeBourseGoods(page(entry), BourseSubUIType::Selling, true);
  EXPECT_EQ(bourse.BourseOnShelfedGoodsInfoList.size(), 1u);
  // This entry lacks goods, item and user. The reader must throw before it touches the list, so
  // the one listing from the first page is still there.
  EXPECT_ANY_THROW(TakeBourseGoods(page(R"({"bill":[]})"), BourseSubUIType::Selling, true));
  EXPECT_EQ(bourse.BourseOnShelfedGoodsInfoList.size(), 1u);
  // A page without entries is a proper answer, unlike the broken one before it, and therefore does
  // empty the list.
  TakeBourseGoods(page(""), BourseSubUIType::Selling, true);
  EXPECT_TRUE(bourse.BourseOnShelfedGoodsInfoList.empty());
}

TEST_F(MarketHere, AWeaponTellsForWhichShipsItIs) {
  // With a known text in place, the first line of the tip can be foretold: "For: ", the ships, and
  // a line break.
  SetLocalText("ID_Bourse_jys_Describe017", "For: {0}");
  for (int type = 1; type <= 6; ++type)
    EXPECT_EQ(gSpriteFace(GameUtil::GetUIShipType_Bourse(4, type)), Format("class/{0}", type));
  // A touch on a cell chooses the goods, and btnSure then opens the tip for what is chosen. The
  // other tests go the same way, on other tabs with btnAuction or btnSell.
  Touch(Weak<SceneObject>(&Goods(0)));
  Pass(0.5f);
  Tap(market, "btnSure");
  const auto offer = OfferOf(ListedGoods(Datas<Bourse>().BourseGoodsInfoList[0]));
  const std::string ships = GameUtil::GetShipTypeNameLong(MarketShipTypeOf(*offer));
  // With an empty name the comparison below would prove nothing about the ships.
  ASSERT_NE(ships, "");
  const std::string about = Text(GetUI<BourseGoodsInfoTips>(), "About").text;
  EXPECT_TRUE(about.starts_with("For: " + ships + "\n")) << about;
}

TEST_F(MarketHere, AWeaponIsBoughtAlsoAfterASilentServer) {
  const int purse = Money(kBlackGold);
  ASSERT_GT(purse, 0);
  ASSERT_FALSE(Datas<Bourse>().BourseGoodsInfoList.empty());
  auto& offer = GetUI<BourseGoodsInfoTips>();
  // The whole way from the cell to the purchase, so that the second attempt shows that each of
  // these buttons still works. The ASSERT in it leaves just the lambda; the test itself goes on.
  const auto buy = [&] {
    Touch(Weak<SceneObject>(&Goods(0)));
    Pass(0.5f);
    Tap(market, "btnSure");
    ASSERT_TRUE(offer.IsVisible());
    Pass(1);
    Tap(offer, "BuyButton");
    Settle();
  };
  // From here on commands to the server are dropped without an answer. The former link is kept and
  // put back for the second attempt.
  const auto answers = std::exchange(gLink.send, [](Command, const std::string&) {});
  buy();
  // Nobody answers, so the client has to give up waiting by itself within these 31 seconds.
  // Otherwise the waiting screen would still cover the buttons.
  Pass(31);
  EXPECT_FALSE(IsWaitingUIVisible());
  EXPECT_EQ(Money(kBlackGold), purse);
  gLink.send = answers;
  buy();
  Answer();   // it may be on its way, after all
  EXPECT_LT(Money(kBlackGold), purse);
  Turn(BourseSubUIType::Buyed);
  // Two attempts, but one purchase: the dropped one left no trace at the server.
  EXPECT_EQ(Datas<Bourse>().BourseBuyedGoodsInfoList.size(), 1u);
}

TEST_F(MarketHere, AnOfferThatIsOverCloses) {
  Touch(Weak<SceneObject>(&Goods(0)));
  Pass(0.5f);
  Tap(market, "btnSure");
  Pass(1);
  EXPECT_TRUE(GetUI<BourseGoodsInfoTips>().IsVisible());
  // One second past the end. Nothing is sent to the client, so the open tip must notice by the
  // clock alone that its offer is over.
  SetServerTime(Datas<Bourse>().BourseGoodsInfoList[0]->OffShelfTime() + 1);
  Pass(1);
  EXPECT_FALSE(GetUI<BourseGoodsInfoTips>().IsVisible());
}

TEST_F(MarketHere, ASilentServerTakesNothingAndTheButtonsWorkAfterwards) {
  standin::Room ben = NewCaptain("ben");
  auto& all = standin::MarketOf(room).all;
  const int purse = Money(kBlackGold), gold = Money(kGold);
  const auto answers = gLink.send;
  // Runs the same steps twice, first with a link that drops commands. After 31 seconds the waiting
  // must be over and both purses must hold what they held at the start of the test. Then the link
  // is put back and the steps must work.
  const auto twice = [&](const auto& ask) {   // in vain, then in earnest
    gLink.send = [](Command, const std::string&) {};
    ask();
    Pass(31);
    EXPECT_FALSE(IsWaitingUIVisible());
    EXPECT_EQ(Money(kBlackGold), purse);
    EXPECT_EQ(Money(kGold), gold);
    gLink.send = answers;
    ask();
    // Some of the actions bring up this dialog at the second attempt and some don't, hence the
    // question whether it is open.
    if (IsOpenByName("DialogUILogic")) Answer();   // to pay again: it may be on its way, after all
  };
  const std::size_t listed = all.size();
  Turn(BourseSubUIType::Sell);
  twice([&] {
    Touch(Weak<SceneObject>(&Goods(0)));
    Pass(0.5f);
    Tap(market, "btnSell");
    auto& window = GetUI<BourseGoodsWindow>();
    GetUIGameObject(*window.GetGameObject(), "GoodsPrice")->Get<InputField>()->Set("5000");
    Tap(window, "Ok");
    Settle();
  });
  // One more and not two: the attempt that was dropped has put nothing on sale.
  ASSERT_EQ(all.size(), listed + 1);
  EXPECT_LT(Money(kGold), gold);
  // Gives back what the sale cost in gold. The next call of twice compares with the gold from the
  // start of the test and would fail without it.
  standin::Earn(room, kGold, std::uint32_t(gold - Money(kGold)));
  Turn(BourseSubUIType::Selling);
  // This tab has a screen of its own on top of the market, so its cells and buttons are looked up
  // there and not in market.
  const UIBase& selling = *market.GetSubTopUI();
  twice([&] {
    TapCell(selling, "grdItem", 0);
    Tap(selling, "btnShelfDown");
    Settle();
  });
  // A withdrawn listing stays in the world's list and is merely closed. It is the last one, as it
  // was added last.
  EXPECT_FALSE(all.back()->isOpen);
  Turn(BourseSubUIType::Notice);
  ASSERT_FALSE(Datas<Bourse>().BourseGoodsInfoList.empty());
  twice([&] {
    Touch(Weak<SceneObject>(&Goods(0)));
    Pass(0.5f);
    Tap(market, "btnAuction");
    Pass(1);
    auto& offer = GetUI<BourseGoodsInfoTips>();
    Tap(offer, "AddButton");
    Tap(offer, "BuyButton");
    Settle();
  });
  EXPECT_LT(Money(kBlackGold), purse);
}

TEST_F(MarketHere, ABidBuysNothingIfTheSaleBeginsWhileHeTypesHisPassword) {
  Turn(BourseSubUIType::Notice);
  ASSERT_FALSE(Datas<Bourse>().BourseGoodsInfoList.empty());
  Touch(Weak<SceneObject>(&Goods(0)));
  Pass(0.5f);
  Tap(market, "btnAuction");
  Pass(1);
  auto& offer = GetUI<BourseGoodsInfoTips>();
  ASSERT_TRUE(offer.IsVisible());
  // Now a password is asked for before money is spent, so the bid made below is held back until
  // the password has been accepted.
  Receive(PROTO_SECOND_PASSWORD::SM_PASSWORD_INFO, {.have_password = true, .need_validation = true});
  const int purse = Money(kBlackGold);
  Tap(offer, "AddButton");
  Tap(offer, "BuyButton");
  Settle();
  const auto goods = Datas<Bourse>().BourseGoodsInfoList[0];
  // While the bid waits, the time for bids runs out: one second past SellStartTime the goods are
  // sold at a price instead.
  SetServerTime(std::uint32_t(goods->SellStartTime + 1));
  // The password is right, which would release the bid. It was meant for an auction that is over,
  // so the purse must stay as it is and the tip stay open.
  Receive(PROTO_SECOND_PASSWORD::SM_CODE_NUMBER, {.code = PROTO_SECOND_PASSWORD::ECode_Verify_Password_Success});
  Settle();
  EXPECT_EQ(Money(kBlackGold), purse);
  EXPECT_TRUE(offer.IsVisible()) << "he sees the new price, and decides";
}

TEST_F(MarketHere, WhatIsPutOnSaleCanBeWithdrawn) {
  DepotStage::DepotReady = true;   // as in the game: he has been told of all his weapons
  Dispatch(PROTO_ROOM_MAIN::SM_DATA_END, "");
  // A reference, so its size follows what the server sends, while before keeps the number from the
  // beginning.
  const auto& weapons = Datas<Weapons>().mWeaponList;
  const std::size_t before = weapons.size();
  Turn(BourseSubUIType::Sell);
  Touch(Weak<SceneObject>(&Goods(0)));
  Pass(0.5f);
  Tap(market, "btnSell");
  auto& window = GetUI<BourseGoodsWindow>();
  ASSERT_TRUE(window.IsVisible());
  GetUIGameObject(*window.GetGameObject(), "GoodsPrice")->Get<InputField>()->Set("5000");
  Tap(window, "Ok");
  Settle();
  Turn(BourseSubUIType::Selling);
  ASSERT_EQ(Datas<Bourse>().BourseOnShelfedGoodsInfoList.size(), 1u);
  // Goods on offer leave the captain's own list when the sale is opened, not when a buyer comes.
  EXPECT_EQ(weapons.size(), before - 1);
  SendToServerBourseOffShelfGoods(Datas<Bourse>().BourseOnShelfedGoodsInfoList[0]->GooodsId);
  Settle();
  // Checked before the next Turn, so the weapon has to come back with the server's answer and not
  // through opening a tab again.
  EXPECT_EQ(weapons.size(), before) << "he sees it at once";
  Turn(BourseSubUIType::Selling);
  EXPECT_TRUE(Datas<Bourse>().BourseOnShelfedGoodsInfoList.empty());
  // DepotReady is static and would otherwise stay set for the tests that follow.
  DepotStage::DepotReady = false;
}

TEST_F(MarketHere, WhatHeChoseToSellStaysChosenWhenGoodsBeforeItGo) {
  Turn(BourseSubUIType::Sell);
  const List<BourseOpenWinData> own = GoodsToSell({.kind = GoodsKind::Weapon, .part = 1});
  ASSERT_GE(own.size(), 2u);
  // Names the chosen one of the first two cells, or gives an empty string if neither is marked.
  const auto chosen = [&] {
    std::string name;
    for (int i = 0; i < 2; ++i)
      if (GetUIGameObject(Goods(i), "sprSelected")->IsActive()) name = GetUIComponet<Label>(Goods(i), "lblName")->text;
    return name;
  };
  Touch(Weak<SceneObject>(&Goods(1)));
  const std::string before = chosen();
  // The goods in cell 0 go, so those chosen in cell 1 move up to cell 0. The choice has to follow
  // the goods; kept as an index, it would now mark the neighbour.
  room.Send(PROTO_WEAPON::SM_WEAPON_DELETE, {.WeaponID = own[0].Uid});
  OnDelegateReceiveourseBourseFollowGoods();
  EXPECT_EQ(chosen(), before);
  // The name alone wouldn't settle it, since two weapons can have the same name; the mark must
  // have moved to cell 0 as well.
  EXPECT_TRUE(GetUIGameObject(Goods(0), "sprSelected")->IsActive());
}

TEST_F(MarketHere, MaterialsAreSoldInPortions) {
  constexpr std::uint32_t kMaterials = 1001, kPlates = 1201012;
  auto goods = GoodsToSell({.tab = BourseSubUIType::Sell, .kind = GoodsKind::Stack, .group = kMaterials, .part = 1});
  const auto plates = std::ranges::find(goods, kPlates, &BourseOpenWinData::ItemId);
  ASSERT_NE(plates, goods.end());
  const std::uint32_t held = Held(kPlates);
  const int gold = Money(kGold), purse = Money(kBlackGold);
  auto& window = GetUI<BourseGoodsWindow>();
  // 30 pieces at 21 each. The price is above what the market accepts for them, so Ok must take
  // nothing from the depot.
  PutOnSale(*plates, "30", "21");
  Tap(window, "Ok");
  Settle();
  EXPECT_EQ(Held(kPlates), held) << "too dear";
  // The window is still open with its 30 pieces, so just the price changes. 30 times 18 makes 540;
  // a fee of 27, one twentieth, goes off, and 513 are left for the seller.
  GetUIGameObject(*window.GetGameObject(), "GoodsPrice")->Get<InputField>()->Set("18");
  EXPECT_EQ(Text(window, "TotalNum").text, "540");
  EXPECT_EQ(Text(window, "SalesServiceFeePrice").text, "27");
  EXPECT_EQ(Text(window, "SalesSuccessGetPrice").text, "513");
  Tap(window, "Ok");
  Settle();
  EXPECT_EQ(Held(kPlates), held - 30);
  // The 50 gold are paid for putting the goods on sale. They are apart from the fee of 27, which
  // comes off the price once there is a buyer.
  EXPECT_EQ(Money(kGold), gold - 50);

  standin::Room buyer = NewCaptain("ben");
  const auto listing = standin::MarketOf(room).all.back();
  Turn(BourseSubUIType::Selling);
  EXPECT_EQ(Datas<Bourse>().BourseOnShelfedGoodsInfoList.size(), 1u);
  // The server knows a listing by its number, the client and the gateway by "g" and that number.
  Ask(buyer, CSM_BUY_GOODS, {.GoodsNo = Format("g{0}", listing->number)});
  EXPECT_EQ(Money(kBlackGold), purse + 513);
  // The tab isn't turned here: after the money has come, the client must ask for the list by
  // itself. It gets a little over a second to do so, and Settle then brings the answer.
  Pass(1.1f);
  Settle();
  EXPECT_TRUE(Datas<Bourse>().BourseOnShelfedGoodsInfoList.empty()) << "it goes as the money comes";
  Turn(BourseSubUIType::Selled);
  EXPECT_EQ(Datas<Bourse>().BourseSelledGoodsInfoList.size(), 1u);
}

// A bid is paid when it is made and given back when another one tops it. With a price of 500, ben
// pays 501, eva's equal 501 is refused and costs her nothing, and her 601 takes the lead and
// returns ben his 501.
TEST_F(MarketHere, WhoLeadsAtTheEndHasTheGoods) {
  standin::Room ben = NewCaptain("ben"), eva = NewCaptain("eva");
  const std::uint32_t purse = MoneyOf(ben);
  // Wanted is a listing whose sale is still ahead, since that is when bids are taken, and one that
  // the 20000 of both captains can pay.
  const auto& all = standin::MarketOf(room).all;
  const auto shown =
      std::ranges::find_if(all, [&](auto& one) { return one->sells > room.time() && one->price < 9000; });
  ASSERT_NE(shown, all.end());
  const auto listing = *shown;
  const std::string number = Format("g{0}", listing->number);
  const auto first = std::uint32_t(listing->price) + 1;
  Ask(ben, CSM_AUCTION_GOODS, {.GoodsNo = number, .Price = first});
  EXPECT_EQ(MoneyOf(ben), purse - first);
  Ask(eva, CSM_AUCTION_GOODS, {.GoodsNo = number, .Price = first});
  EXPECT_EQ(MoneyOf(eva), purse) << "no more than before";
  Ask(eva, CSM_AUCTION_GOODS, {.GoodsNo = number, .Price = first + 100});
  EXPECT_EQ(MoneyOf(ben), purse);
  // The listing is shared with the world, so this ends its auction there. The next SharedSecond
  // then hands the goods to whoever leads.
  listing->sells = room.time();
  standin::Happen(standin::SharedSecond, room);
  EXPECT_EQ(listing->buyer, eva.role);
}

TEST_F(MarketHere, ACardSaysWhoHasWonAndNotWhoLedWhenHeLookedLast) {
  standin::Room eva = NewCaptain("eva");
  standin::Earn(room, kBlackGold, 20000);
  const auto& all = standin::MarketOf(room).all;
  const auto listing = *std::ranges::find_if(
      all, [&](auto& one) { return one->isOpen && one->sells > room.time() && one->price < 9000; });
  const std::string number = Format("g{0}", listing->number);
  const auto first = std::uint32_t(listing->price) + 1;
  // He bids at the server directly, and opening the tab afterwards fetches the listing with him in
  // the lead.
  Ask(room, CSM_AUCTION_GOODS, {.GoodsNo = number, .Price = first});
  Turn(BourseSubUIType::Auction);
  const auto isShown = [&](const char* mark) {
    return GetUIGameObject(CellOf(*market.GetSubTopUI(), "grdItem", 0), mark)->IsActive();
  };
  EXPECT_TRUE(isShown("sprAuctionTag"));
  Ask(eva, CSM_AUCTION_GOODS, {.GoodsNo = number, .Price = first + 100});
  // The card still holds the record from before eva's bid, in which he leads. Judged by that and
  // the clock he would have won, so the client must ask again once the auction is over.
  SetServerTime(listing->sells + 1);
  Pass(2);
  Settle();
  Pass(1);
  EXPECT_TRUE(isShown("sprAuctionFail"));
  EXPECT_FALSE(isShown("sprAuctionSuccess"));
}

TEST_F(MarketHere, WhoIsOutbidMeanwhileSeesItAndKeepsHisChoice) {
  standin::Room eva = NewCaptain("eva");
  standin::Earn(room, kBlackGold, 20000);
  Turn(BourseSubUIType::Notice);
  Touch(Weak<SceneObject>(&Goods(0)));
  const auto goods = Datas<Bourse>().BourseGoodsInfoList[0];
  const auto price = ParseOrZero<std::uint32_t>(goods->GoodsPrice);
  // Her bid reaches the server while his client still shows the old price. His bid of one more
  // than that is therefore too low, and the refusal must bring him the new price.
  Ask(eva, CSM_AUCTION_GOODS, {.GoodsNo = goods->GooodsId, .Price = price + 100});
  BidFor(goods, price + 1);
  Pass(1);
  Settle();
  EXPECT_EQ(Datas<Bourse>().BourseGoodsInfoList[0]->GoodsPrice, ToText(price + 100));
  EXPECT_TRUE(GetUIGameObject(Goods(0), "sprSelected")->IsActive());
}

// The gateway and the player's own lists have ways of their own to narrow goods; here the thing itself tells it.
static bool IsFound(const BourseOpenWinData& goods, const GoodsSearch& search) {
  // Judges goods by their own record, as a check on both ways of searching. Kind and group must
  // match; part, star, ship type and properties restrict nothing when they are 0.
  const auto offer = OfferOf(goods);
  const auto view = InitBourseGoodsPropertyBase(goods);
  // A lambda, because a weapon's record is read just when a search asks for its refits. Goods from
  // the market carry that record with them; the captain's own have no Goods and are looked up by
  // Uid.
  const auto refits = [&] {
    const auto own = goods.Goods ? nullptr : Datas<Weapons>().GetWeapon(int(goods.Uid));
    return int((own ? own->Weapon : DeSerializerWeaponData(goods.Goods->ItemData))->ChangeProps.size());
  };
  return offer->Type == int(search.kind) && offer->Type2 == int(search.group) &&
         (!search.part || MarketPartOf(*offer) == search.part) && (!search.star || view->star == search.star) &&
         (!search.shipType || view->shipType == search.shipType) &&
         (!search.properties || refits() == search.properties);
}
// Wraps a listing of the server in the client's type, with the three fields that the check needs,
// so that one set of rules serves both sides.
static bool IsFound(const standin::Listing& listing, const GoodsSearch& search) {
  const Ref<BourseGoodsInfo> goods = New<BourseGoodsInfo>();
  goods->ItemData = listing.record;
  goods->ItemStdID = listing.item;
  goods->IsItemTo = listing.isOneOfAKind;
  return IsFound(ListedGoods(goods), search);
}
// Two searches without a narrower filter, the first ordered from the dearest down, then one for
// each value of one filter at a time. That makes 12 for weapons (2 and twice 5), 7 for kinds with
// stars and 2 for the others.
static List<GoodsSearch> SearchesOf(const Row<StdBourseShow>& kind, int part) {
  enum { Weapons = 3, Pets = 39, Devices = 47, Keepsakes = 66, OfficerGear = 73 };
  const GoodsSearch all{.kind = std::uint32_t(kind->Type), .group = std::uint32_t(kind->Type2), .part = part};
  List<GoodsSearch> searches{all, all};
  searches[0].order = PriceNegative;
  // Starts from the plain search again, so that filters don't add up and a failure points to one
  // of them.
  const auto add = [&](int GoodsSearch::* what, int value) {
    searches.push_back(all);
    searches.back().*what = value;
  };
  const bool hasStars =
      kind->Type == Pets || kind->Type == Devices || kind->Type == Keepsakes || kind->Type == OfficerGear;
  for (int value = 1; value <= 5; ++value) {
    if (hasStars) add(&GoodsSearch::star, value);
    if (kind->Type == Weapons) {
      add(&GoodsSearch::shipType, value);
      add(&GoodsSearch::properties, value);
    }
  }
  return searches;
}
TEST_F(MarketHere, EachKindOpensAtATouchAndFoldsAtTheNext) {
  Turn(BourseSubUIType::Sell);
  const auto kinds = SortedBy(&StdBourseShow::Order, RowsWhere(&StdBourseShow::IsShow, 1));
  const auto isOpen = [&](int kind) {
    return GetUIGameObject(CellOf(market, "tblSort", kind), "Children")->IsActiveInHierarchy();
  };
  // Cell 0 stands for all goods, so the sum begins at kind 1. It must equal what kind 0 gives,
  // which fails if goods are missing from the kinds or counted in two of them.
  std::size_t count = 0;
  TapCell(market, "tblSort", 0);
  Settle();   // all
  for (int i = 1; i < int(kinds.size()); ++i) {
    TapCell(market, "tblSort", i);
    Settle();
    EXPECT_TRUE(isOpen(i)) << i;
    count += GoodsToSell({.kind = std::uint32_t(kinds[i]->Type), .group = std::uint32_t(kinds[i]->Type2)}).size();
  }
  // The loop has left the last kind open, so this is the second touch on it and must fold it.
  TapCell(market, "tblSort", int(kinds.size()) - 1);
  Settle();
  EXPECT_FALSE(isOpen(int(kinds.size()) - 1));
  EXPECT_EQ(GoodsToSell({.kind = 0}).size(), count) << "all of them together";
}

// Compares the real way of a search, from GoodsQuery through the server's answer to
// TakeBourseGoods, with a plain walk over the listings by IsFound. The searches in the captain's
// own goods are held against the same rules.
TEST_F(MarketHere, EverySearchFindsWhatThereIs) {
  constexpr std::size_t kGoods = 400;
  const auto& bourse = Datas<Bourse>();
  auto& all = standin::MarketOf(room).all;
  // A fixed seed, so that a failure comes back with the same goods and prices at the next run.
  std::mt19937 dice(7);
  // made is fixed before the loop, so copies are drawn from the first listings alone. Prices run
  // from 1 to 9000, and numbers go on from the size of the list.
  for (const std::size_t made = all.size(); all.size() < kGoods;) {
    const Ref<standin::Listing> copy = standin::Listing(*all[dice() % made]);
    copy->number = std::uint32_t(all.size()) + 1;
    copy->price = 1 + dice() % 9000;
    all.push_back(copy);
  }
  const auto pages = [&](const GoodsSearch& search) {
    List<std::int64_t> prices;
    // The total still belongs to the search before until the first page has been read, so page 1
    // is asked for in any case.
    for (int page = 1; page == 1 || int(prices.size()) < bourse.BourseGoodsTotal; ++page) {
      standin::WebAsk ask{.body = GoodsQuery(search, page), .header = [&](const std::string& name) {
                            return name == "sign" ? GetBourseSign(room.role) : std::string(room.role);
                          }};
      TakeBourseGoods(standin::AllWebAnswers().at("/market/get_goods_list")(room, ask), search.tab, true);
      for (const auto& one : bourse.BourseGoodsInfoList) prices.push_back(ParseStrict<std::int64_t>(one->GoodsPrice));
      // Ends the walk if the total promises more than the pages bring; otherwise it would never
      // finish.
      if (bourse.BourseGoodsInfoList.empty()) break;
    }
    return prices;
  };
  int found = 0;
  for (const auto& kind : RowsWhere(&StdBourseShow::IsShow, 1)) {
    constexpr int kManuals = 83;   // in the books' tab unread ones are items
    if (!kind->Type || kind->Type == kManuals) continue;
    for (const int part : GetPropertyList<std::int32_t>(kind, "SmallType"))
      for (const GoodsSearch& search : SearchesOf(kind, part)) {
        List<std::int64_t> wanted;
        // Goods whose sale is still ahead are left out, since this search is for what can be
        // bought now.
        for (const auto& one : all)
          if (one->sells <= room.time() && IsFound(*one, search)) wanted.push_back(one->price);
        // Prices are compared rather than listings, so the order is checked too, and listings of
        // the same price may come in either order.
        std::ranges::sort(wanted);
        if (search.order == PriceNegative) std::ranges::reverse(wanted);
        found += int(wanted.size());
        EXPECT_EQ(pages(search), wanted) << kind->Type << " " << kind->Type2 << " " << part << ", star " << search.star
                                         << ", ship " << search.shipType << ", refits " << search.properties;
        // Here the wide list of own goods is narrowed by IsFound and held against the narrow
        // search. Just the numbers are compared, not the order.
        const auto own = GoodsToSell({.tab = BourseSubUIType::Sell, .kind = search.kind, .group = search.group});
        EXPECT_EQ(std::ptrdiff_t(GoodsToSell(search).size()),
                  std::ranges::count_if(own, [&](auto& goods) { return IsFound(goods, search); }))
            << "own ones: " << kind->Type << " " << kind->Type2 << " " << part << ", star " << search.star;
      }
  }
  // Without this, empty results on both sides would pass. Most listings can turn up in several
  // searches, so the sum has to exceed their number.
  EXPECT_GT(found, int(kGoods));
  // Both parts are searched for as kind 83, but the rows differ: part 1 is known by the group
  // 1003, part 2 by the type 83. So books are checked here by themselves.
  for (const int part : {1, 2}) {   // books: to read, and read
    const GoodsSearch search{.kind = 83, .group = 1003, .part = part};
    const auto isBook = [&](auto& one) {
      const auto offer = GetMetaData<StdBourseItem>(int(one->item * 10 + one->isOneOfAKind));
      return one->sells <= room.time() && (part == 1 ? offer->Type2 == 1003 : offer->Type == 83);
    };
    EXPECT_EQ(std::ptrdiff_t(pages(search).size()), std::ranges::count_if(all, isBook)) << part;
  }
}

TEST_F(MarketHere, EachTabBeginsAtItsFirstPage) {
  const auto own = Datas<Weapons>().GetWeapon(int(GoodsToSell({.kind = GoodsKind::Weapon, .part = 1}).at(0).Uid));
  // Twelve more weapons beside the one he has make at least 13, more than a page of 12. With a
  // single page in the Sell tab, the check at the end could not fail.
  for (std::uint32_t i = 1; i <= 12; ++i) {
    // A copy by value, so that the new WeaponID doesn't change the weapon it is taken from.
    PROTO_WEAPON::TWeaponData weapon = *own->Weapon;
    weapon.WeaponID = 990000 + i;
    room.Send(PROTO_WEAPON::SM_WEAPON_APPEND, {.Weapon = weapon});
  }
  SetLocalText("ID_Bourse_Button_Description040", "{0}/{1}");
  const auto page = [&] { return Text(market, "lblPage").text; };
  // 13 goods at 12 a page make two pages, so the button has somewhere to go.
  Datas<Bourse>().BourseGoodsTotal = 13;
  OnDelegateBourseGoodsList(BourseSubUIType::Buy);
  Tap(market, "btnPageNext");
  ASSERT_EQ(page(), "2/2");
  Turn(BourseSubUIType::Sell);
  EXPECT_TRUE(page().starts_with("1/")) << page();
}

TEST_F(MarketHere, WhoBuysTheLastOfAPageSeesTheOneBefore) {
  SetLocalText("ID_Bourse_Button_Description040", "{0}/{1}");
  auto& all = standin::MarketOf(room).all;
  const int part = MarketPartsOf(GetStdBourseShowByType(3))[0];   // with which the market begins
  const auto weapon = std::ranges::find_if(all, [&](auto& one) {
    const auto offer = GetMetaData<StdBourseItem>(int(one->item * 10 + one->isOneOfAKind));
    return offer->Type == 3 && MarketPartOf(*offer) == part;
  });
  ASSERT_NE(weapon, all.end());
  // Taken by value before the loop below closes the listings, so the copies keep the state the
  // weapon had before. Adding to the list may also make the iterator invalid.
  const standin::Listing sample = **weapon;
  for (auto& one : all) one->isOpen = false;
  // Thirteen weapons at 10 to 22 fill one page of 12 and leave the dearest, at 22, alone on the
  // second. Hence the 22 that the purse loses later.
  for (int i = 0; i < 13; ++i) {
    const Ref<standin::Listing> one = standin::Listing(sample);
    one->number = std::uint32_t(all.size()) + 1;
    one->price = 10 + i;
    one->sells = room.time() - 100;
    all.push_back(one);
  }
  const auto open = [&](int index) {
    Touch(Weak<SceneObject>(&Goods(index)));
    Pass(0.5f);
    Tap(market, "btnSure");
    Pass(1);
  };
  const auto& shown = Datas<Bourse>().BourseGoodsInfoList;
  auto& offer = GetUI<BourseGoodsInfoTips>();
  // The listings were changed behind the client's back; leaving the tab and returning makes it ask
  // again.
  Turn(BourseSubUIType::Notice);
  Turn(BourseSubUIType::Buy);
  ASSERT_EQ(shown.size(), 12u);
  // Nobody answers at this address, so the next page can't come. The page number may change only
  // together with the goods, and must therefore stay at 1.
  const std::string address = std::exchange(Datas<Bourse>().BourseGateWayURL, "http://127.0.0.1:1");
  Tap(market, "btnPageNext");
  Settle();
  EXPECT_EQ(Text(market, "lblPage").text, "1/2") << "it hasn't come";
  Datas<Bourse>().BourseGateWayURL = address;
  Tap(market, "btnPageNext");
  Settle();
  ASSERT_EQ(shown.size(), 1u);
  const int purse = Money(kBlackGold);
  open(0);
  Tap(offer, "BuyButton");
  Settle();
  // A second round: the purchase has emptied page 2, and the request for the page before it comes
  // after that.
  Settle();
  EXPECT_EQ(Money(kBlackGold), purse - 22);
  EXPECT_EQ(shown.size(), 12u);
  EXPECT_EQ(Text(market, "lblPage").text, "1/1");

  open(0);   // two want the same
  standin::Room ben = NewCaptain("ben");
  // The tip is open for the same goods that ben buys now. The client doesn't know it yet, so the
  // refusal must come from the server, with a toast and without loss of money.
  Ask(ben, CSM_BUY_GOODS, {.GoodsNo = shown[0]->GooodsId});
  const std::size_t told = Toasts().size();
  Tap(offer, "BuyButton");
  Settle();
  EXPECT_EQ(Money(kBlackGold), purse - 22);
  EXPECT_GT(Toasts().size(), told);
}

namespace {
struct Reply {
  int status = 200;
  std::string body;
  double delay = 0;   // seconds
};
// A web server in a thread of its own that takes the place of the gateway. Replies are used up in
// order, one for each request, and the last is repeated for whatever follows.
struct MoodyGateway {   // says one reply after the other
  explicit MoodyGateway(List<Reply> replies) : all(std::move(replies)) {
    http.Post("/get_goods_list", [this](const httplib::Request&, httplib::Response& response) {
      // next is atomic because requests may be answered on several threads at once. With five
      // replies, the fifth request and the sixth both get index 4.
      const Reply& reply = all[std::min<std::size_t>(next++, all.size() - 1)];
      std::this_thread::sleep_for(std::chrono::duration<double>(reply.delay));
      response.status = reply.status;
      response.set_content(reply.body, "text/html");
    });
    // One request for each connection, so that no idle connection holds up the stop.
    http.set_keep_alive_max_count(1);
    // The port is bound before the thread starts, so the address is known here. The constructor
    // then waits until the server runs, and a test can ask at once.
    Datas<Bourse>().BourseGateWayURL = Format("http://127.0.0.1:{0}", http.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
  }
  // In this order: the client forgets its open requests, the server stops listening, and then the
  // thread can be joined. A thread not joined would end the program when it is destroyed.
  ~MoodyGateway() {
    ForgetWebRequests();
    http.stop();
    thread.join();
  }
  const List<Reply> all;
  std::atomic<std::size_t> next = 0;
  httplib::Server http;
  std::thread thread;
};
}
TEST_F(MarketHere, ABadGatewayTakesNothingAway) {
  const auto page = [](const std::string& number) {
    return R"({"success":true,"msg":"ok","data":{"data":{"total":1,"data":[{"bill":[{}],"item":[{}],"user":{},)"
           R"("goods":[{"goodsid_app":")" +
           number + R"("}]}]}}})";
  };
  const auto& shown = Datas<Bourse>().BourseGoodsInfoList;
  const auto before = shown;
  ASSERT_FALSE(before.empty());
  // The loop uses up the first three replies; page 2 gets the late one and the Notice tab the new
  // one.
  MoodyGateway gateway({{.status = 500},
                        {.body = "<html>Maintenance</html>"},
                        {.body = page("half").substr(0, 90)},
                        {.body = page("late"), .delay = 0.6},
                        {.body = page("new")}});
  for (const char* mood : {"500", "HTML", "half a page"}) {
    const std::size_t told = Toasts().size();
    RequestBourseGoodsList(GoodsQuery(GoodsSearch{}, 1), BourseSubUIType::Buy);
    Settle();
    EXPECT_GT(Toasts().size(), told) << mood;
    EXPECT_EQ(shown, before) << mood;
  }
  // The late answer takes 0.6 seconds. After 0.1 the tab is turned, and its own request is
  // answered first. The late one arrives during the last wait and must be dropped, or it would
  // overwrite the list that both tabs share.
  RequestBourseGoodsList(GoodsQuery(GoodsSearch{}, 2), BourseSubUIType::Buy);
  web.For(0.1);
  Turn(BourseSubUIType::Notice);   // another tab, the same list
  web.For(0.8);
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(shown[0]->GooodsId, "new");
}

TEST_F(MarketHere, APartOfAKindKeepsTheOrderByPrice) {
  const auto isDearestFirst = [&] {
    return std::ranges::is_sorted(Datas<Bourse>().BourseGoodsInfoList, std::greater(),
                                  [](auto& goods) { return ParseStrict<std::int64_t>(goods->GoodsPrice); });
  };
  Tap(market, "btnTimeAndPriceSearch/Button");
  TapCell(market, "btnTimeAndPriceSearch/Box/List", 0);
  Settle();
  ASSERT_TRUE(isDearestFirst());
  const auto& parts = GetUIGameObject(CellOf(market, "tblSort", 1), "Children")->Children();
  // Touching a part sends a new search, which has to carry along the order chosen before.
  Touch(Weak<SceneObject>(parts.at(1).get()));
  Settle();
  // A list of one would be in order whatever the search had asked for.
  ASSERT_GT(Datas<Bourse>().BourseGoodsInfoList.size(), 1u);
  EXPECT_TRUE(isDearestFirst());
}

TEST_F(MarketHere, AfterABidThatListingAloneIsAskedForAgain) {
  Turn(BourseSubUIType::Notice);
  auto& list = Datas<Bourse>().BourseGoodsInfoList;
  const auto shown = std::ranges::find_if(list, [](const auto& goods) {
    const auto offer = OfferOf(ListedGoods(goods));
    return offer && offer->IsAuction == 1 && ParseStrict<std::int64_t>(goods->GoodsPrice) < 9000;
  });
  ASSERT_NE(shown, list.end());
  const std::string number = (*shown)->GooodsId;
  const std::size_t count = list.size();
  // Forgets what was asked until now, so that the requests counted below come from the bid alone.
  web.asked.clear();
  BidFor(*shown, ParseStrict<std::uint32_t>((*shown)->GoodsPrice) + 100);
  Settle();
  EXPECT_TRUE(web.asked.empty()) << "the gateway doesn't know yet";
  // The client puts off its question until the gateway can know of the bid. It must then ask once,
  // for this number, and change the entry in place, so the length of the list stays the same.
  Pass(0.6f);
  Settle();
  ASSERT_EQ(web.asked.size(), 1u);
  EXPECT_NE(web.asked[0].second.body.find(number), std::string::npos);
  EXPECT_EQ(list.size(), count);
  EXPECT_EQ(list.ByGoodsNo(number)->AuctionPlayerID, room.role);
}

TEST_F(MarketHere, AnOpenListingTellsWhatOthersBidMeanwhile) {
  Turn(BourseSubUIType::Notice);
  ASSERT_FALSE(Datas<Bourse>().BourseGoodsInfoList.empty());
  Touch(Weak<SceneObject>(&Goods(0)));
  Pass(0.5f);
  Tap(market, "btnAuction");
  Pass(1);
  const auto& offer = GetUI<BourseGoodsInfoTips>();
  ASSERT_TRUE(offer.IsVisible());
  // The same goods number with another price, as a later answer would bring it. The entry in the
  // list is replaced, and the open tip must show the new price and not the one it was opened with.
  const auto newer = New<BourseGoodsInfo>(*Datas<Bourse>().BourseGoodsInfoList[0]);
  newer->GoodsPrice = "7654321";
  Datas<Bourse>().BourseGoodsInfoAppend(newer, BourseSubUIType::Notice);
  OnDelegateBourseGoodsList(BourseSubUIType::Notice);
  // Digits are grouped by four from the right, so 7654321 becomes 765,4321.
  EXPECT_EQ(TextOf(offer, "PriceIconLable"), "765,4321");
}

TEST_F(MarketHere, AHeldPictureTellsHowFarAThingHasCome) {
  const auto weapon = Datas<Bourse>().BourseGoodsInfoList.at(0);
  ShowGoodsTip(ListedGoods(weapon), Goods(0));
  Pass(0.5f);
  const auto tip = UIByName("TipUILogic");
  ASSERT_TRUE(tip && tip->IsVisible());
  const std::string told = TextOf(*tip, "ItemDesc");
  const auto record = DeSerializerWeaponData(weapon->ItemData);
  // Level and rank are read from the weapon's own record, and each must stand somewhere in the
  // text, wherever the tip puts it.
  for (const std::string& part : {Localise("ID_Rank_Level") + ToText(record->Level),
                                  Format("{0} {1}", Localise("ID_Bourse_Button_Description015"), record->Rank)})
    EXPECT_NE(told.find(part), std::string::npos) << told;
}

// MayBuy and StateOf are asked separately because they can differ: with status 2 goods still count
// as Selling but can't be bought, while status 5 makes them Overdue in the middle of their sale.
TEST_F(MarketHere, GoodsThatTheGatewayHoldsBackAreNotTraded) {
  const std::int64_t now = CurServerTime();
  struct Case {
    int status;
    std::int64_t shownUntil;
    bool mayBuy;
    ListingState state;
  };
  // An end of showing counts only if it lies after the start of the sale, here now - 60. So 0 and
  // now - 60 don't hinder the purchase, while now - 1 has passed and makes the goods Overdue.
  for (const Case& one :
       {Case{3, now + 60, true, ListingState::Selling}, Case{3, 0, true, ListingState::Selling},
        Case{2, now + 60, false, ListingState::Selling}, Case{3, now - 1, false, ListingState::Overdue},
        Case{3, now - 60, true, ListingState::Selling},   // shown until its sale began
        Case{5, now + 60, false, ListingState::Overdue}}) {
    BourseGoodsInfo goods;
    goods.GoodsNum = 1;
    goods.GooodsStatus = one.status;
    goods.ShowEndTime = one.shownUntil;
    goods.SellStartTime = now - 60;
    goods.SellEndTime = now + 60;
    EXPECT_EQ(MayBuy(goods), one.mayBuy) << one.status << ", " << one.shownUntil - now;
    EXPECT_EQ(StateOf(goods), one.state);
  }
}

TEST_F(MarketHere, WhatIsFollowedStaysChosen) {
  Touch(Weak<SceneObject>(&Goods(0)));
  Pass(0.5f);
  const int asked = int(web.asked.size());
  // The answer to following goods must not make the client ask for the list again, which could
  // cost him his choice; the number of requests therefore stays the same.
  room.Send(SCM_BOURSE_RESULT, {.Type = EFollow, .ErrorType = 1});
  Settle();
  EXPECT_EQ(int(web.asked.size()), asked);
  EXPECT_TRUE(GetUIGameObject(*market.GetGameObject(), "btnInterest")->IsActive());
}

TEST_F(MarketHere, AThingForSaleIsNamedAsItsKindAsksFor) {   // weapons and items by their number alone
  constexpr std::uint32_t kPets = 39, kDevices = 47, kPlans = 1002;
  struct Case {
    GoodsSearch search;
    bool hasText;
  };
  // GoodsToSell lists what he owns, so he is first given items of these types; an empty list would
  // stop the test.
  for (const int item : {OfKind(kPets), OfKind(kDevices), OfKind(32)}) standin::Give(room, std::uint32_t(item), 1);
  Settle();
  for (const Case& one : {Case{{.kind = 3}, false}, Case{{.kind = kPets}, true}, Case{{.kind = kDevices}, true},
                          Case{{.kind = GoodsKind::Stack, .group = kPlans}, true},
                          Case{{.kind = GoodsKind::Stack, .group = 1001}, false}}) {
    const auto own = GoodsToSell(one.search);
    ASSERT_FALSE(own.empty()) << one.search.kind << " " << one.search.group;
    // Sid holds the Uid as text for pets, devices and plans, and stays empty for weapons and for
    // the stacks of group 1001.
    EXPECT_EQ(own[0].Sid, one.hasText ? ToText(own[0].Uid) : "") << one.search.kind << " " << one.search.group;
  }
}

TEST_F(MarketHere, ATouchOnAKindOnlyOpensIt) {
  const int asked = int(web.asked.size());
  TapCell(market, "tblSort", 2);
  Settle();
  EXPECT_EQ(int(web.asked.size()), asked);
  // The kind itself has just unfolded without a request. Touching one of its parts is what
  // searches, and does so once.
  Touch(GetUIGameObject(CellOf(market, "tblSort", 2), "Children")->Child(1));
  Settle();
  EXPECT_EQ(int(web.asked.size()), asked + 1);
}
