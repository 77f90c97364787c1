// A room whose kind the rules don't know is never listed.
#include "data/global/matches/room_hall.h"

#include "data/global/matches/room_kinds.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Gathers pages of rooms in a map by number and filters them for the screen. Add counts only rooms
// that are new to the map, while a known one just gets its newer record; Remove counts back, as
// the next page begins at received. Shown lists the found room and then those that Passes lets
// through, by rising number.
bool RoomHall::Add(const List<Ref<Room>>& page) {
  const std::uint32_t before = received;
  for (const auto& room : page)
    if (rooms.insert_or_assign(room->RoomID, room).second) ++received;
  return received > before;
}
bool RoomHall::Remove(std::uint32_t number) {
  if (!rooms.erase(number)) return false;
  // The min keeps the unsigned count from wrapping below 0.
  received -= std::min(received, 1u);   // those behind it have moved up
  return true;
}
Ref<RoomHall::Room> RoomHall::Find(std::uint32_t number) const {
  const auto room = rooms.find(number);
  return room == rooms.end() ? nullptr : room->second;
}

static bool Passes(const RoomHall::Room& room, const List<RoomFilter>& filters) {
  const auto kind = FindMetaData<StdGlobalRoom>(int(room.stdIndex));
  // All filters must hold: none at all passes every known kind, while Sparring and Challenge
  // together pass nothing.
  return kind && std::ranges::all_of(filters, [&](RoomFilter filter) {
           switch (filter) {
             case RoomFilter_Open: return !room.IsCrypt;
             case RoomFilter_Sparring: return kind->PlayMode == RoomMode_Sparring;
             case RoomFilter_Challenge: return kind->PlayMode == RoomMode_Challenge;
             default: return room.RoomStatus != Fighting;
           }
         });
}
List<Ref<RoomHall::Room>> RoomHall::Shown(const List<RoomFilter>& filters) const {
  List<Ref<Room>> shown;
  if (const auto room = Find(found)) shown.push_back(room);
  // The found room is skipped here, as it already stands on top.
  for (const auto& [number, room] : rooms)
    if (number != found && Passes(*room, filters)) shown.push_back(room);
  return shown;
}
