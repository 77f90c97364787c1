// The team in which the player goes into matches.
#pragma once
#include "engine/lang.h"
#include "messages/PROTO_CLIENT_TEAM.h"

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Team>(); these say what has changed.
inline Notification<> OnReceiveTeamInfo, OnReceiveDisbandTeam;   // the player is in another team; in none any more
inline Notification<const PROTO_CLIENT_TEAM::TMemberInfo&> OnReceiveAddMember, OnReceiveUpdateMemberInfo;
inline Notification<const PROTO_CLIENT_TEAM::TMemberInfo&> OnReceiveUpdateWarship;
inline Notification<int> OnReceiveRemoveMember;   // whose place is free again
inline Notification<const PROTO_CLIENT_TEAM::TSM_UPDATE_REDAY&> OnReceiveUpdateReady;
inline Notification<const PROTO_CLIENT_TEAM::TSM_CHANGE_CAPTAIN&> OnReceiveTeamChangeCpatain;
inline Notification<const PROTO_CLIENT_TEAM::TSM_UPDATE_MODE&> OnReceiveUpdateMode;
inline Notification<const PROTO_CLIENT_TEAM::TSM_RESULT&> OnReceiveResult;
inline Notification<const PROTO_CLIENT_TEAM::TSM_VOICE&> OnReceiveRealVoice;
inline Notification<const PROTO_CLIENT_TEAM::TSM_CHAT_TEAM_FULL&> OnReceiveTeamFull;

void SendToServerCreateTeam(const PROTO_CLIENT_TEAM::TCM_CREATE_TEAM& team);
void SendToServerInviteMember(const List<std::string>& roles);
void SendToServerOuitTeam();
void SendToServerKickTeam(const std::string& role);
void SendToServerDisbandTeam();
void SendToServerChangeMode(std::uint32_t battleMode, std::uint32_t teamMode);
void SendToServerChangeWarship(std::uint32_t warship);
void SendToServerReady();
void SendToServerCancelReady();
void SendToServerMatchNeter();   // the captain looks for a match

void SendToServerTeamChatContent(const std::string& text);
void SendToServerPlayerVoice(const std::string& clip);
void SendToServerChatInvite(const PROTO_CLIENT_TEAM::TCM_CHAT_INVITE& invitation);   // to all who read the chat
void SendToServerChatAccept(const PROTO_CLIENT_TEAM::TCM_CHAT_ACCEPT& answer);
}
