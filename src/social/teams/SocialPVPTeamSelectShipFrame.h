// Which ship the player brings into his team's battle: only those that its mode takes.
#pragma once
#include "handlers/social/social_team.h"
#include "ships/select/SelectShipBase.h"
#include "ui/framework/ends_with.h"

class SocialPVPTeamSelectShipFrame : public SelectShipBase {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;

 protected:
  int ChosenType() const { return mCurSelectIndex < 0 ? 0 : mSubShipTypes[mCurSelectIndex]; }   // 0: her own
  void OnClickSureOk() override;
  virtual std::uint32_t OwnTeamMode() const;   // of StdTeamMode
  virtual std::uint32_t OwnShip() const;       // 0: he has chosen none
  Stars LimitShipStarOrType() override;

 private:
  struct SubShip : GUIGridCell {   // a type that she may stand in for
    void OnClick() { Owner<SocialPVPTeamSelectShipFrame>().SelectSubShip(Index()); }
    Click mTouch{this, ".", &SubShip::OnClick};
    Child<Sprite> mIcon{this, "Icon"};
    Node mChosen{this, "Chosen"};
  };
  void OnSelectPlayShip(const Ref<AWarship>& ship, bool forceUp) override;
  void OtherUpdate() override;
  void SelectSubShip(int index);
  void OnTeamChange();

  Node mSubToggle{this, "ShipSubToggle"};
  GUIGrid<SubShip> mSubTypes{this, "ShipSubTypeGrid"};
  List<int> mSubShipTypes;
  int mCurSelectIndex = -1;
  std::uint32_t mTeamMode = 0;
  bool mIsOffered = false;   // the chosen ship: the player has touched none
  WhileShown mChanges{this, &SocialPVPTeamSelectShipFrame::OnTeamChange, OnDelegateReceiveSocialTeamChange};
  EndsWith mOver{this, OnDelegateReceiveSocialTeamDelete};
};
