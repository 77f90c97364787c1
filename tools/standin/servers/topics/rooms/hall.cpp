// The hall before the rooms, invitations, and talk.
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::rooms {
// Invitations and talk

static void Invite(Room& room, const TCM_INVITE_MEMBER& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  // Someone who is played gets an invitation to answer; a friend whom nobody plays comes by
  // himself after a moment; any other id is passed over.
  for (const auto& text : ask.RoleID) {
    const std::string role = text;
    const auto he = FindBy(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id, text);
    if (IsPlayed(room, role))
      room.To(role).Post(SM_INVITE_MEMBER, {.RoomID = one->RoomId,
                                            .RoleID = room.role,
                                            .RoleName = Self(room).RoleName,
                                            .RoleLevel = Self(room).StarLevel,
                                            .StdIndex = one->stdIndex});
    else if (he)
      room.after(kMoment, [room, one, friendOfHis = *he]() mutable {
        // During the wait the room may have closed, or a second invitation may have seated him
        // already.
        if (!Numbered(room, one->RoomId) || SideOf(*one, friendOfHis.role_id)) return;
        // Both sides together hold 2 * NumLevel, so 6 at a level of 3. Without this check Seat
        // could put him among those who look on, or find no side at all.
        if (CountFighters(*one) >= 2 * one->NumLevel) return;
        Seat(room, one, MemberFrom(friendOfHis, true));
        // He needs a ship to match the players', and that can only be chosen once he is a member.
        ChooseForStrangers(room, *one);
      });
  }
}
static void Talk(Room& room, const TCM_CHAT& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  const TSM_CHAT line{.RoomID = one->RoomId,
                      .RoleId = room.role,
                      .Name = Self(room).RoleName,
                      .Chat_Text = ask.ChatText,
                      .ChatType = ask.ChatType};
  const auto sides = SidesOf(*one);
  // The index starts at 0 and the chat types of the sides at 1, so type 2 reaches the members at
  // index 1. The speaker gets his own line back too.
  for (std::size_t side = 0; side < sides.size(); ++side)
    for (const auto& member : sides[side]->MemberInfo)
      if (IsPlayed(room, member->RoleID) && (ask.ChatType == WholeRoom || ask.ChatType == side + 1))
        room.To(member->RoleID).Send(SM_CHAT, line);
}
static void Speak(Room& room, const TCM_VOICE& ask) {   // to his side
  const auto one = RoomOf(room, room.role);
  // 0 stands both for no room and for no side, and must not reach the - 1 below.
  const auto side = one ? SideOf(*one, room.role) : 0;
  if (!side) return;
  for (const auto& member : SidesOf(*one)[side - 1]->MemberInfo)
    if (IsPlayed(room, member->RoleID))
      room.To(member->RoleID)
          .Send(SM_VOICE, {.RoomID = one->RoomId,
                           .RoleID = room.role,
                           .RoleName = Self(room).RoleName,
                           .FleetName = "",
                           .DataStream = ask.DataStream});
}

// The hall

static void IntoHall(Room& room) {
  auto& inHall = All(room).inHall;
  // Coming in twice leaves one entry.
  if (!inHall.Contains(room.role)) inHall.push_back(room.role);
}
static void OutOfHall(Room& room) { std::erase(All(room).inHall, room.role); }
static void ListRooms(Room& room, const TCM_ASK_ROOM_LIST& ask) {
  TSM_ASK_ROOM_LIST page;
  std::uint32_t place = 0;
  // Places count from 1 in the order of room numbers: a start of 11 with 10 asked gives the 11th
  // to the 20th room. Starts of 0 and 1 give the same page, and one past the end gives an empty
  // page.
  for (const auto& [number, one] : All(room).all)
    if (++place >= ask.IndexStart && page.BriefRoomList.size() < ask.AskNum)
      page.BriefRoomList.push_back(Brief(room, *one));
  room.Send(SM_ASK_ROOM_LIST, page);
}
static void FindRoom(Room& room, const TCM_ASK_BRIEF_ROOM_INFO& ask) {
  const auto one = Numbered(room, ask.RoomID);
  if (!one) return Deny(room, PROTO_ERROR::eError_GlobalRoom_roomid_not_exist);
  room.Send(SM_ASK_BRIEF_ROOM_INFO, {.BriefRoomInfo = Brief(room, *one)});
}
static void ListFights(Room& room) {   // his own captains' first, then what strangers fought for
  TSM_ASK_FIGHT_RESULT answer = Results(room);
  // The filler grows with i: 1000, 5000 and 9000 items, with winners of level 4, 6 and 8 over
  // losers one level below.
  for (std::uint32_t i = 0; i < 3; ++i)
    answer.FightResult.push_back(TFightResult{.WinFleetName = NameOfFleet(i),
                                              .LostFleetName = NameOfFleet(i + 3),
                                              .WinFleetLevel = 4 + 2 * i,
                                              .LostFleetLevel = 3 + 2 * i,
                                              .ItemId = StakeItem(),
                                              .ItemCount = 1000 * (1 + 4 * i)});
  // Three fillers are always added, so the cut to three never comes up short: two real results
  // leave room for one filler.
  answer.FightResult.resize(3);
  room.Send(SM_ASK_FIGHT_RESULT, answer);
}

const Answers kHall{{CM_INVITE_MEMBER, Invite},
                    {CM_CHAT, Talk},
                    {CM_VOICE, Speak},
                    {CM_INTO_ROOM_MODE, IntoHall},
                    {CM_OUT_ROOM_MODE, OutOfHall},
                    {CM_ASK_ROOM_LIST, ListRooms},
                    {CM_ASK_BRIEF_ROOM_INFO, FindRoom},
                    {CM_ASK_FIGHT_RESULT, ListFights}};
}
