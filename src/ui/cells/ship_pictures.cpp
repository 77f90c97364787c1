// Names the pictures; ships/snapshots.cpp tells how those ships look in their paints.
#include "ui/cells/ship_pictures.h"

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/skins.h"
#include "engine/device/files.h"
#include "engine/widgets/picture.h"
#include "tables/StdWarship.h"

// Both overloads fill image.path, and nothing else of the image. The one for a table row chooses
// between a snapshot and an icon; the one for an AWarship looks up her row, calls the first and
// then adds a suffix for each paint. An icon path P with paints 3 and 7 ends as "P_3_7". Without a
// row the image keeps the path it had.
void SetShipPicture(const StdWarship& ship, Texture& image) {
  if (SnapShotResManager::isUseSnapshot())
    SnapShotResManager::SetSnapshotTextureRes(ship, image);
  else
    image.path = PathManager::GetShipIconPath(ship.icon_id);
}

void SetShipPicture(const AWarship& ship, Texture& image) {
  const auto row = ship.GetStdWarship();
  if (!row) return;
  SetShipPicture(*row, image);
  for (const std::uint32_t paint : PaintsOf(ship)) image.path += Format("_{0}", paint);
}

// The file is looked for at each call and its content is not read, so the answer can change while
// the client runs.
bool SnapShotResManager::isUseSnapshot() { return GameUtil::FileExsit(AssetFile("isUseSnapshot.txt")); }
void SnapShotResManager::SetSnapshotTextureRes(const StdWarship& ship, Texture& image, std::uint32_t paint) {
  image.path = Format("TexturePng/{0}_{1}", ship.id, paint);
}
