// The root and what it drives: events, timers, stages, tasks.
#include <thread>

#include <gtest/gtest.h>

#include "core/background.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/main_thread.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/stage_manager.h"
#include "core/timers.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

namespace {
// Drives the game's root frame by frame and checks what its subsystems call, in which order and
// after which fault. Handlers, stages, timers and tasks append words to the shared gCalls, faults
// come in through gOnFault between angle brackets, and Calls hands the text over and empties it
// for the next comparison. RootTest resets the scene before and after a test, so a test must make
// the root itself, by GameManager::Instance or by its first access to a subsystem.
std::string gCalls;

// The root alone, with the subsystems of this folder.
struct RootTest : testing::Test {
  // The makers are copied before three are erased, so that the destructor can give the full set
  // back to whatever test runs next.
  RootTest() : mMakers(SubsystemMakers()) {
    for (const auto slot : {SubSystemType::UIManager, SubSystemType::NetManager, SubSystemType::Log})
      SubsystemMakers().erase(slot);
    ResetScene();
    gCalls.clear();
    gOnFault = [](const std::string& fault) { gCalls += "<" + fault + "> "; };
  }
  ~RootTest() override {
    ResetScene();
    SubsystemMakers() = mMakers;
    gOnFault = nullptr;
  }
  // The clock moves before each frame runs, so Frames(3) passes 0.3 seconds and the third frame
  // already sees them.
  static void Frames(int count, float seconds = 0.1f) {
    while (count--) {
      gClock.Advance(seconds);
      Scene().Frame();
    }
  }
  static std::string Calls() { return std::exchange(gCalls, {}); }
  const std::map<SubSystemType, SubsystemMaker> mMakers;
};

struct Ear : Tracked {
  explicit Ear(std::string name) : mName(std::move(name)) {}
  void Hear(const Any& body) { gCalls += mName + body.Get<std::string>() + " "; }
  void Nod() { gCalls += mName + " "; }
  std::string mName;
};

struct Phase : IStage {
  explicit Phase(StageType type) : mType(type) {}
  StageType GetStageType() const override { return mType; }
  void OnEnterStage(StageType last) override { gCalls += Format("in{0}<{1} ", int(mType), int(last)); }
  void OnLeaveStage(StageType next) override { gCalls += Format("out{0}>{1} ", int(mType), int(next)); }
  void OnUpdate() override { throw GameError("a bad day"); }
  void OnLateUpdate() override { gCalls += "late "; }
  StageType mType;
};
void Enter(StageType type) { GameManager::StageManager().EnterStage(std::make_unique<Phase>(type)); }
}

TEST_F(RootTest, TheFirstAccessMakesTheRootAndItsSubsystems) {
  GameManager::TimeManager();
  const auto root = Scene().Find("_GameManager_");
  ASSERT_TRUE(root);
  std::string names;
  for (std::size_t i = 0; i < root->ChildCount(); ++i) names += root->Child(i)->name + " ";
  EXPECT_EQ(names,
            "_ConsoleSubSystem_ _TimerManagerSubsystem_ _EventDispatcherSubsystem_ _ResourceManagerSubsystem_ "
            "_SceneManagerSubsystem_ _ResourceUpdateManagerSubsystem_ _StageManagerSubsystem_ "
            "_ControllerManagerSubSystem_ _LiveVoiceSubSystem_ _MetaDataManagerSubsystem_ _SoundControlSubSystem_ "
            "_SocialChatManager_ ");
  Scene().Clear();
  EXPECT_TRUE(root) << "it outlives every scene";
  EXPECT_THROW(GameManager::UIManager(), NullError);
}

// Handlers run in the order of registering, and one registered twice runs twice. Unregistering
// takes back one of the two, hence a single a! in the second round; c drops out by itself when its
// Ear is destroyed.
TEST_F(RootTest, EventsReachTheirHandlersInOrder) {
  GameManager::Instance();
  Ear a("a"), b("b");
  auto c = std::make_unique<Ear>("c");
  GameManager::RegisteMsgFunc({&a, &Ear::Hear}, MsgType_Arena, MsgCmd_BattleChat);
  GameManager::RegisteMsgFunc({&a, &Ear::Hear}, MsgType_Arena, MsgCmd_BattleChat);
  GameManager::RegisteMsgFunc({c.get(), &Ear::Hear}, MsgType_Arena, MsgCmd_BattleChat);
  GameManager::RegisteMsgFunc({&b, &Ear::Nod}, MsgType_Arena, MsgCmd_BattleChat);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BattleChat, "!");
  EXPECT_EQ(Calls(), "a! a! c! b ");
  GameManager::UnRegisteMsgFunc({&a, &Ear::Hear}, MsgType_Arena, MsgCmd_BattleChat);
  c.reset();
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BattleChat, "!");
  EXPECT_EQ(Calls(), "a! b ");
  GameManager::HandleMessage(MsgType_Chat, MsgCmd_BattleChat, "!");
  // Hear throws on the 3, so b, which is next and takes no body, isn't called; the message of
  // MsgType_Chat before it reached nobody.
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BattleChat, 3);
  EXPECT_EQ(Calls(), "<an event: a value of another type> ") << "one that fails ends the chain";
}

// The second registration adds nothing: the callback has run once, with an empty command, before a
// command is given, which is how Dive gets its first and lasting text. DIVE Deep arrives in small
// letters, and the last dive finds no callback.
TEST_F(RootTest, TheConsoleHandsEveryCommandToEachOfItsCallbacks) {
  struct Developer : Tracked {
    void Hear(const std::string& command, ConsoleSubSystem& console) {
      console.RegisterCommandInfo("Dive", "Goes down.");
      console.RegisterCommandInfo("Dive", "another text");
      gCalls += "<" + command + "> ";
    }
  } developer;
  GameManager::Instance();
  auto& console = *GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager);
  GameManager::RegisterConsoleCallback({&developer, &Developer::Hear});
  GameManager::RegisterConsoleCallback({&developer, &Developer::Hear});
  EXPECT_EQ(console.CommandInfos()["Dive"], "Goes down.");
  console.ConsoleOKCallback("DIVE Deep");
  GameManager::UnRegisterConsoleCallback({&developer, &Developer::Hear});
  console.ConsoleOKCallback("dive");
  EXPECT_EQ(Calls(), "<> <dive deep> ");
}

TEST_F(RootTest, TimersFireOnceAndOnlyInTheirStage) {
  auto& timers = GameManager::TimeManager();
  Ear a("a");
  auto b = std::make_unique<Ear>("b");
  const int first = timers.RegisteTime(0.5f, {&a, &Ear::Nod});
  EXPECT_EQ(timers.RegisteTime(1, {b.get(), &Ear::Nod}), first + 1);
  // Timer 7 is due at 0.2 seconds. Its callback cancels b's timer and sets one without delay from
  // within a running update, and both entries are there within three frames.
  EXPECT_EQ(timers.RegisteTime(7, 0.2f,
                               [&] {
                                 gCalls += "7 ";
                                 timers.UnregisteTime(first + 1);
                                 timers.RegisteTime(0, [] { gCalls += "at once "; });
                               }),
            7);
  EXPECT_EQ(timers.RegisteTime(7, 1, {}), -1);
  EXPECT_NEAR(timers.GetRemainTime(first), 0.5, 1e-4);
  Frames(3);
  EXPECT_EQ(Calls(), "7 at once ");
  Frames(3);
  EXPECT_EQ(Calls(), "a ");
  EXPECT_EQ(timers.GetRemainTime(first), 0);
  timers.RegisteTime(0.1f, {b.get(), &Ear::Nod});
  b.reset();
  Frames(10);
  EXPECT_EQ(Calls(), "") << "its owner is gone";
  Ear last("last stage's");
  for (const StageType next : {StageType_Depot, StageType_Arena, StageType_Arena}) {   // a battle may follow a battle
    // Due after 0.1 seconds, but the stage changes first. The half second that follows must not
    // bring the name, also when Arena follows Arena.
    timers.RegisteTime(0.1f, {&last, &Ear::Nod});
    Enter(next);
    Calls();
    Frames(5);
    EXPECT_EQ(Calls().find(last.mName), std::string::npos) << next;
  }
  Enter(StageType_None);
  Calls();
}

// The numbers are the stages' own: in3<2 means that 3 is entered from 2. A stage is left with the
// type of its successor and entered with that of its predecessor, without a frame in between.
TEST_F(RootTest, AStageIsLeftBeforeTheNextIsEntered) {
  Enter(StageType_Login);
  Enter(StageType_Depot);
  Enter(StageType_Arena);
  EXPECT_EQ(Calls(), "in2<0 out2>3 in3<2 out3>4 in4<3 ");
  EXPECT_EQ(GameManager::StageManager().GetLastStageType(), StageType_Depot);
  Frames(1);
  EXPECT_EQ(Calls(), "<a stage's update: a bad day> late ");
}

// The thread is joined before the frame, so the order of adding is fixed and gCalls is touched by
// one thread. The task that throws doesn't stop the others, and 3, added while 1 runs, comes after
// 2 in the same frame.
TEST_F(RootTest, TasksOfOtherThreadsRunInTheNextFrame) {
  GameManager::Instance();
  std::thread([] {
    UIRunTaskManager::AddTask([] { throw GameError("bad"); });
    UIRunTaskManager::AddTask([] {
      gCalls += "1 ";
      UIRunTaskManager::AddTask([] { gCalls += "3 "; });
    });
    UIRunTaskManager::AddTask([] { gCalls += "2 "; });
  }).join();
  Frames(1);
  EXPECT_EQ(Calls(), "<a task: bad> 1 2 3 ");
}

TEST_F(RootTest, AChangeOfSceneGoesThroughTheLoadingScene) {
  struct Watcher : Tracked {
    void Done(const Any& name) { gCalls += "finished " + name.Get<std::string>() + " "; }
    void Failed(const Any& name) { gCalls += "failed " + name.Get<std::string>() + " "; }
  } watcher;
  auto& scenes = GameManager::SceneManager();
  GameManager::RegisteMsgFunc({&watcher, &Watcher::Done}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::RegisteMsgFunc({&watcher, &Watcher::Failed}, MsgType_Scene, MsgCmd_Scene_Failded);
  Scene().NewObject("old");
  scenes.AsyncSwitchScene("LoginScene", [] { gCalls += Scene().Find("old") ? "too early " : "loading "; });
  EXPECT_TRUE(scenes.IsSwitching());
  Frames(2);
  EXPECT_EQ(Calls(), "loading finished LoginScene ");
  EXPECT_TRUE(Scene().FindTagged("MainCamera"));
  scenes.AsyncSwitchScene("Atlantis", {});
  Frames(2);
  EXPECT_EQ(Calls(), "failed Atlantis ");
}

TEST_F(RootTest, WorkInTheBackgroundReportsToTheMainThread) {
  GameManager::Instance();
  const auto main = std::this_thread::get_id();
  // Both lambdas copy what they capture, so the worker's id is shared through a pointer for the
  // second to read what the first wrote.
  const auto worker = std::make_shared<std::thread::id>();
  RunInBackground([=] { *worker = std::this_thread::get_id(); },
                  [=] { gCalls += *worker != main ? "elsewhere " : "here "; });
  while (gCalls.empty()) {
    Frames(1);
    std::this_thread::yield();
  }
  // Work that fails is reported and its completion still runs. The first word stays in gCalls, so
  // the loop looks at the end of the text.
  RunInBackground([] { throw GameError("bad"); }, [] { gCalls += "done "; });
  while (!gCalls.ends_with("done ")) {
    Frames(1);
    std::this_thread::yield();
  }
  EXPECT_EQ(Calls(), "elsewhere <work in the background: bad> done ");
}
