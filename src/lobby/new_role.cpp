// A player without a role makes one before the lobby opens.
#include "core/game_manager.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/server_settings.h"
#include "engine/scene/routine.h"
#include "ui/doors.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"

// Opens the role screen, takes the loading screen away and clears both flags once the role screen
// has closed. If it can't be opened, the flags stay as they are.
static Routine NewRoleEnter() {
  const auto isThere = [] { return IsOpenByName("NewRoleUILogic"); };
  if (!OpenByName("NewRoleUILogic")) co_return;
  GameManager::UIManager().CloseLoadingUI();
  // Without this wait the next one could end at once, before the screen is up.
  co_await Until(isThere);
  co_await Until([isThere] { return !isThere(); });
  Datas<LobbyState>().EnterXinshouScene = Datas<LobbyFlags>().NewRole = false;
}
void ShowCreateActorUI() { NewRoleEnter(); }
