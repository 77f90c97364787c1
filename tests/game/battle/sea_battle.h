// A battle on a flat sea, with a scripted server and no window. The player's cruiser is unit 1, an enemy unit 2; they
// lie 100 units apart, bows along z. An island lies at x = 200.
//   SeaBattle battle;
//   battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1});
//   battle.Pass(2), EXPECT_EQ(battle.Sent<TCM_MOVE>().size(), 20);
#pragma once
#include "battle/control/MapSetter.h"
#include "battle/control/controller_manager.h"
#include "battle/control/joystick.h"
#include "battle/hud/Hears.h"
#include "battle/ships/PlayerShipController.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "engine/sim/collider.h"
#include "engine/sim/ground.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"
#include "tests/game/ui/lobby.h"
#include "tools/standin/servers/battle/ship_messages.h"
using namespace PROTO_ARENA_LOGIC;

// Sets up a two-ship battle by feeding the client the messages that a server would send: the
// player's own index, a role and a ship for each unit, then the start. Receive and Sent take a
// message by its type, and CommandOf finds the command that carries it in the wanted direction.
// Steering goes through the static Joystick fields, which the frames run by Pass read, so the
// destructor puts them back before it clears the battle.
class SeaBattle : public Lobby {
 public:
  explicit SeaBattle(int ownShip = 11012, bool starts = true) {
    EnterStage(StageType_Arena);
    OpenMetaData();
    GameManager::Create<ControllerManagerSubSystem>(SubSystemType::ControllerManager);
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    // The id "me" ties three things together: PlayerInfo, this list and the role given to AddShip.
    // Change it in all of them, or unit 1 is no longer the player's.
    Datas<Arena>().ArenaLoadingInfo = PROTO_ARENA_LOADING::TSM_LOADING_INFO{
        .players = {PROTO_ARENA_LOADING::ArenaPlayer{.roleid = "me", .index = 1, .rolecamp = 1},
                    PROTO_ARENA_LOADING::ArenaPlayer{.roleid = "foe", .index = 2, .rolecamp = 2}},
        .map_type = 1};
    AddSea();
    Receive(TSM_SELF_HERO{.SelfRoleIndex = 1});
    AddShip(1, 1, "me", ownShip, {0, 0, 0});
    AddShip(2, 2, "foe", 11010, {-100, 0, 0});
    Receive(TSM_SHIP_APPEAR{.Index = 2, .Position = Coordinate3D{}});
    // With starts false the ships are there but the battle has not begun, and a test can send
    // TSM_START itself.
    if (starts) Receive(TSM_START{.DurationTime = 600});
  }
  ~SeaBattle() override {
    Joystick::GetTouchID = -1, Joystick::GetPosition = {};
    Battle().Clear();
  }

  // A ship takes two messages, first its role and then the ship itself, both under the same unit
  // number.
  void AddShip(int unit, int camp, const std::string& role, int ship, glm::vec3 place, int heading = 0) {
    Receive(TSM_INIT_ROLE{.Index = std::uint32_t(unit), .Camp = std::uint32_t(camp), .Name = role, .RoleID = role});
    Receive(ShipMessage(unit, ship, place, heading));
  }
  PlayerShipController& Own() { return *PlayerShipController::GetMainPlayerController(); }
  Weak<ShipController> Ship(int unit) { return Battle().GetShipController(unit); }

  // Finger 0 stays on the stick through the following frames until LetGo, which resets the finger
  // but leaves the last position.
  void Steer(glm::vec2 stick) { Joystick::GetTouchID = 0, Joystick::GetPosition = stick; }
  void LetGo() { Joystick::GetTouchID = -1; }

  // By what the message is, not by its command.
  template <class Body>
  void Receive(const Body& body) {
    Dispatch(CommandOf<Body>(Direction::FromServer), Encode(body));
  }
  template <class Body>
  List<Body> Sent() const {
    return SentAs<Body>(CommandOf<Body>(Direction::ToServer));
  }

  struct Ear : Tracked {   // for one of the battle's own events
    explicit Ear(MsgCommand event) : mHears(this, event, &Ear::Hear) {}
    void Hear(const Any& told) { last = told, ++count; }
    int count = 0;
    Any last;

   private:
    // Declared last, so that count and last exist before Hear can be called and are destroyed
    // after the subscription.
    Hears mHears;
  };

 private:
  template <class Body>
  static Command CommandOf(Direction direction) {
    // Schemas are compared by address, which works because SchemaOf gives one object for each
    // type. If several commands carry the same body in one direction, the first in the list is
    // taken.
    for (const CommandEntry* entry : AllCommands())
      if (entry->direction == direction && entry->body == &SchemaOf<Body>()) return entry->command;
    throw GameError("no command carries that message");
  }
  static void AddSea() {
    SceneObject& sea = Scene().NewObject("Sea");
    sea.Add<MapSetter>().MapSize = 400;
    sea.Add<Ground>().size = {800, 0, 800};
    SceneObject& island = Scene().NewObject("Island");
    island.position = {200, 0, 0}, island.layer = LAYER_BUNKER;
    island.Add<Collider>().size = {60, 20, 60};
    Ground& shore = island.Add<Ground>();
    shore.size = {60, 20, 60}, shore.area = GroundPiece::kObstacle;
  }
};
