// Another ship for the battle that is being prepared: only those that its mode takes.
#pragma once
#include "handlers/social/social_team.h"
#include "ships/select/SelectShipBase.h"

class GamePlayerBattleSelectShipFrame : public SelectShipBase {
 public:
  void SetMode(int ship, int mode);   // MATCH_MODE

 private:
  struct SubShip : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
  };
  Stars LimitShipStarOrType() override;
  void OtherUpdate() override { OnSelectPlayShip(mShipLists.empty() ? nullptr : mDefaultShip, true); }
  void OnSelectPlayShip(const Ref<AWarship>& ship, bool forceUp) override;
  void OnClickSureOk() override;
  int modeType = 0;

  Node mSubToggle{this, "ShipSubToggle"};
  GUIGrid<SubShip> mSubTypes{this, "ShipSubTypeGrid"};   // that she may stand in for
  WhileShown mMode{this, &GamePlayerBattleSelectShipFrame::ReloadDatas, OnDelegateReceiveSocialTeamChange};
};
