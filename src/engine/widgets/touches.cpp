// Follows fingers, mouse and keys, and tells the objects under them.
#include <cmath>
#include <deque>
#include <map>

#include "engine/scene/clock.h"
#include "engine/scene/woken.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/touch_count.h"

namespace {
constexpr double kReaction = 0.5;   // seconds
constexpr double kWaiting = 1;      // of whoever waits for what he has paid for

struct Newcomer {
  Weak<SceneObject> root;
  double at;   // seconds of the clock
  bool IsRecent() const { return root && std::abs(gClock.seconds - at) < kReaction; }
};
using Newcomers = std::deque<Newcomer>;   // the latest last
Newcomers sLaidBare, sOpened;

void Note(Newcomers& all, SceneObject& root) {
  while (!all.empty() && !all.front().IsRecent()) all.pop_front();
  all.push_back({&root, gClock.seconds});
}
const SceneObject* RootOf(const Newcomers& all, const SceneObject& object) {   // null: it stands on none of them
  const auto isThis = [&](auto& one) { return one.root.Get() == &object && one.IsRecent(); };
  if (std::ranges::any_of(all, isThis)) return &object;
  const Weak<SceneObject> above = all.empty() ? nullptr : object.Parent();
  return above ? RootOf(all, *above) : nullptr;
}
}
void LayBare(SceneObject& root) { Note(sLaidBare, root); }
bool IsJustLaidBare(const SceneObject& object) { return RootOf(sLaidBare, object); }
void NoteOpened(SceneObject& root) { Note(sOpened, root); }
bool IsJustOpened(const SceneObject& object) { return RootOf(sOpened, object); }

// Parts of a page open within it. The page itself may only be back, and he goes on touching "back".
static void NotePart(SceneObject& object) {
  const Weak<SceneObject> above = object.Parent();
  if (above && !above->Get<UICamera>()) NoteOpened(object);
}
static const bool kHearsOfParts = (gOnWoken = NotePart, true);

namespace {

constexpr float kDragStart = 10;        // units that a finger may tremble during a click
constexpr double kDoubleClick = 0.35;   // seconds

struct Touch {
  Weak<SceneObject> object;         // that was hit
  List<Weak<ScrollView>> scrolls;   // that may move with this finger
  Weak<ScrollView> scroll;          // that does
  glm::vec2 start{0}, last{0}, now{0};
  bool isDragging = false;
  bool isHeard = false;   // the object knows that it is pressed
};

struct Input {
  std::map<int, Touch> touches;
  Weak<SceneObject> hovered, selected, clicked;
  double clickedAt = -1;
  double touchedAt = -1;      // the same place, though it may not have heard
  Weak<SceneObject> tapped;   // by the last finger, whatever has become of that
  double tappedAt = -1;       // when it was there last
  bool isHasty = false;       // the last click wasn't heard: it came too soon
  bool hasPaid = false;       // by the last one that was
  double rest = kReaction;    // seconds for which he must leave the place alone then
  glm::vec2 clickPoint{0};
  glm::vec2 lastHit{0};
};
Input gInput;

bool IsGrey(const SceneObject& object) {
  const Weak<Button> button = object.Get<Button>();
  return button && !button->isEnabled;
}

// All components on the object hear of it; one may end the object, or the next one.
template <class Call>
void TellAlways(const Weak<SceneObject>& object, Call call) {
  if (!object || !object->IsActiveInHierarchy()) return;
  for (const Weak<Touchable>& hearer : List<Weak<Touchable>>(object->GetAll<Touchable>()))
    if (hearer && hearer->IsRunning()) Guard("an input handler", [&] { call(*hearer); });
}
template <class Call>
void Tell(const Weak<SceneObject>& object, Call call) {
  if (object && !IsGrey(*object)) TellAlways(object, call);
}

// Whoever heard of a press hears of its end, though it has been hidden since.
void EndPress(const Weak<SceneObject>& object) {
  if (!object) return;
  for (const Weak<Touchable>& hearer : List<Weak<Touchable>>(object->GetAll<Touchable>()))
    if (hearer) Guard("an input handler", [&] { hearer->HearPress(false); });
}

bool KeepsDrag(const Weak<SceneObject>& object, glm::vec2 way) {
  if (!object) return false;
  for (const Weak<Touchable>& hearer : object->GetAll<Touchable>())
    if (hearer->IsRunning() && hearer->KeepsDrag(way)) return true;
  return false;
}

// Of nested lists, the innermost one that runs in the drag's direction.
Weak<ScrollView> ScrollFor(const Touch& touch, glm::vec2 way) {
  const bool level = std::abs(way.x) > std::abs(way.y);
  for (const Weak<ScrollView>& scroll : touch.scrolls)
    if (scroll && scroll->IsRunning() && (level ? scroll->CanMoveHorizontally() : scroll->CanMoveVertically()))
      return scroll;
  return nullptr;
}

void StartDrag(Touch& touch, glm::vec2 way) {
  touch.isDragging = true;
  if (!KeepsDrag(touch.object, way)) touch.scroll = ScrollFor(touch, way);
  Tell(touch.object, [](Touchable& hearer) { hearer.HearDragStart(); });
}

void Hover(const Weak<SceneObject>& object) {
  if (gInput.hovered == object) return;
  const Weak<SceneObject> left = std::exchange(gInput.hovered, object);
  TellAlways(left, [](Touchable& hearer) { hearer.HearHover(false); });
  Tell(object, [](Touchable& hearer) { hearer.HearHover(true); });
}

// It opened after the last click, or by that.
bool HasOpenedSince(const SceneObject& clicked, const SceneObject& object) {
  const SceneObject* root = RootOf(sOpened, object);
  return root && RootOf(sOpened, clicked) != root;
}

// A finger doesn't come down on the same spot twice. Whoever means a neighbour finds what he clicked still there.
bool IsSamePlace(glm::vec2 point) {
  constexpr float kFinger = 30;   // units
  const float way = glm::distance(point, gInput.clickPoint);
  return way <= kDragStart || (way <= kFinger && HitAt(gInput.clickPoint).object != gInput.clicked);
}

void NoteTap(const Weak<SceneObject>& object, glm::vec2 point) {
  constexpr double kPause = 1.5;   // seconds
  const bool isSame = (object && object == gInput.tapped) || (gInput.clicked && IsSamePlace(point));
  if (!isSame || std::abs(gClock.seconds - gInput.tappedAt) >= kPause) gFirstTap = gTouches;
  gInput.tapped = object;
  gInput.tappedAt = gClock.seconds;
}

double SinceLastClick() { return std::abs(gClock.seconds - gInput.clickedAt); }

// Further touches of one place aren't meant for what stands there by now: what the first has opened or laid bare,
// however late it came. Who touches ten prizes away doesn't know which one is the last, so the place stays deaf until
// he pauses. Whoever waits for what he has paid for taps slowly, and goes on when the line is lost.
bool IsOneTooMany(const SceneObject& object, glm::vec2 point) {
  if (!gInput.clicked || gInput.clicked.Get() == &object || !IsSamePlace(point)) return false;
  if (gIsPaying()) {
    gInput.rest = kWaiting;
    return true;
  }
  const double rest = gInput.hasPaid ? kWaiting : gInput.isHasty ? gInput.rest : kDoubleClick;
  return SinceLastClick() < rest || HasOpenedSince(*gInput.clicked, object);
}

// By now the same button may name another price.
bool HasNotReadOn(const SceneObject& object) {
  constexpr double kReading = 0.7, kPatience = 2;
  if (!gInput.hasPaid || gInput.clicked.Get() != &object || SinceLastClick() >= kPatience) return false;
  const double pause = std::abs(gClock.seconds - std::exchange(gInput.touchedAt, gClock.seconds));
  if (pause > kDoubleClick && pause < kReading) gTellHaste();
  return pause < kReading;
}

void Click(const Weak<SceneObject>& object, glm::vec2 point) {
  if (HasNotReadOn(*object)) return;
  if (IsOneTooMany(*object, point)) {
    gInput.clickedAt = gClock.seconds;
    gInput.isHasty = true;
    return;
  }
  const bool isDouble = gInput.clicked == object && SinceLastClick() < kDoubleClick;
  gInput.isHasty = false;
  gInput.rest = kReaction;
  gInput.clicked = object;
  gInput.clickedAt = gInput.touchedAt = gClock.seconds;
  gInput.clickPoint = point;
  gClickedAt = gClock.seconds;
  gIsDoubleClick = isDouble;
  gClicked = object.Get();
  Tell(object, [](Touchable& hearer) { hearer.HearClick(); });
  gInput.hasPaid = gHasPaid();
  gIsDoubleClick = false;
  if (isDouble) Tell(object, [](Touchable& hearer) { hearer.HearDoubleClick(); });
}

// Drag and press end before the click, so that a handler finds the control at rest. They also end for a button that
// went grey under the finger.
void Lift(const Touch& touch, const Weak<SceneObject>& under, bool mayClick) {
  for (const Weak<ScrollView>& scroll : touch.scrolls)
    if (scroll) scroll->Release();
  if (touch.isDragging && touch.object && under && under != touch.object && mayClick)
    Tell(under, [&](Touchable& hearer) { hearer.HearDrop(*touch.object); });
  if (touch.isHeard && touch.isDragging) TellAlways(touch.object, [](Touchable& hearer) { hearer.HearDragEnd(); });
  if (touch.isHeard) EndPress(touch.object);
  if (mayClick && !touch.isDragging && touch.object && under == touch.object && !IsJustLaidBare(*touch.object))
    Click(touch.object, touch.now);
}

}

Weak<SceneObject> ObjectAt(glm::vec2 point) { return HitAt(point).object; }

bool CanBeTouched(const SceneObject& object) {
  int layer = object.layer;
  for (auto above = object.Parent(); above; above = above->Parent()) {
    if (!layer) layer = above->layer;
    if (const auto camera = above->Get<UICamera>()) return camera->eventReceiverMask >> layer & 1;
  }
  return true;
}

static bool TakesClicks(const SceneObject& object) {
  const Weak<Button> button = object.Get<Button>();
  const Weak<EventListener> listener = object.Get<EventListener>();
  return (!button || button->isEnabled) && (!listener || listener->IsReady()) && !IsJustLaidBare(object);
}

std::optional<glm::vec2> ClickPoint(const SceneObject& object) { return ReachPoint(object, Arrange(), TakesClicks); }

glm::vec2 LastHitPoint() { return gInput.lastHit; }
Weak<SceneObject> HoveredObject() { return gInput.hovered; }
Weak<SceneObject> SelectedObject() { return gInput.selected; }

void SelectObject(Weak<SceneObject> object) {
  if (gInput.selected == object) return;
  const Weak<SceneObject> left = std::exchange(gInput.selected, object);
  Tell(left, [](Touchable& hearer) { hearer.HearSelect(false); });
  Tell(object, [](Touchable& hearer) { hearer.HearSelect(true); });
}

bool IsPressed(const SceneObject& object) {
  return std::any_of(gInput.touches.begin(), gInput.touches.end(),
                     [&](auto& entry) { return entry.second.object.Get() == &object; });
}

void PassTouchOn(const SceneObject& from, SceneObject& to) {
  for (auto& [finger, touch] : gInput.touches)
    if (touch.object.Get() == &from) {
      touch.object = &to;
      touch.scroll = nullptr;
    }
}

void PointerDown(int finger, glm::vec2 point) {
  ++gTouches;
  if (gInput.touches.contains(finger)) PointerUp(finger, point);
  if (!gManyFingers && !gInput.touches.empty()) return;
  gInput.lastHit = point;
  Hit hit = HitAt(point);
  NoteTap(hit.object, point);
  if (hit.object && IsJustLaidBare(*hit.object)) hit.object = nullptr;   // its list stops under the finger all the same
  gInput.touches[finger] = {.object = hit.object,
                            .scrolls = hit.scrolls,
                            .start = point,
                            .last = point,
                            .now = point,
                            .isHeard = hit.object && !IsGrey(*hit.object)};
  for (const Weak<ScrollView>& scroll : hit.scrolls) scroll->Hold();
  SelectObject(hit.object);
  Tell(hit.object, [](Touchable& hearer) { hearer.HearPress(true); });
}

void PointerMoved(int finger, glm::vec2 point) {
  gInput.lastHit = point;
  const auto found = gInput.touches.find(finger);
  if (found == gInput.touches.end()) return Hover(ObjectAt(point));
  Touch& touch = found->second;
  touch.now = point;
  if (!touch.isDragging && glm::distance(touch.start, point) <= kDragStart) return;
  if (!touch.isDragging) StartDrag(touch, point - touch.start);
  const glm::vec2 by = point - std::exchange(touch.last, point);
  if (touch.scroll) touch.scroll->Drag(by);
  Tell(touch.object, [by](Touchable& hearer) { hearer.HearDrag(by); });
}

void PointerUp(int finger, glm::vec2 point) {
  const auto found = gInput.touches.find(finger);
  if (found == gInput.touches.end()) return;
  if (point != found->second.last) PointerMoved(finger, point);
  gInput.lastHit = point;
  gInput.tappedAt = gClock.seconds;
  const auto touch = gInput.touches.extract(finger);
  if (touch) Lift(touch.mapped(), ObjectAt(point), true);
}

void PointerScrolled(glm::vec2 point, float delta) {
  const Hit hit = HitAt(point);
  for (const Weak<ScrollView>& scroll : hit.scrolls)
    if (scroll->IsRunning()) {
      scroll->Scroll(delta);
      break;
    }
  Tell(hit.object, [delta](Touchable& hearer) { hearer.HearScroll(delta); });
  if (!hit.object) OnScrolledPast(delta);
}

List<TouchPoint> FingersDown() {
  List<TouchPoint> fingers;
  for (const auto& [id, touch] : gInput.touches) fingers.push_back({id, touch.now});
  return fingers;
}

void KeyPressed(int key) {
  ++gTouches;
  Tell(gInput.selected, [key](Touchable& hearer) { hearer.HearKey(key); });
}

void TextTyped(std::string_view text) {
  Tell(gInput.selected, [text](Touchable& hearer) { hearer.HearText(text); });
}

void ForgetTouches() {
  for (const auto& [finger, touch] : std::exchange(gInput.touches, {})) Lift(touch, nullptr, false);
  gInput.clickedAt = gClickedAt = -1;
  Hover(nullptr);
}
