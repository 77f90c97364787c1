// Reads the settings into the controls, and back.
#include "battle/hud/BattleSettingUILogic.h"

#include "battle/handlers/voices.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/WidgetJoystick.h"
#include "battle/hud/leaving.h"
#include "battle/hud/modes.h"
#include "battle/ships/ShipController.h"
#include "core/doors/dialogs.h"
#include "core/frame_rate.h"
#include "core/text/text_filter.h"
#include "data/global/battle/battle_chat.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdFightChatTitle.h"

// Shows the battle settings and writes each change straight back. ReloadDatas fills the controls
// from GameQuality, FrameRate and the chat settings; the handlers store what was touched and,
// where a setting may turn out otherwise than asked, read it back into the controls. Toggles and
// Sliders pair controls with settings, so reading and writing run over the same lists. ShowUI
// parks the battle's own controls and HideUI brings them back, so the two have to come in pairs.
const TemplateOf<BattleSettingUILogic> kTemplate{"Setting"};

constexpr float kLeastAlpha = 0.5f;   // what is thinner would be lost on the sea

// The pairs hold references to the controls and settings, and the list is made anew at each call.
// Switches whose change needs other steps, such as RealVoice or HandCtlToggle, are left out and
// have handlers of their own.
List<BattleSettingUILogic::Follows> BattleSettingUILogic::Toggles() {
  return {{WaterReflectToggle, GameQuality::WaterReflect},
          {WaterQualityToggle, GameQuality::WaterQualityE},
          {mOldWaterToggle, GameQuality::OldWaterConfig},
          {EnableShadow, GameQuality::EnableShadow},
          {ShowPlayerName, GameQuality::ShowPlayerName},
          {CollimationHelp, GameQuality::CollimationHelp},
          {mSwitchQTBeFollow, GameQuality::SwitchQTBeFollow},
          {RHandToggle, GameQuality::RightHandCam},
          {ApplayColorVision, GameQuality::EnableApplyColorEffect},
          {mHangMuNewFireScene, GameQuality::HangMuNewFireScene}};
}
// The camera speed names no least value and so may go down to 0; the two alphas stop at
// kLeastAlpha.
List<BattleSettingUILogic::Slides> BattleSettingUILogic::Sliders() {
  return {{BattleCamSpeed, GameQuality::BattleCamSpeed},
          {ButtonAlphaSlider, GameQuality::BattleButtonAlpha, kLeastAlpha},
          {BuffAlphaSlider, GameQuality::BattleBuffAlpha, kLeastAlpha}};
}

void BattleSettingUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mBattle.ParkAll(*GetUI<BattleUILogic>().GetGameObject());
  WidgetJoystick::EnableJoystick(false, true);   // nobody holds it now
}
void BattleSettingUILogic::HideUI() {
  Screen::HideUI();
  // The parts return first, then the layout and the chat are brought up to date, as both can have
  // been changed from here.
  mBattle.Return();
  // The joystick comes back only for steering by hand; with automatic steering it stays off.
  WidgetJoystick::EnableJoystick(!GameQuality::AutoCtlMode(), true);
  GetUI<BattleUILogic>().LayoutUI();
  GetUI<BattleUILogic>().CheckBattleChatOpen();
}

void BattleSettingUILogic::ReloadDatas() {
  static constexpr const char* levels[] = {"ID_Low", "ID_Middle", "ID_High", "ID_VeryHigh"};
  const List<int>& rates = FrameRate::SupportFps();
  mQuality.SetCurTagIndex(GameQuality::Quality());
  mQuality.Fill(std::size(levels), [](LabelledTag& choice, int i) { choice.mLabel->text = Localise(levels[i]); });
  mQuality.SetCurTagIndex(-1);   // a touch on the level that holds counts too
  mFrameObj.SetActive(!rates.empty());
  // If the present rate is not among the supported ones, the index equals the number of rates,
  // which is one past the last choice.
  const auto rate = std::find(rates.begin(), rates.end(), FrameRate::BattleFPS());
  mFrameRate.SetCurTagIndex(int(rate - rates.begin()));
  mFrameRate.Fill(rates.size(), [&](LabelledTag& choice, int i) { choice.mLabel->text = FrameRate::NameOf(rates[i]); });
  for (const Follows& row : Toggles()) row.toggle->SetQuietly(row.setting());
  // The left hand has no setting of its own: it is the opposite of the right one, as steering by
  // hand is of automatic steering below.
  LHandToggle->SetQuietly(!GameQuality::RightHandCam());
  RealVoice->SetQuietly(GameQuality::RealVoice());
  for (const Slides& row : Sliders()) row.slider->SetQuietly(row.amount());
  const bool isAuto = GameQuality::AutoCtlMode();
  HandCtlToggle->SetQuietly(!isAuto);
  AutoCtlToggle->SetQuietly(isAuto);
  ShowVolumes();
  SetBattleChat();
}
void BattleSettingUILogic::ShowVolumes() {
  SoundSwitchToggle->SetQuietly(GameQuality::SoundSwitch());
  BGMVolume->SetQuietly(GameQuality::AudioBGMVolum());
  BattleVolume->SetQuietly(GameQuality::AudioBattleVolum());
}

// Picture

void BattleSettingUILogic::OnQuality(int level) {
  GameQuality::SetQuality(EQuality(level));
  GameQuality::SetQualityOtherChange();
  // A new level can change the other settings as well, so all the controls are read again and not
  // just this grid.
  ReloadDatas();
}

void BattleSettingUILogic::OnFPSToggle(int index) {
  // The rate itself is captured, not its index, since the choice may be carried out later from the
  // dialog, and InitSupportFPS runs before the rate is put to use.
  const auto choose = [this, rate = FrameRate::SupportFps()[index]] {
    GamePrefs::SetIntValue(PrefsType_FPS, rate);
    FrameRate::InitSupportFPS();
    FrameRate::UpdateCurFPS(StageType_Arena);
    ReloadDatas();
  };
  constexpr int kFirstHighRate = 2;   // asks for a lower picture
  // The first two rates are taken at once, and so is any rate when the picture is low already.
  // Index 2 with a high picture goes on to the dialog.
  if (index < kFirstHighRate || GameQuality::Quality() == Quality_Low) return choose();
  // Takes a copy of choose, because the dialog calls it after this method has returned. The
  // picture is lowered first, so the reload at the end of choose shows both changes.
  const auto chooseWithLowPicture = [choose] {
    GameQuality::SetQuality(Quality_Low);
    choose();
  };
  ReloadDatas();   // what holds stays lit until he agrees
  ShowDialog(DialogData(Localise("ID_HighFrameChangeTip"), Localise("ID_OK"), {this, chooseWithLowPicture},
                        Localise("ID_Cancel")));
}

void BattleSettingUILogic::OnToggle() {
  // All are stored before any is read back, as one setting may decide what another accepts.
  for (const Follows& row : Toggles()) row.setting.Set(row.toggle->Value());
  for (const Follows& row : Toggles()) row.toggle->SetQuietly(row.setting());   // a low picture refuses some
  GetUI<BattleUILogic>().GetBattleSkillLogic().EnableRightCamZoom(GameQuality::RightHandCam());
}
void BattleSettingUILogic::OnSlider() {
  // A slider left at 0.2 with a least value of 0.5 stores 0.5. The slider is not moved here;
  // ReloadDatas shows the stored amount.
  for (const Slides& row : Sliders()) row.amount.Set(std::max(row.slider->Value(), row.least));
}

// Controls and sound

void BattleSettingUILogic::OnSteering() {
  GameQuality::AutoCtlMode.Set(!HandCtlToggle->Value());
  // The joystick gets no value with the call, so the setting is stored before it.
  GetUI<BattleUILogic>().GetBattleJoystick().OnClickSwitchType();
}
void BattleSettingUILogic::OnSoundSwitch() {
  GameQuality::SetSoundSwitch(SoundSwitchToggle->Value());
  // The volumes shown depend on the switch, so the sliders are read again.
  ShowVolumes();
}
void BattleSettingUILogic::OnVolumes() {
  GameQuality::SetAudioBGMVolum(BGMVolume->Value());
  GameQuality::SetAudioBattleVolum(BattleVolume->Value());
  GameQuality::UpdateAudioBGMVolum();
  ShowVolumes();   // while sound is off they stay at 0
}

// Chat

static int ChatMode() { return GetBattleChatMode(BattleMode()); }
static std::string NameOf(const StdFightChatTitle& title) {   // numbered: players may give two pages the same name
  // Title ids count from 1 and pages from 0: title 3 names page 2.
  const auto page = Datas<BattleChats>().GetQuickChatByPage(title.id - 1);
  return Format("{0}. {1}", title.id, TextContentFilter::Instance().Replace(Localise(page->name.Get())));
}

void BattleSettingUILogic::SetBattleChat() {
  const bool hasChat =
      !Datas<Arena>().GameWatch && IsBattleChatFunctionOpen() && BattleMode() != WARSHIP::emBattleType_MyCareer;
  mBattleChatStatus.SetActive(hasChat);
  mBattleChatAllRow.SetActive(IsBattleChatAllFunctionOpen());
  // The list is built again each time, since the names contain the players' own words. The entry
  // of the page in use is selected by its text, so it must be in the list by then.
  mPopList->items.clear();
  for (const auto& title : Datas<BattleChats>().GetOpenedStdFightChatDatas()) {
    mPopList->items.push_back(NameOf(*title));
    if (title->id - 1 == BattleChatPage(ChatMode())) mPopList->SetQuietly(mPopList->items.back());
  }
  mBattleChatToggle->SetQuietly(BattleChatIsOpen());
  mBattleChatAllToggle->SetQuietly(BattleChatAllIsOpen());
  mBattleChatBarToggle->SetQuietly(BattleChatBarIsOpen());
}
void BattleSettingUILogic::OnBattleChat() {
  SetBattleChatOpen(mBattleChatToggle->Value());
  SetBattleChatAllOpen(mBattleChatAllToggle->Value());
  SetBattleChatBarOpen(mBattleChatBarToggle->Value());
}

void BattleSettingUILogic::OnPopListSelected() {
  // The list hands back only text, so the title is found by building each name once more. The
  // number in front keeps the names apart; a change in NameOf serves both places.
  for (const auto& title : Datas<BattleChats>().GetOpenedStdFightChatDatas())
    if (NameOf(*title) == mPopList->Value()) SetBattleChatPage(ChatMode(), title->id - 1);
}

void BattleSettingUILogic::OnRealVoice() {
  // Stored first: neither of the two calls below is given the new value.
  GameQuality::RealVoice.Set(RealVoice->Value());
  GetUI<BattleUILogic>().GetBattleSkillLogic().CheckVoiceRecord();
  SendToServerPlayerVoiceSwitch();
}

void BattleSettingUILogic::OnLeave() {
  Close();
  OfferToLeave();
}
