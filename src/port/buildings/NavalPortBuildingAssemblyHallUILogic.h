// The council hall: its level opens the other buildings.
#pragma once
#include "port/buildings/BuildingScreen.h"
#include "port/upgrades/NavalPortBuildingBase.h"

// Adds two buttons to the common building screen: the build button opens the page held in
// mBuildingUpFrameUI, while the science button goes straight to OpenScience, which is inherited
// and not declared here.
class NavalPortBuildingAssemblyHallUILogic : public BuildingScreen {
 public:
  NavalPortBuildingAssemblyHallUILogic();

 private:
  void OnClickBuildButton() { OpenPanel(*mBuildingUpFrameUI); }
  Click mBuildButton{this, "BuildButton", &NavalPortBuildingAssemblyHallUILogic::OnClickBuildButton,
                     "ID_ArsenalBuildTitle"};
  Click mScienceButton{this, "ScienceButton", &NavalPortBuildingAssemblyHallUILogic::OpenScience,
                       "ID_ArsenalScienceTitle"};
  Page<NavalPortAssemblyHallBuildUILogic> mBuildingUpFrameUI{this, "."};
};
