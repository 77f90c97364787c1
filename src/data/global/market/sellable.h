// What the player may put on the trading market: first what the market takes, then narrowed by what was searched for.
// All lists keep their order.
#pragma once
#include "data/global/store.h"

// Declares the filters that together build the market's lists, with one alias for each kind of
// thing on sale. A list runs through a chain: a first call gives what may be sold or what fits a
// broad type, and later calls take that result and hand back a narrower one, by id, state or star
// for instance. Lists come in by const reference or by value and go out by value, so the caller's
// own list isn't changed and a step can be kept to search again. The element types are only
// declared here, so whoever reads an element must include its full definition.
class AWeapon;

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

inline namespace GlobalDatas {
struct SpecialDevicesData;

using SellableWeapons = List<Ref<AWeapon>>;
using SellableParts = List<Ref<PROTO_EXTRAPART::ExtraPartUnit>>;
using SellableEquips = List<Ref<PROTO_MEMBER::TMemberEquipInfo>>;
using SellableKeepsakes = List<Ref<PROTO_KEEPSAKE::TKeepsake>>;
using SellableDevices = List<Ref<SpecialDevicesData>>;
using SellableRunes = List<Ref<PROTO_SKILL_RUNES::TRunesInfo>>;
using SellableManuals = List<Ref<PROTO_LABORATORY::TTacticalManual>>;
using SellableItems = List<Ref<PROTO_ITEM::TCltItemInfo>>;
using SellablePets = List<Ref<PROTO_POKEMON::TPokemonData>>;

// No list comes in, so this opens the chain for weapons; the filters below need its result or
// another SellableWeapons.
SellableWeapons GetWeaponListBourseSearchShipType(int shipType);
SellableWeapons GetWeaponListBourseSearchChildType(const SellableWeapons& weaponList, int childType);
SellableWeapons GetWeaponListBourseSearchStdID(const SellableWeapons& weaponList, std::uint32_t stdID);
SellableWeapons GetWeaponListBourseSearchName(const SellableWeapons& weaponList, const std::string& name);   // its key
SellableWeapons GetWeaponListBourseSearchState(const SellableWeapons& weaponList, int state);   // 1: on no ship
SellableWeapons GetWeaponListBourseSearchPropertyNum(const SellableWeapons& weaponList, int propertyNum);
// Takes its list by value where the other filters take a const reference: the function owns a copy
// that it may cut down, and the caller's list stays whole.
SellableWeapons GetWeaponListNavalPortWorkListWithType(
    SellableWeapons weaponList);   // without those that the port works on

SellableParts GetExtrapartListBourseSearchChildType(int childType);
SellableParts GetExtrapartListBourseSearchStdID(const SellableParts& subList, std::uint32_t stdID);
SellableParts GetExtrapartListBourseSearchState(const SellableParts& subList, int state);

SellableEquips GetCommanderEquipListBourseSearchChildType(int childType);
SellableEquips GetCommanderEquipListBourseSearchStdID(const SellableEquips& subList, std::uint32_t stdID);
SellableEquips GetCommanderEquipListBourseSearchState(const SellableEquips& subList, int state);
SellableEquips GetCommanderEquipListBourseSearchStar(const SellableEquips& subList, int star);
SellableEquips GetCommanderEquipListNoEquip(const SellableEquips& subList);

// Unlike the three kinds above, keepsakes need a list from the caller even for the first step;
// childType is then a separate call.
SellableKeepsakes GetKeepsakeListFromBourse(const SellableKeepsakes& subList);
SellableKeepsakes GetKeepsakeListBourseSearchChildType(const SellableKeepsakes& subList, int childType);
SellableKeepsakes GetKeepsakeListNotInShip(const SellableKeepsakes& listData);
SellableKeepsakes GetKeepsakeListBourseSearchStdID(const SellableKeepsakes& listData, std::uint32_t stdID);
SellableKeepsakes GetKeepsakeListBourseSearchStar(const SellableKeepsakes& subList, int star);

SellableDevices GetSpecialDevicesListFromBourse(const SellableDevices& subList);
SellableDevices GetSpecialDevicesListBourseSearchChildType(const SellableDevices& subList, int childType);
SellableDevices GetSpecialDevicesListNotInShip(const SellableDevices& listData);
SellableDevices GetSpecialDevicesListBourseSearchStdID(const SellableDevices& listData, std::uint32_t stdID);
SellableDevices GetSpecialDevicesListBourseSearchStar(const SellableDevices& subList, int star);

// Reads the runes out of a Dict keyed by string and takes shipType in the same call, so runes have
// no separate filter for a type.
SellableRunes GetSkillRunesListFromBourse(const Dict<std::string, Ref<PROTO_SKILL_RUNES::TRunesInfo>>& runesInfos,
                                          int shipType);
SellableRunes GetSkillRunesListBourseSearchStdID(const SellableRunes& list, std::uint32_t itemID);
bool IsRunesEquip(const std::string& runesSID);

// Starts from strings, not Refs. The overload with one argument below works on items instead, so
// the arguments decide which kind of list comes back.
SellableManuals GetTacticalManualListFromBourse(const List<std::string>& values, int type);   // type 0: all
SellableManuals GetTacticalManualBourseSearchStdID(const SellableManuals& list, std::uint32_t itemID);
SellableItems GetTacticalManualListFromBourse(const SellableItems& subList);
// Differs from the overload for SellableManuals by the list's type alone; a bare {} as the list
// would fit both and not compile.
SellableItems GetTacticalManualBourseSearchStdID(const SellableItems& list, std::uint32_t itemID);

SellableItems GetAmendPartsPlanListFromBourse(const SellableItems& subList);
SellableItems GetAmendPartsPlanListBourseSearchChildType(const SellableItems& subList, int childType);
SellableItems GetAmendPartsPlanListBourseSearchStdID(const SellableItems& subList, std::uint32_t stdID);
// Takes no type in spite of its name; to narrow by one, use the next function with its stuffType.
SellableItems GetStuffListBourseSearchChildType(const SellableItems& itemList);
SellableItems GetStuffListBourseSearchChildTypeByStuffType(const SellableItems& itemList, int stuffType);
SellableItems GetStuffListBourseSearchChildTypeByStdId(const SellableItems& itemList, std::uint32_t stdID);

SellablePets GetPokemonListFromBourse(const SellablePets& subList);
SellablePets GetPokemonListNotInShip(const SellablePets& listData);
SellablePets GetPokemonListBourseSearchStdID(const SellablePets& listData, std::uint32_t stdID);
SellablePets GetPokemonListBourseSearchStar(const SellablePets& subList, int star);
}
