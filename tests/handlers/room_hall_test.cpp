// The hall of rooms: what it lists of those that the server has told.
#include "data/global/matches/room_hall.h"

#include <gtest/gtest.h>

#include "data/global/matches/room_kinds.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"

// Checks which rooms the hall shows for a set of filters, and which kind of room is picked when
// the table has no exact match. Both rest on rows of StdGlobalRoom that are set up first.
TEST(HallOfRooms, AFilterLeavesTheRoomThatWasFound) {
  SetMetaData(StdGlobalRoom{.ID = 1, .PlayMode = RoomMode_Sparring});
  SetMetaData(StdGlobalRoom{.ID = 2, .PlayMode = RoomMode_Challenge});
  RoomHall hall;
  const auto room = [](std::uint32_t number, std::uint32_t kind, bool isCrypt) {
    return Ref<RoomHall::Room>(RoomHall::Room{.stdIndex = kind, .RoomID = number, .IsCrypt = isCrypt});
  };
  // Kind 99 has no table row, so room 13 is counted as received but never shown.
  hall.Add({room(10, 1, false), room(11, 2, false), room(12, 1, true), room(13, 99, false)});
  EXPECT_FALSE(hall.Add({room(10, 1, false)})) << "the next page has moved on";
  EXPECT_EQ(hall.received, 4u);
  const auto shown = [&](const List<RoomFilter>& filters) {
    std::string numbers;
    for (const auto& one : hall.Shown(filters)) numbers += std::to_string(one->RoomID) + " ";
    return numbers;
  };
  EXPECT_EQ(shown({}), "10 11 12 ");
  // A room must pass both filters: 12 is locked and 11 is a challenge, which leaves 10.
  EXPECT_EQ(shown({RoomFilter_Open, RoomFilter_Sparring}), "10 ");
  hall.found = 11;
  EXPECT_EQ(shown({RoomFilter_Sparring}), "11 10 12 ");
}

TEST(KindsOfRooms, AChallengeKeepsHowIsFoughtWhereTheMapIsAnother) {
  constexpr int kBattle = 72, kPlay = 74;   // that no other test knows
  const auto add = [](int id, int play, int map) {
    SetMetaData(
        StdGlobalRoom{.ID = id, .PlayMode = RoomMode_Challenge, .BattleMode = kBattle, .PlayType = play, .MapId = map});
  };
  add(4, 1, 7);
  add(5, kPlay, 7);
  add(6, kPlay, 8);
  // An exact match wins. With map 9 the first row of the same play is taken, 5, and with an
  // unknown play the first of the battle mode, 4.
  const struct {
    int play, map, kind;
  } cases[]{{kPlay, 8, 6}, {kPlay, 9, 5}, {kPlay + 1, 8, 4}};
  for (const auto& [play, map, kind] : cases)
    EXPECT_EQ(GetRoomKindIn(RoomMode_Challenge, {.BattleMode = kBattle, .PlayType = play, .MapId = map})->ID, kind);
}
