// Skills that captains learn, as far as they do more than give a buff. Each works twice, the second time after its
// clock or charge.
#include "data/tables/meta_data.h"
#include "tests/fixtures/encounter.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Sets Ann, who has the skill under test, against Bob, and judges the skill by the messages she is
// told and the harm that is done. Orders go in through Press, Say or Shoot, After lets the clock
// run, and Told gives the messages so far, of which back() is the latest. Harm() is a running
// total, so later checks expect multiples of a skill's figure or take differences. An order that
// comes too early has to leave counts and harm as they were.
TEST(LearntSkills, ThrownMinesComeFromAStock) {
  constexpr std::uint32_t kThrow = 20609;
  Encounter battle(16007, {{.id = kThrow}});
  const auto stock = [&] { return battle.Told(SM_SKILL_DROPMINE_INFO).back().recharge; };
  EXPECT_EQ(stock(), 3u);
  const auto throwOne = [&] {
    battle.Say(0, CM_SKILL_DROPMINE_ATTACK, {.Skill_Stdid = kThrow, .Shells = battle.AtBob()});
    battle.Say(0, CM_SKILL_DROPMINE_ATTACK_OK, {.Skill_Stdid = kThrow, .Shells = battle.AtBob()});
  };
  throwOne();
  // No time passes between the two throws, so the second is refused: the stock goes from 3 to 2,
  // not to 1, and one figure of harm follows.
  throwOne();
  EXPECT_EQ(stock(), 2u) << "its clock runs";
  battle.After(1);
  const int figure = int(SeaSkill{.id = kThrow}.Figure());
  EXPECT_EQ(battle.Harm(), figure);
  battle.After(8);
  throwOne();
  battle.After(1);
  EXPECT_EQ(battle.Harm(), 2 * figure);
  // Two throws out of 3 would leave 1, so at least 2 means that time has refilled the stock.
  battle.After(20);
  EXPECT_GE(stock(), 2u);
}

TEST(LearntSkills, SupportSignalsMendFriendsAndHarmEnemies) {
  constexpr std::uint32_t kSupport = 20605;
  Encounter battle(16007, {{.id = kSupport}});
  const auto told = [&] { return battle.Told(SM_SKILL_FRIENDLYASSIST_INFO).back(); };
  const std::uint32_t bob = battle.sea.IndexOf(1);
  const auto signal = [&](std::uint32_t target) {
    battle.Say(0, CM_SKILL_FRIENDLYASSIST_ATK,
               {.Shells = {battle.AtBob()}, .skill_stdid = kSupport, .BeAttackIndex = target});
    battle.Say(0, CM_SKILL_FRIENDLYASSIST_ATK_OK,
               {.AttackPos = battle.At({}),
                .Targets = {PROTO_ARENA_SKILL::TargetInfo{.Index = target}},
                .skill_stdid = kSupport});
  };
  signal(bob);
  EXPECT_EQ(battle.Harm(), 0) << "not before a charge has bought it";
  battle.Press(0, kSupport);
  EXPECT_EQ(told().state, 1u);
  EXPECT_EQ(told().cur_beans, 2u);
  signal(bob);
  EXPECT_EQ(battle.Harm(), int(SeaSkill{.id = kSupport}.Figure()));
  // Ann has to be hurt first, or mending couldn't raise her hit points.
  battle.sea.Harm({.victim = battle.Ann(), .damage = 3000});
  const float hurt = battle.Ann().hitPoints;
  signal(battle.sea.IndexOf(0));
  EXPECT_GT(battle.Ann().hitPoints, hurt);
  // One charge gives five signals. One has struck Bob and one has mended Ann, so three of these
  // six orders still count, and Bob's harm comes to 1 + 3 = 4 figures.
  for (int i = 0; i < 6; ++i) signal(bob);
  EXPECT_EQ(told().state, 0u) << "all five are out";
  EXPECT_EQ(battle.Harm(), 4 * int(SeaSkill{.id = kSupport}.Figure()));
  battle.After(10);
  // No signal is sent this time, so the state ends by the clock and not by the fifth signal. The
  // charges go from 2 to 1 and back to 2.
  battle.Press(0, kSupport);
  battle.After(12);
  EXPECT_EQ(told().state, 0u) << "the time is up";
  EXPECT_EQ(battle.Told(SM_SKILL_FRIENDLYASSIST_INFO).back().cur_beans, 2u) << "one has come back";
}

TEST(LearntSkills, ReservesGiveBackAThirdOfTheDamage) {
  constexpr std::uint32_t kReserve = 20311;
  Encounter battle(13013, {{.id = kReserve}});
  battle.Press(0, kReserve);
  EXPECT_EQ(battle.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 0u) << "there is nothing yet";
  battle.sea.Harm({battle.Ann(), &battle.Bob(), 3000});
  battle.After(1);
  EXPECT_EQ(battle.Told(SM_SKILL_UPDATE_BLOOD_GROOVE_INFO).back().blood_value, 1000u);
  const float hurt = battle.Ann().hitPoints;
  battle.Press(0, kReserve);
  EXPECT_EQ(battle.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 1u);
  // The store is paid out bit by bit, hence the wait and the margin of 15 around the 1000 points.
  battle.After(11);
  EXPECT_NEAR(battle.Ann().hitPoints, hurt + 1000, 15);
  EXPECT_EQ(battle.Told(SM_SKILL_USE_STATE).size(), 1u) << "its clock begins now";
  // A third of 90000 would be 30000, more than the store holds, so it stops at blood_max.
  battle.sea.Harm({battle.Ann(), &battle.Bob(), 90000});
  battle.After(1);
  const auto stored = battle.Told(SM_SKILL_UPDATE_BLOOD_GROOVE_INFO).back();
  EXPECT_EQ(stored.blood_value, stored.blood_max);
  // Even a full store can't be opened while the clock runs; the same press works 70 seconds later.
  battle.Press(0, kReserve);
  EXPECT_EQ(battle.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 0u);
  battle.After(70);
  battle.Press(0, kReserve);
  EXPECT_EQ(battle.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 1u);
}

TEST(LearntSkills, ThreeSpecialShellsStrikeHarder) {
  constexpr std::uint32_t kSpecial = 20611;
  Encounter battle(16007, {{.id = kSpecial}});
  const auto harm = [&] {
    const int before = battle.Harm();
    battle.Shoot(kMainGun, 4);
    return battle.Harm() - before;
  };
  const auto left = [&] { return battle.Told(SM_SKILL_SPECIAL_SHELL_INFO).back().Count; };
  const int usual = harm(), extra = 3 * int(SeaSkill{.id = kSpecial}.Figure());
  battle.Press(0, kSpecial);
  EXPECT_EQ(left(), 3u);
  // Three of the four shells carry the extra harm. Beside that, the bound asks for just a third of
  // the usual harm, less 100, since two salvos needn't do the same.
  EXPECT_GT(harm(), usual / 3 + extra - 100);
  EXPECT_EQ(left(), 0u);
  battle.After(46);
  battle.Press(0, kSpecial);
  EXPECT_EQ(left(), 3u);
  // Nothing is fired after the second press, so here time takes the three shells away.
  battle.After(31);
  EXPECT_EQ(left(), 0u) << "they don't stay for ever";
}

TEST(LearntSkills, RegroupEndsAllOtherClocks) {
  constexpr std::uint32_t kRegroup = 20111, kReload = 20107;
  Encounter battle(11012, {{.id = kRegroup}, {.id = kReload}});
  const auto fired = [&](std::uint32_t skill) {
    return std::ranges::count(battle.Told(SM_SKILL_FIRE), skill, &TSM_SKILL_FIRE::skill_stdid);
  };
  // This press finds no clock to end and so mustn't start its own; otherwise the press after the
  // reloads would be refused and the count would stay at 1.
  battle.Press(0, kRegroup);
  battle.Press(0, kReload);
  battle.Press(0, kReload);
  EXPECT_EQ(fired(kReload), 1);
  battle.Press(0, kRegroup);
  battle.Press(0, kReload);
  EXPECT_EQ(fired(kReload), 2) << "with nothing to end, the first press cost nothing";
  // Now Regroup's own clock runs, so the reload's clock stays and the count remains 2.
  battle.Press(0, kRegroup);
  battle.Press(0, kReload);
  EXPECT_EQ(fired(kReload), 2);
}

TEST(LearntSkills, DoubleTubesServeForOneLaunch) {
  constexpr std::uint32_t kDouble = 20503;
  Encounter battle(15022, {{.id = kDouble}});
  const auto tubes = [&] { return battle.Told(SM_TUBECOUNT_UPDATE).back().Count; };
  EXPECT_EQ(tubes(), 1u);
  // The wait stands in the loop's step, after the launch, so that the second round begins when the
  // skill's clock has run out.
  for (int i = 0; i < 2; ++i, battle.After(46)) {
    battle.Press(0, kDouble);
    EXPECT_EQ(tubes(), 2u);
    battle.Shoot(kTorpedo, 2);
    EXPECT_EQ(tubes(), 1u);
  }
}

TEST(LearntSkills, DepthChargesFallInTheCircleThatIsShown) {
  constexpr std::uint32_t kPattern = 20207;
  Encounter battle(12010, {{.id = kPattern}});
  battle.Say(0, CM_SKILL_DEPTHCHARGE_LAUNCH, {.AttackPos = battle.At(battle.Bob().place), .skill_stdid = kPattern});
  EXPECT_EQ(battle.Told(SM_SKILL_DEPTHCHARGE_LAUNCH).back().Radii, 2400u);
}

TEST(LearntSkills, GunsAgainstAircraftChangeTheirMagazines) {
  Encounter battle(11012, {});
  const auto left = battle.Told(SM_UPDATE_AIRDEFENSE_BULLETS);
  ASSERT_FALSE(left.empty());
  const std::uint32_t slot = left[0].Weapon->EquipSlot, most = left[0].Weapon->BulletMaxCount;
  const auto burst = [&] { battle.Say(0, CM_ATTACK, {.EquipSlot = slot, .Shells = {PROTO_ARENA_LOGIC::ShellInfo{}}}); };
  burst();
  EXPECT_EQ(battle.Told(SM_UPDATE_AIRDEFENSE_BULLETS).back().Weapon->BulletCount, most - 1);
  // Starts at 1 because one round is gone already; the last burst empties the magazine and brings
  // the single SM_UPDATE_AIRDEFENSE_INFO.
  for (std::uint32_t i = 1; i < most; ++i) burst();
  ASSERT_EQ(battle.Told(SM_UPDATE_AIRDEFENSE_INFO).size(), 1u);
  // A refused burst sends no new count, so the number of messages shows the refusal. After the
  // change the count is most - 1 again, which proves a full magazine.
  const std::size_t heard = battle.Told(SM_UPDATE_AIRDEFENSE_BULLETS).size();
  burst();
  EXPECT_EQ(battle.Told(SM_UPDATE_AIRDEFENSE_BULLETS).size(), heard) << "they are being changed";
  battle.After(9);
  burst();
  EXPECT_EQ(battle.Told(SM_UPDATE_AIRDEFENSE_BULLETS).back().Weapon->BulletCount, most - 1);
}
}
