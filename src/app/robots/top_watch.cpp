// Feels its way across the screen as a finger would.
#include "app/robots/top_watch.h"

#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "engine/widgets/arrangement.h"
#include "ui/framework/ui_manager.h"

// Checks that the screen opened last can be touched, by asking what a finger would hit at points
// spread over the interface. Look lays out the panels once, and Feel, IsInReach and the final
// message all judge that same state. Press adds what real touches have shown: a screen that was
// hit once is remembered in mReached. The answer is a sentence about the trouble, or empty.
static bool Covers(const SceneObject& screen, glm::vec2 point) {
  const Weak<BoxCollider> ground = screen.Get<BoxCollider>();
  // Without a collider the box is empty, and as the comparisons are strict, no point lies in it.
  const glm::vec4 box = ground ? ground->LocalBounds() : glm::vec4(0);
  const glm::vec2 local = PointIn(screen, point);
  return local.x > box.x && local.x < box.z && local.y > box.y && local.y < box.w;
}

// Null when the object belongs to none of these screens. Each one is checked first, as it may be
// gone or have no object.
static Weak<UIBase> ScreenOf(const SceneObject& object, const List<Weak<UIBase>>& screens) {
  for (const Weak<UIBase>& screen : screens)
    if (screen && screen->GetGameObject() && object.IsBelow(*screen->GetGameObject())) return screen;
  return nullptr;
}

struct Felt {
  bool isReached = false;
  Weak<UIBase> cover;   // another screen, where the top one should be
};
// Another screen counts as a cover only at points within the top one's own box. A small window is
// thus not called covered because of what shows beside it.
static Felt Feel(const UIBase& top, const List<Weak<UIBase>>& inView, const List<PlacedPanel>& panels) {
  // For a width of 1280, x runs from -600 to 600 and y from -320 to 320: 16 times 9 points, each
  // in the middle of its square.
  constexpr int kStep = 80;
  const int side = int(InterfaceSize().width) / 2;
  Felt felt;
  for (int x = kStep / 2 - side; x < side; x += kStep)
    for (int y = kStep / 2 - 360; y < 360; y += kStep) {
      const Weak<SceneObject> hit = HitIn(panels, glm::vec2(x, y)).object;
      const Weak<UIBase> screen = hit ? ScreenOf(*hit, inView) : nullptr;
      if (screen.Get() == &top)
        felt.isReached = true;
      else if (screen && Covers(*top.GetGameObject(), glm::vec2(x, y)))
        felt.cover = screen;
    }
  return felt;
}
static bool IsInReach(const SceneObject& screen, const List<PlacedPanel>& panels) {   // something small on it
  // Finds controls that are so small that they lie between the points of the grid.
  return std::ranges::any_of(screen.GetBelow<Touchable>(),
                             [&](auto& control) { return ReachPoint(control->Object(), panels).has_value(); });
}

// The top node has no parent, and its name is left out of the path.
static std::string PathOf(const SceneObject& object) {
  const Weak<SceneObject> above = object.Parent();
  return above && above->Parent() ? PathOf(*above) + "/" + object.name : object.name;
}

// Must come before the touch, which may close the screen or open another.
void TopWatch::Press(glm::vec2 point) {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  const Weak<SceneObject> hit = ObjectAt(point);
  if (hit && top && top->GetGameObject() && hit->IsBelow(*top->GetGameObject())) mReached = top;
}

std::string TopWatch::Look() {
  const UIManagerSubsystem& manager = GameManager::UIManager();
  const Weak<UIBase> top = manager.GetTopUI();
  // No verdict while screens change, load or wait, for the order isn't settled then.
  if (!top || !top->GetGameObject() || manager.IsChanging() || manager.GetLoadingUI() || IsWaitingUIVisible())
    return "";
  if (!top->IsVisible()) return top->GetUIID() + " opened last and isn't shown";
  const List<PlacedPanel> panels = Arrange();
  const auto [isReached, cover] = Feel(*top, manager.GetInView(), panels);
  // Comes before the look at mReached: another screen on top is told even if this one was reached
  // earlier.
  if (cover) return Format("{0} opened last and lies under {1}", top->GetUIID(), cover->GetUIID());
  // One proof is enough, and it is kept, so a later look doesn't ask for it again.
  if (mReached == top || isReached || IsInReach(*top->GetGameObject(), panels)) {
    mReached = top;
    return "";
  }
  const Weak<SceneObject> other = HitIn(panels, PlaceOnScreen(*top->GetGameObject())).object;
  return Format("{0} opened last and can't be touched{1}", top->GetUIID(), other ? ", under " + PathOf(*other) : "");
}
