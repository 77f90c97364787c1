// What opened last must lie on top, where the player sees and reaches it.
#pragma once
#include "ui/framework/ui_base.h"

class TopWatch {
 public:
  void Press(glm::vec2 point);   // before the finger goes down
  std::string Look();            // what is wrong with that; empty: nothing, or it is still on its way

 private:
  Weak<UIBase> mReached;   // what covers it since is the player's own doing: a list, a tip
};
