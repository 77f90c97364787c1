// Notes what stands where, and since when.
#include "ui/lists/SteadyTouch.h"

#include "engine/scene/clock.h"
#include "engine/widgets/touch_count.h"

void SteadyTouch::Find(MemberOwner& owner, List<std::string>&) { mShown = &owner.GetGameObject()->Add<Shown>(); }

void SteadyTouch::Begin() {
  if (mShown) mShown->what.clear();
}
void SteadyTouch::ShowText(const std::string& what) {
  if (!mShown) return;
  SceneObject& object = mShown->Object();
  const std::string before = std::exchange(mShown->what, what);
  const bool isHisChoice = gClickedAt == gClock.seconds;
  if (!before.empty() && before != what && !isHisChoice && object.position == mShown->place) LayBare(object);
}
