// A battle from its first message to its end: who takes part, how ships sail, what the server hears.
#include "core/doors/battle.h"
#include "battle/control/angles.h"
#include "battle/hud/news/GuideShipDescUILogic.h"
#include "core/stages/arena_connection.h"
#include "core/stages/run_flags.h"
#include "core/text/server_time.h"
#include "data/global/player/battle_totals.h"
#include "data/tables/switch_ids.h"
#include "engine/world/camera.h"
#include "tables/StdEffectNotify.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/sea_battle.h"

TEST(Battle, ShipsLieWhereTheyWereSentAndStayUntilTheyGo) {
  SeaBattle battle;
  // The fixture already has units 1 and 2, so this makes three ships, two of them in the player's
  // team. The height of 5 is dropped: ships are put at y = 0.
  battle.AddShip(3, 1, "friend", 12010, {30, 5, -40}, 90);
  EXPECT_EQ(Battle().GetAllShips().size(), 3u);
  EXPECT_EQ(Battle().GetTeamControllers().size(), 2u);
  EXPECT_EQ(battle.Ship(3)->GetPosition(), glm::vec3(30, 0, -40));
  EXPECT_NEAR(battle.Ship(3)->GetBodyRotation().y, 90, 0.1f);

  battle.Receive(ShipMessage(3, 12010, {0, 0, 0}));   // she is there already: her place isn't news
  EXPECT_EQ(battle.Ship(3)->GetPosition(), glm::vec3(30, 0, -40));
  // No role was announced for unit 9, so no ship may come of it. The count of 2 after unit 3
  // leaves proves that.
  battle.Receive(ShipMessage(9, 12010));   // nobody's
  battle.Receive(TSM_UNINIT_ROLE{.Index = 3});
  EXPECT_EQ(Battle().GetAllShips().size(), 2u);
  // Late messages may name a unit that is gone or never came. Nothing is checked afterwards;
  // getting through both without an error is the test.
  battle.Receive(TSM_DIE{.Index = 77});
  battle.Receive(TSM_MOVE{.Index = 77});
}

TEST(Battle, AnUnknownShipBorrowsAnother) {
  SeaBattle battle;
  // 99999 has no row in the ship table. The substitute 11001 must also be written into the
  // player's net info, so that the ship and her captain's data agree.
  battle.AddShip(3, 1, "friend", 99999, {});
  EXPECT_EQ(battle.Ship(3)->ShipData()->id, 11001);
  EXPECT_EQ(battle.Ship(3)->Player().NetInfo->Warship->Warship->StdWarShipID, 11001u);
}

TEST(Battle, AChangedShipTakesTheStateThatTheServerTells) {
  SeaBattle battle;
  // The captain comes without a ship, so the first ChangeWarship has to build one and not replace
  // one.
  battle.Receive(TSM_INIT_ROLE{.Index = 3, .Camp = 1, .Name = "friend", .RoleID = "friend"});
  const TSM_CHANGE_WARSHIP first{.RoleIndex = 3,
                                 .UnitIndex = 3,
                                 .Warship = TWarship{.StdWarShipID = 13010, .Rank = 1},
                                 .hp = 900,
                                 .Position = Coordinate3D{.px = 30}};
  Battle().ChangeWarship(first);
  ASSERT_TRUE(battle.Ship(3));
  EXPECT_EQ(battle.Ship(3)->ShipData()->id, 13010);
  EXPECT_EQ(Battle().GetShipControllerPosition(13010).x, 30);
  TSM_CHANGE_WARSHIP next = first;
  next.hp = 400;
  // The second change names the same ship with a new state. The count stays at 3, so she is
  // replaced and not added, and she is dead although hp is 400: the flag decides, not the hit
  // points.
  next.Dead = true;
  Battle().ChangeWarship(next);
  EXPECT_EQ(Battle().GetAllShips().size(), 3u);
  EXPECT_EQ(battle.Ship(3)->Player().CurHp(), 400);
  EXPECT_TRUE(battle.Ship(3)->IsDie());
}

TEST(Battle, ManyShipsAreBuiltOneByOneAndHearWhatCameMeanwhile) {
  SeaBattle battle;
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::ShipsEnterOneByOne, .active = 1});
  Datas<Arena>().ArenaLoadingInfo->map_mode = 4;
  // Units 3 to 7 arrive in the same instant. The first is built at once and the last still waits,
  // which the next two checks rely on.
  for (int unit = 3; unit < 8; ++unit) battle.AddShip(unit, 2, Format("r{0}", unit), 11010, {float(unit) * 30, 0, 0});
  EXPECT_TRUE(battle.Ship(3));
  EXPECT_FALSE(battle.Ship(7));
  // Unit 7 doesn't exist yet, so both messages have to be kept and applied once she is built. Her
  // 5 hit points must survive the death message, too.
  battle.Receive(TSM_DAMAGE{.Index = 7, .hp = 5});
  battle.Receive(TSM_DIE{.Index = 7, .BeKilledIndex = 1});
  battle.Pass(1);
  ASSERT_TRUE(battle.Ship(7));
  EXPECT_TRUE(battle.Ship(7)->IsDie());
  EXPECT_EQ(battle.Ship(7)->Player().CurHp(), 5);
}

TEST(Battle, HerSpeedBuildsUpAndAsternSheIsSlower) {
  SeaBattle battle;
  battle.Steer({0, 1});
  battle.Pass(20);
  const float ahead = battle.Own().GetShipMoveSpeed();
  EXPECT_NEAR(ahead, 7, 0.3f);   // property 5 / 100
  // At 7 units a second, 20 s would give 140 at most. The low bound of 60 leaves room for the time
  // she needs to gather speed.
  EXPECT_GT(battle.Own().GetPosition().z, 60);
  battle.LetGo();
  battle.Pass(15);
  EXPECT_EQ(battle.Own().GetShipMoveSpeed(), 0);
  battle.Steer({0, -1});
  battle.Pass(20);
  // Astern she reaches half her speed ahead, about 3.5. The value is positive in both directions.
  EXPECT_NEAR(battle.Own().GetShipMoveSpeed(), ahead / 2, 0.3f);
}

TEST(Battle, ReportsOfMovesLookAheadAndKeepTheirPace) {
  SeaBattle battle;
  battle.Steer({0, 1});
  battle.Pass(5);
  // The first five seconds bring her near full speed, and what was sent meanwhile is dropped, so
  // the count covers just the two seconds that follow. 14 to 20 reports in that time mean one
  // about every 0.10 to 0.14 s.
  battle.ForgetSent();
  battle.Pass(2, 1 / 30.f);
  const auto reports = battle.Sent<TCM_MOVE>();
  EXPECT_GE(reports.size(), 14u);
  EXPECT_LE(reports.size(), 20u);
  for (auto& report : reports) {
    // Bits 16 to 23 of Orientation hold the direction of the move.
    EXPECT_EQ(report.Orientation >> 16 & 255, 1u);   // ahead
    EXPECT_GT(report.position_z, report.current_z);
    // position is where she will be and current where she is. The look ahead stays under 0.3 s, at
    // 7.1 units a second about 2.1 units.
    EXPECT_LT(report.position_z - report.current_z, 0.3f * 7.1f);
  }
  battle.Own().SetAutoMoveDirectionStop();
  // No time passes between the order and this check, so the extra report can't come from the
  // regular pace.
  EXPECT_EQ(battle.Sent<TCM_MOVE>().size(), reports.size() + 1);   // orders are told at once
  battle.Receive(TSM_MOVE{.Index = 1});
  battle.ForgetSent();
  battle.Pass(1);
  EXPECT_TRUE(battle.Sent<TCM_MOVE>().empty());   // the server holds her
  // Setting her position also ends the hold: her heading changes at once, and reports flow again
  // in the second that follows.
  battle.Receive(TSM_RESET_POSITION{.Index = 1, .position_x = 10, .Orientation = 90});
  EXPECT_NEAR(battle.Own().GetBodyRotation().y, 90, 0.1f);
  battle.Pass(1);
  EXPECT_FALSE(battle.Sent<TCM_MOVE>().empty());
}

TEST(Battle, TheStickTurnsHerToWhereItPoints) {
  SeaBattle battle;
  // Headings run from +z towards +x, so the stick points to atan(1 / 0.05), about 87 degrees.
  battle.Steer({1, 0.05f});
  battle.Pass(40);
  EXPECT_NEAR(Near(battle.Own().GetBodyRotation().y, 90), 87, 5);   // to starboard
}

TEST(Battle, AnIslandStopsHerAndSheCanTurnAway) {
  SeaBattle battle;
  // Heading 90 is along +x, towards an island whose edge lies near x = 170. Her middle must stop
  // half a length short of it, with one unit of tolerance.
  battle.Receive(TSM_RESET_POSITION{.Index = 1, .position_x = 120, .Orientation = 90});
  battle.Own().SetAutoMoveDirectionFullSpeed();
  battle.Pass(30);
  // Running aground ends the automatic sailing, otherwise she would go on pushing against the
  // shore.
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None);
  EXPECT_LT(battle.Own().GetPosition().x, 170 - battle.Own().GetBodySize() / 2 + 1);
  EXPECT_GT(battle.Own().GetPosition().x, 140);
  // Being stopped must not trap her: going astern has to bring her back past x = 140.
  battle.Own().SetAutoMoveDirectionBack();
  battle.Pass(20);
  EXPECT_LT(battle.Own().GetPosition().x, 140);
}

TEST(Battle, SheFindsHerWayRoundAnIsland) {
  SeaBattle battle;
  battle.Receive(TSM_RESET_POSITION{.Index = 1, .position_x = 100, .Orientation = 90});
  // The straight line to the target runs through the island that stopped her in the test above.
  // Straight on, 200 units at 7 a second take about 29 s, so 90 s leave time for the detour.
  battle.Own().SetAutoMoveToTargetPosition({300, 0, 0});
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveToTarget);
  battle.Pass(90);
  EXPECT_LT(glm::distance(battle.Own().GetPosition(), glm::vec3(300, 0, 0)), 25);
  // Arriving ends the automatic sailing; within 25 units of the target is near enough.
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None);
}

TEST(Battle, OthersGlideAlongLateReports) {
  SeaBattle battle;
  const auto ship = battle.Ship(2);
  // Builds the report of a ship on a circle about (0, 0, 50): 0.14 radians a second at a radius of
  // 50 makes 7 units a second. current is her place at the given time, position the one 0.3 s
  // later, and the heading runs from the first to the second.
  const auto report = [](float seconds) {   // 7 units a second round a circle of 50
    const auto at = [](float time) {
      return glm::vec3(50 * std::sin(time * 0.14f), 0, 50 + 50 * std::cos(time * 0.14f));
    };
    const glm::vec3 now = at(seconds), soon = at(seconds + 0.3f);
    return TSM_MOVE{.Index = 2,
                    .position_x = soon.x,
                    .position_z = soon.z,
                    .Orientation = ShipMoveRemoteData::CompressRotate({1, HeadingOf(soon - now), 0, 0}),
                    .Speed = 7,
                    .current_x = now.x,
                    .current_z = now.z};
  };
  battle.Receive(report(0));
  battle.Pass(0.1f);   // from where she lay: too far to glide
  float next = 0;
  for (int frame = 0; frame < 600; ++frame) {
    const float now = frame / 30.f;
    if (now >= next) {
      battle.Receive(report(now));
      // The gaps look random but repeat in each run, from 0.05 s to 0.365 s. Frame 3, for example,
      // gives 3 * 7 % 10 = 1 and so 0.05 + 0.035 = 0.085 s.
      next = now + 0.05f + 0.35f * float(frame * 7 % 10) / 10;
    }
    const glm::vec3 before = ship->GetPosition();
    battle.Pass(1 / 30.f, 1 / 30.f);
    // At her own speed she moves 7 / 30, about 0.23 units, in a frame. Up to three times that is
    // allowed for catching up after a late report; more would be seen as a jump.
    EXPECT_LT(glm::distance(before, ship->GetPosition()), 3 * 7 / 30.f) << frame;
  }
}

TEST(Battle, AShipThatLiesStillStaysWhereSheIsAfterAPause) {
  SeaBattle battle;
  battle.Pass(0.2f);
  battle.Receive(TSM_MOVE{.Index = 2, .position_x = -100, .current_x = -100});
  // false means the game comes back from the pause. No frame passes before the check, so the ship
  // must be put at her last reported place at once.
  Battle().OnApplicationPause(false);
  EXPECT_EQ(battle.Ship(2)->GetPosition().x, -100);
}

TEST(Battle, EnemiesAreSeenWithinRangeOnly) {
  SeaBattle battle;
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Ship(2)->IsVisible());
  // position and current are the same, so she lies still there and nothing carries her back into
  // range.
  const auto jump = [&](float z) { battle.Receive(TSM_MOVE{.Index = 2, .position_z = z, .current_z = z}); };
  jump(390);   // the player sees 300
  battle.Pass(0.5f);
  EXPECT_TRUE(battle.Ship(2)->IsVisible());   // for another second
  battle.Pass(1);
  EXPECT_FALSE(battle.Ship(2)->IsVisible());
  jump(100);
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Ship(2)->IsVisible());
  // She lies at 100, well within range, so it is the server's word that hides her. Two seconds
  // cover the time for which she would still be shown.
  battle.Receive(TSM_SHIP_DISAPPEAR{.Index = 2});
  battle.Pass(2);
  EXPECT_FALSE(battle.Ship(2)->IsVisible());
}

TEST(Battle, TheSunkReportNothingAndComeBack) {
  SeaBattle battle;
  battle.Steer({0, 1});
  battle.Pass(5);
  battle.Receive(TSM_DAMAGE{.Index = 1, .hp = 0, .Damage = 20000});
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  // The same death told twice must change nothing: she goes on sinking on the spot, without
  // reports.
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.ForgetSent();
  const glm::vec3 place = battle.Own().GetPosition();
  battle.Pass(5);
  EXPECT_TRUE(battle.Sent<TCM_MOVE>().empty());
  EXPECT_NEAR(battle.Own().GetPosition().z, place.z, 0.1f);
  EXPECT_LT(battle.Own().GetPosition().y, -0.01f);
  // Her height is back at 0 in the same instant. The stick has been held since the start of the
  // test, so she sails on without a new order.
  battle.Receive(TSM_RELIVE{.Index = 1});
  EXPECT_EQ(battle.Own().GetPosition().y, 0);
  battle.Pass(5);
  EXPECT_GT(battle.Own().GetPosition().z, place.z + 5);
}

TEST(Battle, TheClockCountsDownFromTheStart) {
  // false leaves the battle unstarted, so the test sends the ready and start messages itself.
  SeaBattle battle(11012, false);
  EXPECT_EQ(Battle().GetGameTime(), "Wait");
  battle.Receive(TSM_READY{.Waittime = 5});
  battle.Steer({0, 1});
  battle.Pass(2);
  EXPECT_EQ(battle.Own().GetPosition().z, 0);   // not yet
  EXPECT_NEAR(Battle().GetGameWaitTime(), 3, 0.1f);
  // 66 s less the one that passes is 65, shown as 01:05.
  battle.Receive(TSM_START{.DurationTime = 66});
  battle.Pass(1);
  EXPECT_EQ(Battle().GetGameTime(), "01:05");
  // 65 + 6000 - 1 = 6064 s, which is 101:04. Minutes run on past 99 and don't turn into hours.
  battle.Receive(TSM_ADD_BATTLETIME{.add_time = 6000});
  battle.Pass(1);
  EXPECT_EQ(Battle().GetGameTime(), "101:04");
  // Only 0.1 s of frames pass, yet the 20 s of the clock count as well: 6064 - 20.1 is 6043.9 s,
  // or 100:43.
  gClock.startUnixMilliseconds += 20000;   // the client stood still so long
  battle.Pass(0.1f);
  EXPECT_EQ(Battle().GetGameTime(), "100:43");
  const std::uint64_t start = CurServerTime() - 7;   // the servers, too
  // The 20 s are added to what was left: 6043.8 + 20 = 6063.8 s, or 101:03. The time gone by,
  // though, is taken from starttimestamp, seven seconds before the present server time.
  battle.Receive(TSM_ADD_BATTLETIME{.add_time = 20, .timestamp = start + 6100, .starttimestamp = start});
  battle.Pass(0.1f);
  EXPECT_EQ(Battle().GetGameTime(), "101:03");
  EXPECT_EQ(Battle().GetGameLastTime(), 7);
  // The clock is shared beyond this battle, so it is put back.
  gClock.startUnixMilliseconds -= 20000;
  // The largest 32-bit number stands for no limit and has its own text. 99:99 is no upper bound,
  // as 101:04 was shown above.
  battle.Receive(TSM_START{.DurationTime = 0xffffffff});
  EXPECT_EQ(Battle().GetGameTime(), "99:99");
}

TEST(Battle, BeaconsAreExplainedWhereThereAreAny) {
  for (const auto& [mode, isExplained] :
       {std::pair(WARSHIP::emBattleType_CTF, true), {WARSHIP::emBattleType_PVE, false}}) {
    SeaBattle battle(11012, false);
    // The empty totals and the mode must be in place before TSM_START, because the guide is
    // expected within 0.2 s of it.
    Datas<BattleTotals>().UserInfoTotals[WARSHIP::E_TOTAL_TYPE_Global] = {};   // he has never fought
    Datas<Arena>().SetArenaBattleMode(mode);
    battle.Receive(TSM_START{.DurationTime = 600});
    battle.Pass(0.2f);
    EXPECT_EQ(GetUI<GuideShipDescUILogic>().IsVisible(), isExplained) << mode;
    if (!isExplained) continue;
    EXPECT_FALSE(IsShown(GetUI<GuideShipDescUILogic>(), "NextButton"));
    // Time alone brings the button but doesn't close the guide.
    battle.Pass(30);
    EXPECT_TRUE(IsShown(GetUI<GuideShipDescUILogic>(), "NextButton")) << "she stays until he has read it";
  }
}

TEST(Battle, TheCameraKeepsBehindHerAndComesBackFromOtherViews) {
  SeaBattle battle;
  battle.Steer({0, 1});
  battle.Pass(10);
  // A reference, not a copy, so the later checks read the camera's place as it moves.
  const SceneObject& eye = ActorController::GetCachedCamera().Object();
  // She sails along +z, so a positive difference in z means that the camera is behind her.
  const auto behind = [&] { return battle.Own().GetPosition().z - eye.position.z; };
  EXPECT_GT(behind(), 5);
  EXPECT_LT(behind(), 40);
  EXPECT_GT(eye.position.y, 2);
  battle.Own().TriggerCameraTopViewMode();
  battle.Pass(10);
  EXPECT_GT(eye.position.y, 100);
  battle.Own().TriggerCameraKickoffMode(false);   // ends the other
  EXPECT_FALSE(battle.Own().GetCamFollow()->CameraTopViewMode());
  battle.Pass(5);
  EXPECT_NEAR(ActorController::GetCachedCamera().fieldOfView, battle.Own().ShipData()->cam_fov, 1);
  // Asked again when the top view is already over, it must still leave the camera low behind the
  // ship.
  battle.Own().TriggerCameraKickoffMode(false);
  battle.Pass(10);
  EXPECT_LT(eye.position.y, 40);
}

TEST(Battle, OneBattleLeavesNothingToTheNext) {
  // The second round repeats the checks after the first was cleared: a ship left over would make
  // the count more than 2.
  for (int round = 0; round < 2; ++round) {
    SeaBattle battle;
    EXPECT_EQ(Battle().GetAllShips().size(), 2u);
    battle.Receive(TSM_REPORT_UPDATE{.RoleIndex = 2, .Report = {TReportField{.ID = 3, .Value = 4}}});
    EXPECT_EQ(Battle().GetNetPlayerInfo(2)->GetPlayerKillCount(), 4);
    Battle().Clear();
    EXPECT_FALSE(PlayerShipController::GetMainPlayerController());
    EXPECT_FALSE(Battle().GetNetPlayerInfo(2));
    // Unit 2 is gone after Clear, so a late death message must pass without effect.
    battle.Receive(TSM_DIE{.Index = 2});
  }
}

TEST(Battle, AfterAReconnectionShipsAndCaptainsAreAsTheServerSays) {
  constexpr int kBoat = 15011;
  SeaBattle battle;
  battle.AddShip(3, 2, "boat", kBoat, {-60, 0, 0});
  // The slot comes from the same message that the fixture builds for this boat, so it fits her
  // first weapon without a fixed number here.
  const std::uint32_t slot = ShipMessage(3, kBoat).Weapons.at(0)->EquipSlot;
  battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 3, .flags = {TFightFlag{.id = kCantMove, .value = true}}});
  battle.Receive(
      TSM_SUB_PROP_CHANGE{.UnitIndex = 3, .EquipSlot = slot, .flags = {TFightFlag{.id = kCantFire, .value = true}}});
  // Without this the last check on the weapon would pass even if the flag had never arrived.
  ASSERT_TRUE(battle.Ship(3)->GetWeaponBySlot(int(slot))->IsBroken());
  for (const bool isDived : {true, false}) {
    TSM_INIT_WARSHIP news = ShipMessage(3, kBoat);
    news.Dive = isDived;
    // The ship exists already, so this message updates her. It carries no flags, and that clears
    // both the one on the ship and the one on her weapon, while the dive follows the message down
    // and up again.
    battle.Receive(news);
    EXPECT_EQ(battle.Ship(3)->IsShipDivingDown(), isDived);
  }
  EXPECT_FALSE(battle.Ship(3)->NetFlagEnable(kCantMove)) << "that ended meanwhile";
  EXPECT_FALSE(battle.Ship(3)->GetWeaponBySlot(int(slot))->IsBroken());
  // The captain is known, too, but his report must still be taken over: field 3 is the number of
  // kills.
  battle.Receive(TSM_INIT_ROLE{.Index = 3, .Report = {TReportField{.ID = 3, .Value = 4}}, .RoleID = "boat"});
  EXPECT_EQ(Battle().GetNetPlayerInfo(3)->GetPlayerKillCount(), 4);
}

TEST(Battle, ItsScreenHearsOfFlagsFromTheStartOn) {
  SeaBattle battle;
  struct Ear : Tracked {
    void OnFlag() { ++flags; }
    int flags = 0;
  } ear;
  GameManager::RegisteMsgFunc({&ear, &Ear::OnFlag}, MsgType_Arena, MsgCmd_CreateDieFlag);
  // Clear takes the battle back to before its start. Flag 50 comes in that state and is kept
  // silently; TSM_START then announces it, and flag 51 is announced at once.
  Battle().Clear();
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 50});
  EXPECT_EQ(ear.flags, 0);
  battle.Receive(TSM_START{.DurationTime = 600});
  EXPECT_EQ(ear.flags, 1);
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 51});
  EXPECT_EQ(ear.flags, 2);
}

TEST(Battle, CuesAreHeardAtTheShipAndStartAgainOnlyWhereTheRulesSaySo) {
  SeaBattle battle;
  // Goes through the whole table, so a row whose sound can't be found fails here with its name.
  for (const auto [id, notice] : GetMetaDataMap<StdEffectNotify>())
    EXPECT_TRUE(battle.Own().AddLocEffectNotify(id)->clip) << notice->sound1 << " has no sound";
  const auto sighted = battle.Own().AddLocEffectNotify(kShipInSightNotice);
  battle.Pass(0.2f);
  // Asking for a cue that still plays returns the same sound, and its position past 0.1 s shows
  // that it wasn't started again.
  EXPECT_EQ(battle.Own().AddLocEffectNotify(kShipInSightNotice), sighted);
  EXPECT_GT(sighted->Seconds(), 0.1f);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  EXPECT_TRUE(battle.Own().AddLocEffectNotify(kShipSinksNotice)->IsPlaying());
  // An id without a row gives null, so callers have to check the result.
  EXPECT_FALSE(battle.Own().AddLocEffectNotify(-1));
}

TEST(Battle, TeammatesMarkTheMapAndIdlePlayersAreTakenAway) {
  SeaBattle battle;
  struct Ear : Tracked {
    void OnMark(const Any& place) { mark = place.Get<glm::vec3>(); }
    glm::vec3 mark{0};
  } ear;
  GameManager::RegisteMsgFunc({&ear, &Ear::OnMark}, MsgType_Arena, MsgCmd_UpdateMapNotice);
  battle.Receive(TSM_MAP_NOTICE{.RoleIndex = 2, .position_x = 5, .position_z = 6});
  EXPECT_EQ(ear.mark, glm::vec3(0)) << "an enemy's";
  battle.Receive(TSM_MAP_NOTICE{.RoleIndex = 1, .position_x = 5, .position_z = 6});
  // The map is flat: position_x and position_z become x and y of the mark, and z stays 0.
  EXPECT_EQ(ear.mark, glm::vec3(5, 6, 0));
  EXPECT_TRUE(IsTeammateInBattle("me"));
  EXPECT_FALSE(IsTeammateInBattle("foe"));

  // This notice concerns the player only when it names his own unit. For unit 2 the connection
  // setting stays as it was; for unit 1 it is switched off and a message is left to be shown.
  battle.Receive(TSM_NOTICE{.TemplateId = 999995, .UnitIndex = 2});
  EXPECT_TRUE(gRunFlags.AutoConnect);
  battle.Receive(TSM_NOTICE{.TemplateId = 999995, .UnitIndex = 1});
  EXPECT_FALSE(gRunFlags.AutoConnect);
  EXPECT_NE(ArenaFailedMsg, "");
  // Both values outlive the battle, so they are put back for the tests that follow.
  gRunFlags.AutoConnect = true;
  ArenaFailedMsg.clear();
}
