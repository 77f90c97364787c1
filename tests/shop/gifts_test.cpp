// All gifts in one place, as a player buys them from the stand-in's servers.
#include "core/text/server_time.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "engine/device/web_requests.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "shop/gifts/LimitedTimeGiftUILogic.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/captain/payments.h"
#include "tools/standin/servers/captain/purse.h"
#include "tools/standin/servers/lobby_here.h"
using namespace WARSHIP;

namespace {
struct AllGifts : Lobby, testing::Test {
  AllGifts() {
    if (!GetMetaData<StdItem_Stuff>(2101, false)) OpenMetaData();
    room.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Id = "1", .CreateTime = 1700000000, .MilitaryRank = 21};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Said(PROTO_ROLE::SM_ROLE_INFO));
    SetServerTime(room.time());
    standin::Happen(standin::FirstLogin, room);
    standin::Happen(standin::EachLogin, room);
  }
  ~AllGifts() override { ForgetWebRequests(); }   // the client pays, too
  NewAllWelfareUILogic& OpenAt(const GiftPath& path) {
    Open<NewAllWelfareUILogic>(path);
    Frame(), Frame();
    return GetUI<NewAllWelfareUILogic>();
  }
  void Pay(int yuan) {   // as the store does
    const std::string order =
        Format(R"("roleId": "{0}", "itemId": "gift_{1}", "amount": {2})", room.role, yuan, yuan * 100);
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

TEST_F(AllGifts, APackIsSoldOnceAllItsPlacesAreFilled) {
  SetLocalText("ID_StdFeelPack_tishimiaoshu", "Fill it first");
  auto& gifts = OpenAt({GiftKind::ChainPacks, 21});
  Touch(gifts, "BuyButton");
  EXPECT_EQ(Toasts().back(), "Fill it first");
  for (int place = 1; place < 6; ++place) {
    Touch(&CellOf(gifts, "OptionalGift", place));
    Touch(GetUIGameObject(CellOf(gifts, "RewardGrid", 1), "Choose"));
  }
  Touch(gifts, "BuyButton");
  Pay(30);
  EXPECT_EQ(Held(ECurrencyType_Diamond), 300) << "the only thing that the first place offers";
}

TEST_F(AllGifts, ALimitedGiftGoesOnceItIsBoughtOrOver) {
  auto& gifts = OpenAt({GiftKind::LimitTimeGifts});
  const auto names = [&] { return TextsOf(gifts, "Name"); };
  const std::string before = names();
  Touch(gifts, "Buy");
  Pay(18);
  EXPECT_LT(names().size(), before.size());
  SetServerTime(room.time() + 24 * 3600);
  for (int i = 0; i < 90; ++i) Frame();
  EXPECT_EQ(Datas<LimitTimeGifts>().GiftInfo.size(), 0u);
}

TEST_F(AllGifts, ADailyPackCountsForItsChest) {
  auto& gifts = OpenAt({GiftKind::DailyRecharge});
  Touch(GetUIGameObject(CellOf(gifts, "giftGrid", 0), "BuyButton"));
  Pay(1);
  EXPECT_FALSE(GetUIComponet<Button>(CellOf(gifts, "giftGrid", 0), "BuyButton")->isEnabled);
  const int before = Held(ECurrencyType_Gold);
  Touch(&CellOf(gifts, "BoxGrid", 0));
  EXPECT_EQ(Held(ECurrencyType_Gold), before + 20000);
  EXPECT_FALSE(HasDailyRechargeNews() && Datas<DailyRecharge>().IsCanReceiveDailyRechargeReward());
}

TEST_F(AllGifts, NewcomersAreOfferedWhatTheyCanBuyAtOnceUntilADayAfterItsDate) {
  constexpr std::int64_t kDate = 1767225600, kDay = 24 * 3600;   // Mark, in the rules
  SetServerTime(kDate + kDay);
  EXPECT_FALSE(IsStraightUpWelfareOpen());
  SetServerTime(kDate + kDay - 60);
  ASSERT_TRUE(IsStraightUpWelfareOpen());
  Open<LimitedTimeGiftUILogic>(LimitTimeGifts::kWelfareOffer);
  Frame(), Frame();
  auto& popUp = GetUI<LimitedTimeGiftUILogic>();
  EXPECT_NE(TextOf(popUp, "lbl_DescName"), "");
  EXPECT_TRUE(IsEnabled(popUp, "go_Buy"));
  Touch(popUp, "CloseButton");
  Frame(), Frame();
  EXPECT_FALSE(popUp.IsVisible());
}
