// Special devices of ships: fitted and taken off, raised, fed for their stars, broken up.
#include "data/prices/steps.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdSpecialDeviceDecomItem.h"
#include "tables/StdSpecialDeviceStarExper.h"
#include "tables/StdSpecialDeviceUnlockStar.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/new_id.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::special_devices {
using namespace PROTO_SPECIAL_DEVICE;
using namespace PROTO_ERROR;

// Keeps a captain's special devices in the stored SM_SPECIAL_DEVICE_INFO, where a device holds its
// level, rank, star and the ship it is fitted to, with 0 for none. Handlers reached through
// kSpecialDevices look a device up, check the request, take payment, and only then change the
// device and tell the client. Level and rank are tied: a rank r carries a device up to level 10 *
// r, and the step beyond that needs the next rank. Devices come in through AddDevice and leave
// through Break, which pays out by star and rank.
constexpr std::uint32_t kLevels = 10;   // of a rank

static void RefuseDevice(Room& room, std::uint32_t error) { room.Send(SM_SPECIAL_DEVICE_ERROR, {.error = error}); }
static void Tell(Room& room, const Ref<TDevice_info>& device) {
  room.Send(SM_SPECIAL_DEVICE_UPDATE, {.deviceinfo = device});
}
static Ref<TDevice_info> DeviceOf(Room& room, std::uint32_t id) {   // none: he was told
  for (const auto& device : room.Kept(SM_SPECIAL_DEVICE_INFO).deviceinfo)
    if (device->deviceUid == id) return device;
  RefuseDevice(room, eError_SpecialDevice_NotExist);
  return nullptr;
}
static Row<StdSpecialDevice> RowOf(const TDevice_info& device) {
  return GetMetaData<StdSpecialDevice>(int(device.deviceId));
}

static void TellAll(Room& room) { room.Tell(SM_SPECIAL_DEVICE_INFO); }

// Fitted

static bool Takes(const StdWarship& ship, std::uint32_t kind) { return Split(ship.Device, "|").Contains(ToText(kind)); }
// Puts a device on one of his own ships; a device_to_uid of 0 only takes off what is there.
static void Equip(Room& room, const TCM_SPECIAL_DEVICE_EQUIP& ask) {
  const auto ship = FindMetaData<StdWarship>(int(ask.warship_id));
  bool isHis = false;
  for (const auto& own : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    isHis |= own->StdWarshipID == ask.warship_id;
  if (!ship || !isHis) return RefuseDevice(room, eError_SpecialDevice_WarshipNotExist);
  const auto device = ask.device_to_uid ? DeviceOf(room, ask.device_to_uid) : nullptr;
  // DeviceOf has already sent the error, so none is sent here.
  if (ask.device_to_uid && !device) return;
  if (device && !Takes(*ship, device->deviceId))
    return RefuseDevice(room, eError_SpecialDevice_DeviceLimitWarshipTpyeError);
  // What is on the ship comes off before the new device goes on, which leaves one at most. In the
  // other order the new one would be taken off again. A device fitted to another ship just moves,
  // as its warshipId is overwritten.
  for (const auto& fitted : room.Kept(SM_SPECIAL_DEVICE_INFO).deviceinfo)
    if (fitted->warshipId == ask.warship_id) {
      fitted->warshipId = 0;
      Tell(room, fitted);
    }
  if (device) {
    device->warshipId = ask.warship_id;
    Tell(room, device);
  }
}

static void FollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  // With `to` at 0 the row stays empty, and the loop below then frees whatever was fitted.
  const auto ship = to ? FindMetaData<StdWarship>(int(to)) : Row<StdWarship>();
  for (const auto& device : room.Kept(SM_SPECIAL_DEVICE_INFO).deviceinfo)
    if (device->warshipId == from) {
      // The device goes along only if the new ship's own list names its kind; otherwise it comes
      // off and is kept as a free one.
      device->warshipId = ship && Takes(*ship, device->deviceId) ? to : 0;
      Tell(room, device);
    }
}
const Belongings kFitted{FollowShip};

// Raised

static void RaiseLevel(Room& room, const TCM_SPECIAL_DEVICE_UPLV& ask) {
  enum { ByOne = 1 };
  const auto device = DeviceOf(room, ask.device_uid);
  if (!device) return;
  const auto row = RowOf(*device);
  // The target must lie above the present level and not above max_level; a target equal to the
  // present level is refused too.
  if (std::cmp_greater(ask.uplv, row->max_level) || ask.uplv <= device->deviceLv)
    return RefuseDevice(room, eError_SpecialDevice_LvMax);
  // In steps of one, a device at the end of its rank is refused and has to go through RaiseRank
  // first. Other requests may cross ranks, and pay for them below.
  if (ask.device_uptype == ByOne &&
      (device->deviceLv == device->deviceRank * kLevels || ask.uplv != device->deviceLv + 1))
    return RefuseDevice(room, eError_SpecialDevice_RankNotEnoughCanotUpLv);
  Bill bill;
  std::uint32_t rank = device->deviceRank;
  // The step out of a full rank is charged as a rank and not as a level. From level 9 at rank 1 to
  // level 12, the steps are a level at rank 1, a rank at level 10, then a level at rank 2; the
  // device ends at rank 2.
  for (std::uint32_t level = device->deviceLv; level < ask.uplv; ++level) {
    const bool isRank = level == rank * kLevels;
    Add(bill, PriceOfDevice(*row, int(rank), isRank));
    rank += isRank;
  }
  // The whole climb is one bill, and level and rank are written after it is paid, so he never gets
  // part of the way.
  if (!PayBill(room, bill, RefuseDevice)) return;
  device->deviceLv = ask.uplv;
  device->deviceRank = rank;
  Tell(room, device);
}
static void RaiseRank(Room& room, const TCM_SPECIAL_DEVICE_UPRANK& ask) {
  const auto device = DeviceOf(room, ask.device_uid);
  if (!device) return;
  const auto row = RowOf(*device);
  if (int(device->deviceRank) >= row->max_rank) return RefuseDevice(room, eError_SpecialDevice_RankMax);
  if (device->deviceLv < device->deviceRank * kLevels)
    return RefuseDevice(room, eError_SpecialDevice_LvNotEnoughCanotUpRank);
  Bill bill;
  Add(bill, PriceOfDevice(*row, int(device->deviceRank), true));
  if (!PayBill(room, bill, RefuseDevice)) return;
  // A rank brings a level with it, as in the loop of RaiseLevel: level 10 at rank 1 becomes level
  // 11 at rank 2. Raising the rank alone would let RaiseLevel charge that step differently.
  ++device->deviceRank;
  ++device->deviceLv;
  Tell(room, device);
}

static int ExperienceOf(const TDevice_info& device, std::uint32_t kind) {
  const auto row = FindMetaData<StdSpecialDeviceStarExper>(int(device.deviceId));
  if (!row) return 0;
  const auto kinds = GetPropertyList<std::int32_t>(*row, "fight_prop_id"),
             gains = GetPropertyList<std::int32_t>(*row, "param");
  // The two lists go side by side, and a negative kind ends them early. A kind that isn't found
  // yields 0, which Feed refuses.
  for (std::size_t i = 0; i < kinds.size() && kinds[i] >= 0; ++i)
    if (kinds[i] == int(kind)) return gains[i];
  return 0;
}
static std::uint32_t NeededFor(const TDevice_info& device, std::uint32_t star) {   // 0: it has no such star
  const auto row = FirstRow<StdSpecialDeviceUnlockStar>(
      [&](auto& one) { return one.deviceid == int(device.deviceId) && one.unlockstar1 == int(star); });
  return row ? std::uint32_t(row->needexper1) : 0;
}
static void Feed(Room& room, const TCM_SPECIAL_DEVICE_UPSTART& ask) {
  const auto device = DeviceOf(room, ask.device_uid);
  if (!device) return;
  // A need of 0 means that there is no next star, so he can't spend food on a device that is at
  // its last one.
  if (!NeededFor(*device, device->deviceStart + 1)) return RefuseDevice(room, eError_SpecialDevice_NotCanUpStar);
  Bill bill;
  std::uint32_t experience = 0;
  for (const auto& food : ask.expendinfo) {
    const int gain = ExperienceOf(*device, food->ExpendID);
    if (gain <= 0) return RefuseDevice(room, eError_SpecialDevice_StarExperNotFindItem);
    // The same food named twice adds up in the bill, so it is charged in full.
    bill.items[food->ExpendID] += food->Count;
    experience += food->Count * std::uint32_t(gain);
  }
  if (!PayBill(room, bill, RefuseDevice)) return;
  device->deviceStarExp += experience;
  // One meal can bring several stars, and what is left over stays for the next. If the next stars
  // need 100 and 150, then 270 gives both and leaves 20. The need of 0 past the last star ends the
  // loop.
  for (std::uint32_t needed;
       (needed = NeededFor(*device, device->deviceStart + 1)) && device->deviceStarExp >= needed;) {
    device->deviceStarExp -= needed;
    ++device->deviceStart;
  }
  Tell(room, device);
}

// Broken up, and given

static int NumberIn(const StdSpecialDevice& row, const std::string& column) {
  return GetProperty(row, column).Get<std::int32_t>();
}
// Column names are built from the device's own numbers: star 3 reads decomgetitemnum3 and rank 2
// reads drop2_id. He gets the star's item if its count is above 0, every row of the sure group,
// and one row drawn by weight from the possible group.
static void GiveFor(Room& room, const TDevice_info& device) {
  const auto row = RowOf(device);
  const int star = int(device.deviceStart), rank = int(device.deviceRank);
  if (const int count = NumberIn(*row, Format("decomgetitemnum{0}", star)); count > 0)
    Give(room, std::uint32_t(NumberIn(*row, Format("decomgetitem{0}", star))), std::uint32_t(count));
  const int sure = NumberIn(*row, Format("drop{0}_id", rank)),
            possible = NumberIn(*row, Format("random{0}_drop_id", rank));
  for (const auto& drop : RowsWhere(&StdSpecialDeviceDecomItem::dropGroupId, sure))
    Give(room, std::uint32_t(drop->itemId), std::uint32_t(drop->itemNum));
  const auto luck = Draw<StdSpecialDeviceDecomItem>("weight", [&](auto& drop) { return drop.dropGroupId == possible; });
  if (luck) Give(room, std::uint32_t(luck->itemId), std::uint32_t(luck->itemNum));
}
static void Break(Room& room, const TCM_SPECIAL_DEVICE_BREAK& ask) {
  List<Ref<TDevice_info>> devices;
  // The first pass only checks and collects, so an unknown or fitted device stops the request
  // before anything is broken up.
  for (const std::uint32_t id : ask.device_uid) {
    const auto device = DeviceOf(room, id);
    if (!device) return;
    if (device->warshipId) return RefuseDevice(room, eError_Weapon_EquipedNotBreak);
    devices.push_back(device);
  }
  // A device named twice is collected twice, but the second erase removes nothing and so gives
  // nothing.
  for (const auto& device : devices)
    if (std::erase(room.Kept(SM_SPECIAL_DEVICE_INFO).deviceinfo, device)) GiveFor(room, *device);
  room.Send(SM_SPECIAL_DEVICE_BREAK, {.result = 1});
  room.Send(SM_SPECIAL_DEVICE_DEL, {.deviceuid = ask.device_uid});
}

static bool AddDevice(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  auto& devices = room.Kept(SM_SPECIAL_DEVICE_INFO).deviceinfo;
  // New devices are gathered here and told in one message, however many there are.
  TSM_SPECIAL_DEVICE_APPEND gained;
  for (; count > 0; --count) {
    const std::uint32_t id = NewId(room, "special devices", devices, &TDevice_info::deviceUid);
    // Level, star and rank start at 1, so the first rank leaves room for nine more levels.
    devices.push_back(TDevice_info{.deviceUid = id,
                                   .deviceId = std::uint32_t(item.item_to_xxx_param1),
                                   .deviceLv = 1,
                                   .deviceStart = 1,
                                   .deviceRank = 1});
    gained.deviceinfo.push_back(devices.back());
  }
  room.Send(SM_SPECIAL_DEVICE_APPEND, gained);
  return true;
}
constexpr int kDeviceItems = 47;   // item_type
const Goods kDevices{kDeviceItems, AddDevice};

const Answers kSpecialDevices{{CM_SPECIAL_DEVICE_INFO, TellAll},    {CM_SPECIAL_DEVICE_EQUIP, Equip},
                              {CM_SPECIAL_DEVICE_UPLV, RaiseLevel}, {CM_SPECIAL_DEVICE_UPRANK, RaiseRank},
                              {CM_SPECIAL_DEVICE_UPSTART, Feed},    {CM_SPECIAL_DEVICE_BREAK, Break}};
}
