/*
 * Looks up camp texts and the stored state of the camp fight for the pages.
 */
#include "events/camps/camps.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "tables/StdCampText.h"
using namespace PROTO_CAMP_FIGHT;

std::string CampText(int id) {
  const auto row = FindMetaData<StdCampText>(id);
  return row ? std::string(row->text) : "";
}
// Empty before the base data has come, so callers have to check.
Ref<TCampData> CampNow(std::uint32_t id) {
  const auto& data = Datas<CampFight>().mCampBaseData;
  return data ? FindBy(data->CampData, &TCampData::campId, id) : nullptr;
}
bool HasJoinedCamp() {
  const auto& data = Datas<CampFight>().mCampBaseData;
  return data && data->IsJoin;
}
List<Ref<Task>> CampTasks(bool inBattle) {
  const auto& fight = Datas<CampFight>();
  // Also makes sure that mCampBaseData is there for the next line. The returned list is a copy,
  // but its entries refer to the stored tasks.
  if (!HasJoinedCamp()) return {};
  const bool isRed = fight.mCampBaseData->JoincampId == ECampType_Red;
  return inBattle ? (isRed ? fight.CampFightTaskListBattleRed : fight.CampFightTaskListBattleBlue)
                  : (isRed ? fight.CampFightTaskListTaskRed : fight.CampFightTaskListTaskBlue);
}
