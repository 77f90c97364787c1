// The first week on the stand-in's lobby: days that open at midnight, prizes for tasks, for a day, and for the week.
#include "data/global/activities/newcomer_week.h"

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "handlers/activities/newcomer_week.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdNew7DayStage.h"
#include "tables/StdTaskManage.h"
#include "tasks/week/NewerTaskUILogic.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"
#include "ui/framework/lookup.h"

namespace {
// Tests find the week's tasks by this value, so the fixture writes it on its four tasks and takes
// it off the others.
constexpr int kGuide = 18;   // src of the week's tasks
// Gives each test a small week of its own, a role made yesterday, and the screen already open. The
// tests act through TouchTask and TouchDay and read the result back from the labels with Names, or
// from the storage with Held.
struct FirstWeek : Lobby, testing::Test {
  FirstWeek() {
    OpenMetaData();
    // Rows that already carry this src are written back with src 0. Otherwise they would stand
    // among the four tasks below, and the exact lists that the tests expect would fail.
    for (const auto& row : RowsWhere<StdTaskManage>(&StdTaskManage::src, kGuide)) {
      StdTaskManage other = *row;
      other.src = 0;
      SetMetaData(other);
    }
    // The first digit of an id is its day, and each reward is 700 + id, two pieces: task 11 gives
    // two of 711. Only task 21 has a guideButton, which the first test follows.
    for (const auto& [id, day, goal, count] : {std::tuple(11, 1, standin::Goal::SINK, 3),
                                               {12, 1, standin::Goal::WINS, 1},
                                               {21, 2, standin::Goal::SINK, 9},
                                               {31, 3, standin::Goal::SINK, 1}})
      SetMetaData(StdTaskManage{.protoID = id,
                                .src = kGuide,
                                .daytime = day,
                                .taskName = ToText(id),
                                .guideButton = id == 21 ? 42 : 0,
                                .completeCondition = int(goal),
                                .ConditionP1 = count,
                                .unLvReward1 = 700 + id,
                                .unLvRewardNum1 = 2});
    // The last test ends with two tasks done: enough for this stage, one too few for the next.
    SetMetaData(StdNew7DayStage{.ID = 1, .NeedValue = 2, .Reward1 = 801, .RewardValue1 = 5});
    SetMetaData(StdNew7DayStage{.ID = 2, .NeedValue = 3, .Reward1 = 802, .RewardValue1 = 1});
    // Value 900 is the item that the day's prize brings in the last test. 7 * 86400 is seven days
    // in seconds.
    for (const auto& [id, value] : {std::pair(2, 900), {5, 7 * 86400}, {6, 3}})
      SetMetaData(StdNew7DayInstall{.ID = id, .Value = value});
    // Made yesterday, a minute before midnight
    const auto today = LocalTime(room.time());
    // One minute of the first day has to count as a whole day. However early the test runs, the
    // role is then on its second day, though it may be less than an hour old.
    const auto made =
        UnixSecondsOf({.year = today.year, .month = today.month, .day = today.day - 1, .hour = 23, .minute = 59});
    // The role is first put into what the room keeps and then told, so the client learns the new
    // CreateTime from the message.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .CreateTime = std::uint32_t(made)};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    // The client's clock is set to the room's before the screen opens, since the open days are
    // counted from it.
    SetServerTime(room.time());
    Open<NewerTaskUILogic>();
    Frame();
    Frame();
  }
  ~FirstWeek() override { ForgetPlayer(); }
  std::string Names() const { return TextsOf(GetUI<NewerTaskUILogic>(), "lblTaskDesc"); }
  // The row counts from 0 in the order shown at that moment, so the same row can be another task
  // after the list is sorted again.
  void TouchTask(int row) {
    Touch(GetUIGameObject(CellOf(GetUI<NewerTaskUILogic>(), "listGrdTask", row), "btnDayReward"));
  }
  // Days count from 1, cells from 0.
  void TouchDay(int day) { Touch(&CellOf(GetUI<NewerTaskUILogic>(), "listGrdDays", day - 1)); }
  static std::uint32_t Held(std::uint32_t kind) { return Datas<Storage>().GetStuffCountByStdID(kind); }

  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(FirstWeek, TheThirdDayOpensAtTheNextMidnight) {
  EXPECT_EQ(Datas<NewcomerWeek>().OpenDays(), 2);
  EXPECT_EQ(Names(), "21");   // the latest day
  // Task 21 isn't done, so its button leads to its place instead of giving a prize.
  TouchTask(0);
  Pass(1);
  EXPECT_TRUE(IsOpenByName("EmailUILogic")) << "it leads to where it is done";
  GameManager::UIManager().GetTopUI()->OnClose();
  Pass(1);
  // Day 3 is still closed: the touch changes nothing, and the list of day 2 stays.
  TouchDay(3);
  EXPECT_EQ(Names(), "21");
  TouchDay(1);
  EXPECT_EQ(Names(), "11, 12");
  OpenByName("EmailUILogic");
  Pass(1);
  CloseByName("EmailUILogic");
  Pass(1);
  EXPECT_EQ(Names(), "11, 12") << "he comes back to the day that he looked at";
  // The screen isn't opened again here; the touch alone has to notice that a midnight has passed.
  SetServerTime(room.time() + 86400);
  TouchDay(3);
  EXPECT_EQ(Names(), "31");
}

TEST_F(FirstWeek, BeginsWithADayWhosePrizeWaits) {
  // Three sinkings finish task 11, but they are only three of the nine that task 21 wants. So day
  // 1 has a prize waiting and day 2 has none.
  standin::Did(room, standin::Goal::SINK, 3);
  // The day is chosen when the screen opens, so it has to be closed and opened to see the choice.
  GetUI<NewerTaskUILogic>().Close();
  Pass(1);
  Open<NewerTaskUILogic>();
  Frame();
  Frame();
  EXPECT_EQ(Names(), "11, 12") << "today has none";
}

TEST_F(FirstWeek, PrizesComeOnceForTasksTheDayAndTheWeek) {
  TouchDay(1);
  // Both tasks of day 1 are finished before any prize is taken, so the count on the day's button
  // below can only come from prizes taken.
  standin::Did(room, standin::Goal::SINK, 3);
  standin::Did(room, standin::Goal::WINS);
  EXPECT_TRUE(Datas<NewcomerWeek>().HasNews(1));
  TouchTask(0);
  EXPECT_EQ(Held(711), 2u);
  EXPECT_EQ(Names(), "11, 12") << "no other button comes under the finger";
  const auto take = GetUIGameObject(*GetUI<NewerTaskUILogic>().GetGameObject(), "btnGetReward");
  // Both tasks are done, but only one prize is taken: the day's prize stays shut at 1 of 2.
  EXPECT_FALSE(take->Get<Button>()->isEnabled);
  EXPECT_EQ(GetUIComponet<Label>(*take, "Label")->text, Localise("ID_New7Day_Desc_5", 1, 2));
  GetUI<NewerTaskUILogic>().Close();
  Pass(1);
  Open<NewerTaskUILogic>();
  Frame();
  Frame();
  EXPECT_EQ(Names(), "12, 11") << "it is sorted when it opens";
  // Row 0 is task 12 now, so this takes the second prize, and the day's prize opens.
  TouchTask(0);
  // The second touch must bring nothing more: one piece of 900 is expected, not two.
  for (int i = 0; i < 2; ++i) Touch(GetUIGameObject(*GetUI<NewerTaskUILogic>().GetGameObject(), "btnGetReward"));
  EXPECT_EQ(Held(712), 2u);
  EXPECT_EQ(Held(900), 1u);
  EXPECT_FALSE(Datas<NewcomerWeek>().HasNews(1));
  // Asked for directly and twice, the stage pays its 5 pieces of 801 once, not 10.
  for (int i = 0; i < 2; ++i) OnSendToServerGuideTaskReward(*GetMetaData<StdNew7DayStage>(1));
  EXPECT_EQ(Held(801), 5u);
  OnSendToServerGuideTaskReward(*GetMetaData<StdNew7DayStage>(2));   // two tasks are done, not three
  EXPECT_EQ(Held(802), 0u);
}
