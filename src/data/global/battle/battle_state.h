// What battle messages leave for the battle's screens: towers to climb, rewards to roll for, skills to choose from.
#pragma once
#include "data/global/store.h"

struct StdBuffIcon;
namespace PROTO_ARENA_LOGIC {
struct TRollReward;
struct TSM_ROLL_REPORTFROM;
struct TSM_TOWER_CLIMBING_DATA;
struct TSM_TOWER_CLIMBING_PLAYER_STATE;
}
namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_RAND_REQUEST_INFO;
}

inline namespace GlobalDatas {
enum BattleSceneStatus_t : int {   // servers may send others
  BattleSceneStatus_NULL,
  BattleSceneStatus_Loading,
  BattleSceneStatus_FightReady,
  BattleSceneStatus_Fighting,
  BattleSceneStatus_Stoping,
  BattleSceneStatus_RollReward
};

struct BattleState : Facet {
  Ref<PROTO_ARENA_SKILL::TSM_SKILL_RAND_REQUEST_INFO> SkillRandRequestInfo;   // waits for the battle's screen
  int TeamBountyScore = 0, EnemyBountyScore = 0;
  int TianTiMyTeamScore = 0, TianTiEnemyTeamScore = 0;   // on the ladder, of each team
  std::string SunkBy;                                    // the player's ship, last time: a sentence

  // The tower. Its screen takes what came and resets the status.
  Ref<PROTO_ARENA_LOGIC::TSM_TOWER_CLIMBING_DATA> BattleClimbingTowerInfo;
  Ref<PROTO_ARENA_LOGIC::TSM_TOWER_CLIMBING_PLAYER_STATE> BattleClimbingPlayerState;
  BattleSceneStatus_t BattleSceneStatus = BattleSceneStatus_NULL;
};

// Rounds in which the players of a battle roll for a reward.
struct RollRewards : Facet {
  List<Ref<PROTO_ARENA_LOGIC::TRollReward>> RollRewardList;               // by round
  List<Ref<PROTO_ARENA_LOGIC::TSM_ROLL_REPORTFROM>> RollReportFromList;   // in order of arrival

  void SetRollRewardList(const List<Ref<PROTO_ARENA_LOGIC::TRollReward>>& rewards);
  void UpdateRollRewardInfo(const Ref<PROTO_ARENA_LOGIC::TRollReward>& rollReward);   // of a known round
  void AddRollReportFrom(const PROTO_ARENA_LOGIC::TSM_ROLL_REPORTFROM& reportFrom);
  Ref<PROTO_ARENA_LOGIC::TRollReward> GetRollRewardInfoByRound(std::uint32_t round) const;
  std::uint32_t GetCurRollRewardRound() const;   // 1 when all are over
  bool RollRewardRoundCompleted() const;
};

// Flowers and eggs that the players of the last battle gave each other.
struct FlowersAndEggs : Facet {
  Dict<std::string, std::uint32_t> Flower, Egg;   // by player

  List<std::string> OwnFlowers, OwnEggs;   // to whom the player has given some

  void FlowerAndEggClear() {
    Flower.Clear();
    Egg.Clear();
    OwnFlowers.clear();
    OwnEggs.clear();
  }
  void UpDateFlower(const std::string& playerId, std::uint32_t Cnt) { Flower[playerId] += Cnt; }
  void UpDateEgg(const std::string& playerId, std::uint32_t Cnt) { Egg[playerId] += Cnt; }
  std::uint32_t GetFlowerNum(const std::string& playerId) const;
  std::uint32_t GetEggNum(const std::string& playerId) const;
};

bool BuffIsBad(const std::string& buffIconName);
List<Row<StdBuffIcon>> GetStdBuffIcons();
}
