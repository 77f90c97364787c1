// What it offers waits for levels that the rules name.
#include "port/factories/NavalPortShipyardFrameUILogic.h"

#include "data/global/items/cost.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "port/place/enter_building.h"
#include "tables/StdExpend.h"
#include "tables/StdNPWarshipPromote.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;

const TemplateOf<NavalPortShipyardFrameUILogic> kTemplate{"NavalPortShipyardFrame"};
const PortDoor kDoor{CHUAN_WU, [] { Open<NavalPortShipyardFrameUILogic>(); }};

NavalPortShipyardFrameUILogic::NavalPortShipyardFrameUILogic()
    : FactoryScreen(CHUAN_WU, "ID_ShipyardTitle", "NavalPortShipyardProduceFrameUILogic") {}

void NavalPortShipyardFrameUILogic::ReloadDatas() {
  BuildingScreen::ReloadDatas();
  mShipUpgradeButton.SetActive(IsOffered(50));
  mShipCastShipButton.SetActive(IsOffered(60));
  mButtonGrid->Reposition();
  ShowRedPoint();
}
void NavalPortShipyardFrameUILogic::ShowRedPoint() { mShipUpgradeRedPoint.SetActive(CanRaiseShipToSixStars()); }

static bool CanBegin(const StdNPWarshipPromote& step, const Dict<std::uint32_t, Ref<AWarship>>& ships) {
  if (ships.Contains(std::uint32_t(step.Id)) ||
      int(Datas<PortBuildings>().GetNavalBuildingLevel(CHUAN_WU)) < step.UnLockLeve ||
      Datas<Player>().MilitaryRank() < step.RoleRankLv)
    return false;
  if (const auto expend = GetMetaData<StdExpend>(step.warship_expend_logic_id * 10'000 + 9900, false);
      expend && !Cost(expend).CanPay())
    return false;
  return std::ranges::any_of(GetSixStarCanUpgradeShipList(std::uint32_t(step.Id)), [&](int id) {
    const auto ship = ValueAt(ships, std::uint32_t(id));
    return ship && int(ship->Rank()) >= step.WarshipRank;
  });
}
bool CanRaiseShipToSixStars() {
  constexpr int kSixStars = WorkType_11;
  for (const auto& work : Datas<PortWorks>().GetNavalWorkList(CHUAN_WU, kSixStars))
    if (work->status == WorkStatus_finish) return true;
  const auto ships = Datas<Warships>().GetHaveOwnShipDic();
  return bool(FirstRow<StdNPWarshipPromote>([&](const StdNPWarshipPromote& step) { return CanBegin(step, ships); }));
}
