// The great ship whose launch is shown, out at sea. There is one at most.
#pragma once
#include "battle/projectiles/Attached.h"
#include "engine/scene/routine.h"
#include "lobby/showcase/CastingShip.h"

class AWarship;

class SuperCastingController : public CastingShip {
 public:
  static Weak<SuperCastingController> NewSuperCastingController(const Ref<AWarship>& warship);   // the same one stays
  static Weak<SuperCastingController> GetSuperCastingController();   // none once her scene has ended
  static void DestoryDepotShipController();
  ~SuperCastingController() override;

  const ShipController& Ship() const override;
  Weak<SceneObject> GetCamTarget() override;
  Weak<SceneObject> GetCamEffectTarget() override;
  void SetCastingShipDeep(bool deep) override;   // false: the launch waits where it stands
  void ResetAll() override;
  inline static Notification<> OnLaunched;   // the camera has been round her

 private:
  Routine Launch();
  Routine LightFireworks();
  SceneObject& Hull() const;
  void Follow(glm::vec3 way);                   // she moves, and the camera with her
  void GoRound(float degrees, float seconds);   // the camera

  Weak<SceneObject> mCamTarget, mCamEffectTarget;
  std::optional<Routine> mLaunch, mFireworks;
  Attached mSplash, mSpray, mRibbons, mFirework[4];
  bool mRuns = false;
};
