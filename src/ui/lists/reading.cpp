// Scroll views remember whether their rows have been seen.
#include "ui/lists/reading.h"

#include "engine/widgets/scroll_view.h"
#include "ui/framework/members.h"

namespace {
struct Reader : Component {
  bool isNew = true;   // the next rows are the first ones that he sees
};
}

// A view with a Reader is just marked, and goes back to its start when PlaceReader next finds rows
// for it. One without, if it clips, is reset here.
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

// These can nest: the newest one counts, and its end brings back the one before, so they must end
// in reverse order.
OtherRows::OtherRows(const SceneObject& tab)
    : mOuter(std::exchange(sLatest, this)), mTabs(tab.GetInParents<ScrollView>()) {}
OtherRows::~OtherRows() { sLatest = mOuter; }

bool PlaceReader(const MemberOwner& owner, const SceneObject& list, int rows, Choice choice) {
  const Weak<ScrollView> view = list.GetInParents<ScrollView>();
  if (!view || !view->Object().IsBelow(*owner.GetGameObject())) return false;   // it stands in a cell of another list
  bool& isNew = view->Object().GetOrAdd<Reader>().isNew;
  if (rows == 0 && view->ContentBounds().isEmpty) {
    isNew = true;
    return false;
  }
  // The view that holds the touched tab is left out, so the tabs themselves don't jump.
  const bool hasTouched = OtherRows::sLatest && OtherRows::sLatest->mTabs != view;
  // The mark is used up here, so that later fillings keep the place until a visit begins or the
  // list runs empty.
  const bool begins = std::exchange(isNew, false);
  begins || (hasTouched && choice == Choice::None) ? view->ResetPosition() : view->ContentChanged();
  return choice == Choice::Other || (choice == Choice::Same && (begins || hasTouched));
}
