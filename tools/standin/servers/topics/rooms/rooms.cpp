// The rooms themselves: those of strangers are open from the beginning.
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::rooms {
// Keeps the list of rooms, answers who sits in them and on which side, and fills the list with
// rooms of strangers. The access function opens those rooms when it finds the list empty, so
// lookups and briefs that go through it have them in place. Strangers become members through a
// ship chosen by their role id, and the rooms are stored by number, from 1000 to 1449.
constexpr std::uint32_t kFirstRoom = 1000, kStrangersRooms = 450, kSparring = 1;

static void OpenStrangersRooms(Rooms& rooms);
Rooms& All(Room& room) {
  Rooms& rooms = room.State<Rooms>();
  // An empty map is the sign that nothing has been opened, so the rooms are made on first access,
  // and again should the map be emptied.
  if (rooms.all.empty()) OpenStrangersRooms(rooms);
  return rooms;
}
void Deny(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.ErrorCode = error}); }

// Who sits where

List<Ref<TTeamInfo>> SidesOf(const TRoomInfo& room) { return {room.TeamA, room.TeamB, room.TeamC}; }
Ref<Member> Find(const TTeamInfo& team, const std::string& role) {
  return FindBy(team.MemberInfo, &Member::RoleID, role);
}
// Sides count from 1 so that 0 can mean absence; whoever indexes SidesOf with the result must
// subtract 1.
int SideOf(const TRoomInfo& room, const std::string& role) {   // 0: he isn't there
  const auto sides = SidesOf(room);
  for (int side = 0; side < 3; ++side)
    if (Find(*sides[side], role)) return side + 1;
  return 0;
}
Ref<TRoomInfo> RoomOf(Room& room, const std::string& role) {   // none: he is in no room
  for (const auto& [number, one] : All(room).all)
    if (SideOf(*one, role)) return one;
  return nullptr;
}
// The third side is left out: its members don't count as fighters, neither in the brief nor in
// what the hall hears.
std::size_t CountFighters(const TRoomInfo& room) {
  return room.TeamA->MemberInfo.size() + room.TeamB->MemberInfo.size();
}
TListNodeRoomInfo Brief(Room& room, const TRoomInfo& one) {
  return {.stdIndex = one.stdIndex,
          .RoomID = one.RoomId,
          .OwerRoleId = one.OwerRoleId,
          .OwerName = one.OwerName,
          .onTeam = std::uint32_t(CountFighters(one)),
          .MaxPlayer = one.NumLevel,
          .IsCrypt = one.IsCrypt,
          .RoomStatus = std::uint32_t(All(room).fighting.Contains(one.RoomId) ? Fighting : Waiting)};
}
void TellCount(Room& room, const TRoomInfo& one) {
  TellHall(room, SM_CURRENT_ROOM_PLAYER,
           TSM_CURRENT_ROOM_PLAYER{.RoomID = one.RoomId, .NumPlayer = std::uint32_t(CountFighters(one))});
}

// Captains whom nobody plays

std::uint32_t AnyShip(std::uint32_t seed, int level) {
  // Without a fitting ship at this level it looks one level lower with the same seed, so some ship
  // of type 3 or less must exist at or below the level asked for.
  const auto ships =
      RowsWhere<StdWarship>([=](const StdWarship& ship) { return ship.type <= 3 && ship.level == level; });
  return ships.empty() ? AnyShip(seed, level - 1) : std::uint32_t(InTurn(ships, seed)->id);
}
Member MemberFrom(const PROTO_FRIEND::TFriendData& he, bool isReady) {
  // The seed comes from the role id, so the same stranger sails the same ship whenever he is
  // seated. A seed of 10 gives 10 % 4 = 2, hence level 3.
  const std::uint32_t seed = std::uint32_t(std::hash<std::string>()(he.role_id.Get()));
  return {.RoleID = he.role_id,
          .RoleName = he.name,
          .VipLevel = he.vip_level,
          .HeadId = he.head_icon,
          .LadderScore = he.sports,
          .StarLevel = he.role_level,
          .WarshipStdID = AnyShip(seed, 1 + int(seed % 4)),
          .Ready = isReady,
          .Ladder_type = 1};
}
static void OpenStrangersRooms(Rooms& rooms) {
  const auto kinds = EveryRow<StdGlobalRoom>();
  for (std::uint32_t i = 0; i < kStrangersRooms; ++i) {
    const auto& kind = InTurn(kinds, i * 7);
    const bool isLocked = kind->PlayMode != int(kSparring);
    const int sizes[] = {kind->NumTeam1, kind->NumTeam2, kind->NumTeam3};
    TRoomInfo room{.stdIndex = std::uint32_t(kind->ID),
                   .RoomId = kFirstRoom + i,
                   .IsCrypt = isLocked,
                   .RoomPassword = isLocked ? "1234" : "",
                   .TeamA = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
                   .TeamB = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
                   .TeamC = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
                   .NumLevel = std::uint32_t(std::max(sizes[i % 3], 1)),
                   .IsView = i % 2 == 0};
    // Between 1 and 7 members, and no more than both sides can seat. With NumLevel 3 and i = 10 it
    // is 1 + 10 % 6 = 5: three on side A, two on side B.
    const std::uint32_t members = 1 + i % std::min(2 * room.NumLevel, 7u);
    for (std::uint32_t n = 0; n < members; ++n) {
      auto& side = n % 2 ? room.TeamB : room.TeamA;
      // Steps of 8 exceed the 7 members a room can have, so no two rooms ask for the same
      // stranger's index.
      const auto he = Stranger(i * 8 + n);
      side->MemberInfo.push_back(MemberFrom(he, true));
      // The first two members fall on different sides, so each becomes the captain of his own and
      // names its fleet.
      if (n < 2) {
        side->CaptainRoleId = he.role_id;
        side->FleetName = he.team_name;
      }
    }
    // Side A has a member even in the smallest room, because n = 0 goes there; the owner is thus
    // also its captain.
    room.OwerRoleId = room.TeamA->MemberInfo[0]->RoleID;
    room.OwerName = room.TeamA->MemberInfo[0]->RoleName;
    // One room in nine is fighting from the start, 50 of 450: 1004, 1013 and so on. Brief reads
    // its status from this list.
    if (i % 9 == 4) rooms.fighting.push_back(room.RoomId);
    rooms.all[room.RoomId] = room;
  }
}
}
