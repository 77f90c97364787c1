// Keeps the tasks of activities by activity, and reward cards.
#include "data/global/activities/activity_tasks.h"

#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
using namespace PROTO_ACTIVITY_REWARD_CARD;
using namespace PROTO_ACTIVITY_TASK;

// Stores what the server reports about activity tasks and reward cards, and finds it again by id.
// Task data is kept by TaskID and the player's progress in one list per activity, so both are
// needed to describe a task in full. Cards arrive as a whole list or one at a time.
void ActivityTasks::AddActTaskData(const Ref<TTaskData>& data) { ActTaskDatas[data->TaskID] = data; }
Ref<TTaskData> ActivityTasks::GetActTaskData(std::uint32_t taskId) const { return ValueAt(ActTaskDatas, taskId); }

void ActivityTasks::AddActTaskInfo(const Ref<TTaskInfo>& info) {
  // Indexing creates the activity's list when its first task arrives.
  PutBy(ActTaskInfos[info->ActivityID], info, &TTaskInfo::TaskID);
}
void ActivityTasks::DelActTaskInfo(const TTaskInfo& info) {
  // TryGet keeps an unknown activity from getting a list. Removing the last task leaves an empty
  // list behind.
  if (auto* tasks = ActTaskInfos.TryGet(info.ActivityID)) RemoveBy(*tasks, &TTaskInfo::TaskID, info.TaskID);
}
List<Ref<TTaskInfo>> ActivityTasks::GetActTaskInfo(std::uint32_t activity) const {
  return ValueAt(ActTaskInfos, activity);
}
Ref<TTaskInfo> ActivityTasks::GetActTaskInfo(std::uint32_t activity, std::uint32_t taskId) const {
  return FindBy(GetActTaskInfo(activity), &TTaskInfo::TaskID, taskId);
}

void ActivityTasks::UpdateCARD_LISTCARD_LIST(const TSCM_ARC_CARD_LIST& list) {
  // Cleared first, so that cards missing from the new list disappear. If a card is listed twice,
  // the first one stays.
  Datas_ActivityRewardCard.Clear();
  for (const auto& card : list.Card_List)
    if (!Datas_ActivityRewardCard.Contains(card->CardId)) Datas_ActivityRewardCard[card->CardId] = card;
}
void ActivityTasks::UpdateARC_INFO(const TSCM_ARC_INFO& info) {
  // Card_Info must be set, since its id is read without a check.
  Datas_ActivityRewardCard[info.Card_Info->CardId] = info.Card_Info;
}
Ref<TARCard> ActivityTasks::GetActivityRewardCardById(std::uint32_t cardId) const {
  return ValueAt(Datas_ActivityRewardCard, cardId);
}
