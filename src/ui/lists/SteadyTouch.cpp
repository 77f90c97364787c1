// Notes what stands where, and since when.
#include "ui/lists/SteadyTouch.h"

#include "engine/scene/clock.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"

static bool IsHisChoice() { return gClickedAt == gClock.seconds; }

void SteadyTouch::Shown::Update() {
  place = Object().position;
  before = what;
  hiddenAt = gClock.seconds;   // if there is no next frame
}
void SteadyTouch::Shown::OnDisable() {
  if (IsHisChoice()) before.clear();
}
// Servers that tell a list anew may empty it first.
bool SteadyTouch::Shown::WasAt(const glm::vec3& there) const {
  constexpr double kMoment = 0.25;   // seconds
  return gClock.seconds - hiddenAt < kMoment && !before.empty() && place == there;
}

void SteadyTouch::Find(MemberOwner& owner, List<std::string>&) { mShown = &owner.GetGameObject()->Add<Shown>(); }

void SteadyTouch::Begin() {
  if (mShown) mShown->what = mShown->before = "";
}
// Also those that a list has to spare, which lie beside it.
static List<Weak<SceneObject>> CellsBeside(const SceneObject& cell) {
  const Weak<SceneObject> list = cell.Parent(), page = list ? list->Parent() : nullptr;
  List<Weak<SceneObject>> cells;
  if (!page) return cells;
  for (const auto& one : page->Children())
    if (&*one == list.Get() || one->name == "_tHideCacheObjPre_")
      for (const auto& beside : one->Children()) cells.push_back(&*beside);
  return cells;
}
// Lists that are filled anew may put another of their cells there.
std::string SteadyTouch::ShownHereBefore() const {
  const SceneObject& object = mShown->Object();
  if (mShown->WasAt(object.position)) return mShown->before;
  const auto own = object.GetAll<Shown>();
  const auto number = std::size_t(std::ranges::find(own, mShown) - own.begin());
  for (const auto& cell : CellsBeside(object)) {
    const auto all = cell->GetAll<Shown>();
    if (number < all.size() && all[number]->WasAt(object.position)) return all[number]->before;
  }
  return "";
}
void SteadyTouch::ShowText(const std::string& what) {
  if (!mShown) return;
  mShown->what = what;
  if (IsHisChoice()) return;
  const std::string before = ShownHereBefore();
  if (!before.empty() && before != what) NoteNews(mShown->Object());
}
