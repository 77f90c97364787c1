// A button's answer is under way, so that a second touch does nothing: until it comes, or until the server has been
// silent for too long. It is set and read like a bool.
#pragma once
#include "engine/scene/clock.h"

class AwaitedAnswer {
 public:
  AwaitedAnswer& operator=(bool isAsked) {
    constexpr double kPatience = 5;   // seconds, as long as the sign of waiting stays
    mUntil = isAsked ? gClock.seconds + kPatience : 0;
    return *this;
  }
  operator bool() const { return gClock.seconds < mUntil; }

 private:
  double mUntil = 0;
};
