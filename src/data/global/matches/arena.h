// The battle that the player is in, or looks at. What a battle that is over leaves: battle_reports.h.
#pragma once
#include "data/global/store.h"

namespace PROTO_ARENA_LOADING {
struct TSM_LOADING_INFO;
}
namespace PROTO_ROOM_WATCH {
struct TSM_ENTER_WATCH;
}

inline namespace GlobalDatas {
struct Arena : Facet {
  Ref<PROTO_ARENA_LOADING::TSM_LOADING_INFO> ArenaLoadingInfo;   // none outside of a battle

  Ref<PROTO_ROOM_WATCH::TSM_ENTER_WATCH> GameWatch;   // another player's battle that is looked at
  bool IsGameWatch = false;                           // the screen is that of a spectator
  int WatchCamp = -2;                                 // -2: none
  bool IsReturnFromClanBattle = false;

  std::uint32_t GetMyLoadingCamp() const;   // the player's, or that of the player who is looked at; 0: none
  int ArenaBattleMode() const;              // the map's type
  void SetArenaBattleMode(int mode);
  int ArenaBattleKillCounter() const;
  int ArenaBattlebountyCount() const;
};

// A task that all players of a battle have.
struct RandomTaskConditionData;
struct RandomTask : Facet {
  std::uint32_t BattleRandomTaskId = 0;                          // of StdRandomWarshipTaskTask; 0: none
  List<Ref<RandomTaskConditionData>> BattleRandomTaskProgress;   // one for each condition

  void ClearBattleRandomTask() {
    BattleRandomTaskId = 0;
    BattleRandomTaskProgress.clear();
  }
};
}
