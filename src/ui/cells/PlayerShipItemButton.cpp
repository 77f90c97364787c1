// Finds the signs of a ship's grades.
#include "ui/cells/PlayerShipItemButton.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/snapshots.h"
#include "tables/StdWarship.h"

static bool CanRise(const AWarship& ship) {
  using namespace ShipAdvancement;
  return ship.GetStdWarship()->time_limit <= 0 && (JudgeShipIsNotStageUp(ship) || CanPromoteSixShip(ship));
}

void PlayerShipItemButton::Show(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row) return;
  const int rank = int(ship.Rank()), leaves = PlayerShipHelper::GetYeZiLevel(rank, row->level);
  if (SnapShotResManager::isUseSnapshot())
    SnapShotResManager::SetSnapshotTextureRes(*row, *mShipIcon);
  else
    mShipIcon->path = PathManager::GetShipIconPath(row->icon_id);
  mShipName->text = row->name;
  mShipName->color = GameUtil::GetShipNameColor(row->level);
  mShipStage->spriteName = PlayerShipHelper::SetInfoNewByStage(rank, row->level);
  mShipType->spriteName = PlayerShipHelper::GetNewShipType_D(row->type);
  mShipStar->spriteName = Format("stars/{0}", row->level);
  mAddLv->text = leaves > 0 ? Format("{0}+{1}", PlayerShipHelper::GetRankColor(rank, row->level, 0), leaves) : "";
  mShipElite.SetActive(ship.Warship->Elitewarship == 1);
  mShipState.SetActive(CanRise(ship));
}
