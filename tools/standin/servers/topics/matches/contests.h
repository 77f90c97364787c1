// Rankings of what captains have done. Each stands beside its feature and pays by itself when its time is over, also
// those who are away: by letter, what the list of its prizes shows.
//   const Contests kSprint{{.type = eRankingType_ActPhoto_Score_Role, .best = 2400, .activity = 2010, .letter = 28}};
//   AddPoints(room, eRankingType_ActPhoto_Score_Role, 15);
#pragma once
#include "messages/PROTO_RANKING.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
struct PrizeBand {   // for the places from the first to the last
  std::uint32_t first, last, diamonds, goldForEach = 200;
};
struct Contest {
  std::uint32_t type = 0;                                          // ERankingType
  std::function<std::uint64_t(Room&, std::uint32_t event)> deed;   // by which he has his place; none: his points
  std::uint64_t best = 9200;                                       // of those whom nobody plays
  std::function<std::uint64_t(std::uint32_t place)> others;        // of all of them; none: they fall off from the best
  std::uint32_t activity = 0;                                      // which it ends with
  std::function<std::int64_t(Room&)> end;                          // or else when; 0: it isn't on
  std::function<PlacePrizes(std::uint32_t place)> prizes;          // where pages read them in the rules
  List<PrizeBand> bands;                                           // or else; none: the usual, if it pays by itself
  bool isShared = false;                                           // each member of the fleet gets them
  std::uint32_t letter = 0;   // of StdMailTemplate, its first value is the place; 0: it doesn't pay by itself
  List<std::uint32_t> (*events)() = nullptr;   // which have places and prizes of their own; none: there is one
  std::function<bool(Room&)> isPaid;           // what else a prize takes; none: a place is enough
  std::function<void(Room&)> whenOver;         // what else the end brings each captain; none: nothing
};
struct Contests {
  Contests(std::initializer_list<Contest> contests);
  Contests(List<Contest> (*fromRules)());
};
const Contest* FindContest(std::uint32_t type);   // none: that ranking goes by something else

void AddPoints(Room& room, std::uint32_t type, std::int64_t points);     // while it is on; they count for that time
bool ReachPoints(Room& room, std::uint32_t type, std::int64_t points);   // the best of them counts; false: it wasn't
std::uint64_t DeedIn(Room& room, const Contest& contest, std::uint32_t event = 0);
std::uint64_t DeedOfOthers(const Contest& contest, std::uint32_t place);
List<PrizeBand> UsualPrizes();
std::int64_t EndOfWeek(Room& room);

// For what ends in a way of its own, such as a war: the prizes of the place that he has now.
void PayPlace(Room& room, std::uint32_t type, std::uint32_t letter, std::uint32_t event = 0);
}
