// Doors to screens that aren't built yet. Who builds one defines its door beside it and deletes it here.
#include "ui/doors.h"

void OpenLobbyScreens() { NOT_BUILT_YET("the lobby's screens"); }
void UpdateLobbyPopUps() {}
