/*
 * Turns a war team into what the screens print: its name, what it is doing and its strength. The
 * functions keep nothing and read the team they are given, with Datas for the player's own teams
 * and for marches.
 */
#include "world/teams/war_team_texts.h"

#include "data/global/player/bonus_texts.h"
#include "data/global/worldmap/war_grids.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_teams.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarNPCInfo.h"
using PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;

int CountShips(const TSLGWarTeam& team) {
  return int(std::ranges::count_if(team.WarshipList, [](const auto& ship) { return ship->WarshipStdId != 0; }));
}

std::string NameOfWarTeam(const TSLGWarTeam& team) {
  if (Datas<WarTeams>().GetRoleTeamWar(team.TeamID))
    return Localise("ID_SLGWAR_Team", Datas<WarTeams>().GetRoleTeamIndex(team.TeamID) + 1);
  // An NPC's team is named from its table; one that is neither the player's nor an NPC's bears its
  // owner's name.
  if (team.NPCID) {
    const auto npc = FindMetaData<StdSLGWarNPCInfo>(int(team.NPCID));
    return npc ? Localise(npc->Name) : "";
  }
  return team.RoleInfo ? ToText(team.RoleInfo->Name) : "";
}

std::string StateOfWarTeam(const TSLGWarTeam& team) {
  Cell cell = SLGWarMapDataIdToPos(int(team.GridID));
  switch (team.Status) {
    case TeamWaits: return Localise("ID_StdSLGWarjiemianmiaoshu012");
    case TeamMoves:
      if (const auto march = Datas<WarMarches>().GetMapMoveTeam(team.MapTeamID))
        cell = SLGWarMapDataIdToPos(int(march->TargetGridID));
      return Localise("ID_StdSLGWarjiemianmiaoshu013", cell.x, cell.y);
    case TeamIsStationed: return Localise("ID_StdSLGWarjiemianmiaoshu015", cell.x, cell.y);
    default: return Localise("ID_SLGWAR_TeamMassing");
  }
}

TeamStrength StrengthOf(const TSLGWarTeam& team) {
  constexpr int kStrength = 1;
  TeamStrength sum;
  const auto more = [&](float value) {
    return GameUtil::GetItemAdditionalBuffProperty(kStrength, team.Effects, value);
  };
  for (const auto& ship : team.WarshipList) {
    const float most = float(ship->MaxHp);
    const int now = GetSLGWarshipCurHp(float(ship->CurHp), most, ship->RecoverEndTime, ship->RecoverStartTime);
    // The bonus is worked out for both figures: if more gives 100 on 1000 and 50 on 500, the ship
    // adds 1100 to most and 550 to now. Fractions are cut off ship by ship, before the sum.
    sum.most += int(most + more(most));
    sum.now += int(float(now) + more(float(now)));
  }
  return sum;
}
