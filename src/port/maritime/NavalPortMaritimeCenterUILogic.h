// The maritime centre: sends ships beyond the edge of the charts, and lends some to friends.
#pragma once
#include "port/buildings/BuildingScreen.h"
#include "port/upgrades/NavalPortBuildingBase.h"

// The two ways onward differ: the voyages are a screen of their own, opened by name, while
// building is a page held in this object and opened in place.
class NavalPortMaritimeCenterUILogic : public BuildingScreen {
 public:
  NavalPortMaritimeCenterUILogic();

 private:
  // The name is plain text that the compiler can't check, so it has to change together with the
  // class.
  void OnClickResearchButton() { OpenScreen("NavalPortMaritimeCenterExploreUI"); }
  void OnClickBuildButton() { OpenPanel(*mBuildUI); }
  Click mResearchButton{this, "ResearchButton", &NavalPortMaritimeCenterUILogic::OnClickResearchButton,
                        "ID_MaritimeCenterExplore"};
  Click mBuildButton{this, "BuildButton", &NavalPortMaritimeCenterUILogic::OnClickBuildButton, "ID_ArsenalBuildTitle"};
  Click mScienceButton{this, "ScienceButton", &NavalPortMaritimeCenterUILogic::OpenScience, "ID_ArsenalScienceTitle"};
  Page<NavalPortMaritimeCenterBuildUI> mBuildUI{this, "."};
};
