// The secretary: what she writes beside each entry, which entries she has, and where they lead.
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdDayRestrict.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeTask.h"
#include "tables/StdLiveness.h"
#include "tables/StdSecretaryTask.h"
#include "tables/StdSecretaryVoice.h"
#include "tables/StdTask.h"
#include "tables/StdWarship.h"
#include "tasks/secretary/SecretaryUILogic.h"
#include "tests/fixtures/lobby.h"
#include "ui/framework/lookup.h"
using namespace PROTO_RANKING;
using PROTO_SPECIALTASK::stSpecialTask;
using Secretary::GetTaskProgress, Secretary::TaskType;

namespace {
// The progress texts and the entries are worked out from the player's data, so the fixture sets
// what they read: rank 5, no VIP level and a chosen ship. Each test then adds only the rows and
// answers that its entry needs.
struct TheSecretary : Lobby, testing::Test {
  TheSecretary() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.MilitaryRank = 5};
    Datas<Player>().PlayerVIPLevel = 0;
    // The ship's row comes first, because CreateDefaultWarship is given nothing but the id.
    SetMetaData(StdWarship{.id = kShip, .level = 5});
    Datas<Warships>().SetSelectPlayerShip(AWarship::CreateDefaultWarship(kShip, false, 1));
  }
  ~TheSecretary() override { ForgetPlayer(); }
  // One id ties the rows together: it is the ship's own, the ShipID of her keepsake, the key of
  // her keepsake tasks and the parameter of the ranking request.
  static constexpr int kShip = 77001;
};
}

TEST_F(TheSecretary, CountsTheDaysWork) {
  // Rank 5 lies within 1 to 9, so the goal is 100. The row for ranks 10 to 19 is there to show
  // that its 500 isn't taken.
  SetMetaData(StdLiveness{.id = 1, .military_rank_min = 1, .military_rank_max = 9, .need_liveness = 100});
  SetMetaData(StdLiveness{.id = 2, .military_rank_min = 10, .military_rank_max = 19, .need_liveness = 500});
  Datas<Tasks>().MLiveness = PROTO_TASK::TSM_LIVENESS{.Liveness = 40};
  EXPECT_EQ(GetTaskProgress(TaskType::EveryDayTask, {}), "40/100");
  SetMetaData(StdDayRestrict{.daytaskid = 1, .daytaskrank = 6});   // for a higher rank
  SetMetaData(StdDayRestrict{.daytaskid = 2});
  // The first entry belongs to the row that asks for rank 6, so at rank 5 it counts neither as
  // done nor in the total. Two are left, one of them done: "1/2".
  Datas<Tasks>().ListSpecialTask = {stSpecialTask{.status = 1, .stdTaskRestrictId = 1},
                                    stSpecialTask{.status = 0, .stdTaskRestrictId = 2},
                                    stSpecialTask{.status = 2, .stdTaskRestrictId = 2}};
  EXPECT_EQ(GetTaskProgress(TaskType::DayTask, {}), "1/2");
}

TEST_F(TheSecretary, NamesTheStageThatTheFirstOpenTaskAsksFor) {
  // The id is also the promptorder, so a task with a lower id is looked at earlier. The greatest
  // rank is 9 throughout, and only the least rank can shut the player out.
  const auto add = [](int id, int type, int leastRank, int jump) {
    StdTask task{.protoID = id, .taskType = type};
    task.need_MilitaryRankMin = leastRank;
    task.need_MilitaryRankMax = 9;
    task.isprompt = 1;
    task.promptorder = id;
    task.Jump = jump;
    SetMetaData(task);
  };
  // Task 1 would come first, but it asks for rank 6 and the player has 5. Task 2 is therefore the
  // first that is open to him.
  add(1, 5, 6, 1);
  add(2, 5, 1, 73);
  add(3, 1, 0, 2);
  SetMetaData(StdCampaignCheckPoint{.id = 1101, .name = "Gull Rock"});
  using PROTO_TASK::TTaskInfo;
  auto& tasks = Datas<Tasks>().MTaskInfos;
  // The progress of task 2 is the id of a stage, 1101, and the text is that stage's name from its
  // own row.
  tasks[ETaskType_Guide] = {TTaskInfo{.taskid = 1}, TTaskInfo{.taskid = 2, .progress = 1101}};
  tasks[ETaskType_Everyday] = {TTaskInfo{.taskid = 3}};
  EXPECT_EQ(GetTaskProgress(TaskType::PveCareer, {}), "Gull Rock");
  // Index 1 is task 2. Once it only waits for its reward it no longer names a stage, and the
  // search goes on to task 3.
  tasks[ETaskType_Guide][1]->status = PROTO_TASK::ETaskStatus_waitReward;
  EXPECT_EQ(GetTaskProgress(TaskType::PveCareer, {}), "");   // the everyday one leads elsewhere
}

TEST_F(TheSecretary, TellsOfTheChosenShip) {
  // No keepsake row names the ship yet, so there is nothing for this entry to tell.
  EXPECT_FALSE(Secretary::IsDue(TaskType::Exclusive));
  EXPECT_FALSE(Secretary::IsDue(TaskType::PeakGlory));
  SetMetaData(StdKeepsake{.ID = 9, .ShipID = kShip});
  // This row is found by the ship's id, not by the keepsake's 9, and gives the 30 in "3/30".
  SetMetaData(StdKeepsakeTask{.ID = kShip, .TotalTaskNum = 30});
  EXPECT_TRUE(Secretary::IsDue(TaskType::Exclusive));
  // KeepsakeProgress stays at 3 and only the last progress varies. Where both are 3 the text is
  // "3/30"; with 2 it stays empty.
  const auto withTasks = [](std::uint32_t last) {
    return Secretary::Answers{.keepsake =
                                  PROTO_KEEPSAKE::TSCM_TASK_INFO{.KeepsakeProgress = 3, .LastKeepsakeProgress = last}};
  };
  EXPECT_EQ(GetTaskProgress(TaskType::Exclusive, withTasks(3)), "3/30");
  EXPECT_EQ(GetTaskProgress(TaskType::Exclusive, withTasks(2)), "");
  // The text is the fourth value of the row. A row of three has none, and the answer must be empty
  // instead of a read past the end.
  EXPECT_EQ(GetTaskProgress(TaskType::PeakGlory, {.rank = TSheetRow{.value = {"a", "b", "c"}}}), "");
  EXPECT_EQ(GetTaskProgress(TaskType::PeakGlory, {.rank = TSheetRow{.value = {"a", "b", "c", "7"}}}), "7");
}

TEST_F(TheSecretary, EachTabHasItsEntriesAndItsVoice) {
  for (const auto& row : EveryRow<StdSecretaryTask>()) {   // those of the game, if it is open
    StdSecretaryTask other = *row;
    other.ShowSwitch = 0;
    SetMetaData(other);
  }
  // Each name is the id as text, so the labels on the screen read as ids. ShowRank 1 is below the
  // player's rank 5, which leaves the other fields to decide what is shown.
  const auto add = [](int id, int tab, TaskType type, int shown) {
    SetMetaData(StdSecretaryTask{.id = id,
                                 .TaskMode = tab,
                                 .TaskChildType = int(type),
                                 .TaskName = ToText(id),
                                 .ShowSwitch = shown,
                                 .ShowRank = 1});
  };
  add(1, 1, TaskType::EveryDayTask, 1);
  add(2, 1, TaskType::DayTask, 0);
  add(3, 1, TaskType::WorldBoss, 1);
  add(4, 2, TaskType::ShipAdviser, 1);
  add(5, 2, TaskType::Exclusive, 1);
  // The id of a voice row is the number of its tab, so the words must change together with the
  // list.
  SetMetaData(StdSecretaryVoice{.id = 1, .sound1 = "a", .sound1_describe = "Morning"});
  SetMetaData(StdSecretaryVoice{.id = 2, .sound1 = "b", .sound1_describe = "A fine ship"});
  auto& screen = Open<SecretaryUILogic>();
  Frame();
  Frame();
  // Looks the label up anew at each call, as its text changes with the tab.
  const auto words = [&] { return GetUIGameObject(*screen.GetGameObject(), "lblCosplay")->Get<Label>()->text; };
  EXPECT_EQ(TextsOf(screen, "lblName"), "1");   // one is switched off, and there is no boss
  EXPECT_EQ(words(), "Morning");
  // Opening the screen already asks for the ranking, with the chosen ship as the only parameter.
  EXPECT_EQ(Sent(CM_RANKING_ASK_TEMPLATE_3).params, List<std::uint32_t>{kShip});
  // Entry 5 is missing at first, because the ship has no keepsake row until a few lines below.
  Touch(GetUIGameObject(*screen.GetGameObject(), "btnTabRank"));
  EXPECT_EQ(TextsOf(screen, "lblName"), "4");
  EXPECT_EQ(words(), "A fine ship");
  SetMetaData(StdKeepsake{.ID = 9, .ShipID = kShip});   // what an answer changes is shown at once
  // The row alone tells the screen nothing. The answer makes it list its entries again, and IsDue
  // now lets entry 5 in.
  Receive(PROTO_KEEPSAKE::SCM_TASK_INFO, {.WarshipStdID = kShip});
  EXPECT_EQ(TextsOf(screen, "lblName"), "4, 5");
  // The second tab has to survive a visit to another screen; a fall back to the first would show
  // "1".
  OpenByName("EmailUILogic");
  Frame();
  CloseByName("EmailUILogic");
  Frame();
  EXPECT_EQ(TextsOf(screen, "lblName"), "4, 5") << "he comes back from where an entry led";
}

TEST_F(TheSecretary, LeadsToWhereItIsDone) {
  // Two frames pass after GoTo, so that the screen it opens is there when the test looks for it.
  const auto go = [this](TaskType type, int jump) {
    Secretary::GoTo({.TaskChildType = int(type), .SkipSwitch = jump});
    Frame();
    return Frame();
  };
  // The ship has no place in the ranking, so a message appears instead of a screen.
  go(TaskType::PeakGlory, 0);
  EXPECT_EQ(Toasts(), List<std::string>{"ID_Secretary_NotHonor"});
  go(TaskType::EveryDayTask, 14);
  EXPECT_TRUE(IsOpenByName("TaskUILogic"));
  // With jump 0 there is no number to follow; the type alone decides where this one leads.
  go(TaskType::Exclusive, 0);
  EXPECT_TRUE(IsOpenByName("ShipResearchBaseUILogic"));
}
