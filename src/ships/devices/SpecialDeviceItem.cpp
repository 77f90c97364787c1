// Draws a special device.
#include "ships/devices/SpecialDeviceItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdSpecialDevice.h"

// Fills one cell from a device and its table row, or hides the cell when either is missing.
void SpecialDeviceItem::Show(const Ref<SpecialDevicesData>& device) {
  const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>();
  SetRootActive(bool(row));
  if (!row) return;
  const int stars = int(device->DeviceInfo->deviceStart);
  mLblName->text = row->name;
  mLblLV->text = Localise("ID_Rank_Level") + ToText(device->LevelInRank());
  mTexIcon->path = PathManager::GetItemIconPath(row->small_res);
  mSprBG->spriteName = GameUtil::GetSpecialDeviceQuality(stars);
  mSprStar->spriteName = PlayerShipHelper::GetShipStar(stars);
  mSprDeviceRank->spriteName = GameUtil::GetSpecialDeviceRankSprite(int(device->DeviceInfo->deviceRank));
  // What a derived cell adds is cleared here, so that a reused cell keeps nothing of its last
  // device. Derived cells must therefore set their texts and marks after Show, not before.
  mLblDes->text = "";
  mLblShipName->text = "";
  mSprSelect.SetActive(false);
  mMask.SetActive(false);
}
