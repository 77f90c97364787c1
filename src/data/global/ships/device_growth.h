// How special devices grow, and what is left of one that is broken up. A rank has ten levels; the stars choose the
// skill.
#pragma once
#include "data/global/items/cost.h"

inline namespace GlobalDatas {
struct SpecialDevicesData;
}

std::string GetDeviceEffect(int deviceId, int star, int level, int rank);

Cost CostOfDeviceStep(const SpecialDevicesData& device);   // one level, or the next rank; unknown: there is none
std::uint32_t GetLastRank(const SpecialDevicesData& device);
std::uint32_t GetStartRank(const SpecialDevicesData& device);   // it rises at least to this; past the last: it can't
List<CostItem> CostToRank(const SpecialDevicesData& device, std::uint32_t rank);   // to its last level

// Stars come with experience, which certain items give.
struct DeviceFood {
  int itemId, experience;
};
List<DeviceFood> GetDeviceFoods(int deviceId);                         // those that give most come first
int ExperienceToNextStar(const SpecialDevicesData& device);            // from the star before; 0: there is none
std::int64_t ExperienceToLastStar(const SpecialDevicesData& device);   // that is still missing

List<CostItem> GetSureGains(const SpecialDevicesData& device);       // of one that is broken up
List<CostItem> GetPossibleGains(const SpecialDevicesData& device);   // the best ones first
