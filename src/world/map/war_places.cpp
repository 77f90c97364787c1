#include "world/map/war_places.h"

#include "engine/lang/format.h"
#include "tables/StdSLGWarBuilding.h"
#include "tables/StdSLGWarMap.h"

std::string PictureOfPlace(int grid) {
  const auto place = GetMetaData<StdSLGWarMap>(grid, false);
  const auto building = place ? GetMetaData<StdSLGWarBuilding>(place->BuildingID1, false) : Row<StdSLGWarBuilding>();
  return building ? Format("{0}_{1}", building->ResName, place->Level) : "territory";
}
