// Answers all registered screens to the check of templates.
#include "engine/assets/screen_check.h"
#include "ui/framework/screen_kinds.h"

// Only its members are found: what a screen shows comes from the store, which is empty here.
static Weak<SceneObject> Show(const ScreenKind& kind) {
  static std::unique_ptr<UIBase> screen;
  screen = kind.make();
  screen->Init(nullptr, nullptr);
  const Weak<SceneObject> root = ShowTemplate("Gui/DepotPrefab/" + kind.name);
  if (!root) return nullptr;
  screen->BindGameObject(root);
  screen->LoadResource();
  return root;
}

static const bool kIsKnown = [] {
  gScreensToCheck = [] {
    List<ScreenToCheck> screens;
    for (auto& [uiid, kind] : ScreenKinds()) screens.push_back({uiid, [&kind = kind] { return Show(kind); }});
    return screens;
  };
  return true;
}();
