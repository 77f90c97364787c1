// A captain whose client ends before he has sailed finds his battle again: he has paid for it.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "tests/fixtures/captains_at_sea.h"
using namespace standin;

namespace {
struct LostClients : CaptainsAtSea {
  void Hear(const std::string& role, Command command, const std::string& body) override {
    if (command != Command(PROTO_MATCH::SM_ROOM_MATCH_START)) return;
    ++starts;
    if (!comes) return;
    Room sea = AtSea(role);   // and loads
    sea.isThere = [connection = ++connections, this] { return connection == connections; };
    Ask(sea, PROTO_ARENA_MAIN::CM_LOGIN,
        {.roleid = role, .token = Decode<PROTO_MATCH::TSM_ROOM_MATCH_START>(body).check_code});
  }
  int starts = 0, connections = 0;
  bool comes = false;
};
}

TEST_F(LostClients, FindTheBattleThatTheyWereLoading) {
  for (const bool arrived : {false, true}) {
    starts = 0;
    comes = arrived;
    Room ann = RoomOf("ann");
    Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 11012});
    Pass(10);
    ASSERT_EQ(starts, 1);
    ++connections;   // hers is cut
    Pass(10);
    Ask(ann, PROTO_ROOM_MAIN::CM_READY);
    EXPECT_EQ(starts, 2) << arrived;
    Room sea = AtSea(ann.role);
    Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    Pass(200);
  }
}
