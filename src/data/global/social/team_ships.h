// The ships that a team brings along, and those that its mode still has room for.
#pragma once
#include <array>

namespace PROTO_SOCIAL_TEAM {
struct stTeam;
}

inline namespace GlobalDatas {
using ShipCounts = std::array<int, 6>;   // of EWarShipType 1 to 6
ShipCounts CountShipTypes(const PROTO_SOCIAL_TEAM::stTeam& team);
bool HasRoomFor(const PROTO_SOCIAL_TEAM::stTeam& team, int shipType);   // one more of them
}
