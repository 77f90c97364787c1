// Draws a battle without a server, the player's screen included:
// battle_pictures FOLDER [--ship 11012] [--seconds 12] [--fight 4] [--size 1920x1080] [--stick] [--signs] [SCENE ...]
// --english: in English.
// --signs: with everything that can be said of ships and places; then there is one of the large chart too.
// battle_pictures FOLDER --moments [NAME ...]: what battles rarely show, each in a picture of its own (moments.cpp).
// --fight: for how many of the seconds everyone fires; then there are five pictures of each scene, a moment apart.
#include <SDL_keycode.h>

#include <cstdio>
#include <filesystem>

#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/WeaponSkill.h"
#include "battle/weapons/ShipBattery.h"
#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"
#include "engine/device/keyboard.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
#include "tools/battle_pictures/moments.h"
#include "tools/battle_pictures/signs.h"
#include "tools/standin/servers/battle/ship_messages.h"
#include "tools/standin/servers/battle/ship_skills.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

namespace {
// Plays scripted battles and saves them as pictures, with no server and no window. The words of
// the command line become a Wanted, StartRoot brings up the few subsystems that are needed, and
// then each scene or moment is entered, filled with ships, run and shot. Battle() gets by direct
// calls what a server would send, and time moves only in Sail. Battle, scene, clock and held keys
// are shared by all pictures, so each one begins with EnterScene and ends with Battle().Clear().
struct Wanted {
  std::string folder;
  List<std::string> scenes;
  int ship = 0;   // 0: each moment's own, else a cruiser
  // The fight is part of the seconds and comes at their end: 12 with a fight of 4 means that they
  // sail for 8 and then fire for 4.
  float seconds = 12, fight = 0;
  glm::ivec2 size{1280, 720};
  bool hasStick = false;   // steered by hand
  bool hasSigns = false;
  bool showsMoments = false;
  bool isEnglish = false;
};
}

// An option with a value takes the next word and skips it. Of the other words the first is the
// folder, and the rest name scenes, or moments if --moments is given.
static Wanted ReadWords(int count, char** words) {
  Wanted wanted;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i], next = i + 1 < count ? words[i + 1] : "";
    if (word == "--ship") {
      wanted.ship = ParseStrict(next);
      ++i;
    } else if (word == "--seconds") {
      wanted.seconds = ParseStrict<float>(next);
      ++i;
    } else if (word == "--fight") {
      wanted.fight = ParseStrict<float>(next);
      ++i;
    } else if (word == "--size") {
      // "1920x1080" is split at the x into 1920 and 1080.
      wanted.size = {ParseStrict(Split(next, "x")[0]), ParseStrict(Split(next, "x")[1])};
      ++i;
    } else if (word == "--moments")
      wanted.showsMoments = true;
    else if (word == "--english")
      wanted.isEnglish = true;
    else if (word == "--stick")
      wanted.hasStick = true;
    else if (word == "--signs")
      wanted.hasSigns = true;
    else if (wanted.folder.empty())
      wanted.folder = word;
    else
      wanted.scenes.push_back(word);
  }
  if (wanted.folder.empty()) throw GameError("battle_pictures FOLDER [--ship ID] [--seconds N] [SCENE ...]");
  // With --moments an empty list has to stay empty, since it then stands for all of them.
  if (wanted.scenes.empty() && !wanted.showsMoments)
    wanted.scenes = {"Dawnmist", "Crownsea", "TwinLantern", "Ironhook", "Auroragate"};
  return wanted;
}

// Makes the captain known both as the player and as one of the arena's players. The role id has to
// be the same in both, and index 1 is also the unit of his ship.
static void BeAPlayer() {
  using namespace PROTO_ARENA_LOADING;
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "晨曦号", .Name = "晨曦号", .MilitaryRank = 30};
  Datas<Arena>().ArenaLoadingInfo =
      TSM_LOADING_INFO{.players = {ArenaPlayer{.roleid = "晨曦号", .index = 1, .rolecamp = 1}}, .map_type = 1};
}

struct Sea : IStage {
  StageType GetStageType() const override { return StageType_Arena; }
};
static void StartRoot() {
  // Whatever the game sends ends here, and both functions exist, so they can be called.
  gLink = {[](Command, std::string) {}, [] {}};   // nobody listens
  static const List<SubSystemType> needed{SubSystemType::UIManager, SubSystemType::StageManager,
                                          SubSystemType::TimerManager, SubSystemType::EventDispatcher,
                                          SubSystemType::ControllerManager};
  // The makers are cut down before GameManager is first used below, so that the other subsystems
  // are never made.
  std::erase_if(SubsystemMakers(), [](auto& maker) { return !needed.Contains(maker.first); });
  for (int i = 0; i < 2; ++i)
    GameManager::StageManager().EnterStage(std::make_unique<Sea>());   // from battle to battle
}

// The player comes first, then his ship, and then both appear, in the order in which a battle
// tells of them. Unit, player and ship share one number, by which all later calls find them.
static void AddShip(int unit, const std::string& role, int camp, int ship, glm::vec3 place, int heading) {
  Battle().CreatePlayer(PROTO_ARENA_LOGIC::TSM_INIT_ROLE{
      .Index = std::uint32_t(unit), .Camp = std::uint32_t(camp), .Name = role, .level = 36u + unit, .RoleID = role});
  auto message = ShipMessage(unit, ship, place, heading);
  // Only the captain's own ship gets skills; Fight triggers one of them by its id.
  if (unit == 1) standin::GiveSkills(message);
  Battle().ReceiveCreateWarship(message);
  Battle().AppearPlayer(unit, true);
}
// The killer is named first, then the victim: Sink(2, 5, 3) means that unit 2 sinks unit 5.
static void Sink(int killer, int victim, int weapon) {
  Battle().DiePlayer(
      {.Index = std::uint32_t(victim), .BeKilledIndex = std::uint32_t(killer), .BulletType = std::uint32_t(weapon)});
}

// Ours, theirs, and one that they are about to take.
static void AddFlag(int unit, const std::string& name, glm::vec2 place, int owner) {
  Battle().InitArenaFlag(PROTO_ARENA_LOGIC::TSM_INIT_FLAG{.UnitIndex = std::uint32_t(unit),
                                                          .Name = name,
                                                          .TimeCount = 40000,
                                                          .range = 45,
                                                          .position_x = place.x,
                                                          .position_z = place.y,
                                                          .BelongCampID = std::uint32_t(owner)});
}
static void AddFlags() {
  // The numbers of the flags begin at 101, well apart from the ships' 1 to 6.
  AddFlag(101, "A", {20, -45}, 1);
  AddFlag(102, "B", {-10, 75}, 0);
  AddFlag(103, "C", {10, 110}, 2);
  // B belongs to nobody yet, and camp 2 is part of the way to taking it.
  Battle().UpdateArenaFlag(
      PROTO_ARENA_LOGIC::TSM_FLAG_UPDATE{.UnitIndex = 102, .suspended = false, .CampID = 2, .progress = 6000});
}

// Time goes in steps of a thirtieth of a second, however long a frame takes to compute, so a slow
// machine draws the same battle. Half a second is about 15 frames; zero or less does nothing.
static void Sail(float seconds) {
  for (float run = 0; run < seconds; run += 1 / 30.f) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
}

// Takes the scene as it stands and doesn't move the clock. What was changed just before needs a
// Sail first if it is to be seen under way.
static void Shoot(view::Screen& screen, const std::string& file) {
  view::World world;
  if (!CollectWorld(world)) throw GameError("the scene has no camera");
  view::Canvas canvas = screen.MakeCanvas();
  DrawInterface(canvas);
  if (!screen.SavePng({.world = &world, .canvas = &canvas}, file)) throw GameError("can't write");
  std::printf("%s: %zu models\n", file.c_str(), world.actors.size());
}

// As the server tells of a salvo from her first guns; some shells fall short.
static void FireAt(int shooter, int target, float off) {
  using namespace PROTO_ARENA_LOGIC;
  // Kept between calls, so that no two shells of a run share an id, whatever ship or scene they
  // belong to.
  static std::uint32_t shell = 1000;
  const auto ship = Battle().GetShipController(shooter);
  // An offset of 0 aims at the ship herself; 3 moves the aim by 3 in x and by -3 in z.
  const glm::vec3 aim = Battle().GetShipController(target)->GetPosition() + glm::vec3(off, 0, -off);
  for (auto& gun : ship->MainBatterys()) {
    TSM_ATTACK salvo{.UnitIndex = std::uint32_t(shooter), .EquipSlot = std::uint32_t(gun->RemoteIndex)};
    // One shell for each muzzle, and each lands a bit further on. With an offset of 3 the first
    // three fall at (3, -3), (5, 0) and (7, 3) from the target.
    for (int i = 0; i < gun->GetCachedFirePosCount(); ++i)
      salvo.Shells.push_back(ShellInfo{.UID = ++shell,
                                       .StartPosition = Coordinate3D{},
                                       .AttackPosition = Coordinate3D{.px = aim.x + 2 * i, .pz = aim.z + off * i}});
    // The cast is to a reference, so it throws if a main gun has some other kind of skill, instead
    // of quietly leaving out the salvo.
    dynamic_cast<WeaponSkill&>(*gun->GetSkillBase()).ReplaySalvo(salvo);
  }
}
static void Burn(int ship, int buff) {
  Battle().GetShipController(ship)->AddBuffer(buff, buff, 20, 4000, BufferType::WarShip, 1, true, false);
}
static void Fight(float seconds) {
  // Each turn ends with a tenth of a second of sailing, done in the loop's own step, so shells fly
  // between the orders.
  for (int tenths = 0; tenths < seconds * 10; ++tenths, Sail(0.1f)) {
    // Salvos go out at once and then every two seconds: a fight of 4 seconds has them at 0 and 2.
    if (tenths % 20 == 0) {
      FireAt(3, 1, 0);
      FireAt(2, 3, 3);
      FireAt(5, 2, 4);
      FireAt(6, 1, 5);
    }
    Battle().GetShipController(1)->ASkillManager().GetSkillByID(1001)->OnTriggerSkill(false);
  }
}

// Clears away the last picture before the new scene is set up. The interface goes first and gets a
// frame to do so while the old scene is still there.
static void EnterScene(const std::string& name) {
  GameManager::UIManager().ClearAllUI();
  Scene().Frame();   // it goes
  Scene().Clear();
  Scene().Adopt(NewFromTemplate("Scene/" + name));
  BeAPlayer();
  // The index picks the ship that is the player's own, so it must match unit 1 in BeAPlayer and
  // AddShips.
  Battle().SetMainPlayerIndex({.SelfRoleIndex = 1});
}
// Three ships on each side: 1, 2 and 4 are ours, 3, 5 and 6 are theirs. Fight, Burn and Sink name
// them by these numbers, so a change here changes who fires at whom.
static void AddShips(int own) {
  AddShip(1, "晨曦号", 1, own, {0, 0, -130}, 0);
  AddShip(2, "疾风", 1, 12010, {-28, 0, -95}, 10);
  AddShip(3, "铁壁", 2, 13010, {36, 0, -60}, 350);
  AddShip(4, "云鹰", 1, 14010, {-60, 0, -20}, 60);
  AddShip(5, "黑潮", 2, 12010, {90, 0, 40}, 200);
  AddShip(6, "白鹭", 2, 11010, {60, 0, 90}, 180);
}

// A moment has two hooks: happen runs before the battle is ready, go once it has started. Then its
// own seconds pass and one picture is taken.
static void DrawMoment(view::Screen& screen, const Moment& moment, const Wanted& wanted) {
  EnterScene("Dawnmist");
  Datas<Arena>().SetArenaBattleMode(moment.mode);
  AddShips(wanted.ship ? wanted.ship : moment.ship);
  if (moment.happen) moment.happen();
  Battle().PlayerGameReady(8);
  Sail(3);
  // The moment called "waiting" shows the time before the start, so for this one the battle never
  // begins.
  const bool starts = std::string(moment.name) != "waiting";
  if (starts) {
    Battle().PlayerGameStart(600, 0, 0);
    Sail(0.5f);
  }
  if (moment.go) moment.go();
  Sail(moment.seconds);
  Shoot(screen, Format("{0}/{1}.png", wanted.folder, moment.name));
  Battle().Clear();
}

static void Draw(view::Screen& screen, const std::string& name, const Wanted& wanted) {
  constexpr int kCruiser = 11012;
  EnterScene(name);
  AddShips(wanted.ship ? wanted.ship : kCruiser);
  Battle().PlayerGameStart(600, 0, 0);
  Sail(1);   // the screen opens
  AddFlags();
  // The keys stay down from here on, so the ship keeps being steered through the whole scene.
  gHeldKeys = {SDLK_w, SDLK_a};
  Battle().GetShipController(1)->OnFireRotate({900, 0});
  // What the fight will need is held back here. If it is longer than all the seconds, the
  // difference is negative and this part is left out.
  Sail(wanted.seconds - wanted.fight);
  if (wanted.fight > 0) {
    Burn(3, 1);
    Burn(1, 14);
    Burn(2, 13);
  }
  Fight(wanted.fight);
  // Each of the five pictures comes after another 0.3 seconds, and as Fight counts from zero each
  // time, each begins with fresh salvos.
  for (int i = 0; wanted.fight > 0 && i < 5; ++i) {
    Fight(0.3f);
    Shoot(screen, Format("{0}/{1}{2}.png", wanted.folder, name, i + 1));
  }
  // Two of theirs are lost just before the main picture, so that it shows them going down.
  Sink(2, 5, 3);
  Sink(1, 6, 1);
  Battle().UpdatePlayerHP(3, 1, -1350, 4400, 4, true);
  Battle().UpdatePlayerHP(1, 3, -620, 16480, 0, true);
  if (wanted.hasSigns) ShowSigns();
  Sail(0.5f);
  Shoot(screen, Format("{0}/{1}.png", wanted.folder, name));
  if (wanted.hasSigns) {
    // The chart opens only after the main picture is saved, or it would be in that one too.
    OpenChart();
    Sail(0.5f);
    Shoot(screen, Format("{0}/{1}-chart.png", wanted.folder, name));
  }
  if (wanted.fight > 0) {   // and then she and her enemy are lost
    // Units 5 and 6 are gone already, so with 3 their whole side is lost.
    Sink(1, 3, 1);
    Sail(4);
    Shoot(screen, Format("{0}/{1}-won.png", wanted.folder, name));
    // The own ship goes last, because the picture before needs her afloat.
    Sink(5, 1, 1);
    Sail(5);
    Shoot(screen, Format("{0}/{1}-lost.png", wanted.folder, name));
  }
  Battle().Clear();
}

int main(int count, char** words) {
  // What is thrown inside ends the run through Guard, and the program returns 1 instead of 0.
  const bool isDone = Guard("battle_pictures", [&] {
    const Wanted wanted = ReadWords(count, words);
    view::Screen screen({.size = wanted.size, .headless = true});
    if (!screen.CanDraw()) throw GameError("there is no OpenGL to draw with");
    SetScreenSize(screen.Pixels().x, screen.Pixels().y);   // without the bars of a narrow one
    // Whatever the game stores goes to a folder of its own among the temporary files. This has to
    // be set before the first preference is written below.
    SetPersistentFolder(std::filesystem::temp_directory_path().string() + "/brackmoor_battle_pictures/");
    StringMessageLoc::InitLoc();
    StringMessageLoc::ChooseLanguage(wanted.isEnglish ? Language_English : Language_SimpleChinese);
    OpenMetaData();
    StartRoot();
    // Unless --stick is given, the ship is under automatic control.
    GamePrefs::SetBoolValue(PrefsType_GameAutoControllMode, !wanted.hasStick);
    for (const Moment& moment : Moments())
      if (wanted.showsMoments && (wanted.scenes.empty() || wanted.scenes.Contains(moment.name)))
        DrawMoment(screen, moment, wanted);
    for (const std::string& scene : wanted.scenes)
      if (!wanted.showsMoments) Draw(screen, scene, wanted);
  });
  return isDone ? 0 : 1;
}
