// Settings that the player changes, and what depends on them.
#include "tests/fixtures/lobby.h"

#include "core/device/game_quality.h"
#include "core/doors/account.h"
#include "core/frame_rate.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/player/login_account.h"
#include "data/global/player/server_settings.h"
#include "handlers/player/settings.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SVRLIST.h"
#include "settings/GameSettingPanel.h"
#include "settings/SettingLogic.h"
using namespace GameQuality;

namespace {
// Works the settings screen in the depot and checks what the touches leave behind: global
// switches, lit cells or messages to the server. The helpers find widgets by name under the
// screen, so a test reads as a row of touches. Levels, volumes, frame rates and channel data are
// global, so a test that swaps the rates or the channel puts them back or clears them at its end.
struct Settings : Lobby, testing::Test {
  Settings() { EnterStage(StageType_Depot); }
  const SettingLogic& screen = Open<SettingLogic>();
  // Flips whatever is there, so the result depends on the state before; a second call undoes the
  // first unless the setting refuses.
  void Tick(const char* toggle) const {
    const auto box = GetUIGameObject(*screen.GetGameObject(), toggle)->Get<Toggle>();
    box->Set(!box->Value());
  }
  void ShowOthers() {   // the last tab
    Frame();
    // The last tab moves by one place when battle chat has a tab of its own.
    Touch(&CellOf(screen, "TagGrid", IsBattleChatFunctionOpen() ? 5 : 4));
    Frame();
    Frame();
  }
  void Fill(const char* field, const char* text) const {
    GetUIComponet<InputField>(*screen.GetGameObject(), field)->Set(text);
  }
  bool IsTicked(const char* toggle) const {
    return GetUIGameObject(*screen.GetGameObject(), toggle)->Get<Toggle>()->Value();
  }
};
}

TEST_F(Settings, ALevelSwitchesOnWhatBelongsToIt) {
  // The levels are not in rising order, so that switches must go off as well as on: Low after
  // Ultra has to clear both water and shadow.
  const std::tuple<EQuality, bool, bool> levels[] = {{Quality_Middle, true, false},
                                                     {Quality_Ultra, true, true},
                                                     {Quality_Low, false, false},
                                                     {Quality_High, true, true}};
  for (const auto& [level, water, shadow] : levels) {
    SetQuality(level);
    EXPECT_EQ(WaterReflect(), water) << level;
    EXPECT_EQ(EnableShadow(), shadow) << level;
    EXPECT_EQ(OldWaterConfig(), !shadow) << level;
  }
  // Setting the level that already holds does nothing, so a shadow switched off by hand stays off.
  EnableShadow.Set(false);
  SetQuality(Quality_High);   // it is that already
  EXPECT_FALSE(EnableShadow());
  SetQuality(Quality_Low);
  // At the lowest level the readers overrule what was set: reflections stay off and the old water
  // stays on.
  WaterReflect.Set(true);
  OldWaterConfig.Set(false);
  EXPECT_FALSE(WaterReflect());
  EXPECT_TRUE(OldWaterConfig());
}

TEST_F(Settings, TheLanguageThatHoldsStaysLitUntilHeAgrees) {
  // The grid has two cells, with English at 1. If English holds, held is 1 and other is 0.
  const int held = StringMessageLoc::LangType == Language_English, other = 1 - held;
  const auto isLit = [&](int i) { return CellOf(screen, "LanguageGrid", i).Get<Toggle>()->Value(); };
  Frame();
  // The second round shows that backing out of the question leaves the other cell free to ask
  // again.
  for (int i = 0; i < 2; ++i) {   // he can choose it again
    Touch(&CellOf(screen, "LanguageGrid", other));
    Pass(0.5f);
    EXPECT_TRUE(IsOpenByName("DialogUILogic") && isLit(held) && !isLit(other));
    GameManager::UIManager().BackUIFrame();
    Pass(0.5f);
  }
}

TEST_F(Settings, TheFrameRateOfBattlesIsLitBeforeHeChoosesOne) {
  const List<int> usual = FrameRate::SupportFps();
  // Without 30 among the rates the first cell, 60, must be lit instead. The usual rates are put
  // back at the end because they are shared.
  FrameRate::UseRates({60, 120});   // without the usual 30
  Frame();
  Touch(&CellOf(screen, "QualityGrid", 0));
  EXPECT_TRUE(CellOf(screen, "FrameRateGrid", 0).Get<Toggle>()->Value());
  EXPECT_FALSE(CellOf(screen, "FrameRateGrid", 1).Get<Toggle>()->Value());
  FrameRate::UseRates(usual);
}

TEST_F(Settings, TogglesFollowWhatIsAllowed) {
  Frame();
  Touch(&CellOf(screen, "QualityGrid", 0));
  Tick("WaterReflectToggle");
  EXPECT_FALSE(IsTicked("WaterReflectToggle"));
  Touch(&CellOf(screen, "QualityGrid", 2));
  EXPECT_TRUE(IsTicked("WaterReflectToggle"));
  Tick("WaterReflectToggle");
  // Touching the lit level again does restore its switches, unlike SetQuality with the level that
  // already holds.
  Touch(&CellOf(screen, "QualityGrid", 2));
  EXPECT_TRUE(IsTicked("WaterReflectToggle")) << "the level once more brings back what belongs to it";
  Tick("LeftCamToggle");
  EXPECT_FALSE(RightHandCam());
  Tick("VoiceSwitchToggle");
  EXPECT_TRUE(RealVoice());
}

TEST_F(Settings, TheServerKeepsHowFarEachGuideIs) {
  using namespace PROTO_SETTING;
  // Each case builds on the one before. "1,5" joins the list beside the plain "1", while "1,9"
  // takes the place of "1,5". The order of the entries is part of what is compared.
  const char* cases[][2] = {{"1", "1"}, {"2", "2|1"}, {"3", "3|1|2"}, {"1,5", "1,5|2|1|3"}, {"1,9", "3|1|2|1,9"}};
  for (const auto& [guide, kept] : cases) {
    SetServerStringValue(PrefsType_GuideAbout, guide);
    EXPECT_EQ(Sent(CM_SETTING).Settings.at(0)->sValue.Get(), kept);
  }
  SetServerIntValue(PrefsType_FiveStar, 1);
  EXPECT_EQ(Datas<ServerSettings>().GetServerSetting(PrefsType_FiveStar)->nValue, 1);
}

TEST_F(Settings, VolumesComeBackWithTheSound) {
  SetAudioBGMVolum(0.8f);
  Frame();
  Tick("SoundSwitchToggle");
  EXPECT_EQ(AudioBGMVolum(), 0);
  // A volume set while the sound is off is not what comes back: switching on returns to the 0.8
  // held when it was switched off.
  SetAudioBGMVolum(0.5f);
  Tick("SoundSwitchToggle");
  EXPECT_FLOAT_EQ(AudioBGMVolum(), 0.8f);
}

TEST_F(Settings, OneChannelAloneNamesItsPartnersRules) {
  auto& links = SDKConnectorManager::ProtocalResult;
  for (const char* name : {"priAgrUrl", "sdkAgrUrl"}) links[name] = "https://here";
  ShowOthers();
  for (const auto& [channel, shown] : {std::pair("9", 1), {"23", 2}}) {
    SDKConnectorManager::gChannelCode = channel;
    GetUI<SettingLogic>().GetSubTopUI()->ReloadDatas();
    const auto& cells = GetUIGameObject(*screen.GetGameObject(), "AgreementGrid")->Children();
    // Only active cells count. With both links known, channel 9 shows one agreement and channel 23
    // shows two.
    EXPECT_EQ(std::ranges::count_if(cells, [](auto& cell) { return cell->IsActive(); }), shown) << channel;
  }
  links.Clear();
  SDKConnectorManager::gChannelCode.clear();
}

TEST_F(Settings, AnAccountIsLinkedOnceItsPasswordWasTypedTwice) {
  using namespace PROTO_SVRLIST;
  Datas<Account>().SvrListLoginData = TSM_LOGIN2{.Error = ELoginError_Sccess, .UserID = "guest7"};
  ShowOthers();
  Touch(screen, "BindButton");
  Frame();
  Frame();
  Fill("UserNameInput", "ann ");
  // Flushes a bind that still waits for SM_READY, so that the count taken next starts clean.
  Dispatch(SM_READY, "");   // what an earlier test began
  const int before = CountSent(CM_ACCOUNT_BIND);
  // "sae" and "sea" differ, so nothing goes out; the third entry matches the second and completes
  // the pair. Each round dispatches SM_READY before counting, since a bind sent too early would
  // only show then.
  for (const char* typed : {"sae", "sea", "sea"}) {
    Dispatch(SM_READY, "");
    EXPECT_EQ(CountSent(CM_ACCOUNT_BIND), before) << typed;
    Fill("PasswordInput", typed);
    Touch(screen, "LoginButton");
  }
  Dispatch(SM_READY, "");
  EXPECT_NE(Sent(CM_ACCOUNT_BIND).logindata.Get().find("sea"), std::string::npos);
  EXPECT_NE(Sent(CM_ACCOUNT_BIND).logindata.Get().find("\"ann\""), std::string::npos) << "nobody sees a blank";
  Receive(SM_ACCOUNT_BIND, {.Error = EBindError_BindError});
}
