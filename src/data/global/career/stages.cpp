// Weighs a stage's rules against what the player has.
#include "data/global/career/stages.h"

#include "data/global/career/career.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdCampaignBoss.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdWarship.h"
using namespace PROTO_MYCAREER;
using Stage = Row<StdCampaignCheckPoint>;

// Elite stages count their own fights, while boss stages of one difficulty share a single count:
// with a frequency of 3 and one boss fought, each of them has 2 left. An elite stage without
// progress gives 0, which is why callers must look at isPassed before they trust the number.
static int FightsLeft(const StdCampaignCheckPoint& stage) {
  const auto progress = Datas<Career>().GetCarrerAreanLevelInfo(stage.id);
  if (stage.type == EliteStage) return progress ? stage.challengesNum - int(progress->times) : 0;
  if (stage.type != BossStage) return 0;
  const auto bosses = FirstRow(&StdCampaignBoss::difficultyLevel, stage.difficultyLevel);
  const int fought = int(Datas<Career>().GetPveCarrerBossTimes(std::uint32_t(stage.difficultyLevel)));
  return bosses ? std::max(bosses->frequency - fought, 0) : 0;
}
StageState GlobalDatas::StateOf(const StdCampaignCheckPoint& stage) {
  const Career& career = Datas<Career>();
  const auto id = std::uint32_t(stage.id);
  return {career.IsCarrerAreanUnLock(id), career.IsCarrerMapPassed(id), FightsLeft(stage)};
}

// The limit is read by column name, so type 3 asks for shipType3. A property that isn't an int, or
// is below zero, counts as 0.
int GlobalDatas::MostShipsOfType(const StdCampaignCheckPoint& stage, int type) {
  const Any most = GetProperty(stage, Format("shipType{0}", type));
  const int* count = most.TryGet<int>();
  return count ? std::max(*count, 0) : 0;
}
int GlobalDatas::PlacesToFill(const StdCampaignCheckPoint& stage) { return stage.positionNum - stage.assist; }

Dict<int, int> GlobalDatas::TypesInLineUp(const Stage& stage) {
  Dict<int, int> types;
  for (const ShipAddData& place : Datas<Career>().GetShipAddDatas(stage)) {
    // Empty places and AI ships are left out; the leader and assisting ships count.
    const bool isOwn = place.mShipId && place.mDataType != ShipAddData::AIShip;
    if (const auto ship = isOwn ? FindMetaData<StdWarship>(place.mShipId) : Row<StdWarship>()) ++types[ship->type];
  }
  return types;
}

Sortie GlobalDatas::SortieFor(const Stage& stage) {
  Sortie sortie;
  // The leader is named by mShipuid, the others by mShipId together with mShipAiId. The leader is
  // tested first so that it never ends up among the others as well.
  for (const ShipAddData& place : Datas<Career>().GetShipAddDatas(stage)) {
    if (place.mDataType == ShipAddData::Leader)
      sortie.mainShip = std::uint32_t(place.mShipuid);
    else if (place.mShipId && place.mDataType != ShipAddData::AIShip)
      sortie.others.push_back(TWarshipInfo{std::uint32_t(place.mShipId), std::uint32_t(place.mShipAiId)});
  }
  return sortie;
}

std::string GlobalDatas::ObstacleToAnotherFight(const StdCampaignCheckPoint& stage) {
  const StageState state = StateOf(stage);
  // A stage that isn't passed is never held back here, whatever its count says. A passed normal
  // stage always is, because FightsLeft gives 0 for it.
  if (!state.isPassed || state.fightsLeft > 0) return "";
  return stage.type == EliteStage  ? "ID_PVECarrer_Error_NumOther"
         : stage.type == BossStage ? "ID_PVECarrer_Error_NumBoss"
                                   : "ID_PVECarrer_Error_Num";
}

static bool HasTooMany(const Stage& stage) {
  // A type with a limit of 0 is exceeded by a single ship, while types absent from the line-up
  // aren't looked at.
  return AnyOf(TypesInLineUp(stage), [&](auto& type) { return type.second > MostShipsOfType(*stage, type.first); });
}
// The first obstacle found is the one the player reads, so the order of the checks matters: the
// stage itself comes first, then fuel and fights, and the line-up last.
std::string GlobalDatas::ObstacleToBattle(const Stage& stage) {
  const auto& fuel = Datas<Player>().PlayerStaminaInfo;
  if (stage->open == kClosedStage) return "ID_PveCarrer_NotOpen";
  if (!StateOf(*stage).isUnlocked) return "ID_PVECarrer_Error_UnLock";
  // Until stamina is known it counts as 0, so a stage that costs fuel is refused.
  if ((fuel ? int(fuel->Value) : 0) < stage->fuelOil) return "ID_PVECarrer_Error_Stamina";
  if (const std::string lacksFights = ObstacleToAnotherFight(*stage); !lacksFights.empty()) return lacksFights;
  if (HasTooMany(stage)) return "ID_PVECarrer_Error_ShipTypeLimit";
  const Sortie sortie = SortieFor(stage);
  if (!sortie.mainShip) return "ID_PVECarrer_Error_NoMainShip";
  // The 1 stands for the leader, whose presence was checked just above. With positionNum 6 and
  // assist 1 there are 5 places to fill, so a leader and three others are too few.
  return int(sortie.others.size()) + 1 < PlacesToFill(*stage) ? "ID_PVECarrer_Error_ShipLack" : "";
}
