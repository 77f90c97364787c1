// An item that an offer brings. It shines while it isn't the player's yet. Fragment `WelfarePrize`.
#pragma once
#include "ui/cells/SimpleItemBase.h"

class WelfareItemCell : public SimpleItemBase {
 public:
  void SetParticleVisible(bool visible) { mShine.SetActive(visible); }
  void SetParticleGoldVisible(bool visible) { mGoldShine.SetActive(visible); }

 private:
  Node mShine{this, "YRLA_ui_haibao3?"}, mGoldShine{this, "YRLA_ui_haibao3_yellow?"};
};
