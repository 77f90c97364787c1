// Kinds of paints that he doesn't want to see in battles.
#pragma once
#include "ui/common/PopUp.h"

class ShipPaintArenaSettingUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PaintSettingBtn : GUIGridCell {
    void OnClick();
    Child<Label> mLabel{this, "Label"};
    Node mSelect{this, "Select"};
    Click mSelf{this, ".", &PaintSettingBtn::OnClick};
  };
  void OnClickOk();
  Child<Label> mTitle{this, "lblTitle", "ID_ShipPaintArenaSettingTitle"},
      mDesc{this, "lblTips", "ID_ShipPaintArenaSettingDesc"};
  GUIGrid<PaintSettingBtn> mGrid{this, "grdGrid", "btnPaintingType"};   // the first one stands for all kinds
  Click mOk{this, "btnOk", &ShipPaintArenaSettingUILogic::OnClickOk, "ID_ShipPaintArenaSetting_ok"};
  Click mCloseButton{this, "btnClosePanel", &ShipPaintArenaSettingUILogic::Close};
};
