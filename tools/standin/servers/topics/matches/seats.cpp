/*
 * Makes battles, drives them by a timer and gives the captains whom somebody plays their seats.
 * SailTogether and BeginMission turn team mates into captains, create the battle, start Tick and
 * call SeatIn, which hangs pay and the cost of leaving on the battle's callbacks. BeginWith and
 * BeginBetween only create the battle and let it tick; seats are left to their callers. The seats
 * lie in the room's `byCode`: the searches walk through it, and Tick clears it of a battle that is
 * over. The count in Voyages goes into both the dice and the seat codes.
 */
#include "tools/standin/servers/topics/matches/seats.h"

#include <set>

#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TEST_DRIVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/name.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/ladder.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/watching.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MATCH;

namespace standin {
constexpr float kTick = 0.05f;               // seconds
constexpr int kFirstSea = 101, kSeas = 12;   // StdMapIcon

struct Voyages {               // so far
  // -1 equals no index that can be drawn, so the first draw is accepted at once.
  int battles = 0, sea = -1;   // sea: the last one's
};

// Battles

static void Tick(Room room, std::shared_ptr<SeaBattle> battle, double start, double slept) {
  // One step of a battle; it calls itself again after kTick until the battle is over. `start` and
  // `slept` travel from step to step as arguments.
  battle->unixTime = room.time;
  // While a battle is held, the room's clock runs on and the battle's stands. With the room at
  // 100, `start` at 90 and the battle at 8, `held` is 2: `start` moves to 92 and Pass gets 8
  // again, so no time is skipped afterwards.
  const double asleep = room.slept() - slept, held = battle->IsHeld() ? room.now() - start - battle->State().now : 0;
  start += held;
  battle->Wait(asleep + held);
  battle->Pass(room.now() - start);
  if (battle->IsOver()) {
    // The seats go before the callbacks run, so those no longer find this battle in `byCode`. No
    // further step is ordered, and with that the timer lets go of the battle.
    std::erase_if(room.State<Seats>().byCode, [&](auto& seat) { return seat.second.battle == battle; });
    for (const auto& tell : battle->onOver) tell();
  } else {
    // The sleep counted in this step is added to `slept`, so the next one counts only what is new.
    room.after(kTick, [=] { Tick(room, battle, start, slept + asleep); });
  }
}

// Another one than the last, unless that map is asked for.
static std::string NextSea(Voyages& voyages, std::mt19937& random, std::uint32_t map = 0) {
  // Callers make their dice before this, with the old count; GiveSeat builds its code afterwards,
  // with the new one.
  ++voyages.battles;
  // Draws until the index differs from the last: after 4, the draws 4, 4, 9 end with 9. This
  // happens even when a map is asked for, so the remembered sea changes then too.
  for (const int before = voyages.sea; voyages.sea == before;) voyages.sea = int(random() % kSeas);
  OpenRules();
  const auto wanted = FindMetaData<StdMapIcon>(int(map));
  // The wished sea goes first, then the map asked for, if it has a row, then the drawn one: index
  // 9 is row 110.
  return !gWishes.sea.empty() ? gWishes.sea
         : wanted             ? std::string(wanted->Mapicon)
                              : GetMetaData<StdMapIcon>(kFirstSea + voyages.sea)->Mapicon;
}
// A seed other than 0 makes battles repeatable, yet each differs from the one before: seed 500
// after 3 battles gives 503. With 0 every call gets a random seed.
static std::mt19937 Dice(const Voyages& voyages) {
  return std::mt19937(gSeed ? gSeed + std::uint32_t(voyages.battles) : std::random_device{}());
}
// Others of their kind sail with them.
static Fleets FriendsOf(const List<SeaCaptain>& captains, std::mt19937& random) {
  constexpr std::size_t kTeam = 5;
  Fleets fleets;
  // Limited before the subtraction, which is unsigned: 2 captains leave 3 places, 5 or more leave
  // none.
  const std::size_t missing = kTeam - std::min(captains.size(), kTeam);
  // Muster makes pairs of opponents, and only the first of each is taken. The first captain's ship
  // sets the stars.
  for (const Pair& pair : Muster(random, List<int>(missing), captains.empty() ? 5 : StarsOf(captains[0].ship)))
    fleets.friends.push_back(pair.sailors[0]);
  return fleets;
}
std::shared_ptr<SeaBattle> BeginWith(Room& room, const List<SeaCaptain>& captains, const BattleKind& kind) {
  Voyages& voyages = room.State<Voyages>();
  std::mt19937 random = Dice(voyages);
  const std::string sea = NextSea(voyages, random, kind.map);
  const int side = int(random() % 2);
  // Only a battle in waves with at least one captain gets friends from FriendsOf; otherwise the
  // captains sail on the side that was drawn.
  const auto battle = IsInWaves(kind.mode) && !captains.empty()
                          ? std::make_shared<SeaBattle>(sea, captains, FriendsOf(captains, random), random())
                          : std::make_shared<SeaBattle>(sea, captains, side, random());
  battle->wishes.mode = kind.mode;
  battle->wishes.kind = kind.kind;
  // Tick does its first step within this call, so the wishes have to be set before it.
  Tick(room, battle, room.now(), room.slept());
  return battle;
}
// No captain is handed over: both sides come from `fleets`, and there is no place to seat anybody
// in.
std::shared_ptr<SeaBattle> BeginBetween(Room& room, const Fleets& fleets, const BattleKind& kind) {
  Voyages& voyages = room.State<Voyages>();
  std::mt19937 random = Dice(voyages);
  const std::string sea = NextSea(voyages, random, kind.map);
  const auto battle = std::make_shared<SeaBattle>(sea, List<SeaCaptain>(), fleets, random());
  battle->wishes.mode = kind.mode;
  battle->wishes.kind = kind.kind;
  Tick(room, battle, room.now(), room.slept());
  return battle;
}

// Captains, and what they sail

static List<std::uint32_t> LooksOf(Room& room, const List<std::uint32_t>& worn) {
  // The result has one entry for each skin worn, in the same order. A skin that he doesn't own, or
  // that has no other look chosen (0), stands for itself.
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

// A wished ship replaces the one asked for. A ship that he doesn't own keeps the default rank, and
// without role info the name given here stays.
SeaCaptain CaptainFor(Room& room, int ship, int match) {
  if (gWishes.ship) ship = gWishes.ship;
  SeaCaptain captain{.name = "晨曦舰长", .ship = ship};
  if (const auto owned = WarshipOf(room, std::uint32_t(ship))) captain.rank = int(owned->Rank);
  // Comes after the owned ship's rank, which would otherwise replace the best one. The wished ship
  // needs a row in StdWarship, as it is read without a check.
  if (gWishes.ship) captain.rank = GetMetaData<StdWarship>(ship)->rank_max;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (role) {
    captain.name = role->Name;
    captain.ladder = int(role->LadderScore);
  }
  captain.fleet = room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name;
  captain.title = room.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST).equipedtitlestdid;
  // Without role info he isn't taken for a beginner, whatever his victories.
  captain.isBeginner = role && !DoneSoFar(room, Goal::WINS);
  captain.home = room.To(room.role);   // wherever his client is by then: it may be started again
  // Called last, when name, rank, ladder and home are filled in.
  GoAboard(room, match, captain);
  return captain;
}

// Both kinds of e-sports share one mode, and a kind without a case counts as a normal match.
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
    case EMatch_Type_ESports:
    case EMatch_Type_ESports_Season: return emMatchMode_ESports;
    case EMatch_Type_Festival_PVE: return emMatchMode_FestivalPVE;
    case EMatch_Type_Week_PVE: return emMatchMode_FestivalWeekPVE;
    case EMatch_Type_ClanWars: return kWarMatch;
    default: return emMatchMode_Normal;
  }
}
static SeaCaptain CaptainOf(Room& his, const TeamMate& mate, int match) {
  if (mate.isPlayed) {
    SeaCaptain captain = CaptainFor(his, mate.ship, match);
    captain.mayWin = mate.mayWin;
    // CaptainFor has filled in rank and skins from what he owns, so a lent ship's have to be put
    // in place after it.
    if (mate.isLent) {
      captain.rank = mate.rank;
      captain.skins.clear();
    }
    return captain;
  }
  // He has no client: he counts as loaded from the beginning, isn't there when asked, and gets no
  // home, which FindIn would look for.
  SeaCaptain captain{.name = mate.name, .ship = mate.ship, .rank = mate.rank};
  captain.hasLoaded = true;
  captain.isThere = [] { return false; };
  return captain;
}
// Whom nobody plays keeps up with the others: his own ship has at least the best rank among theirs.
List<SeaCaptain> CrewOf(Room& room, const List<TeamMate>& mates, int match) {
  // The crew keeps the order of `mates`, because callers use the same index for a mate and for his
  // place in the battle.
  List<SeaCaptain> crew;
  int best = 1;
  for (const TeamMate& mate : mates) {
    Room his = room.To(mate.role);
    crew.push_back(CaptainOf(his, mate, match));
    crew.back().side = mate.side;
    if (mate.isPlayed) best = std::max(best, crew.back().rank);
  }
  // A second pass, since the best rank is known only after the first. With played ranks 4 and 7,
  // an unplayed 3 becomes 7 and an unplayed 9 stays 9.
  for (std::size_t i = 0; i < crew.size(); ++i)
    if (!mates[i].isPlayed && !mates[i].isLent) crew[i].rank = std::max(crew[i].rank, best);
  return crew;
}

// Their seats

// Those who sail talk to each other; each side has a tag of its own.
static void LetTalk(Room& room, SeaBattle& battle) {
  // The first who is seated makes the talk; those who follow get the same one.
  if (battle.talk.empty()) battle.talk = NewTalk(room);
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_ARENA, {.im_room_id = battle.talk, .arena_id = battle.talk});
}
// The seat must lie under `code` already: `at` throws when it doesn't. That is why both callers
// store it first.
static void SendStart(Room& room, const std::string& code) {
  LetTalk(room, *room.State<Seats>().byCode.at(code).battle);
  const auto port = std::uint32_t(room.port("battle")), protocols = std::uint32_t(room.protocols("battle"));
  room.Send(
      SM_ROOM_MATCH_START,
      {.check_code = code,
       .address_list = {TArenaAddress{.address = "127.0.0.1", .port = port, .type = "1", .socket_type = protocols}}});
}

static void GiveSeat(Room& room, const std::shared_ptr<SeaBattle>& battle, std::size_t place) {   // the newest one's
  LeaveQueue(room);   // another battle would begin without him
  // The count includes this battle already: for the twelfth one and its first captain the code
  // begins with battle-12-0-.
  const std::string code = Format("battle-{0}-{1}-{2}", room.State<Voyages>().battles, place, NewSecret());
  room.State<Seats>().byCode[code] = {.battle = battle, .ship = battle->IndexOf(place), .role = room.role};
  SendStart(room, code);
}
// Call it once for each played captain, soon after the battle was made: the code takes the room's
// latest battle number. Without the two callbacks he would sail unpaid and could leave at no cost.
void SeatIn(const std::shared_ptr<SeaBattle>& battle, std::size_t place, Room room, const Prize& prize,
            bool hasUsualPay) {
  // Noted now, because the callbacks run much later and he may have chosen another ladder by then.
  const std::uint32_t ladder = LadderToClimb(room);
  // The callback holds the battle by reference: a shared pointer kept inside the battle itself
  // would hold it in memory for ever.
  battle->onEnd.push_back([room, place, prize, hasUsualPay, ladder, &battle = *battle](int winner) {
    Room home = room.isThere() ? room : room.To(room.role);   // his client may have been started again
    ClimbOn(home, ladder);
    Guard("a captain's report", [&] { Settle(home, battle, battle.Captains()[place], winner, prize, hasUsualPay); });
  });
  // This one matters only for a captain who left before the end. Every such battle is counted as
  // lost; the ladder is touched only in ladder matches.
  battle->onOver.push_back([room, place, ladder, &battle = *battle] {
    const SeaCaptain& captain = battle.Captains()[place];
    if (!captain.hasLeft) return;
    Room home = room.To(room.role);
    CountAsLost(home, battle, captain);   // he was told so
    if (battle.wishes.kind != kLadderMatch) return;
    ClimbOn(home, ladder);
    LoseByLeaving(home);
  });
  GiveSeat(room, battle, place);
}

// Three tests in turn: the ship has a captain, he has a home, and the home's role is the one who
// asks.
const SeaCaptain* FindIn(const Seat& seat, const Room& room) {
  const SeaCaptain* he = seat.battle->CaptainOf(seat.ship);
  return he && he->home && he->home->role == room.role ? he : nullptr;
}
// The pointer leads into `byCode`, from which Tick erases the seat when the battle is over, so
// don't keep it for a later step.
const Seat* SeatAtSea(Room& room) {
  for (const auto& [code, seat] : room.State<Seats>().byCode) {
    const SeaCaptain* he = FindIn(seat, room);
    if (he && !he->IsHome() && !seat.battle->IsOver()) return &seat;
  }
  return nullptr;
}
int BattlesFor(Room& room, std::uint32_t kind) {
  // kBackToSea adds a second seat for the same ship; the set counts such a battle once.
  std::set<const SeaBattle*> battles;   // he may have two seats in one
  for (const auto& [code, seat] : room.State<Seats>().byCode) {
    const SeaCaptain* he = FindIn(seat, room);
    if (he && !he->hasLeft && !seat.battle->IsOver() && seat.battle->wishes.kind == kind)
      battles.insert(seat.battle.get());
  }
  return int(battles.size());
}

const VoiceChannels kBattleVoices{
    [](Room& captain, const std::string& channel) {   // a side's; all zombies' prey is one
      // He may speak only where one of his own seats leads: for camp 1 of a battle named X the
      // channel is X-1, with zombies it is plain X.
      return std::ranges::any_of(captain.State<Seats>().byCode, [&](const auto& entry) {
        const SeaBattle& battle = *entry.second.battle;
        const SeaCaptain* he = FindIn(entry.second, captain);
        return he && channel == (battle.wishes.mode == WARSHIP::emBattleType_Zombie
                                     ? NameOf(battle)
                                     : Format("{0}-{1}", NameOf(battle), battle.CampOf(*he)));
      });
    }};

// Who sails together

SeaBattle& SailTogether(Room& room, const List<TeamMate>& all, const BattleKind& kind,
                        std::function<void(int winner)> onEnd, bool isFilled, const Prize& prize) {
  Voyages& voyages = room.State<Voyages>();
  std::mt19937 random = Dice(voyages);
  // Lookers-on are taken out first, so that an index in `mates` is also the place in the battle.
  // They are served from `all` further down.
  const auto mates = Where(all, [](const TeamMate& mate) { return mate.side != kLooksOn; });
  List<SeaCaptain> captains = CrewOf(room, mates, MatchOf(kind.kind));
  for (std::size_t i = 0; i < mates.size(); ++i) {
    captains[i].stake = mates[i].stake;
    // CaptainFor has put in the name of his own fleet; an empty one here leaves that as it is.
    if (!mates[i].fleet.empty()) captains[i].fleet = mates[i].fleet;
  }
  const auto battle = std::make_shared<SeaBattle>(NextSea(voyages, random, kind.map), captains, 0, random(), isFilled);
  battle->wishes.mode = kind.mode;
  battle->wishes.kind = kind.kind;
  Tick(room, battle, room.now(), room.slept());
  for (std::size_t i = 0; i < mates.size(); ++i)
    if (mates[i].isPlayed) SeatIn(battle, i, room.To(mates[i].role), prize);
  for (const TeamMate& mate : all)
    if (mate.side == kLooksOn && mate.isPlayed)
      LookOnAt(battle, room.To(mate.role), PROTO_ROOM_WATCH::EWatchType_GlobalRoom);
  // Shared by the two callbacks below, which run long after this function has returned; a local
  // variable would be gone.
  const auto isDecided = std::make_shared<bool>();
  const bool hasStakes = std::ranges::any_of(mates, [](const TeamMate& mate) { return mate.stake > 0; });
  // Added after those of SeatIn, since the captains are to be paid first. The battle counts its
  // sides from 1, `onEnd` from 0: winner 2 becomes side 1.
  battle->onEnd.push_back([=, &sea = *battle](int winner) {
    *isDecided = true;
    onEnd(hasStakes && !IsForStakes(sea, winner) ? kBoth : winner - 1);
  });
  // If the battle is over and no winner was told, `onEnd` still hears of it, as kNobody.
  battle->onOver.push_back([=] {
    if (!*isDecided) onEnd(kNobody);
  });
  return *battle;
}

// The stage chooses the sea and is also kept in `wishes.map`, by which CountForRankings knows the
// raid. If it has no map row, the sea is a drawn one.
SeaBattle& BeginMission(Room& room, const List<TeamMate>& crew, const Mission& mission) {
  Voyages& voyages = room.State<Voyages>();
  std::mt19937 random = Dice(voyages);
  const std::string sea = NextSea(voyages, random, mission.stage);
  const List<SeaCaptain> captains = CrewOf(room, crew, MatchOf(mission.kind));
  const auto battle = std::make_shared<SeaBattle>(sea, captains, mission.fleets, random());
  battle->wishes.mode = mission.mode;
  battle->wishes.kind = mission.kind;
  battle->wishes.map = mission.stage;
  battle->wishes.area = mission.area;
  if (mission.seconds) battle->wishes.seconds = mission.seconds;
  // Added before the captains are seated, so Tick calls it before what SeatIn adds.
  if (mission.onOver) battle->onOver.push_back(mission.onOver);
  Tick(room, battle, room.now(), room.slept());
  for (std::size_t i = 0; i < crew.size(); ++i)
    if (crew[i].isPlayed) SeatIn(battle, i, room.To(crew[i].role), mission.prize, mission.hasUsualPay);
  return *battle;
}
SeaBattle& BeginMission(Room& room, const Mission& mission) {
  // The room's captain has place 0, then come his mates on side 0 and the rivals on side 1.
  // `isPlayed` keeps its default, so every one of them gets a seat.
  List<TeamMate> crew{{.role = room.role, .ship = mission.ship}};
  for (const int side : {0, 1})
    for (const auto& [role, ship] : side ? mission.rivals : mission.mates)
      crew.push_back({.role = role, .ship = ship, .side = side});
  return BeginMission(room, crew, mission);
}

const NumberName kFuelAtSea{"fuel burnt in battles that go on"};
static void ReturnFuel(Room& room) {
  // The number is set to 0 as it is read, so the same fuel isn't given back twice.
  if (const std::int64_t fuel = std::exchange(room.Number(kFuelAtSea), 0)) Give(room, kFuelItem, std::uint32_t(fuel));
}
void BurnAtSea(SeaBattle& battle, Room his, std::uint32_t fuel) {
  const std::uint32_t before = his.Kept(PROTO_STAMINA::SM_STAMINA).Value;
  Burn(his, fuel);
  // What counts is how far the kept fuel has fallen, not what was asked: from 50 to 35 is 15, even
  // if 20 were to be burnt.
  CountAtSea(battle, his, his.Number(kFuelAtSea), ReturnFuel, before - his.Kept(PROTO_STAMINA::SM_STAMINA).Value);
}
const Event kFuelReturns{EachStart, ReturnFuel};

bool IsBoarding(Room& room) {
  constexpr double kMoment = 10;
  const Seat* seat = SeatAtSea(room);
  // This is the battle's own clock, which stands while the battle is held, so boarding may last
  // longer than ten real seconds.
  return seat && seat->battle->State().now < kMoment;
}
// A ship that he may not have, at her best, with him as the only captain.
const Answer kTestDrive{PROTO_TEST_DRIVE::CM_DRIVE, [](Room& room, const PROTO_TEST_DRIVE::TCM_DRIVE& ask) {
                          const auto ship = FindMetaData<StdWarship>(ask.ship_std_id);
                          if (!ship || !ship->drivetest)
                            return room.Send(PROTO_TEST_DRIVE::SM_ERROR,
                                             {.error = PROTO_ERROR::eError_TestDrive_ShipFillError});
                          // A second touch gets no error; the first battle is still on its way.
                          if (IsBoarding(room)) return;
                          ++room.Number(kTestDrives);
                          SeaCaptain captain = CaptainFor(room, ship->id, emMatchMode_Normal);
                          // Set after CaptainFor, which gives the rank of the ship that he owns,
                          // if any.
                          captain.rank = ship->rank_max;
                          BattleKind kind = UsualKind();
                          kind.kind = PROTO_BATTLE_MANAGER::EMatch_Type_TestDrive;
                          // Only GiveSeat and not SeatIn: no callback is added, so a test drive is
                          // neither paid nor counted as lost here.
                          GiveSeat(room, BeginWith(room, {captain}, kind), 0);
                        }};

// A captain whose client was lost in a battle enters the lobby again: he is led back to his ship.
const Answer kBackToSea{
    PROTO_ROOM_MAIN::CM_READY, [](Room& room) {
      auto& seats = room.State<Seats>().byCode;
      // Seats made by an earlier return are passed over, so the search finds the first seat again.
      // A second return therefore has the same code and replaces the entry.
      const auto lost = std::find_if(seats.begin(), seats.end(), [&](auto& seat) {
        return FindIn(seat.second, room) && !seat.second.isAnew && seat.second.battle->HasLost(seat.second.ship);
      });
      if (lost == seats.end()) return;
      const std::string code = lost->first + "-again";
      seats[code] = {.battle = lost->second.battle, .ship = lost->second.ship, .isAnew = true, .role = room.role};
      SendStart(room, code);
    }};
}
