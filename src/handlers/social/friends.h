// Friends on this server: who they are, gifts of fuel, and players who are blocked.
#pragma once
#include "engine/lang.h"

namespace PROTO_FRIEND {
struct TSM_FRIEND_FIND_ADD;
struct TSM_FRIEND_VIT_RECV;
struct TSM_FRIEND_VIT_SEND;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Friends>(); these say what has changed.
inline Notification<> OnDelegateReceiveFrneidList, OnDelegateReceiveFriendAppend, OnReceiveFriendUpdate;
inline Notification<> OnUpdateFriendRedPoint, OnReceiveFriendAccept, OnReceiveFriendFlag;
inline Notification<> OnReceiveFriendRecommend, OnReceiveUpdataFriendNumber, OnReceiveVitInfo;
inline Notification<> OnDelegateReceiveBlackList, OnUpdateFriendBlackList;
inline Notification<const PROTO_FRIEND::TSM_FRIEND_FIND_ADD&> OnReceiveFriendFind;
inline Notification<const PROTO_FRIEND::TSM_FRIEND_VIT_SEND&> OnUpdateVitHandselInfo;
inline Notification<const PROTO_FRIEND::TSM_FRIEND_VIT_RECV&> OnUpdateVitReceiveInfo;

void SendToServerFriendList();
void SendToServerFriendRecommend();
void SendToServerFriendFind(const std::string& name);
void SendToServerFriendAdd(const std::string& role);
void SendToServerFriendOPT(int relation, int type);   // E_FRIEND_OPT_TYPE

void SendToServerFriendHandselEngery(int relation);   // fuel for a friend
void SendToServerFriendReceiveEngery(int relation);   // from one
void SendToServerFriendOneKeyHandsel(const List<std::uint32_t>& relations);
void SendToServerFriendOneKeyReceive();

void SendToServerAddBlackList(const std::string& role, int relation);
void SendToServerRemoveBlackList(const std::string& role);
}
