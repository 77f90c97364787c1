// Each kind of skill, pressed twice: what the server hears of it, and what it shows of the server's answers.
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/projectiles/TrackingMissileBullet.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/weapon_groups.h"
#include "battle/weapons/ShipWaterBomb.h"
#include "core/lookups/ship_names.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/sea_battle.h"
#include "tools/standin/servers/battle/figures.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// The battle and the test fixture in one, so each TEST_F starts with a sea of its own and calls
// the battle's methods directly.
struct AllSkills : SeaBattle, testing::Test {
  explicit AllSkills(int ship = 11012) : SeaBattle(ship) {}
  // Hands the own ship a skill as the server would, and waits until it is in place. The cooldown
  // is short and the count is the highest unsigned value, so the presses of a test are not held up
  // by either.
  Weak<SkillBase> Give(int id) {
    Receive(TSM_CREATE_SKILL{
        .UnitIndex = 1,
        .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{
            .StdSkillID = std::uint32_t(id), .StdSkillRank = 1, .StdSkillLevel = 1, .std_cd = 100, .count_left = ~0u}});
    Pass(0.3f);
    return Own().ASkillManager().GetSkillByID(id);
  }
  // The pause lets the press take effect, so that the next one counts as a second press and not as
  // part of the first.
  void Press(SkillBase& skill) {
    skill.OnTriggerSkill(false);
    Pass(0.3f);
  }
  // Counts whatever the bullet manager holds, which here takes in depth charges and mines as well.
  static int Flying() {
    int count = 0;
    BulletManager::ForEach([&](BulletBase&) { ++count; });
    return count;
  }
};
struct Destroyer : AllSkills {
  Destroyer() : AllSkills(12010) {}
};
}

TEST_F(AllSkills, EachKindInTheRulesHasAClassAndStandsTwoPresses) {
  // Aircraft bring these along; formations and kinds of drops have none.
  static const std::set<int> ofAircraft{5, 6, 7, 8, 79, 80, 81, 82, 83, 84, 89};
  std::map<int, int> kinds;
  // insert leaves an entry alone that is already there, so each type is stood for by the first
  // skill found with it and later ones change nothing.
  for (const auto [id, row] : GetMetaDataMap<StdSkill>())
    if (!ofAircraft.contains(row->type)) kinds.insert({row->type, id});
  // Guards against tables that are empty or barely filled, with which the loop below would pass
  // without trying much.
  EXPECT_GT(kinds.size(), 60u);
  // A target is set beforehand, so that skills that need one get past that point and do their
  // work.
  Own().SetTarget(Weak<ActorController>(Ship(2).Get()), Ship(2)->GetPosition());
  for (const auto& [type, id] : kinds) {
    SCOPED_TRACE(Format("type {0}, skill {1}", type, id));
    // Left out are types below 11, those from 1000 to 1999, and 99. A bare ship has no weapon of
    // her own to make them with.
    if ((type >= 1000 && type < 2000) || type < 11 || type == 99) continue;   // of weapons: they need one
    const auto skill = SkillFactory::CreateSkill(id, Own(), false);
    // Some kinds give back no object and are found with the ship afterwards. Either way there has
    // to be one, and skill stays in scope, so an object made here is still held through both
    // presses.
    const auto found = skill ? Weak<SkillBase>(&*skill) : Own().ASkillManager().GetSkillByID(id);
    EXPECT_TRUE(found);
    if (found) {
      Press(*found);
      Press(*found);
    }
  }
  // What the presses have set going must also run on after the loop, when its own handles to the
  // skills are gone.
  Pass(1);
}

TEST_F(AllSkills, AimedOnesAskWithTheSecondPressAndCanAlwaysBeLeft) {
  struct Case {
    int id;
    int asks;   // after two presses
    std::function<int()> asked;
  };
  const Case cases[] = {
      {20105, 1, [&] { return int(Sent<TCM_SKILL_SKY_BOMB>().size()); }},
      {20305, 1, [&] { return int(Sent<TCM_SKILL_AIRCARRIER_BOMB_ATK>().size()); }},
      {20207, 1, [&] { return int(Sent<TCM_SKILL_DEPTHCHARGE_LAUNCH>().size()); }},
      {70037, 1, [&] { return int(Sent<TCM_SKILL_SKY_BOMB>().size()); }},
      {70050, 1, [&] { return int(Sent<TCM_SKILL_FUEL_BARREL_ATTACK>().size()); }},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.id);
    // Two of the cases count the same message, TCM_SKILL_SKY_BOMB. Without this the second of them
    // would begin at 1 and fail its check after the first press.
    ForgetSent();
    const auto skill = Give(one.id);
    ASSERT_TRUE(skill);
    Press(*skill);
    EXPECT_EQ(one.asked(), 0) << "the first press only aims";
    // Skill 20305 is the one that aims without the circle, so it is let off here. After the second
    // press the circle has to be gone for all of them.
    EXPECT_TRUE(Own().GetHeadFollow().IsTargetCircleVisible() || one.id == 20305);
    Press(*skill);
    EXPECT_EQ(one.asked(), one.asks);
    EXPECT_FALSE(Own().GetHeadFollow().IsTargetCircleVisible());
  }
  const auto charges = Give(20207);
  // Aiming changes the ship's firing range for as long as it lasts. The usual one is noted before
  // the press, to see that leaving the skill gives back exactly that.
  const float usual = Own().Player().MaxFiringRange();
  Press(*charges);
  EXPECT_NE(Own().Player().MaxFiringRange(), usual);
  // The flag comes while she is aiming. It may keep her from using skills, but not from leaving
  // this one, or she would be stuck with the changed range.
  Own().UpdateNetFlags({{2001, true}});   // silenced
  ASSERT_TRUE(charges->CanStop());
  charges->OnStopSkill();
  EXPECT_FLOAT_EQ(Own().Player().MaxFiringRange(), usual);
}

TEST_F(AllSkills, ASalvoOfDepthChargesIsReportedOnceWhenAllHaveComeDown) {
  const auto skill = Give(20207);
  Press(*skill);
  Press(*skill);
  const auto asked = Sent<TCM_SKILL_DEPTHCHARGE_LAUNCH>();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_EQ(asked[0].BulltPos.size(), 6u);
  // The server's answer repeats the places that were asked for, and only then do the six charges
  // fly. The request alone puts nothing into the air.
  Receive(TSM_SKILL_DEPTHCHARGE_LAUNCH{
      .AttackPos = asked[0].AttackPos, .BulltPos = asked[0].BulltPos, .keeptime = 3, .UnitIndex = 1, .Radii = 2400});
  EXPECT_EQ(Flying(), 6);
  Pass(1);
  // After one second they are still on their way and nothing may be told. After two all are down,
  // and the six share a single report.
  EXPECT_TRUE(Sent<TCM_SKILL_DEPTHCHARGE_ATTACK>().empty());
  Pass(1);
  EXPECT_EQ(Sent<TCM_SKILL_DEPTHCHARGE_ATTACK>().size(), 1u);
  EXPECT_EQ(Flying(), 0);
}

TEST_F(AllSkills, DepthChargesStrikeWhoHasDivedAndEndInTheSea) {
  const auto skill = Give(20207);
  AddShip(5, 2, "submarine", 15012, {0, 0, 80});
  Ship(5)->ShipDivingDown(true);
  // The submarine needs time to go down, and the charges are to meet her when she has dived.
  Pass(6);
  const PROTO_ARENA_SKILL::Coordinate3D over{.pz = 80}, beside{.px = 30, .pz = 80};
  // One charge falls right on her and the other 30 units to the side. The report names only the
  // one that struck, with the number of the ship it hit.
  Receive(TSM_SKILL_DEPTHCHARGE_LAUNCH{.AttackPos = over,
                                       .BulltPos = {TDepthCharge{.AttackPos = over}, TDepthCharge{.AttackPos = beside}},
                                       .UnitIndex = 1});
  Pass(2);
  const auto told = Sent<TCM_SKILL_DEPTHCHARGE_ATTACK>();
  ASSERT_EQ(told.size(), 1u);
  ASSERT_EQ(told[0].BulltPos.size(), 1u);
  EXPECT_EQ(told[0].BulltPos[0]->dest_index, 5u);
  EXPECT_TRUE(told[0].BulltPos[0]->effect);
}

// Mines

static TSM_INIT_MINE MineOf(int ship, int unit, int type, int skill, glm::vec3 place, glm::vec3 aim = {}) {
  // The places are given on the water only, so py stays at its default. For the sailing mine
  // below, a speed of 100 comes out as 5 units a second.
  return {
      .ShipIndex = std::uint32_t(ship),
      .UnitIndex = std::uint32_t(unit),
      .props = {TFightProp{.id = AtSea::DepthChargeRange, .value = 1000},
                TFightProp{.id = AtSea::DepthChargeSpeed, .value = 1000}},
      .type = std::uint32_t(type),
      .skill_id = std::uint32_t(skill),
      .Shell_info =
          PROTO_ARENA_LOGIC::ShellInfo{.StartPosition = PROTO_ARENA_LOGIC::Coordinate3D{.px = place.x, .pz = place.z},
                                       .AttackPosition = PROTO_ARENA_LOGIC::Coordinate3D{.px = aim.x, .pz = aim.z}},
      .speed = 100};
}

TEST_F(Destroyer, MinesComeFromTheServerAreSeenWhenItSaysSoAndGoOff) {
  ASSERT_FALSE(Own().WaterBombs().empty()) << "she has a rack";
  const auto button = Own().ASkillManager().GetSkillByType(ST_WaterBombGroupSkill);
  ASSERT_TRUE(button);
  Pass(3);
  Press(*button);
  EXPECT_EQ(Sent<TCM_MINE_ATTACK>().size(), 1u);
  // All three use number 500, so each takes the place of the one before, also when the kind
  // changes. Type 8 must give the class that is drawn to ships, and type 1 must not.
  for (const int type : {1, 8, 1}) {   // from one rack, by turns
    Receive(MineOf(1, 500, type, 0, {0, 0, -10}));
    const auto mine = SeaMine::Of(500);
    ASSERT_TRUE(mine);
    EXPECT_EQ(bool(dynamic_cast<AdsorbWaterBombBullet*>(mine.Get())), type == 8);
    // A mine exists from the first message on but stays hidden, even from the ship that laid it,
    // until the server lets it appear.
    EXPECT_FALSE(mine->IsShown());
    Receive(TSM_APPEAR{.Index = 500, .Position = PROTO_ARENA_LOGIC::Coordinate3D{.pz = -10}});
    EXPECT_TRUE(mine->IsShown());
  }
  EXPECT_EQ(Flying(), 1) << "a second one of that number takes the first one's place";
  Receive(TSM_SETOFF_MINE{.UnitIndex = 500});
  Pass(0.1f);
  EXPECT_EQ(Flying(), 0);
  Receive(MineOf(1, 501, 1, 0, {0, 0, -10}));
  // The server begins its account anew, and a mine it does not name again may be long gone. All of
  // them are therefore cleared at the start and come back only by a new message.
  Dispatch(SM_INIT_BEGIN, "");   // after a reconnection, with no word of it
  EXPECT_FALSE(SeaMine::Of(501));
}

TEST_F(Destroyer, MinesSailToTheirAimOrAfterAShipAndTellTheirWay) {
  Receive(MineOf(1, 501, 6, 70036, {0, 0, 40}, {0, 0, 60}));   // 5 units a second
  const auto sailing = SeaMine::Of(501);
  ASSERT_TRUE(sailing);
  Pass(2);
  EXPECT_NEAR(sailing->GetGameObject()->position.z, 50, 1);
  // In six seconds it could have gone 30 units, from 40 to 70, but it has to stop at its aim, at
  // 60. The last report must then say that it has stopped.
  Pass(4);
  EXPECT_NEAR(sailing->GetGameObject()->position.z, 60, 1);
  EXPECT_TRUE(Sent<TCM_MINE_MOVE>().back().isstop);

  Receive(MineOf(1, 502, 8, 0, {-50, 0, 0}));
  const auto drawn = SeaMine::Of(502);
  ASSERT_TRUE(drawn);
  Pass(1);
  EXPECT_NEAR(drawn->GetGameObject()->position.x, -50, 0.1f) << "at rest";
  // Until this order the mine lies still. It then makes for ship 2, which is on the side of
  // negative x, and covers 20 units in two seconds.
  Receive(TSM_MINE_MOVE_ORSTOP_AUTO{.WarshipIndex = 1, .UnitIndex = 502, .TargetIndex = 2, .isstop = false});
  Pass(2);
  EXPECT_NEAR(drawn->GetGameObject()->position.x, -70, 1);
}

// Missiles

static int ShipWithMissiles() {
  // Called for the constructor's argument, so before any battle exists. The tables have to be
  // opened here, or the search would find them empty.
  OpenMetaData();
  for (const auto [id, row] : GetMetaDataMap<StdWarshipEquipSlot>()) {
    const auto weapon = FindMetaData<StdWeapon>(row->init_weapon_id);
    // The id of a slot is the ship's number times 100 plus the slot, so 1199801 belongs to ship
    // 11998. A slot may name a weapon that isn't in the table, hence the check before its type is
    // read.
    if (weapon && weapon->Type == Ship_Weapon_Missile) return id / 100;
  }
  throw GameError("no ship has missiles");
}

TEST(Missiles, SpecialShipsHaveThemBehindTheirAircraft) {
  SeaBattle battle;
  constexpr int kShip = 11998, kCarried[] = {Ship_Weapon_Missile, Ship_Weapon_BomberFly, Ship_Weapon_TorpedoFly};
  for (int slot = 0; slot < 3; ++slot)
    for (const auto [id, row] : GetMetaDataMap<StdWeapon>())
      if (row->Type == kCarried[slot])
        SetMetaData(StdWarshipEquipSlot{.id = kShip * 100 + slot + 1,
                                        .equip_slot = Format("Cannon0{0}", slot + 1),
                                        .scale = 1,
                                        .equip_weapontype_vec_weapontype1 = kCarried[slot],
                                        .init_weapon_id = id});
  for (const int type : {Ship_Type_Special, Ship_Type_XunYangJian}) {
    // The same ship is entered twice with another type, so the weapons are alike and only the type
    // can make the difference between the two rounds.
    SetMetaData(StdWarship{.id = kShip, .res_id = "ship", .type = type, .view_distance = 12, .ShipL = 200});
    battle.AddShip(type + 10, 2, std::to_string(type), kShip, {0, 0, 90});
    ShipController& ship = *battle.Ship(type + 10);
    List<int> skills;
    // The order in which the ship holds her skills is part of the check. The missiles are in her
    // first slot, yet their skill, 1015, has to come after the two of the aircraft.
    for (int i = 0; i < ship.ASkillManager().GetSkillCount(); ++i)
      if (const int id = ship.ASkillManager().GetSkillByIndex(i)->Id(); id == 1006 || id == 1008 || id == 1015)
        skills.push_back(id);
    EXPECT_EQ(skills, type == Ship_Type_Special ? (List<int>{1006, 1008, 1015}) : List<int>{});
    EXPECT_EQ(ship.HaveMissileWeapon(), type == Ship_Type_Special);
    EXPECT_EQ(ship.HaveAirforce(), type == Ship_Type_Special) << "others have no hangar";
  }
}

TEST(Missiles, AreLaidWithinTheRangeThatASkillSets) {
  SeaBattle battle(ShipWithMissiles());
  ShipPlayer& stats = battle.Own().Player();
  // Starting at the farthest range shows both sides: with nothing set the call must leave it
  // alone, and after a lock at 120 it must bring it down to that.
  stats.SetCurFiringRange(stats.mMissileFiringMaxRange);
  battle.Own().OnLockFiringRange();
  EXPECT_EQ(stats.CurFiringRange(), stats.mMissileFiringMaxRange) << "no skill has set one";
  stats.LockFiringRange(120);
  battle.Own().OnLockFiringRange();
  EXPECT_EQ(stats.CurFiringRange(), 120);
}

TEST(Missiles, StayArmedUntilTheyNoLongerReachTheAim) {
  SeaBattle battle(ShipWithMissiles());
  const auto reachFrom = [&](int range) {
    // The greatest range stays at 90000 and only the least one moves. At 80000 the enemy's place
    // is too near to be reached, though it was well within reach at 1000.
    battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 1,
                                   .props = {TFightProp{.id = AtSea::MissileRange, .value = 90000},
                                             TFightProp{.id = AtSea::LeastMissileRange, .value = range}}});
    battle.Pass(0.2f);
  };
  reachFrom(1000);
  battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, -90, 0});
  battle.Pass(6);
  ASSERT_TRUE(battle.Own().GetTarget());
  const auto skill = battle.Own().ASkillManager().GetSkillByType<TrackingMissileGroupSkill>();
  skill->OnTriggerSkill(false);
  ASSERT_TRUE(skill->IsArmed());
  // The target is taken away but the place aimed at remains, and that is what keeps the skill
  // armed. Only a least range beyond that place ends it.
  battle.Receive(TSM_SHIP_DISAPPEAR{.Index = 2});
  battle.Pass(2);
  EXPECT_TRUE(skill->IsArmed()) << "without a target too";
  reachFrom(80000);
  EXPECT_FALSE(skill->IsArmed());
}

TEST(Missiles, LeaveByTheGamesOwnRulesAndSayWhatTheyWaitFor) {
  constexpr int kShip = 16005;
  SeaBattle battle(kShip);
  // The ship that the fixture made is taken out and entered again with the figures of the battle
  // server, so that weapons, sectors and loads follow the tables and not the fixture's values.
  battle.Receive(TSM_UNINIT_ROLE{.Index = 1});
  battle.Receive(TSM_INIT_ROLE{.Index = 1, .Camp = 1, .Name = "me", .RoleID = "me"});
  TSM_INIT_WARSHIP ship = MessageOf(standin::FiguresOf(kShip, 5), 1);
  ship.Position = PROTO_ARENA_LOGIC::Coordinate3D{};
  battle.Receive(ship);
  const auto skill = battle.Own().ASkillManager().GetSkillByType<TrackingMissileGroupSkill>();
  const auto look = [&](float heading) {
    battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, heading, 0});
    battle.Pass(10);
  };
  // Straight ahead there is neither a broadside for the torpedoes nor an enemy for the missiles,
  // so each has to give its own reason. At -90 the enemy comes into view, and the missiles' text
  // must be empty.
  look(0);
  EXPECT_EQ(battle.Own().ASkillManager().GetSkillByType(ST_TorpedoGroupSkill)->WhatIsMissing(),
            Localise("ID_Torpedo_NotAbeam"));
  EXPECT_EQ(skill->WhatIsMissing(), Localise("ID_Missile_NoTarget"));
  look(-90);
  ASSERT_TRUE(skill->IsReady());
  EXPECT_EQ(skill->WhatIsMissing(), "");
  skill->OnTriggerSkill(false);
  battle.Pass(2);
  EXPECT_TRUE(battle.Sent<TCM_ATTACK>().empty()) << "the first press arms";
  skill->OnTriggerSkill(false);
  const auto asked = battle.Sent<TCM_ATTACK>();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_EQ(asked[0].TargetIndex, 2);
  const auto launcher = battle.Own().Missiles()[0];
  // The request has gone out, but all four cells are still full. One is emptied only when the
  // server says that the missile has left.
  EXPECT_EQ(launcher->GetSkillBase()->CellsLeft(), 4);
  battle.Receive(TSM_MISSILE_WEAPON{.UnitIndex = 1, .EquipSlot = asked[0].EquipSlot, .Fire_Index = 1});
  EXPECT_EQ(launcher->GetSkillBase()->CellsLeft(), 3);
  // After a reconnection the ship is described afresh, and param holds the load that is left. It
  // has to replace the count of 3 kept here.
  for (auto& weapon : ship.Weapons)
    if (weapon->EquipSlot == asked[0].EquipSlot) weapon->param = 2;
  battle.Receive(ship);   // after a lost line
  EXPECT_EQ(launcher->GetSkillBase()->CellsLeft(), 2);
  // A cooldown for the whole launcher means that it is empty, whatever was counted before, so the
  // 2 cells go to 0.
  battle.Receive(TSM_WEAPON_CD{.UnitIndex = 1, .EquipSlot = asked[0].EquipSlot, .Cd = 60000});
  EXPECT_EQ(launcher->GetSkillBase()->CellsLeft(), 0);
}

TEST(Missiles, FlyWhenTheServerHasNumberedThem) {
  SeaBattle battle(ShipWithMissiles());
  ASSERT_FALSE(battle.Own().Missiles().empty());
  const auto slot = std::uint32_t(battle.Own().Missiles()[0]->RemoteIndex);
  const auto launch = [&](int unit, int target) {
    battle.Receive(TSM_MISSILE_INIT{.RoleIndex = 1,
                                    .UnitIndex = std::uint32_t(unit),
                                    .TargetIndex = target,
                                    .Position = PROTO_ARENA_LOGIC::Coordinate3D{.py = 2},
                                    .UID = std::uint32_t(unit),
                                    .TargetPosition = PROTO_ARENA_LOGIC::Coordinate3D{},
                                    .EquipSlot = slot,
                                    .state = 2,
                                    .InitPosition = PROTO_ARENA_LOGIC::Coordinate3D{}});
  };
  // The missile is made by this message and found by the number in it. 25 seconds later it must be
  // gone, with one hit on one ship told and no second one for the same flight.
  launch(700, 2);
  ASSERT_TRUE(TrackingMissileBullet::Of(700));
  battle.Pass(25);
  EXPECT_FALSE(TrackingMissileBullet::Of(700));
  const auto hits = battle.Sent<TCM_ATTACK_OK>();
  ASSERT_EQ(hits.size(), 1u);
  ASSERT_EQ(hits[0].Targets.size(), 1u);
  EXPECT_EQ(hits[0].Targets[0]->Index, 2u);
  launch(701, 2);
  battle.Receive(TSM_MISSILE_DIE{.UnitIndex = 701});
  EXPECT_FALSE(TrackingMissileBullet::Of(701));
}

TEST(Missiles, StrikeAlsoWhoIsNearAndWhomTheyHaveAlmostReached) {
  using Place = PROTO_ARENA_LOGIC::Coordinate3D;
  const struct {
    float away;   // units, of the target
    Place start;
    std::uint32_t state;
  } cases[] = {
      {12, {}, 1}, {40, {}, 1}, {64, {}, 1}, {300, {.px = -260, .py = 6}, 4}, {300, {.px = -200, .py = 12.5f}, 2}};
  for (const auto& [away, start, state] : cases) {
    SeaBattle battle(ShipWithMissiles());
    // The target goes to negative x, the side on which the starting places of the last two cases
    // lie as well.
    battle.Receive(TSM_RESET_POSITION{.Index = 2, .position_x = -away});
    battle.Receive(TSM_MISSILE_INIT{.RoleIndex = 1,
                                    .UnitIndex = 700,
                                    .TargetIndex = 2,
                                    .Position = start,
                                    .UID = 700,
                                    .TargetPosition = Place{},
                                    .EquipSlot = std::uint32_t(battle.Own().Missiles()[0]->RemoteIndex),
                                    .state = state,
                                    .InitPosition = Place{}});
    battle.Pass(12);
    const auto hits = battle.Sent<TCM_ATTACK_OK>();
    ASSERT_EQ(hits.size(), 1u) << away << " from " << start.px;
    EXPECT_EQ(hits[0].Targets[0]->Index, 2u);
  }
}
