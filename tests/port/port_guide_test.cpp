// The harbour master explains what the port's main tasks come to, once.
#include "core/device/game_prefs.h"
#include "core/doors/guide.h"
#include "data/global/player/lobby_state.h"
#include "data/global/social/friends.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "port/guide/GuideManager.h"
#include "port/guide/NPGuideUILogic.h"
#include "port/people/NavalPortBuildingFriendsUILogic.h"
#include "tables/StdProcess.h"
#include "tables/StdSteps.h"
#include "tests/fixtures/home_port.h"
using namespace PROTO_NAVALPORT_TASK;
using namespace PROTO_TASKMANAGE;

namespace {
// Plays the harbour master's tour of the port and checks which of its stages are written down as
// ended. A test first sets the progress kept under PrefsType_NPGuide, then tells the client one
// task with Tell, and then calls Enter, because the guide picks its stage from both. Read turns a
// page of his speech; GetGuideEndAboatByIndex and the hand in the scene show how far he has got.
// The progress outlives a single run, so the fixture clears it before and after each test.
struct PortGuide : HomePort {
  PortGuide() { GamePrefs::ClearKey(PrefsType_NPGuide); }
  ~PortGuide() override { GamePrefs::ClearKey(PrefsType_NPGuide); }
  void Tell(std::uint32_t status, std::uint32_t task = 100101) {
    auto& list = room.Kept(SM_NP_TASK_LIST);
    // The whole list is replaced, so the client knows just this one task and an earlier Tell
    // leaves nothing behind.
    list.tasklist = {TTask{.taskid = "first", .taskstdid = task, .status = status, .progress1 = 1}};
    room.Send(SM_NP_TASK_LIST, list);
    Pass(0.5f);
  }
  // The wait comes before the touch: a page that has only just appeared doesn't turn yet, so a
  // shorter pause would lose the touch and leave the speech where it was.
  void Read() {
    Pass(1.2f);
    Touch(GetUI<NPGuideUILogic>(), "NextButton");
    Pass(0.3f);
  }
  // Leaves the shipyard as the next thing to explain. The ended stages are stored as their names
  // joined by "|", and must be there before Enter. The hand is checked here so that a caller who
  // later expects no hand knows that there was one to lose.
  void PointAtShipyard() {
    GamePrefs::SetStringValue(PrefsType_NPGuide, "NpGuide_NavalPortInto|NpGuide_NavalPortFirstTask");
    Tell(ETaskStatus_complete, 100102);
    Enter();
    Read();
    Pass(0.6f);
    EXPECT_TRUE(HasHand());
  }
  static bool HasHand() { return bool(Scene().Find("GuideHand/Hand")); }
};
}

TEST_F(PortGuide, TheFirstRewardIsShownAndClaimed) {
  Tell(ETaskStatus_complete);
  Enter();
  const auto& master = GetUI<NPGuideUILogic>();
  ASSERT_TRUE(master.ISVisible());
  Read();
  Pass(0.5f);
  const auto bounds = [](const UIBase& screen, const char* node) {
    return BoundsOnScreen(*GetUIGameObject(*screen.GetGameObject(), node));
  };
  // Heights grow upwards on the screen: if the bottom of the speech is greater than the top of the
  // task list, the speech stands wholly above it.
  EXPECT_GT(bounds(master, "Speech").bottom, bounds(Bay(), "TaskScrollView").top) << "what he speaks of stays in view";
  // Asks what a finger would meet in the middle of the first task. It has to be something outside
  // the bay's own screen, or a touch there would reach the task while he is still speaking.
  EXPECT_FALSE(ObjectAt(PlaceOnScreen(CellOf(Bay(), "TaskGrid", 0)))->IsBelow(*Bay().GetGameObject()))
      << "and takes no touch that was meant for his words";
  // The first stage has two pages; only after this second one is it written down as ended.
  Read();
  Pass(0.5f);
  EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(NpGuide_NavalPortInto));
  ASSERT_TRUE(master.ISVisible()) << "the second thing follows at once";
  Read();
  EXPECT_TRUE(IsShown(master, "Tips"));
  // The last stage ends by touching the task itself, not by NextButton.
  Touch(Weak<SceneObject>(&CellOf(Bay(), "TaskGrid", 0)));
  Pass(1);
  EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(NpGuide_NavalPortFirstTask));
  EXPECT_FALSE(master.IsVisible());
}

TEST_F(PortGuide, WhoTouchesWhatIsLitReadsOnAndHasDoneWhatHeIsAskedFor) {
  Tell(ETaskStatus_complete);
  Enter();
  Read();
  // The place is measured once and then touched by position, so whatever lies on top there takes
  // the touch, as with a real finger.
  const glm::vec2 task = PlaceOnScreen(CellOf(Bay(), "TaskGrid", 0));
  for (const NpGuide stage : {NpGuide_NavalPortInto, NpGuide_NavalPortFirstTask}) {
    for (const float pause : {0.6f, 0.9f}) {   // at first he can't have read
      Pass(pause);
      // Checked before both touches: if the early one had already closed the speech for good, the
      // second round would notice it.
      ASSERT_TRUE(GetUI<NPGuideUILogic>().ISVisible());
      PointerDown(0, task);
      PointerUp(0, task);
    }
    Pass(0.6f);
    EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(stage));
  }
  Pass(1);
  EXPECT_FALSE(GetUI<NPGuideUILogic>().IsVisible());
}

TEST_F(PortGuide, WhatTasksHaveLeftBehindNeedsNoWords) {
  // With the reward already fetched, entering alone ends the stage of the first task, without a
  // page being read. The shipyard's stage must stay open, since this task says nothing about it.
  Tell(ETaskStatus_getaward);
  Enter();
  EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(NpGuide_NavalPortFirstTask));
  EXPECT_FALSE(GuideManager::GetGuideEndAboatByIndex(NpGuide_ShipyardUnlock));
  EXPECT_FALSE(GetUI<NPGuideUILogic>().IsVisible());
}

TEST_F(PortGuide, WhateverCoversTheBayComesFirst) {
  Tell(ETaskStatus_complete);
  // Set before Enter, so that the speech is held back from the start. Once the flag falls he
  // begins by himself within half a second, without the port being entered again.
  Datas<LobbyState>().GiftShowUI = true;
  Enter();
  EXPECT_FALSE(GetUI<NPGuideUILogic>().ISVisible());
  Datas<LobbyState>().GiftShowUI = false;
  Pass(0.5f);
  EXPECT_TRUE(GetUI<NPGuideUILogic>().ISVisible());
}

TEST_F(PortGuide, ItsWordsStayInTheBay) {
  Tell(ETaskStatus_complete);
  Enter();
  Pass(1);
  ASSERT_TRUE(GetUI<NPGuideUILogic>().ISVisible());
  Eye().GoToBuilding(CHUAN_WU);
  Pass(2);
  EXPECT_FALSE(GetUI<NPGuideUILogic>().ISVisible());
}

TEST_F(PortGuide, ItsHandHidesNoOtherOnceHeHasLeft) {
  Open<DepotMainUILogic>();
  Pass(1);
  PointAtShipyard();
  Leave();
  EXPECT_FALSE(HasHand());
  SetMetaData(StdProcess{.StdProcessID = 7, .StepsType = 7});
  // The step belongs to the process through StepsType 7, and StartGuide(7) then finds this single
  // step.
  SetMetaData(StdSteps{.StepsID = 701, .StepsType = 7, .Type = 2, .Step_Order = 1, .Parameter1 = "PlayButton"});
  MainTaskGuideManager::StartGuide(7);
  Pass(0.5f);
  // Forty frames are watched, not one: a port guide that still tidied up its hand after Leave
  // would take away the other guide's hand in some later frame.
  for (int i = 0; i < 40; ++i) {
    Frame();
    EXPECT_TRUE(ForcedGuideStep() && HasHand());
  }
  MainTaskGuideManager::CancelGuide();
  EXPECT_EQ(ForcedGuideStep(), 0);
  // Drops the two rows added above, so that no later test meets them.
  ForgetSetMetaData();
  ForgetFaults();   // the lobby's main screen asks for more than a stand-in without a scenario knows
}

TEST_F(PortGuide, ItsHandRestsOnceHeHasBeenInsideByWhicheverWay) {
  PointAtShipyard();
  // The camera is sent there directly, without touching what the hand points at; the stage has to
  // end all the same.
  Eye().GoToBuilding(CHUAN_WU);
  Pass(2);
  EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(NpGuide_ShipyardUnlock));
  EXPECT_FALSE(HasHand());
}

// Writes six stages as ended, which leaves the visit as the next one. It replaces the stored text,
// so it has to come before Enter.
static void FinishAllBeforeVisits() {
  GamePrefs::SetStringValue(PrefsType_NPGuide,
                            "NpGuide_NavalPortInto|NpGuide_NavalPortFirstTask|NpGuide_ShipyardUnlock|"
                            "NpGuide_MessageEnter|NpGuide_MaterialBuildingUnlock|NpGuide_AssemblyBuilding");
}
TEST_F(PortGuide, WithoutAFriendThereIsNobodyToVisit) {
  FinishAllBeforeVisits();
  Tell(ETaskStatus_getaward);
  Enter();
  Read();
  Touch(Bay(), "FriendButton");
  Pass(1);
  EXPECT_TRUE(IsShown(GetUI<NavalPortBuildingFriendsUILogic>(), "NoFriend"));
  // With an empty list there is no port to go to, so opening the list is enough to end the stage;
  // otherwise the guide would wait for a visit that can't happen.
  EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(NpGuide_VisitGuide));
}

TEST_F(PortGuide, AFriendsPortIsVisitedAndLiked) {
  FinishAllBeforeVisits();
  // The friend and his flag are two records that belong together through relation_id 1.
  room.Send(
      PROTO_FRIEND::SM_FRIEND_LIST,
      {.friends = {PROTO_FRIEND::TFriendData{
           .relation_id = 1, .role_id = "ada", .relation_type = PROTO_FRIEND::E_RELATION_TYPE_FRIEND, .name = "Ada"}},
       .flags = {PROTO_FRIEND::TFriendFlag{.relation_id = 1}}});
  Tell(ETaskStatus_getaward);
  Enter();
  Read();
  Touch(Bay(), "FriendButton");
  Pass(1);
  const auto& others = GetUI<NavalPortBuildingFriendsUILogic>();
  ASSERT_TRUE(others.IsVisible());
  Touch(GetUIGameObject(CellOf(others, "FriendsGrid", 0), "VisitButton"));
  Pass(5);
  EXPECT_FALSE(Bay().GetIsPlayerNavalPort());
  // The bay's screen now shows Ada's port, so the button is looked for in the same grid that held
  // his own queue before. The stage is checked only after this touch.
  Touch(GetUIGameObject(CellOf(Bay(), "BuildQueueGrid", 0), "DianZanButton"));
  Pass(1);
  EXPECT_TRUE(GuideManager::GetGuideEndAboatByIndex(NpGuide_VisitGuide));
}
