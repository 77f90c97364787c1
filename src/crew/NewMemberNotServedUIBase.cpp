// Groups and filters people.
#include "crew/NewMemberNotServedUIBase.h"

#include "core/lookups/crew_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "crew/NewMemberMainUILogic.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
using PROTO_MEMBER::TMemberProp;

// Turns the people a subclass supplies into rows of a table: either a heading and lines for each
// post, or one sorted run of lines. ReloadMemberData builds mRows, ReloadDatas sizes the table by
// it and ShowRow draws from it. mLimits holds, for each filter, the values that are left out, so
// an empty list lets everybody through. OnToggle changes it, then refreshes filters and table.
constexpr int kAll = -1, kTrainees = 11, kPerLine = 6;

void NewMemberNotServedUIBase::OnClose() { Owner<NewMemberMainUILogic>().BackUI(); }
void NewMemberNotServedUIBase::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  ShowFilters();
}

void NewMemberNotServedUIBase::ReloadDatas() {
  ReloadMemberData();
  mTable.Fill(mRows.size());
  mEmpty.SetActive(mRows.empty());
}

void NewMemberNotServedUIBase::ReloadMemberData() {
  mRows.clear();
  List<Ref<TMemberProp>> together;
  for (int post = 0; post <= kTrainees; ++post) {
    if (post == int(Members::kCommander) || mLimits[MemberType].Contains(post)) continue;
    // Somebody without a row in StdMemberProp is dropped too, as his stars can't be known.
    const auto members = Where(GetMemberData(post), [this](const auto& member) {
      const auto row = GetMetaData<StdMemberProp>(int(member->std_id));
      return row && !mLimits[Star].Contains(row->memberstar);
    });
    if (!HasHeadings()) {
      together.insert(together.end(), members.begin(), members.end());
    } else if (!members.empty()) {
      mRows.push_back(
          {post == kTrainees ? Localise("Id_ExpMemberDesc") : GameUtil::GetChoseMemberTitleName(post, GetWarshipType()),
           {}});
      AddLines(members);
    }
  }
  // With headings this list is empty, and nothing is added here.
  MemberHelp::SortMemberAsc(together);
  AddLines(together);
}
void NewMemberNotServedUIBase::AddLines(const List<Ref<TMemberProp>>& members) {
  for (std::size_t i = 0; i < members.size(); ++i) {
    // 8 people make a row of 6 and one of 2. As i starts from 0 in each call, nobody lands in a
    // heading's row or in the last line of another post.
    if (i % kPerLine == 0) mRows.push_back({});
    mRows.back().members.push_back(members[i]);
  }
}
List<Ref<TMemberProp>> NewMemberNotServedUIBase::Listed() const {
  List<Ref<TMemberProp>> members;
  for (const NotServedData& row : mRows) members.insert(members.end(), row.members.begin(), row.members.end());
  return members;
}
void NewMemberNotServedUIBase::ShowRow(NotServedItem& item, int row) {
  const NotServedData& data = mRows[row];
  item.mHead.Set(&Label::text, data.head);
  // A heading has 0 members and a line has an empty head, so the same item can show either kind of
  // row.
  if (item.mCards)
    item.mCards.Fill(data.members.size(), [&](MemberCard& card, int i) {
      card.MyReloadDatas(data.members[i], true);
      card.SetHighLight(IsHighLight(data.members[i]->obj_id));
    });
}
void NewMemberNotServedUIBase::RefreshHighLights() {
  // Who is listed hasn't changed, so the rows are drawn again without building mRows anew.
  for (int row = 0; row < int(mRows.size()); ++row) mTable.RefreshRow(row);
}

// Filters

static List<int> ValuesOf(int type) {   // stars, then posts, else types of ships
  switch (type) {
    case 0: return {5, 4, 3, 2, 1};
    case 1: return {kAll, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, kTrainees};
    default: return {kAll, 0, 1, 2, 3, 4, 5};
  }
}
void NewMemberNotServedUIBase::ShowFilters() {
  static constexpr const char* kNames[] = {"ID_MemberStarSelected", "ID_MemberSelected", "ID_Room_ShipSelectTitle"};
  // Types count from 0, so an mFilterCount of 2 gives stars and posts without types of ships.
  mTree.Fill(std::size_t(mFilterCount), [&](TreeItem& item, int type) {
    item.mParentLabel->text = Localise(kNames[type]);
    List<int> values = ValuesOf(type);
    if (type == Star) std::erase_if(values, [this](int stars) { return stars < FewestStars(); });
    item.mChildren.Fill(values.size(), [&](ChildItem& child, int i) { ShowFilter(child, type, values[i]); });
  });
}
void NewMemberNotServedUIBase::ShowFilter(ChildItem& item, int type, int value) {
  item.mType = type;
  item.mLimitValue = value;
  // Marked means let through: with limits {3, 7} post 3 is unmarked and post 4 marked, while "all"
  // stays unmarked until the list is empty.
  const bool isChosen = value == kAll ? mLimits[type].empty() : !mLimits[type].Contains(value);
  item.mMark.SetActive(isChosen);
  item.mStarSprite.SetActive(type == Star);
  item.mStarSprite->spriteName = GameUtil::StarsName(value);
  // kAll must be asked before the ship type, or -1 would be taken for a type and looked up as 0.
  const std::string name = type == Star         ? ""
                           : value == kAll      ? Localise("ID_ALL")
                           : type == Warship    ? PlayerShipHelper::GetShipTypeName(value + 1)
                           : value == kTrainees ? Localise("Id_ExpMemberDesc")
                                                : GameUtil::GetChoseMemberTitleName(value, GetWarshipType());
  item.mLabel->text = Format("{0}{1}[-]", isChosen ? "[FFFFFF]" : "[809BAA]", name);
}

// "All" takes in everybody, or nobody if everybody was there.
void NewMemberNotServedUIBase::OnToggle(int type, int value) {
  List<int>& limits = mLimits[type];
  if (value == kAll) {
    // The exchange empties the list and returns the old one. Limits {3, 7} are thus cleared; if
    // there were none, posts 0 to 9 and 11 go in and nobody of them is left.
    if (std::exchange(limits, {}).empty())
      for (const int one : ValuesOf(type))
        if (one != kAll) limits.push_back(one);
  } else if (limits.Contains(value)) {
    std::erase(limits, value);
  } else {
    limits.push_back(value);
  }
  ShowFilters();
  ReloadDatas();
  mTable.MoveToFirst();
}
