// Measures a ship by the adviser's entries.
#include "data/global/ships/adviser.h"

#include <tuple>

#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/strengthening.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdAdviserStrongContent.h"
#include "tables/StdAdviserStrongTap.h"
#include "tables/StdWarship.h"

// Tabs

static bool IsVisible(const StdAdviserStrongTap& tab) {
  // A tab without a FunctionUnlock depends on no feature and is visible from the start.
  return !tab.FunctionUnlock || FunctionPreviewHelper::GetIsFunctionVisible(tab.FunctionUnlock);
}
bool GlobalDatas::IsAdviserTabOpen(const StdAdviserStrongTap& tab) { return tab.Isopen == 1 && IsVisible(tab); }

List<Row<StdAdviserStrongTap>> GlobalDatas::AdviserTabs(AdviserGroup group) {
  auto tabs = RowsWhere<StdAdviserStrongTap>([=](auto& tab) { return tab.Isshow == 1 && tab.Tap == group; });
  // Tuples compare from left to right, and false sorts before true. An open, visible tab with
  // Sequence 7 gives (-1, false, 7) and so comes before an open but locked one with (-1, true, 2);
  // Sequence decides only among equals.
  const auto key = [](auto& tab) { return std::tuple(-tab->Isopen, !IsVisible(*tab), tab->Sequence); };
  Sort(tabs, [&](auto& a, auto& b) { return key(a) < key(b); });
  return tabs;
}

// Progress

constexpr CapacityProgress kNone{.Max = 1};   // all of it is still to do

// Reads the row without a test, so a ship measured by type must have one in StdWarship.
static int TypeOf(const AWarship& ship) { return ship.GetStdWarship()->type; }
static CapacityProgress OfStarMap(const AWarship& ship, CapacityProgress (*measure)(int)) {
  const auto map = Datas<StarMaps>().GetWarshipWearStarMapID(ship.StdWarshipID());
  // Without a star map the measure isn't called, and the entry counts as not begun rather than as
  // missing.
  return map ? measure(int(map)) : kNone;
}
static CapacityProgress OfKeepsake(const AWarship& ship, CapacityProgress (*measure)(const Keepsakes::TKeepsake&)) {
  const auto keepsake = Datas<Keepsakes>().GetKeepsakeByShipID(ship.StdWarshipID());
  return keepsake ? measure(*keepsake) : kNone;
}
static CapacityProgress OfBooks(const AWarship& ship) {
  const auto type = std::uint32_t(TypeOf(ship));
  const int places = Datas<TrainingMaps>().GetTacticalManualMaxSlotNum(type);
  const int books = Datas<TacticalBooks>().GetEquipShipTypeTacticalBookNum(type);
  // The test for places comes first because clamp needs an upper bound that isn't below the lower.
  // Books beyond the places don't count: 5 books in 3 places are 3 of 3.
  return places < 1 ? kNone : CapacityProgress{float(places), float(std::clamp(books, 0, places))};
}

// Takes the measure as a template argument, so that each use is a plain function that fits
// Measure::progress.
template <CapacityProgress (*measure)(int)>
static CapacityProgress OfType(const AWarship& ship) {
  return measure(TypeOf(ship));
}
static CapacityProgress OfKeepsakeLevel(const AWarship& ship) { return OfKeepsake(ship, GetShipKeepsakeLevelCapacity); }

struct Measure {
  int entry;   // of StdAdviserStrongContent
  CapacityProgress (*progress)(const AWarship& ship);
};
// The lambdas must stay without captures, or they wouldn't convert to function pointers. Several
// entries may share one measure, as 10101 and 10102 do. An entry of the table that has no line
// here is measured as kNone.
constexpr Measure kMeasures[] = {
    {10101, GetShipCapacityProgress},
    {10102, GetShipCapacityProgress},
    {10201, GetShipWeaponCapacity},
    {10202, GetShipWeaponRebuildCapacity},
    {10301, OfType<GetShipSkillCapacity>},
    {10302, OfType<GetShipSkillRunesCapacity>},
    {10401, OfType<GetShipMemberCapacity>},
    {10501, OfType<GetShipCommonderCapacity>},
    {10502, OfType<GetShipCommonderEauipCapacity>},
    {10503, OfType<GetShipCommonderEauipStarCapacity>},
    {10601, GetShipPetCapacity},
    {10701, GetShipSubPartCapacity},
    {10901, GetShipSpecialDeviceCapacity},
    {11101, [](const AWarship& ship) { return OfStarMap(ship, GetShipStarAtlasCardCapacity); }},
    {11102, [](const AWarship& ship) { return OfStarMap(ship, GetShipStarAtlasLevelCapacity); }},
    {11201, [](const AWarship& ship) { return OfKeepsake(ship, GetShipKeepsakeStarCapacity); }},
    {11202, [](const AWarship& ship) { return OfKeepsake(ship, GetShipKeepsakeRankCapacity); }},
    {11203, OfKeepsakeLevel},
    {11401, OfKeepsakeLevel},
    {11402, OfKeepsakeLevel},
    {11501,
     [](const AWarship& ship) {
       return CapacityProgress{1, Datas<TrainingMaps>().GetShipTrainingMapProgress(std::uint32_t(TypeOf(ship)))};
     }},
    {11502, OfBooks},
};
static CapacityProgress Measured(const AWarship& ship, const StdAdviserStrongContent& entry) {
  const auto found = std::ranges::find(kMeasures, entry.ID, &Measure::entry);
  return found == std::end(kMeasures) ? kNone : found->progress(ship);
}
float GlobalDatas::GetProgress(const AWarship& ship, const StdAdviserStrongContent& entry) {
  return Measured(ship, entry).Share();
}
bool GlobalDatas::LagsBehind(const AWarship& ship, const StdAdviserStrongContent& entry) {
  const CapacityProgress progress = Measured(ship, entry);
  // Progress is in percent: a share of 0.45 becomes 45 and lags behind an aim of 60, while exactly
  // 60 doesn't. A Max of 0 means that there is nothing to raise, so it never lags.
  return progress.Max > 0 && progress.Share() * 100 < float(entry.Progress);
}

// Goes by the order of AdviserTabs, so tabs that can be used are tried before locked ones. Only
// the entry in subtab1 is measured.
Row<StdAdviserStrongTap> GlobalDatas::RecommendedTab(const AWarship& ship) {
  using namespace PROTO_WARSHIP;
  for (const auto& tab : AdviserTabs(Adviser_Strength)) {
    const bool isOnlyLooks = tab->CapacityType == EFIGHT_CAPACITY_Skin || tab->CapacityType == EFIGHT_CAPACITY_Title;
    const auto first = FindMetaData<StdAdviserStrongContent>(tab->subtab1);
    // The first tab that lags ends the search even if it isn't open. As open ones sort first,
    // reaching a closed one means that no open tab lagged, and nothing is recommended.
    if (!isOnlyLooks && first && LagsBehind(ship, *first))
      return IsAdviserTabOpen(*tab) ? tab : Row<StdAdviserStrongTap>();
  }
  return Row<StdAdviserStrongTap>();
}
