// Rooms in which captains fight each other. Many are open that nobody plays: whoever joins one finds captains who are
// ready. Friends whom nobody plays come when they are invited.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdRoomBet.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::rooms {
using namespace PROTO_CLIENT_GLOBAL_ROOM;
using Member = TMemberInfo;

// Handles what players send about rooms: a handler finds the sender's room with RoomOf or OfOwner,
// changes its TRoomInfo, then reports to those inside with Tell and to those in the hall with
// TellHall. The rooms share one Rooms state, which All hands out and fills on first use. The way
// to a battle is a seat, a ship, readiness and, if there is a stake, a payer on either side;
// WhatIsMissing checks these before Sail. Gold staked by a player is counted under kStake from
// PayStake until GiveBack returns it or the battle ends.
constexpr std::uint32_t kFirstRoom = 1000, kStrangersRooms = 450, kSparring = 1;
constexpr float kMoment = 2;   // seconds

// The map is ordered by room number, and other code leans on that: FastJoin takes the first that
// fits, ListRooms pages through it in this order, and Create numbers a new room after the last
// one.
struct Rooms {
  std::map<std::uint32_t, Ref<TRoomInfo>> all;
  std::map<std::uint32_t, std::string> talks;   // by room: their numbers in the chat
  // Numbers of the rooms that are in battle; one that isn't in this list counts as waiting.
  // SetStatus keeps a number from standing here twice.
  List<std::uint32_t> fighting;
  List<std::string> inHall;   // who hears of all rooms
};
static void OpenStrangersRooms(Rooms& rooms);
// An empty map means that the strangers' rooms have yet to be opened. OpenStrangersRooms gets the
// Rooms itself rather than the Room, since a call back to All before the first room is stored
// would start it over again.
static Rooms& All(Room& room) {
  Rooms& rooms = room.State<Rooms>();
  if (rooms.all.empty()) OpenStrangersRooms(rooms);
  return rooms;
}
static void Deny(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.ErrorCode = error}); }

// Who sits where

static List<Ref<TTeamInfo>> SidesOf(const TRoomInfo& room) { return {room.TeamA, room.TeamB, room.TeamC}; }
// What comes back refers to the member who sits in the team and isn't a copy, so SetReady and
// ChangeShip change the room through it. Whoever needs the member after he is removed must copy
// him first, as Move does.
static Ref<Member> Find(const TTeamInfo& team, const std::string& role) {
  return FindBy(team.MemberInfo, &Member::RoleID, role);
}
// Counts from 1, as the team types do: 1 is TeamA, 2 is TeamB and 3 is TeamC, those who look on.
// The list of SidesOf counts from 0, hence the many [side - 1], which need a side that isn't 0.
static int SideOf(const TRoomInfo& room, const std::string& role) {   // 0: he isn't there
  const auto sides = SidesOf(room);
  for (int side = 0; side < 3; ++side)
    if (Find(*sides[side], role)) return side + 1;
  return 0;
}
// Searches by ascending number and stops at the first room that has him. Enter and Create refuse
// whoever is found here, so that a player sits in one room at a time.
static Ref<TRoomInfo> RoomOf(Room& room, const std::string& role) {   // none: he is in no room
  for (const auto& [number, one] : All(room).all)
    if (SideOf(*one, role)) return one;
  return nullptr;
}
// Those who look on don't count, so a room is full for fighters at 2 * NumLevel whatever the size
// of TeamC.
static std::size_t CountFighters(const TRoomInfo& room) {
  return room.TeamA->MemberInfo.size() + room.TeamB->MemberInfo.size();
}
static TListNodeRoomInfo Brief(Room& room, const TRoomInfo& one) {
  return {.stdIndex = one.stdIndex,
          .RoomID = one.RoomId,
          .OwerRoleId = one.OwerRoleId,
          .OwerName = one.OwerName,
          .onTeam = std::uint32_t(CountFighters(one)),
          .MaxPlayer = one.NumLevel,
          .IsCrypt = one.IsCrypt,
          .RoomStatus = std::uint32_t(All(room).fighting.Contains(one.RoomId) ? Fighting : Waiting)};
}
template <class... Body>
static void Tell(Room& room, const TRoomInfo& one, auto command, const Body&... body) {   // all who are in it
  // SidesOf gives a new list, but its entries refer to the room's own teams. That is why functions
  // here can change a side although they take the room as const.
  for (const auto& side : SidesOf(one))
    for (const auto& member : side->MemberInfo)
      if (IsPlayed(room, member->RoleID)) room.To(member->RoleID).Send(command, body...);
}
static void TellHall(Room& room, auto command, const auto& body) {
  for (const std::string& role : All(room).inHall) room.To(role).Send(command, body);
}
static void TellCount(Room& room, const TRoomInfo& one) {
  TellHall(room, SM_CURRENT_ROOM_PLAYER,
           TSM_CURRENT_ROOM_PLAYER{.RoomID = one.RoomId, .NumPlayer = std::uint32_t(CountFighters(one))});
}

// Captains whom nobody plays

static std::uint32_t AnyShip(std::uint32_t seed, int level) {
  const auto ships =
      RowsWhere<StdWarship>([=](const StdWarship& ship) { return ship.type <= 3 && ship.level == level; });
  return ships.empty() ? AnyShip(seed, level - 1) : std::uint32_t(InTurn(ships, seed)->id);
}
// The ship hangs on a hash of his role, so its level is from 1 to 4: a seed of 10 gives 1 + 10 % 4
// = 3. He has a ship from the start, since WhatIsMissing lets nobody fight without one;
// ChooseForStrangers may change it later.
static Member MemberFrom(const PROTO_FRIEND::TFriendData& he, bool isReady) {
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
// Everything is worked out from the index i, without chance. For i = 4 and a size of 3, the room
// has number 1004, lets others look on, is in battle (4 % 9 == 4) and has 1 + 4 % 6 = 5 members:
// three in TeamA and two in TeamB.
static void OpenStrangersRooms(Rooms& rooms) {
  const auto kinds = EveryRow<StdGlobalRoom>();
  for (std::uint32_t i = 0; i < kStrangersRooms; ++i) {
    const auto& kind = InTurn(kinds, i * 7);
    // Rooms of other play modes get a password, and FastJoin passes them over.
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
    // From 1 to 7 members and no more than both sides can hold. There is at least one, and he sits
    // in TeamA, so the owner can be taken from there below.
    const std::uint32_t members = 1 + i % std::min(2 * room.NumLevel, 7u);
    for (std::uint32_t n = 0; n < members; ++n) {
      auto& side = n % 2 ? room.TeamB : room.TeamA;
      // At most 7 sit in a room and the indices go up by 8, so no two rooms ask for a stranger
      // with the same index.
      const auto he = Stranger(i * 8 + n);
      side->MemberInfo.push_back(MemberFrom(he, true));
      // The first two members are the first of TeamA and of TeamB, and become captains. With a
      // single member, TeamB stays without one, and Seat makes the first who joins it captain.
      if (n < 2) side->CaptainRoleId = he.role_id, side->FleetName = he.team_name;
    }
    room.OwerRoleId = room.TeamA->MemberInfo[0]->RoleID, room.OwerName = room.TeamA->MemberInfo[0]->RoleName;
    if (i % 9 == 4) rooms.fighting.push_back(room.RoomId);
    rooms.all[room.RoomId] = room;
  }
}

// In and out

static Text FleetNameOf(Room& room, const std::string& role) {   // empty: he is in none
  const auto he = role.empty() ? nullptr : FindProfile(room, role);
  return he ? he->FleetName : Text("");
}
// Call it after whatever may change a captain: Remove, Seat, Move and ChangeCaptain do. A side
// whose name stays the same is skipped, so repeated calls send nothing. TeamC has no fleet name to
// keep.
static void NameSides(Room& room, const TRoomInfo& one) {   // after the fleets of their captains
  for (const auto side : {TeamA, TeamB}) {
    const auto team = SidesOf(one)[side - 1];
    const Text fleet = FleetNameOf(room, team->CaptainRoleId);
    if (team->FleetName == fleet) continue;
    team->FleetName = fleet;
    Tell(room, one, SM_SET_FLEET_NAME,
         TSM_SET_FLEET_NAME{.RoomId = one.RoomId, .TeamType = std::uint32_t(side), .FleetName = fleet});
  }
}
// Built afresh from what was last kept for this player, so it has neither a ship nor readiness: he
// must choose a ship in each room that he enters. Without role info the name is empty, the score 0
// and the level 1.
static Member Self(Room& room) {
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
// The number of the chat is made when the first player needs it and then kept for the room, so
// that later ones join the same talk. He must already be seated, as the side sent to him comes
// from SideOf.
static void LetTalk(Room room, const TRoomInfo& one) {
  std::string& talk = All(room).talks[one.RoomId];
  if (talk.empty()) talk = NewTalk(room);
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_GLOBAL_ROOM,
            {.im_room_id = talk, .GlobalRoomID = one.RoomId, .TeamType = std::uint32_t(SideOf(one, room.role))});
}
static void ShowInside(Room room, const Ref<TRoomInfo>& one) {
  room.Send(SM_INTO_ROOM_INFO, {.RoomInfo = one});
  LetTalk(room, *one);
}
// On a tie it is TeamA. With a NumLevel of 3 and sides of 2 and 1 the newcomer goes to TeamB; at 3
// and 3 he may look on, if the room allows it and fewer than MaxViewer do. Comparing the total is
// enough as long as neither side is above NumLevel, which Move and ChangeSize see to.
static std::uint32_t FreeSide(const TRoomInfo& one) {   // the weaker one, then that of those who look on; 0: none
  const bool isSecondWeaker = one.TeamB->MemberInfo.size() < one.TeamA->MemberInfo.size();
  if (CountFighters(one) < 2 * one.NumLevel) return isSecondWeaker ? TeamB : TeamA;
  const auto kind = GetMetaData<StdGlobalRoom>(int(one.stdIndex), false);
  return kind && one.IsView && int(one.TeamC->MemberInfo.size()) < kind->MaxViewer ? TeamC : 0;
}
// FreeSide must not be 0 here, since place - 1 is used as an index: the callers check for room
// first. The others are told before he is added, so he doesn't hear of his own coming; he gets the
// whole room from ShowInside instead, which has to come after he is in it.
static void Seat(Room& room, const Ref<TRoomInfo>& one, const Member& member) {
  const std::uint32_t place = FreeSide(*one);
  const auto side = SidesOf(*one)[place - 1];
  if (side->MemberInfo.empty()) side->CaptainRoleId = member.RoleID;
  Tell(room, *one, SM_ENTER_ROOM, TSM_ENTER_ROOM{.RoomID = one->RoomId, .MemInfo = member, .TeamType = place});
  side->MemberInfo.push_back(member);
  NameSides(room, *one);
  if (IsPlayed(room, member.RoleID)) ShowInside(room.To(member.RoleID), one);
  TellCount(room, *one);
}
// A null password means that none is asked for, as with an invitation or FastJoin; an empty one is
// still compared. The check of FreeSide comes last and is what Seat relies on.
static void Enter(Room& room, const Ref<TRoomInfo>& one, const std::string* password) {
  if (RoomOf(room, room.role)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_is_in_room);
  if (!one) return Deny(room, PROTO_ERROR::eError_GlobalRoom_roomid_not_exist);
  if (password && one->RoomPassword.Get() != *password)
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_password_incorrect);
  if (!FreeSide(*one)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_team_full);
  Seat(room, one, Self(room));
}
static Ref<TRoomInfo> Numbered(Room& room, std::uint32_t number) {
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
// Enter does the rest, including the refusal if he is already in a room. A room with free places
// for onlookers alone doesn't qualify, as the fighters are counted here.
static void FastJoin(Room& room) {
  for (const auto& [number, one] : All(room).all)
    if (!one->IsCrypt && !All(room).fighting.Contains(number) && CountFighters(*one) < 2 * one->NumLevel)
      return Enter(room, one, nullptr);
  Deny(room, PROTO_ERROR::eError_GlobalRoom_no_empty_room);
}
// The maker is owner, captain and first member of TeamA at once. As with others who come in, he
// has no ship yet and isn't ready.
static void Create(Room& room, const TCM_CREATE_ROOM& ask) {
  if (RoomOf(room, room.role)) return Deny(room, PROTO_ERROR::eError_GlobalRoom_is_in_room);
  if (!GetMetaData<StdGlobalRoom>(int(ask.StdIndex), false))
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_NotFoundStdRoomData);
  Member self = Self(room);
  const Ref<TRoomInfo> made = TRoomInfo{
      .stdIndex = ask.StdIndex,
      .RoomId = All(room).all.rbegin()->first + 1,
      .OwerRoleId = self.RoleID,
      .OwerName = self.RoleName,
      .IsCrypt = ask.IsCrypt,
      .RoomPassword = ask.RoomPassword,
      .TeamA =
          TTeamInfo{.CaptainRoleId = self.RoleID, .FleetName = FleetNameOf(room, room.role), .BetRoleId = "", .MemberInfo = {self}},
      .TeamB = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
      .TeamC = TTeamInfo{.CaptainRoleId = "", .FleetName = "", .BetRoleId = ""},
      .NumLevel = ask.NumPlayer,
      .IsView = true};
  All(room).all[made->RoomId] = made;
  room.Send(SM_CREATE_ROOM, {.RoomInfo = made});
  LetTalk(room, *made);
  TellHall(room, SM_ADD_ROOM_NODE, TSM_ADD_ROOM_NODE{.BriefRoomInfo = Brief(room, *made)});
}

static Ref<TRoomInfo> OfOwner(Room& room) {   // none: he may not, and has been told
  const auto one = RoomOf(room, room.role);
  if (one && one->OwerRoleId.Get() == room.role) return one;
  Deny(room, PROTO_ERROR::eError_GlobalRoom_permission_denied);
  return nullptr;
}

// Stakes: of each side one captain pays for all

static std::uint32_t StakeItem() {
  const auto stakes = GetMetaData<StdRoomBet>(1, false);
  return stakes ? std::uint32_t(stakes->StakeItem) : 0;
}
// Notes who has paid and tells the room, but moves no gold: that is up to PayStake and Return.
// With isPaid false it clears the side's payer and its amount, so whoever needs these must read
// them before.
static void TellPaid(Room& room, const TRoomInfo& one, std::uint32_t side, const Member& payer, bool isPaid) {
  const auto team = SidesOf(one)[side - 1];
  team->BetRoleId = isPaid ? payer.RoleID : Text(""), team->BetCount = isPaid ? one.BetCount : 0;
  Tell(room, one, SM_SET_BET,
       TSM_SET_BET{.RoomID = one.RoomId,
                   .BetId = StakeItem(),
                   .BetCount = one.BetCount,
                   .RoleID = payer.RoleID,
                   .RoleName = payer.RoleName,
                   .TeamType = side,
                   .IsTrue = isPaid});
}
const NumberName kStake{"gold staked in a room"};   // until it is returned, or fought for
static void Return(Room& payer, std::uint32_t stake) {
  payer.Number(kStake) -= stake;
  Earn(payer, WARSHIP::ECurrencyType_Gold, stake);
}
// What is still counted under kStake belongs to a payer whose room is gone, so it goes back to him
// as gold. If he had 500 staked, he earns 500 and the number falls to 0; at 0 nothing happens.
static void ReturnAll(Room& payer) {   // his room ended with the servers
  if (const std::int64_t stake = payer.Number(kStake)) Return(payer, std::uint32_t(stake));
}
// Does nothing if nobody has paid for the side. The payer is looked up among its members, so this
// must come before he is removed from it. Return reads the side's BetCount, which TellPaid then
// sets to 0. A stranger gets no gold, since none was taken from him: see PayForStrangers.
static void GiveBack(Room& room, const TRoomInfo& one, std::uint32_t side) {
  const auto team = SidesOf(one)[side - 1];
  const auto payer = Find(*team, team->BetRoleId);
  if (!payer) return;
  Room his = room.To(payer->RoleID);
  if (IsPlayed(room, his.role)) Return(his, team->BetCount);
  TellPaid(room, one, side, *payer, false);
}
static void SetStake(Room& room, const TCM_SET_BET_COUT& ask) {   // who has paid another one gets it back
  const auto one = OfOwner(room);
  if (!one || one->BetCount == ask.BetCount) return;
  // Before the new amount is set, so that the news of the withdrawn stakes still names the old
  // one.
  for (const auto side : {TeamA, TeamB}) GiveBack(room, *one, side);
  one->BetCount = ask.BetCount;
  Tell(room, *one, SM_SET_BET_COUNT,
       TSM_SET_BET_COUNT{.RoomID = one->RoomId, .BetId = ask.BetId, .BetCount = ask.BetCount});
}
// Two cases in one command: with IsTrue he pays for his side, without it he takes back what he
// himself has paid. Onlookers and those in no room are ignored.
static void PayStake(Room& room, const TCM_SET_BET& ask) {
  const auto one = RoomOf(room, room.role);
  const int side = one ? SideOf(*one, room.role) : 0;
  if (side != TeamA && side != TeamB) return;
  const auto team = SidesOf(*one)[side - 1];
  if (!ask.IsTrue && team->BetRoleId.Get() == room.role) GiveBack(room, *one, std::uint32_t(side));
  // Pay comes last in the condition, so gold is asked of him only if he wants to pay and nobody
  // has yet paid for his side. If Pay fails, nothing is noted.
  if (!ask.IsTrue || !team->BetRoleId.Get().empty() || !Pay(room, WARSHIP::ECurrencyType_Gold, one->BetCount)) return;
  room.Number(kStake) += one->BetCount;
  TellPaid(room, *one, std::uint32_t(side), *Find(*team, room.role), true);
}

// The stakes go back first, while the payers are still members. `one` must be the caller's own
// reference and not the entry of the map, as it is read again after that entry is erased.
static void Close(Room& room, const Ref<TRoomInfo>& one) {
  for (const auto side : {TeamA, TeamB}) GiveBack(room, *one, side);
  room.SendAll(room.roles(), SM_DISBAND_ROOM, {.RoomID = one->RoomId});   // some may be invited
  All(room).all.erase(one->RoomId), All(room).talks.erase(one->RoomId);
}
// His stake goes back before he is erased, since GiveBack has to find him in his side. If he was
// its captain, the next member in line follows him, or nobody if the side is now empty. It doesn't
// look after the owner: Quit calls PassOn for that.
static void Remove(Room& room, const TRoomInfo& one, const std::string& role) {
  for (const auto side : {TeamA, TeamB})
    if (SidesOf(one)[side - 1]->BetRoleId.Get() == role) GiveBack(room, one, side);
  for (const auto& side : SidesOf(one)) {
    std::erase_if(side->MemberInfo, [&](auto& member) { return ToText(member->RoleID) == role; });
    if (side->CaptainRoleId.Get() == role)
      side->CaptainRoleId = side->MemberInfo.empty() ? Text("") : side->MemberInfo[0]->RoleID;
  }
  NameSides(room, one);
}
// Takes the first played member of TeamA, then of TeamB, then of those who look on. Quit has
// already removed the old owner, so he can't be chosen again. Strangers are passed over, and a
// room with nobody else in it closes.
static void PassOn(Room& room, const Ref<TRoomInfo>& one) {   // to a player, or it closes
  for (const auto& side : SidesOf(*one))
    for (const auto& heir : side->MemberInfo) {
      if (!IsPlayed(room, heir->RoleID)) continue;
      // Filled before the owner is overwritten, because it names the old one too.
      const TSM_CHANGE_ROOM_OWNER news{.RoomID = one->RoomId,
                                       .OldOwnerRoleId = one->OwerRoleId,
                                       .NewOwnerRoleId = heir->RoleID,
                                       .NewOwnerRoleName = heir->RoleName};
      one->OwerRoleId = heir->RoleID, one->OwerName = heir->RoleName;
      return Tell(room, *one, SM_CHANGE_ROOM_OWNER, news), TellHall(room, SM_CHANGE_ROOM_OWNER, news);
    }
  Close(room, one);
}
static void Quit(Room& room) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  // Told while he is still a member, so that he gets the news himself and SideOf still knows his
  // side.
  Tell(room, *one, SM_QUIT_ROOM,
       TSM_QUIT_ROOM{.RoomID = one->RoomId, .RoleID = room.role, .TeamType = std::uint32_t(SideOf(*one, room.role))});
  const bool wasOwner = one->OwerRoleId.Get() == room.role;
  Remove(room, *one, room.role);
  wasOwner ? PassOn(room, one) : TellCount(room, *one);
}
static void Disband(Room& room) {
  const auto one = RoomOf(room, room.role);
  if (one && one->OwerRoleId.Get() == room.role) Close(room, one);
}

// For its owner and its captains

static void Kick(Room& room, const TCM_KICK& ask) {
  const auto one = OfOwner(room);
  // SideOf gives 0 for somebody who isn't in the room. The max turns that into TeamA, where Find
  // doesn't meet him either, so `member` is none and the index stays in range.
  const auto member =
      one ? Find(*SidesOf(*one)[std::max(SideOf(*one, ask.KickRoleID), 1) - 1], ask.KickRoleID) : nullptr;
  if (!member) return;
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
// Changes nothing if he isn't in the room, is already on that side, or `to` isn't one of the three
// teams. NumLevel limits the two fighting sides, not TeamC.
static void Move(Room& room, const Ref<TRoomInfo>& one, const std::string& role, std::uint32_t to) {
  const int from = SideOf(*one, role);
  if (!from || to < TeamA || to > TeamC || int(to) == from) return;
  const auto sides = SidesOf(*one);
  if (to != TeamC && sides[to - 1]->MemberInfo.size() >= one->NumLevel)
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_team_full);
  // A copy, as Remove erases the original. Remove also gives back a stake that he had paid for his
  // old side and passes on its captaincy; his ship and readiness move with him in the copy.
  const Member member = *Find(*sides[from - 1], role);
  Tell(room, *one, SM_QUIT_TEAM, TSM_QUIT_TEAM{.RoomID = one->RoomId, .RoleID = role, .TeamType = std::uint32_t(from)});
  Remove(room, *one, role);
  // Checked before he is added: whoever comes to an empty side leads it. The NameSides below then
  // gives that side the name of his fleet, which the one within Remove couldn't do yet.
  if (sides[to - 1]->MemberInfo.empty()) sides[to - 1]->CaptainRoleId = role;
  sides[to - 1]->MemberInfo.push_back(member);
  Tell(room, *one, SM_JOIN_TEAM, TSM_JOIN_TEAM{.RoomID = one->RoomId, .MemInfo = member, .TeamType = to});
  NameSides(room, *one);
  TellCount(room, *one);
}
static void JoinTeam(Room& room, const TCM_JOIN_TEAM& ask) {
  if (const auto one = RoomOf(room, room.role)) Move(room, one, room.role, ask.TeamType);
}
static void ChangeTeam(Room& room, const TCM_CHANGE_TEAM& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  Tell(room, *one, SM_CHANGE_TEAM,
       TSM_CHANGE_TEAM{.RoomID = one->RoomId,
                       .FirstRoleID = ask.FirstRoleID,
                       .TtypeFirstRole = ask.TtypeFirstRole,
                       .SecondRoleID = ask.SecondRoleID,
                       .TtypeSecondRole = ask.TtypeSecondRole});
  Move(room, one, ask.SecondRoleID, ask.TtypeSecondRole);
}
// The new captain may be on either fighting side, and becomes captain of the one where he sits.
// The name of that side's fleet follows him.
static void ChangeCaptain(Room& room, const TCM_CHANGE_CAPTAIN& ask) {
  const auto one = RoomOf(room, room.role);
  const int side = one ? SideOf(*one, ask.NewCaptainRoleID) : 0;
  if (side != TeamA && side != TeamB) return;
  SidesOf(*one)[side - 1]->CaptainRoleId = ask.NewCaptainRoleID;
  Tell(room, *one, SM_SET_CAPTAIN,
       TSM_SET_CAPTAIN{.RoomId = one->RoomId, .RoleID = ask.NewCaptainRoleID, .TeamType = std::uint32_t(side)});
  room.Send(SM_CHANGE_CAPTAIN,
            {.RoomID = one->RoomId, .NewCaptainRoleID = ask.NewCaptainRoleID, .TeamType = std::uint32_t(side)});
  NameSides(room, *one);
}
static void ChangeOwner(Room& room, const TCM_CHANGE_ROOM_OWNER& ask) {
  const auto one = OfOwner(room);
  const int side = one ? SideOf(*one, ask.NewOwnerRoleId) : 0;
  if (!side || !IsPlayed(room, ask.NewOwnerRoleId))
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_current_user_not_in_room);
  const auto heir = Find(*SidesOf(*one)[side - 1], ask.NewOwnerRoleId);
  const TSM_CHANGE_ROOM_OWNER news{.RoomID = one->RoomId,
                                   .OldOwnerRoleId = room.role,
                                   .NewOwnerRoleId = heir->RoleID,
                                   .NewOwnerRoleName = heir->RoleName};
  one->OwerRoleId = heir->RoleID, one->OwerName = heir->RoleName;
  Tell(room, *one, SM_CHANGE_ROOM_OWNER, news), TellHall(room, SM_CHANGE_ROOM_OWNER, news);
}
static void ChangeKind(Room& room, const TCM_CHANGE_BATTLE_MODE& ask) {
  const auto one = OfOwner(room);
  if (!one || !GetMetaData<StdGlobalRoom>(int(ask.StdIndex), false)) return;
  one->stdIndex = ask.StdIndex;
  const TSM_CHANGE_BATTLE_MODE news{.RoomID = one->RoomId, .StdIndex = ask.StdIndex};
  Tell(room, *one, SM_CHANGE_BATTLE_MODE, news), TellHall(room, SM_CHANGE_BATTLE_MODE, news);
}
static void ChangeSize(Room& room, const TCM_CHANGE_NUM_PLAYER& ask) {
  const auto one = OfOwner(room);
  if (!one) return;
  // The larger side must still fit, or FreeSide could lead newcomers into a side that is too full.
  // With sides of 3 and 2, a size of 3 is accepted and 2 is refused.
  if (std::max(one->TeamA->MemberInfo.size(), one->TeamB->MemberInfo.size()) > ask.NumPlayer)
    return Deny(room, PROTO_ERROR::eError_GlobalRoom_team_full);
  one->NumLevel = ask.NumPlayer;
  const TSM_CHANGE_NUM_PLAYER news{.RoomID = one->RoomId, .NumPlayer = ask.NumPlayer};
  Tell(room, *one, SM_CHANGE_NUM_PLAYER, news), TellHall(room, SM_CHANGE_NUM_PLAYER, news);
}
static void SetPassword(Room& room, const TCM_SET_PASSWORD& ask) {
  const auto one = OfOwner(room);
  if (!one) return;
  // An empty password opens the room, so that FastJoin can find it again.
  one->RoomPassword = ask.PassWord, one->IsCrypt = !ask.PassWord.Get().empty();
  const TSM_SET_PASSWORD news{.RoomID = one->RoomId, .PassWord = ask.PassWord};
  Tell(room, *one, SM_SET_PASSWORD, news), TellHall(room, SM_SET_PASSWORD, news);
}
static void OpenToWatchers(Room& room, const TCM_CHANGE_VIEW_STATE& ask) {
  const auto one = OfOwner(room);
  if (!one) return;
  one->IsView = ask.ViewState;
  Tell(room, *one, SM_CHANGE_VIEW_STATE, TSM_CHANGE_VIEW_STATE{.RoomID = one->RoomId, .ViewState = ask.ViewState});
}

// Into battle

static void ChangeShip(Room& room, const TRoomInfo& one, Member& member, std::uint32_t ship, std::uint32_t elite = 0) {
  member.WarshipStdID = ship, member.Elite = elite;
  Tell(room, one, SM_CHANGE_WARSHIP,
       TSM_CHANGE_WARSHIP{.RoleID = member.RoleID, .WarshipStdID = ship, .RoomID = one.RoomId, .Elite = elite});
}
// Whom nobody plays comes with a ship as good as the best of the others.
static void ChooseForStrangers(Room& room, const TRoomInfo& one) {
  int stars = 0;
  List<Ref<Member>> strangers;
  for (const auto& side : {one.TeamA, one.TeamB})
    for (const auto& member : side->MemberInfo)
      if (!IsPlayed(room, member->RoleID))
        strangers.push_back(member);
      else if (member->WarshipStdID)
        stars = std::max(stars, StarsOf(int(member->WarshipStdID)));
  for (const auto& stranger : strangers)
    if (stars && StarsOf(int(stranger->WarshipStdID)) != stars)
      ChangeShip(room, one, *stranger, AnyShip(std::uint32_t(std::hash<std::string>()(stranger->RoleID.Get())), stars));
}
static void ChooseShip(Room& room, const TCM_CHANGE_WARSHIP& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  const auto owned = FindBy(room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships,
                            &PROTO_WARSHIP::TWarshipData::StdWarshipID, ask.WarshipStdID);
  // RoomOf has found him in this room, so SideOf isn't 0 and Find returns him. A ship that isn't
  // in his list counts as not elite.
  ChangeShip(room, *one, *Find(*SidesOf(*one)[SideOf(*one, room.role) - 1], room.role), ask.WarshipStdID,
             owned ? owned->Elitewarship : 0);
  ChooseForStrangers(room, *one);
}
static void SetReady(Room& room, const TRoomInfo& one, Member& member, bool isReady) {
  member.Ready = isReady;
  isReady ? Tell(room, one, SM_MEM_READY, TSM_MEM_READY{.RoleID = member.RoleID, .RoomID = one.RoomId})
          : Tell(room, one, SM_MEM_CANCEL_READY, TSM_MEM_CANCEL_READY{.RoleID = member.RoleID, .RoomID = one.RoomId});
}
// TellPaid alone: the first member is named as payer, but no gold is taken from anybody and kStake
// isn't touched. A side with at least one player is left alone, since its players have to pay
// themselves.
static void PayForStrangers(Room& room, const TRoomInfo& one) {   // a side that nobody plays doesn't haggle
  for (const auto side : {TeamA, TeamB}) {
    const auto team = SidesOf(one)[side - 1];
    const bool isPlayed = std::ranges::any_of(team->MemberInfo, [&](auto& he) { return IsPlayed(room, he->RoleID); });
    if (one.BetCount && !isPlayed && !team->MemberInfo.empty() && team->BetRoleId.Get().empty())
      TellPaid(room, one, side, *team->MemberInfo[0], true);
  }
}
// The owner needs a ship but no readiness, because he gives the word to start. Everybody else who
// fights needs both. Payers are asked for only if the stake isn't 0, and onlookers aren't checked.
static std::uint32_t WhatIsMissing(const TRoomInfo& one) {   // 0: they may sail
  if (one.TeamA->MemberInfo.empty() || one.TeamB->MemberInfo.empty()) return PROTO_ERROR::eError_GlobalRoom_lack_team;
  for (const auto& side : {one.TeamA, one.TeamB})
    for (const auto& member : side->MemberInfo) {
      const bool isOwner = member->RoleID == one.OwerRoleId;
      if (isOwner && !member->WarshipStdID) return PROTO_ERROR::eError_GlobalRoom_not_select_ship;
      if (!isOwner && !(member->WarshipStdID && member->Ready)) return PROTO_ERROR::eError_GlobalRoom_someone_not_ready;
    }
  for (const auto& side : {one.TeamA, one.TeamB})
    if (one.BetCount && side->BetRoleId.Get().empty()) return PROTO_ERROR::eError_GlobalRoom_not_set_bet;
  return 0;
}
static void SetStatus(Room& room, std::uint32_t number, eRoomStatus status) {
  auto& fighting = All(room).fighting;
  // Erased in either case, so that a room set to Fighting twice is still listed once.
  std::erase(fighting, number);
  if (status == Fighting) fighting.push_back(number);
  TellHall(room, SM_UPDATE_FIGHT_STATUS,
           TSM_UPDATE_FIGHT_STATUS{.RoomId = number, .RoomStatus = std::uint32_t(status)});
}
// Kept under a role that stands for no player, so that whoever asks gets the same list.
static TSM_ASK_FIGHT_RESULT& Results(Room& room) {   // of fights for stakes, the latest first
  return room.To("fights for stakes").Kept(SM_ASK_FIGHT_RESULT);
}
// `winner` counts from 0, unlike the team types: 0 is TeamA and 1 is TeamB, which makes 1 - winner
// the side that lost.
static void Record(Room& room, const TRoomInfo& one, int winner, std::uint32_t stakes) {
  constexpr std::uint32_t kLevel = 5;   // of either fleet
  const auto sides = SidesOf(one);
  auto& results = Results(room).FightResult;
  results.insert(results.begin(), TFightResult{.WinFleetName = sides[winner]->FleetName,
                                               .LostFleetName = sides[1 - winner]->FleetName,
                                               .WinFleetLevel = kLevel,
                                               .LostFleetLevel = kLevel,
                                               .ItemId = StakeItem(),
                                               .ItemCount = stakes});
}
// Sides count from 0 here, so TeamC becomes kLooksOn. The whole stake of a side is put on its
// payer and the others have 0. It reads BetRoleId and BetCount, so it has to run before Sail
// clears them.
static List<TeamMate> Crews(Room& room, const TRoomInfo& one) {
  List<TeamMate> crews;
  const auto sides = SidesOf(one);
  for (int side = 0; side <= kLooksOn; ++side)
    for (const auto& member : sides[side]->MemberInfo)
      crews.push_back({.role = member->RoleID,
                       .name = member->RoleName,
                       .ship = int(member->WarshipStdID),
                       .isPlayed = IsPlayed(room, member->RoleID),
                       .side = side,
                       .fleet = FleetNameOf(room, member->RoleID),
                       .stake = member->RoleID == sides[side]->BetRoleId ? sides[side]->BetCount : 0});
  return crews;
}
// The crews and the sum are taken first, because the loop below clears both payers. From then on
// GiveBack finds nobody to pay, so a payer who leaves the room during the battle doesn't get his
// stake back. His gold stays counted under kStake until the end, so that ReturnAll can still
// restore it if the servers stop meanwhile.
static void Sail(Room& room, const Ref<TRoomInfo>& one) {
  const auto kind = GetMetaData<StdGlobalRoom>(int(one->stdIndex), false);
  const auto crews = Crews(room, *one);
  const std::uint32_t stakes = one->TeamA->BetCount + one->TeamB->BetCount;
  for (const auto side : {TeamA, TeamB})   // the stakes are at sea
    if (const auto team = SidesOf(*one)[side - 1]; const auto payer = Find(*team, team->BetRoleId))
      TellPaid(room, *one, side, *payer, false);
  SetStatus(room, one->RoomId, Fighting);
  SailTogether(room, crews, kind ? KindOf(*kind) : BattleKind(), [room, one, crews, stakes](int winner) mutable {
    // Goes by the crews that sailed and not by who is in the room now, as a payer may have left.
    // His stake is fought for, so it comes off kStake without being earned back.
    for (const TeamMate& mate : crews)
      if (mate.isPlayed) room.To(mate.role).Number(kStake) -= mate.stake;
    if (stakes) Record(room, *one, winner, stakes);
    SetStatus(room, one->RoomId, Waiting);
    // For the next battle players must say again that they are ready, while strangers are so at
    // once.
    for (const auto& side : {one->TeamA, one->TeamB})
      for (const auto& member : side->MemberInfo) SetReady(room, *one, *member, !IsPlayed(room, member->RoleID));
  });
}

static void Start(Room& room) {
  const auto one = OfOwner(room);
  if (!one) return;
  // Must come before the check, or a room with a stake and a side of strangers would be refused
  // for want of a payer.
  PayForStrangers(room, *one);
  if (const std::uint32_t error = WhatIsMissing(*one)) return Deny(room, error);
  Sail(room, one);
}
template <bool isReady>
static void Ready(Room& room) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  const auto member = Find(*SidesOf(*one)[SideOf(*one, room.role) - 1], room.role);
  if (isReady && !member->WarshipStdID) return Deny(room, PROTO_ERROR::eError_GlobalRoom_not_select_ship);
  SetReady(room, *one, *member, isReady);
  // A played owner starts the battle himself through Start. A stranger can't, so the player's
  // readiness sets it off after a moment.
  if (!isReady || IsPlayed(room, one->OwerRoleId)) return;
  room.after(kMoment, [room, one]() mutable {   // a stranger's room
    // Looked at again after the wait: he may have left or changed his mind, or somebody may still
    // not be ready. If two players get ready within the same moment, the first call sails and the
    // second finds the room in battle.
    if (!WhatIsMissing(*one) && !All(room).fighting.Contains(one->RoomId)) Sail(room, one);
  });
}

// Invitations and talk

static void Invite(Room& room, const TCM_INVITE_MEMBER& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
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
        // Much can happen in the meantime: the room may have closed, or he may already be in it
        // after a second invitation. The check of the fighters keeps a friend from ending up among
        // the onlookers, and gives Seat the free place that it needs.
        if (!Numbered(room, one->RoomId) || SideOf(*one, friendOfHis.role_id)) return;
        if (CountFighters(*one) >= 2 * one->NumLevel) return;
        Seat(room, one, MemberFrom(friendOfHis, true));
        ChooseForStrangers(room, *one);
      });
  }
}
// A ChatType other than WholeRoom is the type of a team, one above its index here, and reaches
// that side alone. The sender is a member too, so he gets his own line back if he is among those
// addressed.
static void Talk(Room& room, const TCM_CHAT& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  const TSM_CHAT line{.RoomID = one->RoomId,
                      .RoleId = room.role,
                      .Name = Self(room).RoleName,
                      .Chat_Text = ask.ChatText,
                      .ChatType = ask.ChatType};
  const auto sides = SidesOf(*one);
  for (std::size_t side = 0; side < sides.size(); ++side)
    for (const auto& member : sides[side]->MemberInfo)
      if (IsPlayed(room, member->RoleID) && (ask.ChatType == WholeRoom || ask.ChatType == side + 1))
        room.To(member->RoleID).Send(SM_CHAT, line);
}
static void Speak(Room& room, const TCM_VOICE& ask) {   // to his side
  const auto one = RoomOf(room, room.role);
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
  // He may enter twice without leaving; listed twice, he would get each piece of news twice.
  if (!inHall.Contains(room.role)) inHall.push_back(room.role);
}
static void OutOfHall(Room& room) { std::erase(All(room).inHall, room.role); }
static void ListRooms(Room& room, const TCM_ASK_ROOM_LIST& ask) {
  TSM_ASK_ROOM_LIST page;
  std::uint32_t place = 0;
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
  // A copy, so that the made-up fights added below don't get into the kept results.
  TSM_ASK_FIGHT_RESULT answer = Results(room);
  for (std::uint32_t i = 0; i < 3; ++i)
    answer.FightResult.push_back(TFightResult{.WinFleetName = NameOfFleet(i),
                                              .LostFleetName = NameOfFleet(i + 3),
                                              .WinFleetLevel = 4 + 2 * i,
                                              .LostFleetLevel = 3 + 2 * i,
                                              .ItemId = StakeItem(),
                                              .ItemCount = 1000 * (1 + 4 * i)});
  // Three made-up fights were added at the end, so there are at least three to choose from. With
  // two real ones the answer has both and the first made-up one, for 1000; with five it has the
  // latest three and none of the others.
  answer.FightResult.resize(3);
  room.Send(SM_ASK_FIGHT_RESULT, answer);
}
// The room goes on without his client, so he is shown the whole of it again, with its talk. If he
// is in no room, nothing is sent.
static void TellOwn(Room& room) {   // he is back in the lobby: after a login, or a battle without a report
  if (const auto one = RoomOf(room, room.role)) ShowInside(room, one);
}

const Answers kRooms{{CM_INTO_ROOM_MODE, IntoHall},
                     {CM_OUT_ROOM_MODE, OutOfHall},
                     {CM_ASK_ROOM_LIST, ListRooms},
                     {CM_ASK_BRIEF_ROOM_INFO, FindRoom},
                     {CM_ASK_FIGHT_RESULT, ListFights},
                     {CM_CREATE_ROOM, Create},
                     {CM_ENTER_ROOM, EnterByNumber},
                     {CM_FAST_JOIN, FastJoin},
                     {CM_ACCEPT_INVITE, AcceptInvitation},
                     {CM_REFUSE_INVITE, RefuseInvitation},
                     {CM_INVITE_MEMBER, Invite},
                     {CM_QUIT_ROOM, Quit},
                     {CM_DISBAND_ROOM, Disband},
                     {CM_KICK, Kick},
                     {CM_JOIN_TEAM, JoinTeam},
                     {CM_CHANGE_TEAM, ChangeTeam},
                     {CM_CHANGE_CAPTAIN, ChangeCaptain},
                     {CM_CHANGE_ROOM_OWNER, ChangeOwner},
                     {CM_CHANGE_BATTLE_MODE, ChangeKind},
                     {CM_CHANGE_NUM_PLAYER, ChangeSize},
                     {CM_SET_PASSWORD, SetPassword},
                     {CM_CHANGE_VIEW_STATE, OpenToWatchers},
                     {CM_SET_BET_COUT, SetStake},
                     {CM_SET_BET, PayStake},
                     {CM_CHANGE_WARSHIP, ChooseShip},
                     {CM_MEM_READY, Ready<true>},
                     {CM_MEM_CANCEL_READY, Ready<false>},
                     {CM_ROOM_READY, Start},
                     {CM_CHAT, Talk},
                     {CM_VOICE, Speak},
                     {PROTO_MATCH::CM_ROOM_BATTLE_REPORT_TIMEOUT, TellOwn}};
const Events kComesBack{{EachLogin, TellOwn}, {EachStart, ReturnAll}};
}
