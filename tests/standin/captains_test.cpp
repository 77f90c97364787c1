// Captains apart from each other, over the end of the servers and over mornings.
#include <gtest/gtest.h>

#include <filesystem>

#include "data/global/records.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "engine/lang/base64.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdBourseItem.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSaleShop.h"
#include "tables/StdTask.h"
#include "tools/standin/servers/topics/market/market.h"
#include "tools/standin/servers/topics/player/platform.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/real_money.h"
#include "tools/standin/servers/world/told_again.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using PROTO_DIAMOND::SM_DIAMOND;

namespace {
// Stands outside the tests because a name may be made only once; a second one with the same words
// throws, as StandinAnswers checks.
const NumberName kTestDraws{"draws in a test"};

// A world that can be ended and begun again on the same file within one test, to see what outlasts
// the servers.
struct Captains : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  // The world goes before its file, so that nothing is left to use the file once it is removed.
  ~Captains() override {
    world.reset();
    std::filesystem::remove(mFile);
  }
  // Ends the old world, builds a new one from the same file and begins it. Rooms and references
  // taken before belong to the old world, so the tests fetch them again after each call.
  void BeginAgain() {
    world.reset();
    world.emplace(mScenario, mFile);
    world->Begin();
  }
  Room RoomOf(const char* login) { return world->RoomOf(world->OfAccount(login)); }

  static std::uint32_t Diamonds(Room room) { return room.Kept(SM_DIAMOND).Diamond; }
  // Nothing of a kind counts as 0, so that gains can be reckoned from it.
  static std::uint32_t Held(Room room, std::uint32_t kind) {
    const auto item = ItemOfKind(room, kind);
    return item ? item->Count : 0;
  }
  // Gives a copy, and an empty task if the id is not in the list; a check for progress 0 alone
  // would not tell the two apart.
  static PROTO_TASK::TTaskInfo Task(Room room, std::uint32_t id) {
    for (const auto& task : room.Kept(PROTO_TASK::SM_LIST).tasks)
      if (task->taskid == id) return *task;
    return {};
  }

 private:
  const std::string mFile = testing::TempDir() + "captains.txt";
  const Scenario mScenario = ReadScenario(SCENARIOS "/player.txt");

 public:
  // Declared last, since it is built from the scenario and the file above, and optional, so that
  // BeginAgain can end it.
  std::optional<World> world{std::in_place, mScenario, mFile};
};
}

TEST_F(Captains, KeepWhatTheyHaveAndHearWhatTheyMissed) {
  constexpr int kCruiser = 12013, kBattleship = 13013;
  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  const std::string benId = ben.role;
  ASSERT_NE(ann.role, benId);
  const std::uint32_t before = Diamonds(ben), had = Held(ben, 1200101);
  EXPECT_TRUE(Pay(ann, WARSHIP::ECurrencyType_Diamond, 100));
  // Reaches ben's room from ann's, as happens when one captain does something to another who is
  // not there.
  Room other = ann.To(benId);
  Give(other, 1200101, 3);
  // Quotes and a line break are in the text because it has to come back from the file unchanged.
  other.Post(PROTO_CHAT::SM_CHAT, {.RoleId = ann.role, .Text = "a \"gift\"\nfor you"});
  ann.Number(kTestDraws) = 7;
  // A room that belongs to nobody must be kept too, but must not be counted among the roles: there
  // are still two of them below.
  ann.To("what all share").Number(kTestDraws) = 8;
  // Only the cruiser's message is changed. The battleship must still show its own 48200
  // afterwards, which proves that the two are kept apart by their key.
  ann.Kept(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP, kCruiser).WarshipFightCapacitys[0]->FightCapacity = 5;

  BeginAgain();
  EXPECT_EQ(Diamonds(RoomOf("ann")), before - 100);
  EXPECT_EQ(RoomOf("ann").Number(kTestDraws), 7);
  EXPECT_EQ(RoomOf("ann").To("what all share").Number(kTestDraws), 8);
  EXPECT_EQ(RoomOf("ann").roles().size(), 2u);
  for (const auto& [ship, power] : {std::pair(kCruiser, 5u), {kBattleship, 48200u}})   // a message for each ship
    EXPECT_EQ(
        RoomOf("ann").Kept(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP, ship).WarshipFightCapacitys[0]->FightCapacity,
        power);
  EXPECT_EQ(Diamonds(RoomOf("ben")), before);
  EXPECT_EQ(Held(RoomOf("ben"), 1200101), had + 3);
  // Lets ben log in and gathers the chat lines he is sent. He must be able to receive before he
  // enters, and the function is taken away again before the list it writes to goes out of scope.
  const auto heard = [&] {
    List<std::string> lines;
    Captain& back = world->OfAccount("ben");
    back.send = [&](Command command, const std::string& body) {
      if (command == PROTO_CHAT::SM_CHAT) lines.push_back(Decode<PROTO_CHAT::TSM_CHAT>(body).Text);
    };
    world->Enter(back);
    back.send = nullptr;
    return lines;
  };
  const List<std::string> gift{"a \"gift\"\nfor you"};
  EXPECT_EQ(heard(), gift);
  // Nothing has confirmed the line yet, so it must be sent once more, even by a new world.
  BeginAgain();
  EXPECT_EQ(heard(), gift) << "the line was lost amid his login, and the servers ended";
  ben = RoomOf("ben");
  // Confirms everything up to his latest gain; only after this is the line no longer repeated.
  Heard(ben, LatestGain(ben));
  EXPECT_EQ(heard(), List<std::string>());
}

// A weapon and a bid on the market, an auction of the live shops, and the stake of a room that ended with the servers.
TEST_F(Captains, MissNothingWhenTheServersBeginAnew) {
  constexpr std::uint32_t kBlackGold = 26, kWeapon = 900001, kStake = 1000;
  // Takes the same way as a message from the game: the answer is found by its command and gets the
  // encoded body.
  const auto ask = [](Room& room, auto command, const auto& body) { (*FindAnswer(command))(room, Encode(body)); };
  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  for (Room* room : {&ann, &ben}) {
    Earn(*room, kBlackGold, 1'000'000);
    Earn(*room, WARSHIP::ECurrencyType_Diamond, 1'000'000);
  }

  // Looks for a weapon up for auction with a wide span of prices, so that ben's bid and a higher
  // one both fit under the maximum. The last digit of the ID must be 1, as the request below names
  // the row without it: an ID of 1231 would be asked for as 123.
  const auto offer = FirstRow<StdBourseItem>([](const StdBourseItem& row) {
    const auto item = ItemOnOffer(row);
    return row.IsShow == 1 && row.ID % 10 == 1 && row.IsAuction && item && item->item_type == 3 &&
           row.PriceMax > 4 * row.PriceMin + 1;
  });
  // The weapon is put straight into her list. Its rank of 3 is there to be recognised in the
  // listing after the servers have begun anew.
  ann.Kept(PROTO_WEAPON::SM_WEAPON_LIST)
      .Weapons.push_back(PROTO_WEAPON::TWeaponData{
          .WeaponID = kWeapon, .StdWeaponID = std::uint32_t(ItemOnOffer(*offer)->item_to_xxx_param1), .Rank = 3});
  ask(ann, PROTO_BOURSE::CSM_ON_SHELF_GOODS,
      PROTO_BOURSE::TCSM_ON_SHELF_GOODS{.Price = std::uint32_t(offer->PriceMin),
                                        .IsItemTo = true,
                                        .Num = 1,
                                        .UID = kWeapon,
                                        .StdID = std::uint32_t(offer->ID / 10)});
  // The weapon just offered is the last in the market. Requests name it by its number with a g
  // before it, so 17 becomes g17.
  const std::uint32_t goods = MarketOf(ann).all.back()->number;
  const std::string number = Format("g{0}", goods);
  // One below the maximum leaves room for exactly one higher bid, which is made further down.
  const std::uint32_t purse = AmountOf(ben, kBlackGold), bid = std::uint32_t(offer->PriceMax) - 1;
  ask(ben, PROTO_BOURSE::CSM_AUCTION_GOODS, PROTO_BOURSE::TCSM_AUCTION_GOODS{.GoodsNo = number, .Price = bid});
  // A bid is paid at once, not when the auction ends; that is why it has to be given back to
  // whoever is outbid.
  EXPECT_EQ(AmountOf(ben, kBlackGold), purse - bid);

  const auto sale = FirstRow<StdSaleShop>([](const StdSaleShop&) { return true; });
  // This bid is the price with the offer on top, in the currency of that row, which is earned just
  // before so that he can pay it.
  const auto lead = std::uint32_t(sale->price + sale->offer), currency = std::uint32_t(sale->currency_type1);
  Earn(ben, currency, lead);
  const std::uint32_t before = AmountOf(ben, currency);
  ask(ben, PROTO_SALE_SHOP::CM_ASK_BUY,
      PROTO_SALE_SHOP::TCM_ASK_BUY{.StdIndexId = std::uint32_t(sale->index), .CostCount = lead});
  EXPECT_EQ(AmountOf(ben, currency), before - lead);

  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  Earn(ann, WARSHIP::ECurrencyType_Gold, kStake);
  // Read after the stake is earned and before it is set, so it is the amount she must have again
  // once the room is gone.
  const std::uint32_t gold = AmountOf(ann, WARSHIP::ECurrencyType_Gold);
  ask(ann, CM_CREATE_ROOM,
      TCM_CREATE_ROOM{.StdIndex = std::uint32_t(EveryRow<StdGlobalRoom>()[0]->ID), .NumPlayer = 1});
  ask(ann, CM_SET_BET_COUT, TCM_SET_BET_COUT{.BetCount = kStake});
  ask(ann, CM_SET_BET, TCM_SET_BET{.BetCount = kStake, .IsTrue = true});
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Gold), gold - kStake);

  // The first new beginning gives back the stake of the room that ended. The second must not give
  // it back again, so the amount is the same both times.
  for (int times = 0; times < 2; ++times) {
    BeginAgain();
    ann = RoomOf("ann");
    ben = RoomOf("ben");
    EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Gold), gold) << "once";
  }
  // The listing is found by its number, as anything that pointed to it went with the old world.
  const auto listing = FindBy(MarketOf(ann).all, &Listing::number, goods);
  ASSERT_TRUE(listing);
  EXPECT_EQ(listing->seller, ann.role);
  // The whole weapon travels in the listing as Base64 text, so its rank can be read from there.
  EXPECT_EQ(Decode<PROTO_WEAPON::TWeaponData>(*FromBase64(listing->record)).Rank, 3u);
  ask(ann, PROTO_BOURSE::CSM_AUCTION_GOODS, PROTO_BOURSE::TCSM_AUCTION_GOODS{.GoodsNo = number, .Price = bid + 1});
  EXPECT_EQ(AmountOf(ben, kBlackGold), purse) << "outbid, he has his money back";

  std::uint32_t price = 0;
  // Catches the current price from the shop's message, so it has to be in place before the shop is
  // opened below.
  world->OfAccount("ben").send = [&](Command command, const std::string& body) {
    if (command == PROTO_SALE_SHOP::SM_SHOP_INIT)
      price = Decode<PROTO_SALE_SHOP::TSM_SHOP_INIT>(body).ShopList[0]->CurPrice;
  };
  ben = RoomOf("ben");
  ask(ben, PROTO_SALE_SHOP::CM_OPEN_SHOP, PROTO_SALE_SHOP::TCM_OPEN_SHOP{});
  EXPECT_GE(price, lead);
  // Both outcomes are right as long as price and purse agree: if his bid still leads, his money is
  // gone; if the price is higher, he has all of it back.
  EXPECT_EQ(AmountOf(ben, currency), price == lead ? before - lead : before) << "a stranger may have bidden more";
}

// The store's window was open until after the morning: what he was allowed is no longer on sale.
TEST_F(Captains, GetWhatTheyPayForWheneverTheMoneyComes) {
  constexpr std::uint32_t kSecondGift = 12;   // 60 diamonds for 1 yuan; a free one comes first
  Room ann = RoomOf("ann");
  const std::uint32_t before = Diamonds(ann);
  // What he is allowed comes before the order, because NewOrder ties the order to what is allowed
  // at that time.
  Allow(ann, Offer::NewcomerGift, kSecondGift);
  // Doubled braces stand for single ones in Format; {0} and {1} take the order and the role.
  const std::string gift = R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "gift_1", "amount": 100}})",
                    order = NewOrder(ann);
  EXPECT_EQ(TakePayment(ann, Format(gift, order, RoomOf("ben").role)), R"({"state":"refused"})")
      << "somebody on the way has written another role into it";
  // The refusal has not used up the order: with the right role the same one is still paid out.
  TakePayment(ann, Format(gift, order, ann.role));
  EXPECT_EQ(Diamonds(ann), before + 60);

  const auto purse = [&] { return AmountOf(ann, WARSHIP::ECurrencyType_SuperDiamond); };
  const std::uint32_t poor = purse();
  const std::string offer = R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "offer_12", "amount": 1200}})";
  // Ordered while the offer is open, and paid for only after two mornings have passed.
  const std::string early = NewOrder(ann);
  for (int day = 0; day < 2; ++day) world->MoveClock("tomorrow");
  const std::string late = NewOrder(ann);
  // The late order is paid first, so that its nothing is seen before the early one brings the 180.
  TakePayment(ann, Format(offer, late, ann.role));
  EXPECT_EQ(purse(), poor) << "it was over before he ordered";
  TakePayment(ann, Format(offer, early, ann.role));
  EXPECT_EQ(purse(), poor + 180);
}

// The first window is still open while he chooses again.
TEST_F(Captains, GetWhatTheyChoseForEachOrder) {
  using namespace PROTO_SOCIAL_GMDP_SHOP;
  using PROTO_CHAIN_PACK::TRewardInfo;
  constexpr std::uint32_t kSteel = 1203204, kPowder = 1203304;   // three of them, as they choose
  // Chooses and orders in one of two ways and gives the order's number. The mall makes the order
  // itself and leaves its number in the store's state; for the pack, NewOrder is called after the
  // choice.
  const auto order = [](Room& ann, bool inMall, bool isPowder) {
    if (inMall) {
      // The hundreds of each thing give its place: 101 goes to place 1, 201 or 202 to place 2, 301
      // to place 3.
      TCSM_GMDP_SHOP_BUY ask{.GoodsID = 700215, .Num = 1, .Version = 1};
      for (const std::uint32_t thing : {101u, isPowder ? 202u : 201u, 301u})
        ask.SelectItems.push_back(TSelectItem{.PkgSortNo = thing / 100, .ItemBizID = thing});
      (*FindAnswer(CSM_GMDP_SHOP_BUY))(ann, Encode(ask));
      return ann.State<Store>().lastOrder;
    }
    // A choice for each of six places; only the third differs between steel, 5, and powder, 6.
    PROTO_CHAIN_PACK::TCM_PACK_BUY ask{.StdID = 21};
    for (const auto& [place, thing] :
         {std::pair(1u, 1u), {2u, 2u}, {3u, isPowder ? 6u : 5u}, {4u, 8u}, {5u, 11u}, {6u, 15u}})
      ask.choiceReward.push_back(TRewardInfo{.StdFeelPackId = thing, .GroupIdx = place});
    (*FindAnswer(PROTO_CHAIN_PACK::CM_PACK_BUY))(ann, Encode(ask));
    return NewOrder(ann);
  };
  for (const bool inMall : {true, false}) {
    SCOPED_TRACE(inMall);
    // Each way has a captain of its own, so that the things gained by one do not show up in the
    // other.
    Room ann = RoomOf(inMall ? "ann" : "ben");
    const std::uint32_t steel = Held(ann, kSteel), powder = Held(ann, kPowder);
    // Both orders are made before either is paid. If the choice were kept once for the captain and
    // not for each order, the first payment would bring the powder chosen second.
    const std::string first = order(ann, inMall, false), second = order(ann, inMall, true);
    const auto pay = [&](const std::string& number) {
      TakePayment(ann, Format(R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "gift_30", "amount": 3000}})", number,
                              ann.role));
      // Counts from before both orders, so the second result contains the first: 3 steel, then 3
      // steel and 3 powder.
      return std::pair(Held(ann, kSteel) - steel, Held(ann, kPowder) - powder);
    };
    EXPECT_EQ(pay(first), std::pair(3u, 0u));
    EXPECT_EQ(pay(second), std::pair(3u, 3u));
  }
}

TEST_F(Captains, PayForEachOfHoweverMany) {
  using namespace PROTO_SOCIAL_GMDP_SHOP;
  constexpr std::uint32_t kCard = 1200104, kMany = 1u << 31;   // twice as many cost nothing where numbers end
  Room ann = RoomOf("ann");
  const std::uint32_t before = Held(ann, kCard);
  (*FindAnswer(CSM_GMDP_SHOP_BUY))(ann, Encode(TCSM_GMDP_SHOP_BUY{.GoodsID = 700076, .Num = kMany, .Version = 1}));
  EXPECT_EQ(Held(ann, kCard), before);
  // The product is 20 times 2 to the 32nd, which in 32 bits would come out as 0, a free purchase.
  // It has to stop at the highest number instead, which nobody can pay by accident.
  EXPECT_EQ(Times(40, kMany), ~0u);
}

// Twice 4294967294 does not fit into 32 bits. The stack must stop at 4294967295 and not start
// again from a lower number.
TEST_F(Captains, KeepAFullStack) {
  constexpr std::uint32_t kCard = 1200104;
  Room ann = RoomOf("ann");
  for (int i = 0; i < 2; ++i) Give(ann, kCard, ~0u - 1);
  EXPECT_EQ(Held(ann, kCard), ~0u);
}

TEST_F(Captains, ReadThatTheyHavePaidOnceItIsSaved) {
  Room ann = RoomOf("ann");
  // Putting another function in place of the saving lets the test decide whether it succeeds.
  auto& save = ann.State<RealMoney>().save;
  const auto& reports = ann.State<Platform>().reports;
  // The same order is sent in both rounds. While saving fails, no report of the payment is made;
  // when it succeeds, there is exactly one, and none is added for the failed round.
  const std::string pay =
      Format(R"({{"class": "SDKConnector", "method": "Pay", "values": ["{0}", "diamonds_6", 6]}})", NewOrder(ann));
  for (const bool isSaved : {false, true}) {
    save = [=] { return isSaved; };
    WebAsk ask{.body = pay};
    AllWebAnswers().at("/platform/call")(ann, ask);
    EXPECT_EQ(reports.size(), std::size_t(isSaved));
  }
}

// The servers were updated while the store's window was open.
TEST_F(Captains, GetWhatTheyChoseWithAnEarlierVersion) {
  constexpr std::uint32_t kSteel = 1203204;
  // The last digits are the pack 21 and the goods 700215 of the test above, with 2 and 7 thousand
  // million added. The second is too large for 32 bits.
  constexpr std::int64_t kPack = 2'000'000'021, kGoods = 7'000'700'215;
  Room ann = RoomOf("ann");
  // These are written by their bare words, just as they would stand in a file from before.
  // Changing how such words are read would leave those orders without their choice.
  auto& numbers = *ann.numbers;
  const std::string pack = ann.role + "-1", goods = ann.role + "-2";
  numbers["allowed by order " + pack] = kPack;
  // Choice 5 at place 3 is the steel, as is 201 in the mall below; each order has to bring three.
  numbers["place 3 of the pack to pay for"] = 5;
  numbers["allowed by order " + goods] = kGoods;
  numbers["picked in the mall: 2"] = 201;
  for (const std::string& order : {pack, goods}) {
    const std::uint32_t before = Held(ann, kSteel);
    TakePayment(
        ann, Format(R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "gift_30", "amount": 3000}})", order, ann.role));
    EXPECT_EQ(Held(ann, kSteel), before + 3) << order;
  }
}

// Zero is a key like the others: type 0 must get its own message, and not be taken for a message
// without a key.
TEST_F(Captains, HaveOneMessageForEachKeyAlsoForZero) {
  Room ann = RoomOf("ann");
  for (int type = 0; type < 3; ++type) EXPECT_EQ(ann.Kept(PROTO_WARSHIP::SM_TOTAL, type).TotalType, type);
  EXPECT_EQ(ann.Kept(PROTO_WARSHIP::SM_TOTAL, 0).Totals[0]->total_value, 642u);
  // Since this message begins with a text, its key 14013 belongs in a field further on. Writing a
  // long text and reading it back shows that the front of the message is still a proper text.
  auto& words = ann.Kept(PROTO_SOCIAL_CASTSHIP::SCM_CASTSHIP_MESSAGE_LIST, 14013);   // a text comes first in it
  EXPECT_EQ(words.Owner_RoleID = "a name too long for its place", "a name too long for its place");
}

TEST_F(Captains, FindTheirDailyTasksFreshInTheMorning) {
  constexpr int kSortie = 1001, kVeteran = 2001;   // one battle today; ten battles ever, as he has fought long ago
  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  // Two battles are more than the daily task asks for, so it is finished for both, and neither of
  // them takes the reward.
  for (Room* room : {&ann, &ben}) Did(*room, Goal::BATTLES, 2);
  EXPECT_EQ(Task(ben, kSortie).status, PROTO_TASK::ETaskStatus_waitReward);
  world->MoveClock("tomorrow");
  EXPECT_NEAR(double(ann.time()), double(MorningOf(ann.time())), 5);   // the clock runs
  // The daily task starts from 0 even though its reward was still waiting, while the one that
  // counts all battles ever keeps its ten.
  for (Room* room : {&ann, &ben}) {
    EXPECT_EQ(Task(*room, kSortie).status, PROTO_TASK::ETaskStatus_runing);
    EXPECT_EQ(Task(*room, kSortie).progress, 0u);
    EXPECT_EQ(Task(*room, kVeteran).progress, 10u);
  }
}

// The main voyage: a chapter, and its first two tasks.
TEST_F(Captains, GoOnTheirVoyageStepByStep) {
  using namespace PROTO_TASKMANAGE;
  constexpr std::uint32_t kChapter = 230001, kSortie = 210101, kVictory = 210102, kFarOff = 210201;
  Room ann = RoomOf("cadet");
  ann.Kept(PROTO_WARSHIP::SM_TOTAL, 0).Totals.clear();   // he has never been at sea
  const auto ask = [&](auto command, const auto& body) { (*FindAnswer(command))(ann, Encode(body)); };
  // Gives -1 for a task that is not in his list, which is how the test tells a task not yet open
  // from one that is running.
  const auto stateOf = [&](std::uint32_t id) {
    for (const auto& task : ann.Kept(SM_LIST).task_list)
      if (task->taskstdid == id) return int(task->status);
    return -1;
  };
  // Asks for three tasks at once, but only the chapter is answered for, and it is complete from
  // the start.
  ask(CM_TASK_LOAD, TCM_TASK_LOAD{.taskstdid = {kChapter, kSortie, kFarOff}});
  EXPECT_EQ(stateOf(kChapter), ETaskStatus_complete);
  EXPECT_EQ(stateOf(kSortie), -1);   // not before its chapter is open
  // Taking the chapter's reward is what opens its first task.
  ask(CM_GET_TASK_AWARD, TCM_GET_TASK_AWARD{.taskstdid = kChapter});
  EXPECT_EQ(stateOf(kSortie), ETaskStatus_runing);
  Did(ann, Goal::BATTLES, 1);
  EXPECT_EQ(stateOf(kSortie), ETaskStatus_complete);
  const std::uint32_t before = ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold;
  // The second request must bring nothing, so the gold grows by 5000 and not by 10000.
  for (int i = 0; i < 2; ++i) ask(CM_GET_TASK_AWARD, TCM_GET_TASK_AWARD{.taskstdid = kSortie});
  EXPECT_EQ(ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold, before + 5000);   // once
  // The next task opened with that reward. It is running and not complete, though a battle has
  // been fought already.
  EXPECT_EQ(stateOf(kVictory), ETaskStatus_runing);
  EXPECT_EQ(stateOf(kFarOff), -1);
}

TEST(StandinClock, KnowsWhatPeopleCallTimes) {
  // Months count from 0 and years from 1900, so 2 and 126 are March 2026. The -1 leaves it to
  // mktime whether summer time applies.
  const auto at = [](int day, int hour, int minute) {   // of March 2026, which began on a Sunday
    std::tm time{.tm_min = minute, .tm_hour = hour, .tm_mday = day, .tm_mon = 2, .tm_year = 126, .tm_isdst = -1};
    return std::int64_t(std::mktime(&time));
  };
  const std::int64_t now = at(4, 21, 30);   // a Wednesday
  // A day without an hour means 5:00, and a time that is not ahead moves on: Wednesday at 5:00 has
  // passed, so it is the 11th, while Wednesday 22:00 is still today. 21:30 is this very minute,
  // and so means tomorrow.
  const std::pair<const char*, std::int64_t> cases[] = {
      {"tomorrow", at(5, 5, 0)},   {"tomorrow 12:15", at(5, 12, 15)}, {"Sunday", at(8, 5, 0)},
      {"Wednesday", at(11, 5, 0)}, {"Wednesday 22:00", at(4, 22, 0)}, {"21:30", at(5, 21, 30)},
      {"23:00", at(4, 23, 0)},     {"90 minutes", at(4, 23, 0)}};
  for (const auto& [words, time] : cases) EXPECT_EQ(Later(now, words), time) << words;
  // Words without a number or a unit, a time going back and spans that are too long must all
  // throw, and not be taken for some other time.
  for (const char* words : {"", "soon", "5", "Sunday noon", "-3 hours", "9000 weeks", "2000000000 weeks"})
    EXPECT_THROW(Later(now, words), GameError) << words;
  // This is 2419200000 seconds, more than a signed 32-bit number holds, so the sum has to be done
  // in 64 bits.
  EXPECT_EQ(Later(now, "4000 weeks"), now + std::int64_t(4000) * 7 * 86400);
  // A day lasts until 5:00: one minute before that on the 4th, it is still the 3rd.
  EXPECT_EQ(MorningOf(at(4, 4, 59)), at(3, 5, 0));
  // Monday the 2nd at 4:59 still belongs to Sunday, so its week began on Monday, 23 February, six
  // days before the 1st.
  EXPECT_EQ(MondayOf(at(2, 4, 59)), at(1, 5, 0) - 6 * 86400);
}

TEST(StandinAnswers, AreOneForEachCommand) {
  const Command command{250, 250};
  // Even an empty answer takes the command's place, so a second one for it is refused.
  AddAnswer(command, {});
  EXPECT_THROW(AddAnswer(command, {}), GameError);
  EXPECT_THROW(NumberName(kTestDraws.words), GameError);
}

TEST(StandinChance, FollowsTheWeights) {
  // Weights of 1, 3 and 0 add up to 4, so 4000 draws should bring 9001 about 1000 times and 9003
  // not once.
  for (const auto& [id, weight] : {std::pair(9001, 1), {9002, 3}, {9003, 0}})
    SetMetaData(StdTask{.protoID = id, .promptorder = weight});
  const auto isOurs = [](const StdTask& row) { return row.protoID > 9000; };
  // A fixed seed makes the draws the same in each run, so the margin of 100 below does not fail by
  // chance.
  gChance.seed(7);
  std::map<int, int> drawn;
  for (int i = 0; i < 4000; ++i) ++drawn[Draw<StdTask>("promptorder", isOurs)->protoID];
  EXPECT_NEAR(drawn[9001], 1000, 100);
  EXPECT_EQ(drawn[9003], 0);
  // When the only row to choose from has no weight, nothing is drawn, and callers get an empty
  // result to check for.
  EXPECT_FALSE(Draw<StdTask>("promptorder", [](const StdTask& row) { return row.protoID == 9003; }));
  // Takes the three rows out again, so that tests that come later find the tables as they were.
  ForgetSetMetaData();
}
