// Marks ships that can rise.
#include "ui/cells/PlayerShipItemButton.h"

#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "tables/StdWarship.h"

static bool CanRise(const AWarship& ship, const StdWarship& row, bool isStrict) {
  using namespace ShipAdvancement;
  if (CanUpgrade(ship)) return true;
  const bool mayRise = row.level >= 1 && (ship.Rank() != 0 || Datas<Player>().MilitaryRank() >= row.Roleinfo) &&
                       (row.have_type != 1 || ship.Rank() != 0) && row.time_limit <= 0;
  return mayRise && (!isStrict || CanPayRank(ship)) && JudgeShipIsNotStageUp(ship);
}

void PlayerShipItemButton::Show(const AWarship& ship, bool isStrict) {
  const auto row = ship.GetStdWarship();
  mFace->Show(ship);
  mShipState.SetActive(row && CanRise(ship, *row, isStrict));
}
