// What the harbour's camera asks of the ship that the casting event builds out at sea. The event shows her, and names
// her here.
#pragma once
#include "battle/ships/ShipController.h"

class CastingShip : public Tracked {
 public:
  static inline Weak<CastingShip> sCurrent;   // none: there is no such event now

  virtual const ShipController& Ship() const = 0;
  virtual Weak<SceneObject> GetCamTarget() = 0;         // what the camera goes round
  virtual Weak<SceneObject> GetCamEffectTarget() = 0;   // where it stands, and looks to, at her launch
  virtual void SetCastingShipDeep(bool deep) = 0;       // she slides into the water
  virtual void ResetAll() = 0;                          // back to before the launch
};
