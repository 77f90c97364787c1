// The arsenal: makes weapons and what they need, and recasts them.
#pragma once
#include "port/factories/FactoryScreen.h"
#include "port/upgrades/NavalPortBuildingBase.h"

// Extends the common factory screen with the arsenal's weapon upgrade and recast buttons, which
// open other screens by name. The base's build button reaches the arsenal's own upgrade page
// through BuildPanel.
class NavalPortArsenalFrameUILogic : public FactoryScreen {
 public:
  NavalPortArsenalFrameUILogic();
  void ReloadDatas() override;

 private:
  UIBase& BuildPanel() override { return *mBuildingUpFrameUI; }
  void OnClickWeaponUpgradeButton() { OpenScreen("NavalPortWeaponUpFrameUILogic"); }
  void OnClickRecastButton() { OpenScreen("RecastUILogic"); }

  Click mWeapponUpgradeButton{this, "WeapponUpgradeButton", &NavalPortArsenalFrameUILogic::OnClickWeaponUpgradeButton,
                              "ID_NavalPortWeapponUpgrade"};
  Click mRecastButton{this, "RecastButton", &NavalPortArsenalFrameUILogic::OnClickRecastButton,
                      "ID_StdWeaponRecoin_Chongzhu001"};
  // Lives in this class and not in the base, because the page's type differs from building to
  // building.
  Page<NavalPortArsenalBuildUILogic> mBuildingUpFrameUI{this, "."};
};
