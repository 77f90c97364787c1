// Moves through the shots by the cutscene's time.
#include "core/scenes/CutsceneCamera.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/assets/templates.h"
#include "engine/world/animation.h"
#include "engine/world/camera.h"

static const ComponentWord kShot{"CutsceneShot", [](SceneObject& object, const TemplateSettings& settings) {
                                   CutsceneShot& shot = object.Add<CutsceneShot>();
                                   shot.begin = settings.Number("begin");
                                   shot.from = settings.Place("from");
                                   shot.to = settings.Place("to");
                                   shot.at = settings.Place("at");
                                 }};

constexpr const char* kMain = "MainCamera";   // the tag of the camera that the picture comes from

void CutsceneCamera::Awake() {
  mShots = Object().GetBelow<CutsceneShot>();
  const Weak<Camera> other = Camera::Main();
  // Without shots or a main camera `mCamera` and `mOther` stay empty; the other two methods then
  // do nothing, and the scene keeps its camera.
  if (mShots.empty() || !other) return;
  mOther = &other->Object();
  mCamera = &Object().NewChild("Camera");
  mCamera->Add<Camera>().fieldOfView = other->fieldOfView;
  // The tag moves from one camera to the other, so the two never carry it together.
  mOther->tag = "";
  mCamera->tag = kMain;
  // Places the new camera at once, not only at the next update.
  LateUpdate();
}

void CutsceneCamera::LateUpdate() {
  const Weak<Cutscene> scene = Object().Get<Cutscene>();
  if (!mCamera || !scene) return;
  const float now = scene->Seconds();
  // Finds the last shot that has begun, which needs them sorted by `begin`. With shots at 0, 2.5
  // and 4, second 3 is in the middle one, a third of its way along.
  std::size_t i = 0;
  while (i + 1 < mShots.size() && mShots[i + 1]->begin <= now) ++i;
  const CutsceneShot& shot = *mShots[i];
  const float end = i + 1 < mShots.size() ? mShots[i + 1]->begin : scene->clip.length;
  // A shot without length stands at its end.
  const float part = end > shot.begin ? std::clamp((now - shot.begin) / (end - shot.begin), 0.f, 1.f) : 1;
  mCamera->position = glm::mix(shot.from, shot.to, part);
  mCamera->rotation = glm::quatLookAtLH(glm::normalize(shot.at - mCamera->position), {0, 1, 0});
}

void CutsceneCamera::OnDestroy() {
  // The other camera may be gone already, together with its scene.
  if (mOther) mOther->tag = kMain;
}
