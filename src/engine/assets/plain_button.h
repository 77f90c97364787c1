// A button without a face of its own: what stands in it fades while it can't be pressed.
#pragma once
#include "engine/widgets/controls.h"

class PlainButton : public Button {
 public:
  void Update() override;

 private:
  bool mIsFaded = false;
};
