// Doors to screens that aren't built yet. Who builds one defines its door beside it and deletes it here.
#include "ui/common/toasts.h"
#include "ui/doors.h"

void StartToMatchGame(int matchMode, std::uint32_t) { NOT_BUILT_YET(Format("the queue of mode {0}", matchMode)); }
void OpenQuickUI(int panel, const std::string&) { NOT_BUILT_YET(Format("quick panel {0}", panel)); }
void OpenCurrencyShop(int currencyType) { NOT_BUILT_YET(Format("the shop for currency {0}", currencyType)); }
void ShowItemToast(const List<ToastData>& data) { NOT_BUILT_YET(Format("the screen of {0} rewards", data.size())); }
