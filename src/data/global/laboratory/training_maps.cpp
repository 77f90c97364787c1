// Keeps all training maps, and which type of ship uses which.
#include "data/global/laboratory/training_maps.h"

#include <tuple>

#include "data/global/crew/support_officers.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryFormula.h"
#include "tables/StdLaboratoryTrainingChart.h"
#include "tables/StdTap.h"
#include "tables/StdUnlockGemstonePlan.h"
#include "tables/StdWarship.h"
using PROTO_LABORATORY::TLaboratorySelectChart;

// Builds one unit for each row of the chart table, so TrainingMapDic also has the maps that the
// player lacks. The choices are kept apart, in ShipTrainingMapDic by type of ship, and most
// questions start from a choice and go on to its map or to the map's slot plan. A map's belong is
// a copy drawn from the choices: UpdateShipTrainingMapBelongShip has to run after they change, or
// the sorted list shows the old ties. The functions at the end combine all this into hints for the
// lobby.
TrainingMaps::TrainingMaps() {
  for (const auto& row : EveryRow<StdLaboratoryTrainingChart>()) {
    const Ref<TrainingMapUnit> map = TrainingMapUnit{.id = row->ID, .shipType = row->Type};
    // Talents sit in numbered columns starting at 1, and the first one that isn't above zero ends
    // the list, so a talent after a gap would not be read.
    for (int i = 1; NumberedColumn(row, "TianfushuID", i) > 0; ++i)
      map->talentList.push_back(TalentUnit{.id = NumberedColumn(row, "TianfushuID", i), .belong = row->ID});
    TrainingMapDic[row->ID] = map;
  }
}

void TrainingMaps::UpdateShipTrainingMap(const Ref<TLaboratorySelectChart>& choice) {
  // Replaces the type's earlier choice, but leaves belong on the maps as it was.
  ShipTrainingMapDic[choice->WarshipType] = choice;
}
void TrainingMaps::UpdateShipTrainingMapBelongShip() {
  // Goes over all maps, not just the chosen ones, so that a map dropped from every choice returns
  // to 0.
  for (const auto& [id, map] : TrainingMapDic) map->belong = GetTrainingMapBelongShipType(id);
}
Ref<TLaboratorySelectChart> TrainingMaps::GetTLaboratorySelectChart(std::uint32_t shipType) const {
  // A type may have no choice yet, so callers test the result for null.
  return ValueAt(ShipTrainingMapDic, shipType);
}
std::uint32_t TrainingMaps::GetTrainingMapBelongShipType(std::uint32_t map) const {
  // Looks in each choice's SelectChart list, not at its ChartID. If several types list the map,
  // the lowest type wins.
  for (std::uint32_t type = 1; type <= 6; ++type)
    if (const auto choice = GetTLaboratorySelectChart(type); choice && choice->SelectChart.Contains(map)) return type;
  return 0;
}
List<Ref<TrainingMapUnit>> TrainingMaps::GetTrainingMapListByShipType(int shipType) const {
  List<Ref<TrainingMapUnit>> maps;
  for (const auto& [id, map] : TrainingMapDic)
    if (map->shipType == shipType || map->shipType == 0) maps.push_back(map);
  // Tuples compare from left to right. Negating belong puts tied maps first, higher types ahead,
  // and untied ones last; then come owned before not owned, then the lower id. So (-3, false, 7)
  // goes before (0, false, 2), and that before (0, true, 1).
  const auto key = [](const TrainingMapUnit& map) { return std::tuple(-map.belong, !map.isGet, map.id); };
  Sort(maps, [&](auto& a, auto& b) { return key(*a) < key(*b); });
  return maps;
}

Ref<TrainingMapUnit> TrainingMaps::Selected(std::uint32_t shipType) const {
  // Null in two cases: the type has no choice, or the chosen id is not among the maps.
  const auto choice = GetTLaboratorySelectChart(shipType);
  return choice ? ValueAt(TrainingMapDic, choice->ChartID) : nullptr;
}
int LaboratoryFormula(LaboratoryRule rule, int otherwise) {
  const auto row = GetMetaData<StdLaboratoryFormula>(rule);
  // The fallback serves only when the row is missing; a row that says 0 gives 0. Any fraction is
  // cut off.
  return row ? int(row->param1) : otherwise;
}
float TrainingMaps::GetShipTrainingMapProgress(std::uint32_t shipType) const {
  const auto map = Selected(shipType);
  const int allPoints = LaboratoryFormula(AllTalents, 100);
  // Both divisors are tested here, because the sum below divides by each.
  if (!map || !map->GetCfg() || map->GetCfg()->MaxRank == 0 || allPoints == 0) return 0;
  // Rank and talents count for half each: rank 5 of 10 with 25 of 100 points gives 0.25 + 0.125 =
  // 0.375. The casts to float come before the divisions, which would otherwise drop the fraction.
  return float(map->rank) / map->GetCfg()->MaxRank * 0.5f + float(map->GetTalentNum()) / allPoints * 0.5f;
}

// Two steps: the map's row names a plan, and the plan's row holds the slots. Either may be
// missing, and the result is then an empty row.
static Row<StdUnlockGemstonePlan> SlotPlanOf(std::uint32_t id) {
  const auto map = FindMetaData<StdLaboratoryTrainingChart>(int(id));
  return map ? GetMetaData<StdUnlockGemstonePlan>(map->UnlockGemstonePlanID) : Row<StdUnlockGemstonePlan>();
}
static Row<StdUnlockGemstonePlan> SlotPlanOf(const Ref<TLaboratorySelectChart>& choice) {
  return SlotPlanOf(choice ? choice->ChartID : 0);
}
int TrainingMaps::GetTacticalManualMaxSlotNum(std::uint32_t shipType) const {
  const auto plan = SlotPlanOf(GetTLaboratorySelectChart(shipType));
  // Without a plan the general rule for book slots applies, and 0 if that is missing too.
  return plan ? plan->MaxSlotnum : LaboratoryFormula(BookSlots);
}
int TrainingMaps::GetSelectTrainingMapScale(std::uint32_t id) const {
  const auto map = ValueAt(TrainingMapDic, id);
  const auto perRank = GetMetaData<StdTap>(150102), perPoint = GetMetaData<StdTap>(150202);
  // A weighted sum, cut to a whole number: weights of 10 and 4 would give a map of rank 3 with 5
  // points 30 + 20 = 50. If the map or either weight is missing, the score is 0.
  return map && perRank && perPoint ? int(perRank->value * map->rank + perPoint->value * map->GetTalentNum()) : 0;
}

int GetSlotUnlockRank(int slot, std::uint32_t map) {
  const auto plan = SlotPlanOf(map);
  // The plan is a list of steps, ended by the first Rank that isn't above zero. UnlockNum is a
  // running total, so the first step that reaches the slot opens it: with 2 slots at rank 1 and 4
  // at rank 3, slot 3 opens at rank 3.
  for (int i = 1; plan && NumberedColumn(plan, "Rank", i) > 0; ++i)
    if (NumberedColumn(plan, "UnlockNum", i) >= slot) return NumberedColumn(plan, "Rank", i);
  return kNeverOpens;
}
int GetGemstonePosLuckNum(std::uint32_t map, int rank) {
  const auto plan = SlotPlanOf(map);
  int slots = 0;
  // Later steps overwrite earlier ones, so this relies on ranks that rise from column to column.
  // With 2 slots at rank 1 and 4 at rank 3, rank 2 gives 2.
  for (int i = 1; plan && NumberedColumn(plan, "Rank", i) > 0; ++i)
    if (rank >= NumberedColumn(plan, "Rank", i)) slots = NumberedColumn(plan, "UnlockNum", i);
  return slots;
}

bool CanImprove(const TrainingMapUnit& map) {
  return map.IsCanUpTrainingMap() ||
         (map.isGet && std::any_of(map.talentList.begin(), map.talentList.end(), [&](auto& talent) {
            // Two separate conditions: the map tells whether the talent is unlocked, the talent
            // whether the player can pay. Talents count only on a map that the player has.
            return map.TalentIsUnlock(talent->id) && talent->isCanUpLevel();
          }));
}
bool TrainingMaps::IsShowShipTrainingMapRedpoint() const {
  const auto ship = GetMetaData<StdWarship>(Datas<Warships>().SelectPlayerShipID());
  const auto choice = ship ? GetTLaboratorySelectChart(ship->type) : nullptr;
  if (!choice) return false;
  const auto map = Selected(ship->type);
  // An improvement settles it, so the books are looked at only when the map has none to offer. The
  // map may be null even though there is a choice.
  if (map && CanImprove(*map)) return true;
  const auto& books = Datas<TacticalBooks>();
  const auto slots = FindBy(books.mSlotTypeInfo, &PROTO_LABORATORY::TSlotTypeInfo::Type, ship->type);
  // A map that the player doesn't have opens no slots, which rules out the hint about books.
  const int open = map && map->isGet ? GetGemstonePosLuckNum(choice->ChartID, map->rank) : 0;
  // A free slot alone is not enough: there must also be a book that is not in use. A type without
  // a slot record gives no hint.
  return slots && int(slots->SlotInfo.size()) < open && !books.GetNoEquipTacticalSID(0).empty();
}

bool IsBattleLabDue() {
  return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::BattleLabMain) ||
         FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::SupportOfficer);
}
bool HasBattleLabNews() {   // of the tabs that the player has
  using namespace FunctionPreviewHelper;
  // Visibility is tested first in each pair, so a hidden tab's data is not even asked for.
  return (GetIsFunctionVisible(BattleLabMain) && Datas<TrainingMaps>().IsShowShipTrainingMapRedpoint()) ||
         (GetIsFunctionVisible(SupportOfficer) && Datas<SupportOfficers>().IsSuppotOfficerComposeTip());
}
