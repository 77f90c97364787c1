// The list of tasks: what stands first, what a touch does, and where a rewarded task stays.
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdLiveness.h"
#include "tables/StdTask.h"
#include "tasks/list/SevenDaysTaskUILogic.h"
#include "tasks/list/TaskUILogic.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/lookup.h"
using namespace PROTO_TASK;

namespace {
// Sets up two kinds of tasks, the features that open the tabs, and the chests for two ranges of
// rank. Show then opens the page and delivers the list as the server would, so a test begins with
// a filled page.
struct TaskList : Lobby, testing::Test {
  TaskList() {
    // Rank 95 lies within 90 to 99: chests 31 and 32 are his, and 33, for ranks 80 to 89, must not
    // appear.
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 4, .MilitaryRank = 95};
    Datas<Player>().HaveArriveDepotSence = true;
    for (int id : {1, 3, 5, 7, 9}) AddTask(id, 1);
    for (int id : {20, 21}) AddTask(id, 2);
    // All three are open here, so that no tab is shut by chance. One test writes 3001 anew to
    // close the first tab.
    for (int feature : {3001, 3002, 3003}) SetMetaData(StdFunctionUnlock{.ID = feature, .isOpen = 1});
    SetMetaData(
        StdLiveness{.id = 31, .military_rank_min = 90, .military_rank_max = 99, .index = 0, .need_liveness = 20});
    SetMetaData(
        StdLiveness{.id = 32, .military_rank_min = 90, .military_rank_max = 99, .index = 1, .need_liveness = 40});
    SetMetaData(StdLiveness{.id = 33, .military_rank_min = 80, .military_rank_max = 89, .need_liveness = 50});
  }
  ~TaskList() override { ForgetPlayer(); }
  // The name is the id as text, so Names gives the order of the ids. A second call or SetMetaData
  // with the same id takes the place of the row.
  static void AddTask(int id, int type) {
    SetMetaData(StdTask{.protoID = id, .taskName = ToText(id), .taskType = type, .ConditionP1 = 3});
  }
  // The parameter names a tab, counted from 0, and after a colon a task if one is wanted: "1" and
  // "1:20" both open the second tab. Without it the page chooses for itself.
  void Show(const Any& param = nullptr) {
    Open<TaskUILogic>(param);
    Frame();
    Frame();
    // The order is mixed on purpose: 9 comes before 5, though both wait for a reward. The page
    // must show 5, 9, 1, 3, 7, so tasks of equal status are sorted by id.
    Receive(SM_LIST, {.tasks = {TTaskInfo{.taskid = 7, .status = ETaskStatus_finish},
                                TTaskInfo{.taskid = 3, .progress = 2, .status = PROTO_TASK::ETaskStatus_runing},
                                TTaskInfo{.taskid = 9, .status = ETaskStatus_waitReward},
                                TTaskInfo{.taskid = 5, .status = ETaskStatus_waitReward},
                                TTaskInfo{.taskid = 1, .status = ETaskStatus_wait},
                                TTaskInfo{.taskid = 20, .status = PROTO_TASK::ETaskStatus_runing},
                                TTaskInfo{.taskid = 21, .status = ETaskStatus_finish}}});
    Pass(0.5f);
  }
  std::string Names() const { return TextsOf(GetUI<TaskUILogic>(), "TaskTitleName"); }
};
}

TEST_F(TaskList, PrizesToTakeStandFirstAndRewardedTasksLast) {
  Show();
  EXPECT_EQ(Names(), "5, 9, 1, 3, 7");
  Touch(GetUIGameObject(CellOf(GetUI<TaskUILogic>(), "TaskGrid", 0), "GoToButton"));
  EXPECT_EQ(Sent(CM_REWARDS).taskid, 5u);
  EXPECT_EQ(CountSent(CM_REWARDS), 1);
  // Sorted anew, task 5 would now drop down to the finished ones. It keeps its place while the
  // page is open, so a second touch doesn't hit task 9.
  Receive(SM_STATUS, {.taskid = 5, .status = ETaskStatus_finish});
  Pass(1);
  EXPECT_EQ(Names(), "5, 9, 1, 3, 7") << "no other button comes under the finger";
}

TEST_F(TaskList, GoLeadsNobodyAwayWhoWasTakingPrizesThere) {
  // Both rows get a guideButton, so that a touch on either task can lead to a place that QuickEnum
  // shows.
  for (const int id : {3, 5})
    SetMetaData(StdTask{.protoID = id, .taskType = 1, .guideButton = QuickUI_Email, .ConditionP1 = 3});
  Show();
  const auto button = GetUIGameObject(CellOf(GetUI<TaskUILogic>(), "TaskGrid", 0), "GoToButton");
  Touch(button);
  // Task 5 runs again, so the button that has just taken a prize now means "go". The finger may
  // still be on its way to the prize.
  Receive(SM_STATUS, {.taskid = 5, .status = PROTO_TASK::ETaskStatus_runing});
  // Cleared first, so that a value read below comes from the touches in the loop.
  QuickUI::ResetQuickEnum();
  // The touch after 0.6 seconds leads nowhere, and the one after 1.2 seconds leads to the mail.
  for (const int jump : {0, int(QuickUI_Email)}) {
    Pass(0.6f);
    TouchAtOnce(button);
    EXPECT_EQ(QuickUI::QuickEnum(), jump);
  }
  GetUI<TaskUILogic>().OnClose();
  Pass(2);
  Show();
  QuickUI::ResetQuickEnum();
  gIsKeyLightOn = gIsKeyLightPale = true;
  // The list is delivered again, so row 3 of 5, 9, 1, 3, 7 is task 3. It is running and has a
  // guideButton, and the key press has to lead there.
  gKeyFocus = GetUIGameObject(CellOf(GetUI<TaskUILogic>(), "TaskGrid", 3), "GoToButton");
  gLight.Press();
  gLight.Release();
  EXPECT_EQ(QuickUI::QuickEnum(), int(QuickUI_Email)) << "by keys, though the page had lit it";
}

TEST_F(TaskList, AClaimedAchievementStaysUntilAnotherTabIsShown) {
  Show(std::string("1"));
  Receive(SM_STATUS, {.taskid = 20, .status = ETaskStatus_waitReward});
  Touch(GetUIGameObject(CellOf(GetUI<TaskUILogic>(), "TaskGrid", 0), "GoToButton"));
  // The task is finished and belongs to the third tab now, but it stays here until the player
  // changes tabs.
  Receive(SM_STATUS, {.taskid = 20, .status = ETaskStatus_finish});
  EXPECT_EQ(Names(), "20");
  Touch(&CellOf(GetUI<TaskUILogic>(), "TagGrid", 2));
  EXPECT_EQ(Names(), "20, 21");
  // Coming back lists the tab afresh: 20 is gone, and 21 was finished from the start.
  Touch(&CellOf(GetUI<TaskUILogic>(), "TagGrid", 1));
  EXPECT_EQ(Names(), "");
}

TEST_F(TaskList, AGoalThatABattleReachesIsToldAshore) {
  SetMetaData(StdTask{.protoID = 50, .taskName = "Win", .taskType = 5, .unLvReward1 = 2101, .unLvRewardNum1 = 2000});
  // The same status comes twice. In the arena no message may appear, and in the depot there is
  // exactly one.
  for (const auto& [stage, told] : {std::pair(StageType_Arena, 0u), {StageType_Depot, 1u}}) {
    EnterStage(stage);
    Receive(SM_STATUS, {.taskid = 50, .status = ETaskStatus_finish});
    EXPECT_EQ(Toasts().size(), told);
  }
}

TEST_F(TaskList, OpensOnTheTabThatIsAskedFor) {
  Show(std::string("1:20"));
  EXPECT_EQ(Names(), "20");
  GetUI<TaskUILogic>().OnClose();
  Frame();
  // Opened without a parameter, the page begins with the first tab again and doesn't remember the
  // one asked for before.
  Show();
  EXPECT_EQ(Names(), "5, 9, 1, 3, 7");
}

TEST_F(TaskList, BeginsWithATabThatHeMayOpen) {
  // The 96 is one above his rank of 95, so the first tab is shut and the page begins with the next
  // one.
  SetMetaData(StdFunctionUnlock{.ID = 3001, .isOpen = 1, .unlockLevel = 96, .isDefaultShow = 1});
  Show();
  EXPECT_EQ(Names(), "20") << "the day's tasks wait for his next rank";
}

TEST_F(TaskList, FullChestsOpenOnce) {
  Show();
  EXPECT_EQ(TextsOf(GetUI<TaskUILogic>(), "Box1Label"), "20, 40");   // those for his rank
  // 25 is enough for the chest at 20 but not for the one at 40.
  Receive(SM_LIVENESS, {.Liveness = 25});
  EXPECT_TRUE(Datas<Tasks>().SetRedPointShow(ETaskType_Everyday));
  Touch(&CellOf(GetUI<TaskUILogic>(), "AwardBoxes", 0));
  // The request carries the id of the row, 31, not the place of the box, 0.
  EXPECT_EQ(Sent(CM_LIVENESS_REWARD).id, 31u);
  // The flag marks the first box as taken. The next touch sends nothing, and the count stays at
  // one.
  Receive(SM_LIVENESS, {.Liveness = 25, .RewardFlag = 1});
  Touch(&CellOf(GetUI<TaskUILogic>(), "AwardBoxes", 0));
  EXPECT_EQ(CountSent(CM_LIVENESS_REWARD), 1);
}

TEST_F(TaskList, DaysOfTrainingOpenOneByOne) {
  constexpr int kNow = 1'000'000, kHour = 3600, kDay = 86400;
  SetServerTime(kNow);
  // The role is 25 hours old, which makes days 1 and 2 open and day 3 locked.
  Datas<Player>().PlayerInfo->CreateTime = kNow - kDay - kHour;   // it is the second day
  // ConditionP1 holds the day here, so tasks 31 to 33 belong to days 1 to 3.
  for (int day : {1, 2, 3}) SetMetaData(StdTask{.protoID = 30 + day, .taskType = 3, .ConditionP1 = day});
  Open<SevenDaysTaskUILogic>();
  Frame();
  Frame();
  EXPECT_EQ(CountSent(CM_NEW_PLAYER), 1);
  Receive(SM_LIST, {.tasks = {TTaskInfo{.taskid = 31, .status = ETaskStatus_waitReward},
                              TTaskInfo{.taskid = 32, .status = PROTO_TASK::ETaskStatus_runing},
                              TTaskInfo{.taskid = 33, .status = PROTO_TASK::ETaskStatus_runing}}});
  // Days count from 1 and cells from 0, and the lock is looked up in the cell each time.
  const auto isLocked = [](int day) {
    return GetUIGameObject(CellOf(GetUI<SevenDaysTaskUILogic>(), "TaskGrid", day - 1), "LockSprite")->IsActive();
  };
  EXPECT_FALSE(isLocked(2));
  EXPECT_TRUE(isLocked(3));
  // The first day's prize can still be taken on the second day.
  Touch(GetUIGameObject(CellOf(GetUI<SevenDaysTaskUILogic>(), "TaskGrid", 0), "GoToButton"));
  EXPECT_EQ(Sent(CM_REWARDS).taskid, 31u);
}
