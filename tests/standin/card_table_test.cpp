// The card game's table: three players of the computer's, and what they make of it.
#include "tools/standin/servers/cards/card_table.h"

#include <gtest/gtest.h>

#include "data/tables/queries.h"
#include "messages/PROTO_DDZ_ARENA_LOGIN.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZFastBuy.h"
#include "tables/StdDDZMatchQueue.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/world/purse.h"
using namespace Game::Land;
using namespace PROTO_DDZ_ARENA_BATTLE;
using namespace PROTO_SOCIAL_DDZ;

namespace standin {
// Plays one hand from the deal to its report without waiting for real time. Play feeds the table a
// clock of its own, and the table gives its result to onEnd, which copies it into report. That
// callback holds a pointer to this object, so a Hand must stay where it was built while its table
// is in use.
struct Hand {
  explicit Hand(std::uint32_t seed, const List<CardGuest>& guests = {{.name = "A", .beans = 90000},
                                                                     {.name = "B", .beans = 90000},
                                                                     {.name = "C", .beans = 90000}})
      : table({10, 1, 64}, guests, seed, [] { return 1'700'000'000; }) {
    table.onEnd = [this](const CardTable::Report& told) { report = told; };
  }
  void Play() {
    // Half a second a step, 4000 steps at most. A hand that isn't over by then leaves report
    // empty, and the tests check its size before they read from it.
    for (double now = 0; !table.IsOver() && now < 2000; now += 0.5) table.Pass(now);
  }
  CardTable table;
  CardTable::Report report;
};

TEST(CardTable, NobodyHasAnAdvantageByHisSeat) {
  int landlordWins = 0, wins[3]{}, landlords[3]{};
  constexpr int kHands = 1000;
  for (std::uint32_t seed = 1; seed <= kHands; ++seed) {
    Hand hand(seed);
    hand.Play();
    ASSERT_EQ(hand.report.Player_Report.size(), 3u) << seed;
    std::int64_t sum = 0;
    for (const auto& player : hand.report.Player_Report) {
      sum += player->Bean;
      // A comparison adds 0 or 1. Both farmers win together, so a hand that the landlord loses
      // counts for two seats: 450 landlords' wins in 1000 hands make 450 + 2 * 550 = 1550 over the
      // three seats.
      wins[player->Seat_Index] += player->Camp == hand.report.Winer_Camp;
      landlords[player->Seat_Index] += player->Camp == ECamp_Dizhu;
    }
    ASSERT_EQ(sum, 0) << "beans come from nowhere";
    landlordWins += hand.report.Winer_Camp == ECamp_Dizhu;
  }
  // Multiplied before it is divided, as these are whole numbers: 1000 * 35 / 100 is 350, while 35
  // / 100 would be 0.
  EXPECT_GT(landlordWins, kHands * 35 / 100);
  EXPECT_LT(landlordWins, kHands * 65 / 100);
  // 1000 / 3 is cut to 333, so a seat may be landlord from 273 to 393 times. The wins by seat are
  // printed but not checked.
  for (const int seat : {0, 1, 2}) EXPECT_NEAR(landlords[seat], kHands / 3, 60) << seat;
  std::printf("landlords win %d of %d; seats win %d %d %d\n", landlordWins, kHands, wins[0], wins[1], wins[2]);
}

// A client that bids nothing, plays the first hint, and leads as the hint for an empty table would.
struct HintPlayer {
  // The table calls back into this object for messages to "me". It must therefore outlive the last
  // call that can make the table send something.
  explicit HintPlayer(Hand& hand) : hand(hand) {
    hand.table.OnLogin(
        "me", [] { return true; }, [this](Command command, const std::string& body) { Hear(command, body); });
  }
  // Remembers the turn and leaves the answer to Act, so the table isn't called from within its own
  // message. A newer turn replaces one that wasn't answered.
  void Hear(Command command, const std::string& body) {
    if (command == SCM_DDZ_CARD_OUT_TURN) turn = Decode<TSCM_DDZ_CARD_OUT_TURN>(body);
    if (command == SCM_DDZ_BATTLE_ERROR) ++refused;
  }
  // Runs after each Pass and offers whatever the state of the hand allows. It assumes that "me"
  // sits at seat 0, as the first guest does.
  void Act() {
    const auto& table = hand.table.Record();
    hand.table.OnDealt("me");
    hand.table.OnReady("me");
    if (table.Game_Status == EGameStatus_CallDiZhu) {
      hand.table.OnBid("me", {.Call_Point = 0});
      // The bid goes out at each step of the bidding, also when it is another's turn. Refusals up
      // to here are therefore expected and are wiped; those that count come from doubling and
      // playing.
      refused = 0;
    }
    if (table.Game_Status == EGameStatus_BattleWaitReady && !table.Player_List[0]->MultipleAdd)
      hand.table.OnDouble("me", EMultipleAdd_No);
    if (table.Game_Status != EGameStatus_BattleStart || !turn || turn->Out_Seat_Index != 0) return;
    // The turn is copied out and cleared before the answer goes to the table. An answer may bring
    // the next turn through Hear, and clearing afterwards would lose it.
    const auto now = *std::exchange(turn, nullptr);
    Cards mine(table.Player_List[0]->card_list.begin(), table.Player_List[0]->card_list.end());
    Cards desk(now.CurBig_card_list.begin(), now.CurBig_card_list.end());
    Plays ways;
    LandGameLogic rules;
    rules.SortCardList(mine);
    // With nothing to beat, a hand that forms a valid play as a whole goes out at once, such as a
    // last pair. Otherwise the rules choose the lead. Either way there is exactly one entry, so
    // passing happens only when there are cards to beat.
    if (desk.empty())
      ways.push_back({0, rules.GetCardType(mine) ? mine : rules.HelpTrusteeCard(mine)});
    else
      rules.HelpOutCard(desk, mine, ways);
    if (ways.empty()) return hand.table.OnPass("me", now.Turn);
    hand.table.OnPlay("me", {.Turn = now.Turn, .Out_card_list = {ways[0].cards.begin(), ways[0].cards.end()}});
  }
  Hand& hand;
  Ref<TSCM_DDZ_CARD_OUT_TURN> turn;
  int refused = 0;
};

TEST(CardTable, WhoeverOnlyFollowsTheHintsWinsNowAndThen) {
  int wins = 0, refused = 0;
  constexpr int kHands = 300;
  for (std::uint32_t seed = 1; seed <= kHands; ++seed) {
    Hand hand(
        seed,
        {{.role = "me", .name = "M", .beans = 90000}, {.name = "B", .beans = 90000}, {.name = "C", .beans = 90000}});
    HintPlayer me(hand);
    // The table moves first, so that Act sees the turn which this step brought.
    for (double now = 0; !hand.table.IsOver() && now < 4000; now += 0.5) {
      hand.table.Pass(now);
      me.Act();
    }
    ASSERT_EQ(hand.report.Player_Report.size(), 3u) << seed;
    wins += hand.report.Player_Report[0]->Camp == hand.report.Winer_Camp;
    refused += me.refused;
  }
  // At least 90 of 300 hands. A single refusal would mean that a hint isn't a legal play, or that
  // an answer missed its turn.
  EXPECT_GE(wins, kHands * 3 / 10);
  EXPECT_EQ(refused, 0);
  std::printf("hints win %d of %d\n", wins, kHands);
}

// "3, no bomb but one, nobody doubles": the numbers that a player works out for himself.
TEST(CardTable, TheStakeIsBaseTimesMultiple) {
  Cards deck;   // seat 0 gets a bomb of threes and all that is high
  for (const int card :
       {0x03, 0x13, 0x23, 0x33, 0x4F, 0x4E, 0x02, 0x12, 0x22, 0x32, 0x01, 0x11, 0x21, 0x31, 0x0D, 0x1D, 0x2D})
    deck.push_back(card);
  // The seventeen cards above are one player's share. The rest follow in the order of the rules'
  // own list, skipping those already there, so no card is in the deck twice.
  for (const int card : LandPoker::cardData)
    if (!deck.Contains(card)) deck.push_back(card);
  // Has to be set before the table deals.
  gDeal = deck;
  Hand hand(3);
  hand.Play();
  const auto& all = hand.report.MultipleList;
  ASSERT_EQ(all.size(), 9u);
  std::uint32_t product = 1;
  // The first entry is the total, the other eight are its factors. Factors of 3, 2 and 2 make 12;
  // 3 and five twos make 96, which the limit of 64 cuts.
  for (std::size_t i = 1; i < all.size(); ++i) product *= all[i];
  EXPECT_EQ(all[0], std::min(product, 64u));
  for (const auto& player : hand.report.Player_Report)
    if (player->Camp == ECamp_Farmer) {
      // The limit applies again after the player's own multiple: 12 * 2 = 24 gives 240 beans, 40 *
      // 2 is cut to 64 and gives 640. The guests' 90000 beans cover either, so a short purse can't
      // change the sum.
      EXPECT_EQ(std::abs(player->Bean), int(10 * std::min(all[0] * player->MultipleSelf, 64u)));
    }
}

TEST_F(CaptainsAtSea, AHandOfCardsThatEndsWithTheServersCostsNothing) {
  constexpr std::uint32_t kSuperDouble = 2160;
  Room ann = RoomOf("ann");
  const auto beans = [&] { return AmountOf(ann, WARSHIP::ECurrencyType_DDZ_Bean); };
  const std::uint32_t before = beans();
  Give(ann, kSuperDouble, 2);
  Ask(ann, CSM_DDZ_MATCH_ENTER, {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  Pass(1);
  EXPECT_LT(beans(), before) << "a place at the table";
  Ask(ann, CSM_DDZ_ARENA_USE_ITEM, {.Item_Stdid = kSuperDouble, .Item_Num = 1});
  EXPECT_EQ(HeldOf(ann, kSuperDouble), 2u) << "too early";
  // The first start gives the stake back; the second shows that it isn't given back twice.
  for (int starts = 0; starts < 2; ++starts) {
    Happen(EachStart, ann);
    EXPECT_EQ(beans(), before);
  }
}

// By another client: ours offers neither.
TEST_F(CaptainsAtSea, OnlyWhatFliesIsThrownAcrossTheCardTable) {
  constexpr std::uint32_t kTomato = 1500051, kFuelBarrel = 1200101, kRecorders = 41, kTomatoes = 3;
  Room ann = RoomOf("ann");
  Ask(ann, CSM_DDZ_MATCH_ENTER, {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  Pass(1);
  for (const std::uint32_t item : {kTomato, kFuelBarrel}) {
    Give(ann, item, 2);
    // Counted after the gift, so the difference below is what the throw used up: one tomato, no
    // barrel.
    const std::uint32_t before = HeldOf(ann, item);
    Ask(ann, CSM_DDZ_ARENA_USE_ITEM, {.To_Seat_Index = 1, .Item_Stdid = item, .Item_Num = 1});
    EXPECT_EQ(before - HeldOf(ann, item), item == kTomato ? 1u : 0u);
  }
  // With money in both purses, a refusal can't come from poverty. The requests below also name the
  // table's own price, so it can't come from a wrong sum either.
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 1000);
  Earn(ann, WARSHIP::ECurrencyType_Gold, 1000);
  const auto money = [&] {
    return std::pair(AmountOf(ann, WARSHIP::ECurrencyType_Diamond), AmountOf(ann, WARSHIP::ECurrencyType_Gold));
  };
  const auto before = money();
  const auto price = [](std::uint32_t offer) {
    return std::uint32_t(GetMetaData<StdDDZFastBuy>(int(offer))->ConsumeNum);
  };
  Ask(ann, CSM_DDZ_ARENA_BUY_USE_ITEM, {.StdFastBuyID = kRecorders, .ConsumeNum = price(kRecorders)});
  Ask(ann, CSM_DDZ_FAST_BUY, {.StdFastBuyID = kTomatoes, .ConsumeNum = price(kTomatoes)});
  EXPECT_EQ(money(), before);
}
}
