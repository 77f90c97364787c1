// Draws ships at the lobby's quay, and what they do for show, without a server:
// showcase_pictures FOLDER [--size 1280x720] [--demos] [ID ...]
// Each ship is seen from ahead, from her side and close to a weapon. --demos: she fires what she has, too.
#include <cstdio>
#include <filesystem>

#include "battle/projectiles/BulletManager.h"
#include "battle/weapons/ShipBattery.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/widgets/interface.h"
#include "engine/world/model.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"

// Poses ships in the lobby's scene and photographs them in simulated time. main sets up screen,
// folder, texts and rules, StartRoot enters a stage with few subsystems, and Draw then takes the
// ships one by one, each in a cleared scene. Pass advances gClock and the scene frame by frame, so
// the waits between an order to the ship and the next Shoot are counted in game time, however long
// the drawing takes.
static void Pass(float seconds) {
  // Steps are whole frames: 0.1 seconds make three of them.
  for (float run = 0; run < seconds; run += 1 / 30.f) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
}

struct Photographer {
  view::Screen screen;
  std::string folder;

  void Shoot(const std::string& name) {
    // Collected anew for each picture, so it shows the scene as the last Pass left it.
    view::World world;
    if (!CollectWorld(world)) throw GameError("the scene has no camera");
    if (!screen.SavePng({.world = &world}, Format("{0}/{1}.png", folder, name))) throw GameError("can't write");
    std::printf("%s\n", name.c_str());
  }
};

struct Harbour : IStage {
  StageType GetStageType() const override { return StageType_Depot; }
};
static void StartRoot() {
  gLink = {[](Command, std::string) {}, [] {}};   // nobody listens
  // static, so that the lambda below can use it without a capture. The makers of all other kinds
  // are erased before the stage is entered.
  static const List<SubSystemType> needed{SubSystemType::StageManager, SubSystemType::TimerManager,
                                          SubSystemType::EventDispatcher, SubSystemType::ControllerManager};
  std::erase_if(SubsystemMakers(), [](auto& maker) { return !needed.Contains(maker.first); });
  GameManager::StageManager().EnterStage(std::make_unique<Harbour>());
}

static void GoRound(DepotShipController& ship, float degrees) {
  CameraFollowParameter& camera = ship.CamParameter();
  camera.TestAotoMove = true;
  // Half the angle per second, for the 2 seconds that follow: -60 gives a speed of -30. The
  // divisor and that Pass have to change together.
  camera.TestAotoSpeed = degrees / 2;
  Pass(2);
  camera.TestAotoMove = false;
  Pass(3);
}

static int FirstBullet(int type) {   // that the rules know
  for (auto [id, bullet] : GetMetaDataMap<StdBullet>())
    if (bullet->type == type) return int(id);
  // Without a bullet of this type, Demonstrate hands 0 to DoFire.
  return 0;
}

static void Demonstrate(DepotShipController& ship, Photographer& photographer, const std::string& name) {
  ship.SetBatteryAngle({0, -90, 0}, false);
  ship.DoFire(FirstBullet(BT_GunBullet), Ship_Weapon_MainWeapon);
  // Short, to catch the guns just after firing; the 3 seconds after the picture pass before the
  // next weapon is used.
  Pass(0.1f);
  photographer.Shoot(name + "-guns");
  Pass(3);
  ship.SetBatteryAngle({0, 0, 0}, true);
  ship.DoFire(FirstBullet(BT_WaterBombBullet), Ship_Weapon_WaterBomb);
  Pass(1);
  photographer.Shoot(name + "-mine");
  Pass(3);
  ship.DoFire(FirstBullet(BT_TorpedoBullet), Ship_Weapon_Torpedo);
  // Six pictures, 2 seconds apart, if IsHangMu holds, otherwise a single one after 0.8 seconds.
  // The number in the name counts from 1 in both cases.
  for (int i = 1; i <= (ship.IsHangMu() ? 6 : 1); ++i) {
    Pass(ship.IsHangMu() ? 2 : 0.8f);
    photographer.Shoot(Format("{0}-torpedoes{1}", name, i));
  }
  Pass(15);
}

static void Draw(int id, bool withDemos, Photographer& photographer) {
  // Clears away what the ship before left, so that each one starts in a newly made harbour.
  Scene().Clear();
  Scene().Adopt(NewFromTemplate("Scene/LevelChoujiang"));
  const auto ship =
      DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(std::uint32_t(id), true, 0));
  const std::string name = ToText(id);
  Pass(8);
  photographer.Shoot(name + "-ahead");
  if (withDemos) Demonstrate(*ship, photographer, name);
  GoRound(*ship, -60);
  photographer.Shoot(name + "-side");
  ship->SetBatteryAngle({0, 0, 0}, true);   // arms her
  // A ship without main batteries gets no picture that ends in -close, and the next line may rely
  // on there being a first one.
  if (ship->MainBatterys().empty()) return;
  ship->OutlineShipWeapon(ship->MainBatterys()[0]->GetTransform());
  Pass(4);
  photographer.Shoot(name + "-close");
}

int main(int count, char** words) {
  const bool isDone = Guard("showcase_pictures", [&] {
    std::string folder;
    view::ivec2 size{1280, 720};
    bool withDemos = false;
    List<int> ids;
    for (int i = 1; i < count; ++i) {
      const std::string word = words[i];
      if (word == "--demos")
        withDemos = true;
      else if (word == "--size" && i + 1 < count) {
        size = {ParseStrict(Split(words[i + 1], "x")[0]), ParseStrict(Split(words[i + 1], "x")[1])};
        ++i;
      } else if (folder.empty())
        folder = word;
      else
        ids.push_back(ParseStrict(word));
    }
    if (folder.empty()) throw GameError("showcase_pictures FOLDER [--size 1280x720] [--demos] [ID ...]");
    if (ids.empty()) ids = {11012, 12010, 13010, 14010, 15012};
    Photographer photographer{view::Screen({.size = size, .headless = true}), folder};
    if (!photographer.screen.CanDraw()) throw GameError("there is no OpenGL to draw with");
    SetScreenSize(size.x, size.y);
    // Set before texts and rules are opened, to a folder of the tool's own among the temporary
    // files.
    SetPersistentFolder(std::filesystem::temp_directory_path().string() + "/brackmoor_showcase_pictures/");
    StringMessageLoc::InitLoc();
    OpenMetaData();
    StartRoot();
    // A throw from one ship leaves the loop, so the ships after it aren't drawn; pictures already
    // saved stay.
    for (const int id : ids) Draw(id, withDemos, photographer);
  });
  return isDone ? 0 : 1;
}
