// The captain's lobby, within the check itself.
#include "lobby.h"

#include <deque>

#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/stages/depot_stage.h"
#include "core/stages/stage_manager.h"
#include "core/switches.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/servers.h"
#include "data/tables/meta_data.h"
#include "engine/device/web_requests.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/handlers.h"
#include "screens.h"
#include "tables/StdFunctionUnlock.h"
#include "tools/standin/servers/world/world.h"
#include "ui/gamepad/light.h"

namespace {
struct Depot : IStage {
  StageType GetStageType() const override { return StageType_Depot; }
};

struct Server {
  Server() {
    gSwitches.NationalFlagShow = false;   // flags are shown, as this scenario's launcher says
    world.common.port = world.common.protocols = world.common.clients = [](const std::string&) { return 1; };
    // The servers share the game's clock, so time passes for them only as PassUntil advances it.
    world.common.now = [] { return gClock.seconds; };
    // Steps that the world puts off for later are dropped and don't run here.
    world.common.after = [](float, std::function<void()>) {};
    captain.send = [](Command command, const std::string& body) { Dispatch(command, body); };
    room = world.RoomOf(captain);
    room.isThere = [] { return true; };
    room.own = &client;
    // The link holds `this`, so a Server must not move; gServer keeps it in one place on the heap.
    gLink = {[this](Command command, std::string body) {
               asked.push_back({command, std::move(body), gClock.seconds + gAnswerDelay});
               ++requests;
               const CommandEntry* entry = FindCommand(Direction::ToServer, command);
               if (entry && entry->isPaid) paid.push_back(entry->name);
             },
             HideWaitingUI};
  }
  void Answer() {
    // The count is taken at the start: requests that the answers themselves cause wait for the
    // next call, and the loop ends even if each answer asks again. It also stops at the first
    // request that isn't due, so answers keep the order of the questions.
    for (std::size_t left = asked.size(); left-- > 0 && asked.front().due <= gClock.seconds;) {
      const Asked next = std::move(asked.front());
      asked.pop_front();
      // A command without a handler is taken off the queue and gets no answer.
      if (const standin::AnswerCall* answer = standin::FindAnswer(next.command))
        Guard("an answer", [&] { (*answer)(room, next.body); });
    }
  }
  struct Asked {
    Command command;
    std::string body;
    double due;
  };
  // The order of these members matters: the world is built from the scenario, the captain is taken
  // from the world, and the room needs both.
  const standin::Scenario scenario = standin::ReadScenario(SCENARIOS "/player.txt");
  standin::World world{scenario};
  standin::Captain& captain = world.OfUser("");
  standin::Room room = world.RoomOf(captain);
  std::any client;   // what the servers keep about it
  std::deque<Asked> asked;
  int requests = 0;
  List<std::string> paid;
};
std::unique_ptr<Server> gServer;
}

// What the lobby tells a player who enters it.
void LogIn() {
  // Requests still unanswered and the counts of the old server go with it.
  gServer = std::make_unique<Server>();
  gServer->world.Meet(gServer->captain);
  Datas<Servers>().ServerVersionInfo = PROTO_ROOM_MAIN::TSM_READY{.version = "1.0.1"};
  for (const auto& [asked, lines] : gServer->scenario.servers.at("lobby").answers)
    for (const standin::Line& line : lines)
      if (line.order.empty()) Dispatch(line.command, gServer->world.BodyOf(line, &gServer->captain));
  gServer->world.Enter(gServer->captain);
  for (const auto& [feature, row] : GetMetaDataMap<StdFunctionUnlock>())   // he has read about them at his first visit
    FunctionPreviewHelper::AddPreviewState(feature);
}

// Hands over the list and starts an empty one, so each purchase is told once. LogIn must have run
// before.
List<std::string> TakePaid() { return std::exchange(gServer->paid, {}); }
int TakeRequests() { return std::exchange(gServer->requests, 0); }

void EnterLobby() {
  OpenMetaData();
  StartGame();
  for (const int layer : {LAYER_UI, LAYER_UI_LOADING}) {
    SceneObject& camera = Scene().NewObject("Camera");
    camera.layer = layer;
    camera.Add<UICamera>();
  }
  GameManager::StageManager().EnterStage(std::make_unique<Depot>());
  DepotStage::DepotReady = true;
  // The data must be there before the main screen opens and reads it.
  LogIn();
  OpenByName("DepotMainUILogic");   // what all others lie over
}

void PassUntil(float seconds, const std::function<bool()>& isDone) {
  // isDone is asked before each frame, so nothing runs if it already holds. Otherwise 0.12 seconds
  // give three frames, at 0, 0.05 and 0.10.
  for (float run = 0; run < seconds && !isDone(); run += 0.05f) {
    // Before the clock moves: with a delay of 0.12, a request made in one frame is passed over
    // three times and answered at the fourth call, 0.15 later.
    if (gServer) gServer->Answer();
    PollWebRequests();
    gClock.Advance(0.05f);
    Scene().Frame();
    gLight.Follow();
  }
}
