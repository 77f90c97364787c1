// The kits of drawings, which any picture may use by name.
#pragma once
#include "engine/view/brushes/drawing.h"

namespace view {

extern const Drawings kIcons, kItems, kWeapons, kTreasures, kCards, kProps, kVoyage, kScenery, kThings, kStars;

}
