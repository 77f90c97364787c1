// All properties that a suit can roll, with their ranges. Opened with the suit's id.
#pragma once
#include "ui/framework/screen.h"

class WeaponSuitProShowUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PropertyItem : GUIGridCell {
    Child<Label> mName{this, "PropertyDesc"}, mValue{this, "PropertyValue"};
  };
  Child<Label> mTitle{this, "lbl_SuitTitle", "ID_StdWeaponChange_AllProp"},
      mKey{this, "lbl_keyStr", "ID_StdWeaponChange_PropName"},
      mValue{this, "lbl_ValueStr", "ID_StdWeaponChange_PropRange"};
  GUIGrid<PropertyItem> mProperties{this, "grd_proList", "go_PropertyItem"};
  Click mClose{this, "btn_Close", &WeaponSuitProShowUILogic::Close};
  int mSuit = 0;
};
