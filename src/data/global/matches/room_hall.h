// All rooms that are open, as the server tells of them. What a screen lists is a view of them.
#pragma once
#include <map>

#include "data/global/store.h"

namespace PROTO_CLIENT_GLOBAL_ROOM {
struct TListNodeRoomInfo;
}

inline namespace GlobalDatas {
enum RoomFilter { RoomFilter_Open, RoomFilter_Sparring, RoomFilter_Challenge, RoomFilter_Waiting, RoomFilter_Max };

struct RoomHall : Facet {
  using Room = PROTO_CLIENT_GLOBAL_ROOM::TListNodeRoomInfo;
  std::map<std::uint32_t, Ref<Room>> rooms;   // by number
  std::uint32_t received = 0;                 // of pages, each room once: where the next page begins
  std::uint32_t found = 0;                    // the room that the player has looked for; 0: none

  void Clear() {
    rooms.clear();
    received = found = 0;
  }
  bool Add(const List<Ref<Room>>& page);   // false: it has brought none that is new
  bool Remove(std::uint32_t number);
  Ref<Room> Find(std::uint32_t number) const;                     // none: it isn't known
  List<Ref<Room>> Shown(const List<RoomFilter>& filters) const;   // the found one on top, whatever the filters say
};
}
