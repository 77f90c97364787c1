// What a player writes is his until he sends it.
#include "tests/fixtures/lobby_in_time.h"

#include "handlers/matches/rooms.h"
#include "match/rooms/BattleRoomMainUILogic.h"
#include "profile/UserInfoData.h"

namespace {
// Writes into the input fields of several pages and checks when the text survives, when it is
// dropped and when it is refused before anything is sent. Most checks go through FieldOf, which
// takes the first InputField below a page's object, so a page handed to it must have one.
struct Writing : LobbyInTime, testing::Test {
  static InputField& FieldOf(const UIBase& form) { return *form.GetGameObject()->GetBelow<InputField>(true).front(); }
};
}

TEST_F(Writing, StaysWhileAnotherPageLiesOverIt) {
  for (const char* name : {"BattleRoomListMainUILogic", "ChatReportUILogic", "GuildCreateUILogic", "GuildRenameUILogic",
                           "InputDialogUILogic", "PetChangeNameUILogic", "SupportOfficerChangeNameUILogic"}) {
    SCOPED_TRACE(name);
    const UIBase& form = GameManager::UIManager().GetUIPlugin(name);
    OpenByName(name);
    Pass(0.5f);
    FieldOf(form).Set("7");
    OpenByName("SettingLogic");
    Pass(0.5f);
    EXPECT_FALSE(form.IsVisible());
    CloseByName("SettingLogic");
    Pass(0.5f);
    // The covering page hides the form but must leave the 7 alone. Closing the form itself is what
    // empties the field, as the reopening below shows.
    EXPECT_EQ(FieldOf(form).Value(), "7");
    CloseByName(name);
    Pass(0.5f);
    OpenByName(name);
    Pass(0.5f);
    EXPECT_EQ(FieldOf(form).Value(), "") << "the next one begins afresh";
    CloseByName(name);
    Pass(0.5f);
  }
}

TEST_F(Writing, ANameThatTheFontLacksIsRefusedBeforeItIsSent) {
  const struct {
    const char *form, *first, *button;
  } forms[] = {{"NewRoleUILogic", "NextButton", "OKButton"},
               {"UserInfoUILogic", "UserRenameButton", "RenamePanel/OkButton"},
               {"GuildCreateUILogic", nullptr, "CreateButton"}};
  for (const auto& [name, first, button] : forms) {
    SCOPED_TRACE(name);
    const UIBase& form = GameManager::UIManager().GetUIPlugin(name);
    OpenByName(name, OwnProfile());   // which one of them shows
    Pass(1);
    if (first) Touch(form, first);
    Pass(1);
    int sent = 0;
    // The counter holds sent by reference, and sent lives for one turn of the loop, so the old
    // sender has to be back before the turn ends.
    const auto server = std::exchange(gLink.send, [&](Command, const std::string&) { ++sent; });
    for (const auto& [written, isSent] : {std::pair("สมชาย", false), {"Mara😀", false}, {"Mira", true}}) {
      FieldOf(form).Set(written);
      Touch(form, button);
      // sent isn't reset between names: it stays 0 for the two refused ones and reaches 1 with
      // Mira, so the accepted name has to come last.
      EXPECT_EQ(sent, isSent) << written;
      // After Mira the last toast is still that of the name before, so an accepted name may not
      // add another.
      EXPECT_EQ(Toasts().back(), Localise("eError_NameInvalid"));
    }
    gLink.send = server;
    CloseByName(name);
    Pass(1);
  }
}

TEST_F(Writing, StaysWhileNewsCome) {
  constexpr int kCoralRing = 111004;   // of StdGlobalRoom
  SendToServerCreateRoom(kCoralRing, "old", 3);
  Pass(0.5f);
  const auto& room = GetUI<BattleRoomMainUILogic>();
  Touch(room, "SetButton");
  Pass(0.5f);
  const auto password = GetUIComponet<InputField>(*room.GetGameObject(), "PasswordPanel/PasswordInput");
  EXPECT_EQ(password->Value(), "old");
  password->Set("new");
  // The room's password is still old on the server, so a refresh that filled the field again would
  // bring it back.
  GameManager::UIManager().Reflesh();
  EXPECT_EQ(password->Value(), "new");
}
