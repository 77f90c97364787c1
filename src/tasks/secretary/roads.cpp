// Where an entry is done: in battle, on another screen, or on the page of the chosen ship.
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "lobby/play.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "tables/StdHonorType.h"
#include "tables/StdSecretaryTask.h"
#include "tasks/secretary/errands.h"
#include "ui/common/QuickUI.h"
using Secretary::TaskType;

// Takes the player to the place where a secretary's entry is done. GoTo tries the kinds in a fixed
// order: military rank starts play, battles go through GoToBattle, and then a SkipSwitch in the
// table decides before the built-in destinations do. The helpers for the ship page and the honours
// work on the ship chosen at the time of the tap.
static void GoToBattle(int jump) {   // back to his team or room, if he has one
  if (Datas<Team>().IsTheTeam()) return OnClickTeamPlayButton();
  if (Datas<BattleRoom>().RoomData) return void(OpenByName("BattleRoomMainUILogic"));
  QuickUI::ShowQuickUI(jump);
}

static void GoToShipPage(void (ShipResearchBaseUILogic::*panel)()) {
  // Set before the page is opened, so that the page has it when it opens and can go on to the
  // panel.
  GetUI<ShipResearchBaseUILogic>().OnOpenAction = [panel](ShipResearchBaseUILogic& page) { (page.*panel)(); };
  Open<ShipResearchBaseUILogic>(Datas<Warships>().SelectPlayerShip());
}

static void GoToCollection() {
  if (GameUtil::GetStdGlobalVariablesInt(Variable::ResearchIsHandbook) == 1)
    QuickUI::ShowQuickUI(QuickUI_CollectingShipsUILogic);
  else
    QuickUI::ShowQuickUI(QuickUI_YanFaShu, int(Ship_Type_ShipGroup));
}

static void GoToHonours() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  // A ship without a row of honours has nothing to show there, so a message takes the place of the
  // page.
  if (!ship || !FindMetaData<StdHonorType>(int(ship->StdWarshipID())))
    return ShowToast(Localise("ID_Secretary_NotHonor"));
  GoToShipPage(&ShipResearchBaseUILogic::OpenRankPanelFromSecretary);
}

void Secretary::GoTo(const StdSecretaryTask& entry) {
  const auto type = TaskType(entry.TaskChildType);
  if (type == TaskType::MilitaryRank) return OnClickPlayGame();
  // Must come before the general test of SkipSwitch, or a player with a team or room would be led
  // past it.
  if (type == TaskType::PveCareer || type == TaskType::AllBattle || type == TaskType::DiamondBattle)
    return GoToBattle(entry.SkipSwitch);
  if (entry.SkipSwitch) return QuickUI::ShowQuickUI(entry.SkipSwitch);
  if (type == TaskType::Exclusive) return GoToShipPage(&ShipResearchBaseUILogic::OpenExclusivePanelFromSecretary);
  if (type == TaskType::CollectShip) return GoToCollection();
  // Any other kind whose SkipSwitch is 0 falls through, and the tap does nothing.
  if (type == TaskType::PeakGlory) return GoToHonours();
}
