// For screens that are nothing without their parameter, as questions are: when what covered one has gone, it is shown
// with the same parameter again. All others are shown as the player left them.
#pragma once

class Any;

class KeepsParam {
 public:
  virtual ~KeepsParam() = default;
  // A notice that stays on top until it is answered, and takes the place of what the same screen shows.
  virtual bool CantWait(const Any& param) const {
    (void)param;
    return false;
  }
};
