// Shows the device's settings, and changes them.
#include "settings/GameSettingPanel.h"

#include "battle/handlers/voices.h"
#include "core/doors/dialogs.h"
#include "core/frame_rate.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/text/StringMessageLoc.h"
#include "engine/lang/localise.h"
#include "net/session/net_data_processor.h"
#include "teams/live_voice.h"

using namespace GameQuality;

// Shows what the stored settings hold and writes each touch back to them. Most handlers end in
// ReloadDatas or ShowVolumes, because one setting may change or refuse another, and the controls
// must show what really holds. Ticks are tied to their settings by the table in Toggles, which
// serves both reading and writing. A high frame rate and a new language wait for an answer in a
// dialog; until then the panel is drawn from the old values.
const TemplateOf<GameSettingPanel> kTemplate{"GameSettingPanel"};

// The place in this table is the tag's index: OnLanguage reads the row by it, and ReloadDatas
// lights index 1 for English. A new order must change both.
static constexpr std::pair<SLanguageType, const char*> kLanguages[] = {{Language_SimpleChinese, "中文"},
                                                                       {Language_English, "English"}};

static constexpr const char* kPCAdaptationSet = "PrefsType_PCAdaptationSet";

// Made anew at each call from references to this panel's own toggles, so the list must not outlive
// the panel. ReloadDatas and OnToggle both walk it, and a tick missing here would neither show nor
// store its setting.
List<GameSettingPanel::Follows> GameSettingPanel::Toggles() {
  return {{mWaterReflectToggle, WaterReflect},
          {mWaterQualityToggle, WaterQualityE},
          {mOldWaterToggle, OldWaterConfig},
          {mEnableShadowToggle, EnableShadow},
          {mOpenEffectToggle, GameOpenEffect},
          {mShowPlayerNameToggle, ShowPlayerName},
          {mScreenQualityToggle, EnableApplyColorEffect},
          {mSwitchQTBeFollow, SwitchQTBeFollow},
          {mLeftCamToggle, RightHandCam, true}};
}

void GameSettingPanel::ReloadDatas() {
  static constexpr const char* levels[] = {"ID_Low", "ID_Middle", "ID_High", "ID_VeryHigh"};
  const List<int>& rates = FrameRate::SupportFps();
  const auto rate = std::find(rates.begin(), rates.end(), FrameRate::BattleFPS());
  mQuality.SetCurTagIndex(Quality());
  // With rates 30 and 60 and 60 in force this is 1. A rate that is not in the list gives 2, one
  // past the last choice.
  mFrameRate.SetCurTagIndex(int(rate - rates.begin()));
  // The comparison serves as the index: 0 for Chinese, 1 for English.
  mLanguage.SetCurTagIndex(StringMessageLoc::LangType == Language_English);
  mQuality.Fill(std::size(levels), [](LabelledTag& choice, int i) { choice.mLabel->text = Localise(levels[i]); });
  mQuality.SetCurTagIndex(-1);   // a touch on the level that holds counts too
  mFrameRate.Fill(rates.size(), [&](LabelledTag& choice, int i) { choice.mLabel->text = FrameRate::NameOf(rates[i]); });
  mLanguage.Fill(std::size(kLanguages), [](LabelledTag& choice, int i) { choice.mLabel->text = kLanguages[i].second; });
  // Views count from 1 and tags from 0, so view 1 lights tag 0; OnView adds the 1 again.
  mViewSet.SetCurTagIndex(PCViewSet() - 1);
  // The value of FullScreenView is the number of choices, so it must stay the highest view.
  mViewSet.Fill(FullScreenView,
                [](LabelledTag& choice, int i) { choice.mLabel->text = Localise(Format("ID_PCViewSet{0}", i + 1)); });
  for (const Follows& row : Toggles()) row.toggle->SetQuietly(row.Wanted());
  mPCAdaptationToggle->SetQuietly(GamePrefs::GetInt(kPCAdaptationSet) != 0);
  mVoiceSwitchToggle->SetQuietly(RealVoice());
  ShowVolumes();
}
void GameSettingPanel::ShowVolumes() {
  mSoundSwitchToggle->SetQuietly(SoundSwitch());
  mUISound->SetQuietly(AudioUIVolum());
  mBackMusic->SetQuietly(AudioBGMVolum());
  mBattleSoundEffect->SetQuietly(AudioBattleVolum());
}

void GameSettingPanel::OnVolume() {
  // Whichever slider moved, all three are written; the two others give back the values they show.
  SetAudioUIVolum(mUISound->Value());
  SetAudioBGMVolum(mBackMusic->Value());
  SetAudioBattleVolum(mBattleSoundEffect->Value());
  if (!SoundSwitch()) ShowVolumes();   // they spring back
}

void GameSettingPanel::OnToggle() {
  // All rows are written, not only the one touched. For the opposite row, ticked gives true !=
  // true, so RightHandCam is switched off.
  for (const Follows& row : Toggles()) row.setting.Set(row.toggle->Value() != row.isOpposite);
  ReloadDatas();   // a low picture refuses some
}
void GameSettingPanel::OnPCAdaptation() { GamePrefs::SetInt(kPCAdaptationSet, mPCAdaptationToggle->Value()); }
void GameSettingPanel::OnSoundSwitch() {
  SetSoundSwitch(mSoundSwitchToggle->Value());
  ShowVolumes();
}

void GameSettingPanel::OnVoiceSwitch() {
  // The setting is stored first, since the next line reads it to decide whether to leave the
  // channel.
  RealVoice.Set(mVoiceSwitchToggle->Value());
  if (!RealVoice() && LiveVoice::IsInChannel()) LiveVoice::SDKLeaveChannel();
  if (NetDataProcessor::IsConnected(CON_Arena)) SendToServerPlayerVoiceSwitch();   // during a battle
}

// The chosen level once more: back to what belongs to it.
void GameSettingPanel::OnQuality(int index) {
  SetQuality(EQuality(index));
  SetQualityOtherChange();
  ReloadDatas();
}

void GameSettingPanel::OnFrameRate(int index) {
  // The rate is copied at the touch, so a later answer in the dialog does not depend on the index
  // or the list.
  const auto choose = [this, rate = FrameRate::SupportFps()[index]] {
    GamePrefs::SetIntValue(PrefsType_FPS, rate);
    FrameRate::InitSupportFPS();
    FrameRate::UpdateCurFPS(GameManager::StageManager().GetCurStageType());
    ReloadDatas();
  };
  constexpr int kFirstHighRate = 2;
  // Rates at index 0 and 1 are taken at once, and so is any rate when the picture is low already.
  // Index 2 with a high picture goes on to the question. This relies on the list beginning with
  // the two low rates.
  if (index < kFirstHighRate || Quality() == Quality_Low) return choose();
  // The picture is lowered before the rate is applied, so the reload at the end of `choose` shows
  // both changes.
  const auto chooseWithLowPicture = [choose] {
    SetQuality(Quality_Low);
    choose();
  };
  ReloadDatas();   // what holds stays lit until he agrees
  ShowDialog(DialogData(Localise("ID_HighFrameChangeTip"), Localise("ID_OK"), {this, chooseWithLowPicture},
                        Localise("ID_Cancel")));
}

void GameSettingPanel::OnLanguage(int index) {
  const SLanguageType language = kLanguages[index].first;
  if (StringMessageLoc::LangType == language) return;
  // Captures the language alone and nothing of the panel, which the change of stage may take away.
  const auto choose = [language] {
    StringMessageLoc::ChooseLanguage(language);
    StageManagerSubsystem::EnterLoginStage();   // the screens are made anew in it
  };
  // The touch has moved the light already; this puts it back on the language in use while the
  // question is open.
  ReloadDatas();
  ShowDialog(DialogData(Localise("ID_Setting_LanguageDefine"), Localise("ID_OK"), choose, Localise("ID_Cancel")));
}
