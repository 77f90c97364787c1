// Brings captains together.
#include "tools/standin/servers/topics/matches/match.h"

#include <functional>

#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_TEST_DRIVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/ladder.h"
#include "tools/standin/servers/topics/matches/match_offers.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MATCH;
using PROTO_ROOM_WATCH::CM_ASK_WATCH;
using PROTO_ROOM_WATCH::SM_ENTER_WATCH;
using PROTO_ROOM_WATCH::TBattleInfo;
using PROTO_ROOM_WATCH::TCM_ASK_WATCH;

namespace standin {
// Turns those who wait, teams, missions and onlookers into sea battles, and runs each battle until
// it is over. Applicants wait in one shared Matches; when enough are there they are split into
// fleets and become the captains of a SeaBattle, which Tick moves on by timer. A seat, found by
// its check code, ties a client to the battle and a ship in it, and the client is sent that code
// to connect with. The seat must therefore be entered before the start is sent, and it goes when
// the battle is over.
constexpr float kQueueWait = 15, kTick = 0.05f;                  // seconds
constexpr std::uint32_t kRecruit = 3;                            // the highest rank at which nobody has to have won yet
constexpr int kMostCaptains = 12, kFirstSea = 101, kSeas = 12;   // StdMapIcon

// One state for all rooms: any captain's room finds the same queue and the same counters here.
struct Matches {
  struct Applicant {
    Room room;
    SeaCaptain captain;
    std::uint32_t mode = 0, map = 0;   // MATCH_MODE; of a course
    std::string team;                  // empty: he sails alone
    bool isPlayed = true;              // else the computer sails for him
    // Begin calls it as the applicant sails. For a team only the first mate carries it, so it runs
    // once.
    std::function<void()> onSail;      // may be none
  };
  List<Applicant> waiting;
  // Weak, so that this map keeps no battle alive: the timer in Tick and the seats do that, and a
  // finished battle simply fails to lock.
  std::map<std::string, std::weak_ptr<SeaBattle>> ofSailors;   // by role: friends whom nobody plays
  // With -1 as the last sea, the first draw may be any of 0 to 11.
  int battles = 0, onlookers = 0, sea = -1;                    // sea: the last one's
};

// start is the time on the room's clock at which the battle's own clock stood at 0. The timer
// holds the battle by shared pointer, which keeps it alive between two ticks even if nobody has a
// seat.
static void Tick(Room room, std::shared_ptr<SeaBattle> battle, double start) {
  battle->unixTime = room.time;
  // While the battle is held, start moves along with the room's clock, so the battle's time stands
  // still. With start 100, battle time 20 and the room at 120.05, passed is 0.05, start becomes
  // 100.05 and Pass gets 20 again.
  if (const double passed = room.now() - start - battle->State().now; battle->IsHeld())
    start += passed, battle->Wait(passed);
  battle->Pass(room.now() - start);
  if (battle->IsOver()) {
    // The seats go first, those of onlookers and returned captains too, so that whatever onOver
    // calls finds nobody still seated in this battle.
    std::erase_if(room.State<Seats>().byCode, [&](auto& seat) { return seat.second.battle == battle; });
    for (const auto& tell : battle->onOver) tell();
  } else {
    room.after(kTick, [room, battle, start] { Tick(room, battle, start); });
  }
}

// Another one than the last, unless that map is asked for.
static std::string NextSea(Matches& matches, std::mt19937& random, std::uint32_t map = 0) {
  // Callers build their check codes from this number after the call, so it has to rise once for
  // each battle, or codes would repeat.
  ++matches.battles;
  // Draws until the sea differs from the last: after 4, the draws 4 and 9 give 9, which is map
  // 110. It draws even if another sea is wished for, so that a fixed seed gives the same later
  // numbers either way.
  for (const int before = matches.sea; matches.sea == before;) matches.sea = int(random() % kSeas);
  OpenRules();
  const auto wanted = GetMetaData<StdMapIcon>(int(map), false);
  // The order of precedence: gSea, the wished sea, the map asked for, the one drawn. A map that
  // the table lacks falls through to the last.
  return !gSea.empty()          ? gSea
         : !gWishes.sea.empty() ? gWishes.sea
         : wanted               ? std::string(wanted->Mapicon)
                                : GetMetaData<StdMapIcon>(kFirstSea + matches.sea)->Mapicon;
}
// With a seed a run can be repeated and yet its battles differ: seed 7 after 3 battles gives 10.
// Without one, each call starts from a random number.
static std::mt19937 Dice(const Matches& matches) {
  return std::mt19937(gSeed ? gSeed + std::uint32_t(matches.battles) : std::random_device{}());
}
// Others of their kind sail with them.
static Fleets FriendsOf(const List<SeaCaptain>& captains, std::mt19937& random) {
  constexpr std::size_t kTeam = 5;
  Fleets fleets;
  // Two captains get three friends, five or more get none. The min keeps this unsigned subtraction
  // from wrapping round when there are more than five.
  const std::size_t missing = kTeam - std::min(captains.size(), kTeam);
  // The stars of the first captain's ship set the measure for all the friends, and only the first
  // sailor of each pair is taken.
  for (const Pair& pair : Muster(random, List<int>(missing), captains.empty() ? 5 : StarsOf(captains[0].ship)))
    fleets.friends.push_back(pair.sailors[0]);
  return fleets;
}
static std::shared_ptr<SeaBattle> BeginWith(Room& room, const List<SeaCaptain>& captains, const BattleKind& kind) {
  Matches& matches = room.State<Matches>();
  std::mt19937 random = Dice(matches);
  const std::string sea = NextSea(matches, random, kind.map);
  const int side = int(random() % 2);
  // Waves need a captain to sail against them, so a battle without any, as onlookers may start, is
  // fought between two fleets whatever its mode.
  const auto battle = IsInWaves(kind.mode) && !captains.empty()
                          ? std::make_shared<SeaBattle>(sea, captains, FriendsOf(captains, random), random())
                          : std::make_shared<SeaBattle>(sea, captains, side, random());
  // Set before Tick, which moves the battle for the first time at once.
  battle->wishes.mode = kind.mode, battle->wishes.kind = kind.kind;
  Tick(room, battle, room.now());
  return battle;
}

// Those who sail talk to each other; each side has a tag of its own.
static void LetTalk(Room& room, SeaBattle& battle) {
  // Made for the first captain who is seated; those after him get the same talk.
  if (battle.talk.empty()) battle.talk = NewTalk(room);
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_ARENA, {.im_room_id = battle.talk, .arena_id = battle.talk});
}
// The seat must be in byCode already: at() throws for a code that is not there.
static void SendStart(Room& room, const std::string& code) {
  LetTalk(room, *room.State<Seats>().byCode.at(code).battle);
  const auto port = std::uint32_t(room.port("battle")), protocols = std::uint32_t(room.protocols("battle"));
  room.Send(
      SM_ROOM_MATCH_START,
      {.check_code = code,
       .address_list = {TArenaAddress{.address = "127.0.0.1", .port = port, .type = "1", .socket_type = protocols}}});
}

// Fleets as even as can be, with each team on one side. Who finds no room waits for the next battle.
static List<Matches::Applicant> TakeFleets(Matches& matches, std::uint32_t mode) {
  using Applicant = Matches::Applicant;
  int fleets[2] = {};
  std::map<std::string, std::optional<int>> sides;   // of teams; none: there is no room for all of them
  // Takes the smaller fleet, and side 0 if they are equal. With 3 and 2 aboard, a team of two goes
  // to side 1, which then has 4. If the smaller fleet has no room for them, the larger has none
  // either.
  const auto sideFor = [&](int mates) -> std::optional<int> {
    const int side = fleets[1] < fleets[0];
    if (fleets[side] + mates > kFleet) return std::nullopt;
    return fleets[side] += mates, side;
  };
  // The queue is emptied and filled again in the same order with those who stay behind. The full
  // copy is needed below to count a whole team when its first mate comes up.
  const List<Applicant> all = std::exchange(matches.waiting, {});
  List<Applicant> taken;
  for (Applicant applicant : all) {
    const std::string& team = applicant.team;
    if (applicant.mode != mode) {
      matches.waiting.push_back(applicant);
      continue;
    }
    // A team's first mate takes places for all of them, and the others only read the answer. As a
    // refusal is remembered too, a team is never split between this battle and the queue.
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

// For battles known by their kind and not by the mode of a queue; a kind without a row of its own
// counts as a normal match.
static int MatchOf(std::uint32_t kind) {   // whose battle items count
  using namespace PROTO_BATTLE_MANAGER;
  switch (kind) {
    case EMatch_Type_Ladder_Match: return emMatchMode_Athletics;
    case EMatch_Type_Fleet_PVE: return emMatchMode_FleetPVE;
    case EMatch_Type_Global_PVE: return emMatchMode_GlobalPVE;
    case EMatch_Type_FleetBoss: return emMatchMode_FleetBoss;
    case EMatch_Type_DiamondBattle: return emMatchMode_DiamondBattle;
    case EMatch_Type_MyCareer: return emMatchMode_MyCareer;
    case EMatch_Type_WorldBoss: return emMatchMode_WorldBoss;
    case EMatch_Type_ESports: return emMatchMode_ESports;
    case EMatch_Type_Festival_PVE: return emMatchMode_FestivalPVE;
    case EMatch_Type_Week_PVE: return emMatchMode_FestivalWeekPVE;
    case EMatch_Type_ClanWars: return kWarMatch;
    default: return emMatchMode_Normal;
  }
}
static SeaCaptain CaptainFor(Room& room, int ship, int match);
static SeaCaptain CaptainOf(Room& his, const TeamMate& mate, int match) {
  if (mate.isPlayed) {
    SeaCaptain captain = CaptainFor(his, mate.ship, match);
    captain.mayWin = mate.mayWin;
    // CaptainFor looked up a ship of his own with this ID; a lent one has its own rank and none of
    // his skins.
    if (mate.isLent) captain.rank = mate.rank, captain.skins.clear();
    return captain;
  }
  SeaCaptain captain{.name = mate.name, .ship = mate.ship, .rank = mate.rank};
  // No client will ever load for him, so he counts as loaded from the start and as not there.
  captain.hasLoaded = true, captain.isThere = [] { return false; };
  return captain;
}
// Whom nobody plays keeps up with the others: his own ship has at least the best rank among theirs.
static List<SeaCaptain> CrewOf(Room& room, const List<TeamMate>& mates, int match) {
  List<SeaCaptain> crew;
  int best = 1;
  for (const TeamMate& mate : mates) {
    Room his = room.To(mate.role);
    crew.push_back(CaptainOf(his, mate, match));
    crew.back().side = mate.side;
    if (mate.isPlayed) best = std::max(best, crew.back().rank);
  }
  // A second pass, because a played mate further down the list may still have raised the best
  // rank.
  for (std::size_t i = 0; i < crew.size(); ++i)
    if (!mates[i].isPlayed && !mates[i].isLent) crew[i].rank = std::max(crew[i].rank, best);
  return crew;
}

// The captains' reports and seats, once their battle is there.
static void SeatIn(const std::shared_ptr<SeaBattle>& battle, std::size_t place, Room room, const std::string& code,
                   const Prize& prize = {}, bool hasUsualPay = true) {
  // The battle is captured by reference because it owns this callback: a shared pointer in here
  // would keep the battle alive for good.
  battle->onEnd.push_back([room, place, prize, hasUsualPay, &battle = *battle](int winner) {
    Room home = room.isThere() ? room : room.To(room.role);   // his client may have been started again
    Guard("a captain's report", [&] { Settle(home, battle, battle.Captains()[place], winner, prize, hasUsualPay); });
  });
  // place counts captains, while the seat holds the index of his ship, which IndexOf looks up.
  room.State<Seats>().byCode[code] = {battle, battle->IndexOf(place)};
  SendStart(room, code);
}

static std::uint32_t FuelFor(Room& room, std::uint32_t mode) {   // only the lobby's modes burn any
  const auto row = GetMetaData<StdRoomMatchMode>(int(mode), false);
  // Held at 100, or the unsigned 100 - saved below would wrap round. With a stamina of 10 and 25
  // percent saved he burns 10 * 75 / 100, rounded down to 7.
  const std::uint32_t saved = std::min(PercentOf(room, Boost::Fuel), 100u);
  return row ? std::uint32_t(row->stamina) * (100 - saved) / 100 : 0;
}
// Needs at least one captain who is taken, since the first one's room and map stand for the whole
// battle.
static void Begin(Matches& matches, std::uint32_t mode) {
  auto taken = TakeFleets(matches, mode);
  List<SeaCaptain> captains;
  for (const auto& applicant : taken) captains.push_back(applicant.captain);
  Room first = taken[0].room;
  const bool isCourse = mode == WARSHIP::emBattleType_NewPlayerGuide;
  const auto battle =
      BeginWith(first, captains, isCourse ? BattleKind{mode, gWishes.kind, taken[0].map} : NextKind(first, mode));
  if (isCourse) battle->wishes.map = taken[0].map;
  // The index in taken is also the captain's place in the battle, as both lists were filled in the
  // same order.
  for (std::size_t i = 0; i < taken.size(); ++i) {
    Room& his = taken[i].room;
    // Fuel is burned here and not on entering the queue, so whoever cancels has lost none.
    if (taken[i].isPlayed) Burn(his, FuelFor(his, mode));
    if (taken[i].isPlayed && !taken[i].team.empty())
      battle->onEnd.push_back([his](int) {
        Room home = his.To(his.role);
        Did(home, Goal::TEAM_BATTLES);
      });
    // Runs before his seat is entered and so, as the first mate carries it, before any of his team
    // is told to start.
    if (taken[i].onSail) taken[i].onSail();
    if (taken[i].isPlayed) SeatIn(battle, i, taken[i].room, Format("standin-{0}-{1}", matches.battles, i));
  }
}

// A battle waits for everyone in the lobby who looks for no other kind, but not for long.
static void BeginIfAllAreHere(Room& room, std::uint32_t mode, bool isLate) {
  Matches& matches = room.State<Matches>();
  // Captains whose client is gone would otherwise be counted and sail. Those of the computer have
  // no client to lose.
  std::erase_if(matches.waiting, [](auto& applicant) { return applicant.isPlayed && !applicant.room.isThere(); });
  const auto count = [&](bool isSameMode) {
    return int(std::ranges::count_if(matches.waiting, [=](auto& applicant) {
      return applicant.isPlayed && (applicant.mode == mode) == isSameMode;
    }));
  };
  // Everyone with a seat or in another queue is taken off the number of those to wait for. With 6
  // clients in the lobby, 1 seat and 2 who look for another mode, the battle begins with the third
  // applicant.
  const int here = count(true), elsewhere = int(room.State<Seats>().byCode.size()) + count(false);
  const int wanted = std::min(room.clients("lobby") - elsewhere, kMostCaptains);
  // A timer may find that its captain has sailed or left, hence here > 0. Being late lifts the
  // wait for others, but not the least number of captains.
  if (here > 0 && here >= gLeastCaptains && (isLate || here >= wanted)) Begin(matches, mode);
}
static void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type,
                     std::uint32_t ship = 1);
void SailTogether(Room& room, const List<TeamMate>& all, const BattleKind& kind, std::function<void(int winner)> onEnd,
                  bool isFilled) {
  Matches& matches = room.State<Matches>();
  std::mt19937 random = Dice(matches);
  // Onlookers are left out before the crew is made, so that the index of a mate is also the place
  // of his captain.
  const auto mates = Where(all, [](const TeamMate& mate) { return mate.side != kLooksOn; });
  List<SeaCaptain> captains = CrewOf(room, mates, MatchOf(kind.kind));
  for (std::size_t i = 0; i < mates.size(); ++i) captains[i].fleet = mates[i].fleet, captains[i].stake = mates[i].stake;
  const auto battle = std::make_shared<SeaBattle>(NextSea(matches, random, kind.map), captains, 0, random(), isFilled);
  battle->wishes.mode = kind.mode, battle->wishes.kind = kind.kind;
  Tick(room, battle, room.now());
  for (std::size_t i = 0; i < mates.size(); ++i)
    if (mates[i].isPlayed) SeatIn(battle, i, room.To(mates[i].role), Format("room-{0}-{1}", matches.battles, i));
  for (const TeamMate& mate : all)
    if (mate.side == kLooksOn && mate.isPlayed)
      LookOnAt(battle, room.To(mate.role), PROTO_ROOM_WATCH::EWatchType_GlobalRoom);
  // Added after the captains' reports. The battle counts winners from 1 and the caller from 0:
  // winner 2 arrives as 1, and 0 as -1.
  battle->onEnd.push_back([onEnd](int winner) { onEnd(winner - 1); });
}

// Unless a wait is wished for, the battle may begin at once. The timer is not stopped if it does;
// it then finds nobody, or serves those who have come since.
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
  // A copy, since erasing below moves or destroys the applicant that it comes from.
  const std::string team = his->team;
  const auto isGone = [&](const Matches::Applicant& applicant) {
    // Without the test for an empty name, all who wait alone would count as one team and leave
    // together.
    return applicant.room.role == room.role || (!team.empty() && applicant.team == team);
  };
  const auto gone = Where(waiting, isGone);
  std::erase_if(waiting, isGone);
  return gone;
}
// Tells the whole team that it is out of the queue, and returns whether he was waiting at all.
bool LeaveQueue(Room& room) {
  const auto gone = Forget(room);
  for (const auto& applicant : gone)
    if (Room other = applicant.room; applicant.isPlayed) other.Send(SM_ROOM_MATCH_LEAVE);
  return !gone.empty();
}

static bool IsQueued(Room& room) {
  return std::ranges::any_of(room.State<Matches>().waiting, [&](auto& one) { return one.room.role == room.role; });
}

static const SeaCaptain* FindIn(const Seat& seat, const Room& room) {   // null: it is another captain's
  const SeaCaptain* he = seat.battle->CaptainOf(seat.ship);
  return he && he->home && he->home->role == room.role ? he : nullptr;
}
// Where he sails; null: he is in no battle, or has left it.
static const Seat* SeatAtSea(Room& room) {
  for (const auto& [code, seat] : room.State<Seats>().byCode) {
    const SeaCaptain* he = FindIn(seat, room);
    // He has left if his client is known to be gone and he had not loaded. One who had loaded
    // still counts as sailing, and so does one for whom isThere has not been set yet.
    const bool hasLeft = he && he->isThere && !he->isThere() && !he->hasLoaded;
    if (he && !hasLeft && !seat.battle->IsOver()) return &seat;
  }
  return nullptr;
}
PROTO_FRIEND::E_FIGHT_STATUS FightStatusOf(Room& room) {
  using namespace PROTO_FRIEND;
  if (!room.isThere()) return E_FIGHT_STATUS_NULL;
  const Seat* seat = SeatAtSea(room);
  if (!seat) return IsQueued(room) ? E_FIGHT_STATUS_Match : E_FIGHT_STATUS_NULL;
  // FindIn cannot give null here, since SeatAtSea returns only a seat in which it found him.
  const bool isFighting = seat->battle->IsRunning() && FindIn(*seat, room)->hasLoaded;
  return isFighting ? E_FIGHT_STATUS_Fighting : E_FIGHT_STATUS_Prepare;
}

// A skin that he does not own, or whose show_std_id is 0, is shown as itself.
static List<std::uint32_t> LooksOf(Room& room, const List<std::uint32_t>& worn) {
  List<std::uint32_t> looks;
  for (const std::uint32_t skin : worn) {
    const auto owned = FindBy(room.Kept(PROTO_SKIN::SM_SKIN_LIST).skins, &PROTO_SKIN::TSkinData::skin_std_id, skin);
    looks.push_back(owned && owned->show_std_id ? owned->show_std_id : skin);
  }
  return looks;
}

static void AddLooks(Boarding& boarding) {
  if (const auto ship = WarshipOf(boarding.room, std::uint32_t(boarding.ship.id)))
    boarding.captain.skins = LooksOf(boarding.room, ship->Skins);
}
const Aboard kLooksAboard{AddLooks};

static SeaCaptain CaptainFor(Room& room, int ship, int match) {   // MATCH_MODE
  // A wished ship replaces the one he chose, whether he owns it or not, and gets the highest rank
  // below.
  if (gWishes.ship) ship = gWishes.ship;
  SeaCaptain captain{.name = "晨曦舰长", .ship = ship};
  if (const auto owned = WarshipOf(room, std::uint32_t(ship))) captain.rank = int(owned->Rank);
  if (gWishes.ship) captain.rank = GetMetaData<StdWarship>(ship)->rank_max;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (role) captain.name = role->Name, captain.ladder = int(role->LadderScore);
  // Without a known role he is no beginner. Otherwise he is one up to rank 3, as long as he has no
  // win.
  captain.isBeginner = role && role->MilitaryRank <= kRecruit && !DoneSoFar(room, Goal::WINS);
  captain.home = room;
  // Comes last, so that what is added aboard finds name, rank and home filled in.
  GoAboard(room, match, captain);
  return captain;
}

// The captain is built anew, and the rank is set afterwards because CaptainFor would put that of
// his own ship. Nothing is lost by it: the side is given only when the fleets are taken.
void ChangeQueuedShip(Room& room, int ship, int rank) {
  for (auto& applicant : room.State<Matches>().waiting)
    if (applicant.room.role == room.role)
      applicant.captain = CaptainFor(room, ship, int(applicant.mode)), applicant.captain.rank = rank;
}

SeaBattle& BeginMission(Room& room, const List<TeamMate>& crew, const Mission& mission) {
  Matches& matches = room.State<Matches>();
  std::mt19937 random = Dice(matches);
  const std::string sea = NextSea(matches, random, mission.stage);
  const List<SeaCaptain> captains = CrewOf(room, crew, MatchOf(mission.kind));
  const auto battle = std::make_shared<SeaBattle>(sea, captains, mission.fleets, random());
  battle->wishes.mode = mission.mode, battle->wishes.kind = mission.kind, battle->wishes.map = mission.stage;
  battle->wishes.area = mission.area;
  // Has to be there before the first Tick, which calls onOver itself if the battle is over.
  if (mission.onOver) battle->onOver.push_back(mission.onOver);
  Tick(room, battle, room.now());
  for (std::size_t i = 0; i < crew.size(); ++i)
    if (crew[i].isPlayed)
      SeatIn(battle, i, room.To(crew[i].role), Format("mission-{0}-{1}", matches.battles, i), mission.prize,
             mission.hasUsualPay);
  // The reference lasts only as long as the timer or a seat holds the battle.
  return *battle;
}
void BeginMission(Room& room, const Mission& mission) {
  // He comes first and so has place 0; his mates follow on side 0 and his rivals on side 1.
  List<TeamMate> crew{{.role = room.role, .ship = mission.ship}};
  for (const int side : {0, 1})
    for (const auto& [role, ship] : side ? mission.rivals : mission.mates)
      crew.push_back({.role = role, .ship = ship, .side = side});
  BeginMission(room, crew, mission);
}

void QueueTeam(Room& room, const std::string& team, const List<TeamMate>& mates, std::uint32_t mode,
               std::function<void()> onSail) {
  const List<SeaCaptain> crew = CrewOf(room, mates, int(mode));
  for (std::size_t i = 0; i < mates.size(); ++i) {
    const TeamMate& mate = mates[i];
    Room his = room.To(mate.role);
    room.State<Matches>().waiting.push_back({.room = his,
                                             .captain = crew[i],
                                             .mode = mode,
                                             .team = team,
                                             .isPlayed = mate.isPlayed,
                                             .onSail = std::exchange(onSail, nullptr)});
    if (mate.isPlayed) his.Send(SM_ROOM_MATCH_ENTER, {.waittime = 5, .can_Cancel = true, .Mode = mode});
  }
  // Only after all mates are in the queue: the battle may begin within this call, and would leave
  // out those added later.
  Queue(room, mode);
}

static void TellSearch(Room& room, std::uint32_t mode, int ship) {
  TSM_ROOM_MATCH_ENTER search{.waittime = 5, .can_Cancel = true, .Mode = mode, .selectWarshipId = std::uint32_t(ship)};
  if (gWishes.wait) search.waittime = std::uint32_t(gWishes.wait), AddOffers(room, search);
  room.Send(SM_ROOM_MATCH_ENTER, search);
}
const Answer kEnterMatch{CM_ROOM_MATCH_ENTER, [](Room& room, const TCM_ROOM_MATCH_ENTER& ask) {
                           // Entering again replaces his old application, which would otherwise
                           // put him into a battle twice.
                           Forget(room);
                           // Only checks that he has enough; Begin burns it.
                           if (!CanBurn(room, FuelFor(room, ask.Mode))) return;
                           room.State<Matches>().waiting.push_back(
                               {room, CaptainFor(room, int(ask.ShipID), int(ask.Mode)), ask.Mode, ask.MapId});
                           // Told before Queue, which may begin the battle at once: the start has
                           // to reach the client after the search.
                           TellSearch(room, ask.Mode, int(ask.ShipID));
                           Queue(room, ask.Mode);
                         }};
// Whose client was started again still waits.
const Event kWaitsOn{EachLogin, [](Room& room) {
                       for (auto& applicant : room.State<Matches>().waiting)
                         if (applicant.isPlayed && applicant.room.role == room.role) {
                           // With the old room he would be taken for gone and dropped as the next
                           // battle is about to begin.
                           applicant.room = room;
                           TellSearch(room, applicant.mode, applicant.captain.ship);
                         }
                     }};
const Answer kCancelMatch{CM_ROOM_MATCH_CANCEL, [](Room& room) {
                            constexpr float kMoment = 2;
                            // He is out of the queue at once, so no battle can take him while his
                            // client still counts down.
                            Forget(room);
                            room.Send(SM_ROOM_CANCEL_MATCH, {.waittime = std::uint32_t(kMoment)});
                            room.after(kMoment, [room]() mutable {
                              // If he has entered again within the two seconds, this message would
                              // throw him out of the new search.
                              if (!IsQueued(room)) room.Send(SM_ROOM_MATCH_LEAVE);
                            });
                          }};

// Two presses are one: the battle of the first is on its way to him.
static bool IsBoarding(Room& room) {
  constexpr double kMoment = 10;
  const Seat* seat = SeatAtSea(room);
  // Measured by the battle's own clock, which stands still while it is held. A second press at 3
  // seconds is dropped, one at 12 starts another drive.
  return seat && seat->battle->State().now < kMoment;
}
// A ship that he may not have, at her best, with him as the only captain.
const Answer kTestDrive{PROTO_TEST_DRIVE::CM_DRIVE, [](Room& room, const PROTO_TEST_DRIVE::TCM_DRIVE& ask) {
                          const auto ship = GetMetaData<StdWarship>(ask.ship_std_id, false);
                          if (!ship || !ship->drivetest)
                            return room.Send(PROTO_TEST_DRIVE::SM_ERROR,
                                             {.error = PROTO_ERROR::eError_TestDrive_ShipFillError});
                          if (IsBoarding(room)) return;
                          ++room.Number(kTestDrives);
                          SeaCaptain captain = CaptainFor(room, ship->id, emMatchMode_Normal);
                          // Set after CaptainFor, which knows only the rank of a ship that he
                          // owns.
                          captain.rank = ship->rank_max;
                          BattleKind kind = UsualKind();
                          kind.kind = PROTO_BATTLE_MANAGER::EMatch_Type_TestDrive;
                          const auto battle = BeginWith(room, {captain}, kind);
                          Matches& matches = room.State<Matches>();
                          const std::string code = Format("test-drive-{0}", matches.battles);
                          // Entered by hand and not through SeatIn, so no report is settled when
                          // the drive ends.
                          room.State<Seats>().byCode[code] = {battle, battle->IndexOf(0)};
                          SendStart(room, code);
                        }};

// A captain whose client was lost in a battle enters the lobby again: he is led back to his ship.
const Answer kBackToSea{PROTO_ROOM_MAIN::CM_READY, [](Room& room) {
                          auto& seats = room.State<Seats>().byCode;
                          // Seats made for a return are passed over, or the codes would grow by
                          // another ending each time.
                          const auto lost = std::find_if(seats.begin(), seats.end(), [&](auto& seat) {
                            return FindIn(seat.second, room) && !seat.second.isAnew &&
                                   seat.second.battle->HasLost(seat.second.ship);
                          });
                          if (lost == seats.end()) return;
                          const std::string code = lost->first + "-again";
                          // The old seat stays, and the new one leads to the same ship. After a
                          // further loss the same code is simply written again.
                          seats[code] = {lost->second.battle, lost->second.ship, true};
                          SendStart(room, code);
                        }};

static void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type,
                     std::uint32_t ship) {
  Matches& matches = room.State<Matches>();
  const std::string code = Format("onlooker-{0}", ++matches.onlookers);
  // Ship 0: an onlooker has no ship of his own. The ship he is to look at is named in the message
  // below.
  room.State<Seats>().byCode[code] = {battle, 0};
  // By reference for the same reason as in SeatIn: the battle owns the callback.
  battle->onEnd.push_back([room, &battle = *battle](int winner) mutable { TellOnlooker(room, battle, winner); });
  // Ships count from 1, hence the - 1 when the name is read; a ship of 0 must not be passed in.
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
  // Tick removes the seats of finished battles, so a seat found here belongs to one that is still
  // under way.
  const auto& seats = room.State<Seats>().byCode;
  LookOnAt(seats.empty() ? BeginWith(room, {}, UsualKind()) : seats.begin()->second.battle, room, type);
}
// A friend whom nobody plays fights as long as somebody looks on.
static std::shared_ptr<SeaBattle> BattleOfSailor(Room& room, const std::string& role) {
  auto& known = room.State<Matches>().ofSailors[role];
  // Both tests are needed: a battle that is over may still be held by someone for a moment.
  if (const auto battle = known.lock(); battle && !battle->IsOver()) return battle;
  // The role must have a profile, as his name and ship are read from it without a check.
  const auto he = FindProfile(room, role);
  const auto battle =
      BeginWith(room,
                CrewOf(room, {{.role = role, .name = he->Name, .ship = int(he->AdeptWarshipID), .isPlayed = false}},
                       emMatchMode_Normal),
                UsualKind());
  // Remembered, so that the next one who looks at this friend joins the same battle.
  known = battle;
  return battle;
}
static void Watch(Room& room, const TCM_ASK_WATCH& ask) {
  using namespace PROTO_FRIEND;
  const auto refuse = [&](std::uint32_t error) { room.Send(PROTO_ROOM_WATCH::SM_ERROR, {.error_code = error}); };
  const std::string role = ask.watch_roleid;
  if (IsPlayed(room, role)) {
    Room he = room.To(role);
    if (FightStatusOf(he) != E_FIGHT_STATUS_Fighting) return refuse(PROTO_ERROR::eError_Watch_Tar_Not_In_Battle);
    // Not null: he would not count as fighting without a seat at sea.
    const Seat* seat = SeatAtSea(he);
    return LookOnAt(seat->battle, room, ask.tar_type, seat->ship);
  }
  const auto& all = room.Kept(SM_FRIEND_LIST);
  const auto sailor = FindBy(all.friends, &TFriendData::role_id, ask.watch_roleid);
  // Whoever is neither played nor a friend is nobody in particular, so any battle will do.
  if (!sailor) return LookOn(room, ask.tar_type);
  const auto flag = FindBy(all.flags, &TFriendFlag::relation_id, sailor->relation_id);
  if (!flag || flag->fight_flag != E_FIGHT_STATUS_Fighting) return refuse(PROTO_ERROR::eError_Watch_Tar_Not_In_Battle);
  const auto battle = BattleOfSailor(room, role);
  // He is the only captain of that battle, so place 0 is his.
  LookOnAt(battle, room, ask.tar_type, battle->IndexOf(0));
}
const Answer kAskWatch{CM_ASK_WATCH, Watch};
const Answer kAskWatchBattle{PROTO_ROOM_WATCH::CM_ASK_WATCH_BATTLE,
                             [](Room& room, const PROTO_ROOM_WATCH::TCM_ASK_WATCH_BATTLE& ask) {
                               constexpr std::uint32_t kTicket = 1600003;
                               const bool isByTicket = ask.tar_type == PROTO_ROOM_WATCH::EWatchType_Item;
                               // Only looking on by item costs a ticket. Without one nothing is
                               // sent and no battle begins.
                               if (!isByTicket || TakeAll(room, {{kTicket, 1}})) LookOn(room, ask.tar_type);
                             }};
}
