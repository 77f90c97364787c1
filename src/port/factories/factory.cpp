// Both factories, as data.
#include "port/factories/factory.h"

#include "data/global/port/port_buildings.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "handlers/port/factories.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdNPArsenal.h"
#include "tables/StdNPShipyard.h"
using namespace NavalPortHelper;

// How many can be ordered at once. With most = {5, 10, 20}, level 2 reads index 1 and gives 10,
// while level 4 is past the end and gives 1, not 20.
int Product::MaxCount(int buildingLevel) const {
  // Level 0 becomes -1 and wraps to the largest size_t, so the one comparison below catches levels
  // that are too low as well as too high.
  const auto level = std::size_t(buildingLevel - 1);
  return level < most.size() ? most[level] : 1;
}

// Works for both tables because their columns have the same names. The factories keep the function
// and not its result, so the table is read when products is called and not while the static data
// is being set up.
template <class Table>
static List<Product> ProductsOf() {
  List<Product> products;
  // The values go in by position and must follow the order of Product's fields. Most are plain
  // ints, so two that were swapped would still compile.
  for (const Row<Table>& row : EveryRow<Table>())
    products.push_back({std::uint32_t(row->Id), row->ItemId, row->sort, row->UnLockLeve, row->class_1, row->class_2,
                        row->BuildTime, row->moneytype, row->moneynum, GetPropertyList<std::int32_t>(row, "MaxCount")});
  return products;
}

// The groups of the first kind in both factories, copied into each. It must stay above them:
// statics in one source file are set up from top to bottom.
static const List<const char*> kShipTypes = {"ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
                                             "ID_Ship_HangMu",      "ID_Ship_QianTing",  "ID_Ship_Special"};

// A kind's place in the list is its class_1 and a group's place is its class_2, both from 1, so a
// new entry in the middle renumbers those after it. The last two functions, cancel and claim, have
// the same signature, and the compiler won't notice if they change places.
static const Factory kArsenalWorks{
    BING_GONG_CHANG,
    PROTO_NAVALPORTBUILDING::WorkType_06,
    {{FunctionSwitch::WeaponMaking, "ID_MakingWeapons", kShipTypes, ""},
     {FunctionSwitch::WeaponMaterials,
      "ID_MakingMaterial",
      {"ID_MainArtilleryMaterial", "ID_ViceArtilleryMaterial", "ID_TorpedoMaterial", "ID_NavalMineMaterial",
       "ID_AntiaircraftMaterial", "ID_AircraftMaterial"},
      "ID_OtherMaterial"},
     {FunctionSwitch::AmmunitionMaking,
      "ID_MakingAmmunition",
      {"ID_ArsenalAmmunitionType_01", "ID_ArsenalAmmunitionType_02", "ID_ArsenalAmmunitionType_03",
       "ID_ArsenalAmmunitionType_04", "ID_ArsenalAmmunitionType_05", "ID_ArsenalAmmunitionType_06"},
      "ID_ArsenalAmmunitionType_Other"},
     {FunctionSwitch::WeaponBreakMaterials,
      "ID_MakingBreakMaterial",
      {"ID_ArsenalBreakMaterial_01", "ID_ArsenalBreakMaterial_02", "ID_ArsenalBreakMaterial_03",
       "ID_ArsenalBreakMaterial_04", "ID_ArsenalBreakMaterial_05", "ID_ArsenalBreakMaterial_06"},
      "ID_ArsenalBreakMaterial_Other"}},
    ProductsOf<StdNPArsenal>,
    SendToServerArsenalProduce,
    SendToServerArsenalUnProduce,
    SendToServerArsenalGetItem};

// Has three kinds where the arsenal has four. A product with class_1 2 and class_2 3 belongs to
// kinds[1].groups[2], which is ID_EngineCore.
static const Factory kShipyardWorks{
    CHUAN_WU,
    PROTO_NAVALPORTBUILDING::WorkType_07,
    {{FunctionSwitch::ShipMaking, "ID_NavalPortMakingShip", kShipTypes, ""},
     {FunctionSwitch::ShipMaterials,
      "ID_MakingShipyardMaterial",
      {"ID_ArmorSteel", "ID_PressureSteel", "ID_EngineCore", "ID_SteeringGearCore", "ID_RadarCore", "ID_SonarCore",
       "ID_Zimmerit", "ID_NavigationSensor"},
      "ID_OtherMaterial"},
     {FunctionSwitch::ShipBreakMaterials,
      "ID_MakingShipyardBreakMaterial",
      {"ID_ShipyardBreakMaterialType_01", "ID_ShipyardBreakMaterialType_02", "ID_ShipyardBreakMaterialType_03",
       "ID_ShipyardBreakMaterialType_04", "ID_ShipyardBreakMaterialType_05", "ID_ShipyardBreakMaterialType_06"},
      "ID_ShipyardBreakMaterial_Other"}},
    ProductsOf<StdNPShipyard>,
    SendToServerShipyardProduce,
    SendToServerShipyardUnProduce,
    SendToServerShipyardGetItem};

// Any id but CHUAN_WU gets the arsenal. Both objects are static, so the reference may be kept.
const Factory& FactoryOf(int buildingId) { return buildingId == CHUAN_WU ? kShipyardWorks : kArsenalWorks; }
