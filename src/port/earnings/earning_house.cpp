// The three houses, as data.
#include "port/earnings/earning_house.h"

#include "data/global/port/port_buildings.h"
#include "data/tables/item_ids.h"
#include "data/tables/queries.h"
#include "tables/StdNPMoneyBuilding.h"
#include "tables/StdNPMoneyCapital.h"
#include "tables/StdNPMoneyGold.h"
using namespace NavalPortHelper;

// Holds what differs between the earning buildings as rows of keys and function pointers, and
// finds a row by building id. ColumnAt turns a table column into a function of the level: it reads
// the first row with that level, or gives 0 if there is none. Callers go through EarningHouseOf
// and then call the row's functions.
template <class Levels, std::int32_t Levels::* column>
static int ColumnAt(int level) {
  const auto row = FirstRow(&Levels::Level, level);
  return row ? (*row).*column : 0;
}

// The goods entries are functions, so the last one reads its item from the level 1 row when called
// and not while this array is initialised.
static const EarningHouse kHouses[] = {
    {SHANG_HUI, "ID_NavalPortCommerceTitle", "ID_NavalPortCommerceCurCollect", "ID_Info_GainMoney",
     "ID_NavalPortCommerceSpeed", ColumnAt<StdNPMoneyGold, &StdNPMoneyGold::CProTotal>,
     []() -> int { return ItemId::Gold; }, "ui_coins", "GoldPos"},
    {WU_ZI_ZHONG_XIN, "ID_NavalPortMaterialsTitle", "ID_NavalPortMaterialsCurCollect", "ID_Info_GainMaterial",
     "ID_NavalPortMaterialsSpeed", ColumnAt<StdNPMoneyBuilding, &StdNPMoneyBuilding::BProTotal>,
     []() -> int { return ItemId::BuildingMaterial; }, "ui_crates", "MaterialsPos"},
    {HUA_GONG_CHANG, "ID_NPBuilding_1008Name", "ID_NavalPortMaterialsPlant", "ID_jungang_huagongchang_shouji01",
     "ID_NavalPortChemicalSpeed", ColumnAt<StdNPMoneyCapital, &StdNPMoneyCapital::DProTotal>,
     [] { return ColumnAt<StdNPMoneyCapital, &StdNPMoneyCapital::ItemId>(1); }, "ui_crates", nullptr},
};
// Returns a reference into the static array, so it stays valid; an unknown id throws because a
// reference can't say "none".
const EarningHouse& EarningHouseOf(int buildingId) {
  for (const EarningHouse& house : kHouses)
    if (house.buildingId == buildingId) return house;
  throw GameError("no building that earns");
}
