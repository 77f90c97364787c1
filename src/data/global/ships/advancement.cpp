// Compares costs with the player's store.
#include "data/global/ships/advancement.h"

#include <ranges>

#include "core/lookups/currency.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_grades.h"
#include "data/global/items/storage.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdExpend.h"
#include "tables/StdFightparts.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomConsume.h"

static bool IsInStore(int item, int count) {
  return int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item))) >= count;
}

// Items and counts of a cost; pairs without an item are left out.
static List<std::pair<int, int>> CostsIn(const StdExpend& cost, std::size_t pairs) {
  const List<int> items = GetPropertyList<int>(cost, "item"), counts = GetPropertyList<int>(cost, "itemnum");
  List<std::pair<int, int>> costs;
  for (std::size_t i = 0; i < std::min({pairs, items.size(), counts.size()}); ++i)
    if (items[i] > 0 && counts[i] > 0) costs.push_back({items[i], counts[i]});
  return costs;
}

bool ShipAdvancement::JudgeShipIsNotStageUp(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  const int rank = int(ship.Rank());
  if (!row || rank >= row->rank_max || (rank == 0 && (row->have_type == 3 || row->have_type == 4))) return false;
  int ahead = 0;   // parts of a higher rank than hers
  bool canPay = true;
  for (int part = 0; part < 4; ++part) {
    const int partRank = ship.GetWarshipPartLv(part);
    ahead += partRank > rank;
    const auto cost = GetMetaData<StdExpend>(row->base_part_expend_logic_id * 10000 + part * 100 + partRank, false);
    const auto known = GetMetaData<StdFightparts>(row->id * 100 + part, false);
    if (cost && known) {
      canPay = true;
      for (const auto& [item, count] : CostsIn(*cost, 4))
        canPay &= IsInStore(item, count) && partRank < known->rank_max && rank >= partRank;
    }
    if (ahead == 4 || (canPay && rank >= partRank)) return true;
  }
  return false;
}

static Row<StdExpend> CostOfPart(const StdWarship& ship, int part, int partRank) {
  return GetMetaData<StdExpend>(ship.base_part_expend_logic_id * 10000 + part * 100 + partRank, false);
}
static bool MayOwn(const AWarship& ship, const StdWarship& row) {
  return Datas<Player>().MilitaryRank() >= row.Roleinfo || row.have_type == 1 || ship.Rank() != 0;
}

bool ShipAdvancement::CanLevelUpPart(const AWarship& ship, int part) {
  const auto row = ship.GetStdWarship();
  const int partRank = ship.GetWarshipPartLv(part);
  const auto cost = row ? CostOfPart(*row, part, partRank) : Row<StdExpend>();
  const auto known = row ? GetMetaData<StdFightparts>(row->id * 100 + part, false) : Row<StdFightparts>();
  if (!cost || !known || partRank <= 0 || partRank >= known->rank_max || int(ship.Rank()) < partRank) return false;
  const auto costs = CostsIn(*cost, 4);
  return !costs.empty() && std::ranges::all_of(costs, [](auto& one) { return IsInStore(one.first, one.second); }) &&
         MayOwn(ship, *row) && (row->have_type == 2 || row->have_type == 0 || ship.Rank() != 0);
}

// Types 1 and 2 are diamonds and gold; other costs have no price in money.
static bool HasMoney(int type, int count) {
  return (type != 1 && type != 2) || GameUtil::GetCanAffordPrice(count, type);
}
static bool CanPayRank(const AWarship& ship, const StdWarship& row) {
  constexpr int kRankCosts = 9900, kNeedsItems = 6;   // stars from which on ships take more than money
  const int rank = int(ship.Rank());
  const auto cost = GetMetaData<StdExpend>(row.warship_expend_logic_id * 10000 + kRankCosts + rank, false);
  if (!cost || rank >= row.rank_max) return true;
  if (!HasMoney(cost->moneytype, cost->moneynum)) return false;
  return row.level < kNeedsItems ||
         std::ranges::all_of(CostsIn(*cost, 5), [](auto& one) { return IsInStore(one.first, one.second); });
}
static bool CanPayPart(const AWarship& ship, const StdWarship& row, int part) {
  const int partRank = ship.GetWarshipPartLv(part);
  const auto cost = CostOfPart(row, part, partRank);
  const auto known = GetMetaData<StdFightparts>(row.id * 100 + part, false);
  if (!cost) return true;
  const auto real = [&](int count) { return GameUtil::CalcRealCount(count, row.expend_ratio); };
  if (known && partRank < known->rank_max && int(ship.Rank()) >= partRank)
    for (const auto& [item, count] : CostsIn(*cost, 4))
      if (!IsInStore(item, real(count))) return false;
  return HasMoney(cost->moneytype, real(cost->moneynum));
}

bool ShipAdvancement::HasBetterWeapon(const AWarship& ship, std::uint32_t slotId) {
  const auto row = ship.GetStdWarship();
  const auto slot = ship.GetStdWarshipEquipSlotByWeaponSlotID(slotId, false);
  const auto mounted = ship.GetWeaponBySlot(slotId);
  const auto now = mounted ? mounted->GetStdWeapon() : Row<StdWeapon>();
  if (!row || !slot || !now) return false;
  return std::ranges::any_of(Datas<Weapons>().GetWeaponList(), [&](const Ref<AWeapon>& weapon) {
    const auto other = weapon->GetStdWeapon();
    return other && weapon->Weapon->EquipedWarshipStdID == 0 && other->Type == slot->equip_weapontype_vec_weapontype1 &&
           (other->WarshipType1 == row->type ||
            PlayerShipHelper::IsShipCanWeaponGroup(row->id, other->WarshipWeaponGroup)) &&
           other->weapon_star > now->weapon_star && other->WarshipMinStar <= row->level &&
           row->level <= other->WarshipMaxStar;
  });
}

bool ShipAdvancement::CheckShipLevelUp(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row || ship.Rank() == 0 || !MayOwn(ship, *row)) return false;
  for (const std::uint32_t slot : ship.Warship->UnlockEquipSlot)
    if (HasBetterWeapon(ship, slot)) return true;
  bool canPay = int(ship.Rank()) != row->rank_max && CanPayRank(ship, *row);
  for (int part = 0; part < AWarship::kParts; ++part) canPay = canPay && CanPayPart(ship, *row, part);
  return canPay;
}

// The ships that may become the one of this row, in the player's fleet at the rank it takes.
static bool HasSource(const StdNPWarshipPromote& promotion) {
  for (const int source : GetSixStarCanUpgradeShipList(std::uint32_t(promotion.Id))) {
    const auto owned = Datas<Warships>().GetWarship(source);
    if (owned && owned->Rank() != 0 && int(owned->Rank()) >= promotion.WarshipRank) return true;
  }
  return false;
}

static Row<StdNPWarshipPromote> PromotionOf(const AWarship& ship, const StdWarship& row) {
  if (row.level == 5 && ship.Rank() >= 10) return GetSixShipIdByFiveShipId(row.id);
  if (row.level < 6) return Row<StdNPWarshipPromote>();
  const auto promotion = GetMetaData<StdNPWarshipPromote>(row.id, false);
  return promotion && HasSource(*promotion) ? promotion : Row<StdNPWarshipPromote>();
}

bool ShipAdvancement::CanPromoteSixShip(const AWarship& ship) {
  constexpr int kShipyard = 1003;
  const auto row = ship.GetStdWarship();
  const auto promotion = row ? PromotionOf(ship, *row) : Row<StdNPWarshipPromote>();
  if (!promotion) return false;
  const auto made = Datas<Warships>().GetWarship(promotion->WarshipStdID);
  if (made && made->Rank() != 0) return false;
  if (int(Datas<PortBuildings>().GetNavalBuildingLevel(kShipyard)) < promotion->UnLockLeve) return false;
  if (Datas<Player>().MilitaryRank() < promotion->RoleRankLv) return false;
  const auto cost = GetMetaData<StdExpend>(promotion->warship_expend_logic_id * 10000 + 9900, false);
  if (!cost) return false;
  for (const auto& [item, count] : CostsIn(*cost, 5))
    if (!IsInStore(item, count)) return false;
  return true;
}

// Increases

static Row<StdZoom> ZoomOf(const AWarship& ship) { return GetMetaData<StdZoom>(int(ship.StdWarshipID()), false); }
int ShipAdvancement::GetZoomLv(const AWarship& ship) { return int(ship.Warship->ZoomLv); }
bool ShipAdvancement::HasZoom(const AWarship& ship) { return bool(ZoomOf(ship)); }

static Row<StdZoomConsume> CostOfLevel(const StdZoom& zoom, int level) {
  const List<int> costs = GetPropertyList<int>(zoom, "Consume");
  const int id = level >= 1 && level <= int(costs.size()) ? costs[level - 1] : 0;
  return id < 1 ? Row<StdZoomConsume>() : GetMetaData<StdZoomConsume>(id, false);
}

static void AddCosts(const StdZoomConsume& cost, Dict<int, int>& total) {
  const List<int> items = GetPropertyList<int>(cost, "itemid"), counts = GetPropertyList<int>(cost, "num");
  for (std::size_t i = 0; i < std::min(items.size(), counts.size()) && items[i] > 0; ++i) total[items[i]] += counts[i];
}
static bool CanPay(const Dict<int, int>& total) {
  for (const auto& [item, count] : total)
    if (GameUtil::GetCurrencyOrItemNum(item) < count) return false;
  return true;
}

bool ShipAdvancement::IsPermitUpZoomLv(const AWarship& ship) {
  const auto zoom = ZoomOf(ship);
  if (ship.Rank() == 0 || !zoom || GetZoomLv(ship) >= zoom->LevelMax) return false;
  const auto cost = CostOfLevel(*zoom, GetZoomLv(ship) + 1);
  Dict<int, int> total;
  if (cost) AddCosts(*cost, total);
  return cost && CanPay(total);
}

int ShipAdvancement::GetPermitUpMaxZoomLv(const AWarship& ship) {
  constexpr int kAll = 9999;
  const auto zoom = ZoomOf(ship);
  if (ship.Rank() == 0 || !zoom) return 0;
  Dict<int, int> total;
  int level = GetZoomLv(ship);
  for (; level < zoom->LevelMax; ++level) {
    const auto cost = CostOfLevel(*zoom, level + 1);
    if (!cost) break;
    AddCosts(*cost, total);
    if (!CanPay(total)) return level;
  }
  return level < zoom->LevelMax ? level : kAll;
}

static bool IsResearchDone(const WarShipTaskData& task) {
  const auto ship = GetMetaData<StdWarship>(int(task.WarShipID));
  const auto own = Datas<Warships>().GetWarship(int(task.WarShipID));
  return task.TaskMessage->status == 1 && own && own->Warship->Elitewarship != 1 && ship &&
         ship->level >= GameUtil::GetStdGlobalVariablesInt(24);
}
bool HasResearchNews() {
  return !Datas<RedPontStateController>().HaveState(RedPontStateController::eYanFa) &&
         AnyOf(Datas<ShipTasks>().WarShipTaskDatas, [](auto& task) { return IsResearchDone(*task.second); });
}
bool HasWeaponNews() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  if (!ship) return false;
  for (int part = 0; part < AWarship::kParts; ++part)
    if (ShipAdvancement::CanLevelUpPart(*ship, part)) return true;
  const auto isHers = [&](auto& task) {
    return task.second->WarShipID == std::uint32_t(ship->StdWarshipID()) && task.second->TaskMessage->status == 1;
  };
  const auto own = Datas<Warships>().GetWarship(int(ship->StdWarshipID()));
  return ShipAdvancement::CheckShipLevelUp(*ship) ||
         (own && own->Warship->Elitewarship != 1 && AnyOf(Datas<ShipTasks>().WarShipTaskDatas, isHers));
}
