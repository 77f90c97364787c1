// Where a list stands once it has new rows: at its first one if a visit begins, the player has just touched a tab, or
// it was empty; else where he was, as far as they still reach. One with a chosen row, as tabs are, stays at a touch
// elsewhere, too; but the chosen one comes into view then, when a visit begins, and when it is another one. Lists see
// to it themselves. What wants another place says so after it has filled them, and a page with filters of its own calls
// ReadFromStart before.
#pragma once
#include "engine/lang/tracked.h"

class MemberOwner;
class SceneObject;
class ScrollView;

void ReadFromStart(const SceneObject& page);     // what will stand in its lists next; its texts go there at once
bool IsReadFromStart(const SceneObject& list);   // its next rows will be
enum class Choice { None, Same, Other };         // among its rows
// Whether the chosen one must come into view.
bool PlaceReader(const MemberOwner& owner, const SceneObject& list, int rows, Choice choice = Choice::None);

// While it stands, the player has just touched that tab: what is filled has other rows.
class OtherRows {
 public:
  explicit OtherRows(const SceneObject& tab);
  OtherRows(const OtherRows&) = delete;
  ~OtherRows();

 private:
  friend bool PlaceReader(const MemberOwner& owner, const SceneObject& list, int rows, Choice choice);
  static inline const OtherRows* sLatest = nullptr;
  const OtherRows* const mOuter;
  const Weak<ScrollView> mTabs;   // stay where they are
};
