// Draws steps of special devices.
#include "ships/devices/device_steps.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdSpecialDevice.h"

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
void SpecialLevelPropertyInfo::ShowLevel(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  const int level = int(info.deviceLv);
  Show(device,
       {LevelTitle("ID_SpecialDevices_CurLevelProperty", level), int(info.deviceStart), level, int(info.deviceRank)},
       true);
}
void SpecialLevelPropertyInfo::ShowNextLevel(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  const auto row = device.GetStdSpecialDevice();
  const int level = int(info.deviceLv) + 1, rank = int(info.deviceRank) + device.IsRankFull();
  if (row && level <= row->max_level)
    Show(device, {LevelTitle("ID_SpecialDevices_NextLevelProperty", level), int(info.deviceStart), level, rank}, true);
  else
    Show(device,
         {Localise("ID_SpecialDevices_IsMaxLevel"), int(info.deviceStart), level, rank,
          "ID_SpecialDevices_IsMaxLevelDes"},
         false);
}
void SpecialLevelPropertyInfo::ShowLevelsTo(const SpecialDevicesData& device, int rank) {
  constexpr int kLevels = 10;
  Show(device,
       {LevelTitle("ID_SpecialDevices_NextLevelProperty", kLevels), int(device.DeviceInfo->deviceStart), rank * kLevels,
        rank},
       true);
}

void SpecialLevelPropertyInfo::ShowStar(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  Show(device,
       {Localise("ID_SpecialDevices_CurStarLevelProperty"), int(info.deviceStart), int(info.deviceLv),
        int(info.deviceRank)},
       false);
}
void SpecialLevelPropertyInfo::ShowNextStar(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  const auto row = device.GetStdSpecialDevice();
  const int star = int(info.deviceStart);
  if (row && star < row->max_star)
    Show(device,
         {Localise("ID_SpecialDevices_NextStarLevelProperty"), star + 1, int(info.deviceLv), int(info.deviceRank)},
         false);
  else
    Show(device, {Localise("ID_SpecialDevices_IsMaxStar"), star, 0, 0, "ID_SpecialDevices_IsMaxStarDes"}, false);
}
