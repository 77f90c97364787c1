/*
 * Answers what stands on a grid and how it and its country are drawn. What WarMap knows of the
 * grid goes before the table StdSLGWarMap, and missing rows give plain values such as 0,
 * "territory" or "none", so callers need no checks of their own.
 */
#include "world/map/war_places.h"

#include "art/country_colours.h"
#include "art/places.h"
#include "data/global/worldmap/war_map.h"
#include "engine/lang/format.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGClientWarMap.h"
#include "tables/StdSLGWarBuilding.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"

int BuildingOfPlace(int grid) {
  const auto known = Datas<WarMap>().GetMapGridInfo(grid);
  const auto place = known ? Row<StdSLGWarMap>() : FindMetaData<StdSLGWarMap>(grid);
  // A known grid with building 0 stays empty; the table's building isn't used instead.
  const int building = known ? int(known->BuildingID) : place ? place->BuildingID1 : 0;
  return FindMetaData<StdSLGWarBuilding>(building) ? building : 0;
}
int TypeOfPlace(int grid) {
  if (const auto known = Datas<WarMap>().GetMapGridInfo(grid)) return int(known->Type);
  const auto place = FindMetaData<StdSLGWarMap>(grid);
  return place ? place->Type : 0;
}
// The level comes from the table even when the building is the server's.
std::string PictureOfPlace(int grid) {
  const auto place = FindMetaData<StdSLGWarMap>(grid);
  const auto building = FindMetaData<StdSLGWarBuilding>(BuildingOfPlace(grid));
  return place && building ? view::PlaceLike(Format("{0}_{1}", building->ResName, place->Level)) : "territory";
}

bool IsCharted(int grid) {
  constexpr int kRowsOfGrid = 10000;   // of StdSLGClientWarMap; the first two are its ground
  // Grid 12 is charted if row 120000 or 120001 exists.
  const int ground = grid * kRowsOfGrid;
  return FindMetaData<StdSLGClientWarMap>(ground) || FindMetaData<StdSLGClientWarMap>(ground + 1);
}

view::Colour ColourOfCountry(int country) {
  const auto row = FindMetaData<StdSLGWarCountry>(country);
  return row ? view::CountryColour(ToText(row->CountryColour)) : 0;
}
std::string FlagOfCountry(int country, bool isOwn) {
  const auto row = FindMetaData<StdSLGWarCountry>(country);
  return row ? (isOwn ? "shahe_zhanqi" : "shahe_qi") + ToText(row->CountryFlag) : "none";
}
