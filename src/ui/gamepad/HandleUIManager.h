// A mark that W, A, S and D move over the screen, faster and faster; F taps what lies under it.
#pragma once
#include "ui/framework/screen.h"

class HandleUIManager : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnUpdate() override;

 private:
  int Step();
  void Tap();

  Node mHandleMark{this, "HandleMark"};
  int mSpeed = 1;       // units a frame
  float timer = 0.2f;   // seconds until it grows
  bool mIsFHeld = false;
};
