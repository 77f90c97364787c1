// The market among captains: what its gateway is asked, what players see of it, and what they trade.
#include "core/switches.h"
#include "core/text/server_time.h"
#include "data/global/market/market_queries.h"
#include "data/global/player/player.h"
#include "engine/device/secrets.h"
#include "engine/lang/base64.h"
#include "handlers/market/bourse.h"
#include "handlers/market/gateway.h"
#include "market/BourseGoodsInfoTips.h"
#include "market/BourseGoodsWindow.h"
#include "market/BourseMainUILogic.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"
#include "ui/common/QuickUI.h"

namespace {
constexpr int kBlackGold = 26;

struct MarketHere : CaptainHere {
  MarketHere() {
    SetServerTime(std::uint32_t(room.time()));
    gSwitches.Market = {.game = "standin-market-v", .key = "standin-market-key-of-32-letters"};
    standin::Happen(standin::FirstLogin, room);
    room.Said(PROTO_SECOND_PASSWORD::SM_PASSWORD_INFO) = {.have_password = true};
    standin::Happen(standin::EachLogin, room);
    room.Tell(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO);
    Datas<Player>().PlayerInfo->Id = room.role;
    Open<BourseMainUILogic>();
    Settle();
  }
  ~MarketHere() override { gSwitches.Market = {}; }
  void Settle() { Frame(), web.For(0.3), Pass(0.2f); }
  void Turn(BourseSubUIType tab) { TapCell(market, "grdHandleType", int(tab) - int(BourseSubUIType::Buy)), Settle(); }
  SceneObject& Goods(int index) { return CellOf(market, "grdItem", index); }

  WebHere web{lobby};
  BourseMainUILogic& market = GetUI<BourseMainUILogic>();
};
}

TEST(MarketGateway, QueriesAndSignsAreWhatItExpects) {
  EXPECT_EQ(InterestQuery({"A", "B"}, 2),
            R"({"pageNo":"1","pageSize":2,"action":2,"dataTypes":[1,2,3,4],"filts":{"relation":"OR","list":[)"
            R"({"dataType":2,"field":"goodsid_app","fieldType":"STRING","symValue":"equal","value":"A"},)"
            R"({"dataType":2,"field":"goodsid_app","fieldType":"STRING","symValue":"equal","value":"B"}]}})");
  EXPECT_EQ(ToBase64(EncryptCbc("0123456789abcdef0123456789abcdef", "0123456789abcdef", "1001")),
            "IC7UMhKgEV5mxOl8lSTcTw==");
}

TEST(MarketGateway, AnAnswerIsReadWholeOrNotAtAll) {
  auto& bourse = Datas<Bourse>();
  const std::string entry = R"({"bill":[{}],"goods":[{"goodsid_app":"g1","goods_num":1}],"item":[{}],"user":{}})";
  const auto page = [](const std::string& entries) {
    return R"({"success":"True","msg":"Ok","data":{"data":{"total":"7","data":[)" + entries + "]}}}";
  };
  TakeBourseGoods(page(entry), BourseSubUIType::Selling, true);
  EXPECT_EQ(bourse.BourseOnShelfedGoodsInfoList.size(), 1u);
  EXPECT_ANY_THROW(TakeBourseGoods(page(R"({"bill":[]})"), BourseSubUIType::Selling, true));
  EXPECT_EQ(bourse.BourseOnShelfedGoodsInfoList.size(), 1u);
  TakeBourseGoods(page(""), BourseSubUIType::Selling, true);
  EXPECT_TRUE(bourse.BourseOnShelfedGoodsInfoList.empty());
}

TEST_F(MarketHere, AWeaponIsBought) {
  const int purse = Money(kBlackGold);
  ASSERT_GT(purse, 0);
  ASSERT_FALSE(Datas<Bourse>().BourseGoodsInfoList.empty());
  Touch(Weak<SceneObject>(&Goods(0))), Pass(0.5f);
  Tap(market, "btnSure");
  auto& offer = GetUI<BourseGoodsInfoTips>();
  ASSERT_TRUE(offer.IsVisible());
  Pass(1), Tap(offer, "BuyButton"), Settle();
  EXPECT_LT(Money(kBlackGold), purse);
  Turn(BourseSubUIType::Buyed);
  EXPECT_EQ(Datas<Bourse>().BourseBuyedGoodsInfoList.size(), 1u);
}

TEST_F(MarketHere, WhatIsPutOnSaleCanBeWithdrawn) {
  Turn(BourseSubUIType::Sell);
  Touch(Weak<SceneObject>(&Goods(0))), Pass(0.5f);
  Tap(market, "btnSell");
  auto& window = GetUI<BourseGoodsWindow>();
  ASSERT_TRUE(window.IsVisible());
  GetUIGameObject(*window.GetGameObject(), "GoodsPrice")->Get<InputField>()->Set("5000");
  Tap(window, "Ok"), Settle();
  Turn(BourseSubUIType::Selling);
  ASSERT_EQ(Datas<Bourse>().BourseOnShelfedGoodsInfoList.size(), 1u);
  SendToServerBourseOffShelfGoods(Datas<Bourse>().BourseOnShelfedGoodsInfoList[0]->GooodsId), Settle();
  Turn(BourseSubUIType::Selling);
  EXPECT_TRUE(Datas<Bourse>().BourseOnShelfedGoodsInfoList.empty());
}
