// Which key of the keyboard does the same as the control that a step of the lesson points at.
#pragma once
#include "ui/framework/screen.h"

class GuideDirKeyUILogic : public Screen {
 public:
  // An SDL key code, and what is printed on it. W, D, the arrows to the side and 1 are shown among their
  // neighbours, others alone; 0 shows nothing.
  void ShowUI(int key, const std::string& caption, const std::string& desc);

 private:
  Node mDirections{this, "DirectionKeyboard"}, mArrows{this, "ArrowKeyboard"}, mShift{this, "ShiftKeyboard"},
      mNumbers{this, "NumberKeyboard"};
  Node mWLight{this, "WButtonLight"}, mDLight{this, "DButtonLight"};
  Node mLeftLight{this, "LeftLight"}, mRightLight{this, "RightLight"};
  Child<Label> mDesc{this, "DirKeyDesc"}, mCaption{this, "ShiftKeyboard/Label"};
};
