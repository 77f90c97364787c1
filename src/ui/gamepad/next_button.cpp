// Finds the nearest button on that side.
#include "ui/gamepad/next_button.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "core/doors/guide.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/skin_faces.h"

// Beside its own plus and minus it isn't needed.
static Weak<Slider> SliderOf(const SceneObject& object) {
  const Weak<Slider> slider = object.Get<Slider>();
  if (!slider || dynamic_cast<ScrollBar*>(slider.Get())) return nullptr;
  for (const auto& beside : object.Parent()->Children())
    if (beside->Get<Button>()) return nullptr;
  return slider;
}

static bool IsButton(const SceneObject& object) {   // anything that a press works, but for the ground beside it
  const Weak<EventListener> listener = object.Get<EventListener>();
  const bool isControl = SliderOf(object) || object.Get<Button>() || object.Get<Toggle>() || object.Get<InputField>() ||
                         object.Get<PopupList>() || (listener && listener->onClick.Count() > 0);
  return isControl && !IsWide(object);
}
static bool IsGolden(const Sprite& picture) {
  const auto draw = FaceNamed(picture.spriteName).draw;
  return draw && (draw == FaceNamed("primary").draw || draw == FaceNamed("start").draw);   // that is the title's
}
// How wide the gold on it is; 0: it isn't golden, or looks as if it couldn't be pressed.
static float GoldOn(const SceneObject& object) {
  const Weak<Button> button = object.Get<Button>();
  if (button && button->isEnabled && button->GetState() == Button::State::Disabled) return 0;
  if (button) button->Update();   // its picture may still be that of the last question
  float width = 0;
  for (const Weak<Sprite>& picture : object.GetBelow<Sprite>()) {
    const Weak<Touchable> control = picture->Object().GetInParents<Touchable>();   // it may be a card's own button
    if (IsGolden(*picture) && control && &control->Object() == &object) width = std::max(width, picture->width);
  }
  return width;
}

// Of two, the one that came into the scene later: words over a page that has opened a panel.
const SceneObject& PageMeant() {
  const List<PlacedPanel> panels = Arrange();
  const auto isReached = [&](const Weak<BoxCollider>& part) { return bool(ReachPoint(part->Object(), panels)); };
  for (const Weak<PadPage>& page : Scene().Top().GetBelow<PadPage>() | std::views::reverse)
    if (std::ranges::any_of(page->Object().GetBelow<BoxCollider>(), isReached)) return page->Object();
  return Scene().Top();
}
Weak<SceneObject> ButtonAt(glm::vec2 point) {
  const Weak<SceneObject> hit = ObjectAt(point);
  return hit && IsButton(*hit) ? hit : nullptr;
}
bool IsInReach(const SceneObject& object) { return object.IsBelow(PageMeant()) && ReachPoint(object); }

namespace {

struct Spot {
  glm::vec2 point{0}, half{0};   // where a touch reaches it, and half its size
  SceneObject* button = nullptr;
  float gold = 0;         // how wide it is
  bool isStart = false;   // the template says so
  bool isMark = false;    // a card of a hand, or words: what is pressed lies beneath
};
Spot SpotOf(SceneObject& button, glm::vec2 point) {
  const Weak<BoxCollider> collider = button.Get<BoxCollider>();   // wider than it looks, for fingers
  return {point,
          BoundsOnScreen(button).Size() / 2.f / (collider ? collider->enlarged : 1),
          &button,
          GoldOn(button),
          bool(button.Get<PadStart>()),
          !collider};
}

// That can be pressed, and words that stand for what lies beneath.
List<Spot> ButtonsOf(const SceneObject& page, bool isGreyToo = false) {
  const List<PlacedPanel> panels = Arrange();
  List<Spot> buttons;
  const auto add = [&](SceneObject& object) {
    const Weak<Button> button = object.Get<Button>();
    const auto point = button && !button->isEnabled && !isGreyToo ? std::nullopt : ReachPoint(object, panels);
    if (point) buttons.push_back(SpotOf(object, *point));
  };
  for (const Weak<BoxCollider>& collider : page.GetBelow<BoxCollider>())
    if (IsButton(collider->Object())) add(collider->Object());
  for (const Weak<PadStart>& start : page.GetBelow<PadStart>())
    if (!start->Object().Get<BoxCollider>()) add(start->Object());
  return buttons;
}

bool IsInBar(const Spot& spot) {   // on top of a page
  constexpr float kBar = 70;
  return spot.point.y > InterfaceSize().height / 2 - kBar;
}

// Up from a hand of cards lies "Play", then "Pass", then who sits there.
int PassedBy(const Spot& start, const Spot& end) { return start.isMark ? !end.isStart + !end.gold : 0; }

// The less, the sooner it is meant: what lies straight ahead of a wide button is any that it faces. What stands in the
// same row or column is meant before what lies aslant, unless that is much nearer, or golden.
float CostOfWay(const Spot& start, const Spot& end, glm::vec2 direction) {
  constexpr float kAtLeast = 5, kBeside = 1000, kPassesBy = 1e5f;
  const float aslant = direction.x != 0 ? 600 : 80;   // pages are read in rows
  const glm::vec2 way = glm::abs(end.point - start.point), across = 1.f - glm::abs(direction);
  const float ahead = glm::dot(end.point - start.point, direction), aside = glm::dot(way, across);
  const float gap = std::max(0.f, aside - glm::dot(start.half + end.half, across));
  if (ahead <= kAtLeast || (direction.x != 0 && gap > 2 * ahead)) return INFINITY;   // it lies above or below
  const int passedBy = direction.y == 0 ? IsInBar(end) != IsInBar(start) : PassedBy(start, end);
  const bool isOnIt = glm::all(glm::lessThan(way + end.half, start.half));   // a card's own buttons
  const bool isBeside = !isOnIt && ahead < glm::dot(start.half, glm::abs(direction));
  if (isBeside && gap > 0 && direction.y != 0) return INFINITY;   // Left and Right lead there
  const float cost = ahead + 6 * gap + aside / 4 + (gap > 0 && !end.gold ? aslant : 0);
  return cost + (passedBy ? passedBy * kPassesBy : isBeside ? kBeside : 0);
}

const Spot* NextOf(const List<Spot>& buttons, const Spot& start, glm::vec2 direction) {
  constexpr float kAsNear = 20;   // of two such, the golden one is meant
  float best = INFINITY;
  const Spot* next = nullptr;
  for (const Spot& button : buttons)
    if (const float cost = CostOfWay(start, button, direction) - (button.gold > 0) * kAsNear; cost < best) {
      best = cost;
      next = &button;
    }
  return next;
}

auto PlaceInText(const Spot& spot) {   // pages are read in rows
  constexpr float kRow = 40;
  return std::pair(-std::round((spot.point.y + spot.half.y) / kRow), spot.point.x);
}
// The less, the sooner a page begins there.
auto OrderOf(const Spot& spot) {
  const Weak<Toggle> toggle = spot.button->Get<Toggle>();
  const Weak<PadTab> tab = spot.button->GetInParents<PadTab>();
  const bool isChosenTab = tab ? tab->isChosen : toggle && toggle->group && toggle->Value();
  const Weak<Button> button = spot.button->Get<Button>();
  const bool isRed = button && FaceNamed(button->normalSprite).draw == FaceNamed("danger").draw;
  const bool isHelp = button && button->normalSprite.ends_with("/help");
  const bool isLast = isHelp || spot.button->Get<InputField>() || IsWayOut(*spot.button);
  const int kind = isChosenTab ? 0 : isRed ? 4 : isLast ? 3 : button ? 1 : 2;
  return std::pair(kind, PlaceInText(spot));
}

Weak<SceneObject> GoldenOf(const List<Spot>& buttons) {   // the largest: a small one beside it is only an offer
  const auto best = std::ranges::max_element(buttons, {}, &Spot::gold);
  return best != buttons.end() && best->gold > 0 ? best->button : nullptr;
}

}

Weak<SceneObject> GoldenAnswer(const SceneObject& question) { return GoldenOf(ButtonsOf(question, true)); }

Weak<SceneObject> FirstButton() {
  const SceneObject& page = PageMeant();
  List<Spot> buttons = ButtonsOf(page), starts = buttons;
  std::erase_if(starts, [](const Spot& one) { return !one.isStart; });
  if (const auto golden = GoldenOf(starts)) return golden;
  if (!starts.empty()) return starts[0].button;
  if (&page != &Scene().Top() && !page.GetBelow<PadStart>().empty()) return nullptr;   // until the last card has turned
  if (const auto golden = GoldenOf(buttons)) return golden;
  if (!ForcedGuideStep()) std::erase_if(buttons, IsInBar);   // that leads back, which only a guide may mean
  const auto first = std::ranges::min_element(buttons, {}, OrderOf);
  return first == buttons.end() ? nullptr : first->button;
}

Weak<SceneObject> NextButton(const Weak<SceneObject>& from, glm::vec2 way) {
  const auto place = from ? ReachPoint(*from) : std::nullopt;
  const List<Spot> buttons = ButtonsOf(PageMeant());
  const Spot* next = NextOf(buttons, place ? SpotOf(*from, *place) : Spot{}, way);
  return next ? next->button : nullptr;
}

Weak<SceneObject> NextInText(const Weak<SceneObject>& from, bool isBackwards) {
  List<Spot> buttons = ButtonsOf(PageMeant());
  std::ranges::sort(buttons, {}, PlaceInText);
  if (isBackwards) std::ranges::reverse(buttons);
  if (buttons.empty()) return nullptr;
  const auto now = std::ranges::find(buttons, from.Get(), &Spot::button);
  return now == buttons.end() || now + 1 == buttons.end() ? buttons[0].button : now[1].button;
}

List<const SceneObject*> OutOfReach() {
  const List<Spot> buttons = ButtonsOf(PageMeant());
  const auto first = FirstButton();
  List<const Spot*> reached;
  const auto leaveFrom = [&](const Spot& start) {
    for (const glm::vec2 way : {glm::vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}})
      if (const Spot* next = NextOf(buttons, start, way); next && !reached.Contains(next)) reached.push_back(next);
  };
  for (const Spot& button : buttons)
    if (button.button == first.Get()) reached.push_back(&button);
  if (reached.empty()) leaveFrom({});
  for (std::size_t i = 0; i < reached.size(); ++i) leaveFrom(*reached[i]);
  List<const SceneObject*> others;
  for (const Spot& button : buttons)
    if (!reached.Contains(&button)) others.push_back(button.button);
  return others;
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

bool MoveSlider(const SceneObject& object, float way) {
  constexpr float kStep = 0.1f;
  const Weak<Slider> slider = SliderOf(object);
  if (!slider || !way) return false;
  const float before = slider->Value();
  slider->Set(before + std::copysign(kStep, way));
  if (slider->Value() != before) slider->onDragFinished();
  return slider->Value() != before;
}
