// Shows on the water where the player's torpedoes would run: from the tubes that launch next, and the sectors that
// tubes at the sides can reach. With the right equipment also where to aim at a moving ship.
#pragma once
#include "battle/weapons/LaunchSectors.h"

class ShipTorpedo;

class TorpedoIndicator {
 public:
  explicit TorpedoIndicator(ShipController& owner);
  ~TorpedoIndicator();
  static inline Notification<> onDeleteGuideStep;   // a guide waits until it is switched on
  void TriggerTorpedoIndicator();                   // on and off
  bool IsShowTorpedoIndicator() const { return bShowYuLeiCollimation; }
  void Update();   // in each frame, when ship and tubes have turned

 private:
  void Lay(Weak<SceneObject>& line, const char* effect, glm::vec3 from, float heading) const;
  void ShowSectors();
  void ShowLead(const ShipTorpedo& tubes);
  void Hide();
  const Weak<ShipController> mController;
  Weak<ShipTorpedo> mCurAttachedTorpedo;
  Weak<SceneObject> mYuLeiDirCollmation, mYuLeiPreDircollmation;
  LaunchSectors mSectors;
  bool bShowYuLeiCollimation = false;
};
