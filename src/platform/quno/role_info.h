// All that the publisher may know of a role.
#pragma once
#include <cstdint>

#include "platform/quno/records.h"

namespace qunousdk {
struct QunoHDCGameRoleInfo {
  std::string channelUserId, gameUserId, serverId, serverName, roleId, roleName, roleAvatar, level, vipLevel, gold1,
      gold2, sumPay, levelExp, vipScore, rankLevel, rankExp, rankLeve2, rankExp2, cupCount1, cupCount2, totalKill,
      totalHead, avgKD, maxKD, maxCK, mainWeaponId, viceWeaponId, medalCount, teamId, teamName;
  bool floatHidden = false;
  std::string partyName, roleCreateTime;
  std::int64_t balanceLevelOne = 0, balanceLevelTwo = 0;
  std::string partyId, roleGender, rolePower, partyRoleId, partyRoleName, professionId, profession, friendList;
};
std::string ToString(const QunoHDCGameRoleInfo& role);                             // a line for each: "level: 3"
nlohmann::ordered_json GetDataWithGameUserInfo(const QunoHDCGameRoleInfo& role);   // what the web service takes of it
}
