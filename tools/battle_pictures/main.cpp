// Draws the start of a battle without a server: battle_pictures FOLDER [--ship 11012] [--seconds 12] [SCENE ...]
#include <cstdio>

#include "battle/control/controller_manager.h"
#include "battle/control/joystick.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tools/standin/servers/battle/ship_messages.h"

struct Wanted {
  std::string folder;
  List<std::string> scenes;
  int ship = 11012;
  float seconds = 12;
};

static Wanted ReadWords(int count, char** words) {
  Wanted wanted;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i], next = i + 1 < count ? words[i + 1] : "";
    if (word == "--ship")
      wanted.ship = ParseStrict(next), ++i;
    else if (word == "--seconds")
      wanted.seconds = ParseStrict<float>(next), ++i;
    else if (wanted.folder.empty())
      wanted.folder = word;
    else
      wanted.scenes.push_back(word);
  }
  if (wanted.folder.empty()) throw GameError("battle_pictures FOLDER [--ship ID] [--seconds N] [SCENE ...]");
  if (wanted.scenes.empty()) wanted.scenes = {"Dawnmist", "Crownsea", "TwinLantern", "Ironhook", "Auroragate"};
  return wanted;
}

struct Sea : IStage {
  StageType GetStageType() const override { return StageType_Arena; }
};
static void StartRoot() {
  gLink = {[](Command, std::string) {}, [] {}};   // nobody listens
  static const List<SubSystemType> needed{SubSystemType::UIManager, SubSystemType::StageManager,
                                          SubSystemType::TimerManager, SubSystemType::EventDispatcher,
                                          SubSystemType::ControllerManager};
  std::erase_if(SubsystemMakers(), [](auto& maker) { return !needed.Contains(maker.first); });
  GameManager::StageManager().EnterStage(std::make_unique<Sea>());
}

static void AddShip(int unit, int ship, glm::vec3 place, int heading) {
  const std::string role = Format("role {0}", unit);
  Battle().CreatePlayer(PROTO_ARENA_LOGIC::TSM_INIT_ROLE{.Index = std::uint32_t(unit), .Name = role, .RoleID = role});
  Battle().ReceiveCreateWarship(ShipMessage(unit, ship, place, heading));
}

static void Sail(float seconds) {
  for (float run = 0; run < seconds; run += 1 / 30.f) gClock.Advance(1 / 30.f), Scene().Frame();
}

static void Draw(view::Screen& screen, const std::string& name, const Wanted& wanted) {
  Scene().Clear();
  Scene().Adopt(NewFromTemplate("Scene/" + name));
  Battle().SetMainPlayerIndex({.SelfRoleIndex = 1});
  AddShip(1, wanted.ship, {0, 0, -130}, 0);
  AddShip(2, 12010, {-28, 0, -95}, 10);
  AddShip(3, 13010, {36, 0, -60}, 350);
  AddShip(4, 14010, {-60, 0, -20}, 60);
  Battle().PlayerGameStart(600, 0, 0);
  Joystick::GetTouchID = 0, Joystick::GetPosition = {-0.3f, 0.9f};
  Battle().GetShipController(1)->OnFireRotate({900, 0});
  Sail(wanted.seconds);
  view::World world;
  if (!CollectWorld(world)) throw GameError("the scene has no camera");
  if (!screen.SavePng({.world = &world}, Format("{0}/{1}.png", wanted.folder, name))) throw GameError("can't write");
  std::printf("%s: %zu models\n", name.c_str(), world.actors.size());
  Battle().Clear();
}

int main(int count, char** words) {
  const bool isDone = Guard("battle_pictures", [&] {
    const Wanted wanted = ReadWords(count, words);
    view::Screen screen({.headless = true});
    if (!screen.CanDraw()) throw GameError("there is no OpenGL to draw with");
    OpenMetaData();
    StartRoot();
    for (const std::string& scene : wanted.scenes) Draw(screen, scene, wanted);
  });
  return isDone ? 0 : 1;
}
