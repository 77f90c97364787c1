/*
 * Keeps one list of captains who look for a battle and turns it into battles of two sides. Whoever
 * enters, alone or with a team, is first taken out of any older place, then added, and a check of
 * his mode follows at once or after a delay. When enough captains are there, or time is up, the
 * list is sorted into fleets, the battle begins, fuel is burnt and each played captain is seated.
 * Leaving, changing ship and logging in again work on that same list, which lives in the room's
 * shared state, and a captain is found in it by his role.
 */
#include "tools/standin/servers/topics/matches/queue.h"

#include "data/global/records.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdPainting.h"
#include "tables/StdRoomMatchMode.h"
#include "tools/standin/servers/topics/matches/match_offers.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MATCH;

namespace standin {
constexpr float kQueueWait = 15;   // seconds
constexpr int kMostCaptains = 12;

// Reached through State<Matches> from any captain's room, so everyone's requests and timers work
// on the same list.
struct Matches {
  struct Applicant {
    Room room;
    SeaCaptain captain;
    std::uint32_t mode = 0, map = 0;   // MATCH_MODE; of a course
    std::string team;                  // empty: he sails alone
    bool isPlayed = true;              // else the computer sails for him
    std::function<void()> onSail;      // may be none
  };
  List<Applicant> waiting;
};

// Fleets as even as can be, with each team on one side. Who finds no room waits for the next battle.
static List<Matches::Applicant> TakeFleets(Matches& matches, std::uint32_t mode) {
  using Applicant = Matches::Applicant;
  int fleets[2] = {};
  std::map<std::string, std::optional<int>> sides;   // of teams; none: there is no room for all of them
  // Puts mates on the smaller side, or on side 0 if both are equal. If they don't fit there, they
  // don't fit on the fuller side either, so one test is enough. A team of three and then three
  // lone captains come out as 3 against 3: the team takes side 0, and each of the others finds
  // side 1 smaller.
  const auto sideFor = [&](int mates) -> std::optional<int> {
    const int side = fleets[1] < fleets[0];
    if (fleets[side] + mates > kFleet) return std::nullopt;
    fleets[side] += mates;
    return side;
  };
  // The list is emptied first, and those who stay behind are put back in their old order. The full
  // copy is still needed below to count a team's mates.
  const List<Applicant> all = std::exchange(matches.waiting, {});
  List<Applicant> taken;
  for (Applicant applicant : all) {
    const std::string& team = applicant.team;
    if (applicant.mode != mode) {
      matches.waiting.push_back(applicant);
      continue;
    }
    // The first mate met reserves places for his whole team, and the later ones only read the side
    // found then. A team that doesn't fit gets no side at all, so its mates stay in the queue
    // together.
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

static std::uint32_t FuelFor(std::uint32_t mode) {   // only the lobby's modes burn any
  const auto row = FindMetaData<StdRoomMatchMode>(int(mode));
  return row ? std::uint32_t(row->stamina) : 0;
}
// Needs at least one captain who finds a place, since the first one's room launches the battle and
// a course takes its map from him.
static void Begin(Matches& matches, std::uint32_t mode) {
  auto taken = TakeFleets(matches, mode);
  List<SeaCaptain> captains;
  // Keeps the order of the taken applicants, because SeatIn below uses the same index for the
  // captain and his seat.
  for (const auto& applicant : taken) captains.push_back(applicant.captain);
  Room first = taken[0].room;
  const bool isCourse = mode == WARSHIP::emBattleType_NewPlayerGuide;
  const auto battle =
      BeginWith(first, captains, isCourse ? BattleKind{mode, gWishes.kind, taken[0].map} : NextKind(first, mode));
  if (isCourse) battle->wishes.map = taken[0].map;
  for (std::size_t i = 0; i < taken.size(); ++i) {
    Room& his = taken[i].room;
    // Fuel is burnt here and not on entering the queue, so whoever leaves before the battle has
    // spent none. Captains whom the computer sails pay nothing.
    if (taken[i].isPlayed) BurnAtSea(*battle, his, FuelFor(mode));
    SailWithOffer(his, *battle);
    if (taken[i].isPlayed && !taken[i].team.empty())
      battle->onEnd.push_back([his](int) {
        // The room is captured by value, since the list of taken applicants is gone long before
        // the battle ends.
        Room home = his.To(his.role);
        Did(home, Goal::TEAM_BATTLES);
      });
    if (taken[i].onSail) taken[i].onSail();
    if (taken[i].isPlayed) SeatIn(battle, i, taken[i].room);
  }
}

// A battle waits for everyone in the lobby who looks for no other kind, but not for long.
static void BeginIfAllAreHere(Room& room, std::uint32_t mode, bool isLate) {
  Matches& matches = room.State<Matches>();
  // A played captain whose client is gone at this moment loses his place. Until such a check
  // comes, a client that was started again can still take it up.
  std::erase_if(matches.waiting, [](auto& applicant) { return applicant.isPlayed && !applicant.room.isThere(); });
  const auto count = [&](bool isSameMode) {
    return int(std::ranges::count_if(matches.waiting, [=](auto& applicant) {
      return applicant.isPlayed && (applicant.mode == mode) == isSameMode;
    }));
  };
  // Counts seats whose captain has not come home yet. A seat for which the battle knows no captain
  // counts as at sea, too.
  const auto atSea = std::ranges::count_if(room.State<Seats>().byCode, [](const auto& entry) {
    const SeaCaptain* he = entry.second.battle->CaptainOf(entry.second.ship);
    return !he || !he->IsHome();
  });
  const int here = count(true), elsewhere = int(atSea) + count(false);
  // Those at sea or waiting for another mode can't be expected here. With 5 clients in the lobby,
  // one at sea and one in another queue, 3 are wanted, and the third to enter starts the battle.
  // The result may be zero or less, hence the separate test that somebody is here.
  const int wanted = std::min(room.clients("lobby") - elsewhere, kMostCaptains);
  // Being late lifts the wish for everyone, but not the minimum of gLeastCaptains. Below that
  // minimum they go on waiting until another check of this mode.
  if (here > 0 && here >= gLeastCaptains && (isLate || here >= wanted)) Begin(matches, mode);
}

// Each entry sets a timer of its own, which looks at the whole mode and not just at him. Whoever
// enters 10 seconds after another may thus sail 5 seconds later with him. A timer that finds its
// captains already gone to sea does nothing.
static void Queue(Room& room, std::uint32_t mode) {
  if (!gWishes.wait) BeginIfAllAreHere(room, mode, false);
  room.after(gWishes.wait ? float(gWishes.wait) : kQueueWait,
             [room, mode]() mutable { BeginIfAllAreHere(room, mode, true); });
}

// Whoever leaves takes his team along.
static List<Matches::Applicant> Forget(Room& room) {
  // Removes him and his team from the list, pays back the offers of those who are played, and
  // returns copies of all who were removed, so that the callers can tell them.
  List<Matches::Applicant>& waiting = room.State<Matches>().waiting;
  const auto his = std::ranges::find_if(waiting, [&](auto& applicant) { return applicant.room.role == room.role; });
  if (his == waiting.end()) return {};
  // Copied, because the erasing below invalidates the iterator and the string it leads to.
  const std::string team = his->team;
  // Lone captains all have an empty team name. Without the test for it, one of them leaving would
  // take every other lone captain along.
  const auto isGone = [&](const Matches::Applicant& applicant) {
    return applicant.room.role == room.role || (!team.empty() && applicant.team == team);
  };
  // Must come before the erasing, which leaves nothing to copy.
  const auto gone = Where(waiting, isGone);
  std::erase_if(waiting, isGone);
  for (const auto& applicant : gone)
    if (Room other = applicant.room; applicant.isPlayed) PayBackOffer(other);
  return gone;
}
bool LeaveQueue(Room& room) {
  const auto gone = Forget(room);
  for (const auto& applicant : gone)
    if (Room other = applicant.room; applicant.isPlayed) other.Send(SM_ROOM_MATCH_LEAVE);
  return !gone.empty();
}

// They wait anew. Whoever waited with one of them, and isn't among them, is told.
static void ForgetAll(Room& anyone, const List<std::string>& roles) {
  for (const std::string& role : roles) {
    Room his = anyone.To(role);
    // If A and B are called while they wait with C, forgetting A returns all three and only C is
    // told. Forgetting B then finds nobody, so C is told once.
    for (const auto& applicant : Forget(his))
      if (Room other = applicant.room; applicant.isPlayed && !roles.Contains(other.role))
        other.Send(SM_ROOM_MATCH_LEAVE);
  }
}

bool IsQueued(Room& room) {
  return std::ranges::any_of(room.State<Matches>().waiting, [&](auto& one) { return one.room.role == room.role; });
}
bool IsBusy(Room& room) { return SeatAtSea(room) || PlaysCards(room); }
bool IsFree(Room& room) { return room.isThere() && !IsBusy(room) && !IsQueued(room); }
bool IsAway(Room& anyone, const std::string& role) {
  // Whom the computer sails can't be away, so he holds up no team.
  if (!IsPlayed(anyone, role)) return false;
  Room his = anyone.To(role);
  return !his.isThere() || IsBusy(his);
}

void ChangeQueuedShip(Room& room, int ship, int rank) {
  for (auto& applicant : room.State<Matches>().waiting)
    if (applicant.room.role == room.role) {
      // The captain is built anew for the mode he waits for, which drops the old ship's data. The
      // rank is set afterwards, or it would be overwritten.
      applicant.captain = CaptainFor(room, ship, int(applicant.mode));
      applicant.captain.rank = rank;
    }
}
void PaintQueuedShip(Room& room, std::uint32_t paint) {
  const auto typeOf = [](std::uint32_t id) { return GetMetaData<StdPainting>(int(id))->type; };
  for (auto& applicant : room.State<Matches>().waiting)
    if (applicant.room.role == room.role) {
      // A ship wears one paint of each type, so a worn one of the same type gives way to the new
      // one, while paints of other types stay.
      std::erase_if(applicant.captain.skins, [&](std::uint32_t worn) { return typeOf(worn) == typeOf(paint); });
      applicant.captain.skins.push_back(paint);
      applicant.captain.gains.AddPaint(paint);
    }
}

void QueueTeam(Room& room, const std::string& team, const List<TeamMate>& mates, std::uint32_t mode,
               std::function<void()> onSail) {
  List<std::string> played;
  for (const TeamMate& mate : mates)
    if (mate.isPlayed) played.push_back(mate.role);
  ForgetAll(room, played);   // one of them may have waited alone, or two touches have called them all
  // Crew and mates are matched by index below, so both lists must have the same order.
  const List<SeaCaptain> crew = CrewOf(room, mates, int(mode));
  for (std::size_t i = 0; i < mates.size(); ++i) {
    const TeamMate& mate = mates[i];
    Room his = room.To(mate.role);
    // The exchange hands onSail to the first mate and leaves nothing for the others. Begin calls
    // it for each captain who has one, so it runs once for the team.
    room.State<Matches>().waiting.push_back({.room = his,
                                             .captain = crew[i],
                                             .mode = mode,
                                             .team = team,
                                             .isPlayed = mate.isPlayed,
                                             .onSail = std::exchange(onSail, nullptr)});
    if (mate.isPlayed) his.Send(SM_ROOM_MATCH_ENTER, {.waittime = 5, .can_Cancel = true, .Mode = mode});
  }
  // Called once, after the last mate is in the list. A check between two of them could begin a
  // battle with half a team.
  Queue(room, mode);
}

static void TellSearch(Room& room, std::uint32_t mode, int ship) {
  TSM_ROOM_MATCH_ENTER search{.waittime = 5, .can_Cancel = true, .Mode = mode, .selectWarshipId = std::uint32_t(ship)};
  // A wished wait replaces the usual 5 seconds shown to the player, and offers are added to the
  // search only then.
  if (gWishes.wait) {
    search.waittime = std::uint32_t(gWishes.wait);
    AddOffers(room, search);
  }
  room.Send(SM_ROOM_MATCH_ENTER, search);
}
const Answer kEnterMatch{CM_ROOM_MATCH_ENTER, [](Room& room, const TCM_ROOM_MATCH_ENTER& ask) {
                           // Comes before the new entry, so that asking twice leaves him in the
                           // list once. His old team loses its place with him, and an earlier
                           // offer is paid back before his fuel is looked at.
                           ForgetAll(room, {room.role});
                           if (!CanBurn(room, FuelFor(ask.Mode))) return;
                           room.State<Matches>().waiting.push_back(
                               {room, CaptainFor(room, int(ask.ShipID), int(ask.Mode)), ask.Mode, ask.MapId});
                           TellSearch(room, ask.Mode, int(ask.ShipID));
                           Queue(room, ask.Mode);
                         }};
// Whose client was started again still waits.
const Event kWaitsOn{EachLogin, [](Room& room) {
                       for (auto& applicant : room.State<Matches>().waiting)
                         if (applicant.isPlayed && applicant.room.role == room.role) {
                           // The new login's room replaces the stored one, through which he is
                           // later looked for, sent to and seated.
                           applicant.room = room;
                           TellSearch(room, applicant.mode, applicant.captain.ship);
                         }
                     }};
const Answer kCancelMatch{CM_ROOM_MATCH_CANCEL, [](Room& room) {
                            constexpr float kMoment = 2;
                            // His mates are told at once that the search is over. He himself gets
                            // the cancel message first and the leave message two seconds later.
                            for (const auto& applicant : Forget(room))
                              if (Room other = applicant.room; applicant.isPlayed && other.role != room.role)
                                other.Send(SM_ROOM_MATCH_LEAVE);
                            room.Send(SM_ROOM_CANCEL_MATCH, {.waittime = std::uint32_t(kMoment)});
                            room.after(kMoment, [room]() mutable {
                              // He may have entered again within those two seconds. The late
                              // message would then end a search that has just begun.
                              if (!IsQueued(room)) room.Send(SM_ROOM_MATCH_LEAVE);
                            });
                          }};
// Matches within his country, if he likes.
const Answer kFilterCountry{CM_SET_FILTER_COUNTRY, [](Room& room, const TCM_SET_FILTER_COUNTRY& ask) {
                              room.Kept(SM_UPDATE_FILTER_COUNTRY_SET).is_open_filter = ask.is_open_filter;
                              room.Tell(SM_UPDATE_FILTER_COUNTRY_SET);
                            }};
// The choice is kept with the player, so each login shows him what he set before.
const Event kTellsFilter{EachLogin, [](Room& room) { room.Tell(SM_UPDATE_FILTER_COUNTRY_SET); }};
}
