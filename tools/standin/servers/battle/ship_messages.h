// Messages about ships as a battle server sends them.
#pragma once
#include <glm/glm.hpp>

#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWarshipEquipSlot.h"

// With the weapons that she leaves the yard with, and properties of a middling cruiser.
inline PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP ShipMessage(int unit, int ship, glm::vec3 place = {}, int heading = 0) {
  using namespace PROTO_ARENA_LOGIC;
  // The unit's number goes out as both role and unit index, so one number finds the ship either
  // way. Braces refuse a narrowing from int to unsigned, hence the casts here and below.
  TSM_INIT_WARSHIP message{.RoleIndex = std::uint32_t(unit),
                           .UnitIndex = std::uint32_t(unit),
                           .Warship = TWarship{.StdWarShipID = std::uint32_t(ship), .Rank = 1},
                           .hp = 20000,
                           .Position = Coordinate3D{.px = place.x, .py = place.y, .pz = place.z},
                           .Orientation = std::uint32_t(heading)};
  // Each pair becomes one property, in the order listed; a new one needs only its own pair here.
  for (const auto& [id, value] : std::initializer_list<std::pair<int, int>>{{1, 20000},
                                                                            {5, 700},
                                                                            {6, 250},
                                                                            {9, 1500},
                                                                            {10, 250},
                                                                            {11, 30000},
                                                                            {19, 30000},
                                                                            {24, 25000},
                                                                            {25, 15000},
                                                                            {29, 3000},
                                                                            {30, 5000}})
    message.props.push_back(TFightProp{.id = std::uint32_t(id), .value = value});
  // A slot's row is keyed by ship and slot together: ship 10203 and slot 4 give 1020304. Slots
  // without a row are skipped, so a weapon's place in Weapons needn't match its slot; go by
  // EquipSlot. A ship id above 21474836 would overflow the int.
  for (int slot = 1; slot <= 30; ++slot)
    if (const auto row = FindMetaData<StdWarshipEquipSlot>(ship * 100 + slot))
      message.Weapons.push_back(TWarshipWeapon{
          .StdWeaponID = std::uint32_t(row->init_weapon_id), .Rank = 1, .EquipSlot = std::uint32_t(slot)});
  // Skills are still empty here. GiveSkills can add them afterwards, as it reads the ship's id
  // from the Warship set above.
  return message;
}
