// Where the player's ship aims. Two heads stand over the middle of her hull: the camera turns the one, her guns follow
// it with the other. Along each a point lies as far away as the player has set the range. What helps the player to aim
// lies at the point of the guns: a line towards it, and circles for skills that cover an area.
#pragma once
#include <functional>

#include "engine/world/light_line.h"
#include "engine/world/light_ring.h"

class PlayerShipController;

class ShipAnimedTargetSmoothFollow {
 public:
  explicit ShipAnimedTargetSmoothFollow(PlayerShipController& ship) : mController(ship) {}
  void CreateVisualColimation();      // once her model stands
  void UpdateShipBatteryFollower();   // in each frame: the guns after the view

  // Guns: from where they aim, where to now, and how far they could. "Cam": the same for the view.
  glm::vec3 TargetVisualCollimationBaseWorldPos() const;
  glm::vec3 TargetVisualColimationWorldPos() const;
  glm::vec3 MaxTargetVisualColimationWorldPos() const;
  glm::vec3 CamVisualCollimationWorldPos() const;
  glm::vec3 MaxCamVisualCollimationWorldPos() const;   // as far as her missiles reach, if she has any
  float TargetVisualCollimationFactor() const;         // 0: as near as they can; towards 1: further

  // Guns against aircraft, the same
  glm::vec3 TargetAntiAirGunCollimationBaseWorldPos() const;
  glm::vec3 TargetAntiAirGunColimationWorldPos() const;
  glm::vec3 MaxTargetAntiAirGunColimationWorldPos() const;
  glm::vec3 CamAntiAirGunCollimationWorldPos() const;

  // Colours are red, green, blue and alpha.
  void ShowCollimationLine(bool show);
  void Update3DLineWidth(bool topView);
  void ShowTargetCircle(bool show, float diameter, glm::vec4 color);
  using IsBlocked = std::function<bool(glm::vec3)>;   // nothing can be summoned there: the circle has the other colour
  void ShowTargetCircleCheckSummon(bool show, float diameter, glm::vec4 color, glm::vec4 blocked, IsBlocked check);
  void ShowWaterPlaneTargetCircle(bool show, float diameter);
  bool IsTargetCircleVisible() const;

 private:
  void FollowView();
  void FollowAntiAirView();
  void PlaceAids();

  PlayerShipController& mController;
  Weak<LightLine> mRedLine;
  Weak<LightRing> mTargetCircle, mWaterPlaneCircle;
  glm::vec4 CheckColor1{1}, CheckColor2{1};
  IsBlocked mCheckSummon;
};
