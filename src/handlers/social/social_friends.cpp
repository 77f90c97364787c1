// Keeps relations with players of other servers, and asks who they are.
#include "handlers/social/social_friends.h"

#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "handlers/player/role_queries.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_MAIN.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_FRIEND;
using namespace PROTO_SOCIAL_MAIN;

// Keeps the friends, applications and black list of Datas<Friends>() as the server reports them.
// Requests change nothing here; the lists follow when the answers arrive through the table at the
// end. Relations carry ids, so the handlers that bring some also query the roles behind them,
// whose answer is handled elsewhere. Listeners are told after the data has changed, possibly
// before those roles are known.
inline namespace NetDataReceiver_Depot {
static FriendData& OwnFriends() { return Datas<Friends>().FriendDatas; }
static void AskWhoTheyAre(const List<Ref<TRelation>>& relations) {
  List<Text> roles;
  // Unlike the presents, this does not leave out roles already known, so each new list refreshes
  // their data.
  for (const auto& relation : relations) roles.push_back(relation->RelationID);
  if (!roles.empty()) Send(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT, {.RoleID = roles});
}

static void OnReceiveHandleReceiveSocialFriendsDataList(const TSCM_FRIEND_LIST& msg) {
  // The whole list is replaced, so a friend missing from the answer is gone.
  OwnFriends().SocialFriendRelationDatas = msg.Friends;
  Datas<Friends>().SocialFriendMaxNumber = int(msg.FriendCountMax);
  AskWhoTheyAre(msg.Friends);
  OnUpdateFriendRedPoint();
  OnDelegateReceiveSocialFrneidList();
}
static void OnReceiveHandleReceiveSocialFriendApplyListMessageObject(const TSCM_FRIEND_LIST_RECV_APPLY& msg) {
  // Also replaced as a whole; applications answered in the meantime drop out this way.
  OwnFriends().SocialFriendApplyRelationDatas = msg.RecvApplys;
  AskWhoTheyAre(msg.RecvApplys);
  OnUpdateFriendRedPoint();
  OnDelegateReceiveSocialFriendApplyList();
}
static void OnReceiveHandleFriendSocialBlackList(const TSCM_FRIEND_LIST_BLACK& msg) {
  Datas<Friends>().FriendSocialRelationBlackList = msg.Blacks;
  Datas<Friends>().FriendSocialBlackListMaxnum = int(msg.BlackCountMax);
  AskWhoTheyAre(msg.Blacks);
  // An empty list sends no query, so no roles would ever come to trigger the notification.
  if (msg.Blacks.empty()) OnDelegateReceiveSocialBlackList();   // else it comes with the roles
}
static void OnReceiveHandleReceiveSocialFriendAppend(const TSCM_FRIEND_APPEND& msg) {
  // Put by RelationID, so a relation already held is not doubled. An incoming application goes
  // into the list of applications as well.
  PutBy(OwnFriends().SocialFriendRelationDatas, msg.Relation_Info, &TRelation::RelationID);
  if (msg.Relation_Info->RelationType == ERELATION_TYPE_RecvApply)
    Datas<Friends>().AddSocialFriendApplyRelation(msg.Relation_Info);
  AskWhoTheyAre({msg.Relation_Info});
  OnUpdateFriendRedPoint();
}
static void OnReceiveHandleReceiveSocialFriendDelete(const TSCM_FRIEND_REMOVE& msg) {
  // The message names only the player, not the list, so the id is taken out of all three.
  Datas<Friends>().RemoveSocialFriendData(msg.RelationID);
  Datas<Friends>().RemoveSocialFriendApplyRelation(msg.RelationID);
  Datas<Friends>().RemoveSocialFriendRelationBlackList(msg.RelationID);
  OnUpdateFriendRedPoint();
  OnDelegateReceiveSocialFriendDelete();
}
static void OnReceiveHandleReceiveSocialFriendAcceptMessageObject(const TSCM_FRIEND_UPDATE_RELATION& msg) {
  // Must be read before the next line removes the application, or it would be false each time.
  const bool hasApplied = Datas<Friends>().IsInSocialFriendApplyRelationList(msg.RelationID);
  Datas<Friends>().RemoveSocialFriendApplyRelation(msg.RelationID);
  // Any type but friend ends the friendship here. An accepted application reloads the list, since
  // this message brings only the id and the type, not a whole relation. A friend who had not
  // applied needs neither.
  if (msg.RelationType != ERELATION_TYPE_Friend)
    Datas<Friends>().RemoveSocialFriendData(msg.RelationID);
  else if (hasApplied)
    SendToServerSocialFriendList();
  OnUpdateFriendRedPoint();
  OnDelegateReceiveSocialFriendUpadateRelation();
}

// Only confirms to the player what worked; the lists change through their own messages. CSM_CMD
// holds the number of the request that succeeded and picks the text.
static void OnReceiveHandleFriendSocialOPTSuccess(const TSCM_FRIEND_OPT_SUCCESS& msg) {
  const auto role = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, msg.ToRoleID);
  const auto key = [&]() -> const char* {
    switch (msg.CSM_CMD) {
      case CSM_FRIEND_APPEND.number: return "ID_Friends_OPT_Add";
      case CSM_FRIEND_REMOVE.number: return "ID_Friends_OPT_My_Delete";
      case CSM_FRIEND_ACCEPT.number: return "ID_Friends_OPT_My_Accept";
      case CSM_FRIEND_REFUSE.number: return "ID_Friends_OPT_My_Refuse";
      case CSM_FRIEND_BLACK_APPEND.number: return "ID_Friends_OPT_BlackList";
      case CSM_FRIEND_BLACK_REMOVE.number: return "ID_Frined_DeleteBlackList";
      default: return nullptr;
    }
  }();
  // No toast appears for a player whose name is not known here or for a command without a text.
  if (role && key) ShowToast(Localise(key, ToText(role->Name)));
}
static void OnReceiveHandleReceiveSocialFriendFindError(const TSCM_FRIEND_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Who has come and gone. Each connection tells anew who is here.
static void ForgetWhoIsHere() { Datas<Friends>().ForgetSocialFriendsOnline(); }
static void OnReceiveHandleReceiveSocialFriendsOnline(const TSM_SOCIAL_ONLINE& msg) {
  // Adds to those already here and takes nobody away, which is why ForgetWhoIsHere has to empty
  // the list when a connection is ready.
  for (const auto& role : msg.roleid) Datas<Friends>().AddSocialFriendOnline(role);
  OnDelegateReceiveSocialFrneidOnline();
}
static void OnReceiveHandleReceiveSocialFriendsOffline(const TSM_SOCIAL_OFFLINE& msg) {
  for (const auto& role : msg.roleid) {
    Datas<Friends>().RemoveSocialFriendOnline(role);
    // The message brings no time, so the present server time is entered as the logout. Players
    // without a stored record are only taken off the list.
    if (const auto known = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, role))
      known->Logout = std::uint32_t(CurServerTime());
  }
  OnDelegateReceiveSocialFrneidOffline();
}
static void OnReceiveHandleReceiveSocialFriendsOnlineErrorTips(const TSM_SOCIAL_ERROR& msg) { ShowErrorMsg(msg.error); }

// Serves the three failed searches, by id, by name and by number, with one text.
static void TellNotFound() { ShowToast(Localise("ID_eError_Friend_UnknownName")); }

void SendToServerSocialFriendList() { Send(CSM_FRIEND_LIST); }
void SendToServerSocialFriendApplyList() { Send(CSM_FRIEND_LIST_RECV_APPLY); }
void SendToServerSocialBlackList() { Send(CSM_FRIEND_LIST_BLACK); }
void SendToServerSocialFriendAdd(const std::string& role) { Send(CSM_FRIEND_APPEND, {.RoleID = role}); }
void SendToServerSocialFriendDelete(const std::string& role) { Send(CSM_FRIEND_REMOVE, {.RelationID = role}); }
void SendToServerSocialFriendAccept(const std::string& role) { Send(CSM_FRIEND_ACCEPT, {.RelationID = role}); }
void SendToServerSocialFriendRefuse(const std::string& role) { Send(CSM_FRIEND_REFUSE, {.RelationID = role}); }
void SendToServerAddSocialBlackList(const std::string& role, std::uint32_t time) {
  // The time is passed on just as the caller gave it.
  Send(CSM_FRIEND_BLACK_APPEND, {.RelationID = role, .time = time});
}
void SendToServerRemoveSocialBlackList(const std::string& role) { Send(CSM_FRIEND_BLACK_REMOVE, {.RelationID = role}); }

// Also takes messages of other protocols: the failed searches, and the ready message of the room
// connection, which clears who is online before the new reports come in.
const Handlers kSocialFriends{
    {SCM_FRIEND_LIST, OnReceiveHandleReceiveSocialFriendsDataList},
    {SCM_FRIEND_LIST_RECV_APPLY, OnReceiveHandleReceiveSocialFriendApplyListMessageObject},
    {SCM_FRIEND_LIST_BLACK, OnReceiveHandleFriendSocialBlackList},
    {SCM_FRIEND_APPEND, OnReceiveHandleReceiveSocialFriendAppend},
    {SCM_FRIEND_REMOVE, OnReceiveHandleReceiveSocialFriendDelete},
    {SCM_FRIEND_UPDATE_RELATION, OnReceiveHandleReceiveSocialFriendAcceptMessageObject},
    {SCM_FRIEND_OPT_SUCCESS, OnReceiveHandleFriendSocialOPTSuccess},
    {SCM_FRIEND_ERROR, OnReceiveHandleReceiveSocialFriendFindError},
    {PROTO_COMMON::SCM_NFIND_ROLE_INFO_WORLD_BY_ID, TellNotFound},
    {PROTO_COMMON::SCM_NFIND_ROLE_INFO_WORLD_BY_NAME, TellNotFound},
    {PROTO_COMMON::SCM_NFIND_ROLE_INFO_WORLD_BY_NUMID, TellNotFound},
    {PROTO_ROOM_MAIN::SM_READY, ForgetWhoIsHere},
    {SM_SOCIAL_ONLINE, OnReceiveHandleReceiveSocialFriendsOnline},
    {SM_SOCIAL_OFFLINE, OnReceiveHandleReceiveSocialFriendsOffline},
    {SM_SOCIAL_ERROR, OnReceiveHandleReceiveSocialFriendsOnlineErrorTips},
};
}
