// Messages about the war are kept only while the player looks at the map: {SCM_X, OnMap<HandleX>}.
#pragma once
#include "data/global/worldmap/war_map.h"

template <auto handle, class Body>
void OnMap(const Body& msg) {
  if (Datas<WarMap>().IsOpen) handle(msg);
}
