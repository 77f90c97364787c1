// What all cards of a star map give together, by the kind of star.
#pragma once
#include "ui/framework/screen.h"

class PnlMapPropertyInfo : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct StarMapPropItem : GUIGridCell {
    Child<Label> mLblProp{this, "Lbl"};
  };
  GUIGrid<StarMapPropItem> mPropList{this, "PropertyList", "LblProperty"};
  Click mBtnClose{this, "BtnCloseProperty", &PnlMapPropertyInfo::HideUI};
};
