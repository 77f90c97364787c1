// Which sprite stands for which level.
#include "core/device_status.h"

#include "core/device/machine.h"
#include "core/stages/battle_clock.h"
#include "core/text/dates.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"

static const char* Signal() {
  const int delay = int(std::min(ArenaSynTime::DelayTime * 500, 5000.f));   // one way, in milliseconds
  return delay < 150 ? "信号3" : delay > 199 ? "信号1" : "信号2";
}

static const char* Battery() {
  static int level = 100;
  static int readAt = -1;   // the minute: the file is not read in each frame
  if (const int minute = Now().minute; std::exchange(readAt, minute) != minute) level = GetBatteryLevel();
  return level < 20 ? "电量1" : level < 90 ? "电量2" : "电量3";
}

void UpdateMobleInfo(Weak<Sprite> net, Weak<Label> time, Weak<Sprite> battery) {
  if (net) net->spriteName = Signal();
  if (time) time->text = ToText(Now(), "HH:mm");
  if (battery) battery->spriteName = Battery();
}
