// Whoever has paid for the race can sail in it.
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "tables/StdDDZMatchQueue.h"
#include "tables/StdIndividualRace.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_INDIVIDUAL_RACE;

namespace {
// Listens to what the captains are told: calls counts the invitations, and status holds the latest
// state of the race, so it has to be read before another one arrives.
struct Racers : CaptainsAtSea {
  void Hear(const std::string& role, Command command, const std::string& body) override {
    // The base goes on hearing everything; this class only listens in.
    CaptainsAtSea::Hear(role, command, body);
    calls += command == Command(SM_IR_FIGHT_INVITE);
    if (command == Command(SM_UPDATE_PLAYER_STATUS))
      status = Decode<TSM_UPDATE_PLAYER_STATUS>(body).player_status->status;
  }
  int calls = 0, status = 0;
};
}

TEST_F(Racers, AreCalledUntilTheyAnswer) {
  Room ann = RoomOf("ann");
  const auto pennant = std::uint32_t(GetMetaData<StdIndividualRace>(1)->CurrencyItemId);
  const std::uint32_t before = HeldOf(ann, pennant);
  Ask(ann, CM_ASK_JOIN_IRACE);
  // One call comes each second until there is an answer, hence two.
  Pass(2);
  EXPECT_EQ(calls, 2) << "she didn't see the first one";
  // Refuses twice, as one touch may not have been meant. After that the fee is back and the calls
  // stop.
  for (int touch = 0; touch < 2; ++touch) Ask(ann, CM_REFUSE_IRF_INVITE);
  EXPECT_EQ(HeldOf(ann, pennant), before) << "the call may have come under her finger";
  Pass(2);
  EXPECT_EQ(calls, 2);
  Ask(ann, CM_ASK_JOIN_IRACE);
  EXPECT_EQ(status, int(EPlayerIRStatus_Waiver)) << "not in the same race";
  // By then another race is open, which the refusal doesn't bar her from.
  world.MoveClock("1 hour");
  Ask(ann, CM_ASK_JOIN_IRACE);
  EXPECT_EQ(status, int(EPlayerIRStatus_EnterSucc));
}

TEST_F(Racers, WhoHasLeftARaceMaySignUpForTheNext) {
  Room ann = RoomOf("ann");
  Ask(ann, CM_ASK_JOIN_IRACE);
  Pass(1);
  Ask(ann, CM_ACCEPT_IRF_INVITE);
  Pass(30);
  EXPECT_EQ(status, int(EPlayerIRStatus_InFighting));
  // The request to quit goes to her room at sea, not to the one in port.
  Room sea = AtSea(ann.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  Pass(120);
  EXPECT_EQ(status, int(EPlayerIRStatus_Null));
}

// As on the ladder: who leaves it has lost it, whose line is lost hasn't.
TEST_F(Racers, NobodyLosesPointsToALostLine) {
  Room ann = RoomOf("ann");
  constexpr auto kList = PROTO_RANKING::eRankingType_IndividualRace_RankRaward;
  const auto points = [&] { return int(DeedIn(ann, *FindContest(kList))); };
  Pass(1);
  // Gives her something to lose, so that the 10 points can be taken in full.
  AddPoints(ann, kList, 100);
  // A reference to her line itself: setting it to nullptr cuts her off, and the copy below mends
  // it before the next round.
  auto& line = world.OfAccount("ann").send;
  const auto send = line;
  for (const auto& [isLost, change] : {std::pair{true, 0}, {false, -10}}) {
    const int before = points();
    Ask(ann, CM_ASK_JOIN_IRACE);
    Pass(1);
    Ask(ann, CM_ACCEPT_IRF_INVITE);
    Pass(30);
    Room sea = AtSea(ann.role);
    if (isLost)
      line = nullptr;
    else
      Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    Pass(120);
    line = send;
    // However she went, her seat must be free again, or the next round couldn't begin.
    EXPECT_TRUE(ann.State<Seats>().byCode.empty());
    EXPECT_EQ(points() - before, change) << isLost;
  }
}

TEST_F(Racers, WhomAnotherBattleKeepsHasHisPennantBack) {   // his client would go to no second one
  Room ann = RoomOf("ann");
  const auto pennants = [&] { return HeldOf(ann, std::uint32_t(GetMetaData<StdIndividualRace>(1)->CurrencyItemId)); };
  const std::uint32_t before = pennants();
  Ask(ann, CM_ASK_JOIN_IRACE);
  EXPECT_LT(pennants(), before);
  Pass(1);
  Ask(ann, CM_ACCEPT_IRF_INVITE);
  // Comes between her yes and the start of the race, so she is at sea elsewhere when it would
  // fetch her.
  Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 12013, .Mode = 1});
  ASSERT_TRUE(SeatAtSea(ann));
  Pass(10);
  EXPECT_EQ(status, int(EPlayerIRStatus_Null));
  EXPECT_EQ(pennants(), before);
}

TEST_F(Racers, WhoPlaysCardsIsCalledAfterHisHand) {   // he has paid for it
  using namespace PROTO_SOCIAL_DDZ;
  Room ann = RoomOf("ann");
  Ask(ann, CM_ASK_JOIN_IRACE);
  Ask(ann, CSM_DDZ_MATCH_ENTER, {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  Pass(3);
  ASSERT_TRUE(PlaysCards(ann));
  // A copy, to be compared while the hand is still being played.
  const int before = calls;
  Pass(3);
  EXPECT_EQ(calls, before);
  // Waits for the end of the hand a minute at a time, ten at most, so a hand that never ended
  // would fail the test instead of hanging it.
  for (int minutes = 0; minutes < 10 && PlaysCards(ann); ++minutes) Pass(60);
  Pass(2);
  EXPECT_GT(calls, before);
}
