// The fight of two camps, red and blue: each has tasks in battle and others.
#pragma once
#include "data/global/store.h"

namespace PROTO_CAMP_FIGHT {
struct TSM_CAMP_BASE_DATA;
struct Task;
}

inline namespace GlobalDatas {
struct CampFight : Facet {
  using Task = PROTO_CAMP_FIGHT::Task;

  Ref<PROTO_CAMP_FIGHT::TSM_CAMP_BASE_DATA> mCampBaseData;   // both camps, and the player's; none: not asked for yet
  std::uint32_t CampOwnScore = 0;                            // the player's
  // Rewards that wait come first, what is over comes last.
  List<Ref<Task>> CampFightTaskListBattleBlue, CampFightTaskListTaskBlue;
  List<Ref<Task>> CampFightTaskListBattleRed, CampFightTaskListTaskRed;

  // By taskstdid
  Ref<Task> GetCampFightTaskBattleBlue(int stdId) const;
  Ref<Task> GetCampFightTaskBattleRed(int stdId) const;
  Ref<Task> GetCampFightTaskTaskBlue(int stdId) const;
  Ref<Task> GetCampFightTaskTaskRed(int stdId) const;

  void SortAllCampFightTaskData();   // after each change
  bool HasNews() const;              // while it is fought: no camp chosen yet, or a reward waits
};
int CampFightTaskComparer(const PROTO_CAMP_FIGHT::Task& taskA,
                          const PROTO_CAMP_FIGHT::Task& taskB);   // below 0: A first
}

// For the lobby's button, and whoever else asks
bool HasCampFightNews();
