// On what the camera rides behind: the player looks round it, and after a while ahead again.
#pragma once
#include "engine/scene/scene_object.h"

class LookRound : public Component {
 public:
  void Turn(float pixels);   // of his finger, to starboard
  float Angle() const;       // where he looks, -180 to 180; 0: ahead
  void Update() override;

 private:
  double mTurned = -100;   // by the clock
};
