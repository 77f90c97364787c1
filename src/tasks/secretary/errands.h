// What the secretary knows of each entry: how far the player is with it, whether it is on, and where it is done.
#pragma once
#include <string>

#include "engine/lang/ref.h"

struct StdSecretaryTask;
namespace PROTO_KEEPSAKE {
struct TSCM_TASK_INFO;
}
namespace PROTO_RANKING {
struct TSheetRow;
}

namespace Secretary {
enum class TaskType {   // TaskChildType
  None,
  MilitaryRank,
  PveCareer,
  EveryDayTask,
  DayTask,
  AllBattle,
  WorldBoss,
  DiamondBattle,
  Freighter,
  ShipAdviser,
  Exclusive,
  CollectShip,
  PeakGlory,
  Different
};
struct Answers {   // of the servers, about the chosen ship; none: not yet
  Ref<PROTO_RANKING::TSheetRow> rank;
  Ref<PROTO_KEEPSAKE::TSCM_TASK_INFO> keepsake;
};

std::string GetTaskProgress(TaskType type, const Answers& answers);   // "3/10", a name, or nothing
bool IsDue(TaskType type);                                            // else it isn't listed
bool IsHot(TaskType type);                                            // right now
void GoTo(const StdSecretaryTask& entry);
}
