// The guild's boss: the teams that fight it, and what they get.
#pragma once
#include "engine/lang.h"

namespace PROTO_FLEET_BOSS {
struct TSM_BOSS_QUIT_TEAM_MEMBER;
struct TSM_TEAM_VOICE;
struct TShipAi;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<GuildBoss>(); these say what has changed.
inline Notification<> OnDelegateReceiveBossTeamInfo, OnDelegateReceiveAddTeamMember;
inline Notification<const PROTO_FLEET_BOSS::TSM_BOSS_QUIT_TEAM_MEMBER&> OnDelegateReceiveBossQuitTeamMember;
inline Notification<> OnDelegateReceiveBossUpdateWarship, OnDelegateReceiveBossUpdateReady;
inline Notification<> OnDelegateReceiveBossChangeCaptain, OnDelegateReceiveChangeBossTeamName;
inline Notification<> OnDelegateReceiveTeamInfoSimp, OnDelegateReceiveTeamInfoSimpUpdate;   // the list of teams
inline Notification<> OnDelegateReceiveBossPveInfo, OnDelegateReceiveBossUpdateState;
inline Notification<> OnDelegateReceiveBossAwardInfo;
inline Notification<> OnDelegateReceiveBossPersonalInfo, OnDelegateReceiveBossFightTeamInfo;
inline Notification<> OnDelegateReceiveFleetBossChat;
inline Notification<const PROTO_FLEET_BOSS::TSM_TEAM_VOICE&> OnDelegateReceiveFleetBossChatVoice;

void ForgetHunt();                 // he has left the guild
void SendToServerBossInfo();       // all but its points
void SendToServerBossUpdateHP();   // and these
void SendToServerCreateBossTeam();
void SendToServerJoinBossTeam(const std::string& team);
void SendToServerQuitBossTeam(const std::string& team);
void SendToServerBossKick(const std::string& team, const std::string& role);
void SendToServerBossChangeWarship(const std::string& team, std::uint32_t ship);
void SendToServerBossReady(const std::string& team, bool isReady);
void SendToServerBossInvite(const std::string& team, const List<std::string>& roles);
void SendToServerBossTeamName(const std::string& team, const std::string& name);
void SendToServerBossChat(const std::string& text);
void SendToServerBossTeamVoiceChat(const std::string& clip);
void SendToServerBossEnter(const std::string& team);
void SendToServerBossEnterSingle(std::uint32_t ship, const List<Ref<PROTO_FLEET_BOSS::TShipAi>>& escorts);
void SendToServerBossGetAward();
void SendToServerBossPersonalInfo();   // who did how much damage
}
