// Reads the steps of special devices from the rules.
#include "data/global/ships/device_growth.h"

#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/special_devices.h"
#include "data/prices/steps.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdSpecialDeviceDecomItem.h"
#include "tables/StdSpecialDeviceStarExper.h"
#include "tables/StdSpecialDeviceUnlockStar.h"

// Turns the rule rows of a special device into prices, star experience and lists of what breaking
// it up gives. Nothing is stored here: the functions read the device's current rank, level and
// stars and look the rows up anew. The price of one step and the bill up to a rank both come from
// PriceOfDevice, so they agree as long as they treat a rank step alike. Where a row is missing,
// the answer is an empty cost, zero, an empty text or an empty list.
constexpr std::uint32_t kLevels = 10;   // of a rank

// Null when the device has no such star; if several rows match, the last one counts.
static Row<StdSpecialDeviceUnlockStar> RowOfStar(int deviceId, int star) {
  Row<StdSpecialDeviceUnlockStar> last;
  for (const auto& row : RowsWhere(&StdSpecialDeviceUnlockStar::deviceid, deviceId))
    if (row->unlockstar1 == star) last = row;
  return last;
}
std::string GetDeviceEffect(int deviceId, int star, int level, int rank) {
  const auto row = RowOfStar(deviceId, star);
  return row && row->SkillID1 ? ASkill::GetSkillDesc(row->SkillID1, level, rank, 0) : "";
}

// Levels and ranks

Cost CostOfDeviceStep(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  // The level limit comes first: at max_level there is no step left, not even to a new rank.
  if (!row || int(device.Level()) >= row->max_level) return Cost();
  return PriceOfDevice(*row, int(device.DeviceInfo->deviceRank), device.IsRankFull());
}

std::uint32_t GetLastRank(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  return row ? std::uint32_t(row->max_rank) : 0;
}
std::uint32_t GetStartRank(const SpecialDevicesData& device) {
  constexpr std::uint32_t kLeast = 4;
  const std::uint32_t rank = device.DeviceInfo->deviceRank, last = GetLastRank(device);
  // At the last rank the result says whether levels are left: with a last rank of 8 it is 8 until
  // the rank is full, then 9, which can't be reached.
  if (rank >= last) return device.IsRankFull() ? last + 1 : last;
  // The limit is applied last, so it wins over kLeast: rank 1 gives 4, rank 5 gives 6, but with a
  // last rank of 3, rank 1 gives 3.
  return std::min(std::max(kLeast, rank + 1), last);
}
List<CostItem> CostToRank(const SpecialDevicesData& device, std::uint32_t target) {
  List<CostItem> bill;
  const auto row = device.GetStdSpecialDevice();
  std::uint32_t rank = device.DeviceInfo->deviceRank;
  // Levels count on through the ranks, and each turn pays for leaving one level. From level 18 in
  // rank 2 to rank 3 the turns run from 18 to 29.
  for (std::uint32_t level = device.Level(); row && level < std::min(target, GetLastRank(device)) * kLevels; ++level) {
    // At the last level of a rank the rank step takes the place of a level step: at level 20 in
    // rank 2 it is paid at the price of rank 2, and levels 21 to 29 are then paid as rank 3.
    const bool isRank = level == rank * kLevels;
    AddTo(bill, PriceOfDevice(*row, int(rank), isRank));
    rank += isRank;
  }
  return bill;
}

// Stars

List<DeviceFood> GetDeviceFoods(int deviceId) {
  List<DeviceFood> foods;
  const auto row = FindMetaData<StdSpecialDeviceStarExper>(deviceId);
  if (!row) return foods;
  // The second column of each pair holds experience, not a number of pieces, so mCount becomes the
  // experience.
  for (const CostItem& food : ItemsIn(*row, "fight_prop_id", "param")) foods.push_back({food.itemId, food.mCount});
  std::stable_sort(foods.begin(), foods.end(), [](auto& a, auto& b) { return a.experience > b.experience; });
  return foods;
}
int ExperienceToNextStar(const SpecialDevicesData& device) {
  // No row for the star after the present one means that the last is reached, which gives 0.
  // Experience already collected isn't taken off here.
  const auto row = RowOfStar(int(device.DeviceInfo->deviceId), int(device.DeviceInfo->deviceStart) + 1);
  return row ? row->needexper1 : 0;
}
std::int64_t ExperienceToLastStar(const SpecialDevicesData& device) {
  std::int64_t missing = 0;
  for (const auto& row : RowsWhere(&StdSpecialDeviceUnlockStar::deviceid, int(device.DeviceInfo->deviceId)))
    if (row->unlockstar1 > int(device.DeviceInfo->deviceStart)) missing += row->needexper1;
  // Collected experience is taken off only while stars are missing, or a finished device would
  // come out below zero. With 100 and 200 needed for the last two stars and 30 collected, 270 are
  // missing.
  return missing - (missing ? std::int64_t(device.DeviceInfo->deviceStarExp) : 0);
}

// Broken up

static List<CostItem> ItemsOfGroup(const SpecialDevicesData& device, const char* column) {   // by its rank
  List<CostItem> items;
  // The rank completes the column's name: "drop{0}_id" becomes drop3_id at rank 3.
  const int group =
      GetProperty(device.GetStdSpecialDevice(), Format(column, device.DeviceInfo->deviceRank)).Get<std::int32_t>();
  if (group < 1) return items;
  // Sorting by id gives the items a fixed order; rows without an item, a number or a weight are
  // left out.
  for (const auto& row :
       SortedBy(&StdSpecialDeviceDecomItem::id, RowsWhere(&StdSpecialDeviceDecomItem::dropGroupId, group)))
    if (row->itemId > 0 && row->itemNum > 0 && row->weight > 0) items.push_back({row->itemId, row->itemNum});
  return items;
}
// What its stars give stands alone, before what its rank gives.
List<CostItem> GetSureGains(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  if (!row) return {};
  List<CostItem> ofRank;
  AddTo(ofRank, Cost(0, 0, ItemsOfGroup(device, "drop{0}_id")));
  const int star = int(device.DeviceInfo->deviceStart), count = NumberedColumn(row, "decomgetitemnum", star);
  List<CostItem> gains;
  // Put in directly rather than through AddTo, so an item that stars and rank both give keeps two
  // entries.
  if (count > 0) gains.push_back({NumberedColumn(row, "decomgetitem", star), count});
  gains.insert(gains.end(), ofRank.begin(), ofRank.end());
  return gains;
}
static int StarsOf(const CostItem& item) {
  const auto row = FindMetaData<StdItem_Stuff>(item.itemId);
  return row ? row->warshiporweapon_star : 0;
}
List<CostItem> GetPossibleGains(const SpecialDevicesData& device) {
  if (!device.GetStdSpecialDevice()) return {};
  List<CostItem> gains = ItemsOfGroup(device, "random{0}_drop_id");
  // Items without a StdItem_Stuff row count as 0 stars and sink to the end; equal ones keep their
  // order by id.
  std::stable_sort(gains.begin(), gains.end(), [](auto& a, auto& b) { return StarsOf(a) > StarsOf(b); });
  return gains;
}
