// Tours of the lobby: what can be touched meanwhile, where they go on, and that they always end.
#include "core/doors/guide.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/server_settings.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/drag.h"
#include "guide/GuideController.h"
#include "guide/GuideConversationUILogic.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdProcess.h"
#include "tables/StdSteps.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/lookup.h"
using namespace MainTaskGuideManager;

namespace {
struct Harbour : Screen {
  struct Choice : Screen {};
  Page<Choice> mChoice{this, "Choices"};
  void Fight() { ++fights; }
  void Sail() { ++sails; }
  int fights = 0, sails = 0;
  ::Click mFight{this, "Fight", &Harbour::Fight}, mSail{this, "Sail", &Harbour::Sail};
};
const TemplateOf<Harbour> kHarbour{"MainFrame"};
const TemplateOf<Harbour::Choice> kChoice{"HarbourChoice"};
constexpr const char* kTourTemplates = R"ui(
@ MainFrame   new screen
  Fight       button at=0,0
  Sail        button at=300,0
  Chart       at=0,-300
    - button size=200,100
  Choices     at=0,0
@ HarbourChoice new popup size=1200,700
  Ship        button at=0,200
)ui";
enum { kTalk = 1, kPress, kWait, kJump, kHint, kPoint, kDrag };

struct Tours : Lobby, testing::Test {
  Tours() {
    AddTemplates(kTourTemplates, "test");
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .CreateTime = 5};
    SetMetaData(StdProcess{.StdProcessID = 7, .StepsType = 7});
    Open<Harbour>();
    Pass(0.3f);
  }
  ~Tours() override {
    ForgetPlayer();
    ForgetSetMetaData();
  }
  static void AddStep(int id, int kind, const char* what, int order = 1, const char* where = "") {
    SetMetaData(StdSteps{
        .StepsID = id, .StepsType = 7, .Type = kind, .Step_Order = order, .Parameter1 = what, .Parameter2 = where});
  }
  bool CanTouch(const char* name) {
    return bool(ClickPoint(*GetUIGameObject(*GetUI<Harbour>().GetGameObject(), name)));
  }
  void Touch(const char* name) {
    if (const auto place = ClickPoint(*GetUIGameObject(*GetUI<Harbour>().GetGameObject(), name))) {
      PointerDown(0, *place);
      PointerUp(0, *place);
    }
    Pass(0.6f);   // a button rests for half a second
  }
};
}

TEST_F(Tours, OneThingCanBePressedUntilItWas) {
  AddStep(701, kWait, "MainFrame", 0);
  AddStep(702, kPress, "Fight");
  AddStep(703, kHint, "Sail", 1, "MainFrame");
  StartGuide(7);
  Pass(0.5f);
  EXPECT_TRUE(CanTouch("Fight"));
  EXPECT_FALSE(CanTouch("Sail"));
  EXPECT_NE(ForcedGuideStep(), 0);
  Touch("Fight");
  EXPECT_EQ(GetUI<Harbour>().fights, 1);
  EXPECT_TRUE(IsGuiding());
  EXPECT_TRUE(CanTouch("Sail"));
  EXPECT_TRUE(CanTouch("Fight"));   // a hint forces nothing
  Touch("Sail");
  EXPECT_FALSE(IsGuiding());
  EXPECT_EQ(Datas<PlayerSetting>().CompletedGuideProcess, List<int>{7});
}

TEST_F(Tours, AHintWaitsBehindAWindowOfItsOwnScreen) {
  const auto hasHand = [] { return bool(Scene().Find("GuideFinger/Hand")); };
  Harbour& harbour = GetUI<Harbour>();
  AddStep(701, kHint, "Sail", 1, "MainFrame");
  StartGuide(7);
  Pass(0.5f);
  EXPECT_TRUE(hasHand());
  harbour.PushUIBase(&*harbour.mChoice);
  Pass(0.5f);
  EXPECT_FALSE(hasHand());
  harbour.PopUIBase();
  Pass(0.5f);
  EXPECT_TRUE(hasHand());
}

TEST_F(Tours, WhatCantBeFoundEndsTheTourAndGivesTouchesBack) {
  AddStep(701, kPress, "Nowhere");
  StartGuide(7);
  Pass(0.8f);
  EXPECT_TRUE(IsGuiding());
  Pass(1);
  EXPECT_FALSE(IsGuiding());
  EXPECT_EQ(Logged("Can't find UI Nowhere"), 1);
  EXPECT_TRUE(CanTouch("Sail"));
  StartGuide(99);   // there is no such tour
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, WhatHeDoesNotPressInTimeIsPressedForHimAsByHand) {
  SceneObject& tab = *GetUIGameObject(*GetUI<Harbour>().GetGameObject(), "Fight");
  Toggle& toggle = tab.Add<Toggle>();
  SetMetaData(
      StdSteps{.StepsID = 701, .StepsType = 7, .Type = kPress, .Step_Order = 1, .Parameter1 = "Fight", .Timeout = 2});
  StartGuide(7);
  Pass(1);
  EXPECT_FALSE(toggle.Value());
  Pass(2);
  EXPECT_TRUE(toggle.Value());
  EXPECT_EQ(GetUI<Harbour>().fights, 1);
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, WhoeverLeavesTheScreenHasLeftTheTour) {
  AddStep(701, kPress, "Fight");
  StartGuide(7);
  Pass(0.5f);
  Scene().Find("Fight")->SetActive(false);
  Pass(2);
  EXPECT_FALSE(IsGuiding());
  EXPECT_EQ(Logged("Can't find UI"), 0);
}

TEST_F(Tours, WordsLeaveRoomForWhatTheyAreAbout) {
  AddStep(701, kTalk, "Good morning");
  AddStep(702, kPoint, "Chart");
  AddStep(703, kTalk, "This is the chart");
  StartGuide(7);
  Pass(1);
  auto& words = GetUI<GuideConversationUILogic>();
  const auto height = [&] { return GetUIGameObject(*words.GetGameObject(), "Speech")->position.y; };
  EXPECT_LT(height(), 0);
  words.OnClickNext();
  Pass(1);
  EXPECT_GT(height(), 0);
  words.OnClickNext();
  Pass(1);
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, SomethingIsDraggedToItsPlace) {
  AddStep(701, kDrag, "Fight", 1, "Chart");
  StartGuide(7);
  Pass(0.5f);
  SceneObject &item = *Scene().Find("Fight"), &place = *Scene().Find("Chart");
  DragDropItem::onDropped(item);
  Pass(0.2f);
  EXPECT_TRUE(IsGuiding());
  item.SetWorldPosition(place.WorldPosition());
  item.position.x += 80;   // any part of it will do
  DragDropItem::onDropped(item);
  Pass(0.2f);
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, LoggingOutEndsATour) {
  AddStep(701, kPress, "Fight");
  StartGuide(7);
  Pass(0.3f);
  ForgetPlayer();
  EXPECT_EQ(ForcedGuideStep(), 0);
  EXPECT_TRUE(CanTouch("Sail"));
}

// The last place before which everything was done, and which waits in the lobby.
TEST_F(Tours, ARestartGoesOnFromTheLastWaitInTheLobby) {
  AddStep(701, kWait, "MainFrame", 0);
  AddStep(702, kPress, "Nowhere");
  AddStep(703, kWait, "MainFrame", 0);
  AddStep(704, kPress, "Nowhere", 2);
  AddStep(705, kPress, "Fight");
  AddStep(706, kWait, "MainFrame", 0);
  Datas<PlayerSetting>().CurrentGuideProcess = 7;
  Datas<PlayerSetting>().CompletedGuideID = {701, 702, 703, 704, 99999};
  ReStartJudgeGuide();
  Pass(0.5f);
  EXPECT_TRUE(CanTouch("Fight"));
  Touch("Fight");
  Pass(0.5f);
  EXPECT_FALSE(IsGuiding());
  ReStartJudgeGuide();
  EXPECT_FALSE(IsGuiding());   // it is over for good
}

TEST_F(Tours, WhatWasPressedBeforeTheGameWasClosedIsPassedOver) {
  AddStep(701, kWait, "MainFrame", 0);
  AddStep(702, kPress, "Nowhere");
  AddStep(703, kPress, "Fight");
  Datas<PlayerSetting>().CurrentGuideProcess = 7;
  Datas<PlayerSetting>().CompletedGuideID = {701, 702};
  ReStartJudgeGuide();
  Pass(2);
  EXPECT_TRUE(IsGuiding());
  EXPECT_TRUE(CanTouch("Fight"));
  EXPECT_EQ(Logged("Can't find UI"), 0);
}

TEST_F(Tours, StepsFollowTheOrderOfTheTable) {
  AddStep(709, kPress, "Fight");
  AddStep(705, kPress, "Sail");
  AddStep(701, kTalk, "Well done");
  StartGuide(7);
  Pass(0.5f);
  Touch("Fight");
  EXPECT_TRUE(CanTouch("Sail"));
  EXPECT_FALSE(CanTouch("Fight"));
}

TEST_F(Tours, TheNextOneBeginsWhenTheFirstIsOver) {
  SetMetaData(StdProcess{.StdProcessID = 8, .StepsType = 8});
  AddStep(701, kPress, "Fight");
  SetMetaData(StdSteps{.StepsID = 801, .StepsType = 8, .Type = kPress, .Step_Order = 1, .Parameter1 = "Sail"});
  StartNext(7);
  StartNext(8);
  Pass(0.5f);
  EXPECT_FALSE(CanTouch("Sail"));
  Touch("Fight");
  Pass(0.5f);
  EXPECT_TRUE(CanTouch("Sail"));
  Touch("Sail");
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, AWaitLastsUntilHeIsThereAndLeavesHimFree) {
  AddStep(701, kJump, "98764");
  AddStep(702, kWait, "DialogFrame");
  AddStep(703, kPress, "Fight");
  StartGuide(7);   // no screen has that number
  Pass(5);
  EXPECT_TRUE(IsGuiding());
  EXPECT_FALSE(IsMainTaskGuiding()) << "ways to goods work meanwhile";
  EXPECT_TRUE(CanTouch("Sail"));
}

TEST_F(Tours, ADialogComesFirst) {
  AddStep(701, kPress, "Fight");
  StartGuide(7);
  Pass(0.5f);
  const auto light = [] { return bool(Scene().Find("GuideFinger/Hand")); };
  EXPECT_TRUE(light());
  Open<DialogUILogic>(Ref<DialogData>(DialogData("The line is cut", "OK")));
  Pass(0.5f);
  EXPECT_FALSE(light());
  EXPECT_TRUE(IsGuiding());
}

TEST_F(Tours, WhatBeganAtAnotherScreenGoesOnInTheLobby) {
  AddStep(701, kWait, "TaskChainFrame", 0);
  AddStep(702, kPress, "Fight");
  Datas<PlayerSetting>().CurrentGuideProcess = 7;
  ReStartJudgeGuide();
  Pass(0.5f);
  EXPECT_TRUE(CanTouch("Fight"));
  EXPECT_FALSE(CanTouch("Sail"));
}

TEST_F(Tours, TheSettingTellsWhatWasLearned) {
  const auto learned = [](const char* text) {
    Datas<ServerSettings>().AddServerSetting(PROTO_SETTING::TCltSetting{.Id = PrefsType_GuideAbout, .sValue = text},
                                             true);
  };
  EXPECT_FALSE(GuideController::GetGuideAboatByIndex(1));
  learned("1|23,2800800");
  EXPECT_TRUE(GuideController::GetGuideAboatByIndex(1));
  EXPECT_FALSE(GuideController::GetGuideAboatByIndex(3));
  EXPECT_TRUE(GuideController::GetGuideEndAboatByIndex(23, 2800800));
  EXPECT_FALSE(GuideController::GetGuideEndAboatByIndex(23, 1));
  ForgetSent();
  GuideController::FinishGuideForDevelop();
  EXPECT_EQ(CountSent(PROTO_SETTING::CM_SETTING), 7);   // 2 to 8
}
