// How submarines go under and come up: the hull sinks until little but her periscope is out, and fades; what strikes her
// changes its shape.
#include "battle/control/angles.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "engine/scene/clock.h"
#include "tables/StdWarship.h"

constexpr float kDepth = 0.25f, kGreatDepth = 0.4f, kUnder = 0.2f;   // parts of her height
constexpr float kSurfaced = 0.15f;                                   // units
constexpr float kDivedCollision = 4, kDeepCollision = 2.5f;          // times the usual height

bool ShipController::CanBeHited() const {
  const bool isDived = IsQianTing() && bDivingDown;
  return !isDived && !IsGhostState() && !IsSuperDeepDivingState() && !IsFallDown();
}

void ShipController::ShowDivingDownParticle() {
  if (IsVisible() && !ShipData()->submarine_diving.empty())
    ParticleManager::Spawn(ShipData()->submarine_diving, GetPosition());
}

void ShipController::SetDivingDown(bool down) {
  const bool dives = down && IsQianTing();
  if (std::exchange(bDivingDown, dives) != dives && mMeshComponent) ShowDivingDownParticle();
}

void ShipController::UpdateShipDivingDown() {
  if (!IsQianTing() || !mMeshComponent) return;
  const bool isDeep = bDeepDivingDown || IsSuperDeepDivingState();
  const float height = mMeshComponent->GetBodyHeight(), depth = height * (isDeep ? kGreatDepth : kDepth);
  SceneObject& body = *GetActorBody();
  body.position.y = Ease(body.position.y, bDivingDown ? -depth : 0, gClock.delta * (bDivingDown ? 0.5f : 0.6f));
  if (bDivingDown ? body.position.y < -height * kUnder : body.position.y > -kSurfaced)
    if (std::exchange(bRealDivingDown, bDivingDown) != bDivingDown) ShowDivingDownParticle();
  SetMeshCollider(isDeep);
}

void ShipController::SetMeshCollider(bool isDeep) {
  const auto part = mMeshComponent->GetCachedMeshCollider();
  const float usual = 1, wanted = !bDivingDown ? usual : isDeep ? kDeepCollision : kDivedCollision;
  if (part) part->scale.y = Ease(part->scale.y, wanted, gClock.delta * 0.4f);
}
