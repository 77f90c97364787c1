// How many members may hold a post, to clients and servers alike.
#pragma once
#include <limits>

#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetLevel.h"

constexpr int kAnyNumber = std::numeric_limits<int>::max();   // the rules don't know the guild's level

inline int PlacesForPost(const PROTO_CLIENT_FLEET::TSM_FLEET_INFO& guild, int job) {
  using namespace PROTO_CLIENT_FLEET;
  if (job == EFleetJob_Member) return int(guild.max_member);
  if (job == EFleetJob_ready) return int(guild.max_member_ready);
  const auto level = GetMetaData<StdFleetLevel>(int(guild.level));
  if (!level) return kAnyNumber;
  switch (job) {
    case EFleetJob_ViceCaptain: return level->ViceCaption_Count;
    case EFleetJob_zhanlie: return level->BBinstructor;
    case EFleetJob_xunyang: return level->CAinstructor;
    case EFleetJob_quzhu: return level->DDinstructor;
    case EFleetJob_qianting: return level->SSinstructor;
    case EFleetJob_hangmu: return level->CVinstructor;
    default: return 1;
  }
}
