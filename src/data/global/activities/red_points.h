// Red points of the lobby's buttons for activities. A feature tells how its type is asked:
// static const ActivityRedPoint kFishing{44, SmallGameFishingRedPoint};
#pragma once
#include "engine/lang.h"

struct ActivityRedPoint {
  using Asks = bool (*)(int activityId);
  ActivityRedPoint(std::uint32_t activityType, Asks hasRedPoint);
};
bool IsRedPoint(std::uint32_t activityType, int activityId);   // false: nobody knows that type
