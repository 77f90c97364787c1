// Red points of the lobby's buttons for activities. A feature tells how its type is asked:
// static const ActivityRedPoint kFishing{44, SmallGameFishingRedPoint};
#pragma once
#include "engine/lang.h"

namespace PROTO_ACTIVITY {
struct TActivity;
}

struct ActivityRedPoint {
  using Asks = bool (*)(int activityId);
  ActivityRedPoint(std::uint32_t activityType, Asks hasRedPoint);
};
bool IsRedPoint(std::uint32_t activityType, int activityId);   // false: nobody knows that type

// The activity centre, and its red points
bool IsInCentre(const PROTO_ACTIVITY::TActivity& activity);   // others have screens of their own
List<Ref<PROTO_ACTIVITY::TActivity>> EventsInCentre();        // that it shows now
bool ActivityPointShow(const List<Ref<PROTO_ACTIVITY::TActivity>>& activities);

bool HasActivityNews(const PROTO_ACTIVITY::TActivity& activity);   // it has something to take

// For the lobby's buttons, and whoever else asks
bool HasActivityNews();
Ref<PROTO_ACTIVITY::TActivity> EventWithPrize();   // for a sign-in or done tasks; none: all was taken
