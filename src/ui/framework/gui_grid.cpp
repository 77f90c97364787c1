// Cells made from a template, numbered, kept for reuse and laid out.
#include "ui/framework/gui_grid.h"

#include "core/subsystem.h"
#include "engine/assets/lookups.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/empty_sign.h"
#include "ui/framework/objects.h"
#include "ui/lists/WrapContentEx.h"
#include "ui/lists/into_view.h"
#include "ui/lists/reading.h"

// Copies a template node into numbered cells, lays them out and keeps removed ones for reuse. Find
// comes first: it sets the owner and the template that AddCell copies from. A short list gets one
// cell per row through Resize and is laid out by Reposition; a long one goes through ShowRows,
// which makes only as many cells as the recycler needs and lets RowListener give them new rows
// while the list scrolls. Both ways end in PlaceReader, except where Reposition finds no layout.
GUIGridCell::GUIGridCell() = default;
GUIGridCell::~GUIGridCell() = default;

// Init runs last, so it can already use the cell's nodes.
void GUIGridCell::Bind(MemberOwner& owner, Weak<SceneObject> object, bool reports) {
  mPlace = &owner;
  mRoot = object;
  BindMembers(reports);
  Init();
}

AnySlot::AnySlot(MemberOwner* owner, const char* path, std::unique_ptr<GUIGridCell> cell)
    : NodeMember(owner, path, nullptr), mCell(std::move(cell)) {}
AnySlot::~AnySlot() = default;
// Without its node the cell stays unbound, and its Init doesn't run.
void AnySlot::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  if (mObject) mCell->Bind(owner, mObject);
}

AnyGrid::AnyGrid(MemberOwner* owner, const char* path, const char* templateName)
    : NodeMember(owner, path, nullptr), mTemplateName(templateName) {}
AnyGrid::~AnyGrid() = default;

// A check of templates wants to see a cell too.
void AnyGrid::TellTemplate() {
  const bool isShared = mTemplate && !mTemplate->IsBelow(*mObject);
  gOnLookup(
      {ClassName(typeid(*mOwner)), isShared ? mOwner->GetGameObject() : mObject, mTemplateName, "", false, mTemplate});
  if (mTemplate) Resize(1);
}

void AnyGrid::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  mOwner = &owner;
  if (!mObject) return;
  mTemplate = GetUIGameObject(*mObject, mTemplateName);
  // The list's own subtree is searched first, so a template of its own wins over one elsewhere in
  // the screen.
  if (!mTemplate) mTemplate = GetUIGameObject(*owner.GetGameObject(), mTemplateName);   // one for several lists
  if (mTemplate)
    mTemplate->SetActive(false);
  else
    missing.push_back(mObject->name + "/" + mTemplateName);
  if (gOnLookup) TellTemplate();
}

GUIGridCell& AnyGrid::CellAt(int index) const {
  if (index < 0 || index >= Size()) ThrowRange(index, Size());
  return *mCells[index];
}

SceneObject& AnyGrid::SpareCellsHolder() {
  if (!mHideCacheObj) {
    mHideCacheObj = &Object().Parent()->NewChild("_tHideCacheObjPre_");
    mHideCacheObj->SetActive(false);
  }
  return *mHideCacheObj;
}

void AnyGrid::AddCell() {
  // A spare cell is still bound, so Init doesn't run again and the cell keeps what its last
  // filling left in it; the next one must set everything that can differ.
  if (!mCache.empty()) {
    mCells.push_back(std::move(mCache.front()));
    mCache.erase(mCache.begin());
    mCells.back()->GetGameObject()->SetParent(mObject);
    return;
  }
  mCells.push_back(NewCell());
  // Size() already counts the new cell here, so only the first one reports missing nodes.
  mCells.back()->Bind(*mOwner, &NewUIObjectInstance(mTemplate, mObject), Size() == 1);   // all lack the same
}

void AnyGrid::Resize(int count) {
  constexpr int kMost = 5000;   // servers' numbers come here too: a wrong one must not take all memory
  // Thrown before any cell is touched, so the list stays as it was.
  if (count < 0 || count > kMost) throw GameError(Format("a list of {0} cells", count));
  while (Size() < count) AddCell();
  while (Size() > count) RemoveCellAt(Size() - 1);
  for (int i = 0; i < count; ++i) {
    mCells[i]->mIndex = i;
    mCells[i]->SetRootActive(true);
  }
}

void AnyGrid::RemoveCellAt(int index) {
  GUIGridCell& cell = CellAt(index);
  cell.SetRootActive(false);
  // Under the inactive holder the spare cell is no longer a child of the list, so it takes up no
  // place there.
  if (cell.GetGameObject()) cell.GetGameObject()->SetParent(&SpareCellsHolder());
  cell.mIndex = -1;
  mCache.push_back(std::move(mCells[index]));
  mCells.erase(mCells.begin() + index);
  // Those behind it move up: without cell 1 of 0 to 3, the old 2 and 3 become 1 and 2.
  for (int i = index; i < Size(); ++i) mCells[i]->mIndex = i;
}

void AnyGrid::Reposition() {
  MarkEmptyList(Object(), Size() == 0, mEmptySign);
  if (auto grid = Object().Get<Grid>())
    grid->Reposition();
  else if (auto table = Object().Get<Table>())
    table->Reposition();
  else
    return;   // no list: its page places them, as on a map
  PlaceReader(Size());
}

// Hears which row a cell shows from now on.
struct AnyGrid::RowListener : Tracked {
  AnyGrid* grid;
  void OnRow(SceneObject&, int index, int row) {
    // `index` is the cell's place in mCells, `row` what it is to show: with 12 cells, row 30 can
    // only stand in one of them.
    if (index >= grid->Size()) return;
    GUIGridCell& cell = grid->CellAt(index);
    // The row is stored before FillRow, so that Index() is right while the cell is filled. Only a
    // change of row sends its texts back to their start; a refresh of the same row doesn't.
    if (std::exchange(cell.mIndex, row) != row) ReadFromStart(*cell.GetGameObject());
    if (row < grid->mRowCount) grid->FillRow(cell, row);
  }
};

// It takes the place of the grid's own layout, with the same steps. A template may have one that bends the list.
static WrapContentEx& RecyclerOf(SceneObject& list) {
  if (const auto found = list.Get<WrapContentEx>()) return *found;
  Destroy(Weak<Component>(list.Get<WrapContent>().Get()));
  return list.Add<WrapContentEx>();
}
WrapContentEx& AnyGrid::Recycler() {
  auto& recycler = RecyclerOf(Object());
  // The listener also marks that the set-up is done, which must happen once only.
  if (mRowListener) return recycler;
  if (const auto grid = Object().Get<Grid>()) {
    const auto scroll = GetParentScrollView();
    const bool isHorizontal = scroll && scroll->movement == ScrollView::Movement::Horizontal;
    // Sizes follow the direction of scrolling: cells 200 wide and 80 high give an itemSize of 80
    // in a vertical list, 200 in a horizontal one.
    recycler.itemSize = isHorizontal ? grid->cellWidth : grid->cellHeight;
    recycler.rowOrColumnSize = isHorizontal ? grid->cellHeight : grid->cellWidth;
    recycler.rowOrColumnLimit = grid->maxPerLine;
    grid->SetEnabled(false);
  }
  recycler.CalcWrapContentSize();
  mRowListener = std::make_unique<RowListener>();
  mRowListener->grid = this;
  recycler.onInitializeItem = {mRowListener.get(), &RowListener::OnRow};
  return recycler;
}

void AnyGrid::ShowRows(int count) {
  WrapContentEx& recycler = Recycler();
  // mRowCount changes before the recycler is touched, since OnRow checks rows against it. From 40
  // rows to 43, `more` is 3, and a list that grows on top keeps its place by 3 rows.
  const int more = count - std::exchange(mRowCount, count);
  recycler.SetRowCount(count);
  if (std::exchange(mGrowsOnTop, false) && more > 0) recycler.KeepRows(more);
  if (more || Size() == 0) {
    // 500 rows with a uiShowCount of 12 make 12 cells.
    Resize(std::min(count, recycler.uiShowCount));
    recycler.SortBasedOnScrollMovement();
  }
  recycler.RefreshChildData();
  recycler.WrapNow();
  MarkEmptyList(Object(), count == 0, mEmptySign);
  PlaceReader(count);
}

Weak<ScrollView> AnyGrid::GetParentScrollView() const { return Object().GetInParents<ScrollView>(); }

void AnyGrid::ShowFromStart() {
  const Weak<ScrollView> scroll = GetParentScrollView();
  if (!scroll) return;
  scroll->contentPivot = Pivot::Top;
  scroll->ResetPosition();
}

void AnyGrid::Choose(int row, bool isTouched) {
  mChosen = row;
  // A touched row counts as already seen, so PlaceReader finds Choice::Same.
  if (isTouched) mLastChosen = row;
}
void AnyGrid::PlaceReader(int rows) {
  const bool isOther = std::exchange(mLastChosen, mChosen) != mChosen, isThere = mChosen >= 0 && mChosen < rows;
  if (!::PlaceReader(*mOwner, Object(), rows, !isThere ? Choice::None : isOther ? Choice::Other : Choice::Same)) return;
  // With 12 cells, row 30 belongs to cell 6. That cell may stand elsewhere now, so the distance to
  // the row's own place is added.
  const SceneObject& cell = *CellAt(mChosen % Size()).GetGameObject();   // a long list has no more of them
  BringIntoView(cell, mRowListener ? Recycler().PlaceOf(mChosen) - cell.position : glm::vec3(0));
}
