// How much of each is there, and where that is drawn.
#include "engine/widgets/presence.h"

#include "engine/widgets/arrangement.h"
#include "engine/widgets/tween.h"

// Keeps one clock for all movements of the picture and works out from it how much of each Presence
// is there. Turn notes the part and time at which a direction began, Part goes on from these, and
// Apply turns the result into alpha, place and size. gLeaving holds those on their way out, for
// Shows.
constexpr float kLongestStep = 0.04f;            // seconds
constexpr float kSmaller = 0.06f, kAside = 36;   // a part of its size; units

static double gSeconds = 0, gSkipped = 0;
static bool gMoves = false;
static List<Weak<Presence>> gLeaving;

void Presence::Pass(float seconds) {
  gMoves = true;
  gSeconds += std::min(seconds, kLongestStep);
}
double Presence::Now() { return gMoves ? gSeconds : -1; }
double Presence::Passed() { return gSeconds - gSkipped; }
void Presence::Settle() {
  // One second is more than any movement takes. Counting it as skipped keeps Passed from jumping.
  gSeconds += 1;
  gSkipped += 1;
}

float Presence::Part() const {
  const float passed = gMoves ? std::min(float(gSeconds - mTurnedAt) / kSeconds, 1.f) : 1;
  return std::clamp(mComes ? mStart + passed : mStart - passed, 0.f, 1.f);
}

void Presence::Turn(bool comes) {
  // Read before direction and time change, so one that turns back halfway starts at 0.5 and
  // doesn't jump.
  mStart = Part();
  mComes = comes;
  mTurnedAt = gSeconds;
  // Removes this one too, so that it can't be listed twice.
  std::erase_if(gLeaving, [&](auto& one) { return !one || one.Get() == this || one->Part() <= 0; });
  if (!comes && Part() > 0) gLeaving.push_back(this);
  onTurn(*this, comes);
}

bool Presence::Shows(const SceneObject& hidden) {
  for (const Weak<Presence>& one : gLeaving)
    if (one && &one->Object() == &hidden) return one->Part() > 0;
  return false;
}

int ScreenDepth(const SceneObject& screen) {
  const Weak<Panel> panel = screen.Get<Panel>();
  const Weak<Presence> presence = screen.Get<Presence>();
  return std::max(panel ? panel->depth : 0, presence ? presence->leastDepth : INT_MIN);
}

static glm::vec2 SideOf(Presence::Way way) {
  switch (way) {
    case Presence::Way::Left: return {-1, 0};
    case Presence::Way::Right: return {1, 0};
    case Presence::Way::Up: return {0, 1};
    case Presence::Way::Down: return {0, -1};
    default: return {0, 0};
  }
}

void Presence::Apply(FlatPlace& place, float& alpha) const {
  const float part = Part();
  if (part == 1) return;
  const float away = 1 - Eased(Tweener::Method::EaseOut, part);
  alpha *= part;
  // Just coming, it is 36 units off to its side, or 6% smaller if it grows; both shrink to nothing
  // as it arrives.
  place.move += SideOf(way) * kAside * away;
  if (way == Way::Grow) place.axes *= 1 - kSmaller * away;
}
