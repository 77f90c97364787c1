// Follows fingers, mouse and keys, and tells the objects under them.
#include <cmath>
#include <map>
#include <set>

#include "engine/scene/clock.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/label.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"

namespace {

constexpr float kDragStart = 10;   // units that a finger may tremble during a click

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
  Weak<SceneObject> hovered, selected;
  double tappedAt = -1;      // a click, though it may not have been heard
  glm::vec2 clickPoint{0};   // of the last one that was
  bool wasWayOut = false;
  Weak<SceneObject> meant;      // by that click; an answer means what has asked for the question
  std::set<std::string> read;   // on it, as each click was over, since he meant something else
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

bool HasHearer(const SceneObject& object) {   // a cover has none: it only keeps touches from what lies below
  return std::ranges::any_of(object.GetAll<Touchable>(), [](auto& hearer) { return hearer->IsRunning(); });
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

// Something else was clicked in this place. A finger doesn't come down on the same spot twice; whoever means a
// neighbour finds what he clicked still there. Ways out are one and the same button to him.
bool HasSlippedIn(const SceneObject& object, glm::vec2 point) {
  constexpr float kFinger = 30;   // units
  return gClicked.Get() != &object && glm::distance(point, gInput.clickPoint) <= kFinger &&
         (!gClicked || HitAt(gInput.clickPoint).object != gClicked) && !(gInput.wasWayOut && IsWayOut(object));
}

// What he reads there but for figures, which change from step to step.
std::string WordsOn(const SceneObject& object) {
  std::string words;
  for (const Weak<Label>& label : object.GetBelow<Label>()) words += StripMarkup(label->text);
  for (const Weak<Meaning>& meaning : object.GetBelow<Meaning>()) words += meaning->what;
  std::erase_if(words, [](unsigned char letter) { return letter < 'A'; });
  return words;
}
bool IsAnswer(const SceneObject& object) {   // to a question that he has asked for
  const Weak<Asks> question = object.GetInParents<Asks>();
  return question && question->isAsked;
}
bool AsksFirst(const SceneObject& object) {
  const Weak<Meaning> meaning = object.Get<Meaning>();
  return meaning && meaning->asksFirst;
}
// This was free or other goods until now, or a moment ago he clicked something else in this place, or words that he
// hasn't clicked before. The answer to what he has just asked for is no news to whoever knows the game.
bool IsUnread(const SceneObject& object, glm::vec2 point) {
  if (object.GetInParents<HearsAtOnce>()) return false;
  const auto isRecent = [](double at) { return at >= 0 && std::abs(gClock.seconds - at) < 1.5; };
  if (AsksFirst(object)) return true;
  if (!isRecent(gClickedAt) || (IsAnswer(object) && gClicked && gClicked == gInput.meant)) return false;
  return gInput.meant.Get() == &object ? !gInput.read.contains(WordsOn(object)) : HasSlippedIn(object, point);
}

bool IsMeant(SceneObject& object, glm::vec2 point) {
  if (IsResting(object)) {   // no haste: lines of a lively chat rest again and again
    if (gClicked.Get() == &object) RestOn(object);
    return false;
  }
  const double pause = std::abs(gClock.seconds - std::exchange(gInput.tappedAt, gClock.seconds));
  if (object.GetInParents<Asks>() && !IsAnswer(object) && IsUnread(object, point)) return false;
  return pause >= kRest || !HasSlippedIn(object, point);
}

void Click(const Weak<SceneObject>& object, glm::vec2 point) {
  constexpr double kDoubleClick = 0.35;   // seconds
  if (!object->GetInParents<HearsAtOnce>() && !IsMeant(*object, point)) return;
  const double pause = std::abs(gClock.seconds - std::exchange(gClickedAt, gClock.seconds));
  const bool isSame = std::exchange(gClicked, object) == object, isAnswer = IsAnswer(*object);
  if (!isAnswer && std::exchange(gInput.meant, object) != object) gInput.read.clear();
  gInput.clickPoint = point;
  gInput.wasWayOut = IsWayOut(*object);
  gWasUnread = (gIsUnread || AsksFirst(*object)) && HasHearer(*object);   // the last free one may go under his finger
  gWasUnchosen = gIsUnchosen && HasHearer(*object);
  Tell(object, [](Touchable& hearer) { hearer.HearClick(); });
  if (isSame && pause < kDoubleClick) Tell(object, [](Touchable& hearer) { hearer.HearDoubleClick(); });
  if (object && !isAnswer) gInput.read.insert(WordsOn(*object));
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
  if (mayClick && !touch.isDragging && touch.object && under == touch.object) Click(touch.object, touch.now);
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
  return (!button || button->isEnabled) && (!listener || listener->IsReady()) && !IsResting(object);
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
  if (finger >= 0) gIsKeyLightOn = false;   // less: a key's, or a gamepad's
  if (gInput.touches.contains(finger)) PointerUp(finger, point);
  if (!gManyFingers && !gInput.touches.empty()) return;
  gInput.lastHit = point;
  const Hit hit = HitAt(point);
  gInput.touches[finger] = {.object = hit.object,
                            .scrolls = hit.scrolls,
                            .start = point,
                            .last = point,
                            .now = point,
                            .isHeard = hit.object && !IsGrey(*hit.object)};
  gIsUnread = hit.object && IsUnread(*hit.object, point);
  gIsUnchosen = false;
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
  gIsUnread = gIsUnchosen = gWasUnread = gWasUnchosen = false;
  Tell(gInput.selected, [key](Touchable& hearer) { hearer.HearKey(key); });
}

void TextTyped(std::string_view text) {
  Tell(gInput.selected, [text](Touchable& hearer) { hearer.HearText(text); });
}

void ForgetTouches() {
  for (const auto& [finger, touch] : std::exchange(gInput.touches, {})) Lift(touch, nullptr, false);
  gInput.tappedAt = gClickedAt = -1;
  Hover(nullptr);
}
