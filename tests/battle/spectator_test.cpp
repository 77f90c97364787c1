// Looking on at somebody else's battle.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/ships/GameWatchController.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tests/fixtures/sea_battle.h"

namespace {
struct Watched : SeaBattle {   // a destroyer, and the carrier that the player wants to see
  Watched() {
    Battle().Clear();
    Datas<Arena>().GameWatch = PROTO_ROOM_WATCH::TSM_ENTER_WATCH{
        .battle_info = PROTO_ROOM_WATCH::TBattleInfo{.role_id = "ann"}, .watch_type = PROTO_ROOM_WATCH::EWatchType(1)};
    AddShip(1, 1, "bob", 11010, {0, 0, 0});
    AddShip(2, 1, "ann", 14001, {0, 0, 150});
    Receive(TSM_START{.DurationTime = 600});
    ForgetSent(), Pass(3);
  }
  GameWatchController& Watcher() { return *GameWatchController::GetGameWatchController(); }
  bool IsCameraNear(glm::vec3 place) {
    return glm::distance(ActorController::GetCachedCamera().Object().WorldPosition(), place) < 45;
  }
};
}   // namespace

TEST(Spectator, FollowsWhomHeAskedForAndTellsTheServerNothing) {
  Watched battle;
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(2).Get());
  EXPECT_TRUE(battle.IsCameraNear({0, 0, 150}));
  battle.Watcher().TriggerCameraKickoffMode(false);
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(1));
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(2).Get()) << "not through the spyglass";
  battle.Watcher().TriggerCameraTopViewMode();
  EXPECT_FALSE(battle.Watcher().GetCamFollow()->CameraKickoffMode());
  Datas<Arena>().IsGameWatch = true;   // as the screen has it
  battle.Pass(5);
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(1)), battle.Pass(3);
  EXPECT_GT(ActorController::GetCachedCamera().Object().WorldPosition().y, 100) << "from ship to ship, still above";
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(2));
  battle.Watcher().TriggerCameraTopViewMode();

  battle.Receive(TSM_UNINIT_ROLE{.Index = 2});
  battle.Pass(6);
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(1).Get());
  EXPECT_TRUE(battle.IsCameraNear({0, 0, 0}));
  EXPECT_TRUE(battle.Sent<TCM_MOVE>().empty());
  EXPECT_TRUE(battle.Sent<TCM_ROTATE>().empty());
}

TEST(Spectator, GoesAlongWithHerAircraftUntilTheyLand) {
  Watched battle;
  const auto report = [&](float x) {
    battle.Receive(TSM_WARPLANE_MOVE{.GroupIndex = BomberAirforce,
                                     .position_x = x + 50,
                                     .position_y = 12,
                                     .position_z = 150,
                                     .Orientation = ShipMoveRemoteData::CompressRotate({0, 90, 0, 10}),
                                     .Speed = 20,
                                     .current_x = x,
                                     .current_y = 12,
                                     .current_z = 150,
                                     .Index = 2});
    battle.Pass(0.2f);
  };
  battle.Watcher().TriggerCameraAirforceView();
  EXPECT_TRUE(battle.Watcher().GetCamFollow()->IsCameraLookAtShip()) << "nobody is in the air";
  for (int i = 0; i < 30; ++i) report(4 * i);
  battle.Watcher().TriggerCameraAirforceView();
  for (int i = 30; i < 40; ++i) report(4 * i);
  EXPECT_TRUE(battle.IsCameraNear(battle.Ship(2)->GetAirforceManager(BomberAirforce)->GetPosition()));
  battle.Receive(TSM_WARPLANE_LAND{.Index = 2, .GroupIndex = BomberAirforce});
  battle.Pass(6);
  EXPECT_TRUE(battle.IsCameraNear({0, 0, 150}));
}
