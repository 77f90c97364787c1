// Finds and sorts special devices.
#include "data/global/ships/special_devices.h"

#include <tuple>

#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdWarship.h"

// Keeps the devices in one list and answers which one an id means, which one a ship carries and in
// what order to show them. Finding, adding and removing by deviceUid go through GetHaveDevice, a
// plain scan. The updates change the stored entries in place, so their order stays. The list for a
// ship starts from the list for her type and is then sorted again with finer groups.
constexpr int kLevels = 10;   // of a rank

std::uint32_t SpecialDevicesData::Level() const { return DeviceInfo->deviceLv; }
int SpecialDevicesData::LevelInRank() const { return GetLevelInRank(int(Level())); }
// Rank 2 is full at level 20, but not at 15.
bool SpecialDevicesData::IsRankFull() const { return Level() == DeviceInfo->deviceRank * kLevels; }
Row<StdSpecialDevice> SpecialDevicesData::GetStdSpecialDevice() const {
  return GetMetaData<StdSpecialDevice>(DeviceInfo->deviceId);
}

// The last level of a rank must read 10 and not 0: 10 gives 10, 11 gives 1, 20 gives 10.
int GlobalDatas::GetLevelInRank(int level) { return level % kLevels ? level % kLevels : kLevels; }

int SpecialDevices::GetHaveDevice(std::uint32_t uid) const {
  for (std::size_t i = 0; i < SpecialDevicesList.size(); ++i)
    if (SpecialDevicesList[i]->DeviceInfo->deviceUid == uid) return int(i);
  return -1;
}
Ref<SpecialDevicesData> SpecialDevices::GetSpecialDevice(std::uint32_t uid) const {
  const int index = GetHaveDevice(uid);
  return index < 0 ? nullptr : SpecialDevicesList[index];
}
Ref<SpecialDevicesData> SpecialDevices::GetShipEquipedDevice(std::uint32_t shipId) const {
  // A free device has warshipId 0, so a shipId of 0 finds the first free one.
  for (const auto& device : SpecialDevicesList)
    if (device->DeviceInfo->warshipId == shipId) return device;
  return nullptr;
}

void SpecialDevices::AddSpecialDevice(const List<Ref<SpecialDevicesData>>& devices) {
  for (const auto& device : devices) {
    const int index = GetHaveDevice(device->DeviceInfo->deviceUid);
    // A known uid is replaced at its old index and keeps its place; this also holds for a uid that
    // comes twice in one call.
    if (index < 0)
      SpecialDevicesList.push_back(device);
    else
      SpecialDevicesList[index] = device;
  }
}
void SpecialDevices::RemoveSpecialDevice(const List<std::uint32_t>& uids) {
  // The index is looked up anew for each uid, because an erase moves the later devices down by
  // one. Unknown uids are skipped.
  for (const std::uint32_t uid : uids)
    if (const int index = GetHaveDevice(uid); index >= 0) SpecialDevicesList.erase(SpecialDevicesList.begin() + index);
}
void SpecialDevices::UpdateSpecialDeviceInfo(const PROTO_SPECIAL_DEVICE::TSM_SPECIAL_DEVICE_LV_UPDATE& data) {
  for (const auto& device : SpecialDevicesList)
    if (device->DeviceInfo->deviceUid == data.deviceuid) {
      device->DeviceInfo->deviceRank = data.devicerank;
      device->DeviceInfo->deviceLv = data.devicelv;
    }
}
void SpecialDevices::UpdateSpecialDeviceInfo(const Ref<PROTO_SPECIAL_DEVICE::TDevice_info>& data) {
  // Swaps the whole record but keeps the SpecialDevicesData around it, so whoever holds that sees
  // the new values.
  for (const auto& device : SpecialDevicesList)
    if (device->DeviceInfo->deviceUid == data->deviceUid) device->DeviceInfo = data;
}

// The lowest group first; in each, the most stars and then the highest level.
static void SortByGroup(List<Ref<SpecialDevicesData>>& devices, auto group) {
  const auto key = [&](const Ref<SpecialDevicesData>& device) {
    // Negated so that an ascending sort puts high numbers first: 5 stars at level 20 give (0, -5,
    // -20), ahead of (0, -4, -30). The casts come first, since Level() is unsigned and would wrap
    // when negated.
    return std::tuple(group(*device->DeviceInfo), -int(device->DeviceInfo->deviceStart), -int(device->Level()));
  };
  Sort(devices, [&](auto& a, auto& b) { return key(a) < key(b); });
}

static bool IsListed(const SpecialDevicesData& device, int shipType) {
  const auto row = device.GetStdSpecialDevice();
  // A device without a row passes only when no type is asked for, and the search then gets an
  // empty name.
  return (shipType == 0 || (row && row->shiptype == shipType)) &&
         Datas<Storage>().IsSearched(row ? ToText(row->name) : "");
}
List<Ref<SpecialDevicesData>> SpecialDevices::SpecialDevicesListByShipType(int shipType) const {
  auto devices = Where(SpecialDevicesList, [=](auto& device) { return IsListed(*device, shipType); });
  SortByGroup(devices, [](auto& device) { return device.warshipId ? 0 : 1; });
  return devices;
}

List<Ref<SpecialDevicesData>> SpecialDevices::SpecialDevicesListSort(const StdWarship& ship) const {
  const List<int> taken = GetShipDevicesId(ship);
  auto devices = SpecialDevicesListByShipType(ship.type);
  SortByGroup(devices, [&](auto& device) {
    // This test comes first, so a kind that she can't take goes last even when another ship
    // carries it.
    if (!taken.Contains(device.deviceId)) return 2;
    return device.warshipId ? 0 : 1;
  });
  return devices;
}

static List<int> IdsIn(const std::string& column) {   // "3|7"
  List<int> ids;
  // Empty pieces are dropped, or they would add ids of 0: "3||7" gives 3 and 7.
  for (const std::string& piece : Split(column, "|"))
    if (!piece.empty()) ids.push_back(ParseOrZero(piece));
  return ids;
}
List<int> GlobalDatas::GetShipDevicesId(const StdWarship& ship) { return IdsIn(ship.Device); }
List<int> GlobalDatas::GetShipShowDevicesId(const StdWarship& ship) { return IdsIn(ship.DeviceShowIcon); }
