/*
 * Words the time that is left until `end`: a duration above 60 whole seconds, otherwise a fixed
 * notice.
 */
#include "ui/cells/limited_time.h"

#include "core/text/durations.h"
#include "engine/lang/localise.h"

std::string LimitedTimeLeft(float end) {
  constexpr int kMinute = 60;   // seconds
  const int seconds = int(GameUtil::RealtimeDelayTimer(end));
  // 60.9 seconds were cut to 60 above and already give the notice.
  return seconds > kMinute ? GameUtil::RefreshTimeString(seconds, true) : Localise("ID_LimitedTimeArrive");
}
