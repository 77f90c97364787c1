// Both kinds of port in the records of the player's own.
#include "data/global/port/port_view.h"

#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTROLE.h"
using namespace PROTO_NAVALPORTBUILDING;

// Leaves isOwn at its default of true. That flag makes MarksOf ask PortWorks, and makes Upgrades
// and Productions leave out finished works.
PortView OwnPort() {
  PortView view{.roleId = Datas<Player>().RoleId(),
                .buildings = Datas<PortBuildings>().NavalBuildDataDic,
                .buffs = Datas<PortBuildings>().GetInTimeNavalPortBufferList()};
  for (const auto& [id, work] : Datas<PortWorks>().NavalWrokDic) view.works.push_back(work);
  return view;
}

// Builds fresh records from the message, so the player's own PortWorks and PortBuildings stay
// untouched. With isOwn false, the methods below judge this port by the view's own lists alone.
PortView PortOf(const PROTO_NAVALPORTROLE::TSM_NP_NAVALPORT_INFO& told) {
  PortView view{.isOwn = false, .roleId = ToText(told.roleid)};
  for (const auto& one : told.buildings)
    view.buildings[one->buildingid] = NPBuildingData{.buildingid = one->buildingid,
                                                     .unlockstatus = one->unlockstatus,
                                                     .buildinglevel = one->buildinglevel,
                                                     .sciencelevel = one->sciencelevel,
                                                     .work = one->work,
                                                     .duetime = one->duetime,
                                                     .content1 = one->content1,
                                                     .content2 = one->content2,
                                                     .skin = one->skinid};
  for (const auto& one : told.works)
    view.works.push_back(NPWorkData{.workid = one->workid,
                                    .buildingid = one->buildingid,
                                    .worktype = one->worktype,
                                    .workqueue = one->workqueue,
                                    .status = one->status,
                                    .produceid = one->produceid,
                                    .producenum = one->producenum,
                                    .starttime = one->starttime,
                                    .duetime = one->duetime,
                                    .acctime = one->acctime,
                                    .canacctime = one->canacctime});
  // A buff that ends exactly now is already left out. The check runs once, while the view is
  // built, so a view that is kept for long can still hold buffs that have ended since.
  for (const auto& one : told.buffs)
    if (one->duetime > CurServerTime()) view.buffs.push_back(NPRewardBuffData{one->buffid, one->duetime});
  return view;
}

Ref<NPBuildingData> PortView::BuildingOf(int id) const { return ValueAt(buildings, std::uint32_t(id)); }

// A building that the view doesn't hold keeps the defaults of Marks: level 1 and skin 0.
PortView::Marks PortView::MarksOf(int id) const {
  Marks marks;
  if (const auto building = BuildingOf(id)) {
    marks.level = building->buildinglevel;
    marks.skin = building->skin;
  }
  const auto isOf = [id](const Ref<Work>& work) { return int(work->buildingid) == id; };
  // Status isn't asked here: an upgrade that is finished but still listed sets its mark too.
  marks.isLevelUp = AnyOf(works, [&](auto& work) { return isOf(work) && work->worktype == WorkType_01; });
  marks.isScienceUp = AnyOf(works, [&](auto& work) { return isOf(work) && work->worktype == WorkType_02; });
  // For the own port PortWorks decides, since its harvest check also covers locked buildings and
  // those that earn by themselves, which the list of works can't tell.
  if (isOwn) {
    marks.isProducing = Datas<PortWorks>().GetIsPlayerBuildProducing(id);
    marks.isHarvest = Datas<PortWorks>().GetIsPlayerBuildHarvest(id);
    return marks;
  }
  // In a visited port the first production of the building decides both marks, so they are never
  // set together.
  const auto made = Where(works, [&](auto& work) { return isOf(work) && IsProduction(*work); });
  marks.isProducing = !made.empty() && made[0]->status == WorkStatus_running;
  marks.isHarvest = !made.empty() && made[0]->status == WorkStatus_finish;
  return marks;
}

// A finished work, for example, is dropped from the own port's lists but stays in those of a
// visited one.
bool PortView::IsListed(const Work& work) const { return !isOwn || work.status != WorkStatus_finish; }
List<Ref<NPWorkData>> PortView::Upgrades() const {
  return Where(works, [this](auto& work) { return IsUpgrade(*work) && IsListed(*work); });
}
List<Ref<NPWorkData>> PortView::Productions() const {
  return Where(works, [this](auto& work) { return IsProduction(*work) && IsListed(*work); });
}

WorkClock::WorkClock(const NPWorkData& work) : start(work.starttime), due(work.duetime) {}
std::int64_t WorkClock::Left() const { return std::max<std::int64_t>(due - CurServerTime(), 0); }
float WorkClock::Done(std::int64_t saved) const {
  // From 100 to 200, at 150, whole is 100 and left is 50, which gives 0.5; with 25 saved, left is
  // 25 and the result 0.75. The test of whole comes before the division and keeps it from dividing
  // by 0. Before the start left exceeds whole, and the min holds the result at 0.
  const std::int64_t whole = due - start, left = Left() - saved;
  return whole <= 0 || left <= 0 ? 1 : 1 - std::min(float(left) / float(whole), 1.f);
}
