// Writes what is told of paints.
#include "data/global/ships/ShipPaintingHelp.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "tables/StdPainting.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"

// Turns the rules' rows for paints into what screens show. Property sets are built once for each
// id and shared by all callers, so a change to one would show everywhere. BonusOf picks a
// property's number and unit, and GetPaintSuitDesc puts them into a line; the "Only" texts rest on
// TypeName, which is empty for an unknown type.
Ref<AProperty> ShipPaintingHelp::GetPaintProperty(int id) {
  static Dict<int, Ref<AProperty>> known;   // rules never change
  if (id < 1) return nullptr;
  if (!known.Contains(id)) known[id] = New<AProperty>(std::uint32_t(id));
  return known[id];
}

std::string ShipPaintingHelp::GetPaintIcon(int id) {
  const auto paint = FindMetaData<StdPainting>(id);
  return paint ? PathManager::GetPaintIconPath(paint->icon) : "";
}

std::pair<float, std::string> ShipPaintingHelp::BonusOf(const PropDetail& property) {
  const auto at = [&](std::size_t place) { return place < property.mList.size() ? property.mList[place] : 0; };
  // The base value goes first, then the added one; the ratio counts only if both are 0. So 0, 250,
  // 0 gives 2.5 and "%". Places that the list lacks read as 0.
  const float stored = at(0) != 0 ? at(0) : at(2);
  if (stored == 0) return {GameUtil::Round(at(1) / 100, 2), "%"};
  return {GameUtil::PropShownValue(property.mId, stored), GameUtil::PropUnit(property.mId)};
}
std::string ShipPaintingHelp::GetPaintSuitDesc(const PropDetail& property) {
  const auto [value, unit] = BonusOf(property);
  // A negative value brings its own minus, and 0 gets no sign.
  return Format(value > 0 ? "{0}  +{1} {2}" : "{0}  {1} {2}",
                property.mPropShow ? ToText(property.mPropShow->Name) : "", value, unit);
}

static std::string TypeName(int type) {
  static constexpr const char* names[] = {"ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
                                          "ID_Ship_HangMu", "ID_Ship_QianTing"};
  // The names must follow the order of the ship types, which count from 1.
  return type >= Ship_Type_XunYangJian && type <= Ship_Type_QianTing ? Localise(names[type - 1]) : "";
}
std::string ShipPaintingHelp::GetShipSkinSpecial(int type) { return TypeName(type) + Localise("ID_Dedicate"); }
std::string ShipPaintingHelp::GetShipSkinSpecialType(int type) {
  return TypeName(type).empty() ? "" : GetShipSkinSpecial(type);
}
std::string ShipPaintingHelp::DedicatedTo(const StdPainting& paint) {
  // A ship type goes before a single ship if the row has both.
  if (paint.extra_shiptype != 0) return GetShipSkinSpecial(paint.extra_shiptype);
  const auto ship = paint.extra_shipid ? FindMetaData<StdWarship>(paint.extra_shipid) : Row<StdWarship>();
  return ship ? Localise("ID_Skins_ZhuanShu", ToText(ship->name)) : "";
}
