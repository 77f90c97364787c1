#include "world/map/war_places.h"

#include "data/global/worldmap/war_map.h"
#include "engine/lang/format.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarBuilding.h"
#include "tables/StdSLGWarMap.h"

int BuildingOfPlace(int grid) {
  const auto known = Datas<WarMap>().GetMapGridInfo(grid);
  const auto place = known ? Row<StdSLGWarMap>() : GetMetaData<StdSLGWarMap>(grid, false);
  const int building = known ? int(known->BuildingID) : place ? place->BuildingID1 : 0;
  return GetMetaData<StdSLGWarBuilding>(building, false) ? building : 0;
}
std::string PictureOfPlace(int grid) {
  const auto place = GetMetaData<StdSLGWarMap>(grid, false);
  const auto building = GetMetaData<StdSLGWarBuilding>(BuildingOfPlace(grid), false);
  return place && building ? Format("{0}_{1}", building->ResName, place->Level) : "territory";
}
