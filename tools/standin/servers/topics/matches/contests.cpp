// What rankings go by, what their places bring, and when.
#include "tools/standin/servers/topics/matches/contests.h"

#include "data/tables/queries.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
using namespace PROTO_RANKING;

namespace standin {
using FromRules = List<Contest> (*)();
static List<FromRules>& Unread() {   // the rules are there only when somebody asks
  static List<FromRules> all;
  return all;
}
static List<Contest>& KnownContests() {
  static List<Contest> all;
  return all;
}
static const List<Contest>& AllContests() {
  auto& all = KnownContests();
  // The exchange empties the list, so each function is read once. Its contests go behind those
  // already known, and FindContest takes the first of a type.
  for (const FromRules read : std::exchange(Unread(), {}))
    for (const Contest& contest : read()) all.push_back(contest);
  return all;
}
Contests::Contests(std::initializer_list<Contest> contests) {
  for (const Contest& contest : contests) KnownContests().push_back(contest);
}
Contests::Contests(FromRules fromRules) { Unread().push_back(fromRules); }
// The pointer leads into the list, so registering must be over before anybody keeps one.
const Contest* FindContest(std::uint32_t type) {
  const auto& all = AllContests();
  const auto found = std::ranges::find(all, type, &Contest::type);
  return found == all.end() ? nullptr : &*found;
}

static std::int64_t EndOf(Room& room, const Contest& contest) {   // 0: it isn't on
  return contest.end ? contest.end(room) : EndOfActivity(room, contest.activity);
}
// With neither, a ranking runs for good: its points count at any time and EndContests passes it
// by.
static bool Ends(const Contest& contest) { return contest.end || contest.activity; }
std::int64_t EndOfWeek(Room& room) { return Later(room.time(), "Monday"); }

const NumberName kContestPoints{"points in ranking {0}"};
// The type must be that of a known contest. The sum stops at 0: 5 and -8 make 0. While a contest
// that ends isn't on, nothing changes.
void AddPoints(Room& room, std::uint32_t type, std::int64_t points) {
  const Contest* contest = FindContest(type);
  std::int64_t& his = room.Number(kContestPoints, type);
  if (!Ends(*contest) || EndOf(room, *contest)) his = std::max<std::int64_t>(his + points, 0);
}
// Turns a best result into a difference: after 40, a 55 adds 15. Reading the number again makes
// the answer false also when the ranking isn't on.
bool ReachPoints(Room& room, std::uint32_t type, std::int64_t points) {
  const std::int64_t before = room.Number(kContestPoints, type);
  if (points > before) AddPoints(room, type, points - before);
  return room.Number(kContestPoints, type) > before;
}
std::uint64_t DeedIn(Room& room, const Contest& contest, std::uint32_t event) {
  return contest.deed ? contest.deed(room, event) : std::uint64_t(room.Number(kContestPoints, contest.type));
}
// Without a function of its own, place 1 has the best and place 13 half of it: 9200 * 12 / 24 =
// 4600.
std::uint64_t DeedOfOthers(const Contest& contest, std::uint32_t place) {
  return contest.others ? contest.others(place) : contest.best * 12 / (11 + place);
}

// Prizes: what the list shows is what is paid

constexpr std::uint32_t kGoldPrize = 2101, kDiamondPrize = 2102;   // of StdItem_Stuff
using PlacePrize = PROTO_RANKING::TItem;
List<PrizeBand> UsualPrizes() { return {{1, 1, 1000}, {2, 2, 700}, {3, 3, 500}, {4, 10, 300}, {11, 50, 120}}; }
static void AddBands(List<Ref<TRankRewardData>>& all, const Contest& contest, std::uint32_t event) {
  // The usual bands stand in only when the contest pays by letter and names neither bands nor a
  // prize function.
  const bool isUsual = contest.bands.empty() && contest.letter && !contest.prizes;
  const std::uint32_t page = event ? event : contest.activity;   // which lists them
  for (const auto& [first, last, diamonds, goldForEach] : isUsual ? UsualPrizes() : contest.bands) {
    List<Ref<PlacePrize>> prizes{PlacePrize{kDiamondPrize, diamonds}};
    // The first usual band gives 1000 diamonds and 1000 * 200 = 200000 gold.
    if (goldForEach) prizes.push_back(PlacePrize{kGoldPrize, diamonds * goldForEach});
    // RankMax is the first place and RankMin the last, which PrizesOf and AddLooks rely on. The
    // first place keeps the IDs of one ranking apart: type 7 with places 4 to 10 gives 704.
    const auto band = Ref<TRankRewardData>(TRankRewardData{.ID = (event ? event : contest.type) * 100 + first,
                                                           .RankType = contest.type,
                                                           .ActivityID = page,
                                                           .RankMax = first,
                                                           .RankMin = last,
                                                           .Link = contest.activity != 0});
    (contest.isShared ? band->ShareReward : band->Reward) = prizes;
    all.push_back(band);
  }
}
// A band gets a look only if it lies wholly within the look's places: one for 1 to 3 skips the
// band 4 to 10. It joins whichever list is in use, shared or own.
static void AddLooks(const List<Ref<TRankRewardData>>& all) {   // frames, titles and portraits
  for (const ServerRow& look : ServerList("shops/server/won_looks"))
    for (const auto& band : all)
      if (band->RankType == look.Number("ranking") && band->RankMax >= look.Number("first") &&
          band->RankMin <= look.Number("last"))
        (band->ShareReward.empty() ? band->Reward : band->ShareReward).push_back(PlacePrize{look.Number("gift"), 1});
}
// The single 0 lets a contest without events go through the same loops once.
static List<std::uint32_t> EventsOf(const Contest& contest) {
  return contest.events ? contest.events() : List<std::uint32_t>{0};
}
static List<Ref<TRankRewardData>> AllPrizes() {
  List<Ref<TRankRewardData>> all;
  for (const Contest& contest : AllContests())
    for (const std::uint32_t event : EventsOf(contest)) AddBands(all, contest, event);
  AddLooks(all);
  return all;
}
static void TellPrizes(Room& room) { room.Send(SM_RANK_REWARD_DATA, {.RewardDatas = AllPrizes()}); }

// Event 0 matches every page of the type. Where several bands match, their prizes add up item by
// item.
static PlacePrizes PrizesOf(std::uint32_t type, std::uint32_t place, std::uint32_t event) {
  const Contest* contest = FindContest(type);
  if (contest && contest->prizes) return contest->prizes(place);
  PlacePrizes goods;
  for (const auto& band : AllPrizes())
    if (band->RankType == type && (!event || band->ActivityID == event) && band->RankMax <= place &&
        place <= band->RankMin)
      for (const auto* prizes : {&band->Reward, &band->ShareReward})
        for (const auto& prize : *prizes) goods[prize->StdItemId] += prize->Count;
  return goods;
}
// A captain without a place, or whose place brings nothing, gets no letter.
void PayPlace(Room& room, std::uint32_t type, std::uint32_t letter, std::uint32_t event) {
  const std::uint32_t place = PlaceIn(room, type, event);
  const PlacePrizes goods = PrizesOf(type, place, event);
  if (place && !goods.empty()) WriteLetter(room, letter, {ToText(place)}, goods);
}

static void PayPlaces(Room& room, const Contest& contest) {
  if (!contest.letter || (contest.isPaid && !contest.isPaid(room))) return;
  for (const std::uint32_t event : EventsOf(contest)) PayPlace(room, contest.type, contest.letter, event);
}

const NumberName kContestEnds{"ranking {0} ends"};
// Each captain has an end of his own, noted at an earlier call; 0 means that none is set. All who
// are due are gathered first, then prizes, whenOver and the reset each go through all of them:
// clearing one captain's points early could move the places of the others.
static void EndContest(Room& anyone, const Contest& contest) {
  List<Room> all, done;
  for (const std::string& role : anyone.roles()) all.push_back(anyone.To(role));
  const auto endFor = [&](Room& his) -> std::int64_t& { return his.Number(kContestEnds, contest.type); };
  for (Room& his : all)
    if (endFor(his) && endFor(his) <= his.time()) done.push_back(his);
  for (Room& his : done) PayPlaces(his, contest);   // while the points of all still stand
  for (Room& his : done)
    if (contest.whenOver) contest.whenOver(his);
  for (Room& his : done) his.Number(kContestPoints, contest.type) = endFor(his) = 0;
  // This reaches those just cleared too, which starts their next round. While the contest isn't
  // on, EndOf gives 0, and it is asked again at the next call.
  for (Room& his : all)
    if (!endFor(his)) endFor(his) = EndOf(his, contest);
}
static void EndContests(Room& anyone) {
  for (const Contest& contest : AllContests())
    if (Ends(contest)) EndContest(anyone, contest);
}
const Events kContests{{EachLogin, TellPrizes}, {SharedSecond, EndContests}};
}
