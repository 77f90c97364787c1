// Lists all star maps.
#include "ships/page/StarMapEquipPlane.h"

#include "core/device/path_manager.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/queries.h"
#include "handlers/ships/star_maps.h"
#include "ships/page/ShipScreen.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "tables/StdStarAtlas.h"

// Fills the pop-up with one cell for each row of the star map table and leaves the map's id in the
// cell. The cell's two presses act on that id: one asks the server to set the map into the ship,
// the other opens the atlas at it.
void StarMapEquipPlane::ReloadDatas() {
  const auto maps = EveryRow<StdStarAtlas>();
  mMaps.Fill(maps.size(), [&](MapItem& cell, int i) {
    cell.mMap = std::uint32_t(maps[i]->id);
    cell.mName->text = maps[i]->starAtlasName;
    cell.mIcon->path = PathManager::GetStarCardIconPath(maps[i]->starCardIcon);
    cell.mGround->path = PathManager::GetStarCardIconPath(maps[i]->starCardBasemap);
  });
}

void StarMapEquipPlane::MapItem::OnWear() {
  // The ship is the one in preview on the ship screen around this pop-up.
  SendToServerStarMapInlay(Owner<ShipScreen>().PreviewShipData()->StdWarshipID(), mMap, true);
  Owner<StarMapEquipPlane>().Close();
}
void StarMapEquipPlane::MapItem::OnJump() {
  Owner<StarMapEquipPlane>().Close();
  StarAtlasUILogic::OpenUI(mMap, 1);
}
