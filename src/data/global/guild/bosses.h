// The guild's boss, fought by teams of its members, and the boss of the whole server.
#pragma once
#include "data/global/store.h"

namespace PROTO_FLEET_BOSS {
struct TMemberInfo;
struct TSM_BOSS_AWARD_INFO;
struct TSM_BOSS_FIGHT_TEAM_INFO;
struct TSM_BOSS_PERSONAL_INFO;
struct TSM_BOSS_PVE_INFO;
struct TSM_BOSS_TEAM_INFO;
struct TSM_BOSS_UPDATE_HP;
struct TTeamInfoSimp;
}
namespace PROTO_WORLDBOSS {
struct TSM_WORLDBOSS_INFO;
struct TSM_WORLDBOSS_TIMEINFO;
}

inline namespace GlobalDatas {
struct GuildBoss : Facet {
  // The last message of each kind; handlers change them in place.
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_TEAM_INFO> BossTeamInfo;              // the player's team
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_FIGHT_TEAM_INFO> BossFightTeamInfo;   // the one that fights now
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_PVE_INFO> BossPveInfo;
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_UPDATE_HP> FleetBOSSHP;
  List<Ref<PROTO_FLEET_BOSS::TTeamInfoSimp>> BossTeamInfoSimpS;
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_PERSONAL_INFO> BossPersonalInfo;
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_AWARD_INFO> BossAwardInfo;

  Ref<PROTO_FLEET_BOSS::TMemberInfo> GetBossTeamMemberInfo(const std::string& id) const;
  bool FleetBossTeamIsCaptain(const std::string& roId) const;
};

struct WorldBoss : Facet {
  Ref<PROTO_WORLDBOSS::TSM_WORLDBOSS_INFO> WorldBossInfo;
  Ref<PROTO_WORLDBOSS::TSM_WORLDBOSS_TIMEINFO> WorldBossTimeInfo;

  bool GetShowRedPoint() const;   // it lives, and the player may fight
};
}

// For the lobby's button, and whoever else asks
bool IsWorldBossDue();
bool HasWorldBossNews();
