// Settings that matter in the middle of a battle. Each holds at once, and for the next battles.
#pragma once
#include "battle/hud/HudParking.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Declares the settings screen of a battle: its controls, the handlers they call and the two small
// tables that tie ticks and sliders to settings. A touch runs the handler named beside the
// control, which stores the value; ReloadDatas goes the other way and fills the controls. Plain
// ticks share OnToggle and plain sliders OnSlider, so a new one needs its member here and a row in
// Toggles or Sliders, or it will be neither shown nor stored. Controls with further effects have a
// handler of their own.
class BattleSettingUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }

 private:
  struct Follows {   // a tick that follows a setting
    Child<Toggle>& toggle;
    const GameQuality::Switch& setting;
  };
  // A slider that follows an amount. What is stored never falls below least, wherever the slider
  // stands.
  struct Slides {
    Child<Slider>& slider;
    const GameQuality::Amount& amount;
    float least = 0;
  };
  List<Follows> Toggles();
  List<Slides> Sliders();
  // Apart from ReloadDatas, because the sound handlers need just these three controls read again.
  void ShowVolumes();
  void SetBattleChat();

  void OnQuality(int level);
  // The index is a position in FrameRate::SupportFps, not a rate.
  void OnFPSToggle(int index);
  void OnToggle();
  void OnSlider();
  void OnSteering();
  void OnSoundSwitch();
  void OnVolumes();
  void OnRealVoice();
  void OnBattleChat();
  void OnPopListSelected();
  void OnLeave();

  TagUI<LabelledTag> mQuality{this, "QualityGrid", &BattleSettingUILogic::OnQuality};
  TagUI<LabelledTag> mFrameRate{this, "FrameRateGrid", &BattleSettingUILogic::OnFPSToggle};
  // The frame rate row is hidden when the device offers no rates to choose from.
  Node mFrameObj{this, "FrameRateToggle"}, mBattleChatStatus{this, "SetingStatus"};
  Child<Toggle> WaterReflectToggle{this, "WaterReflectToggle", &BattleSettingUILogic::OnToggle};
  Child<Toggle> WaterQualityToggle{this, "PPToggle", &BattleSettingUILogic::OnToggle};
  Child<Toggle> mOldWaterToggle{this, "OldWaterToggle", &BattleSettingUILogic::OnToggle};
  Child<Toggle> EnableShadow{this, "EnableShadow", &BattleSettingUILogic::OnToggle};
  Child<Toggle> ShowPlayerName{this, "ShowPlayerName", &BattleSettingUILogic::OnToggle};
  Child<Toggle> CollimationHelp{this, "CollimationHelp", &BattleSettingUILogic::OnToggle};
  Child<Toggle> mSwitchQTBeFollow{this, "OpenQTFollowToggle", &BattleSettingUILogic::OnToggle};
  Child<Toggle> mHangMuNewFireScene{this, "HangMuToggleNewFireScene", &BattleSettingUILogic::OnToggle};
  Child<Toggle> ApplayColorVision{this, "NightVision", &BattleSettingUILogic::OnToggle};
  // Only the right hand has a handler and a row in Toggles; the left is merely set to its
  // opposite.
  Child<Toggle> LHandToggle{this, "LHandToggle"}, RHandToggle{this, "RHandToggle", &BattleSettingUILogic::OnToggle};
  Child<Toggle> HandCtlToggle{this, "HandCtlToggle", &BattleSettingUILogic::OnSteering};
  // Without a handler: OnSteering reads HandCtlToggle alone and takes its opposite for automatic
  // steering.
  Child<Toggle> AutoCtlToggle{this, "AutoCtlToggle"};
  Child<Toggle> SoundSwitchToggle{this, "SoundSwitchToggle", &BattleSettingUILogic::OnSoundSwitch};
  Child<Slider> BGMVolume{this, "BGMVolumSlider", &BattleSettingUILogic::OnVolumes};
  Child<Slider> BattleVolume{this, "BattleVolumSlider", &BattleSettingUILogic::OnVolumes};
  Child<Slider> BattleCamSpeed{this, "CameraSpeedSlider", &BattleSettingUILogic::OnSlider};
  Child<Slider> ButtonAlphaSlider{this, "ButtonAlphaSlider", &BattleSettingUILogic::OnSlider};
  Child<Slider> BuffAlphaSlider{this, "BuffAlphaSlider", &BattleSettingUILogic::OnSlider};
  Child<Toggle> RealVoice{this, "RealVoiceToggle", &BattleSettingUILogic::OnRealVoice};
  Node mBattleChatAllRow{this, "BattleChatAllRow"};
  // Its entries are texts made from the chat titles, and the choice is matched by text as well.
  Child<PopupList> mPopList{this, "BattleChatQuickSelected", &BattleSettingUILogic::OnPopListSelected};
  Child<Toggle> mBattleChatToggle{this, "BattleChatToggle", &BattleSettingUILogic::OnBattleChat};
  Child<Toggle> mBattleChatAllToggle{this, "BattleChatAllToggle", &BattleSettingUILogic::OnBattleChat};
  Child<Toggle> mBattleChatBarToggle{this, "BattleChatBarToggle", &BattleSettingUILogic::OnBattleChat};
  Click mLeave{this, "LeaveButton", &BattleSettingUILogic::OnLeave, "ID_BattleLeave"};
  Click mLayoutButton{this, "LayoutButton", [] { EditBattleLayout(); }, "ID_Layout_Custom"};
  Click mClose{this, "CloseButton", &BattleSettingUILogic::Close};
  HudParking mBattle;   // while this is open
};
