// How ships are steered and aimed, and which key does what.
#pragma once
#include "core/device/game_quality.h"
#include "settings/PCWebBattleBtnSetting.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/TagUI.h"

// Writes each choice straight into GameQuality as it is touched, with no button to confirm.
// Steering and camera take index 1 as on, while the way of shooting takes index 0 as volley. These
// meanings must match the order of names in ReloadDatas, or the panel would light one choice and
// store the other.
class OperationCustomPanel : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  void OnSteering(int index) { GameQuality::AutoCtlMode.Set(index == 1); }
  void OnCameraHand(int index) { GameQuality::RightHandCam.Set(index == 1); }
  void OnShootWay(int index) { GameQuality::SetVolleyFire(index == 0); }
  void OnAimHelp() { GameQuality::CollimationHelp.Set(mAimHelp->Value()); }
  void OnCameraSpeed() { GameQuality::BattleCamSpeed.Set(mCameraSpeed->Value()); }

  TagUI<LabelledTag> mSteering{this, "SteeringGrid", &OperationCustomPanel::OnSteering};
  TagUI<LabelledTag> mCameraHand{this, "CameraHandGrid", &OperationCustomPanel::OnCameraHand};
  TagUI<LabelledTag> mShootWay{this, "ShootWayGrid", &OperationCustomPanel::OnShootWay};
  Child<Toggle> mAimHelp{this, "CollimationHelpToggle", &OperationCustomPanel::OnAimHelp};
  Child<Slider> mCameraSpeed{this, "CameraSpeed", &OperationCustomPanel::OnCameraSpeed};
  // A screen of its own within this one; ReloadDatas of the panel shows it each time.
  Part<PCWebBattleBtnSetting> mKeys{this, "PCWebSettingPanel"};
};
