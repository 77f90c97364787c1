// Picture, sound and controls.
#pragma once
#include "core/device/game_quality.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/TagUI.h"

// Ties each control to a handler and, for plain ticks, to a switch of GameQuality. The grids hand
// their handler the index of the choice, which the handler turns into a level, rate, language or
// view. The plain ticks share OnToggle and the sliders share OnVolume; these handlers are not told
// which control moved, so they store the whole group.
class GameSettingPanel : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  void OnQuality(int index);
  void OnFrameRate(int index);
  void OnLanguage(int index);
  void OnView(int index) { GameQuality::SetPCViewSet(GameQuality::EPCView(index + 1)); }
  void OnToggle();
  void OnPCAdaptation();
  void OnSoundSwitch();
  void OnVoiceSwitch();
  void OnVolume();
  // Apart from ReloadDatas, because the sound switch and the sliders need only the sound controls
  // drawn again.
  void ShowVolumes();

  // A tick that follows a setting; `isOpposite`: ticked while that is off.
  struct Follows {
    // Both are references: the toggle belongs to the panel, and the switch must live at least as
    // long as the row.
    Child<Toggle>& toggle;
    const GameQuality::Switch& setting;
    bool isOpposite = false;
    // For an opposite row the tick is the reverse: RightHandCam on gives true != true, so the left
    // camera is not ticked. OnToggle uses the same comparison to get back from the tick to the
    // setting.
    bool Wanted() const { return setting() != isOpposite; }
  };
  List<Follows> Toggles();

  TagUI<LabelledTag> mQuality{this, "QualityGrid", &GameSettingPanel::OnQuality};
  TagUI<LabelledTag> mFrameRate{this, "FrameRateGrid", &GameSettingPanel::OnFrameRate};
  TagUI<LabelledTag> mLanguage{this, "LanguageGrid", &GameSettingPanel::OnLanguage};
  TagUI<LabelledTag> mViewSet{this, "ViewSet", &GameSettingPanel::OnView};
  Child<Toggle> mScreenQualityToggle{this, "ScreenQualityToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mWaterReflectToggle{this, "WaterReflectToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mWaterQualityToggle{this, "WaterQualityToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mOldWaterToggle{this, "OldWaterToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mEnableShadowToggle{this, "NightVisionToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mOpenEffectToggle{this, "OpenEffectToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mShowPlayerNameToggle{this, "ShowPlayerNameToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mSwitchQTBeFollow{this, "OpenQTFollowToggle", &GameSettingPanel::OnToggle};
  Child<Toggle> mLeftCamToggle{this, "LeftCamToggle", &GameSettingPanel::OnToggle};
  // Has a handler of its own, since its value is a stored number and not a switch that Toggles
  // could list.
  Child<Toggle> mPCAdaptationToggle{this, "PCAdaptationToggle", &GameSettingPanel::OnPCAdaptation};   // hidden
  Child<Toggle> mSoundSwitchToggle{this, "SoundSwitchToggle", &GameSettingPanel::OnSoundSwitch};
  Child<Toggle> mVoiceSwitchToggle{this, "VoiceSwitchToggle", &GameSettingPanel::OnVoiceSwitch};
  Child<Slider> mUISound{this, "UISound", &GameSettingPanel::OnVolume};
  Child<Slider> mBackMusic{this, "BackMusic", &GameSettingPanel::OnVolume};
  Child<Slider> mBattleSoundEffect{this, "BattleSoundEffect", &GameSettingPanel::OnVolume};
};
