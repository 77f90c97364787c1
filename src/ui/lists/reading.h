// Where a list stands once it has new rows: at its first one if a visit begins, the player has just touched a tab, or
// it was empty; else where he was, as far as they still reach. Lists see to it themselves. What wants another place
// says so after it has filled them, and a page with filters of its own calls ReadFromStart before.
#pragma once

class MemberOwner;
class SceneObject;
class ScrollView;

void ReadFromStart(const SceneObject& page);   // what will stand in its lists next; its texts go there at once
void PlaceReader(const MemberOwner& owner, const SceneObject& list, int rows);
bool IsReadFromStart(const SceneObject& list);   // its next rows will be

// While it stands, the player has just touched that tab: what is filled has other rows.
class OtherRows {
 public:
  explicit OtherRows(const SceneObject& tab);
  OtherRows(const OtherRows&) = delete;
  ~OtherRows();

 private:
  friend void PlaceReader(const MemberOwner& owner, const SceneObject& list, int rows);
  static inline const OtherRows* sLatest = nullptr;
  const OtherRows* const mOuter;
  const Weak<ScrollView> mTabs;   // stay where they are
};
