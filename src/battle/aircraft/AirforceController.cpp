// The parts of an aircraft's model, and how it falls when it is shot down.
#include "battle/aircraft/AirforceController.h"

#include "art/planes.h"
#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/sim/collider.h"
#include "engine/world/camera.h"

// Builds an aircraft's model as a tree of named parts, finds those parts again by name when a
// controller takes the model over, and moves the model when it is shot down. The names are the
// contract between builder and visual component: a part that is renamed on one side is not found
// on the other. The controller adds the component to the model and initialises it; after that the
// component swaps near and far shapes and turns the propeller. A fall is prepared once, with its
// end angles and sinking speed, and then advanced frame by frame.
constexpr float kModelScale = 0.07f;      // units a metre: a little smaller than ships, so that a deck holds many
constexpr float kPropellerSpeed = 1000;   // degrees a second
constexpr float kTurnSeconds = 3, kFallSpeed = 10;    // of a fall; units a second along its way
constexpr float kSunkHeight = -5, kFallSeconds = 5;   // how deep it is then

// The model

static void Dress(SceneObject& near, SceneObject& far, const view::PlanePaint& paint) {
  near.Get<ModelRenderer>()->model = view::BuildPlane(paint);
  far.Get<ModelRenderer>()->model = view::BuildFarPlane(paint);
}
std::unique_ptr<SceneObject> NewPlaneModel(const std::string& name, const view::PlanePaint& paint) {
  using Names = AirForceMeshVisualComponent;
  auto model = std::make_unique<SceneObject>(name);
  SceneObject& body = model->NewChild(Names::PLANE_BODY);
  body.scale = glm::vec3(kModelScale);
  // The far shape hangs beside the body, so that it can show while the body is hidden, and needs
  // the scale for itself. The propeller hangs below the body: it inherits the scale and disappears
  // with it.
  SceneObject &far = model->NewChild("lod"), &propeller = body.NewChild("Rotate_LEFT001");
  far.scale = body.scale;
  for (SceneObject* part : {&body, &far, &propeller}) part->Add<ModelRenderer>();
  propeller.position = view::kPropeller;
  propeller.Get<ModelRenderer>()->model = view::BuildPropeller();
  Dress(body, far, paint);
  model->NewChild(Names::PLANE_CAMERA).position = {0, 0.3f, 0};
  model->NewChild("FirePos001").position = {0, 0.15f, 0.4f};
  return model;
}

void AirForceMeshVisualComponent::Init(ActorController& controller) {
  ActorVisualComponent::Init(controller);
  mBody = GameUtil::FindSubGameObject(&Object(), PLANE_BODY);
  if (!mBody) mBody = GameUtil::FindSubGameObject(&Object(), "Body");
  if (mBody) {
    const auto renderers = mBody->GetBelow<ModelRenderer>();
    if (!renderers.empty()) mMeshRender = renderers[0];
  }
  mLodBody = GameUtil::FindSubGameObject(&Object(), "lod");
  if (mLodBody) mLodBody->SetActive(false);
  mRotater.emplace(Object(), kPropellerSpeed);
  for (auto& part : GameUtil::FindSubGameObjects(&Object(), PLANE_FIRE_POS))
    if (part->name.starts_with(PLANE_FIRE_POS)) mFirePoses.push_back(part);
  // Comes last, since the boxes are measured from the body and mesh found above.
  CreateCollider();
}

void AirForceMeshVisualComponent::Paint(const view::PlanePaint& paint) {
  if (mBody && mLodBody) Dress(*mBody, *mLodBody, paint);
}
void AirForceMeshVisualComponent::Update() {
  UpdateLod();
  // The distance check runs first, so a body that it has just hidden costs no propeller turn.
  if (mBody && mBody->IsActive()) mRotater->Update();
}
void AirForceMeshVisualComponent::UpdateLod() {
  constexpr float kFar = 50;   // units
  const auto camera = Camera::Main();
  // The player's own aircraft keeps the near shape that Init left showing, at whatever distance.
  if (!camera || !mBody || !mLodBody || GetController()->IsMainActor()) return;
  const bool isFar = glm::distance(camera->Object().WorldPosition(), Object().WorldPosition()) > kFar;
  // The two shapes are switched only on a change, and in opposite directions, so one of them shows
  // at a time.
  if (mLodBody->IsActive() != isFar) {
    mLodBody->SetActive(isFar);
    mBody->SetActive(!isFar);
  }
}

// Shells meet a box round the body; aiming rays a larger one.
void AirForceMeshVisualComponent::CreateCollider() {
  glm::vec3 size{2, 0.5f, 1.5f}, center{0}, place{0, 0.5f, 0.5f}, angles{0};
  if (mBody) {
    place = mBody->position;
    angles = mBody->Angles();
    size = glm::vec3(0);
    if (mMeshRender && mMeshRender->model) {
      const view::Mesh& mesh = *mMeshRender->model;
      // The boxes hang below the root, not the body, so the body's scale is multiplied in here.
      // One factor serves all axes, which relies on an even scale. A mesh from -4 to 6 along z, at
      // 0.07, gives a centre of 0.07 and a length of 0.7.
      center = (mesh.low + mesh.high) / 2.f * mBody->scale.x;
      size = (mesh.high - mesh.low) * mBody->scale.x;
    }
  }
  const auto addBox = [&](const char* name, int layer, float scale) {
    SceneObject& part = Object().NewChild(name);
    part.position = place;
    part.layer = layer;
    part.SetAngles(angles);
    Collider& box = part.Add<Collider>();
    box.size = size * scale;
    box.center = center;
    return &part;
  };
  // A model that brings its own collision part keeps it; the aiming box is added in either case.
  if (!GetCachedCollision()) addBox(PLANE_COLLIDER, LAYER_AIRFORCE, 1);
  mAimCollider = addBox("_AimedColliderLine_", LAYER_PLAYER_ADDTION_COLLISION, 1.5f);
}

void AirForceMeshVisualComponent::ActiveAimedCollider(bool active) { mAimCollider->SetActive(active); }
Weak<SceneObject> AirForceMeshVisualComponent::GetCachedLookAt() const {
  return GameUtil::FindSubGameObject(&Object(), PLANE_CAMERA);
}
Weak<SceneObject> AirForceMeshVisualComponent::GetCachedCollision() const {
  return GameUtil::FindSubGameObject(&Object(), PLANE_COLLIDER);
}
Weak<SceneObject> AirForceMeshVisualComponent::GetCachedFirePos(int index) const {
  return index >= 0 && index < GetFirePosCount() ? mFirePoses[index] : nullptr;
}

// The aircraft

void AirforceController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ActorController::Init(owner, model, path);
  mModel = model;
  mMeshComponent = &model->Add<AirForceMeshVisualComponent>();
  mMeshComponent->Init(*this);
}
void AirforceController::DestroyController() {
  ActorController::DestroyController();
  Destroy(mModel);
}
int AirforceController::GetFireLayer() const { return kPlaneMask; }
void AirforceController::SetAirforceVisible(bool visible) {
  if (mModel) mModel->SetActive(visible);
}

bool AirforceController::IsAimedAt() const {
  const auto player = PlayerShipController::GetMainPlayerController();
  // Sides aren't compared: aircraft of the player's own team count as well.
  return !IsMainActor() && player && player->IsCameraAntiAircraftGun();
}
void AirforceController::Magnify() {
  const float size = IsAimedAt() ? GameUtil::GetStdGlobalVariablesFloat(Variable::FlakTargetSize, 3) : 1;
  mModel->scale = Ease(mModel->scale, glm::vec3(size), 4 * gClock.delta);
}

// Some spin, some turn away, some do both.
void AirforceController::StartDieDrop(glm::vec3 direction) {
  const int kind = RandomRange(0, 3);
  // The turn is positive only when the second draw is 2, so it goes the negative way more often.
  const auto turn = [](int most) { return float(RandomRange(0, most) * (RandomRange(0, 3) == 2 ? 1 : -1)); };
  mDropFrom = mModel->Angles();
  mDropTo = {0, mDropFrom.y, mDropFrom.z};
  if (kind != 1) mDropTo.y += turn(90);
  // Kind 0 only changes heading, kind 1 only rolls, and the rest do both. A pure roll may reach
  // 960 degrees, more than two and a half turns.
  if (kind != 0) mDropTo.z += turn(kind == 1 ? 960 : 720);
  mDropDirection = Normalized(direction);
  mDropTime = 0;
  // Negative for anything above the final depth: from a height of 20 it is (-5 - 20) / 5 = -5
  // units a second, which passes the surface after four seconds if the way ahead is level.
  mDropSpeed = (kSunkHeight - mModel->WorldPosition().y) / kFallSeconds;
}
void AirforceController::DieDropUpdate() {
  const float seconds = gClock.smoothDelta;
  // Pitch ends at 0, so it starts from the equal angle nearest to that: 350 degrees counts as -10.
  // Heading and roll need no such step, because their ends were reckoned from these same starts,
  // and full turns must survive.
  const glm::vec3 from{Near(mDropFrom.x, 0), mDropFrom.y, mDropFrom.z};
  mModel->SetAngles(Ease(from, mDropTo, mDropTime / kTurnSeconds));
  mModel->SetWorldPosition(mModel->WorldPosition() +
                           (mDropDirection * kFallSpeed + glm::vec3(0, mDropSpeed, 0)) * seconds);
  mDropTime += seconds;
}
