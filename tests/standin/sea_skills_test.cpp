// What captains' skills do, and when a press counts.
#include "battle/aircraft/air_types.h"
#include "data/gains/gains.h"
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {

// Counts over all that has been told since the battle began, so a caller compares running totals:
// 1 after the first press that counts, 2 after the next.
static std::size_t Fired(const Battle& battle, std::uint32_t skill) {
  std::size_t count = 0;
  for (const auto& fired : battle.Told(SM_SKILL_FIRE)) count += fired.skill_stdid == skill;
  return count;
}

TEST(SeaSkills, APressCountsForASkillThatTheShipHasAndThatIsReady) {
  constexpr std::uint32_t kSpeedUp = 20201, kRepairs = 20307;   // 25 seconds; 60, and three times a battle
  Battle battle({{.name = "Ann", .ship = 13013, .skills = {{.id = kSpeedUp}, {.id = kRepairs, .left = 3}}}});
  battle.sea.Pass(12);
  battle.Press(0, 20301);
  EXPECT_EQ(Fired(battle, 20301), 0u) << "she hasn't got it";
  battle.Press(0, kSpeedUp);
  // This one comes at the same moment as the press before it, while the skill is still getting
  // ready, and so adds nothing to the count.
  battle.Press(0, kSpeedUp);
  EXPECT_EQ(Fired(battle, kSpeedUp), 1u);
  // Pass takes the time of the battle to go on to, not a duration. The press at 12 makes the skill
  // ready again at 12 + 25 = 37, so 36.7 is 0.3 seconds early and falls within the grace.
  battle.sea.Pass(36.7);
  battle.Press(0, kSpeedUp);
  EXPECT_EQ(Fired(battle, kSpeedUp), 2u) << "half a second of grace for the network";

  double time = 37;
  // The presses come at 36.7, 98, 159, 220 and 281. Each gap is longer than the 60 seconds that
  // the skill needs, so only the supply of three can stop the fourth and fifth.
  for (int i = 0; i < 5; ++i, battle.sea.Pass(time += 61)) battle.Press(0, kRepairs);
  EXPECT_EQ(Fired(battle, kRepairs), 3u);
  battle.LogIn(0);
  const auto own = battle.Told(SM_INIT_WARSHIP);
  // The messages from the start of the battle are still in the list, with the old count. Skipping
  // the first twelve finds what the new login was told; comparing addresses works because all of
  // them lie in the same list. There must be a later message with skills, or the search has
  // nothing to point to.
  const auto& ship = *std::ranges::find_if(own, [&](auto& one) { return !one.Skills.empty() && &one > &own[11]; });
  EXPECT_EQ(ship.Skills[1]->count_left, 0u) << "after a lost connection";
}

// Others add rows: what has none isn't handed out, and what has one stands a press at any time.
TEST(SeaSkills, EachTypeOfTheRulesIsServedOrNotHandedOut) {
  // The tables have to be open before the rows of StdSkill are read below.
  OpenMetaData();
  // One skill stands for each type: insert leaves a type that is already there alone, so the first
  // row found for it is the one that is kept.
  std::map<int, std::uint32_t> types;
  for (const auto [id, row] : GetMetaDataMap<StdSkill>())
    if (SeaSkill{.id = std::uint32_t(id)}.IsFired() && row->type >= 11 && row->type < 1000)
      types.insert({row->type, id});
  List<SeaSkill> skills;
  for (const auto& [type, id] : types) skills.push_back({.id = id});
  Battle battle({{.name = "Ann", .ship = 11012, .skills = skills}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  std::set<int> handedOut;
  for (const auto& ship : battle.Told(SM_INIT_WARSHIP))
    for (const auto& skill : ship.Skills) handedOut.insert(SeaSkill{.id = skill->StdSkillID}.Type());
  // Every type is pressed, including those that weren't handed out, since a client may send any
  // number. The battle then has to run on to 30 seconds without ending.
  for (const auto& [type, id] : types) {
    EXPECT_EQ(handedOut.contains(type), IsServed(type)) << "type " << type;
    battle.Press(0, id);
  }
  battle.sea.Pass(30);
  EXPECT_FALSE(battle.sea.IsOver());
}

// Later messages overwrite earlier ones, so the newest value wins. A property that was told as 0
// can't be distinguished from one that was never told.
static int LastProp(const Battle& battle, std::uint32_t unit, std::uint32_t id) {   // 0: never told
  int value = 0;
  for (const auto& change : battle.Told(SM_PROP_CHANGE))
    for (const auto& prop : change.props)
      if (change.UnitIndex == unit && prop->id == id) value = prop->value;
  return value;
}

TEST(SeaSkills, SkillsChangeShipsForAWhile) {
  constexpr std::uint32_t kSpeedUp = 20201, kDazzling = 20101, kRepairs = 20307;   // StdSkill
  Battle battle({{.name = "Ann", .ship = 12010, .skills = {{.id = kSpeedUp}, {.id = kDazzling}}},
                 {.name = "Bob", .ship = 13013, .skills = {{.id = kRepairs}}}});
  battle.sea.Pass(12);
  const std::uint32_t ann = battle.sea.IndexOf(0), bob = battle.sea.IndexOf(1);
  // A ship's index starts at 1 and its place in the list at 0, hence the subtraction. The ship is
  // looked up anew at each call, so the checks see its present figures.
  const auto ship = [&](std::uint32_t index) -> const Ship& { return battle.sea.State().ships[index - 1]; };
  const float usual = ship(ann).whole.speed;
  battle.Press(0, kSpeedUp);
  // Clients are told speed in hundredths: a usual speed of 30 would arrive as 3900 with the skill,
  // and is divided back to 39 here.
  EXPECT_NEAR(float(LastProp(battle, ann, AtSea::Speed)) / 100, usual * 1.3f, 0.1f);

  battle.Press(0, kDazzling);
  // A shell is first fired and then reported as having struck Bob. Both messages carry the same
  // UID, which is how the hit is tied to the shot, so each call needs a number of its own.
  const auto hit = [&](std::uint32_t shell) {
    battle.sea.Hear(ann, CM_ATTACK, {.EquipSlot = 1, .Shells = {ShellInfo{.UID = shell}}});
    battle.sea.Hear(ann, CM_ATTACK_OK,
                    {.UID = shell, .AttackPos = Coordinate3D{}, .Targets = {TargetInfo{.Index = bob}}, .Index = ann});
  };
  hit(7);
  hit(8);
  int dazzled = 0;
  for (const auto& buff : battle.Told(SM_ADDBUFF)) dazzled += buff.UnitIndex == bob && buff.buff->stdid == kDazzling;
  EXPECT_EQ(dazzled, 1) << "the first hit";
  EXPECT_LT(ship(bob).figures.sight, ship(bob).whole.sight);

  // Thirty more shells, numbered apart from 7 and 8, leave Bob with damage to repair. His hit
  // points are noted only after them, so that any rise comes from the repairs.
  for (std::uint32_t shell = 10; shell < 40; ++shell) hit(shell);
  const float hurt = ship(bob).hitPoints;
  battle.Press(1, kRepairs);
  battle.sea.Pass(17);
  EXPECT_GT(ship(bob).hitPoints, hurt);
  // Eighteen seconds after the press the speed-up is over. The check reads the last speed told, so
  // the ship has to announce the return to her usual speed, not just make it.
  battle.sea.Pass(30);
  EXPECT_NEAR(float(LastProp(battle, ann, AtSea::Speed)) / 100, usual, 0.1f);
}

TEST(SeaSkills, ChainsAreBrokenLinkByLinkOrHurt) {
  constexpr std::uint32_t kFlies = 0, kLanded = 1;
  Battle battle(
      {{.name = "Ann", .ship = 12010, .skills = {{.id = 62001}, {.id = 62002}}}, {.name = "Bob", .ship = 13013}});
  battle.sea.Pass(12);
  // Ann reports the chain twice, first as flying and then as landed, before Bob can be asked about
  // its links.
  const auto bind = [&](std::uint32_t skill) {
    for (const std::uint32_t status : {kFlies, kLanded})
      battle.Say(0, CM_SKILL_DEATH_CHAIN_TARGET,
                 {.skill_stdid = skill, .TarIndex = battle.sea.IndexOf(1), .status = status});
  };
  // Bob answers for one link, and the last status that his own client was told is the outcome.
  const auto tries = [&](std::uint32_t link, bool hits) {
    battle.Say(1, CM_SKILL_DEATH_CHAIN_DETERMINE, {.determine_index = link, .result = hits});
    return battle.Told(SM_SKILL_DEATH_CHAIN, 1).back().status;
  };
  const float whole = battle.ShipOf(1).hitPoints;
  bind(62001);
  // The chain has three links: hits on 0 and 1 leave it undecided, and the hit on 2 breaks it
  // without harm. With the second chain a single miss on link 0 ends it at once and costs hit
  // points.
  EXPECT_EQ(tries(0, true), ECHAIN_DETERMINING);
  EXPECT_EQ(tries(1, true), ECHAIN_DETERMINING);
  EXPECT_EQ(tries(2, true), ECHAIN_SUCCESS);
  EXPECT_EQ(battle.ShipOf(1).hitPoints, whole);
  bind(62002);
  EXPECT_EQ(tries(0, false), ECHAIN_FAILURE);
  EXPECT_LT(battle.ShipOf(1).hitPoints, whole);
  // An onlooker has an index like a captain's. Nothing is checked after the command; it is enough
  // that handling it doesn't bring the test down.
  const std::uint32_t onlooker = battle.sea.OnLookOn("eve", [] { return true; }, [](Command, const std::string&) {});
  battle.sea.Hear(onlooker, CM_SKILL_DEATH_CHAIN_DETERMINE, Encode(TCM_SKILL_DEATH_CHAIN_DETERMINE{}));   // has no ship
}

TEST(SeaSkills, AnOfficersSkillWaitsForRage) {
  constexpr std::uint32_t kSoup = 1440021;
  Battle battle({{.name = "Ann", .ship = 13013, .skills = {{.id = kSoup}}}});
  battle.sea.Pass(20);
  battle.Press(0, kSoup);
  EXPECT_EQ(Fired(battle, kSoup), 0u);
  // Goes on second by second until rage is full. The limit of 200 ends the loop if that never
  // happens, and the check against 190 then fails.
  double time = 20;
  while (battle.Told(SM_SKILL_UPDATE_ANGER).back().AngerValue < 100 && time < 200) battle.sea.Pass(++time);
  EXPECT_GT(time, 50);
  EXPECT_LT(time, 190);
  battle.Press(0, kSoup);
  EXPECT_EQ(Fired(battle, kSoup), 1u);
  EXPECT_EQ(battle.Told(SM_SKILL_UPDATE_ANGER).back().AngerValue, 0u);
  EXPECT_TRUE(battle.ShipOf(0).buffs.contains(kSoup)) << "it does what its text says";
  Ship& ship = const_cast<Ship&>(battle.ShipOf(0));
  // Tells each part of the battle directly of forty strikes, without any shells. Time alone took
  // more than 30 seconds to fill the rage, so finding it full 1.5 seconds later proves that the
  // hits did it.
  for (int hit = 0; hit < 40; ++hit)
    for (Part* part : battle.sea.Parts()) part->OnStruck(ship, ship, 0);
  battle.sea.Pass(time + 1.5);
  EXPECT_EQ(battle.Told(SM_SKILL_UPDATE_ANGER).back().AngerValue, 100u) << "filled within a second by hits alone";
}

TEST(SeaSkills, ItemsAreTakenFromTheStoreAndMendWhatTheirTextNames) {
  constexpr std::uint32_t kFoam = 71002, kAir = 71008;
  List<std::uint32_t> taken;
  Battle battle({{.name = "Ann",
                  .ship = 15013,
                  .skills = {{.id = kFoam, .left = 2}, {.id = kAir, .left = 1}},
                  .takeItem = [&](std::uint32_t skill) { taken.push_back(skill); }}});
  battle.sea.Pass(12);
  Ship& ship = const_cast<Ship&>(battle.ShipOf(0));
  // She is set on fire first, so that the foam has something to put out.
  battle.sea.Give(ship, {.id = kFire}, ship.index);
  battle.Press(0, kFoam);
  EXPECT_FALSE(ship.buffs.contains(kFire));

  battle.Say(0, CM_DIVE, {.Dive = true});
  // Thirty seconds under water use up some air, which leaves room for the refill to show.
  battle.sea.Pass(42);
  const std::uint32_t before = battle.Told(SM_UPDATE_DIVE_TIME).back().DiveTime;
  battle.Press(0, kAir);
  battle.Press(0, kAir);
  const int whole = ship.figures.props.at(AtSea::DivingTime);   // ms
  // One bottle gives back a quarter of the whole: if that were 120000, 30000 would be added. The
  // second press finds none left, so it neither adds another quarter nor takes an item.
  EXPECT_NEAR(battle.Told(SM_UPDATE_DIVE_TIME).back().DiveTime, before + std::uint32_t(whole) / 4, 10);
  EXPECT_EQ(taken, (List<std::uint32_t>{kFoam, kAir})) << "only one was left";
  battle.sea.Pass(300);
  EXPECT_FALSE(battle.Told(SM_DIVE).back().Dive) << "without air she comes up";
}

TEST(SeaSkills, FlakAndAircraftAreWorthWhatTheirPagesSay) {
  struct Shot {
    std::uint32_t plane, harm;
  };
  // Fights the same short battle with different gains: strength goes to the hulls of Ann's
  // aircraft and power to Bob's flak. Ann's bombers take off, Bob reports a hit on them, and the
  // last messages give a plane's hit points and the harm done.
  const auto shoot = [](int strength, int power) {
    SeaCaptain ann{.name = "Ann", .ship = 14012, .rank = 9}, bob{.name = "Bob", .ship = 13013, .rank = 9};
    ann.gains.AddStored(ShipGain::Crew, AtSea::AircraftHull, strength);
    bob.gains.AddStored(ShipGain::Crew, AtSea::FlakDamage, power);
    Battle battle({ann, bob});
    battle.sea.Pass(12);
    std::uint32_t slot = 0;
    for (const Weapon& weapon : battle.ShipOf(0).figures.weapons)
      if (weapon.kind == kBomber) slot = std::uint32_t(weapon.slot);
    battle.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {slot}, .GroupIndex = BomberAirforce});
    battle.Say(1, CM_ATTACK_OK,
               {.Targets = {PROTO_ARENA_LOGIC::TargetInfo{
                    .Index = battle.sea.IndexOf(0), .HitPoint = BomberAirforce, .EquipSlot = slot}},
                .Index = battle.sea.IndexOf(1),
                .active = true});
    return Shot{battle.Told(SM_INIT_WARPLANE).back().Warplanes.at(0)->hp,
                battle.Told(SM_WARPLANE_DAMAGE).back().Damage};
  };
  const Shot usual = shoot(0, 0), better = shoot(300, 20);
  EXPECT_EQ(better.plane, usual.plane + 300);
  EXPECT_EQ(better.harm, usual.harm + 40) << "two rounds of each burst strike";
}

TEST(SeaSkills, TakingOffInTheUsualFormationSpendsNothing) {
  constexpr std::uint32_t kChangeFormation = 20407, kClose = 70013, kOpen = 70014;
  Battle battle({{.name = "Ann", .ship = 14012, .skills = {{.id = kChangeFormation, .left = 2}}}});
  battle.sea.Pass(12);
  battle.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {1}, .GroupIndex = BomberAirforce});
  // The aircraft already fly in this formation after taking off, so the press changes nothing and
  // no new count is told. Only the other formation uses up one of the two.
  battle.Press(0, kOpen);
  EXPECT_TRUE(battle.Told(SM_SKILL_COUNTLEFT).empty());
  battle.Press(0, kClose);
  EXPECT_EQ(battle.Told(SM_SKILL_COUNTLEFT).size(), 1u);
}

TEST(SeaSkills, WhicheverAircraftAreUpDropTheFirebombs) {
  constexpr std::uint32_t kFirebombs = 20403;
  Battle battle({{.name = "Ann", .ship = 14012, .skills = {{.id = kFirebombs}}}});
  battle.sea.Pass(12);
  // Pressed once, before anything flies. Each group that takes off afterwards has to be named in
  // the newest message, so the choice can't be fixed at the press.
  battle.Press(0, kFirebombs);
  for (const std::uint32_t group : {TorpedoAirforce, BomberAirforce}) {
    battle.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {1}, .GroupIndex = group});
    EXPECT_EQ(battle.Told(PROTO_ARENA_SKILL::SM_SKILL_BURNBOMB_INFO).back().air_type, group);
  }
}

TEST(SeaSkills, MinesShareTheirPlaceWithAnotherSkillUntilAircraftFly) {
  constexpr std::uint32_t kMines = 20411, kCall = 70026;
  constexpr int kShowsMines = 2069;
  for (const bool hasOther : {false, true}) {
    SeaCaptain ann{.name = "Ann", .ship = 14012, .skills = {{.id = kMines}}};
    if (hasOther) ann.skills.push_back({.id = kCall});
    Battle battle({ann});
    battle.sea.Pass(12);
    // With mines alone the flag is there from the start; with the second skill it is missing until
    // aircraft are up. After the takeoff both cases have it.
    EXPECT_EQ(battle.ShipOf(0).flags.contains(kShowsMines), !hasOther);
    battle.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {1}, .GroupIndex = BomberAirforce});
    battle.sea.Pass(14);
    EXPECT_TRUE(battle.ShipOf(0).flags.contains(kShowsMines));
  }
}

TEST(SeaSkills, WhatReadiesSkillsSoonerDoesSoWhileItLasts) {
  constexpr std::uint32_t kAllHeKnows = 1400015, kRegroup = 20111;
  Battle battle({{.name = "Ann", .ship = 11012, .skills = {{.id = kAllHeKnows}, {.id = kRegroup}}}});
  battle.sea.Pass(12);
  // Each message carries a difference, not a new total, so the sum is what now applies: -0.12 *
  // 90000 = -10800 while the first skill lasts, and 0 once an opposite change has undone it.
  const auto change = [&] {
    int sum = 0;
    for (const auto& news : battle.Told(SM_SKILL_CHANGE_STD_CD))
      sum += news.skill_stdid == kRegroup ? news.change_value : 0;
    return sum;
  };
  battle.Press(0, kAllHeKnows);
  battle.sea.Pass(14);
  EXPECT_NEAR(change(), -0.12 * 90000, 100);
  battle.sea.Pass(40);
  EXPECT_EQ(change(), 0);
}
}
