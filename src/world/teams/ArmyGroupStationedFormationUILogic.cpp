/*
 * Show puts the team into the screen before opening it; ReloadDatas then hands it to the title,
 * the team view and the buffs, with an empty team and no effects where there is none.
 */
#include "world/teams/ArmyGroupStationedFormationUILogic.h"

#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "world/teams/war_team_texts.h"

const TemplateOf<ArmyGroupStationedFormationUILogic> kTemplate{"ArmyGroupStationedFormation"};

void ArmyGroupStationedFormationUILogic::Show(const Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>& team) {
  GetUI<ArmyGroupStationedFormationUILogic>().teamData = team;
  Open<ArmyGroupStationedFormationUILogic>();
}

void ArmyGroupStationedFormationUILogic::ReloadDatas() {
  mShipTitle->text = Localise("ID_StdSLGWarjiemianmiaoshu029") + (teamData ? " · " + NameOfWarTeam(*teamData) : "");
  mTeam->ShowWarTeam(teamData ? *teamData : PROTO_SOCIAL_SLG_WAR::TSLGWarTeam{});
  mBuffEffectProperty->ReloadDatas(teamData ? teamData->Effects : EscorShipItem::Effects());
}
void ArmyGroupStationedFormationUILogic::OnUpdate() {
  // A true from the buffs' Update redraws title and team as well.
  if (mBuffEffectProperty->Update()) ReloadDatas();
}
