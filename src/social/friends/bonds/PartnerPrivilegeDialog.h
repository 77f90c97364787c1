// What the bond with the partner brings, and what its next level adds. It greets a new partner once.
#pragma once
#include "handlers/social/companions.h"
#include "ui/framework/screen.h"

class PartnerPrivilegeDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Label"};
  };
  Child<Label> mTitle{this, "Title"}, mPartnerLevel{this, "PartnerLevel"};
  Child<Sprite> mMainIcon{this, "MainIcon"};
  Child<Label> mUnlockLabel{this, "UnlockEffect", "ID_Partner_UnlockEffect"}, mUnlockValue{this, "UnlockLabel"};
  Child<Label> mLockLabel{this, "LockEffect"};
  GUIGrid<Line> mLocked{this, "LockGrid", "LockItem"};
  Click mCloseButton{this, "CloseButton", &PartnerPrivilegeDialog::Close};
};
