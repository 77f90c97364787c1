// The captain's friends: who is here, who asks whom, and the fuel that they give each other once a day.
#include "data/global/records.h"
#include "data/tables/ladder_ids.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/topics/matches/watching.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::people {
using namespace PROTO_FRIEND;

// Lists
static Ref<TFriendData> ByRelation(Room& room, std::uint32_t relation) {
  // The kept number has 64 bits but requests are compared in 32, so both sides are cut to the same
  // width.
  for (const auto& one : room.Kept(SM_FRIEND_LIST).friends)
    if (std::uint32_t(one->relation_id) == relation) return one;
  return nullptr;
}
static Ref<TFriendData> ByRole(Room& room, const std::string& role) {
  for (const auto& one : room.Kept(SM_FRIEND_LIST).friends)
    if (one->role_id.Get() == role) return one;
  return nullptr;
}

// Refreshes only what can be read from the other's room. The relation's number and type, unValue
// and the state of the fuel stay as they are, so it can be used on cards already in a list.
static void Describe(TFriendData& card, Room him) {
  const auto role = him.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // Without role information the card keeps what it had.
  if (!role) return;
  const Profile page = ProfileOf(him);
  card.name = page.Name;
  card.team_name = page.FleetName;
  card.head_icon = page.HeadIcon;
  card.role_level = page.Level;
  card.vip_level = page.VipLevel;
  card.country = role->Country;
  card.sports = page.LadderScore;
  card.ladder_type = ELadderType_All;
  card.RoleTitleStdID = page.RoleTitleStdID;
  card.IsPermitWatch = true;
}
static TFriendData Card(Room& room) {   // as others see him: close enough for all that friends can do
  constexpr std::uint32_t kClose = 2000;
  // Describe doesn't touch unValue, so this start value stays on the card when it is refreshed
  // later.
  TFriendData card{.role_id = room.role, .unValue = kClose};
  Describe(card, room);
  return card;
}

static TFriendFlag FlagOf(Room& room, const std::string& role) {
  if (!IsPlayed(room, role)) return {};
  Room he = room.To(role);
  // An offline_time of 0 means that he is here; otherwise it is the moment when he left, for which
  // the present serves at first. Someone whom nobody plays gets an empty flag.
  return {.offline_time = he.isThere() ? 0 : std::uint32_t(room.time()),
          .fight_flag = FightStatusOf(he),
          .ship_collcet = ShipGroupsOf(room, role)};
}

static std::uint32_t CountOf(Room& room) {
  // The list also holds those who still wait for an answer, and these take no place.
  const auto isFriend = [](const auto& one) { return one->relation_type == E_RELATION_TYPE_FRIEND; };
  return std::uint32_t(std::ranges::count_if(room.Kept(SM_FRIEND_LIST).friends, isFriend));
}
// Reports how many friends there are now, not that one was added.
static void Count(Room& room) { Did(room, Goal::FRIENDS, CountOf(room)); }
static std::uint32_t Places(Room& room) { return Raised(room, Boost::Friends, 50); }
static bool HasPlace(Room& room) {   // or he is told that there is none
  if (CountOf(room) < Places(room)) return true;
  room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_ListFull_Myself});
  return false;
}
const NumberName kLastRelation{"last relation"};
static void Put(Room& room, const TFriendData& who, E_RELATION_TYPE type) {
  auto& all = room.Kept(SM_FRIEND_LIST);
  std::int64_t& id = room.Number(kLastRelation);   // a former friend's number may still stand in a question
  // Lifts the counter above the numbers that the list already has, such as those it began with.
  // With a counter of 4 and a highest number of 7 the next is 8, then 9, even if 8 has been
  // removed meanwhile.
  for (const auto& known : all.friends) id = std::max(id, std::int64_t(known->relation_id));
  ++id;
  all.friends.push_back(who);
  // Each friend has a flag in a second list, and the shared relation_id ties the two together.
  // Whoever adds or removes one must do the same to the other.
  all.flags.push_back(FlagOf(room, who.role_id));
  all.friends.back()->relation_id = all.flags.back()->relation_id = std::uint64_t(id);
  all.friends.back()->relation_type = type;
  room.Send(SM_FRIEND_APPEND, {.friend_ = all.friends.back(), .flag = all.flags.back()});
}

// All whom clients play know each other, unless a scenario has no friends.
static void Befriend(Room& room, Room other) {
  // Looks only at this room's list, so MeetOthers calls it once in each direction.
  if (room.Kept(SM_FRIEND_LIST).friends.empty() || ByRole(room, other.role)) return;
  if (!other.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo) return;
  Put(room, Card(other), E_RELATION_TYPE_FRIEND);
}
static void MeetOthers(Room& room) {
  // Turns a span into a moment: at time 1000000, 3600 becomes 996400, while 0 still means present.
  // It must run only once, and before Befriend adds flags that already hold moments.
  for (const auto& flag : room.Kept(SM_FRIEND_LIST).flags)   // the scenario says how long ago they left
    if (flag->offline_time) flag->offline_time = std::uint32_t(room.time() - flag->offline_time);
  for (const std::string& id : room.roles()) {
    if (id == room.role) continue;
    Room other = room.To(id);
    Befriend(room, other);
    Befriend(other, room);
  }
}

// Finds this captain in the list of each played friend and hands his flag there to the change.
// Friends who don't have him in their own list are passed over.
static void ChangeFlags(Room& room, const std::function<void(Room& other, TFriendFlag& his)>& change) {
  for (const auto& one : room.Kept(SM_FRIEND_LIST).friends) {
    if (!IsPlayed(room, one->role_id)) continue;
    Room other = room.To(one->role_id);
    const auto known = ByRole(other, room.role);
    if (!known) continue;
    // Each room numbers its relations itself, so the flag is found by the number that the other
    // room uses, not by this one's.
    if (const auto flag = FindBy(other.Kept(SM_FRIEND_LIST).flags, &TFriendFlag::relation_id, known->relation_id))
      change(other, *flag);
  }
}
const NumberName kIsHere{"is here"}, kFights{"fights, as friends see it"};
// Friends hear who comes and who leaves,
static void TellPresence(Room& room) {
  const bool isHere = room.isThere();
  // This runs every second; the exchange remembers the last state, so friends are told only when
  // it changes.
  if (std::exchange(room.Number(kIsHere), isHere) == isHere) return;
  ChangeFlags(room, [&](Room& other, TFriendFlag& his) {
    // The flag is the one that the friend holds about this captain, so it gets this captain's
    // state.
    his.offline_time = isHere ? 0 : std::uint32_t(room.time());
    other.Send(SM_FRIEND_UPDATE_OFFLINE,
               {.relation_id = std::uint32_t(his.relation_id), .offline_time = his.offline_time});
  });
}
// and who is busy.
static void TellFight(Room& room) {
  const E_FIGHT_STATUS status = FightStatusOf(room);
  // Works like TellPresence: the last status is remembered in the room, and an unchanged one ends
  // here.
  if (std::exchange(room.Number(kFights), status) == status) return;
  ChangeFlags(room, [&](Room& other, TFriendFlag& his) {
    his.fight_flag = status;
    other.Send(SM_FRIEND_UPDATE_FIGHT_FLAG, {.relation_id = std::uint32_t(his.relation_id), .fight_flag = status});
  });
}
// and whose ships have become a group,
static void TellShipGroups(Room& room) {
  const auto groups = ShipGroupsOf(room, room.role);
  ChangeFlags(room, [&](Room& other, TFriendFlag& his) {
    // No number is remembered for this; each friend's own flag shows whether he already knows.
    if (his.ship_collcet == groups) return;
    his.ship_collcet = groups;
    other.Send(SM_FRIEND_UPDATE_SHIP_COLLECT, {.relation_id = std::uint32_t(his.relation_id), .ship_collcet = groups});
  });
}
// and whose name, fleet or rank has changed.
static void TellLooks(Room& room) {
  for (const auto& one : room.Kept(SM_FRIEND_LIST).friends) {
    if (!IsPlayed(room, one->role_id)) continue;
    Room other = room.To(one->role_id);
    const auto known = ByRole(other, room.role);
    if (!known) continue;
    // Describe writes into the kept card, so its encoded form is taken before and compared after.
    // Any difference in any field sends the card once, and an equal card sends nothing.
    const std::string before = Encode(*known);
    Describe(*known, room);
    if (Encode(*known) != before) other.Send(SM_FRIEND_UPDATE, {.friend_ = known});
  }
}

static void Friends(Room& room) {
  // Cards of played friends are refreshed before the list goes out; the others keep what they had.
  for (const auto& known : room.Kept(SM_FRIEND_LIST).friends)
    if (IsPlayed(room, known->role_id)) Describe(*known, room.To(known->role_id));
  room.Kept(SM_FRIEND_LIST).friend_max_count = Places(room);
  room.Tell(SM_FRIEND_LIST);
  room.Send(SM_FRIEND_VIT_INFO, room.Kept(SM_FRIEND_VIT_INFO));
  room.Send(SM_FRIEND_BLACKLIST, room.Kept(SM_FRIEND_BLACKLIST));
}

// Gives false only when the day's limit is reached, which tells ReceiveAll to stop. No friend, or
// no fuel that waits, is no failure and gives true.
static bool TakeFuel(Room& room, const Ref<TFriendData>& from) {
  auto& counts = room.Kept(SM_FRIEND_VIT_INFO);
  if (!from || from->vit_status_recv != E_VIT_STATUS_RECV_WAIT) return true;
  // With a limit of 5 and a count of 4 this one is still taken, and the next is refused. Refused
  // fuel keeps waiting.
  if (counts.recv_count >= counts.recv_count_max) {
    room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_DayVitRecvCountMax});
    return false;
  }
  auto& fuel = room.Kept(PROTO_STAMINA::SM_STAMINA);
  fuel.Value += counts.once_num;
  room.Send(PROTO_STAMINA::SM_STAMINA, fuel);
  from->vit_status_recv = E_VIT_STATUS_RECV_YES;
  room.Send(SM_FRIEND_VIT_RECV, {.relation_id = std::uint32_t(from->relation_id),
                                 .recv_status = E_VIT_STATUS_RECV_YES,
                                 .recv_count = ++counts.recv_count});
  return true;
}

// What becomes of two players
static void Forget(Room& room, std::uint32_t relation) {
  auto& all = room.Kept(SM_FRIEND_LIST);
  // Fuel that still waits is taken first, since it would go with the friend. The result isn't
  // used: even at the day's limit the friend is removed.
  TakeFuel(room, ByRelation(room, relation));
  std::erase_if(all.friends, [=](const auto& one) { return std::uint32_t(one->relation_id) == relation; });
  std::erase_if(all.flags, [=](const auto& one) { return std::uint32_t(one->relation_id) == relation; });
  room.Send(SM_FRIEND_DELETE, {.relation_id = relation});
}
static void Part(Room& room, const std::string& role) {
  EndBond(room, role);   // else neither could see it, nor have another partner
  if (const auto known = ByRole(room, role)) Forget(room, std::uint32_t(known->relation_id));
  // The other side is cleared only if somebody plays him. Each room uses its own number for the
  // relation, so his is looked up anew.
  if (!IsPlayed(room, role)) return;
  Room other = room.To(role);
  if (const auto self = ByRole(other, room.role)) Forget(other, std::uint32_t(self->relation_id));
}
static void Tell(Room& room, E_FRIEND_OPT_TYPE what, const Text& name, bool isOwn) {
  room.Send(SM_FRIEND_OPT_SUCCESS, {.opt_type = what, .name = name, .is_opter = isOwn});
}
// Answers a question or ends a friendship. Accepting makes friends on both sides; every other
// operation parts them on both sides.
static void FriendOperation(Room& room, const TCM_FRIEND_OPT& ask) {
  const auto known = ByRelation(room, std::uint32_t(ask.relation_id));
  if (!known) return room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_UnknownRelation});
  // Only accepting needs a free place; refusing and removing work with a full list.
  if (ask.operate_type == E_FRIEND_OPT_ACCEPT && !HasPlace(room)) return;
  const Text role = known->role_id, name = known->name;
  Tell(room, ask.operate_type, name, true);
  if (ask.operate_type == E_FRIEND_OPT_ACCEPT) {
    known->relation_type = E_RELATION_TYPE_FRIEND;
    room.Send(SM_FRIEND_UPDATE_RELATION,
              {.relation_id = std::uint32_t(ask.relation_id), .relation_type = E_RELATION_TYPE_FRIEND});
    Count(room);
  }
  if (IsPlayed(room, role)) {
    Room other = room.To(role);
    const TFriendData self = Card(room);
    Tell(other, ask.operate_type, self.name, false);
    // He who asked has no entry for this captain until now, because Add writes the question only
    // into the list of the one who is asked.
    if (ask.operate_type == E_FRIEND_OPT_ACCEPT && !ByRole(other, room.role)) {
      Put(other, self, E_RELATION_TYPE_FRIEND);
      Count(other);
    }
  }
  // The messages above come first, and then Part removes the entry, be it a friend or an open
  // question.
  if (ask.operate_type != E_FRIEND_OPT_ACCEPT) Part(room, role);
}

// Finding and asking
static void Recommend(Room& room) {
  auto& proposed = room.Kept(SM_FRIEND_RECOMMEND);
  TSM_FRIEND_RECOMMEND strangers;
  // The two lists belong together by position, so a stranger and his flag are copied as a pair.
  // The kept proposals stay whole, so someone who is no longer in the friend list shows up again.
  for (std::size_t i = 0; i < proposed.friend_.size(); ++i)
    if (!ByRole(room, proposed.friend_[i]->role_id)) {
      strangers.friend_.push_back(proposed.friend_[i]);
      strangers.flag.push_back(proposed.flag[i]);
    }
  room.Send(SM_FRIEND_RECOMMEND, strangers);
}
static std::optional<TFriendData> Find(Room& room, const std::string& idOrName) {
  if (IsPlayed(room, idOrName)) {   // though another one may be called like his number
    Room other = room.To(idOrName);
    return Card(other);
  }
  // Goes over all known roles, by id or by name, before the cards in the friend list and the
  // proposals. The first match wins, and the caller gets a copy that he may change.
  for (const std::string& id : room.roles()) {
    Room other = room.To(id);
    if (const TFriendData card = Card(other); id == idOrName || card.name.Get() == idOrName) return card;
  }
  for (const auto* list : {&room.Kept(SM_FRIEND_LIST).friends, &room.Kept(SM_FRIEND_RECOMMEND).friend_})
    for (const auto& one : *list)
      if (one->role_id.Get() == idOrName || one->name.Get() == idOrName) return *one;
  return {};
}
static void FindByName(Room& room, const TCM_FRIEND_FIND& ask) {
  auto found = Find(room, ask.role_name);
  // A name that isn't found as written is tried once more in its other form.
  if (!found) found = Find(room, InOtherLanguage(ask.role_name.Get()));
  if (!found) return room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_UnknownName});
  if (found->role_id.Get() == room.role)
    return room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_NameIsMySelf});
  // This mark is only on the copy that is sent; nothing is stored until the client asks for the
  // friendship.
  found->relation_type = E_RELATION_TYPE_FIND;
  room.Send(SM_FRIEND_FIND_ADD, {.friend_ = *found, .flag = TFriendFlag()});
}
static void Add(Room& room, const TCM_FRIEND_ADD& ask) {
  const auto found = Find(room, ask.role_id);
  const auto known = ByRole(room, ask.role_id);
  if (!found) return room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_UnknownName});
  if (known) return room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_Already_List});
  // The place is checked for the one who asks; the one who is asked has his checked when he
  // accepts.
  if (!HasPlace(room)) return;
  Tell(room, E_FRIEND_OPT_ADD, found->name, true);
  if (IsPlayed(room, ask.role_id)) {
    Room other = room.To(ask.role_id);
    const bool isBlocked = AnyOf(other.Kept(SM_FRIEND_BLACKLIST).blacklist,
                                 [&](const auto& one) { return one->role_id.Get() == room.role; });
    // The question is an entry in the other's list that waits for his FriendOperation. If he has
    // blocked the asker or already has him in the list, nothing is added, and the asker isn't
    // told.
    if (!isBlocked && !ByRole(other, room.role)) Put(other, Card(room), E_RELATION_TYPE_WAIT_OPT);
    return;
  }
  // Runs after this call has ended, so it holds its own copies of the room and the card.
  room.after(3, [room, who = *found]() mutable {   // nobody plays him: he is glad
    // Two requests may both be on their way before the first is answered; the second then finds
    // him in the list and adds nothing.
    if (ByRole(room, who.role_id)) return;
    Tell(room, E_FRIEND_OPT_ACCEPT, who.name, false);
    Put(room, who, E_RELATION_TYPE_FRIEND);
    Count(room);
  });
}
static void Block(Room& room, const TCM_FRIEND_ADD_BLACKLIST& ask) {
  // Must come before Part: someone whom nobody plays may be found only in the friend list, from
  // which Part takes him.
  auto who = Find(room, ask.role_id);
  if (!who) return;
  Part(room, ask.role_id);
  who->relation_type = E_RELATION_TYPE_BLACK;
  who->relation_change_time = std::uint32_t(room.time());
  room.Kept(SM_FRIEND_BLACKLIST).blacklist.push_back(*who);
  room.Send(SM_FRIEND_ADD_BLACKLIST, {.blackrole = *who});
  Tell(room, E_FRIEND_OPT_ADD_BLACKLIST, who->name, true);
}
static void Forgive(Room& room, const TCM_FRIEND_REMOVE_BLACKLIST& ask) {
  // Only the block goes. The friendship that Block ended doesn't come back and must be asked for
  // again.
  std::erase_if(room.Kept(SM_FRIEND_BLACKLIST).blacklist,
                [&](const auto& one) { return one->role_id.Get() == ask.role_id.Get(); });
  room.Send(SM_FRIEND_REMOVE_BLACKLIST, {.role_id = ask.role_id});
}

// Fuel
static bool GiveFuel(Room& room, std::uint32_t relation) {
  auto& counts = room.Kept(SM_FRIEND_VIT_INFO);
  const auto known = ByRelation(room, relation);
  if (!known || known->vit_status_send == E_VIT_STATUS_SEND_YES) return true;
  if (counts.send_count >= counts.send_count_max) {
    room.Send(SM_FRIEND_ERROR, {.error = PROTO_ERROR::eError_Friend_DayVitSendCountMax});
    return false;
  }
  known->vit_status_send = E_VIT_STATUS_SEND_YES;
  room.Send(SM_FRIEND_VIT_SEND,
            {.relation_id = relation, .send_status = E_VIT_STATUS_SEND_YES, .send_count = ++counts.send_count});
  // The gift counts as a deed even if nobody plays the friend.
  Did(room, Goal::GIFTS);
  if (!IsPlayed(room, known->role_id)) return true;
  Room other = room.To(known->role_id);
  if (const auto self = ByRole(other, room.role)) {
    TakeFuel(other, self);   // that of an earlier day, if it still waits
    // The fuel isn't added here: it waits until the friend takes it, and then counts towards his
    // own daily limit.
    self->vit_status_recv = E_VIT_STATUS_RECV_WAIT;
    other.Send(SM_FRIEND_UPDATE, {.friend_ = self});
  }
  return true;
}
static void Gift(Room& room, const TCM_FRIEND_VIT_SEND& ask) { GiveFuel(room, std::uint32_t(ask.relation_id)); }
static void Receive(Room& room, const TCM_FRIEND_VIT_RECV& ask) {
  TakeFuel(room, ByRelation(room, std::uint32_t(ask.relation_id)));
}
static void GiftToAll(Room& room, const TCM_FRIEND_VIT_SEND_QUICK& ask) {
  // The first refusal ends the loop, so that the error is sent once and not for each remaining
  // friend.
  for (std::uint32_t relation : ask.relation_ids)
    if (!GiveFuel(room, relation)) break;
  room.Send(SM_FRIEND_VIT_INFO, room.Kept(SM_FRIEND_VIT_INFO));
}
static void ReceiveAll(Room& room) {
  // Friends without waiting fuel are passed over, and the loop ends at the first one whose fuel
  // the limit refuses.
  for (const auto& one : room.Kept(SM_FRIEND_LIST).friends)
    if (!TakeFuel(room, one)) break;
  room.Send(SM_FRIEND_VIT_INFO, room.Kept(SM_FRIEND_VIT_INFO));
}
static void NewDay(Room& room) {   // what wasn't taken still waits
  auto& counts = room.Kept(SM_FRIEND_VIT_INFO);
  // Both limits start anew, so fuel that still waits can be taken under the new day's count.
  counts.send_count = counts.recv_count = 0;
  for (const auto& one : room.Kept(SM_FRIEND_LIST).friends) {
    one->vit_status_send = E_VIT_STATUS_SEND_NO;
    // Only what was taken is reset; a waiting state would lose its fuel if it were overwritten
    // here.
    if (one->vit_status_recv == E_VIT_STATUS_RECV_YES) one->vit_status_recv = E_VIT_STATUS_RECV_NO;
  }
  Friends(room);
}

const Events kMeetings{{FirstLogin, MeetOthers},     {EachSecond, TellPresence}, {EachSecond, TellFight},
                       {EachSecond, TellShipGroups}, {EachSecond, TellLooks},    {EachMorning, NewDay},
                       {EachVipLevel, Friends}};
const Answers kPeople{{CM_FRIEND_LIST, Friends},
                      {CM_FRIEND_OPT, FriendOperation},
                      {CM_FRIEND_RECOMMEND, Recommend},
                      {CM_FRIEND_FIND, FindByName},
                      {CM_FRIEND_ADD, Add},
                      {CM_FRIEND_ADD_BLACKLIST, Block},
                      {CM_FRIEND_REMOVE_BLACKLIST, Forgive},
                      {CM_FRIEND_VIT_SEND, Gift},
                      {CM_FRIEND_VIT_RECV, Receive},
                      {CM_FRIEND_VIT_SEND_QUICK, GiftToAll},
                      {CM_FRIEND_VIT_RECV_QUICK, ReceiveAll}};
}
// Takes the same way as a client's own request, so the checks for known friends, free places and
// blocks hold here too.
void standin::AskForFriendship(Room& room, const Text& role) { people::Add(room, {.role_id = role}); }
