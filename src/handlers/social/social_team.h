// The team that the player forms with players of any server, for matches or for a stage of PVE. It stands in
// Datas<SocialTeam>(), and changes only when the server says so. Players go by their role ids.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_TEAM {
struct TSCM_TEAM_CHAT_INVITE;
struct TSCM_TEAM_MEMBER_INFO;
struct TSCM_TEAM_VOICE;
struct stTeamChatInfo;
struct stTeamMember;
}
namespace PROTO_SOCIAL_TEAM_PVP {
struct TSCM_TEAMPVP_SEARCH_TEAM;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveSocialTeamTeamInfo;    // the player is in a team, perhaps another one
inline Notification<int> OnDelegateReceiveSocialTeamDelete;   // ETeamType; it is over for him: also when he has left
inline Notification<> OnDelegateReceiveSocialTeamChange;      // anything about the team or its members has changed
inline Notification<const Ref<PROTO_SOCIAL_TEAM::stTeamMember>&> OnDelegateReceiveSocialTeamJoin;
inline Notification<const std::string&> OnDelegateReceiveSocialTeamQuit;   // another member
inline Notification<> OnDelegateReceiveSocialMemberMatchInfo;   // the player's own search has begun, changed or ended
inline Notification<const PROTO_SOCIAL_TEAM_PVP::TSCM_TEAMPVP_SEARCH_TEAM&> OnDelegateReceiveSocialTeamPVPSearchTeam;
inline Notification<const PROTO_SOCIAL_TEAM::TSCM_TEAM_VOICE&> OnDelegateReceiveSocialTeamVoice;
inline Notification<const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE&> OnDelegateReceivePveChatInvite;

// To a team, for matches
void SendToServerSocialTeamCreate(std::uint32_t teamMode, std::uint32_t ship);
void SendToServerSocialCreateSearch(std::uint32_t matchMode, std::uint32_t ship);              // a new one, open to all
void SendToServerSocialTeamPVPCreateSearchTeam(std::uint32_t matchMode, std::uint32_t ship);   // one that others have
void SendToServerSocialTeamCreateSearchTeamCancel();
void SendToServerSocialTeamEnter(const std::string& team, std::uint32_t instance);

void SendToServerSocialTeamQuit();
void SendToServerSocialTeamReady();
void SendToServerSocialTeamUnReady();
void SendToServerSocialTeamChangeWarship(std::uint32_t ship, std::uint32_t replaceShipType);
void SendToServerTEAM_CHANGE_COMMANDER(std::uint32_t commander);
void SendToServerTEAM_CHANGE_POKEMONUID(std::uint32_t pet);

// Invitations
void SendToServerSocialTeamInvite(const List<std::string>& roles);

// For its captain
void SendToServerSocialTeamDelete(const std::string& team);
void SendToServerSocialTeamKick(const std::string& role);
void SendToServerSocialTeamChangeMode(std::uint32_t teamMode);
void SendToServerSocialTeamPveChangeId(std::uint32_t instance);
void SendToServerSocialSearchMember(bool isOpen);
void SendToServerChangeTeamName(const std::string& name);
void SendToServerSocialTeamMatchEnter();
void SendToServerGetMatchServerList();

// What they say
void SendToServerSocialTeamChat(const std::string& text);   // bad words are masked
void SendToServerSocialTeamVoice(const std::string& clip);
void SendToServerSocialTeamChatInvite(const Ref<PROTO_SOCIAL_TEAM::stTeamChatInfo>& team);
}
