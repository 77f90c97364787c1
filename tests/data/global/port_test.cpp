// The home port: which tasks are open, what buildings do, and what happened there.
#include "core/text/server_time.h"
#include "data/global/crew/members.h"
#include "data/global/port/academy_places.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_tasks.h"
#include "data/global/port/port_works.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "tables/StdMemberProp.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"

using namespace PROTO_NAVALPORTBUILDING;

struct PortState : State {
  // A group of one task: its id is also its weight.
  static Ref<BuildingTaskDataJH> Group(int id, std::uint32_t status, int level, int needed = 0) {
    // The id also picks the button: odd ids get buildingguideButton 1 and even ones 0, which is
    // what tells the two button states apart further down.
    SetMetaData(StdTaskManage{.protoID = id,
                              .buildingtype = 7,
                              .buildingLv = level,
                              .Weight = id,
                              .needTesk = needed,
                              .buildingguideButton = id % 2,
                              .ConditionP1 = 5});
    BuildingTaskDataJH group;
    group.MianTasks->SetTTaskData(PROTO_NAVALPORT_TASK::TTask{.taskstdid = std::uint32_t(id), .status = status});
    return group;
  }
  // The ids come in the order of the groups, so comparing this text checks the sorting as well as
  // the content. Only the last two digits are kept, which leaves the small number added to kId.
  static std::string Ids(const BuildingTaskData::Groups& groups) {
    std::string ids;
    for (auto& [id, group] : groups) ids += ToText(id % 100) + " ";
    return ids;
  }
};

TEST_F(PortState, TasksOpenWhenTheirLevelAndTheTaskBeforeAreThere) {
  auto& tasks = Datas<BuildingTaskData>();
  // Task 3 asks for level 2 and stays closed. Task 1 needs task 2, which has status 2 and is over,
  // so it opens; task 5 needs task 4, which is still at 0, so it waits. The open ones are then
  // sorted by weight, 1 before 4.
  tasks.MeiRiTaskList = {{kId + 4, Group(kId + 4, 0, 1)},
                         {kId + 3, Group(kId + 3, 0, 2)},   // not today
                         {kId + 2, Group(kId + 2, 2, 1)},
                         {kId + 1, Group(kId + 1, 0, 1, kId + 2)},   // the task before is over
                         {kId + 5, Group(kId + 5, 0, 1, kId + 4)}};
  // What is over is treated differently here: task 7 leaves this list altogether, while the
  // finished task 2 stays at the end of the daily one.
  tasks.ZhiXianTaskList = {{kId + 6, Group(kId + 6, 0, 0)}, {kId + 7, Group(kId + 7, 2, 0)}};
  // Sorting also moves entries: closed tasks are taken out of MeiRiTaskList and put into
  // UnOpenMeiRiTaskList, and MainWinTaskList is filled from the open ones that aren't over, daily
  // tasks first.
  SortAndScreenAllTaskList(BuildingTaskData::e_AllTask);
  EXPECT_EQ(Ids(tasks.MeiRiTaskList), "1 4 2 ") << "what is over comes last";
  EXPECT_EQ(Ids(tasks.UnOpenMeiRiTaskList), "3 5 ");
  EXPECT_EQ(Ids(tasks.ZhiXianTaskList), "6 ");
  std::string shown;
  for (auto& task : tasks.MainWinTaskList) shown += ToText(task->TTaskData()->taskstdid % 100) + " ";
  EXPECT_EQ(shown, "1 4 6 ");
  EXPECT_EQ(GetTaskButtonState(*tasks.MainWinTaskList[0]), e_QW_Button);
  EXPECT_EQ(GetTaskButtonState(*tasks.MainWinTaskList[1]), e_WWC_Button);
}

TEST_F(PortState, ABuildingIsBusyOrReadyToHarvest) {
  using namespace NavalPortHelper;
  auto& works = Datas<PortWorks>();
  // The building has to be unlocked before its works count. CHUAN_WU gets no entry here, so it
  // answers false at the end.
  Datas<PortBuildings>().NavalBuildDataDic[BING_GONG_CHANG] = NPBuildingData{.unlockstatus = 1};
  // Works are kept by their id, so each call with a new id adds one beside those already there.
  const auto work = [&](const char* id, std::uint32_t type, std::uint32_t status) {
    works.NavalWrokDic[id] =
        NPWorkData{.workid = id, .buildingid = BING_GONG_CHANG, .worktype = type, .status = status};
  };
  EXPECT_FALSE(works.GetIsPlayerBuildHarvest(BING_GONG_CHANG));
  // A finished work of type 4 is something to harvest, and one of type 1 is a finished level. Both
  // can be true of one building at the same time.
  work("made", 4, WorkStatus_finish);
  work("level", 1, WorkStatus_finish);
  EXPECT_TRUE(works.GetIsPlayerBuildHarvest(BING_GONG_CHANG));
  EXPECT_TRUE(works.GetIsPlayerBuildLevelUp(BING_GONG_CHANG));
  EXPECT_TRUE(works.GetNavalPortBuildLevelAndScienceUpQueue().empty());
  // Two works are finished but the queue holds one entry, so its size isn't the number of finished
  // works.
  EXPECT_EQ(works.GetNavalPortBuildFinishQueue().size(), 1u);
  // One running work of type 4 is enough to stop the harvest, though "made" is still finished and
  // waiting.
  work("making", 4, WorkStatus_running);
  EXPECT_FALSE(works.GetIsPlayerBuildHarvest(BING_GONG_CHANG));
  EXPECT_FALSE(works.GetIsPlayerBuildHarvest(CHUAN_WU)) << "locked";
}

TEST_F(PortState, ATrainingThatNoRuleKnowsTakesNoPlace) {
  const auto member = std::uint32_t(QueueType::Member);
  // The work is running and of the right type, but no table row was set for what it produces. Both
  // counts must pass over it instead of failing on the missing row.
  Datas<PortWorks>().NavalWrokDic["?"] = NPWorkData{
      .workid = "?", .worktype = member, .workqueue = 1, .status = WorkStatus_running, .produceid = std::uint32_t(kId)};
  EXPECT_EQ(NavalPortMemberHelp::GetWorkingQueueCount(QueueType::Member), 0);
  EXPECT_EQ(NavalPortMemberHelp::GetWorkingMemberQueueEx(), 0);
}

TEST_F(PortState, TheAcademyListsTheBestOfACrewFirstWhateverTheirPosts) {
  // Stars and the highest level belong to the table row, not to the member, so three of the
  // members below share the five stars of row 2.
  const auto know = [](int row, int stars) {
    StdMemberProp member{.memberid = kId + row, .memberstar = stars, .max_level = 9};
    member.istrain = 1;
    SetMetaData(member);
  };
  know(1, 3);
  know(2, 5);
  const auto member = [](const char* id, int row, std::uint32_t post, std::uint32_t level) {
    return PROTO_MEMBER::TMemberProp{
        .std_id = std::uint32_t(kId + row), .obj_id = id, .member_type = post, .ship_type = 2, .level = level};
  };
  // "full" has reached level 9, the max_level of its row, and can't be trained further, so it is
  // left out. Stars decide first, then the level: "best" at 3 comes before "good" at 2, and "low"
  // has only three stars. Post 7 against post 1 changes nothing.
  Datas<Members>().ClearMemberData(
      {member("low", 1, 0, 1), member("full", 2, 1, 9), member("best", 2, 7, 3), member("good", 2, 1, 2)});
  std::string ids;
  for (const auto& one : CrewToTrain(2)) ids += ToText(one->obj_id) + " ";
  EXPECT_EQ(ids, "best good low ");
}

TEST_F(PortState, EffectsAndBuffsOfThePort) {
  auto& port = Datas<PortBuildings>();
  // An effect with range 0 counts for each range asked about. For type 101 and range 1002 that
  // makes 500 + 300 = 800; the 200 belongs to another range and the 100 to another type.
  for (auto [type, range, value] : {std::array{101u, 0u, 500u}, {101, 1002, 300}, {101, 1003, 200}, {102, 0, 100}})
    port.NavalPortEffectList.push_back(NPEffectData{.effecttype = type, .effectrange = range, .effectvalue = value});
  EXPECT_EQ(port.GetNavalPortEffectReduceTime(101, 1002), 800u);
  SetServerTime(1000);
  // A buff that ends at the present second is already over: with the server at 1000, only the one
  // due at 1001 is left.
  for (std::uint32_t end : {999, 1000, 1001}) port.AddNavalPortBuffer(NPRewardBuffData{.buffid = end, .duetime = end});
  ASSERT_EQ(port.GetInTimeNavalPortBufferList().size(), 1u);
  EXPECT_EQ(port.GetInTimeNavalPortBufferList()[0]->duetime, 1001u);
  // The skins are listed in order of id. In the order they were added, place 1 would hold 10 and
  // not 20.
  for (std::uint32_t id : {30, 10, 20}) port.AddNavalportSkin(PROTO_NAVALPORTSKIN::NPSkin{.skinid = id});
  EXPECT_EQ(port.GetNavalportSkinList()[1]->skinid, 20u);
}

TEST_F(PortState, MessagesComeNewestFirst) {
  using PROTO_NAVALPORTMESSAGE::NPMessageData;
  auto& messages = Datas<PortMessages>();
  messages.mNavalPortMessageList = {NPMessageData{.messagetime = 5}, NPMessageData{.messagetime = 9}};
  // Both lists are merged before sorting. At the same time 9 the message from the first list comes
  // before the one from this list, which the "v" marks by its messageid.
  messages.mNavalPortMessageLikeList = {NPMessageData{.messageid = 1008, .messagetime = 9},
                                        NPMessageData{.messagetime = 7}};
  const auto times = [&](bool isWithoutVisits, int most) {
    std::string text;
    for (auto& message : messages.GetSortedNavalPortMessageList(isWithoutVisits, most))
      text += ToText(message->messagetime) + (message->messageid ? "v " : " ");
    return text;
  };
  EXPECT_EQ(times(false, 10), "9 9v 7 5 ");
  // Leaving out visits drops the whole second list, also the message at 7 that has no messageid.
  EXPECT_EQ(times(true, 10), "9 5 ");
  // The limit is applied after merging and sorting, so it keeps the two newest of both lists
  // together. A limit of 0 gives nothing and doesn't mean unlimited.
  EXPECT_EQ(times(false, 2), "9 9v ");
  EXPECT_EQ(times(false, 0), "");
  // A space before the number is accepted, but "4x" isn't read as 4: it counts as 0, the same as
  // an index past the end. A negative index for a text gives an empty one.
  const Ref<NPMessageData> message = NPMessageData{.param = {" 42", "4x"}};
  EXPECT_EQ(GetIntNavalPortMessageParam(message, 0), 42);
  EXPECT_EQ(GetIntNavalPortMessageParam(message, 1) + GetIntNavalPortMessageParam(message, 2), 0);
  EXPECT_EQ(GetStringNavalPortMessageParam(message, -1), "");
}
