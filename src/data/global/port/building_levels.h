// What the rules say of a building's levels and of its science: this one, the next one, and what that takes.
#pragma once
#include <string>

#include "data/tables/meta_data.h"

struct StdNPBuildingLevel;
struct StdNPScienceLevel;

namespace NavalPortHelper {
Row<StdNPBuildingLevel> GetBuildLevelData(int buildingId, int buildLevel);   // none: there is no such level
Row<StdNPScienceLevel> GetBuildScienceData(int buildingId, int scienceLevel);

// The level after that one; none: it is the highest that is open.
Row<StdNPBuildingLevel> NextLevel(int buildingId, int buildLevel);
Row<StdNPScienceLevel> NextScience(int buildingId, int scienceLevel);

// What science, skins and buffs shorten: the building's next level, what it makes, its science, voyages.
enum TimeEffect { BuildsFaster = 101, MakesFaster = 102, ResearchesFaster = 103, SailsFaster = 109 };
std::int64_t ReducedTime(std::int64_t seconds, TimeEffect effect, int buildingId);

struct Need {
  std::string text;
  bool isMet = false;
};
List<Need> NeedsOf(const StdNPBuildingLevel& level);
List<Need> NeedsOf(const StdNPScienceLevel& level);
std::string TextOf(const List<Need>& needs);   // in one line; red are those that are lacking
}
