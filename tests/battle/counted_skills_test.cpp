// Skills that are paid for with what the server counts.
#include "battle/skills/counted_skills.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/sea_battle.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// Gives the player's ship a skill by server message, then tells its uses, charges or stage and
// looks at whether it is ready or can be triggered. The server's numbers rule throughout: a
// skill's cooldown alone doesn't make it ready. Tests keep the reference from Give and read the
// same skill after each further message.
constexpr int kUndertow = 20505, kStorm = 70028, kSecondWind = 70047, kSpirit = 70055;   // StdSkill

struct CountedSkills : SeaBattle, testing::Test {
  // Without a number the skill gets the largest one there is, so uses don't run short where
  // charges are tested. Time has to pass before the lookup, whose result is dereferenced unasked:
  // an id that made no skill would end the run here.
  SkillBase& Give(int id, std::uint32_t uses = ~0u) {
    Receive(TSM_CREATE_SKILL{.UnitIndex = 1,
                             .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = std::uint32_t(id),
                                                                         .StdSkillRank = 1,
                                                                         .StdSkillLevel = 1,
                                                                         .std_cd = 1000,
                                                                         .count_left = uses}});
    Pass(1.2f);
    return *Own().ASkillManager().GetSkillByID(id);
  }
};
}

TEST_F(CountedSkills, AUseThatTheServerHasCountedIsNotCountedAgain) {
  constexpr std::uint32_t kAirSupport = 20105;
  SkillBase& skill = Give(kAirSupport, 3);
  const TSM_SKILL_SKY_BOMB strike{.AttackPos = PROTO_ARENA_SKILL::Coordinate3D{},
                                  .ShipIndex = 1,
                                  .skill_stdid = kAirSupport,
                                  .FlyTime = 1000,
                                  .R = 100};
  // The number comes before the strike it belongs to. The strike must not take one off again, so 2
  // stays 2.
  Receive(TSM_SKILL_COUNTLEFT{.UnitIndex = 1, .skill_id = kAirSupport, .count_left = 2});
  Receive(strike);
  EXPECT_EQ(skill.Times, 2);
  Pass(2);
  // No number was told for this one, so the strike itself is counted: 2 - 1 = 1.
  Receive(strike);
  EXPECT_EQ(skill.Times, 1) << "a server that tells no number";
  PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP news = ShipMessage(1, int(Own().ShipData()->id));
  news.Skills = {PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = kAirSupport, .count_left = 0}};
  // Her whole state comes anew, as after a lost line. The skill must be updated in place, as the
  // reference is read on.
  Receive(news);
  EXPECT_EQ(skill.Times, 0) << "the last one was counted while the line was lost";
}

TEST_F(CountedSkills, SheLiesStillOnceHerFortressIsOver) {
  const auto rows = EveryRow<StdSkill>();
  // Looked up by type, so the test doesn't hang on a row's number. The check that follows must
  // stop the test before an end iterator is dereferenced.
  const auto fortress = std::ranges::find_if(rows, [](auto& row) { return row->type == ST_WaterFortressSkill; });
  ASSERT_NE(fortress, rows.end());
  const auto id = std::uint32_t((*fortress)->id);
  Give(int(id));
  Own().SetAutoMoveDirectionFullSpeed();
  Pass(5);
  // Without real speed beforehand the last check would prove nothing.
  ASSERT_GT(Own().GetShipMoveSpeed(), 1);
  Receive(TSM_SKILL_WATER_FORTRESS_INFO{.skill_stdid = id, .Skill_State = 0, .UnitIndex = 1});
  // Too short for a ship to run out by herself: the end of the fortress must take her speed at
  // once.
  Pass(0.2f);
  EXPECT_LT(Own().GetShipMoveSpeed(), 0.1f);
}

TEST_F(CountedSkills, ChargesAreAskedForOnceAndLimitTheirUse) {
  SkillBase& skill = Give(kStorm);
  // Asked as soon as she has the skill. Until the answer comes the charges are unknown, and the
  // skill isn't ready.
  EXPECT_EQ(Sent<TCM_SKILL_COW_BEANS_INFO>().size(), 1u);
  EXPECT_FALSE(skill.IsReady());
  Receive(
      TSM_SKILL_COW_BEANS_INFO{.skill_stdid = kStorm, .CurBeans = 2, .CostBeans = 3, .MaxBeans = 5, .UnitIndex = 1});
  EXPECT_FALSE(skill.IsReady()) << "one is missing";
  Receive(
      TSM_SKILL_COW_BEANS_INFO{.skill_stdid = kStorm, .CurBeans = 3, .CostBeans = 3, .MaxBeans = 5, .UnitIndex = 1});
  // 3 charges meet the cost of 3, where 2 did not, and triggering sends a single shot to the
  // server.
  EXPECT_TRUE(skill.OnTriggerSkill(false));
  EXPECT_EQ(Sent<TCM_SKILL_FIRE>().size(), 1u);
}

TEST_F(CountedSkills, UndertowNeedsADivedSubmarine) {
  SkillBase& skill = Give(kUndertow);
  // One charge is there, so it is the kind of ship that holds the skill back.
  Receive(TSM_SKILL_GHOST_HUNTER_INFO{
      .skill_stdid = kUndertow, .unCurBeans = 1, .unMaxBeans = 3, .unAddBeansCD = 9500, .UnitIndex = 1});
  EXPECT_FALSE(skill.IsReady()) << "she is a cruiser";
  // 9500 ms are cut down to 9 s; rounding would give 10. The cast to a reference throws if the row
  // made another type of skill.
  EXPECT_NEAR(dynamic_cast<GhostHunterSkill&>(skill).BeanCD(), 9, 0.01f) << "whole seconds";
}

TEST_F(CountedSkills, SpiritWorksForAWhileAndASecondStageForgivesSpentUses) {
  SkillBase& spirit = Give(kSpirit);
  const auto tell = [&](std::uint32_t active) {
    Receive(TSM_SKILL_RABBIT_ARMYSOUL_INFO{
        .skill_stdid = kSpirit, .CurSoul = 4, .CostSoul = 4, .MaxSoul = 6, .UnitIndex = 1, .active_time = active});
  };
  tell(3000);
  // 4 souls cover the cost of 4, but the last use still works for 3000 ms. After 3.1 s the same
  // souls suffice.
  EXPECT_FALSE(spirit.OnTriggerSkill(false));
  Pass(3.1f);
  EXPECT_TRUE(spirit.OnTriggerSkill(false));

  SkillBase& wind = Give(kSecondWind, 0);
  // No uses are left. The second stage makes it ready without any new number of uses.
  EXPECT_FALSE(wind.IsReady());
  Receive(
      TSM_SKILL_SECONDSTAGE_INFO{.skill_stdid = kSecondWind, .unitindex = 1, .stage_state = true, .stage_time = 5000});
  EXPECT_TRUE(wind.IsReady());
}
