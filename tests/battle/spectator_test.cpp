// Looking on at somebody else's battle.
#include <SDL_keycode.h>

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/room.h"
#include "battle/hud/watching/WatchedShip.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/RemoteShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/swipe.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputBattleConnector.h"
#include "ui/gamepad/InputUIConnector.h"

namespace {
// Looks at battles through the eyes of somebody who has no ship, or whose ship is sunk, and checks
// whom the camera follows and what the screen shows of her. Watched stores the wanted player
// before any ship arrives and then starts the battle; WithScreen adds ways to read the HUD to
// whichever battle it is given, and Onlooker adds two more ships and a battle mode. Tests feed
// server messages or touches, let time pass so that the camera can arrive, and then compare. Input
// singletons outlive a battle, so tests that use the gamepad reset them at their end.
struct Watched : SeaBattle {   // a destroyer, and the carrier that the player wants to see
  // The wish is stored after the old battle is cleared and before the ships come, so that it is
  // known when she appears. ForgetSent drops what the start itself sent; from there on Sent holds
  // what the onlooker caused. The last three seconds let the camera reach her.
  explicit Watched(const std::string& wanted = "ann") {
    Battle().Clear();
    Datas<Arena>().GameWatch = PROTO_ROOM_WATCH::TSM_ENTER_WATCH{
        .battle_info = PROTO_ROOM_WATCH::TBattleInfo{.role_id = wanted}, .watch_type = PROTO_ROOM_WATCH::EWatchType(1)};
    AddShip(1, 1, "bob", 11010, {0, 0, 0});
    AddShip(2, 1, "ann", 14001, {0, 0, 150});
    Receive(TSM_START{.DurationTime = 600});
    ForgetSent();
    Pass(3);
  }
  // The controller isn't checked for null: call this only while a watched battle runs.
  GameWatchController& Watcher() { return *GameWatchController::GetGameWatchController(); }
  // The camera keeps some distance from its ship, hence the wide limit. The two ships lie 150
  // apart, more than 45 + 45, so the camera can't be near both at once.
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
  // Ignored while the spyglass is in use: the target stays ship 2. The view from above, which
  // comes next, ends the spyglass, and then the same call works.
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(1));
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(2).Get()) << "not through the spyglass";
  battle.Watcher().TriggerCameraTopViewMode();
  EXPECT_FALSE(battle.Watcher().GetCamFollow()->CameraKickoffMode());
  // No screen is open in this test, so the flag is set by hand.
  Datas<Arena>().IsGameWatch = true;   // as the screen has it
  battle.Pass(5);
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(1));
  battle.Pass(3);
  EXPECT_GT(ActorController::GetCachedCamera().Object().WorldPosition().y, 100) << "from ship to ship, still above";
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(2));
  // The second call leaves the view from above. Without it the camera would still be more than 100
  // high, and IsCameraNear, which allows 45, would fail below.
  battle.Watcher().TriggerCameraTopViewMode();

  // The followed ship is taken out of the battle; nobody switches by hand, so the watcher has to
  // find ship 1 itself.
  battle.Receive(TSM_UNINIT_ROLE{.Index = 2});
  battle.Pass(6);
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(1).Get());
  EXPECT_TRUE(battle.IsCameraNear({0, 0, 0}));
  // Nothing was forgotten since the constructor, so this covers all the switching above.
  EXPECT_TRUE(battle.Sent<TCM_MOVE>().empty());
  EXPECT_TRUE(battle.Sent<TCM_ROTATE>().empty());
}

TEST(Spectator, SeesOthersWhenWhomHeAskedForIsGone) {
  Watched battle("eve");
  EXPECT_FALSE(battle.Watcher().GetTargetShipController()) << "she may still come";
  // Until this event the watcher waits for the wanted player and has no target. Afterwards it
  // settles for a ship that is there.
  Dispatch(SM_INIT_END, "");
  battle.Pass(1);
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(1).Get());
}

TEST(Spectator, GoesAlongWithHerAircraftUntilTheyLand) {
  Watched battle;
  // One step of the flight: the bombers are at x and make for a point 50 further on. Steps are 4
  // long and take 0.2 seconds, which agrees with the speed of 20 that is reported.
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
  // The wish is uttered once, while no aircraft fly, and leaves the camera on the ship. It isn't
  // repeated after the start below: the camera then joins the bombers by itself.
  battle.Watcher().TriggerCameraAirforceView();
  EXPECT_TRUE(battle.Watcher().GetCamFollow()->IsCameraLookAtShip()) << "nobody is in the air";
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 2, .UnitIndex = 1020, .GroupIndex = BomberAirforce});
  // The last step is at x = 156, far more than 45 from the carrier, so being near the bombers
  // can't be mistaken for being near her.
  for (int i = 0; i < 40; ++i) report(4 * i);
  EXPECT_TRUE(battle.IsCameraNear(battle.Ship(2)->GetAirforceManager(BomberAirforce)->GetPosition()));
  battle.Receive(TSM_WARPLANE_LAND{.Index = 2, .GroupIndex = BomberAirforce, .UnitIndex = 1020});
  battle.Pass(6);
  EXPECT_TRUE(battle.IsCameraNear({0, 0, 150}));
}

TEST(Spectator, LooksThroughTheSpyglassToWhereHerGunsPoint) {
  Watched battle;
  battle.Watcher().SwitchGameWatchShipController(battle.Ship(1));
  // Her guns are turned before the spyglass is opened, so the first view has to be taken from them
  // and not from the camera's earlier heading.
  battle.Ship(1)->MeshComponent()->GetCachedAimedShipHead()->SetAngles({0, 70, 0});
  battle.Watcher().TriggerCameraKickoffMode(false);
  battle.Pass(3);
  const glm::vec3 view = AheadOf(ActorController::GetCachedCamera().Object());
  EXPECT_NEAR(HeadingOf(view), 70, 5);
}

TEST(Spectator, KeepsWhomSheFiresAtInTheSpyglassUntilHeSwipes) {
  // Degrees between where the camera looks and where ship 3 lies from it. Near brings the
  // difference close to 0, so that 358 counts as -2; the result keeps its sign, which is why the
  // last check takes std::abs.
  const auto offTarget = [](Watched& battle) {
    const SceneObject& eye = ActorController::GetCachedCamera().Object();
    return Near(HeadingOf(battle.Ship(3)->GetCenterPos() - eye.WorldPosition()) - HeadingOf(eye), 0);
  };
  // A player's ship tells her aim by TSM_ROTATE, one of the computer by a target position. The
  // spyglass has to find the foe either way.
  for (const bool isComputers : {false, true}) {
    SCOPED_TRACE(isComputers);
    Watched battle;
    battle.AddShip(3, 2, "foe", 11010, {150, 0, 0});
    battle.AddShip(4, 2, "her friend", 11010, {150, 0, 90});
    for (const int unit : {3, 4})
      battle.Receive(TSM_SHIP_APPEAR{.Index = std::uint32_t(unit), .Position = Coordinate3D{}});
    RemoteShipController& watched = dynamic_cast<RemoteShipController&>(*battle.Ship(1));
    battle.Watcher().SwitchGameWatchShipController(&watched);
    battle.Pass(1);
    // Neither aim is exact. Seen from the ship at 0 the foe lies at 90 degrees, while the message
    // says 88 and the point (155, 12) lies at about 85.6. An error below 0.5 therefore shows that
    // the view is turned to the ship and not to the aim. Pitch is the distance, 150, as a share of
    // the firing range.
    if (isComputers)
      watched.SetAiTargetPos({155, 0, 12});   // ahead of her
    else
      battle.Receive(TSM_ROTATE{.Index = 1, .Orientation = 88, .Pitch = 150 / watched.Player().MaxFiringRange()});
    battle.Watcher().TriggerCameraKickoffMode(false);
    battle.Pass(3);
    EXPECT_NEAR(offTarget(battle), 0, 0.5);
    // The foe sails 1.5 * 39 = 58.5 sideways, about 21 degrees as seen from the watched ship,
    // while no new aim is given. A view that stood still would miss the limit of 2 by far. She
    // also stays short of her friend at z = 90.
    for (int i = 0; i < 40; ++i) {
      battle.Ship(3)->SetPosition({150, 0, 1.5f * float(i)});
      battle.Pass(0.1f);
    }
    EXPECT_NEAR(offTarget(battle), 0, 2);
    battle.Pass(2);
    // A swipe by the onlooker gives the foe up; otherwise the view would be drawn back to her
    // during the next three seconds.
    watched.FireRotate({200, 0});
    battle.Pass(3);
    EXPECT_GT(std::abs(offTarget(battle)), 3) << "he looks at something else";
  }
}

TEST(Spectator, TurnsHisViewAsFarAtAnyFrameRate) {
  // The same swipe is made at each frame rate and has to turn the view by the same 13.3 degrees; a
  // turn that depended on the number of frames would differ from rate to rate.
  for (const float rate : kFramesASecond) {
    Watched battle;
    const SceneObject& view = *battle.Ship(2)->MeshComponent()->GetCamRotateShipHead();
    const float before = view.Angles().y;
    Swipe(battle, {200, 0}, rate, {-100, -80});
    // Near is given the old angle, so a turn across the full circle isn't read as one of almost
    // 360 degrees.
    EXPECT_NEAR(Near(view.Angles().y, before) - before, 13.3f, 1) << rate;
  }
}

TEST(Spectator, SeesWhatTheSideOfHerWhomHeFollowsSees) {
  Watched battle;
  battle.AddShip(3, 2, "foe", 11010, {0, 0, -390});
  battle.AddShip(4, 2, "her friend", 11010, {-390, 0, -390});
  // Ship 3 belongs to the second camp and ship 1 to the first. Going from one to the other has to
  // hide ships that were just visible as well as show the others.
  for (const int followed : {3, 1}) {
    SCOPED_TRACE(followed);
    battle.Watcher().SwitchGameWatchShipController(battle.Ship(followed));
    battle.Pass(3);
    for (const int unit : {1, 2, 3, 4})
      EXPECT_EQ(battle.Ship(unit)->IsVisible(), battle.Ship(unit)->GetCamp() == battle.Ship(followed)->GetCamp())
          << unit;
  }
}

// The whole screen, with what stands on a ship: her hit points, a fire, a skill.
template <class Battle>
struct WithScreen : Battle {
  static constexpr std::uint32_t kFire = 1, kSkill = 20603, kHull = 777;   // StdBuffer, StdSkill, hit points
  // The path starts at the battle screen, which must be open. A path that leads nowhere is
  // dereferenced all the same, so keep these names in step with the screen.
  SceneObject& Node(const char* name) { return *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); }
  // Cells that are switched off stay among the grid's children, so the size of the list would
  // count too many.
  int Shown(const char* grid) {   // cells
    return int(std::ranges::count_if(Node(grid).Children(), [](auto& cell) { return cell->IsActiveInHierarchy(); }));
  }
  // Gives any unit the three marks that ExpectMarkedShip looks for, whether she is followed or
  // not. The base class depends on the template parameter, so its members are found only through
  // this->.
  void Mark(std::uint32_t unit) {
    this->Receive(TSM_ADDBUFF{.UnitIndex = unit, .buff = TBuffInfo{.id = 1, .stdid = kFire, .dura = 90000}});
    this->Receive(TSM_CREATE_SKILL{
        .UnitIndex = unit,
        .skill_info = TSkillInfo{.StdSkillID = kSkill, .StdSkillRank = 1, .StdSkillLevel = 1, .count_left = 2}});
    this->Receive(TSM_DAMAGE{.Index = unit, .hp = kHull, .Damage = 10, .Sourceindex = 2});
    this->Pass(0.5f);
  }
  // Call it after Mark, once that ship is followed. It reads the skills below Watch, so it doesn't
  // suit modes that show them below PveWatch.
  void ExpectMarkedShip() {
    const std::string hull = TextOf(GetUI<BattleUILogic>(), "HPLabel");
    EXPECT_TRUE(hull.starts_with("777")) << hull;
    EXPECT_EQ(Shown("BadBuffers"), 1);
    EXPECT_GE(Shown("Watch/SkillGrid"), 1);
    EXPECT_FALSE(Node("Buttons").IsActiveInHierarchy()) << "there is nothing to fire";
    EXPECT_FALSE(Node("JoyStickDir").IsActiveInHierarchy());
  }
};
TEST(Spectator, SeesAllOfTheShipThatHeTaps) {
  WithScreen<Watched> battle;
  Open<BattleUILogic>();
  battle.Pass(1);
  // Marked while the other ship is followed: what happened to her before the tap has to show after
  // it, without new messages.
  battle.Mark(1);
  EXPECT_EQ(battle.Shown("BadBuffers"), 0) << "the first ship isn't on fire";
  Touch(&CellOf(GetUI<BattleUILogic>(), "MyTeamGrid", 0));
  battle.Pass(3);
  EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(1).Get());
  battle.ExpectMarkedShip();
}

// A spectator, or a player whose own ship is sunk: in battles of fleets and in those against the computer
template <class Battle>
struct Onlooker : WithScreen<Battle> {
  // Numbers that the ships already in the battle don't have; Watched uses 1 and 2.
  static constexpr std::uint32_t kCarrier = 5, kDestroyer = 6;
  // The mode is set before ReloadDatas, so that the screen is laid out for it. Each ship's place
  // is worked out twice from her number, 5 * 30 = 150 and 6 * 30 = 180, once to add her and once
  // to let her appear; the two must agree.
  explicit Onlooker(int mode) : isFleets(mode == WARSHIP::emBattleType_Die) {
    Datas<Arena>().SetArenaBattleMode(mode);
    for (const auto& [unit, name, ship] : {std::tuple(kCarrier, "eve", 14001), {kDestroyer, "joe", 11010}}) {
      this->AddShip(int(unit), 1, name, ship, {0, 0, 30.f * float(unit)});
      this->Receive(TSM_SHIP_APPEAR{.Index = unit, .Position = Coordinate3D{.pz = 30.f * float(unit)}});
    }
    // Where the player has a ship of his own, unit 1, he becomes an onlooker only when she is
    // sunk. The eight seconds below leave time for that change.
    if (PlayerShipController::GetMainPlayerController()) this->Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
    Open<BattleUILogic>().ReloadDatas();
    this->Pass(8);
  }
  // The same controls exist twice, below Watch for battles of fleets and below PveWatch for the
  // others.
  SceneObject& Of(const char* name) {
    return this->Node(Format("{0}/{1}", isFleets ? "Watch" : "PveWatch", name).c_str());
  }
  void Look(std::uint32_t unit) {
    WatchShip(this->Ship(int(unit)));
    this->Pass(3);
  }
  void Tap(const char* name) {
    Touch(&Of(name));
    this->Pass(3);
  }
  static float HeightOfCamera() { return ActorController::GetCachedCamera().Object().WorldPosition().y; }
  const bool isFleets;
};
// One walk through all views. Each step starts from the view that the last one left, so a step
// can't be moved or dropped without looking at those after it.
template <class Battle>
static void ExpectAllViews(int mode) {
  Onlooker<Battle> battle(mode);
  battle.Look(battle.kDestroyer);
  EXPECT_FALSE(battle.Of("WatchAircraft").IsActiveInHierarchy());
  battle.Look(battle.kCarrier);
  const auto looksAtShip = [] { return CameraSmoothFollow::Running()->IsCameraLookAtShip(); };
  battle.Tap("WatchAircraft");
  EXPECT_TRUE(looksAtShip()) << "all are aboard";
  battle.Ship(int(battle.kCarrier))->AirforceStartFly(BomberAirforce);
  battle.Pass(3);   // the camera goes along by itself
  // The camera has already left with the aircraft, so the first tap brings it back to the ship,
  // the second sends it out and the third brings it back again. The steps below thus start from
  // the ship.
  for (const bool isBack : {true, false, true}) {
    battle.Tap("WatchAircraft");
    EXPECT_EQ(looksAtShip(), isBack);
  }

  battle.Tap("WatchFromAbove");
  FollowShip(battle.Ship(int(battle.kCarrier)));
  battle.Pass(5);
  EXPECT_TRUE(battle.Node("SmallMap/WatchPoint").IsActive());
  const float height = battle.HeightOfCamera();
  // Scrolling brings the camera down by more than 40, but even five steps don't turn the view from
  // above into the spyglass.
  for (int step = 0; step < 5; ++step) OnScrolledPast(1);
  battle.Pass(5);
  EXPECT_LT(battle.HeightOfCamera(), height - 40);
  EXPECT_FALSE(CameraSmoothFollow::Running()->CameraKickoffMode());
  battle.Tap("WatchZoom");
  EXPECT_FALSE(battle.Node("SmallMap/WatchPoint").IsActive());
  EXPECT_TRUE(CameraSmoothFollow::Running()->CameraKickoffMode());
  // The key is held for a tenth of a second and let go. gHeldKeys is global: if it weren't
  // emptied, the key would stay down for whatever comes next.
  gHeldKeys = {SDLK_LSHIFT};
  battle.Pass(0.1f);
  gHeldKeys = {};
  battle.Pass(3);
  EXPECT_FALSE(CameraSmoothFollow::Running()->CameraKickoffMode()) << "keys find them, too";

  battle.Mark(battle.kCarrier);
  const auto& skills = battle.Of("SkillGrid").Children();
  const auto shown = std::ranges::find_if(skills, [](auto& cell) { return cell->IsActiveInHierarchy(); });
  // Guards the dereference below. It leaves this function only; the caller goes on with its next
  // battle.
  ASSERT_NE(shown, skills.end());
  // The finger stays down while the tip is read, because the tip goes away when it is lifted.
  PointerDown(0, *ClickPoint(*GetUIGameObject(**shown, "Key")));
  battle.Pass(0.5f);
  const auto tip = Scene().Find("SixStarShipSkillTipFrame");
  ASSERT_TRUE(tip && tip->IsActiveInHierarchy());
  EXPECT_NE(GetUIGameObject(*tip, "SkillName")->template Get<Label>()->text, "");
  EXPECT_NE(GetUIGameObject(*tip, "SkillDes")->template Get<Label>()->text, "");
  PointerUp(0, {0, 0});
  battle.Pass(0.5f);
  EXPECT_FALSE(tip->IsActiveInHierarchy());
}
TEST(Spectator, HasAllViewsOfWhomHeFollowsAndReadsWhatSheCanDo) {
  // Two modes, as they use different controls, and two kinds of onlooker: one who never had a
  // ship, and one who lost his.
  for (const int mode : {WARSHIP::emBattleType_Die, WARSHIP::emBattleType_PVE}) {
    SCOPED_TRACE(mode);
    ExpectAllViews<Watched>(mode);
    ExpectAllViews<Screened>(mode);
  }
}

TEST(Spectator, GoesFromShipToShipByGamepad) {
  constexpr int kR1 = 5;
  WithScreen<Watched> battle;
  Open<BattleUILogic>();
  battle.Pass(1);
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  GamepadState r1;
  r1.buttons[kR1] = true;
  // The watcher starts at ship 2, so the first press leads round to 1 and the second to 2. The
  // empty state in between releases the button; without it the second press would be no new one.
  for (const std::uint32_t next : {1, 2}) {
    pad.Update(r1);
    battle.Pass(0.1f);
    pad.Update({});
    battle.Pass(3);
    EXPECT_EQ(battle.Watcher().GetTargetShipController().Get(), battle.Ship(next).Get());
  }
  // Both live longer than the battle, and the next test must not inherit this pad.
  TSingleton<InputBattleConnector>::Reset();
  TSingleton<InputManagerCompat>::Reset();
}

TEST(Spectator, LeavesEveryKindOfBattleAtOnceAlsoByGamepad) {
  constexpr int kB = 1;
  for (const auto& [mode, way] : {std::pair(WARSHIP::emBattleType_Die, "Watch/QuiteButton"),
                                  {WARSHIP::emBattleType_MobaPVE, "PveInfoGuard/QuiteButton"},
                                  {WARSHIP::emBattleType_PVE, "PveInfo/ExitButton"},
                                  {WARSHIP::emBattleType_WorldBoss, "BossPveInfo/ExitButton"}})
    for (const bool isByPad : {false, true}) {
      SCOPED_TRACE(way);
      WithScreen<Watched> battle;
      Datas<Arena>().SetArenaBattleMode(mode);
      Open<BattleUILogic>().ReloadDatas();
      battle.Pass(1);
      auto& pad = TSingleton<InputManagerCompat>::GetInstance();
      GamepadState b;
      b.buttons[kB] = true;
      if (isByPad) {
        // The connector has to exist before the button is pressed. The empty state before the
        // press makes B go from up to down.
        InputUIConnector::Instance();
        pad.Update({});
        battle.Pass(1);
        pad.Update(b);
        pad.Update({});
      } else
        Touch(&battle.Node(way));
      // No time passes between the press and these checks: the request must go out at once, and
      // exactly once.
      EXPECT_EQ(battle.CountSent(CM_QUIT), 1);
      EXPECT_TRUE(Battle().IsGameEnd());
      TSingleton<InputBattleConnector>::Reset();
      TSingleton<InputUIConnector>::Reset();
      TSingleton<InputManagerCompat>::Reset();
    }
}

// There the mode has a list of friends of its own, and a way out beside it.
TEST(Spectator, OfATowerSeesEachFriendOnce) {
  WithScreen<Watched> battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_ClimbingTower);
  Open<BattleUILogic>().ReloadDatas();
  battle.Pass(1);
  // The screen has two places for friends and two for the way out. Adding up the visible ones
  // fails both when none is shown and when both are.
  int names = 0, waysOut = 0;
  for (auto& label : GetUI<BattleUILogic>().GetGameObject()->GetBelow<Label>())
    names += label->Object().name == "RoleName" && label->text == "bob" && label->Object().IsActiveInHierarchy();
  for (const char* way : {"Watch/WayOut", "PveInfo/WayOut"}) waysOut += battle.Node(way).IsActiveInHierarchy();
  EXPECT_EQ(names, 1);
  EXPECT_EQ(waysOut, 1);
}

TEST(Spectator, IsntTakenToAnotherShipByTheButtonThatFired) {
  constexpr int kR1 = 5;
  WithScreen<Screened> battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Zombie);
  // Another ship to go to; without her the onlooker would stay where he is in any case.
  battle.AddShip(3, 1, "ann", 11010, {0, 0, 150});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3, .Position = PROTO_ARENA_LOGIC::Coordinate3D{}});
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  GamepadState r1;
  r1.buttons[kR1] = true;
  // The button goes down while he still has his ship and isn't released before the checks. Held
  // through the sinking, it mustn't count as a press for the next ship.
  pad.Update(r1);
  battle.Pass(1);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(8);
  // The check below means something only if he has really become an onlooker.
  ASSERT_TRUE(Datas<Arena>().IsGameWatch);
  EXPECT_TRUE(PlayerShipController::GetActivePlayerController()->IsMainActor());
  TSingleton<InputBattleConnector>::Reset();
  TSingleton<InputManagerCompat>::Reset();
}

TEST(Spectator, IsWhoWasSunkForGood) {
  WithScreen<Screened> battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Zombie);
  battle.AddShip(3, 1, "ann", 11010, {0, 0, 150});
  battle.Receive(TSM_SHIP_APPEAR{.Index = 3, .Position = PROTO_ARENA_LOGIC::Coordinate3D{}});
  // She is marked before he looks on, so her marks have to be there when he taps her, in the
  // second cell after his own ship.
  battle.Mark(3);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(8);
  Touch(&CellOf(GetUI<BattleUILogic>(), "MyTeamGrid", 1));
  battle.Pass(3);
  battle.ExpectMarkedShip();
  // Camp 1 is his own. The result has to be that of his side, although his ship is sunk and he
  // follows another.
  battle.Receive(TSM_SEND_VICTORY_CAMP{.camp_id = 1});
  Battle().PlayerGameEnd(3);
  battle.Pass(1);
  EXPECT_TRUE(battle.Node("BattleFinishShow/Success").IsActiveInHierarchy()) << "his side has won";
}

TEST(Spectator, ReadsNoNameOfAFarShipThroughTheFleetsLists) {
  WithScreen<Screened> battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Zombie);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(8);
  battle.AddShip(3, 1, "ann", 11010, {0, 0, 150});
  int seen = 0;
  // She is led once round the sunken ship at a distance of 100, in 120 steps of 3 degrees, so that
  // her name crosses the screen wherever it can.
  for (int turn = 0; turn < 360; turn += 3) {
    battle.Ship(3)->SetPosition(battle.Ship(1)->GetPosition() + Ahead(float(turn)) * 100.f);
    battle.Pass(0.1f);
    const List<Bounds> names = HudPlaces::Around(battle.Node("LocalHUD")).Of(Floating::ShipBars);
    seen += !names.empty();
    for (const char* list : {"Watch/MyTeam", "Watch/EnemyTeam", "Watch/MyTeamGrid", "Watch/EnemeyTeamGrid"})
      for (const Bounds& name : names)
        EXPECT_FALSE(Overlap(name, BoundsOf(battle.Node(list), *GetUI<BattleUILogic>().GetGameObject())))
            << list << " at " << turn;
  }
  // Without any name on the screen the loops above would compare nothing and pass.
  EXPECT_GT(seen, 10);
}

TEST(Spectator, OfAStageReadsByWhomHeWasSunkAndThatOthersFightOn) {
  WithScreen<Screened> battle;
  // The test brings its own words, so that it doesn't depend on the translations.
  SetLocalText("ID_SunkBy", "sunk by {0}");
  SetLocalText("ID_Battle_OthersFightOn", "others fight on");
  constexpr int kStage = 9;
  // map_id below refers to this row, so both use kStage.
  SetMetaData(StdCampaignCheckPoint{.id = kStage});
  Datas<Arena>().ArenaLoadingInfo->map_id = kStage;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_MyCareer);
  GetUI<BattleUILogic>().ReloadDatas();
  // A friend who is still afloat: she is the reason for the second half of the note.
  battle.AddShip(3, 1, "mate", 11010, {0, 0, 150});
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(1);
  const SceneObject& words = battle.Node("SunkNote");
  EXPECT_TRUE(words.IsActiveInHierarchy());
  EXPECT_TRUE(words.Get<Label>()->text.starts_with("sunk by ")) << words.Get<Label>()->text;
  EXPECT_TRUE(words.Get<Label>()->text.ends_with("others fight on"));
}

TEST(Spectator, AboutTowersSeesBothFleetsAndHisOwnCountdownUntilHeIsBack) {
  Screened battle;
  Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_Moba);
  battle.AddShip(3, 1, "ann", 11010, {0, 0, 150});
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Receive(TSM_RELIVE_INFO_MOBA{.time = 28});
  battle.Pass(1);
  const auto& screen = GetUI<BattleUILogic>();
  EXPECT_TRUE(battle.Node("EnemeyTeamGrid").IsActiveInHierarchy());
  // 28 seconds were announced and one has passed, so his own cell, the first, shows 27.
  EXPECT_EQ(GetUIGameObject(CellOf(screen, "MyTeamGrid", 0), "ReliveTicker")->Get<Label>()->text,
            Localise("ID_Moba_Relive_Ticker", 27));
  battle.Receive(TSM_RELIVE{.Index = 1});
  battle.Pass(1);
  EXPECT_FALSE(battle.Node("MyTeamGrid").IsActiveInHierarchy());
}
