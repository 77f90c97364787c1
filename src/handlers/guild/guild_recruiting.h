// How guilds find members: invitations, letters, and calls in the chat.
#pragma once
#include "engine/lang.h"

namespace PROTO_CLIENT_FLEET {
struct TAllotPermission;
struct TSM_FLEET_RECRUIT_LIST;
struct TSM_UPDATE_FLEET_EMAIL_SENDCNT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_CLIENT_FLEET::TSM_FLEET_RECRUIT_LIST&> DelegateOnReceiveFleetRecruitList;
inline Notification<const PROTO_CLIENT_FLEET::TSM_UPDATE_FLEET_EMAIL_SENDCNT&> DelegateOnReceiveFleetEmailSend;
// What Datas<GuildInvitations>() has
inline Notification<> DelegateOnReceiveFleetRecruitInviteList, DelegateOnReceiveFleetRecruitMemberAgree;
inline Notification<> DelegateOnReceiveFleetRecruitMemberRefuse, DelegateOnReceiveFleetRecruitChooseAccept;
inline Notification<> DelegateOnReceiveGuildFleetPermission;

// For the guild
void OnSendServerFleetRecruitList(const std::string& guild, std::uint32_t roleLevel, std::uint32_t shipType);
void OnSendServerFleetRecruitMember(const List<std::string>& roles, const std::string& guild);
void OnSendServerFleetEmail(const std::string& guild);
void OnSendServerFleetPermission();
void OnSendServerFleetPermissionUpdate(bool isAdd, const List<Ref<PROTO_CLIENT_FLEET::TAllotPermission>>& permissions,
                                       bool isShowTips);
void OnSendToServerGuildGlobalInvitation();                       // to all on this server
void OnSendToServerGuildAskChatInvite(const std::string& role);   // through a line of the chat
// For the player
void OnSendToServerGuildAcceptChatInvite(const std::string& guild);
void OnSendServerFleetRecruitInviteList();
void OnSendServerFleetRecruitMemberAgree(const std::string& guild);
void OnSendServerFleetRecruitMemberRefuse(const std::string& guild);
void OnSendServerFleetRecruitChooseAccept(bool isAccept);   // whether guilds may ask at all
}
