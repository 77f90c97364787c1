// Counts a ship as what she stands in for.
#include "data/global/social/team_ships.h"

#include "data/global/matches/team.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdTeamShipLimit.h"
#include "tables/StdWarship.h"
using PROTO_SOCIAL_TEAM::stTeam;

ShipCounts GlobalDatas::CountShipTypes(const stTeam& team) {
  ShipCounts counts{};
  for (const auto& member : team.Members) {
    const auto ship = FindMetaData<StdWarship>(int(member->WarshipStdID));
    const int type = !ship ? 0 : member->ReplaceShipType ? int(member->ReplaceShipType) : ship->type;
    if (type >= 1 && type <= int(counts.size())) ++counts[type - 1];
  }
  return counts;
}
bool GlobalDatas::HasRoomFor(const stTeam& team, int type) {
  const auto rule = GetTeamShipLimitData(int(team.Team_Mode), int(team.Match_Mode), int(team.Members.size()));
  return !rule || rule->ship_limit != 1 || CountShipTypes(team)[type - 1] < NumberedColumn(rule, "max_amount", type);
}
