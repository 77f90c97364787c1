// Scroll views remember whether their rows have been seen.
#include "ui/lists/reading.h"

#include "engine/widgets/scroll_view.h"
#include "ui/framework/members.h"

namespace {
struct Reader : Component {
  bool isNew = true;   // the next rows are the first ones that he sees
};
}

void ReadFromStart(const SceneObject& page) {
  for (const Weak<ScrollView>& view : page.GetBelow<ScrollView>(true)) {
    const bool isMap = !view->GetPanel().clipping;
    if (const Weak<Reader> reader = view->Object().Get<Reader>())
      reader->isNew = true;
    else if (!isMap)
      view->ResetPosition();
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
  if (rows == 0 && view->ContentBounds().isEmpty)
    isNew = true;
  else
    std::exchange(isNew, false) ? view->ResetPosition() : view->ContentChanged();
}
