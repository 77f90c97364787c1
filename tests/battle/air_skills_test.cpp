// What aircraft do besides dropping torpedoes and bombs.
#include <gtest/gtest.h>

#include "battle/aircraft/FighterManager.h"
#include "battle/aircraft/ScoutPlane.h"
#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/skills/fighter_skills.h"
#include "battle/skills/steered_torpedo_skill.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "data/tables/property_ids.h"
#include "engine/assets/templates.h"
#include "engine/widgets/FUIPanel.h"
#include "engine/world/camera.h"
#include "engine/world/light_ring.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/carrier_at_sea.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// Plays the server's part towards aircraft, steered torpedoes and their skills, and checks what
// the client shows and answers. Fixtures bring a battle to the point where a skill can be used;
// after that Receive hands over a message, Pass lets time run, and Sent lists what the client has
// told the server. That list keeps growing until ForgetSent, so a test that counts later messages
// has to clear it first. Pressing a button often only asks, and the test must then send the
// server's answer before anything flies. Many messages name a unit by a number that must match the
// one it was created with.
struct Fighters : CarrierAtSea {
  Fighters() : CarrierAtSea(Fighter, 14012), button(Give<FighterSkillControl>(20607)) {
    Receive(TSM_SKILL_PLANE_FIGHT_INIT_SHELL{.skill_stdid = 20607, .unitindex = 1, .shell_init = 8, .shell_count = 8});
  }
  FighterSkillControl& button;
  // Only news of type 4 carries the shells left; the counts come out in the order they were sent.
  List<int> CountsTold() {
    List<int> counts;
    for (auto& news : Sent<TCM_SKILL_PLANE_FIGHT_CHANGE_STATE>())
      if (news.type == 4) counts.push_back(int(news.value));
    return counts;
  }
};
}

TEST(Fighters, StrafeWhileTheirButtonIsHeldAndFlyHomeWithoutShells) {
  Fighters battle;
  battle.button.OnTriggerSkill(false);
  // The test answers the press as the server would; the group has five seconds to rise before the
  // camera is checked.
  battle.Receive(
      TSM_INIT_WARPLANE{.RoleIndex = 1, .UnitIndex = 1013, .GroupIndex = Fighter, .status = AirforceState_takeoff});
  battle.Pass(5);
  ASSERT_TRUE(battle.Own().IsCameraLookAtFighter());
  battle.button.bPressed = true;
  battle.Pass(6);
  // The fixture loaded 8 shells and each report is two lower, so the first is 6 and the last 0.
  EXPECT_EQ(battle.CountsTold(), (List<int>{6, 4, 2, 0}));
  EXPECT_GE(battle.Sent<TCM_ATTACK>().size(), 4u);
  battle.button.bPressed = false;
  battle.Pass(0.5f);
  // With the button released and no shells left, another press sends the group home.
  battle.button.OnTriggerSkill(false);
  EXPECT_EQ(battle.Group().GetAirforceState(), AirforceState_Back);
}

TEST(Fighters, AreRepairedOneAfterTheOtherAndThenLoaded) {
  Fighters battle;
  const auto fighters = battle.button.Fighters();
  ASSERT_GE(fighters.size(), 2u);
  TSM_SKILL_PLANE_FIGHT_WEAPON_INFO news{.skill_stdid = 20607,
                                         .unitindex = 1,
                                         .state = Fighter_Repair,
                                         .relode_time = 3000,
                                         .relive_index = 1,
                                         .relode_cd = 6000};
  // The message numbers the planes from one, the list from zero, hence i + 1 below.
  for (std::uint32_t i = 0; i < 2; ++i) {
    // A whole repair takes 8 seconds. With 2000 ms left, 1 - 2 / 8 = 0.75 is done, though the
    // second plane still has to wait for its turn.
    fighters[i]->Plane().ReliveCD = 8;
    news.weapon.push_back(TPLANE_FIGHT_WEAPON{
        .index = i + 1, .equipslot = std::uint32_t(fighters[i]->Plane().RemoteIndex), .hp = 500, .relive_time = 2000});
  }
  battle.Receive(news);
  EXPECT_FALSE(battle.button.IsReady());
  for (auto& fighter : {fighters[0], fighters[1]})
    EXPECT_NEAR(battle.button.RepairedPart(*fighter), 0.75f, 0.01f) << "it was little hurt";
  battle.Pass(1);
  // One second on, the first plane has 1 of its 8 seconds left: 1 - 1 / 8 = 0.875.
  EXPECT_NEAR(battle.button.RepairedPart(*fighters[0]), 0.875f, 0.03f);
  battle.Pass(2);
  // After 3 seconds in all, the first plane was finished at 2 and the second has begun.
  EXPECT_TRUE(battle.button.IsRepairing(*fighters[1]));
  battle.Pass(1.5f);
  // Loading starts when the second repair ends, at 4 seconds, with 3 of its 6 seconds left. It is
  // now 4.5, so 1 - 2.5 / 6 gives about 0.58.
  EXPECT_NEAR(battle.button.ReloadPercent(), 0.6f, 0.1f) << "half of it was there";
  battle.Pass(1);
  battle.Pass(2);
  // Repairs and loading end at 2 + 2 + 3 = 7 seconds, and 7.5 have passed.
  EXPECT_TRUE(battle.button.IsReady());
}

// Enemies' groups

namespace {
// Puts a carrier at z 120 with a group of bombers already in the air, and leaves three seconds for
// it to settle. The messages build on each other: the ship must be there before her group, and the
// group before it can move or appear.
struct Raid : Screened {
  Raid() {
    AddShip(3, 2, "carrier", 14001, {0, 0, 120});
    Receive(TSM_INIT_WARPLANE{.RoleIndex = 3, .UnitIndex = 1030, .GroupIndex = BomberAirforce});
    // The group is at z 80 and turned by 180 degrees, so it flies down the z axis towards 70.
    Receive(TSM_WARPLANE_MOVE{.GroupIndex = BomberAirforce,
                              .position_y = 12,
                              .position_z = 70,
                              .Orientation = ShipMoveRemoteData::CompressRotate({0, 180, 0, 10}),
                              .Speed = 5,
                              .current_y = 12,
                              .current_z = 80,
                              .Index = 3});
    // Here Index is the number of the group, 1030, and not that of the ship, as it is in the
    // message before.
    Receive(TSM_APPEAR{.Index = 1030, .Position = PROTO_ARENA_LOGIC::Coordinate3D{}});
    Pass(3);
  }
  ShipAirforceManager& Group() { return *Ship(3)->GetAirforceManager(BomberAirforce); }
};
}

TEST(Raid, ARoundOfFlakTellsWhichPlaneItHasStruck) {
  Raid battle;
  const auto plane = battle.Group().Planes()[0];
  const auto round = BulletManager::Spawn(GetMetaData<StdBullet>(1003), -1, BT_AircraftGunBullet);
  // The body of a plane lies a little above its position, so a shot at the position itself would
  // be aimed too low.
  const glm::vec3 body = plane->GetPosition() + glm::vec3(0, 0.15f, 0);
  round->Fire(&battle.Own(), 200, body - glm::vec3(0, 0, 20), body);
  battle.Pass(0.5f);
  const auto hits = battle.Sent<TCM_ATTACK_OK>();
  ASSERT_EQ(hits.size(), 1u);
  EXPECT_EQ(hits[0].active, 1u);
  ASSERT_EQ(hits[0].Targets.size(), 1u);
  // Three fields together name the plane: Index the ship it belongs to, HitPoint the kind of
  // group, EquipSlot its place in the group.
  EXPECT_EQ(hits[0].Targets[0]->Index, 3u);
  EXPECT_EQ(hits[0].Targets[0]->HitPoint, std::uint32_t(BomberAirforce));
  EXPECT_EQ(hits[0].Targets[0]->EquipSlot, std::uint32_t(plane->RemoteIndex));
}

TEST(Raid, AMarkForEachPlaneFloatsOverThem) {
  Raid battle;
  SceneObject& marks = battle.Node("AircraftHUD");
  // Marks may stay in the tree while hidden, so only those whose parents are active as well are
  // counted.
  const auto lives = [&] {
    int seen = 0;
    for (auto& life : marks.GetBelow<FUISprite>())
      seen += life->Object().name == "Life" && life->Object().IsActiveInHierarchy();
    return seen;
  };
  EXPECT_EQ(lives(), int(battle.Group().Planes().size()));
  // Landing concerns the whole group, so all its marks have to go, not just one.
  battle.Receive(TSM_WARPLANE_LAND{.Index = 3, .GroupIndex = BomberAirforce, .UnitIndex = 1030});
  battle.Pass(0.3f);
  EXPECT_EQ(lives(), 0);
}

// Drops, firebombs, rockets

namespace {
// Starts with a group in the air: six seconds after take-off the skills of the aircraft can be
// tried.
struct StrikeGroup : CarrierAtSea {
  explicit StrikeGroup(EAirforceType type = BomberAirforce) : CarrierAtSea(type, 14013) {
    TakeOff();
    Pass(6);
  }
  // Lists the skill numbers of the sent messages of one kind, in order. Body needs a skill_stdid
  // field.
  template <class Body>
  List<std::uint32_t> SkillsIn() {
    List<std::uint32_t> skills;
    for (auto& ask : Sent<Body>()) skills.push_back(ask.skill_stdid);
    return skills;
  }
};
}

TEST(StrikeGroup, AsksForADropByItsKindAndShowsItOnceTheServerSaysSo) {
  StrikeGroup battle;
  SkillBase& skill = battle.Give(20409);
  ASSERT_TRUE(battle.Own().IsCameraAirforceView());
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  // One press sends two asks, 70017 first and then the skill's own number.
  EXPECT_EQ(battle.SkillsIn<TCM_SKILL_AIRDROP>(), (List<std::uint32_t>{70017, 20409}));
  const auto asked = battle.Sent<TCM_SKILL_AIRDROP>()[0].AttackPos;
  // Height is left out; on the map the drop is asked for about 15 away from the group.
  EXPECT_NEAR(glm::distance(glm::vec2(asked->px, asked->pz),
                            glm::vec2(battle.Group().GetPosition().x, battle.Group().GetPosition().z)),
              15, 1);
  const auto seenFrom = [&] {   // so far away
    return glm::distance(ActorController::GetCachedCamera().Object().WorldPosition(), battle.Group().GetPosition());
  };
  const float usual = seenFrom();
  // The drop comes with throw_time 1000, so the circle must not be there at once. It is looked for
  // again after two seconds.
  battle.Receive(TSM_SKILL_AIRDROP{
      .AttackPos = asked, .ShipIndex = 1, .skill_stdid = 20409, .R = 500, .UnitIndex = 77, .throw_time = 1000});
  EXPECT_FALSE(Scene().Find("DropCircle"));
  battle.Pass(1);
  // The camera draws back while the drop is thrown and has returned to its usual distance by the
  // check after six seconds.
  EXPECT_GT(seenFrom(), usual + 1);
  battle.Pass(1);
  ASSERT_TRUE(Scene().Find("DropCircle"));
  // An R of 500 in the message becomes a radius of 10 in the scene.
  EXPECT_EQ(Scene().Find("DropCircle")->Get<LightRing>()->radius, 10);
  battle.Pass(4);
  EXPECT_LT(seenFrom(), usual + 0.5f);
  // The circle is found again by its UnitIndex, the 77 that it was laid with.
  battle.Receive(TSM_SKILL_AIRDROP_DISAPPEAR{.UnitIndex = 77});
  battle.Pass(0.1f);
  EXPECT_FALSE(Scene().Find("DropCircle"));
}

TEST(StrikeGroup, IsTheOneThatTookOffLastUntilItIsAboard) {
  StrikeGroup battle;
  ShipAirforceManager& torpedoPlanes = *battle.Own().GetAirforceManager(TorpedoAirforce);
  // With false the bombers only turn for home and are still flying when the torpedo planes start,
  // so two groups are out and the later one counts.
  battle.Group().AirforceGoBackToShip(false);
  torpedoPlanes.TriggerAirforce();
  // Forgets earlier messages first, so what comes back is the answer to this one passive skill
  // alone. Calling it twice therefore gives one message each time.
  const auto ask = [&] {
    battle.ForgetSent();
    battle.Receive(TSM_SKILL_Passive{.skill_stdid = 103, .skill_type = 3});
    return battle.Sent<TCM_SKILL_PLANE_WRECK>();
  };
  ASSERT_EQ(ask().size(), 1u);
  EXPECT_EQ(ask()[0].plane_type, std::uint32_t(TorpedoAirforce));
  torpedoPlanes.AirforceGoBackToShip(true);
  // The bombers are still out here, yet nothing is asked for: once the last group to start is
  // aboard, the skill does not fall back on an earlier one.
  ASSERT_FALSE(battle.Group().IsInShip());
  EXPECT_TRUE(ask().empty());
}

TEST(StrikeGroup, ChangesItsFormationToAndFro) {
  StrikeGroup battle;
  SkillBase& skill = battle.Give(20407);
  // The same button asks for 70013 to change the formation and, the next time, for 70014 to change
  // it back.
  for (const std::uint32_t wanted : {70013u, 70014u}) {
    battle.ForgetSent();
    // Without this the second press would fall into the waiting time left by the first.
    skill.ClearSkillCD();
    battle.Pass(0.2f);
    skill.OnTriggerSkill(false);
    EXPECT_EQ(battle.SkillsIn<TCM_SKILL_FIRE>(), List<std::uint32_t>{wanted});
    battle.Receive(TSM_SKILL_FIRE{.skill_stdid = wanted, .UnitIndex = 1});
    // Holds in both rounds: changed after 70013, and no longer changed after 70014.
    EXPECT_EQ(battle.Group().GetAirforceQueueType() == AirforceQueueType::QueueChange, wanted == 70013);
    battle.Pass(6);
  }
}

TEST(StrikeGroup, ThrowsFirebombsUntilTheyAreUsedUp) {
  StrikeGroup battle;
  SkillBase& skill = battle.Give(20403);
  skill.OnTriggerSkill(false);
  EXPECT_EQ(battle.SkillsIn<TCM_SKILL_FIRE>(), List<std::uint32_t>{20403});
  // Grants a single bomb through use_count, for the bombers only.
  battle.Receive(TSM_SKILL_BURNBOMB_INFO{
      .skill_stdid = 20403, .unitindex = 1, .use_count = 1, .air_type = BomberAirforce, .bomb_time = 500, .state = 1});
  battle.Pass(0.2f);
  // Looking at the fighters takes the button away although a bomb is left; going back to the
  // bombers makes it usable again.
  battle.Own().SwitchAirforceCamera(*battle.Own().GetAirforceManager(Fighter));
  EXPECT_FALSE(skill.IsReady()) << "he would miss it";
  battle.Own().SwitchAirforceCamera(battle.Group());
  skill.OnTriggerSkill(false);
  battle.Pass(0.2f);
  skill.OnTriggerSkill(false);
  // Two presses came after the bomb was granted, but with one bomb only the first of them throws.
  EXPECT_EQ(battle.Sent<TCM_SKILL_BURNBOMB_ATTACK>().size(), 1u);
}

TEST(StrikeGroup, FiresARocketFromEachPlaneWithTheSecondPress) {
  StrikeGroup battle;
  SkillBase& skill = battle.Give(20405);
  skill.OnTriggerSkill(false);
  battle.Pass(0.2f);
  // The first press only makes ready and must not send a salvo.
  EXPECT_TRUE(battle.Sent<TCM_SKILL_CLUSTER_ROCKETS_ATTACK>().empty());
  skill.OnTriggerSkill(false);
  battle.Pass(3);
  const auto salvos = battle.Sent<TCM_SKILL_CLUSTER_ROCKETS_ATTACK>();
  ASSERT_EQ(salvos.size(), 1u);
  // One message holds the whole salvo, with a shell for each plane.
  EXPECT_EQ(salvos[0].Shells.size(), battle.Group().Planes().size());
  // Three seconds are enough for the rockets to land, and each reports its own strike in a message
  // of its own.
  EXPECT_EQ(battle.Sent<TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK>().size(), salvos[0].Shells.size());
}

TEST(Kamikaze, PlanesDiveAtTheirTargetAndWarnIt) {
  constexpr std::uint32_t kGone = 99;
  SeaBattle battle;
  // Each ear counts one kind of event: the warning given to the player, and its end.
  SeaBattle::Ear warned(MsgCmd_ZSXJTips), over(MsgCmd_HIdeZSXJTips);
  battle.Receive(TSM_SKILL_PLANE_KAMIKAZE_MOVE{
      .ownerindex = 2,
      .flyinfo = {TFlyInfo{.UID = 9,
                           .tarindex = 1,
                           .curpos = PROTO_ARENA_SKILL::Coordinate3D{.px = -90, .py = 15},
                           .tarpos = PROTO_ARENA_SKILL::Coordinate3D{.px = -50, .py = 15}}}});
  // The plane is on its way to ship 1, the player's own, so he is warned once and the warning
  // still stands.
  battle.Pass(1);
  EXPECT_EQ(warned.count, 1);
  EXPECT_EQ(over.count, 0);
  // The hit starts the last dive, and the warning is checked for its end only 1.5 seconds later.
  battle.Receive(TSM_SKILL_PLANE_KAMIKAZE_HIT{.ownerindex = 2, .UID = 9, .tarindex = 1});
  battle.Pass(1.5f);
  EXPECT_EQ(over.count, 1);
  battle.Receive(TSM_SKILL_PLANE_KAMIKAZE_MOVE{
      .ownerindex = 2,
      .flyinfo = {TFlyInfo{.UID = 10,
                           .tarindex = 1,
                           .curpos = PROTO_ARENA_SKILL::Coordinate3D{.px = -60, .py = 15},
                           .tarpos = PROTO_ARENA_SKILL::Coordinate3D{.px = -50, .py = 15}}}});
  // No ship has the number 99, but the plane must still finish its dive; otherwise the warning
  // would stay for good.
  battle.Receive(TSM_SKILL_PLANE_KAMIKAZE_HIT{.ownerindex = 2, .UID = 10, .tarindex = kGone});
  battle.Pass(1.5f);
  EXPECT_EQ(over.count, 2) << "it comes down without a ship, too";
  // The same plane aims first at the player and then elsewhere. The change of target alone ends
  // the warning, with no hit and no time passed.
  for (const std::uint32_t target : {1u, kGone})
    battle.Receive(TSM_SKILL_PLANE_KAMIKAZE_MOVE{.ownerindex = 2,
                                                 .flyinfo = {TFlyInfo{.UID = 11,
                                                                      .tarindex = target,
                                                                      .curpos = PROTO_ARENA_SKILL::Coordinate3D{},
                                                                      .tarpos = PROTO_ARENA_SKILL::Coordinate3D{}}}});
  // Planes 9, 10 and 11 warned once each; the second message for 11 adds nothing.
  EXPECT_EQ(warned.count, 3);
  EXPECT_EQ(over.count, 3) << "it has turned to another ship";
}

// Scouts

namespace {
// Gives the player's ship the scouting skill with the largest count there is, so uses don't run
// out during a test.
struct Scouted : SeaBattle {
  Scouted() {
    Receive(TSM_CREATE_SKILL{
        .UnitIndex = 1,
        .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = 20603, .std_cd = 100, .count_left = ~0u}});
    Receive(TSM_SKILL_DETECTWARPLANE_INFO{.skill_stdid = 20603, .Radius = 5000, .UnitIndex = 1, .select_max = 2});
    Pass(0.3f);
  }
  // Answers the last ask for a scout: creates the plane, then sends it from the asked start to the
  // asked target. The skill must have asked before, since back() needs a message to read.
  void Answer() {
    const auto ask = Sent<TCM_SKILL_DETECTWARPLANE_OPER>().back();
    // The ask and the answer use coordinate types of different namespaces, so the fields are
    // copied one by one.
    const auto place = [](auto& at) {
      return PROTO_ARENA_LOGIC::Coordinate3D{.px = at->px, .py = at->py, .pz = at->pz};
    };
    Receive(TSM_INIT_WARPLANE{.RoleIndex = 1,
                              .UnitIndex = 1012,
                              .Warplanes = {TWarplane{.Weapon = TWarshipWeapon{}, .hp = 900}},
                              .GroupIndex = WaterAirforce});
    Receive(TSM_WARPLANE_TAKEOFF{.Index = 1,
                                 .StartPosition = place(ask.StartPosition),
                                 .TargetPosition = place(ask.TargetPosition),
                                 .GroupIndex = WaterAirforce,
                                 .UnitIndex = 1012});
  }
  ScoutPlane& Plane() { return ScoutPlane::SeaplaneOf(Own()); }
};
}

TEST(Seaplane, CirclesRoundTheAimAndComesHomeWhenItIsCalled) {
  Scouted battle;
  SkillBase& skill = *battle.Own().ASkillManager().GetSkillByID(20603);
  // Kept before the first press, so that a later change of view can't move the point the circle is
  // measured from.
  const glm::vec3 aim = battle.Own().GetFireTargetPos(false);
  skill.OnTriggerSkill(false);
  battle.Pass(0.1f);
  // The first press asks for nothing yet; the second sends the plane.
  EXPECT_TRUE(battle.Sent<TCM_SKILL_DETECTWARPLANE_OPER>().empty());
  skill.OnTriggerSkill(false);
  ASSERT_EQ(battle.Sent<TCM_SKILL_DETECTWARPLANE_OPER>().size(), 1u);
  battle.Answer();
  battle.Pass(45);
  // Height is left out here and checked by itself below.
  const auto off = [&] { return glm::distance(Flat(battle.Plane().GetPosition()), Flat(aim)); };
  EXPECT_NEAR(off(), 25, 1);
  EXPECT_NEAR(battle.Plane().GetPosition().y, 12.5f, 0.5f);
  battle.Pass(10);
  // The same distance ten seconds later shows that the plane goes round and did not just happen to
  // pass there.
  EXPECT_NEAR(off(), 25, 1);
  // State 1 calls the plane home; it has to come down by itself and report its landing once.
  battle.Receive(TSM_WARPLANE_LAND{.Index = 1, .GroupIndex = WaterAirforce, .UnitIndex = 1012, .state = 1});
  battle.Pass(5);
  EXPECT_FALSE(battle.Plane().IsUp());
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_LAND>().size(), 1u);
}

TEST(Seaplane, OneThatIsUpAlreadyCirclesAsFarOutAsTheServerSays) {
  using PROTO_ARENA_LOGIC::Coordinate3D, PROTO_ARENA_LOGIC::TFightProp;
  SeaBattle battle;
  // With the status of flying, no take-off follows: position, target and sight all come in this
  // one message.
  battle.Receive(TSM_INIT_WARPLANE{
      .RoleIndex = 2,
      .UnitIndex = 1012,
      .Warplanes = {TWarplane{
          .Weapon = TWarshipWeapon{.props = {TFightProp{.id = AtSea::MoreAircraftSight, .value = 2500}}}, .hp = 900}},
      .GroupIndex = WaterAirforce,
      .Position = Coordinate3D{.py = 12.5f},
      .status = AirforceState_Fly,
      .TargetPosition = Coordinate3D{.py = 12.5f, .pz = 50}});
  battle.Pass(20);
  // The sight of 2500 gives a circle of 12.5, and its middle lies as far short of the target: 50 -
  // 12.5 = 37.5.
  EXPECT_NEAR(glm::distance(Flat(ScoutPlane::SeaplaneOf(*battle.Ship(2)).GetPosition()), {0, 0, 37.5f}), 12.5f, 1);
}

TEST(Seaplane, OneThatIsShotDownFallsIntoTheSea) {
  Scouted battle;
  SkillBase& skill = *battle.Own().ASkillManager().GetSkillByID(20603);
  skill.OnTriggerSkill(false);
  battle.Pass(0.1f);
  skill.OnTriggerSkill(false);
  battle.Answer();
  battle.Pass(8);
  // UnitIndex is the ship here, and WarplaneIndex is the number of the plane.
  battle.Receive(
      TSM_WARPLANE_DIE{.UnitIndex = 1, .BeKilledIndex = 2, .GropIndex = WaterAirforce, .WarplaneIndex = 1012});
  // It no longer counts as flying at once, but its body stays visible until it has fallen.
  EXPECT_FALSE(battle.Plane().IsUp());
  EXPECT_TRUE(battle.Plane().GetTransform()->IsActive());
  battle.Pass(7);
  EXPECT_FALSE(battle.Plane().GetTransform()->IsActive());
}

// Creates plane 1017 for a ship and sends it from z 0 to z 60 at a height of 12.5. It must be
// created before it can take off.
static void SendSubmarineAircraft(SeaBattle& battle, std::uint32_t ship = 1) {
  const auto place = [](float z) { return PROTO_ARENA_LOGIC::Coordinate3D{.py = 12.5f, .pz = z}; };
  battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = ship,
                                   .UnitIndex = 1017,
                                   .Warplanes = {TWarplane{.Weapon = TWarshipWeapon{}, .hp = 900}},
                                   .GroupIndex = SubmarineAirforce});
  battle.Receive(TSM_WARPLANE_TAKEOFF{.Index = ship,
                                      .StartPosition = place(0),
                                      .TargetPosition = place(60),
                                      .GroupIndex = SubmarineAirforce,
                                      .UnitIndex = 1017});
}

TEST(SubmarineAircraft, TheNextOneFliesWhileALostOneStillFalls) {
  SeaBattle battle;
  SendSubmarineAircraft(battle);
  battle.Pass(3);
  battle.Receive(TSM_WARPLANE_DIE{.UnitIndex = 1, .GropIndex = SubmarineAirforce, .WarplaneIndex = 1017});
  battle.Pass(0.5f);
  // The new plane has the number of the lost one, whose body is still falling after half a second,
  // so the fall must not take the new one down.
  SendSubmarineAircraft(battle);
  battle.Pass(3);
  ASSERT_TRUE(ScoutPlane::Of(1017));
  EXPECT_TRUE(ScoutPlane::Of(1017)->IsUp());
}

TEST(SubmarineAircraft, FliesAtItsOwnPaceHoweverManyShipsThereAre) {
  SeaBattle battle;
  // Adds six ships, far from one another along z. If each of them moved the plane along, it would
  // be several times too fast.
  for (int unit = 3; unit < 9; ++unit) battle.AddShip(unit, 1, std::to_string(unit), 11010, {0, 0, unit * 30});
  SendSubmarineAircraft(battle);
  const auto plane = ScoutPlane::Of(1017);
  ASSERT_TRUE(plane);
  battle.Pass(3);
  // About 10 a second, so 30 after three seconds.
  EXPECT_NEAR(plane->GetPosition().z, 30, 2);
  battle.Pass(5);
  // The 60 are covered after some six seconds; after eight the arrival must have been told once
  // and not repeated.
  EXPECT_EQ(battle.Sent<TCM_WARPLANE_ARRIVED>().size(), 1u);
  battle.Receive(TSM_WARPLANE_LAND{.Index = 1, .GroupIndex = SubmarineAirforce, .UnitIndex = 1017, .state = 1});
  EXPECT_EQ(plane->State(), AirforceState_Back);
  // Without state 1 the message means that the plane is aboard, and it is gone after that.
  battle.Receive(TSM_WARPLANE_LAND{.Index = 1, .GroupIndex = SubmarineAirforce, .UnitIndex = 1017});
  battle.Pass(0.1f);
  EXPECT_FALSE(ScoutPlane::Of(1017));
  // The server ordered both steps, so the client must not report them back.
  EXPECT_TRUE(battle.Sent<TCM_WARPLANE_RETURN>().empty() && battle.Sent<TCM_WARPLANE_LAND>().empty());
}

TEST(Wreck, IsSeenByItsOwnSideUntilItIsClearedAway) {
  SeaBattle battle;
  // Lets a wreck fall for the given ship and returns its circle if one can be found.
  const auto fall = [&](std::uint32_t ship) {
    battle.Receive(TSM_SKILL_PLANE_WRECK{
        .AttackPos = PROTO_ARENA_SKILL::Coordinate3D{.py = 15, .pz = 40}, .ShipIndex = ship, .UnitIndex = 90});
    battle.Pass(2);
    return Scene().Find("_SeaCircle_");
  };
  // The other side's wreck goes first: a circle left by the player's own would be found by the
  // same name.
  EXPECT_FALSE(fall(2));
  ASSERT_TRUE(fall(1));
  EXPECT_NEAR(Scene().Find("_SeaCircle_")->position.z, 40, 0.1f);
  battle.Receive(TSM_SKILL_PLANE_WRECK_DISAPPEAR{.UnitIndex = 90});
  battle.Pass(0.1f);
  EXPECT_FALSE(Scene().Find("_SeaCircle_"));
}

TEST(AirRaid, LaysAPlaceInRuinsBombByBomb) {
  Screened battle;
  Scene().Adopt(NewFromTemplate("Scene/TwinLantern"));
  const auto state = [](const char* name) { return bool(Scene().Find(name)); };
  ASSERT_TRUE(state("WestLighthouse/Whole"));
  // Starts the raid. Nothing is broken at 8 seconds, and the lighthouse is down by 12.
  battle.Receive(TSM_ADJUST_ENV_VALUE{.type = 8, .id = 1});
  battle.Pass(8);
  EXPECT_TRUE(state("WestLighthouse/Whole"));
  battle.Pass(4);
  EXPECT_FALSE(state("WestLighthouse/Whole"));
  EXPECT_TRUE(state("WestLighthouse/Damage4"));
  // Only the last stage of damage may be seen, not the first along with it.
  EXPECT_FALSE(state("WestLighthouse/Damage1"));
}

// Steered torpedoes

namespace {
// Goes through the whole start: the skill is given and pressed, the torpedo it asks for is
// launched, and the skill is told that it is running for 40 seconds. Tests begin with a torpedo in
// the water.
struct Steered : SeaBattle {
  Steered() {
    Receive(TSM_CREATE_SKILL{
        .UnitIndex = 1,
        .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = 20601, .std_cd = 100, .count_left = ~0u}});
    Pass(0.3f);
    skill = Own().ASkillManager().GetSkillByID(20601);
    skill->OnTriggerSkill(false);
    const auto asked = Sent<TCM_SKILL_OPEN_AIR_TORPEDO>();
    // ASSERT can't be used in a constructor, as it returns from the function; throwing fails the
    // test before asked[0] is read.
    if (asked.size() != 1) throw GameError("no torpedo is asked for");
    const auto place = [](auto& at) { return PROTO_ARENA_LOGIC::Coordinate3D{.px = at->px, .pz = at->pz}; };
    Receive(TSM_OPENAIR_TORPEDO_INIT{.RoleIndex = 1,
                                     .UnitIndex = 1019,
                                     .CurHP = 4,
                                     .Position = place(asked[0].StartPosition),
                                     .props = {TFightProp{.id = AtSea::TorpedoSpeed, .value = 1000},
                                               TFightProp{.id = AtSea::Turning, .value = 3000}},
                                     .TargetPosition = place(asked[0].TargetPosition)});
    Receive(TSM_SKILL_OPENAIR_TORPEDO_INFO{
        .skill_stdid = 20601, .Skill_State = 1, .UnitIndex = 1, .left_time = 40000, .max_time = 40000});
  }
  Weak<SkillBase> skill;
  SteeredTorpedo& Torpedo() { return SteeredTorpedo::Of(Own()); }
};
}

TEST(SteeredTorpedo, RunsStraightForTwoSecondsAndThenFollowsTheStick) {
  Steered battle;
  // The stick is over from the start, so a torpedo that obeyed too early would already have turned
  // at 1.8 seconds.
  battle.Steer({1, 0});
  battle.Pass(1.8f);
  ASSERT_TRUE(battle.Own().IsCameraOpenSkyTorpedoView());
  EXPECT_NEAR(Near(battle.Torpedo().GetBodyRotation().y, 0), 0, 0.1f);
  // Nine messages in 1.8 seconds make one every 0.2.
  EXPECT_NEAR(float(battle.Sent<TCM_OPENAIR_TORPEDO_MOVE>().size()), 9, 1);
  // Passes the two seconds; clearing the list then leaves only messages sent while it is being
  // steered.
  battle.Pass(0.4f);
  battle.ForgetSent();
  battle.Pass(3);
  // The earlier pace would give 15 in three seconds.
  EXPECT_GT(battle.Sent<TCM_OPENAIR_TORPEDO_MOVE>().size(), 17u) << "twice as often while the stick is over";
  EXPECT_GT(std::abs(Near(battle.Torpedo().GetBodyRotation().y, 0)), 20);
  // While the torpedo runs, the button only switches the view, to the ship and back again.
  battle.skill->OnTriggerSkill(false);
  EXPECT_TRUE(battle.Own().IsCameraLookAtShip());
  battle.skill->OnTriggerSkill(false);
  EXPECT_TRUE(battle.Own().IsCameraOpenSkyTorpedoView());
  EXPECT_TRUE(battle.Sent<TCM_SKILL_OPEN_AIR_TORPEDO>().empty()) << "one is out already";
}

TEST(SteeredTorpedo, TellsWhatItStrikesOnceAndGivesTheViewBack) {
  Steered battle;
  // She lies across the path, 40 ahead, and the torpedo needs no steering to reach her.
  battle.AddShip(3, 2, "ahead", 13010, {0, 0, 40}, 90);
  battle.Pass(5);
  const auto struck = battle.Sent<TCM_OPENAIR_TORPEDO_DASH>();
  ASSERT_EQ(struck.size(), 1u);
  EXPECT_EQ(struck[0].index, 3u);
  // The torpedo ends on the server's word; the view stays on it at half a second and is back at
  // the ship by 2.5.
  battle.Receive(TSM_OPENAIR_TORPEDO_DIE{.WarshipIndex = 1, .UnitIndex = 1019});
  battle.Pass(0.5f);
  EXPECT_TRUE(battle.Own().IsCameraOpenSkyTorpedoView()) << "for a moment he sees what he has done";
  battle.Pass(2);
  EXPECT_TRUE(battle.Own().IsCameraLookAtShip());
}

TEST(SteeredTorpedo, OneThatEndedWhileTheLineWasLostLeavesRoomForTheNext) {
  Steered battle;
  battle.Pass(1);
  const float before = battle.Torpedo().GetPosition().z;
  // Between these two marks the server tells again what exists. A torpedo named there runs on, and
  // the position sent with it is ignored in favour of its own.
  Dispatch(SM_INIT_BEGIN, "");
  battle.Receive(TSM_OPENAIR_TORPEDO_INIT{.RoleIndex = 1,
                                          .UnitIndex = 1019,
                                          .CurHP = 2,
                                          .Position = PROTO_ARENA_LOGIC::Coordinate3D{},
                                          .TargetPosition = PROTO_ARENA_LOGIC::Coordinate3D{.px = 9}});
  Dispatch(SM_INIT_END, "");
  EXPECT_TRUE(battle.Torpedo().IsRunning());
  EXPECT_EQ(battle.Torpedo().GetPosition().z, before) << "who steers it knows best where it is";
  // This time the torpedo isn't named between the marks, so it has ended, and the skill must know
  // that none is out.
  Dispatch(SM_INIT_BEGIN, "");
  Dispatch(SM_INIT_END, "");
  EXPECT_FALSE(battle.Torpedo().IsRunning());
  EXPECT_FALSE(dynamic_cast<OpenSkyTorpedoSkill&>(*battle.skill).IsOut());
}

TEST(SteeredTorpedo, IsAsFastAndAsWholeAsTheServerSays) {
  Steered battle;
  const auto run = [&] {   // in a second
    const glm::vec3 from = battle.Torpedo().GetPosition();
    battle.Pass(1);
    return glm::distance(battle.Torpedo().GetPosition(), from);
  };
  const float usual = run();
  battle.Receive(TSM_OPENAIR_TORPEDO_CHANGE{
      .WarshipIndex = 1, .UnitIndex = 1019, .props = {TFightProp{.id = AtSea::TorpedoSpeed, .value = 2000}}});
  // The speed goes from 1000 to 2000, so the way covered in a second doubles, give or take a
  // quarter of the old one.
  EXPECT_NEAR(run(), 2 * usual, usual / 4);
  battle.Receive(TSM_OPENAIR_TORPEDO_DAMAGE{.WarshipIndex = 1, .UnitIndex = 1019, .hp = 1});
  // The number sent is the new total and not an addition: after 1, an hp of 3 gives 3 and not 4.
  battle.Receive(TSM_OPENAIR_TORPEDO_INC_HP{.WarshipIndex = 1, .UnitIndex = 1019, .hp = 3});
  EXPECT_EQ(battle.Torpedo().HitPoints, 3);
}

TEST(PassiveSkills, AreAskedForWhereTheShipOrHerAircraftAre) {
  StrikeGroup battle;
  // The type decides which message is sent, and the skill number is 100 more than the type, so
  // each answer can be matched to its ask.
  for (std::uint32_t type = 0; type <= 5; ++type)
    battle.Receive(TSM_SKILL_Passive{.skill_stdid = 100 + type, .skill_type = type});
  EXPECT_EQ(battle.SkillsIn<TCM_SKILL_FIRE>().back(), 100u);
  EXPECT_EQ(battle.SkillsIn<TCM_SKILL_FOG>(), List<std::uint32_t>{101});
  EXPECT_EQ(battle.SkillsIn<TCM_SKILL_DETECTIVE_MINE_ATTACK>(), List<std::uint32_t>{102});
  const glm::vec3 rack = battle.Own().MeshComponent()->GetCachedWaterBombPos()->WorldPosition();
  const auto mine = battle.Sent<TCM_SKILL_DETECTIVE_MINE_ATTACK>()[0].Shells[0]->AttackPosition;
  EXPECT_NEAR(glm::distance(glm::vec3(mine->px, mine->py, mine->pz), rack), 0, 0.1f) << "where others are laid";
  EXPECT_EQ(battle.SkillsIn<TCM_SKILL_PLANE_WRECK>(), List<std::uint32_t>{103});
  ASSERT_EQ(battle.Sent<TCM_SKILL_PLANE_EXPLODE>().size(), 1u);
  // The explosion is asked for at the place of the group, which is why one has to be in the air.
  EXPECT_NEAR(battle.Sent<TCM_SKILL_PLANE_EXPLODE>()[0].AttackPos->px, battle.Group().GetPosition().x, 0.1f);
}

TEST(SubmarineAircraft, GunsNameItByItsOwnNumber) {
  constexpr int kRound = 1016;
  SeaBattle battle;
  SendSubmarineAircraft(battle, 2);
  // The plane appears under its own number, 1017, not under that of its ship.
  battle.Receive(TSM_APPEAR{.Index = 1017, .Position = PROTO_ARENA_LOGIC::Coordinate3D{.py = 12.5f}});
  battle.Pass(1);
  // The shot starts 20 before the body and is aimed 20 beyond it, so it goes right through.
  const glm::vec3 body = ScoutPlane::Of(1017)->GetPosition() + glm::vec3(0, 0.15f, 0), way{0, 0, 20};
  BulletManager::Spawn(GetMetaData<StdBullet>(kRound), -1)->Fire(&battle.Own(), 200, body - way, body + way);
  battle.Pass(0.5f);
  ASSERT_EQ(battle.Sent<TCM_ATTACK_OK>().size(), 1u);
  const auto& struck = *battle.Sent<TCM_ATTACK_OK>()[0].Targets[0];
  EXPECT_EQ(struck.Index, 2u);
  EXPECT_EQ(struck.HitPoint, std::uint32_t(SubmarineAirforce));
  // For bombers this field holds the place in the group; here it is the plane's own number.
  EXPECT_EQ(struck.EquipSlot, 1017u);
}
