// Tours of the lobby: what can be touched meanwhile, where they go on, and that they always end.
#include <SDL_keycode.h>

#include "app/keys.h"
#include "core/doors/guide.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/server_settings.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/drag.h"
#include "guide/GuideController.h"
#include "guide/GuideConversationUILogic.h"
#include "guide/GuideFinger.h"
#include "guide/RankGuideUILogic.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdGuid.h"
#include "tables/StdProcess.h"
#include "tables/StdSteps.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/lookup.h"
#include "ui/gamepad/menu_keys.h"
using namespace MainTaskGuideManager;

namespace {
// Builds tours from a few table rows and plays them on a made-up lobby. AddStep writes the steps
// of tour 7, StartGuide or ReStartJudgeGuide begins it, and the tests look at three things while
// time passes: whether a tour is on, which controls can be touched, and whether the hand shows
// where. Harbour goes by the name MainFrame, so steps that wait for the lobby find it. Steps must
// be written before the tour that uses them starts.
struct Harbour : Screen {
  struct Choice : Screen {};
  Page<Choice> mChoice{this, "Choices"};
  void Fight() { ++fights; }
  void Sail() { ++sails; }
  void Store() {}
  int fights = 0, sails = 0;
  ::Click mFight{this, "Fight", &Harbour::Fight}, mSail{this, "Sail", &Harbour::Sail};
  ::Click mStorage{this, "StorageButton", &Harbour::Store};
};
const TemplateOf<Harbour> kHarbour{"MainFrame"};
const TemplateOf<Harbour::Choice> kChoice{"HarbourChoice"};
// Leaves the screen below in view, so the control a step asks for can still be seen behind it.
struct Prizes : Screen {
  bool IsHidePreUI() const override { return false; }
  ::Click mTake{this, "Take", &Prizes::Close};
};
const TemplateOf<Prizes> kPrizes{"PrizesFrame"};
// Counts as still opening until a test makes its button active; the template hides the button at
// first.
struct SlowPage : Screen {
  bool AnimationFinished() override { return mShip.IsActive(); }
  ::Click mShip{this, "Ship", &SlowPage::Close};
};
const TemplateOf<SlowPage> kSlowPage{"SlowPageFrame"};
constexpr const char* kTourTemplates = R"ui(
@ MainFrame   new screen
  Fight       button at=0,0
  Sail        button at=300,0
  Chart       at=0,-300
    - button size=200,100
  Choices     at=0,0
  StorageButton button at=-300,0
@ HarbourChoice new popup size=1200,700
  Ship        button at=0,200
@ PrizesFrame new screen
  Take        button at=300,-200
@ SlowPageFrame new screen
  Ship        button hidden at=0,200
)ui";
// Values for the Type column of StdSteps, so their order matters: kPress is 2 and kDrag is 7.
enum { kTalk = 1, kPress, kWait, kJump, kHint, kPoint, kDrag };

struct Tours : Lobby, testing::Test {
  Tours() {
    AddTemplates(kTourTemplates, "test");
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .CreateTime = 5};
    SetMetaData(StdProcess{.StdProcessID = 7, .StepsType = 7});
    Open<Harbour>();
    Pass(0.3f);
  }
  ~Tours() override { ForgetPlayer(); }
  // Steps belong to tour 7; another tour's rows must be written out. What goes into Parameter1, a
  // control, a screen, a text or a number, depends on the kind. Where, in Parameter2, is the
  // screen of a hint or the goal of a drag.
  static void AddStep(int id, int kind, const char* what, int order = 1, const char* where = "") {
    SetMetaData(StdSteps{
        .StepsID = id, .StepsType = 7, .Type = kind, .Step_Order = order, .Parameter1 = what, .Parameter2 = where});
  }
  bool CanTouch(const char* name) {
    return bool(ClickPoint(*GetUIGameObject(*GetUI<Harbour>().GetGameObject(), name)));
  }
  // Does nothing but let time pass if the control can't be touched, so a test has to check what
  // came of it. Within the tests it hides the free function Touch, which is why that one is called
  // as ::Touch.
  void Touch(const char* name) {
    if (const auto place = ClickPoint(*GetUIGameObject(*GetUI<Harbour>().GetGameObject(), name))) {
      PointerDown(0, *place);
      PointerUp(0, *place);
    }
    Pass(0.6f);   // a button rests for half a second
  }
  static bool HasHand() { return bool(Scene().Find("GuideHand/Hand")); }
  // A blind stretch ends as soon as the hand shows or touches are free again, and the longest one
  // counts, not their sum. Two stretches of 0.5 seconds give 0.5.
  float PassBlindly(float seconds) {   // the longest time for which touches are limited and he isn't shown where
    float longest = 0, blind = 0;
    for (float left = seconds; left > 0; left -= 0.05f) {
      Frame();
      blind = ForcedGuideStep() && !HasHand() ? blind + 0.05f : 0;
      longest = std::max(longest, blind);
    }
    return longest;
  }
};
// The longest blind stretch that is still accepted while the guide looks for its next control.
constexpr float kMoment = 1.25f;   // seconds
}

TEST_F(Tours, OneThingCanBePressedUntilItWas) {
  // The lobby is already open, so this wait is over at once and the press is asked for within the
  // half second below.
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
  // A tour that ran to its end is noted once, which keeps it from being started again.
  EXPECT_EQ(Datas<PlayerSetting>().CompletedGuideProcess, List<int>{7});
}

TEST_F(Tours, AHintWaitsBehindAWindowOfItsOwnScreen) {
  Harbour& harbour = GetUI<Harbour>();
  AddStep(701, kHint, "Sail", 1, "MainFrame");
  StartGuide(7);
  Pass(0.5f);
  EXPECT_TRUE(HasHand());
  // The page lies within Harbour, so the hint's screen is still MainFrame; the hand must go all
  // the same, as the page covers the button.
  harbour.PushUIBase(&*harbour.mChoice);
  Pass(0.5f);
  EXPECT_FALSE(HasHand());
  harbour.PopUIBase();
  Pass(0.5f);
  EXPECT_TRUE(HasHand());
}

TEST_F(Tours, AHintOfAnotherScreenLeavesHimFreeMeanwhile) {
  AddStep(701, kHint, "Ship", 1, "SlowPageFrame");
  StartGuide(7);
  Pass(0.5f);
  // IsMainTaskGuiding is narrower than IsGuiding: it is false while a step merely waits for
  // another screen.
  EXPECT_FALSE(IsMainTaskGuiding()) << "ways to goods work, and the lobby goes on";
  Open<SlowPage>().mShip.SetActive(true);
  Pass(0.5f);
  EXPECT_TRUE(IsMainTaskGuiding() && HasHand());
}

TEST_F(Tours, WhatCantBeFoundEndsTheTourAndGivesTouchesBack) {
  AddStep(701, kPress, "Nowhere");
  StartGuide(7);
  // The control is still looked for after 0.8 seconds and given up before 1.8, so one that appears
  // a little late is found.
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
  // The object now has both a button and a toggle. Pressing it for him must work both, as a finger
  // would, and not just call the button's handler.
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
  // The control was there and went away, unlike one that was never found. The tour ends here too,
  // but nothing is logged.
  Scene().Find("Fight")->SetActive(false);
  Pass(2);
  EXPECT_FALSE(IsGuiding());
  EXPECT_EQ(Logged("Can't find UI"), 0);
}

TEST_F(Tours, WordsLeaveRoomForWhatTheyAreAbout) {
  AddStep(701, kTalk, "Good morning");
  // Pointing doesn't wait for him: one click on next leads from the first words past this step to
  // the second.
  AddStep(702, kPoint, "Chart");
  AddStep(703, kTalk, "This is the chart");
  StartGuide(7);
  Pass(1);
  auto& words = GetUI<GuideConversationUILogic>();
  const auto height = [&] { return GetUIGameObject(*words.GetGameObject(), "Speech")->position.y; };
  // Her words stand in the lower half by default. The chart is there as well, at -300, so they
  // move up when they speak of it.
  EXPECT_LT(height(), 0);
  words.OnClickNext();
  Pass(1);
  EXPECT_GT(height(), 0);
  const auto isChartLit = [] { return bool(GuideFinger::Shown().target); };
  EXPECT_TRUE(isChartLit());
  Open<Prizes>();
  Pass(1);
  EXPECT_FALSE(isChartLit()) << "it lies below what he has opened meanwhile";
  GetUI<Prizes>().Close();
  Pass(1);
  EXPECT_TRUE(isChartLit());
  words.OnClickNext();
  Pass(1);
  EXPECT_FALSE(IsGuiding());
}

// She speaks over a page that stays bright: the keys are hers all the same.
TEST_F(Tours, KeysPressWhatTheGuideAsksForAndNothingBelow) {
  // Presses and releases a key, lets the guide go on for 1.2 seconds, and gives the name of what
  // the keys are on then, or nothing.
  const auto key = [this](int code) {
    PressKey(code);
    ReleaseKey(code);
    gTaps.EndFrame();
    Pass(1.2f);
    return gKeyFocus ? gKeyFocus->name : "";
  };
  AddStep(701, kPress, "Fight");
  AddStep(702, kPoint, "Chart");
  AddStep(703, kTalk, "This is the chart");
  AddStep(704, kTalk, "And there you go");
  AddStep(705, kPress, "Sail");
  // Puts the keys on something in the lobby before the tour starts, so that the tour has to take
  // them over.
  key(SDLK_DOWN);
  StartGuide(7);
  Pass(0.5f);
  EXPECT_EQ(key(SDLK_DOWN), "Fight");
  EXPECT_EQ(key(SDLK_RETURN), "btnNext");
  // While she speaks, the arrows must not lead to the page below.
  for (const int way : {SDLK_UP, SDLK_LEFT, SDLK_DOWN, SDLK_RIGHT}) EXPECT_EQ(key(way), "btnNext");
  EXPECT_EQ(key(SDLK_RETURN), "btnNext") << "of her next words";
  EXPECT_EQ(key(SDLK_RETURN), "Sail") << "one press goes on";
  key(SDLK_RETURN);
  EXPECT_FALSE(IsGuiding());
  // One press each: the return key that answered her words pressed nothing below them.
  EXPECT_EQ(GetUI<Harbour>().fights, 1);
  EXPECT_EQ(GetUI<Harbour>().sails, 1);
}

TEST_F(Tours, SomethingIsDraggedToItsPlace) {
  AddStep(701, kDrag, "Fight", 1, "Chart");
  StartGuide(7);
  Pass(0.5f);
  SceneObject &item = *Scene().Find("Fight"), &place = *Scene().Find("Chart");
  // Dropped where it was, so the step is not done.
  DragDropItem::onDropped(item);
  Pass(0.2f);
  EXPECT_TRUE(IsGuiding());
  item.SetWorldPosition(place.WorldPosition());
  // The chart's button is 200 wide and reaches 100 to either side of its middle, so 80 off is
  // still on it.
  item.position.x += 80;   // any part of it will do
  DragDropItem::onDropped(item);
  Pass(0.2f);
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, LoggingOutEndsATour) {
  AddStep(701, kPress, "Fight");
  StartGuide(7);
  Pass(0.3f);
  // The player is gone in the middle of a step; touches held back for it must be given back as
  // well.
  ForgetPlayer();
  EXPECT_EQ(ForcedGuideStep(), 0);
  EXPECT_TRUE(CanTouch("Sail"));
}

// The last place before which everything was done, and which waits in the lobby.
TEST_F(Tours, ARestartGoesOnFromTheLastWaitInTheLobby) {
  // He had done 701 to 704. The tour goes on from 703, the last wait for the lobby that was done,
  // and passes over 704, whose control doesn't exist and would end the tour. So 705 asks for
  // Fight. Id 99999 belongs to no step and must be ignored.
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
  // The last step waits for the lobby, which is open, so it ends by itself and the tour with it.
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
  // Long enough for a missing control to end a tour. That it is still on, with nothing logged,
  // shows that 702 wasn't tried again.
  Pass(2);
  EXPECT_TRUE(IsGuiding());
  EXPECT_TRUE(CanTouch("Fight"));
  EXPECT_EQ(Logged("Can't find UI"), 0);
}

TEST_F(Tours, WhoIsQuickerThanHerWordsGoesOn) {
  AddStep(701, kPoint, "Fight");
  AddStep(702, kTalk, "This is how you fight");
  AddStep(703, kPress, "Fight");
  AddStep(704, kPress, "Sail");
  StartGuide(7);
  Pass(1);
  // He presses Fight while she still explains it. That has to count for step 703, or the tour
  // would look for a button that is gone by then.
  Touch("Fight");
  EXPECT_EQ(GetUI<Harbour>().fights, 1);
  Scene().Find("Fight")->SetActive(false);   // as a prize goes that he has taken
  Pass(2);
  EXPECT_TRUE(IsGuiding());
  EXPECT_TRUE(CanTouch("Sail"));
}

TEST_F(Tours, StepsFollowTheOrderOfTheTable) {
  // The ids fall while the order in the table is Fight, Sail, then the words; with equal
  // Step_Order the steps must not be sorted by id.
  AddStep(709, kPress, "Fight");
  AddStep(705, kPress, "Sail");
  AddStep(701, kTalk, "Well done");
  StartGuide(7);
  Pass(0.5f);
  Touch("Fight");
  EXPECT_TRUE(CanTouch("Sail"));
  EXPECT_FALSE(CanTouch("Fight"));
}

TEST_F(Tours, TheLatestOneBeginsWhenTheFirstIsOver) {
  // A second tour with its own type; AddStep can't write its step, as it is tied to type 7.
  SetMetaData(StdProcess{.StdProcessID = 8, .StepsType = 8});
  AddStep(701, kPress, "Fight");
  SetMetaData(StdSteps{.StepsID = 801, .StepsType = 8, .Type = kPress, .Step_Order = 1, .Parameter1 = "Sail"});
  StartNext(7);
  // One tour can wait behind the one that runs, and a later call takes its place: 9 is replaced by
  // 8, so nothing comes of 9 having no row.
  StartNext(9);   // he has claimed more prizes meanwhile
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
  // A control that can't be found ends a tour in less than 2 seconds. A wait has no such limit, as
  // he may take his time to get there.
  Pass(5);
  EXPECT_TRUE(IsGuiding());
  EXPECT_FALSE(IsMainTaskGuiding()) << "ways to goods work meanwhile";
  EXPECT_TRUE(CanTouch("Sail"));
}

TEST_F(Tours, WhateverOpensDuringAPressComesFirst) {
  AddStep(701, kPress, "Fight");
  StartGuide(7);
  Pass(0.5f);
  // Checks one window on top of the tour: no touches are held back without a hand, and no hand
  // points past the window. Once it is closed, the step is back with Fight alone to be touched.
  const auto closes = [this](const UIBase& screen, const char* button) {
    // Less than 0.1 seconds allows for a single frame of 0.05.
    EXPECT_LT(PassBlindly(2), 0.1f) << screen.GetUIID();
    EXPECT_FALSE(HasHand()) << screen.GetUIID();
    ::Touch(screen, button);
    Pass(0.5f);
    EXPECT_FALSE(screen.IsVisible());
    EXPECT_TRUE(HasHand() && CanTouch("Fight") && !CanTouch("Sail")) << screen.GetUIID();
  };
  closes(Open<DialogUILogic>(Ref<DialogData>(DialogData("The line is cut", "OK"))), "OKButton");
  Congratulate("Mara|guide_smile||You are a lieutenant now", [] {});
  closes(GetUI<RankGuideUILogic>(), "NextButton");
  closes(Open<Prizes>(), "Take");   // it leaves the button in view
  Touch("Fight");
  EXPECT_FALSE(IsGuiding());
  EXPECT_TRUE(CanTouch("Sail"));
}

TEST_F(Tours, HeIsFreeWhileAPageIsSlowToOpen) {
  AddStep(701, kPress, "Fight");
  AddStep(702, kPress, "Ship");
  StartGuide(7);
  Pass(0.5f);
  Touch("Fight");
  // The page is open but not finished, so its button is not given up as missing. He gets his
  // touches back meanwhile, and the hand comes when the button does.
  auto& page = Open<SlowPage>();
  EXPECT_LT(PassBlindly(3), kMoment);
  EXPECT_EQ(ForcedGuideStep(), 0);
  page.mShip.SetActive(true);
  Pass(0.5f);
  EXPECT_TRUE(HasHand());
  ::Touch(page, "Ship");
  Pass(0.5f);
  EXPECT_FALSE(IsGuiding());
}

TEST_F(Tours, AnotherGuideTakesTheHandAndGivesItBack) {
  SetMetaData(StdGuid{.id = 210, .guid = "storage"});
  SetMetaData(StdGuid{.id = 2100001, .Force = 1});
  AddStep(701, kPress, "Fight");
  StartGuide(7);
  Pass(0.5f);
  // The guide task starts in the middle of the tour's step and holds back Fight, the very control
  // the tour asks for. When StorageButton is pressed the task is over, and the tour goes on at the
  // same step.
  DoGuidTask(210);
  EXPECT_LT(PassBlindly(3), kMoment);
  EXPECT_FALSE(CanTouch("Fight"));
  Touch("StorageButton");
  EXPECT_LT(PassBlindly(3), kMoment);
  EXPECT_TRUE(HasHand());
  Touch("Fight");
  EXPECT_FALSE(IsGuiding());
  EXPECT_TRUE(CanTouch("Sail"));
}

TEST_F(Tours, WhatBeganAtAnotherScreenGoesOnInTheLobby) {
  // This screen isn't open after a restart. To wait for it would leave him without a guide, so the
  // tour goes on with the press, though the wait isn't among the completed steps.
  AddStep(701, kWait, "TaskChainFrame", 0);
  AddStep(702, kPress, "Fight");
  Datas<PlayerSetting>().CurrentGuideProcess = 7;
  ReStartJudgeGuide();
  Pass(0.5f);
  EXPECT_TRUE(CanTouch("Fight"));
  EXPECT_FALSE(CanTouch("Sail"));
}

TEST_F(Tours, TheSettingTellsWhatWasLearned) {
  // Puts a text in place as the server would. Parts are split at |: a lone number is an index that
  // was learned, and a pair such as 23,2800800 is an index with the id it ended at.
  const auto learned = [](const char* text) {
    Datas<ServerSettings>().AddServerSetting(PROTO_SETTING::TCltSetting{.Id = PrefsType_GuideAbout, .sValue = text},
                                             true);
  };
  EXPECT_FALSE(GuideController::GetGuideAboatByIndex(1));
  learned("1|23,2800800");
  EXPECT_TRUE(GuideController::GetGuideAboatByIndex(1));
  // The 3 in 23 must not pass for index 3: whole numbers are compared.
  EXPECT_FALSE(GuideController::GetGuideAboatByIndex(3));
  EXPECT_TRUE(GuideController::GetGuideEndAboatByIndex(23, 2800800));
  EXPECT_FALSE(GuideController::GetGuideEndAboatByIndex(23, 1));
  // Leaves just the messages of the call below to be counted.
  ForgetSent();
  GuideController::FinishGuideForDevelop();
  EXPECT_EQ(CountSent(PROTO_SETTING::CM_SETTING), 7);   // 2 to 8
}
