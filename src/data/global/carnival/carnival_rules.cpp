// Reads the carnival's tables.
#include "data/global/carnival/carnival_rules.h"

#include "core/lookups/items.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGlobalReward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationTurntable.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLevelPackage.h"
#include "tables/StdWarship.h"
constexpr int kRepeating = 1;   // AwardType: comes back past the top level
using PROTO_CARNIVAL_PARTY::TInvitation;

// Nothing is sorted here. GetInvationAwardsNearlyShipShow and GetCarnialNerlyReward stop at the
// first award above a level, so they rely on the rows coming in ascending order of level.
List<Row<StdInvitationAward>> GlobalDatas::GetStdInvitationAwards(int group) {
  return RowsWhere(&StdInvitationAward::awardGroup, group);
}
List<Row<StdInvitationGlobalReward>> GlobalDatas::GetStdGlobalInvitationAwards(int group) {
  return SortedBy(&StdInvitationGlobalReward::buyPlayerNum,
                  RowsWhere(&StdInvitationGlobalReward::GlobalRewardGroupID, group));
}
Row<StdInvitationGroup> GlobalDatas::GetStdInvitationGroup(int id) { return GetMetaData<StdInvitationGroup>(id); }

List<Row<StdInvitation>> GlobalDatas::GetCarnivalInvitations(int group) {
  return SortedBy(&StdInvitation::sort, RowsWhere<StdInvitation>([=](const StdInvitation& row) {
    return row.invitationGroupID == group && row.show > 0;
  }));
}
List<Row<StdInvitation>> GlobalDatas::GetCarnivalInvitationsByLimitPreview(std::uint32_t groupId) {
  // The table says what is shown, the player's data what he has; the order by sort is kept from
  // GetCarnivalInvitations.
  return Where(GetCarnivalInvitations(groupId), [=](const Row<StdInvitation>& row) {
    return bool(Datas<Carnival>().GetCarnivalInviationById(groupId, row->ID));
  });
}
List<Row<StdInvitationTurntable>> GlobalDatas::GetCarnivalInviationTurntables(int group) {
  return SortedBy(&StdInvitationTurntable::sort, RowsWhere(&StdInvitationTurntable::invitationGroup, group));
}
List<Row<StdLevelPackage>> GlobalDatas::GetCarnivalLevelPackages(int group) {
  return SortedBy(&StdLevelPackage::ID, RowsWhere(&StdLevelPackage::invitationGroup, group));
}

// Counts every row of the group, repeating ones too, while AwardAt leaves those out of its own
// top. A group without awards gives 0.
int GlobalDatas::GetCarnivalInvitationMaxLevelByAwardGroup(int group) {
  int top = 0;
  for (const auto& award : GetStdInvitationAwards(group)) top = std::max(top, award->level);
  return top;
}
int GlobalDatas::GetCarnivalInvitationMaxLevel(int group) {
  int top = 0;
  // Hidden invitations don't raise the top, because the list holds only those with show above 0.
  for (const auto& invitation : GetCarnivalInvitations(group))
    top = std::max(top, GetCarnivalInvitationMaxLevelByAwardGroup(invitation->awardGroup));
  return top;
}

static List<Row<StdInvitationAward>> AwardsOf(int invitation) {
  const auto row = GetMetaData<StdInvitation>(invitation);
  return row ? GetStdInvitationAwards(row->awardGroup) : List<Row<StdInvitationAward>>();
}
List<Row<StdInvitationAward>> GlobalDatas::GetExteraRewardByInivationId(int invitation) {
  return Where(AwardsOf(invitation), [](auto& award) { return award->AwardType == kRepeating; });
}
bool GlobalDatas::IsShowInvationExteraTitle(std::uint32_t id) {
  // Sorted by ID so that the same invitation gets the title whatever the order of the table. The
  // search spans all groups, and the first one with repeating awards settles the answer for every
  // id.
  for (const auto& invitation : SortedBy(&StdInvitation::ID, EveryRow<StdInvitation>()))
    if (!GetExteraRewardByInivationId(invitation->ID).empty()) return invitation->ID == int(id);
  return false;
}

namespace {
// Adds an award's items to a list in which each item stands once.
struct ItemAdder {
  List<CarnivalBigSignData> items;
  int sign;
  bool addsFirst, addsOthers;   // amounts of items that are there already

  // The main item and the two others follow separate flags, since some lists add up only the main
  // one. A 0 in item1 or item2 means that the place is empty.
  void Add(const StdInvitationAward& award, int times) {
    Add(award.level, award.item, award.itemNum * times, addsFirst);
    if (award.item1) Add(award.level, award.item1, award.itemNum1 * times, addsOthers);
    if (award.item2) Add(award.level, award.item2, award.itemNum2 * times, addsOthers);
  }
  // The first award to bring an item makes its entry; later ones only extend it. If level 5 gives
  // 100 of an item and level 10 gives 50, one entry has levels 5 and 10 and an amount of 150, or
  // 100 if addsUp is false.
  void Add(int level, int item, int count, bool addsUp) {
    const auto same = std::find_if(items.begin(), items.end(), [=](auto& other) { return other.itemid == item; });
    if (same == items.end()) return items.push_back({{level}, item, count, sign});
    if (addsUp) same->itemNum += count;
    if (!same->level.Contains(level)) same->level.push_back(level);
  }
  List<CarnivalBigSignData> BestFirst() {   // of equals, ships
    // Pairs compare by quality first and only then by whether it is a ship. An item without a row
    // in the table ranks as quality 0 and ends among the last.
    const auto worth = [](const CarnivalBigSignData& item) {
      const auto row = GetMetaData<StdItem_Stuff>(item.itemid);
      return row ? std::pair(row->item_quality, row->item_type == EItemType_Warship) : std::pair(0, false);
    };
    Sort(items, [&](auto& a, auto& b) { return worth(a) > worth(b); });
    return items;
  }
};
}   // namespace

// An ordinary award must match the level exactly and is returned at once. So whenever the loop
// runs to its end, top is the highest ordinary level. With ordinary levels 1 to 50, 53 gives the
// repeating row; a level without a row below 50 gives none.
Row<StdInvitationAward> GlobalDatas::AwardAt(int invitation, int level) {
  int top = 0;
  Row<StdInvitationAward> repeated;
  for (const auto& award : AwardsOf(invitation)) {
    if (award->AwardType == kRepeating)
      repeated = award;
    else if (top = std::max(top, award->level); award->level == level)
      return award;
  }
  return level > top ? repeated : Row<StdInvitationAward>();
}
List<CarnivalBigSignData> GlobalDatas::ItemsOf(const List<Row<StdInvitationAward>>& awards) {
  ItemAdder adder{{}, 0, true, true};
  for (const auto& award : awards) adder.Add(*award, 1);
  return adder.BestFirst();
}

// How often an award comes between two levels.
static int TimesOf(const StdInvitationAward& award, int minLevel, int maxLevel, int top) {
  // The lower end is left out and the upper one counts: from 10 to 20, an award at 10 comes 0
  // times and one at 20 once. Ranges that follow each other thus never count an award twice.
  if (award.AwardType != kRepeating) return minLevel < award.level && award.level <= maxLevel && minLevel < top;
  const bool isReached = (minLevel < award.level && award.level <= maxLevel) || minLevel >= top;
  // Steps are counted from the top, or from minLevel if that is already past it. With a top of 50
  // and a SpaceLevel of 5, going from 40 to 63 gives (63 - 50) / 5 = 2, provided the award's own
  // level lies in that range. A SpaceLevel of 0 gives 0 instead of a division by zero.
  return isReached && top < maxLevel && award.SpaceLevel ? (maxLevel - std::max(minLevel, top)) / award.SpaceLevel : 0;
}
List<CarnivalBigSignData> GlobalDatas::GetStdInvitationAwardsAndBigSingLevel(int group, int sign, int minLevel,
                                                                             int maxLevel, bool showAll) {
  const int top = GetCarnivalInvitationMaxLevelByAwardGroup(group);
  // With any sign but 0, an item that comes again keeps its first amount and only gains a level.
  ItemAdder adder{{}, sign, sign == 0, sign == 0};
  for (const auto& award : GetStdInvitationAwards(group))
    if (showAll || award->ShowHighSign == sign)
      if (const int times = TimesOf(*award, minLevel, maxLevel, top)) adder.Add(*award, times);
  return adder.BestFirst();
}
List<CarnivalBigSignData> GlobalDatas::GetStdInvitationAwardsAndBigSing(int group, int sign, bool showAll) {
  // Here showAll also adds up the main items, while item1 and item2 add up only for sign 0.
  // Repeating awards are left out, as there is no range of levels to count them over.
  ItemAdder adder{{}, sign, sign == 0 || showAll, sign == 0};
  for (const auto& award : GetStdInvitationAwards(group))
    if (award->AwardType != kRepeating && (showAll || award->ShowHighSign == sign)) adder.Add(*award, 1);
  return adder.BestFirst();
}

Row<StdInvitationAward> GlobalDatas::GetStdInvationAwardLevel(int invitation, int level) {
  for (const auto& award : AwardsOf(invitation))
    if (award->level == level && !award->res_id.empty()) return award;
  return Row<StdInvitationAward>();
}
int GlobalDatas::GetInvationAwardsNearlyShipShow(int groupId, int invitation, int level, int& showLevel) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  // The player's own level is the least that counts, so passing 0 asks from where he stands.
  const int reached = std::max(level, group ? int(group->Level) : 0);
  int model = 0;
  showLevel = 0;
  for (const auto& award : AwardsOf(invitation)) {
    if (award->res_id.empty()) continue;
    // Set before the test, so the result is the first model above the reached level, or the last
    // one if none is above. With models at 10, 30 and 60, reaching 30 gives 60, and so does
    // reaching 70.
    model = ParseOrZero(award->res_id);
    showLevel = award->level;
    if (award->level > reached) break;
  }
  return model;
}
PassShowcase GlobalDatas::ShowcaseOfPass(int group) {
  PassShowcase picture;
  for (const auto& track : GetCarnivalInvitationsByLimitPreview(std::uint32_t(group))) {
    int level = 0;
    const int ship = GetInvationAwardsNearlyShipShow(group, track->ID, 0, level);
    // A ship ends the search at once, while a picture is only kept, from the first track that has
    // one, because a later track may still have a ship.
    if (FindMetaData<StdWarship>(ship)) return {ship, "", level};
    // The call above has set level to the award that it chose, and the same row is read again here
    // for its res_id as text.
    const auto award = GetStdInvationAwardLevel(track->ID, level);
    if (award && picture.picture.empty()) picture = {0, award->res_id, level};
  }
  return picture;
}
// Walks like GetInvationAwardsNearlyShipShow, but over awards with a showSign and a main item.
// With such awards at 10, 20 and 30, level 20 gives the one at 30, and level 30 gives it too. If
// the walk ends on a row of level 0, there is none.
Row<StdInvitationAward> GlobalDatas::GetCarnialNerlyReward(std::uint32_t, std::uint32_t invitation,
                                                           std::uint32_t level) {
  Row<StdInvitationAward> last;
  for (const auto& award : AwardsOf(invitation)) {
    if (award->showSign <= 0 || award->item <= 0) continue;
    last = award;
    if (award->level > int(level)) break;
  }
  return last && last->level > 0 ? last : Row<StdInvitationAward>();
}
