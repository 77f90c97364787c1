// Skills that captains learn, as far as they do more than give a buff. Each works twice, the second time after its
// clock or charge.
#include "data/tables/meta_data.h"
#include "tests/fixtures/duel.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
TEST(LearntSkills, ThrownMinesComeFromAStock) {
  constexpr std::uint32_t kThrow = 20609;
  Duel duel(16007, {{.id = kThrow}});
  const auto stock = [&] { return duel.Told(SM_SKILL_DROPMINE_INFO).back().recharge; };
  EXPECT_EQ(stock(), 3u);
  const auto throwOne = [&] {
    duel.Say(0, CM_SKILL_DROPMINE_ATTACK, {.Skill_Stdid = kThrow, .Shells = duel.AtBob()});
    duel.Say(0, CM_SKILL_DROPMINE_ATTACK_OK, {.Skill_Stdid = kThrow, .Shells = duel.AtBob()});
  };
  throwOne(), throwOne();
  EXPECT_EQ(stock(), 2u) << "its clock runs";
  duel.After(1);
  const int figure = int(SeaSkill{.id = kThrow}.Figure());
  EXPECT_EQ(duel.Harm(), figure);
  duel.After(8), throwOne(), duel.After(1);
  EXPECT_EQ(duel.Harm(), 2 * figure);
  duel.After(20);
  EXPECT_GE(stock(), 2u);
}

TEST(LearntSkills, SupportSignalsMendFriendsAndHarmEnemies) {
  constexpr std::uint32_t kSupport = 20605;
  Duel duel(16007, {{.id = kSupport}});
  const auto told = [&] { return duel.Told(SM_SKILL_FRIENDLYASSIST_INFO).back(); };
  const std::uint32_t bob = duel.sea.IndexOf(1);
  const auto signal = [&](std::uint32_t target) {
    duel.Say(0, CM_SKILL_FRIENDLYASSIST_ATK,
             {.Shells = {duel.AtBob()}, .skill_stdid = kSupport, .BeAttackIndex = target});
    duel.Say(0, CM_SKILL_FRIENDLYASSIST_ATK_OK,
             {.AttackPos = duel.At({}),
              .Targets = {PROTO_ARENA_SKILL::TargetInfo{.Index = target}},
              .skill_stdid = kSupport});
  };
  signal(bob);
  EXPECT_EQ(duel.Harm(), 0) << "not before a charge has bought it";
  duel.Press(0, kSupport);
  EXPECT_EQ(told().state, 1u);
  EXPECT_EQ(told().cur_beans, 2u);
  signal(bob);
  EXPECT_EQ(duel.Harm(), int(SeaSkill{.id = kSupport}.Figure()));
  duel.sea.Harm({.victim = duel.Ann(), .damage = 3000});
  const float hurt = duel.Ann().hitPoints;
  signal(duel.sea.IndexOf(0));
  EXPECT_GT(duel.Ann().hitPoints, hurt);
  for (int i = 0; i < 6; ++i) signal(bob);
  EXPECT_EQ(told().state, 0u) << "all five are out";
  EXPECT_EQ(duel.Harm(), 4 * int(SeaSkill{.id = kSupport}.Figure()));
  duel.After(10), duel.Press(0, kSupport), duel.After(12);
  EXPECT_EQ(told().state, 0u) << "the time is up";
  EXPECT_EQ(duel.Told(SM_SKILL_FRIENDLYASSIST_INFO).back().cur_beans, 2u) << "one has come back";
}

TEST(LearntSkills, ReservesGiveBackAThirdOfTheDamage) {
  constexpr std::uint32_t kReserve = 20311;
  Duel duel(13013, {{.id = kReserve}});
  duel.Press(0, kReserve);
  EXPECT_EQ(duel.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 0u) << "there is nothing yet";
  duel.sea.Harm({duel.Ann(), &duel.Bob(), 3000});
  duel.After(1);
  EXPECT_EQ(duel.Told(SM_SKILL_UPDATE_BLOOD_GROOVE_INFO).back().blood_value, 1000u);
  const float hurt = duel.Ann().hitPoints;
  duel.Press(0, kReserve);
  EXPECT_EQ(duel.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 1u);
  duel.After(11);
  EXPECT_NEAR(duel.Ann().hitPoints, hurt + 1000, 15);
  EXPECT_EQ(duel.Told(SM_SKILL_USE_STATE).size(), 1u) << "its clock begins now";
  duel.sea.Harm({duel.Ann(), &duel.Bob(), 90000});
  duel.After(1);
  const auto stored = duel.Told(SM_SKILL_UPDATE_BLOOD_GROOVE_INFO).back();
  EXPECT_EQ(stored.blood_value, stored.blood_max);
  duel.Press(0, kReserve);
  EXPECT_EQ(duel.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 0u);
  duel.After(70), duel.Press(0, kReserve);
  EXPECT_EQ(duel.Told(SM_SKILL_BLOOD_GROOVE_INFO).back().skill_state, 1u);
}

TEST(LearntSkills, ThreeSpecialShellsStrikeHarder) {
  constexpr std::uint32_t kSpecial = 20611;
  Duel duel(16007, {{.id = kSpecial}});
  const auto harm = [&] {
    const int before = duel.Harm();
    duel.Shoot(kMainGun, 4);
    return duel.Harm() - before;
  };
  const auto left = [&] { return duel.Told(SM_SKILL_SPECIAL_SHELL_INFO).back().Count; };
  const int usual = harm(), extra = 3 * int(SeaSkill{.id = kSpecial}.Figure());
  duel.Press(0, kSpecial);
  EXPECT_EQ(left(), 3u);
  EXPECT_GT(harm(), usual / 3 + extra - 100);
  EXPECT_EQ(left(), 0u);
  duel.After(46), duel.Press(0, kSpecial);
  EXPECT_EQ(left(), 3u);
  duel.After(31);
  EXPECT_EQ(left(), 0u) << "they don't stay for ever";
}

TEST(LearntSkills, RegroupEndsAllOtherClocks) {
  constexpr std::uint32_t kRegroup = 20111, kReload = 20107;
  Duel duel(11012, {{.id = kRegroup}, {.id = kReload}});
  const auto fired = [&](std::uint32_t skill) {
    return std::ranges::count(duel.Told(SM_SKILL_FIRE), skill, &TSM_SKILL_FIRE::skill_stdid);
  };
  duel.Press(0, kRegroup), duel.Press(0, kReload), duel.Press(0, kReload);
  EXPECT_EQ(fired(kReload), 1);
  duel.Press(0, kRegroup), duel.Press(0, kReload);
  EXPECT_EQ(fired(kReload), 2) << "with nothing to end, the first press cost nothing";
  duel.Press(0, kRegroup), duel.Press(0, kReload);
  EXPECT_EQ(fired(kReload), 2);
}

TEST(LearntSkills, DoubleTubesServeForOneLaunch) {
  constexpr std::uint32_t kDouble = 20503;
  Duel duel(15022, {{.id = kDouble}});
  const auto tubes = [&] { return duel.Told(SM_TUBECOUNT_UPDATE).back().Count; };
  EXPECT_EQ(tubes(), 1u);
  for (int i = 0; i < 2; ++i, duel.After(46)) {
    duel.Press(0, kDouble);
    EXPECT_EQ(tubes(), 2u);
    duel.Shoot(kTorpedo, 2);
    EXPECT_EQ(tubes(), 1u);
  }
}

TEST(LearntSkills, DepthChargesFallInTheCircleThatIsShown) {
  constexpr std::uint32_t kPattern = 20207;
  Duel duel(12010, {{.id = kPattern}});
  duel.Say(0, CM_SKILL_DEPTHCHARGE_LAUNCH, {.AttackPos = duel.At(duel.Bob().place), .skill_stdid = kPattern});
  EXPECT_EQ(duel.Told(SM_SKILL_DEPTHCHARGE_LAUNCH).back().Radii, 2400u);
}

TEST(LearntSkills, GunsAgainstAircraftChangeTheirMagazines) {
  Duel duel(11012, {});
  const auto left = duel.Told(SM_UPDATE_AIRDEFENSE_BULLETS);
  ASSERT_FALSE(left.empty());
  const std::uint32_t slot = left[0].Weapon->EquipSlot, most = left[0].Weapon->BulletMaxCount;
  const auto burst = [&] { duel.Say(0, CM_ATTACK, {.EquipSlot = slot, .Shells = {PROTO_ARENA_LOGIC::ShellInfo{}}}); };
  burst();
  EXPECT_EQ(duel.Told(SM_UPDATE_AIRDEFENSE_BULLETS).back().Weapon->BulletCount, most - 1);
  for (std::uint32_t i = 1; i < most; ++i) burst();
  ASSERT_EQ(duel.Told(SM_UPDATE_AIRDEFENSE_INFO).size(), 1u);
  const std::size_t heard = duel.Told(SM_UPDATE_AIRDEFENSE_BULLETS).size();
  burst();
  EXPECT_EQ(duel.Told(SM_UPDATE_AIRDEFENSE_BULLETS).size(), heard) << "they are being changed";
  duel.After(9), burst();
  EXPECT_EQ(duel.Told(SM_UPDATE_AIRDEFENSE_BULLETS).back().Weapon->BulletCount, most - 1);
}
}
