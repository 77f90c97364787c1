// Tells the interface how the ships on its pictures look.
#include "battle/ships/ship_model.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "engine/widgets/skin.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"

// "11003_0": a ship and her paint.
static std::optional<view::ShipSpec> LookOfPicture(const std::string& name) {
  const List<std::string> parts = Split(name, "_");
  const auto ship = GetMetaData<StdWarship>(ParseOrZero<std::uint32_t>(parts[0]), false);
  if (!ship) return std::nullopt;
  const auto paint = GetMetaData<StdPainting>(parts.size() > 1 ? ParseOrZero<std::uint32_t>(parts[1]) : 0, false);
  return paint ? Painted(LookOf(*ship), *paint) : LookOf(*ship);
}
static const bool kIsKnown = (gShipLook = LookOfPicture, true);
