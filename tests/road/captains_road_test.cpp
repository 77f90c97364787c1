// Two players with data folders of their own are two captains, today and tomorrow: each with the program itself.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>
#include <thread>

#include "engine/lang/parse.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TASK.h"
#include "messages/WARSHIP.h"
#include "net/session/net_session.h"
#include "tests/road/player.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using standin::Standin;

namespace {
// Checks with running clients that a captain belongs to his data folder, that what he owns
// outlasts the servers, that a second login displaces the first, and that a new day renews the
// tasks. Play() starts a program in a folder named after its player, below a temporary one that
// the fixture makes and removes. Scripts wait for texts on the screen, while the tests reach into
// a captain's room on the servers through Act(). Roles follow the order of first logins, so Ann
// has to be in before Ben starts wherever a test tells them apart.
constexpr const char *kAnn = "1000042", *kBen = "1001042";   // their roles, in the order of their first logins

struct CaptainsRoad : testing::Test {
  CaptainsRoad() {
    gOnLog = [](const LogLine&) {};
  }
  ~CaptainsRoad() override {
    gOnLog = nullptr;
    std::filesystem::remove_all(folder);
  }

  // Sees("3680") becomes the script line wait-for "=3680" 100, so a program whose screen does not
  // show the text in time cannot go on as planned.
  static std::string Sees(const std::string& text) { return "wait-for \"=" + text + "\" 100\n"; }
  // Waits in the lobby until these texts are shown, one after the other.
  PlayerProgram Play(const Standin& servers, const std::string& name, const std::string& texts) const {
    return Play(servers.LauncherUrl(), name, texts);
  }
  // Needs only the address of the launcher, so it also serves for servers in another process.
  PlayerProgram Play(const std::string& launcher, const std::string& name, const std::string& texts) const {
    return PlayerProgram(launcher, "click QuickLoginButton\nwait-for MainFrame 100\n" + texts, folder / name);
  }
  // The answer is read as soon as Act() returns, so this counts on the function having run by
  // then.
  static bool IsThere(Standin& servers, const std::string& role) {
    bool isThere = false;
    servers.Act(role, [&](standin::Room& room) { isThere = room.isThere(); });
    return isThere;
  }

  std::filesystem::path folder = MakeFolder();
  // Each look prints the button once, so the piece after the last mention may still be growing;
  // the one before it is read, cut off where the next "Button " begins. Two looks give three
  // pieces, and the middle one is used. With fewer than two looks the answer is true, which keeps
  // a caller waiting who wants the point gone.
  static bool HasPoint(const std::string& output) {   // the button of his tasks, when he last looked
    const auto looks = Split(output, "ShowTaskButton");
    return looks.size() < 3 || Split(looks[looks.size() - 2], "Button ")[0].find("RedPoint") != std::string::npos;
  }

 private:
  static std::filesystem::path MakeFolder() {
    // mkdtemp writes the unique name over the six X in this string's own buffer.
    std::string name = std::filesystem::temp_directory_path() / "captains.XXXXXX";
    if (!mkdtemp(name.data())) throw GameError("no temporary folder");
    return name;
  }
};
}

TEST_F(CaptainsRoad, WhatOneHasIsHisOwnAndLasts) {
  const standin::Scenario scenario = Changed("");
  const std::string kept = folder / "captains.txt";
  {
    Standin servers(scenario, kept);
    PlayerProgram ann = Play(servers, "ann", Sees("晨曦舰长") + Sees("3680") + Sees("3580"));
    // Ann must have her role before Ben's program starts, or the two roles could be swapped. Her
    // payment also has to come after this, as her script first wants to see 3680 and then 3680 -
    // 100 = 3580.
    ASSERT_TRUE(Until([&] { return IsThere(servers, kAnn); })) << ann.Log();
    PlayerProgram ben = Play(servers, "ben", Sees("远帆舰长") + Sees("3680"));
    EXPECT_EQ(ben.Wait(), 0) << ben.Output();
    servers.Act(kAnn, [](standin::Room& room) { Pay(room, WARSHIP::ECurrencyType_Diamond, 100); });
    // His program has ended, so the 3680 + 20 = 3700 can show only at his next login.
    servers.Act(kBen,
                [](standin::Room& room) { Earn(room, WARSHIP::ECurrencyType_Diamond, 20); });   // while he is away
    EXPECT_EQ(ann.Wait(), 0) << ann.Output();
    EXPECT_EQ(Play(servers, "ben", Sees("远帆舰长") + Sees("3700")).Wait(), 0);
  }
  // The first servers are gone with their block, so both amounts must come from the kept file. Ben
  // logs in first this time and must still be Ben.
  const Standin servers(scenario, kept);   // the next day
  EXPECT_EQ(Play(servers, "ben", Sees("远帆舰长") + Sees("3700")).Wait(), 0);
  EXPECT_EQ(Play(servers, "ann", Sees("晨曦舰长") + Sees("3580")).Wait(), 0);
}

TEST_F(CaptainsRoad, ASecondWindowTakesOver) {
  Standin servers(Changed(""));
  const std::string lobby = Sees("晨曦舰长") + "tree\n";
  // Both programs use the folder "ann" and so are the same captain. The first one has to see the
  // notice that its account has logged in on another device.
  PlayerProgram first = Play(servers, "ann", lobby + Sees("你的账号已在其他设备登录。"));
  // The command tree makes the first output, so any output means that the lobby has been reached.
  ASSERT_TRUE(Until([&] { return !first.Output().empty(); })) << first.Log();
  PlayerProgram second = Play(servers, "ann", lobby + Sees("3580"));
  EXPECT_EQ(first.Wait(), 0) << first.Output();
  ASSERT_TRUE(Until([&] { return !second.Output().empty(); })) << second.Log();
  servers.Act(kAnn, [](standin::Room& room) { Pay(room, WARSHIP::ECurrencyType_Diamond, 100); });
  EXPECT_EQ(second.Wait(), 0) << second.Output();
}

// He touches "buy" on a slow line, loses patience and goes on in another window, which shows the old money.
TEST_F(CaptainsRoad, WhatComesFromAWindowAfterItWasSentAwayCostsNothing) {
  standin::Scenario scenario = Changed("");
  scenario.servers.at("login").answers.clear();   // it gives no tokens
  Standin servers(scenario);
  int port = 0;
  servers.Act(kAnn, [&](standin::Room& room) { port = room.port("lobby"); });
  // Speaks to the lobby server without a client program: it waits for the server's first message,
  // then sends the login and the ready message. Both windows give the same UserID, which makes
  // them rivals for one captain.
  const auto open = [&] {
    auto window =
        std::make_unique<NetSession>(CON_Depot, Address{"127.0.0.1", port}, NetSessionProtocol::TCP, [] {}, [] {});
    EXPECT_TRUE(Until([&] { return window->Update() && window->MessagesHeard() > 0; }));
    window->SendMessage(PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2,
                        Encode(PROTO_ROOM_MAIN::TCM_LOGIN_INSIDE2{
                            .UserID = "70001", .inside_token = "-", .UserInfo = "-", .sign = "-"}));
    window->SendMessage(PROTO_ROOM_MAIN::CM_READY, "");
    return window;
  };
  const auto diamonds = [&] {
    std::uint32_t diamonds = 0;
    servers.Act(kAnn, [&](standin::Room& room) { diamonds = room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond; });
    return diamonds;
  };
  const auto heard = [&] { return servers.Received("lobby").size(); };
  // Waits until the servers have received one more message; otherwise the diamonds might be read
  // before the purchase had arrived.
  const auto buy = [&](NetSession& window) {
    const std::size_t before = heard();
    window.SendMessage(PROTO_STAMINA::CM_STAMINA_BUY, "");
    EXPECT_TRUE(Until([&] { return heard() > before; }));
  };
  const auto first = open();
  EXPECT_TRUE(Until([&] { return IsThere(servers, kAnn); }));
  const std::uint32_t before = diamonds();
  buy(*first);
  const std::uint32_t left = diamonds();
  EXPECT_LT(left, before);
  const std::size_t asked = heard();
  const auto second = open();
  // open() sends two messages, so the second window's login and ready must both have arrived
  // before the first one tries to buy again.
  EXPECT_TRUE(Until([&] { return heard() >= asked + 2; }));
  buy(*first);
  EXPECT_EQ(diamonds(), left);
  // The new window can still buy, so the unchanged amount before it was not due to purchases
  // failing altogether.
  buy(*second);
  EXPECT_LT(diamonds(), left);
}

// His record has earned him some; each leads to the next.
static void TakeAchievements(standin::Room& room) {
  using namespace PROTO_TASK;
  constexpr std::uint32_t kFirst = 2001;
  // Tasks with smaller numbers are left alone, so a daily reward that is due stays due.
  const auto isDue = [](auto& task) { return task->taskid >= kFirst && task->status == ETaskStatus_waitReward; };
  const auto& tasks = room.Kept(SM_LIST).tasks;
  // Searches from the beginning after each reward, because taking one changes the list and an old
  // iterator might no longer hold.
  for (auto due = std::ranges::find_if(tasks, isDue); due != tasks.end(); due = std::ranges::find_if(tasks, isDue))
    (*standin::FindAnswer(CM_REWARDS))(room, Encode(TCM_REWARDS{.taskid = (*due)->taskid}));
}

TEST_F(CaptainsRoad, InTheMorningNobodysDailyTaskIsDone) {
  Standin servers(Changed(""));
  std::string script = "wait-for ShowTaskButton/RedPoint 100\n";   // as long as a reward waits
  for (int i = 0; i < 100; ++i) script += "tree\nwait 1\n";
  PlayerProgram ann = Play(servers, "ann", script), ben = Play(servers, "ben", script);
  for (const char* role : {kAnn, kBen}) {
    // The two programs start together, so either may get either role; both roles are treated
    // alike.
    ASSERT_TRUE(Until([&] { return IsThere(servers, role); }));
    servers.Act(role, [](standin::Room& room) {
      Did(room, standin::Goal::BATTLES);
      // Rewards left here would keep the red point lit after the day has changed.
      TakeAchievements(room);
    });
  }
  // Their scripts print nothing until the red point has been seen, so its absence after the clock
  // has moved means that it went out.
  for (PlayerProgram* player : {&ann, &ben})
    ASSERT_TRUE(Until([&] { return !player->Output().empty(); })) << player->Log();
  servers.Do("clock tomorrow");
  for (PlayerProgram* player : {&ann, &ben})
    EXPECT_TRUE(Until([&] { return !HasPoint(player->Output()); })) << player->Output();
}

namespace {
// In a process of their own, whose end nobody announces.
struct ServersApart {
  // The child process holds the servers and sends the launcher's address through the pipe; the
  // parent's read waits for it, so the servers are up when the constructor is done. The child
  // never returns from here: it pauses until it is killed, or leaves by _exit without running the
  // test's destructors.
  explicit ServersApart(const std::string& file) {
    int ends[2];
    if (pipe(ends) != 0) throw GameError("no pipe");
    process = fork();
    if (process == 0) {
      const Standin servers(Changed(""), file);
      const std::string url = servers.LauncherUrl();
      if (write(ends[1], url.data(), url.size()) > 0) pause();
      _exit(1);
    }
    // With the parent's own writing end closed, the read below ends even if the child dies without
    // writing.
    close(ends[1]);
    char url[100];
    // A failed read gives -1, which is raised to 0 and leaves the address empty.
    launcher.assign(url, std::size_t(std::max<ssize_t>(read(ends[0], url, sizeof url), 0)));
    close(ends[0]);
  }
  ~ServersApart() {
    // SIGKILL cannot be caught, so the servers get no chance to save anything on the way out. The
    // wait after it makes sure that the process is gone before its file is read.
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
  }
  int process = -1;
  std::string launcher;
};
}

static std::string AsShown(std::uint32_t diamonds) {   // "1,1200"
  std::string digits = ToText(diamonds);
  // One comma before the last four digits: 11200 becomes "1,1200", while 3680 stays as it is.
  if (digits.size() > 4) digits.insert(digits.size() - 4, ",");
  return digits;
}

// Once in a while, for half an hour, as HundredCuts; STOPS=5 stops sooner.
TEST_F(CaptainsRoad, DISABLED_HundredPlugsPulled) {
  const standin::Scenario scenario = Changed("");
  const std::string kept = folder / "captains.txt";
  const char* wanted = std::getenv("STOPS");
  // After every stop these are replaced by what the kept file holds, so the next clients must show
  // exactly that.
  std::string seen[] = {Sees("3680"), Sees("3680")};   // his diamonds
  for (int stop = 0, stops = wanted ? ParseStrict<int>(wanted) : 100; stop < stops && !HasFailure(); ++stop) {
    const auto play = [&](const ServersApart& servers, int i) {
      // Every player in every round wanders by another seed: 6 and 7 at stop 3.
      return Play(servers.launcher, i ? "ben" : "ann", seen[i] + Format("wait 1\ntree\nwander 60 {0}\n", stop * 2 + i));
    };
    {
      const ServersApart servers(kept);
      PlayerProgram ann = play(servers, 0);
      ASSERT_TRUE(Until([&] { return !ann.Output().empty(); })) << ann.Log();
      PlayerProgram ben = play(servers, 1);
      ASSERT_TRUE(Until([&] { return !ben.Output().empty(); })) << ben.Log();
      // Between 6 and 14 seconds, so that each stop catches the servers at another moment.
      std::this_thread::sleep_for(std::chrono::milliseconds(6000 + std::random_device()() % 8000));
    }
    // Whatever the world reports while it loads the file counts as a failure.
    standin::gTellPlayer = [](const std::string& text) { ADD_FAILURE() << text; };
    standin::World world(scenario, kept);
    standin::gTellPlayer = nullptr;
    EXPECT_EQ(world.common.roles(), (List<std::string>{kAnn, kBen}));
    for (int i = 0; i < 2; ++i)
      seen[i] = Sees(AsShown(world.RoomOf(world.Of(i ? kBen : kAnn)).Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond));
  }
}
