// Asks for the roles of other players. Those that were answered stand in Datas<Friends>().SocialOtherPlayerInfo.
#pragma once
#include "engine/lang.h"

namespace PROTO_COMMON {
struct TRoleInfo;
struct TSM_SIMP_ROLE_INFO;
struct TSM_QUERY_ROLE_INFO;
struct TSM_QUERY_ROLE_INFO_BAT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_COMMON::TSM_QUERY_ROLE_INFO&> OnReceiveQueryRoleInfo, OnReceiveOthersUserInfoForPresent;
inline Notification<const PROTO_COMMON::TSM_QUERY_ROLE_INFO_BAT&> OnReceiveQueryRoleInfoBat;
inline Notification<> OnDelegateReceiveSocialBlackList, OnReceiveRichManGameRanking;   // lists that name such roles

inline Notification<const PROTO_COMMON::TSM_SIMP_ROLE_INFO&> OnDelegateReciveFindSimpleRoleInfo;

void SendToServerQueryRoleInfoBat(const List<std::string>& roles);
// What is known of a role; asks the server when that is nothing, or old. The answer comes later.
Ref<PROTO_COMMON::TRoleInfo> GetSocialOtherPlayerInfo(const std::string& roleId, bool bNeedUpdate = false);
// For lists: those that aren't known are asked for once, all of a frame together. OnReceiveQueryRoleInfoBat tells.
Ref<PROTO_COMMON::TRoleInfo> RoleInList(const std::string& roleId);
// Whether a role belongs to an account of the chat; none: the lobby hasn't told yet, and is asked.
std::optional<bool> IsRoleOf(const std::string& roleId, const std::string& account);
// GroupID: the game server on which the role plays.
void SendToServerRoleInfo(const std::string& roleID);   // ShowProfile: the answer opens his page
void SendToServerRoleInfo(const std::string& roleID, std::uint32_t groupID);
void SendToServerRoleInfoByName(const std::string& name, std::uint32_t groupID);
void SendToServerRoleInfoForPresents(const std::string& roleID);   // wherever he plays
// Only what a line of the chat needs
void SendFindSimpleRoleInfoByName(const std::string& name);
}
