// The guild's PVE: a team for each stage.
#pragma once
#include "engine/lang.h"
#include "messages/PROTO_PVE_ROOM.h"

// Offers the screens the notifications and the requests of the guild's PVE. A request returns
// nothing; its effect shows when guild_pve.cpp has merged the server's message and calls the
// notification, which carries that same message. The notifications are inline variables, so all
// who include this share one object of each.
inline namespace NetDataReceiver_Depot {
// The state is in Datas<GuildPve>(); these say what has changed.
inline Notification<const PROTO_PVE_ROOM::TSM_PVE_INFO&> OnReceivePVEInfoDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_ADD_TEAM_MEMBER&> OnReceivePVEAddTeamMemberDelegate;
// Leaving and being kicked are told apart, so whoever follows a team's members must listen to this
// and to the next.
inline Notification<const PROTO_PVE_ROOM::TSM_QUIT_TEAM_MEMBER&> OnReceivePVEQuitTeamMemberDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_KICK_TEAM_MEMBER&> OnReceivePVEKickTeamMemberDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_UPDATE_WARSHIP&> OnReceivePVEUpdateWarShipDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_UPDATE_REDAY&> OnReceivePveUpdateReadayDelegate;
// Called for any team, even when the new captain wasn't found, so check pve_id before using it.
inline Notification<const PROTO_PVE_ROOM::TSM_CHANGE_CAPTAIN&> OnReceivePveChangeCaptainDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_REMOVE_TEAM&> OnReceivePveRemoveTeamDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_UPDATE_PVE_CD&> OnReceivePveUpdatePveCdDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_UPDATE_CHALLEGE&> OnReceivePveUpdateChallegeDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_UPDATE_PVE_STATUS&> OnReceivePveUpdatePveStatusDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_UPDATE_JOIN_PVE&> OnReceivePveUpdateJoinPveDelegate;
inline Notification<const PROTO_PVE_ROOM::TSM_REMOVE_CD&> OnReceivePveRemoveCDDelegate;

// Shows the waiting sign until the info arrives; the other requests don't.
void SendToServerPVEInfoList();
void SendToServerPveOpenPveUI();
void SendToServerPveClosePveUI();
void SendToServerPveAskOpenPve(std::uint32_t pve);
void SendToServerPveAskClearCD(std::uint32_t pve);
void SendToServerPveAskBuyChallenge();

// The team of a stage
void SendToServerPveJoinTeam(std::uint32_t pve);
void SendToServerPveQuitTeam(std::uint32_t pve);
// `role` is the one to be removed, not the one who asks.
void SendToServerPveKick(std::uint32_t pve, const std::string& role);
void SendToServerPveChangeWarShip(std::uint32_t pve, const std::string& role, std::uint32_t warship);
void SendToServerPveReady(std::uint32_t pve);
void SendToServerPveCancelReady(std::uint32_t pve);
void SendToServerPveMatchEnter(std::uint32_t pve);
// One message carries all the roles invited.
void SendToServerPveAskInvite(std::uint32_t pve, const List<std::string>& roles);
}
