// Doors to screens that aren't built yet. Who builds one defines its door beside it and deletes it here.
#include "ui/common/toasts.h"
#include "ui/doors.h"

void ShowGetWarShip(Row<StdWarship>, bool) { NOT_BUILT_YET("the show of a new ship"); }
void StartToMatchGame(int matchMode, std::uint32_t) { NOT_BUILT_YET(Format("the queue of mode {0}", matchMode)); }
