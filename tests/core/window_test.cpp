// What the window tells the root: the back key, and a long time in the background.
#include "tests/fixtures/interface.h"

#include "core/device/game_prefs.h"
#include "data/global/player/server_settings.h"
#include "messages/PROTO_SETTING.h"
#include "ui/common/dialogs/DialogUILogic.h"

// Pauses and back keys go in through GameManager or straight to a stage, time is moved on with
// Pass, and the result is read from the one dialog that asks the player. The answer depends on the
// stage he is on and on how long it took.
struct Window : Interface, testing::Test {
  const DialogUILogic& dialog = GetUI<DialogUILogic>();
  bool LeavesFor(float seconds) {   // whether it is asked about afterwards
    GameManager::OnApplicationPause(true);
    Pass(seconds, 1);
    GameManager::OnApplicationPause(false);
    Pass(0.2f);
    return dialog.IsVisible();
  }
};

TEST_F(Window, AfterALongPauseTheLoginIsOffered) {
  EXPECT_FALSE(LeavesFor(59));
  EnterStage(StageType_Login);
  EXPECT_FALSE(LeavesFor(600));
  EnterStage(StageType_Depot);
  EXPECT_TRUE(LeavesFor(61));
}

TEST_F(Window, TheBackKeyClosesPagesOnceTheFirstGuidesAreOver) {
  DepotStage lobby;
  // Until both guides are listed, the key asks whether to quit and returns true. A second key
  // answers that question and returns false.
  for (const auto& [guides, closes] : {std::pair("2", false), {"1", false}, {"1|2", true}}) {
    Datas<ServerSettings>().AddServerSetting(PROTO_SETTING::TCltSetting{.Id = PrefsType_GuideAbout, .sValue = guides},
                                             true);
    EXPECT_EQ(lobby.OnBackKey(), !closes) << guides;
    Pass(0.6f);
    EXPECT_EQ(dialog.IsVisible(), !closes) << "whether to quit";
    EXPECT_FALSE(lobby.OnBackKey()) << "it answers the question";
    if (!closes) {
      GameManager::UIManager().BackUIFrame();
      Pass(0.5f);
    }
  }
}

TEST_F(Window, ASecondBackKeyWithinHalfASecondIsDropped) {
  // A local struct cannot use the test's ordinary variables, hence a static, set to zero for each
  // run.
  static int steps;
  steps = 0;
  struct Counting : IStage {
    bool OnBackKey() override {
      ++steps;
      return true;
    }
  };
  GameManager::StageManager().EnterStage(std::make_unique<Counting>());
  // The keys come at 1, 1.3, 1.4 and 2 seconds. The second and third are too close to the first;
  // the last counts again.
  for (const float pause : {1.f, 0.3f, 0.1f, 0.6f}) {
    Pass(pause, 0.1f);
    GameManager::OnBackKey();
  }
  EXPECT_EQ(steps, 2);
}
