// Arms for every fleet: a field, its division, a charge and their colours. They keep the old rule: metal (gold, silver)
// never lies on metal, nor colour on colour.
#pragma once
#include <array>

#include "engine/view/brushes/drawing.h"

namespace view {

using Layers = std::vector<std::string>;   // of a drawing

struct Arms {   // any numbers will do: each counts on beyond its last choice from the first one
  enum Part { FIELD, SECOND, DIVISION, CHARGE, TINT, NUMBER, PARTS };
  std::array<unsigned, PARTS> choice{};
};

Arms ArmsOf(std::string_view fleet);   // always the same for a name; "3.1.12.7.0.1" gives these choices
Layers ShieldLayers(const Arms& arms);
Layers BannerLayers(const Arms& arms);   // 100 wide, 67 high

}
