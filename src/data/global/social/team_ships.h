// The ships that a team brings along, and those that its mode still has room for.
#pragma once
#include <array>

namespace PROTO_SOCIAL_TEAM {
struct stTeam;
struct stTeamMember;
}

inline namespace GlobalDatas {
using ShipCounts = std::array<int, 6>;   // of EWarShipType 1 to 6
// 0: his ship sails as what she is. (Who changes his ship keeps his old number until the whole team is told again.)
int SubstituteTypeOf(const PROTO_SOCIAL_TEAM::stTeamMember& member);
ShipCounts CountShipTypes(const PROTO_SOCIAL_TEAM::stTeam& team);
bool HasRoomFor(const PROTO_SOCIAL_TEAM::stTeam& team, int shipType);   // one more of them
}
