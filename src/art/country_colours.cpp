/*
 * Turns a country's colour name into a colour: first by its last word in a table, otherwise by a
 * number made from the whole name.
 */
#include "art/country_colours.h"

#include "art/skin_names.h"
#include "engine/view/theme.h"

namespace view {

static constexpr struct {
  std::string_view name;
  Colour colour;
} kColours[] = {{"blue", theme::COUNTRY[0]},  {"violet", theme::COUNTRY[1]}, {"red", theme::COUNTRY[2]},
                {"green", theme::COUNTRY[3]}, {"white", theme::COUNTRY[4]},  {"gold", theme::COUNTRY[5]},
                {"pink", 0xf58ac6ff},         {"teal", 0x1fc7b6ff},          {"orange", 0xf2762eff},
                {"lime", 0xb4dc3cff},         {"brown", 0xa8744aff},         {"grey", 0x7d8894ff}};

Colour CountryColour(std::string_view name) {
  if (name.empty()) return 0;
  // Without an underscore rfind gives npos, and npos + 1 is 0, so the whole name is the word.
  const std::string_view word = name.substr(name.rfind('_') + 1);
  for (const auto& [known, colour] : kColours)
    if (known == word) return colour;
  constexpr Colour others[] = {0xd0a6ffff, 0x86e8b4ff, 0x4d5ad6ff, 0xcdc37cff, 0xa83c62ff, 0x5a8a3cff, 0xff9d8cff};
  return others[StableNumber(name) % std::size(others)];
}

}
