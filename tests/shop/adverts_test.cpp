// Offers on pictures: a touch asks for the one that is shown, and what is bought for good goes.
#include "data/global/shops/recharge.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "shop/ShopUILogic.h"
#include "shop/recharge/LoginAdUILogic.h"
#include "shop/recharge/RechargeAdUILogic.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_RECHARGE_IMAGE;

namespace {
struct Adverts : Lobby, testing::Test {
  // Static because the callback that counts captures nothing. It keeps its value from test to
  // test, so it is set to 0 before use.
  static inline int sClosed = 0;
};
// The id also serves as the kind of recharge, so advert 6 belongs to the goods of type 6. Its text
// holds two lines, parted by two semicolons; of each, what follows the ampersand is shown.
TImageInfo Advert(std::uint32_t id, std::uint32_t place, bool canBuy) {
  return {.image_data = TImageData{.id = id,
                                   .text = "3&Double;;2&Today",
                                   .index = place,
                                   .show_count = 1,
                                   .buy_count = 1,
                                   .is_delete = true,
                                   .chongzhi_typeid = id},
          .is_can_buy = canBuy};
}
}

TEST_F(Adverts, SellWhatTheyShowUntilItIsBought) {
  SetLocalText("ID_RechargeAd_cannotbuy", "Not now");
  Datas<Recharge>().RechargeBuyItems = {PROTO_RECHARGE::TItemInfo{.ItemID = "six", .Type_ID = 6},
                                        PROTO_RECHARGE::TItemInfo{.ItemID = "thirty", .Type_ID = 30}};
  // They arrive in the wrong order on purpose: 6 has place 1 and therefore cell 0, while 30 has
  // place 2 and cell 1. A touch must go by what is shown.
  Receive(SM_IMAGE_LIST, {.image_infos = {Advert(30, 2, false), Advert(6, 1, true)}});
  sClosed = 0;
  Open<RechargeAdUILogic>(RechargeAdUILogic::Closed([](int) { ++sClosed; }));
  Frame();
  Frame();
  auto& adverts = GetUI<RechargeAdUILogic>();
  EXPECT_EQ(TextsOf(adverts, "textLabel"), "Double, Today, Double, Today");
  Touch(&CellOf(adverts, "ZhouQiScrollView/Grid", 1));
  EXPECT_EQ(Toasts().back(), "Not now");
  Touch(&CellOf(adverts, "ZhouQiScrollView/Grid", 0));
  EXPECT_EQ(Sent(CM_IMAGE_BUY).id, 6u);
  EXPECT_EQ(ToText(Sent(CM_IMAGE_BUY).goods_id), "six");
  // The answer to the purchase doesn't take the picture away yet, even when the page reloads.
  Receive(SM_IMAGE_BUY, {.iD = 6, .goods_id = "six", .is_can_buy = false});
  adverts.ReloadDatas();
  EXPECT_EQ(TextsOf(adverts, "textLabel"), "Double, Today, Double, Today") << "seen for the last time today";

  // This message does remove it. When the second one follows, the page is empty: it must close by
  // itself and call back exactly once.
  Receive(SM_IMAGE_INFO, {.id = 6, .buy_count = 1, .is_can_buy = false});
  EXPECT_EQ(TextsOf(adverts, "textLabel"), "Double, Today");
  Receive(SM_IMAGE_INFO, {.id = 30, .buy_count = 1, .is_can_buy = false});
  Frame();
  Frame();
  EXPECT_FALSE(adverts.IsVisible());
  EXPECT_EQ(sClosed, 1);
}

TEST_F(Adverts, ANoticeWithAPictureLeadsOnAndTheNextOneFollows) {
  using PROTO_ACTIVITY::TNotice;
  // The page and the test share this list, so the test can see from it whether a notice is left.
  const LoginAds adverts(List<LoginAdData>{{TNotice{.id = 12, .strGuideId = "7"}}, {TNotice{.id = 13}}});
  const auto open = [&] {
    Open<LoginAdUILogic>(adverts);
    Frame();
    Frame();
  };
  open();
  auto& screen = GetUI<LoginAdUILogic>();
  Touch(screen, "GotoButton");
  Pass(0.5f);
  EXPECT_TRUE(GetUI<ShopUILogic>().IsVisible());
  EXPECT_FALSE(screen.IsVisible());
  // Leading on to the shop has not used the notice up: the first one is shown again.
  open();
  // Each cancel takes one notice off the list, and the callback opens the page again as long as
  // one is left. After the second cancel it finds nothing and the page stays closed.
  screen.SetCloseCallback([&] {
    if (!adverts->empty()) Open<LoginAdUILogic>(adverts);
  });
  Touch(screen, "CancelButton");
  Frame();
  Frame();
  Frame();
  EXPECT_TRUE(screen.IsVisible());
  EXPECT_FALSE(IsShown(screen, "GotoButton")) << "the second one leads nowhere";
  Touch(screen, "CancelButton");
  Frame();
  Frame();
  EXPECT_FALSE(screen.IsVisible());
}
