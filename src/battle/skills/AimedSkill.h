// Skills that are aimed: the first press shows on the sea where they would strike, the second uses them there.
#pragma once
#include "battle/skills/CycleSkill.h"
#include "engine/scene/scene_object.h"

class PlayerShipController;

constexpr glm::vec4 kAimGreen{0, 1, 0, 1}, kAimOrange{1, 0.647f, 0, 1}, kAimRed{1, 0, 0, 1},
    kAimYellow{1, 0.92f, 0.02f, 1};

// Units across a circle whose radius is told in hundredths of a unit, as most are.
constexpr float Across(float radius) { return radius / 50; }

struct AimMarker {
  float diameter = 0;   // units
  glm::vec4 colour = kAimGreen;
  float range = 0;   // she can't aim farther meanwhile; 0: as far as her guns reach
};

class AimedSkill : public CycleSkill {
 public:
  using CycleSkill::CycleSkill;
  bool IsAiming() const { return mIsAiming; }
  bool OnTriggerSkill(bool all) override;
  void UpdateSkill() override;
  std::string WhatIsMissing() const override;
  void OnStopSkill() override { EndAim(); }   // also when she couldn't use it at the moment
  void Destrory() override { EndAim(); }

 protected:
  virtual AimMarker Marker() const { return {}; }
  virtual void ShowMarker(PlayerShipController& ship, bool show);
  virtual void Launch(glm::vec3 aim) = 0;
  Weak<PlayerShipController> PlayersShip() const;   // none: it is another's
  void BeginAim();
  void EndAim();

 private:
  bool mIsAiming = false;
};
