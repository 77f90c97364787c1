/*
 * Leads from the description of the war to the sign-up dialog while signing is open, and explains
 * by toast why not in other states. Once the fleet has signed up, IsOver reports it and GoOn opens
 * the ready page.
 */
#include "guild/war/TerritorialWarEnrollUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/matches/clan_war.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarEnrollDialog.h"
#include "guild/war/TerritorialWarReadyUILogic.h"
#include "guild/war/war_rules.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarEnrollUILogic> kTemplate{"TerritorialWarEnrollFrame"};

TerritorialWarEnrollUILogic::TerritorialWarEnrollUILogic() : WarPage("ID_TerritorialWar_Enroll") {}

// True only in the sign state, for a fleet that signed up and holds no sea. Missing war data gives
// false, so the page stays.
bool TerritorialWarEnrollUILogic::IsOver() const {
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  return war && war->state == EClanWarsState_sign && war->signup && !Datas<ClanWar>().IsClanWarsOccupyGuild();
}
void TerritorialWarEnrollUILogic::GoOn() { Open<TerritorialWarReadyUILogic>(); }

void TerritorialWarEnrollUILogic::OnClickEnrollButton() {
  switch (WarState()) {
    // The cast drops what Open returns, since this handler returns nothing.
    case EClanWarsState_sign: return void(Open<TerritorialWarEnrollDialog>());
    case EClanWarsState_Null: return ShowToast(Localise("ID_TerritorialWar_NoOpen"));
    case EClanWarsState_Stop: return ShowToast(Localise("ID_TerritorialWar_StopTips"));
    default: return ShowToast(Localise("ID_TerritorialWar_Not_Sign"));
  }
}
void TerritorialWarEnrollUILogic::OnClickRank() { ShowCaptainRanking(SignedArea()); }
