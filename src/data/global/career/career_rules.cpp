// Reads the career's tables.
#include "data/global/career/career.h"
#include "data/tables/queries.h"
#include "tables/StdCampaignAIGroup.h"
#include "tables/StdCampaignAward.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdCampaignSeaArea.h"
#include "tables/StdPVEAIGroup.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"

List<Row<StdCampaignSeaArea>> GlobalDatas::GetCampaignSeaAreas() {
  return SortedBy(&StdCampaignSeaArea::serialID, EveryRow<StdCampaignSeaArea>());
}
List<Row<StdCampaignCheckPoint>> GlobalDatas::GetCarrerMapDatas(int area) {
  return SortedBy(&StdCampaignCheckPoint::id, RowsWhere(&StdCampaignCheckPoint::serialNumber, area));
}
List<Row<StdCampaignCheckPoint>> GlobalDatas::GetCarrerMapDatasByDiffType(int area, int difficulty) {
  auto stages = GetCarrerMapDatas(area);
  std::erase_if(stages, [=](auto& stage) { return stage->difficultyLevel != difficulty; });
  return stages;
}
List<Row<StdCampaignCheckPoint>> GlobalDatas::GetCarrerMapDatasByDiffTypeAndLevel(int area, int difficulty, int rank) {
  auto stages = GetCarrerMapDatasByDiffType(area, difficulty);
  std::erase_if(stages, [=](auto& stage) { return stage->rank != rank; });
  return stages;
}
// The sort puts the types in rising order, and the stable partition then moves type 1 to the front
// without disturbing the rest: types 3, 1, 0 become 0, 1, 3 and then 1, 0, 3. An unstable
// partition could lose that order.
List<Row<StdCampaignAward>> GlobalDatas::GetCampaignAwardList(int group) {   // type 1 first
  auto awards = SortedBy(&StdCampaignAward::awardType, RowsWhere(&StdCampaignAward::awardGroup, group));
  std::stable_partition(awards.begin(), awards.end(), [](auto& award) { return award->awardType == 1; });
  return awards;
}

// Two rows count as equal when the warship and all eight skill columns match, each skill in the
// same position. The rows' own ids may differ.
static bool IsSameShip(const Row<StdWarshipAI>& a, const Row<StdWarshipAI>& b) {
  if (a->warshipID != b->warshipID) return false;
  for (int i = 1; i <= 8; ++i)
    if (NumberedColumn(a, "skillID", i) != NumberedColumn(b, "skillID", i)) return false;
  return true;
}
// Goes from the group to its fleet and through the fleet's ten numbered columns to each AI object
// and its ship. An unknown group or fleet ends the loop at once and gives an empty list.
List<PVECarrerAIShipData> GlobalDatas::GetAIGroupList(std::uint32_t groupId, bool countsEqualOnes) {
  List<PVECarrerAIShipData> ships;
  const auto group = GetMetaData<StdCampaignAIGroup>(groupId);
  const auto fleet = group ? GetMetaData<StdPVEAIGroup>(group->AIShipGroupID) : Row<StdPVEAIGroup>();
  for (int i = 1; fleet && i <= 10; ++i) {
    const auto object = FindMetaData<StdWarshipAIObject>(NumberedColumn(fleet, "AIID", i));
    const auto ship = object ? GetMetaData<StdWarshipAI>(object->warshipID) : Row<StdWarshipAI>();
    if (!ship) continue;
    // Without counting, nothing ever matches, so ships A, B, A give three entries with Num 1. With
    // counting they give A with Num 2 and B with Num 1, and A keeps the AI object of its first
    // appearance.
    const auto same = std::find_if(ships.begin(), ships.end(),
                                   [&](auto& other) { return countsEqualOnes && IsSameShip(other.StdShipAi, ship); });
    if (same == ships.end())
      ships.push_back({ship, 1, object});
    else
      ++same->Num;
  }
  return ships;
}
