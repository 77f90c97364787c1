// A player without a role, until he has one.
#include <SDL_keycode.h>

#include "app/keys.h"
#include "core/doors/waiting.h"
#include "data/global/player/lobby_state.h"
#include "lobby/NewRoleUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_ROLE;

namespace {
// The destructor lets the waiting UI be hidden again after each test, even one that failed
// half-way, so the next doesn't start with what this one has left.
struct NewRole : Lobby, testing::Test {
  ~NewRole() override { IsCanHideWaitingUI(true); }
};
}

TEST_F(NewRole, IsWelcomedAndNamed) {
  SetLocalText("ID_NewRoleDesc", "你好，船长!");
  Dispatch(SM_NO_ROLE, "");
  // The greeting is written bit by bit: two frames after the message only the part before the
  // comma is there, and NextButton waits for the rest.
  Frame();
  Frame();
  const auto& screen = GetUI<NewRoleUILogic>();
  EXPECT_EQ(TextOf(screen, "Description"), "你好");
  EXPECT_FALSE(IsShown(screen, "NextButton"));
  Pass(0.5f);
  EXPECT_EQ(TextOf(screen, "Description"), "你好，船长!");
  Touch(screen, "NextButton");
  Receive(SM_GET_ROLENAME, {.name = "Mara"});
  TextTyped("Lea");   // with a keyboard he just types
  EXPECT_EQ(GetUIComponet<InputField>(*screen.GetGameObject(), "UserNameInput")->Value(), "Lea");
  Touch(screen, "RandomButton");
  Receive(SM_GET_ROLENAME, {.name = "Mara"});
  Touch(screen, "UserNameInput");
  // The first text typed after a proposal takes its place, and the next is added to it: "Mara"
  // gives way to "Mia", and "n" makes it "Mian".
  TextTyped("Mia");
  TextTyped("n");
  // A proposal that comes after he has typed must not replace what he wrote.
  Receive(SM_GET_ROLENAME, {.name = "Late"});
  Touch(screen, "OKButton");
  EXPECT_EQ(Sent(CM_CREATE_ROLE).RoleName.Get(), "Mian") << "written over the proposed one";
  Touch(screen, "OKButton");
  EXPECT_EQ(CountSent(CM_CREATE_ROLE), 1) << "the answer is awaited";
  // A refusal frees OKButton again. Until an answer comes, a second touch sends nothing.
  Receive(SM_CREATE_ROLE, {.Error = 1});
  Touch(screen, "OKButton");
  EXPECT_EQ(CountSent(CM_CREATE_ROLE), 2) << "another try at once";
  Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Name = "Mara"}});
  EXPECT_TRUE(Datas<LobbyState>().ReceiveCreateRoleSucces);
}

TEST_F(NewRole, ATouchWritesTheRestOfTheGreeting) {
  // Long enough that half a second can't write it all, so the touch has something left to
  // complete.
  SetLocalText("ID_NewRoleDesc", std::string(200, 'a'));
  Dispatch(SM_NO_ROLE, "");
  Pass(0.5f);
  const auto& screen = GetUI<NewRoleUILogic>();
  EXPECT_LT(TextOf(screen, "Description").size(), 20u);
  PointerDown(0, {0, 0});
  Pass(0.1f);
  PointerUp(0, {0, 0});
  EXPECT_EQ(TextOf(screen, "Description").size(), 200u);
  EXPECT_TRUE(IsShown(screen, "NextButton"));
}

TEST_F(NewRole, NamesHimselfByKeysAlone) {
  Dispatch(SM_NO_ROLE, "");
  Pass(1);
  const auto& screen = GetUI<NewRoleUILogic>();
  Touch(screen, "NextButton");
  Receive(SM_GET_ROLENAME, {.name = "Mara"});
  Pass(1);
  TextTyped("Lea");
  PressKey(SDLK_DOWN);
  EXPECT_EQ(gKeyFocus->name, "OKButton") << "the other one would replace his name";
}
