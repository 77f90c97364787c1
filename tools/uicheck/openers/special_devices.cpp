// Special devices: a ship's own, and one of the storage.
#include "data/global/ships/special_devices.h"
#include "../opener.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "ships/storage/StorageDeviceBreakDialog.h"

// Opens the device screen for one fixed ship, and two storage dialogs for the first device the
// player has.
constexpr int kShip = 11017;
static std::uint32_t AnyDevice() {
  const auto& devices = Datas<SpecialDevices>().SpecialDevicesList;
  // With an empty storage the uid is 0, and the dialogs are still opened with it.
  return devices.empty() ? 0 : devices[0]->DeviceInfo->deviceUid;
}
// ShowDevice is called on the dialog that Open returns, so the device is set after the opening.
const Opener kOpeners[] = {
    {"SpecialDevicesUILogic", [] { Open<SpecialDevicesUILogic>(Datas<Warships>().GetWarship(kShip)); }},
    {"StorageSpecialDevicesDialog", [] { Open<StorageSpecialDevicesDialog>().ShowDevice(AnyDevice()); }},
    {"StorageDeviceBreakDialog", [] { Open<StorageDeviceBreakDialog>().ShowDevice(AnyDevice()); }},
};
