// What screens show of players: VIP levels, ranks, heads, offices and relations. Sprites by name, pictures by path.
// Unknown values give a default, never an error.
#pragma once
#include <cstdint>
#include <string>

#include "engine/lang.h"

namespace GameUtil {
// VIP levels
std::string GetVIPQuality(int level);   // frame of the badge
std::string GetVipName(int level);
std::string GetNewVipName(int level);   // the badge; levels above the highest count as that
std::string SetVip(int viplevel);       // inside of texts

// Heads and ranks
std::string GetHeadIcon(int stdHeadIconId, bool isSmallIcon);
inline std::string SmallHeadIcon(int id) { return GetHeadIcon(id, true); }
inline std::string BigHeadIcon(int id) { return GetHeadIcon(id, false); }
std::string GetOwnHeadIcon(std::uint32_t stdHeadIconId);   // small; none: his face goes by his name
std::string GetMilitaryRankIcon(int rank);
std::string GetNewMilitaryRankIcon(int rank);
std::string GetMilitaryRankName(int rank);
std::string GetLevelStarSprint(int level, bool isNight);   // before a night sky
std::string GetRoleLevelStar(int protLevel);

// Guilds, friends and titles
std::string GetGuildPositionName(int position);       // 0: captain
std::string GetFleetNameColor(int level);             // opens a colour in a text
std::string GetFrindRelationshipName(int relation);   // E_RELATION_TYPE
std::string GetFriendCohesionIcon(int cohesion);
std::string GetRoltTitleColor(int titletype, const std::string& name);   // the name in its title's colour
}
