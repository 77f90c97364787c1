// Lucky shooting: wheels of fortune, of which several may run at once.
#pragma once
#include "data/global/store.h"

struct StdLuckyShootingReward;
namespace PROTO_LUCKYSHOOTING {
struct TSM_LUCKYSHOOTING_ACTIVITYLIST;
struct TSM_LUCKYSHOOTING_HITITEM;
struct TSM_LUCKYSHOOTING_INFO;
struct TSM_LUCKYSHOOTING_REWARDRECORDS;
struct TSM_LUCKYSHOOTING_TASKLIST;
struct Task;
}

inline namespace GlobalDatas {
struct LuckyShootData;

struct LuckyShooting : Facet {
  using Task = PROTO_LUCKYSHOOTING::Task;

  void UpdataLuckyShootingTaskList(const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_TASKLIST& info);
  void UpdataLuckyShootingInfo(const Ref<PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_INFO>& info);
  void ClearInvalidLuckyShootingData(const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_ACTIVITYLIST& info);
  void UpdataLuckyShootingRewardRecord(const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_REWARDRECORDS& info);
  void UpdataLuckyShootingHitItemRecord(const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_HITITEM& info);

  const Dict<std::uint32_t, Ref<LuckyShootData>>& GetAllLuckyShootData() const { return mLuckyShootDataDic; }
  Ref<LuckyShootData> GetLuckyShootData(std::uint32_t activityid) const;
  Ref<Task> GetLuckTaskData(const std::string& taskId) const;     // of any wheel, also of one that is over
  bool IsHasRateInLuckyShootData(std::uint32_t activity) const;   // a rare item is on its board

 private:
  Dict<std::uint32_t, Ref<LuckyShootData>> mLuckyShootDataDic;
  Dict<std::string, Ref<Task>> mLuckyShootTaskDic;
};
List<Row<StdLuckyShootingReward>> ChestsOfWheel(std::uint32_t activity);   // as many as it has places for
bool HasWheelNews(std::uint32_t activity);                                 // a ticket, or something to take
bool HasWheelsNews();   // the player hasn't seen them yet, or there is something to take
}

// For the lobby's button, and whoever else asks
bool IsPlayerDrawDue();   // any kind of draw that players open themselves
