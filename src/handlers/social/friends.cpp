// Keeps the player's friends.
#include "handlers/social/friends.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_FRIEND.h"
#include "net/codec/handlers.h"
using namespace PROTO_FRIEND;

// Keeps friends, their flags, proposals, fuel gifts and the blacklist in Datas<Friends>(), as the
// server reports them. Handlers change the data and then raise a notification for the screens.
// Friends and flags are two lists side by side, joined by relation_id, and messages that would
// pull them apart are refused whole. Senders leave the data alone, except for the quick gift of
// fuel, which books its result ahead.
inline namespace NetDataReceiver_Depot {
static FriendData& Known() { return Datas<Friends>().FriendDatas; }
// Gives the entry itself, not a copy, so the handlers below write through it into the list. It is
// null for an unknown relation, which they test for.
static Ref<TFriendData> Friend(std::uint32_t relation) {
  return FindBy(Known().FriendDatas, &TFriendData::relation_id, relation);
}
static Ref<TFriendFlag> Flag(std::uint32_t relation) {
  return FindBy(Known().FriendFlags, &TFriendFlag::relation_id, relation);
}

// Friends and their flags stand at the same places.
static void OnReceiveHandleReceiveFriendsDataList(const TSM_FRIEND_LIST& msg) {
  // Checked before anything is written: a refused message leaves the old lists and the old maximum
  // as they were.
  if (msg.friends.size() != msg.flags.size()) return LogError(Net, "a list of friends without their flags");
  Datas<Friends>().FriendMaxNumber = int(msg.friend_max_count);
  Known().FriendDatas = msg.friends;
  Known().FriendFlags = msg.flags;
  OnUpdateFriendRedPoint();
  OnDelegateReceiveFrneidList();
}
static void OnReceiveHandleReceiveFriendAppend(const TSM_FRIEND_APPEND& msg) {
  // Both halves must be there before either is put in; one alone would shift the places of all
  // that come after it.
  if (!msg.friend_ || !msg.flag) return LogError(Net, "a friend without his flag");
  PutBy(Known().FriendDatas, msg.friend_, &TFriendData::relation_id);
  PutBy(Known().FriendFlags, msg.flag, &TFriendFlag::relation_id);
  OnDelegateReceiveFriendAppend();
  OnUpdateFriendRedPoint();
}
static void OnReceiveHandleReceiveFriendUpdate(const TSM_FRIEND_UPDATE& msg) {
  ReplaceBy(Known().FriendDatas, msg.friend_, &TFriendData::relation_id);
  OnReceiveFriendUpdate();
}
static void OnReceiveHandleReceiveFriendUpdateRelation(const TSM_FRIEND_UPDATE_RELATION& msg) {
  // Changes one field of the known friend. An unknown relation is passed over, yet listeners are
  // still notified.
  if (const auto known = Friend(msg.relation_id)) known->relation_type = msg.relation_type;
  OnReceiveFriendUpdate();
}
static void OnReceiveHandleReceiveFriendDelete(const TSM_FRIEND_DELETE& msg) {
  // The friend must be looked up before he is removed: the message has only his relation id, while
  // the requests between companions go by role id. Requests in both directions go with him.
  if (const auto gone = Friend(msg.relation_id)) {
    Datas<Companions>().CompanionApplyDict.Remove(gone->role_id);
    Datas<Companions>().CompanionApplyDict2.Remove(gone->role_id);
  }
  Datas<Friends>().RemoveFriendData(msg.relation_id);
  OnReceiveFriendUpdate();
}

// What they do
static void OnReceiveHandleReceiveFriendUpdateOffline(const TSM_FRIEND_UPDATE_OFFLINE& msg) {
  if (const auto flag = Flag(msg.relation_id)) flag->offline_time = msg.offline_time;
  OnReceiveFriendUpdate();
}
static void OnReceiveHandleReveiveFriendFlag(const TSM_FRIEND_FLAG& msg) {
  // Only the flags are replaced, matched by relation_id; the list of friends is not touched.
  for (const auto& flag : msg.friends) ReplaceBy(Known().FriendFlags, flag, &TFriendFlag::relation_id);
  OnReceiveFriendFlag();
}
static void OnReceiveHandleReveiveUpdateFightFlag(const TSM_FRIEND_UPDATE_FIGHT_FLAG& msg) {
  if (const auto flag = Flag(msg.relation_id)) flag->fight_flag = msg.fight_flag;
  OnReceiveFriendFlag();
}
static void OnReceiveHandleFriendUpdateShipCollect(const TSM_FRIEND_UPDATE_SHIP_COLLECT& msg) {
  if (const auto flag = Flag(msg.relation_id)) flag->ship_collcet = msg.ship_collcet;
  OnReceiveFriendFlag();
}

// New ones
static void OnReceiveHandleReceiveFriendFind(const TSM_FRIEND_FIND_ADD& msg) { OnReceiveFriendFind(msg); }
static void OnReceiveHandleReceiveRecommend(const TSM_FRIEND_RECOMMEND& msg) {
  if (msg.friend_.size() != msg.flag.size()) return LogError(Net, "proposals without their flags");
  FriendRecommendData& proposed = Datas<Friends>().FriendRecommendDatas;
  // A full set of proposals replaces the old one, while a single one is added to it: after a set
  // of 6, a message with is_one and one friend makes 7. Both lists grow by the same number, since
  // the sizes were compared above.
  if (!msg.is_one) proposed = {};
  proposed.FriendDatas.insert(proposed.FriendDatas.end(), msg.friend_.begin(), msg.friend_.end());
  proposed.FriendFlags.insert(proposed.FriendFlags.end(), msg.flag.begin(), msg.flag.end());
  OnReceiveFriendRecommend();
}
static void OnReceiveHandleFriendOptSuccess(const TSM_FRIEND_OPT_SUCCESS& msg) {
  // Marks the texts for what the player did himself. With is_opter an accepted request reads
  // ID_Friends_OPT_My_Accept, without it ID_Friends_OPT_Accept. Adding and the blacklist have one
  // text for both sides.
  const std::string own = msg.is_opter ? "My_" : "";
  const auto key = [&]() -> std::string {
    switch (msg.opt_type) {
      case E_FRIEND_OPT_ACCEPT: return own + "Accept";
      case E_FRIEND_OPT_REFUSE: return own + "Refuse";
      case E_FRIEND_OPT_DELETE: return own + "Delete";
      case E_FRIEND_OPT_ADD: return "Add";
      // Any type not named above gets the text of the blacklist, so a new type needs a case of its
      // own.
      default: return "BlackList";
    }
  };
  // Only when the other side has accepted; the player's own acceptance shows just the toast.
  if (msg.opt_type == E_FRIEND_OPT_ACCEPT && !msg.is_opter) OnReceiveFriendAccept();
  ShowToast(Localise("ID_Friends_OPT_" + key(), ToText(msg.name)));
}
static void OnReceiveHandleUpdataFriendNumber(const TSM_FRIEND_UPDATE_COUNT_MAX& msg) {
  Datas<Friends>().FriendMaxNumber = int(msg.friend_max_count);
  OnReceiveUpdataFriendNumber();
}
static void OnReceiveHandleReveiveFriendError(const TSM_FRIEND_ERROR& msg) { ShowErrorMsg(msg.error); }

// Gifts of fuel
static void OnReceiveHandleFriendVitInfo(const TSM_FRIEND_VIT_INFO& msg) {
  // Replaces all counts at once. Until this has come VitInfo may be null, so the handlers below
  // test it.
  Datas<Friends>().VitInfo = msg;
  OnReceiveVitInfo();
}
static void OnReceiveHandleFriendVitHandsel(const TSM_FRIEND_VIT_SEND& msg) {
  if (const auto known = Friend(msg.relation_id)) known->vit_status_send = msg.send_status;
  // The server's count is set, not added, so it also corrects what SendToServerFriendOneKeyHandsel
  // has counted ahead.
  if (const auto counts = Datas<Friends>().VitInfo) counts->send_count = msg.send_count;
  OnUpdateVitHandselInfo(msg);
}
static void OnReceiveHandleFriendVitReceive(const TSM_FRIEND_VIT_RECV& msg) {
  if (const auto known = Friend(msg.relation_id)) known->vit_status_recv = msg.recv_status;
  if (const auto counts = Datas<Friends>().VitInfo) counts->recv_count = msg.recv_count;
  OnUpdateVitReceiveInfo(msg);
}

static void OnReceiveHandleFriendBlackList(const TSM_FRIEND_BLACKLIST& msg) {
  Datas<Friends>().FriendBlackListMaxnum = int(msg.blacklist_maxnum);
  Datas<Friends>().FriendBlackList = msg.blacklist;
  OnDelegateReceiveBlackList();
}
static void OnReceiveHandleFriendAddBlackList(const TSM_FRIEND_ADD_BLACKLIST& msg) {
  // The blacklist is matched by role_id, not by relation_id like the friends; the message that
  // removes somebody carries nothing but the role.
  PutBy(Datas<Friends>().FriendBlackList, msg.blackrole, &TFriendData::role_id);
  OnUpdateFriendBlackList();
}
static void OnReceiveHandleFriendRemoveBlackList(const TSM_FRIEND_REMOVE_BLACKLIST& msg) {
  RemoveBy(Datas<Friends>().FriendBlackList, &TFriendData::role_id, msg.role_id);
  OnUpdateFriendBlackList();
}

void SendToServerFriendList() { Send(CM_FRIEND_LIST); }
void SendToServerFriendRecommend() { Send(CM_FRIEND_RECOMMEND); }
// The wait ends with one of the messages marked HideWaiting in kFriends, be it the result or an
// error.
void SendToServerFriendFind(const std::string& name) { SendAndWait(CM_FRIEND_FIND, {.role_name = name}); }
void SendToServerFriendAdd(const std::string& role) { Send(CM_FRIEND_ADD, {.role_id = role}); }
void SendToServerFriendOPT(int relation, int type) {
  Send(CM_FRIEND_OPT, {.relation_id = relation, .operate_type = E_FRIEND_OPT_TYPE(type)});
}
void SendToServerFriendHandselEngery(int relation) { Send(CM_FRIEND_VIT_SEND, {.relation_id = relation}); }
void SendToServerFriendReceiveEngery(int relation) { Send(CM_FRIEND_VIT_RECV, {.relation_id = relation}); }
// Sends the full list and then books the gifts at once, without waiting for an answer to each.
void SendToServerFriendOneKeyHandsel(const List<std::uint32_t>& relations) {
  Send(CM_FRIEND_VIT_SEND_QUICK, {.relation_ids = relations});
  const auto counts = Datas<Friends>().VitInfo;
  for (const std::uint32_t relation : relations) {   // servers may only answer for those who get none
    // Stops at the day's or account's limit as the counts give it: with send_count 28,
    // send_count_max 30 and five relations, the first two are marked and the count ends at 30.
    // Without counts all known friends in the list are marked.
    if (counts && counts->send_count >= counts->send_count_max) break;
    if (counts) ++counts->send_count;
    if (const auto known = Friend(relation)) known->vit_status_send = E_VIT_STATUS_SEND_YES;
  }
  // No message has come, but the counts and marks have changed, so the screens are told as if one
  // had.
  OnReceiveVitInfo();
}
void SendToServerFriendOneKeyReceive() { Send(CM_FRIEND_VIT_RECV_QUICK); }
void SendToServerAddBlackList(const std::string& role, int relation) {
  Send(CM_FRIEND_ADD_BLACKLIST, {.role_id = role, .relation_id = relation});
}
void SendToServerRemoveBlackList(const std::string& role) { Send(CM_FRIEND_REMOVE_BLACKLIST, {.role_id = role}); }

// The third entry of a row runs for messages that can end a wait. An answer to a new request sent
// by SendAndWait needs it too.
const Handlers kFriends{
    {SM_FRIEND_LIST, OnReceiveHandleReceiveFriendsDataList},
    {SM_FRIEND_FIND_ADD, OnReceiveHandleReceiveFriendFind, HideWaiting},
    {SM_FRIEND_APPEND, OnReceiveHandleReceiveFriendAppend},
    {SM_FRIEND_UPDATE, OnReceiveHandleReceiveFriendUpdate},
    {SM_FRIEND_UPDATE_RELATION, OnReceiveHandleReceiveFriendUpdateRelation},
    {SM_FRIEND_UPDATE_OFFLINE, OnReceiveHandleReceiveFriendUpdateOffline},
    {SM_FRIEND_DELETE, OnReceiveHandleReceiveFriendDelete},
    {SM_FRIEND_ERROR, OnReceiveHandleReveiveFriendError, HideWaiting},
    {SM_FRIEND_OPT_SUCCESS, OnReceiveHandleFriendOptSuccess, HideWaiting},
    {SM_FRIEND_FLAG, OnReceiveHandleReveiveFriendFlag},
    {SM_FRIEND_UPDATE_FIGHT_FLAG, OnReceiveHandleReveiveUpdateFightFlag},
    {SM_FRIEND_RECOMMEND, OnReceiveHandleReceiveRecommend},
    {SM_FRIEND_UPDATE_COUNT_MAX, OnReceiveHandleUpdataFriendNumber},
    {SM_FRIEND_VIT_INFO, OnReceiveHandleFriendVitInfo},
    {SM_FRIEND_VIT_SEND, OnReceiveHandleFriendVitHandsel},
    {SM_FRIEND_VIT_RECV, OnReceiveHandleFriendVitReceive},
    {SM_FRIEND_BLACKLIST, OnReceiveHandleFriendBlackList},
    {SM_FRIEND_ADD_BLACKLIST, OnReceiveHandleFriendAddBlackList},
    {SM_FRIEND_REMOVE_BLACKLIST, OnReceiveHandleFriendRemoveBlackList},
    {SM_FRIEND_UPDATE_SHIP_COLLECT, OnReceiveHandleFriendUpdateShipCollect},
};
}
