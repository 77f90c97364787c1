// The special devices of the player's ships.
#pragma once
#include "engine/lang.h"

namespace PROTO_SPECIAL_DEVICE {
struct TExpendInfo;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveSpecialDeviceInfo;         // the whole list
inline Notification<> OnReceiveSpecialDeviceUpdateDate;   // one device: its ship, stars, level…
inline Notification<> OnReceiveSpecialDeviceAppend, OnReceiveSpecialDeviceDel;

enum class DeviceLevelUp { ByOne = 1, ToLevel };

// Devices go by their deviceUid, ships by their row in StdWarship. The server knows the prices.
void SendToServerSpecialDeviceInfo();
void SendToServerSpecialDeviceEquip(std::uint32_t warshipId, std::uint32_t oldDevice,
                                    std::uint32_t newDevice);   // 0: none
void SendToServerSpecialDeviceBreak(const List<std::uint32_t>& devices);
void SendToServerSpecialDeviceUpLevel(std::uint32_t device, std::uint32_t level, DeviceLevelUp kind);
void SendToServerSpecialDeviceUpRank(std::uint32_t device);
void SendToServerSpecialDeviceUpStart(std::uint32_t device, const List<Ref<PROTO_SPECIAL_DEVICE::TExpendInfo>>& items);
}
