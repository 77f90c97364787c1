// Shows the chosen ship.
#include "lobby/ChosenShip.h"

#include "core/lookups/ship_names.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "lobby/showcase/showcase.h"
#include "tables/StdWarship.h"
#include "ui/framework/screen.h"

// Draws the selected ship from the store, and hides the whole cell while there is no ship or
// something covers it. The arrows change the selection first, then ask for the power of the new
// ship and draw. The answer arrives as an event that draws once more.
void ChosenShip::ReloadDatas() {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  SetRootActive(ship && !mIsCovered);
  if (!ship) return;
  // With a single ship the arrows would lead nowhere.
  const bool hasOthers = Datas<Warships>().GetWarShipListByType(Ship_Type_ALL).size() > 1;
  mNext.SetActive(hasOthers);
  mPrevious.SetActive(hasOthers);
  const Row<StdWarship> row = ship->GetStdWarship();
  mName->text = row->name;
  mClass->text = GameUtil::GetShipTypeName(row->type);
  mStars->spriteName = Format("stars/{0}", row->level);
  const std::uint32_t power = Datas<FightCapacity>().GetShipTotalFightCapacity(ship->StdWarshipID());
  mPower->text = Localise("ID_Adviser_CurCapacity", GameUtil::SpiltMoney(power));
}

void ChosenShip::Cover(bool isCovered) {
  if (std::exchange(mIsCovered, isCovered) != isCovered) ReloadDatas();
}

void ChosenShip::AskForPower() {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  // A power that the dictionary already holds is not asked for again, so this may be called on
  // each step.
  if (ship && !Datas<FightCapacity>().ShipCapacityDic.Contains(ship->StdWarshipID()))
    OnSendToServerShipCapacity(ship->StdWarshipID(), 0);
}

void ChosenShip::OnClickNext() {
  // The selection has to change first, because both calls after it read the selected ship.
  ShowNextShip();
  AskForPower();
  ReloadDatas();
}
void ChosenShip::OnClickPrevious() {
  ShowPreviousShip();
  AskForPower();
  ReloadDatas();
}
void ChosenShip::OnClickBtnShipAdviser() { OpenByName("ShipContrastUILogic", Datas<Warships>().SelectPlayerShip()); }
