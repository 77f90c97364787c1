// The first week of a new captain: tasks for each of its days, a prize for a day that is done, and prizes along a bar
// that all finished tasks move.
#pragma once
#include "data/global/activities/prize.h"
#include "data/global/store.h"

struct StdNew7DayStage;
struct StdTaskManage;
namespace PROTO_THE7DAYACTIVITY {
struct TSM_GUIDE_REWARD;
struct Task;
}

inline namespace GlobalDatas {
struct NewcomerWeek : Facet {
  static constexpr int kDays = 7;
  List<Ref<PROTO_THE7DAYACTIVITY::Task>> TaskList;
  Ref<PROTO_THE7DAYACTIVITY::TSM_GUIDE_REWARD> Rewards;   // none: not told yet

  int OpenDays() const;   // one more with each midnight since the role was made; soon more than there are
  List<Row<StdTaskManage>> TasksOf(int day) const;   // those with a prize first, finished ones last
  int FinishedTasksOf(int day) const;
  int ProgressOf(const StdTaskManage& task) const;
  Prize StateOf(const StdTaskManage& task) const;
  Prize StateOf(const StdNew7DayStage& stage) const;
  Prize StateOfDay(int day) const;
  bool HasNews(int day) const;   // a task's prize waits
};
}

bool HasNewcomerNews();   // on any of its days
