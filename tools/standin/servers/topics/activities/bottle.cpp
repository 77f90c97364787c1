// The bottle that drifts in the harbour in a captain's first week. There is something in it, several times a day.
#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_COLOR_EGG;

namespace standin::bottle {
// Hands out finds from a bottle, up to three a day and two hours apart, while the activity of type
// ID_ColorEgg runs. Count and time of the last opening live in the kept SCM_EGG_INFO, which this
// function fills on first use, so the others reach it through here. The morning sets back the
// count but not the time, so the pause reaches across the night.
static TEgg& Bottle(Room& room) {
  constexpr std::uint32_t kADay = 3, kPause = 2 * 3600;   // seconds
  auto& bottle = room.Kept(SCM_EGG_INFO).ColorEgg_info;
  if (!bottle) bottle = TEgg{.TodayOpenCountMax = kADay, .RefreshCycle = kPause};
  return *bottle;
}
static bool IsAfloat(Room& room) {
  const auto event = FindBy(room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::type,
                            std::uint32_t(PROTO_ACTIVITY::ID_ColorEgg));
  // The start belongs to the event, the stop no longer does.
  return event && event->StartTime <= room.time() && room.time() < event->StopTime;
}

static void Tell(Room& room) {
  // Called for its side effect: without it a first request would be answered with no bottle.
  Bottle(room);
  room.Tell(SCM_EGG_INFO);
}
static void Open(Room& room) {
  constexpr std::uint32_t kGold = 2101, kMuchGold = 3000;
  constexpr auto kFinds = std::to_array<std::pair<std::uint32_t, std::uint32_t>>(
      {{2102, 10}, {1200101, 1}, {1200501, 2}, {1202001, 1}});   // diamonds, fuel, logbooks, a crate
  TEgg& bottle = Bottle(room);
  // Opened at 10:00, it can be opened again from 12:00 on.
  const bool isRefilled = bottle.LastOpenedTime + bottle.RefreshCycle <= room.time();
  if (!IsAfloat(room) || !isRefilled || bottle.TodayOpendCount >= bottle.TodayOpenCountMax)
    return room.Send(SCM_EGG_ERROR, {.error = PROTO_ERROR::eError_Activity_Closed});
  bottle.LastOpenedTime = std::uint32_t(room.time());
  ++bottle.TodayOpendCount;
  room.Send(SCM_EGG_OPEN, {.LastOpenedTime = bottle.LastOpenedTime, .TodayOpendCount = bottle.TodayOpendCount});
  // Drawn in addition to the gold, which comes with each opening.
  const auto& [item, count] = Drawn(kFinds);
  const Together panel(room);
  Give(room, kGold, kMuchGold);
  Give(room, item, count);
}
static void Refill(Room& room) { Bottle(room).TodayOpendCount = 0; }

const Answers kBottle{{CSM_EGG_INFO, Tell}, {CSM_EGG_OPEN, Open}};
const Events kMornings{{EachMorning, Refill}};
}
