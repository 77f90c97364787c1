// For screens that ask the player.
#pragma once

class Any;

class AsksPlayer {
 public:
  virtual ~AsksPlayer() = default;
  // A notice that stays on top until it is answered, and takes the place of what the same screen shows.
  virtual bool CantWait(const Any& param) const {
    (void)param;
    return false;
  }
};
