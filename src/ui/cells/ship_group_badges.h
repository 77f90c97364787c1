// The badges of ship groups in a row: screens that show other players lay them into their cell's template once, before
// it is copied. A badge goes by its number in StdShow.
#pragma once
#include "engine/lang.h"

class SceneObject;

namespace ShipGroupItemManager {
void NewShipGroupGrid(Weak<SceneObject> parent, Weak<SceneObject> item);   // copies of `item`, behind what is there
}
