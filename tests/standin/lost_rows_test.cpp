// An update of the rules takes rows away of which captains have something: nothing else may go with them.
#include "tests/fixtures/lost_rows.h"

#include <gtest/gtest.h>

#include "messages/PROTO_WARSHIP.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

// Lets a captain live one day from a saved scenario, then repeats it for each row named in the
// messages kept for him or his fleet, with that row lost. Faults arrive through the hook gOnFault
// and gather in gFaults, which Live() empties first and hands over at the end. The untouched
// scenario goes first, as its faults are the ones that a lost row isn't blamed for.
static std::set<std::string> gFaults;

namespace {
struct LostRows : testing::Test {
  // The hook is a plain function pointer, so its lambda can't capture anything and has to write to
  // a static set.
  LostRows() : mBefore(std::exchange(gOnFault, [](const std::string& fault) { gFaults.insert(fault); })) {}
  ~LostRows() override { gOnFault = mBefore; }
  void (*mBefore)(const std::string&);
};

struct Day {
  explicit Day(const Scenario& scenario) : world(scenario) {
    world.common.port = [](const std::string&) { return 1; };
    room.own = &client;
  }
  // He logs in, looks at all that he has, and goes aboard each of his ships. What fails meanwhile:
  std::set<std::string> Live() {
    gFaults.clear();
    world.Meet(captain);
    world.Enter(captain);
    for (const CommandEntry* request : AllCommands())
      if (request->direction == Direction::ToServer && !request->body && !request->isPaid)
        if (const AnswerCall* answer = FindAnswer(request->command)) Guard(request->name, [&] { (*answer)(room, ""); });
    for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships) {
      SeaCaptain aboard{.ship = int(ship->StdWarshipID)};
      GoAboard(room, 0, aboard);
    }
    for (const Moment moment : {EachSecond, EachMorning, EachMonday}) Happen(moment, room);
    return std::exchange(gFaults, {});
  }
  std::any client;
  World world;
  Captain& captain = world.OfUser("");
  Room room = world.RoomOf(captain);
};
}

TEST_F(LostRows, CostNothingElse) {
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  Day usual(scenario);
  const std::set<std::string> known = usual.Live();   // what a lobby alone can't answer
  int tried = 0;
  for (const std::string& owner : {usual.captain.role, FleetOf(usual.room).role})
    for (const auto& [which, message] : usual.world.Of(owner).kept) {
      const Schema& schema = *FindCommand(Direction::FromServer, which.first)->body;
      const std::string bytes = Encode(schema, message.get());
      for (const std::string& lost : RowsNamedIn(schema, bytes)) {
        // Built anew for each row, so that no earlier loss is carried along.
        Day day(scenario);
        auto& kept = day.world.Of(owner).kept[which] = MakeMessage(schema);
        Decode(schema, kept.get(),
               WithLostRows(schema, bytes, schema.name, false, [&](auto& path) { return path == lost; }));
        for (const std::string& fault : day.Live()) EXPECT_TRUE(known.contains(fault)) << lost << ": " << fault;
        ++tried;
      }
    }
  // Guards against a run in which few rows were found and the loops above checked next to nothing.
  EXPECT_GT(tried, 150);
}
