// Keeps presents between friends. A list that was asked for twice holds each of them once.
#include "handlers/social/presents.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/global/social/presents.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
using namespace PROTO_SOCIAL_PRESENT;

// Keeps the lists in Datas<Presents>() in step with the server. A list request first clears its
// own list, and the answer is merged into it by key, so an entry that arrives twice is held once.
// Handlers change the data first and then call TellPresents, so listeners read the new state.
// Where a present names a player not yet known here, the handlers also ask the server for that
// role.
inline namespace NetDataReceiver_Depot {
static Presents& AllPresents() { return Datas<Presents>(); }
static void TellPresents() {
  OnReceivePresents();
  OnUpdateFriendRedPoint();
}

// Lists
static void Renew() {   // after a reconnection, the first list begins anew
  // Static, so the list handlers that call Renew share it and one of them does the emptying. Renew
  // has to run before the new entries are put in, or it would wipe them too.
  static NewData newData;
  if (newData.HasBegun()) AllPresents() = Presents();
}
static void Put(List<Ref<TPresent>>& list, const List<Ref<TPresent>>& more) {
  // Holding 5 and 7 and getting 7 and 8 leaves 5, 7 and 8. What is missing from the answer stays,
  // which is why the requests clear their list first.
  for (const auto& present : more) PutBy(list, present, &TPresent::PtCltID);
}
// With the list as a template argument, each instance is a plain function that can stand in the
// handler table.
template <class Message, List<Ref<TPresent>> Presents::* list>
static void KeepList(const Message& msg) {
  Renew();
  Put(AllPresents().*list, msg.Presents);
  TellPresents();
}
static void AskWhoTheyAre(const List<Ref<TPresent>>& presents) {   // their screens show it
  const Friends& friends = Datas<Friends>();
  List<Text> unknown;
  for (const auto& present : presents) {
    // A role is asked for only if it is neither a friend nor in SocialOtherPlayerInfo, and once
    // per call: three presents from one stranger put one role into the query.
    const Text& role = present->Action_RoleID;
    if (!friends.GetIsPlayerFriend(role) && !friends.SocialOtherPlayerInfo.Contains(role) && !unknown.Contains(role))
      unknown.push_back(role);
  }
  // When all are known, no query is sent.
  if (!unknown.empty()) Send(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT, {.RoleID = unknown});
}
template <class Message, List<Ref<TPresent>> Presents::* list>
static void KeepRequests(const Message& msg) {
  // The presents are kept and told first; the names may follow later, with the answer to the
  // query.
  KeepList<Message, list>(msg);
  AskWhoTheyAre(msg.Presents);
}
static void KeepReceived(const List<Ref<TPresentGive>>& presents) {
  List<Ref<TPresent>> gifts;
  for (const auto& present : presents) {
    // Entries without their base information are left out, since the role to ask for stands in it.
    if (!present || !present->PresentBase_Info) continue;
    AllPresents().UpdateMySelfRecvPresent(present);
    gifts.push_back(present->PresentBase_Info);
  }
  AskWhoTheyAre(gifts);
  // Told once for the whole batch, not for each present.
  TellPresents();
}
static void OnReceiveHandleReceiveSocialGiftRewardAllList(const TSCM_PRESENT_LIST_ALL& msg) {
  Renew();
  Put(AllPresents().FriendPresentAllList, msg.Presents);
  // This list is replaced as a whole, unlike the one above, which is merged.
  AllPresents().FriendPresentGiftAllList = msg.PresentGives;
  TellPresents();
}
static void OnReceiveHandleReceiveSocialGiftRewardRecvList(const TSCM_PRESENT_LIST_GIVE_RECV& msg) {
  Renew();
  // Only presents that can still be fetched pass this filter; a present with another GetStatus
  // does not enter the list from here.
  KeepReceived(Where(msg.PresentGives, [](auto& present) { return present->GetStatus == EGetStatus_CanGet; }));
}
static void OnReceiveHandleReceiveSocialGiftRewardSelfActionList(const TSCM_PRESENT_LIST_ACTION_ROLE& msg) {
  Renew();
  // Keyed by role, not by PtCltID: there is one entry for each player.
  for (const auto& role : msg.Action_Roles) PutBy(AllPresents().MySelfActionList, role, &TActionRole::Action_RoleID);
  TellPresents();
}
static void OnReceiveHandleReceiveSocialGiftRewardRecvListLog(const TSCM_PRESENT_LIST_GIVE_RECV_LOG& msg) {
  // Logs take the same path as received presents but without the filter on GetStatus, and they do
  // not call Renew.
  KeepReceived(msg.GetdRecvLog);
}
static void OnReceiveHandleReceiveSocialGiftRewardSendListLog(const TSCM_PRESENT_LIST_BLAG_SEND_LOG& msg) {
  KeepReceived(msg.GetdSendLog);
}
template <class Message>
static void UpdateLog(const Message& msg) {
  // The single entry is wrapped in a list, so that one path serves both whole logs and updates to
  // them.
  KeepReceived({msg.GetdPresentLog});
}

// One present
static void OnReceiveHandleReceiveSocialGiftPresent(const TSCM_PRESENT_GIVE_RECV& msg) {
  KeepReceived({msg.PresentGive_Info});
}
static void OnReceiveHandleReceiveSocialGiftPresentSelf(const TSCM_PRESENT_GIVE_RECV_SELF& msg) {
  PutBy(AllPresents().MySelfGiftPresentList, msg.Present_Info, &TPresent::PtCltID);
  // The count for that friend goes up before the notification, so a listener that reads it finds
  // this present included.
  AllPresents().AddGifgPresentMySelfAction(msg.Present_Info->Action_RoleID, 1);
  OnDelegateReceiveGiftPresentSelf(msg.Present_Info->Action_RoleID);
  TellPresents();
}
static void OnReceiveHandleReceiveSocialAskPresent(const TSCM_PRESENT_BLAG_RECV& msg) {
  AllPresents().UpdataRecvAskPresent(msg.Present_Info);
  AskWhoTheyAre({msg.Present_Info});
  TellPresents();
}
static void OnReceiveHandleReceiveSocialAskPresentSelf(const TSCM_PRESENT_BLAG_RECV_SELF& msg) {
  AllPresents().UpdataMySelfSendAskPresent(msg.Present_Info);
  // Asking has a count of its own, apart from the one for giving.
  AllPresents().AddAskPresentMySelfAction(msg.Present_Info->Action_RoleID, 1);
  OnDelegateReceiveAskPresentSelf(msg.Present_Info->Action_RoleID);
  TellPresents();
}
static void OnReceiveHandleReceiveSocialGetPresent(const TSCM_PRESENT_GET& msg) {
  // The message brings only the id, the status and its time, so it changes a present already held
  // instead of putting in a new one.
  AllPresents().UpdateMySelfRecvPresent(msg.PtCltID, int(msg.GetStatus), msg.GetStatusSetime);
  TellPresents();
}
static void OnReceiveHandleReceiveSocialRemovePresent(const TSCM_PRESENT_REMOVE& msg) {
  // The message does not say whether the id is a received present or a request, so both lists are
  // searched.
  AllPresents().RemoveMySelfRecvPresent(msg.PtCltID);
  AllPresents().RemoveMySelfRecvAskPresent(msg.PtCltID);
  TellPresents();
}
static void OnReceiveHandleReceiveSocialGetPresentThank(const TSCM_PRESENT_THANK_RECV& msg) {
  // Put by key, so thanks that arrive twice are held once.
  PutBy(AllPresents().MySelfRecvThanktList, msg.Present_Info, &TPresent::PtCltID);
  TellPresents();
}
static void OnReceiveHandleReceiveSocialPresentError(const TSCM_PRESENT_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerGiftRewardList() {
  // Without this, a present that the server no longer lists would survive the merge: holding 5 and
  // 7, an answer with only 7 would leave both. Nobody is told of the clearing; the notification
  // comes with the answer.
  AllPresents().MySelfGiftPresentList.clear();
  Send(CSM_PRESENT_LIST_GIVE_SEND);
}
void SendToServerGiftRewardRecvList() {
  AllPresents().MySelfRecvPresentList.clear();
  Send(CSM_PRESENT_LIST_GIVE_RECV);
}
void SendToServerBlagRewardList() {
  AllPresents().MySelfSendAskPresentList.clear();
  Send(CSM_PRESENT_LIST_BLAG_SEND);
}
void SendToServerBlagRewardRecvList() {
  AllPresents().MySelfRecvAskPresentList.clear();
  Send(CSM_PRESENT_LIST_BLAG_RECV);
}
void SendToServerGiftRewardSelfActionList() {
  // The same reason as above: roles missing from the new answer would otherwise keep their old
  // counts.
  AllPresents().MySelfActionList.clear();
  Send(CSM_PRESENT_LIST_ACTION_ROLE);
}
void SendToServerGiftRewardRecvListLog() {
  // This is the list that SendToServerGiftRewardRecvList clears too, so either request discards
  // what stood there before.
  AllPresents().MySelfRecvPresentList.clear();
  Send(CSM_PRESENT_LIST_GIVE_RECV_LOG);
}

void SendToServerGiftPresent(const std::string& role, std::uint32_t kind, bool isSameServerFriend) {
  Send(CSM_PRESENT_GIVE_SEND, {.To_RoleID = role, .PresentStdID = kind, .is_same_svr_friend = isSameServerFriend});
}
void SendToServerAskPresent(const std::string& role, std::uint32_t kind, bool isSameServerFriend) {
  Send(CSM_PRESENT_BLAG_SEND, {.To_RoleID = role, .PresentStdID = kind, .is_same_svr_friend = isSameServerFriend});
}
void SendToServerAgreeGiftPresent(std::uint32_t present) { Send(CSM_PRESENT_GIVE_AGREE, {.PtCltID = present}); }
void SendToServerRemovePresent(std::uint32_t present) { SendAndWait(CSM_PRESENT_REMOVE, {.PtCltID = present}); }
void SendToServerGetPresent(std::uint32_t present) { Send(CSM_PRESENT_GET, {.PtCltID = present}); }
void SenToServerGetQuik() { Send(CSM_PRESENT_GET_QUICK); }

// SendToServerRemovePresent is the one request here that waits, so its answer and the error carry
// HideWaiting; without it on the error, a refused removal would leave the wait standing.
const Handlers kPresents{
    {SCM_PRESENT_LIST_ALL, OnReceiveHandleReceiveSocialGiftRewardAllList},
    {SCM_PRESENT_LIST_GIVE_SEND, KeepList<TSCM_PRESENT_LIST_GIVE_SEND, &Presents::MySelfGiftPresentList>},
    {SCM_PRESENT_LIST_GIVE_RECV, OnReceiveHandleReceiveSocialGiftRewardRecvList},
    {SCM_PRESENT_LIST_BLAG_SEND, KeepRequests<TSCM_PRESENT_LIST_BLAG_SEND, &Presents::MySelfSendAskPresentList>},
    {SCM_PRESENT_LIST_BLAG_RECV, KeepRequests<TSCM_PRESENT_LIST_BLAG_RECV, &Presents::MySelfRecvAskPresentList>},
    {SCM_PRESENT_LIST_THANK_RECV, KeepList<TSCM_PRESENT_LIST_THANK_RECV, &Presents::MySelfRecvThanktList>},
    {SCM_PRESENT_LIST_ACTION_ROLE, OnReceiveHandleReceiveSocialGiftRewardSelfActionList},
    {SCM_PRESENT_LIST_GIVE_RECV_LOG, OnReceiveHandleReceiveSocialGiftRewardRecvListLog},
    {SCM_PRESENT_LIST_BLAG_SEND_LOG, OnReceiveHandleReceiveSocialGiftRewardSendListLog},
    {SCM_PRESENT_LIST_RECV_LOG_UPDATE, UpdateLog<TSCM_PRESENT_LIST_RECV_LOG_UPDATE>},
    {SCM_PRESENT_LIST_BLAG_LOG_UPDATE, UpdateLog<TSCM_PRESENT_LIST_BLAG_LOG_UPDATE>},
    {SCM_PRESENT_GIVE_RECV, OnReceiveHandleReceiveSocialGiftPresent},
    {SCM_PRESENT_GIVE_RECV_SELF, OnReceiveHandleReceiveSocialGiftPresentSelf},
    {SCM_PRESENT_BLAG_RECV, OnReceiveHandleReceiveSocialAskPresent},
    {SCM_PRESENT_BLAG_RECV_SELF, OnReceiveHandleReceiveSocialAskPresentSelf},
    {SCM_PRESENT_GET, OnReceiveHandleReceiveSocialGetPresent},
    {SCM_PRESENT_REMOVE, OnReceiveHandleReceiveSocialRemovePresent, HideWaiting},
    {SCM_PRESENT_THANK_RECV, OnReceiveHandleReceiveSocialGetPresentThank},
    {SCM_PRESENT_ERROR, OnReceiveHandleReceiveSocialPresentError, HideWaiting},
};
}
