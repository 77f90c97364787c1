// What costs something is asked for once: until its answer, an error, or five seconds.
//   if (mBuy.Begin()) SendBuy();      … and in the answer's method: mBuy.End();
#pragma once
#include "engine/scene/clock.h"

class OneRequest {
 public:
  bool Begin() {   // false: one is under way
    if (gClock.seconds < mUntil) return false;
    mUntil = gClock.seconds + 5;
    return true;
  }
  void End() { mUntil = 0; }

 private:
  double mUntil = 0;
};
