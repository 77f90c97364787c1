// An account with several roles.
#include "core/device/game_prefs.h"
#include "core/doors/waiting.h"
#include "data/global/player/lobby_state.h"
#include "login/RoleSelectUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_ROLE;

namespace {
// Shows the role selection to a client that has received three roles and last played "b". The
// tests touch the screen, then compare what it shows, what was sent to the server and the role
// kept in LobbyState. The remembered role and the permission to hide the waiting sign outlive a
// client, so the destructor resets both for the next test.
struct RoleSelect : Lobby, testing::Test {
  RoleSelect() {
    DepotStage::DepotReady = false;
    GamePrefs::SetStringValue(PrefsTypes_LastLoginRoleID, "b");
    Receive(SM_ROLE_LIST, {.Roles = {TRoleDigest{.RoleID = "a", .RoleName = "Ada", .VipLevel = 5},
                                     TRoleDigest{.RoleID = "b", .RoleName = "Ben"},
                                     TRoleDigest{.RoleID = "c", .RoleName = "Cleo", .VipLevel = 9}}});
    Frame();
    Frame();
  }
  ~RoleSelect() override {
    GamePrefs::ClearKey(PrefsTypes_LastLoginRoleID);
    IsCanHideWaitingUI(true);
  }
  static RoleSelectUILogic& Screen() { return GetUI<RoleSelectUILogic>(); }
};
}

// Seven roles are more than fit: the cell with index 4 is cut off at the edge, and a touch has to
// move the row to the left, which makes its x smaller.
TEST(ManyRoles, OneThatTheEdgeCutsOffMovesIntoViewAtATouch) {
  Lobby client;
  DepotStage::DepotReady = false;
  TSM_ROLE_LIST roles;
  for (int i = 0; i < 7; ++i) roles.Roles.push_back(TRoleDigest{.RoleID = ToText(i)});
  client.Receive(SM_ROLE_LIST, roles);
  client.Pass(1);
  SceneObject& fifth = CellOf(GetUI<RoleSelectUILogic>(), "RoleSelectGrid", 4);
  const float before = fifth.WorldPosition().x;
  Touch(&fifth);
  client.Pass(1);
  EXPECT_LT(fifth.WorldPosition().x, before);
  IsCanHideWaitingUI(true);
}

TEST_F(RoleSelect, TheLastOneComesFirstAndAnyMayStart) {
  // Ben was the last one played. The others follow with the higher VIP level first, Cleo's 9
  // before Ada's 5, although they were sent the other way round.
  EXPECT_EQ(TextsOf(Screen(), "Superman"), "Ben, Cleo, Ada");
  Touch(Screen(), "OKButton");
  EXPECT_EQ(Sent(CM_SELECT_ROLE).RoleID.Get(), "b");
  EXPECT_EQ(Datas<LobbyState>().SelectRoleId, "b");
}

TEST_F(RoleSelect, DeletingTakesAWord) {
  // Cell 1 is Cleo, role "c", because Ben stands in cell 0.
  Touch(GetUIGameObject(CellOf(Screen(), "RoleSelectGrid", 1), "DeleteButton"));
  const auto input = GetUIComponet<InputField>(*Screen().GetGameObject(), "NoticeInput");
  EXPECT_EQ(TextOf(Screen(), "TipNameLabel"), "Cleo");
  // Neither an empty field nor a capital letter will do: the word is compared exactly, and nothing
  // may be sent before it fits.
  for (const char* word : {"", "Delete"}) {
    input->Set(word);
    Touch(Screen(), "DelOKButton");
    Pass(0.6f);
  }
  EXPECT_EQ(CountSent(CM_DELETE_ROLE), 0);
  input->Set("delete");
  Touch(Screen(), "DelOKButton");
  EXPECT_EQ(Sent(CM_DELETE_ROLE).RoleID.Get(), "c");
}

TEST_F(RoleSelect, ADeletedOneGoes) {
  Receive(SM_DELETE_ROLE, {.RoleID = "b"});
  EXPECT_EQ(TextsOf(Screen(), "Superman"), "Cleo, Ada");
}

TEST_F(RoleSelect, WhoIsRefusedMayStartWithAnother) {
  Touch(Screen(), "OKButton");
  Receive(SM_ROLE_ERROR, {.error = 12});
  // The touch had set this to "b". The refusal has to empty it and take the waiting sign away, or
  // the player couldn't choose again.
  EXPECT_EQ(Datas<LobbyState>().SelectRoleId, "");
  EXPECT_FALSE(IsWaitingUIVisible());
  Pass(0.6f);
  Touch(Weak<SceneObject>(&CellOf(Screen(), "RoleSelectGrid", 1)));
  Touch(Screen(), "OKButton");
  EXPECT_EQ(Sent(CM_SELECT_ROLE).RoleID.Get(), "c");
}
