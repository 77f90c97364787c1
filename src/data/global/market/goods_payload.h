// Goods as the market sends them: the record of the thing itself, in Base64.
#pragma once
#include "data/global/store.h"
#include "engine/lang/any.h"

namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
}
namespace PROTO_ITEM {
struct TCltItemInfo;
}
namespace PROTO_KEEPSAKE {
struct TKeepsake;
}
namespace PROTO_LABORATORY {
struct TTacticalManual;
}
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
}
namespace PROTO_POKEMON {
struct TPokemonData;
}
namespace PROTO_SKILL_RUNES {
struct TRunesInfo;
}
namespace PROTO_SPECIAL_DEVICE {
struct TDevice_info;
}
namespace PROTO_WEAPON {
struct TWeaponData;
}

inline namespace GlobalDatas {
// A Ref to the record that the item's type asks for: weapon, part, keepsake, equipment, pet, device, rune, manual, or a
// stack of items. None when it can't be read. isItemTo 1: one of a kind.
Any DeSerializerGoodsByGoodsInfo(std::uint32_t stdId, const std::string& info, std::uint32_t isItemTo);

Ref<PROTO_WEAPON::TWeaponData> DeSerializerWeaponData(const std::string& data);
Ref<PROTO_EXTRAPART::ExtraPartUnit> DeSerializerExtraPartData(const std::string& data);
Ref<PROTO_MEMBER::TMemberEquipInfo> DeSerializerCommanderEquipData(const std::string& data);
Ref<PROTO_KEEPSAKE::TKeepsake> DeSerializerExclusiveData(const std::string& data);
Ref<PROTO_SPECIAL_DEVICE::TDevice_info> DeSerializerSpecialDeviceData(const std::string& data);
Ref<PROTO_SKILL_RUNES::TRunesInfo> DeSerializerSkillRunesData(const std::string& data);
Ref<PROTO_LABORATORY::TTacticalManual> DeSerializerLaboratoryManualData(const std::string& data);
Ref<PROTO_ITEM::TCltItemInfo> DeSerializerItemInfoData(const std::string& data);
Ref<PROTO_POKEMON::TPokemonData> DeSerializerPokemonData(const std::string& data);
}
