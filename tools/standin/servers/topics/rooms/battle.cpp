// A room of captains gets ready, and sails.
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::rooms {
// Keeps what each captain sails with and whether he is ready, and turns a room that lacks nothing
// into a sea battle. A change is stored in the room's members first and then told to the room. An
// owner's start runs PayForStrangers, WhatIsMissing and Sail in that order; in a room whose owner
// nobody plays, a captain's readiness leads to the same check and to Sail after a short wait. Sail
// marks the room as fighting, takes the stakes to sea, and leaves a callback that records the
// result and makes the room wait again.
static void ChangeShip(Room& room, const TRoomInfo& one, Member& member, std::uint32_t ship, std::uint32_t elite = 0) {
  member.WarshipStdID = ship;
  member.Elite = elite;
  Tell(room, one, SM_CHANGE_WARSHIP,
       TSM_CHANGE_WARSHIP{.RoleID = member.RoleID, .WarshipStdID = ship, .RoomID = one.RoomId, .Elite = elite});
}
void SetReady(Room& room, const TRoomInfo& one, Member& member, bool isReady) {
  member.Ready = isReady;
  isReady ? Tell(room, one, SM_MEM_READY, TSM_MEM_READY{.RoleID = member.RoleID, .RoomID = one.RoomId})
          : Tell(room, one, SM_MEM_CANCEL_READY, TSM_MEM_CANCEL_READY{.RoleID = member.RoleID, .RoomID = one.RoomId});
}
// Only a room with a bet asks for this: players who had agreed must do so again once the terms
// change. Strangers keep their readiness, since no one would press the button for them.
void LetAgreeAnew(Room& room, const TRoomInfo& one) {
  for (const auto& side : {one.TeamA, one.TeamB})
    for (const auto& member : side->MemberInfo)
      if (one.BetCount && member->Ready && IsPlayed(room, member->RoleID)) SetReady(room, one, *member, false);
}
// Whom nobody plays comes with a ship as good as the best of the others.
void ChooseForStrangers(Room& room, const TRoomInfo& one) {
  // Two passes are needed, as the best ship of the players must be known before a stranger is
  // measured against it. 0 means that no player has chosen yet, and then the strangers keep what
  // they have.
  int stars = 0;
  List<Ref<Member>> strangers;
  for (const auto& side : {one.TeamA, one.TeamB})
    for (const auto& member : side->MemberInfo)
      if (!IsPlayed(room, member->RoleID))
        strangers.push_back(member);
      else if (member->WarshipStdID)
        stars = std::max(stars, StarsOf(int(member->WarshipStdID)));
  // With players at 3 and 5 stars, a stranger at 4 gets a ship of 5, and one already at 5 is left
  // alone and not announced. The hash of his id gives AnyShip the same seed for him each time
  // while the program runs.
  for (const auto& stranger : strangers)
    if (stars && StarsOf(int(stranger->WarshipStdID)) != stars)
      ChangeShip(room, one, *stranger, AnyShip(std::uint32_t(std::hash<std::string>()(stranger->RoleID.Get())), stars));
}
static void ChooseShip(Room& room, const TCM_CHANGE_WARSHIP& ask) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  // The elite value comes from the player's kept ship list and not from his message; it is 0 when
  // the list lacks the ship.
  const auto owned = FindBy(room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships,
                            &PROTO_WARSHIP::TWarshipData::StdWarshipID, ask.WarshipStdID);
  // SideOf counts from 1 and gives 0 for nobody's side, while SidesOf is indexed from 0, hence the
  // - 1 here and elsewhere.
  ChangeShip(room, *one, *Find(*SidesOf(*one)[SideOf(*one, room.role) - 1], room.role), ask.WarshipStdID,
             owned ? owned->Elitewarship : 0);
  // His choice may have moved the best star count, so the strangers follow at once.
  ChooseForStrangers(room, *one);
}
static void PayForStrangers(Room& room, const TRoomInfo& one) {   // a side that nobody plays doesn't haggle
  for (const auto side : {TeamA, TeamB}) {
    const auto team = SidesOf(one)[side - 1];
    const bool isPlayed = std::ranges::any_of(team->MemberInfo, [&](auto& he) { return IsPlayed(room, he->RoleID); });
    // The first member pays, and only where there is a bet, nobody on the side is played and no
    // payer is named yet.
    if (one.BetCount && !isPlayed && !team->MemberInfo.empty() && team->BetRoleId.Get().empty())
      TellPaid(room, one, side, *team->MemberInfo[0], true);
  }
}
static std::uint32_t WhatIsMissing(Room& room, const TRoomInfo& one) {   // 0: they may sail
  // The first thing found missing decides the error, so the order of the checks is the order in
  // which captains hear of them.
  if (one.TeamA->MemberInfo.empty() || one.TeamB->MemberInfo.empty()) return PROTO_ERROR::eError_GlobalRoom_lack_team;
  for (const auto& side : {one.TeamA, one.TeamB})
    for (const auto& member : side->MemberInfo) {
      const bool isOwner = member->RoleID == one.OwerRoleId;
      if (isOwner && !member->WarshipStdID) return PROTO_ERROR::eError_GlobalRoom_not_select_ship;
      // The owner needs a ship but no readiness, because his start is his consent; the others need
      // both.
      if (!isOwner && !(member->WarshipStdID && member->Ready)) return PROTO_ERROR::eError_GlobalRoom_someone_not_ready;
      if (IsAway(room, member->RoleID))
        return PROTO_ERROR::eError_GlobalRoom_someone_not_ready;   // he'd lose his stake
    }
  for (const auto& side : {one.TeamA, one.TeamB})
    if (one.BetCount && side->BetRoleId.Get().empty()) return PROTO_ERROR::eError_GlobalRoom_not_set_bet;
  return 0;
}
static void SetStatus(Room& room, std::uint32_t number, eRoomStatus status) {
  auto& fighting = All(room).fighting;
  // Erasing before adding keeps a number in the list at most once, even if Fighting is set twice.
  std::erase(fighting, number);
  if (status == Fighting) fighting.push_back(number);
  TellHall(room, SM_UPDATE_FIGHT_STATUS,
           TSM_UPDATE_FIGHT_STATUS{.RoomId = number, .RoomStatus = std::uint32_t(status)});
}
static List<TeamMate> Crews(Room& room, const TRoomInfo& one) {
  List<TeamMate> crews;
  const auto sides = SidesOf(one);
  // Here sides count from 0 and include those who look on. Only the payer of a side carries its
  // stake: with a bet of 1000 he gets 1000 and his mates 0.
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
static void ReturnToLeavers(const SeaBattle& battle, int winner) {   // there is nothing to win, and they read no report
  if (IsForStakes(battle, winner)) return;
  for (const SeaCaptain& captain : battle.Captains()) {
    // Only a captain who left, still has a home to pay into and had staked something gets his gold
    // back here.
    if (!captain.hasLeft || !captain.home || !captain.stake) continue;
    Room home = *captain.home;
    Earn(home, WARSHIP::ECurrencyType_Gold, captain.stake);
  }
}
static void Sail(Room& room, const Ref<TRoomInfo>& one) {
  const auto kind = FindMetaData<StdGlobalRoom>(int(one->stdIndex));
  // Crews and the sum of the stakes are taken before TellPaid withdraws the payers below, as both
  // depend on who has paid.
  const auto crews = Crews(room, *one);
  const std::uint32_t stakes = one->TeamA->BetCount + one->TeamB->BetCount;
  for (const auto side : {TeamA, TeamB})   // the stakes are at sea
    if (const auto team = SidesOf(*one)[side - 1]; const auto payer = Find(*team, team->BetRoleId))
      TellPaid(room, *one, side, *payer, false);
  SetStatus(room, one->RoomId, Fighting);
  const auto payers = Where(crews, [](const TeamMate& mate) { return mate.isPlayed && mate.stake; });
  // One paying player against strangers gives WhoMissedIt; two paying players give
  // AllUnlessDecided.
  const auto whose = payers.size() < 2 ? Whose::WhoMissedIt : Whose::AllUnlessDecided;   // who leaves strangers loses
  // The callback runs after Sail has returned, so it holds its own copies of the room, its info
  // and the sum.
  const auto end = [room, one, stakes](int winner) mutable {
    // A negative winner, or a battle without stakes, leaves no record.
    if (stakes && winner >= 0) Record(room, *one, winner, stakes);
    SetStatus(room, one->RoomId, Waiting);
    // Players must get ready anew for the next battle, while strangers are ready at once.
    for (const auto& side : {one->TeamA, one->TeamB})
      for (const auto& member : side->MemberInfo) SetReady(room, *one, *member, !IsPlayed(room, member->RoleID));
  };
  SeaBattle& battle = SailTogether(room, crews, kind ? KindOf(*kind) : BattleKind(), end);
  battle.onEnd.push_back([&battle](int winner) { ReturnToLeavers(battle, winner); });
  for (const TeamMate& mate : payers) {
    Room payer = room.To(mate.role);
    // The stake leaves the player's count before CountAtSea takes charge of it: with 3000 staked
    // in all and 1000 in this battle, 2000 stay behind.
    payer.Number(kStake) -= mate.stake;
    CountAtSea(battle, payer, payer.Number(kStake), ReturnStakes, mate.stake, whose);
  }
}

static void Start(Room& room) {
  // OfOwner has already sent the refusal, so there is nothing to add.
  const auto one = OfOwner(room);
  if (!one) return;
  // This must come before the check, which refuses a side with a bet and no payer.
  PayForStrangers(room, *one);
  if (const std::uint32_t error = WhatIsMissing(room, *one)) return Deny(room, error);
  Sail(room, one);
}
template <bool isReady>
static void Ready(Room& room) {
  const auto one = RoomOf(room, room.role);
  if (!one) return;
  const auto member = Find(*SidesOf(*one)[SideOf(*one, room.role) - 1], room.role);
  // Only getting ready needs a ship; taking it back is always allowed.
  if (isReady && !member->WarshipStdID) return Deny(room, PROTO_ERROR::eError_GlobalRoom_not_select_ship);
  SetReady(room, *one, *member, isReady);
  if (!isReady || IsPlayed(room, one->OwerRoleId)) return;
  room.after(kMoment, [room, one]() mutable {   // a stranger's room
    // Everything is checked again, as captains may have changed their minds during the wait. If
    // two got ready within it, the first timer sails and the second finds the room among the
    // fighting.
    if (!WhatIsMissing(room, *one) && !All(room).fighting.Contains(one->RoomId)) Sail(room, one);
  });
}

const Answers kBattle{{CM_CHANGE_WARSHIP, ChooseShip},
                      {CM_MEM_READY, Ready<true>},
                      {CM_MEM_CANCEL_READY, Ready<false>},
                      {CM_ROOM_READY, Start}};
}
