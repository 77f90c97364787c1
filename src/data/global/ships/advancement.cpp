// Compares costs with the player's store.
#include "data/global/ships/advancement.h"

#include <ranges>

#include "core/lookups/global_variables.h"
#include "data/global/items/storage.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/leaps.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_places.h"
#include "data/global/ships/weapons.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdExpend.h"
#include "tables/StdFightparts.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"

// Decides which ways of taking a ship further are open by setting table limits and the ship's own
// ranks against what the player has in store. MayRise is the basic gate for parts: PartsToRaise
// filters by it, CostOfRise adds those parts to the price of the next rank, and CanRaise asks
// whether the sum can be paid. CheckShipLevelUp puts better weapons before that, and HasWeaponNews
// builds on it for the chosen ship. Promotions and leaps have checks of their own. Nothing here
// changes the player's data, so the questions can be asked in any order.
bool ShipAdvancement::MayRise(const AWarship& ship, int part) {
  // The key joins ship and part: ship 1203 with part 2 is row 120302. This holds only while part
  // numbers stay below 100.
  const auto row = FindMetaData<StdFightparts>(int(ship.StdWarshipID()) * 100 + part);
  const int rank = ship.GetWarshipPartLv(part);
  // A part may get one rank ahead of the ship and no further: with the ship at 3, a part at 3
  // passes but one at 4 must wait for her.
  return row && rank < row->rank_max && int(ship.Rank()) >= rank;
}
static Cost TableCostOfPart(const AWarship& ship, const StdWarship& row, int part) {   // unscaled: what marks go by
  return PriceInPartsRow(ShipResearchUtil::GetWarshipPartStdExpend(row, part, ship.GetWarshipPartLv(part)));
}

bool ShipAdvancement::JudgeShipIsNotStageUp(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  const int rank = int(ship.Rank());
  if (!row || rank >= row->rank_max || (rank == 0 && HaveType::IsGiven(row->have_type))) return false;
  int ahead = 0;   // parts of a higher rank than hers
  bool canPay = true;
  for (int part = 0; part < AWarship::kParts; ++part) {
    const int partRank = ship.GetWarshipPartLv(part);
    ahead += partRank > rank;
    const Cost cost = TableCostOfPart(ship, *row, part);
    if (cost && FindMetaData<StdFightparts>(row->id * 100 + part))
      canPay = cost.items.empty() || (cost.HasItems() && ShipAdvancement::MayRise(ship, part));
    // The count can reach kParts only in the last turn, when every part is above the ship's rank.
    // The other way out ends the loop early, at a part that isn't ahead of her.
    if (ahead == AWarship::kParts || (canPay && rank >= partRank)) return true;
  }
  return false;
}

static bool MayOwn(const AWarship& ship, const StdWarship& row) {
  // Any one of the three is enough, so a ship that is past rank 0 is no longer held to the
  // player's military rank.
  return Datas<Player>().MilitaryRank() >= row.Roleinfo || row.have_type == HaveType::Bought || ship.Rank() != 0;
}

bool ShipAdvancement::CanLevelUpPart(const AWarship& ship, int part) {
  const auto row = ship.GetStdWarship();
  if (!row || !ShipAdvancement::MayRise(ship, part)) return false;
  const Cost cost = TableCostOfPart(ship, *row, part);
  // A price without items counts as no here, whereas JudgeShipIsNotStageUp takes it as payable.
  // Money isn't compared in either.
  return !cost.items.empty() && cost.HasItems() && MayOwn(ship, *row) &&
         (row->have_type == HaveType::Researched || row->have_type == HaveType::AlsoResearched || ship.Rank() != 0);
}

bool ShipAdvancement::CanPayRank(const AWarship& ship) {
  constexpr int kNeedsItems = 6;   // stars from which on ships take more than money
  const auto row = ship.GetStdWarship();
  // Says yes without a row and at the highest rank too, so a caller that needs a real next rank
  // must test for the maximum itself.
  if (!row || int(ship.Rank()) >= row->rank_max) return true;
  const Cost cost(ShipResearchUtil::GetWarshipStdExpend(*row, ship.Rank()));
  // For a ship of level 5 enough money settles it; from level 6 on the items must be there as
  // well.
  return cost.HasMoney() && (row->level < kNeedsItems || cost.HasItems());
}

static bool IsToBuy(const AWarship& ship, const StdWarship& row) {
  return row.have_type == HaveType::Bought && ship.Rank() == 0;
}
List<int> ShipAdvancement::PartsToRaise(const AWarship& ship) {
  List<int> parts;
  const auto row = ship.GetStdWarship();
  // The row is tested first in the condition because IsToBuy dereferences it. Without a row, or
  // for a ship still to be bought, the list stays empty and CostOfRise is the rank's price alone.
  for (int part = 0; row && !IsToBuy(ship, *row) && part < AWarship::kParts; ++part)
    if (MayRise(ship, part) && ShipResearchUtil::CostOfPart(ship, part)) parts.push_back(part);
  return parts;
}
Cost ShipAdvancement::CostOfRise(const AWarship& ship) {
  Cost sum = ShipResearchUtil::CostOfRank(ship);
  for (const int part : PartsToRaise(ship)) {
    Cost step = ShipResearchUtil::CostOfPart(ship, part);
    // Money of the same currency moves into the sum and is cleared in the step, so that AddTo
    // isn't handed it a second time: 500 for the rank and 200 for a part make 700. Money of
    // another currency stays in the step for AddTo.
    if (step.currency == sum.currency) sum.money += std::exchange(step.money, 0);
    AddTo(sum.items, step);
  }
  return sum;
}
bool ShipAdvancement::CanRaise(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row || !MayOwn(ship, *row)) return false;
  // A ship to be bought and one at her highest rank pass before any price is worked out.
  // CheckShipLevelUp therefore rules out the highest rank itself.
  return IsToBuy(ship, *row) || int(ship.Rank()) >= row->rank_max || CostOfRise(ship).CanPay();
}

bool ShipAdvancement::HasBetterWeapon(const AWarship& ship, std::uint32_t slotId) {
  const auto row = ship.GetStdWarship();
  const auto slot = ship.GetStdWarshipEquipSlotByWeaponSlotID(slotId, false);
  const auto mounted = ship.GetWeaponBySlot(slotId);
  const auto now = mounted ? mounted->GetStdWeapon() : Row<StdWeapon>();
  // With nothing mounted there is no star to beat, so an empty slot gives false even if a fitting
  // weapon is free.
  if (!row || !slot || !now) return false;
  return std::ranges::any_of(Datas<Weapons>().GetWeaponList(), [&](const Ref<AWeapon>& weapon) {
    // The star must be strictly higher: against a mounted weapon of 4 stars, another of 4 doesn't
    // count, one of 5 does if it also suits the ship's row.
    return IsFreeFor(*weapon, *row, slot->equip_weapontype_vec_weapontype1) &&
           weapon->GetStdWeapon()->weapon_star > now->weapon_star && SuitsStars(*weapon->GetStdWeapon(), *row);
  });
}

bool ShipAdvancement::CheckShipLevelUp(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row || ship.Rank() == 0 || !MayOwn(ship, *row)) return false;
  // Weapons come first, so a ship at her highest rank can still be reported, as can one whose next
  // rank can't be paid.
  for (const std::uint32_t slot : ship.Warship->UnlockEquipSlot)
    if (HasBetterWeapon(ship, slot)) return true;
  return int(ship.Rank()) != row->rank_max && CanRaise(ship);
}

// The ships that may become the one of this row, in the player's fleet at the rank it takes.
static bool HasSource(const StdNPWarshipPromote& promotion) {
  for (const int source : GetSixStarCanUpgradeShipList(std::uint32_t(promotion.Id))) {
    const auto owned = Datas<Warships>().GetWarship(source);
    // Rank 0 is excluded on its own, since a row that asks for WarshipRank 0 would otherwise
    // accept such a ship.
    if (owned && owned->Rank() != 0 && int(owned->Rank()) >= promotion.WarshipRank) return true;
  }
  return false;
}

// Finds the row from either side. A five-star ship at rank 10 or more leads to the row of her
// successor; a six-star ship is looked up by her own id and needs a source ship in the fleet. A
// five-star ship below rank 10 gets none.
static Row<StdNPWarshipPromote> PromotionOf(const AWarship& ship, const StdWarship& row) {
  constexpr std::uint32_t kLastRank = 10;   // from there five-star ships go on to six stars
  if (row.level == kSixStars - 1 && ship.Rank() >= kLastRank) return GetSixShipIdByFiveShipId(row.id);
  if (row.level < kSixStars) return Row<StdNPWarshipPromote>();
  const auto promotion = FindMetaData<StdNPWarshipPromote>(row.id);
  return promotion && HasSource(*promotion) ? promotion : Row<StdNPWarshipPromote>();
}

// The level checks and the search for running work share this number, so they must keep meaning
// the same building.
constexpr int kShipyard = 1003;   // of the home port's buildings
bool ShipAdvancement::CanPromoteSixShip(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  const auto promotion = row ? PromotionOf(ship, *row) : Row<StdNPWarshipPromote>();
  if (!promotion) return false;
  const auto made = Datas<Warships>().GetWarship(promotion->WarshipStdID);
  if (made && made->Rank() != 0) return false;
  if (int(Datas<PortBuildings>().GetNavalBuildingLevel(kShipyard)) < promotion->UnLockLeve) return false;
  if (Datas<Player>().MilitaryRank() < promotion->RoleRankLv) return false;
  const Cost cost(ShipResearchUtil::GetPromotionStdExpend(*promotion));
  // Only the items are compared here, while CanPromoteTo asks CanPay for the whole price. A price
  // that tests as empty gives no.
  return cost && cost.HasItems();
}

// In the shipyard

static bool CanPromoteTo(const AWarship& ship, const StdNPWarshipPromote& promotion) {
  const auto made = Datas<Warships>().GetWarship(promotion.Id);
  if (made && made->Rank() != 0) return false;
  // The rank is asked of this very ship, not of any source in the fleet as in HasSource.
  if (int(Datas<PortBuildings>().GetNavalBuildingLevel(kShipyard)) < promotion.UnLockLeve ||
      Datas<Player>().MilitaryRank() < promotion.RoleRankLv || int(ship.Rank()) < promotion.WarshipRank)
    return false;
  return Cost(ShipResearchUtil::GetPromotionStdExpend(promotion)).CanPay();
}
bool ShipAdvancement::HasShipyardFor(const AWarship& ship) {
  constexpr int kLeastRank = 10;
  const auto level = FindMetaData<StdGlobalVariables>(Variable::ShipPromotionYardLevel);
  const int own = int(Datas<PortBuildings>().GetNavalBuildingLevel(kShipyard));
  // The yard must exist even if the table asks for level 0, hence the separate test of own.
  // GetPromoteFromShip comes last and must name a target, which UpgradeState and CanUpgrade then
  // use.
  return level && own > 0 && own >= level->type_int && int(ship.Rank()) >= kLeastRank &&
         FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::GeRenJunGang) &&
         GetPromoteFromShip(int(ship.StdWarshipID())) != 0;
}
int ShipAdvancement::UpgradeState(const AWarship& ship) {
  constexpr int kPromotions = 11;   // NPWorkType
  const int target = GetPromoteFromShip(int(ship.StdWarshipID()));
  // The work is looked up by the ship she turns into, not by her own id; without such work the
  // state is 0.
  const auto work = Datas<PortWorks>().GetNavalPortProductWork(kShipyard, target, kPromotions);
  return work ? int(work->status) : 0;
}
bool ShipAdvancement::CanUpgrade(const AWarship& ship) {
  enum { Running = 1, Finished = 2 };
  if (!HasShipyardFor(ship)) return false;
  const int state = UpgradeState(ship);
  // State 1 answers no and 2 answers yes without looking at prices, as the work was already
  // ordered. Any other state goes on to ask whether a new promotion can start.
  if (state == Running || state == Finished) return state == Finished;
  const auto promotion = FindMetaData<StdNPWarshipPromote>(GetPromoteFromShip(int(ship.StdWarshipID())));
  return promotion && CanPromoteTo(ship, *promotion);
}

// Leaps

int ShipAdvancement::GetZoomLv(const AWarship& ship) { return int(ship.Warship->ZoomLv); }
bool ShipAdvancement::HasZoom(const AWarship& ship) { return HighestLeap(ship) > 0; }

bool ShipAdvancement::IsPermitUpZoomLv(const AWarship& ship) {
  const int next = GetZoomLv(ship) + 1;
  // With ZoomLv 2 and a highest leap of 3, next is 3 and passes; at ZoomLv 3 it would be 4 and
  // fail.
  if (ship.Rank() == 0 || next > HighestLeap(ship)) return false;
  const Cost cost = CostOfLeap(ship, next);
  return cost && cost.HasItems();
}

// Returns the level that can be reached, which is the present one if not even the next leap can be
// paid. A ship already at her highest leap skips the loop and also gets 9999.
int ShipAdvancement::GetPermitUpMaxZoomLv(const AWarship& ship) {
  constexpr int kAll = 9999;
  const int highest = HighestLeap(ship);
  if (ship.Rank() == 0 || highest == 0) return 0;
  Dict<int, int> total;
  int level = GetZoomLv(ship);
  for (; level < highest; ++level) {
    const Cost cost = CostOfLeap(ship, level + 1);
    if (!cost) return level;
    // Needs add up over the leaps, because each draws on the same store. With 10 of an item and
    // leaps that take 5 and 8, the first passes at 5, the second fails at 13, and the level
    // between them is returned.
    for (const CostItem& item : cost.items) total[item.itemId] += item.mCount;
    for (const auto& [item, count] : total)
      if (!CostItem{item, count}.IsInStore()) return level;
  }
  return kAll;
}

static bool IsResearchDone(const WarShipTaskData& task) {
  const auto ship = GetMetaData<StdWarship>(int(task.WarShipID));
  const auto own = Datas<Warships>().GetWarship(int(task.WarShipID));
  // Elitewarship 1 takes a ship out of the news although her task is still listed as complete.
  return task.TaskMessage->status == PROTO_TASKMANAGE::ETaskStatus_complete && own && own->Warship->Elitewarship != 1 &&
         ship && ship->level >= GameUtil::GetStdGlobalVariablesInt(Variable::ShipTaskStars);
}
bool HasResearchNews() {
  // Once the state is set, the tasks aren't searched at all.
  return !Datas<RedPontStateController>().HaveState(RedPontStateController::eYanFa) &&
         AnyOf(Datas<ShipTasks>().WarShipTaskDatas, [](auto& task) { return IsResearchDone(*task.second); });
}
bool HasWeaponNews() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  if (!ship) return false;
  for (int part = 0; part < AWarship::kParts; ++part)
    if (ship->GetWarshipPartLv(part) > 0 && ShipAdvancement::CanLevelUpPart(*ship, part)) return true;
  const auto isHers = [&](auto& task) {
    return task.second->WarShipID == std::uint32_t(ship->StdWarshipID()) &&
           task.second->TaskMessage->status == PROTO_TASKMANAGE::ETaskStatus_complete;
  };
  const auto own = Datas<Warships>().GetWarship(int(ship->StdWarshipID()));
  // Her finished task counts whatever her stars, unlike in IsResearchDone, which asks for a least
  // level.
  return ShipAdvancement::CheckShipLevelUp(*ship) ||
         (own && own->Warship->Elitewarship != 1 && AnyOf(Datas<ShipTasks>().WarShipTaskDatas, isHers));
}
