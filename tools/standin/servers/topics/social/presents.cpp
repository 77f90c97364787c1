// Presents between friends. One a day goes to each of them; it waits a week to be taken. Who isn't played by anybody
// gives what he is asked for.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "tables/StdPresent.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::presents {
using namespace PROTO_SOCIAL_PRESENT;

// Handles giving presents, wishing for them and taking them. Direct gifts and granted wishes both
// go through GiveTo, which checks, takes the price, notes the gift with its sender and passes it
// to Arrive in the receiver's room if he is played. Arrive leaves it there to be taken, and it
// stays listed after that until Expire removes it. Counts for each friend limit gifts and wishes
// and are cleared every morning, when old presents expire too.
static void RefuseIt(Room& room, std::uint32_t error) { room.Send(SCM_PRESENT_ERROR, {.Error = error}); }
const NumberName kLastPresent{"last"};
// All captains draw from the one counter in the "presents" room. The two sides of a gift get an id
// each: if the sender's is 101, the receiver's may be 102.
static std::uint32_t NewId(Room& room) { return std::uint32_t(++room.To("presents").Number(kLastPresent)); }
static TActionRole& Today(Room& room, const Text& friendId) {
  // Even a mere look adds an entry for the friend, so callers can read and raise its counts
  // without testing whether it exists.
  return FindOrAdd(room.Kept(SCM_PRESENT_LIST_ACTION_ROLE).Action_Roles, &TActionRole::Action_RoleID,
                   {.Action_RoleID = friendId});
}
static auto& Received(Room& room) { return room.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives; }
static auto& Wishes(Room& room) { return room.Kept(SCM_PRESENT_LIST_BLAG_RECV).Presents; }

// The room is the receiver's, and from is the other side. Nothing is paid or counted here, so that
// must be done before, where it is due.
static void Arrive(Room& room, const Text& from, std::uint32_t kind) {
  const TPresent present{.PtCltID = NewId(room),
                         .Action_RoleID = from,
                         .Action_Type = EActionType_GIVE,
                         .Fromto_Type = EFromtoType_Recv,
                         .Send_Time = std::uint32_t(room.time()),
                         .PresentStdID = kind};
  Received(room).push_back(TPresentGive{.PresentBase_Info = present, .GetStatus = EGetStatus_CanGet});
  room.Send(SCM_PRESENT_GIVE_RECV, {.PresentGive_Info = Received(room).back()});
}
static bool GiveTo(Room& room, const Text& to, std::uint32_t kind) {
  const auto row = FindMetaData<StdPresent>(int(kind));
  if (!row) {
    RefuseIt(room, PROTO_ERROR::eError_SocialPresent_NotFindPresentStd);
    return false;
  }
  // Tested before the price is taken, so a second gift to the same friend on one day costs
  // nothing.
  if (Today(room, to).Today_Give_Send_Count) {
    RefuseIt(room, PROTO_ERROR::eError_SocialPresent_ToRoleTodayGiveSentCntMax);
    return false;
  }
  if (!TakeAll(room, {{std::uint32_t(row->CostItemID), std::uint32_t(row->CostItemNum)}})) return false;
  // Raised only once TakeAll has succeeded: who can't pay still has his gift for this friend
  // today.
  ++Today(room, to).Today_Give_Send_Count;
  auto& given = room.Kept(SCM_PRESENT_LIST_GIVE_SEND).Presents;
  given.push_back(TPresent{.PtCltID = NewId(room),
                           .Action_RoleID = to,
                           .Action_Type = EActionType_GIVE,
                           .Fromto_Type = EFromtoType_Send,
                           .Send_Time = std::uint32_t(room.time()),
                           .PresentStdID = kind});
  room.Send(SCM_PRESENT_GIVE_RECV_SELF, {.Present_Info = given.back()});
  // For a friend nobody plays, the gift ends in the sender's own list, and no receiver's copy is
  // made.
  if (!IsPlayed(room, to)) return true;
  Room other = room.To(to);
  Arrive(other, room.role, kind);
  return true;
}
static void GivePresent(Room& room, const TCSM_PRESENT_GIVE_SEND& ask) {
  GiveTo(room, ask.To_RoleID, ask.PresentStdID);
}

static void AskFor(Room& room, const TCSM_PRESENT_BLAG_SEND& ask) {
  // Wishes have a count of their own, so a friend can be given something and asked for something
  // on the same day.
  if (Today(room, ask.To_RoleID).Today_Blag_Send_Count)
    return RefuseIt(room, PROTO_ERROR::eError_SocialPresent_ToRoleTodayBlagSentCntMax);
  ++Today(room, ask.To_RoleID).Today_Blag_Send_Count;
  TPresent wish{.PtCltID = NewId(room),
                .Action_RoleID = ask.To_RoleID,
                .Action_Type = EActionType_BLAG,
                .Fromto_Type = EFromtoType_Send,
                .Send_Time = std::uint32_t(room.time()),
                .PresentStdID = ask.PresentStdID};
  room.Kept(SCM_PRESENT_LIST_BLAG_SEND).Presents.push_back(wish);
  room.Send(SCM_PRESENT_BLAG_RECV_SELF, {.Present_Info = wish});
  // The present comes straight to the asker after the delay, without GiveTo, so nobody pays for it
  // and no gift is counted. The lambda holds copies of room and ask, which are only references
  // here.
  if (!IsPlayed(room, ask.To_RoleID))
    return room.after(3, [=]() mutable { Arrive(room, ask.To_RoleID, ask.PresentStdID); });
  Room other = room.To(ask.To_RoleID);
  // Turned round for the one who is asked: Action_RoleID now names the asker. This waits until the
  // asker has had his own version; the id stays the same on both sides.
  wish.Action_RoleID = room.role;
  wish.Fromto_Type = EFromtoType_Recv;
  Wishes(other).push_back(wish);
  other.Send(SCM_PRESENT_BLAG_RECV, {.Present_Info = wish});
}
static void Agree(Room& room, const TCSM_PRESENT_GIVE_AGREE& ask) {
  const auto wish = FindBy(Wishes(room), &TPresent::PtCltID, ask.PtCltID);
  if (!wish) return RefuseIt(room, PROTO_ERROR::eError_SocialPresent_NotFindPresent);
  // Granting a wish costs as much as a gift and falls under the same daily limit. If GiveTo fails,
  // the wish stays as it was and can be granted later.
  if (!GiveTo(room, wish->Action_RoleID, wish->PresentStdID)) return;
  wish->Action_Type = EActionType_GIVE;
  room.Send(SCM_PRESENT_BLAG_RECV, {.Present_Info = wish});
}
static void Remove(Room& room, const TCSM_PRESENT_REMOVE& ask) {
  // Only wishes received are removed, not gifts. The answer goes out even if the id is unknown.
  RemoveBy(Wishes(room), &TPresent::PtCltID, ask.PtCltID);
  room.Send(SCM_PRESENT_REMOVE, {.PtCltID = ask.PtCltID});
}

// Doesn't check the status, so callers must make sure that it is EGetStatus_CanGet, or the goods
// would be given twice. The gift is only marked and stays in the list, which lets callers go on
// looping over it. If its kind is no longer in the table, it counts as taken but brings nothing.
static void TakePresent(Room& room, TPresentGive& gift) {
  const auto row = FindMetaData<StdPresent>(int(gift.PresentBase_Info->PresentStdID));
  gift.GetStatus = EGetStatus_Geted;
  gift.GetStatusSetime = std::uint32_t(room.time());
  if (row) Give(room, std::uint32_t(row->GiveItemID), std::uint32_t(row->GiveItemNum));
  room.Send(SCM_PRESENT_GET, {.PtCltID = gift.PresentBase_Info->PtCltID,
                              .GetStatus = EGetStatus_Geted,
                              .GetStatusSetime = gift.GetStatusSetime});
}
static void TakeOne(Room& room, const TCSM_PRESENT_GET& ask) {
  for (const auto& gift : Received(room))
    if (gift->PresentBase_Info->PtCltID == ask.PtCltID)
      return gift->GetStatus == EGetStatus_CanGet
                 ? TakePresent(room, *gift)
                 : RefuseIt(room, PROTO_ERROR::eError_SocialPresent_PresentAlreadyGeted);
  // Reached only when no gift has this id, as the loop returns at the first match.
  RefuseIt(room, PROTO_ERROR::eError_SocialPresent_NotFindPresent);
}
static void TakeAllPresents(Room& room) {
  for (const auto& gift : Received(room))
    if (gift->GetStatus == EGetStatus_CanGet) TakePresent(room, *gift);
}

// Lists
template <auto& command>
static void Tell(Room& room) {
  // The command is a template argument, so that each instance takes just a room and fits into
  // kPresents as an answer.
  room.Send(command, room.Kept(command));
}
static void TellTaken(Room& room) {   // of the last days
  // Taken gifts are still among the received ones until Expire drops them, so no separate log is
  // kept.
  room.Send(SCM_PRESENT_LIST_GIVE_RECV_LOG,
            {.GetdRecvLog = Where(Received(room), [](auto& gift) { return gift->GetStatus == EGetStatus_Geted; })});
}

static void Expire(Room& room) {
  // With a ShowValidSecond of 604800, a present sent at 1000000 is over from 1604800 on. One whose
  // kind isn't in the table is over at once.
  const auto isOver = [&](const Ref<TPresent>& present) {
    const auto row = FindMetaData<StdPresent>(int(present->PresentStdID));
    return !row || present->Send_Time + row->ShowValidSecond <= room.time();
  };
  for (const auto& gift : Received(room))   // a friend has paid for it, and he may have been away for long
    if (gift->GetStatus == EGetStatus_CanGet && isOver(gift->PresentBase_Info)) TakePresent(room, *gift);
  // Has to follow the loop above, as it drops gifts whether they were taken or not. Wishes simply
  // lapse, since nothing was paid for them.
  std::erase_if(Received(room), [&](auto& gift) { return isOver(gift->PresentBase_Info); });
  std::erase_if(Wishes(room), isOver);
}
static void NewDay(Room& room) {
  room.Kept(SCM_PRESENT_LIST_ACTION_ROLE).Action_Roles.clear();
  Expire(room);
}
static void Begin(Room& room) {   // the scenario says how long ago they came
  // Until now Send_Time holds an age in seconds: at time 1000000, an age of 3600 becomes 996400.
  // It must be done only once, because a second pass would treat that time as an age.
  for (const auto& gift : Received(room))
    gift->PresentBase_Info->Send_Time = std::uint32_t(room.time() - gift->PresentBase_Info->Send_Time);
  for (const auto& wish : Wishes(room)) wish->Send_Time = std::uint32_t(room.time() - wish->Send_Time);
  // New ids thus start at 101 or later. The greater value is kept because other captains may have
  // moved the shared counter on already.
  room.To("presents").Number(kLastPresent) = std::max<std::int64_t>(room.To("presents").Number(kLastPresent), 100);
}

const Events kMornings{{FirstLogin, Begin}, {EachMorning, NewDay}};
const Answers kPresents{{CSM_PRESENT_GIVE_SEND, GivePresent},
                        {CSM_PRESENT_LIST_ALL, Tell<SCM_PRESENT_LIST_ALL>},
                        {CSM_PRESENT_BLAG_SEND, AskFor},
                        {CSM_PRESENT_GIVE_AGREE, Agree},
                        {CSM_PRESENT_REMOVE, Remove},
                        {CSM_PRESENT_GET, TakeOne},
                        {CSM_PRESENT_GET_QUICK, TakeAllPresents},
                        {CSM_PRESENT_LIST_GIVE_SEND, Tell<SCM_PRESENT_LIST_GIVE_SEND>},
                        {CSM_PRESENT_LIST_GIVE_RECV, Tell<SCM_PRESENT_LIST_GIVE_RECV>},
                        {CSM_PRESENT_LIST_BLAG_SEND, Tell<SCM_PRESENT_LIST_BLAG_SEND>},
                        {CSM_PRESENT_LIST_BLAG_RECV, Tell<SCM_PRESENT_LIST_BLAG_RECV>},
                        {CSM_PRESENT_LIST_ACTION_ROLE, Tell<SCM_PRESENT_LIST_ACTION_ROLE>},
                        {CSM_PRESENT_LIST_GIVE_RECV_LOG, TellTaken}};
}
