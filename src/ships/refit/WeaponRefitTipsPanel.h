// Asks before properties are replaced or handed on, and shows them. Some questions can be switched off for the day.
#pragma once
#include "ships/refit/RefitCell.h"
#include "ui/framework/screen.h"

class WeaponRefitTipsPanel : public Screen {
 public:
  struct Question {
    const char* title;   // a key
    std::string text;
    RefitProperties properties;
    Ref<AWeapon> target;   // that takes them; none: the weapon keeps them
    const char* sign;      // by which it can be switched off; none: it is always asked
    Callback ok;
  };
  bool IsHidePreUI() const override { return false; }
  void Ask(const Question& question);

 private:
  void OnToggle();
  void OnOkButton();

  Node mCard{this, "Weapon"}, mDaily{this, "Daily"};
  Child<Label> mTitle{this, "TitleLabel"}, mScore{this, "Tips1"}, mText{this, "Tips2"},
      mDailyText{this, "Tips3", "ID_StdWeaponChange_DailyTip"}, mName{this, "Name"}, mLevel{this, "Level"};
  Child<Sprite> mRank{this, "WeaponRank"};
  Child<Texture> mIcon{this, "Icon"};
  GUIGrid<RefitCell> mPropertys{this, "Property", "PropertyCell"};
  Child<Toggle> mToggle{this, "Toggle", &WeaponRefitTipsPanel::OnToggle};
  Click mOkButton{this, "OkButton", &WeaponRefitTipsPanel::OnOkButton, "ID_StdWeaponChange_Yes"};
  Click mCancelButton{this, "CancelButton", &WeaponRefitTipsPanel::Close, "ID_StdWeaponChange_Cancel"};
  const char* mSign = nullptr;
  Callback mOk;
};
