// Finds the nearest button on that side.
#include "ui/gamepad/next_button.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/scroll_view.h"
#include "ui/gamepad/menu_keys.h"

// Beside its own plus and minus it isn't needed.
Weak<Slider> SliderOf(const SceneObject& object) {
  const Weak<Slider> slider = object.Get<Slider>();
  if (!slider || dynamic_cast<ScrollBar*>(slider.Get())) return nullptr;
  for (const auto& beside : object.Parent()->Children())
    if (beside->Get<Button>()) return nullptr;
  return slider;
}

bool IsControl(const SceneObject& object) {
  const Weak<EventListener> listener = object.Get<EventListener>();
  return SliderOf(object) || object.Get<Button>() || object.Get<Toggle>() || object.Get<InputField>() ||
         object.Get<PopupList>() || (listener && listener->onClick.Count() > 0);
}

bool IsWide(const BoxCollider& collider) {
  const glm::vec4 box = collider.LocalBounds();
  return box.z - box.x > InterfaceSize().width / 2 && box.w - box.y > InterfaceSize().height / 2;
}

Spot SpotOf(const SceneObject& button, glm::vec2 point) {
  const Weak<BoxCollider> collider = button.Get<BoxCollider>();   // wider than it looks, for fingers
  return {point, BoundsOnScreen(button).Size() / 2.f / (collider ? collider->enlarged : 1), &button};
}
// Of two, the one that came into the scene later: words over a page that has opened a panel.
const SceneObject& PageMeant() {
  const List<PlacedPanel> panels = Arrange();
  const auto isReached = [&](const Weak<BoxCollider>& part) { return bool(ReachPoint(part->Object(), panels)); };
  for (const Weak<PadPage>& page : Scene().Top().GetBelow<PadPage>() | std::views::reverse)
    if (std::ranges::any_of(page->Object().GetBelow<BoxCollider>(), isReached)) return page->Object();
  return Scene().Top();
}
List<Spot> Buttons() {
  List<Spot> places;
  for (const Weak<BoxCollider>& collider : PageMeant().GetBelow<BoxCollider>()) {
    if (!IsControl(collider->Object()) || IsWide(*collider)) continue;
    if (const auto point = ClickPoint(collider->Object())) places.push_back(SpotOf(collider->Object(), *point));
  }
  return places;
}

bool IsInBar(glm::vec2 point) {
  constexpr float kBar = 70;
  return point.y > InterfaceSize().height / 2 - kBar;
}

// The less, the sooner it is meant: what lies straight ahead of a wide button is any that it faces. What stands in the
// same row or column is meant before what lies aslant, unless that is much nearer.
static float CostOfWay(const Spot& start, const Spot& end, glm::vec2 direction) {
  constexpr float kAtLeast = 5, kBeside = 1000, kLeavesPage = 1e5f;
  const float aslant = direction.x != 0 ? 600 : 80;   // pages are read in rows
  const glm::vec2 way = glm::abs(end.point - start.point), across = 1.f - glm::abs(direction);
  const float ahead = glm::dot(end.point - start.point, direction), aside = glm::dot(way, across);
  const float gap = std::max(0.f, aside - glm::dot(start.half + end.half, across));
  if (ahead <= kAtLeast || (direction.x != 0 && gap > 2 * ahead)) return INFINITY;   // it lies above or below
  const bool leavesPage = direction.y == 0 && IsInBar(end.point) != IsInBar(start.point);
  const bool isOnIt = glm::all(glm::lessThan(way + end.half, start.half));   // a card's own buttons
  const bool isBeside = !isOnIt && ahead < glm::dot(start.half, glm::abs(direction));
  const float cost = ahead + 6 * gap + aside / 4 + (gap > 0 ? aslant : 0);
  return cost + (leavesPage ? kLeavesPage : isBeside ? kBeside : 0);
}

// So far that the next one shows itself, too.
void ScrollTo(const SceneObject& button) {
  const auto list = button.GetInParents<ScrollView>();
  if (!list) return;
  const Bounds seen = BoundsOnScreen(button);
  Bounds own;
  own.Include(PointIn(list->Object(), {seen.left, seen.bottom}));
  own.Include(PointIn(list->Object(), {seen.right, seen.top}));
  const glm::vec4 region = list->GetPanel().FinalClipRegion();
  const glm::vec2 size = own.Size(), half = glm::vec2(region.z, region.w) / 2.f;
  const glm::vec2 beside = glm::clamp(half - size / 2.f, glm::vec2(0), size);
  const glm::vec2 low = glm::vec2(region) - half - glm::vec2(own.left, own.bottom) + beside;
  const glm::vec2 high = glm::vec2(region) + half - glm::vec2(own.right, own.top) - beside;
  const glm::vec2 by = glm::max(low, glm::vec2(0)) + glm::min(high, glm::vec2(0));
  list->StopMoving();
  list->MoveRelative({list->CanMoveHorizontally() ? by.x : 0, list->CanMoveVertically() ? by.y : 0, 0});
  list->ContentChanged();
}

std::pair<float, float> PlaceInText(const Spot& button) {   // pages are read in rows
  constexpr float kRow = 40;
  return std::pair(-std::round((button.point.y + button.half.y) / kRow), button.point.x);
}
bool MoveSlider(const SceneObject& object, float way) {
  constexpr float kStep = 0.1f;
  const Weak<Slider> slider = SliderOf(object);
  if (!slider || !way) return false;
  const float before = slider->Value();
  slider->Set(before + std::copysign(kStep, way));
  if (slider->Value() != before) slider->onDragFinished();
  return slider->Value() != before;
}

const Spot* NextOf(const List<Spot>& buttons, const Spot& start, glm::vec2 direction) {
  constexpr float kAsNear = 20;   // of two such, the golden one is meant
  float best = INFINITY;
  const Spot* next = nullptr;
  for (const Spot& button : buttons)
    if (const float cost = CostOfWay(start, button, direction) - IsGolden(*button.button) * kAsNear; cost < best) {
      best = cost;
      next = &button;
    }
  return next;
}

