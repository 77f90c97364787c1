// Keeps the rows of a sorted list under the finger: a second touch at the same place never hits another row's button.
//   SteadyOrder mOrder{this};
//   mTasks = mOrder.Keep(SortedTasks(), [](auto& task) { return task->taskid; });
// Until the player touches the screen, the list stands as it was sorted. From then on rows keep their places, and new
// ones follow, until the list is hidden.
#pragma once
#include <map>

#include "engine/scene/component.h"
#include "engine/widgets/touch_count.h"
#include "ui/framework/members.h"

class SteadyOrder : public Member {
 public:
  explicit SteadyOrder(MemberOwner* owner) : Member(owner) {}

  template <class T>
  List<T> Keep(List<T> sorted, auto idOf) {
    if (mHiding && std::exchange(mHidden, mHiding->count) != mHiding->count) Renew();
    if (mPlaces.empty()) mTouches = gTouches;
    if (mTouches == gTouches) Renew();
    for (const T& row : sorted) mPlaces.try_emplace(std::int64_t(idOf(row)), mPlaces.size());
    const auto place = [&](const T& row) { return mPlaces.at(std::int64_t(idOf(row))); };
    Sort(sorted, [&](const T& one, const T& other) { return place(one) < place(other); });
    return sorted;
  }
  bool Has(std::int64_t id) const { return mPlaces.contains(id); }   // it is listed, and stays so
  void Renew() { mPlaces.clear(); }                                  // for another list in the same place

 private:
  struct Hiding : Component {
    int count = 0;
    void OnDisable() override { ++count; }
  };
  void Find(MemberOwner& owner, List<std::string>&) override { mHiding = &owner.GetGameObject()->Add<Hiding>(); }

  std::map<std::int64_t, std::size_t> mPlaces;
  Weak<Hiding> mHiding;
  int mHidden = 0, mTouches = 0;
};
