// Who points, and what comes before him.
#include "guide/GuideFinger.h"

#include <algorithm>
#include <ranges>

#include "engine/widgets/arrangement.h"
#include "guide/GuideHand.h"
#include "guide/TouchFocus.h"

// The latest last
static List<const GuideFinger*>& Pointing() {
  static auto& fingers = *new List<const GuideFinger*>;   // some screens end after all statics
  return fingers;
}

void GuideFinger::Show(const Aim& aim) {
  mAim = aim;
  // A finger that is already listed keeps its place: a new aim doesn't make it the latest, only
  // Hide and then Show do.
  if (!Pointing().Contains(this)) Pointing().push_back(this);
  GuideHand::Instance();
}
void GuideFinger::Hide() {
  mAim = {};
  // The list holds bare pointers. The destructor comes through here, so that none is left
  // dangling.
  std::erase(Pointing(), this);
}
void GuideFinger::PointAt(Weak<SceneObject> target, Rest rest, PointingHand hand) {
  Show({.target = target, .rest = rest, .hand = hand});
}
void GuideFinger::Mark(Weak<SceneObject> target, const Marks& marks) { Show({.target = target, .marks = marks}); }
void GuideFinger::Light(Weak<SceneObject> target) { Mark(target, {.hasHand = false}); }
void GuideFinger::Drag(Weak<SceneObject> from, Weak<SceneObject> to) { Show({.target = from, .dropAt = to}); }
void GuideFinger::PointAtSea(glm::vec3 place) { PointAtSea(place, {}); }
void GuideFinger::PointAtSea(glm::vec3 place, const Marks& marks) { Show({.sea = place, .marks = marks}); }
void GuideFinger::Swipe(float way) { Show({.swipe = way}); }

// A living target decides alone, even when it is inactive and a place at sea is set. Sea and swipe
// count only without one.
bool GuideFinger::Aim::IsThere() const { return target ? target->IsActiveInHierarchy() : sea || swipe != 0; }

static const SceneObject& ScreenOf(const SceneObject& object) {
  const Weak<SceneObject> above = object.Parent();
  return !above || above->Get<UICamera>() ? object : ScreenOf(*above);
}
// Something that takes touches stands before its whole screen, or covers it there.
static bool IsBehindWindow(const SceneObject& target) {
  const List<PlacedPanel> panels = Arrange();
  const SceneObject& screen = ScreenOf(target);
  // From the last panel back, the first thing that either belongs to the target's screen or takes
  // touches decides. Within its own screen the target is behind only if it is covered and no point
  // of it can be reached.
  for (const PlacedPanel& panel : panels | std::views::reverse)
    for (const PlacedThing& thing : panel.things) {
      if (thing.object->IsBelow(screen)) return CoverOf(target, panels) && !ReachPoint(target, panels);
      if (thing.collider && thing.canBeTouched) return true;
    }
  return false;
}

bool GuideFinger::IsWaiting() const {
  // While touches are limited, the finger of whoever limits them never waits, not even behind a
  // window, and all others do.
  if (const GuideFinger* first = TouchFocus::Finger()) return first != this;
  return mAim.target && mAim.marks.hasHand && mAim.IsThere() && IsBehindWindow(*mAim.target);
}

GuideFinger::Aim GuideFinger::Shown() {
  // From the latest to the oldest, so an older finger is shown again while a newer one waits or
  // has lost its target.
  for (const GuideFinger* finger : Pointing() | std::views::reverse)
    if (finger->mAim.IsThere() && !finger->IsWaiting()) return finger->mAim;
  return {};
}
