// Reads them off the rules.
#include "data/global/crew/commander_skills.h"

#include "core/lookups/pick.h"
#include "engine/lang/localise.h"
#include "tables/StdPropShow.h"

// Builds the line of text that shows a property's value, and picks the icon for a type of
// recommendation. An unknown property gives an empty text, and a given unit replaces the
// property's own.
std::string CommanderHelper::GetCommanderSkipProperty(int id, float value, const std::string& unit,
                                                      const std::string& suffix) {
  const auto shown = GetMetaData<StdPropShow>(id);
  if (!shown) return "";
  const std::string display = unit.empty() ? ToText(shown->Display) : Localise(unit);
  // Only values above 0 need a sign added, as negative ones bring their own minus.
  return Format("{0} {1}{2}{3} {4}", ToText(shown->Name), value > 0 ? "+" : "", value, display, suffix);
}
std::string Commander::GetRecommendIcon(int type) {
  return Pick(type, 2, {"icon-推荐04", "icon-推荐02", "icon-推荐01", "icon-推荐05"}, "icon-推荐03");
}
