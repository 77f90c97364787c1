// Finds the next free fuel.
#include "data/global/player/daily_gains.h"

#include "core/text/server_time.h"
#include "messages/PROTO_STAMINA.h"

// Leaves in mNextGetInfo the first untaken hours that haven't ended, or null, and tells whether
// they have already begun.
bool DailyGains::GetNextStaminaTime() {
  const float now = GameTime();
  mNextGetInfo = nullptr;
  for (const auto& [id, hours] : StaminaGetInfo)
    if (!hours->IsGeted && now < float(hours->EndTime)) {
      mNextGetInfo = hours;
      return now > float(hours->BeginTime);
    }
  return false;
}
