// Drives everything that acts in a battle. There are no battles yet: the root has it in its place, and stages may ask.
#pragma once
#include "core/subsystem.h"

class ControllerManagerSubSystem : public ISubsystem {
 public:
  bool IsGameStart() const { return false; }
};
