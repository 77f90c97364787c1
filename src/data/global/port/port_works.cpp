// Finds works by their building, what they make, and how far they are.
#include "data/global/port/port_works.h"

#include <cmath>

#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "tables/StdNPMoneyBuilding.h"
#include "tables/StdNPMoneyCapital.h"
#include "tables/StdNPMoneyGold.h"
using namespace PROTO_NAVALPORTBUILDING;
using namespace NavalPortHelper;

enum { LevelUp = 1, ScienceUp };   // worktype; all others above 0 make something
bool GlobalDatas::IsUpgrade(const NPWorkData& work) { return work.worktype == LevelUp || work.worktype == ScienceUp; }
// A worktype of 0 is neither kind, so such a work appears in none of the three queues below.
bool GlobalDatas::IsProduction(const NPWorkData& work) { return work.worktype != 0 && !IsUpgrade(work); }
static bool IsOver(const NPWorkData& work) { return work.status == WorkStatus_finish; }

// Results come in the order of the dictionary, which callers that take the first one depend on.
static List<Ref<NPWorkData>> WorksWhere(const PortWorks& works, auto fits) {
  List<Ref<NPWorkData>> found;
  for (const auto& [id, work] : works.NavalWrokDic)
    if (fits(*work)) found.push_back(work);
  return found;
}
static Ref<NPWorkData> FirstWork(const PortWorks& works, auto fits) {
  for (const auto& [id, work] : works.NavalWrokDic)
    if (fits(*work)) return work;
  return nullptr;
}

Ref<NPWorkData> PortWorks::GetNavalWorkInfoByWorkId(const std::string& id) const { return ValueAt(NavalWrokDic, id); }
// The type is compared as a signed number so that -1 can stand for every type.
List<Ref<NPWorkData>> PortWorks::GetNavalWorkList(std::uint32_t building, int type) const {
  return WorksWhere(*this, [=](const NPWorkData& work) {
    return work.buildingid == building && (type == -1 || int(work.worktype) == type);
  });
}
List<Ref<NPWorkData>> PortWorks::GetNavalPortWorkListWithType(int type) const {
  return WorksWhere(*this, [=](const NPWorkData& work) { return int(work.worktype) == type; });
}

// Like the science check below, this holds as long as the record is in the dictionary, even if its
// status is already finished.
bool PortWorks::GetIsPlayerBuildLevelUp(int building) const { return !GetNavalWorkList(building, LevelUp).empty(); }
bool PortWorks::GetIsPlayerBuildScienceUp(int building) const { return !GetNavalWorkList(building, ScienceUp).empty(); }
bool PortWorks::GetIsPlayerBuildProducing(int building) const {
  return bool(FirstWork(*this, [=](const NPWorkData& work) {
    return int(work.buildingid) == building && IsProduction(work) && work.status == WorkStatus_running;
  }));
}
// Three sources in order: a locked building has nothing to take; the three earning buildings are
// judged by what they have earned, not by works; the rest by their productions.
bool PortWorks::GetIsPlayerBuildHarvest(int building) const {
  if (!Datas<PortBuildings>().IsBuildingUnlock(building)) return false;
  if (building == SHANG_HUI || building == HUA_GONG_CHANG || building == WU_ZI_ZHONG_XIN)
    return Datas<MoneyBuildings>().CanCollect(building);
  const auto first =
      FirstWork(*this, [=](const NPWorkData& work) { return int(work.buildingid) == building && IsProduction(work); });
  // The first production must be finished and no other of that building may still run. With one
  // finished and a second one running, the answer is false until the second stops running.
  return first && IsOver(*first) && !GetIsPlayerBuildProducing(building);
}

// Finished upgrades are in none of the queues: this one drops them, and the finish queue below
// takes productions alone.
List<Ref<NPWorkData>> PortWorks::GetNavalPortBuildLevelAndScienceUpQueue() const {
  return WorksWhere(*this, [](const NPWorkData& work) { return IsUpgrade(work) && !IsOver(work); });
}
List<Ref<NPWorkData>> PortWorks::GetNavalPortBuildProducingQueue() const {
  return WorksWhere(*this, [](const NPWorkData& work) { return IsProduction(work) && !IsOver(work); });
}
List<Ref<NPWorkData>> PortWorks::GetNavalPortBuildFinishQueue() const {
  return WorksWhere(*this, [](const NPWorkData& work) { return IsProduction(work) && IsOver(work); });
}

Ref<NPWorkData> PortWorks::GetArsenalProductWork(std::uint32_t product) const {
  return GetNavalPortProductWork(BING_GONG_CHANG, product, WorkType_06);
}
Ref<NPWorkData> PortWorks::GetShipyardProductWork(std::uint32_t product) const {
  return GetNavalPortProductWork(CHUAN_WU, product, WorkType_07);
}
Ref<NPWorkData> PortWorks::GetOceanCentreExploreWorkData(std::uint32_t exploration) const {
  return FirstWork(*this, [=](const NPWorkData& work) {   // of whatever type
    return work.buildingid == HAI_SHI_ZHONG_XIN && work.produceid == exploration;
  });
}
// Narrows to the building and type first, because produceid is compared by itself and an equal
// number under another type would match as well.
Ref<NPWorkData> PortWorks::GetNavalPortProductWork(int building, std::uint32_t product, std::uint32_t type) const {
  return FindBy(GetNavalWorkList(building, int(type)), &NPWorkData::produceid, product);
}

// The share is in ten-thousandths of the total: a total of 5000 with a share of 1000 gives 500.
// The product is formed in float, so large totals can't overflow an integer. The member pointers
// let one function read three tables whose columns have different names.
template <class Levels>
static float ShareOfLevel(int level, int Levels::* total, int Levels::* share) {
  const auto row = FirstRow(&Levels::Level, level);
  return row ? float((*row).*total) * float((*row).*share) / 10'000 : 0;
}
// A building without a record is looked up at level 0; if the table has no such row the result is
// 0. Whatever isn't one of the two named cases is read from StdNPMoneyBuilding.
static float LeastToCollect(int building) {   // 0: it isn't known
  const auto own = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(building);
  const int level = own ? int(own->buildinglevel) : 0;
  switch (building) {
    case SHANG_HUI: return ShareOfLevel(level, &StdNPMoneyGold::CProTotal, &StdNPMoneyGold::CProCollect);
    case HUA_GONG_CHANG: return ShareOfLevel(level, &StdNPMoneyCapital::DProTotal, &StdNPMoneyCapital::DProCollect);
    default: return ShareOfLevel(level, &StdNPMoneyBuilding::BProTotal, &StdNPMoneyBuilding::BProCollect);
  }
}
bool MoneyBuildings::CanCollect(int building) const {
  const float least = LeastToCollect(building);
  // A least of 0 means that no threshold was found; without the first test, 0 earned would pass as
  // enough. Earnings are whole numbers, so the threshold is rounded up: 499.2 asks for 500.
  return least > 0 && ValueAt(EarnedDic, building).mCurCollectCount >= std::ceil(least);
}
bool MoneyBuildings::IsFull(int building) const {
  const Earned earned = ValueAt(EarnedDic, building);
  // A building that the server hasn't told about has a limit of 0 and a count of 0, which would
  // look full without the first test.
  return earned.mCollectLimit > 0 && earned.mCurCollectCount >= earned.mCollectLimit;
}

using namespace PROTO_NAVALPORT_OCEANCENTRE;
Ref<TSUPPORT> OceanCentre::GetOceanCentreOwnSupportByIndex(std::uint32_t index) const {
  return FindBy(mOceanCentreOwnSupportList, &TSUPPORT::index, index);
}
Ref<TAREACOUNT> OceanCentre::GetOceanCentreAreaLastCountData(std::uint32_t area) const {
  return FindBy(mOceanCentreAreaLastCount, &TAREACOUNT::areaid, area);
}
// An area without a record counts as having none left. Use GetOceanCentreAreaLastCountData to tell
// that from a record that says 0.
std::uint32_t OceanCentre::GetOceanCentreAreaLastCount(std::uint32_t area) const {
  const auto left = GetOceanCentreAreaLastCountData(area);
  return left ? left->count : 0;
}

// Goes by whether records of buildings have arrived, so it is false as long as that dictionary is
// empty.
bool IsHomePortDue() { return Datas<PortBuildings>().NavalBuildDataDic.Count() > 0; }
// Earnings count as news when they reach their limit, not already when CanCollect holds. Finished
// upgrades don't count, as the finish queue leaves them out.
bool HasPortNews() {
  const auto& earnings = Datas<MoneyBuildings>();
  return !Datas<PortWorks>().GetNavalPortBuildFinishQueue().empty() || earnings.IsFull(NavalPortHelper::SHANG_HUI) ||
         earnings.IsFull(NavalPortHelper::WU_ZI_ZHONG_XIN);
}
