// Explains a device of the storage.
#include "ships/storage/StorageSpecialDevicesDialog.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/storage/StorageDeviceBreakDialog.h"
#include "tables/StdSpecialDevice.h"

// Looks up a device of the storage by uid and shows its summary, its effect and a way to break it
// up. ShowDevice stores the uid; ReloadDatas fetches the device again on each run, so the texts
// follow its present stars, level and rank. DeviceSummary turns the device and its table row into
// the fields that ArmSummary takes.
const TemplateOf<StorageSpecialDevicesDialog> kTemplate{"StorageFrameSub/DeviceSellDialog"};

void DeviceSummary::Show(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  // Without a table row the summary keeps what it showed before.
  if (!row) return;
  const int stars = int(device.DeviceInfo->deviceStart);
  ArmSummary::Show({.name = ToText(row->name),
                    .colour = GameUtil::GetShipNameColor(row->startype),
                    .about = ToText(row->description),
                    .kind = Localise("ID_SpecialDevices"),
                    .icon = ToText(row->small_res),
                    .frame = GameUtil::GetSpecialDeviceQuality(stars),
                    .stars = PlayerShipHelper::GetShipStar(stars),
                    .rank = GameUtil::GetSpecialDeviceRankSprite(int(device.DeviceInfo->deviceRank)),
                    .lastRank = GameUtil::GetSpecialDeviceRankSprite(row->max_rank),
                    .level = device.LevelInRank(),
                    .shipType = row->shiptype});
}

void StorageSpecialDevicesDialog::ShowDevice(std::uint32_t deviceUid) {
  mDevice = deviceUid;
  // A dialog that is already open has to be redrawn for the new uid.
  if (IsVisible()) ReloadDatas();
}
void StorageSpecialDevicesDialog::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  // The switch is read once, at loading; in the domestic area it isn't needed.
  mBreakButton.SetActive(GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(FunctionSwitch::BreakingUp));
}
void StorageSpecialDevicesDialog::ReloadDatas() {
  const auto device = Datas<SpecialDevices>().GetSpecialDevice(mDevice);
  // The device may be gone, for instance after OnReceiveSpecialDeviceDel, and then there is
  // nothing to explain.
  if (!device) return Close();
  const auto& info = *device->DeviceInfo;
  mInfo->Show(*device);
  mSkillDes->text =
      GetDeviceEffect(int(info.deviceId), int(info.deviceStart), int(info.deviceLv), int(info.deviceRank));
}
void StorageSpecialDevicesDialog::OnClickBreakItem() {
  Close();
  Open<StorageDeviceBreakDialog>().ShowDevice(mDevice);
}
