// Numbers as players read them: in groups of four, as money is.
#pragma once
#include <string>
#include <string_view>

inline constexpr std::string_view kForPlayers = "fours";   // a specifier of Format

std::string InFours(std::string digits);   // 1,2345,6789; what isn't a whole number stays as it is

// What every text on screen goes through, so that there is one way for all of them. Dates are written 2026/12/26, Roman
// numbers in letters, and figures in fours if they belong to another one or to a sign: "[ff0000]20000[-]/100000",
// "+20000". Counts have one sign: "x3" is read as "×3". Others stay as they are: a player may be called so.
std::string AsPlayersRead(const std::string& text);
