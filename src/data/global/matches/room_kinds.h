// What can be played in rooms. Each row of StdGlobalRoom is a kind of room; whoever changes one thing gets the row that
// keeps most of the others.
#pragma once
#include "data/global/store.h"

struct StdGlobalRoom;

inline namespace GlobalDatas {
enum RoomMode { RoomMode_Sparring = 1, RoomMode_Challenge };   // StdGlobalRoom.PlayMode
enum class RoomWish { Battle, Map, Play };                     // its BattleMode, MapId, PlayType

struct RoomChoice {
  int value;
  std::string name;
  bool operator==(const RoomChoice& other) const { return value == other.value; }
};
List<RoomChoice> GetRoomChoices(const StdGlobalRoom& kind, RoomWish wish);   // that go with the rest of it
int ValueOf(const StdGlobalRoom& kind, RoomWish wish);
Row<StdGlobalRoom> GetRoomKindWith(const StdGlobalRoom& kind, RoomWish wish, int value);   // none: nothing fits
Row<StdGlobalRoom> GetRoomKindIn(RoomMode mode, const StdGlobalRoom& like);

List<int> GetRoomSizes(const StdGlobalRoom& kind);   // captains on each side
std::string RoomSizeText(int one, int other);        // "5 v 3"
}
