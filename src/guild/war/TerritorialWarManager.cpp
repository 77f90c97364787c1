/*
 * Picks the page that fits the state of the war, whether the fleet has signed up and whether it
 * holds a sea. Fleets with no part in the present state are sent to the guild page.
 */
#include "guild/war/TerritorialWarManager.h"

#include "core/doors/territorial_war.h"
#include "data/global/matches/clan_war.h"
#include "guild/GuildMainUILogic.h"
#include "guild/war/TerritorialWarBattleUILogic.h"
#include "guild/war/TerritorialWarEnrollUILogic.h"
#include "guild/war/TerritorialWarPostwarUILogic.h"
#include "guild/war/TerritorialWarReadyUILogic.h"
#include "guild/war/TerritorialWarRewardUILogic.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
using namespace PROTO_FLEET_CLANWARS;

void TerritorialWarManager::ShowTerriotrialWarWnd() {
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  // Without war data there is no state to go by, so nothing opens.
  if (!war) return;
  const bool holdsOne = Datas<ClanWar>().IsClanWarsOccupyGuild();
  switch (war->state) {
    case EClanWarsState_sign:
    case EClanWarsState_ready:
    case EClanWarsState_calculate:
      // Holding a sea is tested before the sign-up, so a holder gets the reward page even if
      // signup is set.
      if (holdsOne) return void(Open<TerritorialWarRewardUILogic>());
      if (war->signup) return void(Open<TerritorialWarReadyUILogic>());
      return void(Open<TerritorialWarEnrollUILogic>());
    case EClanWarsState_battle:
    case EClanWarsState_balance:
      if (war->signup) return void(Open<TerritorialWarBattleUILogic>());
      return ShowGuildMainWnd();
    case EClanWarsState_ShowAfter:
      if (war->signup) return void(Open<TerritorialWarPostwarUILogic>());
      return ShowGuildMainWnd();
    case EClanWarsState_Stop:
      // While the war is stopped only a holder has something to see here.
      if (holdsOne) return void(Open<TerritorialWarRewardUILogic>());
      return ShowGuildMainWnd();
    case EClanWarsState_Null:
    case EClanWarsState_ShowBefore: return ShowGuildMainWnd();
    default: return;
  }
}
void TerritorialWarManager::ShowGuildMainWnd() {
  // With the guild page already in view, opening it again would lead nowhere, so the enroll page
  // opens instead.
  if (GetUI<GuildMainUILogic>().IsVisible())
    Open<TerritorialWarEnrollUILogic>();
  else
    OpenGuild();
}
void OpenTerritorialWar() { TerritorialWarManager::ShowTerriotrialWarWnd(); }
