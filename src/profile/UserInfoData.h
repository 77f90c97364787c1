// What a captain's page shows, whoever he is.
#pragma once
#include <array>

#include "engine/lang.h"

namespace PROTO_COMMON {
struct TSM_OTHER_ROLE_INFO;
}
namespace PROTO_ROLE {
struct TcltRoleInfo;
}
namespace PROTO_WARSHIP {
struct TSM_QUERY_ADEPT;
}

struct UserInfoData {
  Ref<PROTO_ROLE::TcltRoleInfo> PlayerInfo;    // of others only what the server tells: no id number, no experience
  Ref<PROTO_WARSHIP::TSM_QUERY_ADEPT> Adept;   // his favourite ship
  Dict<int, std::array<std::int64_t, 52>> UserInfoTotals;   // by ETotalType, then by EWarshipFightTotal
  std::array<int, 7> WarshipCountData{};                    // ships of each type; the player's own are in his store
  bool IsPlayerSelf = true;
  int PlayerStdHeadIconID = 0;
  std::int64_t Integral = 0, SeasonIntegral = 0;   // points, in all and this season
  std::uint32_t RoleTitleStdID = 0, FrameStdID = 0;
  std::string FleetName;
  int FleetJob = -1;   // -1: none to show

  std::int64_t GetTotal(int total) const;   // of all types of ship together
};
UserInfoData OwnProfile();
UserInfoData ProfileOf(const PROTO_COMMON::TSM_OTHER_ROLE_INFO& answer);
