// The battle laboratory.
#include "data/global/laboratory/training_maps.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "tables/StdWarship.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"

// Opens the laboratory with a list of two numbers, the tab to show and the type of the selected
// ship. With no ship selected the second number is 0, so the ship's table row is not read.
static void OnClickBattleLabMainButton() {
  constexpr int kSupportOfficers = 1;   // EBattleLabMainUIState
  const auto ship = Datas<Warships>().SelectPlayerShip();
  OpenByName("BattleLabMainUILogic", List<int>{kSupportOfficers, ship ? ship->GetStdWarship()->type : 0});
}

const LobbyEntry kEntries[]{
    {"BattleLabMainButton",
     "ID_BattleLabMainTitle",
     OnClickBattleLabMainButton,
     0,
     {.isDue = IsBattleLabDue, .hasNews = HasBattleLabNews}},
};
