// An operator's line leaves as chat, and the answer comes back as chat.
#ifndef NDEBUG   // other builds lack it
#include <filesystem>

#include "engine/device/files.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_CHAT.h"
#include "tests/fixtures/lobby.h"

// Follows a line out and its answer back: pressing the button sends the field's text as
// CM_CHAT_PUBLIC and clears the field, and an arriving SM_CHAT is shown in Text. After EnterStage
// the same button uses the arena's CM_CHAT, where the text travels as JSON under Msg.
TEST(GMConsole, LinesTravelAsChat) {
  Lobby lobby;
  OpenByName("GMConsole");
  lobby.Pass(0.3f);
  UIBase& screen = *GameManager::UIManager().GetTopUI();
  InputField& field = *GetUIComponet<InputField>(*screen.GetGameObject(), "InputField");
  // Nothing has been typed yet, so this press also takes the empty line through the button before
  // the real one.
  Touch(screen, "Content/Button");
  field.Set("/gold 5");
  Touch(screen, "Content/Button");
  EXPECT_EQ(field.Value(), "");
  EXPECT_EQ(lobby.Sent(PROTO_CHAT::CM_CHAT_PUBLIC).Text, "/gold 5");
  lobby.Receive(PROTO_CHAT::SM_CHAT, {.Text = "gold: 5"});
  EXPECT_EQ(TextOf(screen, "Text"), "gold: 5");
  field.Set("/win");
  lobby.EnterStage(StageType_Arena);
  Touch(screen, "Content/Button");
  EXPECT_EQ(lobby.Sent(PROTO_ARENA_CHAT::CM_CHAT).Text, R"({"Msg":"/win"})");
}

TEST(GMConsole, ACommandOfTheListIsAnswered) {
  const std::string folder = testing::TempDir() + "gm_list/";
  SetPersistentFolder(folder);
  WriteFileAtomically(folder + "GM/gm_cmd_set_depot.xml",
                      R"(<config><CmdSet Name="Gold" Desc="/gold amount"/></config>)");
  Lobby lobby;
  OpenByName("CommonGMUILogic");
  lobby.Pass(0.3f);
  UIBase& screen = *GameManager::UIManager().GetTopUI();
  lobby.Receive(PROTO_CHAT::SM_CHAT, {.Text = "hello"});
  Touch(screen, "btn_Send");
  // "hello" came before the command and "bye" after its answer. One command gets one toast, so
  // neither of them may show up.
  for (const char* text : {"gold: 5", "bye"}) lobby.Receive(PROTO_CHAT::SM_CHAT, {.Text = text});
  EXPECT_EQ(lobby.Toasts(), List<std::string>{"gold: 5"});
  // The folder is a global setting, so it is changed before the directory it names is removed.
  SetPersistentFolder("");
  std::filesystem::remove_all(folder);
}
#endif
