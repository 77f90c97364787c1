/*
 * Answers requests to look on at a sea battle by picking a battle and sending the client a code
 * and an address to enter it with. Watch goes by a player's role and WatchBattle by a cup fight,
 * and both fall back to LookOn when the request names neither a known sailor nor a cup fight by
 * item. Each path ends in LookOnAt, which adds a seat to the room's Seats under a new code.
 * FightStatusOf decides whether a played role can be watched at all.
 */
#include "tools/standin/servers/topics/matches/watching.h"

#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "tools/standin/servers/topics/guild/fleet_cup.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/purse.h"
using PROTO_ROOM_WATCH::CM_ASK_WATCH;
using PROTO_ROOM_WATCH::SM_ENTER_WATCH;
using PROTO_ROOM_WATCH::TBattleInfo;
using PROTO_ROOM_WATCH::TCM_ASK_WATCH;

namespace standin {
struct Watched {
  // Weak, so that an entry here doesn't keep a finished or abandoned battle alive.
  std::map<std::string, std::weak_ptr<SeaBattle>> shows;   // by name
  int onlookers = 0;
};

// The order matters: a seat outweighs the queue, so somebody who is seated is never reported as
// matching. While the battle isn't running or his own ship hasn't loaded he counts as preparing,
// and Watch then refuses onlookers.
PROTO_FRIEND::E_FIGHT_STATUS FightStatusOf(Room& room) {
  using namespace PROTO_FRIEND;
  if (!room.isThere()) return E_FIGHT_STATUS_NULL;
  const Seat* seat = SeatAtSea(room);
  if (!seat) return IsQueued(room) ? E_FIGHT_STATUS_Match : E_FIGHT_STATUS_NULL;
  const bool isFighting = seat->battle->IsRunning() && FindIn(*seat, room)->hasLoaded;
  return isFighting ? E_FIGHT_STATUS_Fighting : E_FIGHT_STATUS_Prepare;
}

void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type,
              std::uint32_t ship) {
  // The counter goes up with each call, so looking on twice at one battle gives two codes, and the
  // second seat doesn't overwrite the first.
  const std::string code = Format("onlooker-{0}-{1}", ++room.State<Watched>().onlookers, NewSecret());
  room.State<Seats>().byCode[code] = {.battle = battle, .role = room.role};
  // The battle is captured by reference, since a shared pointer kept in its own onEnd list would
  // make it own itself and never be freed.
  battle->onEnd.push_back([room, &battle = *battle](int winner) mutable { TellOnlooker(room, battle, winner); });
  room.Send(SM_ENTER_WATCH, {.own_check_code = code,
                             .battle_info = TBattleInfo{.role_id = battle->RoleOf(ship),
                                                        .role_name = battle->State().ships[ship - 1].name,
                                                        .battle_id = "standin",
                                                        .ip = "127.0.0.1",
                                                        .port = std::uint32_t(room.port("battle")),
                                                        .socket_type = std::uint32_t(room.protocols("battle"))},
                             .watch_type = type});
}
// Whoever wants to look on sees the battle that is under way, or one that the computer fights for him.
static void LookOn(Room& room, PROTO_ROOM_WATCH::EWatchType type) {
  const auto& seats = room.State<Seats>().byCode;
  // Any seat's battle will do, an onlooker's included, so asking again while a seat remains leads
  // back to a battle already known.
  LookOnAt(seats.empty() ? BeginWith(room, {}, UsualKind()) : seats.begin()->second.battle, room, type);
}
std::shared_ptr<SeaBattle> ShowOf(Room& room, const std::string& name,
                                  const std::function<std::shared_ptr<SeaBattle>()>& begin) {
  auto& known = room.State<Watched>().shows[name];
  auto battle = known.lock();
  // The new battle goes into the shared pointer first; assigned straight to the weak one, it would
  // be gone before the return. From there on the caller must hold it, as LookOnAt does through the
  // seat.
  if (!battle || battle->IsOver()) known = battle = begin();
  return battle;
}
// A friend whom nobody plays fights as long as somebody looks on.
static std::shared_ptr<SeaBattle> BattleOfSailor(Room& room, const std::string& role) {
  // The role serves as the show's name, so asking for the same friend again joins his current
  // battle until it ends or nobody holds it.
  return ShowOf(room, role, [&] {
    const auto he = FindProfile(room, role);
    const TeamMate sailor{.role = role, .name = he->Name, .ship = int(he->AdeptWarshipID), .isPlayed = false};
    return BeginWith(room, CrewOf(room, {sailor}, emMatchMode_Normal), UsualKind());
  });
}
static void Watch(Room& room, const TCM_ASK_WATCH& ask) {
  using namespace PROTO_FRIEND;
  const auto refuse = [&](std::uint32_t error) { room.Send(PROTO_ROOM_WATCH::SM_ERROR, {.error_code = error}); };
  const std::string role = ask.watch_roleid;
  if (IsPlayed(room, role)) {
    Room he = room.To(role);
    // Fighting implies a seat, which is why the one fetched next is used without a null check.
    if (FightStatusOf(he) != E_FIGHT_STATUS_Fighting) return refuse(PROTO_ERROR::eError_Watch_Tar_Not_In_Battle);
    const Seat* seat = SeatAtSea(he);
    return LookOnAt(seat->battle, room, ask.tar_type, seat->ship);
  }
  const auto& all = room.Kept(SM_FRIEND_LIST);
  const auto sailor = FindBy(all.friends, &TFriendData::role_id, ask.watch_roleid);
  if (!sailor) return LookOn(room, ask.tar_type);
  // Flags carry the relation's id, not the role's, hence the detour through the friend's entry. A
  // friend without a flag is refused like one who isn't fighting.
  const auto flag = FindBy(all.flags, &TFriendFlag::relation_id, sailor->relation_id);
  if (!flag || flag->fight_flag != E_FIGHT_STATUS_Fighting) return refuse(PROTO_ERROR::eError_Watch_Tar_Not_In_Battle);
  const auto battle = BattleOfSailor(room, role);
  LookOnAt(battle, room, ask.tar_type, battle->IndexOf(0));
}
// A fight of the cup has its price, and its name. Others are whatever is under way.
const NumberName kTicketFor{"cup to whose fight {0} he has a ticket"};   // when it began: his line may be lost
static void WatchBattle(Room& room, const PROTO_ROOM_WATCH::TCM_ASK_WATCH_BATTLE& ask) {
  constexpr std::uint32_t kTicket = 1600003;
  if (ask.tar_type != PROTO_ROOM_WATCH::EWatchType_Item) return LookOn(room, ask.tar_type);
  const auto fight = FightOfCup(room, ask.battleid);
  if (!fight) return room.Send(PROTO_ROOM_WATCH::SM_ERROR, {.error_code = PROTO_ERROR::eError_Watch_Tar_Not_In_Battle});
  std::int64_t& cup = room.Number(kTicketFor, ToText(ask.battleid));
  // The ticket is paid once per cup: if it began at 1000 and 1000 is stored, nothing is taken;
  // when the next begins at 2000, the numbers differ and one ticket goes. The start is stored only
  // after payment succeeds, and a fight that isn't found is refused before any charge.
  if (cup != BeginOfCup(room) && !TakeAll(room, {{kTicket, 1}})) return;
  cup = BeginOfCup(room);
  LookOnAt(fight, room, ask.tar_type);
}
const Answers kWatching{{CM_ASK_WATCH, Watch}, {PROTO_ROOM_WATCH::CM_ASK_WATCH_BATTLE, WatchBattle}};
}
