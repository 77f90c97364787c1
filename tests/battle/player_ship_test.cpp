// The player's own ship under his thumb: aiming, rams, what hits do, the camera.
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/DeveloperWindows.h"
#include "battle/control/angles.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "battle/surroundings/WeatherControl.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/device/game_quality.h"
#include "core/scenes/CameraEffectManager.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/world/audio_source.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/sea_battle.h"
#include "tests/fixtures/swipe.h"
#include "ui/framework/lookup.h"

namespace {
// Ship 2 is the enemy and bears -90 from the player. The 0.2 seconds in the constructor let some
// frames run before a test looks at anything.
struct Duel : SeaBattle {   // the enemy lies 100 units to port
  Duel() { Pass(0.2f); }
  SceneObject& View() { return *Own().MeshComponent()->GetCachedShipHead(); }
  // Setting the angles turns the view at once, but the guns follow at their own pace. At 30
  // degrees a second, four seconds cover 120 degrees, enough for a quarter turn; a half turn would
  // take the guns six.
  void LookAt(float heading) {
    View().SetAngles({0, heading, 0});
    Pass(4);
  }
  float Range() { return Own().Player().CurFiringRange(); }
};
}

TEST(PlayerShip, WhoeverStartsFacingSouthLooksThere) {
  // The battle still waits for TSM_START here, so the first turn comes before the start and the
  // second after it.
  SeaBattle battle(11012, false);
  const auto turnTo = [&](std::uint32_t heading) {
    battle.Receive(TSM_RESET_POSITION{.Index = 1, .Orientation = heading});
  };
  turnTo(170);
  EXPECT_NEAR(battle.Own().GetViewRotation().y, 170, 0.1f);
  EXPECT_NEAR(battle.Own().GetFireRotation().y, 170, 0.1f);
  battle.Receive(TSM_START{.DurationTime = 600});
  turnTo(90);
  // The same message that turned her view to 170 before the start must leave it there now, though
  // it names 90.
  EXPECT_NEAR(battle.Own().GetViewRotation().y, 170, 0.1f) << "under way the player looks where he likes";
}

TEST(PlayerShip, HerGunsFollowTheViewAtTheirOwnPace) {
  Duel battle;
  battle.View().SetAngles({0, 90, 0});
  battle.Pass(0.5f);
  // Half a second at 30 degrees a second gives 15 of the 90 degrees asked for. The tolerance of 2
  // degrees is worth about two frames at 30 frames a second.
  EXPECT_NEAR(battle.Own().GetFireRotation().y, 15, 2);   // property 29: 30 degrees a second
  battle.Pass(4);
  // By now the guns have come round to heading 90, which is the x axis, so the x of the point they
  // aim at is the firing range itself.
  EXPECT_NEAR(battle.Own().GetFireTargetPos(false).x, battle.Range(), 1);
  EXPECT_EQ(battle.Own().GetFireTargetPos(true).y, 0.2f);
}

TEST(PlayerShip, TheSightLocksWhoeverItRestsOnAndStaysWithHer) {
  Duel battle;
  battle.LookAt(-90);
  EXPECT_EQ(battle.Own().GetTarget().Get(), battle.Ship(2).Get());
  // The lock also sets the range: nobody chose 100 here, it is the distance to the enemy.
  EXPECT_NEAR(battle.Range(), 100, 3);
  // Seen from the origin, (-100, 60) bears atan2(-100, 60), about -59 degrees. The view must get
  // there without a finger on the screen, by the lock alone.
  battle.Receive(TSM_MOVE{.Index = 2, .position_x = -100, .position_z = 60, .current_x = -100, .current_z = 60});
  battle.Pass(4);
  EXPECT_NEAR(Near(battle.Own().GetViewRotation().y, 0), -59, 4);
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1});
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Own().GetTarget());
}

TEST(PlayerShip, TheViewFollowsWhoeverItHasLockedAsFarAsSheGoes) {
  // With the help the view is carried along with the target; without it the view stays at -90, yet
  // the lock must hold in both cases.
  for (const bool isHelped : {true, false}) {
    Duel battle;
    GameQuality::CollimationHelp.Set(isHelped);
    battle.LookAt(-90);
    // Three degrees every 0.3 seconds make 10 degrees a second, slow enough to be followed. As 60
    // itself is left out, the last bearing is 57, the figure expected below.
    for (int bearing = -90; bearing < 60; bearing += 3) {
      const glm::vec3 place = Ahead(float(bearing)) * 100.f;
      battle.Receive(TSM_RESET_POSITION{.Index = 2, .position_x = place.x, .position_z = place.z});
      battle.Pass(0.3f);
    }
    EXPECT_EQ(battle.Own().GetTarget().Get(), battle.Ship(2).Get());
    EXPECT_NEAR(Near(battle.Own().GetViewRotation().y, 0), isHelped ? 57 : -90, 4);
  }
  // The setting outlives the battle, so it is put back for the tests that follow.
  GameQuality::CollimationHelp.Set(true);
}

TEST(PlayerShip, OfSeveralOnTheLineTheRangeChooses) {
  Duel battle;
  battle.AddShip(3, 2, "far", 11010, {-200, 0, 0});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3, .Position = Coordinate3D{.px = -200}});
  // Both enemies bear -90, one at 100 and one at 200. A range of 190 is 10 from the far one and 90
  // from the near one, so ship 3 is chosen; 60 is 40 from the near one and 140 from the far one,
  // so ship 2 is.
  for (const auto& [range, unit] : {std::pair(190, 3), std::pair(60, 2)}) {
    battle.LookAt(90);
    // Looking away and clearing the target ends the lock of the round before. The range has to be
    // set before the view comes back, because a lock puts the target's own distance in its place.
    battle.Own().SetTarget(nullptr, {});
    battle.Own().Player().SetCurFiringRange(float(range));
    battle.LookAt(-90);
    EXPECT_EQ(battle.Own().GetTarget().Get(), battle.Ship(unit).Get()) << range;
  }
}

TEST(PlayerShip, AFingerThatTurnsTheViewOnlyMarks) {
  Duel battle;
  battle.LookAt(-90);
  // A finger held down gives up the lock that LookAt won, but the enemy still counts as aimed at.
  PointerDown(5, {0, -80});
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Own().GetTarget());
  EXPECT_TRUE(battle.Own().IsAimedAt(*battle.Ship(2)));
  const float range = battle.Range(), view = battle.Own().GetViewRotation().y;
  // The finger moves 60 along y only: the range must grow, and the view must stay exactly where it
  // was, hence the comparison without tolerance.
  PointerMoved(5, {0, -20});
  battle.Pass(0.1f);
  EXPECT_GT(battle.Range(), range + 10);
  EXPECT_EQ(battle.Own().GetViewRotation().y, view);   // one axis at a time
  // Now y stays at -20 and only x changes, so this stroke turns the view.
  PointerMoved(5, {150, -20});
  battle.Pass(0.1f);
  EXPECT_GT(std::abs(battle.Own().GetViewRotation().y - view), 3);
}

TEST(PlayerShip, ASwipeTurnsTheViewAsFarAtAnyFrameRate) {
  enum Turned { Guns, Flak, Torpedo };
  // Each call fights a battle of its own, so no turn is left over from the swipe before.
  const auto swiped = [](Turned what, float rate) {
    Duel battle;
    SteeredTorpedo& torpedo = SteeredTorpedo::Of(battle.Own());
    if (what == Flak) battle.Own().SwitchAntiAircraftGunCamera();
    if (what == Torpedo) {
      // The torpedo is launched first and the camera goes to it afterwards; its camera target is
      // what the swipe turns.
      torpedo.Launch({0, 0, 20}, {0, 0, 30}, GetMetaData<StdBullet>(2011));
      battle.Own().TriggerCameraOpenSkyTorpedoView();
    }
    // What the swipe turns depends on the mode: the ship's head, the flak gun or the torpedo's
    // camera target. The angle is read from that object and not from the ship.
    const SceneObject& view = what == Guns   ? battle.View()
                              : what == Flak ? *battle.Own().GetCacheAntiAircraftGun()
                                             : *torpedo.CameraTarget();
    Swipe(battle, {200, 0}, rate, {-100, -80});
    return Near(view.Angles().y, 0);
  };
  // Guns and flak turn equally far for one swipe, and the torpedo about two and a half times as
  // far. Each figure must hold at all the frame rates, so a turn that grew with the number of
  // frames would fail here.
  for (const auto& [what, usual] : {std::pair(Guns, 10.7f), std::pair(Flak, 10.7f), std::pair(Torpedo, 26.7f)})
    for (const float rate : kFramesASecond) EXPECT_NEAR(swiped(what, rate), usual, 1) << what << " at " << rate;
}

TEST(PlayerShip, ASubmarineIsAimedAtWhileHerHullIsUp) {
  Duel battle;
  battle.AddShip(3, 2, "deep", 15012, {0, 0, -80});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3, .Position = Coordinate3D{}});
  battle.LookAt(180);
  // Time passes first and the lock is read afterwards, so each call goes on from the state the
  // last one left.
  const auto after = [&](float seconds) {
    battle.Pass(seconds);
    return bool(battle.Own().GetTarget());
  };
  // Without a lock to begin with, losing it later would prove nothing, so the test ends here if
  // there is none.
  ASSERT_TRUE(after(0.2f));
  battle.Receive(TSM_DIVE{.UnitIndex = 3, .Dive = true});
  // The order to dive doesn't hide her at once: 0.2 seconds later she is still locked, and only
  // after 12 more is she gone. Coming up takes its time in the same way.
  EXPECT_TRUE(after(0.2f));
  EXPECT_FALSE(after(12));
  battle.Receive(TSM_DIVE{.UnitIndex = 3, .Dive = false});
  EXPECT_FALSE(after(0.2f));
  EXPECT_TRUE(after(12));
}

TEST(PlayerShip, WhileTheViewTurnsFlakReachesAsFarAsItCan) {
  Duel battle;
  battle.Own().SwitchAntiAircraftGunCamera();
  ASSERT_TRUE(battle.Own().IsCameraAntiAircraftGun());
  ShipPlayer& stats = battle.Own().Player();
  PointerDown(5, {0, -80});
  // The short range is written after the finger goes down, so only the frames that follow can have
  // raised it to the maximum.
  stats.mCurAntiAircraftGunRange = 50;
  battle.Pass(0.2f);
  EXPECT_EQ(stats.mCurAntiAircraftGunRange, stats.mAntiAircraftGunMaxRange);
}

TEST(PlayerShip, ShipsStopHerAndRamsAreTold) {
  using PROTO_ARENA_SKILL::TCM_SKILL_CRASH;
  Duel battle;
  battle.AddShip(3, 1, "friend", 11010, {100, 0, 0});
  battle.Own().UpdateNetFlags({{kRam, true}});
  // The enemy lies at x -100 and the friend at x 100, both at z 0. The player starts 60 units
  // short of each in turn and sails straight at her.
  for (const auto& [x, rams] : {std::pair(-100.f, true), std::pair(100.f, false)}) {
    battle.Receive(TSM_RESET_POSITION{.Index = 1, .position_x = x, .position_z = -60});
    // Forgetting comes after the reset and before the run, so a crash told in the first round
    // can't be counted in the second.
    battle.ForgetSent();
    battle.Own().SetAutoMoveDirectionFullSpeed();
    battle.Pass(20);
    // At a speed of 7 she would cover the 60 units in about nine seconds, so after 20 she would be
    // far past z 0 if nothing had stopped her.
    EXPECT_LT(battle.Own().GetPosition().z, -10);
    EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None);
    // The friend stops her and ends the order just as the enemy does, but only the ram on the
    // enemy is told to the server.
    EXPECT_EQ(!battle.Sent<TCM_SKILL_CRASH>().empty(), rams);
  }
}

TEST(PlayerShip, SheSailsAndTurnsAsFastAtAnyFrameRate) {
  glm::vec3 places[2];
  for (const int i : {0, 1}) {
    SeaBattle battle;
    battle.Steer({0.7f, 0.7f});
    // The same 12 seconds are cut into steps of 1/30 and then of 1/60, with the rudder over, so
    // that both speed and turning are compared.
    battle.Pass(12, i ? 1 / 60.f : 1 / 30.f);
    places[i] = battle.Own().GetPosition();
  }
  // The two ends may lie apart by 5 percent of the way made, since finer steps give a slightly
  // different curve.
  EXPECT_LT(glm::distance(places[0], places[1]), glm::length(places[0]) * 0.05f);
}

TEST(PlayerShip, SheArrivesWhereSheIsSentHoweverNearAbeamItLies) {
  for (const float off : {25.f, 40.f, 60.f}) {
    SCOPED_TRACE(off);
    SeaBattle battle;
    battle.Own().SetAutoMoveDirectionFullSpeed();
    battle.Pass(20);
    // After 20 seconds straight ahead she has way on, and the target is at her own z, square to
    // her course. She can't simply steer at it: she has to come round.
    const glm::vec3 target = battle.Own().GetPosition() + glm::vec3(off, 0, 0);
    battle.Own().SetAutoMoveToTargetPosition(target);
    battle.Pass(90);
    EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None);
    EXPECT_LT(glm::distance(battle.Own().GetPosition(), target), 30);
  }
}

TEST(PlayerShip, HitsShakeTheCameraAndDeathComesOnce) {
  Duel battle;
  battle.Pass(5);
  const SceneObject& eye = ActorController::GetCachedCamera().Object();
  const auto shakes = [&] {
    // The length of the step equals the time to pass, so this runs a single frame and catches the
    // shake as it happens.
    battle.Pass(1 / 30.f, 1 / 30.f);
    return std::abs(Near(eye.Angles().z, 0)) > 0.001f;   // else it stands upright
  };
  EXPECT_FALSE(shakes());
  battle.Receive(TSM_DAMAGE{.Index = 1, .hp = 15000, .Damage = 5000, .Sourceindex = 2});
  EXPECT_TRUE(shakes());
  // She dies while sailing under an order, so there is movement to end. The moves sent so far are
  // forgotten, and of two deaths only the first may send one.
  battle.Own().SetAutoMoveDirectionFullSpeed();
  battle.ForgetSent();
  for (int i = 0; i < 2; ++i) battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  EXPECT_EQ(battle.Sent<TCM_MOVE>().size(), 1u);   // the last one
  EXPECT_TRUE(CameraEffectManager::IsCameraEffectEnable(CameraEffectManager::CET_GRAY));
  battle.Receive(TSM_RELIVE{.Index = 1});
  EXPECT_FALSE(CameraEffectManager::IsCameraEffectEnable(CameraEffectManager::CET_GRAY));
  // The hit above had left her with 15000, so this shows that coming back to life refills her.
  EXPECT_EQ(battle.Own().Player().CurHp(), battle.Own().Player().MaxHp());
}

TEST(PlayerShip, TheCameraGoesAlongWithShellsAndAircraft) {
  Duel battle;
  SceneObject& craft = Scene().NewObject("Craft");
  craft.position = {0, 20, 150};
  const SceneObject& eye = ActorController::GetCachedCamera().Object();
  // The craft is 150 units from the ship, so the camera can't be within 20 of the one and within
  // 40 of the other at once.
  const auto isThere = [&] { return glm::distance(eye.position, craft.position) < 20; };
  PlayerShipController& own = battle.Own();
  own.BindFiredBullet(&craft);
  own.TriggerCameraKickoffMode(false);
  own.BindFiredBulletCamera();
  EXPECT_FALSE(own.GetCamFollow()->CameraKickoffMode());   // it can't be zoomed there
  battle.Pass(2);
  EXPECT_TRUE(isThere());
  own.UnbindFiredBullet(&craft);
  battle.Pass(0.5f);
  // After the craft is unbound the camera lingers: half a second later it is still there, and 4
  // seconds after that it is back at the ship.
  EXPECT_TRUE(isThere());   // for a moment
  battle.Pass(4);
  EXPECT_LT(glm::distance(eye.position, own.GetPosition()), 40);

  // A distance of 6.5 and a height of 2.5 put the camera about 7 units from the craft, well inside
  // the 20 that isThere allows.
  own.SwitchCraftCamera(&craft, {.follow = Airforce_Type, .distance = 6.5f, .height = 2.5f});
  battle.Pass(4);
  EXPECT_TRUE(isThere());
  // This is the craft's place brought down to the sea: x and z are kept, and the height of 20
  // becomes 0.
  EXPECT_EQ(own.GetDectectionPostion(), glm::vec3(0, 0, 150));
  EXPECT_TRUE(own.CanRotate());
  own.AirforceViewReset();
  EXPECT_TRUE(own.IsCameraLookAtShip());
}

TEST(PlayerShip, TheWheelZoomsInGears) {
  Duel battle;
  const auto& eye = ActorController::GetCachedCamera();
  const float nearest = battle.Own().ShipData()->cam_fov;
  // Steps add up from one call to the next, so the order of the checks matters. The 6 seconds let
  // the zoom come to rest before it is read.
  const auto turn = [&](int steps) {
    for (int i = 0; i < std::abs(steps); ++i) OnScrolledPast(steps > 0 ? 1.f : -1.f);
    battle.Pass(6);
    return eye.fieldOfView;
  };
  // The gears are shares of the way from 45 to the ship's nearest field of view. Were that 15, the
  // first gear would give 45 - 0.45 * 30 = 31.5 and the third 19.5.
  EXPECT_NEAR(turn(1), 45 - 0.45f * (45 - nearest), 0.1f);
  EXPECT_NEAR(turn(2), 45 - 0.85f * (45 - nearest), 0.1f);
  EXPECT_NEAR(turn(5), nearest, 0.1f);
  // Steps past the last gear aren't saved up. Eight were turned in all, yet three back reach the
  // first gear, so counting stopped at four.
  EXPECT_NEAR(turn(-3), 45 - 0.45f * (45 - nearest), 0.1f);
  EXPECT_TRUE(battle.Own().GetCamFollow()->CameraKickoffMode());
  EXPECT_NEAR(turn(-1), 45, 0.1f);
  EXPECT_FALSE(battle.Own().GetCamFollow()->CameraKickoffMode());
}

TEST(PlayerShip, OnceSunkHerPlayerSharesAnothersViewAndSounds) {
  Duel battle;
  battle.AddShip(3, 1, "friend", 11010, {0, 0, 60});
  battle.Receive(TSM_WARSHIP_ANGLE{.UnitIndex = 3, .Position = Coordinate3D{.py = 70}});
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Own().SwitchGameWatchShipController(battle.Ship(3));
  EXPECT_NEAR(battle.Ship(3)->GetViewRotation().y, 70, 0.1f);
  const auto soundsOf = [&](const TSM_ADDBUFF& buff) {
    // Whatever plays already is silenced, so the count holds only what the buff starts. The
    // sources are gathered again afterwards, as the buff may add new ones.
    for (const auto& source : Scene().Top().GetBelow<AudioSource>()) source->Stop();
    battle.Receive(buff);
    const auto sources = Scene().Top().GetBelow<AudioSource>();
    return std::ranges::count_if(sources, [](auto& source) { return source->IsPlaying(); });
  };
  const TSM_ADDBUFF buff{.UnitIndex = 3, .buff = TBuffInfo{.id = 5, .stdid = 115, .dura = 9000}};
  EXPECT_EQ(soundsOf(buff), 1);
  for (const auto& [role, kills] : {std::pair(1u, 2), {3u, 5}})
    battle.Receive(TSM_REPORT_UPDATE{.RoleIndex = role, .Report = {TReportField{.ID = 3, .Value = kills}}});
  battle.Pass(0.5f);
  // Role 3 has 5 kills and is the one being watched, but the counter keeps showing the player's
  // own 2.
  EXPECT_EQ(GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "PlayerKillerCount")->Get<Label>()->text, "2");
  battle.Receive(TSM_RELIVE{.Index = 1});
  // Alive again, the player no longer hears what concerns ship 3: the same buff is silent.
  EXPECT_EQ(soundsOf(buff), 0);
}

TEST(PlayerShip, DevelopersSeeFiguresChangeTheCameraAndFlyIt) {
  Duel battle;
  auto& console = GameManager::Create<ConsoleSubSystem>(SubSystemType::ConsoleManager);
  battle.Own().GetCamFollow()->Object().Get<DeveloperWindows>()->Awake();   // there is a console only now
  const auto enter = [&](const char* command) {
    console.ConsoleOKCallback(command);
    battle.Pass(0.2f);
  };
  // The texts of all labels are run together, so a figure is found whichever window shows it.
  const auto shown = [] {
    std::string text;
    for (auto& label : Scene().Top().GetBelow<Label>()) text += label->text;
    return text;
  };
  enter("ShipProp");
  enter("StateProp");
  EXPECT_NE(shown().find("ShipMoveSpeed - [b]7.000"), std::string::npos);
  EXPECT_NE(shown().find("cantMove - False"), std::string::npos);
  enter("HideProp");
  EXPECT_EQ(shown().find("ShipMoveSpeed"), std::string::npos);

  enter("CamParam");
  const auto fields = Scene().Top().GetBelow<InputField>();
  ASSERT_EQ(fields.size(), 3u);
  fields[1]->SetSelected(true);
  fields[1]->Set("12.5");
  battle.Pass(0.1f);
  EXPECT_EQ(*battle.Own().GetCamFollow()->Measures()[1], 12.5f);
  fields[1]->Set("high");
  battle.Pass(0.1f);
  // A text that isn't a number is ignored and the last good value stays.
  EXPECT_EQ(*battle.Own().GetCamFollow()->Measures()[1], 12.5f);

  const glm::vec3 place = battle.Own().GetPosition(), eye = ActorController::GetCachedCamera().Object().WorldPosition();
  enter("FreeCam");
  battle.Pass(2);
  // In free flight the stick moves the camera and not the ship, which must be exactly where she
  // was. The same command given again ends the flight.
  battle.Steer({0, 1});
  battle.Pass(3);
  EXPECT_GT(glm::distance(eye, ActorController::GetCachedCamera().Object().WorldPosition()), 80);
  EXPECT_EQ(battle.Own().GetPosition(), place);
  enter("FreeCam");
  EXPECT_TRUE(battle.Own().IsCameraLookAtShip());
}

TEST(PlayerShip, TheStickTakesOverFromAnOrder) {
  Duel battle;
  battle.Own().SetAutoMoveDirectionStop();
  battle.Steer({0.5f, 0});
  battle.Pass(1);
  // An order survives a stick that only steers; it takes thrust, as in the next step, to end it.
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveStop);   // only the rudder
  battle.Steer({0, 1});
  battle.Pass(8);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None);
  EXPECT_GT(battle.Own().GetPosition().z, 5);
  battle.LetGo();
  battle.Own().SetAutoMoveDirectionBack();
  // She needs time to gather way astern, or there would be nothing to stop when the stick goes
  // forward.
  battle.Pass(25);
  battle.Steer({0, 1});
  battle.Pass(0.2f);
  EXPECT_LT(battle.Own().MovementStrategy().GetMoveDir(), 0) << "she stops first";
  battle.Pass(30);
  EXPECT_GT(battle.Own().MovementStrategy().GetMoveDir(), 0);
}

TEST(PlayerShip, MeetsShowersOnOneSideOfTheSea) {
  SeaBattle battle;
  WeatherControl& weather = Scene().NewObject("Sky").Add<WeatherControl>();
  weather.showersFrom = 20;
  battle.Receive(TSM_UNINIT_ROLE{.Index = 1});   // a ship knows the sky under which she was made
  battle.AddShip(1, 1, "me", 11012, {0, 0, 0});
  CameraBattleEffect::CreateCameraBattleEffect();
  // The calls build on one another, each taking up the weather where the last one left it. Only x
  // decides the side: 0 is outside the showers and 30 is beyond showersFrom.
  const auto rainsAt = [&](float x, float seconds) {
    battle.Own().SetPosition({x, 0, 0});
    battle.Pass(seconds);
    return CameraBattleEffect::GetBattleRainStatus() == BattleRain::Show;
  };
  EXPECT_FALSE(rainsAt(0, 1));
  EXPECT_TRUE(rainsAt(30, 1));
  EXPECT_FALSE(rainsAt(0, 8));
  EXPECT_TRUE(rainsAt(30, 20));
  EXPECT_FALSE(rainsAt(30, 25));   // a shower ends, and a pause follows
}

TEST(PlayerShip, AGuideLimitsHowSheAims) {
  Duel battle;
  PlayerShipController& own = battle.Own();
  battle.LookAt(-90);
  ASSERT_TRUE(own.GetAimedAt());
  using Wishes = PlayerShipController::GuideWishes;
  // The swipe below goes right. DisableFireRotate alone freezes the range but lets the view turn;
  // with RotateLeft a swipe to the right is refused, and with RotateRight it is let through.
  for (const auto& [wishes, turns] : {std::pair(Wishes{}, true),
                                      {Wishes{.DisableFireRotate = true}, true},
                                      {Wishes{.DisableFireRotate = true, .RotateLeft = true}, false},
                                      {Wishes{.DisableFireRotate = true, .RotateRight = true}, true},
                                      {Wishes{.DisableFireRotate = true, .AimedActor = &own}, false}}) {
    own.Guide = wishes;
    // Both are read afresh in each round, because the swipe of the round before may have changed
    // them.
    const float view = own.GetViewRotation().y, range = battle.Range();
    own.FireRotate({40, -10});
    EXPECT_EQ(own.GetViewRotation().y != view, turns);
    EXPECT_EQ(battle.Range() != range, !wishes.DisableFireRotate);
  }
}

TEST(PlayerShip, HerRadarTurns) {
  Duel battle;
  Weak<SceneObject> radar;
  for (auto& part : battle.Own().GetActorBody()->Children())
    if (part->name.ends_with("_r")) radar = part.get();
  ASSERT_TRUE(radar);
  const float before = radar->Angles().y;
  battle.Pass(0.1f);
  // A tenth of a second gives 20 degrees, and the tolerance of 7 is about one frame's turn at 30
  // frames a second. Near keeps a pass through 360 from looking like a jump back.
  EXPECT_NEAR(Near(radar->Angles().y, before) - before, 20, 7);   // 200 degrees a second
}
