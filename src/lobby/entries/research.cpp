// The research of ships: her page, the tree, the star map.
#include "lobby/entries/research.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/variable_ids.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;
using enum RedPontStateController::ERedPonntState;

// Leads to research in one of two ways: a global variable of 1 opens the handbook of ships, any
// other value the research tree. The lobby's button comes through here with Ship_Type_ALL, which
// reaches the tree as an empty Any; another type is passed on as it is.
void OpenResearch(int shipType) {
  const bool isHandbook = GameUtil::GetStdGlobalVariablesInt(Variable::ResearchIsHandbook) == 1;
  // The handbook gets no argument, so shipType matters only to the tree.
  if (isHandbook)
    OpenByName("CompleteShipsHandBookUILogic");
  else
    OpenByName("ResearchTreeUILogic", shipType == Ship_Type_ALL ? Any() : Any(shipType));   // none: where it was
}
static void OnClickShowResearchTree() { OpenResearch(Ship_Type_ALL); }
static void OnClickShowWeaponUpdateUI() { OpenByName("ShipResearchBaseUILogic", Datas<Warships>().SelectPlayerShip()); }

// HasResearchNews checks the same eYanFa that the research entry names as seen: once that state is
// set, finished tasks no longer count as news.
const LobbyEntry kEntries[]{
    {"ResearchButton", "ID_Research1", OnClickShowResearchTree, YanFa, {.hasNews = HasResearchNews, .seen = eYanFa}},
    {"WeaponButton", "ID_Qianghua", OnClickShowWeaponUpdateUI, QiangHua, {.hasNews = HasWeaponNews}},
    {"StarMapButton", "ID_Pet_StarAtlasName", "StarMapUILogic", StarMap, {.name = StarMapName}},
};
