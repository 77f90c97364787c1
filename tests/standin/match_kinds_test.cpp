// Which kind of battle the lobby's choices lead to.
#include <gtest/gtest.h>

#include "core/lookups/match_modes.h"
#include "data/tables/queries.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalRoom.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/matches/kinds.h"
using namespace standin;

// Checks which mode, and in one case which map, follows from a quick match, a room's play type or
// a chosen battle's type. NextKind moves on with each request from the same room, so the expected
// lists are in order and one lobby serves the whole first test.
TEST(KindsOfMatch, TakeTurns) {
  OpenMetaData();
  LobbyHere lobby;
  for (const auto& [match, wanted] :
       {std::pair{emMatchMode_Normal, List<std::uint32_t>{4, 4, 4, 7, 4}}, {emMatchMode_Athletics, {4, 4, 8, 15, 4}}})
    for (const std::uint32_t mode : wanted) {
      const BattleKind kind = NextKind(lobby.room, match);
      EXPECT_EQ(kind.mode, mode);
      // Mode 15 is the one that comes with a map here.
      EXPECT_EQ(kind.map, mode == 15 ? 802 : 0);
    }
}

TEST(KindsOfMatch, FollowTheRoomAndTheBattleThatWasChosen) {
  OpenMetaData();
  for (const auto& [play, mode] : std::map<int, std::uint32_t>{{1, 1}, {2, 2}, {3, 3}, {4, 4}, {6, 6}, {8, 8}, {9, 14}})
    EXPECT_EQ(KindOf(*FirstRow(&StdGlobalRoom::PlayType, play)).mode, mode);
  for (const auto& [type, mode] :
       std::map<int, std::uint32_t>{{1, 5}, {8, 5}, {2, 5}, {3, 9}, {5, 16}, {6, 21}, {7, 22}, {9, 19}})
    EXPECT_EQ(KindOf(*FirstRow(&StdGlobalPVE::PVEType, type)).mode, mode);
}
