// Keeps the special devices.
#include "handlers/ships/special_devices.h"

#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSpecialDevice.h"
using namespace PROTO_SPECIAL_DEVICE;

// Keeps Datas<SpecialDevices>() in step with the server, shows a toast for gained devices and
// sends the player's device requests. Messages come in through kSpecialDevices; the handlers
// change the store before they raise their notification, which carries no data. TellGain serves
// the append handler: it goes from the device to its row and from that row's item_id to the item,
// and shows nothing if either is missing. The requests all use Send and change nothing here, so no
// entry of the table needs HideWaiting.
static void TellGain(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  const auto item = row ? FindMetaData<StdItem_Stuff>(row->item_id) : Row<StdItem_Stuff>();
  if (item)
    ShowToast({.mDesc = Localise("ID_SpecialDevices_Tips_GetSpecialDevice", ToText(item->item_name)),
               .mMsgType = Positive,
               .mItemToastData = ItemToastData{.itemId = item->id, .mNumber = 1}});
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleSpecialDeviceInfo(const TSM_SPECIAL_DEVICE_INFO& msg) {
  List<Ref<SpecialDevicesData>> devices;
  // Entries whose deviceUid is 0 are left out: uids 7, 0 and 9 give a list of two devices.
  for (const auto& info : msg.deviceinfo)
    if (info->deviceUid) devices.push_back(SpecialDevicesData{info});
  // Replaces the whole list, so a device the message doesn't name is dropped, and a message
  // without devices empties the store.
  Datas<SpecialDevices>().SpecialDevicesList = devices;
  OnReceiveSpecialDeviceInfo();
}
static void OnReceiveHandleSpecialDeviceUpLevel(const TSM_SPECIAL_DEVICE_LV_UPDATE& msg) {
  Datas<SpecialDevices>().UpdateSpecialDeviceInfo(msg);
  OnReceiveSpecialDeviceUpdateDate();
}
static void OnReceiveHandleSpecialDeviceBreak() {}   // the device is told to be gone
static void OnReceiveHandleSpecialDeviceAppend(const TSM_SPECIAL_DEVICE_APPEND& msg) {
  List<Ref<SpecialDevicesData>> devices;
  for (const auto& info : msg.deviceinfo) devices.push_back(SpecialDevicesData{info});
  Datas<SpecialDevices>().AddSpecialDevice(devices);
  for (const auto& device : devices) TellGain(*device);
  // Set before the notification, so that a listener which looks at the flag already finds it true.
  // Nothing in these handlers sets it back.
  Datas<LobbyFlags>().StorageSpecialDevicesRedPoint = true;
  OnReceiveSpecialDeviceAppend();
}
static void OnReceiveHandleSpecialDeviceDel(const TSM_SPECIAL_DEVICE_DEL& msg) {
  Datas<SpecialDevices>().RemoveSpecialDevice(msg.deviceuid);
  OnReceiveSpecialDeviceDel();
}
static void OnReceiveHandleSpecialDeviceUpdate(const TSM_SPECIAL_DEVICE_UPDATE& msg) {
  // The record may be null; then the store stays as it is, but listeners are told all the same.
  if (msg.deviceinfo) Datas<SpecialDevices>().UpdateSpecialDeviceInfo(msg.deviceinfo);
  OnReceiveSpecialDeviceUpdateDate();
}
static void OnReceiveHandleSpecialDeviceError(const TSM_SPECIAL_DEVICE_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerSpecialDeviceInfo() { Send(CM_SPECIAL_DEVICE_INFO); }
void SendToServerSpecialDeviceEquip(std::uint32_t ship, std::uint32_t oldDevice, std::uint32_t newDevice) {
  // Filled by position, unlike the other requests, so the values must follow the order of the
  // message's fields. Swapping the two devices would still compile, as both are plain numbers.
  Send(CM_SPECIAL_DEVICE_EQUIP, {ship, oldDevice, newDevice});
}
void SendToServerSpecialDeviceBreak(const List<std::uint32_t>& devices) {
  Send(CM_SPECIAL_DEVICE_BREAK, {.device_uid = devices});
}
void SendToServerSpecialDeviceUpLevel(std::uint32_t device, std::uint32_t level, DeviceLevelUp kind) {
  // The kind goes out as its number, ByOne as 1 and ToLevel as 2, so reordering DeviceLevelUp
  // would change what the server is told.
  Send(CM_SPECIAL_DEVICE_UPLV, {.device_uptype = std::uint32_t(kind), .device_uid = device, .uplv = level});
}
void SendToServerSpecialDeviceUpRank(std::uint32_t device) { Send(CM_SPECIAL_DEVICE_UPRANK, {.device_uid = device}); }
void SendToServerSpecialDeviceUpStart(std::uint32_t device, const List<Ref<TExpendInfo>>& items) {
  Send(CM_SPECIAL_DEVICE_UPSTART, {.device_uid = device, .expendinfo = items});
}

const Handlers kSpecialDevices{
    {SM_SPECIAL_DEVICE_INFO, OnReceiveHandleSpecialDeviceInfo},
    {SM_SPECIAL_DEVICE_LV_UPDATE, OnReceiveHandleSpecialDeviceUpLevel},
    {SM_SPECIAL_DEVICE_BREAK, OnReceiveHandleSpecialDeviceBreak},
    {SM_SPECIAL_DEVICE_APPEND, OnReceiveHandleSpecialDeviceAppend},
    {SM_SPECIAL_DEVICE_DEL, OnReceiveHandleSpecialDeviceDel},
    {SM_SPECIAL_DEVICE_UPDATE, OnReceiveHandleSpecialDeviceUpdate},
    {SM_SPECIAL_DEVICE_ERROR, OnReceiveHandleSpecialDeviceError},
};
}
