// Special devices on the market.
#include "core/device/path_manager.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/special_devices.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdSpecialDeviceUnlockStar.h"
#include "tables/StdWarship.h"

// Builds the view of a special device from the record in its listing or, for the player's own,
// from the one stored under its Uid. The record gives level, rank, star and wearer, and the table
// row of its deviceId gives name and picture. Rows for single stars then supply the experience
// line and the skill text.
static bool ShowDevice(GoodsView& view, const BourseOpenWinData& goods) {
  const auto own = goods.Goods ? nullptr : Datas<SpecialDevices>().GetSpecialDevice(goods.Uid);
  const auto device = goods.Goods ? ListedRecord<PROTO_SPECIAL_DEVICE::TDevice_info>(goods)
                      : own       ? own->DeviceInfo
                                  : nullptr;
  const auto kind = device ? FindMetaData<StdSpecialDevice>(int(device->deviceId)) : Row<StdSpecialDevice>();
  if (!kind) return false;
  view.name = kind->name;
  view.icon = PathManager::GetItemIconPath(kind->small_res);
  view.level = Localise("ID_UtilityLV_1", GetLevelInRank(int(device->deviceLv)));
  view.star = int(device->deviceStart);
  view.rank = int(device->deviceRank);
  // Rank 0 has no sign, ranks 1 to 9 take the Y_ sprites and higher ones the R_ sprites: 9 gives
  // Y_9阶, 10 gives R_10阶.
  view.rankSign = device->deviceRank ? Format(device->deviceRank > 9 ? "R_{0}阶" : "Y_{0}阶", device->deviceRank) : "";
  if (const auto ship = FindMetaData<StdWarship>(int(device->warshipId))) view.wearer = ship->name;
  const auto step = FirstRow<StdSpecialDeviceUnlockStar>(
      [&](auto& row) { return row.deviceid == int(device->deviceId) && row.unlockstar1 == view.star; });
  // The cost of a star stands in the row of the star to be reached: at star 2 the row of star 3 is
  // read. With no such row the needed amount is 0, which TellExp shows as full.
  const auto next = FirstRow<StdSpecialDeviceUnlockStar>(
      [&](auto& row) { return row.deviceid == int(device->deviceId) && row.unlockstar1 == view.star + 1; });
  view.TellExp(Localise("ID_Bourse_jys_Describe002"), device->deviceStarExp, next ? next->needexper1 : 0);
  view.TellTitle(Localise("ID_Bourse_jys_Describe015"));
  if (step) view.Tell(ASkill::GetSkillDesc(step->SkillID1, int(device->deviceLv), int(device->deviceRank), view.star));
  return true;
}
const GoodsViewOf kDevices{GoodsKind::Device, ShowDevice};
