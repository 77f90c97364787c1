// Small steps in the tree of objects.
#include "core/scenes/scene_objects.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "engine/lang/parse.h"
#include "engine/widgets/effect_picture.h"
#include "engine/widgets/picture.h"
#include "engine/world/model.h"

// Helpers attach, find, layer and order scene objects, and manage the effects and pictures placed
// under them. CreateParticle replaces one child with a fixed name, while CreateParticle2 and
// CreateParticleGameObject name the child after its effect and reuse it; all three rest on
// ChildNamed and NewEffect. The render queue functions turn a queue into widget depths.
// PlayAnimation starts a sprite animation and leaves hiding it and the callback to timers.
void GameUtil::AttachGameObject(SceneObject& parent, SceneObject& node) {
  node.SetParent(&parent);
  node.position = glm::vec3(0);
  node.SetAngles(glm::vec3(0));
}
void GameUtil::AttachGameObject(SceneObject& parent, SceneObject& node, glm::vec3 place, glm::vec3 scale) {
  // This resizes everything else below the parent, too.
  parent.scale = glm::vec3(1);
  AttachGameObject(parent, node);
  // Place and scale follow the plain attach, which sets the position to zero.
  node.position = place;
  node.scale = scale;
}

static List<Weak<SceneObject>> FindAll(Weak<SceneObject> root, auto&& fits) {
  List<Weak<SceneObject>> found;
  if (root)
    root->Walk([&](const SceneObject& object) {
      if (fits(object.name)) found.push_back(const_cast<SceneObject*>(&object));
      return true;
    });
  return found;
}
Weak<SceneObject> GameUtil::FindSubGameObject(Weak<SceneObject> root, std::string_view name) {
  // Blanks around the object's name are ignored, but not those in the name asked for. The whole
  // tree is walked, and the first match is taken.
  const auto found = FindAll(root, [&](std::string_view other) { return Trim(other) == name; });
  return found.empty() ? nullptr : found[0];
}
List<Weak<SceneObject>> GameUtil::FindSubGameObjects(Weak<SceneObject> root, std::string_view name) {
  // A part of the name is enough: "Icon" finds "IconBig", and an empty name finds everything.
  return FindAll(root, [&](std::string_view other) { return other.find(name) != other.npos; });
}

void GameUtil::SetLayer(Weak<SceneObject> root, int layer, const List<int>& excluded) {
  // An inactive object ends the descent, so it and all below it keep their layers, even when they
  // are shown later.
  if (!root || !root->IsActiveInHierarchy()) return;
  // An excluded layer spares this object alone; its children are still visited.
  if (!excluded.Contains(root->layer)) root->layer = layer;
  for (std::size_t i = 0; i < root->ChildCount(); ++i) SetLayer(root->Child(i), layer, excluded);
}

static Weak<SceneObject> ChildNamed(const SceneObject& parent, std::string_view name) {
  // Only direct children are looked at, and the first of that name counts.
  for (std::size_t i = 0; i < parent.ChildCount(); ++i)
    if (parent.Child(i)->name == name) return parent.Child(i);
  return nullptr;
}
static Weak<SceneObject> NewEffect(SceneObject& root, const std::string& effect, const std::string& name) {
  auto object = ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetUIParticlePath(effect));
  if (!object) return nullptr;
  object->name = name;
  object->position = glm::vec3(0);
  object->scale = glm::vec3(1);
  // The root takes ownership, and the caller gets a weak reference.
  return &root.Adopt(std::move(object));
}

void GameUtil::CreateParticle(Weak<SceneObject> root, const std::string& effect) {
  if (!root) return;
  if (const auto last = ChildNamed(*root, "Particle")) Destroy(last);
  if (!effect.empty()) NewEffect(*root, effect, "Particle");
}
void GameUtil::CreateParticle2(Weak<SceneObject> root, const std::string& effect) {
  if (!root) return;
  // This hides every child, not only effects, so the root should hold nothing that must stay
  // visible.
  for (std::size_t i = 0; i < root->ChildCount(); ++i) root->Child(i)->SetActive(false);
  if (effect.empty()) return;
  // An effect shown before is switched on again instead of being loaded anew.
  if (const auto kept = ChildNamed(*root, effect))
    kept->SetActive(true);
  else
    NewEffect(*root, effect, effect);
}
Weak<SceneObject> GameUtil::CreateParticleGameObject(Weak<SceneObject> root, const std::string& effect) {
  if (!root) return nullptr;
  // A kept object is returned as it is, perhaps inactive; the depth of 1 is given to new ones
  // only.
  if (const auto kept = ChildNamed(*root, effect)) return kept;
  const auto object = NewEffect(*root, effect, effect);
  if (object) object->position.z = 1;
  return object;
}

void GameUtil::CreateAndSetParentParticle(bool isShown, Weak<SceneObject> parent, const std::string& effect,
                                          int queue) {
  // An empty effect hides all the children and creates nothing.
  CreateParticle2(parent, isShown ? effect : "");
  if (isShown) SetParticleRenderQueue(parent, queue);
}

void GameUtil::SetParticleRenderQueue(Weak<SceneObject> object, int queue) {
  constexpr int kFirstOfPanel = 3000;
  if (!object) return;
  // Queue 3000 is depth 0, so 3005 becomes 5.
  for (auto& effect : object->GetBelow<EffectPicture>(true)) effect->depth = queue - kFirstOfPanel;
}
void GameUtil::SetRenderQueue(Weak<SceneObject> object, int queue, bool useShared) {
  SetParticleRenderQueue(object, queue);
  if (!object) return;
  for (auto& model : object->GetBelow<ModelRenderer>(true))
    (useShared ? model->material.Shared() : model->material.Own())->renderQueue = queue;
}
Routine GameUtil::AutoParticalDepth(Weak<SceneObject> object, Weak<Widget> widget, int offset, float wait) {
  if (wait > 0) co_await RealSeconds(wait);
  // Checked after the wait, as the widget may have gone meanwhile.
  if (!widget) co_return;
  for (auto& effect : object->GetBelow<EffectPicture>(true)) effect->depth = widget->depth + offset;
}

Weak<Texture> GameUtil::CreateNewUITexture(const std::string& path, int width, int height, glm::vec2 place,
                                           SceneObject& parent) {
  constexpr const char* kName = "NewUITexture";
  Weak<SceneObject> object = ChildNamed(parent, kName);
  // With nothing to show and nothing to hide, no child is made.
  if (!object && path.empty()) return nullptr;
  if (!object) {
    object = &parent.NewChild(kName);
    object->layer = parent.layer;
    object->position = {place, 0};
    object->SetAngles({0, 0, 20});
    const auto ground = parent.Get<Widget>();
    object->Add<Texture>().depth = (ground ? ground->depth : 0) + 20;   // over it
  }
  const auto texture = object->Get<Texture>();
  // An empty path hides the kept picture without removing it, so a later path can reuse it.
  object->SetActive(!path.empty());
  if (path.empty()) return texture;
  texture->path = path;
  // This sets the size from the picture, so it comes before the given width and height; a 0 there
  // leaves that size.
  texture->MakePixelPerfect();
  if (width) texture->width = float(width);
  if (height) texture->height = float(height);
  return texture;
}

float GameUtil::GetPlayTime(EAnimationType type) {
  switch (type) {
    case EAnimationType::Button_XiangBinSe: return 0.4f;
    case EAnimationType::Button_JianXing:
    case EAnimationType::Button_Common: return 0.3f;
    default: return 0;
  }
}
// What was hidden is hidden again afterwards, also when its screen has closed meanwhile.
static void HideWhenPlayed(const SpriteAnimation& animation) {
  // 12 frames at 30 a second take 0.4 seconds. A rate below 1 counts as 1, which avoids dividing
  // by zero.
  const float seconds = float(animation.frames.size()) / float(std::max(animation.framesPerSecond, 1));
  GameManager::TimeManager().RegisteTime(seconds, [flash = Weak<SceneObject>(&animation.Object())] {
    if (flash) flash->SetActive(false);
  });
}
void GameUtil::PlayAnimation(Weak<SpriteAnimation> animation, EAnimationType type, Callback callback) {
  if (animation) {
    // This must be asked before SetActive below; an object that was already visible stays visible.
    if (!animation->Object().IsActive()) HideWhenPlayed(*animation);
    animation->SetEnabled(true);
    animation->Object().SetActive(true);
    animation->ResetToBeginning();
    animation->Play();
  }
  // The delay comes from the type, not from the number of frames. Without an animation the
  // callback is still registered, with a delay of 0.
  if (callback) GameManager::TimeManager().RegisteTime(animation ? GetPlayTime(type) : 0, callback);
}
