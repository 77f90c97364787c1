/*
 * Weighs one row of the promotion table against the player's ships, shipyard, rank and means. The
 * constructor takes a snapshot of all that, and CanBegin combines it, so a step has to be built
 * anew after a change. The check over the whole table builds one step for each row it reaches.
 */
#include "data/global/port/six_star_step.h"

#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdExpend.h"
#include "tables/StdNPWarshipPromote.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;

static int RankOf(int ship) {   // 0: the player hasn't got her
  const auto own = Datas<Warships>().GetWarship(ship);
  return own ? int(own->Rank()) : 0;
}

// The promotion must hold a row: it is set first, and the other members read it. RankOf gives 0
// for a missing ship, so the source is also tested above 0, or a required rank of 0 would accept
// her.
SixStarStep::SixStarStep(Row<StdNPWarshipPromote> promotion)
    : row(promotion),
      work(Datas<PortWorks>().GetNavalPortProductWork(CHUAN_WU, std::uint32_t(row->Id), WorkType_11)),
      cost(ShipResearchUtil::GetPromotionStdExpend(*row)),
      isDone(RankOf(row->WarshipStdID) > 0),
      hasYard(int(Datas<PortBuildings>().GetNavalBuildingLevel(CHUAN_WU)) >= row->UnLockLeve),
      hasRank(Datas<Player>().MilitaryRank() >= row->RoleRankLv),
      hasSource(std::ranges::any_of(GetSixStarCanUpgradeShipList(std::uint32_t(row->Id)),
                                    [&](int ship) { return RankOf(ship) > 0 && RankOf(ship) >= row->WarshipRank; })) {}

bool CanRaiseShipToSixStars() {
  for (const auto& work : Datas<PortWorks>().GetNavalWorkList(CHUAN_WU, WorkType_11))
    if (work->status == WorkStatus_finish) return true;
  return AnyOf(EveryRow<StdNPWarshipPromote>(), [](const auto& row) { return SixStarStep(row).CanBegin(); });
}

bool IsReadyForSixStars(int ship) {
  constexpr int kRank = 10;
  return RankOf(ship) >= kRank;
}
