// Which key of the keyboard does the same as the control that a step of the lesson points at.
#pragma once
#include "ui/framework/screen.h"

class GuideDirKeyUILogic : public Screen {
 public:
  void ShowUI(
      int key,
      const std::string& desc);   // an SDL key code: W, D, an arrow to the side, shift or 1; any other shows nothing

 private:
  Node mDirections{this, "DirectionKeyboard"}, mArrows{this, "ArrowKeyboard"}, mShift{this, "ShiftKeyboard"},
      mNumbers{this, "NumberKeyboard"};
  Node mWLight{this, "WButtonLight"}, mDLight{this, "DButtonLight"};
  Node mLeftLight{this, "LeftLight"}, mRightLight{this, "RightLight"};
  Child<Label> mDesc{this, "DirKeyDesc"};
};
