// One notice for each building and kind.
#include "handlers/port/port_notices.h"

#include "core/device/game_prefs.h"
#include "core/device/later_notices.h"
#include "engine/lang/localise.h"

static int IdOf(int building, int kind) { return building * 1000 + kind; }

void RemovePushMessage(int building, int kind) { ForgetLaterNotice(IdOf(building, kind)); }
void PushMessage(int building, int kind, std::int64_t delay) {
  const PrefsType setting = kind <= 2   ? PrefsType_PushNotification_Building
                            : kind <= 7 ? PrefsType_PushNotification_Research
                                        : PrefsType_PushNotification_Harvest;
  const std::string text = kind == 100              ? "ID_NavalPort_Push_TypeNone2"
                           : kind == 101            ? "ID_NavalPort_Push_TypeNone1"
                           : kind >= 1 && kind <= 7 ? "ID_NavalPort_Push_Type" + std::to_string(kind)
                                                    : "";
  if (!text.empty() && GamePrefs::GetBoolValue(setting, true))
    SetLaterNotice({IdOf(building, kind), Localise(text), delay});
}
