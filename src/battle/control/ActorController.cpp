// What all actors share.
#include "battle/control/ActorController.h"

#include "battle/control/map_music.h"
#include "battle/control/masks.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "core/random.h"
#include "core/scenes/scene_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "tables/StdMapMusic.h"

ActorController::ActorController() = default;
// Defined here because the header only declares SkillManager and BufferEffectManager, and the
// unique_ptr members need both types complete in order to delete them.
ActorController::~ActorController() = default;

// The base keeps just the owner; the object and the resource path are there for kinds of actors
// that override this.
void ActorController::Init(Weak<ShipController> owner, Weak<SceneObject>, const std::string&) { mOwner = owner; }
void ActorController::DestroyController() { bIsDestoryed = true; }
int ActorController::GetFireLayer() const { return kShellMask; }

SkillManager& ActorController::ASkillManager() {
  if (!mSkillMgr) mSkillMgr = std::make_unique<SkillManager>();
  return *mSkillMgr;
}
// Made on first use like the skill manager, but it is handed this actor, so it must not outlive
// it; the unique_ptr member sees to that.
BufferEffectManager& ActorController::ABufferManager() {
  if (!mBufferEffectMgr) mBufferEffectMgr = std::make_unique<BufferEffectManager>(*this);
  return *mBufferEffectMgr;
}
// Skills run before OnUpdate, so the actor's own step already sees what they changed in this
// frame. LateUpdate turns this round: the actor first, then its buffs, which therefore find it
// where it ended up.
void ActorController::Update() {
  ASkillManager().UpdateSkills();
  OnUpdate();
}
void ActorController::LateUpdate() {
  OnLateUpdate();
  ABufferManager().UpdateBuffers();
}

// Merges instead of replacing: a flag sent as false is stored as false, and one that is left out
// keeps its last value.
void ActorController::UpdateNetFlags(const FightFlags& flags) {
  for (auto& [flag, isSet] : flags) mActorFlags[flag] = isSet;
}
bool ActorController::NetFlagEnable(int flag) const {
  // A flag the server has not named yet gives null here and counts as not set, so asking for it
  // adds no entry.
  const bool* isSet = mActorFlags.TryGet(flag);
  return isSet && *isSet;
}

void ActorController::AddBuffer(int guid, int id, float seconds, float radius, BufferType type, std::uint32_t layers,
                                bool showEffect, bool playerAdd) {
  ABufferManager().AddBuffer({.mGUID = guid,
                              .mID = id,
                              .mType = type,
                              .CDTime = seconds,
                              .mRadius = radius,
                              .LayerCount = layers,
                              .ShowEffect = showEffect,
                              .PlayerAdd = playerAdd});
}
void ActorController::RemoveBuffer(int guid, BufferType type) { ABufferManager().RemoveBuffer(guid, type); }
void ActorController::RemoveBuffer(BufferType type) { ABufferManager().RemoveBuffer(type); }

// Looked for anew each time: the model may have been changed.
Weak<SceneObject> ActorController::GetSubTransform(const std::string& name) const {
  return GameUtil::FindSubGameObject(GetTransform(), name);
}

void ActorController::SetPosition(glm::vec3 place) {
  // Without a model the call does nothing and the place is not remembered; GetPosition then
  // answers the origin.
  if (const auto root = GetTransform()) root->SetWorldPosition(place);
}
// There is no neutral answer here: a kind of actor that gets turned has to override this, or the
// call throws.
void ActorController::SetRotation(glm::vec3) { throw GameError("Set Rotation Not override"); }
glm::vec3 ActorController::GetPosition() const {
  const auto root = GetTransform();
  return root ? root->WorldPosition() : glm::vec3(0);
}

static bool HasAnyOf(const std::string& name, std::initializer_list<std::string_view> parts) {
  return std::any_of(parts.begin(), parts.end(), [&](auto part) { return name.find(part) != name.npos; });
}
// Particles, lines and transparent parts are called so by those who model ships. They keep their own materials: a
// ship's paint, fog or burnt hull doesn't belong on them.
constexpr std::initializer_list<std::string_view> kEffectNames{"_PS", "_PF", "RedLineMat", "_TRAN", "A0"};

List<Ref<Material>> ActorController::GetCachedMaterials(MaterialsOf which) const {
  // An actor without a model gives an empty list, so callers can loop over the result without
  // asking first.
  List<Ref<Material>> materials;
  if (!GetTransform()) return materials;
  for (auto& renderer : GetTransform()->GetBelow<ModelRenderer>(true)) {
    const std::string& name = renderer->Object().name;
    const bool isAircraft = HasAnyOf(name, {"PlaneBody"});
    const bool isEffect = which == MaterialsOf::All && HasAnyOf(name, kEffectNames);
    // For Aircraft the right side is true, so parts with "PlaneBody" in their name pass; for
    // AllButAircraft it is false, so the others pass. All takes both.
    const bool isWanted = which == MaterialsOf::All || isAircraft == (which == MaterialsOf::Aircraft);
    if (isWanted && !isEffect) materials.push_back(renderer->material.Own());
  }
  return materials;
}

Weak<ActorController> ActorOf(Weak<SceneObject> part) {
  // Climbs from the part that was hit to the component on the model's root. A null part, or one
  // that belongs to no actor, gives null.
  const auto model = part ? part->GetInParents<ActorVisualComponent>() : nullptr;
  return model ? model->GetController() : nullptr;
}

Camera& ActorController::GetCachedCamera() {
  static Weak<Camera> camera;   // a change of scene ends it
  // While the camera lives, all the steps below are skipped, so the lens is set and the music
  // started once for each camera found. Later changes to the field of view survive further calls.
  // Callers should ask again after a change of scene instead of keeping the reference.
  if (camera) return *camera;
  camera = Camera::Main();
  if (!camera) {
    SceneObject& object = Scene().NewObject("Main Camera");
    object.tag = "MainCamera";
    camera = &object.Add<Camera>();
  }
  // The widest maps have this in their scenes' names; one sees farther there.
  const bool isWide = SceneManagerSubsystem::LoadSceneName().find("Level80") != std::string::npos;
  camera->depth = -1;
  camera->fieldOfView = CameraFOV;
  camera->nearPlane = 0.25f;
  camera->farPlane = isWide ? 5000 : 3000;
  PlayMapMusic();
  return *camera;
}

std::string GetMapMusic(int id) {
  const auto music = FindMetaData<StdMapMusic>(id);
  if (!music) return "";
  // A single resource wins over the list. Otherwise the list is cut at the bars, so "a|b|c" gives
  // three names to draw from.
  if (!music->Resoure.empty()) return music->Resoure;
  const List<std::string> several = Split(music->ResourceArray, "|");
  return several[RandomRange(0, int(several.size()))];
}
