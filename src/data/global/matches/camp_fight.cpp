// Finds and sorts the tasks of the camps.
#include "data/global/matches/camp_fight.h"

#include <utility>

#include "data/global/activities/activity_entries.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "tables/StdTaskManage.h"
using PROTO_CAMP_FIGHT::Task;

// Looks up tasks in the four lists, keeps those lists in order and decides whether the lobby has
// news to show. PlaceOf turns a task into a pair that can be compared, CampFightTaskComparer
// compares two of them, and the sort uses that. HasNews searches the same lists by status and
// doesn't depend on their order.
Ref<Task> CampFight::GetCampFightTaskBattleBlue(int id) const {
  return FindBy(CampFightTaskListBattleBlue, &Task::taskstdid, id);
}
Ref<Task> CampFight::GetCampFightTaskBattleRed(int id) const {
  return FindBy(CampFightTaskListBattleRed, &Task::taskstdid, id);
}
Ref<Task> CampFight::GetCampFightTaskTaskBlue(int id) const {
  return FindBy(CampFightTaskListTaskBlue, &Task::taskstdid, id);
}
Ref<Task> CampFight::GetCampFightTaskTaskRed(int id) const {
  return FindBy(CampFightTaskListTaskRed, &Task::taskstdid, id);
}

static std::pair<int, int> PlaceOf(const Task& task) {
  enum { CanTake = 1, Over, Expired };
  const auto row = GetMetaData<StdTaskManage>(task.taskstdid);
  // A task missing from the table still sorts, with 0 as its second key.
  const int place = row ? row->protoID : 0;
  // Pairs compare by the first number, so status outweighs protoID: {-1, 9} stands before {0, 2},
  // and protoID decides only within a group.
  switch (task.status) {
    case CanTake: return {-1, place};
    case Over:
    case Expired: return {1, place};
    default: return {0, place};
  }
}
int GlobalDatas::CampFightTaskComparer(const Task& a, const Task& b) {
  // Two bools subtracted give -1, 0 or 1; for {-1, 9} against {0, 2} it is 0 - 1 = -1.
  return (PlaceOf(a) > PlaceOf(b)) - (PlaceOf(a) < PlaceOf(b));
}

void CampFight::SortAllCampFightTaskData() {
  for (List<Ref<Task>>* tasks : {&CampFightTaskListBattleBlue, &CampFightTaskListTaskBlue, &CampFightTaskListBattleRed,
                                 &CampFightTaskListTaskRed})
    Sort(*tasks, [](const Ref<Task>& a, const Ref<Task>& b) { return CampFightTaskComparer(*a, *b) < 0; });
}

bool CampFight::HasNews() const {
  if (!GetCampFightInActiveState()) return false;
  if (mCampBaseData && !mCampBaseData->IsJoin) return true;
  const bool isRed = mCampBaseData && mCampBaseData->JoincampId == PROTO_CAMP_FIGHT::ECampType_Red;
  // Must stay equal to CanTake in PlaceOf, which is local there and can't be used here.
  constexpr std::uint32_t kCanTake = 1;
  return FindBy(isRed ? CampFightTaskListBattleRed : CampFightTaskListBattleBlue, &Task::status, kCanTake) ||
         FindBy(isRed ? CampFightTaskListTaskRed : CampFightTaskListTaskBlue, &Task::status, kCanTake);
}

bool HasCampFightNews() { return Datas<CampFight>().HasNews(); }
