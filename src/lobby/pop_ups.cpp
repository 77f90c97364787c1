// What the lobby shows by itself, one after another.
#include "core/game_manager.h"
#include "data/global/player/player.h"
#include "lobby/DepotMainUILogic.h"
#include "ui/common/toasts.h"
#include "ui/doors.h"
#include "ui/framework/ui_manager.h"

static bool IsMainScreenOnTop() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  return top && dynamic_cast<DepotMainUILogic*>(top.Get()) && top->IsVisible();
}

void UpdateLobbyPopUps() {
  Player& player = Datas<Player>();
  if (!player.NavalPortsLevelUp && !player.MMilitaryRankLevelUp) return;
  if (!IsMainScreenOnTop() || AreToastsShown()) return;
  if (std::exchange(player.NavalPortsLevelUp, false))
    OpenByName("NavalPortsLevelUpUILogic");
  else if (std::exchange(player.MMilitaryRankLevelUp, false))
    OpenByName("MilitaryRankLeveUpUILogic");
}
