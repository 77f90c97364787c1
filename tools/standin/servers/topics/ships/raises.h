// What an event raises, gives or teaches without a price.
#pragma once
#include <map>

#include "tools/standin/servers/world/room.h"

namespace PROTO_WEAPON {
struct TWeaponData;
}

namespace standin {
std::uint32_t GiveWeapon(Room& room, std::uint32_t kind);   // at rank 1; its number
void RaiseWeapon(Room& room, PROTO_WEAPON::TWeaponData& weapon, std::uint32_t rank,
                 std::uint32_t level);   // to there; one that is further stays as it is
// It turns into another kind, at rank 1; returned is what brings that to its old rank: how many of each kind of item.
std::map<std::uint32_t, std::uint32_t> BeginAnew(Room& room, PROTO_WEAPON::TWeaponData& weapon, std::uint32_t kind);
// All skills that he has of that type of ships and team, by a level. Who has none learns the first ones beforehand.
void LearnFirstSkills(Room& room, int shipType, int team);
void RaiseSkills(Room& room, int shipType, int team);
}
