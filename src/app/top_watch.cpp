// Feels its way across the screen as a finger would.
#include "app/top_watch.h"

#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "engine/widgets/arrangement.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Tries a grid of points and asks which screen a touch would hit at each. Another screen that
// answers within the box of the top one covers it; the top one must also be hit somewhere, or have
// a control that can be reached. While screens change, load or wait, it reports nothing.
static bool Covers(const SceneObject& screen, glm::vec2 point) {
  const Weak<BoxCollider> ground = screen.Get<BoxCollider>();
  // Without a collider the box is empty, and no point lies strictly within it.
  const glm::vec4 box = ground ? ground->LocalBounds() : glm::vec4(0);
  const glm::vec2 local = PointIn(screen, point);
  return local.x > box.x && local.x < box.z && local.y > box.y && local.y < box.w;
}

static Weak<UIBase> ScreenOf(const SceneObject& object, const List<Weak<UIBase>>& screens) {
  for (const Weak<UIBase>& screen : screens)
    if (screen && screen->GetGameObject() && object.IsBelow(*screen->GetGameObject())) return screen;
  return nullptr;
}

std::string TroubleOnTop() {
  const UIManagerSubsystem& manager = GameManager::UIManager();
  const Weak<UIBase> top = manager.GetTopUI();
  if (!top || !top->GetGameObject() || manager.IsChanging() || manager.GetLoadingUI() || IsWaitingUIVisible()) return "";
  if (!top->IsVisible()) return top->GetUIID() + " opened last and isn't shown";
  constexpr int kStep = 80;
  const SceneObject& root = *top->GetGameObject();
  const List<Weak<UIBase>> inView = manager.GetInView();
  const List<PlacedPanel> panels = Arrange();
  const int side = int(InterfaceSize().width) / 2;
  bool isReached = false;
  // Points are the middles of squares: at a width of 1280, 16 columns from -600 to 600 and 9 rows
  // from -320 to 320.
  for (int x = kStep / 2 - side; x < side; x += kStep)
    for (int y = kStep / 2 - 360; y < 360; y += kStep) {
      const Weak<SceneObject> hit = HitIn(panels, glm::vec2(x, y)).object;
      const Weak<UIBase> screen = hit ? ScreenOf(*hit, inView) : nullptr;
      isReached |= screen == top;
      if (screen && screen != top && Covers(root, glm::vec2(x, y)))
        return Format("{0} opened last and lies under {1}", top->GetUIID(), screen->GetUIID());
    }
  // Small controls can lie between the points, so each is tried by itself.
  for (const Weak<Touchable>& control : root.GetBelow<Touchable>())
    if (isReached || ReachPoint(control->Object(), panels)) return "";
  return top->GetUIID() + " opened last and can't be touched";
}
