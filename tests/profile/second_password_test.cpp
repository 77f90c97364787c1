// The second password from the first code to the action that it guards.
#include "data/tables/meta_data.h"
#include "profile/security/SecondPasswordUILogic.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_SECOND_PASSWORD;

namespace {
// Each test gets a room of its own in which no password has been set. The screen, the room's codes
// and the guarded action are driven through the helpers below.
struct Password : Lobby, testing::Test {
  Password() { OpenMetaData(); }
  // The action is what the password guards. With one, a captain who has a password is asked for
  // it; without one, he comes to the page where it is changed.
  SecondPasswordUILogic& Opened(Callback action = {}) {
    SecondPasswordUILogic::AutoOpen(action);
    Frame();
    Frame();
    return GetUI<SecondPasswordUILogic>();
  }
  void Write(const UIBase& screen, const char* field, const std::string& text) {
    GetUIComponet<InputField>(*screen.GetGameObject(), field)->Set(text);
  }
  // The button must come first: the room makes up the code when it is asked for and keeps it under
  // the number of its purpose, from where it is read and typed in. The purpose has to fit the
  // step, or another code would be looked up.
  void EnterCode(const UIBase& screen, const std::string& step, int purpose) {
    Touch(screen, step + "/btnGetCode");
    Write(screen, (step + "/inpVerfiy").c_str(), ToText((*room.numbers)[Format("code for {0}", purpose)]));
    Touch(screen, step + "/btnSure");
  }
  void Create(const UIBase& screen, const std::string& password) {
    Write(screen, "winCreatePwd/inpPwd", password);
    Write(screen, "winCreatePwd/inpPwdSure", password);
    Touch(screen, "winCreatePwd/btnSure");
  }
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Password, IsSetAndThenAskedForOnceForEachAction) {
  auto& screen = Opened();   // nothing is known yet: it asks first
  ASSERT_TRUE(IsShown(screen, "winVerifyPhone"));
  Write(screen, "winVerifyPhone/inpPhone", "13800006213");
  EnterCode(screen, "winVerifyPhone", EQuest_Set);
  screen.Close();
  Frame();
  Frame();
  Opened();   // he thinks again before he has set one
  EXPECT_TRUE(IsShown(screen, "winVerifyPhone/btnGetCode"));
  Write(screen, "winVerifyPhone/inpPhone", "13800006213");
  EnterCode(screen, "winVerifyPhone", EQuest_Set);
  // Another screen covers this one and goes again; the step for choosing a password must still be
  // there, or the code he has just used would be lost.
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  Create(screen, "seven77");
  EXPECT_TRUE(IsShown(screen, "winCreatePwd")) << "one letter too many";
  // Six letters are taken, while the seven above were refused and left the step open for this
  // second attempt.
  Create(screen, "secret");
  EXPECT_TRUE(IsShown(screen, "winChangePwdDesc"));
  screen.Close();
  Frame();
  Frame();

  int runs = 0;
  Opened([&] { ++runs; });
  ASSERT_TRUE(IsShown(screen, "winVerifyPwd"));
  Write(screen, "winVerifyPwd/inpPwd", "wrong!");
  Touch(screen, "winVerifyPwd/btnSure");
  // A wrong password must not run the action, and leaves the screen ready for another try.
  EXPECT_EQ(runs, 0);
  Write(screen, "winVerifyPwd/inpPwd", "secret");
  Touch(screen, "winVerifyPwd/btnSure");
  Frame();
  Frame();
  EXPECT_EQ(runs, 1);
  EXPECT_FALSE(screen.IsVisible());

  Opened();
  Touch(screen, "winChangePwd/btnForgetPwd");
  // The first three and the last four digits are shown, enough for him to know his phone.
  EXPECT_EQ(TextOf(screen, "lblPhnne"), "138****6213");
  EnterCode(screen, "winVerifyCode", EQuest_Forget);
  Create(screen, "newone");
  EXPECT_TRUE(IsShown(screen, "winChangePwdDesc"));
  screen.Close();
  Frame();
  Frame();

  Opened();
  Touch(screen, "btnChangePhone");
  Pass(61, 0.5f);   // until the next code may be asked for
  // Two codes are needed: one for the phone he has, then one for the new number. The room's own
  // record is checked at the end, not what the screen says.
  EnterCode(screen, "winVerifyCode", EQuest_Phone_Modify);
  Write(screen, "winChangePhone/inpPhone", "13900001111");
  EnterCode(screen, "winChangePhone", EQuest_New_Phone);
  EXPECT_EQ(room.Kept(SM_PASSWORD_INFO).phone, "13900001111");
}

TEST_F(Password, IsChangedWithTheOldOneAndRestsAfterThreeWrongOnes) {
  auto& screen = Opened();
  Write(screen, "winVerifyPhone/inpPhone", "13800006213");
  EnterCode(screen, "winVerifyPhone", EQuest_Set);
  Create(screen, "secret");
  screen.Close();
  Frame();
  Frame();

  Opened();
  Write(screen, "winChangePwd/inpPwd", "secret");
  for (const char* field : {"winChangePwd/inpNewPwd", "winChangePwd/inpPwdSure"}) Write(screen, field, "better");
  Touch(screen, "winChangePwd/btnSure");
  EXPECT_TRUE(IsShown(screen, "winChangePwdDesc"));
  screen.Close();
  Frame();
  Frame();

  int runs = 0;
  Opened([&] { ++runs; });
  // The first three are the old password, wrong since the change. The fourth is right, but is
  // refused as well, so the action never runs.
  for (const char* tried : {"secret", "secret", "secret", "better"}) {   // by then he has to wait
    Write(screen, "winVerifyPwd/inpPwd", tried);
    Touch(screen, "winVerifyPwd/btnSure");
  }
  EXPECT_EQ(runs, 0);
  // Just the beginning is compared, so the rest of the message is left open.
  EXPECT_TRUE(Toasts().back().starts_with("ID_Bourse_Button_Description054")) << Toasts().back();
}
