// The server tells which battles are open; trials also follow their activity.
#include "social/teams/operations/operations.h"

#include "core/text/durations.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEHotspotTime.h"
#include "tables/StdGlobalTypeAll.h"
using namespace PROTO_GLOBAL_PVE;

// Answers questions about battles by joining table rows with what the server has told. LevelsOf is
// the base for families: it keeps only levels that exist and have the family's type, and both
// FamiliesOf and FamilyOf build on it. WhyLocked and CanGatherFor read the status from
// SocialPveInfoDic of SocialTeam, after IsActivityOpen has had its say on trials.
Row<StdGlobalPVE> OperationOf(std::uint32_t id) { return FindMetaData<StdGlobalPVE>(int(id)); }

static bool IsActivityOpen(const StdGlobalPVE& battle) {
  return battle.PVEType != kTrials ||
         Datas<CycleActivities>().GetRycleActivityCurStatus(std::uint32_t(battle.ActivityID)) == EACStatus_Open;
}
List<Row<StdGlobalTypeAll>> FamiliesOf(int type) {
  auto families = RowsWhere(&StdGlobalTypeAll::PVEType, type);
  // Must come before the sorting, since place takes the first level of each family without asking
  // whether there is one.
  std::erase_if(families, [](auto& family) { return LevelsOf(*family).empty(); });
  const auto place = [](const StdGlobalTypeAll& family) {
    const auto first = OperationOf(std::uint32_t(LevelsOf(family)[0]));
    // Pairs compare their first part first, and false comes before true: an open family with Sort
    // 9 stands before a closed one with Sort 1.
    return std::pair(!IsActivityOpen(*first), first->Sort);
  };
  Sort(families, [&](auto& one, auto& other) { return place(*one) < place(*other); });
  return families;
}
Row<StdGlobalTypeAll> FamilyOf(const StdGlobalPVE& battle) {
  return FirstRow<StdGlobalTypeAll>([&](const StdGlobalTypeAll& family) {
    return family.PVEType == battle.PVEType && LevelsOf(family).Contains(battle.Id);
  });
}
List<int> LevelsOf(const StdGlobalTypeAll& family) {
  List<int> levels;
  for (const int id : {family.Pveld_1, family.Pveld_2, family.Pveld_3}) {
    const auto battle = id > 0 ? OperationOf(std::uint32_t(id)) : Row<StdGlobalPVE>();
    // An id without a row, or with a row of another type, is left out, so a place in this list
    // isn't always the number of the difficulty.
    if (battle && battle->PVEType == family.PVEType) levels.push_back(id);
  }
  return levels;
}
List<OperationLevel> LevelsToChoose(const StdGlobalPVE& battle) {
  const auto family = battle.Difficulty ? FamilyOf(battle) : Row<StdGlobalTypeAll>();
  if (!family) return {};
  List<OperationLevel> levels{{family->difficulty_1, family->Pveld_1},
                              {family->difficulty_2, family->Pveld_2},
                              {family->difficulty_3, family->Pveld_3}};
  // Levels go by their name alone: a named one with battle 0 stays in the list, though LevelsOf
  // would drop it.
  std::erase_if(levels, [](auto& level) { return level.name.empty(); });
  // A single level is no choice, so it gives an empty list, as a battle without Difficulty or
  // family does.
  return levels.size() > 1 ? levels : List<OperationLevel>();
}
List<std::string> NamesOf(const List<OperationLevel>& levels) {
  List<std::string> names;
  for (const OperationLevel& level : levels) names.push_back(level.name);
  return names;
}
int PlaceAmong(const List<OperationLevel>& levels, int battle) {
  const auto level = std::ranges::find(levels, battle, &OperationLevel::battle);
  return level == levels.end() ? -1 : int(level - levels.begin());
}

static std::string WhatComesFirst(const StdGlobalPVE& battle) {
  // A negative id would become a huge one in the cast; max turns it into 0.
  const auto before = OperationOf(std::uint32_t(std::max(battle.PreCopiesId, 0)));
  if (!before) return Localise("ID_This_Pve_is_yet_open");
  if (battle.PVEType == kWaves)
    return Localise("ID_This_Pve_needs_Pre_Pve_Open2", ToText(before->Name), before->OpenLevelNum);
  return Localise("ID_This_Pve_needs_Pre_Pve_Open", ToText(before->Name));
}
std::string WhyLocked(const StdGlobalPVE& battle) {
  const std::string opening = battle.OpenTime;
  // Comes before the server's status, so a trial whose activity isn't open is locked whatever the
  // status says. The row's own opening time is shown if it has one.
  if (!IsActivityOpen(battle)) return opening.empty() ? Localise("ID_This_Pve_is_yet_open") : opening;
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(std::uint32_t(battle.Id));
  if (!known || (*known)->status == PVE_STATUS_CLOSE) return Localise("ID_This_Pve_is_yet_open");
  return (*known)->status == PVE_STATUS_NOT_OPEN ? WhatComesFirst(battle) : "";
}

bool CanGatherFor(const StdGlobalPVE& battle) {
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(std::uint32_t(battle.Id));
  return IsActivityOpen(battle) && known && (*known)->status != PVE_STATUS_NOT_OPEN;
}

std::string HotHoursToday() {
  std::string hours;
  const auto today = SocialPVEHotspotTime();
  for (int i = 1; today; ++i) {
    const int begin = NumberedColumn(today, "HotSpotBeginTime", i), end = NumberedColumn(today, "HotSpotEndTime", i);
    // The first number without both a begin and an end closes the list, so later hours are shown
    // only if there is no gap before them.
    if (begin < 1 || end < 1) break;
    hours +=
        (hours.empty() ? "" : " ") + GameUtil::FormatDayTimerString(begin) + "-" + GameUtil::FormatDayTimerString(end);
  }
  return hours;
}
