// Notes what stands where, and since when.
#include "ui/lists/SteadyTouch.h"

#include "engine/scene/clock.h"
#include "engine/widgets/touch_count.h"

void SteadyTouch::Find(MemberOwner& owner, List<std::string>&) { mShown = &owner.GetGameObject()->Add<Shown>(); }

void SteadyTouch::Begin() {
  if (mShown) mShown->what.clear();
}
static bool IsHisChoice() { return gClickedAt == gClock.seconds; }

// Servers that tell a list anew may empty it first.
void SteadyTouch::Shown::OnDisable() {
  hiddenAt = gClock.seconds;
  if (IsHisChoice()) what.clear();
}
void SteadyTouch::ShowText(const std::string& what) {
  constexpr double kMoment = 0.25;   // seconds
  if (!mShown) return;
  SceneObject& object = mShown->Object();
  const bool wasThere = object.IsActiveInHierarchy() || gClock.seconds - mShown->hiddenAt < kMoment;
  const std::string before = std::exchange(mShown->what, what);
  if (wasThere && !before.empty() && before != what && !IsHisChoice() && object.position == mShown->place) LayBare(object);
}
