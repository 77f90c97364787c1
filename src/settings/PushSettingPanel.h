// What the player wants to be told about.
#pragma once
#include "ui/framework/screen.h"

class PushSettingPanel : public Screen {
 public:
  void OnClose() override { UIBase::OnClose(); }   // the settings close as a whole
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  struct PushSettingCell : GUIGridCell {
    void OnClickToggle();
    Child<Toggle> mPushToggle{this, "PushToggle", &PushSettingCell::OnClickToggle};
    Child<Label> mLabel{this, "Label"};
  };
  GUIGrid<PushSettingCell> mGrid{this, "ToggleGrid"};
};
