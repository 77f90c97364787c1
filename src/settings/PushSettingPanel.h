// What the player wants to be told about.
#pragma once
#include "ui/lists/TabPage.h"

// Holds nothing but the grid; each cell stores its own tick, and the panel takes no part in it.
class PushSettingPanel : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  struct PushSettingCell : GUIGridCell {
    // Finds its preference by the cell's index, so the grid must keep the order in which it was
    // filled.
    void OnClickToggle();
    Child<Toggle> mPushToggle{this, "PushToggle", &PushSettingCell::OnClickToggle};
    Child<Label> mLabel{this, "Label"};
  };
  GUIGrid<PushSettingCell> mGrid{this, "ToggleGrid"};
};
