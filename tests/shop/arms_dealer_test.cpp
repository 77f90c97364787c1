// The arms dealer as a player meets him: buy goods, earn a box, look at cards, keep one.
#include "shop/dealer/ArmsDealerUILogic.h"

#include "data/global/items/storage.h"
#include "data/global/market/munition_store.h"
#include "data/global/player/currencies.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "shop/dealer/ArmsDealerSelectUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMunitionStore.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MUNITION_STORE;

namespace {
// What a look at a card is paid with.
constexpr std::uint32_t kScroll = 1500031;
struct ArmsDealer : Lobby, testing::Test {
  ArmsDealer() {
    // Opens the tables only if this item can't be found yet, so tables that are already there stay
    // as they are.
    if (!FindMetaData<StdItem_Stuff>(int(kScroll))) OpenMetaData();
    // This server is built without a scenario, so the fixture writes the purse into the kept
    // messages and then tells them. The sums below start from these 1000 diamonds.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "1", .Gold = 100000};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 1000;
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  }
  // Two frames are enough to show the page. Time for cards to turn is left to the tests that need
  // it.
  template <class T>
  T& Show() {
    Open<T>();
    Frame();
    Frame();
    return GetUI<T>();
  }
  static int Diamonds() { return int(Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond)); }
  static std::uint32_t Scrolls() { return Datas<Storage>().GetStuffCountByStdID(kScroll); }

  // Declared before room, which refers into it.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(ArmsDealer, EachLookHasAPriceOfItsOwn) {
  StdMunitionStore rules = *GetMetaData<StdMunitionStore>(1);
  // Works on a copy of the row and puts it back, so the first look has no price and the label must
  // be empty.
  rules.item_id_1 = rules.item_num_1 = 0;   // the first one is free
  SetMetaData(rules);
  // The text is reduced to its figure, so the label can be compared with the bare price.
  SetLocalText("ID_StdMunitionStore_miaoshu008", "{0}");
  // Requests go nowhere here, so no answer can replace the box that is set by hand below.
  gLink.send = [](Command, std::string) {};
  auto& box = GetUI<ArmsDealerSelectUILogic>();
  for (const auto& [looks, price] : {std::pair(0u, ""), {1u, "2"}}) {
    // The count is of looks already taken, so the page must show the price of the next: after none
    // the first one, after one the second, which costs 2.
    Datas<MunitionStore>().MunitionBoxInfo = TSCM_MUNITION_STORE_BOX_INFO{.selectCnt = looks};
    Show<ArmsDealerSelectUILogic>();
    EXPECT_EQ(TextOf(box, "CurrenAuthenNeed"), price);
    box.Close();
    Frame();
  }
}

TEST_F(ArmsDealer, PurchasesCostWhatIsShownAndEarnBoxes) {
  SetLocalText("ID_StdMunitionStore_Rebate", "{0}% off");
  auto& dealer = Show<ArmsDealerUILogic>();
  Touch(dealer, "LotteryDraw");
  Frame();
  EXPECT_FALSE(GetUI<ArmsDealerSelectUILogic>().IsVisible()) << "without a box there is nothing to open";

  Touch(&CellOf(dealer, "StuffGrid", 0));   // three a day, a fifth cheaper than usual
  // Five presses, yet the number stops at 15: three purchases of five pieces are the most for a
  // day.
  for (int i = 0; i < 5; ++i)
    for (auto& plus : GetUIGameObject(*dealer.GetGameObject(), "PlusButton")->GetBelow<Touchable>()) {
      plus->HearPress(true);
      plus->HearPress(false);
    }
  EXPECT_EQ(TextOf(dealer, "BuyNumber"), "15") << "they come five at a time";
  EXPECT_EQ(TextOf(dealer, "Buy/MoneyNumber"), "135");
  Touch(dealer, "BuyButton");
  // A fifth off 135 is 27, which leaves 108.
  EXPECT_EQ(TextOf(dealer, "DiscountPanel/DiscountPrice"), "108");
  EXPECT_EQ(TextOf(dealer, "DiscountPanel/DiscountDesc"), "20% off");
  // The first button just shows the offer. Nothing is paid until he agrees, and then 1000 - 108 =
  // 892 remain.
  EXPECT_EQ(Diamonds(), 1000);
  Touch(dealer, "OKButton");
  Frame();
  EXPECT_EQ(Diamonds(), 892);
  // Purchases count towards the box, not pieces: three, though he received 15.
  EXPECT_EQ(TextOf(dealer, "NumLabel"), "3/20");
  EXPECT_TRUE(GetUIGameObject(CellOf(dealer, "StuffGrid", 0), "SoldOutBG")->IsActive());
  EXPECT_FALSE(GetUIGameObject(CellOf(dealer, "StuffGrid", 1), "SoldOutBG")->IsActive());
}

TEST_F(ArmsDealer, LooksCostMoreEachTimeAndOneCardIsKept) {
  // Two boxes are waiting, so there is a next one to open once and none after it. This must be set
  // before the dealer is shown.
  room.Kept(SCM_MUNITION_STORE_INFO).boxnum_total = 2;
  standin::Give(room, kScroll, 12);
  Show<ArmsDealerUILogic>();
  auto& box = Show<ArmsDealerSelectUILogic>();
  std::uint32_t left = 12;
  // The prices rise by the order of the looks and not by the card: the fourth card costs 3 as the
  // third look. The 12 scrolls go down to 11, 9 and 6.
  for (const auto& [card, price] : {std::pair("CardIndex1", 1u), {"CardIndex2", 2u}, {"CardIndex4", 3u}}) {
    Touch(box, Format("{0}/AuthenSp", card));
    EXPECT_EQ(Scrolls(), left -= price);
    EXPECT_FALSE(IsShown(box, Format("{0}/CardItemName", card))) << "it takes a moment to turn";
    Pass(1);
    EXPECT_TRUE(IsShown(box, Format("{0}/CardItemName", card)));
  }
  // The card that he didn't pay for stays covered.
  EXPECT_FALSE(IsShown(box, "CardIndex3/CardItemName"));

  // He may keep a card without having looked at it. It is his only after a moment, and the others
  // remain unclaimed.
  Touch(box, "CardIndex3/Card");
  Touch(box, "CardIndex3/CardGetBtn");
  EXPECT_FALSE(IsShown(box, "CardIndex3/HasGet"));
  Pass(2);
  EXPECT_TRUE(IsShown(box, "CardIndex3/HasGet"));
  EXPECT_FALSE(IsShown(box, "CardIndex1/HasGet"));

  Touch(box, "OpenNextBtn");
  Frame();
  EXPECT_FALSE(IsShown(box, "CardIndex3/CardItemName")) << "the next box lies there";
  // No look is paid for in this box, which shows that looking isn't needed to finish it.
  Touch(box, "CardIndex1/Card");
  Touch(box, "CardIndex1/CardGetBtn");
  Pass(2);
  EXPECT_FALSE(IsShown(box, "OpenNextBtn")) << "it was the last one";
}
