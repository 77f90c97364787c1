// Names that players give to roles, guilds and the like: how long they may be, and random ones to begin with.
#pragma once
#include <string>

namespace NameManager {
constexpr int GetNameLengthLimit = 7;   // in the servers' count: letters beyond the basic plane count twice
int GetStringLength(const std::string& text, bool isCheckASCII);   // true: whatever isn't ASCII counts twice instead
std::string Cut(const std::string& text);                          // as many whole letters as the limit allows
bool IsLegible(const std::string& name);                           // the font has all of its letters
}

namespace CharacterData {
std::string RankRoleName();   // "Sea·Fox", in the player's language
}
