// Skills of single kinds that open something of their own, and where late ones stand on the bar.
#include "battle/control/NetPlayerInfo.h"
#include "battle/hud/panels/BattleSelectReviveSkillUILogic.h"
#include "battle/hud/skills/BattleSkillSelectUILogic.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/SummonSkill.h"
#include "battle/skills/choice_skills.h"
#include "core/scenes/scene_objects.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/interface.h"
using namespace PROTO_ARENA_SKILL;

namespace {
// The tests play the server: a TSM message goes in through Receive, Pass lets the battle answer,
// and the result is read from the widgets or from the TCM messages that Sent returns. Give
// delivers a skill by message during the battle, while Had writes an entry into the ship's own
// list and sends nothing, and several tests turn on that difference. ForgetSent drops earlier
// requests, so that a later count covers one step alone. The tests at the end do without the
// fixture and set up a battle or a skill of their own.
struct SingleSkills : Screened, testing::Test {
  void Give(int id) {
    Receive(TSM_CREATE_SKILL{
        .UnitIndex = 1,
        .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{
            .StdSkillID = std::uint32_t(id), .StdSkillRank = 1, .StdSkillLevel = 1, .std_cd = 100, .count_left = ~0u}});
    Pass(0.5f);
  }
  void Had(int id) {   // in her list when she came
    Own().Player().NetInfo->Warship->Skills.push_back(
        New<PROTO_ARENA_LOGIC::TSkillInfo>(PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = std::uint32_t(id)}));
  }
};
}

// The pointer swings from port to starboard, 110 degrees a second.
TEST_F(SingleSkills, AChainOpensLinkByLinkWhereThePointerMeetsTheMark) {
  // The links stay the same in every message, the first being judged and the second waiting; the
  // mark's angle and the status of the whole chain are what vary.
  const auto chain = [&](std::uint32_t angle, ECHAIN_STATUS status) {
    Receive(TSM_SKILL_DEATH_CHAIN{.skill_stdid = 62001,
                                  .be_atk_index = 1,
                                  .angle = angle,
                                  .remain_time = 10000,
                                  .determine_index = 0,
                                  .chain_status = {ECHAIN_DETERMINING, ECHAIN_WAIT},
                                  .status = status});
  };
  const auto touch = [&] {
    for (auto& hearer : Node("Dial").GetAll<Touchable>()) {
      hearer->HearPress(true);
      hearer->HearPress(false);
    }
  };
  // A touch on open water, away from the dial, has to count as a try too, which is why two
  // judgements are expected below.
  const auto touchTheSea = [&] {
    PointerDown(7, {250, 200});
    Pass(0.05f);
    PointerUp(7, {250, 200});
  };
  // The hint depends on this stored value, so it is reset in case an earlier run has left a 1
  // behind.
  GamePrefs::SetInt("DeathChainSkillUIYinDao", 0);
  chain(135, ECHAIN_DETERMINING);
  EXPECT_TRUE(Node("TapHint").IsActiveInHierarchy()) << "on a device's first";
  EXPECT_EQ(GamePrefs::GetInt("DeathChainSkillUIYinDao"), 1);
  // At 110 degrees a second, 0.42 seconds carry the pointer about 46 degrees, from 180 down to
  // about 134. That meets the mark at 135 and is far from the one at 30 in the second try.
  Pass(0.42f);
  touch();
  // Of the 10000 milliseconds told, about 9.58 seconds are left.
  EXPECT_TRUE(Text("LblTime").starts_with("9.")) << Text("LblTime");
  EXPECT_EQ(Text("LblTime").size(), 4u) << Text("LblTime");
  chain(30, ECHAIN_DETERMINING);
  Pass(0.42f);
  touchTheSea();
  const auto judged = Sent<TCM_SKILL_DEATH_CHAIN_DETERMINE>();
  ASSERT_EQ(judged.size(), 2u);
  EXPECT_TRUE(judged[0].result);
  EXPECT_FALSE(judged[1].result);
  chain(30, ECHAIN_SUCCESS);
  Pass(1.5f);
  // The chain that succeeded 1.5 seconds ago is about to close the window. A new one must call
  // that off, or the window would vanish while it is being played.
  chain(30, ECHAIN_DETERMINING);
  Pass(1);
  EXPECT_TRUE(Node("DeathChainUI").IsActive()) << "another one has her";
  chain(30, ECHAIN_SUCCESS);
  Pass(0.2f);
  EXPECT_TRUE(Node("DeathChainUI").IsActive());
  // Together with the 0.2 seconds above, 2.7 seconds after the success the window has closed,
  // since no new chain came this time.
  Pass(2.5f);
  EXPECT_FALSE(Node("DeathChainUI").IsActive());
}

TEST_F(SingleSkills, OfTheSunkenThoseWithinReachCanBeRaised) {
  constexpr int kRaises = 70049;
  AddShip(0, 1, "near", 12010, {0, 0, 40});
  AddShip(4, 1, "far", 12010, {0, 0, 390});
  AddShip(5, 1, "afloat", 12010, {20, 0, 0});
  // The ship called afloat is nearest of the three but is not sunk, so she must not be offered.
  for (const std::uint32_t unit : {0, 4}) Receive(TSM_DIE{.Index = unit, .BeKilledIndex = 2});
  Give(kRaises);
  // Reach is 100 here: the wreck at 40 lies within it, the one at 390 does not.
  Own().Player().SetCurFiringRange(100);
  Own().ASkillManager().GetSkillByID(kRaises)->OnTriggerSkill(false);
  Pass(0.5f);
  const auto& window = GetUI<BattleSelectReviveSkillUILogic>();
  ASSERT_TRUE(window.IsVisible());
  // Looking up a cell that does not exist throws, so this proves that the grid holds a single
  // ship.
  EXPECT_THROW(CellOf(window, "ShipGrid", 1), GameError) << "one only";
  EXPECT_THROW(::Touch(window, "SelectBtn"), GameError) << "nobody is chosen yet";
  ::Touch(GetUIGameObject(CellOf(window, "ShipGrid", 0), "Ship"));
  Pass(0.1f);
  ::Touch(window, "SelectBtn");
  Pass(0.5f);
  const auto asked = Sent<TCM_SKILL_REVIVE_SELECT>();
  ASSERT_EQ(asked.size(), 1u);
  // Unit 0 is the near wreck, and the request names her by unit index, not by her place in the
  // grid.
  EXPECT_EQ(asked[0].target_index, 0u);
  EXPECT_FALSE(window.IsVisible());
}

TEST_F(SingleSkills, WhereTheModeOffersSomeItsOwnAreAskedFor) {
  constexpr int kOfWaters = 990001, kOfTheMode = 990002;
  // The two rows differ in their source alone, and 18 is the one whose offer is asked for when the
  // message arrives.
  for (const auto& [id, source] : {std::pair(kOfWaters, 1), {kOfTheMode, 18}}) {
    SetMetaData(StdSkill{.id = id, .type = ST_SelectOneFromMultipleSkill, .Skill_Source = source});
    Give(id);
  }
  // Giving the skills may have sent requests already; they must not be mixed with the answer to
  // the next message.
  ForgetSent();
  Dispatch(SM_ARENA_SKILL_END, "");
  const auto asked = Sent<TCM_SKILL_RAND_REQUEST_INFO>();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_EQ(asked[0].skill_stdid, std::uint32_t(kOfTheMode));
}

TEST_F(SingleSkills, AnOfferThatStandsInHerListAloneIsAskedForToo) {
  constexpr int kListed = 990003, kPassive = 1;   // skill_type
  SetMetaData(
      StdSkill{.id = kListed, .type = ST_SelectOneFromMultipleSkill, .skill_type = kPassive, .Skill_Source = 18});
  // No creation message follows, so the request can come from nowhere but the list.
  Had(kListed);
  ForgetSent();
  Dispatch(SM_ARENA_SKILL_END, "");
  const auto asked = Sent<TCM_SKILL_RAND_REQUEST_INFO>();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_EQ(asked[0].skill_stdid, std::uint32_t(kListed));
}

TEST_F(SingleSkills, OnlyWhoCameToDrawSkillsIsKeptFromOthers) {
  constexpr int kDraws = 990004, kPassive = 990005, kOther = 990006;
  SetMetaData(StdSkill{.id = kDraws, .type = ST_ChooseSkill, .skill_type = 2});
  // Both rows have the same type and kind, so the different outcome below comes from the list and
  // not from the skills.
  for (const int id : {kPassive, kOther})
    SetMetaData(StdSkill{.id = id, .type = ST_SelectOneFromMultipleSkill, .skill_type = 1});
  const auto has = [&](int id) { return bool(Own().ASkillManager().GetSkillByID(id)); };
  Give(kDraws);
  Give(kPassive);
  EXPECT_TRUE(has(kPassive)) << "she found the one that draws";
  // Holding the drawing skill was not enough to turn others away; having it in her list is. The
  // same sort of skill that was accepted a moment ago is now refused.
  Had(kDraws);
  Give(kOther);
  EXPECT_FALSE(has(kOther));
}

TEST_F(SingleSkills, DrawnOnesAreOfferedInTheirWatersUntilOneIsTaken) {
  int draws = 0;
  // The last fitting row wins, and 0 stays if there is none, which the assertion below catches.
  for (const auto [id, row] : GetMetaDataMap<StdSkill>())
    if (row->type == ST_SelectOneFromMultipleSkill && row->Skill_Source != 18) draws = id;
  ASSERT_TRUE(draws);
  Give(draws);
  Pass(0.5f);
  EXPECT_TRUE(Sent<TCM_SKILL_RAND_REQUEST_INFO>().empty());
  // The unit index of these waters comes back as bag_index in the request, and skillparam as
  // skill_param.
  Receive(TSM_INIT_GRASS{.unitindex = 77, .range = 3000, .skillparam = 5});
  Pass(0.5f);
  const auto asked = Sent<TCM_SKILL_RAND_REQUEST_INFO>();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_EQ(asked[0].bag_index, 77u);
  EXPECT_EQ(asked[0].skill_param, 5u);

  // The offer for 66 comes first and has one skill, the one for 77 has two. Twenty seconds pass
  // after each, and the window must then show the second offer and still be open.
  for (const std::uint32_t waters : {66, 77}) {   // she has come from others meanwhile: their offer is over
    const List<std::uint32_t> offered = waters == 66 ? List<std::uint32_t>{20601} : List<std::uint32_t>{20301, 20101};
    Receive(TSM_SKILL_RAND_REQUEST_INFO{
        .skill_stdid = std::uint32_t(draws), .unitindex = 1, .skill_ids = offered, .bag_index = waters});
    Pass(20);
  }
  const auto& window = GetUI<BattleSkillSelectUILogic>();
  ASSERT_TRUE(window.IsVisible()) << "no time is set";
  ::Touch(GetUIGameObject(CellOf(window, "SkillGrid", 1), "SelectBtn"));
  Pass(0.5f);
  const auto taken = Sent<TCM_SKILL_RAND_SELECT>();
  ASSERT_EQ(taken.size(), 1u);
  // Cell 1 is the second of {20301, 20101}. The offer for 66 had no such cell, so this also shows
  // that it was replaced.
  EXPECT_EQ(taken[0].select_id, 20101u);
  EXPECT_EQ(taken[0].bag_index, 77u);
  EXPECT_FALSE(window.IsVisible());
}

TEST_F(SingleSkills, TheSteeredTorpedosButtonGlowsWhileOneRuns) {
  constexpr std::uint32_t kSteered = 20601;
  Give(kSteered);
  // Without this the skill counts as one that came during the battle and may get no button that
  // could glow.
  GetUI<BattleUILogic>().GetBattleSkillLogic().ReloadDatas();
  Pass(0.3f);
  const auto glows = [&] {
    int lit = 0;
    for (const char* key : {"SkillFire1", "SkillFire2", "SkillFire3", "SkillFire4", "SkillFire5"})
      lit += Node((std::string(key) + "/Glow").c_str()).IsActiveInHierarchy();
    return lit;
  };
  // Other buttons may glow for reasons of their own, so the test compares with the count before
  // instead of expecting exactly one.
  const int before = glows();
  Receive(TSM_SKILL_OPENAIR_TORPEDO_INFO{
      .skill_stdid = kSteered, .Skill_State = 1, .UnitIndex = 1, .left_time = 25000, .max_time = 40000});
  Pass(0.5f);
  EXPECT_EQ(glows(), before + 1);
}

TEST_F(SingleSkills, ASpiritGainedShinesOnItsButtonOnce) {
  constexpr std::uint32_t kSpirit = 70055;
  Give(kSpirit);
  GetUI<BattleUILogic>().GetBattleSkillLogic().ReloadDatas();
  Pass(0.3f);
  // Each round is compared with the one before: reaching 2 shines, 2 again is no gain, 3 is one,
  // and falling to 0 is none.
  for (const auto& [souls, shines] : {std::pair(2u, true), {2u, false}, {3u, true}, {0u, false}}) {
    Receive(TSM_SKILL_RABBIT_ARMYSOUL_INFO{
        .skill_stdid = kSpirit, .CurSoul = souls, .CostSoul = 4, .MaxSoul = 6, .UnitIndex = 1});
    Pass(0.4f);
    const auto light = GameUtil::FindSubGameObject(GetUI<BattleUILogic>().GetGameObject(),
                                                   "YRLA_ui_BattleUI_RabbitArmysoulSkillEx_jihuo");
    // A light that was never made counts as dark, so a missing object is no error here.
    EXPECT_EQ(light && light->IsActiveInHierarchy(), shines) << souls;
    // Gives the light time to go out, or the next round could find it still burning from this one.
    Pass(2);
  }
}

TEST_F(SingleSkills, OnlyAChangeOfTheSummonedShipEndsHisAim) {
  const auto rows = EveryRow<StdSkill>();
  const auto row = std::ranges::find_if(rows, [](auto& one) { return one->type == ST_SummonSkill; });
  ASSERT_NE(row, rows.end());
  const int id = (*row)->id;
  Give(id);
  const auto skill = dynamic_cast<SummonSkill*>(Own().ASkillManager().GetSkillByID(id).Get());
  // Each case starts from status 1 and ship 50. Hearing the same again keeps the aim; status 0
  // ends it, whether the message names ship 0 or an unknown one.
  for (const auto& [status, unit, aims] : {std::tuple(1u, 50u, true), {0u, 0u, false}, {0u, 999999u, false}}) {
    const auto tell = [&](std::uint32_t now, std::uint32_t ship) {
      Receive(TSM_SKILL_SUMMON_WARSHIP_INFO{
          .skill_stdid = std::uint32_t(id), .unitindex = 1, .status = now, .radii = 2000, .summon_unitindex = ship});
    };
    tell(1, 50);
    Pass(0.3f);
    skill->OnTriggerSkill(false);
    ASSERT_TRUE(skill->IsAiming());
    tell(status, unit);
    EXPECT_EQ(skill->IsAiming(), aims) << status << " " << unit;
    // Ends an aim that outlived its case, so that the trigger of the next round begins a new one.
    skill->OnStopSkill();
  }
}

TEST_F(SingleSkills, SomeLateOnesHavePlacesOfTheirOwn) {
  constexpr int kRaises = 70049;
  Give(kRaises);
  // Given without reloading the bar, and yet it has a button at once, unlike ordinary skills that
  // come late.
  EXPECT_TRUE(Node("SkillFire10").IsActiveInHierarchy());
}

TEST(Layers, FillTheRingOneAfterTheOther) {
  const auto skill = New<StageSelectOneFromMultipleSkill>();
  const auto after = [&](std::uint32_t layer, const List<std::uint32_t>& times, std::uint32_t passed) {
    skill->StageSelectSkillInfo(
        {.skill_layer = layer, .skill_layer_max = 3, .recover_layer_times = times, .recover_last_time = passed});
    return skill->RecoverProgress();
  };
  // 15000 at 10000 a layer is one and a half layers, and of three that is 0.5.
  EXPECT_FLOAT_EQ(after(1, {10000, 10000, 10000}, 15000), 0.5f);
  // Two times for three layers cannot be used, so the value from the call before stands. That is
  // why all calls share one skill.
  EXPECT_FLOAT_EQ(after(1, {10000, 10000}, 0), 0.5f) << "without a time for each it stays";
  EXPECT_FLOAT_EQ(after(3, {}, 0), 1) << "full ones need none";
}

TEST(Steering, KeysBringTheCompassOverTheStick) {
  Screened battle(true);
  EXPECT_FALSE(battle.Node("SteeringWheel").IsActiveInHierarchy());
  gHeldKeys = {'w'};
  battle.Pass(0.5f);
  // The held keys are global and would otherwise stay down for the tests that follow. The compass
  // must outlast the release by half a second, yet be gone 25 seconds later.
  gHeldKeys.clear();
  battle.Pass(0.5f);
  EXPECT_TRUE(battle.Node("SteeringWheel").IsActiveInHierarchy());
  battle.Pass(25);
  EXPECT_FALSE(battle.Node("SteeringWheel").IsActiveInHierarchy());
}

TEST(FreeCamera, PadsFlyItAndTheWayBackBringsTheScreenBack) {
  Screened battle;
  const float place = battle.Node("SmallMap").position.y;
  battle.Own().ControlTheCamera();
  battle.Pass(2.5f);
  // The small map leaves its place while the camera flies, which makes it a handy sign of whether
  // the battle screen is put away.
  EXPECT_NE(battle.Node("SmallMap").position.y, place);
  const glm::vec3 from = battle.Own().GetCamFollow()->GetTarget()->WorldPosition();
  // Pressed and never let go, so the camera's target keeps moving for the whole second that
  // follows.
  for (auto& pad : battle.Node("Control_UP").GetAll<Touchable>()) pad->HearPress(true);
  battle.Pass(1);
  EXPECT_GT(glm::distance(battle.Own().GetCamFollow()->GetTarget()->WorldPosition(), from), 20);
  battle.Tap("ReturnSkill");
  battle.Pass(0.5f);
  EXPECT_FALSE(battle.Own().FliesCamera());
  // Compared exactly: the map must return to the very place it had, not merely near it.
  EXPECT_EQ(battle.Node("SmallMap").position.y, place);
}
