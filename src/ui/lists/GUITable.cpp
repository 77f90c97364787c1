// Measures each row once, and moves a few cells along with the view.
#include "ui/lists/GUITable.h"

#include "core/subsystem.h"
#include "engine/assets/lookups.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/objects.h"
#include "ui/lists/reading.h"

// Shows a long list of rows of different heights with only the cells that the view needs. Each row
// is measured by filling a cell with it, Arrange stacks the heights into tops, and ShowNearRows
// gives cells to the rows near the view, again whenever the panel's clip moves. Cells no longer
// needed wait in mSpare for a row of the same kind. Find must come first, for it supplies owner,
// templates and extent.
constexpr float kNear = 100;   // units beyond the view in which rows keep their cells

// Hears when the view moves.
struct AnyTable::Follower : Tracked {
  explicit Follower(AnyTable& table) : table(table) {}
  void OnClipMove() { table.ShowNearRows(); }
  AnyTable& table;
};

AnyTable::AnyTable(MemberOwner* owner, const char* path, List<const char*> kinds)
    : NodeMember(owner, path, nullptr), mKinds(std::move(kinds)) {}
AnyTable::~AnyTable() = default;

void AnyTable::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  mOwner = &owner;
  if (!mObject) return;
  for (const char* kind : mKinds) {
    mTemplates.push_back(GetUIGameObject(*mObject, kind));
    if (mTemplates.back())
      mTemplates.back()->SetActive(false);
    else
      missing.push_back(mObject->name + "/" + kind);
    if (gOnLookup) gOnLookup({ClassName(typeid(*mOwner)), mObject, kind, "", false, mTemplates.back()});
  }
  // Rows get their places from Arrange and ShowNearRows, so the node's own layout must not move
  // them.
  if (const auto layout = mObject->Get<Table>()) layout->SetEnabled(false);
  mExtent = &mObject->NewChild("Extent").Add<Widget>();
  mExtent->pivot = Pivot::Top;
  mExtent->height = 0;
  mFollower = std::make_unique<Follower>(*this);
  if (const auto scroll = mObject->GetInParents<ScrollView>())
    scroll->GetPanel().onClipMove += {mFollower.get(), &Follower::OnClipMove};
}

ScrollView& AnyTable::View() const { return *Object().GetInParents<ScrollView>(); }

std::unique_ptr<GUIGridCell> AnyTable::TakeCell(int kind) {
  for (auto spare = mSpare.begin(); spare != mSpare.end(); ++spare) {
    if (spare->kind != kind) continue;
    auto cell = std::move(spare->cell);
    mSpare.erase(spare);
    cell->SetRootActive(true);
    return cell;
  }
  auto cell = NewCell();
  cell->Bind(*mOwner, &NewUIObjectInstance(mTemplates[kind], mObject));
  cell->SetRootActive(true);
  return cell;
}

void AnyTable::PutBack(ShownCell shown) {
  shown.cell->SetRootActive(false);
  shown.cell->mIndex = -1;
  mSpare.push_back(std::move(shown));
}

// One that no template fits takes no room.
AnyTable::Row AnyTable::Measured(int row) {
  const int kind = KindOf(row);
  if (kind < 0 || kind >= int(mTemplates.size()) || !mTemplates[kind]) {
    LogError(Ui, "{0} has no template for row {1}", mObject->name, row);
    return {-1, 0, 0};
  }
  auto cell = TakeCell(kind);
  FillRow(*cell, row);
  // From 0, bounds.top tells how far the content rises above its node. If it reaches from 10 above
  // to 50 below, height is 60 and rise 10; with top 200 the cell later goes to y = -210, and its
  // upper edge to -200.
  cell->GetGameObject()->position.y = 0;
  const Bounds bounds = BoundsOf(*cell->GetGameObject(), Object());
  PutBack({row, kind, std::move(cell)});
  return {kind, bounds.Size().y, bounds.top};
}

void AnyTable::Arrange(int from) {
  // Rows before `from` keep their tops. Heights of 40, 60 and 30 give tops of 0, 40 and 100, and
  // an extent of 130.
  for (int i = from; i < Count(); ++i) mRows[i].top = i ? mRows[i - 1].top + mRows[i - 1].height : 0;
  mExtent->height = mRows.empty() ? 0 : mRows.back().top + mRows.back().height;
  // All cells go back, as their places or contents may be out of date; ShowNearRows then fills
  // those in reach anew.
  for (ShownCell& shown : std::exchange(mShown, {})) PutBack(std::move(shown));
  ShowNearRows();
}

void AnyTable::Change(int count) {
  mRows.clear();
  AddRows(count);
  PlaceReader(*mOwner, Object(), count);
}

void AnyTable::GoOn(int count) {
  // Asked before Change, since the new rows move the bottom away from the view.
  const bool follows = IsOnBottom() || IsReadFromStart(Object());
  Change(count);
  if (follows) MoveToLast();
}

void AnyTable::AddRows(int count) {
  const int from = Count();
  for (int i = 0; i < count; ++i) mRows.push_back(Measured(from + i));
  Arrange(from);
}

bool AnyTable::HasRow(int row) const {
  if (row >= 0 && row < Count()) return true;
  LogWarn(Ui, "{0} has no row {1}", mObject->name, row);
  return false;
}

void AnyTable::RefreshRow(int row) {
  if (!HasRow(row)) return;
  mRows[row] = Measured(row);
  Arrange(row);
}

// y runs upwards, rows downwards.
glm::vec2 AnyTable::SeenPart() const {
  const List<glm::vec3> corners = View().GetPanel().WorldCorners();
  const glm::mat4 inside = glm::inverse(Object().WorldMatrix());
  // The view's upper and lower edges, as distances below the table's origin: edges at y -100 and
  // -500 give {100, 500}, and rows touching 0 to 600 then count as near.
  return {-(inside * glm::vec4(corners[1], 1)).y, -(inside * glm::vec4(corners[0], 1)).y};
}

void AnyTable::ShowNearRows() {
  const glm::vec2 seen = SeenPart() + glm::vec2(-kNear, kNear);
  const auto isNear = [&](const Row& row) { return row.top + row.height >= seen.x && row.top <= seen.y; };
  // Runs backwards, since erasing shifts the later entries. It also comes before the filling
  // below, so that cells just freed can be used at once.
  for (std::size_t i = mShown.size(); i-- > 0;) {
    if (isNear(mRows[mShown[i].row])) continue;
    PutBack(std::move(mShown[i]));
    mShown.erase(mShown.begin() + i);
  }
  for (int i = 0; i < Count(); ++i) {
    const auto isShown = [&](const ShownCell& shown) { return shown.row == i; };
    if (mRows[i].kind < 0 || !isNear(mRows[i]) || std::any_of(mShown.begin(), mShown.end(), isShown)) continue;
    auto cell = TakeCell(mRows[i].kind);
    cell->mIndex = i;
    FillRow(*cell, i);
    cell->GetGameObject()->position.y = -mRows[i].top - mRows[i].rise;
    mShown.push_back({i, mRows[i].kind, std::move(cell)});
  }
}

bool AnyTable::IsOnBottom() const {
  // One unit of slack keeps rounding from hiding that the end is reached.
  return mRows.empty() || mRows.back().top + mRows.back().height <= SeenPart().y + 1;
}

void AnyTable::MoveToFirst() { View().ResetPosition(); }
void AnyTable::MoveToLast() {
  if (Count()) MoveToRow(Count() - 1);
}

void AnyTable::MoveToRow(int row) {
  if (!HasRow(row)) return;
  // How far the row's lower edge lies beyond the view's: 700 against 500 moves the content up by
  // 200. A negative value moves it down, and the restriction afterwards corrects a move past the
  // list's ends.
  const float below = mRows[row].top + mRows[row].height - SeenPart().y;
  View().StopMoving();
  View().MoveRelative({0, below, 0});
  View().RestrictWithinBounds(true);
}

void AnyTable::BringIntoView(int row) {
  if (HasRow(row) && mRows[row].top + mRows[row].height > SeenPart().y) MoveToRow(row);
}
