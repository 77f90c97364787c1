// Cells made from a template, numbered, kept for reuse and laid out.
#include "ui/framework/gui_grid.h"

#include "engine/widgets/scroll_view.h"
#include "ui/framework/objects.h"

GUIGridCell::GUIGridCell() = default;
GUIGridCell::~GUIGridCell() = default;

void GUIGridCell::Bind(MemberOwner& owner, Weak<SceneObject> object, bool reports) {
  mPlace = &owner;
  mRoot = object;
  BindMembers(reports);
  Init();
}

AnySlot::AnySlot(MemberOwner* owner, const char* path, std::unique_ptr<GUIGridCell> cell)
    : NodeMember(owner, path, nullptr), mCell(std::move(cell)) {}
AnySlot::~AnySlot() = default;
void AnySlot::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  if (mObject) mCell->Bind(owner, mObject);
}

AnyGrid::AnyGrid(MemberOwner* owner, const char* path, const char* templateName)
    : NodeMember(owner, path, nullptr), mTemplateName(templateName) {}
AnyGrid::~AnyGrid() = default;

void AnyGrid::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  mOwner = &owner;
  if (!mObject) return;
  mTemplate = GetUIGameObject(*mObject, mTemplateName);
  if (!mTemplate) mTemplate = GetUIGameObject(*owner.GetGameObject(), mTemplateName);   // one for several lists
  if (mTemplate) mTemplate->SetActive(false);
  else missing.push_back(mObject->name + "/" + mTemplateName);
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
  if (!mCache.empty()) {
    mCells.push_back(std::move(mCache.front()));
    mCache.erase(mCache.begin());
    mCells.back()->GetGameObject()->SetParent(mObject);
    return;
  }
  mCells.push_back(NewCell());
  mCells.back()->Bind(*mOwner, &NewUIObjectInstance(mTemplate, mObject), Size() == 1);   // all lack the same
}

void AnyGrid::Resize(int count) {
  while (Size() < count) AddCell();
  while (Size() > count) RemoveCellAt(Size() - 1);
  for (int i = 0; i < count; ++i) mCells[i]->mIndex = i, mCells[i]->SetRootActive(true);
}

void AnyGrid::RemoveCellAt(int index) {
  GUIGridCell& cell = CellAt(index);
  cell.SetRootActive(false);
  if (cell.GetGameObject()) cell.GetGameObject()->SetParent(&SpareCellsHolder());
  cell.mIndex = -1;
  mCache.push_back(std::move(mCells[index]));
  mCells.erase(mCells.begin() + index);
  for (int i = index; i < Size(); ++i) mCells[i]->mIndex = i;
}

void AnyGrid::Reposition() {
  if (auto grid = Object().Get<Grid>()) grid->Reposition();
  else if (auto table = Object().Get<Table>()) table->Reposition();
}

Weak<ScrollView> AnyGrid::GetParentScrollView() const { return Object().GetInParents<ScrollView>(); }
