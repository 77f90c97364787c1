// E-sports rooms: captains whom nobody plays take the seats that are left, ban and pick when it is their turn, and
// sail.
#include "tools/standin/servers/topics/matches/esports.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "tables/StdESports.h"
#include "tables/StdESportsBP.h"
#include "tables/StdESportsCamp.h"
#include "tables/StdESportsCommander.h"
#include "tables/StdESportsMap.h"
#include "tables/StdESportsPokemon.h"
#include "tables/StdESportsShipTypeLimit.h"
#include "tables/StdESportsSpecialDevice.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdMapIcon.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_ESPORTS;

namespace standin {
// Runs e-sports rooms from the list in the hall through seats, map, bans and picks to the battle
// and back. Every room is a shared Duel; handlers find it by the sender's role and change it, then
// tell those inside and, where the list shows it, those who listen in the hall. Waiting is done by
// timers that remember the room's part and often its turn, and do nothing once these have moved
// on. Captains whom nobody plays fill seats, choose ships and, as owners, start the match through
// such timers. After a match Reset makes the room ready for another, or closes it if it was one of
// the season.
constexpr std::uint32_t kFirstNumber = 20001, kStrangersRooms = 60, kReserve = 60;   // kReserve: seconds of a camp
constexpr float kArrival = 0.8f, kThought = 1.6f;                                    // seconds

// Held by shared_ptr, because timers and the end of a battle may still refer to a room that has
// been closed. turn is 0 until the bans begin and then counts from 1. Whoever changes the state
// must raise part, which SetStatus does, or timers of the old state would act in the new one.
struct Duel {
  Ref<stESports> room = nullptr;
  std::uint32_t turn = 0, part = 0;       // part: how often the room has changed its state
  std::map<int, std::uint32_t> reserve;   // by camp
  TSCM_ESPORTS_BP_TURN said;              // the turn that all have been told of
  std::string talk;                       // its number in the chat
};
// Ordered by number, which the code uses twice: the last entry gives the next free number, and
// ListRooms pages from any number onwards.
struct Duels {
  std::map<std::uint32_t, std::shared_ptr<Duel>> all;   // by number
  List<std::string> listeners;
};

static stESportsBase& Base(const Duel& duel) { return *duel.room->ES_Base; }
static Row<StdESports> KindOf(const Duel& duel) { return GetMetaData<StdESports>(int(Base(duel).ES_Stdid)); }
// Seats of a camp by the camp group of the room's kind. A camp without a row has 0, so FreePlace
// finds nothing there.
static int Places(const Duel& duel, int camp) {
  const auto kind = KindOf(duel);
  const auto row = FirstRow<StdESportsCamp>(
      [&](const auto& one) { return one.CampGroupID == kind->ESCampGroupID && one.ESCampID == camp; });
  return row ? row->PlayerCountMax : 0;
}
static Ref<stESCamp> Camp(const Duel& duel, int camp) { return FindBy(duel.room->ESCamps, &stESCamp::ESCampID, camp); }
// Relies on the camp being there: NewDuel creates all five together, and they stay as long as the
// room does.
static Ref<stESMember> At(const Duel& duel, int camp, int pos) {
  return FindBy(Camp(duel, camp)->Members, &stESMember::CampPos, pos);
}
// Looks through all camps. A captain is in only one of them at a time, since Seat takes him out of
// the old one before he enters the new.
static Ref<stESMember> Find(const Duel& duel, const std::string& role) {
  for (const auto& camp : duel.room->ESCamps)
    for (const auto& member : camp->Members)
      if (member->Role->RoleID.Get() == role) return member;
  return nullptr;
}
static bool IsFighter(const stESMember& member) {
  return member.CampID == ESportsCamp_Red || member.CampID == ESportsCamp_Blue;
}

static void OpenStrangersRooms(Duels& duels);
// The way to the rooms. Rooms of strangers are opened whenever there are none, so callers may take
// the last entry without asking whether there is one.
static Duels& DuelsOf(Room& room) {
  Duels& duels = room.State<Duels>();
  if (duels.all.empty()) OpenStrangersRooms(duels);
  return duels;
}
// Searches the rooms by role. Nothing else records where a captain is, so removing him from his
// camp is all it takes to be out.
static std::shared_ptr<Duel> DuelOf(Room& room) {   // none: he is in no room
  for (const auto& [number, duel] : DuelsOf(room).all)
    if (Find(*duel, room.role)) return duel;
  return nullptr;
}
static void RefuseEsports(Room& room, std::uint32_t error) { room.Send(SCM_ESPORTS_ERROR, {.Error = error}); }

// Only members whom somebody plays get messages. The body may be left out for commands that have
// none.
static void TellRoom(Room& room, const Duel& duel, auto command, const auto&... body) {
  for (const auto& camp : duel.room->ESCamps)
    for (const auto& member : camp->Members)
      if (IsPlayed(room, member->Role->RoleID)) room.To(member->Role->RoleID).Send(command, body...);
}
// Leaves out listeners who are inside the room; otherwise TellEverywhere would reach them twice.
static void TellHall(Room& room, const Duel& duel, auto command, const auto& body) {   // those outside
  for (const std::string& role : DuelsOf(room).listeners)
    if (!Find(duel, role)) room.To(role).Send(command, body);
}
static void TellEverywhere(Room& room, const Duel& duel, auto command, const auto& body) {
  TellRoom(room, duel, command, body), TellHall(room, duel, command, body);
}

// Who sits where

static stESMember MemberFrom(const Text& role, const Text& name) {
  return {.Role =
              PROTO_SOCIAL_ESPORTS::stRole{
                  .RoleID = role, .RoleName = name, .SvrID = 1, .SvrName = "S1", .IsOnline = true},
          .Status = ESMemberStatus_InESPorts,
          .CampID = ESportsCamp_Spare,
          .identity = ESIdentity_Spare};
}
// The seed decides who comes. Callers use separate ranges of seeds, which keeps the same captain
// from being drawn for two seats at a time.
static stESMember Newcomer(std::uint32_t seed) {
  const auto he = Stranger(4000 + seed);
  return MemberFrom(he.role_id, he.name);
}
// The identity is a set of flags: being the owner is added to what the camp gives. It is worked
// out from the seats each time and never moved by hand.
static std::uint32_t IdentityOf(const Duel& duel, const stESMember& member) {
  const bool isMaster = Base(duel).Master->RoleID == member.Role->RoleID;
  const std::uint32_t master = isMaster ? std::uint32_t(ESIdentity_Master) : 0;
  if (member.CampID == ESportsCamp_Referee) return master | ESIdentity_Referee;
  if (member.CampID == ESportsCamp_Watcher) return master | ESIdentity_Watcher;
  if (!IsFighter(member)) return master | ESIdentity_Spare;
  // The captain is whoever has the lowest place, not necessarily place 1: with 2 and 4 taken it is
  // the one on 2. If he leaves, the next one takes over.
  std::uint32_t first = member.CampPos;   // the first of a team is its captain
  for (const auto& one : Camp(duel, member.CampID)->Members) first = std::min(first, one->CampPos);
  return master | (member.CampPos == first ? ESIdentity_TeamCaptain | ESIdentity_TeamMember : ESIdentity_TeamMember);
}
// Belongs after everything that changes seats or the owner. One move can change the identity of
// others too, so all are checked, but only differences are sent.
static void TellIdentities(Room& room, const Duel& duel) {
  for (const auto& camp : duel.room->ESCamps)
    for (const auto& member : camp->Members)
      if (const std::uint32_t identity = IdentityOf(duel, *member); member->identity != identity) {
        member->identity = identity;
        TellRoom(room, duel, SCM_ESPORTS_UPDATE_IDENTITY,
                 TSCM_ESPORTS_UPDATE_IDENTITY{
                     .ESportsID = Base(duel).ESportsID, .Member_RoleID = member->Role->RoleID, .Identity = identity});
      }
}
// Counts those seated in the two fighting camps, whether or not they have said that they are
// ready. EnterAny and the list in the hall go by this number.
static void TellCount(Room& room, Duel& duel) {
  const std::size_t count = Camp(duel, ESportsCamp_Red)->Members.size() + Camp(duel, ESportsCamp_Blue)->Members.size();
  Base(duel).ReadyCount_now = std::uint32_t(count);
  TellEverywhere(
      room, duel, SCM_ESPORTS_UPDATE_MEMBER_COUNT,
      TSCM_ESPORTS_UPDATE_MEMBER_COUNT{.ESportsID = Base(duel).ESportsID, .Member_Count = std::uint32_t(count)});
}

// Builds an idle room with its owner inside but doesn't list it: the caller has to put it among
// all rooms. The kind must exist in the table.
static std::shared_ptr<Duel> NewDuel(std::uint32_t number, std::uint32_t kind, const stESMember& master,
                                     const Text& password) {
  const auto row = GetMetaData<StdESports>(int(kind), false);
  auto duel = std::make_shared<Duel>();
  duel->room = stESports{.ES_Base = stESportsBase{.ESportsID = number,
                                                  .ES_Stdid = kind,
                                                  .Master = master.Role,
                                                  .ES_Mode = ESportsMode(row->ESMode),
                                                  .ES_Status = ESportsStatus_Idle,
                                                  .Password = password}};
  for (const int camp :
       {ESportsCamp_Red, ESportsCamp_Blue, ESportsCamp_Referee, ESportsCamp_Watcher, ESportsCamp_Spare})
    duel->room->ESCamps.push_back(stESCamp{.ESCampID = std::uint32_t(camp), .CampBPTimeSec = kReserve});
  Camp(*duel, master.CampID)->Members.push_back(master);
  // Set on the member found in the room, because the camp holds its own copy of the one passed in.
  Find(*duel, master.Role->RoleID)->identity = IdentityOf(*duel, master);
  return duel;
}
static void OpenStrangersRooms(Duels& duels) {
  const auto kinds = RowsWhere<StdESports>([](const StdESports& kind) { return kind.IsOpen == 1; });
  // Fills the hall with rooms 20001 to 20060. Kinds take turns, and all else follows from the
  // index, so the variety needs no chance.
  for (std::uint32_t i = 0; i < kStrangersRooms; ++i) {
    // Each room has 12 seeds to itself: i * 12 for the owner, who stays a spare, and the ones
    // after it for those seated. One room in five has a password.
    const auto duel =
        NewDuel(kFirstNumber + i, std::uint32_t(InTurn(kinds, i)->id), Newcomer(i * 12), i % 5 == 3 ? "1234" : "");
    const int places = Places(*duel, ESportsCamp_Red);
    // Seats between 1 and one less than all, so that at least one stays free. With 3 places a side
    // room 4 gets 1 + 12 % 5 = 3 captains.
    for (int n = 0; n < 1 + int(i * 3) % (2 * places - 1); ++n) {
      stESMember member = Newcomer(i * 12 + 1 + std::uint32_t(n));
      // Sides alternate beginning with blue: n = 0, 1, 2 become blue 1, red 1, blue 2.
      member.CampID = n % 2 ? ESportsCamp_Red : ESportsCamp_Blue, member.CampPos = std::uint32_t(n / 2 + 1);
      member.IsReady = true;
      Camp(*duel, member.CampID)->Members.push_back(member);
      Base(*duel).ReadyCount_now++;
    }
    // These look as if they were fighting, which keeps EnterAny away from them.
    if (i % 6 == 4) Base(*duel).ES_Status = ESportStatus_VS;
    duels.all[kFirstNumber + i] = duel;
  }
}

// In and out

static void ShowInside(Room& room, Duel& duel) {
  // The chat is made when the first player comes in, not for each of the strangers' rooms in
  // advance. Its number stays with the room.
  if (duel.talk.empty()) duel.talk = NewTalk(room);
  room.Send(SCM_ESPORTS_INFO_SELF, {.ESPorts_info = duel.room});
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_ESPORTS,
            {.im_room_id = duel.talk, .social_ESportsID = Base(duel).ESportsID});
}
// Without a password pointer none is asked for, which is how EnterAny comes in. He must not be in
// any room yet, since DuelOf returns just the first one it finds.
static void Enter(Room& room, const std::shared_ptr<Duel>& duel, const std::string* password) {
  if (DuelOf(room)) return RefuseEsports(room, PROTO_ERROR::eError_ESports_ESMemberAlreadyInESports);
  if (!duel) return RefuseEsports(room, PROTO_ERROR::eError_ESports_NoExist);
  if (password && Base(*duel).Password.Get() != *password)
    return RefuseEsports(room, PROTO_ERROR::eError_ESports_PasswordError);
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const stESMember self = MemberFrom(room.role, role ? role->Name : Text());
  // Added before ShowInside, so that the picture of the room he gets already has him in it.
  Camp(*duel, ESportsCamp_Spare)->Members.push_back(self);
  ShowInside(room, *duel);
  TellRoom(room, *duel, SCM_ESPORTS_ENTER, TSCM_ESPORTS_ENTER{.Member = self});
}
static std::shared_ptr<Duel> DuelNumbered(Room& room, std::uint32_t number) {
  const auto found = DuelsOf(room).all.find(number);
  return found == DuelsOf(room).all.end() ? nullptr : found->second;
}
static void EnterByNumber(Room& room, const TCSM_ESPORTS_ENTER& ask) {
  const std::string password = ask.Password;
  Enter(room, DuelNumbered(room, ask.ESportsID), &password);
}
static void EnterAny(Room& room) {
  // Takes the first fitting room in the order of numbers: no password, idle, and with a seat free.
  // Doubling the red places assumes sides of equal size.
  for (const auto& [number, duel] : DuelsOf(room).all)
    if (Base(*duel).Password.Get().empty() && Base(*duel).ES_Status == ESportsStatus_Idle &&
        int(Base(*duel).ReadyCount_now) < 2 * Places(*duel, ESportsCamp_Red))
      return Enter(room, duel, nullptr);
  RefuseEsports(room, PROTO_ERROR::eError_ESports_NotFind);
}
static void Create(Room& room, const TCSM_ESPORTS_CREATE& ask) {
  const auto kind = GetMetaData<StdESports>(int(ask.ESportsStdid), false);
  if (DuelOf(room)) return RefuseEsports(room, PROTO_ERROR::eError_ESports_ESMemberAlreadyInESports);
  if (!kind || kind->IsOpen != 1) return RefuseEsports(room, PROTO_ERROR::eError_ESports_NotFindStdid);
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // One above the highest number in use. DuelsOf guarantees that there is one.
  const std::uint32_t number = DuelsOf(room).all.rbegin()->first + 1;
  const auto duel = NewDuel(number, ask.ESportsStdid, MemberFrom(room.role, role ? role->Name : Text()), ask.Password);
  DuelsOf(room).all[number] = duel;
  ShowInside(room, *duel);
  room.Send(SCM_ESPORTS_CREATE, {.ESportsID = number});
}
static void Close(Room& room, const std::shared_ptr<Duel>& duel) {
  const std::uint32_t number = Base(*duel).ESportsID;
  // Timers that are still waiting keep the room alive, but those that compare part now find it
  // changed and do nothing.
  ++duel->part;
  // Everybody is told while the room still exists in the list and has its members.
  TellEverywhere(room, *duel, SCM_ESPORTS_DELETE, TSCM_ESPORTS_DELETE{.ESportsID = number});
  DuelsOf(room).all.erase(number);
}
// The message is put together before the owner is replaced, as it names the old one too.
// Identities follow, because the flag of the owner moves from one member to the other.
static void MakeMaster(Room& room, Duel& duel, const stESMember& heir) {
  const TSCM_ESPORTS_UPDATE_MASTER news{.ESportsID = Base(duel).ESportsID,
                                        .New_Master_RoleID = heir.Role->RoleID,
                                        .Old_Master_RoleID = Base(duel).Master->RoleID};
  Base(duel).Master = heir.Role;
  TellEverywhere(room, duel, SCM_ESPORTS_UPDATE_MASTER, news);
  TellIdentities(room, duel);
}
// Shared by leaving, by being thrown out and by making room for a player. It may close the whole
// room, so callers shouldn't count on it still being listed afterwards.
static void Remove(Room& room, const std::shared_ptr<Duel>& duel, const std::string& role) {
  const auto member = Find(*duel, role);
  if (!member) return;
  // Told before he is taken out, so that he hears of it himself.
  TellRoom(room, *duel, SCM_ESPORTS_QUIT, TSCM_ESPORTS_QUIT{.Member_RoleID = role});
  std::erase(Camp(*duel, member->CampID)->Members, member);
  if (Base(*duel).Master->RoleID.Get() == role) {
    // The first member whom somebody plays, in the order of the camps: red, blue, referees,
    // watchers, spares. Strangers don't inherit a room; if only they are left it is closed.
    Ref<stESMember> heir = nullptr;
    for (const auto& camp : duel->room->ESCamps)
      for (const auto& one : camp->Members)
        if (!heir && IsPlayed(room, one->Role->RoleID)) heir = one;
    if (!heir) return Close(room, duel);
    MakeMaster(room, *duel, *heir);
  }
  TellIdentities(room, *duel), TellCount(room, *duel);
}
static void QuitDuel(Room& room) {
  if (const auto duel = DuelOf(room)) Remove(room, duel, room.role);
}
static std::shared_ptr<Duel> OfMaster(Room& room) {   // none: he may not, and has been told
  const auto duel = DuelOf(room);
  if (duel && Base(*duel).Master->RoleID.Get() == room.role) return duel;
  RefuseEsports(room, PROTO_ERROR::eError_ESports_ESMemberNotMaster);
  return nullptr;
}
static void Delete(Room& room) {
  if (const auto duel = OfMaster(room)) Close(room, duel);
}
static void KickOut(Room& room, const TCSM_ESPORTS_KICK& ask) {
  // An owner who names himself simply leaves, and Remove finds an heir as usual.
  if (const auto duel = OfMaster(room)) Remove(room, duel, ask.Member_RoleID);
}
static void SwapMaster(Room& room, const TCSM_ESPORTS_MASTER_SWAP& ask) {
  const auto duel = OfMaster(room);
  const auto heir = duel ? Find(*duel, ask.Member_RoleID) : nullptr;
  if (!duel) return;
  // A room can be handed only to a member whom somebody plays. If there was no room or he isn't
  // its owner, OfMaster has already answered, hence the silent return above.
  if (!heir || !IsPlayed(room, ask.Member_RoleID))
    return RefuseEsports(room, PROTO_ERROR::eError_ESports_ESMemberNotFindNewMaster);
  MakeMaster(room, *duel, *heir);
}

// Seats

static void Seat(Room& room, Duel& duel, const Ref<stESMember>& member, int camp, int pos) {
  const TSCM_ESPORTS_CAMP_POS_GOTO news{.Member_RoleID = member->Role->RoleID,
                                        .New_CampID = ESportsCamp(camp),
                                        .New_CampPos = std::uint32_t(pos),
                                        .Old_CampID = member->CampID,
                                        .Old_CampPos = member->CampPos};
  std::erase(Camp(duel, member->CampID)->Members, member);
  // The old seat is already in the message by now. Whoever moves has to say again that he is
  // ready, otherwise a match could start on an agreement given for another place.
  member->CampID = ESportsCamp(camp), member->CampPos = std::uint32_t(pos), member->IsReady = false;
  Camp(duel, camp)->Members.push_back(member);
  TellRoom(room, duel, SCM_ESPORTS_CAMP_POS_GOTO, news);
  TellIdentities(room, duel), TellCount(room, duel);
}
static void GetReady(Room& room, Duel& duel, stESMember& member, bool isReady) {
  member.IsReady = isReady;
  TellRoom(room, duel, SCM_ESPORTS_MEMBER_READY,
           TSCM_ESPORTS_MEMBER_READY{.Member_RoleID = member.Role->RoleID, .Is_Ready = isReady});
}
// The lowest free place. Places count from 1, which leaves 0 to mean that there is none.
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
  // The last of all seats on both sides is held back as long as some player is there who isn't in
  // this room. With two sides of 3 that is the sixth seat once five are taken.
  return free == 1 && std::ranges::any_of(room.roles(), [&](const std::string& role) {
           return !Find(duel, role) && room.To(role).isThere();
         });
}
static void LetOwnerStart(Room& room, const std::shared_ptr<Duel>& duel);
// One after the other, as long as seats are free.
static void LetStrangersCome(Room& room, const std::shared_ptr<Duel>& duel, std::uint32_t part) {
  // Each arrival sets the timer for the next, 0.8 seconds later. The chain ends when the seats are
  // full, the match begins or part has changed; TakeSeat raises part before it starts a new one,
  // so that only one runs in a room.
  room.after(kArrival, [room, duel, part]() mutable {
    if (duel->part != part || Base(*duel).ES_Status != ESportsStatus_Idle) return;
    const int blue = FreePlace(*duel, ESportsCamp_Blue), red = FreePlace(*duel, ESportsCamp_Red);
    if (!blue && !red) return;
    // Keeps looking without seating anybody, since the player may go away or come in and the seat
    // then needs somebody or not.
    if (IsKeptFree(room, *duel)) return LetStrangersCome(room, duel, part);
    // The side whose first free place is lower, blue on a tie: blue 2 and red 1 gives red. This
    // keeps both sides growing evenly.
    const int camp = blue && (!red || blue <= red) ? ESportsCamp_Blue : ESportsCamp_Red;
    // These seeds begin at 720, behind the 60 times 12 that belong to the rooms opened at the
    // start.
    stESMember he = Newcomer(kStrangersRooms * 12 + std::uint32_t(gChance() % 3000));
    // Drawn by chance, so he may be here already; the next round draws another.
    if (Find(*duel, he.Role->RoleID)) return LetStrangersCome(room, duel, part);
    he.CampID = ESportsCamp(camp), he.CampPos = std::uint32_t(camp == ESportsCamp_Blue ? blue : red);
    Camp(*duel, camp)->Members.push_back(he);
    TellRoom(room, *duel, SCM_ESPORTS_ENTER, TSCM_ESPORTS_ENTER{.Member = he});
    TellIdentities(room, *duel), TellCount(room, *duel);
    // Looked up again, because the room has its own copy and a change to the local one would be
    // lost.
    GetReady(room, *duel, *Find(*duel, he.Role->RoleID), true);
    // Any arrival may have been the last one missing, so the owner gets his chance each time.
    LetStrangersCome(room, duel, part), LetOwnerStart(room, duel);
  });
}
// Handles a move to any camp, also back to the spares, whose place is 0. Place 0 in the question
// means any free one. Seats can be changed only while the room is idle, since turns are worked out
// from them.
static void TakeSeat(Room& room, const TCSM_ESPORTS_CAMP_POS_GOTO& ask) {
  const auto duel = DuelOf(room);
  const int camp = ask.CampID;
  if (!duel) return RefuseEsports(room, PROTO_ERROR::eError_ESports_ESMemberNotInESports);
  if (Base(*duel).ES_Status > ESportsStatus_Idle)
    return RefuseEsports(room, PROTO_ERROR::eError_ESports_StatusCannotOperate);
  int pos = camp == ESportsCamp_Spare ? 0 : ask.CampPos ? int(ask.CampPos) : FreePlace(*duel, camp);
  if (camp != ESportsCamp_Spare && !pos)   // for a player, a captain whom nobody plays makes room
    for (const auto& one : Camp(*duel, camp)->Members)
      if (!pos && !IsPlayed(room, one->Role->RoleID)) pos = int(one->CampPos);
  // After the search no place at all, or one beyond the size of the camp, is refused.
  if (camp != ESportsCamp_Spare && (!pos || pos > Places(*duel, camp)))
    return RefuseEsports(room, PROTO_ERROR::eError_ESports_CampPosFull);
  // A place held by a player stays his, a stranger on it has to go. If he owned the room, Remove
  // finds an heir at least in the one who asks, so the room isn't closed under him.
  if (const auto before = camp == ESportsCamp_Spare ? nullptr : At(*duel, camp, pos)) {
    if (IsPlayed(room, before->Role->RoleID))
      return RefuseEsports(room, PROTO_ERROR::eError_ESports_CampPosAlreadyHaveMember);
    Remove(room, duel, before->Role->RoleID);
  }
  Seat(room, *duel, Find(*duel, room.role), camp, pos);
  // Raising part ends the chain of arrivals that was running, and a new one fills whatever is
  // still free.
  LetStrangersCome(room, duel, ++duel->part);
}
static void SetReady(Room& room, const TCSM_ESPORTS_READY& ask) {
  const auto duel = DuelOf(room);
  const auto self = duel ? Find(*duel, room.role) : nullptr;
  // Only those in the fighting camps can be ready; for others the message is ignored.
  if (self && IsFighter(*self)) GetReady(room, *duel, *self, ask.Is_Ready), LetOwnerStart(room, duel);
}

// Its states

static void SetStatus(Room& room, const std::shared_ptr<Duel>& duel, ESportsStatus status, int seconds,
                      std::function<void()> then = nullptr) {
  // Every change of state goes through here. Raising part cancels what the previous state had
  // planned, and then runs after the given seconds only if no other change came in between. With 0
  // seconds and no function the state lasts until something else ends it.
  const std::uint32_t now = std::uint32_t(room.time()), part = ++duel->part;
  Base(*duel).ES_Status = status;
  Base(*duel).ES_Status_tm_start = now, Base(*duel).ES_Status_tm_stop = now + std::uint32_t(seconds);
  TellEverywhere(room, *duel, SCM_ESPORTS_UPDATE_STATUS,
                 TSCM_ESPORTS_UPDATE_STATUS{.ESportsID = Base(*duel).ESportsID,
                                            .ES_Status = status,
                                            .ES_Status_tm_start = now,
                                            .ES_Status_tm_stop = now + std::uint32_t(seconds)});
  if (then)
    room.after(float(seconds), [duel, part, then] {
      if (duel->part == part) then();
    });
}
static void Close(Room& room, const std::shared_ptr<Duel>& duel);
// Brings a room back to idle after a match or when one is broken off. A season's room isn't used
// again and is closed.
static void Reset(Room& room, const std::shared_ptr<Duel>& duel) {   // for the next match
  if (Base(*duel).ES_Mode == ESportsMode_Season) return Close(room, duel);
  Base(*duel).ES_MapStdid = 0;
  duel->turn = 0, duel->reserve.clear();
  for (const auto& camp : duel->room->ESCamps) {
    camp->BanShipList.clear();
    for (const auto& member : camp->Members) {
      // Strangers stay ready, players have to confirm again. Without this a room with both would
      // either never fill up or start without asking.
      member->IsReady = IsFighter(*member) && !IsPlayed(room, member->Role->RoleID);
      member->ESWarshipStdid = member->ESkillGroupStdid = member->ESpecialDeviceStdid = 0;
      member->ESCommanderStdid = member->ESPokemonStdid = 0;
    }
  }
  SetStatus(room, duel, ESportsStatus_Idle, 0);
  // SetStatus has told only of the state, so the cleared ships, bans and map go out with the whole
  // room.
  TellRoom(room, *duel, SCM_ESPORTS_INFO, TSCM_ESPORTS_INFO{.ESPorts_info = duel->room});
}
// Both sides have to be full and everyone seated ready; referees, watchers and spares don't count.
static bool IsMissingSomebody(const Duel& duel) {
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue}) {
    if (int(Camp(duel, camp)->Members.size()) < Places(duel, camp)) return true;
    for (const auto& member : Camp(duel, camp)->Members)
      if (!member->IsReady) return true;
  }
  return false;
}
static void StartDuel(Room& room) {
  const auto duel = DuelOf(room);
  if (!duel || Base(*duel).ES_Status != ESportsStatus_Idle)
    return RefuseEsports(room, PROTO_ERROR::eError_ESports_StatusCannotOperate);
  if (IsMissingSomebody(*duel)) return RefuseEsports(room, PROTO_ERROR::eError_ESports_CampNotFull);
  // No time limit and nothing planned: the room stays here until ConfirmMap brings a map.
  SetStatus(room, duel, ESportStatus_ChooseMap, 0);
}
static void Stop(Room& room) {
  const auto duel = DuelOf(room);
  // Breaking off needs nothing more than Reset, which raises part and so silences the timers of
  // whatever state the room was in.
  if (duel && Base(*duel).ES_Status > ESportsStatus_Idle) Reset(room, duel);
}

// The map

static Row<StdESportsMap> MapOf(const Duel& duel, std::uint32_t map) {   // none: it isn't played there
  const auto row = GetMetaData<StdESportsMap>(int(map), false);
  return row && row->ESMapGroupID == KindOf(duel)->ESMapGroupID ? row : Row<StdESportsMap>();
}
// Drawn by the Chance column among the maps of the room's kind. There has to be at least one, as
// the result is used without a test.
static std::uint32_t AnyMap(const Duel& duel) {
  const int group = KindOf(duel)->ESMapGroupID;
  return std::uint32_t(
      Draw<StdESportsMap>("Chance", [=](const StdESportsMap& row) { return row.ESMapGroupID == group; })->id);
}
static void TakeMap(Room& room, Duel& duel, std::uint32_t map) {
  Base(duel).ES_MapStdid = map;
  TellEverywhere(room, duel, SCM_ESPORTS_UPDATE_MAP,
                 TSCM_ESPORTS_UPDATE_MAP{.ESportsID = Base(duel).ESportsID, .MapID = map});
}
static void ChangeMap(Room& room, const TCSM_ESPORTS_CHANGE_MAP& ask) {
  const auto duel = DuelOf(room);
  if (!duel || !MapOf(*duel, ask.ESMapStdid)) return RefuseEsports(room, PROTO_ERROR::eError_ESports_MapidInvalid);
  // Shows the choice to all but leaves the state alone; only ConfirmMap goes on to the bans.
  TakeMap(room, *duel, ask.ESMapStdid);
}
// Only proposes a map: the room's own isn't changed until one is chosen or confirmed.
static void DrawMap(Room& room) {
  if (const auto duel = DuelOf(room))
    TellRoom(room, *duel, SCM_ESPORTS_RANDOM_MAP,
             TSCM_ESPORTS_RANDOM_MAP{.ESportsID = Base(*duel).ESportsID, .MapID = AnyMap(*duel)});
}

// Bans and picks

static std::uint32_t AnyShip(const Duel& duel, int camp) {   // that may still be picked there
  const auto map = MapOf(duel, Base(duel).ES_MapStdid);
  const auto limits =
      map ? GetMetaData<StdESportsShipTypeLimit>(map->ShipLimit, false) : Row<StdESportsShipTypeLimit>();
  std::map<int, int> types;
  List<std::uint32_t> gone;
  const auto typeOf = [](std::uint32_t ship) {
    const auto row = GetMetaData<StdESportsWarship>(int(ship), false);
    return row ? GetMetaData<StdWarship>(row->WarshipStdid)->type : 0;
  };
  for (const int side : {ESportsCamp_Red, ESportsCamp_Blue}) {
    for (const std::uint32_t ship : Camp(duel, side)->BanShipList) gone.push_back(ship);
    for (const auto& member : Camp(duel, side)->Members)
      if (member->ESWarshipStdid) {
        gone.push_back(member->ESWarshipStdid);
        // Limits hold for each side by itself: with a max_amount of 2, two ships of a type in this
        // camp rule out a third, whatever the other side has.
        if (side == camp) ++types[typeOf(member->ESWarshipStdid)];
      }
  }
  List<std::uint32_t> free;
  for (const auto& ship : EveryRow<StdESportsWarship>()) {
    const int type = typeOf(std::uint32_t(ship->id));
    if (!gone.Contains(std::uint32_t(ship->id)) &&
        (!limits || types[type] < NumberedColumn(limits, "max_amount", type)))
      free.push_back(std::uint32_t(ship->id));
  }
  // 0 if nothing is left. GiveShip then stores it, and Sail leaves out whoever has no valid ship.
  return free.empty() ? 0 : Drawn(free);
}

namespace {
struct Step {   // who acts in a turn, and for whom: a place, or 0 for anybody of his team
  EBPType type = EBPType_Ban;
  int camp = 0, actor = 0, target = 0;
};
}
// Works out a turn from the table and the seats as they are now. Nothing of it is stored, so
// NextTurn and StepFor agree as long as neither seats nor ships change during the turn.
static std::optional<Step> StepOf(const Duel& duel, std::uint32_t turn) {   // none: all have been
  const auto rows = RowsWhere(&StdESportsBP::BPGroupID, KindOf(duel)->BPGroupID);
  if (turn > rows.size()) return std::nullopt;
  // The table marks bans by the music it plays for them; any other row is a pick. Turns count from
  // 1, hence the index turn - 1.
  const auto isBan = [&](std::size_t i) { return rows[i]->ManiBGM == "esports_ban"; };
  // Sides alternate, odd turns for blue and even ones for red, whatever the turn is for.
  Step step{.type = isBan(turn - 1) ? EBPType_Ban : EBPType_Pick,
            .camp = turn % 2 ? ESportsCamp_Blue : ESportsCamp_Red};
  int captain = 100, next = 0;
  for (const auto& member : Camp(duel, step.camp)->Members) captain = std::min(captain, int(member->CampPos));
  // Counts downwards, so the last hit is the lowest place without a ship: if 1 has one and 2 and 3
  // have none, next ends at 2. It stays 0 when all have one.
  for (int pos = Places(duel, step.camp); pos > 0; --pos)
    if (const auto member = At(duel, step.camp, pos); member && !member->ESWarshipStdid) next = pos;
  const bool isCaptains = KindOf(duel)->ESMode == ESportsMode_Training;   // there he picks for his team
  // Bans are the captain's in any mode. Picks are made by the member whose turn it is, except in
  // training, where the captain makes them and is free to choose for whom.
  step.actor = step.type == EBPType_Ban || isCaptains ? captain : next;
  step.target = isCaptains ? 0 : next;
  return step;
}

static void NextTurn(Room& room, const std::shared_ptr<Duel>& duel);
static void Ban(Room& room, const std::shared_ptr<Duel>& duel, const Step& step, std::uint32_t ship) {
  Camp(*duel, step.camp)->BanShipList.push_back(ship);
  // Has to be sent before NextTurn, which raises the number of the turn that the message carries.
  TellRoom(room, *duel, SCM_ESPORTS_BP_BAN,
           TSCM_ESPORTS_BP_BAN{.BP_Turn = duel->turn,
                               .From_CampID = ESportsCamp(step.camp),
                               .From_CampPos = std::uint32_t(step.actor),
                               .Ban_WarshipStdid = ship});
  NextTurn(room, duel);
}
static void GiveShip(stESMember& member, std::uint32_t ship) {
  const auto row = GetMetaData<StdESportsWarship>(int(ship), false);
  // A ship comes with its first group of skills, and EquipSkill may change that later.
  member.ESWarshipStdid = ship, member.ESkillGroupStdid = row ? std::uint32_t(row->ESkillGroupID1) : 0;
}
static void Pick(Room& room, const std::shared_ptr<Duel>& duel, const Step& step, int pos, std::uint32_t ship) {
  const auto member = At(*duel, step.camp, pos);
  // An empty place loses the pick, but the turn still passes on; otherwise the room would wait
  // until the time runs out.
  if (!member) return NextTurn(room, duel);
  GiveShip(*member, ship);
  TellRoom(room, *duel, SCM_ESPORTS_BP_PICK,
           TSCM_ESPORTS_BP_PICK{.BP_Turn = duel->turn,
                                .From_CampID = ESportsCamp(step.camp),
                                .From_CampPos = std::uint32_t(step.actor),
                                .Pick_WarshipStdid = ship,
                                .To_CampPos = std::uint32_t(pos)});
  TellRoom(
      room, *duel, SCM_ESPORTS_EQUIP_SKILL,
      TSCM_ESPORTS_EQUIP_SKILL{
          .Member_RoleID = member->Role->RoleID, .ESWarshipStdid = ship, .ESkillGroupStdid = member->ESkillGroupStdid});
  NextTurn(room, duel);
}
static void Sail(Room& room, const std::shared_ptr<Duel>& duel);
// Reached when the table has no more turns. Turns that ran out or found nobody leave members
// without a ship, and these are filled in here.
static void EndTurns(Room& room, const std::shared_ptr<Duel>& duel) {   // whoever has no ship gets one
  constexpr int kLastLook = 10;                                         // seconds
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue})
    for (const auto& member : Camp(*duel, camp)->Members)
      if (!member->ESWarshipStdid) {
        // Given one at a time, so that each draw already sees the ships handed out before it and
        // none is given twice.
        GiveShip(*member, AnyShip(*duel, camp));
        TellRoom(room, *duel, SCM_ESPORTS_MEMBER_INFO, TSCM_ESPORTS_MEMBER_INFO{.ESMember_info = member});
      }
  SetStatus(room, duel, ESportStatus_VSPre_Wait, kLastLook, [room, duel]() mutable { Sail(room, duel); });
}
// Acts when the place belongs to nobody or to somebody whom nobody plays. Players are left to
// answer by themselves, with the timer of NextTurn behind them.
static void ActForStranger(Room& room, const std::shared_ptr<Duel>& duel, const Step& step) {
  const auto actor = At(*duel, step.camp, step.actor);
  if (actor && IsPlayed(room, actor->Role->RoleID)) return;
  room.after(kThought, [room, duel, step, turn = duel->turn, part = duel->part]() mutable {
    // The turn may have ended or the match been broken off while he was thinking.
    if (duel->turn != turn || duel->part != part) return;
    const std::uint32_t ship = AnyShip(*duel, step.type == EBPType_Pick ? step.camp : 0);
    int pos = step.target;
    // Without a fixed target it is the lowest place still lacking a ship. If there is none, pos
    // stays 0, and Pick finds nobody there and passes on.
    for (int i = Places(*duel, step.camp); !step.target && i > 0; --i)
      if (const auto member = At(*duel, step.camp, i); member && !member->ESWarshipStdid) pos = i;
    step.type == EBPType_Ban ? Ban(room, duel, step, ship) : Pick(room, duel, step, pos, ship);
  });
}
// Moves to the next turn, tells the room and sets two timers, one for a stranger to act and one
// for the end of the time. Raising turn first makes the timers of the turn before useless.
static void NextTurn(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr std::uint32_t kOwn = 20;   // seconds
  const auto step = StepOf(*duel, ++duel->turn);
  if (!step) return EndTurns(room, duel);
  const std::uint32_t now = std::uint32_t(room.time()), own = now + kOwn;
  // Each side has 20 seconds a turn and a reserve of 60 on top: its turns may last 80 seconds.
  // Once one has run out completely the reserve is gone, and later ones end after 20.
  if (!duel->reserve.contains(step->camp)) duel->reserve[step->camp] = kReserve;
  const std::uint32_t end = own + duel->reserve[step->camp];
  List<std::uint32_t> targets;
  // Place 0 stands for one who picks for himself. The list stays empty if the captain may choose
  // the place.
  if (step->target)
    targets.push_back(step->type == EBPType_Pick && step->target == step->actor ? 0 : std::uint32_t(step->target));
  // Kept in the room as well as sent, so that a player who logs in again during the turn can be
  // given the same times.
  duel->said = {.BP_Turn = duel->turn,
                .BP_Type = step->type,
                .CampBP = {stCampBP{.operaterCampID = std::uint32_t(step->camp),
                                    .operaterCampPos = std::uint32_t(step->actor),
                                    .operaterNeedCount = 1,
                                    .TargetPos_list = targets}},
                .BPTime_Start = now,
                .BPTime_Stop_Self = own,
                .BPTime_Stop = end};
  TellRoom(room, *duel, SCM_ESPORTS_BP_TURN, duel->said);
  ActForStranger(room, duel, *step);
  room.after(float(end - now),
             [room, duel, step, turn = duel->turn, part = duel->part]() mutable {   // he loses his turn
               if (duel->turn != turn || duel->part != part) return;
               duel->reserve[step->camp] = 0;
               // Nothing is banned or picked for him. A ship that is missing because of this is
               // handed out in EndTurns.
               NextTurn(room, duel);
             });
}
static void BeginBans(Room& room, const std::shared_ptr<Duel>& duel);
// An owner whom nobody plays starts once all are ready, and takes any of the maps.
static bool MayOwnerStart(Room& room, const Duel& duel) {
  return Base(duel).ES_Status == ESportsStatus_Idle && !IsPlayed(room, Base(duel).Master->RoleID) &&
         !IsMissingSomebody(duel);
}
static void LetOwnerStart(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr int kChooses = 3;   // seconds
  if (!MayOwnerStart(room, *duel)) return;
  // Asked again when the time is up, as somebody may have left or moved by then. Several of these
  // timers may be waiting; the first to succeed ends the idle state, and that stops the others.
  room.after(kThought, [room, duel]() mutable {
    if (!MayOwnerStart(room, *duel)) return;   // somebody has thought better of it
    // Choosing is shown for 3 seconds. The map has to be set before the bans begin, because
    // AnyShip reads the limits of ship types from it.
    SetStatus(room, duel, ESportStatus_ChooseMap, kChooses,
              [room, duel]() mutable { TakeMap(room, *duel, AnyMap(*duel)), BeginBans(room, duel); });
  });
}
static void BeginBans(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr int kGetReady = 5;   // seconds
  // Two states in a row: 5 seconds to get ready, then the bans. NextTurn must come after the
  // second SetStatus, since its timers remember part and would be out of date if it changed
  // afterwards.
  SetStatus(room, duel, ESportStatus_BPPre_Wait, kGetReady, [room, duel]() mutable {
    SetStatus(room, duel, ESportStatus_BP, 0);
    TellRoom(room, *duel, SCM_ESPORTS_BP_BAN_LIST, TSCM_ESPORTS_BP_BAN_LIST{});
    NextTurn(room, duel);
  });
}
static void ConfirmMap(Room& room, const TCSM_ESPORTS_BATTLE_MAP_OK& ask) {
  const auto duel = DuelOf(room);
  if (!duel || Base(*duel).ES_Status != ESportStatus_ChooseMap)
    return RefuseEsports(room, PROTO_ERROR::eError_ESports_StatusCannotOperate);
  if (!MapOf(*duel, ask.ESMapStdid)) return RefuseEsports(room, PROTO_ERROR::eError_ESports_MapidInvalid);
  // From here on the map is fixed for the match, and the message about the new state is the only
  // one that follows.
  Base(*duel).ES_MapStdid = ask.ESMapStdid;
  BeginBans(room, duel);
}

// Checks that the sender may act right now and returns the step, or tells him the first thing that
// is wrong. Not being in a room or not being in the state of bans also counts as a wrong turn.
static std::optional<Step> StepFor(Room& room, const std::shared_ptr<Duel>& duel, std::uint32_t turn, EBPType type) {
  const auto self = duel ? Find(*duel, room.role) : nullptr;
  const auto step = self && Base(*duel).ES_Status == ESportStatus_BP ? StepOf(*duel, duel->turn) : std::nullopt;
  // A missing step is tested first; it covers a missing room and a missing member, so the later
  // tests can use both.
  const std::uint32_t error = !step || duel->turn != turn         ? PROTO_ERROR::eError_ESports_BP_TurnNotMatch
                              : step->type != type                ? PROTO_ERROR::eError_ESports_BP_TypeNotMatch
                              : step->camp != self->CampID        ? PROTO_ERROR::eError_ESports_BP_CampIDNotMatch
                              : step->actor != int(self->CampPos) ? PROTO_ERROR::eError_ESports_BP_CampPosNotMatch
                                                                  : 0;
  if (!error) return step;
  RefuseEsports(room, error);
  return std::nullopt;
}
// Bans and picks of both sides count, so a ship appears at most once in a match and a banned one
// not at all.
static bool IsGone(Room& room, const Duel& duel, std::uint32_t ship) {   // true: he has been told
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue}) {
    if (Camp(duel, camp)->BanShipList.Contains(ship))
      return RefuseEsports(room, PROTO_ERROR::eError_ESports_BP_WarshipAlreadyBan), true;
    if (FindBy(Camp(duel, camp)->Members, &stESMember::ESWarshipStdid, ship))
      return RefuseEsports(room, PROTO_ERROR::eError_ESports_BP_WarshipAlreadyPick), true;
  }
  return false;
}
static void BanFor(Room& room, const TCSM_ESPORTS_BP_BAN& ask) {
  const auto duel = DuelOf(room);
  const auto step = StepFor(room, duel, ask.BP_Turn, EBPType_Ban);
  if (step && !IsGone(room, *duel, ask.Ban_WarshipStdid)) Ban(room, duel, *step, ask.Ban_WarshipStdid);
}
static void PickFor(Room& room, const TCSM_ESPORTS_BP_PICK& ask) {
  const auto duel = DuelOf(room);
  const auto step = StepFor(room, duel, ask.BP_Turn, EBPType_Pick);
  // The step exists only if the room does, which is why duel is used here without a test of its
  // own.
  if (!step || IsGone(room, *duel, ask.Pick_WarshipStdid)) return;
  // The place comes from the client, so it is looked up in the camp whose turn it is, and it must
  // hold somebody without a ship. This is how a captain in training picks for others.
  const auto member = At(*duel, step->camp, int(ask.To_CampPos));
  if (!member) return RefuseEsports(room, PROTO_ERROR::eError_ESports_BP_CampPosIsEmpty);
  if (member->ESWarshipStdid) return RefuseEsports(room, PROTO_ERROR::eError_ESports_BP_MemberAlreadyPickWarship);
  Pick(room, duel, *step, int(ask.To_CampPos), ask.Pick_WarshipStdid);
}

// What they take along

template <class Answer>
static void Equip(Room& room, std::uint32_t stESMember::*place, std::uint32_t thing, FromServer<Answer> command,
                  const Answer& news) {
  // Common to all equipment: the pointer to a member says which field is set, and the ready
  // message is passed on to the room. The sender can change only his own things.
  const auto duel = DuelOf(room);
  const auto self = duel ? Find(*duel, room.role) : nullptr;
  if (!self) return RefuseEsports(room, PROTO_ERROR::eError_ESports_ESMemberNotInESports);
  (*self).*place = thing;
  TellRoom(room, *duel, command, news);
}
static void EquipDevice(Room& room, const TCSM_ESPORTS_EQUIP_SDEVICE& ask) {
  Equip<TSCM_ESPORTS_EQUIP_SDEVICE>(
      room, &stESMember::ESpecialDeviceStdid, ask.ESDeviceStdid, SCM_ESPORTS_EQUIP_SDEVICE,
      {.Member_RoleID = room.role, .ESWarshipStdid = ask.ESWarshipStdid, .ESDeviceStdid = ask.ESDeviceStdid});
}
static void EquipSkill(Room& room, const TCSM_ESPORTS_EQUIP_SKILL& ask) {
  // The ship in the answer is repeated from the question; only the group of skills is stored.
  Equip<TSCM_ESPORTS_EQUIP_SKILL>(
      room, &stESMember::ESkillGroupStdid, ask.ESkillGroupStdid, SCM_ESPORTS_EQUIP_SKILL,
      {.Member_RoleID = room.role, .ESWarshipStdid = ask.ESWarshipStdid, .ESkillGroupStdid = ask.ESkillGroupStdid});
}
static void EquipCommander(Room& room, const TCSM_ESPORTS_EQUIP_COMMANDER& ask) {
  Equip<TSCM_ESPORTS_EQUIP_COMMANDER>(room, &stESMember::ESCommanderStdid, ask.ESCommanderStdid,
                                      SCM_ESPORTS_EQUIP_COMMANDER,
                                      {.Member_RoleID = room.role, .ESCommanderStdid = ask.ESCommanderStdid});
}
static void EquipPet(Room& room, const TCSM_ESPORTS_EQUIP_POKEMON& ask) {
  Equip<TSCM_ESPORTS_EQUIP_POKEMON>(room, &stESMember::ESPokemonStdid, ask.ESPokemonStdid, SCM_ESPORTS_EQUIP_POKEMON,
                                    {.Member_RoleID = room.role, .ESPokemonStdid = ask.ESPokemonStdid});
}

// Ship, skills and special device change hands together, because the latter two were chosen for
// the ship. Commander and pet stay with their captain.
static void Exchange(Room& room, const Duel& duel, const Ref<stESMember>& one, const Ref<stESMember>& other) {
  std::swap(one->ESWarshipStdid, other->ESWarshipStdid), std::swap(one->ESkillGroupStdid, other->ESkillGroupStdid);
  std::swap(one->ESpecialDeviceStdid, other->ESpecialDeviceStdid);
  TellRoom(room, duel, SCM_ESPORTS_SWAP_WARSHIP_ANSWER,
           TSCM_ESPORTS_SWAP_WARSHIP_ANSWER{.From_Member = one, .To_Member = other});
}
static void AskForSwap(Room& room, const TCSM_ESPORTS_SWAP_WARSHIP_ASK& ask) {
  const auto duel = DuelOf(room);
  const auto from = duel ? Find(*duel, room.role) : nullptr, to = duel ? Find(*duel, ask.To_Member_Roleid) : nullptr;
  // Both have to be on the same side, which also covers a sender without a room and a name that
  // isn't in it.
  if (!from || !to || from->CampID != to->CampID) return RefuseEsports(room, PROTO_ERROR::eError_ESports_CampNotSame);
  // A player is asked and answers through AnswerSwap. A stranger agrees by himself after a moment.
  if (IsPlayed(room, ask.To_Member_Roleid))
    return room.To(ask.To_Member_Roleid)
        .Send(SCM_ESPORTS_SWAP_WARSHIP_ASK, {.From_Member_Roleid = room.role,
                                             .From_Member_ESWarshipStdid = from->ESWarshipStdid,
                                             .To_Member_Roleid = ask.To_Member_Roleid,
                                             .To_Member_ESWarshipStdid = to->ESWarshipStdid});
  room.after(kThought, [room, duel, from, to]() mutable { Exchange(room, *duel, from, to); });   // he likes to
}
static void AnswerSwap(Room& room, const TCSM_ESPORTS_SWAP_WARSHIP_ANSWER& answer) {
  const auto duel = DuelOf(room);
  const auto from = duel ? Find(*duel, answer.From_Member_Roleid) : nullptr,
             to = duel ? Find(*duel, room.role) : nullptr;
  // Both are looked up again, since either may have left while the question was open. A refusal is
  // simply dropped.
  if (from && to && answer.Is_OK) Exchange(room, *duel, from, to);
}

// Into battle

static void Sail(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr std::uint32_t kContest = 24, kSeason = 28;   // EMATCH_TYPE
  const auto map = MapOf(*duel, Base(*duel).ES_MapStdid);
  // The battle wants a row of StdMapIcon, which is found by the picture that both tables share.
  // Without a match the map is sent as 0.
  const auto sea = FirstRow<StdMapIcon>([&](const StdMapIcon& row) { return map && row.Mapicon == map->Mapicon; });
  List<TeamMate> captains;
  for (const int camp : {ESportsCamp_Blue, ESportsCamp_Red})
    for (const auto& member : Camp(*duel, camp)->Members) {
      const auto ship = GetMetaData<StdESportsWarship>(int(member->ESWarshipStdid), false);
      // Whoever has no valid ship stays out of the battle but remains in the room.
      if (!ship) continue;
      captains.push_back({.role = member->Role->RoleID,
                          .name = member->Role->RoleName,
                          .ship = ship->WarshipStdid,
                          .rank = ship->WarshipRank,
                          .isPlayed = IsPlayed(room, member->Role->RoleID),
                          .side = camp == ESportsCamp_Red,
                          .isLent = true});
    }
  for (const int camp : {ESportsCamp_Referee, ESportsCamp_Watcher})
    for (const auto& member : Camp(*duel, camp)->Members)
      captains.push_back(
          {.role = member->Role->RoleID, .isPlayed = IsPlayed(room, member->Role->RoleID), .side = kLooksOn});
  SetStatus(room, duel, ESportStatus_VS, 0);
  const auto own = std::ranges::find(captains, room.role, &TeamMate::role);
  const bool isOfSeason = Base(*duel).ES_Mode == ESportsMode_Season && own != captains.end();
  // Read out now, because the function that runs after the battle can't look into the list of
  // captains any more. For an onlooker ship is 0, and then no result is noted.
  const int ship = isOfSeason ? own->ship : 0, side = isOfSeason ? own->side : 0;
  SailTogether(
      room, captains, {.kind = isOfSeason ? kSeason : kContest, .map = sea ? std::uint32_t(sea->Id) : 0},
      [room, duel, ship, side](int winner) mutable {
        if (ship) esports_season::NoteSeasonMatch(room, ship, winner == side);
        // After the result has been noted, since for a season's match this closes the room.
        Reset(room, duel);
      },
      false, isOfSeason ? esports_season::ShowSeason : Prize());
}

// The season's match

void SeatInSeasonMatch(Room& room) {
  const auto kind = FirstRow<StdESports>(&StdESports::ESMode, int(ESportsMode_Season));
  if (!kind || DuelOf(room)) return;
  stESMember self = MemberFrom(room.role, NameOf(room));
  self.CampID = ESportsCamp_Blue, self.CampPos = 1;
  const auto duel = NewDuel(DuelsOf(room).all.rbegin()->first + 1, std::uint32_t(kind->id), self, "");
  // Starts at 1, because the player has blue 1. With 3 places a side, i = 1 to 5 become red 1,
  // blue 2, red 2, blue 3, red 3.
  for (int i = 1; i < 2 * Places(*duel, ESportsCamp_Blue); ++i) {
    // Each seat draws from its own 300 seeds, so no two in this match share one.
    stESMember he = Newcomer(std::uint32_t(i * 300) + std::uint32_t(gChance() % 300));
    he.CampID = i % 2 ? ESportsCamp_Red : ESportsCamp_Blue, he.CampPos = std::uint32_t(i / 2 + 1);
    Camp(*duel, he.CampID)->Members.push_back(he);
  }
  // Set directly and not through TellIdentities: nobody has been shown the room yet, and
  // ShowInside sends it complete.
  for (const auto& camp : duel->room->ESCamps)
    for (const auto& member : camp->Members) member->identity = IdentityOf(*duel, *member);
  Base(*duel).ES_MapStdid = AnyMap(*duel);
  // Listed before the bans begin, as the player's answers find the room only through this map.
  DuelsOf(room).all[Base(*duel).ESportsID] = duel;
  ShowInside(room, *duel);
  BeginBans(room, duel);
}

// The hall

static void Listen(Room& room) {
  auto& listeners = DuelsOf(room).listeners;
  // Entered only once, or he would get each piece of news several times.
  if (!listeners.Contains(room.role)) listeners.push_back(room.role);
}
static void StopListening(Room& room) { std::erase(DuelsOf(room).listeners, room.role); }
static void ListRooms(Room& room, const TCSM_ESPORTS_BASE_LIST& ask) {
  TSCM_ESPORTS_BASE_LIST page{.ESPorts_Size = std::uint32_t(DuelsOf(room).all.size()),
                              .Ctl_ESportsID_Start = ask.ESportsID_Start,
                              .Ctl_Count = ask.Count};
  // Begins at the first room whose number isn't below the one asked for, so gaps left by closed
  // rooms do no harm. Fewer than Count come back at the end of the list, none beyond it.
  for (auto duel = DuelsOf(room).all.lower_bound(ask.ESportsID_Start);
       duel != DuelsOf(room).all.end() && page.ESPorts_Base_list.size() < ask.Count; ++duel)
    page.ESPorts_Base_list.push_back(duel->second->room->ES_Base);
  room.Send(SCM_ESPORTS_BASE_LIST, page);
}
static void FindRoom(Room& room, const TCSM_ESPORTS_SELECT& ask) {
  const auto duel = DuelNumbered(room, ask.ESportsID);
  if (!duel) return RefuseEsports(room, PROTO_ERROR::eError_ESports_NoExist);
  room.Send(SCM_ESPORTS_INFO_BASE, {.ESPorts_Base_info = duel->room->ES_Base});
}
static void TellIfOpen(Room& room) {
  // E-sports as a whole are always reported as open; the kinds go by their IsOpen column.
  TSCM_ESPORTS_SWITCH answer{.IsOpen_Global = true};
  for (const auto& kind : EveryRow<StdESports>())
    answer.StdESports_info.push_back(stStdESports{.ES_Stdid = std::uint32_t(kind->id), .Is_Open = kind->IsOpen == 1});
  room.Send(SCM_ESPORTS_SWITCH, answer);
}
static void TellOwnDuel(Room& room) {   // after a new login
  const auto duel = DuelOf(room);
  if (!duel) return;
  // The room outlives the connection, so he gets it again in full, together with the chat.
  ShowInside(room, *duel);
  // The turn isn't part of the room's data, so it is sent separately. It is the message stored by
  // NextTurn, with the original times.
  if (Base(*duel).ES_Status == ESportStatus_BP) room.Send(SCM_ESPORTS_BP_TURN, duel->said);
}

// Ties each message of the client to its handler. The handlers look up the room by the sender
// themselves, so no number of a room is needed once he is inside.
const Answers kEsports{{CSM_ESPORTS_SWITCH, TellIfOpen},
                       {CSM_ESPORTS_LIST_LISTEN_ON, Listen},
                       {CSM_ESPORTS_LIST_LISTEN_OFF, StopListening},
                       {CSM_ESPORTS_BASE_LIST, ListRooms},
                       {CSM_ESPORTS_SELECT, FindRoom},
                       {CSM_ESPORTS_CREATE, Create},
                       {CSM_ESPORTS_ENTER, EnterByNumber},
                       {CSM_ESPORTS_ENTER_QUICK, EnterAny},
                       {CSM_ESPORTS_QUIT, QuitDuel},
                       {CSM_ESPORTS_DELETE, Delete},
                       {CSM_ESPORTS_KICK, KickOut},
                       {CSM_ESPORTS_MASTER_SWAP, SwapMaster},
                       {CSM_ESPORTS_CAMP_POS_GOTO, TakeSeat},
                       {CSM_ESPORTS_READY, SetReady},
                       {CSM_ESPORTS_BATTLE_START, StartDuel},
                       {CSM_ESPORTS_BATTLE_STOP_FORCE, Stop},
                       {CSM_ESPORTS_CHANGE_MAP, ChangeMap},
                       {CSM_ESPORTS_RANDOM_MAP, DrawMap},
                       {CSM_ESPORTS_BATTLE_MAP_OK, ConfirmMap},
                       {CSM_ESPORTS_BP_BAN, BanFor},
                       {CSM_ESPORTS_BP_PICK, PickFor},
                       {CSM_ESPORTS_EQUIP_SDEVICE, EquipDevice},
                       {CSM_ESPORTS_EQUIP_SKILL, EquipSkill},
                       {CSM_ESPORTS_EQUIP_COMMANDER, EquipCommander},
                       {CSM_ESPORTS_EQUIP_POKEMON, EquipPet},
                       {CSM_ESPORTS_SWAP_WARSHIP_ASK, AskForSwap},
                       {CSM_ESPORTS_SWAP_WARSHIP_ANSWER, AnswerSwap}};
const Event kDuelAtLogin{EachLogin, TellOwnDuel};
}
