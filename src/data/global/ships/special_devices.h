// The player's special devices. A ship carries one at most, of the kinds that she takes.
#pragma once
#include "data/global/store.h"

struct StdSpecialDevice;
struct StdWarship;
namespace PROTO_SPECIAL_DEVICE {
struct TDevice_info;
struct TSM_SPECIAL_DEVICE_LV_UPDATE;
}

inline namespace GlobalDatas {
struct SpecialDevicesData {
  Ref<PROTO_SPECIAL_DEVICE::TDevice_info> DeviceInfo;

  std::uint32_t Level() const;
  int LevelInRank() const;   // 1 to 10: what players read
  bool IsRankFull() const;   // its next step is a rank
  Row<StdSpecialDevice> GetStdSpecialDevice() const;
};

struct SpecialDevices : Facet {
  List<Ref<SpecialDevicesData>> SpecialDevicesList;   // in order of arrival

  // By deviceUid.
  int GetHaveDevice(std::uint32_t deviceUid) const;   // where it is in the list; -1: nowhere
  Ref<SpecialDevicesData> GetSpecialDevice(std::uint32_t deviceUID) const;
  void AddSpecialDevice(const List<Ref<SpecialDevicesData>>& deviceList);
  void RemoveSpecialDevice(const List<std::uint32_t>& deviceuids);
  void UpdateSpecialDeviceInfo(const PROTO_SPECIAL_DEVICE::TSM_SPECIAL_DEVICE_LV_UPDATE& data);
  void UpdateSpecialDeviceInfo(const Ref<PROTO_SPECIAL_DEVICE::TDevice_info>& data);

  Ref<SpecialDevicesData> GetShipEquipedDevice(std::uint32_t shipId) const;
  // Sorted by stars and level: those in use first. The storage's search narrows both.
  List<Ref<SpecialDevicesData>> SpecialDevicesListByShipType(int shipType) const;   // 0: all
  List<Ref<SpecialDevicesData>> SpecialDevicesListSort(
      const StdWarship& ship) const;   // those she can't take come last
};

int GetLevelInRank(int level);

List<int> GetShipDevicesId(const StdWarship& mStdShipData);       // kinds that she takes
List<int> GetShipShowDevicesId(const StdWarship& mStdShipData);   // kinds whose icons she shows
}
