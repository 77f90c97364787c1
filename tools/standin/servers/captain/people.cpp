// The captain's friends: who is here, and the fuel that they give each other once a day.
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/captain/deeds.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_FRIEND;

namespace standin {
// Lists
static Ref<TFriendData> ByRelation(Room& room, std::uint32_t relation) {
  // The kept id is cut to 32 bits before comparing, because callers hand in ids of that width.
  for (const auto& one : room.Said(SM_FRIEND_LIST).friends)
    if (std::uint32_t(one->relation_id) == relation) return one;
  return nullptr;
}
static Ref<TFriendData> ByRole(Room& room, const std::string& role) {
  for (const auto& one : room.Said(SM_FRIEND_LIST).friends)
    if (one->role_id.Get() == role) return one;
  return nullptr;
}
// A friend may stand in the scenario's list without being played; only a played one has a room to
// write to, so this is asked before each room.To with a friend's role.
static bool IsPlayed(Room& room, const std::string& role) { return room.roles().Contains(role); }

// All whom clients play know each other, unless a scenario has no friends.
static void Befriend(Room& room, Room other) {
  auto& all = room.Said(SM_FRIEND_LIST);
  const auto role = other.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // Someone without role info yet is left out as well, since the entry below is filled from it.
  if (all.friends.empty() || !role) return;
  std::uint64_t id = 1;
  // The new id is one above the highest known: 3 and 7 lead to 8. The length wouldn't do, as
  // Forget leaves gaps.
  for (const auto& known : all.friends) id = std::max<std::uint64_t>(id, known->relation_id + 1);
  all.friends.push_back({});
  auto& news = *all.friends.back();
  news.relation_id = id, news.role_id = other.role, news.relation_type = E_RELATION_TYPE_FRIEND, news.name = role->Name;
  news.role_level = role->Level, news.sports = role->MilitaryRank, news.country = role->Country, news.head_icon = 1;
  // Each friend needs a flag with the same relation id, or TellPresence finds nothing to update
  // for him.
  all.flags.push_back({});
  all.flags.back()->relation_id = id;
  room.Send(SM_FRIEND_LIST, all);
}
static void MeetOthers(Room& room) {
  // Turns an age into a moment: 600 becomes the clock's now minus 600. A second run would take
  // moments for ages, so this belongs to the first login. 0 means that he's here and stays.
  for (const auto& flag : room.Said(SM_FRIEND_LIST).flags)   // the scenario says how long ago they left
    if (flag->offline_time) flag->offline_time = std::uint32_t(room.time() - flag->offline_time);
  for (const std::string& id : room.roles()) {
    if (id == room.role) continue;
    Room other = room.To(id);
    // Done both ways, as each captain has a list of his own.
    Befriend(room, other), Befriend(other, room);
  }
}

// Friends hear who comes and who leaves.
static void TellPresence(Room& room) {
  const bool isHere = room.isThere();
  // The exchange stores the new state and yields the old one, so the check made each second goes
  // on only when he has come or gone.
  if (std::exchange(room.Number("is here"), isHere) == isHere) return;
  for (const auto& one : room.Said(SM_FRIEND_LIST).friends) {
    if (!IsPlayed(room, one->role_id)) continue;
    Room other = room.To(one->role_id);
    // Both sides number the relation for themselves, so his id must be looked up in the friend's
    // list before the flag there can be found.
    const auto known = ByRole(other, room.role);
    if (!known) continue;
    for (const auto& flag : other.Said(SM_FRIEND_LIST).flags) {
      if (flag->relation_id != known->relation_id) continue;
      flag->offline_time = isHere ? 0 : std::uint32_t(room.time());
      other.Send(SM_FRIEND_UPDATE_OFFLINE,
                 {.relation_id = std::uint32_t(known->relation_id), .offline_time = flag->offline_time});
    }
  }
}

static void Friends(Room& room) {
  room.Send(SM_FRIEND_LIST, room.Said(SM_FRIEND_LIST));
  room.Send(SM_FRIEND_VIT_INFO, room.Said(SM_FRIEND_VIT_INFO));
}

// Friend and flag go together, but on one side only; FriendOperation calls this for each side.
static void Forget(Room& room, std::uint32_t relation) {
  auto& all = room.Said(SM_FRIEND_LIST);
  std::erase_if(all.friends, [=](const auto& one) { return std::uint32_t(one->relation_id) == relation; });
  std::erase_if(all.flags, [=](const auto& one) { return std::uint32_t(one->relation_id) == relation; });
  room.Send(SM_FRIEND_DELETE, {.relation_id = relation});
}
static void FriendOperation(Room& room, const TCM_FRIEND_OPT& ask) {
  const auto known = ByRelation(room, std::uint32_t(ask.relation_id));
  // Only deletion is handled; other operations end here without an answer.
  if (!known || ask.operate_type != E_FRIEND_OPT_DELETE) return;
  // is_opter is set only for the one who asked; the message to the other side leaves it out.
  room.Send(SM_FRIEND_OPT_SUCCESS, {.opt_type = ask.operate_type, .name = known->name, .is_opter = true});
  if (IsPlayed(room, known->role_id)) {
    Room other = room.To(known->role_id);
    if (const auto self = ByRole(other, room.role)) {
      other.Send(SM_FRIEND_OPT_SUCCESS, {.opt_type = ask.operate_type, .name = self->name});
      Forget(other, std::uint32_t(self->relation_id));
    }
  }
  Forget(room, std::uint32_t(ask.relation_id));
}

// Fuel
static bool Give(Room& room, std::uint32_t relation) {
  auto& counts = room.Said(SM_FRIEND_VIT_INFO);
  const auto known = ByRelation(room, relation);
  // True means that the caller may go on, not that fuel was sent: an unknown friend or one who
  // already got his gift is simply passed over. Only a used-up daily count gives false.
  if (!known || known->vit_status_send == E_VIT_STATUS_SEND_YES) return true;
  if (counts.send_count >= counts.send_count_max) {
    room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_DayVitSendCountMax});
    return false;
  }
  known->vit_status_send = E_VIT_STATUS_SEND_YES;
  // The count rises while the message is built, so the fifth gift of the day is told as 5.
  room.Send(SM_FRIEND_VIT_SEND,
            {.relation_id = relation, .send_status = E_VIT_STATUS_SEND_YES, .send_count = ++counts.send_count});
  // Comes before the test for a played friend, so a gift to one who is only in the list is
  // reported too.
  Did(room, Goal::GIFTS);
  if (!IsPlayed(room, known->role_id)) return true;
  Room other = room.To(known->role_id);
  if (const auto self = ByRole(other, room.role)) {
    // The gift only waits here; the fuel is added when he takes it, in TakeFuel.
    self->vit_status_recv = E_VIT_STATUS_RECV_WAIT;
    other.Send(SM_FRIEND_UPDATE, {.friend_ = self});
  }
  return true;
}
static bool TakeFuel(Room& room, const Ref<TFriendData>& from) {
  auto& counts = room.Said(SM_FRIEND_VIT_INFO);
  // As in Give, true means go on. A null is expected here, since Receive passes on whatever
  // ByRelation finds.
  if (!from || from->vit_status_recv != E_VIT_STATUS_RECV_WAIT) return true;
  if (counts.recv_count >= counts.recv_count_max) {
    room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_DayVitRecvCountMax});
    return false;
  }
  auto& fuel = room.Said(PROTO_STAMINA::SM_STAMINA);
  // The amount per gift comes from the kept counts: with a once_num of 5, three gifts add 15.
  fuel.Value += counts.once_num;
  room.Send(PROTO_STAMINA::SM_STAMINA, fuel);
  from->vit_status_recv = E_VIT_STATUS_RECV_YES;
  room.Send(SM_FRIEND_VIT_RECV, {.relation_id = std::uint32_t(from->relation_id),
                                 .recv_status = E_VIT_STATUS_RECV_YES,
                                 .recv_count = ++counts.recv_count});
  return true;
}
static void Gift(Room& room, const TCM_FRIEND_VIT_SEND& ask) { Give(room, std::uint32_t(ask.relation_id)); }
static void Receive(Room& room, const TCM_FRIEND_VIT_RECV& ask) {
  TakeFuel(room, ByRelation(room, std::uint32_t(ask.relation_id)));
}
static void GiftToAll(Room& room, const TCM_FRIEND_VIT_SEND_QUICK& ask) {
  // Stops at the first refusal, so the error about the daily limit goes out once and not for each
  // friend left.
  for (std::uint32_t relation : ask.relation_ids)
    if (!Give(room, relation)) break;
  room.Send(SM_FRIEND_VIT_INFO, room.Said(SM_FRIEND_VIT_INFO));
}
static void ReceiveAll(Room& room) {
  // Friends with nothing waiting don't end the loop; only the daily limit does.
  for (const auto& one : room.Said(SM_FRIEND_LIST).friends)
    if (!TakeFuel(room, one)) break;
  room.Send(SM_FRIEND_VIT_INFO, room.Said(SM_FRIEND_VIT_INFO));
}
static void NewDay(Room& room) {   // what wasn't taken still waits
  auto& counts = room.Said(SM_FRIEND_VIT_INFO);
  counts.send_count = counts.recv_count = 0;
  for (const auto& one : room.Said(SM_FRIEND_LIST).friends) {
    one->vit_status_send = E_VIT_STATUS_SEND_NO;
    if (one->vit_status_recv == E_VIT_STATUS_RECV_YES) one->vit_status_recv = E_VIT_STATUS_RECV_NO;
  }
  // Any friend's status may have changed, so the whole list goes out again along with the counts.
  Friends(room);
}

const Events kMeetings{{FirstLogin, MeetOthers}, {EachSecond, TellPresence}, {EachMorning, NewDay}};
const Answers kPeople{{CM_FRIEND_LIST, Friends},
                      {CM_FRIEND_OPT, FriendOperation},
                      {CM_FRIEND_VIT_SEND, Gift},
                      {CM_FRIEND_VIT_RECV, Receive},
                      {CM_FRIEND_VIT_SEND_QUICK, GiftToAll},
                      {CM_FRIEND_VIT_RECV_QUICK, ReceiveAll}};
}
