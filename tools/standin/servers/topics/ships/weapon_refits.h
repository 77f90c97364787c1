// Properties that a weapon gets by chance.
#pragma once
#include "engine/lang.h"

namespace PROTO_WEAPON {
struct TChangeProp;
struct TWeaponData;
}

namespace standin {
class Room;
List<Ref<PROTO_WEAPON::TChangeProp>> AnyRefits(const Ref<PROTO_WEAPON::TWeaponData>& weapon,
                                               std::uint32_t most);             // none: it can't have any
void GiveForRefits(Room& room, const Ref<PROTO_WEAPON::TWeaponData>& broken);   // something for sure, and perhaps more
std::int64_t RefitScoreOf(const PROTO_WEAPON::TWeaponData& weapon);   // by which the skills of suits begin to work
bool Wears(Room& room, std::uint32_t ship, std::uint32_t suit);       // as many of that weapon as she has places
}
