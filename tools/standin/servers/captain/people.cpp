// The captain's friends.
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/captain/deeds.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_FRIEND;

namespace standin {
// All whom clients play know each other, unless a scenario has no friends.
static void Befriend(Room& room, Room other) {
  auto& all = room.Said(SM_FRIEND_LIST);
  const auto role = other.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (all.friends.empty() || !role) return;
  std::uint64_t id = 1;
  for (const auto& known : all.friends) id = std::max<std::uint64_t>(id, known->relation_id + 1);
  all.friends.push_back({});
  auto& news = *all.friends.back();
  news.relation_id = id, news.role_id = other.role, news.relation_type = E_RELATION_TYPE_FRIEND, news.name = role->Name;
  news.role_level = role->Level, news.sports = role->MilitaryRank, news.country = role->Country;
  all.flags.push_back({});
  all.flags.back()->relation_id = id;
  room.Send(SM_FRIEND_LIST, all);
}
static void MeetOthers(Room& room) {
  for (const std::string& id : room.roles()) {
    if (id == room.role) continue;
    Room other = room.To(id);
    Befriend(room, other), Befriend(other, room);
  }
}
const Events kMeetings{{FirstLogin, MeetOthers}};

static void Friends(Room& room) { room.Send(SM_FRIEND_LIST, room.Said(SM_FRIEND_LIST)); }
static void FriendOperation(Room& room, const TCM_FRIEND_OPT& ask) {
  auto& all = room.Said(SM_FRIEND_LIST);
  const auto known = std::find_if(all.friends.begin(), all.friends.end(),
                                  [&](const auto& one) { return one->relation_id == ask.relation_id; });
  if (known == all.friends.end() || ask.operate_type != E_FRIEND_OPT_DELETE) return;
  room.Send(SM_FRIEND_OPT_SUCCESS, {.opt_type = ask.operate_type, .name = (*known)->name, .is_opter = true});
  room.Send(SM_FRIEND_DELETE, {.relation_id = std::uint32_t(ask.relation_id)});
  all.flags.erase(all.flags.begin() + (known - all.friends.begin()));
  all.friends.erase(known);
}
static void Gift(Room& room, const TCM_FRIEND_VIT_SEND& ask) {
  auto& counts = room.Said(SM_FRIEND_VIT_INFO);
  for (const auto& one : room.Said(SM_FRIEND_LIST).friends)
    if (one->relation_id == ask.relation_id) one->vit_status_send = E_VIT_STATUS_SEND_YES;
  room.Send(SM_FRIEND_VIT_SEND, {.relation_id = std::uint32_t(ask.relation_id),
                                 .send_status = E_VIT_STATUS_SEND_YES,
                                 .send_count = ++counts.send_count});
  Did(room, Goal::GIFTS);
}

const Answers kPeople{{CM_FRIEND_LIST, Friends}, {CM_FRIEND_OPT, FriendOperation}, {CM_FRIEND_VIT_SEND, Gift}};
}
