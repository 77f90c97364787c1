// Which of a member's suits of weapons his card shows.
#pragma once
#include <string>

namespace PROTO_SOCIAL_TEAM {
struct stTeamMember;
}

std::string SignOfWeaponSuits(const PROTO_SOCIAL_TEAM::stTeamMember& member);   // a sprite; empty: he has none
