// Sails decoys, and hides them from who is too far away.
#include "battle/ships/ConfuseShipController.h"

#include "battle/control/MapSetter.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/control/masks.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "core/scenes/layers.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"

constexpr std::uint32_t kTorpedoed = 1, kRanAground = 2;   // why she ended
constexpr float kLook = 0.25f;                             // seconds

void ConfuseShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  SetMeshComponent(model->Add<ShipMeshVisualComponent>());
  MeshComponent()->ActiveBodyCollider(false);   // shells pass through
  SetHullLayer(LAYER_PLAYER_OTHER);
  AddWake();
  OnAppear();
  SetUnderDetection(true);
}

// False while this client has no ship of its own, so UpdateVisible has to test for that as well.
bool ConfuseShipController::IsTeam() const {
  const auto own = PlayerShipController::GetMainPlayerController();
  return own && GetCamp() == own->GetCamp();
}
// Decides which client speaks for a decoy. Without a ship of its own a client reports nothing.
bool ConfuseShipController::IsPlayerConfuseActor() const {
  const auto own = PlayerShipController::GetMainPlayerController();
  return own && Player().NetInfo->Role->Index == own->Player().NetInfo->Role->Index;
}
void ConfuseShipController::ShipDivingDown(bool remoteCall) {
  constexpr float kUntilUnder = 10;   // seconds
  ShipController::ShipDivingDown(remoteCall);
  // Carries the dive ten seconds on in one call, instead of frame by frame.
  UpdateShipDivingDown(kUntilUnder);
}
glm::vec3 ConfuseShipController::GetFireTargetPos(bool) const {
  return GetCenterPos() + AheadOf(*GetActorBody()) * Player().CurFiringRange();
}

// Tests the middle of the path against a box round the hull, with height left out. Half the path's
// length widens the box on every side: a hull 40 long and 6 wide, with a path of 2, is struck
// within 21 along and 4 aside.
bool ConfuseShipController::IsStruck(glm::vec3 from, glm::vec3 to) const {
  const glm::vec3 ahead = AheadOf(*GetActorBody()), off = Flat((from + to) / 2.f - GetCenterPos());
  const float reach = glm::distance(from, to) / 2, along = glm::dot(off, ahead),
              aside = glm::length(off - ahead * along);
  return std::abs(along) < GetBodySize() / 2 + reach && aside < MeshComponent()->GetBodyWidth() / 2 + reach;
}
bool ConfuseShipController::StrikeWithTorpedo(glm::vec3 from, glm::vec3 to, const ShipController& shooter,
                                              int torpedo) {
  for (auto& decoy : Battle().GetAllDecoys()) {
    // Decoys of other players are passed over, since their owners' clients report those. A torpedo
    // of her own camp doesn't end her.
    if (!decoy->IsPlayerConfuseActor() || decoy->GetCamp() == shooter.GetCamp() || !decoy->IsStruck(from, to)) continue;
    Send(PROTO_ARENA_SKILL::CM_SKILL_DOPPELGANGER_DEAD,
         {.CltTime = float(gClock.seconds), .type = kTorpedoed, .skill_stdid = decoy->BornSkillId});
    Send(PROTO_ARENA_LOGIC::CM_TORPEDO_DETONATE,
         {.TorpedoID = std::uint32_t(torpedo), .Index = std::uint32_t(shooter.RemoteIndex)});
    // One torpedo ends one decoy at most. The decoy isn't removed here; this only sends the two
    // messages.
    return true;
  }
  return false;
}

bool ConfuseShipController::CanMove1() const {
  // The line runs a little above the flat plane.
  const glm::vec3 middle = Flat(GetCenterPos()) + glm::vec3(0, 0.1f, 0);
  // It reaches somewhat past the bow: with a size of 40 it is 23 long from the middle, 3 more than
  // half the hull.
  return !LineCast(middle, middle + AheadOf(*GetActorBody()) * (0.55f * GetBodySize() + 1), kLandMask);
}

void ConfuseShipController::OnUpdate() {
  // Also true once she has run aground, which ends her movement for good unless MoveSpeed is set
  // again.
  if (MoveSpeed < 1e-5f) return;
  if (CanMove1())
    return SetPosition(MapSetter::CheckMapEdge(GetPosition() + AheadOf(*GetActorBody()) * MoveSpeed * gClock.delta));
  // Must be zeroed, or the owner's client would send the report again in each frame.
  MoveSpeed = 0;
  if (IsPlayerConfuseActor())
    Send(PROTO_ARENA_SKILL::CM_SKILL_DOPPELGANGER_DEAD,
         {.CltTime = float(gClock.seconds), .type = kRanAground, .skill_stdid = BornSkillId});
}

void ConfuseShipController::OnLateUpdate() {
  ShipController::OnLateUpdate();
  UpdateVisible();
}
void ConfuseShipController::UpdateVisible() {   // friends always see her
  mUpdateVisbleTime -= gClock.delta;
  const auto own = PlayerShipController::GetMainPlayerController();
  // The first look comes in the first frame, as the timer starts at 0. While there is no own ship
  // the timer isn't set again, so the look follows as soon as there is one.
  if (mUpdateVisbleTime >= 0 || IsTeam() || !own) return;
  mUpdateVisbleTime = kLook;
  // Her own depth chooses the range, but the range itself belongs to the player's ship.
  const float range = IsShipDivingDown() ? own->Player().UnderWaterDetectionRange() : own->Player().DetectionRange();
  const bool isSeen = glm::distance(GetPosition(), own->GetDectectionPostion()) <= range;
  SetUnderDetection(isSeen);
  SetVisible(isSeen, true);
}
