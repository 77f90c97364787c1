// Counts a ship as what she stands in for.
#include "data/global/social/team_ships.h"

#include "core/lookups/ship_grades.h"
#include "data/global/matches/team.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdTeamMode.h"
#include "tables/StdTeamShipLimit.h"
#include "tables/StdWarship.h"
using PROTO_SOCIAL_TEAM::stTeam;

// Works out how many ships of each type a team has and whether its mode's rule admits one more. A
// member's ReplaceShipType counts only if his present ship may stand in for that type, which drops
// a number left over from an earlier ship. CountShipTypes relies on this, and HasRoomFor on its
// counts.
int GlobalDatas::SubstituteTypeOf(const PROTO_SOCIAL_TEAM::stTeamMember& member) {
  const int type = int(member.ReplaceShipType);
  return PlayerShipHelper::GetSubShipType(int(member.WarshipStdID)).Contains(type) ? type : 0;
}
ShipCounts GlobalDatas::CountShipTypes(const stTeam& team) {
  ShipCounts counts{};
  for (const auto& member : team.Members) {
    const auto ship = FindMetaData<StdWarship>(int(member->WarshipStdID));
    // A substitute goes before the ship's own type. A ship without a row gets 0 and isn't counted.
    const int substitute = SubstituteTypeOf(*member), type = !ship ? 0 : substitute ? substitute : ship->type;
    if (type >= 1 && type <= int(counts.size())) ++counts[type - 1];
  }
  return counts;
}
bool GlobalDatas::HasRoomFor(const stTeam& team, int type) {
  const auto mode = FindMetaData<StdTeamMode>(int(team.Team_Mode));
  // The rule depends on the present number of members too, so it can change as players join.
  const auto rule =
      mode ? GetTeamShipLimitData(mode->mode_id, mode->battle_mode, int(team.Members.size())) : Row<StdTeamShipLimit>();
  const ShipCounts counts = CountShipTypes(team);
  // Without a limit in force there is room. With a maximum of 2, one such ship leaves room and two
  // don't.
  if (!rule || rule->ship_limit != 1 || type < 1 || type > int(counts.size())) return true;
  return counts[type - 1] < NumberedColumn(rule, "max_amount", type);
}
