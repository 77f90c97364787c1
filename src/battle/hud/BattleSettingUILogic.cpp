// Reads the settings into the controls, and back.
#include "battle/hud/BattleSettingUILogic.h"

#include "battle/hud/BattleUILogic.h"
#include "battle/ships/ShipController.h"
#include "core/device/game_prefs.h"
#include "settings/game_quality.h"

const TemplateOf<BattleSettingUILogic> kTemplate{"Setting"};

void BattleSettingUILogic::ReloadDatas() {
  const bool isAuto = !BattleJoystickUILogic::bManualType();
  HandCtlToggle->Set(!isAuto, false), AutoCtlToggle->Set(isAuto, false);
  ShowPlayerName->Set(GamePrefs::GetBoolValue(PrefsType_GameShowPlayerName, true), false);
  SoundSwitchToggle->Set(GameQuality::SoundSwitch(), false);
  BGMVolume->Set(GameQuality::AudioBGMVolum(), false);
  BattleVolume->Set(GameQuality::AudioBattleVolum(), false);
  BattleCamSpeed->Set(GamePrefs::GetFloatValue(PrefsType_GameCameraSpeed, 0.5f), false);
  ShowQuality();
}

void BattleSettingUILogic::ShowQuality() {
  const int level = int(GameQuality::Quality());
  const Click* buttons[] = {&LB, &MB, &HB};
  for (int i = 0; i < 3; ++i) (*buttons[i])->normalSprite = i == level ? "primary" : "secondary";
}
void BattleSettingUILogic::SetQuality(int level) {
  GameQuality::SetQuality(EQuality(level));
  ShowQuality();
}

void BattleSettingUILogic::OnSteering() {
  GamePrefs::SetBoolValue(PrefsType_GameAutoControllMode, !HandCtlToggle->Value());
  GetUI<BattleUILogic>().GetBattleJoystick().OnClickSwitchType();
}
void BattleSettingUILogic::OnShowPlayerName() {
  GamePrefs::SetBoolValue(PrefsType_GameShowPlayerName, ShowPlayerName->Value());
}
void BattleSettingUILogic::OnSoundSwitch() {
  GameQuality::SetSoundSwitch(SoundSwitchToggle->Value());
  ReloadDatas();
}
void BattleSettingUILogic::OnVolumes() {
  GameQuality::SetAudioBGMVolum(BGMVolume->Value());
  GameQuality::SetAudioBattleVolum(BattleVolume->Value());
  GameQuality::UpdateAudioBGMVolum();
}
void BattleSettingUILogic::OnCamSpeed() {
  GamePrefs::SetFloatValue(PrefsType_GameCameraSpeed, BattleCamSpeed->Value());
}
void BattleSettingUILogic::OnLeave() {
  Close();
  GetUI<BattleUILogic>().OnClose();
}
