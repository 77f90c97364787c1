// Who comes into a room of captains, and who leaves it.
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_VIP.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "tools/standin/servers/topics/social/talk.h"

namespace standin::rooms {
// In and out

Text FleetNameOf(Room& room, const std::string& role) {   // empty: he is in none
  // A side without a captain has an empty id, which is not worth a search.
  const auto he = role.empty() ? nullptr : FindProfile(room, role);
  return he ? he->FleetName : Text("");
}
void NameSides(Room& room, const TRoomInfo& one) {   // after the fleets of their captains
  for (const auto side : {TeamA, TeamB}) {
    const auto team = SidesOf(one)[side - 1];
    const Text fleet = FleetNameOf(room, team->CaptainRoleId);
    // An unchanged name is not announced, so callers may run this after any change of members or
    // captains.
    if (team->FleetName == fleet) continue;
    team->FleetName = fleet;
    Tell(room, one, SM_SET_FLEET_NAME,
         TSM_SET_FLEET_NAME{.RoomId = one.RoomId, .TeamType = std::uint32_t(side), .FleetName = fleet});
  }
}
Member Self(Room& room) {
  // The role info may not be there yet; then the name is empty, the score 0 and the level 1.
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return {.RoleID = room.role,
          .RoleName = role ? role->Name : Text(),
          .VipLevel = std::uint32_t(room.Kept(PROTO_VIP::SM_VIP_LEVEL).level),
          .HeadId = room.Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_USED).head_icon_stdid,
          .LadderScore = std::uint32_t(role ? role->LadderScore : 0),
          .StarLevel = role ? role->Level : 1,
          .SvrGroupID = 1,
          .Ladder_type = 1};
}
static void LetTalk(Room room, const TRoomInfo& one) {
  // The reference points into the map, so a talk made for the first who asks is kept there, and
  // everyone after him gets the same one.
  std::string& talk = All(room).talks[one.RoomId];
  if (talk.empty()) talk = NewTalk(room);
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_GLOBAL_ROOM,
            {.im_room_id = talk, .GlobalRoomID = one.RoomId, .TeamType = std::uint32_t(SideOf(one, room.role))});
}
static void ShowInside(Room room, const Ref<TRoomInfo>& one) {
  room.Send(SM_INTO_ROOM_INFO, {.RoomInfo = one});
  LetTalk(room, *one);
}
static std::uint32_t FreeSide(const TRoomInfo& one) {   // the weaker one, then that of those who look on; 0: none
  // Equal sides send the newcomer to the first: 1 against 1 gives TeamA, 2 against 1 gives TeamB.
  const bool isSecondWeaker = one.TeamB->MemberInfo.size() < one.TeamA->MemberInfo.size();
  if (CountFighters(one) < 2 * one.NumLevel) return isSecondWeaker ? TeamB : TeamA;
  const auto kind = FindMetaData<StdGlobalRoom>(int(one.stdIndex));
  // Onlookers are let in only if the room allows them, its kind is known and that kind's limit
  // isn't reached.
  return kind && one.IsView && int(one.TeamC->MemberInfo.size()) < kind->MaxViewer ? TeamC : 0;
}
void Seat(Room& room, const Ref<TRoomInfo>& one, const Member& member) {
  // The caller must have made sure that a place is free, since 0 would index before the first
  // side. Enter asks FreeSide itself, and Invite counts the fighters.
  const std::uint32_t place = FreeSide(*one);
  const auto side = SidesOf(*one)[place - 1];
  // Whoever comes first to an empty side leads it. This has to be tested before he is added.
  if (side->MemberInfo.empty()) side->CaptainRoleId = member.RoleID;
  // The room hears of him before he is on the list; he gets the whole room from ShowInside, with
  // himself in it.
  Tell(room, *one, SM_ENTER_ROOM, TSM_ENTER_ROOM{.RoomID = one->RoomId, .MemInfo = member, .TeamType = place});
  side->MemberInfo.push_back(member);
  NameSides(room, *one);
  // An onlooker doesn't change the odds, so agreements stand.
  if (place != TeamC) LetAgreeAnew(room, *one);
  if (IsPlayed(room, member.RoleID)) ShowInside(room.To(member.RoleID), one);
  TellCount(room, *one);
}
static void Enter(Room& room, const Ref<TRoomInfo>& one, const std::string* password) {
  // A player is in one room at a time, and this is checked before anything about the room he asks
  // for.
  if (RoomOf(room, room.role)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_is_in_room);
  if (!one) return Deny(room, PROTO_ERROR::eError_GlobalRoom_roomid_not_exist);
  // A null password means that none is asked for, as with an invitation or a fast join; an empty
  // one is still compared.
  if (password && one->RoomPassword.Get() != *password)
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_password_incorrect);
  if (!FreeSide(*one)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_team_full);
  Seat(room, one, Self(room));
}
Ref<TRoomInfo> Numbered(Room& room, std::uint32_t number) {
  // The result is null for a number that isn't there, so callers can use this to see whether a
  // room still exists after a wait.
  const auto found = All(room).all.find(number);
  return found == All(room).all.end() ? nullptr : found->second;
}
static void EnterByNumber(Room& room, const TCM_ENTER_ROOM& ask) {
  const std::string password = ask.Passwd;
  Enter(room, Numbered(room, ask.RoomID), &password);
}
static void AcceptInvitation(Room& room, const TCM_ACCEPT_INVITE& ask) {
  Enter(room, Numbered(room, ask.RoomID), nullptr);
}
static void RefuseInvitation(Room& room, const TCM_REFUSE_INVITE& ask) {
  room.To(ask.InviterRoleID).Send(SM_REFUSE_INVITE, {.RoleID = room.role, .InviterRoleName = Self(room).RoleName});
}
static void FastJoin(Room& room) {
  // The lowest number that fits wins. Counting fighters here keeps him from landing among the
  // onlookers, which Enter alone would allow.
  for (const auto& [number, one] : All(room).all)
    if (!one->IsCrypt && !All(room).fighting.Contains(number) && CountFighters(*one) < 2 * one->NumLevel)
      return Enter(room, one, nullptr);
  Deny(room, PROTO_ERROR::eError_GlobalRoom_no_empty_room);
}
static void Create(Room& room, const TCM_CREATE_ROOM& ask) {
  if (RoomOf(room, room.role)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_is_in_room);
  // The kind is looked up again for the onlookers' limit and for the battle, so a room isn't made
  // with an unknown one.
  if (!FindMetaData<StdGlobalRoom>(int(ask.StdIndex)))
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_NotFoundStdRoomData);
  Member self = Self(room);
  // The new number is one above the highest, so rooms 7 and 12 give 13; this counts on a room
  // being there already. The maker starts as owner, captain of the first side and its only member.
  const Ref<TRoomInfo> made = TRoomInfo{.stdIndex = ask.StdIndex,
                                        .RoomId = All(room).all.rbegin()->first + 1,
                                        .OwerRoleId = self.RoleID,
                                        .OwerName = self.RoleName,
                                        .IsCrypt = ask.IsCrypt,
                                        .RoomPassword = ask.RoomPassword,
                                        .TeamA = TTeamInfo{.CaptainRoleId = self.RoleID,
                                                           .FleetName = FleetNameOf(room, room.role),
                                                           .BetRoleId = "",
                                                           .MemberInfo = {self}},
                                        .TeamB = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
                                        .TeamC = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
                                        .NumLevel = ask.NumPlayer,
                                        .IsView = true};
  All(room).all[made->RoomId] = made;
  room.Send(SM_CREATE_ROOM, {.RoomInfo = made});
  // He was not seated through Seat, so his talk has to be sent here.
  LetTalk(room, *made);
  TellHall(room, SM_ADD_ROOM_NODE, TSM_ADD_ROOM_NODE{.BriefRoomInfo = Brief(room, *made)});
}

Ref<TRoomInfo> OfOwner(Room& room) {   // none: he may not, and has been told
  const auto one = RoomOf(room, room.role);
  // Callers may take null as refused and answered, and simply return.
  if (one && one->OwerRoleId.Get() == room.role) return one;
  Deny(room, PROTO_ERROR::eError_GlobalRoom_permission_denied);
  return nullptr;
}

static void Close(Room& room, const Ref<TRoomInfo>& one) {
  // Paid stakes go back first, while the room still knows who paid them.
  for (const auto side : {TeamA, TeamB}) GiveBack(room, *one, side);
  room.SendAll(room.roles(), SM_DISBAND_ROOM, {.RoomID = one->RoomId});   // some may be invited
  // The caller's own Ref keeps the room alive past this line, so its number can still be read
  // below. Don't pass a reference to the map's entry.
  All(room).all.erase(one->RoomId);
  All(room).talks.erase(one->RoomId);
}
// Takes a member out without saying so: callers send the message that fits, be it quitting, being
// kicked or changing sides.
void Remove(Room& room, const TRoomInfo& one, const std::string& role) {
  // His stake is returned while he is still a member of the side that he paid for.
  for (const auto side : {TeamA, TeamB})
    if (SidesOf(one)[side - 1]->BetRoleId.Get() == role) GiveBack(room, one, side);
  // His side must be read before he is erased, as afterwards it would be 0. An onlooker's going
  // leaves agreements alone.
  if (SideOf(one, role) != TeamC) LetAgreeAnew(room, one);
  for (const auto& side : SidesOf(one)) {
    std::erase_if(side->MemberInfo, [&](auto& member) { return ToText(member->RoleID) == role; });
    // The next in the list leads; a side left empty has no captain, so that the next to come can
    // take over.
    if (side->CaptainRoleId.Get() == role)
      side->CaptainRoleId = side->MemberInfo.empty() ? Text("") : side->MemberInfo[0]->RoleID;
  }
  // Names come last, as they follow the captains just chosen.
  NameSides(room, one);
}
static void PassOn(Room& room, const Ref<TRoomInfo>& one) {   // to a player, or it closes
  // The search goes through both fighting sides and then the onlookers, so even an onlooker may
  // inherit. Strangers are skipped, and a room with only strangers left is closed.
  for (const auto& side : SidesOf(*one))
    for (const auto& heir : side->MemberInfo) {
      if (!IsPlayed(room, heir->RoleID)) continue;
      // The news is put together before the owner is overwritten, or the old one would be lost.
      const TSM_CHANGE_ROOM_OWNER news{.RoomID = one->RoomId,
                                       .OldOwnerRoleId = one->OwerRoleId,
                                       .NewOwnerRoleId = heir->RoleID,
                                       .NewOwnerRoleName = heir->RoleName};
      one->OwerRoleId = heir->RoleID;
      one->OwerName = heir->RoleName;
      Tell(room, *one, SM_CHANGE_ROOM_OWNER, news);
      return TellHall(room, SM_CHANGE_ROOM_OWNER, news);
    }
  Close(room, one);
}
static void Quit(Room& room, const TCM_QUIT_ROOM& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return room.Send(SM_QUIT_ROOM, {.RoomID = ask.RoomID, .RoleID = room.role});   // he hadn't heard it
  // This goes out while he is still a member, as his side is part of the message.
  Tell(room, *one, SM_QUIT_ROOM,
       TSM_QUIT_ROOM{.RoomID = one->RoomId, .RoleID = room.role, .TeamType = std::uint32_t(SideOf(*one, room.role))});
  const bool wasOwner = one->OwerRoleId.Get() == room.role;
  Remove(room, *one, room.role);
  // Remove replaces captains but not the owner, so an owner's going needs this second step.
  wasOwner ? PassOn(room, one) : TellCount(room, *one);
}
static void Disband(Room& room, const TCM_DISBAND_ROOM& ask) {
  const auto one = RoomOf(room, room.role);
  // He is answered even without a room, with the number he sent; someone in a room that isn't his
  // gets no answer.
  if (!one) return room.Send(SM_DISBAND_ROOM, {.RoomID = ask.RoomID});
  if (one->OwerRoleId.Get() == room.role) Close(room, one);
}
static void TellOwn(Room& room) {   // he is back in the lobby: after a login, or a battle without a report
  if (const auto one = RoomOf(room, room.role)) ShowInside(room, one);
}

const VoiceChannels kRoomVoices{[](Room& captain, const std::string& channel) {   // of all, and of his side
  static constexpr const char* kSides[] = {"TeamA", "TeamB", "TeamC"};
  const auto one = RoomOf(captain, captain.role);
  // In room 12 the channel of all is "12", and that of the second side "12_TeamB". A captain is
  // matched only against his own side's name, so the other sides' channels are closed to him.
  return one && (channel == ToText(one->RoomId) ||
                 channel == Format("{0}_{1}", one->RoomId, kSides[SideOf(*one, captain.role) - 1]));
}};
const Answers kInAndOut{{CM_CREATE_ROOM, Create},
                        {CM_ENTER_ROOM, EnterByNumber},
                        {CM_FAST_JOIN, FastJoin},
                        {CM_ACCEPT_INVITE, AcceptInvitation},
                        {CM_REFUSE_INVITE, RefuseInvitation},
                        {CM_QUIT_ROOM, Quit},
                        {CM_DISBAND_ROOM, Disband},
                        {PROTO_MATCH::CM_ROOM_BATTLE_REPORT_TIMEOUT, TellOwn}};
// A player whose room still lists him sees it again after a login without entering anew.
const Event kComesBack{EachLogin, TellOwn};
}
