// The shipyard: makes ships and what they need, and raises them to six stars.
#pragma once
#include "port/factories/FactoryScreen.h"
#include "port/upgrades/NavalPortBuildingBase.h"

// Extends the common factory screen with ship upgrade and ship casting, each opened by screen
// name, and gives the base's build button the shipyard's own upgrade page. A red point on the
// upgrade button is kept current while the screen is shown.
class NavalPortShipyardFrameUILogic : public FactoryScreen {
 public:
  NavalPortShipyardFrameUILogic();
  void ReloadDatas() override;

 private:
  UIBase& BuildPanel() override { return *mBuildingUpFrameUI; }
  void OnClickShipUpgradeButton() { OpenScreen("NavalPortShipyardUpgradeUILogic"); }
  void OnClickShipCastShipButton() { OpenScreen("NavalPortCastShipUILogic"); }
  void ShowRedPoint();

  Click mShipUpgradeButton{this, "ShipUpgradeButton", &NavalPortShipyardFrameUILogic::OnClickShipUpgradeButton,
                           "ID_SixShipUpgrade_Title"};
  Click mShipCastShipButton{this, "ShipCastShipButton", &NavalPortShipyardFrameUILogic::OnClickShipCastShipButton,
                            "ID_ShipCastShip_Title"};
  Node mShipUpgradeRedPoint{this, "ShipUpgradeButton/RedPoint"};
  Page<NavalPortShipyardlBuildUILogic> mBuildingUpFrameUI{this, "."};
  // One handler serves both delegates, as it recomputes the mark from scratch and needs to know
  // neither which work changed nor how.
  WhileShown mWorks{this, &NavalPortShipyardFrameUILogic::ShowRedPoint, OnDelegateReceiveNavalPortWorkUpdate,
                    OnDelegateReceiveNavalPortWorkDel};
};
