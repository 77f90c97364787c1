// The row of buttons below the ship: what can be done with her besides raising her.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "handlers/ships/ship_increase.h"
#include "ui/framework/gui_grid.h"

class AWarship;

bool CanShareShip();   // with other networks
void ShareShip();

class ShipTools : public GUIGridCell {
 public:
  void Show(const AWarship& ship, bool isAnothers);
  void Update();   // in each frame: the pause after a share

 private:
  Ref<AWarship> Ship() const;
  void OnClickViewWarship();
  void OnClickCultivateButton();
  void OnClickShipContrastButton();
  void OnClickShipInverseButton();
  void OnClickShipZoomButton();
  void OnClickGaiJian();
  void OnClickTryDrive();
  void OnClickWarShipTaskBtn();
  void OnClickShareButton();
  void OnClickShipBreak();
  float PauseLeft() const;

  Child<Grid> mGrid{this, "."};
  Click mViewButton{this, "ViewButton", &ShipTools::OnClickViewWarship, "ID_Check"};
  Click mCultivateButton{this, "CultivateButton", &ShipTools::OnClickCultivateButton, "ID_Cultivate_Title"};
  Click mShipContrastBtn{this, "ShipContrastButton", &ShipTools::OnClickShipContrastButton,
                         "ID_Comparison_WarshipContrast"};
  Click mShipInverseBtn{this, "ShipInverseButton", &ShipTools::OnClickShipInverseButton,
                        "ID_Comparison_WarshipIncrease"};
  Click mShipZoomBtn{this, "ShipZoomButton", &ShipTools::OnClickShipZoomButton};
  Click mGaiJianButton{this, "GaiJianButton", &ShipTools::OnClickGaiJian};
  Click mTryDriveButton{this, "TryDriveButton", &ShipTools::OnClickTryDrive, "ID_TryDrive_GoDriving"};
  Click mWarShipTaskButton{this, "WarShipTaskButton", &ShipTools::OnClickWarShipTaskBtn, "ID_Task"};
  Node mWarShipTaskRedPoint{this, "WarShipTaskButton/RedPoint"};
  Click mShareButton{this, "ShareButton", &ShipTools::OnClickShareButton, "ID_Share"};
  Child<Sprite> mShareBg{this, "ShareButton/CD"};
  Child<Label> mShareCDValue{this, "ShareButton/CDLabel"};
  Click mSNSShareButton{this, "SNSShareButton", ShareShip, "ID_Share"};
  Click mShipBreakButton{this, "ShipBreakButton", &ShipTools::OnClickShipBreak, "ID_BreakWarShip"};
  double mSharedAt = -1000;   // on the clock
  int lastWarShipID = 0;      // the five-star ship from which the player looked at what she becomes
};
