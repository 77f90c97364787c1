// Warnings stand in one row, each as long as its cause lasts.
#include "battle/hud/BattleInfoLogic.h"
#include "battle/ships/PlayerShipController.h"

// Picks the warnings whose cause holds and fills the row with them in the order of the table. Each
// call takes 0.1 off every running timer, so the calls must come a tenth of a second apart: a
// timer at 0.25 shows its warning for two calls and is out at the third.
void BattleWarnings::Update(ShipController& ship) {
  struct Row {
    bool isOn;
    const char *icon, *text;
  };
  const auto isRunning = [](float& seconds) { return (seconds = std::max(seconds - 0.1f, 0.f)) > 0; };
  const Row rows[] = {{ship.Player().BeFound, "sight", "ID_BattleDianDeng"},
                      {isRunning(mCarrierTime), "strike", "ID_HangMuBeAttack"},
                      {isRunning(mSubmarineTime), "depth", "ID_QianTingBeAttack"},
                      {isRunning(mAircraftTime), "strike", "ID_EnimyAirforceFound"},
                      {isRunning(mNoAircraftTime), "cross", "ID_AllAirforceDie"},
                      {mIsLocked, "aim", "ID_LockedByMissile"}};
  List<const Row*> shown;
  std::uint32_t bits = 0;
  for (std::size_t i = 0; i < std::size(rows); ++i)
    if (rows[i].isOn) shown.push_back(&rows[i]), bits |= 1u << i;
  // The first and third warning together give bits 1 and 4, so 5. While the number stays the same
  // the cells are left alone.
  if (std::exchange(mShown, bits) == bits) return;
  mGrid.Fill(shown.size(), [&](Warning& cell, int i) {
    cell.mIcon->spriteName = shown[i]->icon;
    cell.mText->text = Localise(shown[i]->text);
  });
}
