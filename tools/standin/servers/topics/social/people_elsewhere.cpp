// Friends on other servers. Nobody plays them: whoever is asked says yes. Captains of this one decide themselves.
#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/social/bonds.h"

namespace standin::people_elsewhere {
using namespace PROTO_SOCIAL_FRIEND;

// Keeps a captain's friends, his applications and the captains he has blocked, and answers his
// requests about them. A request that passes its checks is first confirmed with its own number by
// Tell, and only then are the lists changed. Befriend and Forget do the changing for the other
// handlers, so that a captain leaves his old place before he gets a new one. A captain somebody
// plays is asked through AskForFriendship instead of being added here.
template <class List>
static void Without(List& relations, const Text& role) {
  // Drops every entry with this RelationID and does nothing if there is none, so callers needn't
  // look first.
  std::erase_if(relations, [&](const auto& one) { return one->RelationID.Get() == role.Get(); });
}
static void Tell(Room& room, std::uint32_t what, const Text& role) {
  room.Send(SCM_FRIEND_OPT_SUCCESS, {.CSM_CMD = what, .ToRoleID = role});
}
static TRelation Relation(Room& room, const Text& role, ERELATION_TYPE type) {
  return {.RelationID = role, .RelationType = type, .Relation_Setime = std::uint32_t(room.time())};
}

static std::uint32_t Places(Room& room) { return Raised(room, Boost::Friends, 50); }
static void Friends(Room& room) {
  // The limit is worked out anew each time the list goes out, because the boost behind Places may
  // have changed since.
  room.Kept(SCM_FRIEND_LIST).FriendCountMax = Places(room);
  room.Tell(SCM_FRIEND_LIST);
}
static void Applications(Room& room) { room.Tell(SCM_FRIEND_LIST_RECV_APPLY); }
static void Blocked(Room& room) { room.Tell(SCM_FRIEND_LIST_BLACK); }

// Serves removing, blocking and forgiving alike, since it clears all three lists. The message goes
// out even if he was in none of them.
static void Forget(Room& room, const Text& role) {
  Without(room.Kept(SCM_FRIEND_LIST).Friends, role);
  Without(room.Kept(SCM_FRIEND_LIST_RECV_APPLY).RecvApplys, role);
  Without(room.Kept(SCM_FRIEND_LIST_BLACK).Blacks, role);
  room.Send(SCM_FRIEND_REMOVE, {.RelationID = role});
}
static void Befriend(Room& room, const Text& role) {
  // His old entry goes first, so befriending someone twice still leaves one entry.
  Without(room.Kept(SCM_FRIEND_LIST).Friends, role);
  Without(room.Kept(SCM_FRIEND_LIST_RECV_APPLY).RecvApplys, role);
  room.Kept(SCM_FRIEND_LIST).Friends.push_back(Relation(room, role, ERELATION_TYPE_Friend));
  room.Send(SCM_FRIEND_UPDATE_RELATION, {.RelationID = role, .RelationType = ERELATION_TYPE_Friend});
  Friends(room);
}

// Sends the refusal itself, so callers just return on false. With 50 places, 49 friends pass and
// 50 don't.
static bool HasPlace(Room& room) {   // or he is told that there is none
  if (room.Kept(SCM_FRIEND_LIST).Friends.size() < Places(room)) return true;
  room.Send(SCM_FRIEND_ERROR, {.Error = PROTO_ERROR::eError_SocialFriend_FriendCountMax});
  return false;
}
static void Add(Room& room, const TCSM_FRIEND_APPEND& ask) {
  if (IsPlayed(room, ask.RoleID)) return AskForFriendship(room, ask.RoleID);
  if (!HasPlace(room)) return;
  Tell(room, CSM_FRIEND_APPEND.number, ask.RoleID);
  // The role is copied into the lambda because ask is only a reference and may be gone when the
  // delay is over.
  room.after(3, [room, role = ask.RoleID]() mutable { Befriend(room, role); });
}
static void Accept(Room& room, const TCSM_FRIEND_ACCEPT& ask) {
  if (!HasPlace(room)) return;
  Tell(room, CSM_FRIEND_ACCEPT.number, ask.RelationID);
  Befriend(room, ask.RelationID);
}
static void Refuse(Room& room, const TCSM_FRIEND_REFUSE& ask) {
  Tell(room, CSM_FRIEND_REFUSE.number, ask.RelationID);
  Without(room.Kept(SCM_FRIEND_LIST_RECV_APPLY).RecvApplys, ask.RelationID);   // he may be a friend by now
  // The message names a captain but no list, so it is held back for one who is still a friend.
  if (!FindBy(room.Kept(SCM_FRIEND_LIST).Friends, &TRelation::RelationID, ask.RelationID))
    room.Send(SCM_FRIEND_REMOVE, {.RelationID = ask.RelationID});
}
static void Remove(Room& room, const TCSM_FRIEND_REMOVE& ask) {
  Tell(room, CSM_FRIEND_REMOVE.number, ask.RelationID);
  Forget(room, ask.RelationID);
}
static void Block(Room& room, const TCSM_FRIEND_BLACK_APPEND& ask) {
  Tell(room, CSM_FRIEND_BLACK_APPEND.number, ask.RelationID);
  // Must come before the push below, or it would take the new entry out again. It also keeps a
  // captain who is blocked twice from being listed twice.
  Forget(room, ask.RelationID);
  room.Kept(SCM_FRIEND_LIST_BLACK).Blacks.push_back(Relation(room, ask.RelationID, ERELATION_TYPE_Black));
  Blocked(room);
}
static void Forgive(Room& room, const TCSM_FRIEND_BLACK_REMOVE& ask) {
  Tell(room, CSM_FRIEND_BLACK_REMOVE.number, ask.RelationID);
  // He ends up in no list at all: a friendship that ended with the blocking doesn't come back.
  Forget(room, ask.RelationID);
}

const Answers kElsewhere{{CSM_FRIEND_LIST, Friends},        {CSM_FRIEND_LIST_RECV_APPLY, Applications},
                         {CSM_FRIEND_LIST_BLACK, Blocked},  {CSM_FRIEND_APPEND, Add},
                         {CSM_FRIEND_ACCEPT, Accept},       {CSM_FRIEND_REFUSE, Refuse},
                         {CSM_FRIEND_REMOVE, Remove},       {CSM_FRIEND_BLACK_APPEND, Block},
                         {CSM_FRIEND_BLACK_REMOVE, Forgive}};
}
