// Narrows a list of ships by whether they are the player's, and by quality: `Part<ShipFilterPanel> mFilter{this,
// "prefabFilter"};`.
#pragma once
#include "ships/handbook/FilterPanel.h"

class AWarship;

class ShipFilterPanel : public FilterPanel {
 public:
  void LoadResource() override;
  bool Passes(const AWarship& ship) const;
};
