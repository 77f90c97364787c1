/*
 * Joins the festival's tables with the player's state in FestivalPve to answer what the screens
 * ask. Nothing is stored here: each call reads both anew, so answers follow the latest server
 * data. Where the player has no record yet, the tables alone decide: the first floor, the full
 * number of entries, the lowest prize. The tower keeps a record for each floor, while survival has
 * a single one.
 */
#include "data/global/carnival/festival_rules.h"

#include "data/global/carnival/festival_pve.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEBuff.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFestivalPVEParam.h"
#include "tables/StdFestivalPVEReward.h"
using namespace PROTO_FESTIVAL_PVE;

Row<StdFestivalPVEParam> CurrentFestival() { return FindMetaData<StdFestivalPVEParam>(1); }
std::int64_t EndOfFestival() {
  const auto& info = Datas<FestivalPve>().FestivalPveInfo;
  // The server's first entry speaks for the whole festival, even if its modes should end at
  // different times.
  if (info && !info->FestivalPveInfo.empty()) return info->FestivalPveInfo[0]->EndTime;
  const auto festival = CurrentFestival();
  return festival ? ParseOrZero<std::int64_t>(festival->EndTime) : 0;
}
Row<StdFestivalPVE> FestivalRow(FestivalMode mode) {
  const auto festival = CurrentFestival();
  if (!festival) return {};
  return FindMetaData<StdFestivalPVE>(mode == FestivalMode::Tower ? festival->PVEID1 : festival->PVEID2);
}
Row<StdFestivalPVEDetail> FestivalBattle(FestivalMode mode, int floor) {
  return FirstRow<StdFestivalPVEDetail>([=](const StdFestivalPVEDetail& row) {
    // The floor matters only in the tower; for another mode the first row of that mode is taken.
    return row.PVEType == int(mode) && (mode != FestivalMode::Tower || row.Layer == floor);
  });
}
List<Row<StdFestivalPVEDetail>> TowerFloors() {
  return SortedBy(&StdFestivalPVEDetail::Layer, RowsWhere(&StdFestivalPVEDetail::PVEType, int(FestivalMode::Tower)));
}

static List<Ref<TLayer>> Records() {   // of floors on which he has fought
  const auto tower = Datas<FestivalPve>().GetClimbingTowerData();
  return tower && tower->ClimbingTower ? tower->ClimbingTower->Layers : List<Ref<TLayer>>();
}
int CurrentTowerFloor() {
  int last = 1;
  for (const auto& floor : TowerFloors()) {
    const auto record = Datas<FestivalPve>().GetClimbingTowerData(std::uint32_t(floor->Layer));
    // Set before the test so that the floor which stops the walk is the one returned. With floors
    // 1 to 5 and the first two passed, that is 3; with all passed it is 5, and without rows 1.
    last = floor->Layer;
    if (!record || !record->IsPass) break;
  }
  return last;
}
int FestivalEntriesLeft(const StdFestivalPVEDetail& row) {
  const auto& festival = Datas<FestivalPve>();
  const auto left = [&](const auto& record) {
    // With 3 entries a day, 2 bought and 4 used, 1 is left. The casts keep the difference signed,
    // so that it can go below 0 instead of wrapping.
    return row.DailyJoinNum + (record ? int(record->TodayBuyNum) - int(record->TodayJoinNum) : 0);
  };
  if (row.PVEType == int(FestivalMode::Tower)) return left(festival.GetClimbingTowerData(std::uint32_t(row.Layer)));
  const auto survival = festival.GetTeamSurvivalData();
  return left(survival ? survival->TeamSurvival : nullptr);
}
TowerCrew SailedInTower() {
  TowerCrew crew;
  for (const auto& floor : Records()) {
    crew.ships.insert(crew.ships.end(), floor->UseWarshipStdID.begin(), floor->UseWarshipStdID.end());
    if (floor->UseCommanderID) crew.commanders.push_back(floor->UseCommanderID);
    // Pets are used up only on floors that were passed, while ships and commanders count from any
    // recorded floor.
    if (floor->IsPass && floor->UsePokemonUID) crew.pets.push_back(floor->UsePokemonUID);
  }
  return crew;
}

int ScoreOfFestivalTier(int tier) {
  int score = 0;
  // The highest score among the tier's bonuses is the one that counts, since only then are all of
  // them earned.
  for (const auto& bonus : RowsWhere(&StdFestivalPVEBuff::DisplayScale, tier)) score = std::max(score, bonus->ScoreGet);
  return score;
}
int FestivalTier(std::uint32_t score) {
  int reached = 1;
  for (const auto& bonus : SortedBy(&StdFestivalPVEBuff::DisplayScale, EveryRow<StdFestivalPVEBuff>()))
    if (ScoreOfFestivalTier(bonus->DisplayScale) <= std::int64_t(score))
      reached = std::max(reached, bonus->DisplayScale);
  return reached;
}
Row<StdFestivalPVEReward> SurvivalPrize() {
  const auto survival = Datas<FestivalPve>().GetTeamSurvivalData();
  const std::int64_t best = survival && survival->TeamSurvival ? survival->TeamSurvival->HistorySurvialTime : 0;
  Row<StdFestivalPVEReward> prize;
  for (const auto& row :
       SortedBy(&StdFestivalPVEReward::Time, RowsWhere(&StdFestivalPVEReward::AwardType, int(FestivalMode::Survival))))
    if (!prize || row->Time < best) prize = row;
  return prize;
}
