// What a captain pays and owns when something ends: a card, an offer, the time of a letter.
#include <gtest/gtest.h>

#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "messages/WARSHIP.h"
#include "tables/StdFightChatTitle.h"
#include "tables/StdLevelupPack.h"
#include "tools/standin/servers/topics/shops/cards.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
// One captain whose clock the test holds in its hand. Time is moved by adding seconds to now, and
// what ends with it is brought about by an event such as EachMorning, after which his purse and
// his records are compared.
struct WhenThingsEnd : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  std::int64_t now = 1'766'995'200;
  const Scenario nothing;
  World world{nothing};
  // The clock reads now through the fixture at each call, so a later change to it counts at once.
  Room room = [this] {
    Room his = world.RoomOf(world.OfUser(""));
    his.time = [this] { return now; };
    return his;
  }();
};
}

// The morning uses up the last day, yet at that same second the card still counts, for a purchase
// sent just before. Ten seconds later it does not.
TEST_F(WhenThingsEnd, AMonthCardThatHasJustEndedStillLowersThem) {
  using namespace PROTO_DIAMOND;
  room.Kept(SM_CARD_LIST).Cards = {TCard{.Id = ECardId_Month, .Remain = 1, .RemainDays = 1}};
  Happen(EachMorning, room);
  EXPECT_TRUE(MonthCard(room, ECardId_Month)) << "his touch is on its way";
  now += 10;
  EXPECT_FALSE(MonthCard(room, ECardId_Month));
}

TEST_F(WhenThingsEnd, AnOldLetterLeavesHimWhatItHolds) {
  constexpr std::uint32_t kDiamonds = 2102;
  WriteLetter(room, 1, {}, {{kDiamonds, 5000}});
  // 35 days, after which the morning clears the letter away and what it held goes to his purse.
  now += 35 * 86400;
  Happen(EachMorning, room);
  EXPECT_TRUE(room.Kept(PROTO_EMAIL::SM_LIST).Emails.empty());
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_Diamond), 5000u);
}

// The list has to fit into one message, so older letters give way. No gold may be lost by it: if
// 400 of the 3000 letters still wait, the other 2600 must have paid one piece each.
TEST_F(WhenThingsEnd, LettersThatMakeRoomLeaveHimWhatTheyHold) {
  constexpr std::uint32_t kLetter = 74, kGold = 2101, kSent = 3000;
  constexpr std::size_t kMessage = 65'516;
  const std::uint32_t before = AmountOf(room, WARSHIP::ECurrencyType_Gold);
  for (std::uint32_t i = 0; i < kSent; ++i) WriteLetter(room, kLetter, {}, {{kGold, 1}});
  const auto& letters = room.Kept(PROTO_EMAIL::SM_LIST);
  EXPECT_LT(Encode(letters).size(), kMessage);
  // Counts by template, so that other letters in the list do not disturb the sum.
  const auto waiting = std::ranges::count_if(letters.Emails, [](auto& mail) { return mail->Template == kLetter; });
  EXPECT_GT(waiting, 300);
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_Gold) - before + waiting, kSent);
}

TEST_F(WhenThingsEnd, WhatIsPaidWithRealMoneyComes) {
  // The doubled braces stand for single ones in the formatted text. The amount is in hundredths,
  // so 12 yuan are sent as 1200, and each payment gets a new order.
  const auto pay = [&](const std::string& item, int yuan) {
    return TakePayment(room, Format(R"({{"orderId":"{0}","itemId":"{1}","amount":{2},"roleId":"{3}"}})", NewOrder(room),
                                    item, yuan * 100, room.role));
  };
  auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 1, .MilitaryRank = 1};
  // A reference to the kept field, so it shows the offer as soon as learning brings one. The rank
  // in the loop's condition ends it if none comes.
  const auto& pack = room.Kept(PROTO_LEVELUP_PACK::SM_UPDATE).pack;
  while (!pack && role->MilitaryRank < 60) Learn(room, 500);
  const auto row = GetMetaData<StdLevelupPack>(int(pack->ID));
  const std::uint32_t held = AmountOf(room, WARSHIP::ECurrencyType_Diamond);
  EXPECT_EQ(pay(ToText(pack->ItemID), row->recharge), R"({"state":"paid"})");
  // At least the main reward, as the pack may hold more.
  EXPECT_GE(AmountOf(room, WARSHIP::ECurrencyType_Diamond), held + std::uint32_t(row->mainrewardnum));
  EXPECT_EQ(pack->BuyStatus, PROTO_LEVELUP_PACK::EBuyStatus_finish);

  const std::uint32_t before = AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond);
  // No offer goes by this name, so the money itself is turned into currency, ten for each yuan: 12
  // * 10 = 120.
  EXPECT_EQ(pay("pack_12", 12), R"({"state":"paid"})");
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond), before + 120) << "nobody knows for which pack";
}

TEST_F(WhenThingsEnd, APageOfPhrasesIsPaidOnce) {
  using namespace PROTO_SETTING;
  // A page that costs something, since a free one would not show a second payment.
  const auto page = FirstRow<StdFightChatTitle>([](auto& title) { return title.num1 > 0; });
  Earn(room, std::uint32_t(page->itemid2), 1000);
  // The command's page number is one lower than the row's id. The second request finds the page
  // open and must leave the purse as it is.
  for (int i = 0; i < 2; ++i) Ask(CM_SETTING_QUICKCHAT_OPENPAGE, {.nPage = std::uint32_t(page->id - 1)});
  EXPECT_EQ(AmountOf(room, std::uint32_t(page->itemid2)), 1000u - std::uint32_t(page->num1));
}
