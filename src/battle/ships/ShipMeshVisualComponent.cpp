// Finds and measures the parts of a ship once, when her model comes into the scene.
#include "battle/ships/ShipMeshVisualComponent.h"

#include "battle/ships/ShipController.h"
#include "core/scenes/geometry.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/stages/where.h"
#include "engine/sim/collider.h"
#include "engine/world/model.h"
#include "tables/StdAntiGunPosition.h"
#include "tables/StdWarship.h"

// Looks up the named parts of a ship's model, measures her hull and adds the points that cameras,
// guns and aiming rays work from. Init needs a ShipController and keeps a fixed order: RebuildShip
// lets the player's and the remote kind copy her head, MeasureHull then makes the centre point,
// and after that the heads are moved onto it. Most getters answer with what Init stored or look a
// part up by name; the anti-aircraft gun points are made when first asked for.
void ShipMeshVisualComponent::Init(ActorController& controller) {
  ActorVisualComponent::Init(controller);
  mShipBody = Part(SHIP_BODY);
  mShipHead = Part(SHIP_HEAD);
  mLookAt = Part(SHIP_TARGET);
  mSubmarineParts = Part(SHIP_SUB_COLLIDER);
  mCollision = Part(SHIP_COLLIDER);
  mBodyRenderer = mShipBody->Get<ModelRenderer>();
  mShipBody->position = {0, mShipBody->position.y, 0};
  RebuildShip();
  MeasureHull();
  for (auto& head : {mShipHead, GetCachedShipHead(), GetCamRotateShipHead()})
    head->SetWorldPosition(mCachedShipCenter->WorldPosition());
  for (auto& pole : GetCachedShipFlagPoses()) pole->scale = glm::vec3(1);
  if (const auto decal = GetCachedDecal()) {
    GameUtil::SetLayer(decal, LAYER_PLAYER_ADDTION);
    decal->SetActive(false);
  }
}

Weak<SceneObject> ShipMeshVisualComponent::Part(std::string_view name) const {
  return GameUtil::FindSubGameObject(&Object(), name);
}
List<Weak<SceneObject>> ShipMeshVisualComponent::PartsNamed(std::string_view begin) const {
  List<Weak<SceneObject>> parts;
  Object().Walk([&](const SceneObject& part) {
    if (part.IsActive() && part.name.starts_with(begin)) parts.push_back(const_cast<SceneObject*>(&part));
    return part.IsActive();
  });
  return parts;
}

void ShipMeshVisualComponent::MeasureHull() {
  const glm::vec3 low = mBodyRenderer->model->low, high = mBodyRenderer->model->high;
  // The box is centred on the hull's lowest point, so twice the height reaches just up to its top:
  // with low.y 0 and high.y 4 it spans -4 to 4.
  const glm::vec3 size = (high - low) * glm::vec3(1, 2, 1);   // with the same height again below
  const glm::vec3 center{0, low.y, (low.z + high.z) / 2};
  // This size includes both scales, while the points below are children of the body and are placed
  // in its unscaled units.
  mSize = size * mShipBody->scale * Object().scale;
  const auto newPoint = [&](const char* name, glm::vec3 place) {
    SceneObject& point = mShipBody->NewChild(name);
    point.position = place;
    return &point;
  };
  newPoint("_WaterBomb_", {0, 0, -0.4f * size.z});
  newPoint("SpecialPaticleBase", {0, 0, center.z});
  mCachedShipCenter = newPoint("_ShipCenter_", {0, 0, center.z});
  int index = 0;
  // GetRayCaster takes these by child index, so their order counts. A beam of 6 puts them at x -2,
  // 2 and 0.
  for (const float side : {-1.f, 1.f, 0.f}) {
    SceneObject& caster = mCachedShipCenter->NewChild(Format("RayCaster{0}", index++));
    caster.position = {side * size.x / 3, 0.1f / mShipBody->scale.y, 0};
    caster.SetAngles({0, 180, 180});
  }
  // Without player data there is no row, and the default collision size stays.
  const auto ship = static_cast<ShipController&>(*GetController()).ShipData();
  if (ship) ReadRules(*ship);
  if (mCollision) mCollision->scale = mShipCollisionSize;
  if (!IsMainPlayer()) AddAimedCollider(ship, center * mShipBody->scale, size * mShipBody->scale);
}

// Later rules win: the row's size, then 1 for towers, then 3 for the player's own ship in a
// lesson. ActionModel 1 skips the row's size.
void ShipMeshVisualComponent::ReadRules(const StdWarship& ship) {
  if (ship.ActionModel != 1) mShipCollisionSize = GameUtil::StringToVector('|', ship.Collision, mShipCollisionSize);
  if (ship.type >= 50 && ship.type <= 52) mShipCollisionSize = glm::vec3(1);   // towers
  const bool isTutorial = IsInLesson();
  if (isTutorial && IsMainPlayer()) mShipCollisionSize = glm::vec3(3);
}

// A narrow strip along her keel, three times as long as she is: aiming near a ship, or ahead of her, is enough.
void ShipMeshVisualComponent::AddAimedCollider(Row<StdWarship> ship, glm::vec3 center, glm::vec3 size) {
  SceneObject& line = mShipBody->NewChild("_AimedColliderLine_");   // turns with her
  line.layer = LAYER_PLAYER_ADDTION_COLLISION;
  // Together with the division by the body's scale below, this cancels what the strip inherits: a
  // root scale of 0.5 and a body scale of 2 give 2, then 1, and the parents multiply that by 1.
  line.scale = glm::vec3(1 / Object().scale.x);
  if (ship && ship->IsSpecial >= 1) {
    line.position = GameUtil::StringToVector('|', ship->FrameCoordinate, line.position) / mShipBody->scale;
    line.scale = GameUtil::StringToVector('|', ship->FrameRange, line.scale);
  }
  line.scale /= mShipBody->scale;
  Collider& strip = line.Add<Collider>();
  strip.center = center;
  strip.size = {std::max(size.x, 1.f), size.y, 3 * size.z};
  mAimedColliderLine = &line;
}

Weak<SceneObject> ShipMeshVisualComponent::GetRayCaster(int index) const { return mCachedShipCenter->Child(index); }

Weak<SceneObject> ShipMeshVisualComponent::GetCachedWave(int type) const {
  static constexpr const char* names[] = {SHIP_FRONTEFF, SHIP_CENTER2, SHIP_BEHINDEFF};
  if (type == 0) return mCachedShipCenter;
  return type >= 1 && type <= 3 ? Part(names[type - 1]) : nullptr;
}
Weak<SceneObject> ShipMeshVisualComponent::GetDeckParticlePos(int type) const {
  if (type == 0) return mCachedShipCenter;
  return type >= 1 && type <= 3 ? Part(Format("DeckParticlePos00{0}", type)) : nullptr;
}

// The named point lends just its rotation. The gun stands beside the head at x and z 0, at the
// row's height or at 8 without a row. If the model lacks the named point, that is logged and her
// head serves instead.
Weak<SceneObject> ShipMeshVisualComponent::NewGunPoint(Row<StdAntiGunPosition> row, const char* name,
                                                       SceneObject& head) {
  const std::string where = row ? row->Camera_Point : SHIP_HEAD;
  Weak<SceneObject> point = Part(where);
  if (!point) {
    LogError(App, "配置错误：{0}", where);
    point = Part(SHIP_HEAD);
  }
  SceneObject& gun = head.Parent()->NewChild(name);
  gun.rotation = glm::quat_cast(glm::mat3(glm::mat4_cast(point->rotation)));
  gun.position = {0, row ? row->Camera_PositionY : 8, 0};
  return &gun;
}
// The row matters at the first call; later calls get the same point, whatever row they pass.
Weak<SceneObject> ShipMeshVisualComponent::GetCacheAntiAircraftGun(Row<StdAntiGunPosition> row) {
  if (!mAntiAircraftGun) mAntiAircraftGun = NewGunPoint(row, "_AntiAircraftGun_", *GetCachedShipHead());
  return mAntiAircraftGun;
}
Weak<SceneObject> ShipMeshVisualComponent::GetCacheAntiAircraftGunAimed(Row<StdAntiGunPosition> row) {
  if (!mAntiAircraftGunAimed)
    mAntiAircraftGunAimed = NewGunPoint(row, "_AntiAircraftGunAim_", *GetCachedAimedShipHead());
  return mAntiAircraftGunAimed;
}

// Her hull keeps its colliders: a hidden enemy can still be hit.
void ShipMeshVisualComponent::SetBodyVisible(bool visible) {
  mbVisible = visible;
  for (auto& renderer : mShipBody->GetBelow<ModelRenderer>(true)) renderer->SetEnabled(visible);
  for (auto& wake : Object().GetBelow<Wake>(true)) wake->SetEnabled(visible);
}
void ShipMeshVisualComponent::ActiveAimedCollider(bool active) {
  // The player's own ship has no strip, so for her this does nothing.
  if (mAimedColliderLine && mAimedColliderLine->IsActive() != active) mAimedColliderLine->SetActive(active);
}
void ShipMeshVisualComponent::ActiveBodyCollider(bool active) {
  if (mCollision) mCollision->SetActive(active);
}

// The copy brings the head's children along; both RebuildShip overrides take their look-at point
// from its first child, so the head must have one.
static SceneObject& CopyBeside(SceneObject& head, const char* name) {
  SceneObject& copy = head.Parent()->Adopt(head.Copy());
  copy.name = name;
  return copy;
}

// The camera gets the copy, and mShipHead stays with the guns, so that each can turn without the
// other.
void PlayerShipVisualComponent::RebuildShip() {
  SceneObject& head = CopyBeside(*mShipHead, "dump_tank_head");
  mCameraHead = &head;
  mLookAt = head.Child(0);
  mLookAt->name = "dump_tank_lookat";
  SceneObject& fixed = GetCachedShipBody()->NewChild("LookAtBody");
  // The body's scale is divided out because it applies again to its child: at scale 2, a height of
  // 10 is stored as 5.
  fixed.position = mLookAt->position / GetCachedShipBody()->scale;
  mLookAtBody = &fixed;
}
void RemoteShipMeshVisualComponent::RebuildShip() {
  mRemoteTmpShipHead = &CopyBeside(*mShipHead, "ShipHead(Clone)");
  mLookAt = mRemoteTmpShipHead->Child(0);
}
