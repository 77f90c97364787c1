// The arsenal: makes weapons and what they need, and recasts them.
#pragma once
#include "engine/widgets/layout.h"
#include "port/buildings/BuildingScreen.h"
#include "port/upgrades/NavalPortBuildingBase.h"

// Each button goes through OpenScreen or OpenPanel of the base, which closes what was open and
// notices when the new one ends. Opening something directly would leave the house and the host
// standing behind it.
class NavalPortArsenalFrameUILogic : public BuildingScreen {
 public:
  NavalPortArsenalFrameUILogic();
  void ReloadDatas() override;

 private:
  // The screen is told which building it is for, as with OpenScience; weapon upgrades and
  // recasting get no parameter.
  void OnClickResearchButton() { OpenScreen("NavalPortArsenalProduceFrameUILogic", mBuildingId); }
  // The page belongs to this screen, so it is handed over as an object and not looked up by class
  // name.
  void OnClickBuildButton() { OpenPanel(*mBuildingUpFrameUI); }
  void OnClickWeapponUpgradeButton() { OpenScreen("NavalPortWeaponUpFrameUILogic"); }
  void OnClickRecastButton() { OpenScreen("RecastUILogic"); }

  Click mResearchButton{this, "ResearchButton", &NavalPortArsenalFrameUILogic::OnClickResearchButton,
                        "ID_ArsenaMaking"};
  Click mBuildButton{this, "BuildButton", &NavalPortArsenalFrameUILogic::OnClickBuildButton, "ID_ArsenalBuildTitle"};
  Click mScienceButton{this, "ScienceButton", &NavalPortArsenalFrameUILogic::OpenScience, "ID_ArsenalScienceTitle"};
  Click mWeapponUpgradeButton{this, "WeapponUpgradeButton", &NavalPortArsenalFrameUILogic::OnClickWeapponUpgradeButton,
                              "ID_NavalPortWeapponUpgrade"};
  Click mRecastButton{this, "RecastButton", &NavalPortArsenalFrameUILogic::OnClickRecastButton,
                      "ID_StdWeaponRecoin_Chongzhu001"};
  // Laid out again at the end of ReloadDatas, as two of the buttons come and go with the arsenal's
  // level.
  Child<Grid> mButtonGrid{this, "ButtonGrid"};
  Page<NavalPortArsenalBuildUILogic> mBuildingUpFrameUI{this, "."};
};
