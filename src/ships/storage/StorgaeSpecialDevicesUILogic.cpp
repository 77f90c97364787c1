// The storage's tab of special devices.
#include "ships/storage/StorgaeSpecialDevicesUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/special_devices.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/storage/StorageSpecialDevicesDialog.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdSpecialDevice.h"

// Fills the tab's grid with the special devices of the ship type that the filter names, and opens
// a dialog for the one clicked. ReloadDatas replaces mCurrentSelectList and then fills mGrid by
// its size; ShowDevice turns a row number back into an entry of that list, so the list has to be
// set first. A cell keeps the uid of its device, and OnClick hands that uid to
// StorageSpecialDevicesDialog.
const TemplateOf<StorgaeSpecialDevicesUILogic> kTemplate{"StorageFrameSub/SpecialDevicesSub"};
const TabOf<StorageUILogic> kTab{SpecialDevicesSub,
                                 "SpecialDevicesButton",
                                 "ID_SpecialDevices",
                                 typeid(StorgaeSpecialDevicesUILogic),
                                 [] { return Datas<LobbyFlags>().StorageSpecialDevicesRedPoint; },
                                 [] { Datas<LobbyFlags>().StorageSpecialDevicesRedPoint = false; },
                                 [] { return GameUtil::IsFunctionActive(FunctionSwitch::SpecialAmmunition); }};

StorgaeSpecialDevicesUILogic::StorgaeSpecialDevicesUILogic() : StorageTab(ShipTypes()) {}

void StorgaeSpecialDevicesUILogic::ReloadDatas() {
  mCurrentSelectList = Datas<SpecialDevices>().SpecialDevicesListByShipType(FilterKind());
  mGrid.Fill(mCurrentSelectList.size());
  ShowSearchTips(mCurrentSelectList.empty());
}
void StorgaeSpecialDevicesUILogic::ShowDevice(StorageSpecialDevicesItem& cell, int row) {
  cell.UpdateItem(*mCurrentSelectList[row]);
}

void StorgaeSpecialDevicesUILogic::StorageSpecialDevicesItem::UpdateItem(const SpecialDevicesData& device) {
  constexpr int kSixStars = 6;
  // DeviceInfo must be set, since it is read without a test; the table row may be missing, and the
  // lines below allow for that.
  const auto& info = *device.DeviceInfo;
  const auto row = device.GetStdSpecialDevice();
  // Without a table row the uid stays 0, which makes OnClick ignore the cell.
  mDevice = row ? info.deviceUid : 0;
  mSlotGrid.SetActive(false);
  mWeaponName->text = row ? ToText(row->name) : Localise("ID_Data_Error");
  // The yellow mark needs a ship and a startype below six: a device of five stars aboard a ship
  // gets it, one of six stars shows its plain name even there.
  if (row && row->startype < kSixStars && info.warshipId)
    mWeaponName->text = Format("{0} [ffff00][{1}][-]", row->name, Localise("ID_Equiped"));
  mWeaponLv->text = Localise("ID_Rank_Level") + ToText(device.LevelInRank());
  mWeaponIcon->path = row ? PathManager::GetItemIconPath(row->small_res) : "";
  mWeaponRank->spriteName = GameUtil::GetSpecialDeviceRankSprite(int(info.deviceRank));
  mStageStar->spriteName = PlayerShipHelper::GetHugeStarNew(int(info.deviceStart));
  mWeaponStage->spriteName = GameUtil::GetSpecialDeviceQuality(int(info.deviceStart));
  // An unknown device asks for the sprite of ship type 0.
  mShipType->spriteName = GameUtil::GetUIShipType(row ? row->shiptype : 0, 0);
}
void StorgaeSpecialDevicesUILogic::StorageSpecialDevicesItem::OnClick() {
  if (mDevice) Open<StorageSpecialDevicesDialog>().ShowDevice(mDevice);
}
