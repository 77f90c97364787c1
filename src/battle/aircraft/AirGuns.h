// Guns of aircraft against other aircraft, for show: a stream of tracers, and a moment later a burst at its end. The
// server settles what it does.
#pragma once
#include "battle/projectiles/Attached.h"

class ActorController;

class AirGuns {
 public:
  void FireAt(ActorController& from, Weak<ActorController> target, bool isHeard);

 private:
  Attached mTracer;
};
