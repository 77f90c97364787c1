// Sorts the player's tasks by their types.
#include "data/global/player/tasks.h"

#include <optional>

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdDayRestrict.h"
#include "tables/StdDayTask.h"
#include "tables/StdLiveness.h"
using PROTO_SPECIALTASK::stSpecialTask;

// Looks up the player's usual tasks by type, joins the special tasks with their rules, and decides
// from both which red points the lobby shows. The Has...News functions hold no state: they read
// what is in Tasks at the moment of the call. A type without tasks gives no red point, except that
// everyday tasks also count the chests for the player's rank.
List<Ref<PROTO_TASK::TTaskInfo>> Tasks::GetMTaskInfos(int type) const { return ValueAt(MTaskInfos, type); }

bool Tasks::SetRedPointShow(int type) const {
  const auto isDone = [](auto& task) { return task->status == PROTO_TASK::ETaskStatus_waitReward; };
  const auto isFull = [this](auto& chest) { return StateOf(*chest) == Chest::Full; };
  return AnyOf(GetMTaskInfos(type), isDone) || (type == ETaskType_Everyday && AnyOf(GetEveryDayLivenessData(), isFull));
}
// Both ends of the rank range belong to it: a chest for ranks 3 to 5 is listed at 3 and at 5.
List<Row<StdLiveness>> Tasks::GetEveryDayLivenessData() const {
  const int rank = Datas<Player>().MilitaryRank();
  return SortedBy(&StdLiveness::index, RowsWhere<StdLiveness>([=](const StdLiveness& chest) {
    return chest.military_rank_min <= rank && rank <= chest.military_rank_max;
  }));
}
// Taken is tested first, or a chest already emptied would look Full again, as the points stay
// above its need. With RewardFlag 4, the chest of index 2 is Taken; one of index 1 that needs 60
// is Full at 60 points. Without MLiveness each chest is Filling.
Chest Tasks::StateOf(const StdLiveness& chest) const {   // one bit of the flag for each that was taken
  if (MLiveness && MLiveness->RewardFlag >> (chest.index & 31) & 1) return Chest::Taken;
  return MLiveness && int(MLiveness->Liveness) >= chest.need_liveness ? Chest::Full : Chest::Filling;
}

static std::optional<int> TypeOf(const Ref<stSpecialTask>& task) {   // none: the rules lack it
  const auto row = GetMetaData<StdDayTask>(task->stdid);
  return row ? std::optional(row->TaskType) : std::nullopt;
}
Dict<int, List<std::string>> Tasks::GetDicSpecialTask() const {
  Dict<int, List<std::string>> ids;
  for (const Ref<stSpecialTask>& task : ListSpecialTask)
    if (const auto type = TypeOf(task)) ids[*type].push_back(task->id);
  return ids;
}
List<Ref<stSpecialTask>> Tasks::GetSpecialTaskByType(int type) const {
  // An empty optional equals no number, so a task that the rules lack is left out for every type,
  // 0 included.
  return Where(ListSpecialTask, [=](const Ref<stSpecialTask>& task) { return TypeOf(task) == type; });
}

bool HasTaskNews() {
  const auto& tasks = Datas<Tasks>();
  return tasks.SetRedPointShow(ETaskType_Everyday) || tasks.SetRedPointShow(ETaskType_Achievement);
}
bool IsTrainingDue() {
  // Relies on the order of the status values: whatever stands before ETaskStatus_finish is still
  // due.
  return AnyOf(Datas<Tasks>().GetMTaskInfos(ETaskType_SevenDays),
               [](auto& task) { return task->status < PROTO_TASK::ETaskStatus_finish; });
}
bool HasTrainingNews() { return Datas<Tasks>().SetRedPointShow(ETaskType_SevenDays); }

// The first that is done decides. Some give their reward only to owners of the month card.
bool HasDayTaskNews() {
  constexpr std::uint32_t kDone = 1;
  constexpr int kForMonthCard = 3;   // daytaskcategory
  const auto task = FindBy(Datas<Tasks>().ListSpecialTask, &PROTO_SPECIALTASK::stSpecialTask::status, kDone);
  if (!task) return false;
  // A task without a row of limits counts as news at once. Only category 3 looks at the card,
  // which must exist and have days left.
  const auto limit = GetMetaData<StdDayRestrict>(int(task->stdTaskRestrictId));
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Month);
  return !limit || limit->daytaskcategory != kForMonthCard || (card && card->RemainDays > 0);
}
