// Finds levels by building and number.
#include "data/global/port/building_levels.h"

#include "core/text/enumeration.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPScienceLevel.h"
#include "tables/StdRoleRank.h"

// Finds the table row for a building id and a level number, and derives from such rows the next
// open level, shortened durations and the list of what an upgrade needs. Both tables share this
// one scan, because the caller passes the column to compare as a member pointer. An empty row
// means that there is no such level, and it travels up through the next-level functions. The needs
// are worked out against the player's present state on each call, so they must be asked for again
// after that state changes.
template <class Level>
static Row<Level> LevelOf(int building, int Level::* column, int level) {
  for (const Row<Level>& row : RowsWhere(&Level::FunctionID, building))
    if ((*row).*column == level) return row;
  return Row<Level>();
}
// OpenLevel itself is still open: with 10, level 10 passes and 11 doesn't. A building without a
// row counts as closed, so there is no next level for it.
static bool IsOpen(int building, int level) {
  const auto row = GetMetaData<StdNPBuildingFunction>(building);
  return row && level <= row->OpenLevel;
}

namespace NavalPortHelper {
Row<StdNPBuildingLevel> GetBuildLevelData(int building, int level) {
  return LevelOf(building, &StdNPBuildingLevel::Level, level);
}
Row<StdNPScienceLevel> GetBuildScienceData(int building, int level) {
  return LevelOf(building, &StdNPScienceLevel::ScienceLevel, level);
}
Row<StdNPBuildingLevel> NextLevel(int building, int level) {
  return IsOpen(building, level + 1) ? GetBuildLevelData(building, level + 1) : Row<StdNPBuildingLevel>();
}
Row<StdNPScienceLevel> NextScience(int building, int level) {
  return IsOpen(building, level + 1) ? GetBuildScienceData(building, level + 1) : Row<StdNPScienceLevel>();
}

std::int64_t ReducedTime(std::int64_t seconds, TimeEffect effect, int building) {
  const std::int64_t part = Datas<PortBuildings>().GetNavalPortEffectReduceTime(effect, std::uint32_t(building));
  // The part is in ten-thousandths: 3600 seconds with 2500 lose 900 and leave 2700. Effects add up
  // without limit, so the cap at 10'000 keeps the result from falling below zero. Dividing last
  // rounds the cut down to whole seconds.
  return seconds - seconds * std::min<std::int64_t>(part, 10'000) / 10'000;
}

// `value` and `amount` change their meaning with `kind`: a currency and its price, a building and
// its level, or, for a rank, `amount` alone. A kind outside the enumeration adds nothing.
static void AddNeed(List<Need>& needs, int kind, int value, int amount) {
  enum { MilitaryRank = 1, BuildingLevel, Currency };
  if (kind == Currency)
    needs.push_back({Localise("ID_ArsenaNeedCurrencyCount", GameUtil::GetCurrencyText(value), amount),
                     GameUtil::GetCurrencyNum(value) >= amount});
  const auto building =
      kind == BuildingLevel ? GetMetaData<StdNPBuildingFunction>(value) : Row<StdNPBuildingFunction>();
  // The names of the other kinds never get here, as `building` stays empty unless the kind is
  // BuildingLevel.
  if (building && Datas<PortBuildings>().GetNavalBuildingDataBybuildId(std::uint32_t(value)))
    needs.push_back({Localise("ID_ArsenaNeedBuilldLevel", ToText(building->FunctionName), amount),
                     int(Datas<PortBuildings>().GetNavalBuildingLevel(std::uint32_t(value))) >= amount});
  if (const auto rank = kind == MilitaryRank ? GetMetaData<StdRoleRank>(amount) : Row<StdRoleRank>())
    needs.push_back(
        {Localise("ID_ArsenaNeedMilitaryRankLevel", ToText(rank->rankname)), Datas<Player>().MilitaryRank() >= amount});
}
List<Need> NeedsOf(const StdNPBuildingLevel& level) {
  List<Need> needs;
  AddNeed(needs, level.LevelupCondition1, level.ConValue1_1, level.ConValue1_2);
  AddNeed(needs, level.LevelupCondition2, level.ConValue2_1, level.ConValue2_2);
  return needs;
}
List<Need> NeedsOf(const StdNPScienceLevel& level) {
  const auto building = GetMetaData<StdNPBuildingFunction>(level.UnlockFunctionID);
  if (!building) return {};
  const auto own = Datas<PortBuildings>().GetNavalBuildingLevel(std::uint32_t(level.UnlockFunctionID));
  return {{Localise("ID_ScienceUpgradeNeeded", ToText(building->FunctionName), level.FunctionLevel),
           int(own) >= level.FunctionLevel}};
}
// Red marks what is lacking, as in "[FF0000]text[-]"; an empty list still gives the heading.
std::string TextOf(const List<Need>& needs) {
  List<std::string> texts;
  for (const Need& need : needs) texts.push_back(Format("[{0}]{1}[-]", need.isMet ? "FFFFFF" : "FF0000", need.text));
  return Localise("ID_NavaPortUpgradeNeeded") + Enumerate(texts);
}
}
