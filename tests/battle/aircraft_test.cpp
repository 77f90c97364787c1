// Aircraft: their models, how they fall, and a carrier's group from deck to deck.
#include "battle/aircraft/ShipAirforceManager.h"

#include <gtest/gtest.h>

#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/air_group_skills.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/traverse.h"
#include "core/random.h"
#include "core/scenes/layers.h"
#include "engine/sim/ray_cast.h"
#include "engine/world/light_line.h"
#include "engine/world/particle_effect.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/carrier_at_sea.h"
#include "ui/framework/lookup.h"

namespace {
// One aircraft without a group around it. The using-declaration makes the start and the single
// step of the fall public, so a test can drive the fall by hand, without a battle.
struct Plane : AirforceController {
  Plane() { Init(nullptr, &Scene().Adopt(NewPlaneModel("plane")), ""); }
  using AirforceController::DieDropUpdate, AirforceController::StartDieDrop;
};
}

TEST(Aircraft, ANewOneIsWholeAndCanBeAimedAt) {
  ResetScene();
  Plane plane;
  plane.SetPosition({0, 12, 0});
  Scene().Frame();
  EXPECT_EQ(plane.CurHp(), 1000);
  EXPECT_EQ(plane.HpAmount(), 1);
  EXPECT_TRUE(plane.IsVisible());
  // The model has exactly one firing position: index 0 finds it, and index 1 has to come back
  // empty instead of repeating the first.
  EXPECT_TRUE(plane.MeshComponent()->GetCachedFirePos(0));
  EXPECT_FALSE(plane.MeshComponent()->GetCachedFirePos(1));
  // Aiming and the aircraft layer use different masks, and the plane has to be found through both.
  // The ray runs along z at x = 0, a little above the plane's own height of 12, and the actor
  // behind the struck object must be this very plane.
  for (const std::uint32_t mask : {kAimMask, MaskOf(LAYER_AIRFORCE)}) {
    const RayHit hit = LineCast({0, 12.2f, -20}, {0, 12.2f, 20}, mask);
    ASSERT_TRUE(hit);
    EXPECT_EQ(ActorOf(hit.object).Get(), &plane);
  }
}

TEST(Aircraft, ShotDownItReachesTheWaterInTime) {
  ResetScene();
  Plane plane;
  plane.SetPosition({0, 20, 0});
  // No frame runs in this test, so the length of a step is set by hand. 80 steps of 0.05 make 4
  // seconds: 20 units down at 5 a second, and 40 ahead at 10 a second.
  gClock.smoothDelta = 0.05f;
  plane.StartDieDrop({0, 0, 1});
  for (int i = 0; i < 80; ++i) plane.DieDropUpdate();
  EXPECT_NEAR(plane.GetPosition().y, 0, 0.01f);   // 5 units a second
  EXPECT_NEAR(plane.GetPosition().z, 40, 0.1f);
  // The pitch is checked at the end as well, because a plane that dives has to lie level again
  // once it is at the water.
  EXPECT_NEAR(plane.GetTransform()->Angles().x, 0, 0.1f);
}

TEST(Aircraft, TheirCarrierSailsOnWhileThePlayerSteersThem) {
  CarrierAtSea battle;
  // Six seconds of full stick give the hull way before the take-off. The stick is then turned
  // sideways for the planes, and 15 seconds later the ship must still be moving, so the change of
  // view may not stop her.
  battle.Steer({0, 1});
  battle.Pass(6);
  battle.TakeOff();
  battle.Pass(3);
  battle.Steer({1, 0});
  battle.Pass(15);
  ASSERT_TRUE(battle.Own().IsCameraAirforceView());
  EXPECT_GT(battle.Own().GetShipMoveSpeed(), 1);
}

TEST(Aircraft, NobodyMansTheFlakGunsWhileThePlayerIsWithThem) {
  constexpr int kCarrier = 4, kSpecial = 6;
  CarrierAtSea battle(TorpedoAirforce, 14013);
  battle.Pass(0.5f);
  const auto isShown = [](const char* control) {
    return GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), control)->IsActive();
  };
  // The control has to be there before the take-off, otherwise its absence later would prove
  // nothing.
  EXPECT_TRUE(isShown("OpenAntiAircraftGun"));
  battle.TakeOff();
  battle.Pass(3);
  ASSERT_TRUE(battle.Own().IsCameraAirforceView());
  for (const int type : {kSpecial, kCarrier}) {   // what she is
    // The type is changed in the ship's own data row, which is const to the game, hence the cast.
    // kSpecial comes first and kCarrier last, so the row is left with kCarrier when the loop ends.
    const_cast<StdWarship&>(*battle.Own().Player().ShipData).type = type;
    battle.Pass(0.2f);
    EXPECT_FALSE(isShown("OpenAntiAircraftGun"));
    // The zoom control goes by one of two names, so either counts. It has to be shown for kSpecial
    // and hidden for kCarrier, while the flak button is gone for both.
    EXPECT_EQ(isShown("CamZoom") || isShown("CamZoomL"), type == kSpecial);
  }
}

TEST(Aircraft, TheServerChangesHowLongLostOnesTake) {
  CarrierAtSea battle;
  // Times come in thousandths of a second, so 12000 becomes 12. Property 40 belongs to the torpedo
  // planes and 41 to the bombers, and sent to the ship they must reach every plane of that group.
  battle.Own().UpdateNetPropertys({{40, 12000}, {41, 9000}});
  for (const auto& [type, seconds] : {std::pair(TorpedoAirforce, 12.f), {BomberAirforce, 9.f}})
    for (auto& plane : battle.Own().GetAirforceManager(type)->Planes()) EXPECT_EQ(plane->ReliveCD, seconds) << type;
  PlayerAirForceController& fighter = *battle.Own().GetAirforceManager(Fighter)->Planes()[0];
  fighter.UpdateNetPropertys({{42, 7000}});
  // Sent to the plane itself, a property of another kind must be passed over: 42 has set 7
  // seconds, and 41 may not turn them into 9.
  fighter.UpdateNetPropertys({{41, 9000}});   // that of bombers
  EXPECT_EQ(fighter.ReliveCD, 7);
}

TEST(Aircraft, AGroupGoesOutAttacksAndStandsOnDeckAgain) {
  CarrierAtSea battle;
  const int planes = int(battle.Group().Planes().size());
  // With a single plane, one message for each plane and one for the whole group would give the
  // same count, and the checks below could not tell them apart.
  ASSERT_GE(planes, 2);
  battle.TakeOff();
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_TAKEOFF>().size(), 1u);
  battle.Pass(3);
  EXPECT_EQ(battle.Group().GetLiveAirforceCount(), planes);
  EXPECT_TRUE(battle.Own().IsCameraAirforceView());
  // The line of light has to end at the enemy ship. Both ends of the comparison are flattened, so
  // only the place on the water counts and not the height.
  const auto lights = Scene().Find("_3D_Line_");
  ASSERT_TRUE(lights && lights->IsActive());
  EXPECT_NEAR(glm::distance(Flat(lights->Get<LightLine>()->to), Flat(battle.Ship(2)->GetCenterPos())), 0, 1);
  EXPECT_GT(battle.Group().Planes()[0]->GetPosition().y, 5);
  EXPECT_GE(battle.Sent<TCM_WARPLANE_MOVE>().size(), 10u);

  battle.Press();
  battle.Pass(2.5f);
  EXPECT_EQ(battle.Sent<TCM_ATTACK>().size(), std::size_t(planes));   // a torpedo each
  // With the torpedoes gone the same button sends the group home. The loop gives it 60 halves of a
  // second, so 30 seconds, and stops as soon as it is on deck.
  battle.Press();
  for (int i = 0; i < 60 && !battle.Group().IsInShip(); ++i) battle.Pass(0.5f);
  ASSERT_TRUE(battle.Group().IsInShip());
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_LAND>().size(), 1u);
  // The whole flight as reported to the others, each step once and in order: 1 comes with the
  // take-off, 4 with the press that attacks, and 5, 2 and 3 follow from the drop to the landing.
  EXPECT_EQ(battle.Steps(), (List<int>{1, 4, 5, 2, 3}));
  // No time passes between this move and the check, so planes on deck have to be carried along at
  // once and not by a later update.
  battle.Own().SetPosition({50, 0, 50});   // they go along with her
  EXPECT_LT(glm::distance(battle.Group().Planes()[0]->GetPosition(), battle.Own().GetPosition()), 20);
  battle.Pass(0.5f);
  EXPECT_TRUE(battle.Own().IsCameraLookAtShip());
}

TEST(Aircraft, TheStickSteersThemWhileTheCameraIsWithThem) {
  CarrierAtSea battle;
  battle.Own().SetAutoMoveDirectionFullSpeed();
  battle.TakeOff();
  battle.Pass(6);
  ASSERT_TRUE(battle.Own().IsCameraAirforceView());
  const auto heading = [](const SceneObject& object) { return HeadingOf(AheadOf(object)); };
  const float before = heading(*battle.Group().GetTransform()), hull = battle.Own().GetBodyRotation().y;
  battle.Steer({1, 0});
  battle.Pass(1.5f);
  // Near brings the difference to the turn closest to 0, so a group that goes from 350 to 10
  // degrees counts as 20 to starboard and not as 340 to port.
  EXPECT_GT(Near(heading(*battle.Group().GetTransform()) - before, 0), 10);
  // The same stick must not reach the hull: its heading stays within half a degree, and the order
  // for full speed given before the take-off is still in force.
  EXPECT_NEAR(battle.Own().GetBodyRotation().y, hull, 0.5f);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveFrontFull) << "she keeps her order";
}

TEST(Aircraft, LostPlanesFallAndStayAwayUntilTheServerSendsNewOnes) {
  CarrierAtSea battle;
  battle.TakeOff();
  battle.Pass(3);
  const Ref<PlayerAirForceController> plane = battle.Group().Planes()[1];
  const TSM_WARPLANE_DIE loss{.UnitIndex = 1, .EquipSlot = std::uint32_t(plane->RemoteIndex), .BeKilledIndex = 2};
  battle.Receive(loss);
  // The same loss is told twice on purpose. The second message must neither start the fall anew
  // nor bring the plane back.
  battle.Receive(loss);
  battle.Pass(6);
  EXPECT_LT(plane->GetPosition().y, 0.1f);
  // Six seconds are enough for the fall, after which the plane has to be switched off, not left
  // floating on the water.
  EXPECT_FALSE(plane->GetTransform()->IsActive());
  battle.Own().OnDie();   // the others too: nowhere to land
  EXPECT_TRUE(battle.Group().IsInShip());
  // A revived ship does not bring her lost planes along. Each one stays dead until a message names
  // its slot, which is why the check stands between the two.
  battle.Own().OnRevive(true, 0);
  EXPECT_TRUE(plane->IsDie());
  battle.Receive(TSM_WARPLANE_REILVE{.UnitIndex = 1, .EquipSlot = std::uint32_t(plane->RemoteIndex), .ReLiveType = 1});
  EXPECT_FALSE(plane->IsDie());
  EXPECT_TRUE(plane->GetTransform()->IsActive());
}

TEST(Aircraft, WhatABuffShowsOnThemComesAndGoesWithThem) {
  constexpr std::uint32_t kUnit = 1010, kEscort = 212;
  CarrierAtSea battle;
  // This message ties the number kUnit to the torpedo group. The buff below is addressed to that
  // number, and without the tie it could not be led to the group.
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 1, .UnitIndex = kUnit, .GroupIndex = TorpedoAirforce});
  const auto effects = [&] { return battle.Group().GetTransform()->GetBelow<ParticleEffect>().size(); };
  SeaBattle::Ear told(MsgCmd_PlayerAttackHitBufferInfo);
  battle.Receive(TSM_ADDBUFF{.UnitIndex = kUnit, .buff = TBuffInfo{.id = 5, .stdid = kEscort, .dura = 9000}});
  // The buff is kept by the ship's own manager under the Airforce type, not by the group. It is
  // looked up by its table id 212, but the server takes it away by its running number 5.
  EXPECT_TRUE(battle.Own().ABufferManager().GetBufferById(kEscort, BufferType::Airforce));
  EXPECT_EQ(told.count, 1);
  EXPECT_EQ(effects(), 0u) << "they stand on deck";
  battle.TakeOff();
  // The buff came while they were on deck, so the take-off itself has to bring up the effect that
  // was held back until then.
  EXPECT_EQ(effects(), 1u);
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 1, .UnitIndex = 1013, .GroupIndex = Fighter});
  EXPECT_EQ(effects(), 1u) << "fighters have none";
  battle.Receive(TSM_DELBUFF{.UnitIndex = kUnit, .id = 5});
  EXPECT_FALSE(battle.Own().ABufferManager().GetBufferById(kEscort, BufferType::Airforce));
  // This buff is on the ship, number 1, and not on the group, yet the planes in the air have to
  // show it too.
  battle.Receive(TSM_ADDBUFF{.UnitIndex = 1, .buff = TBuffInfo{.id = 4, .stdid = kEscort, .dura = 9000}});
  EXPECT_EQ(effects(), 1u) << "that of their ship";
  // Going back takes the effect off the group even though the ship still has her buff.
  battle.Group().AirforceGoBackToShip(true);
  EXPECT_EQ(effects(), 0u);
}

TEST(Aircraft, TorpedoesSpreadLikeAFan) {
  // Offsets by the plane's place in the group, in multiples of its TorpedoAngle: plane 0 drops
  // straight ahead, plane 4 two steps to one side and plane 5 two steps to the other.
  constexpr int kFan[] = {0, -1, 1, 0, -2, 2, -1, 1, 0};
  CarrierAtSea battle;
  battle.TakeOff();
  battle.Pass(3);
  battle.Press();
  battle.Pass(2.5f);
  for (auto& sent : battle.Sent<PROTO_ACTION::TCM_ACTION>()) {
    const auto step = CarrierAtSea::StepOf(sent);
    // Every step of the flight is sent with the same message, so those before the drop are passed
    // over.
    if (step.TorpedoFlyState != AirforceGroupSkillAction::Drops) continue;
    ASSERT_EQ(step.FireSkillID.size(), battle.Group().Planes().size());
    for (std::size_t i = 0; i < step.FireSkillID.size(); ++i) {
      // The lists in the message run in the order of dropping. FireSkillID says which plane each
      // entry belongs to, and the fan has to be looked up by that number and not by the entry's
      // place.
      const int plane = step.FireSkillID[i];
      const float course = HeadingOf(*battle.Group().GetTransform());
      // TargetPos holds a direction here, so its heading can be set against the group's course.
      // With a TorpedoAngle of 3, for example, plane 5 would have to be 6 degrees off.
      EXPECT_NEAR(Near(HeadingOf(step.TargetPos[i]) - course, 0),
                  kFan[plane] * battle.Group().Planes()[plane]->TorpedoAngle, 0.1f);
    }
    return;
  }
  // The loop leaves the test at the first drop it finds, so this line is reached only when there
  // was none. Without it the test would pass with nothing checked.
  ADD_FAILURE() << "nothing was dropped";
}

TEST(Aircraft, TorpedoesWearTheirShipsPaintAndBombsDont) {
  constexpr int kGoldPaint = 6003, kGoldTorpedo = 2203, kBomb = 1003;
  for (const EAirforceType type : {TorpedoAirforce, BomberAirforce}) {
    CarrierAtSea battle(type);
    // The paint is put on after the planes have been made, so a bullet chosen once at their
    // creation would still be the plain one.
    battle.Own().Player().NetInfo->Warship->Skins = {kGoldPaint};
    EXPECT_EQ(battle.Group().Planes()[0]->ASkillManager().GetSkillByIndex(0)->BulletInfo()->id,
              type == TorpedoAirforce ? kGoldTorpedo : kBomb);
  }
}

TEST(Aircraft, ASecondPressWaitsAndNoneAttacksWithoutLeave) {
  CarrierAtSea battle;
  battle.TakeOff();
  battle.Pass(3);
  // A count of 0 takes away the leave to attack. The press that follows must do nothing at all,
  // not even turn the group for home as it does after a drop.
  battle.Receive(TSM_WARPLANE_ATTACK_COUNT{.UnitIndex = 1, .GroupIndex = TorpedoAirforce, .Count = 0});
  battle.Press();
  battle.Pass(1.2f);
  EXPECT_EQ(battle.Steps(), List<int>{1}) << "neither an attack nor the way home";
  battle.Receive(TSM_WARPLANE_ATTACK_COUNT{.UnitIndex = 1, .GroupIndex = TorpedoAirforce, .Count = 1});
  battle.Press();
  // No time passes between these two presses. The first one attacks, and the second must not be
  // taken for the order to go home, or a further step would follow the 4.
  battle.Press();
  EXPECT_EQ(battle.Steps(), (List<int>{1, 4}));
}

TEST(Aircraft, WithoutInputTheyKeepTheirCourse) {
  for (const bool isAtTheHelm : {false, true}) {   // of his ship, and not with them
    CarrierAtSea battle;
    // The ship's view is turned 90 degrees away from her bow before the start. A group that took
    // its course from the view and not from the deck would be off by that much.
    battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, 90, 0});   // he looks to starboard
    const float deck = HeadingOf(*battle.Own().GetActorBody());
    battle.TakeOff();
    battle.Pass(4);
    // This call switches the view to and fro, so here it brings the player back to the ship while
    // the planes fly on. In the first round he stays with them and leaves the stick alone.
    if (isAtTheHelm) battle.Own().TriggerCameraAirforceView();
    battle.Pass(20);
    EXPECT_EQ(battle.Own().IsCameraLookAtShip(), isAtTheHelm);
    // Near picks the turn closest to the deck's heading, so a course of 359 against a deck of 0 is
    // one degree off and not 359.
    EXPECT_NEAR(Near(HeadingOf(*battle.Group().GetTransform()), deck), deck, 1);
  }
}

TEST(Aircraft, AfterTheDropAPressSendsThemHomeFromTheShipToo) {
  CarrierAtSea battle;
  battle.TakeOff();
  battle.Pass(3);
  battle.Press();
  battle.Pass(2.5f);
  battle.Own().TriggerCameraAirforceView();
  battle.Pass(0.5f);
  ASSERT_FALSE(battle.Own().IsCameraAirforceView());
  EXPECT_TRUE(battle.Button().IsReady());
  // Once the torpedoes are gone, a press from the ship is an order to the planes and leaves the
  // view where it is. Before the drop it would take the player to them instead.
  battle.Press();
  battle.Pass(0.1f);
  EXPECT_EQ(battle.Group().GetAirforceState(), AirforceState_Back);
  EXPECT_FALSE(battle.Own().IsCameraAirforceView());
}

TEST(Aircraft, ATouchLeadsToThemFirstAndNeverDropsByTheWay) {
  CarrierAtSea battle;
  battle.TakeOff();
  battle.Pass(2.1f);
  ASSERT_TRUE(battle.Own().IsCameraAirforceView());
  // After 2.1 seconds the view has just come to the planes, and a press so early is ignored. With
  // the 3 seconds that the other tests wait, the first press attacks.
  battle.Press();
  battle.Pass(1);
  EXPECT_EQ(battle.Steps(), List<int>{1}) << "he has only just come there";
  battle.Own().TriggerCameraAirforceView();
  battle.Pass(0.5f);
  ASSERT_FALSE(battle.Own().IsCameraAirforceView());
  // From the ship the first press only brings the view over. The next one comes 0.1 seconds later
  // and is ignored like the early one above, so only the one a second after that attacks.
  battle.Press();
  battle.Pass(0.1f);
  EXPECT_TRUE(battle.Own().IsCameraAirforceView());
  battle.Press();
  battle.Pass(1);
  EXPECT_EQ(battle.Steps(), List<int>{1});
  battle.Press();
  EXPECT_EQ(battle.Steps(), (List<int>{1, 4}));
}

TEST(Aircraft, OnePressDropsOnAnEmptySeaToo) {
  CarrierAtSea battle;
  // The enemy is put 400 units off, far from the group. One press has to be enough even so, with
  // no target to lock on and no second press to confirm.
  battle.Ship(2)->SetPosition({-400, 0, 0});
  battle.TakeOff();
  battle.Pass(3);
  battle.Press();
  EXPECT_EQ(battle.Steps(), (List<int>{1, 4}));
}

TEST(Aircraft, RearmedInTheAirTheyAttackAtOnce) {
  CarrierAtSea battle;
  battle.TakeOff();
  battle.Pass(3);
  battle.Press();
  battle.Pass(8);
  // Eight seconds are left for every torpedo of the first attack to be told. The group is not sent
  // home meanwhile, so the new load reaches it in the air, and the same number has to follow.
  const std::size_t before = battle.Sent<TCM_ATTACK>().size();
  battle.Receive(PROTO_ARENA_SKILL::TSM_SKILL_PlaneReload{.UnitIndex = 1});
  battle.Receive(TSM_WARPLANE_ATTACK_COUNT{.UnitIndex = 1, .GroupIndex = TorpedoAirforce, .Count = 1});
  battle.Pass(0.5f);
  battle.Press();
  battle.Pass(3);
  EXPECT_EQ(battle.Sent<TCM_ATTACK>().size(), 2 * before);
}

TEST(Aircraft, BombsStrikeTheSurerTheNearerTheyFall) {
  struct Case {
    float distance;
    int least, most;   // of 300 bombs
  };
  SeaBattle battle(14001);
  // Seeded once for all cases, so each run draws the same numbers. A case that is added or moved
  // changes what the later ones draw.
  SeedRandom(7);
  // Within a radius of 50, all 300 strike at 10 units, 50 to 70 in a hundred at 20, 30 to 50 in a
  // hundred at 40, and none at the rim itself.
  for (const Case& one : {Case{10, 300, 300}, Case{20, 150, 210}, Case{40, 90, 150}, Case{50, 0, 0}}) {
    battle.ForgetSent();
    for (int i = 0; i < 300; ++i) {
      const auto bomb = BulletManager::Spawn(GetMetaData<StdBullet>(1003), -1);
      bomb->mMaxRadius = 50;
      const glm::vec3 place = Flat(battle.Ship(2)->GetPosition()) + glm::vec3(one.distance, 0, 0);
      // The bomb starts one unit above the place where it lands, so the fifth of a second below is
      // enough for all of them to come down.
      bomb->Fire(&battle.Own(), 1000, place + glm::vec3(0, 1, 0), place);
    }
    battle.Pass(0.2f);
    const auto hits = battle.Sent<TCM_ATTACK_OK>();
    EXPECT_GE(int(hits.size()), one.least) << one.distance;
    EXPECT_LE(int(hits.size()), one.most) << one.distance;
    if (!hits.empty()) {
      EXPECT_EQ(hits[0].Targets[0]->Index, 2u);
    }
  }
}

TEST(Aircraft, AnIslandEndsAGroupAndTheServerHearsOfItOnce) {
  CarrierAtSea battle;
  SceneObject& cliff = Scene().NewObject("Cliff");
  cliff.position = {0, 0, 150};
  cliff.layer = LAYER_BUNKER;
  // A wall 400 wide and 60 high across the group's way, so that no plane passes beside or above
  // it.
  cliff.Add<Collider>().size = {400, 60, 20};
  battle.TakeOff();
  battle.Pass(12);
  // Several planes meet the wall, but the group reports it with one message. The planes are lost
  // only when the server answers for each slot.
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_DASH>().size(), 1u);
  for (auto& plane : battle.Group().Planes())
    battle.Receive(TSM_WARPLANE_DIE{.UnitIndex = 1, .EquipSlot = std::uint32_t(plane->RemoteIndex)});
  // The ear is put up after the losses have been received, so it counts only what the group's next
  // updates tell: once, and not again in each frame.
  SeaBattle::Ear told(MsgCmd_AllAirforceDie);
  battle.Pass(0.5f);
  EXPECT_EQ(told.count, 1);
  EXPECT_TRUE(battle.Group().IsInShip());
}

TEST(Aircraft, ARefusedTakeOffMayBeAskedForAgainAfterTheNextNewPlane) {
  CarrierAtSea battle;
  const auto slot = std::uint32_t(battle.Group().Planes()[0]->RemoteIndex);
  battle.Receive(TSM_WARPLANE_DIE{.UnitIndex = 1, .EquipSlot = slot});
  battle.Press();
  battle.Pass(2);
  // Two seconds after the first request the answer is still open, so this press sends nothing.
  battle.Press();
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_TAKEOFF>().size(), 1u) << "the server doesn't answer";
  // A new plane ends the waiting, and the next press may ask again. Without such news, the six
  // seconds further down have to do the same.
  battle.Receive(TSM_WARPLANE_REILVE{.UnitIndex = 1, .EquipSlot = slot, .ReLiveType = 1});
  battle.Pass(2);
  battle.Press();
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_TAKEOFF>().size(), 2u);
  battle.Pass(6);
  battle.Press();
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_TAKEOFF>().size(), 3u) << "no plane is new, but the question may be lost";
  battle.Grant();
  EXPECT_FALSE(battle.Group().IsInShip());
}

TEST(Aircraft, TheServerCallsThePlayersFightersHome) {
  CarrierAtSea battle(Fighter);
  const auto back = [&](std::uint32_t status) {   // he comes back into the battle
    // The status in this message puts the group straight into that state, in the air and at the
    // given place, without a take-off.
    battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 1,
                                     .UnitIndex = 1040,
                                     .GroupIndex = Fighter,
                                     .Position = PROTO_ARENA_LOGIC::Coordinate3D{.py = 12, .pz = 90},
                                     .status = status});
    return battle.Group().GetAirforceState();
  };
  EXPECT_EQ(back(AirforceState_StopAttack), AirforceState_StopAttack);
  battle.Receive(TSM_WARPLANE_LAND{.Index = 1, .GroupIndex = Fighter, .state = 1});
  EXPECT_EQ(battle.Group().GetAirforceState(), AirforceState_Back);
  // With state 1 the same message only calls them back. Without it, it means that they have
  // landed, and the group is on deck at once.
  battle.Receive(TSM_WARPLANE_LAND{.Index = 1, .GroupIndex = Fighter});
  EXPECT_TRUE(battle.Group().IsInShip());
  EXPECT_EQ(back(AirforceState_Back), AirforceState_Back);
}

TEST(Aircraft, ACarrierSunkBeforeTheAnswerLaunchesAgainOnceSheIsBack) {
  CarrierAtSea battle;
  battle.Press();
  battle.Own().OnDie();
  // The leave to start comes when the ship is already sunk, and has to be dropped. The open
  // request must be forgotten too, or the press after her return would send nothing.
  battle.Grant();
  EXPECT_TRUE(battle.Group().IsInShip());
  battle.Own().OnRevive(true, 0);
  battle.Pass(1.2f);
  battle.Press();
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_TAKEOFF>().size(), 2u);
}

TEST(Aircraft, OthersSeeEachStepAndWhoComesLateSeesThemWhereTheyAre) {
  SeaBattle battle;
  const auto step = [&](AirforceGroupSkillAction action) {
    // The actions are packed as the server passes them on from another player, so the group is
    // moved by the message alone and by no call of its own.
    action.PlayerIndex = 3;
    action.SkillGroupID = 1006;
    battle.Receive(PROTO_ACTION::TSM_ACTION{
        .index = 3,
        .actionData = PROTO_ACTION::ActionData{.actionType = "AirforceGroupSkillAction",
                                               .externalData = ObjectSerializer::SerializeObjToBytes(action)}});
  };
  const auto with = [](int state) {
    AirforceGroupSkillAction action;
    action.TorpedoFlyState = state;
    return action;
  };
  // The news of the group comes before the ship it belongs to. It has to be kept until AddShip
  // makes her, and then put the bombers at x = 50.
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 3,   // before its ship
                                   .UnitIndex = 1031,
                                   .GroupIndex = BomberAirforce,
                                   .Position = PROTO_ARENA_LOGIC::Coordinate3D{.px = 50, .py = 12, .pz = 90},
                                   .status = AirforceState_Fly});
  battle.AddShip(3, 2, "carrier", 14001, {0, 0, 60});
  EXPECT_NEAR(battle.Ship(3)->GetAirforceManager(BomberAirforce)->GetPosition().x, 50, 1);

  ShipAirforceManager& group = *battle.Ship(3)->GetAirforceManager(TorpedoAirforce);
  step(with(AirforceGroupSkillAction::TakesOff));
  battle.Pass(3);
  EXPECT_GT(group.GetLiveAirforceCount(), 1);
  step(with(AirforceGroupSkillAction::Attacks));
  battle.Pass(0.5f);
  AirforceGroupSkillAction drop = with(AirforceGroupSkillAction::Drops);
  drop.FirePos = {{0, 5, 30}, {0, 5, 31}};
  drop.TargetPos = {{0, 0, -1}, {0, 0, -1}};
  drop.BulletGUIDs = {4711, 4712};
  // Each entry names the plane that drops. Plane 1 exists, as the count above has shown, but 99
  // does not, so that entry is skipped and the first one still gets its bullet.
  drop.FireSkillID = {1, 99};   // nobody has the second plane
  step(drop);
  EXPECT_TRUE(BulletManager::GetBulletByGuid(4711));
  EXPECT_FALSE(BulletManager::GetBulletByGuid(4712));
  EXPECT_TRUE(battle.Sent<TCM_ATTACK>().empty()) << "whoever flies them tells the server";
  step(with(AirforceGroupSkillAction::IsOnDeck));
  EXPECT_TRUE(group.IsInShip());
}

TEST(Aircraft, FlakFiresAtTheGroupThatTheServerNames) {
  constexpr std::uint32_t kUnit = 1020;
  SeaBattle battle;
  battle.AddShip(3, 2, "carrier", 14001, {0, 0, 50});
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 3, .UnitIndex = kUnit, .GroupIndex = BomberAirforce});
  battle.Ship(3)->AirforceStartFly(BomberAirforce);
  ASSERT_FALSE(battle.Own().AntiaircraftGuns().empty());
  const std::uint32_t slot = std::uint32_t(battle.Own().AntiaircraftGuns()[0]->RemoteIndex);
  // TargetIndex holds the number that the group was given above, and TargetType 1 has it looked up
  // among aircraft. The hit must carry that number, neither the carrier's 3 nor one of a single
  // plane.
  battle.Receive(TSM_AUTO_FIRE{.UnitIndex = 1, .EquipSlot = slot, .TargetIndex = kUnit, .TargetType = 1});
  battle.Pass(0.2f);
  const auto hits = battle.Sent<TCM_ATTACK_OK>();
  ASSERT_FALSE(hits.empty());
  EXPECT_EQ(hits[0].Targets[0]->Index, kUnit);
}

TEST(Aircraft, OthersGroupsFollowReportsAndLandWhenTheServerSaysSo) {
  SeaBattle battle;
  battle.AddShip(3, 2, "carrier", 14001, {0, 0, 150});
  ShipAirforceManager& group = *battle.Ship(3)->GetAirforceManager(BomberAirforce);
  // Reports come every 0.2 seconds and move the group by 4 units, which fits its Speed of 20. The
  // last one puts it at 76, and 0.2 seconds later it should be near 80, flying along x and so
  // heading 90.
  for (int i = 0; i < 20; ++i) {
    battle.Receive(TSM_WARPLANE_MOVE{.GroupIndex = BomberAirforce,
                                     .position_x = i * 4.f + 50,
                                     .position_y = 12,
                                     .position_z = 150,
                                     .Speed = 20,
                                     .current_x = i * 4.f,
                                     .current_y = 12,
                                     .current_z = 150,
                                     .Index = 3});
    battle.Pass(0.2f);
  }
  EXPECT_NEAR(group.GetPosition().x, 80, 12);
  EXPECT_NEAR(group.GetBodyRotation().y, 90, 5) << "they look where they fly";
  // No take-off was ever received: the reports alone have to bring the whole group into the air.
  EXPECT_EQ(group.GetLiveAirforceCount(), int(group.Planes().size()));
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 3, .UnitIndex = 1030, .GroupIndex = BomberAirforce});
  battle.Receive(TSM_APPEAR{.Index = 1030, .Position = PROTO_ARENA_LOGIC::Coordinate3D{}});
  EXPECT_TRUE(group.IsVisibleOnMap());
  battle.Receive(TSM_DISAPPEAR{.Index = 1030});
  EXPECT_FALSE(group.IsVisibleOnMap());
  battle.Receive(TSM_WARPLANE_LAND{.Index = 3, .GroupIndex = BomberAirforce, .UnitIndex = 1030});
  EXPECT_TRUE(group.IsInShip());
  EXPECT_TRUE(battle.Sent<TCM_WARPLANE_LAND>().empty());   // it isn't ours to tell
}

TEST(Aircraft, OthersThatLandedWhileTheLineWasLostAreAboard) {
  SeaBattle battle;
  battle.AddShip(3, 2, "carrier", 14001, {0, 0, 150});
  const auto news = [](EAirforceType type) {
    return TSM_INIT_WARPLANE{.RoleIndex = 3,
                             .UnitIndex = 1030u + type,
                             .GroupIndex = std::uint32_t(type),
                             .Position = PROTO_ARENA_LOGIC::Coordinate3D{.px = 50, .py = 12, .pz = 90},
                             .status = AirforceState_Fly};
  };
  battle.Receive(news(BomberAirforce));
  battle.Receive(news(TorpedoAirforce));
  // Between these two messages the server names all that is still under way. The bombers are not
  // among it, so they must have landed meanwhile, and the end of the list puts them aboard.
  Dispatch(SM_INIT_BEGIN, "");
  battle.Receive(news(TorpedoAirforce));
  Dispatch(SM_INIT_END, "");
  EXPECT_TRUE(battle.Ship(3)->GetAirforceManager(BomberAirforce)->IsInShip());
  EXPECT_FALSE(battle.Ship(3)->GetAirforceManager(TorpedoAirforce)->IsInShip());
}
