// On the root of a ship's model: finds its named parts and measures the hull. Units are those of the scene.
#pragma once
#include "battle/ActorController.h"

class ShipMeshVisualComponent : public ActorVisualComponent {
 public:
  // Names that models keep to.
  static constexpr const char *SHIP_HEAD = "ShipHead", *SHIP_BODY = "ShipBody", *SHIP_TARGET = "CamPos",
                              *SHIP_FRONTEFF = "fronteff", *SHIP_CENTER2 = "center_2", *SHIP_BEHINDEFF = "behindeff";

  void Init(ActorController& Controller) override;

  Weak<SceneObject> GetCachedShipBody() const { return mShipBody; }
  Weak<SceneObject> GetCachedShipCenter() const { return mCachedShipCenter; }   // of the hull, at the waterline
  Weak<SceneObject> GetRayCaster(int index) const;   // 0, 1: a third of the beam to either side of the centre; 2: there
  float GetBodySize() const { return mSize.z; }
  float GetBodyWidth() const { return mSize.x; }
  float GetBodyHeight() const { return mSize.y; }
  float ScaledShipSize() const { return mSize.z; }

 private:
  void MeasureHull();
  Weak<SceneObject> mShipBody, mCachedShipCenter;
  glm::vec3 mSize{0};   // beam, height with the same again below, length
};
