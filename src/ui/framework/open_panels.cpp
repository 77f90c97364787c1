// Finds what a finger would touch.
#include "ui/framework/open_panels.h"

#include "engine/widgets/interface.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/rest.h"
#include "ui/framework/ui_base.h"

// Closes what a screen has opened within itself, in two ways. CloseOpenPanel imitates a finger's
// touch on the last way out it finds, so the panel's own click handlers do the closing.
// CloseDialogs goes through the parts and panels directly and hides them without a touch.
constexpr int kFinger = -4;

static bool Closes(const EventListener& listener) {
  return listener.onClick.Count() > 0 && IsWayOut(listener.Object());
}

template <class Panel>
static bool IsIn(const SceneObject& object, const SceneObject& screen) {
  // Only the nearest panel above the object counts, and it must lie strictly below the screen: the
  // screen's own root is no open panel.
  const Weak<Panel> panel = object.GetInParents<Panel>();
  return panel && &panel->Object() != &screen && panel->Object().IsBelow(screen);
}
static bool IsInPanel(const SceneObject& object, const SceneObject& screen) {
  return IsIn<Presence>(object, screen) || IsIn<OpensOver>(object, screen);
}

bool CloseOpenPanel(const SceneObject& screen, bool withOwnGround) {
  std::optional<glm::vec2> last;
  // Later finds replace earlier ones, and those without a point to click are passed over.
  for (const Weak<EventListener>& listener : screen.GetBelow<EventListener>())
    if (Closes(*listener) && (withOwnGround || IsInPanel(listener->Object(), screen)))
      if (const auto point = ClickPoint(listener->Object())) last = point;
  if (!last) return false;
  PointerDown(kFinger, *last);
  PointerUp(kFinger, *last);
  return true;
}

static bool IsDialog(const Weak<UIBase>& part) {
  const Weak<SceneObject> root = part ? part->GetGameObject() : nullptr;
  // A part that hides what was before it is a page, unless its root carries OpensOver.
  return root && (!part->IsHidePreUI() || root->Get<OpensOver>());
}

static void CloseDialogParts(UIBase& screen) {
  while (IsDialog(screen.GetSubTopUI())) screen.PopUIBase();
  // The stack was popped only down to the first page, so dialogs beneath or beside it are hidden
  // here, and parts within parts are searched too.
  for (auto& part : screen.GetSubUIList<UIBase>()) {
    if (IsDialog(part) && part->GetGameObject()->IsActive()) part->HideUI();
    if (part) CloseDialogParts(*part);
  }
}

void CloseDialogs(UIBase& screen) {
  Guard("what was left open", [&] { CloseDialogParts(screen); });
  const Weak<SceneObject> root = screen.GetGameObject();
  if (!root) return;
  for (auto& panel : root->GetBelow<OpensOver>(true))   // also those without a class of their own
    if (panel && &panel->Object() != root.Get()) panel->Object().SetActive(false);
}
