/*
 * Draws a small plan of the player's own ship, anew in every frame. The rose takes its angle from
 * the camera and the hull from the ship's body, so the two turn independently. Guns, torpedoes and
 * water bombs are gathered into one list, and each is matched by position with a mark from a pool
 * that grows when needed.
 */
#include "battle/hud/BattleCompassLogic.h"

#include "battle/control/angles.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillBase.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/traverse.h"
#include "engine/world/camera.h"
#include "ui/framework/objects.h"

static void Show(Sprite& mark, const ShipBattery& weapon, float scale) {
  constexpr Colour4 kReady{1, 0.81f, 0.36f, 1}, kBusy{0.36f, 0.45f, 0.54f, 1};
  const SceneObject& mount = *weapon.GetTransform();
  const auto skill = weapon.GetSkillBase();
  mark.spriteName = Format("mountplan/{0}", std::clamp(weapon.GetCachedFirePosCount(), 1, 4));
  mark.color = weapon.CanFire() && skill && skill->IsReady() ? kReady : kBusy;
  mark.Object().position = {mount.position.x * scale, mount.position.z * scale, 0};
  mark.Object().SetAngles({0, 0, -mount.Angles().y});
}

void BattleCompassLogic::OnUpdate() {
  const auto ship = PlayerShipController::GetMainPlayerController();
  if (!ship) return;
  mCompass->SetAngles({0, 0, HeadingOf(ActorController::GetCachedCamera().Object())});
  mShip->SetAngles({0, 0, -ship->GetBodyRotation().y});
  mHull->spriteName = Format("hullplan/{0}", ship->GetShipType());
  // Picture units for one unit of the ship: a picture 200 high for a length of 100 gives 2, so a
  // mount 30 ahead stands 60 up. The lower bound prevents a division by zero.
  const float scale = float(mHull->height) * ship->GetActorBody()->scale.z / std::max(ship->GetBodySize(), 0.01f);
  List<const ShipBattery*> weapons;
  for (const auto* kind : {&ship->MainBatterys(), &ship->Torpedos(), &ship->WaterBombs()})
    for (auto& weapon : *kind)
      if (weapon->GetTransform()) weapons.push_back(&*weapon);
  mTemplate.SetActive(false);
  while (mWeapons.size() < weapons.size()) mWeapons.push_back(NewUIObjectInstance(mTemplate).Get<Sprite>());
  for (std::size_t i = 0; i < mWeapons.size(); ++i) {
    // Marks beyond the present weapons are hidden and kept for later use.
    mWeapons[i]->Object().SetActive(i < weapons.size());
    if (i < weapons.size()) ::Show(*mWeapons[i], *weapons[i], scale);
  }
}
