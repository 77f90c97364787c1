// Shows templates and screens to the checks.
#include "engine/assets/screen_check.h"

#include "engine/assets/templates.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"

// Shows one template at a time under a shared interface camera and gathers what the checks have to
// say about it. TemplatesToCheck wraps each fitting path in a closure; CheckScreen calls that
// closure while a LookupRecorder listens, so the recorder has to exist before the screen is shown.
// The camera is kept between calls, and ShowTemplate destroys what stood under it before the next
// screen comes.
static constexpr int kInterfaceLayer = 5;

static SceneObject& Camera() {
  static Weak<SceneObject> camera;
  if (!camera) {
    SceneObject& fresh = Scene().NewObject("UICamera");
    fresh.layer = kInterfaceLayer;
    fresh.Add<UICamera>();
    camera = &fresh;
  }
  return *camera;
}

static void SetLayer(const SceneObject& object) {
  object.Walk([](const SceneObject& one) {
    const_cast<SceneObject&>(one).layer = kInterfaceLayer;
    return true;
  });
}

Weak<SceneObject> ShowTemplate(const std::string& path) {
  SceneObject& camera = Camera();
  // Backwards, so the indices still to come stay right even if a child leaves the list at once.
  for (std::size_t i = camera.ChildCount(); i-- > 0;) Destroy(camera.Child(i));
  std::unique_ptr<SceneObject> copy = NewFromTemplate(path);
  if (!copy) return nullptr;
  SetLayer(*copy);
  // The builder divides the sizes of a template without `new` by 1.5, and this scale brings them
  // back: 300 is stored as 200 and seen as 300.
  if (!HasFlag(path, "new")) copy->scale = glm::vec3(1.5f);
  copy->SetActive(true);
  SceneObject& shown = camera.Adopt(std::move(copy));
  Scene().Frame();
  return &shown;
}

List<ScreenToCheck> TemplatesToCheck() {
  List<ScreenToCheck> screens;
  for (const std::string& path : TemplateNames())
    if (HasFlag(path, "page") || HasFlag(path, "popup") || HasFlag(path, "screen") || HasFlag(path, "panel"))
      screens.push_back({path, [path] { return ShowTemplate(path); }});
  return screens;
}

ScreenFaults CheckScreen(const ScreenToCheck& screen) {
  ScreenFaults faults{screen.name, {}, {}};
  const LookupRecorder recorder;
  const Weak<SceneObject> root = screen.show();
  if (!root) {
    faults.layout.push_back("has no template");
    return faults;
  }
  // A screen that merely shows its template looks nothing up, and a report on it would list its
  // nodes as unused.
  if (!recorder.Lookups().empty()) faults.lookups = recorder.ReportOn(*root);
  faults.layout = CheckLayout(*root);
  return faults;
}
