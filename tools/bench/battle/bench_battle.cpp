// What a battle of twelve ships that fire costs, the game's own work and the drawing, and whether battle after battle
// leaves memory level; then a royale of twenty ships: bench_battle [lowest|low|medium|high [large]]
#include <epoxy/gl.h>
#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <filesystem>

#include "app/robots/pilot.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/widgets/interface.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "stages/boot.h"
#include "tools/standin/servers/battle/ship_messages.h"
#include "tools/standin/servers/battle_here.h"
#include "tools/standin/servers/topics/matches/reports.h"

// Runs a local battle server, a pilot for the player's ship and the client in one thread of
// control, on a clock that moves by a thirtieth of a second a step, whatever the real time. Match
// joins the three and is kept through five battles and the royale, so that what one battle leaves
// behind shows in the next. MeasureFrames plays on in the battle that main has entered and times
// the scene's work apart from the drawing. Its figures come from the first battle, the second with
// added ships, and the royale.
constexpr float kFrame = 1 / 30.f;

static double Milliseconds(const std::function<void()>& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Takes the list by value because it sorts it. It must not be empty. With 360 times the median is
// entry 180 and the 95 % mark entry 342.
static void Print(const char* what, List<double> times) {
  double sum = 0;
  for (const double time : times) sum += time;
  std::sort(times.begin(), times.end());
  std::printf("%-26s mean %7.3f ms, median %7.3f, 95 %% %7.3f, worst %7.3f\n", what, sum / double(times.size()),
              times[times.size() / 2], times[times.size() * 95 / 100], times.back());
}

namespace {
struct Match {
  // The clock moves first, so server, pilot and scene work at the same time of the game. Only the
  // scene's frame is timed; the server and the pilot stay outside the figure.
  double Frame() {   // milliseconds of the game's own work
    gClock.Advance(kFrame);
    server.Step();
    if (Battle().IsGameStart()) pilot.Step();
    const double work = Milliseconds([] { Scene().Frame(); });
    gTaps.EndFrame();   // or the pilot's keys would stay down
    return work;
  }
  // The seconds are the game's, not real ones: a minute is about 1800 calls of Frame, as fast as
  // the machine manages.
  void Play(float seconds) {
    for (float run = 0; run < seconds; run += kFrame) Frame();
  }
  void Enter() {
    server.Enter(13013, "me");
    Begin();
  }
  void EnterRoyale() {
    constexpr int kOthers = 19;
    standin::Mission royale{.ship = 13013, .mode = WARSHIP::emBattleType_DiamondBattle, .kind = 18, .stage = 801};
    royale.fleets.areRivals = true;
    // The ships go round 11012, 12012 and 13012; nineteen of them and the player make twenty.
    for (int i = 0; i < kOthers; ++i) royale.fleets.enemies.push_back({Format("{0}", i), 11012 + 1000 * (i % 3), 20});
    standin::BeginMission(server.Lobby(), royale);
    server.Join("me");
    Begin();
  }
  // Waits in steps of one second and gives up after sixty, returning in either case. The pilot is
  // idle meanwhile, since Frame steps it only once the battle has started.
  void Begin() {
    for (int wait = 0; wait < 60 && !Battle().IsGameStart(); ++wait) Play(1);
  }
  void Leave() {
    pilot.Release();
    Send(PROTO_ARENA_LOGIC::CM_QUIT);
    // Server and client need further frames to work off the quit message before the next battle is
    // entered or memory is read.
    Play(8);
  }
  standin::BattleHere server;
  Pilot pilot;
};
}

// All the threads' work, so that a busy machine changes little.
static double ProcessorMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// A minute of the fight. Every second a few frames are drawn, and the later ones timed.
static void MeasureFrames(Match& match, view::Screen& screen) {
  // 1800 frames are 60 rounds of 30. In each round frames 0 to 7 are drawn and 2 to 7 timed, which
  // gives 360 pictures; the first two follow a stretch without drawing and would distort the
  // figures.
  constexpr int kFrames = 1800, kRound = 30, kDrawn = 8, kWarm = 2;
  view::World world;
  view::Canvas canvas = screen.MakeCanvas();
  const auto draw = [&] {
    canvas.Clear();
    DrawInterface(canvas);
    screen.Show({.world = CollectWorld(world) ? &world : nullptr, .canvas = &canvas});
    // OpenGL may return before the work is done; without this wait only the handing over of
    // commands would be timed.
    glFinish();
  };
  List<double> logic, pictures, processor;
  for (int i = 0; i < kFrames; ++i) {
    logic.push_back(match.Frame());
    if (!screen.CanDraw() || i % kRound >= kDrawn) continue;
    // The order matters: start is read before draw runs, so the processor time covers the drawing.
    // It can exceed the picture's time when several threads work at once.
    const double start = ProcessorMilliseconds(), picture = Milliseconds(draw);
    if (i % kRound >= kWarm) {
      pictures.push_back(picture);
      processor.push_back(ProcessorMilliseconds() - start);
    }
  }
  Print("the game's work", logic);
  if (pictures.empty()) return void(std::puts("no OpenGL here: nothing is drawn"));
  Print("drawing a frame", pictures);
  Print("its work in all threads", processor);
}

// Friends who are always in sight, from 150 units on.
static void PutFleetOnHorizon(glm::vec3 middle) {
  using namespace PROTO_ARENA_LOGIC;
  // The numbers are 200 to 239. A step of 0.157 radians takes forty ships once round the middle,
  // at distances of 160, 190, 220, 250 and 280 in turn: ship 207 stands at 1.099 radians and 220
  // units.
  constexpr std::uint32_t kFirst = 200, kShips = 40;
  const int camp = int(Datas<Arena>().GetMyLoadingCamp());
  for (std::uint32_t i = 0; i < kShips; ++i) {
    const float angle = float(i) * 0.157f, away = 160 + float(i % 5) * 30;
    const glm::vec3 place = middle + glm::vec3(std::sin(angle), 0, std::cos(angle)) * away;
    Battle().CreatePlayer(TSM_INIT_ROLE{.Index = kFirst + i, .Camp = std::uint32_t(camp), .Name = "far"});
    Battle().ReceiveCreateWarship(ShipMessage(int(kFirst + i), 11010 + 1000 * int(i % 3), place, int(i) * 9));
    Battle().AppearPlayer(int(kFirst + i), true);
  }
}

int main(int count, char** words) {
  const glm::ivec2 size = count > 2 ? glm::ivec2(1920, 1080) : glm::ivec2(1280, 720);
  const std::string level = count > 1 ? words[1] : "low", names[] = {"lowest", "low", "medium", "high"};
  // The position in names becomes the view::Quality, so the names must keep the order of that
  // enum. Position 4 is the end: the word was not found.
  const auto found = std::find(std::begin(names), std::end(names), level) - std::begin(names);
  if (found == 4) {
    std::puts("usage: bench_battle [lowest|low|medium|high [large]]");
    return 2;
  }
  const std::string folder = std::filesystem::temp_directory_path() / "bench_battle/";
  view::Screen screen({.title = "bench", .size = size, .headless = true, .quality = view::Quality(found)});
  gOnLog = [](const LogLine&) {};
  UpdateStateEntrance::Start({.dataFolder = folder});
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
  Datas<WholeDatas>().GuideFinish = true;   // or the lobby would lead him to the first lesson
  {
    // The block ends the match, with its server and pilot, before the game quits and the scene is
    // reset.
    Match match;
    match.Play(0.2f);   // the client starts
    for (int battle = 1; battle <= 5; ++battle) {
      match.Enter();
      match.Play(60);
      if (battle == 1) MeasureFrames(match, screen);
      if (battle == 2) {
        std::puts("with forty more ships on the horizon:");
        if (const auto own = PlayerShipController::GetMainPlayerController()) PutFleetOnHorizon(own->GetPosition());
        MeasureFrames(match, screen);
      }
      match.Leave();
      // Battles 3 to 5 go through the same steps, without the extra minute of measuring, so their
      // figures are the ones to compare for memory that grows.
      std::printf("after battle %d: %zu kB in use\n", battle, mallinfo2().uordblks / 1024);
    }
    std::puts("a royale of twenty ships:");
    match.EnterRoyale();
    MeasureFrames(match, screen);
    match.Leave();
  }
  GameManager::OnApplicationQuit();
  ResetScene();
  std::filesystem::remove_all(folder);
}
