// The fight of two camps, red and blue: each has tasks in battle and others.
#pragma once
#include "data/global/store.h"

namespace PROTO_CAMP_FIGHT {
struct Task;
}

inline namespace GlobalDatas {
struct CampFight : Facet {
  using Task = PROTO_CAMP_FIGHT::Task;

  std::uint32_t CampOwnScore = 0;   // the player's
  // Rewards that wait come first, what is over comes last.
  List<Ref<Task>> CampFightTaskListBattleBlue, CampFightTaskListTaskBlue;
  List<Ref<Task>> CampFightTaskListBattleRed, CampFightTaskListTaskRed;

  // By taskstdid
  Ref<Task> GetCampFightTaskBattleBlue(int stdId) const;
  Ref<Task> GetCampFightTaskBattleRed(int stdId) const;
  Ref<Task> GetCampFightTaskTaskBlue(int stdId) const;
  Ref<Task> GetCampFightTaskTaskRed(int stdId) const;

  void SortAllCampFightTaskData();   // after each change
};
int CampFightTaskComparer(const PROTO_CAMP_FIGHT::Task& taskA,
                          const PROTO_CAMP_FIGHT::Task& taskB);   // below 0: A first
}
