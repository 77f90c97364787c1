// The e-sports rooms themselves: those of strangers are open from the beginning.
#include "tools/standin/servers/topics/esports/duels.h"
#include "tables/StdESportsCamp.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::duels {
// Keeps the list of e-sports rooms and the lookups by which the rest of the code finds a room, a
// camp or a member. DuelsOf fills the list with strangers' rooms on first use, and DuelOf then
// looks there for the room of the asking captain. NewDuel builds a room with its camps and its
// master. Whoever moves members calls TellIdentities and TellCount afterwards, so that stored
// roles and counts agree with the seats and the clients hear of it. SetStatus changes the state of
// a room and raises its part, by which delayed steps notice that they are out of date.
constexpr std::uint32_t kFirstNumber = 20001;

// Hands out a changeable base even of a const Duel. NewDuel sets ES_Base, so there is no check
// here.
stESportsBase& Base(const Duel& duel) { return *duel.room->ES_Base; }
Row<StdESports> KindOf(const Duel& duel) { return GetMetaData<StdESports>(int(Base(duel).ES_Stdid)); }
// The table gives a number of places for each pair of camp group and camp. A camp without a row
// has 0 places, and then no seat in it can be taken.
int Places(const Duel& duel, int camp) {
  const auto kind = KindOf(duel);
  const auto row = FirstRow<StdESportsCamp>(
      [&](const auto& one) { return one.CampGroupID == kind->ESCampGroupID && one.ESCampID == camp; });
  return row ? row->PlayerCountMax : 0;
}
Ref<stESCamp> Camp(const Duel& duel, int camp) { return FindBy(duel.room->ESCamps, &stESCamp::ESCampID, camp); }
// Useful for numbered seats only: spare members share position 0, so there it would yield just the
// first of them.
Ref<stESMember> At(const Duel& duel, int camp, int pos) {
  return FindBy(Camp(duel, camp)->Members, &stESMember::CampPos, pos);
}
Ref<stESMember> Find(const Duel& duel, const std::string& role) {
  for (const auto& camp : duel.room->ESCamps)
    for (const auto& member : camp->Members)
      if (member->Role->RoleID.Get() == role) return member;
  return nullptr;
}
bool IsFighter(const stESMember& member) {
  return member.CampID == ESportsCamp_Red || member.CampID == ESportsCamp_Blue;
}
static void OpenStrangersRooms(Duels& duels);
// Strangers' rooms are opened whenever the list is empty, also after the last room was closed.
// Callers may thus count on at least one room; Create does so when it looks for the highest
// number.
Duels& DuelsOf(Room& room) {
  Duels& duels = room.State<Duels>();
  if (duels.all.empty()) OpenStrangersRooms(duels);
  return duels;
}
// Looks through the members of the rooms one by one. The first hit is enough, since Enter and
// Create refuse a captain who is in a room already.
std::shared_ptr<Duel> DuelOf(Room& room) {   // none: he is in no room
  for (const auto& [number, duel] : DuelsOf(room).all)
    if (Find(*duel, room.role)) return duel;
  return nullptr;
}
void Refuse(Room& room, std::uint32_t error) { room.Send(SCM_ESPORTS_ERROR, {.Error = error}); }

// A new member begins as a spare. Who is to fight at once gets his camp and position from the
// caller.
stESMember MemberFrom(const Text& role, const Text& name) {
  return {
      .Role =
          PROTO_SOCIAL_ESPORTS::stRole{.RoleID = role, .RoleName = name, .SvrID = 1, .SvrName = "S1", .IsOnline = true},
      .Status = ESMemberStatus_InESPorts,
      .CampID = ESportsCamp_Spare,
      .identity = ESIdentity_Spare};
}
stESMember Newcomer(std::uint32_t seed) {
  const auto he = Stranger(4000 + seed);
  return MemberFrom(he.role_id, he.name);
}
// The identity is a set of flags: the master's flag is joined with the one for his camp, so a
// master may also be captain, referee or spare.
std::uint32_t IdentityOf(const Duel& duel, const stESMember& member) {
  const bool isMaster = Base(duel).Master->RoleID == member.Role->RoleID;
  const std::uint32_t master = isMaster ? std::uint32_t(ESIdentity_Master) : 0;
  if (member.CampID == ESportsCamp_Referee) return master | ESIdentity_Referee;
  if (member.CampID == ESportsCamp_Watcher) return master | ESIdentity_Watcher;
  if (!IsFighter(member)) return master | ESIdentity_Spare;
  // The captain is the fighter with the lowest position, not necessarily position 1. With seats 2
  // and 4 taken, 2 is captain; once somebody sits down on 1, the title goes to him. That is why
  // identities are reckoned anew after every move.
  std::uint32_t first = member.CampPos;   // the first of a team is its captain
  for (const auto& one : Camp(duel, member.CampID)->Members) first = std::min(first, one->CampPos);
  return master | (member.CampPos == first ? ESIdentity_TeamCaptain | ESIdentity_TeamMember : ESIdentity_TeamMember);
}
// Compares the stored identity of each member with the one due now and sends only the differences,
// so calling it once too often sends nothing.
void TellIdentities(Room& room, const Duel& duel) {
  for (const auto& camp : duel.room->ESCamps)
    for (const auto& member : camp->Members)
      if (const std::uint32_t identity = IdentityOf(duel, *member); member->identity != identity) {
        member->identity = identity;
        TellRoom(room, duel, SCM_ESPORTS_UPDATE_IDENTITY,
                 TSCM_ESPORTS_UPDATE_IDENTITY{
                     .ESportsID = Base(duel).ESportsID, .Member_RoleID = member->Role->RoleID, .Identity = identity});
      }
}
void TellCount(Room& room, Duel& duel) {
  // Counts the fighters seated, whether they are ready or not, despite the name of the field.
  // EnterAny reads this number to see if a room still has a place.
  const std::size_t count = Camp(duel, ESportsCamp_Red)->Members.size() + Camp(duel, ESportsCamp_Blue)->Members.size();
  Base(duel).ReadyCount_now = std::uint32_t(count);
  TellEverywhere(
      room, duel, SCM_ESPORTS_UPDATE_MEMBER_COUNT,
      TSCM_ESPORTS_UPDATE_MEMBER_COUNT{.ESportsID = Base(duel).ESportsID, .Member_Count = std::uint32_t(count)});
}

// The kind must exist in the table, since its row is read without a check; Create looks it up
// beforehand.
std::shared_ptr<Duel> NewDuel(std::uint32_t number, std::uint32_t kind, const stESMember& master,
                              const Text& password) {
  const auto row = FindMetaData<StdESports>(int(kind));
  auto duel = std::make_shared<Duel>();
  duel->room = stESports{.ES_Base = stESportsBase{.ESportsID = number,
                                                  .ES_Stdid = kind,
                                                  .Master = master.Role,
                                                  .ES_Mode = ESportsMode(row->ESMode),
                                                  .ES_Status = ESportsStatus_Idle,
                                                  .Password = password}};
  // Camp is used without a check for null, so all five camps must be there from the start. Their
  // order also matters: Remove looks for a new master in this order, fighters first and spares
  // last.
  for (const int camp :
       {ESportsCamp_Red, ESportsCamp_Blue, ESportsCamp_Referee, ESportsCamp_Watcher, ESportsCamp_Spare})
    duel->room->ESCamps.push_back(stESCamp{.ESCampID = std::uint32_t(camp), .CampBPTimeSec = kReserve});
  Camp(*duel, master.CampID)->Members.push_back(master);
  // Only now, as IdentityOf looks through the members of a fighter's camp and must find him there.
  Find(*duel, master.Role->RoleID)->identity = IdentityOf(*duel, master);
  return duel;
}
static void OpenStrangersRooms(Duels& duels) {
  const auto kinds = RowsWhere<StdESports>([](const StdESports& kind) { return kind.IsOpen == 1; });
  for (std::uint32_t i = 0; i < kStrangersRooms; ++i) {
    // Room i takes its people from seed i * 12 on, which keeps rooms apart as long as one has at
    // most 11 members besides its master. Rooms 3, 8, 13 and so on have a password, so that both
    // sorts can be met.
    const auto duel =
        NewDuel(kFirstNumber + i, std::uint32_t(InTurn(kinds, i)->id), Newcomer(i * 12), i % 5 == 3 ? "1234" : "");
    const int places = Places(*duel, ESportsCamp_Red);
    // Gives 1 to 2 * places - 1 fighters, so one seat at least stays free. With 5 places room 4
    // gets 1 + 12 % 9 = 4 of them: Blue 1, Red 1, Blue 2, Red 2.
    for (int n = 0; n < 1 + int(i * 3) % (2 * places - 1); ++n) {
      stESMember member = Newcomer(i * 12 + 1 + std::uint32_t(n));
      member.CampID = n % 2 ? ESportsCamp_Red : ESportsCamp_Blue;
      member.CampPos = std::uint32_t(n / 2 + 1);
      member.IsReady = true;
      Camp(*duel, member.CampID)->Members.push_back(member);
      // Counted by hand: TellCount goes through DuelsOf, which would call this function again
      // while the list is still empty.
      Base(*duel).ReadyCount_now++;
    }
    // Rooms 4, 10, 16 and so on are shown as fighting; EnterAny passes them over.
    if (i % 6 == 4) Base(*duel).ES_Status = ESportStatus_VS;
    duels.all[kFirstNumber + i] = duel;
  }
}
void SetStatus(Room& room, const std::shared_ptr<Duel>& duel, ESportsStatus status, int seconds,
               std::function<void()> then) {
  // Raising the part cancels whatever was waiting for the former state. If it goes from 4 to 5,
  // this call's `then` keeps 5 and does nothing once another change has made it 6.
  const std::uint32_t now = std::uint32_t(room.time()), part = ++duel->part;
  Base(*duel).ES_Status = status;
  Base(*duel).ES_Status_tm_start = now;
  Base(*duel).ES_Status_tm_stop = now + std::uint32_t(seconds);
  TellEverywhere(room, *duel, SCM_ESPORTS_UPDATE_STATUS,
                 TSCM_ESPORTS_UPDATE_STATUS{.ESportsID = Base(*duel).ESportsID,
                                            .ES_Status = status,
                                            .ES_Status_tm_start = now,
                                            .ES_Status_tm_stop = now + std::uint32_t(seconds)});
  // The callback holds the room by shared_ptr, so it can still read the part after Close has taken
  // the room off the list.
  if (then)
    room.after(float(seconds), [duel, part, then] {
      if (duel->part == part) then();
    });
}
}
