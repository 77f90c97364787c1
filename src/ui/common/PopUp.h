// The base of pop-ups: the screen below stays in view. Questions with a button or two are in dialogs.h.
#pragma once
#include "ui/framework/screen.h"

class PopUp : public Screen {
 public:
  PopUp();
  ~PopUp() override;
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
};
