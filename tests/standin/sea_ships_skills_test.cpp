// The skills that some ships have of their own.
#include "battle/control/fight_flags.h"
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "tests/fixtures/encounter.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Tries the skills that belong to certain ships, each in a fresh encounter in which Ann uses it
// and Bob suffers it. Tables of cases hold a ship, a skill and a function that uses it, so that
// one body can check harm, counts or buffs for several skills. Skills with a throw or a flight
// need more than one message, first the launch and then where it came down, and mines need the
// ships to meet. After moves the clock, and further uses show whether a skill is still held back.
// Results come from Harm(), which adds up, from buffs and flags on the ships, and from the
// messages told.
constexpr std::uint32_t kMarkedBuff = 9;   // StdBuffer

// Whoever uses one does the harm that its text names, once, and again only after its clock.
TEST(ShipsSkills, HarmAsTheirTextSays) {
  const auto barrel = [](std::uint32_t skill) {
    // Copies the skill's number, because the function runs long after the call that made it.
    return [=](Encounter& battle) {
      battle.Say(0, CM_SKILL_FUEL_BARREL_ATTACK, {.Skill_Stdid = skill, .Shells = battle.AtBob()});
      // The throw alone does no harm yet; this second message says where the barrel came down.
      battle.Say(0, CM_SKILL_FUEL_BARREL_ATTACK_OK, {.Skill_Stdid = skill, .AttackPos = battle.At(battle.Bob().place)});
    };
  };
  const struct {
    const char* name;
    int ship;
    std::uint32_t skill;
    // How many times the skill's figure is expected: with a figure of 500, three blows make 1500.
    int blows;
    std::function<void(Encounter&)> use;
  } cases[] = {
      {"Blind Fire", 11011, 70002, 1, [](Encounter& battle) { battle.Press(0, 70002); }},
      {"Thrown Charge", 12012, 70050, 1, barrel(70050)},
      {"Disguised Mine", 12011, 70021, 1,
       [](Encounter& battle) {
         battle.Say(0, CM_SKILL_PRETEND_MINE, {.skill_stdid = 70021});
         battle.Meet(-8);
       }},
      {"Depth-set Mines", 12013, 70001, 3,
       [](Encounter& battle) {
         battle.Press(0, 70001);
         // Bob has to be under water before the ships meet, since these mines are set for depth.
         battle.Bob().isDived = true;
         battle.Meet(-8);
       }},
      {"Sailing Mine", 12015, 70036, 1,
       [](Encounter& battle) {
         battle.Say(0, CM_SKILL_DETECTIVE_MINE_ATTACK, {.Shells = {battle.AtBob()}, .skill_stdid = 70036});
         // The mine's number is known only from the message that announced it, and the orders to
         // sail need it.
         const std::uint32_t mine = battle.Told(SM_INIT_MINE).back().UnitIndex;
         const auto sail = [&](float to) {
           const glm::vec2 place = battle.Ann().place + glm::vec2(0, to);
           battle.Say(0, CM_MINE_MOVE, {.current_x = place.x, .current_z = place.y, .Index = mine});
         };
         // This function runs twice in an encounter, and the second time harm has been done
         // already, so the check compares with the count at its start.
         const int before = battle.Harm();
         // The mine is told to be 38 away right after it was laid, which it can't have sailed yet,
         // so it mustn't strike. After four seconds in all, the same order is possible.
         sail(38);
         battle.After(1);
         EXPECT_EQ(battle.Harm(), before) << "mines don't fly";
         battle.After(3);
         sail(38);
       }},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.name);
    Encounter battle(test.ship, {{.id = test.skill, .rank = 2, .level = 3}});
    // Rank and level must be those that the ship was given, or the figure would be another.
    const int figure = int(SeaSkill{.id = test.skill, .rank = 2, .level = 3}.Figure());
    // With a figure of 0, the checks below would hold even if the skill did nothing.
    ASSERT_GT(figure, 0);
    test.use(battle);
    battle.After(4);
    EXPECT_EQ(battle.Harm(), test.blows * figure);
    // The ships are moved apart for the second use. It comes while the clock runs, so the total
    // stays as it was.
    battle.Meet(40);
    test.use(battle);
    battle.After(4);
    EXPECT_EQ(battle.Harm(), test.blows * figure) << "its clock runs";
  }
}

TEST(ShipsSkills, AreCountedUnderTheWeaponThatTheyUse) {
  const struct {
    const char* name;
    int ship;
    std::uint32_t skill;
    int kind;
    std::function<void(Encounter&, std::uint32_t)> use;
  } cases[] = {
      {"Air Support", 11012, 20105, kBomber,
       [](Encounter& battle, std::uint32_t skill) {
         battle.Say(0, CM_SKILL_SKY_BOMB, {.AttackPos = battle.At(battle.Bob().place), .skill_stdid = skill});
       }},
      {"Undertow", 15014, 20505, kTorpedo,
       [](Encounter& battle, std::uint32_t skill) { battle.Say(0, CM_SKILL_GHOST_HUNTER, {.skill_stdid = skill}); }},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.name);
    Encounter battle(test.ship, {{.id = test.skill}});
    test.use(battle, test.skill);
    battle.After(6);
    // LinesOf gives the places in her deeds for a kind of weapon. The skill must fill those of the
    // weapon it uses, with one shot, one hit and some harm.
    const WeaponLines lines = LinesOf(test.kind);
    EXPECT_GT(battle.Ann().deeds[lines.done], 0);
    EXPECT_EQ(battle.Ann().deeds[lines.hits], 1);
    EXPECT_EQ(battle.Ann().deeds[lines.shots], 1);
  }
}

TEST(ShipsSkills, HoldEnemiesBack) {
  const struct {
    const char* name;
    int ship;
    std::uint32_t skill;
    std::function<void(Encounter&)> use;
  } cases[] = {
      {"Burning Charge", 11015, 70022,
       [](Encounter& battle) {
         const std::uint32_t bob = battle.sea.IndexOf(1);
         battle.Say(0, CM_SKILL_DOT_IMMEDIATE,
                    {.Shells = {battle.AtBob()}, .skill_stdid = 70022, .BeAttackIndex = bob});
         // The target is named by index, so the place of the hit can be left at zero.
         battle.Say(0, CM_SKILL_DOT_IMMEDIATE_OK,
                    {.AttackPos = battle.At({}),
                     .Targets = {PROTO_ARENA_SKILL::TargetInfo{.Index = bob}},
                     .skill_stdid = 70022});
       }},
      {"Fuel Barrel", 12014, 70038,
       [](Encounter& battle) {
         battle.Press(0, 70038);   // aims; its clock may not stop the throw
         EXPECT_FALSE(battle.Told(SM_SKILL_COOLDOWN).empty());
         battle.Say(0, CM_SKILL_FUEL_BARREL_ATTACK, {.Skill_Stdid = 70038, .Shells = battle.AtBob()});
         battle.Say(0, CM_SKILL_FUEL_BARREL_ATTACK_OK,
                    {.Skill_Stdid = 70038, .AttackPos = battle.At(battle.Bob().place)});
       }},
      {"Chain Shock", 11014, 70034,
       [](Encounter& battle) {
         // The answers turn the order round: status 0 is answered with skill_status 1, and status
         // 1 with 0.
         for (const std::uint32_t status : {0, 1})
           battle.Say(0, CM_SKILL_DEATH_CHAIN_RNAGE_ATK,
                      {.Skill_Stdid = 70034, .Shells = battle.AtBob(), .status = status});
         const auto news = battle.Told(SM_SKILL_DEATH_CHAIN_RNAGE_INFO);
         EXPECT_EQ(news.at(0).skill_status, 1u);
         EXPECT_EQ(news.at(1).skill_status, 0u);
       }},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.name);
    Encounter battle(test.ship, {{.id = test.skill}});
    test.use(battle);
    battle.After(2);
    // The buff bears the skill's own number and must be on the enemy, not on the ship that used
    // it.
    EXPECT_TRUE(battle.Bob().buffs.contains(test.skill));
    EXPECT_FALSE(battle.Ann().buffs.contains(test.skill));
  }
}

TEST(ShipsSkills, ABuoyMarksWhoPassesForAWhile) {
  Encounter battle(12016, {{.id = 70010}});
  battle.Say(0, CM_SKILL_BUOY_MINE, {.skill_stdid = 70010});
  battle.After(2);
  EXPECT_FALSE(battle.Bob().buffs.contains(kMarkedBuff));
  // Until now Bob had no mark, so the buoy acts on a ship that meets it and not on its own
  // release. It does no harm at all.
  battle.Meet(-10);
  battle.After(2);
  EXPECT_TRUE(battle.Bob().buffs.contains(kMarkedBuff));
  EXPECT_EQ(battle.Harm(), 0);
  // Long enough for the buoy's time to end, which shows as a single SM_UNINIT_MINE.
  battle.After(100);
  EXPECT_EQ(battle.Told(SM_UNINIT_MINE).size(), 1u);
}

TEST(ShipsSkills, SmokeShellsSmokeWhereTheyComeDown) {
  Encounter battle(11013, {{.id = 70037}});
  battle.Meet(150);
  battle.Say(0, CM_SKILL_SKY_BOMB, {.AttackPos = battle.At(battle.Bob().place), .skill_stdid = 70037});
  EXPECT_TRUE(battle.Told(SM_SKILL_FOG).empty()) << "it is still in the air";
  // The shells need time to come down, so the smoke starts here and not with the order.
  battle.After(3);
  EXPECT_EQ(battle.Told(SM_SKILL_FOG).size(), 1u);
  EXPECT_GT(battle.Bob().Gain(AtSea::Concealment), 0.5f);
  EXPECT_EQ(battle.Harm(), 0);
  // Bob is moved far out of the smoke while it still stands, so he loses its cover by leaving and
  // not because it has gone.
  battle.Meet(250);
  battle.After(2);
  EXPECT_EQ(battle.Bob().Gain(AtSea::Concealment), 0) << "she has left it";
  // By now 18 seconds have passed since the order, and the smoke has cleared.
  battle.After(13);
  EXPECT_EQ(battle.Told(SM_SKILL_FOG_DISAPPEAR).size(), 1u);
}

TEST(ShipsSkills, SecondaryGunsStandInForTheMainOnes) {
  constexpr std::uint32_t kSwitch = 70053;
  Encounter battle(11012, {{.id = kSwitch}});
  EXPECT_EQ(battle.Told(SM_SKILL_SKILL_STATE).back().skill_state, 2u) << "the next press leads to them";
  const auto harm = [&] {
    const int before = battle.Harm();
    // The same forty shots are fired with the skill off and on, so the two sums can be compared.
    for (int i = 0; i < 40; ++i) battle.Shoot(kSecondaryGun);
    return battle.Harm() - before;
  };
  const int byThemselves = harm();
  battle.Press(0, kSwitch);
  EXPECT_EQ(battle.Told(SM_SKILL_SKILL_STATE).back().skill_state, 1u);
  EXPECT_TRUE(battle.Told(SM_PROP_CHANGE).back().flags.at(0)->value);
  EXPECT_GT(harm(), 2 * byThemselves) << "aimed by hand";
  battle.After(6);
  // The second press goes back to the main guns and must take the flag away again.
  battle.Press(0, kSwitch);
  EXPECT_FALSE(battle.Ann().flags.contains(kAimsSecondaryGuns));
}

TEST(ShipsSkills, DecoysDrawFireUntilSomethingStrikesThem) {
  for (const bool isRammed : {false, true}) {
    SCOPED_TRACE(isRammed ? "a hull" : "a shell");
    Encounter battle(15022, {{.id = 70004}});
    battle.Press(0, 70004);
    const auto released = battle.Told(SM_SKILL_DOPPELGANGER);
    ASSERT_EQ(released.size(), 1u);
    EXPECT_GT(released[0].speed, 100);
    battle.After(5);
    // SeemsAt gives the decoy's place while there is one, and the ship's own place once it is
    // gone.
    const glm::vec2 decoy = battle.Ann().SeemsAt();
    EXPECT_GT(glm::distance(decoy, battle.Ann().place), 10);
    if (isRammed) {
      // Bob has to be where the decoy is before he reports the crash. The report names Ann's
      // index, because a decoy goes by the ship that released it.
      battle.Say(1, CM_MOVE, {.current_x = decoy.x, .current_z = decoy.y, .Index = battle.Bob().index});
      battle.Say(1, CM_CRASH_FAKEBODY, {.TargetIndex = battle.Ann().index});
    } else {
      // A shell that strikes the decoy is reported by Ann's side, without any move of Bob's.
      battle.Say(0, CM_SKILL_DOPPELGANGER_DEAD, {.skill_stdid = 70004});
    }
    EXPECT_EQ(battle.Ann().SeemsAt(), battle.Ann().place);
    EXPECT_EQ(battle.Told(SM_SKILL_DOPPELGANGER_DEAD).size(), 1u);
  }
}

TEST(ShipsSkills, BelowCrushDepthNothingStrikesAndAirIsShort) {
  constexpr std::uint32_t kCrush = 70052;
  Encounter battle(15023, {{.id = kCrush}});
  battle.Say(0, CM_DIVE, {.Dive = true});
  battle.After(3);
  const auto airIn = [&](double seconds) {
    // The air left falls, so earlier less later gives what was used: 3000 in three seconds on a
    // common dive, and 6000 in the same time below crush depth, twice as fast.
    const std::uint32_t before = battle.Told(SM_UPDATE_DIVE_TIME).back().DiveTime;
    battle.After(seconds);
    return before - battle.Told(SM_UPDATE_DIVE_TIME).back().DiveTime;
  };
  EXPECT_EQ(airIn(3), 3000u);
  battle.Press(0, kCrush);
  EXPECT_EQ(airIn(3), 6000u);
  const float whole = battle.Ann().hitPoints;
  // A torpedo hit of 500 does nothing while the skill lasts. It is tried again 17 seconds after
  // the press, when the skill is over, and then it hurts her.
  battle.sea.Harm({battle.Ann(), &battle.Bob(), 500, kTorpedo});
  EXPECT_EQ(battle.Ann().hitPoints, whole);
  battle.After(14);
  battle.sea.Harm({battle.Ann(), &battle.Bob(), 500, kTorpedo});
  EXPECT_LT(battle.Ann().hitPoints, whole);
}

TEST(ShipsSkills, CarriersRearmInFlightAndStartChains) {
  constexpr std::uint32_t kRearm = 70003, kChain = 70011;
  Encounter battle(14014, {{.id = kRearm}, {.id = kChain}});
  // No aircraft is up yet, so this press leads to a short clock, and the press further down still
  // works.
  battle.Press(0, kRearm);
  EXPECT_LT(battle.Told(SM_SKILL_COOLDOWN).back().Second, 31000) << "with none in the air it isn't wasted";
  // Finds the place of the torpedo planes by their kind; if there were several, the last would
  // count.
  std::uint32_t slot = 0;
  for (const Weapon& weapon : battle.Ann().figures.weapons)
    if (weapon.kind == kTorpedoPlane) slot = std::uint32_t(weapon.slot);
  battle.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {slot}, .GroupIndex = 1});
  // Reports the attack, which uses the group's single load and leaves 0. Rearming brings it back
  // to 1 without a landing.
  battle.Say(0, CM_WARPLANE_ATTACK_COUNT, {.GroupIndex = 1});
  EXPECT_EQ(battle.Told(SM_WARPLANE_ATTACK_COUNT).back().Count, 0u);
  battle.Press(0, kRearm);
  EXPECT_EQ(battle.Told(SM_WARPLANE_ATTACK_COUNT).back().Count, 1u);
  EXPECT_EQ(battle.Told(SM_SKILL_PlaneReload).size(), 1u);

  battle.Shoot(kTorpedoPlane);
  EXPECT_EQ(battle.Told(SM_SKILL_PLANE_KAMIKAZE_MOVE).size(), 1u);
  battle.After(3);
  const auto burst = battle.Told(SM_SKILL_PLANE_KAMIKAZE_HIT);
  ASSERT_EQ(burst.size(), 1u);
  const int before = battle.Harm();
  // The burst releases torpedoes under numbers of their own, so the hit has to be reported with
  // the UID from that message. Both namespaces have a TargetInfo, hence the full name.
  battle.Say(0, CM_ATTACK_OK,
             {.UID = burst[0].Shells.at(0)->UID,
              .AttackPos = PROTO_ARENA_LOGIC::Coordinate3D{},
              .Targets = {PROTO_ARENA_LOGIC::TargetInfo{.Index = battle.sea.IndexOf(1)}},
              .Index = battle.sea.IndexOf(0)});
  EXPECT_GT(battle.Harm(), before) << "its small torpedoes";
}

TEST(ShipsSkills, ACallSpeedsUpAircraftInTheAirWhileItLasts) {
  constexpr std::uint32_t kCall = 70026;
  Encounter battle(14014, {{.id = kCall}});
  std::uint32_t slot = 0;
  for (const Weapon& weapon : battle.Ann().figures.weapons)
    if (weapon.kind == kBomber) slot = std::uint32_t(weapon.slot);
  battle.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {slot}, .GroupIndex = 0});
  // The aircraft must be in the air before the call, since it speeds up those that are flying.
  battle.After(2);
  battle.Press(0, kCall);
  battle.After(2);
  const auto faster = battle.Told(SM_AIRFLEET_PROP_CHANGE);
  ASSERT_EQ(faster.size(), 1u);
  battle.After(15);
  // faster is a copy from the time when the call held. The last message comes after it has ended
  // and must bring a lower value.
  EXPECT_GT(faster[0].props[0]->value, battle.Told(SM_AIRFLEET_PROP_CHANGE).back().props[0]->value);
}

TEST(ShipsSkills, EachLayerOfAdaptBuysOneOfThreePlans) {
  constexpr std::uint32_t kAdapt = 70048;
  Encounter battle(16007, {{.id = kAdapt}});
  EXPECT_EQ(battle.Told(SM_SKILL_SELECT_INFO).back().skill_layer, 3u);
  battle.Press(0, kAdapt);
  const auto plans = battle.Told(SM_SKILL_SELECT_LIST).back().skill_ids;
  ASSERT_EQ(plans.size(), 3u);
  // The choice is sent twice after a single press. The second one may not cost a layer, so 3
  // becomes 2 and not 1.
  for (int i = 0; i < 2; ++i) battle.Say(0, CM_SKILL_SELECT_ID, {.skill_stdid = kAdapt, .select_id = plans[1]});
  EXPECT_TRUE(battle.Ann().buffs.contains(plans[1]));
  EXPECT_EQ(battle.Told(SM_SKILL_SELECT_INFO).back().skill_layer, 2u) << "one choice for each press";
  // Without another press, time gives the layer back.
  battle.After(26);
  EXPECT_EQ(battle.Told(SM_SKILL_SELECT_INFO).back().skill_layer, 3u);
}
}
