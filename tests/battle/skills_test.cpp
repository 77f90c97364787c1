// Skills of ships: their clocks, what a press does, and what the server changes.
#include "battle/skills/SkillManager.h"
#include "battle/skills/charge_skills.h"
#include "battle/skills/skill_actions.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tests/fixtures/sea_battle.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// Gives the player's ship skills through the messages a server would send, presses them while
// battle time goes by, and checks their answers and what was sent back. Give feeds
// TSM_CREATE_SKILL to the battle and fetches the resulting skill from the ship's own manager;
// later messages reach it by unit 1 and the same skill number. Waits are a little longer than the
// clocks they must outlast. The last test sends an action out and back instead.
constexpr int kDazzling = 20101, kPiercing = 20301, kTessarino = 20611, kRavensholt = 70051,
              kDefend = 70024;   // StdSkill

struct Skills : SeaBattle, testing::Test {
  // full and left are milliseconds: 15000 is read back as 15. The default for uses is the largest
  // 32-bit number, so the count doesn't run out where a test is about something else. The
  // manager's answer isn't checked, so id must be a skill that can be created.
  SkillBase& Give(int id, std::uint32_t full = 10000, float left = 0, std::uint32_t uses = ~0u) {
    Receive(TSM_CREATE_SKILL{.UnitIndex = 1,
                             .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = std::uint32_t(id),
                                                                         .StdSkillRank = 1,
                                                                         .StdSkillLevel = 1,
                                                                         .cd = left,
                                                                         .std_cd = full,
                                                                         .count_left = uses}});
    return *Own().ASkillManager().GetSkillByID(id);
  }
  void SetFlag(int flag, bool isSet = true) { Own().UpdateNetFlags({{flag, isSet}}); }
};
}

TEST_F(Skills, APressAsksTheServerAndCoolsDown) {
  SkillBase& skill = Give(kDazzling, 10000, 4000, 2);
  EXPECT_FALSE(skill.OnTriggerSkill(false));
  Pass(4.2f);
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  ASSERT_EQ(Sent<TCM_SKILL_FIRE>().size(), 1u);
  EXPECT_EQ(Sent<TCM_SKILL_FIRE>()[0].skill_stdid, std::uint32_t(kDazzling));
  EXPECT_FALSE(skill.OnTriggerSkill(false)) << "it cools down";
  Pass(10.2f);
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  // The clock has run out again after this, so the refusal can only come from the two uses.
  Pass(10.2f);
  EXPECT_FALSE(skill.OnTriggerSkill(false)) << "it is spent";
  EXPECT_EQ(Sent<TCM_SKILL_FIRE>().size(), 2u);
}

TEST_F(Skills, TheServerMovesTheirClocks) {
  SkillBase& skill = Give(kDazzling, 10000, 15000);
  EXPECT_NEAR(skill.Numberator(), 15, 0.1f) << "longer this time";
  Pass(15.2f);
  EXPECT_FLOAT_EQ(skill.SkillCD(), 10);
  // The two messages count in opposite directions. TSM_SKILL_COOLDOWN takes its value off the
  // running clock: 8 - 3 = 5, 8 + 3 = 11. TSM_SKILL_CHANGE_STD_CD adds to the full time: 10 + 2 =
  // 12 leaves the running 8 alone, while 10 - 2 = 8 also shortens it to 6.
  struct Case {
    const char* what;
    float change;   // seconds
    float left;
    bool ofAll;   // from now on
  };
  for (const Case& one : {Case{"shorter this time", 3, 5, false},
                          {"longer this time", -3, 11, false},
                          {"longer from now on", 2, 8, true},
                          {"shorter from now on", -2, 6, true}}) {
    // Given anew for each case, or the 12 seconds of the third would be where the fourth begins.
    SkillBase& fresh = Give(kDazzling, 10000, 8000);
    const auto milliseconds = std::int32_t(one.change * 1000);
    if (one.ofAll)
      Receive(TSM_SKILL_CHANGE_STD_CD{.UnitIndex = 1, .skill_stdid = kDazzling, .change_value = milliseconds});
    else
      Receive(TSM_SKILL_COOLDOWN{.UnitIndex = 1, .id = kDazzling, .Second = milliseconds});
    EXPECT_NEAR(fresh.Numberator(), one.left, 0.1f) << one.what;
    EXPECT_FLOAT_EQ(fresh.SkillCD(), one.ofAll ? 10 + one.change : 10) << one.what;
  }
}

TEST_F(Skills, SilenceDependsOnWhereTheyComeFrom) {
  // Flags stay set, so each step also shows which one wins: 2249 over 2001, 2001 over 2253, 2253
  // over 2051.
  constexpr int kCantFire = 2001, kSilencesShipSkills = 2051, kNeverSilenced = 2253, kAlwaysFires = 2249;
  const SkillBase& skill = Give(kDazzling);
  EXPECT_FALSE(skill.IsBroken());
  SetFlag(kSilencesShipSkills);
  EXPECT_TRUE(skill.IsBroken());
  SetFlag(kNeverSilenced);
  EXPECT_FALSE(skill.IsBroken());
  SetFlag(kCantFire);
  EXPECT_TRUE(skill.IsBroken());
  SetFlag(kAlwaysFires);
  EXPECT_FALSE(skill.IsBroken());
}

TEST_F(Skills, OneMayStandInAnothersPlace) {
  SkillManager skills;
  const auto add = [&](int id) { skills.AddSkill(SkillFactory::CreateSkill(id, Own(), false)); };
  add(kDazzling);
  add(kPiercing);
  EXPECT_EQ(skills.GetSkillCount(), 2);
  skills.AddSkillSwap(0, kDazzling);
  EXPECT_EQ(skills.GetSkillCount(), 3) << "a place of its own, though none in reserve has that number";
  // The count includes empty places, so whoever walks over the indexes must expect null.
  EXPECT_FALSE(skills.GetSkillByIndex(2));
  // The end is that of the filled places: kDazzling goes from 0 to 1, before the empty place at 2.
  skills.MoveToEnd(kDazzling);
  EXPECT_EQ(skills.GetSkillByIndex(1)->Id(), kDazzling);
  add(kDazzling);
  EXPECT_EQ(skills.GetSkillCount(), 3) << "the same one again is refused";
  skills.DeleteSkill(kDazzling);
  EXPECT_FALSE(skills.GetSkillByID(kDazzling));
}

TEST_F(Skills, LoadedShellsOrChargesTakeTheClocksPlace) {
  SkillBase& shells = Give(kTessarino);
  Pass(0.2f);
  EXPECT_TRUE(shells.IsReady());
  // The clock has run out, yet the shells' 2500 ms make the skill unready. NextCDTime cuts these
  // 2.5 seconds to 2.
  Receive(TSM_SKILL_SPECIAL_SHELL_INFO{.unitindex = 1, .skill_stdid = kTessarino, .Count = 3, .active_time = 2500});
  EXPECT_FALSE(shells.IsReady());
  EXPECT_NEAR(dynamic_cast<TessarinoSkill&>(shells).NextCDTime(), 2, 0.01f) << "whole seconds";

  SkillBase& charges = Give(kRavensholt, 10000, 9000);
  Receive(TSM_SKILL_IMPULSEENERGY_INFO{.skill_stdid = kRavensholt,
                                       .unitindex = 1,
                                       .cur_beans = 1,
                                       .max_beans = 3,
                                       .beans_cd_max = 5000,
                                       .energy_state = true});
  // No time has passed since nine seconds were left, so the charge alone allows this press. The
  // next is refused without another message: the skill counts its charges down itself.
  EXPECT_TRUE(charges.OnTriggerSkill(false)) << "in spite of its clock";
  EXPECT_FALSE(charges.OnTriggerSkill(false)) << "no charge is left";
}

TEST_F(Skills, AStanceIsTakenAndLeft) {
  SkillBase& skill = Give(kDefend, 1000);
  Pass(1.2f);
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  Pass(1.2f);
  // No answer has come from the server, yet this press asks for the opposite of the first.
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  ASSERT_EQ(Sent<TCM_SKILL_DEFEND>().size(), 2u);
  EXPECT_TRUE(Sent<TCM_SKILL_DEFEND>()[0].state);
  EXPECT_FALSE(Sent<TCM_SKILL_DEFEND>()[1].state);
  Receive(TSM_SKILL_DEFEND_INFO{.OwnerIndex = 1, .skill_stdid = kDefend, .state = true});
  EXPECT_EQ(skill.SkillIcon(), "armour+") << "the server has the last word";
}

// Actions that travel

struct SortieAction : ActionBase {
  int PlayerIndex = 0;
  // Static, because Execute runs on an action made from the received data, not on the one that the
  // test filled in.
  static inline int sIndex = 0, sPlayer = 0;
  void DeclareFields(Fields& fields) override { fields("PlayerIndex", PlayerIndex); }
  void Execute(int index) override {
    sIndex = index;
    sPlayer = PlayerIndex;
  }
};
// Nothing uses kSortie by name. Its construction, before main, makes the class known, so that
// received data of this type can become a SortieAction again.
const SerializedClass<SortieAction> kSortie;

TEST_F(Skills, ActionsComeBackAsTheyWere) {
  SortieAction action;
  action.PlayerIndex = 5;
  SendToServerProtoAction(std::move(action));
  const auto sent = Sent<PROTO_ACTION::TCM_ACTION>();
  ASSERT_EQ(sent.size(), 1u);
  Receive(PROTO_ACTION::TSM_ACTION{.index = 2, .actionData = sent[0].actionData});
  EXPECT_EQ(SortieAction::sIndex, 2);
  EXPECT_EQ(SortieAction::sPlayer, 5);
  Receive(PROTO_ACTION::TSM_ACTION{.index = 3, .actionData = PROTO_ACTION::ActionData{.actionType = "Nobody"}});
  EXPECT_EQ(SortieAction::sIndex, 2) << "unknown ones do nothing";
}
