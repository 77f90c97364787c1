// Marks ships that can rise.
#include "ui/cells/PlayerShipItemButton.h"

#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/warships.h"
#include "data/tables/have_type_ids.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/cells/limited_time.h"

// Shows a ship on a button and marks her if she can be upgraded or raised in rank, with the time
// left of a loan refreshed through Update.
static bool CanRise(const AWarship& ship, const StdWarship& row, bool isStrict) {
  using namespace ShipAdvancement;
  if (CanUpgrade(ship)) return true;
  // Rank 0 is the stricter case: the player's military rank must reach Roleinfo, and a ship of
  // type Bought is refused.
  const bool mayRise = row.level >= 1 && (ship.Rank() != 0 || Datas<Player>().MilitaryRank() >= row.Roleinfo) &&
                       (row.have_type != HaveType::Bought || ship.Rank() != 0) && row.time_limit <= 0;
  return mayRise && (!isStrict || CanPayRank(ship)) && JudgeShipIsNotStageUp(ship);
}

void PlayerShipItemButton::Show(const AWarship& ship, bool isStrict) {
  const auto row = ship.GetStdWarship();
  mFace->Show(ship);
  mShipState.SetActive(row && CanRise(ship, *row, isStrict));
  mLock.SetActive(ship.Warship->LockStatus != 0);
  mShipId = int(ship.StdWarshipID());
  // Update finds the loan by mShipId, so the id must be set before.
  Update();
}
void PlayerShipItemButton::Update() {
  const float end = Datas<Warships>().GetLimitShipById(mShipId);
  mTimeBase.SetActive(end > 0);
  mTime.Set(&Label::text, LimitedTimeLeft(end));
}
