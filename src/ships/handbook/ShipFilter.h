// Whose ships a list shows, and of which quality: `Part<ShipFilter> mFilter{this, "prefabFilter"};`. Fragment
// `ShipFilter`.
#pragma once
#include "ships/handbook/FilterPanel.h"

class AWarship;

class ShipFilter : public FilterPanel {
 public:
  ShipFilter();
  bool Passes(const AWarship& ship) const;
};
