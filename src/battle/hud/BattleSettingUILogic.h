// Settings that matter in the middle of a battle. Each holds at once, and for the next battles.
#pragma once
#include "ui/framework/screen.h"

class BattleSettingUILogic : public Screen {
 public:
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }

 private:
  void OnQualityLow() { SetQuality(0); }
  void OnQualityMiddle() { SetQuality(1); }
  void OnQualityHigh() { SetQuality(2); }
  void SetQuality(int level);
  void ShowQuality();
  void OnSteering();
  void OnShowPlayerName();
  void OnSoundSwitch();
  void OnVolumes();
  void OnCamSpeed();
  void OnLeave();

  Click LB{this, "LowButton", &BattleSettingUILogic::OnQualityLow, "ID_Low"};
  Click MB{this, "MiddleButton", &BattleSettingUILogic::OnQualityMiddle, "ID_Middle"};
  Click HB{this, "HighButton", &BattleSettingUILogic::OnQualityHigh, "ID_High"};
  Child<Toggle> HandCtlToggle{this, "HandCtlToggle", &BattleSettingUILogic::OnSteering, "ID_HandCtl"};
  Child<Toggle> AutoCtlToggle{this, "AutoCtlToggle", "ID_AutoCtl"};
  Child<Toggle> ShowPlayerName{this, "ShowPlayerName", &BattleSettingUILogic::OnShowPlayerName, "ID_ShowPlayerName"};
  Child<Toggle> SoundSwitchToggle{this, "SoundSwitchToggle", &BattleSettingUILogic::OnSoundSwitch, "ID_SoundSwitch"};
  Child<Slider> BGMVolume{this, "BGMVolumSlider", &BattleSettingUILogic::OnVolumes};
  Child<Slider> BattleVolume{this, "BattleVolumSlider", &BattleSettingUILogic::OnVolumes};
  Child<Slider> BattleCamSpeed{this, "CameraSpeedSlider", &BattleSettingUILogic::OnCamSpeed};
  Click mLeave{this, "LeaveButton", &BattleSettingUILogic::OnLeave, "ID_BattleLeave"};
  Click mClose{this, "CloseButton", &BattleSettingUILogic::Close};
};
