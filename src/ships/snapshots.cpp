// Tells the interface how the ships on its pictures look.
#include "art/textures.h"
#include "battle/ships/ship_model.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"

// "11003_1006_2004": a ship and her paints.
static std::optional<view::ShipSpec> LookOfPicture(const std::string& name) {
  const List<std::string> parts = Split(name, "_");
  const auto ship = FindMetaData<StdWarship>(ParseOrZero<std::uint32_t>(parts[0]));
  if (!ship) return std::nullopt;
  view::ShipSpec look = LookOf(*ship);
  for (std::size_t i = 1; i < parts.size(); ++i)
    if (const auto paint = FindMetaData<StdPainting>(ParseOrZero(parts[i]))) look = Painted(look, *paint);
  return look;
}
static const bool kIsKnown = (gShipLook = LookOfPicture, true);
