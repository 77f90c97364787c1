// Asks for each finished work once.
#include "port/factories/FactoryScreen.h"

#include "core/lookups/global_variables.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"

// Hands over the finished works of one building when its screen is shown, and again when works
// change. ShowUI empties the list of claimed ids before it checks, so a work still finished at the
// next visit is asked for again.
FactoryScreen::FactoryScreen(int buildingId, const char* title, const char* productionScreen)
    : BuildingScreen(buildingId, title), mProductionScreen(productionScreen) {}

void FactoryScreen::ShowUI(const Any& Param) {
  BuildingScreen::ShowUI(Param);
  mClaimed.clear();
  OnCheckUpItemFinish();
}
void FactoryScreen::OnCheckUpItemFinish() {
  const Factory& factory = FactoryOf(mBuildingId);
  for (const auto& work : Datas<PortWorks>().GetNavalWorkList(std::uint32_t(mBuildingId), factory.workType)) {
    const std::string id = ToText(work->workid);
    if (work->status != PROTO_NAVALPORTBUILDING::WorkStatus_finish || mClaimed.Contains(id)) continue;
    // Noted before the claim goes out, so a check set off by the claim itself would skip this
    // work.
    mClaimed.push_back(id);
    factory.claim(id, work->produceid);
  }
}
bool FactoryScreen::IsOffered(std::uint32_t levelRow) const {
  // Fallback level when the variable has no value: no building below 1000 passes.
  constexpr int kNever = 1000;
  return int(Datas<PortBuildings>().GetNavalBuildingLevel(std::uint32_t(mBuildingId))) >=
         GameUtil::GetStdGlobalVariablesInt(levelRow, kNever);
}
