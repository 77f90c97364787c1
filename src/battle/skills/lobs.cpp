// From the deck onto the sea.
#include "battle/skills/lobs.h"

#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"

// Finds a point on a ship's deck and launches projectiles from it. DeckOf steps 0.3 units back
// from her centre and sets height 2 whatever hers is. ThrowFromDeck fills in the bullet before
// Fire and does nothing without a ship.
glm::vec3 DeckOf(const ShipController& ship) {
  constexpr float kBehind = 0.3f, kHeight = 2;   // units
  const glm::vec3 deck = ship.GetCenterPos() - Ahead(ship.GetBodyRotation().y) * kBehind;
  return {deck.x, kHeight, deck.z};
}
void ThrowFromDeck(const SkillBase& skill, const Lob& lob) {
  const auto ship = skill.OwnerShip();
  const auto bullet = ship ? BulletManager::Spawn(lob.bullet, lob.guid) : nullptr;
  if (!bullet) return;
  bullet->bRemote = skill.IsRemote();
  bullet->mRemoteTime = lob.time;
  bullet->mSkillId = lob.skill;
  bullet->Fire(ship, lob.speed, DeckOf(*ship), Flat(lob.aim));
}
