// Commanders' skills in words and pictures. What they can do stands in data/tables/commander_skills.h.
#pragma once
#include "data/tables/commander_skills.h"

namespace CommanderHelper {
std::string GetCommanderSkipProperty(int propShowId, float value, const std::string& unit, const std::string& suffix);
}
namespace Commander {
std::string GetRecommendIcon(int type);
}
