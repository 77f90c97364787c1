// Brings captains together, and hands what their clients say to their battle.
#include "tools/standin/servers/battle/match.h"

#include <functional>

#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_TEST_DRIVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/reports.h"
#include "tools/standin/servers/host/standin.h"
#include "tools/standin/servers/topics/laboratory/laboratory.h"
#include "tools/standin/servers/topics/matches/match_offers.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_MATCH;
using PROTO_ROOM_WATCH::CM_ASK_WATCH;
using PROTO_ROOM_WATCH::SM_ENTER_WATCH;
using PROTO_ROOM_WATCH::TBattleInfo;
using PROTO_ROOM_WATCH::TCM_ASK_WATCH;

namespace standin {
// kQueueWait is how long a queue holds out for more captains before it makes do with those it has.
// kTick is the pause between two steps of a battle.
constexpr float kQueueWait = 15, kTick = 0.05f;                  // seconds
constexpr std::uint32_t kRecruit = 3;                            // the highest rank at which nobody has to have won yet
// kMostCaptains limits how many a queue waits for, not how many it takes. The seas drawn by chance
// are the map rows 101 to 112.
constexpr int kMostCaptains = 12, kFirstSea = 101, kSeas = 12;   // StdMapIcon

// The state that the lobby's answers and the battle's server share through room.State. The lobby
// puts a seat under a check code and sends that code to the client; the client brings it back at
// login, and the seat tells which battle and which ship are meant.
struct Matches {
  struct Seat {
    std::shared_ptr<SeaBattle> battle;
    std::uint32_t ship = 0;
    // Set by kBackToSea and cleared at the first login with that code, so that the battle is told
    // just once to load again.
    bool isAnew = false;   // for a client that was started again
  };
  struct Applicant {
    // A handle to the client as it was when he queued. kWaitsOn replaces it when he logs in again,
    // since BeginIfAllAreHere drops applicants whose client is gone.
    Room room;
    SeaCaptain captain;
    std::uint32_t mode = 0, map = 0;   // MATCH_MODE; of a course
    std::string team;                  // empty: he sails alone
    bool isPlayed = true;              // else the computer sails for him
    // QueueTeam gives it to the first mate alone, so that it runs once for the whole team.
    std::function<void()> onSail;      // may be none
  };
  List<Applicant> waiting;
  // Tick removes all seats of a battle when it is over, those of onlookers too. A login with an
  // old code then finds nothing and is sent back with SM_GOROOM.
  std::map<std::string, Seat> seats;          // by check code
  // The -1 differs from all draws of 0 to 11, so the first battle takes whatever sea comes up.
  int battles = 0, onlookers = 0, sea = -1;   // sea: the last one's
};

// Steps a battle and sets a timer for the next step, until it is over. The timer holds a shared
// pointer, so a running battle lives on even if nobody has a seat in it.
static void Tick(Room room, std::shared_ptr<SeaBattle> battle, double start) {
  // While the battle is held, its start moves along with the clock, so that its own time stands
  // still. With the clock at 100, the start at 90 and the battle at 9.5, passed is 0.5, the start
  // becomes 90.5 and Pass gets 9.5 again. Without this the battle would leap ahead once it is
  // released.
  if (const double passed = room.now() - start - battle->State().now; battle->IsHeld())
    start += passed, battle->Wait(passed);
  // Pass gets the whole time since the start and not the length of a tick, so a timer that comes
  // late doesn't slow the battle down.
  battle->Pass(room.now() - start);
  if (battle->IsOver())
    std::erase_if(room.State<Matches>().seats, [&](auto& seat) { return seat.second.battle == battle; });
  else
    room.after(kTick, [room, battle, start] { Tick(room, battle, start); });
}

// Another one than the last, unless that map is asked for.
static std::string NextSea(Matches& matches, std::mt19937& random, std::uint32_t map = 0) {
  // The number goes up here, before the callers put it into check codes, so codes of different
  // battles differ. Dice has to be called earlier, as it seeds with the number before this step.
  ++matches.battles;
  // Draws until the sea differs from the last one. This happens even if a fixed sea or an asked
  // map wins below, so the battle after it still gets a change against this draw.
  for (const int before = matches.sea; matches.sea == before;) matches.sea = int(random() % kSeas);
  OpenRules();
  // A sea in gSea goes first, then the one in gWishes, then the map asked for, and chance comes
  // last. A map of 0 means that none was asked for.
  return !gSea.empty()          ? gSea
         : !gWishes.sea.empty() ? gWishes.sea
                                : GetMetaData<StdMapIcon>(map ? int(map) : kFirstSea + matches.sea)->Mapicon;
}
// With gSeed set, the same row of battles gets the same dice each run, while the count keeps
// neighbours apart: a seed of 7 gives 9 after two battles. A seed of 0 leaves it to the system's
// random device.
static std::mt19937 Dice(const Matches& matches) {
  return std::mt19937(gSeed ? gSeed + std::uint32_t(matches.battles) : std::random_device{}());
}
// The battle has had its first tick when this returns, and its timer keeps it going. Callers add
// wishes, reports and seats afterwards, within the same call, before that timer can come round
// again.
static std::shared_ptr<SeaBattle> BeginWith(Room& room, const List<SeaCaptain>& captains, std::uint32_t map = 0) {
  Matches& matches = room.State<Matches>();
  std::mt19937 random = Dice(matches);
  const std::string sea = NextSea(matches, random, map);
  const int side = int(random() % 2);
  const auto battle = std::make_shared<SeaBattle>(sea, captains, side, random());
  Tick(room, battle, room.now());
  return battle;
}

// Sends the client to the battle's server with the code that it must show there. The seat for the
// code has to exist by then, as kLogin looks it up. The address is the loopback one, so client and
// server share a machine.
static void SendStart(Room& room, const std::string& code) {
  const auto port = std::uint32_t(room.port("battle")), protocols = std::uint32_t(room.protocols("battle"));
  room.Send(
      SM_ROOM_MATCH_START,
      {.check_code = code,
       .address_list = {TArenaAddress{.address = "127.0.0.1", .port = port, .type = "1", .socket_type = protocols}}});
}

// Only mode 2 has a kind of its own, 3; any other mode gets the kind from gWishes.
static std::uint32_t KindOf(std::uint32_t mode) {   // EMATCH_TYPE
  constexpr std::uint32_t kAthletics = 2, kLadder = 3;
  return mode == kAthletics ? kLadder : gWishes.kind;
}

// Fleets as even as can be, with each team on one side. Who finds no room waits for the next battle.
static List<Matches::Applicant> TakeFleets(Matches& matches, std::uint32_t mode) {
  using Applicant = Matches::Applicant;
  int fleets[2] = {};
  std::map<std::string, std::optional<int>> sides;   // of teams; none: there is no room for all of them
  // Takes the smaller fleet, or side 0 if they are even, and books all the mates there at once.
  // With fleets of 3 and 2, a pair goes to side 1 and makes it 4. If the smaller fleet has no room
  // for them, the larger has none either, so one check is enough.
  const auto sideFor = [&](int mates) -> std::optional<int> {
    const int side = fleets[1] < fleets[0];
    if (fleets[side] + mates > kFleet) return std::nullopt;
    return fleets[side] += mates, side;
  };
  // The queue is emptied first and those who are not taken are put back in their old order, so
  // whoever waited longer stays ahead.
  const List<Applicant> all = std::exchange(matches.waiting, {});
  List<Applicant> taken;
  for (Applicant applicant : all) {
    const std::string& team = applicant.team;
    if (applicant.mode != mode) {
      matches.waiting.push_back(applicant);
      continue;
    }
    // The first mate of a team books places for all of it, those whom the computer sails included,
    // and the others look up his answer. A refusal is kept in sides as well, so a team that
    // doesn't fit stays behind as a whole and is not split.
    if (team.empty())
      applicant.captain.side = sideFor(1);
    else if (!sides.contains(team))
      applicant.captain.side = sides[team] = sideFor(int(std::ranges::count(all, team, &Applicant::team)));
    else
      applicant.captain.side = sides[team];
    (applicant.captain.side ? taken : matches.waiting).push_back(applicant);
  }
  return taken;
}

static SeaCaptain CaptainFor(Room& room, int ship);
// A mate with a client gets the ship, skills and looks from his own records; on a lent ship the
// rank comes from the team and the skins are dropped. For a mate without one hasLoaded is set at
// once, because no client will ever report it.
static SeaCaptain CaptainOf(Room& his, const TeamMate& mate) {
  if (mate.isPlayed) {
    SeaCaptain captain = CaptainFor(his, mate.ship);
    if (mate.isLent) captain.rank = mate.rank, captain.skins.clear();
    return captain;
  }
  SeaCaptain captain{.name = mate.name, .ship = mate.ship, .rank = mate.rank};
  captain.hasLoaded = true, captain.isThere = [] { return false; };
  return captain;
}

// The captains' reports and seats, once their battle is there.
static void SeatIn(const std::shared_ptr<SeaBattle>& battle, std::size_t place, Room room, const std::string& code,
                   const Prize& prize = {}) {
  // The battle is caught as a plain reference because this function is stored in the battle
  // itself. A shared pointer here would make it own itself, and it would never be freed. The place
  // is the index in the list of captains that the battle was made with.
  battle->onEnd.push_back([room, place, prize, &battle = *battle](int winner) {
    Room home = room.isThere() ? room : room.To(room.role);   // his client may have been started again
    Guard("a captain's report", [&] { Settle(home, battle, battle.Captains()[place], winner, prize); });
  });
  // The seat has to be stored before the start is sent, since the client comes to the battle's
  // server with this code. Ships are numbered from 1, as kLogin shows, so IndexOf turns the place
  // into such a number.
  room.State<Matches>().seats[code] = {battle, battle->IndexOf(place)};
  SendStart(room, code);
}

// A mode without a row costs nothing. kEnterMatch checks this amount when a captain queues, and
// Begin burns it only when he sails, so a search that is cancelled costs no fuel.
static std::uint32_t FuelFor(std::uint32_t mode) {   // only the lobby's modes burn any
  const auto row = GetMetaData<StdRoomMatchMode>(int(mode), false);
  return row ? std::uint32_t(row->stamina) : 0;
}
// Captains are listed in the order of taken, so that one index serves both for an applicant and
// for his place in the battle. The first applicant lends his room for the clock and his map for
// the sea.
static void Begin(Matches& matches, std::uint32_t mode) {
  auto taken = TakeFleets(matches, mode);
  List<SeaCaptain> captains;
  for (const auto& applicant : taken) captains.push_back(applicant.captain);
  Room first = taken[0].room;
  const auto battle = BeginWith(first, captains, taken[0].map);
  battle->wishes.kind = KindOf(mode);
  // Only the guide for new players hands its mode and map on to the battle; for other modes those
  // wishes stay as they were made.
  if (mode == WARSHIP::emBattleType_NewPlayerGuide) battle->wishes.mode = mode, battle->wishes.map = taken[0].map;
  for (std::size_t i = 0; i < taken.size(); ++i) {
    Room& his = taken[i].room;
    if (taken[i].isPlayed) Burn(his, FuelFor(mode));
    // Counts for whoever sailed in a team, whichever side wins. The room is looked up again by
    // role at the end, since his client may be another one by then.
    if (taken[i].isPlayed && !taken[i].team.empty())
      battle->onEnd.push_back([his](int) {
        Room home = his.To(his.role);
        Did(home, Goal::TEAM_BATTLES);
      });
    // Not tied to isPlayed: the mate who carries the function may be one whom the computer sails.
    if (taken[i].onSail) taken[i].onSail();
    // The fourth battle gives codes such as standin-4-0. Captains of the computer get no seat, but
    // they still use up an index.
    if (taken[i].isPlayed) SeatIn(battle, i, taken[i].room, Format("standin-{0}-{1}", matches.battles, i));
  }
}

// A battle waits for everyone in the lobby who looks for no other kind, but not for long.
static void BeginIfAllAreHere(Room& room, std::uint32_t mode, bool isLate) {
  Matches& matches = room.State<Matches>();
  // Those whose client is gone go first, so that nobody waits for them or sails with them. Mates
  // of the computer have no client and stay.
  std::erase_if(matches.waiting, [](auto& applicant) { return applicant.isPlayed && !applicant.room.isThere(); });
  const auto count = [&](bool isSameMode) {
    return int(std::ranges::count_if(matches.waiting, [=](auto& applicant) {
      return applicant.isPlayed && (applicant.mode == mode) == isSameMode;
    }));
  };
  // With five clients in the lobby, one seat taken and one captain waiting for another mode,
  // wanted is 5 - 2 = 3, and the third applicant starts the battle at once. Mates of the computer
  // are not counted.
  const int here = count(true), elsewhere = int(matches.seats.size()) + count(false);
  const int wanted = std::min(room.clients("lobby") - elsewhere, kMostCaptains);
  // wanted can fall to zero or below when many seats are taken, so at least one applicant is asked
  // for apart from it. Being late lifts the wait for the others, but not the minimum in
  // gLeastCaptains.
  if (here > 0 && here >= gLeastCaptains && (isLate || here >= wanted)) Begin(matches, mode);
}
static void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type);
void SailTogether(Room& room, const List<TeamMate>& all, std::uint32_t map, std::uint32_t kind,
                  std::function<void(int winner)> onEnd, bool isFilled) {
  Matches& matches = room.State<Matches>();
  std::mt19937 random = Dice(matches);
  // Onlookers are taken out before captains are listed. From here on an index into mates is also
  // the place in the battle, and an index into all would seat people on the wrong ships.
  const auto mates = Where(all, [](const TeamMate& mate) { return mate.side != kLooksOn; });
  List<SeaCaptain> captains;
  for (const TeamMate& mate : mates) {
    Room his = room.To(mate.role);
    SeaCaptain& captain = captains.emplace_back(CaptainOf(his, mate));
    // Sides are set by the room and not by TakeFleets, so nothing is evened out here.
    captain.side = mate.side, captain.fleet = mate.fleet, captain.stake = mate.stake;
  }
  const auto battle = std::make_shared<SeaBattle>(NextSea(matches, random, map), captains, 0, random(), isFilled);
  battle->wishes.kind = kind;
  Tick(room, battle, room.now());
  for (std::size_t i = 0; i < mates.size(); ++i)
    if (mates[i].isPlayed) SeatIn(battle, i, room.To(mates[i].role), Format("room-{0}-{1}", matches.battles, i));
  for (const TeamMate& mate : all)
    if (mate.side == kLooksOn && mate.isPlayed)
      LookOnAt(battle, room.To(mate.role), PROTO_ROOM_WATCH::EWatchType_GlobalRoom);
  // The battle names the winner from 1 and the caller counts sides from 0: 1 becomes side 0, 2
  // becomes side 1 and 0 becomes -1. It is added behind the captains' reports.
  battle->onEnd.push_back([onEnd](int winner) { onEnd(winner - 1); });
}

// With a wait in gWishes there is no early start, and the queue runs for that time. Otherwise a
// battle may begin at once, and again after 15 seconds with whoever is there. The timer isn't
// cancelled when somebody leaves; if nobody waits for the mode by then, it does nothing.
static void Queue(Room& room, std::uint32_t mode) {
  if (!gWishes.wait) BeginIfAllAreHere(room, mode, false);
  room.after(gWishes.wait ? float(gWishes.wait) : kQueueWait,
             [room, mode]() mutable { BeginIfAllAreHere(room, mode, true); });
}

// Whoever leaves takes his team along.
static List<Matches::Applicant> Forget(Room& room) {
  List<Matches::Applicant>& waiting = room.State<Matches>().waiting;
  const auto his = std::ranges::find_if(waiting, [&](auto& applicant) { return applicant.room.role == room.role; });
  if (his == waiting.end()) return {};
  // A copy, because erase_if moves the applicants about, and a reference into the list would
  // change while isGone still compares with it.
  const std::string team = his->team;
  const auto isGone = [&](const Matches::Applicant& applicant) {
    // Captains who sail alone all have an empty team. Without the check for that, one of them
    // leaving would take all the others along.
    return applicant.room.role == room.role || (!team.empty() && applicant.team == team);
  };
  const auto gone = Where(waiting, isGone);
  std::erase_if(waiting, isGone);
  return gone;
}
// Tells each client that was removed, mates included, and returns false if he wasn't in the queue
// at all.
bool LeaveQueue(Room& room) {
  const auto gone = Forget(room);
  for (const auto& applicant : gone)
    if (Room other = applicant.room; applicant.isPlayed) other.Send(SM_ROOM_MATCH_LEAVE);
  return !gone.empty();
}

static bool IsQueued(Room& room) {
  return std::ranges::any_of(room.State<Matches>().waiting, [&](auto& one) { return one.room.role == room.role; });
}

// What he has learnt, of the team that he chose for this type of ship
static List<Ref<PROTO_SKILL::TSkillData>> SkillsFor(Room& room, int ship) {
  // The false lets a missing row come back as null, here and below, so an unknown ship has no
  // skills and an unknown skill is passed over.
  const auto row = GetMetaData<StdWarship>(ship, false);
  if (!row) return {};
  // The chosen team is counted from 0 and the table's skill_team from 1, hence the + 1 below. Who
  // has chosen nothing for this type gets team 1.
  int chosen = 0;
  for (const auto& team : room.Kept(PROTO_SKILL::SM_SEL_SKILLTEAM_LIST).skill_teams)
    if (int(team->warship_type) == row->type) chosen = int(team->skill_team_index);
  return Where(room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills, [&](const Ref<PROTO_SKILL::TSkillData>& skill) {
    const auto about = GetMetaData<StdSkill>(int(skill->skill_std_id), false);
    return about && about->apply_warshiptype == row->type && about->skill_team == chosen + 1;
  });
}

static List<std::uint32_t> LooksOf(Room& room, const List<std::uint32_t>& worn) {
  List<std::uint32_t> looks;
  for (const std::uint32_t skin : worn) {
    const auto owned = FindBy(room.Kept(PROTO_SKIN::SM_SKIN_LIST).skins, &PROTO_SKIN::TSkinData::skin_std_id, skin);
    // A skin that he owns may name another one to be shown in its stead; 0 means none. A skin that
    // isn't among his own is passed on as it is, so the result is as long as the list of worn
    // ones.
    looks.push_back(owned && owned->show_std_id ? owned->show_std_id : skin);
  }
  return looks;
}

static SeaCaptain CaptainFor(Room& room, int ship) {
  // The wished ship replaces the asked one before skills, rank and skins are looked up, so that
  // all of them belong to the same ship.
  if (gWishes.ship) ship = gWishes.ship;
  SeaCaptain captain{.name = "晨曦舰长", .ship = ship, .skills = SkillsFor(room, ship)};
  for (const auto& owned : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    if (int(owned->StdWarshipID) == ship) captain.rank = int(owned->Rank), captain.skins = LooksOf(room, owned->Skins);
  // Comes after the search through his own ships, since it has to override their rank: a wished
  // ship sails at its highest rank, owned or not.
  if (gWishes.ship) captain.rank = GetMetaData<StdWarship>(ship)->rank_max;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (role) captain.name = role->Name, captain.ladder = int(role->LadderScore);
  // Without a role nobody counts as a beginner. With one, it takes both a rank of at most 3 and no
  // win so far.
  captain.isBeginner = role && role->MilitaryRank <= kRecruit && !DoneSoFar(room, Goal::WINS);
  return captain;
}

void ChangeQueuedShip(Room& room, int ship, int rank) {
  // The captain is made afresh, so that skills and skins fit the new ship, and the rank has to be
  // set after that or it would be overwritten. The side is lost with the old captain, but
  // TakeFleets gives it only when the battle begins.
  for (auto& applicant : room.State<Matches>().waiting)
    if (applicant.room.role == room.role) applicant.captain = CaptainFor(room, ship), applicant.captain.rank = rank;
}

void BeginMission(Room& room, const Mission& mission) {
  Matches& matches = room.State<Matches>();
  std::mt19937 random = Dice(matches);
  const std::string sea = NextSea(matches, random);
  // The two lists grow together, with the player at place 0, because SeatIn takes an index into
  // rooms as the place of a captain.
  List<Room> rooms{room};
  List<SeaCaptain> captains{CaptainFor(room, mission.ship)};
  // Mates come first on side 0, then rivals on side 1. One mate and two rivals fill the places 1,
  // 2 and 3. In each step the room is added before rooms.back() is read, which the comma operator
  // guarantees.
  for (const int side : {0, 1})
    for (const auto& [role, ship] : side ? mission.rivals : mission.mates)
      rooms.push_back(room.To(role)), captains.push_back(CaptainFor(rooms.back(), ship)), captains.back().side = side;
  const auto battle = std::make_shared<SeaBattle>(sea, captains, mission.fleets, random());
  battle->wishes.mode = mission.mode, battle->wishes.kind = mission.kind, battle->wishes.map = mission.stage;
  Tick(room, battle, room.now());
  // Each captain gets the mission's prize with his report, rivals included; what comes of it is
  // decided in Settle.
  for (std::size_t i = 0; i < rooms.size(); ++i)
    SeatIn(battle, i, rooms[i], Format("mission-{0}-{1}", matches.battles, i), mission.prize);
}

void QueueTeam(Room& room, const std::string& team, const List<TeamMate>& mates, std::uint32_t mode,
               std::function<void()> onSail) {
  for (const TeamMate& mate : mates) {
    Room his = room.To(mate.role);
    room.State<Matches>().waiting.push_back({.room = his,
                                             .captain = CaptainOf(his, mate),
                                             .mode = mode,
                                             .team = team,
                                             .isPlayed = mate.isPlayed,
                                             .onSail = std::exchange(onSail, nullptr)});
    if (mate.isPlayed) his.Send(SM_ROOM_MATCH_ENTER, {.waittime = 5, .can_Cancel = true, .Mode = mode});
  }
  // Comes after the loop, so that an early start already finds the whole team; TakeFleets counts
  // the mates in the queue to book their places.
  Queue(room, mode);
}

static void TellSearch(Room& room, std::uint32_t mode, int ship) {
  TSM_ROOM_MATCH_ENTER search{.waittime = 5, .can_Cancel = true, .Mode = mode, .selectWarshipId = std::uint32_t(ship)};
  // Only a search with a set wait shows that time and gets offers; otherwise the client is told 5
  // seconds.
  if (gWishes.wait) search.waittime = std::uint32_t(gWishes.wait), AddOffers(room, search);
  room.Send(SM_ROOM_MATCH_ENTER, search);
}
const Answer kEnterMatch{
    CM_ROOM_MATCH_ENTER, [](Room& room, const TCM_ROOM_MATCH_ENTER& ask) {
      // Takes out an earlier request first, or he would stand in the queue twice. If he was queued
      // with a team, the team goes with it.
      Forget(room);
      if (!CanBurn(room, FuelFor(ask.Mode))) return;
      room.State<Matches>().waiting.push_back({room, CaptainFor(room, int(ask.ShipID)), ask.Mode, ask.MapId});
      TellSearch(room, ask.Mode, int(ask.ShipID));
      Queue(room, ask.Mode);
    }};
// Whose client was started again still waits.
const Event kWaitsOn{EachLogin, [](Room& room) {
                       for (auto& applicant : room.State<Matches>().waiting)
                         if (applicant.isPlayed && applicant.room.role == room.role) {
                           // The new room has to go in before the next attempt to begin, which
                           // would drop him as gone. The new client knows nothing of the search,
                           // so it is told again.
                           applicant.room = room;
                           TellSearch(room, applicant.mode, applicant.captain.ship);
                         }
                     }};
const Answer kCancelMatch{CM_ROOM_MATCH_CANCEL, [](Room& room) {
                            constexpr float kMoment = 2;
                            Forget(room);
                            room.Send(SM_ROOM_CANCEL_MATCH, {.waittime = std::uint32_t(kMoment)});
                            // He is out of the queue at once, but the client is released only
                            // after the two seconds it was told. If he has queued again in the
                            // meantime, the message is left out, as it would end the new search.
                            room.after(kMoment, [room]() mutable {
                              if (!IsQueued(room)) room.Send(SM_ROOM_MATCH_LEAVE);
                            });
                          }};

// A ship that he may not have, at her best, with him as the only captain.
const Answer kTestDrive{PROTO_TEST_DRIVE::CM_DRIVE, [](Room& room, const PROTO_TEST_DRIVE::TCM_DRIVE& ask) {
                          const auto ship = GetMetaData<StdWarship>(ask.ship_std_id, false);
                          if (!ship || !ship->drivetest)
                            return room.Send(PROTO_TEST_DRIVE::SM_ERROR,
                                             {.error = PROTO_ERROR::eError_TestDrive_ShipFillError});
                          ++room.Number("test drives");
                          SeaCaptain captain = CaptainFor(room, ship->id);
                          // Set after CaptainFor, which would give the rank of his own ship of
                          // that kind, if he has one.
                          captain.rank = ship->rank_max;
                          const auto battle = BeginWith(room, {captain});
                          Matches& matches = room.State<Matches>();
                          const std::string code = Format("test-drive-{0}", matches.battles);
                          // The seat is made by hand and not by SeatIn, so no report is added: a
                          // test drive settles nothing when it ends.
                          matches.seats[code] = {battle, battle->IndexOf(0)};
                          SendStart(room, code);
                        }};

// A captain whose client was lost in a battle enters the lobby again: he is led back to his ship.
const Answer kBackToSea{PROTO_ROOM_MAIN::CM_READY, [](Room& room) {
                          auto& seats = room.State<Matches>().seats;
                          const auto lost = std::find_if(seats.begin(), seats.end(), [](auto& seat) {
                            // A seat that is anew has had its start sent and waits for its login,
                            // so it is passed over; otherwise codes would grow to "-again-again".
                            return !seat.second.isAnew && seat.second.battle->HasLost(seat.second.ship);
                          });
                          if (lost == seats.end()) return;
                          const std::string code = lost->first + "-again";
                          // The old seat stays until the battle ends. Adding to a map leaves its
                          // iterators valid, so lost can still be read here. On another loss the
                          // old code is found first, as it sorts before the longer one, and the
                          // same second seat is set anew.
                          seats[code] = {lost->second.battle, lost->second.ship, true};
                          SendStart(room, code);
                        }};

static void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type) {
  Matches& matches = room.State<Matches>();
  const std::string code = Format("onlooker-{0}", ++matches.onlookers);
  // Ship 0 means that he has none. The number he goes by is given out in kLookOn, when his client
  // arrives at the battle.
  matches.seats[code] = {battle, 0};
  // As in SeatIn, the battle is held by reference, so that it doesn't own itself through its own
  // list.
  battle->onEnd.push_back([room, &battle = *battle](int winner) mutable { TellOnlooker(room, battle, winner); });
  room.Send(SM_ENTER_WATCH, {.own_check_code = code,
                             .battle_info = TBattleInfo{.role_id = "sailor1",
                                                        .role_name = battle->State().ships[0].name,
                                                        .battle_id = "standin",
                                                        .ip = "127.0.0.1",
                                                        .port = std::uint32_t(room.port("battle")),
                                                        .socket_type = std::uint32_t(room.protocols("battle"))},
                             .watch_type = type});
}
// Whoever wants to look on sees the battle that is under way, or one that the computer fights for him.
static void LookOn(Room& room, PROTO_ROOM_WATCH::EWatchType type) {
  const auto& seats = room.State<Matches>().seats;
  // The first seat is the first by the order of codes, not the oldest battle. If there are no
  // seats, a battle without any captains is begun.
  LookOnAt(seats.empty() ? BeginWith(room, {}) : seats.begin()->second.battle, room, type);
}
const Answer kAskWatch{CM_ASK_WATCH, [](Room& room, const TCM_ASK_WATCH& ask) { LookOn(room, ask.tar_type); }};
const Answer kAskWatchBattle{PROTO_ROOM_WATCH::CM_ASK_WATCH_BATTLE,
                             [](Room& room, const PROTO_ROOM_WATCH::TCM_ASK_WATCH_BATTLE& ask) {
                               constexpr std::uint32_t kTicket = 1600003;
                               const bool isByTicket = ask.tar_type == PROTO_ROOM_WATCH::EWatchType_Item;
                               // Only the way by ticket costs one; if it can't be taken, nothing
                               // is sent here. The other ways are free.
                               if (!isByTicket || TakeAll(room, {{kTicket, 1}})) LookOn(room, ask.tar_type);
                             }};

// The battle's server

using Seat = Matches::Seat;
static Seat SeatOf(Room& room) {
  // This form of any_cast gives null if the connection holds nothing yet, so before a login the
  // seat is empty and has no battle. The copy that is returned keeps the battle alive while an
  // answer runs.
  const auto* seat = std::any_cast<Seat>(room.own);
  return seat ? *seat : Seat{};
}
struct AtSea {                        // an answer to those who take part in a battle
  template <class Body, class Hear>   // a member of SeaBattle, or what takes the battle first
  AtSea(ToServer<Body> command, Hear hear) {
    AddAnswer(command, [hear](Room& room, std::string_view bytes) {
      // What comes from a connection without a battle is dropped. The ship's number is taken from
      // the seat and not from the message, so a client speaks for its own ship only. std::invoke
      // lets the table hold both members of SeaBattle and lambdas.
      if (const Seat seat = SeatOf(room); seat.battle) std::invoke(hear, *seat.battle, seat.ship, Decode<Body>(bytes));
    });
  }
};

const Answer kLogin{PROTO_ARENA_MAIN::CM_LOGIN, [](Room& room, const PROTO_ARENA_MAIN::TCM_LOGIN& ask) {
                      auto& seats = room.State<Matches>().seats;
                      const auto seat = seats.find(ask.token.Get());
                      if (seat == seats.end()) return room.Send(SM_GOROOM);   // it is over
                      *room.own = seat->second;
                      // The flag is cleared in the shared seat, so a further login with this code
                      // doesn't load again. LoadAgain has to be told before OnLogin takes the new
                      // client in.
                      if (std::exchange(seat->second.isAnew, false)) seat->second.battle->LoadAgain(seat->second.ship);
                      SeaBattle& battle = *seat->second.battle;
                      battle.OnLogin(seat->second.ship, ask.roleid.Get(), room.isThere, room.send);
                      OfferTrainingMaps(room, ask.roleid, battle.wishes.kind,
                                        std::uint32_t(battle.State().ships[seat->second.ship - 1].whole.type));
                    }};
const Answer kLookOn{PROTO_ARENA_WATCH::CM_WATCH_BATTLE,
                     [](Room& room, const PROTO_ARENA_WATCH::TCM_WATCH_BATTLE& ask) {
                       const auto& seats = room.State<Matches>().seats;
                       const auto seat = seats.find(ask.check_code.Get());
                       if (seat == seats.end()) return room.Send(SM_GOROOM);
                       // Unlike at kLogin, the seat is not copied: OnLookOn gives this connection
                       // its own number, and only the battle comes from the shared one.
                       const auto battle = seat->second.battle;
                       *room.own = Seat{battle, battle->OnLookOn(ask.role_id.Get(), room.isThere, room.send)};
                     }};
const Answer kPing{PROTO_ACTION::CM_PING, [](Room& room, const PROTO_ACTION::TCM_PING& ask) {
                     const Seat seat = SeatOf(room);
                     // The client's time goes back as it came, followed by the battle's. Without a
                     // battle the second is 0, and an empty list counts as 0 too.
                     const float asked = ask.time.empty() ? 0 : ask.time[0];
                     const double now = seat.battle ? seat.battle->OnTime(seat.ship, asked) : 0;
                     room.Send(PROTO_ACTION::SM_PONG, {.time = {asked, float(now)}});
                   }};
const Answer kQuit{CM_QUIT, [](Room& room) {
                     const Seat seat = SeatOf(room);
                     // Without a battle there is nobody to handle the quit, so the client is sent
                     // back right away.
                     seat.battle ? seat.battle->OnQuit(seat.ship) : room.Send(SM_GOROOM);
                   }};
// What one ship throws at another flies on every client.
template <class Notice, class Ask>
static void TellThrown(SeaBattle& battle, FromServer<Notice> command, std::uint32_t ship, const Ask& ask) {
  // A throw without shells isn't passed on, and the check has to come first because the UID is
  // read from the first shell.
  if (!ask.Shells.empty())
    battle.Tell(command, Notice{.UnitIndex = ship,
                                .UID = ask.Shells[0]->UID,
                                .skill_stdid = ask.skill_stdid,
                                .Shells = ask.Shells,
                                .BeAttackIndex = ask.BeAttackIndex});
}

static void LayMines(SeaBattle& battle, std::uint32_t ship, const auto& ask) {
  // Mines without a start are left out, and only the place is handed on. The skill goes along with
  // it, whereas CM_MINE_ATTACK gives 0.
  for (auto& mine : ask.Shells)
    if (const auto& at = mine->StartPosition)
      battle.OnMine(ship, {.StartPosition = Coordinate3D{.px = at->px, .py = at->py, .pz = at->pz}}, ask.skill_stdid);
}

// Building this table registers the answers, one for each entry. A member stands here by itself
// where it takes the message as it is; a lambda picks out fields or checks them first. Where Tell
// gets the sender as its third argument, the others are meant; CM_ACTION leaves it out, so that
// the sender hears it too.
const AtSea kAtSea[] = {
    {CM_LOADING_PROCESS,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_LOADING_PROCESS& ask) {
       // Reports of loading that is still going on are ignored; only the finished one counts.
       if (ask.completed) battle.OnLoaded(ship);
     }},
    {CM_MOVE, &SeaBattle::OnMove},
    {CM_ATTACK, &SeaBattle::OnAttack},
    {CM_ATTACK_OK, &SeaBattle::OnHit},
    {CM_MINE_ATTACK,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_MINE_ATTACK& ask) {
       for (auto& mine : ask.Shells) battle.OnMine(ship, *mine, 0);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_DETECTIVE_MINE_ATTACK,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_DETECTIVE_MINE_ATTACK& ask) {
       LayMines(battle, ship, ask);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_DETONATE_MINE_ATTACK,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_DETONATE_MINE_ATTACK& ask) {
       LayMines(battle, ship, ask);
     }},
    {CM_RELIVE, [](SeaBattle& battle, std::uint32_t ship, const TCM_RELIVE&) { battle.OnCall(ship); }},
    {CM_SUSPEND, &SeaBattle::OnSuspend},
    {CM_GET_SKILL_PUBG, &SeaBattle::OnCrate},
    {CM_REMOVE_SKILL_PUBG, [](SeaBattle& battle, std::uint32_t ship,
                              const TCM_REMOVE_SKILL_PUBG& ask) { battle.OnThrownAway(ship, ask.skillid); }},
    {CM_WARPLANE_TAKEOFF, &SeaBattle::OnTakeOff},
    {CM_WARPLANE_MOVE, &SeaBattle::OnFlight},
    {CM_WARPLANE_LAND, [](SeaBattle& battle, std::uint32_t ship,
                          const TCM_WARPLANE_LAND& land) { battle.OnLanded(ship, land.GroupIndex); }},
    {CM_WARPLANE_DASH, [](SeaBattle& battle, std::uint32_t ship,
                          const TCM_WARPLANE_DASH& crash) { battle.OnCrash(ship, crash.GroupIndex); }},
    {CM_WARPLANE_ATTACK_COUNT,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_WARPLANE_ATTACK_COUNT& attack) {
       battle.OnAirAttack(ship, attack.GroupIndex);
     }},
    {CM_WARPLANE_BOMB_RUN,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_WARPLANE_BOMB_RUN& attack) {
       battle.Tell(SM_WARPLANE_BOMB_RUN, {.UnitIndex = ship, .GroupIndex = attack.GroupIndex}, ship);
     }},
    {PROTO_ACTION::CM_ACTION,   // a step of a skill: its own client waits for it, too
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ACTION::TCM_ACTION& ask) {
       if (ask.actionData) battle.Tell(PROTO_ACTION::SM_ACTION, {.index = ship, .actionData = ask.actionData});
     }},

    // What the others hear as it was said
    {CM_ROTATE,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_ROTATE& turn) {
       // A turn carries the client's time as well, so it feeds the battle's clock for that ship
       // just as a ping does.
       battle.OnTime(ship, turn.CltTime);
       battle.Tell(SM_ROTATE, {.Index = ship, .Orientation = turn.Orientation, .Pitch = turn.Pitch}, ship);
     }},
    {CM_WARSHIP_ANGLE,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_WARSHIP_ANGLE& view) {
       if (view.Angle) battle.Tell(SM_WARSHIP_ANGLE, {ship, ship, view.Angle}, ship);
     }},
    {CM_DIVE, [](SeaBattle& battle, std::uint32_t ship, const TCM_DIVE& dive) { battle.OnDive(ship, dive.Dive); }},
    {CM_QUICK_VOICE,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_QUICK_VOICE& voice) {
       // Goes to the sender's camp only, and with 0 in the sender's place. Ships are numbered from
       // 1 and stored from 0, hence the - 1.
       battle.Tell(SM_QUICK_VOICE, {ship, voice.VoiceSerial}, 0, battle.State().ships[ship - 1].camp);
     }},
    {PROTO_ARENA_CHAT::CM_CHAT, &SeaBattle::OnChat},
    {CM_MAP_NOTICE,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_MAP_NOTICE& mark) {
       battle.Tell(SM_MAP_NOTICE, {ship, mark.position_x, mark.position_z}, 0, battle.State().ships[ship - 1].camp);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_FIRE,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_FIRE& skill) {
       battle.OnSkill(ship, skill.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_GHOST_HUNTER_INFO,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_GHOST_HUNTER_INFO& ask) {
       battle.TellHunter(ship, ask.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_GHOST_HUNTER,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_GHOST_HUNTER& ask) {
       battle.OnHunt(ship, ask.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_DEATH_CHAIN_TARGET, &SeaBattle::OnChain},
    {PROTO_ARENA_SKILL::CM_SKILL_DEATH_CHAIN_DETERMINE, &SeaBattle::OnLink},
    {PROTO_ARENA_SKILL::CM_SKILL_REVIVE_SELECT, &SeaBattle::OnRaise},
    {PROTO_ARENA_SKILL::CM_SKILL_WATERFORTRESS_CANCEL,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_WATERFORTRESS_CANCEL& skill) {
       battle.OnLeaveFortress(ship, skill.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_PLANE_FIGHT_EQUIPSLOT,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_PLANE_FIGHT_EQUIPSLOT& ask) {
       battle.OnFighterSkill(ship, ask.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_PLANE_FIGHT_CHANGE_STATE, &SeaBattle::OnFighterState},
    {PROTO_ARENA_SKILL::CM_SKILL_PLANE_WRECK, &SeaBattle::OnWreck},
    {PROTO_ARENA_SKILL::CM_SKILL_PLANE_EXPLODE, &SeaBattle::OnExplosion},
    {PROTO_ARENA_SKILL::CM_SKILL_OPEN_AIR_TORPEDO, &SeaBattle::OnSteeredTorpedo},
    {CM_OPENAIR_TORPEDO_MOVE, &SeaBattle::OnTorpedoMove},
    {CM_OPENAIR_TORPEDO_DASH, [](SeaBattle& battle, std::uint32_t ship,
                                 const TCM_OPENAIR_TORPEDO_DASH& hit) { battle.OnTorpedoStrikes(ship, hit.index); }},
    {PROTO_ARENA_SKILL::CM_SKILL_AIRDROP, &SeaBattle::OnAirDrop},
    {PROTO_ARENA_SKILL::CM_SKILL_BUFF_CIRCLE, &SeaBattle::OnDropCircle},
    {PROTO_ARENA_SKILL::CM_SKILL_THROW_WATERMINE, &SeaBattle::OnDropMines},
    {PROTO_ARENA_SKILL::CM_SKILL_BURNBOMB_ATTACK, &SeaBattle::OnFirebomb},
    {PROTO_ARENA_SKILL::CM_SKILL_CLUSTER_ROCKETS_ATTACK, &SeaBattle::OnRockets},
    {PROTO_ARENA_SKILL::CM_SKILL_CLUSTER_ROCKETS_ATTACK_OK, &SeaBattle::OnRocketDown},
    {PROTO_ARENA_SKILL::CM_SKILL_DETECTWARPLANE_OPER, &SeaBattle::OnScout},
    {PROTO_ARENA_SKILL::CM_SKILL_DETECTWARPLANE_INFO,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_DETECTWARPLANE_INFO& ask) {
       battle.TellScouts(ship, ask.Skill_Stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_SUBMARINE_WARPLANE_TAKEOFF, &SeaBattle::OnSubmarineAircraft},
    {PROTO_ARENA_SKILL::CM_SKILL_SPARE_HANGAR,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_SPARE_HANGAR& ask) {
       battle.TellSpares(ship, ask.Skill_Stdid);
     }},
    {CM_WARPLANE_ARRIVED,
     [](SeaBattle& battle, std::uint32_t ship, const TCM_WARPLANE_ARRIVED&) { battle.OnArrived(ship); }},
    {PROTO_ARENA_SKILL::CM_SKILL_SKY_BOMB, &SeaBattle::OnCallBomber},
    {PROTO_ARENA_SKILL::CM_SKILL_AIRCARRIER_BOMB_ATK, &SeaBattle::OnCallBarrage},
    {PROTO_ARENA_SKILL::CM_SKILL_FOG, &SeaBattle::OnSmoke},
    {PROTO_ARENA_SKILL::CM_SKILL_HETorpedo, &SeaBattle::OnHeavyTorpedo},
    {PROTO_ARENA_SKILL::CM_SKILL_MISSILE_ATTACK,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_MISSILE_ATTACK& ask) {
       TellThrown(battle, PROTO_ARENA_SKILL::SM_SKILL_MISSILE_ATTACK, ship, ask);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_DEPTHCHARGE_LAUNCH,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_DEPTHCHARGE_LAUNCH& ask) {
       if (!ask.AttackPos) return;
       // At 2,000 to a unit this makes a circle of 8 units.
       constexpr std::uint32_t kCircle = 16000;   // 2,000 to a unit
       battle.Tell(
           PROTO_ARENA_SKILL::SM_SKILL_DEPTHCHARGE_LAUNCH,
           {.AttackPos = ask.AttackPos, .BulltPos = ask.BulltPos, .keeptime = 3, .UnitIndex = ship, .Radii = kCircle});
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_DEPTHCHARGE_ATTACK,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_DEPTHCHARGE_ATTACK& hits) {
       // Only charges marked as having an effect strike; the others were just for show.
       for (auto& charge : hits.BulltPos)
         if (charge->effect) battle.OnStrike(ship, charge->dest_index, charge->index);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_STEAL_BUFF,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_STEAL_BUFF& ask) {
       TellThrown(battle, PROTO_ARENA_SKILL::SM_SKILL_STEAL_BUFF, ship, ask);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_STEAL_BUFF_OK,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_STEAL_BUFF_OK& hit) {
       for (auto& target : hit.Targets) battle.OnStolen(ship, target->Index, hit.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::CM_SKILL_MISSILE_ATTACK_OK,
     [](SeaBattle& battle, std::uint32_t ship, const PROTO_ARENA_SKILL::TCM_SKILL_MISSILE_ATTACK_OK& hit) {
       for (auto& target : hit.Targets) battle.OnStrike(ship, target->Index, hit.UID);
     }},
};
}
