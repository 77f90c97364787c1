// One team of the sea war, the player's or anybody's, to look at.
#pragma once
#include "ui/framework/screen.h"
#include "world/teams/TeamView.h"

class ArmyGroupStationedFormationUILogic : public Screen {
 public:
  static void Show(const Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>& team);
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  Child<Label> mShipTitle{this, "ShipTitle"};
  Slot<TeamView> mTeam{this, "."};
  Slot<TeamBuffs> mBuffEffectProperty{this, "."};
  Click mClose{this, "CloseButton", &ArmyGroupStationedFormationUILogic::OnClose};
  Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam> teamData;
};
