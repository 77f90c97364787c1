// Modes of matches, PVE stages, and tasks during a battle.
#pragma once
#include "data/global/store.h"

namespace PROTO_CLIENT_ARENA_RANDOM_TASK {
struct RANDOM_TASK_INFO;
}
namespace PROTO_PVE_ROOM {
struct TPVE;
struct TPlayerCD;
}

inline namespace GlobalDatas {
namespace MatchEntrance {   // MatchModeData::EntranceFeatures
enum { Battle = 1, Ladder, GuildPve, Rooms, Together, Diamonds, Career, Esports };
}
struct MatchModeData {   // from StdRoomMatchMode, in the player's language
  int ModeID = 0, Stamina = 0, NeedShipLV = 0;
  std::int64_t OpenTime = 0, EndTime = 0;
  std::string ModeName, ModeNameDesc;
  int IsTeamOpen = 0;
  std::string TeamDesc;
  int LimitType = 0;
  std::string ShipDesc, BGName, ParName, ShipDesc2;   // its card: a picture, an effect
  int EntranceFeatures = 0, EntranceDisplay = 0;
  std::string Tips5;
};

struct PveInfo {
  Ref<PROTO_PVE_ROOM::TPVE> pve;
  Ref<PROTO_PVE_ROOM::TPlayerCD> Cd;
  PveInfo();   // both are there, empty
};

struct RandomTaskConditionData {
  Ref<PROTO_CLIENT_ARENA_RANDOM_TASK::RANDOM_TASK_INFO> TaskInfo;
  std::uint32_t ProgressValue = 0;   // in this battle
  RandomTaskConditionData();         // with an empty task
};
}
