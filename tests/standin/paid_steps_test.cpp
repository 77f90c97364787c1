// Nobody is weaker at sea after a step that he has paid for, and from the second one on he is stronger.
#include <gtest/gtest.h>

#include "data/gains/gains.h"
#include "data/gains/pets.h"
#include "data/global/records.h"
#include "data/tables/property_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/encounter.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/weapon_power.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
using Strength = std::map<std::pair<int, int>, float>;    // by what it is, and its property or skill: more is better
// Negative, so that they can't fall on the key of a weapon, whose slot stands in the same place.
constexpr int kOfShip = -1, kGained = -2, kSkills = -3;   // or a weapon's slot

// A step changes what the room keeps, AtSea takes the ship into a fresh battle and reads her
// figures there, and Compare sets two such readings side by side. So a step has to write to the
// room, not to a battle.
struct PaidSteps : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  // Comes before AtSea, which sails with kShip and would find 0 there.
  void Own(int ship) {
    kShip = ship;
    room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {
        PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(ship), .Rank = 10}};
  }
  Strength AtSea() {
    SeaCaptain captain{.ship = kShip, .rank = 10};
    // Fits out the captain from the room before the battle copies him; his skills are read from
    // this same object further down.
    GoAboard(room, 0, captain);
    SeaBattle battle("Dawnmist", {captain}, 0, 1);
    battle.OnLogin(1, "me", [] { return true; }, [](Command, const std::string&) {});
    const Ship& ship = battle.State().ships[0];
    Strength strength;
    // Turns the sign where less is better, so that one rule does for all: property 30 going from
    // 10 to 8 is stored as -10 and then -8, a rise.
    const auto add = [&](int what, int property, float value) {
      static const std::set<int> kLessIsBetter{17, 30, 31, 32, 35, 36, 39, 9696, 9794};
      strength[{what, property}] = kLessIsBetter.contains(property) ? -value : value;
    };
    for (const auto& [property, value] : ship.figures.props) add(kOfShip, property, float(value));
    for (const auto& [property, share] : ship.changes) add(kGained, property, share);
    for (const Weapon& weapon : ship.figures.weapons)
      for (const auto& [property, value] : weapon.props) add(weapon.slot, property, float(value));
    // The remainder gives 20309 and 120309 the same key, so a skill whose id changes that way
    // isn't missed as lost. A rank weighs as much as 20 levels: level 20 gives 40 at rank 1 and
    // 220 at rank 10.
    for (const SeaSkill& skill : captain.skills)
      strength[{kSkills, int(skill.id % 100'000)}] = float(skill.level + 20 * skill.rank);
    return strength;
  }
  // Figures that have fallen, or 0; and whether any has risen.
  static std::pair<int, bool> Compare(const Strength& before, const Strength& after) {
    int weaker = 0;
    bool isStronger = false;
    // A figure that is gone counts as fallen, too. The leeway is a ten-thousandth of its size:
    // 1000 may become 999.9.
    for (const auto& [what, value] : before) {
      const auto now = after.find(what);
      if (now == after.end() || now->second < value - 0.0001f * std::abs(value)) ++weaker;
    }
    // No leeway here: the smallest rise is enough. A figure that is new counts if it is above 0,
    // so one whose sign was turned is no gain by itself.
    for (const auto& [what, value] : after) {
      const auto was = before.find(what);
      isStronger |= was == before.end() ? value > 0 : value > was->second;
    }
    return {weaker, isStronger};
  }
  // Each step is taken after the one before it.
  void ExpectStronger(const List<std::pair<std::string, std::function<void()>>>& steps) {
    Strength before = AtSea();
    for (std::size_t i = 0; i < steps.size(); ++i) {
      steps[i].second();
      const Strength after = AtSea();
      const auto [weaker, isStronger] = Compare(before, after);
      EXPECT_EQ(weaker, 0) << steps[i].first;
      if (i) EXPECT_TRUE(isStronger) << steps[i].first;
      // The next step is measured against this one, not against the start, or its loss could hide
      // behind an earlier gain.
      before = after;
    }
  }
  int kShip = 0;
  const Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
};
}

TEST_F(PaidSteps, SkillsAndRunes) {
  using namespace PROTO_SKILL;
  using namespace PROTO_SKILL_RUNES;
  Own(11012);
  auto& learnt = room.Kept(SM_SKILL_LIST).skills;
  // Gives back the step without taking it, as ExpectStronger must read the ship before it runs.
  // The reference leads into the room's own list.
  const auto learn = [&](std::uint32_t skill) {
    return [&learnt, skill] { learnt.push_back(TSkillData{.skill_std_id = skill, .skill_rank = 1, .skill_level = 1}); };
  };
  const auto raise = [&](std::uint32_t level, std::uint32_t rank) {
    return [&learnt, level, rank] {
      for (const auto& skill : learnt) {
        skill->skill_level = level;
        skill->skill_rank = rank;
      }
    };
  };
  const auto lay = [&](std::uint32_t skill, std::uint32_t kind) {   // a rune, into the slot of that skill
    return [this, skill, kind] {
      auto& runes = room.Kept(SM_SKILL_RUNES_INFO);
      const std::string id = "rune-" + std::to_string(kind);
      const auto place = FirstRow(&StdRunesSkill::Skillid, int(skill));
      // The slot knows its rune by id alone and the kind stands in the other list, so both entries
      // carry the same id, such as "rune-71011".
      runes.SlotInfo.push_back(TRunesSlotInfo{.SkillStdId = std::uint32_t(place->id), .EquipRunesSID = id});
      runes.RunesInfo.push_back(TRunesInfo{.RunesSID = id, .RunesStdId = kind});
    };
  };
  ExpectStronger({{"a skill that he fires", learn(20101)},
                  {"one that works by itself", learn(20102)},
                  {"another one", learn(20106)},
                  {"further levels", raise(20, 1)},
                  {"further ranks", raise(20, 10)},
                  {"a rune", lay(20102, 71011)},
                  {"a second rune", lay(20106, 71031)}});
}

// What a ship loses by a skill of her own doesn't grow with it.
TEST_F(PaidSteps, SpeedThatArmourCosts) {
  constexpr std::uint32_t kBulwark = 20309, kMastered = 120309;
  // Both figures are read after the skill was pressed. In front of :: only types and namespaces
  // are looked up, so the fixture's method AtSea doesn't hide the name meant here.
  const auto behind = [](const SeaSkill& bulwark) {
    Encounter battle(13013, {bulwark});
    battle.Press(0, bulwark.id);
    return std::pair(battle.Ann().figures.speed, battle.Ann().Gain(AtSea::Protection));
  };
  const auto first = behind({.id = kBulwark}), best = behind({.id = kMastered, .rank = 10, .level = 20});
  EXPECT_EQ(first.first, best.first);
  EXPECT_LT(first.second, best.second);
}

TEST_F(PaidSteps, Guns) {
  using namespace PROTO_WEAPON;
  constexpr std::uint32_t kGun = 21005;
  Own(11012);
  auto& weapons = room.Kept(SM_WEAPON_LIST).Weapons;
  // The slot serves as the weapon's id as well, which keeps two guns apart.
  const auto mount = [&](std::uint32_t slot) {
    return [&weapons, slot] {
      weapons.push_back(TWeaponData{.WeaponID = slot,
                                    .StdWeaponID = kGun,
                                    .Rank = 1,
                                    .Level = 1,
                                    .EquipedWarshipStdID = 11012,
                                    .EquipedSlot = slot});
    };
  };
  // Counts guns by their place in the list, from 0, and looks there when the step runs, after the
  // gun was mounted.
  const auto raise = [&](std::size_t gun, std::uint32_t rank) {
    return [&weapons, gun, rank] { weapons[gun]->Rank = rank; };
  };
  ExpectStronger({{"a gun", mount(1)}, {"its rank", raise(0, 9)}, {"its last rank", raise(0, 10)}});
  const Strength one = AtSea();
  mount(2)();
  EXPECT_EQ(Compare(one, AtSea()).first, 0) << "a second gun takes nothing from the first one";
  // The empty step takes the first place, where no rise is asked for, so that the new rank has to
  // show one.
  ExpectStronger({{"", [] {}}, {"its rank", raise(1, 9)}});
}

TEST_F(PaidSteps, AStarMoreMakesAWeaponStronger) {
  // What a weapon turns into is weighed at the rank and level that the old row names, against the
  // old one at rank 10 and level 10.
  for (const auto [id, row] : GetMetaDataMap<StdWeapon>())
    if (row->upStar > 0)
      EXPECT_GT(
          WeaponPower(GetMetaData<StdWeapon>(row->upWeaponID), std::uint32_t(row->upRank), std::uint32_t(row->upLevel)),
          WeaponPower(row, 10, 10))
          << id;
}

TEST_F(PaidSteps, ASkinChangesAPetsSkillButNotItsLevel) {
  using namespace PROTO_POKEMON;
  constexpr std::uint32_t kAppetite = 1450016, kClockwork = 1450020, kLittleCaptain = 101;
  // The list holds kAppetite alone, so kClockwork has to be traced through the skin to have its
  // level 7.
  const TPokemonData cat{.pokemon_stdid = 1,
                         .pokemon_starlv = 5,
                         .pokemon_skinid = kLittleCaptain,
                         .pokemon_skill = {TSkillInfo{.skillid = kAppetite, .skilllv = 7}}};
  EXPECT_EQ(GetPetSkillLevel(cat, kClockwork), 7);
}

TEST_F(PaidSteps, AGunIsAboardOnceWhereverItComesFrom) {
  using namespace PROTO_WARSHIP;
  constexpr std::uint32_t kShips[] = {11003, 11012}, kGun = 7;
  auto& ships = room.Kept(SM_WARSHIP_LIST).Warships;
  for (const std::uint32_t ship : kShips) ships.push_back(TWarshipData{.StdWarshipID = ship, .Rank = 1});
  room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons = {PROTO_WEAPON::TWeaponData{.WeaponID = kGun, .StdWeaponID = 22002}};
  // The gun goes to one ship, across to the other, then to another slot of that one. If an old
  // place weren't cleared, the sum would be more than 1.
  for (const auto& [ship, slot] : {std::pair(0, 1u), {1, 1u}, {1, 2u}})
    (*FindAnswer(CM_CHANGE_WEAPON))(room, Encode(TCM_CHANGE_WEAPON{kShips[ship], slot, kGun}));
  std::size_t aboard = 0;
  for (const auto& ship : ships) aboard += ship->InstalledWeapons.size();
  EXPECT_EQ(aboard, 1u);
}
