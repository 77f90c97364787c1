// The fleets' cup with a captain of each of two fleets, both at the program itself: they sign up, lose their lines
// before each round, and meet in the final. By hand, as it takes some minutes:
//   build/dev/tests/road_test --gtest_also_run_disabled_tests --gtest_filter='CupRoad*'
#include <gtest/gtest.h>

#include <thread>

#include "data/global/records.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/WARSHIP.h"
#include "tests/road/player.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_CW_CUP;

namespace {
// Takes two captains and their fleets through a whole cup, from signing up to the final, with
// their lines cut before every round. The programs get their scripts piece by piece, while the
// test itself moves the cup from phase to phase by GoOn() and looks into the servers to see
// whether both are at sea. The letters that the captains have received tell in the end who won how
// often. Ann has to log in before Ben, as roles go by the order of first logins.
constexpr const char *kAnn = "1000042", *kBen = "1001042";        // in the order of their first logins
constexpr std::uint32_t kGoesOn = 23, kIsOut = 24, kPlace = 30;   // letters

struct CupRoad : testing::Test {
  CupRoad() {
    gOnLog = [](const LogLine&) {};
  }
  ~CupRoad() override { gOnLog = nullptr; }
  template <class Answer>
  Answer Of(const char* role, const std::function<Answer(Room&)>& ask) {
    // Starts as zero, false or null and is filled in while Act() runs, so what is asked for must
    // be a value that can be copied out of the room.
    Answer answer{};
    servers.Act(role, [&](Room& room) { answer = ask(room); });
    return answer;
  }
  // Takes a plain function pointer, so a lambda given to it must not capture anything.
  bool Each(bool (*is)(Room&)) { return Of<bool>(kAnn, is) && Of<bool>(kBen, is); }
  static bool HasSentAShip(Room& room) {
    const auto self = FindBy(FleetOf(room).Kept(SM_CWCUB_TEAM).member, &TTeamMember::roleid, Text(room.role));
    // A captain who is not in the team's list has no entry at all, which counts as no ship.
    return self && self->shipid;
  }
  std::uint32_t Phase() {
    return Of<std::uint32_t>(kAnn, [](Room& room) { return room.To("fleet-cup").Kept(SM_CWCUB_INFO_SIMPLE).tatus; });
  }
  // An end time of 1 lies long in the past, so the phase is over at once. The old phase is noted
  // before that, or the change could be missed. One call moves one phase, hence the loops in the
  // test.
  void GoOn() {   // to the next phase
    const std::uint32_t phase = Phase();
    servers.Act(kAnn, [](Room& room) { room.To("fleet-cup").Kept(SM_CWCUB_INFO_SIMPLE).endtime = 1; });
    ASSERT_TRUE(Until([&] { return Phase() != phase; }, 10));
  }
  // Swaps the fleet with the one that holds the wanted group, so every fleet stays in the draw
  // exactly once and the groups stay where they are.
  void Place(const char* role, std::uint32_t group) {   // in the first round
    servers.Act(role, [&](Room& room) {
      const auto& all = room.To("fleet-cup").Kept(SM_CWCUB_INFO).fleetinfo;
      const auto own = FindBy(all, &TFleetInfo::fleetid, Text(FleetOf(room).role)),
                 there = FindBy(all, &TFleetInfo::groupid, group);
      std::swap(own->fleetid, there->fleetid);
      std::swap(own->fleetname, there->fleetname);
    });
  }
  std::size_t Letters(const char* role, std::uint32_t letter) {
    return Of<std::size_t>(role, [=](Room& room) {
      return AllBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, letter).size();
    });
  }
  Standin servers{Changed("match\n  seconds 30\n  ends won\n")};   // by the first captain of a battle
};
}

TEST_F(CupRoad, DISABLED_TwoFleetsMeetInTheFinal) {
  const std::string lobby = "wait-for QuickLoginButton 60\nwait 3\nclick QuickLoginButton\nwait-for MainFrame 90\n";
  PlayerProgram ann(servers, PlayerProgram::kWaitsForLines);
  ann.Play(lobby);
  ASSERT_TRUE(Until([&] { return Of<bool>(kAnn, [](Room& room) { return room.isThere(); }); }, 120)) << ann.Log();
  PlayerProgram ben(servers, PlayerProgram::kWaitsForLines);
  ben.Play(lobby);
  ASSERT_TRUE(Until([&] { return Of<bool>(kBen, [](Room& room) { return room.isThere(); }); }, 120)) << ben.Log();
  // Ben founds his fleet through the handler that answers a client's own request, so no clicks are
  // needed for it.
  servers.Act(kBen, [](Room& room) {
    using namespace PROTO_CLIENT_FLEET;
    Earn(room, WARSHIP::ECurrencyType_Diamond, 10'000);
    (*FindAnswer(CM_CREATE_TEAM_2))(room, Encode(TCM_CREATE_TEAM_2{.name = "Petrels"}));
  });
  for (PlayerProgram* player : {&ann, &ben})
    player->Play(
        "wait 5\nclick GuildButton\nwait 3\nclick =知道了\nwait 2\nclick TW2BattleEnterButton\nwait 4\n"
        "click =点击加入\nwait 1\nclick =选择战舰\nwait 2\nclick SureOkButton\nwait 1\nclick GotoWarButton\n");
  ASSERT_TRUE(Until([&] { return Each(HasSentAShip); }, 120)) << ann.Log() << ben.Log();

  while (Phase() != ECwCStatus_RoundInit) GoOn();
  // Groups 1 and 8 keep the two apart until the final.
  Place(kAnn, 1);
  Place(kBen, 8);
  constexpr std::size_t kRounds = 4;
  for (std::size_t round = 1; round <= kRounds; ++round) {
    while (Phase() != ECwCStatus_RoundReady) GoOn();
    // Cut while the round is being made ready, so both programs have to connect again in time to
    // be at sea for it.
    servers.Fault("lobby", "cut", 0);
    GoOn();
    const auto isAtSea = [](Room& room) { return SeatAtSea(room) != nullptr; };
    ASSERT_TRUE(Until([&] { return Each(isAtSea); }, 60)) << "round " << round;
    for (PlayerProgram* player : {&ann, &ben}) player->Play("wait-for CommonFire 120\n");
    // A seat at sea is gone when its battle is over, so this waits for the end of both battles, or
    // of the one they share in the final.
    ASSERT_TRUE(Until([&] { return !Of<bool>(kAnn, isAtSea) && !Of<bool>(kBen, isAtSea); }, 200));
    for (PlayerProgram* player : {&ann, &ben}) player->Play("wait 8\nkey escape\nwait 2\nkey escape\nwait 1\n");
    // The script just given waits 8 + 2 + 1 = 11 seconds, which leaves three to spare.
    std::this_thread::sleep_for(std::chrono::seconds(14));
    std::printf("round %zu: %zu and %zu won\n", round, Letters(kAnn, kGoesOn), Letters(kBen, kGoesOn));
    std::fflush(stdout);
  }
  while (Phase() != ECwCStatus_Show) GoOn();
  // Each wins the three rounds before the final and one of them the final: 2 * 4 - 1 = 7 letters,
  // and one letter for the loser.
  EXPECT_EQ(Letters(kAnn, kGoesOn) + Letters(kBen, kGoesOn), 2 * kRounds - 1);
  EXPECT_EQ(Letters(kAnn, kIsOut) + Letters(kBen, kIsOut), 1u);
  for (const char* role : {kAnn, kBen}) EXPECT_EQ(Letters(role, kPlace), 1u);
}
