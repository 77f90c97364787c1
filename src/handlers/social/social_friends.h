// Friends on all servers. They go by their role ids; who they are comes on its own (handlers/player/role_queries.h).
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Friends>(); these say what has changed.
inline Notification<> OnDelegateReceiveSocialFrneidList, OnDelegateReceiveSocialFriendApplyList,
    OnDelegateReceiveSocialFriendDelete, OnDelegateReceiveSocialFriendUpadateRelation,
    OnDelegateReceiveSocialFrneidOnline, OnDelegateReceiveSocialFrneidOffline;

void SendToServerSocialFriendList();
void SendToServerSocialFriendApplyList();
void SendToServerSocialBlackList();
void SendToServerSocialFriendAdd(const std::string& role);
void SendToServerSocialFriendDelete(const std::string& role);
void SendToServerSocialFriendAccept(const std::string& role);
void SendToServerSocialFriendRefuse(const std::string& role);
void SendToServerAddSocialBlackList(const std::string& role, std::uint32_t time);
void SendToServerRemoveSocialBlackList(const std::string& role);
}
