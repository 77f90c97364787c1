// Properties that a weapon gets by chance.
#pragma once
#include "engine/lang.h"

namespace PROTO_WEAPON {
struct TChangeProp;
struct TWeaponData;
}

namespace standin {
List<Ref<PROTO_WEAPON::TChangeProp>> AnyRefits(const Ref<PROTO_WEAPON::TWeaponData>& weapon,
                                               std::uint32_t most);   // none: it can't have any
}
