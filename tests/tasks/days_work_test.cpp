// A day's tasks by the game's own rules and the stand-in's lobby: from the battle to the last claim.
#include "core/text/server_time.h"
#include "data/global/activities/newcomer_week.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/tables/meta_data.h"
#include "handlers/activities/newcomer_week.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdLiveness.h"
#include "tables/StdNew7DayStage.h"
#include "tables/StdTask.h"
#include "tasks/list/TaskUILogic.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"
#include "ui/framework/lookup.h"

namespace {
// Runs a player's tasks against a lobby server in the same process: deeds are reported to the
// server with Did, and the tests read the client's lists, screens and prizes. Login forgets all
// that the client knew and fetches it anew, while the server keeps its records. It therefore has
// to follow a change of those records that the client should see, and it also shows whether a
// claim was really kept by the server.
struct DaysWork : Lobby, testing::Test {
  DaysWork() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.MilitaryRank = 1};
    Login();
  }
  ~DaysWork() override { ForgetPlayer(); }
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    SetServerTime(room.time());
    Datas<Player>().HaveArriveDepotSence = true;
    Send(PROTO_TASK::CM_LIST);
  }

  static std::string TextOf(const SceneObject& cell, const char* name) {
    return GetUIGameObject(cell, name)->Get<Label>()->text;
  }
  // The title must be in the grid, as nothing but a match ends the search.
  static int RowOf(const std::string& title) {
    for (int row = 0;; ++row)
      if (TextOf(CellOf(GetUI<TaskUILogic>(), "TaskGrid", row), "TaskTitleName") == title) return row;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
constexpr std::uint32_t kGoodNews = 1002;   // win three battles
}

TEST_F(DaysWork, AnEmptyShowcaseLeadsToTheAchievements) {
  // Only the client's record gets the higher rank; a Login would bring back the 1 from the server.
  Datas<Player>().PlayerInfo->MilitaryRank = 20;
  auto& tasks = Open<TaskUILogic>(std::string("2"));
  Pass(1);
  EXPECT_TRUE(IsShown(tasks, "NothingListed/GoButton"));
  Touch(tasks, "NothingListed/GoButton");
  EXPECT_FALSE(IsShown(tasks, "NothingListed/GoButton"));
}

TEST_F(DaysWork, AWonBattleCountsAndItsPrizeIsTakenOnce) {
  standin::Did(room, standin::Goal::WINS);
  Open<TaskUILogic>();
  Frame();
  Frame();
  const std::string title = ToText(GetMetaData<StdTask>(kGoodNews)->taskName);
  // The row is looked up on each call, since the list may have been drawn anew or put in another
  // order.
  const auto text = [&] { return TextOf(CellOf(GetUI<TaskUILogic>(), "TaskGrid", RowOf(title)), "TaskContent"); };
  EXPECT_TRUE(text().starts_with("1/3  ")) << text();
  const std::size_t told = Toasts().size();
  // One win of three is too few. The player gets one message, and neither the count nor the news
  // changes.
  OnSendToServerTaskGetRewards(kGoodNews);   // too early
  EXPECT_EQ(Toasts().size(), told + 1);
  EXPECT_TRUE(text().starts_with("1/3  "));
  EXPECT_FALSE(HasTaskNews());
  standin::Did(room, standin::Goal::WINS, 2);
  EXPECT_TRUE(HasTaskNews());
  // A claim can finish further tasks, so one round over the lists may not be enough; hence the
  // loop around it for the achievements. The chests come last, as they fill through the day's
  // tasks that were claimed.
  const auto claim = [&] {   // all that waits
    for (const int type : {ETaskType_Everyday, ETaskType_Achievement})
      for (const auto& task : Datas<Tasks>().GetMTaskInfos(type))
        if (task->status == PROTO_TASK::ETaskStatus_waitReward) OnSendToServerTaskGetRewards(task->taskid);
  };
  while (Datas<Tasks>().SetRedPointShow(ETaskType_Achievement)) claim();   // the next of a chain may be done as well
  claim();
  for (const auto& chest : Datas<Tasks>().GetEveryDayLivenessData())
    if (Datas<Tasks>().StateOf(*chest) == Chest::Full) OnSendToServerTaskLivenessReward(std::uint32_t(chest->id));
  EXPECT_FALSE(HasTaskNews());
  // The client starts from nothing here, so news would return if the server had not kept the
  // claims.
  Login();
  EXPECT_FALSE(HasTaskNews());
}

TEST_F(DaysWork, FiveTasksOfTheFirstWeekBringItsFirstGift) {
  using standin::Goal;
  // Created 86400 seconds ago, he is in his second day, so two days of the week are open.
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->CreateTime = std::uint32_t(room.time() - 86400);
  Login();
  OnSendToServerGuideTaskInfo();
  const auto& week = Datas<NewcomerWeek>();
  EXPECT_EQ(week.OpenDays(), 2);
  const auto gift = GetMetaData<StdNew7DayStage>(1);
  // The gift is checked before each deed, so it must still be closed after four of them and wait
  // after the fifth.
  for (const auto& [goal, count] :
       {std::pair(Goal::BATTLES, 2), {Goal::WINS, 1}, {Goal::SINK, 3}, {Goal::HITS, 80}, {Goal::SHIPS, 3}}) {
    EXPECT_EQ(week.StateOf(*gift), Prize::NotYet);
    standin::Did(room, goal, std::uint32_t(count));
  }
  EXPECT_EQ(week.StateOf(*gift), Prize::Waits);
}

TEST_F(DaysWork, HintsAreForARankAndPaidAtOnce) {
  // Writes each hint as its number and its state, so that one comparison covers both which hints
  // are listed and how far they are.
  const auto hints = [] {
    std::string list;
    for (const auto& task : Datas<Tasks>().GetMTaskInfos(ETaskType_Guide))
      list += Format("{0}:{1} ", task->taskid, int(task->status));
    return list;
  };
  EXPECT_EQ(hints(), "5001:1 ");
  standin::Did(room, standin::Goal::WINS);
  EXPECT_EQ(hints(), "5001:3 ") << "finished: no page hands out its prize";
  // The rank is changed in the record first, and then reported as a deed, which brings the client
  // the hints of that rank.
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 2;
  standin::Did(room, standin::Goal::RANK, 2);
  EXPECT_EQ(hints(), "5001:3 5002:1 ");
  // The stage is reached at rank 2, before its hint is listed. At rank 5 the hint must appear as
  // finished at once, since the deed won't be reported again.
  standin::Did(room, standin::Goal::CAREER_STAGE, 1102);
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 5;
  standin::Did(room, standin::Goal::RANK, 5);
  EXPECT_NE(hints().find("5012:3 "), std::string::npos) << "what he has done before is paid, too: " << hints();
}
