// The player's phrases for battles.
#include "tests/fixtures/lobby.h"

#include "core/device/game_prefs.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SETTING.h"
#include "settings/BattleChatSettingDialog.h"
#include "settings/BattleChatSettingPanel.h"
using namespace PROTO_SETTING;

namespace {
// Drives the panel of battle phrases through touches and typed answers, and plays the server by
// delivering its messages. The player starts with two pages of two phrases each. Edits stay on the
// panel until they are sent, and the server's answer decides whether they still count as unsaved.
// The tests read either the labels or the message that went out.
struct QuickChat : Lobby, testing::Test {
  QuickChat() {
    EnterStage(StageType_Depot);
    OpenMetaData();
    Receive(SM_SETTING_QUICKCHAT_GET, {.settings = {Page(0, "One"), Page(1, "Two")}});
    Frame();
  }
  static TQuickChat Page(std::uint32_t page, const char* name) {
    return {.name = name,
            .page = page,
            .info = {TQuickChatWhich{.index = 0, .text = "Hello"}, TQuickChatWhich{.index = 1, .text = "Thanks"}}};
  }
  // This initializer runs before the constructor's body, so the panel is already open when the
  // pages arrive and has to take them up then.
  const BattleChatSettingPanel& screen = Open<BattleChatSettingPanel>();
  void Write(int cell, const char* text) {   // a touch on the phrase asks for another one
    Touch(GetUIGameObject(CellOf(screen, "ChatGrid", cell), "ChatBG"));
    // Two frames pass so that the dialog is there when Answer looks for it.
    Frame();
    Frame();
    Answer(text);
  }
  void Answer(const char* text) {
    const auto& dialog = GetUI<BattleChatSettingDialogUILogic>();
    GetUIGameObject(*dialog.GetGameObject(), "Input")->Get<InputField>()->Set(text);
    Touch(dialog, "OKButton");
    Pass(1);
  }
  PopupList& Choice(const char* path) { return *GetUIGameObject(*screen.GetGameObject(), path)->Get<PopupList>(); }
};
}   // namespace

TEST_F(QuickChat, OnlyChangedPhrasesAreSaved) {
  Write(1, "Well done");
  // An empty answer is no change, so cell 0 must be missing from what is sent.
  Write(0, "");
  Touch(screen, "SureSetting");
  const auto sent = Sent(CM_SETTING_QUICKCHAT_CHANGE);
  ASSERT_EQ(sent.settings.size(), 1u);
  // Only the changed phrase travels. It is the first in the message but keeps its own index 1, by
  // which the page knows it.
  ASSERT_EQ(sent.settings[0]->info.size(), 1u);
  EXPECT_EQ(sent.settings[0]->info[0]->text.Get(), "Well done");
  EXPECT_EQ(sent.settings[0]->info[0]->index, 1u);
  EXPECT_EQ(sent.settings[0]->name.Get(), "One");
}

TEST_F(QuickChat, TenPhrasesAreShown) {
  TQuickChat page = Page(0, "Long");
  // Two phrases from Page and ten more make twelve, yet only cells 0 to 9 may exist.
  for (std::uint32_t i = 2; i < 12; ++i) page.info.push_back(TQuickChatWhich{.index = i, .text = "More"});
  Receive(SM_SETTING_QUICKCHAT_GET, {.settings = {page}});
  Frame();
  EXPECT_NO_THROW(CellOf(screen, "ChatGrid", 9));
  EXPECT_THROW(CellOf(screen, "ChatGrid", 10), GameError);
}

TEST_F(QuickChat, WhatIsTypedStaysWhileTheServerSendsPagesUntilItIsSaved) {
  const auto written = [](SceneObject& parent, const char* field) {
    return GetUIGameObject(parent, field)->Get<Label>()->text;
  };
  const auto phrase = [&](int cell) { return written(CellOf(screen, "ChatGrid", cell), "ChatLabel"); };
  TQuickChat page = Page(0, "New");
  page.info[0]->text = "Hi";
  Write(1, "Well done");
  // The page comes while cell 1 is unsaved: cell 0 takes "Hi", cell 1 keeps what was typed.
  Receive(SM_SETTING_QUICKCHAT_GET, {.settings = {page}});
  EXPECT_EQ(written(*screen.GetGameObject(), "TitleLabel"), "New");
  EXPECT_EQ(phrase(0) + "|" + phrase(1), "Hi|Well done");
  // Success ends that protection, so the server's own wording shows from the next page on.
  Receive(SM_SETTING_QUICKCHAT_CHANGE, {.isSucc = true});
  page.info[1]->text = "W*** done";
  Receive(SM_SETTING_QUICKCHAT_GET, {.settings = {page}});
  EXPECT_EQ(phrase(1), "W*** done");
}

TEST_F(QuickChat, WhatTheServerRefusesStaysToBeSavedAgain) {
  Write(1, "Well done");
  Touch(screen, "SureSetting");
  Receive(SM_SETTING_QUICKCHAT_CHANGE, {.isSucc = false});
  Frame();
  EXPECT_EQ(Toasts().back(), Localise("ID_BattleChatSetting_SaveFailed"));
  // Forgetting the first message makes the count below speak of the second touch alone.
  ForgetSent();
  Touch(screen, "SureSetting");
  EXPECT_EQ(CountSent(CM_SETTING_QUICKCHAT_CHANGE), 1);
  const std::size_t before = Toasts().size();
  Receive(SM_SETTING_QUICKCHAT_ERROR, {.eErr = 1006});
  Frame();
  EXPECT_EQ(Toasts().size(), before + 1) << "and says why";
}

TEST_F(QuickChat, APageThatIsntOwnedIsOfferedInstead) {
  PopupList& page = Choice("ChatTitle");
  page.Set(page.items[1]);
  EXPECT_EQ(page.Value(), "2. Two");
  // The third entry has no page behind it. The list falls back to the page shown before, and
  // agreeing in the dialog asks for page 2, counted from zero.
  page.Set(page.items[2]);
  Frame();
  EXPECT_EQ(page.Value(), "2. Two");
  Touch(GetUI<BattleChatSettingDialogUILogic>(), "OKButton");
  Pass(1);
  EXPECT_EQ(Sent(CM_SETTING_QUICKCHAT_OPENPAGE).nPage, 2u);
}
