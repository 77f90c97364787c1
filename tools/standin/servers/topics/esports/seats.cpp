// Who sits where in an e-sports room, until all are ready. Captains whom nobody plays come one after the other.
#include "tools/standin/servers/topics/esports/duels.h"
#include "tools/standin/servers/world/chance.h"

namespace standin::duels {
// Moves captains between the camps of a room, fills free seats with captains whom nobody plays and
// starts the match when everybody is ready. TakeSeat is where it begins: it seats the player and
// sets off LetStrangersCome, which seats one stranger at a time and calls itself until the teams
// are full. Each arrival, like each change by SetReady, leads to LetOwnerStart, which acts only
// for an owner whom nobody plays; a player starts through StartDuel. Delayed steps check the room
// again before they act, as it may have changed meanwhile.
constexpr float kArrival = 0.8f;   // seconds

// The member must be a Ref of the caller's own and not the one inside the camp's list, because it
// is used after being erased there.
static void Seat(Room& room, Duel& duel, const Ref<stESMember>& member, int camp, int pos) {
  // Made before anything changes, since it names the old seat as well as the new.
  const TSCM_ESPORTS_CAMP_POS_GOTO news{.Member_RoleID = member->Role->RoleID,
                                        .New_CampID = ESportsCamp(camp),
                                        .New_CampPos = std::uint32_t(pos),
                                        .Old_CampID = member->CampID,
                                        .Old_CampPos = member->CampPos};
  // Must come before CampID is changed, as the old camp is found by it.
  std::erase(Camp(duel, member->CampID)->Members, member);
  member->CampID = ESportsCamp(camp);
  member->CampPos = std::uint32_t(pos);
  // A new seat takes back his readiness, so no match starts on a word given elsewhere.
  member->IsReady = false;
  Camp(duel, camp)->Members.push_back(member);
  TellRoom(room, duel, SCM_ESPORTS_CAMP_POS_GOTO, news);
  TellIdentities(room, duel);
  TellCount(room, duel);
}
static void GetReady(Room& room, Duel& duel, stESMember& member, bool isReady) {
  member.IsReady = isReady;
  TellRoom(room, duel, SCM_ESPORTS_MEMBER_READY,
           TSCM_ESPORTS_MEMBER_READY{.Member_RoleID = member.Role->RoleID, .Is_Ready = isReady});
}
static int FreePlace(const Duel& duel, int camp) {   // 0: there is none
  for (int pos = 1; pos <= Places(duel, camp); ++pos)
    if (!At(duel, camp, pos)) return pos;
  return 0;
}
// In a player's room another one, who isn't there yet, finds a seat.
static bool IsKeptFree(Room& room, const Duel& duel) {
  if (!IsPlayed(room, Base(duel).Master->RoleID)) return false;
  int free = 0;
  for (const int camp : {ESportsCamp_Blue, ESportsCamp_Red})
    for (int pos = 1; pos <= Places(duel, camp); ++pos) free += !At(duel, camp, pos);
  // Holds back only the very last seat, and only while another player is there who isn't in this
  // room. With two seats free strangers still come.
  return free == 1 && std::ranges::any_of(room.roles(), [&](const std::string& role) {
           return !Find(duel, role) && room.To(role).isThere();
         });
}
static bool IsMissingSomebody(const Duel& duel) {
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue}) {
    // Both teams must be full and all fighters ready; referees, watchers and spares don't matter.
    if (int(Camp(duel, camp)->Members.size()) < Places(duel, camp)) return true;
    for (const auto& member : Camp(duel, camp)->Members)
      if (!member->IsReady) return true;
  }
  return false;
}
// An owner whom nobody plays starts once all are ready, and takes any of the maps.
static bool MayOwnerStart(Room& room, const Duel& duel) {
  return Base(duel).ES_Status == ESportsStatus_Idle && !IsPlayed(room, Base(duel).Master->RoleID) &&
         !IsMissingSomebody(duel);
}
static void LetOwnerStart(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr int kChooses = 3;   // seconds
  if (!MayOwnerStart(room, *duel)) return;
  // This may be called again while one start is waiting. The first callback ends the idle state,
  // so the later ones stop at the check.
  room.after(kThought, [room, duel]() mutable {
    if (!MayOwnerStart(room, *duel)) return;   // somebody has thought better of it
    // If the room is stopped or closed within these seconds, its part changes and neither map nor
    // bans follow.
    SetStatus(room, duel, ESportStatus_ChooseMap, kChooses, [room, duel]() mutable {
      TakeMap(room, *duel, AnyMap(*duel));
      BeginBans(room, duel);
    });
  });
}

// One after the other, as long as seats are free.
static void LetStrangersCome(Room& room, const std::shared_ptr<Duel>& duel, std::uint32_t part) {
  room.after(kArrival, [room, duel, part]() mutable {
    // Each seat a player takes raises the part and begins a new row of arrivals. The old row ends
    // here, so strangers don't come twice as fast.
    if (duel->part != part || Base(*duel).ES_Status != ESportsStatus_Idle) return;
    const int blue = FreePlace(*duel, ESportsCamp_Blue), red = FreePlace(*duel, ESportsCamp_Red);
    if (!blue && !red) return;
    // Nobody is seated, but the question is asked again after the same pause, until the seat is
    // taken or the other player has gone.
    if (IsKeptFree(room, *duel)) return LetStrangersCome(room, duel, part);
    // The lower free position goes first, and Blue if they are equal, which keeps the teams even.
    // Blue 3 and Red 2 gives Red; Blue 0, which means full, and Red 4 gives Red too.
    const int camp = blue && (!red || blue <= red) ? ESportsCamp_Blue : ESportsCamp_Red;
    // Seeds 720 to 3719, above the range set aside for the rooms opened at the beginning. If he
    // sits here already, another is drawn after the next pause.
    stESMember he = Newcomer(kStrangersRooms * 12 + std::uint32_t(gChance() % 3000));
    if (Find(*duel, he.Role->RoleID)) return LetStrangersCome(room, duel, part);
    he.CampID = ESportsCamp(camp);
    he.CampPos = std::uint32_t(camp == ESportsCamp_Blue ? blue : red);
    Camp(*duel, camp)->Members.push_back(he);
    TellRoom(room, *duel, SCM_ESPORTS_ENTER, TSCM_ESPORTS_ENTER{.Member = he});
    TellIdentities(room, *duel);
    TellCount(room, *duel);
    // Looked up again, because GetReady has to change the member that the room holds.
    GetReady(room, *duel, *Find(*duel, he.Role->RoleID), true);
    LetStrangersCome(room, duel, part);
    // After he is ready, as the last arrival may be the one that completes the teams.
    LetOwnerStart(room, duel);
  });
}
static void TakeSeat(Room& room, const TCSM_ESPORTS_CAMP_POS_GOTO& ask) {
  const auto duel = DuelOf(room);
  const int camp = ask.CampID;
  if (!duel) return Refuse(room, PROTO_ERROR::eError_ESports_ESMemberNotInESports);
  if (Base(*duel).ES_Status > ESportsStatus_Idle) return Refuse(room, PROTO_ERROR::eError_ESports_StatusCannotOperate);
  // Spares have position 0. Elsewhere 0 in the message means any place, and the lowest free one is
  // taken.
  int pos = camp == ESportsCamp_Spare ? 0 : ask.CampPos ? int(ask.CampPos) : FreePlace(*duel, camp);
  // If seat 1 of a full team belongs to a player and seat 2 to a stranger, pos becomes 2, and the
  // stranger is removed below.
  if (camp != ESportsCamp_Spare && !pos)   // for a player, a captain whom nobody plays makes room
    for (const auto& one : Camp(*duel, camp)->Members)
      if (!pos && !IsPlayed(room, one->Role->RoleID)) pos = int(one->CampPos);
  if (camp != ESportsCamp_Spare && (!pos || pos > Places(*duel, camp)))
    return Refuse(room, PROTO_ERROR::eError_ESports_CampPosFull);
  if (const auto before = camp == ESportsCamp_Spare ? nullptr : At(*duel, camp, pos)) {
    // This also refuses a player who asks for the seat that he has already.
    if (IsPlayed(room, before->Role->RoleID)) return Refuse(room, PROTO_ERROR::eError_ESports_CampPosAlreadyHaveMember);
    // Before Seat, so that two members never hold the same position.
    Remove(room, duel, before->Role->RoleID);
  }
  Seat(room, *duel, Find(*duel, room.role), camp, pos);
  LetStrangersCome(room, duel, ++duel->part);
}
static void SetReady(Room& room, const TCSM_ESPORTS_READY& ask) {
  const auto duel = DuelOf(room);
  const auto self = duel ? Find(*duel, room.role) : nullptr;
  // Readiness counts for fighters only; from others the message is ignored without an error.
  if (self && IsFighter(*self)) {
    GetReady(room, *duel, *self, ask.Is_Ready);
    LetOwnerStart(room, duel);
  }
}
static void StartDuel(Room& room) {
  const auto duel = DuelOf(room);
  if (!duel || Base(*duel).ES_Status != ESportsStatus_Idle)
    return Refuse(room, PROTO_ERROR::eError_ESports_StatusCannotOperate);
  if (IsMissingSomebody(*duel)) return Refuse(room, PROTO_ERROR::eError_ESports_CampNotFull);
  // No step follows by itself here, unlike in LetOwnerStart: the room stays in this state until
  // something else changes it.
  SetStatus(room, duel, ESportStatus_ChooseMap, 0);
}
static void Stop(Room& room) {
  const auto duel = DuelOf(room);
  // An idle room has nothing to break off, and a reset would needlessly take back the readiness of
  // its players.
  if (duel && Base(*duel).ES_Status > ESportsStatus_Idle) Reset(room, duel);
}

const Answers kSeats{{CSM_ESPORTS_CAMP_POS_GOTO, TakeSeat},
                     {CSM_ESPORTS_READY, SetReady},
                     {CSM_ESPORTS_BATTLE_START, StartDuel},
                     {CSM_ESPORTS_BATTLE_STOP_FORCE, Stop}};
}
