// Adds up all that raises something. Boosts that are items run for a while, others come with the hour.
#include "tools/standin/servers/topics/player/boosts.h"

#include "data/tables/queries.h"
#include "messages/PROTO_RATEMANAGE.h"
#include "tables/StdGroupOpenTimes.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_RATEMANAGE;

namespace standin {
using Source = int (*)(Room&, Boost);
// Boosts objects are made before main, in files whose order isn't fixed. A static inside the
// function exists as soon as the first of them needs it, which one at namespace scope wouldn't
// guarantee.
static List<Source>& Sources() {
  static List<Source> sources;
  return sources;
}
Boosts::Boosts(Source by) { Sources().push_back(by); }
// Every source is asked for every kind, so it must answer 0 for those it doesn't raise. A sum may
// be negative.
static int SumOf(Room& room, Boost kind) {
  int sum = 0;
  for (const Source by : Sources()) sum += by(room, kind);
  return sum;
}
// A negative sum counts as 0, since it would turn into a huge unsigned number.
std::uint32_t PercentOf(Room& room, Boost kind) { return std::uint32_t(std::max(SumOf(room, kind), 0)); }
// 30 per cent make 140 of 200. From 100 per cent on nothing is left, and the cap keeps the
// subtraction from wrapping.
std::uint32_t Lowered(Room& room, Boost kind, std::uint32_t base) {
  return base * (100 - std::min(PercentOf(room, kind), 100u)) / 100;
}
// Kinds before FleetPlaces are per cent, the others plain numbers: 15 on a base of 200 make 230
// for Gold, 10 on 50 make 60 for FleetPlaces. A new kind must stand on the right side of
// FleetPlaces. Unlike in PercentOf, a negative sum lowers the base here, down to 0 at most.
std::uint32_t Raised(Room& room, Boost kind, std::uint32_t base) {
  const int by = SumOf(room, kind);
  return std::uint32_t(std::max(kind < Boost::FleetPlaces ? int(base) * (100 + by) / 100 : int(base) + by, 0));
}

static bool IsNow(Room& room, const StdGroupOpenTimes& hours) {
  constexpr int kWeek = 7;   // Sunday is its last day, or 0
  const int second = SecondsOfDay(room.time());
  // Both ends belong to the time. Hours that pass midnight need a row for each day, as the opening
  // has to come before the close.
  return hours.Week % kWeek == WeekdayOf(room.time()) && hours.ShowOpentime <= second && second <= hours.ShowClose;
}
// Hours that overlap add up. The `day` of each row must name an existing row of StdGroupOpenTimes.
static int RaisedByTheHour(Room& room, Boost kind) {   // as the lobby says below its battles
  int percent = 0;
  for (const ServerRow& row : ServerList("shops/server/happy_hours"))
    if (row.Number("raises") == std::uint32_t(kind) &&
        IsNow(room, *GetMetaData<StdGroupOpenTimes>(int(row.Number("day")))))
      percent += int(row.Number("percent"));
  return percent;
}
const Boosts kHappyHours{RaisedByTheHour};

constexpr int kBoosts = 11;   // item_type

static Row<StdItem_Buff> BuffOf(const StdItem_Stuff& item) {
  return FindMetaData<StdItem_Buff>(item.item_to_xxx_param1);
}
const NumberName kRunsUntil{"item {0} boosts until"};
// Items without a buff are left out, so those who go through this list can use BuffOf without a
// check.
static List<Row<StdItem_Stuff>> Running(Room& room) {
  return RowsWhere<StdItem_Stuff>([&](const StdItem_Stuff& item) {
    return item.item_type == kBoosts && room.Number(kRunsUntil, item.id) > room.time() && BuffOf(item);
  });
}
// A flag for an hour and one for a day are the same boost, which then runs on under the first one's name.
static std::uint32_t RunningAs(Room& room, std::uint32_t id) {
  // Two items are the same boost if their buffs share a name key. If none of that name is running,
  // the item runs under its own id.
  const auto item = FindMetaData<StdItem_Stuff>(int(id));
  const auto buff = item ? BuffOf(*item) : Row<StdItem_Buff>();
  for (const auto& running : Running(room))
    if (buff && BuffOf(*running)->itembuff_name.key == buff->itembuff_name.key) return std::uint32_t(running->id);
  return id;
}

static int RaisedByItems(Room& room, Boost kind) {
  int percent = 0;
  for (const auto& item : Running(room))
    if (const auto buff = BuffOf(*item); buff->value_type == int(kind)) percent += buff->value;
  return percent;
}
const Boosts kBoostItems{RaisedByItems};
std::int64_t BoostEnd(Room& room, std::uint32_t id) { return room.Number(kRunsUntil, RunningAs(room, id)); }

// Sends the seconds left, not the end. The boost must still be running, or the difference would be
// negative and wrap.
static stRateUnit UnitOf(Room& room, std::uint32_t id) {
  return {.stdid = id, .time = std::uint32_t(room.Number(kRunsUntil, id) - room.time())};
}
static void Start(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  const std::uint32_t id = RunningAs(room, std::uint32_t(item.id));
  std::int64_t& until = room.Number(kRunsUntil, id);
  // What still runs is prolonged, and what has ended starts from now: with 600 seconds left, two
  // items of 3,600 each make it run for another 7,800.
  until = std::max(until, room.time()) + std::int64_t(BuffOf(item)->time) * count;
  room.Send(SM_RATEMANAGE_UPDATE, {.unit = UnitOf(room, id)});
}
void StartBoost(Room& room, std::uint32_t id, std::uint32_t count) {
  const auto item = FindMetaData<StdItem_Stuff>(int(id));
  if (item && BuffOf(*item)) Start(room, *item, count);
}
const Uses kStarting{kBoosts, Start};

// If nothing runs, nothing is sent.
static void TellRunning(Room& room) {
  TSM_RATEMANAGE_LIST said;
  for (const auto& item : Running(room)) said.list.push_back(UnitOf(room, std::uint32_t(item->id)));
  if (!said.list.empty()) room.Send(SM_RATEMANAGE_LIST, said);
}
const Event kStillRunning{EachLogin, TellRunning};
}
