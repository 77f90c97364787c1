// One notice for each building and kind.
#include "handlers/port/port_notices.h"

#include "core/device/game_prefs.h"
#include "core/device/later_notices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"

using namespace PROTO_NAVALPORTBUILDING;

// Plans and cancels the device's notices under a number made of building and kind: building 3 with
// kind 2 gives 3002, and with kSuppliesFull 3100. Kinds must stay below 1000, or two buildings
// could share a number. The same pair must be given to cancel a notice as to set it.
static int IdOf(int building, int kind) { return building * 1000 + kind; }

void RemovePushMessage(int building, int kind) { ForgetLaterNotice(IdOf(building, kind)); }
void PushMessage(int building, int kind, std::int64_t delay) {
  // The order of the tests matters: each upper bound relies on the lower kinds having been taken
  // already.
  const PrefsType setting = kind <= WorkType_02   ? PrefsType_PushNotification_Building
                            : kind <= WorkType_07 ? PrefsType_PushNotification_Research
                                                  : PrefsType_PushNotification_Harvest;
  const std::string text = kind == kSuppliesFull ? "ID_NavalPort_Push_TypeNone2"
                           : kind == kStoreFull  ? "ID_NavalPort_Push_TypeNone1"
                           : kind >= WorkType_01 && kind <= WorkType_07
                               ? "ID_NavalPort_Push_Type" + std::to_string(kind)
                               : "";
  if (!text.empty() && GamePrefs::GetBoolValue(setting, true))
    SetLaterNotice({IdOf(building, kind), Localise(text), delay});
}
