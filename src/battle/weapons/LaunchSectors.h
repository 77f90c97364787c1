// What launchers on both sides of a ship can reach: the edges of two sectors, on the water.
#pragma once
#include "engine/scene/scene_object.h"

class ShipController;

class LaunchSectors {
 public:
  void Show(const ShipController& ship, const char* effect);   // in each frame: they turn with her
  void Hide();

 private:
  Weak<SceneObject> mEdges[4];
};

// Round the player's ship while her missiles are ready to leave.
class MissileIndicator {
 public:
  explicit MissileIndicator(ShipController& owner) : mController(&owner) {}
  void TriggerMissileIndicator() { mIsOn = !mIsOn; }   // on and off
  bool IsShowMissileIndicator() const { return mIsOn; }
  void Update();   // in each frame

 private:
  const Weak<ShipController> mController;
  LaunchSectors mSectors;
  bool mIsOn = false;
};
