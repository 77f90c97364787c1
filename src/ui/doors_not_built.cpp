// Doors to screens that aren't built yet. Who builds one defines its door beside it and deletes it here.
#include "ui/doors.h"

void OpenLobbyScreens() { NOT_BUILT_YET("the lobby's screens"); }
void UpdateLobbyPopUps() {}
void ShowNetWorkOutageUI(Outage) { NOT_BUILT_YET("the outage screen"); }
void HideNetWorkOutageUI() {}
void Ask(const Question& question) {
  NOT_BUILT_YET("dialogs");
  LogWarn(Ui, "would ask: {0}", question.text);
}
