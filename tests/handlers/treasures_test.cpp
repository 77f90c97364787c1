// What the lobby server says of exclusive equipment and honours.
#include "data/global/player/medals.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/warships.h"
#include "handlers/player/medals.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_WARSHIP.h"
#include "tests/fixtures/lobby.h"

namespace {
// Both tests play server messages through Receive and then look at what they left behind. The
// first reads the ship and keepsake stores, which point at each other and have to agree. The
// second listens to the event that tells how an honour differs from its last state.
struct Treasures : Lobby, testing::Test {};
}

TEST_F(Treasures, AKeepsakeAndItsShipLeaveWhomTheyHadBefore) {
  using namespace PROTO_KEEPSAKE;
  using namespace PROTO_WARSHIP;
  Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = 1, .KeepsakeSID = "a"},
                                         TWarshipData{.StdWarshipID = 2, .KeepsakeSID = "b"}}});
  Receive(SCM_KEEPSAKE_LIST, {.KeepsakeList = {TKeepsake{.KeepsakeID = "a", .WarshipStdID = 1},
                                               TKeepsake{.KeepsakeID = "b", .WarshipStdID = 2}}});
  // Ship 2 wears "b" and is given "a", which ship 1 wears, so four ends change: ship 1 is left
  // bare, hence nothing before the comma, and "b" goes back to ship 0.
  Receive(SM_CHANGE_KEEPSAKE, {.StdWarshipID = 2, .KeepsakeSID = "a"});
  const auto ship = [](int id) { return ToText(Datas<Warships>().GetWarship(id)->Warship->KeepsakeSID); };
  const auto keepsake = [](const char* id) { return Datas<Keepsakes>().KeepsakeList[id]->WarshipStdID; };
  EXPECT_EQ(ship(1) + "," + ship(2), ",a");
  EXPECT_EQ(keepsake("a"), 2u);
  EXPECT_EQ(keepsake("b"), 0u);
  // An empty id takes the keepsake off, and both ends must be cleared.
  Receive(SM_CHANGE_KEEPSAKE, {.StdWarshipID = 2, .KeepsakeSID = ""});
  EXPECT_EQ(ship(2), "");
  EXPECT_EQ(keepsake("a"), 0u);
}

TEST_F(Treasures, AnHonourTellsWhatHasHappenedToIt) {
  using namespace PROTO_MEDAL_WALL;
  struct Ear : Tracked {
    void Hear(HonorChange change) { heard.push_back(change); }
    List<HonorChange> heard;
  } ear;
  OnReceiveServerHONOR_UPDATEUILogic += {&ear, &Ear::Hear};
  // Each message is judged against the one before it: the first is merely Updated, and the
  // repeated pair of true and true gives None.
  for (const auto& [isBright, isActive] :
       {std::pair(false, false), {true, false}, {true, true}, {true, true}, {true, false}})
    Receive(SCM_HONOR_UPDATE, {.Honor = THonor{.HonorStdID = 1, .IsBright = isBright, .IsActive = isActive}});
  using enum HonorChange;
  EXPECT_EQ(ear.heard, (List<HonorChange>{Updated, Lit, Activated, None, Deactivated}));
}
