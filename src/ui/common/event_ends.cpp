/*
 * Tells whether an event has ended and closes screens whose event has. Activities seen once are
 * remembered, so one that later disappears from the entries counts as over, while one never seen
 * doesn't.
 */
#include "ui/common/event_ends.h"

#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ACTIVITY.h"
#include "ui/framework/screen.h"

namespace {
struct KnownEvents : Facet {
  List<int> ids;
};
}

bool IsEventOver(int activity) {
  const auto event = Datas<Activities>().GetActivityEntryByActivityId(std::uint32_t(activity));
  auto& known = Datas<KnownEvents>().ids;
  if (!event) return known.Contains(activity);   // the servers no longer tell of it
  if (!known.Contains(activity)) known.push_back(activity);
  return CurServerTime() > std::int64_t(std::max(event->StopTime, event->ShowStopTime));
}
void LeaveWithEvent(Screen& screen, int activity) {
  constexpr double kLeaving = 2;   // seconds, at most
  // Shared by all screens, so that several closing together give one toast. The negative start
  // lets the first one through.
  static double sToldAt = -kLeaving;
  if (!IsEventOver(activity)) return;
  screen.Close();
  if (gClock.seconds - std::exchange(sToldAt, gClock.seconds) > kLeaving)
    ShowToast(Localise("ID_ActivityHasEnded"), Refusal);
}
