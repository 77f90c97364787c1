/*
 * Reads the limits and switches of the war from single rows of a parameter table, and makes the
 * keys for the names of buildings. The set of rules is put together anew at each call, so callers
 * hold a copy.
 */
#include "data/global/worldmap/war_rules.h"

#include "data/tables/meta_data.h"
#include "engine/lang/format.h"
#include "tables/StdSLGWarParam.h"

int WarParam(int id, int usual) {
  const auto row = FindMetaData<StdSLGWarParam>(id);
  return row ? row->Param : usual;
}

SLGMapParam GetSLGMapParam() {
  // The table has milliseconds: 30000 becomes 30 seconds. Rows that are absent give 0, except
  // where a second argument names another value.
  return {.MapGridProctedTime = WarParam(31) / 1000.f,
          .MapHUDShowLevel = WarParam(32),
          .ShipMinStar = WarParam(34),
          .ShipMaxStar = WarParam(35),
          .ShipMinRank = WarParam(36),
          .ShipMaxRank = WarParam(37),
          .ActionNumMax = WarParam(46),
          .FightGroupFreeNum = WarParam(47),
          .FightGroupCostNum = WarParam(48),
          .FightGroupCostItem = WarParam(49),
          .FightGroupCostItemNum = WarParam(50),
          .SelfOccopedMax = WarParam(51),
          .MapLineMax = WarParam(52, 10),
          .IsAttackOpen = WarParam(54, 1),
          .IsSelfAttackOpen = WarParam(63, 2),
          .GridMaxStationed = WarParam(41)};
}

// Keys count from 1 and have three digits: type 4 asks for ID_SLGWAR_Title005.
std::string GetSLGMapBuildName(int type) { return Localise(Format("ID_SLGWAR_Title{0:D3}", type + 1)); }
