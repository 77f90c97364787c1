// Keeps them in a file of this device.
#include "ui/common/reminders.h"

#include "core/device/path_manager.h"
#include "core/text/dates.h"
#include "data/global/player/player.h"
#include "engine/device/preferences.h"

static Preferences& Reminders() {
  static Preferences reminders;
  reminders.Open(PathManager::GetPersistentPath() + "reminders.json");
  return reminders;
}
// Sign "shop" of role 12 on 31 January 2026 gives "shop~12~20260131". The next day has another
// key, which isn't in the file yet, so the reminder is on again.
static std::string KeyOfToday(const std::string& sign) {   // "0": off
  return Format("{0}~{1}~{2}", sign, Datas<Player>().RoleId(), ToText(Now(), "yyyyMMdd"));
}

bool IsOffToday(const std::string& sign) { return Reminders().Get<std::string>(KeyOfToday(sign), "1") != "1"; }
void SetOffToday(const std::string& sign, bool isOff) {
  // Keep this reference until Save: calling Reminders() again in between would reopen the file
  // before the change is written.
  Preferences& reminders = Reminders();   // each call reads the file anew
  reminders.Set(KeyOfToday(sign), isOff ? "0" : "1");
  reminders.Save();
}
