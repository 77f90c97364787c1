// In some battles a captain chooses at sea which of his training maps counts.
#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/captains_at_sea.h"
using namespace standin;

// Puts a captain to sea in a cruiser, asks for one training map after another and reads the hull
// of her ship after each request. The kind of battle is set on the battle itself, so the match has
// to be entered and time has to pass first.
TEST_F(CaptainsAtSea, SailByTheTrainingMapThatTheyChoose) {
  constexpr std::uint32_t kLadder = 3, kCommon = 1, kCrossfire = 2, kWolfpack = 4;
  constexpr int kCruiser = 1;
  Room ann = RoomOf("ann");
  const auto cruisers = Where(ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships, [](auto& ship) {
    return GetMetaData<StdWarship>(int(ship->StdWarshipID))->type == kCruiser;
  });
  Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = cruisers[0]->StdWarshipID, .Mode = emMatchMode_Normal});
  Pass(20);
  Battle().wishes.kind = kLadder;
  Room sea = AtSea(ann.role);
  const Ship& own = *Battle().AfloatShip(SeatOf(sea)->ship);
  const auto hullWith = [&](std::uint32_t map) {
    Ask(sea, PROTO_ARENA_LOGIC::CM_LABORATORY_CHART_SELECT, {.ChartID = map});
    return own.figures.props.at(AtSea::Hull);
  };
  // Declarators run from left to right, so usual is read before a map is asked for. own refers to
  // the ship in the battle, not to a copy, so later reads see changed figures.
  const int usual = own.figures.props.at(AtSea::Hull), common = hullWith(kCommon);
  EXPECT_LT(common, usual) << "that one teaches nothing about hulls";
  EXPECT_EQ(hullWith(kCommon), common) << "once";
  EXPECT_EQ(hullWith(kWolfpack), common) << "it isn't for cruisers";
  EXPECT_EQ(hullWith(kCrossfire), usual);
}
