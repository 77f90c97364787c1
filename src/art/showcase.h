// Ready scenes: the harbour behind the lobby, the sea behind the login screen, a picture of any ship.
#pragma once
#include "art/ships.h"
#include "engine/view/pictures.h"
#include "engine/view/world.h"

namespace view {

Weather EveningAtTheQuay(vec3 sun);   // from where the sun shines
Weather DawnAtSea();

// The player's ship at the quay in the evening: the ground of the lobby and, blurred, of all menus.
World HarbourWorld(const ShipSpec& ship, float seconds);
World LoginWorld(float seconds);   // the fleet sails into the dawn
PictureId ShipPicture(const ShipSpec& ship,
                      ivec2 size = {320, 200});         // below 200 wide: only her middle; tall: from ahead
PictureId ShipPlan(const ShipSpec& ship, ivec2 size);   // a shape of light on a dark sea: she isn't built yet

}
