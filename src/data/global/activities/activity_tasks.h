// The tasks of activities, and cards that reward each day.
#pragma once
#include "data/global/store.h"

namespace PROTO_ACTIVITY_REWARD_CARD {
// Declares the store for activity tasks and daily reward cards, which messages fill and other code
// queries by id. What a task asks and how far the player is are held apart, joined by TaskID.
struct TARCard;
struct TSCM_ARC_CARD_LIST;
struct TSCM_ARC_INFO;
}
namespace PROTO_ACTIVITY_TASK {
struct TTaskData;
struct TTaskInfo;
}

inline namespace GlobalDatas {
struct ActivityTasks : Facet {
  using TTaskInfo = PROTO_ACTIVITY_TASK::TTaskInfo;

  Dict<std::uint32_t, Ref<PROTO_ACTIVITY_TASK::TTaskData>> ActTaskDatas;   // what is asked, by TaskID
  // TaskID tells the tasks within one list apart.
  Dict<std::uint32_t, List<Ref<TTaskInfo>>> ActTaskInfos;                  // how far the player is, by activity

  void AddActTaskData(const Ref<PROTO_ACTIVITY_TASK::TTaskData>& data);
  Ref<PROTO_ACTIVITY_TASK::TTaskData> GetActTaskData(std::uint32_t taskId) const;
  void AddActTaskInfo(const Ref<TTaskInfo>& info);
  void DelActTaskInfo(const TTaskInfo& info);
  // Drops all tasks of an activity, while the overload above takes out a single one. The task data
  // in ActTaskDatas stays.
  bool DelActTaskInfo(std::uint32_t actId) { return ActTaskInfos.Remove(actId); }
  List<Ref<TTaskInfo>> GetActTaskInfo(std::uint32_t actId) const;
  Ref<TTaskInfo> GetActTaskInfo(std::uint32_t actId, std::uint32_t taskId) const;

  Dict<std::uint32_t, Ref<PROTO_ACTIVITY_REWARD_CARD::TARCard>> Datas_ActivityRewardCard;   // by card
  // Replaces all cards, whereas UpdateARC_INFO sets just one.
  void UpdateCARD_LISTCARD_LIST(const PROTO_ACTIVITY_REWARD_CARD::TSCM_ARC_CARD_LIST& list);
  void UpdateARC_INFO(const PROTO_ACTIVITY_REWARD_CARD::TSCM_ARC_INFO& info);
  Ref<PROTO_ACTIVITY_REWARD_CARD::TARCard> GetActivityRewardCardById(std::uint32_t cardId) const;
};
}
