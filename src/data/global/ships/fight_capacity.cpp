// Merges the scores that the server sends, and adds up those of a ship.
#include "data/global/ships/fight_capacity.h"

#include "data/global/ships/star_maps.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
using namespace PROTO_WARSHIP;

// Keeps the scores in two stores, one by ship and one by type and Param, and reads them together
// when a ship's strength is asked for. The first message about a ship is taken whole; later ones
// replace parts of the same Type and append new ones, so a message with a single part leaves the
// others alone. IsOfFleet and IsOfClass tell which Param a shared score is looked up with, and
// star maps go by the map that she wears.
void FightCapacity::AddShipCapacity(const TSM_FIGHT_CAPACITY_WARSHIP& data) {
  if (!ShipCapacityDic.Contains(data.StdWarshipID)) return ShipCapacityDic.Add(data.StdWarshipID, data);
  auto& own = ShipCapacityDic[data.StdWarshipID]->WarshipFightCapacitys;
  for (const auto& part : data.WarshipFightCapacitys) {
    bool isKnown = false;
    for (auto& old : own)
      if (old->Type == part->Type) {
        old = part;
        isKnown = true;
      }
    if (!isKnown) own.push_back(part);
  }
}

void FightCapacity::AddShipPublicCapacity(const TSM_FIGHT_CAPACITY_PUBLIC& data) {
  // A newer score for the same type and Param replaces the old one; the inner dictionary is made
  // on first use.
  for (const auto& part : data.PublicFightCapacitys) ShipPublicCapacityDic[part->Type][part->Param] = part;
}

Ref<TWarshipFightCapacity> FightCapacity::GetShipCapcity(std::uint32_t ship, int type) const {
  if (const auto* own = ShipCapacityDic.TryGet(ship))
    for (const auto& part : (*own)->WarshipFightCapacitys)
      if (part->Type == type) return part;
  return nullptr;
}
Ref<TPublicFightCapacity> FightCapacity::GetPublicCapacity(int type, std::uint32_t param) const {
  // Both steps use TryGet, so asking for an unknown score adds no empty entry.
  const auto* parts = ShipPublicCapacityDic.TryGet(type);
  const auto* part = parts ? parts->TryGet(param) : nullptr;
  return part ? *part : nullptr;
}

// These are looked up under Param 0, as they belong to no single class.
static bool IsOfFleet(int type) {
  return type == EFIGHT_CAPACITY_Title || type == EFIGHT_CAPACITY_HeadSkin || type == EFIGHT_CAPACITY_SpecialEffect;
}
// These are looked up under the ship's type as Param.
static bool IsOfClass(int type) {
  return type == EFIGHT_CAPACITY_Skill || type == EFIGHT_CAPACITY_Member || type == EFIGHT_CAPACITY_Commander ||
         type == EFIGHT_CAPACITY_Laboratory;
}
static std::uint32_t ClassOf(std::uint32_t ship) {
  const auto row = GetMetaData<StdWarship>(ship);
  return row ? row->type : 0;
}
static std::uint32_t Score(const auto& part) { return part ? part->FightCapacity : 0; }
static std::uint32_t StarMapScore(const FightCapacity& scores, std::uint32_t ship) {
  const std::uint32_t worn = Datas<StarMaps>().GetWarshipWearStarMapID(ship);
  // 0 means that she wears no map, so it isn't used as a Param.
  return worn ? Score(scores.GetPublicCapacity(EFIGHT_CAPACITY_StarMap, worn)) : 0;
}

std::uint32_t FightCapacity::GetShipCapacityNum(std::uint32_t ship, int type) const {
  if (ship == 0) return 0;
  // The shared kinds must be sorted out first; what is left is looked up among her own parts.
  if (type == EFIGHT_CAPACITY_StarMap) return StarMapScore(*this, ship);
  if (IsOfFleet(type)) return Score(GetPublicCapacity(type, 0));
  if (IsOfClass(type)) return Score(GetPublicCapacity(type, ClassOf(ship)));
  return Score(GetShipCapcity(ship, type));
}

std::uint32_t FightCapacity::GetShipTotalFightCapacity(std::uint32_t ship) const {
  // The listed score serves only until her own parts arrive; from then on the sum is worked out
  // here.
  const auto* listed = ShipCapatityDic.TryGet(ship);
  if (listed && !ShipCapacityDic.Contains(ship)) return *listed;   // without her own parts the sum would be far too low
  // Own parts of 100 and 50, a worn map of 20 and a class skill of 30 make 200.
  std::uint32_t total = StarMapScore(*this, ship);
  if (const auto* own = ShipCapacityDic.TryGet(ship))
    for (const auto& part : (*own)->WarshipFightCapacitys) total += part->FightCapacity;
  for (const auto& [type, parts] : ShipPublicCapacityDic) {
    if (IsOfFleet(type)) total += Score(GetPublicCapacity(type, 0));
    // Star maps are left out, since their Param is the id of a map: her class could hit a map that
    // she doesn't wear, and her own is already counted.
    if (type != EFIGHT_CAPACITY_StarMap) total += Score(GetPublicCapacity(type, ClassOf(ship)));
  }
  return total;
}
