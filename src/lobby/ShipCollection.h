// How many ships the player has collected, shown for a moment when the number changes.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/gui_grid.h"

class ProgressBar;

class ShipCollection : public GUIGridCell {
 public:
  void UpdateShipCollectEffect(bool isLobbyQuiet);   // in each frame
  bool IsShown() const { return mIsEnding || mGroup.IsActive(); }

 private:
  Routine End(bool isGain);

  Node mGroup{this, "Group"}, mGain{this, "YRLA_ui_jijian_huode3"}, mLoss{this, "YRLA_ui_jijian_shiqu3"};
  Node mLight{this, "YRLA_ui_jijian_feixing"}, mFlash{this, "YRLA_ui_jijian_huode4"};
  Child<ProgressBar> mShipCollectPro{this, "Foreground"};
  Child<Label> mCount{this, "Count"};
  std::optional<std::uint32_t> mShipCollectCount;   // that the player was shown; none: not yet
  float mFill = 0, mQuietSeconds = 0;
  bool mIsEnding = false;   // the bar is full, or empty
};
