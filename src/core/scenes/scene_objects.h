// Objects of the scene: put under each other, found by name, moved to a layer; pictures and effects laid over them.
// Screens declare their nodes instead (ui/framework/members.h).
#pragma once
#include "core/callback.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

class SpriteAnimation;
class Texture;
class Widget;

namespace GameUtil {
void AttachGameObject(SceneObject& parent, SceneObject& node);   // at the parent's place, unturned
void AttachGameObject(SceneObject& parent, SceneObject& node, glm::vec3 locPos,
                      glm::vec3 locScale);   // the parent's scale becomes 1

// Itself or below, hidden ones too. Blanks round an object's name don't count.
Weak<SceneObject> FindSubGameObject(Weak<SceneObject> root, std::string_view name);
List<Weak<SceneObject>> FindSubGameObjects(Weak<SceneObject> root, std::string_view name);   // names that contain it

// Of the object and what is shown below it, but for what is on an excluded layer.
void SetLayer(Weak<SceneObject> Root, int Layer, const List<int>& ExcludeLayers = {});

// Effects by name. One at a time, made afresh; no name takes it away:
void CreateParticle(Weak<SceneObject> rootObj, const std::string& particleName);
// Several that take turns and are kept; no name hides all that stands below the root:
void CreateParticle2(Weak<SceneObject> rootObj, const std::string& particleName);
// Beside what else is there; none when there is no such effect:
Weak<SceneObject> CreateParticleGameObject(Weak<SceneObject> root, const std::string& particleName);

// CreateParticle2, and its place among the panel's widgets:
void CreateAndSetParentParticle(bool isShowParticle, Weak<SceneObject> parent, const std::string& particleName,
                                int nQueue);

// What of the effects and models on an object and below it lies over what: they are drawn in the order of these
// numbers. Of effects, 3000 is where the widgets of their panel begin. Panels cut what stands in them to their region.
void SetRenderQueue(Weak<SceneObject> go, int renderQueue,
                    bool useSharedMat = false);   // shared: also its other models
void SetParticleRenderQueue(Weak<SceneObject> obj, int nQueue);
Routine AutoParticalDepth(Weak<SceneObject> obj, Weak<Widget> spr, int offset = 1, float timeWait = 0);   // over `spr`
template <class T>
void DisableComponent(Weak<SceneObject> go) {   // hides the objects that have one
  if (go)
    for (const Weak<T>& component : go->GetBelow<T>(true)) component->Object().SetActive(false);
}

// A small picture laid aslant over `parent`; there is one for each. A size of 0: the picture's own; no path hides it.
Weak<Texture> CreateNewUITexture(const std::string& path, int width, int height, glm::vec2 place, SceneObject& parent);

// A button's little animation; the call comes at its end, or at once when there is none.
enum class EAnimationType { None, CloseUI, Button_XiangBinSe, Button_JianXing, Button_Common };
float GetPlayTime(EAnimationType type);   // seconds
void PlayAnimation(Weak<SpriteAnimation> animation, EAnimationType type = EAnimationType::None, Callback callback = {});
}
