// What the owner of a room and the captains of its sides decide.
#include "tools/standin/servers/topics/rooms/rooms.h"

namespace standin::rooms {
// Carries out what an owner decides about his room and what captains decide about their sides,
// once the asker's right to it is checked. OfOwner guards the owner's own choices and sends the
// refusal itself, while Leads lets captains act for a side. Changes of side go through Move, which
// builds on Remove, so stakes, captains and agreements are settled in one place. Changes that the
// list of rooms shows, such as kind, size or owner, are told to the hall as well as to the room.
static void Kick(Room& room, const TCM_KICK& ask) {
  const auto one = OfOwner(room);
  // Someone in no side gives 0, which is raised to 1 so that the index stays valid; the search of
  // the first side then finds nobody, and the kick ends quietly.
  const auto member =
      one ? Find(*SidesOf(*one)[std::max(SideOf(*one, ask.KickRoleID), 1) - 1], ask.KickRoleID) : nullptr;
  if (!member) return;
  // This must come before Remove, which erases the member whose id, name and side are read here.
  Tell(room, *one, SM_KICK_MEM,
       TSM_KICK_MEM{.RoomID = one->RoomId,
                    .KickerRoleId = room.role,
                    .KickerRoleName = Self(room).RoleName,
                    .KickRoleID = member->RoleID,
                    .KickRoleName = member->RoleName,
                    .TeamType = std::uint32_t(SideOf(*one, ask.KickRoleID))});
  Remove(room, *one, ask.KickRoleID);
  TellCount(room, *one);
}
static void Move(Room& room, const Ref<TRoomInfo>& one, const std::string& role, std::uint32_t to) {
  const int from = SideOf(*one, role);
  // Someone who isn't in the room, a side that doesn't exist and the side he is already on are
  // passed over without an answer.
  if (!from || to < TeamA || to > TeamC || int(to) == from) return;
  const auto sides = SidesOf(*one);
  // Each fighting side holds NumLevel at most: at a level of 3, a fourth is refused. Onlookers
  // aren't counted here.
  if (to != TeamC && sides[to - 1]->MemberInfo.size() >= one->NumLevel)
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_team_full);
  // A copy, since Remove erases the entry it is taken from.
  const Member member = *Find(*sides[from - 1], role);
  Tell(room, *one, SM_QUIT_TEAM, TSM_QUIT_TEAM{.RoomID = one->RoomId, .RoleID = role, .TeamType = std::uint32_t(from)});
  // This also returns a stake he had paid for his old side and finds that side a new captain if he
  // led it.
  Remove(room, *one, role);
  if (sides[to - 1]->MemberInfo.empty()) sides[to - 1]->CaptainRoleId = role;
  sides[to - 1]->MemberInfo.push_back(member);
  Tell(room, *one, SM_JOIN_TEAM, TSM_JOIN_TEAM{.RoomID = one->RoomId, .MemInfo = member, .TeamType = to});
  // The copy was made before Remove and may still say that he is ready, so with a bet he is asked
  // again together with the others.
  if (to != TeamC) LetAgreeAnew(room, *one);
  // Remove has named the sides already, but he may since have become captain of an empty one.
  NameSides(room, *one);
  TellCount(room, *one);
}
static void JoinTeam(Room& room, const TCM_JOIN_TEAM& ask) {
  // A player may move himself without leading anything.
  if (const auto one = RoomOf(room, room.role)) Move(room, one, room.role, ask.TeamType);
}
static bool Leads(const TRoomInfo& one, int side, const std::string& role) {
  // The side must be 1 or more; callers rule out 0 first or pass a fixed side.
  return SidesOf(one)[side - 1]->CaptainRoleId.Get() == role;
}
static void ChangeTeam(Room& room, const TCM_CHANGE_TEAM& ask) {
  const auto one = RoomOf(room, room.role);
  // The owner or the captain of either fighting side may do this; an onlooker who isn't the owner
  // may not.
  if (!one || (one->OwerRoleId.Get() != room.role && !Leads(*one, TeamA, room.role) && !Leads(*one, TeamB, room.role)))
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_permission_denied);
  Tell(room, *one, SM_CHANGE_TEAM,
       TSM_CHANGE_TEAM{.RoomID = one->RoomId,
                       .FirstRoleID = ask.FirstRoleID,
                       .TtypeFirstRole = ask.TtypeFirstRole,
                       .SecondRoleID = ask.SecondRoleID,
                       .TtypeSecondRole = ask.TtypeSecondRole});
  Move(room, one, ask.SecondRoleID, ask.TtypeSecondRole);
}
static void ChangeCaptain(Room& room, const TCM_CHANGE_CAPTAIN& ask) {
  const auto one = RoomOf(room, room.role);
  // The side is that of the new captain, and the asker must lead that very side, so leadership
  // can't be handed across to the other one.
  const int side = one ? SideOf(*one, ask.NewCaptainRoleID) : 0;
  if (side != TeamA && side != TeamB) return;
  if (!Leads(*one, side, room.role)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_permission_denied);
  SidesOf(*one)[side - 1]->CaptainRoleId = ask.NewCaptainRoleID;
  Tell(room, *one, SM_SET_CAPTAIN,
       TSM_SET_CAPTAIN{.RoomId = one->RoomId, .RoleID = ask.NewCaptainRoleID, .TeamType = std::uint32_t(side)});
  room.Send(SM_CHANGE_CAPTAIN,
            {.RoomID = one->RoomId, .NewCaptainRoleID = ask.NewCaptainRoleID, .TeamType = std::uint32_t(side)});
  // A side bears the fleet name of its captain, which may now be another.
  NameSides(room, *one);
}
static void ChangeOwner(Room& room, const TCM_CHANGE_ROOM_OWNER& ask) {
  const auto one = OfOwner(room);
  const int side = one ? SideOf(*one, ask.NewOwnerRoleId) : 0;
  // A stranger can't be made owner, as nobody would be there to start the battle.
  if (!side || !IsPlayed(room, ask.NewOwnerRoleId))
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_current_user_not_in_room);
  const auto heir = Find(*SidesOf(*one)[side - 1], ask.NewOwnerRoleId);
  // The old owner is taken from the asker, whom OfOwner has just confirmed.
  const TSM_CHANGE_ROOM_OWNER news{.RoomID = one->RoomId,
                                   .OldOwnerRoleId = room.role,
                                   .NewOwnerRoleId = heir->RoleID,
                                   .NewOwnerRoleName = heir->RoleName};
  one->OwerRoleId = heir->RoleID;
  one->OwerName = heir->RoleName;
  Tell(room, *one, SM_CHANGE_ROOM_OWNER, news);
  TellHall(room, SM_CHANGE_ROOM_OWNER, news);
}
static void ChangeKind(Room& room, const TCM_CHANGE_BATTLE_MODE& ask) {
  const auto one = OfOwner(room);
  // An unknown kind is dropped without an answer, and the room keeps its old one.
  if (!one || !FindMetaData<StdGlobalRoom>(int(ask.StdIndex))) return;
  one->stdIndex = ask.StdIndex;
  const TSM_CHANGE_BATTLE_MODE news{.RoomID = one->RoomId, .StdIndex = ask.StdIndex};
  Tell(room, *one, SM_CHANGE_BATTLE_MODE, news);
  // Players who agreed to stake on the old kind have to agree to the new one.
  LetAgreeAnew(room, *one);
  TellHall(room, SM_CHANGE_BATTLE_MODE, news);
}
static void ChangeSize(Room& room, const TCM_CHANGE_NUM_PLAYER& ask) {
  const auto one = OfOwner(room);
  if (!one) return;
  // The larger side must fit: with 3 against 1, a size of 2 is refused and 3 is accepted. Nobody
  // is put out to make room.
  if (std::max(one->TeamA->MemberInfo.size(), one->TeamB->MemberInfo.size()) > ask.NumPlayer)
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_team_full);
  one->NumLevel = ask.NumPlayer;
  const TSM_CHANGE_NUM_PLAYER news{.RoomID = one->RoomId, .NumPlayer = ask.NumPlayer};
  Tell(room, *one, SM_CHANGE_NUM_PLAYER, news);
  TellHall(room, SM_CHANGE_NUM_PLAYER, news);
}
static void SetPassword(Room& room, const TCM_SET_PASSWORD& ask) {
  const auto one = OfOwner(room);
  if (!one) return;
  one->RoomPassword = ask.PassWord;
  // The lock follows from the password: an empty one opens the room, and FastJoin may then choose
  // it again.
  one->IsCrypt = !ask.PassWord.Get().empty();
  const TSM_SET_PASSWORD news{.RoomID = one->RoomId, .PassWord = ask.PassWord};
  Tell(room, *one, SM_SET_PASSWORD, news);
  TellHall(room, SM_SET_PASSWORD, news);
}
static void OpenToWatchers(Room& room, const TCM_CHANGE_VIEW_STATE& ask) {
  const auto one = OfOwner(room);
  if (!one) return;
  // FreeSide reads this for newcomers only, so those who already look on stay when it is turned
  // off.
  one->IsView = ask.ViewState;
  Tell(room, *one, SM_CHANGE_VIEW_STATE, TSM_CHANGE_VIEW_STATE{.RoomID = one->RoomId, .ViewState = ask.ViewState});
}

const Answers kOwner{{CM_KICK, Kick},
                     {CM_JOIN_TEAM, JoinTeam},
                     {CM_CHANGE_TEAM, ChangeTeam},
                     {CM_CHANGE_CAPTAIN, ChangeCaptain},
                     {CM_CHANGE_ROOM_OWNER, ChangeOwner},
                     {CM_CHANGE_BATTLE_MODE, ChangeKind},
                     {CM_CHANGE_NUM_PLAYER, ChangeSize},
                     {CM_SET_PASSWORD, SetPassword},
                     {CM_CHANGE_VIEW_STATE, OpenToWatchers}};
}
