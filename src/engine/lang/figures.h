// Numbers as players read them. Money is in groups of four, which English draws as groups of three.
#pragma once
#include <string>
#include <string_view>

inline constexpr std::string_view kForPlayers = "fours";   // a specifier of Format

inline bool gDrawsThrees = false;   // belongs to the texts in use: set behind SetLocalTexts

std::string InFours(std::string digits);     // 1,2345,6789; what isn't a whole number stays as it is
std::string AsMeasure(std::string digits);   // hulls and damage aren't money: only English groups them

// What every text on screen goes through, so that there is one way for all of them. Dates are written 2026/12/26, Roman
// numbers in letters. Counts have one sign, "x3" is read as "×3", and groups. English also groups figures that belong
// to another one or to a sign: "[ff0000]20000[-]/100000", "+20000". Others stay as they are: a player may be called so.
std::string AsPlayersRead(const std::string& text);
