// Comes to rest on a whole page.
#include "social/friends/bonds/ComradePrivilegeDialog.h"

#include <cmath>

#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_COMPANION.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdFriendshipTask.h"
#include "tables/StdRelationshipLevel.h"

// Fills one page and one mark for each level of the battle bond, and brings the scroll view to
// rest on whole pages. OnOpen notes where the first page lies, and every later place is measured
// from there. Once the view is still, OnUpdate springs it to the nearest page if it rests between
// two, or else moves the lit mark to the page in view. Pages lie kPageWidth apart, and the view's
// x falls as the page number grows.
constexpr float kPageWidth = 600;

void ComradePrivilegeDialog::OnOpen(const Any&) {
  ReloadDatas();   // only pages that are there have a start
  mScroll = mPages.GetParentScrollView();
  // Page numbers are worked out from this x, so it has to be read while the first page is in view.
  mStart = mScroll->Object().position.x;
  mCurrentIndex = 0;
  RefreshPointMark();
}
// Sorted by level, so that page i and mark i belong to the same level. Both grids get the same
// count, as RefreshPointMark and a touched mark use one index for both.
void ComradePrivilegeDialog::ReloadDatas() {
  const auto levels =
      SortedBy(&StdRelationshipLevel::RelationshipLevel,
               RowsWhere(&StdRelationshipLevel::RelationshipType, int(PROTO_COMPANION::ERelationShip_Battle)));
  mPages.Fill(levels.size(), [&](ComradePrivilegeItem& page, int i) { page.InitData(*levels[i]); });
  mMarks.Fill(levels.size(), [](PointMarkItem&, int) {});
}

// With mStart at 0 and the view at -950, 950 / 600 is about 1.58 and rounds to page 2. The clamp
// keeps a pull beyond either end on the first or last page.
int ComradePrivilegeDialog::PageInView() const {
  return std::clamp(int(std::lround((mStart - mScroll->Object().position.x) / kPageWidth)), 0, mPages.Size() - 1);
}
void ComradePrivilegeDialog::OnUpdate() {
  // A movement under way is left to finish; its page is judged when it has come to rest.
  if (!mScroll || mScroll->IsMoving()) return;
  const int page = PageInView();
  // At -950 the view is 250 away from page 2, so it springs on to -1200. The one unit of slack
  // keeps a tiny rounding error from starting a new spring.
  if (std::abs(mStart - mScroll->Object().position.x - page * kPageWidth) > 1) return OnCenter(page);
  if (page == mCurrentIndex) return;
  mCurrentIndex = page;
  RefreshPointMark();
}
void ComradePrivilegeDialog::OnCenter(int page) {
  glm::vec3 place = mScroll->Object().position;
  place.x = mStart - float(page) * kPageWidth;
  mScroll->SpringTo(place);
  // Set at once, before the spring ends, so that OnUpdate later finds the same page and has
  // nothing left to do.
  mCurrentIndex = page;
  RefreshPointMark();
}
void ComradePrivilegeDialog::RefreshPointMark() {
  for (int i = 0; i < mMarks.Size(); ++i) mMarks[i].mMarkSign.SetActive(i == mCurrentIndex);
}

// A page

template <class Line>
static void ShowLines(GUIGrid<Line>& grid, const List<std::string>& texts) {
  grid.Fill(texts.size(), [&](Line& line, int i) { line.mText->text = texts[i]; });
}
static List<std::string> TasksOf(const Row<StdRelationshipLevel>& level) {
  List<std::string> texts;
  if (!level) return texts;
  // An id of 0, or one without a row, adds no line.
  for (int id : GetPropertyList<std::int32_t>(level, "task"))
    if (const auto task = id ? FindMetaData<StdFriendshipTask>(id) : Row<StdFriendshipTask>())
      texts.push_back(ToText(task->TaskDescribe));
  return texts;
}
void ComradePrivilegeDialog::ComradePrivilegeItem::InitData(const StdRelationshipLevel& level) {
  mTitle->text = ToText(level.LevelName);
  mLevel->text = Localise("ID_Friend_ComradeLevel", level.RelationshipLevel);
  mCohesion->text = Localise("ID_Friend_Cohesion", level.NeedFriendDegree);
  const auto before = FindMetaData<StdRelationshipLevel>(level.ID - 1);   // its tasks lead here
  // This counts on the ids of neighbouring levels following each other. With no row before this
  // one the task part is hidden, and TasksOf gives an empty list for it.
  mTask.SetActive(bool(before));
  ShowLines(mConditions, TasksOf(before));
  ShowLines(mEffects, EffectsOf(level.RelationshipType, level.RelationshipLevel));
}
