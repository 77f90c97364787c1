// A property in the workshop, with a lock where the player may keep it.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
namespace PROTO_POKEMON {
struct TPropInfo;
}

class PropertyCell : public GUIGridCell {
 public:
  void ReloadData(const PROTO_POKEMON::TPropInfo& prop);
  void SetLockState(bool isLocked, bool canLock);

 private:
  void OnLock();
  Child<Label> mProperty{this, "PropertyDesc"}, mValue{this, "PropertyValue"};
  Child<Sprite> mAllground{this, "Allground"};
  Node mSpecial{this, "SpecialBg"}, mLock{this, "lock"}, mLockBg{this, "lockBg"};
  Click mLockButton{this, "lockBg", &PropertyCell::OnLock};
};
