// Guide tasks of the console, and the strip that names an open task.
#include "core/doors/guide.h"
#include "core/text/server_time.h"
#include "data/global/activities/beginners.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/global/player/prompted_task.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/tasks.h"
#include "guide/tasks/GuidTask.h"
#include "guide/tasks/UIGuideUILogic.h"
#include "lobby/TaskPromptingUILogic.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdGuid.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTask.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tables/StdTaskprompt.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/lookup.h"

namespace {
// Runs a two-step guide task and the task strip against a small made-up screen. The fixture writes
// the guide's rows and opens Quay; the tests start the guide with DoGuidTask or call the strip
// directly, let time pass, and touch controls by name. Quay counts presses of its three buttons in
// one number, which shows whether a touch, or the guide itself, got through. Rows are set before
// the guide or strip that reads them is started.
struct Quay : Screen {
  void Press() { ++presses; }
  int presses = 0;
  ::Click mStorage{this, "StorageButton", &Quay::Press}, mClose{this, "CloseButton", &Quay::Press};
  ::Click mOther{this, "Other", &Quay::Press};
  Part<TaskPromptingUILogic> mPrompting{this, "TaskPrompting"};
};
// Ties the type to the QuayFrame template below; the fixture must add that text before it opens
// the screen.
const TemplateOf<Quay> kQuay{"QuayFrame"};
constexpr const char* kTemplates = R"ui(
@ QuayFrame       new screen
  StorageButton   button at=-300,0
  StorageFrame    size=10,10 at=0,0
    CloseButton   button at=0,0
  Other           button at=300,0
  Ship            label at=0,90 size=300,30 text=ID_OK
  TaskPrompting   stack size=300,60 at=0,-200
    TaskPromptingName  label
    TaskPromptingLabel label
    GoToTask      button
    Close         button at=120,0
)ui";

// Lobby is the first base, so its ForgetPlayer has run before the player is filled in here. Rank 2
// is what the strip's tests build their limits around. Row 2100001 forces its control, row 2100002
// leaves the player free.
struct GuideTasks : Lobby, testing::Test {
  GuideTasks() {
    AddTemplates(kTemplates, "test");
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 2};
    SetMetaData(StdGuid{.id = 210, .guid = "storage"});
    SetMetaData(StdGuid{.id = 2100001, .story1 = "Mara|guide_smile||Open it.", .Force = 1});
    SetMetaData(StdGuid{.id = 2100002, .tiniTis = "And back"});
    Open<Quay>();
    Pass(0.3f);
  }
  // Runs before Lobby's destructor, so the player is forgotten while the recording link is still
  // in place.
  ~GuideTasks() override { ForgetPlayer(); }
  static SceneObject& Node(const UIBase& screen, const char* name) {
    return *GetUIGameObject(*screen.GetGameObject(), name);
  }
  // Time passes even when the touch was refused. The 0.7 seconds outlast the half second for which
  // a button rests after a press.
  bool Press(const char* name) {   // false: it can't be touched
    const auto place = ClickPoint(Node(GetUI<Quay>(), name));
    if (place) {
      PointerDown(0, *place);
      PointerUp(0, *place);
    }
    Pass(0.7f);
    return bool(place);
  }
};
}

TEST_F(GuideTasks, EachControlIsExplainedAndThenPressed) {
  DoGuidTask(210);
  Pass(1.2f);
  // ISVisible and IsVisible are two methods that differ in case alone; the end of this test asks
  // the second.
  const auto& girl = GetUI<UIGuideUILogic>();
  EXPECT_TRUE(girl.ISVisible());
  Touch(&Node(girl, "NextButton"));
  Pass(0.2f);
  EXPECT_FALSE(girl.ISVisible());
  EXPECT_FALSE(Press("Other"));   // only what she speaks of
  EXPECT_TRUE(Press("StorageButton"));
  EXPECT_EQ(Node(girl, "Tips").Get<Label>()->text, "And back");
  const Bounds hint = BoundsOnScreen(Node(girl, "TiniTip")), ship = BoundsOnScreen(Node(GetUI<Quay>(), "Ship"));
  // Two boxes are apart if one ends before the other begins on either axis; edges that touch count
  // as apart.
  EXPECT_TRUE(hint.bottom >= ship.top || hint.top <= ship.bottom || hint.left >= ship.right || hint.right <= ship.left)
      << "it covers nothing beside the control";
  EXPECT_TRUE(Press("Other"));   // a free step
  EXPECT_TRUE(Press("CloseButton"));
  EXPECT_FALSE(girl.IsVisible());
  // StorageButton, Other and CloseButton make three; the refused touch of Other left no mark.
  EXPECT_EQ(GetUI<Quay>().presses, 3);
}

TEST_F(GuideTasks, WhatWasLearnedIsPressedByItself) {
  // The server's record says that the first step was done before. It has to be there when the task
  // starts: the guide then presses StorageButton without a touch and stops at the second step with
  // its tip.
  Datas<ServerSettings>().GuideSteps[210] = 2100001;
  DoGuidTask(210);
  Pass(1);
  EXPECT_EQ(GetUI<Quay>().presses, 1);
  EXPECT_TRUE(Node(GetUI<UIGuideUILogic>(), "TiniTip").IsActive());
}

TEST_F(GuideTasks, OfSomeThingsSheOnlySpeaks) {
  // Takes the place of the fixture's row with the same id. With "frame" in specialHigh the step
  // ends with her words, so the second one is reached though no control was pressed.
  SetMetaData(StdGuid{.id = 2100001, .specialHigh = "frame", .story1 = "Mara|guide_smile||Here it lies."});
  DoGuidTask(210);
  Pass(1.2f);
  const auto& girl = GetUI<UIGuideUILogic>();
  EXPECT_TRUE(girl.ISVisible());
  Touch(&Node(girl, "NextButton"));
  Pass(0.7f);
  EXPECT_EQ(GuidTask::Current(), 2100002);
  EXPECT_EQ(Node(girl, "Tips").Get<Label>()->text, "And back");
}

TEST_F(GuideTasks, TheStripNamesAnOpenTaskSomeTimesAVisit) {
  auto& strip = *GetUI<Quay>().mPrompting;
  strip.ShowUI();
  EXPECT_FALSE(strip.IsVisible());   // there is none
  // The player's rank of 2 lies within 1 to 2, so the task may be named.
  StdTask task{.protoID = 5001, .taskName = "Warm up", .describe = "Win one.", .taskType = 5};
  task.need_MilitaryRankMin = 1;
  task.need_MilitaryRankMax = 2;
  task.isprompt = 1;
  SetMetaData(task);
  // At most two shows a visit and three a login.
  SetMetaData(StdTaskprompt{.ID = 2, .UnlockGradeLevel = 2, .CurrentMaxNumber = 2, .LoginMaxNumber = 3});
  Datas<Tasks>().MTaskInfos[ETaskType_Guide] = {PROTO_TASK::TTaskInfo{.taskid = 5001}};
  strip.ShowUI();
  EXPECT_EQ(Node(strip, "TaskPromptingName").Get<Label>()->text, "Warm up");
  // With the call above, ShowUI is asked five times while a task is open. A new visit before each
  // of these keeps the limit of two out of the way, so the count stops at the login's three.
  for (int i = 0; i < 4; ++i) {
    strip.BeginVisit();
    strip.ShowUI();
  }
  EXPECT_EQ(Datas<Tasks>().LoginShowCount, 3u);
  Touch(&Node(strip, "Close"));
  EXPECT_FALSE(strip.IsVisible());
}

TEST_F(GuideTasks, TheStripNamesWhatTheRulesPutFirst) {
  constexpr int kThere = 98765;
  // Static, because the registered callback captures nothing and may outlive the test. It is set
  // to zero by hand since a static keeps its value when the test is repeated.
  static int jumps;
  jumps = 0;
  QuickUI::RegisteQuickUI(kThere, [](const Any&) { ++jumps; });
  // Adds both halves of a task: the table row with its rank limit and order, and the running entry
  // in the player's list.
  const auto add = [](int id, int kind, int order) {
    StdTask task{.protoID = id, .taskName = ToText(id), .taskType = kind, .isprompt = 1, .Jump = kThere};
    task.need_MilitaryRankMax = 9;
    task.promptorder = order;
    SetMetaData(task);
    Datas<Tasks>().MTaskInfos[kind].push_back(
        PROTO_TASK::TTaskInfo{.taskid = std::uint32_t(id), .status = PROTO_TASK::ETaskStatus_runing});
  };
  auto& strip = *GetUI<Quay>().mPrompting;
  const auto name = [&] {
    strip.ShowUI();
    return Node(strip, "TaskPromptingName").Get<Label>()->text;
  };
  // Below the maximum of 9 that add gives its tasks.
  Datas<Player>().PlayerInfo->MilitaryRank = 8;
  add(5007, ETaskType_Guide, 7);
  add(5011, ETaskType_Guide, 3);
  // Order 3 comes before order 7, though 5011 was added later and has the higher id.
  EXPECT_EQ(name(), "5011");
  Touch(&Node(strip, "GoToTask"));
  EXPECT_EQ(jumps, 1);
  // Index 1 is 5011, the second one added. No longer running, it gives way to 5007.
  Datas<Tasks>().MTaskInfos[ETaskType_Guide][1]->status = PROTO_TASK::ETaskStatus_wait;
  EXPECT_EQ(name(), "5007");
  add(1001, ETaskType_Everyday, 2);
  EXPECT_EQ(name(), "1001");
  Touch(&Node(strip, "GoToTask"));
  // The everyday task has the same Jump in its row, yet the button doesn't follow it.
  EXPECT_EQ(jumps, 1) << "it leads to the list of tasks";
}

TEST_F(GuideTasks, TheStripTellsHowFarTheCareerIs) {
  constexpr std::uint32_t kSetOut = 5005, kStage = 1102;
  OpenMetaData();
  SetLocalText("ID_Rule_Task_5005_describe", "Last: {0}");
  Datas<Player>().PlayerInfo->MilitaryRank = 8;
  // For this task progress holds the id of a checkpoint, not an amount. The strip puts that
  // checkpoint's name in place of {0}; the expected name comes from the same table, so the test
  // doesn't depend on its wording.
  Datas<Tasks>().MTaskInfos[ETaskType_Guide] = {PROTO_TASK::TTaskInfo{.taskid = kSetOut, .progress = kStage}};
  auto& strip = *GetUI<Quay>().mPrompting;
  strip.ShowUI();
  EXPECT_EQ(Node(strip, "TaskPromptingLabel").Get<Label>()->text,
            "Last: " + ToText(GetMetaData<StdCampaignCheckPoint>(kStage)->name));
}

TEST_F(GuideTasks, TheStripComesAndGoesByItself) {
  auto& strip = *GetUI<Quay>().mPrompting;
  StdTask task{.protoID = 5001, .taskName = "Warm up", .describe = "Win one.", .taskType = 5};
  task.need_MilitaryRankMin = 1;
  task.need_MilitaryRankMax = 2;
  task.isprompt = 1;
  SetMetaData(task);
  StdTaskprompt rules{.ID = 2, .InitialTime = 3, .KeepTime = 2, .CoolingTime = 5};
  rules.CurrentMaxNumber = 2;
  rules.LoginMaxNumber = 4;
  SetMetaData(rules);
  Datas<Tasks>().MTaskInfos[ETaskType_Guide] = {PROTO_TASK::TTaskInfo{.taskid = 5001}};
  std::string seen;
  // Adds one character a second: # while the strip is in view, a dot otherwise. isFree is false
  // while another window is open.
  const auto watch = [&](int seconds, bool isFree = true) {
    for (int i = 0; i < seconds; ++i) {
      strip.OnSecond(isFree);
      seen += strip.IsVisible() ? '#' : '.';
    }
  };
  strip.BeginVisit();
  watch(2);
  // Being covered starts the first wait anew. After two free and two covered seconds, the strip
  // comes with the third free one in a row, the seventh of all; had the count merely paused, it
  // would be the fifth. It then stays 2 seconds, rests 5, stays 2 again and has used up its two
  // shows.
  watch(2, false);
  watch(20);
  EXPECT_EQ(seen, "......##.....##.........") << "twice a visit, when nothing else is open";
  strip.BeginVisit();
  seen.clear();
  // Each window cuts a show short after one second. The strip returns on the third free second,
  // without the rest of 5, and four times in spite of the limit of two, so a show that was cut
  // short isn't held against it.
  for (int window = 0; window < 3; ++window) {
    watch(3);
    watch(1, false);
  }
  watch(3);
  EXPECT_EQ(seen, "..#...#...#...#") << "it comes back after each window that covered it";
  // A new visit, so that what keeps the strip away below is the touch on Close and not the limit.
  strip.BeginVisit();
  seen.clear();
  watch(3);
  Touch(&Node(strip, "Close"));
  watch(20);
  EXPECT_EQ(seen, "..#....................") << "not again once it was closed";
}
