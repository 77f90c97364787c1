// Joins the titles that the player owns with those that everyone sees.
#include "data/global/player/role_titles.h"

#include "core/lookups/global_variables.h"
#include "data/gains/AProperty.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "tables/StdPropShow.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdRoleTitleType.h"
using namespace PROTO_ROLETITLE;

void RoleTitles::DelRoleTitle(const std::string& id) {
  // Fetched before the removal, since afterwards the id no longer leads to the kind that the next
  // check needs.
  const auto title = GetRoleTitleData(id);
  RemoveBy(mRoleTitleInfos, &RoleTitleInfo::titleid, id);
  // The same kind can be owned more than once. With two titles of kind 12, deleting one leaves 12
  // worn; only when the last is gone is the worn title reset to 0.
  if (title && !HaveGetRoleTitle(title->titlestdid) && mQuipedTitleID == title->titlestdid) mQuipedTitleID = 0;
}
void RoleTitles::UpdateRoleTitle(const Ref<RoleTitleInfo>& title) {
  ReplaceBy(mRoleTitleInfos, title, &RoleTitleInfo::titleid);
}
// Looks only at what he owns. RoleTitleAllInfos calls this, so searching the joined list here
// would never end.
bool RoleTitles::HaveGetRoleTitle(std::uint32_t kind) const {
  return bool(FindBy(mRoleTitleInfos, &RoleTitleInfo::titlestdid, kind));
}
std::uint32_t RoleTitles::LookOf(std::uint32_t kind) const {
  const auto title = GetRoleTitleData(kind);
  // A title may show another one's look: kind 7 with a titleshowstdid of 9 gives 9. If none is
  // set, or the rules lack row 9, it stays 7.
  return title && title->titleshowstdid && FindMetaData<StdRoleTitle>(int(title->titleshowstdid))
             ? title->titleshowstdid
             : kind;
}
Ref<TitleCondion> RoleTitles::GetRoleTitleCondition(int kind) const {
  return FindBy(RoleTitleCondition, &TitleCondion::titlestdid, kind);
}
// By kind the joined list is searched, so a feature title that he doesn't own is found too.
// Whoever needs to know about owning asks HaveGetRoleTitle.
Ref<RoleTitleInfo> RoleTitles::GetRoleTitleData(std::uint32_t kind) const {
  return FindBy(RoleTitleAllInfos(), &RoleTitleInfo::titlestdid, kind);
}
// By id only owned titles are found: those made by NotOwned are given no id.
Ref<RoleTitleInfo> RoleTitles::GetRoleTitleData(const std::string& id) const {
  return FindBy(mRoleTitleInfos, &RoleTitleInfo::titleid, id);
}

// Dresses a row of the rules as a title, so that lists can show it beside the owned ones. The
// awards carry their types and no more.
static Ref<RoleTitleInfo> NotOwned(const StdRoleTitle& row) {
  const auto award = [](int type) { return Ref<TitleAward>(TitleAward{.type = std::uint32_t(type)}); };
  return RoleTitleInfo{.titlestdid = std::uint32_t(row.id),
                       .duetime = std::uint32_t(row.time),
                       .awardcount = {award(row.profit_type1), award(row.profit_type2)}};
}
List<Ref<RoleTitleInfo>> RoleTitles::RoleTitleAllInfos() const {
  // Owned titles come first, then the feature titles that he lacks. The check on the kind keeps a
  // feature title that he owns from appearing twice.
  List<Ref<RoleTitleInfo>> titles = mRoleTitleInfos;
  for (const auto& row : GetFeatureRoleTitle())
    if (!HaveGetRoleTitle(row->id)) titles.push_back(NotOwned(*row));
  return titles;
}
List<Ref<RoleTitleInfo>> RoleTitles::GetRleiTitleSortList(int type) const {
  List<Ref<RoleTitleInfo>> titles = Where(RoleTitleAllInfos(), [=](const Ref<RoleTitleInfo>& title) {
    const auto row = GetMetaData<StdRoleTitle>(title->titlestdid);
    // Type 0 stands for all types. Titles that the rules don't know are dropped either way.
    return row && (type == 0 || row->type == type);
  });
  // Brings the worn title to the front and, being stable, leaves the others in their order.
  std::stable_partition(titles.begin(), titles.end(),
                        [this](const Ref<RoleTitleInfo>& title) { return title->titlestdid == mQuipedTitleID; });
  return titles;
}

List<Row<StdRoleTitle>> RoleTitles::GetCanChangeTitles(std::uint32_t kind) const {
  constexpr std::size_t kPlaces = 5;
  List<Row<StdRoleTitle>> titles;
  const auto title = GetMetaData<StdRoleTitle>(kind);
  if (title) titles.push_back(title);
  // Only a changeable title that he owns himself offers others to change into; otherwise the list
  // holds that title alone, before it is filled up.
  if (title && title->customidChange == 1 && HaveGetRoleTitle(kind))
    for (const Ref<RoleTitleInfo>& own : mRoleTitleInfos) {
      const auto row = GetMetaData<StdRoleTitle>(own->titlestdid);
      // The title itself already has the first place. Of the others only owned ones with a duetime
      // of 0 qualify, so one that runs out isn't offered.
      if (row && row != title && row->customidNoChanged == 1 && own->duetime == 0) titles.push_back(row);
    }
  // Filled up with empty rows to five places, so callers must check each row before using it. More
  // than five are not cut; an unknown kind gives five empty ones.
  if (titles.size() < kPlaces) titles.resize(kPlaces);
  return titles;
}

List<Row<StdRoleTitle>> GlobalDatas::GetFeatureRoleTitle() {
  constexpr int kFeature = 4;
  return RowsWhere(&StdRoleTitle::type, kFeature);
}
List<Row<StdRoleTitleType>> GlobalDatas::mRoleTitleSortDatas() { return RowsInARow<StdRoleTitleType>(); }

// Properties without a row for their display count as 0 and so come before those with a positive
// order.
static int OrderOf(const PropDetail& property) { return property.mPropShow ? property.mPropShow->Order : 0; }
Ref<AProperty> GlobalDatas::GetRoleTitlePropData(int kind) {
  const auto title = GetMetaData<StdRoleTitle>(kind);
  if (!title) return nullptr;
  const auto properties = New<AProperty>(title);
  List<std::pair<int, Ref<PropDetail>>> sorted;
  for (const auto& entry : properties->MProperDic) sorted.push_back(entry);
  Sort(sorted, [](auto& a, auto& b) { return OrderOf(*a.second) < OrderOf(*b.second); });
  // The pairs are held in `sorted`, so the dictionary can be emptied and filled again: the keys
  // stay the same, only the order of adding changes.
  properties->MProperDic.Clear();
  for (const auto& [place, property] : sorted) properties->MProperDic.Add(place, property);
  return properties;
}

bool HasTitleToWear() {
  const auto& titles = Datas<RoleTitles>();
  // There is news only while he owns a title and wears none; putting one on ends it.
  return !titles.mRoleTitleInfos.empty() && titles.mQuipedTitleID == 0;
}
bool HasFrameToWear() {
  const Player& player = Datas<Player>();
  // The role must be known before its frame is read. News needs a frame that he owns, none worn,
  // and the rank from which the rules allow frames.
  return player.PlayerInfo && player.PlayerInfo->RoleFrameStdID == 0 && Datas<HeadIcons>().FrameUnitDic.Count() > 0 &&
         player.MilitaryRank() >= GameUtil::GetStdGlobalVariablesInt(Variable::ProfileFrameRank);
}
bool HasRoleTitleNews() { return HasTitleToWear() || HasFrameToWear(); }
