// A long voyage: where the player is on it, what the server is asked, and how little of it is drawn.
#include "data/global/activities/beginners.h"
#include "data/global/activities/main_tasks.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tasks/voyage/SkippedTasksUILogic.h"
#include "tasks/voyage/TaskChainUILogic.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/framework/lookup.h"
using namespace PROTO_TASKMANAGE;

namespace {
// Stops have the ids 900001 to 900200, so the id of a stop minus kChapter is its place on the way.
constexpr int kChapter = 900000, kNextChapter = 910000, kStops = 200;
// Builds one chapter of 200 stops, with every prize in it taken, and the header of the next. Each
// test then takes progress away or changes it to put the player where it needs him.
struct LongVoyage : Lobby, testing::Test {
  LongVoyage() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    AddStop(kChapter, 0, MainTasks::Chapter, 0);
    for (int n = 1; n <= kStops; ++n) AddStop(kChapter + n, n, MainTasks::Item, 0);
    AddStop(kNextChapter, kStops + 1, MainTasks::Chapter, kChapter + kStops);
    // The loop takes in the first header and the last stop, but not the next chapter. That one has
    // no progress at all, which is what makes the screen ask for it.
    for (int id = kChapter; id <= kChapter + kStops; ++id) Tell(id, ETaskStatus_getaward);
  }
  ~LongVoyage() override { ForgetPlayer(); }
  static void AddStop(int id, int place, int kind, int after) {   // before those of the game, if it is open
    // The division is whole: 900001 / 910000 is 0 and gives group 90, while 910000 gives 91.
    // Places 50, 100, 150 and 200 are the stressed ones, and so is the header at place 0.
    SetMetaData(StdTaskMainLine{.taskId = id,
                                .order = place - 10000,
                                .TaskGroup = 90 + id / kNextChapter,
                                .missionsType = kind,
                                .stress = place % 50 == 0});
    SetMetaData(StdTaskManage{.protoID = id, .Taskgroup = after, .ConditionP1 = 5});
  }
  // Writes straight into the client's data, with no message, and replaces what was known of this
  // task.
  static void Tell(int id, std::uint32_t status, std::uint32_t progress = 0) {
    Datas<NoviceGuidance>().MainlineGuidance[std::uint32_t(id)] =
        TaskInfo{.taskstdid = std::uint32_t(id), .status = status, .progress = progress};
  }
  // Cells bear the id of their task as name. The result is empty when the stop isn't drawn, which
  // tells the tests what is in view.
  static Weak<SceneObject> Cell(int id) {
    return GetUIGameObject(*GetUI<TaskChainUILogic>().GetGameObject(), ToText(id));
  }
};
}

TEST_F(LongVoyage, OpensWhereThePlayerIsAndDrawsOnlyWhatIsSeen) {
  // Without progress from stop 121 on, the running 121 is where the player stands. The next
  // stressed place after it is 150.
  for (int n = 121; n <= kStops; ++n) Datas<NoviceGuidance>().MainlineGuidance.Remove(std::uint32_t(kChapter + n));
  Tell(kChapter + 121, PROTO_TASKMANAGE::ETaskStatus_runing, 2);
  const auto place = MainTasks::WhereIs(MainTasks::Chain());
  EXPECT_EQ(place.current->taskId, kChapter + 121);
  EXPECT_EQ(MainTasks::NextPrize(MainTasks::Chain(), place.current->order)->taskId, kChapter + 150);
  auto& screen = Open<TaskChainUILogic>();
  Pass(1);
  EXPECT_TRUE(Cell(kChapter + 121));
  EXPECT_FALSE(Cell(kChapter + 1));
  // The chain has 202 entries with both headers, yet fewer than 20 cells may exist.
  EXPECT_LT(GetUIGameObject(*screen.GetGameObject(), "grdMember")->ChildCount(), 20u);
  Touch(screen, "btnGrandPrize");
  Pass(2);
  EXPECT_TRUE(Cell(kChapter + 150));
  // The second touch counts from the place in view, 150, and not from the player's, which would
  // give 150 again.
  Touch(screen, "btnGrandPrize");
  Pass(2);
  EXPECT_TRUE(Cell(kChapter + 200)) << "it leads on from there";
}

TEST_F(LongVoyage, AMissingChapterIsAskedForOnce) {
  EXPECT_TRUE(IsTaskChainDue()) << "the lobby leads there";
  Open<TaskChainUILogic>();
  // No answer comes in these five seconds, and still the reloads must not send the request again.
  for (int i = 0; i < 5; ++i) {
    Pass(1);
    GetUI<TaskChainUILogic>().ReloadDatas();
  }
  EXPECT_EQ(CountSent(CM_TASK_LOAD), 1);
  EXPECT_EQ(Sent(CM_TASK_LOAD).taskstdid, List<std::uint32_t>{kNextChapter});
}

TEST_F(LongVoyage, ASkippedTaskWaitsInItsOwnList) {
  // The prize of stop 7 is not taken yet, and the mark below moves it to the list of skipped
  // tasks. It is the only such task.
  Tell(kChapter + 7, ETaskStatus_complete);
  Datas<NoviceGuidance>().MainlineGuidance[kChapter + 7]->isskip = true;
  auto& list = Open<SkippedTasksUILogic>();
  Frame();
  Frame();
  EXPECT_EQ(SkippedTasksUILogic::Tasks().size(), 1u);
  Touch(GetUIGameObject(CellOf(list, "listGrdTask", 0), "btnReceive"));
  EXPECT_EQ(Sent(CM_GET_TASK_AWARD).taskstdid, std::uint32_t(kChapter + 7));
}

TEST_F(LongVoyage, AllStopsInViewPromiseTheirPrizes) {
  constexpr int kOwn = 990001, kOther = 990002;
  // The header and the first stop promise the same item, 20 each, which the preview adds up to 40.
  // The next header's 20 of another item stand apart, so the numbers end with "40, 20".
  for (const auto& [id, prize] : {std::pair(kChapter, kOwn), {kChapter + 1, kOwn}, {kNextChapter, kOther}}) {
    SetMetaData(StdItem_Stuff{.id = prize});
    SetMetaData(StdTaskManage{.protoID = id, .unLvReward1 = prize, .unLvRewardNum1 = 20});
  }
  Tell(kChapter + 1, PROTO_TASKMANAGE::ETaskStatus_runing);
  Open<TaskChainUILogic>();
  Pass(1);
  Touch(GetUI<TaskChainUILogic>(), "btnShowReward");
  Frame();
  EXPECT_TRUE(TextsOf(GetUI<ItemPreviewUILogic>(), "lblNumber").ends_with("40, 20"))
      << "the next chapter's header, too";
}

TEST_F(LongVoyage, AShipOnTheWayIsCalledByHerName) {
  constexpr int kShip = 990001, kStop = kChapter + 1;
  SetLocalText("ID_Swift", "Swift");
  SetMetaData(StdItem_Stuff{.id = kShip, .item_name = {"ID_Swift"}});
  // Writes stop 1 anew as a ship, with the same order as before, 1 - 10000, so it keeps its place
  // behind the header.
  SetMetaData(StdTaskMainLine{.taskId = kStop, .order = 1 - 10000, .TaskGroup = 90, .missionsType = MainTasks::Ship});
  SetMetaData(StdTaskManage{.protoID = kStop, .unLvReward1 = kShip, .unLvRewardNum1 = 1});
  // The progress of the whole chapter but its header is removed, so the player stands at stop 1
  // and its cell is drawn.
  for (int n = 1; n <= kStops; ++n) Datas<NoviceGuidance>().MainlineGuidance.Remove(std::uint32_t(kChapter + n));
  Tell(kStop, PROTO_TASKMANAGE::ETaskStatus_runing);
  Open<TaskChainUILogic>();
  Pass(1);
  // The next line goes through this cell, so the test has to stop here if it isn't there.
  ASSERT_TRUE(Cell(kStop));
  EXPECT_EQ(GetUIGameObject(*Cell(kStop), "lblAlbumName")->Get<Label>()->text, "Swift");
}
