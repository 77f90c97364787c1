// The battle's server: captains and onlookers take their seats. What they say then is heard by the battle's parts.
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "messages/PROTO_MATCH.h"
#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/laboratory/laboratory.h"
#include "tools/standin/servers/world/holders.h"

namespace standin::at_sea {
using namespace PROTO_ARENA_LOGIC;

// A code alone isn't enough: its seat must belong to this room's role. On null the client has
// already been sent SM_GOROOM, so callers just stop. The pointer leads into the shared list, so
// changes through it last.
static Seat* FindSeat(Room& room, const Text& code) {   // null: that battle is over, or the seat is another's
  auto& seats = room.State<Seats>().byCode;
  const auto seat = seats.find(code);
  if (seat != seats.end() && seat->second.role == room.role) return &seat->second;
  room.Send(SM_GOROOM);
  return nullptr;
}
// Tells whose a code is, so unlike FindSeat it compares no roles and sends nothing. An unknown
// code gives an empty name.
static std::string HolderOf(Room& anyone, const Text& code) {
  const auto& seats = anyone.State<Seats>().byCode;
  const auto seat = seats.find(code);
  return seat == seats.end() ? "" : seat->second.role;
}
const Holders kSeatHolders{
    {PROTO_ARENA_MAIN::CM_LOGIN,
     [](Room& anyone, const PROTO_ARENA_MAIN::TCM_LOGIN& ask) { return HolderOf(anyone, ask.token); }},
    {PROTO_ARENA_WATCH::CM_WATCH_BATTLE,
     [](Room& anyone, const PROTO_ARENA_WATCH::TCM_WATCH_BATTLE& ask) { return HolderOf(anyone, ask.check_code); }}};

// The room gets a copy of the seat, and the shared one stays where it is for another login with
// the same code.
static void SitDown(Room& room, const PROTO_ARENA_MAIN::TCM_LOGIN& ask) {
  Seat* seat = FindSeat(room, ask.token);
  if (!seat) return;
  *room.own = *seat;
  SeaBattle& battle = *seat->battle;
  // The flag is cleared in the shared seat, so one login loads again and the next doesn't. It
  // comes before OnLogin.
  if (std::exchange(seat->isAnew, false)) battle.LoadAgain(seat->ship);
  battle.OnLogin(seat->ship, ask.roleid.Get(), room.isThere, room.send);
  // Ships are numbered from 1 and the list from 0: ship 3 is ships[2].
  OfferTrainingMaps(room, battle.wishes.kind, std::uint32_t(battle.State().ships[seat->ship - 1].whole.type));
}

// An onlooker's seat is made new rather than copied: its number is what OnLookOn gives back.
static void LookOn(Room& room, const PROTO_ARENA_WATCH::TCM_WATCH_BATTLE& ask) {
  if (const Seat* seat = FindSeat(room, ask.check_code))
    *room.own = Seat{seat->battle, seat->battle->OnLookOn(ask.role_id.Get(), room.isThere, room.send)};
}

// Reports of progress are passed over until one says completed.
static void Load(Room& room, const PROTO_ARENA_LOADING::TCM_LOADING_PROCESS& news) {
  if (const Seat* seat = SeatOf(room); seat && news.completed) seat->battle->OnLoaded(seat->ship);
}

// Answers in any case, with the client's own time first, so that it can tell which ping this was.
// An empty list counts as 0, and without a seat the battle's time is 0 too.
static void Ping(Room& room, const PROTO_ACTION::TCM_PING& ask) {
  const Seat* seat = SeatOf(room);
  const float asked = ask.time.empty() ? 0 : ask.time[0];
  const double now = seat ? seat->battle->OnTime(seat->ship, asked) : 0;
  room.Send(PROTO_ACTION::SM_PONG, {.time = {asked, float(now)}});
}

// Serves both CM_QUIT and CM_OVER. With a seat it is left to the battle; without one the client
// gets SM_GOROOM.
static void Quit(Room& room) {
  const Seat* seat = SeatOf(room);
  seat ? seat->battle->OnQuit(seat->ship) : room.Send(SM_GOROOM);
}

static void Listen(Room&) {}   // clients say so: there is nothing to answer

const Answers kAtSea{{PROTO_ARENA_MAIN::CM_LOGIN, SitDown},
                     {PROTO_ARENA_WATCH::CM_WATCH_BATTLE, LookOn},
                     {PROTO_ARENA_LOADING::CM_LOADING_PROCESS, Load},
                     {PROTO_ACTION::CM_PING, Ping},
                     {CM_QUIT, Quit},
                     {CM_OVER, Quit},
                     {CM_VOICE_SWITCH, Listen},
                     {CM_WARPLANE_RETURN, Listen},
                     {CM_AIRDEFENSE_OPEN_SCOPE, Listen},
                     {CM_AIRDEFENSE_CLOSE_SCOPE, Listen},
                     {CM_MISSILE_MOVE, Listen},
                     {CM_MISSILE_DASH, Listen},
                     {CM_MISSILE_HITWATER, Listen},
                     {CM_AI_DASH, Listen},
                     {PROTO_ACTION::CM_PONG, Listen},
                     {PROTO_ACTION::CM_GATEWAY_CHOOSE, Listen},
                     {PROTO_MATCH::CM_PING_ARENA_RESULT, Listen},
                     {PROTO_MATCH::CM_CONNECT_ARENA_RESULT, Listen}};
}
