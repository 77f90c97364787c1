// How submarines go under and come up: the hull sinks until little but her periscope is out, and her
// friends see its outline.
#include "battle/control/angles.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/traverse.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/geometry.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/world/light_line.h"
#include "tables/StdWarship.h"

// Two flags describe a dive: bDivingDown is the order, set at once by SetDivingDown, and
// bRealDivingDown follows when the hull has passed a certain height. UpdateShipDivingDown is to be
// called steadily with the time that has passed: it moves the body, switches the second flag, and
// then brings colliders and outline into line with both. The body must be moved before the flag is
// judged, and the flag set before the parts that read it are updated.
constexpr float kDepth = 0.25f, kGreatDepth = 0.4f, kUnder = 0.2f;   // parts of her height
constexpr float kSurfaced = 0.15f;                                   // units
constexpr float kDivedCollision = 4, kDeepCollision = 2.5f;          // its scale, upwards

// This goes by the order, not by the hull: a submarine can't be hit from the moment she begins to
// dive, and loses that protection as soon as she is told to come up.
bool ShipController::CanBeHited() const {
  const bool isDived = IsQianTing() && bDivingDown;
  return !isDived && !IsGhostState() && !IsSuperDeepDivingState() && !IsFallDown();
}

void ShipController::ShowDivingDownParticle() {
  if (IsVisible() && !ShipData()->submarine_diving.empty())
    ParticleManager::Spawn(ShipData()->submarine_diving, GetPosition());
}

void ShipController::SetDivingDown(bool down) {
  // Other ships never get the flag, whatever is asked for.
  const bool dives = down && IsQianTing();
  // The flag changes even without a model; the splash needs one, and appears only on a real
  // change, so repeated orders are harmless.
  if (std::exchange(bDivingDown, dives) != dives && mMeshComponent) ShowDivingDownParticle();
}

void ShipController::UpdateShipDivingDown(float seconds) {
  if (!IsQianTing() || !mMeshComponent) return;
  const bool isDeep = bDeepDivingDown || IsSuperDeepDivingState();
  // A hull 4 units high goes to 1 unit below the surface, or to 1.6 when deep.
  const float height = mMeshComponent->GetBodyHeight(), depth = height * (isDeep ? kGreatDepth : kDepth);
  SceneObject& body = *GetActorBody();
  body.position.y = Ease(body.position.y, bDivingDown ? -depth : 0, seconds * (bDivingDown ? 0.5f : 0.6f));
  // The marks lie short of the goals, so that an easing movement surely passes them. With a height
  // of 4 she is under below -0.8, though she heads for -1, and is up again above -0.15. In between
  // the flag keeps its value, which prevents flickering.
  if (bDivingDown ? body.position.y < -height * kUnder : body.position.y > -kSurfaced)
    if (std::exchange(bRealDivingDown, bDivingDown) != bDivingDown) {
      ShowDivingDownParticle();
      // What others see of her costume depends on the flag that has just changed.
      ShowPaint();
    }
  SetMeshCollider(isDeep, seconds);
  UpdateSubmarineParts();
  ShowOutline(isDeep);
}

// Lights on the water from bow to beam to stern, and back.
void ShipController::ShowOutline(bool isDeep) {
  const bool isShown = bRealDivingDown && IsVisible() && !IsDie() && (IsTeam() || IsMainActor());
  // The four lines are made when they are first needed, so ships that never show an outline have
  // none; later they are only switched on and off.
  if (!mOutline) {
    if (!isShown) return;
    mOutline = &GetTransform()->NewChild("_Outline_");
    for (int side = 0; side < 4; ++side) mOutline->NewChild("Line").Add<LightLine>();
  }
  mOutline->SetActive(isShown);
  if (!isShown) return;
  const glm::vec3 ahead = AheadOf(*GetActorBody()) * GetBodySize() / 2.f, middle = Flat(GetCenterPos());
  // Swapping x and z and negating one turns the direction by a right angle: ahead (0, 0, 5) gives
  // (1, 0, 0). Half the width would touch the hull's side; 0.6 leaves a small margin.
  const glm::vec3 beam = Normalized({ahead.z, 0, -ahead.x}) * mMeshComponent->GetBodyWidth() * 0.6f;
  const glm::vec3 corners[] = {middle + ahead, middle + beam, middle - ahead, middle - beam};
  for (int i = 0; i < 4; ++i) {
    LightLine& line = *mOutline->Child(i)->Get<LightLine>();
    line.from = corners[i];
    // The remainder closes the ring: the last line runs from corner 3 to corner 0.
    line.to = corners[(i + 1) % 4];
    line.width = 0.05f;
    line.gap = 0.5f;
    line.colour = isDeep ? glm::vec4(0.63f, 0.6f, 0.22f, 0.75f) : glm::vec4(0.4f, 0.85f, 0.9f, 0.75f);
  }
}

void ShipController::SetMeshCollider(bool isDeep, float seconds) {
  const auto part = mMeshComponent->GetCachedMeshCollider();
  // Only the height of the collider changes, and gradually; it follows the order to dive, not
  // bRealDivingDown.
  const float usual = mMeshComponent->ShipConllisionSize().y, wanted = !bDivingDown ? usual
                                                                       : isDeep     ? kDeepCollision
                                                                                    : kDivedCollision;
  if (part) part->scale.y = Ease(part->scale.y, wanted, seconds * 0.4f);
}

// Of a deep one only a narrow part amidships can be struck; of others it is hardly there, of a sunk one not at all.
void ShipController::UpdateSubmarineParts() {
  constexpr float kLow = 0.1f, kRaised = 0.4f;   // of its height; units over her keel
  const auto part = mMeshComponent->GetSubmarineMeshCollider();
  if (!part) return;
  part->SetActive(!IsDie());
  // Stricter than the isDeep of UpdateShipDivingDown: she must really be under, and the super deep
  // state alone does not count.
  const bool isDeep = bRealDivingDown && bDeepDivingDown;
  // Dividing by the body's scale cancels it, so the part sits 0.4 units up on any hull: with a
  // scale of 2 the local value is 0.2.
  part->position = {0, isDeep ? kRaised / GetActorBody()->scale.y : 0, 0};
  part->scale = glm::vec3(1, kLow, 1);
  if (isDeep)
    part->scale =
        GameUtil::StringToVector('|', GameUtil::GetStdGlobalVariablesString(Variable::DeepTargetScale), {1, 2.5f, 1});
}
