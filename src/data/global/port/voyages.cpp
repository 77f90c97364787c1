/*
 * Works out how well a team of ships does on an exploration and what it can bring home. TeamOf
 * gathers the ships from the running work or from the player's selection, CalcExploreDegree sums
 * what they add, and FullDegree puts the voyage's base and the centre's science on top. That
 * degree, as a whole number, is what FindsAt compares with the bounds of the award rows. The rest
 * tells how many ships can be lent, which are free, and whether an event's voyage is open.
 */
#include "data/global/port/voyages.h"

#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/voyage_worth.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdNPEffect.h"
#include "tables/StdNPEffectGroup.h"
#include "tables/StdNPExploreAward.h"
#include "tables/StdNPScienceLevel.h"
#include "tables/StdWarship.h"
using namespace NavalPortHelper;

// The sum can be negative, as ShipsWorth subtracts 1 within each ship's share; FullDegree corrects
// for that. A ship without a table row adds nothing.
float MaritimeHelper::CalcExploreDegree(const StdNPExplore& voyage, const List<Ref<AWarship>>& ships) {
  float sum = 0;
  for (const auto& ship : ships)
    if (const auto row = ship->GetStdWarship()) sum += ShipsWorth(voyage, row->type, row->level, int(ship->Rank()));
  return sum;
}

static int ScienceLevel() {
  const auto centre = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(HAI_SHI_ZHONG_XIN);
  return centre ? int(centre->sciencelevel) : 0;
}
// Follows three tables: the centre's science level names a group, the group's chosen column names
// an effect, and the effect holds the value. A row missing at any step gives 0.
static int EffectAt(int science, std::int32_t StdNPEffectGroup::* effect) {   // 0: none
  const auto row = FirstRow<StdNPScienceLevel>([=](const StdNPScienceLevel& level) {
    return level.FunctionID == HAI_SHI_ZHONG_XIN && level.ScienceLevel == science;
  });
  const auto group = row ? FindMetaData<StdNPEffectGroup>(row->GroupID) : Row<StdNPEffectGroup>();
  const auto found = group ? FindMetaData<StdNPEffect>((*group).*effect) : Row<StdNPEffect>();
  return found ? found->Value2 : 0;
}
float MaritimeHelper::FullDegree(const StdNPExplore& voyage, const List<Ref<AWarship>>& ships) {
  // Divides as integers, so a value of 250 adds 2 percent, not 2.5.
  const int science = EffectAt(ScienceLevel(), &StdNPEffectGroup::Effects1) / 100;
  const float least = float(voyage.baseValue), degree = CalcExploreDegree(voyage, ships) + least + float(science);
  // With a base of 20, ships worth 30 and science 2 the degree is 52, cut to 50 if grossValue is
  // 50. Ships worth -5 would give 17, which is raised to the base of 20.
  return degree < least ? least : std::min(degree, float(voyage.grossValue));
}
std::string MaritimeHelper::DegreeText(float degree) {
  // The cast cuts off the rest: 64.59 becomes 645 tenths and is shown as 64.5%.
  const int tenths = int(degree * 10);
  return Format("{0}.{1}%", tenths / 10, tenths % 10);
}

Ref<AWarship> MaritimeHelper::FriendsShip(std::uint32_t ship, std::uint32_t rank) {
  const auto made = AWarship::CreateDefaultWarship(ship, false, int(rank));
  if (made) made->Warship->Rank = rank;
  return made;
}
List<Ref<AWarship>> MaritimeHelper::TeamOf(const StdNPExplore& voyage) {
  const auto work = Datas<PortWorks>().GetOceanCentreExploreWorkData(std::uint32_t(voyage.exploreid));
  const auto& centre = Datas<OceanCentre>();
  List<Ref<AWarship>> team;
  const auto add = [&](std::uint32_t id) {
    // Ids of ships that the player doesn't have are skipped, so the team can be smaller than the
    // list of ids.
    if (const auto ship = Datas<Warships>().GetWarship(int(id))) team.push_back(ship);
  };
  // A work for this voyage takes precedence over the selection, which may already belong to
  // another one. In both cases the friend's ship is added last, as callers are promised.
  if (work) {
    for (const std::uint32_t id : work->ocshipstdid) add(id);
    if (work->ocsupportshipstdid) team.push_back(FriendsShip(work->ocsupportshipstdid, work->ocsupportshipquality));
    return team;
  }
  for (const auto& [slot, id] : centre.mOceanCentreSelectShipDic) add(id);
  if (const auto& lent = centre.mOceanCentreSupportShip) team.push_back(FriendsShip(lent->shipid, lent->shipquality));
  return team;
}

// The first row that fits the degree sets the bounds of the usual finds; fitting rows with other
// bounds are the better ones. At degree 90, a row for 0 to 100 followed by one for 80 to 100 puts
// the first in usual and the second in better. The order of the rows therefore matters, and both
// bounds are inclusive.
MaritimeHelper::Finds MaritimeHelper::FindsAt(int group, int degree) {
  Finds finds;
  std::optional<std::pair<int, int>> first;   // the bounds of the usual ones
  for (const auto& row : RowsWhere(&StdNPExploreAward::groupID, group)) {
    if (degree < row->exploreMin || degree > row->exploreMax) continue;
    const std::pair bounds(row->exploreMin, row->exploreMax);
    if (!first) first = bounds;
    (bounds == *first ? finds.usual : finds.better).push_back({std::uint32_t(row->itemID), std::uint32_t(row->num)});
  }
  return finds;
}
// Takes the whole group, whatever the degree: exploreMin and exploreMax aren't looked at.
List<MaritimeAwardItem> MaritimeHelper::GetMaritimeAccidentAward(int group) {
  List<MaritimeAwardItem> items;
  for (const auto& row : RowsWhere(&StdNPExploreAward::groupID, group))
    items.push_back({std::uint32_t(row->itemID), std::uint32_t(row->num)});
  return items;
}

int MaritimeHelper::GetSupportPosCountWithLevel(int science) { return EffectAt(science, &StdNPEffectGroup::Effects2); }
// Looks for the first higher level with a larger count. If levels 3, 4 and 5 allow 1, 1 and 2
// ships, the answer for 3 is 5. From kHighest on the loop doesn't run, and the result is 0.
int MaritimeHelper::GetNextSupportPosUnLockLevel(int science) {
  constexpr int kHighest = 9;
  const int now = GetSupportPosCountWithLevel(science);
  for (int level = science + 1; level <= kHighest; ++level)
    if (GetSupportPosCountWithLevel(level) > now) return level;
  return 0;
}
bool MaritimeHelper::IsOfAnEvent(const StdNPExplore& voyage) { return voyage.openType == 1; }
// False for a voyage that isn't of an event, so ask IsOfAnEvent first. The first and the last
// second of the event both count as open.
bool MaritimeHelper::GetActivityExploreIsOpen(const StdNPExplore& voyage) {
  const auto event = IsOfAnEvent(voyage) ? Datas<Activities>().GetActivityByActivityTypeAndId(
                                               PROTO_ACTIVITY::ID_OC_Explore, voyage.activityid)
                                         : nullptr;
  return event && std::int64_t(event->StartTime) <= CurServerTime() && CurServerTime() <= std::int64_t(event->StopTime);
}

// Ships without a table row or with rank 0 are left out as well. Locked and lent ships are matched
// by their table id.
List<Ref<AWarship>> MaritimeHelper::FreeShips() {
  const auto& centre = Datas<OceanCentre>();
  return Where(Datas<Warships>().GetWarshipList(), [&](const Ref<AWarship>& ship) {
    const auto row = ship->GetStdWarship();
    return row && row->time_limit == 0 && ship->Rank() > 0 &&
           !centre.mOeanCentreLockShipList.Contains(ship->StdWarshipID()) &&
           !FindBy(centre.mOceanCentreOwnSupportList, &PROTO_NAVALPORT_OCEANCENTRE::TSUPPORT::shipid,
                   ship->StdWarshipID());
  });
}
