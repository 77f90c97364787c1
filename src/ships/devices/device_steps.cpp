// Draws steps of special devices.
#include "ships/devices/device_steps.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdSpecialDevice.h"

// Draws one side of a step of a special device, before or after it. The public methods take the
// present state from FactsOf, change that copy to the state they want, give it a title and pass it
// to Show, which does the writing to the widgets. A limit in the facts means that there is no next
// step, and its text then takes the place of the effect.
void SpecialLevelPropertyInfo::Show(const SpecialDevicesData& device, const Facts& facts, bool showsRank) {
  mLblTitle->text = facts.title;
  mSprStar->spriteName = PlayerShipHelper::GetShipStar(facts.star);
  mSprDeviceRank.SetActive(showsRank);
  mSprDeviceRank->spriteName = GameUtil::GetSpecialDeviceRankSprite(facts.rank);
  mLblDes->text =
      facts.limit ? "" : GetDeviceEffect(int(device.DeviceInfo->deviceId), facts.star, facts.level, facts.rank);
  mMaxLevelTips.SetActive(facts.limit != nullptr);
  if (facts.limit) mLblMaxTips->text = Localise(facts.limit);
}

static std::string LevelTitle(const char* key, int level) {
  return Format("{0}  {1}", Localise(key), Localise("ID_UtilityLV_2", GetLevelInRank(level)));
}
// Levels begin anew in each rank.
static std::string NextTitle(const SpecialDevicesData& device, int level, int rank) {
  const char* key = "ID_SpecialDevices_NextLevelProperty";
  // A level in the present rank is told alone, one in another rank together with that rank.
  if (rank == int(device.DeviceInfo->deviceRank)) return LevelTitle(key, level);
  return Format("{0}  {1}", Localise(key), Localise("ID_SpecialDevices_RankAndLevel", rank, GetLevelInRank(level)));
}
SpecialLevelPropertyInfo::Facts SpecialLevelPropertyInfo::FactsOf(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  // Filled by position: title, star, level, rank. The last three are ints, so a new order of the
  // fields in Facts would swap them silently.
  return {"", int(info.deviceStart), int(info.deviceLv), int(info.deviceRank)};
}

void SpecialLevelPropertyInfo::ShowLevel(const SpecialDevicesData& device) {
  Facts now = FactsOf(device);
  now.title = LevelTitle("ID_SpecialDevices_CurLevelProperty", now.level);
  Show(device, now, true);
}
void SpecialLevelPropertyInfo::ShowNextLevel(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  Facts next = FactsOf(device);
  const bool isLast = !row || next.level >= row->max_level;
  // At the last level this goes one too far, but the limit set below keeps the number out of the
  // effect text.
  ++next.level;
  // A full rank adds one: level 20 in rank 2 is followed by level 21 in rank 3.
  next.rank += device.IsRankFull();
  next.title = isLast ? Localise("ID_SpecialDevices_IsMaxLevel") : NextTitle(device, next.level, next.rank);
  if (isLast) next.limit = "ID_SpecialDevices_IsMaxLevelDes";
  Show(device, next, !isLast);
}
void SpecialLevelPropertyInfo::ShowLevelsTo(const SpecialDevicesData& device, int rank) {
  constexpr int kLevels = 10;
  Facts then = FactsOf(device);
  // The last level of the rank: rank 3 gives level 30.
  then.level = rank * kLevels;
  then.rank = rank;
  then.title = NextTitle(device, then.level, rank);
  Show(device, then, true);
}

void SpecialLevelPropertyInfo::ShowStar(const SpecialDevicesData& device) {
  Facts now = FactsOf(device);
  now.title = Localise("ID_SpecialDevices_CurStarLevelProperty");
  Show(device, now, false);
}
void SpecialLevelPropertyInfo::ShowNextStar(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  Facts next = FactsOf(device);
  const bool isLast = !row || next.star >= row->max_star;
  // Stays at the last star, because Show draws the star even beside the limit text.
  next.star += !isLast;
  next.title = Localise(isLast ? "ID_SpecialDevices_IsMaxStar" : "ID_SpecialDevices_NextStarLevelProperty");
  if (isLast) next.limit = "ID_SpecialDevices_IsMaxStarDes";
  Show(device, next, false);
}
