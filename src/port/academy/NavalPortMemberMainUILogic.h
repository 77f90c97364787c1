// The academy: recruits, trains and dismisses. What has finished is fetched as soon as the player stands there, and
// each result is shown in a window of its own, one after the other.
#pragma once
#include "handlers/port/academy.h"
#include "port/buildings/BuildingScreen.h"
#include "port/upgrades/NavalPortBuildingBase.h"

class NavalPortMemberMainUILogic : public BuildingScreen {
 public:
  NavalPortMemberMainUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnUpdate() override;

 private:
  void SendWorkFinish();
  void PushGetMemberUI();
  void OnClickBuildButton() { OpenPanel(*mBuild); }
  void OnClickCultivateButton() { OpenScreen("NavalPortMemberFosterUI"); }
  void OnClickMusterOutButton() { OpenScreen("NavalPortMemberOutUI"); }

  Click mBuildButton{this, "BuildButton", &NavalPortMemberMainUILogic::OnClickBuildButton, "ID_ArsenalBuildTitle"};
  Click mScienceButton{this, "ScienceButton", &NavalPortMemberMainUILogic::OpenScience, "ID_ArsenalScienceTitle"};
  Click mCultivateButton{this, "CultivateButton", &NavalPortMemberMainUILogic::OnClickCultivateButton,
                         "ID_Member_Cultivate"};
  Click mMusterOutButton{this, "MusterOutButton", &NavalPortMemberMainUILogic::OnClickMusterOutButton,
                         "ID_NavalPort_AcademyOut"};
  Page<NavalPortMemberBuildUILogic> mBuild{this, "."};
  List<std::string> mClaimed;   // works
  void ForgetClaims() { mClaimed.clear(); }
  WhileShown mNewLine{this, &NavalPortMemberMainUILogic::ForgetClaims, OnPortWorksListed};
  WhileShown mWorks{this, &NavalPortMemberMainUILogic::SendWorkFinish, OnPortWorksChanged};
};
