// Scroll views remember whether their rows have been seen.
#include "ui/lists/reading.h"

#include "engine/widgets/scroll_view.h"
#include "ui/framework/members.h"

namespace {
struct Reader : Component {
  bool isNew = true;   // the next rows are the first ones that he sees
};
}

static void ShowStart(ScrollView& view) {
  view.StopMoving();
  view.MoveRelative(glm::vec3(view.GetPanel().clipOffset, 0));   // long lists have their first cells only there
  view.SetDragAmount(0, 0);
}

void ReadFromStart(const SceneObject& page) {
  for (const Weak<ScrollView>& view : page.GetBelow<ScrollView>(true)) {
    const bool isMap = !view->GetPanel().clipping;
    if (const Weak<Reader> reader = view->Object().Get<Reader>())
      reader->isNew = true;
    else if (!isMap)
      ShowStart(*view);
  }
}

bool IsReadFromStart(const SceneObject& list) {
  const Weak<Reader> reader = list.GetInParents<Reader>();
  return !reader || reader->isNew;
}

OtherRows::OtherRows(const SceneObject& tab)
    : mOuter(std::exchange(sLatest, this)), mTabs(tab.GetInParents<ScrollView>()) {}
OtherRows::~OtherRows() { sLatest = mOuter; }

void PlaceReader(const MemberOwner& owner, const SceneObject& list, int rows) {
  const Weak<ScrollView> view = list.GetInParents<ScrollView>();
  if (!view || !view->Object().IsBelow(*owner.GetGameObject())) return;   // it stands in a cell of another list
  bool& isNew = view->Object().GetOrAdd<Reader>().isNew;
  if (OtherRows::sLatest && OtherRows::sLatest->mTabs != view) isNew = true;
  const Bounds content = view->ContentBounds();
  if (content.isEmpty && rows == 0) {
    isNew = true;
    return;
  }
  if (std::exchange(isNew, false)) return ShowStart(*view);
  const glm::vec2 low(content.left, content.bottom), high(content.right, content.top);
  if (view->GetPanel().CalculateConstrainOffset(low, high) != glm::vec3(0)) view->ContentChanged();
}
