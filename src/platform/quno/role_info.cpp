// The order of the fields is meant.
#include "platform/quno/role_info.h"

#include <nlohmann/json.hpp>

#include "engine/lang.h"

namespace qunousdk {
using Role = QunoHDCGameRoleInfo;

// Turns a role into text in two ways, each driven by a table that pairs a name with a pointer to a
// member. ToString writes a line for each field of the struct, empty ones too.
// GetDataWithGameUserInfo takes a smaller set and leaves out what is empty. Neither changes the
// role or keeps anything between calls. A field added to the struct shows up in neither until it
// has a row in the table.
std::string ToString(const Role& role) {
  // The members have three types, so each pointer sits in a variant; a member of a fourth type
  // needs its own alternative here. The rows follow the order in which the struct declares its
  // fields, and the lines come out in the order of the rows. The names are written by hand:
  // renaming a member doesn't change what is printed.
  static constexpr std::pair<const char*, std::variant<std::string Role::*, bool Role::*, std::int64_t Role::*>>
      kFields[] = {{"channelUserId", &Role::channelUserId},
                   {"gameUserId", &Role::gameUserId},
                   {"serverId", &Role::serverId},
                   {"serverName", &Role::serverName},
                   {"roleId", &Role::roleId},
                   {"roleName", &Role::roleName},
                   {"roleAvatar", &Role::roleAvatar},
                   {"level", &Role::level},
                   {"vipLevel", &Role::vipLevel},
                   {"gold1", &Role::gold1},
                   {"gold2", &Role::gold2},
                   {"sumPay", &Role::sumPay},
                   {"levelExp", &Role::levelExp},
                   {"vipScore", &Role::vipScore},
                   {"rankLevel", &Role::rankLevel},
                   {"rankExp", &Role::rankExp},
                   {"rankLeve2", &Role::rankLeve2},
                   {"rankExp2", &Role::rankExp2},
                   {"cupCount1", &Role::cupCount1},
                   {"cupCount2", &Role::cupCount2},
                   {"totalKill", &Role::totalKill},
                   {"totalHead", &Role::totalHead},
                   {"avgKD", &Role::avgKD},
                   {"maxKD", &Role::maxKD},
                   {"maxCK", &Role::maxCK},
                   {"mainWeaponId", &Role::mainWeaponId},
                   {"viceWeaponId", &Role::viceWeaponId},
                   {"medalCount", &Role::medalCount},
                   {"teamId", &Role::teamId},
                   {"teamName", &Role::teamName},
                   {"floatHidden", &Role::floatHidden},
                   {"partyName", &Role::partyName},
                   {"roleCreateTime", &Role::roleCreateTime},
                   {"balanceLevelOne", &Role::balanceLevelOne},
                   {"balanceLevelTwo", &Role::balanceLevelTwo},
                   {"partyId", &Role::partyId},
                   {"roleGender", &Role::roleGender},
                   {"rolePower", &Role::rolePower},
                   {"partyRoleId", &Role::partyRoleId},
                   {"partyRoleName", &Role::partyRoleName},
                   {"professionId", &Role::professionId},
                   {"profession", &Role::profession},
                   {"friendList", &Role::friendList}};
  std::string lines;
  // visit calls the lambda with the pointer's real type, and role.*member reads that field from
  // this role. An empty teamId still gets its line, with nothing after the colon and the space.
  for (const auto& [name, field] : kFields)
    lines += std::visit([&](auto member) { return Format("{0}: {1}\n", name, role.*member); }, field);
  return lines;
}
nlohmann::ordered_json GetDataWithGameUserInfo(const Role& role) {
  // Only strings can stand here, which keeps out floatHidden and the two balances. The order
  // differs from ToString: levelExp comes before gold1, and sumPay after maxCK. One name differs
  // as well: the member level is sent as "roleLevel".
  static constexpr std::pair<const char*, std::string Role::*> kSent[] = {{"channelUserId", &Role::channelUserId},
                                                                          {"gameUserId", &Role::gameUserId},
                                                                          {"serverId", &Role::serverId},
                                                                          {"serverName", &Role::serverName},
                                                                          {"roleId", &Role::roleId},
                                                                          {"roleName", &Role::roleName},
                                                                          {"roleAvatar", &Role::roleAvatar},
                                                                          {"roleLevel", &Role::level},
                                                                          {"vipLevel", &Role::vipLevel},
                                                                          {"levelExp", &Role::levelExp},
                                                                          {"vipScore", &Role::vipScore},
                                                                          {"rankLevel", &Role::rankLevel},
                                                                          {"rankExp", &Role::rankExp},
                                                                          {"rankLeve2", &Role::rankLeve2},
                                                                          {"rankExp2", &Role::rankExp2},
                                                                          {"gold1", &Role::gold1},
                                                                          {"gold2", &Role::gold2},
                                                                          {"cupCount1", &Role::cupCount1},
                                                                          {"cupCount2", &Role::cupCount2},
                                                                          {"maxCK", &Role::maxCK},
                                                                          {"sumPay", &Role::sumPay},
                                                                          {"teamId", &Role::teamId},
                                                                          {"teamName", &Role::teamName}};
  // Names stay in the order in which they are added; a plain json would sort them. Starting from
  // object() matters when nothing is added: the result is then {} and not null.
  nlohmann::ordered_json data = nlohmann::ordered_json::object();
  // Emptiness is the only test. A vipLevel of "0" goes out, while an unset teamName leaves no
  // "teamName" at all.
  for (const auto& [name, field] : kSent)
    if (!(role.*field).empty()) data[name] = role.*field;
  return data;
}
}
