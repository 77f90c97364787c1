// Shows a leap before it is paid, and celebrates it afterwards.
#include "ships/leap/LeapScreen.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/leaps.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "ships/leap/ShipUpShowUILogic.h"
#include "ui/common/help.h"
#include "ui/common/jumps/ItemGainJumpUILogic.h"

// Draws the leaps of whatever ship Ship() returns, and carries one out in two halves. A click only
// sends the request; ReceiveZoom, run by the answer, plays the sound, opens the celebration and
// redraws. ReloadDatas fills everything from the ship's present state, so it can run again at any
// change. The effect for the highest leap is put out at each showing and lit in ReceiveZoom alone.
void LeapScreen::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  goMaxPar.SetActive(false);
}

void LeapScreen::ReloadDatas() {
  const Ref<AWarship> ship = Ship();
  if (!ship) return;
  const int level = ShipAdvancement::GetZoomLv(*ship), highest = HighestLeap(*ship);
  mLevels.Fill(highest, [&](CellJumpLv& cell, int i) { cell.Flesh(i, std::uint32_t(level)); });
  mGains.SetActive(highest > 0);
  lblMaxLv->text = Localise(highest > 0 ? "ID_ShipZoom_MaxLv" : "ID_ShipZoom_Never");
  lblProperty->text = Localise(level < highest ? "ID_ShipZoom_NextLevel" : "ID_ShipZoom_MaxLevel");
  const List<PropertyData> gains = GainsOfLeaps(*ship);
  mProperties.Fill(gains.size(), [&](CellProperty& cell, int i) { cell.Reload(gains[i]); });
  ShowCost(*ship);
}

static Cost NextCost(const AWarship& ship) {
  // With 5 leaps, a ship at 3 is asked the cost of leap 4; at 5 there is no leap 6 to look up.
  const int next = ShipAdvancement::GetZoomLv(ship) + 1;
  return next <= HighestLeap(ship) ? CostOfLeap(ship, next) : Cost();
}
void LeapScreen::ShowCost(const AWarship& ship) {
  const Cost cost = NextCost(ship);
  goMaxLv.SetActive(ShipAdvancement::GetZoomLv(ship) >= HighestLeap(ship));
  ShowCosts(mCosts, cost);
  const bool canAsk = cost && ship.Rank() > 0;
  // At most one of the two buttons shows: both need a cost and a rank above 0, and HasItems
  // decides between them.
  btnJump.SetActive(canAsk && cost.HasItems());
  btnGetItem.SetActive(canAsk && !cost.HasItems());
}

void LeapScreen::OnClickJump() {
  const std::uint32_t id = Ship()->StdWarshipID();
  // Before the request, since it resets the score's rise and names the ship whose change is to be
  // counted.
  ShipUpShowUILogic::SetShipID(id);
  SendZOOM_WARSHIP(id);
}
void LeapScreen::OnClickGetItem() {
  List<int> missing;
  for (const CostItem& item : NextCost(*Ship()).Lacking()) missing.push_back(item.itemId);
  ItemGainJumpUILogic::Open(missing);
}
void LeapScreen::ClickHelp() { ShowHelp("ID_Cultivate_Jump_Help"); }

void LeapScreen::ReceiveZoom(std::uint32_t id) {
  constexpr int kLeapt = 149;   // in StdUiSound
  const Ref<AWarship> ship = Ship();
  // The event names its ship; a leap of another one isn't celebrated here.
  if (!ship || ship->StdWarshipID() != id) return;
  UISoundPlayer::PlayUISound(kLeapt);
  Open<ShipUpShowUILogic>();
  // Redraws first, so that the effect plays on a cell that already shows the new level.
  ReloadDatas();
  const int level = ShipAdvancement::GetZoomLv(*ship);
  // Leaps count from 1 and cells from 0: reaching level 3 plays on mLevels[2]. The check keeps the
  // index inside the grid.
  if (level >= 1 && level <= mLevels.Size()) mLevels[level - 1].PlayParEffect();
  if (level == HighestLeap(*ship)) goMaxPar.SetActive(true);
}
