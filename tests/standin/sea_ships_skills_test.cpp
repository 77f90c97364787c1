// The skills that some ships have of their own.
#include "battle/control/fight_flags.h"
#include "data/tables/meta_data.h"
#include "tests/fixtures/duel.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kMarkedBuff = 9;   // StdBuffer

// Whoever uses one does the harm that its text names, once, and again only after its clock.
TEST(ShipsSkills, HarmAsTheirTextSays) {
  const auto barrel = [](std::uint32_t skill) {
    return [=](Duel& duel) {
      duel.Say(0, CM_SKILL_FUEL_BARREL_ATTACK, {.Skill_Stdid = skill, .Shells = duel.AtBob()});
      duel.Say(0, CM_SKILL_FUEL_BARREL_ATTACK_OK, {.Skill_Stdid = skill, .AttackPos = duel.At(duel.Bob().place)});
    };
  };
  const struct {
    const char* name;
    int ship;
    std::uint32_t skill;
    int blows;
    std::function<void(Duel&)> use;
  } cases[] = {
      {"Blind Fire", 11011, 70002, 1, [](Duel& duel) { duel.Press(0, 70002); }},
      {"Thrown Charge", 12012, 70050, 1, barrel(70050)},
      {"Disguised Mine", 12011, 70021, 1,
       [](Duel& duel) { duel.Say(0, CM_SKILL_PRETEND_MINE, {.skill_stdid = 70021}), duel.Meet(-8); }},
      {"Depth-set Mines", 12013, 70001, 3,
       [](Duel& duel) { duel.Press(0, 70001), duel.Bob().isDived = true, duel.Meet(-8); }},
      {"Sailing Mine", 12015, 70036, 1,
       [](Duel& duel) {
         duel.Say(0, CM_SKILL_DETECTIVE_MINE_ATTACK, {.Shells = {duel.AtBob()}, .skill_stdid = 70036});
         const std::uint32_t mine = duel.Told(SM_INIT_MINE).back().UnitIndex;
         const auto sail = [&](float to) {
           const glm::vec2 place = duel.Ann().place + glm::vec2(0, to);
           duel.Say(0, CM_MINE_MOVE, {.current_x = place.x, .current_z = place.y, .Index = mine});
         };
         const int before = duel.Harm();
         sail(38), duel.After(1);
         EXPECT_EQ(duel.Harm(), before) << "mines don't fly";
         duel.After(3), sail(38);
       }},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.name);
    Duel duel(test.ship, {{.id = test.skill, .rank = 2, .level = 3}});
    const int figure = int(SeaSkill{.id = test.skill, .rank = 2, .level = 3}.Figure());
    ASSERT_GT(figure, 0);
    test.use(duel), duel.After(4);
    EXPECT_EQ(duel.Harm(), test.blows * figure);
    duel.Meet(40), test.use(duel), duel.After(4);
    EXPECT_EQ(duel.Harm(), test.blows * figure) << "its clock runs";
  }
}

TEST(ShipsSkills, HoldEnemiesBack) {
  const struct {
    const char* name;
    int ship;
    std::uint32_t skill;
    std::function<void(Duel&)> use;
  } cases[] = {
      {"Burning Charge", 11015, 70022,
       [](Duel& duel) {
         const std::uint32_t bob = duel.sea.IndexOf(1);
         duel.Say(0, CM_SKILL_DOT_IMMEDIATE, {.Shells = {duel.AtBob()}, .skill_stdid = 70022, .BeAttackIndex = bob});
         duel.Say(0, CM_SKILL_DOT_IMMEDIATE_OK,
                  {.AttackPos = duel.At({}),
                   .Targets = {PROTO_ARENA_SKILL::TargetInfo{.Index = bob}},
                   .skill_stdid = 70022});
       }},
      {"Fuel Barrel", 12014, 70038,
       [](Duel& duel) {
         duel.Press(0, 70038);   // aims; its clock may not stop the throw
         EXPECT_FALSE(duel.Told(SM_SKILL_COOLDOWN).empty());
         duel.Say(0, CM_SKILL_FUEL_BARREL_ATTACK, {.Skill_Stdid = 70038, .Shells = duel.AtBob()});
         duel.Say(0, CM_SKILL_FUEL_BARREL_ATTACK_OK, {.Skill_Stdid = 70038, .AttackPos = duel.At(duel.Bob().place)});
       }},
      {"Chain Shock", 11014, 70034,
       [](Duel& duel) {
         for (const std::uint32_t status : {0, 1})
           duel.Say(0, CM_SKILL_DEATH_CHAIN_RNAGE_ATK,
                    {.Skill_Stdid = 70034, .Shells = duel.AtBob(), .status = status});
         const auto news = duel.Told(SM_SKILL_DEATH_CHAIN_RNAGE_INFO);
         EXPECT_EQ(news.at(0).skill_status, 1u);
         EXPECT_EQ(news.at(1).skill_status, 0u);
       }},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.name);
    Duel duel(test.ship, {{.id = test.skill}});
    test.use(duel), duel.After(2);
    EXPECT_TRUE(duel.Bob().buffs.contains(test.skill));
    EXPECT_FALSE(duel.Ann().buffs.contains(test.skill));
  }
}

TEST(ShipsSkills, ABuoyMarksWhoPassesForAWhile) {
  Duel duel(12016, {{.id = 70010}});
  duel.Say(0, CM_SKILL_BUOY_MINE, {.skill_stdid = 70010});
  duel.After(2);
  EXPECT_FALSE(duel.Bob().buffs.contains(kMarkedBuff));
  duel.Meet(-10), duel.After(2);
  EXPECT_TRUE(duel.Bob().buffs.contains(kMarkedBuff));
  EXPECT_EQ(duel.Harm(), 0);
  duel.After(100);
  EXPECT_EQ(duel.Told(SM_UNINIT_MINE).size(), 1u);
}

TEST(ShipsSkills, SmokeShellsSmokeWhereTheyComeDown) {
  Duel duel(11013, {{.id = 70037}});
  duel.Meet(150);
  duel.Say(0, CM_SKILL_SKY_BOMB, {.AttackPos = duel.At(duel.Bob().place), .skill_stdid = 70037});
  EXPECT_TRUE(duel.Told(SM_SKILL_FOG).empty()) << "it is still in the air";
  duel.After(3);
  EXPECT_EQ(duel.Told(SM_SKILL_FOG).size(), 1u);
  EXPECT_GT(duel.Bob().Gain(kHides), 0.5f);
  EXPECT_EQ(duel.Harm(), 0);
  duel.After(15);
  EXPECT_EQ(duel.Told(SM_SKILL_FOG_DISAPPEAR).size(), 1u);
}

TEST(ShipsSkills, SecondaryGunsStandInForTheMainOnes) {
  constexpr std::uint32_t kSwitch = 70053;
  Duel duel(11012, {{.id = kSwitch}});
  EXPECT_EQ(duel.Told(SM_SKILL_SKILL_STATE).back().skill_state, 2u) << "the next press leads to them";
  const auto harm = [&] {
    const int before = duel.Harm();
    for (int i = 0; i < 40; ++i) duel.Shoot(kSecondaryGun);
    return duel.Harm() - before;
  };
  const int byThemselves = harm();
  duel.Press(0, kSwitch);
  EXPECT_EQ(duel.Told(SM_SKILL_SKILL_STATE).back().skill_state, 1u);
  EXPECT_TRUE(duel.Told(SM_PROP_CHANGE).back().flags.at(0)->value);
  EXPECT_GT(harm(), 2 * byThemselves) << "aimed by hand";
  duel.After(6), duel.Press(0, kSwitch);
  EXPECT_FALSE(duel.Ann().flags.contains(kAimsSecondaryGuns));
}

TEST(ShipsSkills, DecoysDrawFireUntilSomethingStrikesThem) {
  Duel duel(15022, {{.id = 70004}});
  duel.Press(0, 70004);
  const auto released = duel.Told(SM_SKILL_DOPPELGANGER);
  ASSERT_EQ(released.size(), 1u);
  EXPECT_GT(released[0].speed, 100);
  duel.After(5);
  EXPECT_GT(glm::distance(duel.Ann().SeemsAt(), duel.Ann().place), 10);
  duel.Say(0, CM_SKILL_DOPPELGANGER_DEAD, {.skill_stdid = 70004});
  EXPECT_EQ(duel.Ann().SeemsAt(), duel.Ann().place);
  EXPECT_EQ(duel.Told(SM_SKILL_DOPPELGANGER_DEAD).size(), 1u);
}

TEST(ShipsSkills, BelowCrushDepthNothingStrikesAndAirIsShort) {
  constexpr std::uint32_t kCrush = 70052;
  Duel duel(15023, {{.id = kCrush}});
  duel.Say(0, CM_DIVE, {.Dive = true});
  duel.After(3);
  const auto airIn = [&](double seconds) {
    const std::uint32_t before = duel.Told(SM_UPDATE_DIVE_TIME).back().DiveTime;
    duel.After(seconds);
    return before - duel.Told(SM_UPDATE_DIVE_TIME).back().DiveTime;
  };
  EXPECT_EQ(airIn(3), 3000u);
  duel.Press(0, kCrush);
  EXPECT_EQ(airIn(3), 6000u);
  const float whole = duel.Ann().hitPoints;
  duel.sea.Harm({duel.Ann(), &duel.Bob(), 500, kTorpedo});
  EXPECT_EQ(duel.Ann().hitPoints, whole);
  duel.After(14);
  duel.sea.Harm({duel.Ann(), &duel.Bob(), 500, kTorpedo});
  EXPECT_LT(duel.Ann().hitPoints, whole);
}

TEST(ShipsSkills, CarriersRearmInFlightAndStartChains) {
  constexpr std::uint32_t kRearm = 70003, kChain = 70011;
  Duel duel(14014, {{.id = kRearm}, {.id = kChain}});
  duel.Press(0, kRearm);
  EXPECT_LT(duel.Told(SM_SKILL_COOLDOWN).back().Second, 31000) << "with none in the air it isn't wasted";
  std::uint32_t slot = 0;
  for (const Weapon& weapon : duel.Ann().figures.weapons)
    if (weapon.kind == kTorpedoPlane) slot = std::uint32_t(weapon.slot);
  duel.Say(0, CM_WARPLANE_TAKEOFF, {.Equipslots = {slot}, .GroupIndex = 1});
  duel.Say(0, CM_WARPLANE_ATTACK_COUNT, {.GroupIndex = 1});
  EXPECT_EQ(duel.Told(SM_WARPLANE_ATTACK_COUNT).back().Count, 0u);
  duel.Press(0, kRearm);
  EXPECT_EQ(duel.Told(SM_WARPLANE_ATTACK_COUNT).back().Count, 1u);
  EXPECT_EQ(duel.Told(SM_SKILL_PlaneReload).size(), 1u);

  duel.Shoot(kTorpedoPlane);
  EXPECT_EQ(duel.Told(SM_SKILL_PLANE_KAMIKAZE_MOVE).size(), 1u);
  duel.After(3);
  const auto burst = duel.Told(SM_SKILL_PLANE_KAMIKAZE_HIT);
  ASSERT_EQ(burst.size(), 1u);
  const int before = duel.Harm();
  duel.Say(0, CM_ATTACK_OK,
           {.UID = burst[0].Shells.at(0)->UID,
            .AttackPos = PROTO_ARENA_LOGIC::Coordinate3D{},
            .Targets = {PROTO_ARENA_LOGIC::TargetInfo{.Index = duel.sea.IndexOf(1)}},
            .Index = duel.sea.IndexOf(0)});
  EXPECT_GT(duel.Harm(), before) << "its small torpedoes";
}

TEST(ShipsSkills, EachLayerOfAdaptBuysOneOfThreePlans) {
  constexpr std::uint32_t kAdapt = 70048;
  Duel duel(16007, {{.id = kAdapt}});
  EXPECT_EQ(duel.Told(SM_SKILL_SELECT_INFO).back().skill_layer, 3u);
  duel.Press(0, kAdapt);
  const auto plans = duel.Told(SM_SKILL_SELECT_LIST).back().skill_ids;
  ASSERT_EQ(plans.size(), 3u);
  for (int i = 0; i < 2; ++i) duel.Say(0, CM_SKILL_SELECT_ID, {.skill_stdid = kAdapt, .select_id = plans[1]});
  EXPECT_TRUE(duel.Ann().buffs.contains(plans[1]));
  EXPECT_EQ(duel.Told(SM_SKILL_SELECT_INFO).back().skill_layer, 2u) << "one choice for each press";
  duel.After(26);
  EXPECT_EQ(duel.Told(SM_SKILL_SELECT_INFO).back().skill_layer, 3u);
}
}
