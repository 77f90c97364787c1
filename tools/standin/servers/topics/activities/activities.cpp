// What is on: all that the calendar lists, from the captain's first day, and the peaks' pass with each season. What is
// over leaves his list by itself.
#include "tools/standin/servers/topics/activities/activities.h"

#include "data/global/records.h"
#include "tables/StdESportsSeason.h"
#include "tools/standin/servers/topics/matches/esports.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
using namespace PROTO_ACTIVITY;

namespace standin {
constexpr std::uint32_t kSecondsADay = 24 * 3600, kAlways = 4000000000;   // seconds
constexpr std::uint32_t kPeaksPass = 2052;

void BeginActivity(Room& room, std::uint32_t id, EActivityType type) {
  constexpr std::uint32_t kInNoGroup = 99;
  auto& activities = room.Kept(SM_ACTIVITY).Activitys;
  const auto now = std::uint32_t(room.time()), start = now - kSecondsADay, stop = now + 30 * kSecondsADay;
  if (!FindBy(activities, &TActivity::id, id))
    activities.push_back(TActivity{.id = id,
                                   .type = std::uint32_t(type),
                                   .StartTime = start,
                                   .StopTime = stop,
                                   .Status = EActivityStatus_Open,
                                   .ShowStartTime = start,
                                   .ShowStopTime = stop,
                                   .GroupID = kInNoGroup});
}
std::int64_t EndOfActivity(Room& room, std::uint32_t id) {
  const auto activity = FindBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, id);
  return activity && activity->StartTime <= room.time() && room.time() < activity->StopTime ? activity->StopTime : 0;
}

static TActivity Begin(const ServerRow& row, std::int64_t now) {
  constexpr std::uint32_t kIsland = 2030;   // comes up by itself at the login: not on his first day
  constexpr std::uint32_t kSoon = 16;       // days: what comes later waits for its time, all else is there to be seen
  const std::uint32_t day = row.Number("StartDay"), days = row.Number("Days");
  std::uint32_t start = std::uint32_t(MorningOf(now)) + (row.Number("id") == kIsland ? kSecondsADay
                                                         : day > kSoon               ? (day - 1) * kSecondsADay
                                                                                     : 0);
  std::uint32_t stop = days ? start + days * kSecondsADay : kAlways;
  if (const auto season = esports_season::SeasonAt(now); season && row.Number("id") == kPeaksPass)
    start = std::uint32_t(TimeIn(season->startTime)), stop = std::uint32_t(TimeIn(season->EndTime));
  const std::uint32_t shopDays = row.Number("ShopDays");   // afterwards
  return {.id = row.Number("id"),
          .TypeEx = row.Number("TypeEx"),
          .type = row.Number("type"),
          .title = row.Words("title"),
          .Image = row.Words("Image"),
          .Content = row.Words("Content"),
          .StartTime = start,
          .StopTime = stop,
          .LabelPageOrder = row.Number("LabelPageOrder"),
          .NeedLevel = row.Number("NeedLevel"),
          .ShopID = row.Number("ShopID"),
          .Status = EActivityStatus_Open,
          .ShowStartTime = start,
          .ShowStopTime = stop + shopDays * kSecondsADay,
          .GroupID = row.Number("GroupID"),
          .Group2ID = row.Number("Group2ID")};
}
const NumberName kWasOn{"activity {0} was on"};
static void AddNew(Room& room) {   // a scenario may tell of others, and some are known from before
  auto& activities = room.Kept(SM_ACTIVITY).Activitys;
  for (const ServerRow& row : ServerList("shops/server/activities")) {
    const auto known = FindBy(activities, &TActivity::id, row.Number("id"));
    const bool wasOn = room.Number(kWasOn, row.Number("id"))++ != 0, comesAgain = row.Number("id") == kPeaksPass;
    if (wasOn && (known || !comesAgain)) continue;
    const TActivity told = Begin(row, room.time());
    if (!known) activities.push_back(told);
    if (known && ToText(known->title).empty())   // a feature has set its times only
      known->title = told.title, known->Content = told.Content, known->GroupID = told.GroupID,
      known->Group2ID = told.Group2ID, known->LabelPageOrder = told.LabelPageOrder;
  }
}
static void TellActivities(Room& room) {
  AddNew(room);
  room.Tell(SM_ACTIVITY);
}
static void EndOld(Room& room) {
  auto& activities = room.Kept(SM_ACTIVITY).Activitys;
  for (const auto& activity : List<Ref<TActivity>>(activities))
    if (activity->ShowStopTime < room.time()) {
      RemoveBy(activities, &TActivity::id, activity->id);
      room.Send(SM_ACTIVITY_CLOSE, {.id = activity->id});
      if (activity->id == kPeaksPass) TellActivities(room);
    }
}

const Answers kActivities{{CM_ACTIVITY, TellActivities}};
const Events kCalendar{{EachLogin, TellActivities}, {EachSecond, EndOld}};
}
