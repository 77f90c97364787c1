// What crates, chests and bags hold: their previews, their use and the fleet's wheel read one list.
#pragma once
#include "engine/lang.h"

namespace PROTO_SHOP {
struct TFleetItem;
}

namespace standin {
class Room;

List<PROTO_SHOP::TFleetItem> ContentsOf(std::uint32_t box);   // ItemType 0: it is sure, 1: one of these comes
void Unpack(Room& room, std::uint32_t box, std::uint32_t count);
}
