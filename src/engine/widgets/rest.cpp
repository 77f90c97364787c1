// Keeps what an object rests for.
#include "engine/widgets/rest.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/touch_count.h"

namespace {
// One component rests its object and all that stands under it, because IsResting climbs the
// parents. The rest lasts while the clock is below `until`, so -1 means none, and hiding the
// object ends it.
struct Resting : Component {
  double until = -1;   // seconds of the clock
  void OnDisable() override { until = -1; }
};
}

static double SinceClick() { return std::abs(gClock.seconds - gClickedAt); }

// Who touches once a second is always obeyed, however late the answers to his touches come.
static double UsualRest() {
  constexpr double kUnhurried = 1;   // seconds
  // Within a second of the click the rest can't outlast that second: 0.3 s after it the full 0.5 s
  // apply, 0.8 s after it only 0.2 s are left.
  return SinceClick() < kUnhurried ? std::min(kUnhurried - SinceClick(), kRest) : kRest;
}

void Rest(SceneObject& object, double seconds) { object.GetOrAdd<Resting>().until = gClock.seconds + seconds; }
void Rest(SceneObject& object) { Rest(object, UsualRest()); }
void RestOn(SceneObject& object) {
  const Weak<Resting> rest = object.Get<Resting>();
  // Prolongs a rest that still runs and can't shorten it; one that is over isn't begun anew.
  if (rest && gClock.seconds < rest->until) rest->until = std::max(rest->until, gClock.seconds + UsualRest());
}

bool IsResting(const SceneObject& object) {
  const Weak<Resting> rest = object.Get<Resting>();
  const Weak<SceneObject> above = object.Parent();
  return (rest && gClock.seconds < rest->until) || (above && IsResting(*above));
}

bool IsAskedFor() { return gClickedAt >= 0 && SinceClick() < kRest; }
void NoteNews(SceneObject& object) {
  if (!IsAskedFor()) Rest(object);
}

bool IsWide(const SceneObject& object) {
  const Weak<BoxCollider> collider = object.Get<BoxCollider>();
  const glm::vec4 box = collider ? collider->LocalBounds() : glm::vec4(0);
  return box.z - box.x > InterfaceSize().width / 2 && box.w - box.y > InterfaceSize().height / 2;
}
bool IsWayOut(const SceneObject& object) {
  const Weak<Button> button = object.Get<Button>();
  // With a button, its sprite alone decides, however large the object is.
  if (!button) return IsWide(object);
  return button->normalSprite.starts_with("close") || button->normalSprite.starts_with("back");
}
