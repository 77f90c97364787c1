// A property that a refit gave, with how good it is; and, where it may be kept through the next one, a lock.
#pragma once
#include "data/global/ships/weapon_refits.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class RefitCell : public GUIGridCell {   // fragment `RolledLine`
 public:
  void Show(const PROTO_WEAPON::TChangeProp& property);
  void SetLock(bool isLocked, bool canLock);

 private:
  void OnLock();
  Child<Label> mName{this, "PropertyDesc"}, mValue{this, "PropertyValue"};
  Child<Sprite> mShare{this, "Allground"};
  Node mRare{this, "SpecialBg"}, mLock{this, "lock"}, mLockBg{this, "lockBg"};
  Click mLockButton{this, "lockBg", &RefitCell::OnLock};
};
void ShowRefit(GUIGrid<RefitCell>& cells, const RefitProperties& properties);
