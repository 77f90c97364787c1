// A battle of all against all: crates with skills, supplies from the air, the ring that closes.
#include "battle/hud/BattleUILogic.h"
#include "battle/skills/royale_skills.h"
#include "battle/surroundings/RoyaleSea.h"
#include "core/scenes/scene_objects.h"
#include "core/text/server_time.h"
#include "data/tables/queries.h"
#include "engine/widgets/controls.h"
#include "engine/world/light_ring.h"
#include "messages/WARSHIP.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/battle_screen.h"
#include "ui/framework/ui_manager.h"

namespace {
// Plays the client's side of an all-against-all battle by feeding it server messages and looking
// at what it sends and shows. A Royale switches the battle to that mode, then its helpers lay a
// crate or grant a skill and let time pass. Lay and Give are separate, so a test can hold back the
// server's answer and see what the client does meanwhile. Checks read the requests sent so far,
// the icons in the bar, the rings at sea and the marks on the chart.
struct Royale : Screened {
  Royale() {
    GameManager::UIManager().ResigterDepotUIPlugin(true);   // a login makes them; he may come from there at once
    // Screened is already built when this body runs, so the mode is switched on a standing screen
    // and the interface then reloads its data.
    Datas<Arena>().SetArenaBattleMode(WARSHIP::emBattleType_DiamondBattle);
    GetUI<BattleUILogic>().ReloadDatas();
    Pass(0.2f);
  }
  // The crate offers one skill and gets no position. The second that passes gives the client time
  // to ask for it unprompted, and no answer comes until the test sends one.
  void Lay(std::uint32_t crate, std::uint32_t skill) {
    Receive(TSM_INIT_SKILLBAG{.unitindex = crate, .type = 1, .id = 1, .range = 3000, .skill_id = {skill}});
    Pass(1);
  }
  void Give(std::uint32_t skill) {
    Receive(TSM_CREATE_SKILL{
        .UnitIndex = 1,
        .skill_info = TSkillInfo{.StdSkillID = skill, .StdSkillRank = 1, .StdSkillLevel = 1, .count_left = ~0u}});
    Pass(0.5f);
  }
  int SlotsWith(int skill) {   // of the bar
    const std::string icon = GetMetaData<StdSkill>(skill)->icon;
    int count = 0;
    // The slash makes the whole file name match: an icon "1.png" must not count a picture ending
    // in "/11.png". Two skills with the same icon can't be told apart here.
    for (auto& picture : Node("MainBattleButtons").GetBelow<Texture>())
      count += picture->Object().name == "Icon" && picture->path.ends_with("/" + icon);
    return count;
  }
  bool IsOnChart(glm::vec3 middle, float radius) {
    // Scales the radius to the chart: on a map of size 1000, a radius of 300 makes a mark 75 wide.
    // Width and place must both fit, since other sprites lie on the chart too.
    const float wide = radius * 250 / MapSetter::Instance()->MapSize;
    return std::ranges::any_of(Node("SmallMap").GetBelow<Sprite>(), [&](auto& mark) {
      return std::abs(mark->width - wide) < 1 &&
             glm::distance(mark->Object().position, BattleMapLogic::OnMap(middle)) < 0.5f;
    });
  }
};
}

TEST(RoyaleAtSea, ASkillIsTakenOnceAndTwoAlikeBecomeOneOfTheNextLevel) {
  Royale battle;
  const auto found = FirstRow<StdDiamondBattleSkill>(
      [](const StdDiamondBattleSkill& row) { return row.Level == 1 && row.IfCompose && row.InitiativePassive == 2; });
  // Counts the requests of the whole battle, so a second one shows as 2.
  const auto taken = [&] { return battle.Sent<TCM_GET_SKILL_PUBG>().size(); };
  battle.Lay(1000, std::uint32_t(found->Id));
  EXPECT_EQ(taken(), 1u) << "by itself, and not again while the server is thinking";
  battle.Receive(TSM_SKILLBAG_UPDATE{.unitindex = 1000});
  battle.Give(std::uint32_t(found->Id));
  EXPECT_EQ(battle.SlotsWith(found->Id), 1);
  battle.Lay(1001, std::uint32_t(found->Id));
  EXPECT_EQ(taken(), 2u);
  battle.Receive(TSM_SKILLBAG_UPDATE{.unitindex = 1001});
  // No time passes between the loss of the old skill and the gift of its successor, so the bar has
  // to cope with both at once.
  battle.Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = std::uint32_t(found->Id)});   // in the same frame
  battle.Give(std::uint32_t(found->ComposeSkillId));
  // The whole list is compared: the composed skill must be there and the one it was made from
  // gone.
  EXPECT_EQ(RoyaleSkills::HeldBy(battle.Own()).active, List<int>{found->ComposeSkillId});
  EXPECT_EQ(battle.SlotsWith(found->ComposeSkillId), 1);
}

TEST(RoyaleAtSea, WhatWasLearntTakesPlacesToo) {
  Royale battle;
  // Three learnt skills and the one from the first crate make four, after which the client asks
  // for nothing more.
  for (const std::uint32_t learnt : {20101, 20109, 20111}) battle.Give(learnt);
  List<std::uint32_t> found;
  // Takes the first three fitting rows in the table's order. The test indexes all three, so the
  // table must hold that many.
  for (const auto& [id, row] : GetMetaDataMap<StdDiamondBattleSkill>())
    if (row->Level == 1 && row->InitiativePassive == 2 && found.size() < 3) found.push_back(std::uint32_t(id));
  battle.Lay(1000, found[0]);
  battle.Give(found[0]);
  EXPECT_EQ(battle.Sent<TCM_GET_SKILL_PUBG>().size(), 1u);
  EXPECT_EQ(battle.SlotsWith(int(found[0])), 1);
  battle.Receive(TSM_SKILLBAG_UPDATE{.unitindex = 1000});
  battle.Lay(1001, found[1]);
  EXPECT_EQ(battle.Sent<TCM_GET_SKILL_PUBG>().size(), 1u) << "there is no room";
  battle.Give(found[1]);
  EXPECT_EQ(battle.SlotsWith(int(found[1])), 1) << "but what the server gives can be used";
  battle.Lay(1002, found[2]);
  // Five are held by now, because the server's gift went past the limit. Taking two away leaves
  // three, yet the crate that was laid while she was full must not be asked for.
  for (const std::uint32_t gone : {20101, 20109}) battle.Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = gone});
  battle.Pass(1);
  EXPECT_EQ(battle.Sent<TCM_GET_SKILL_PUBG>().size(), 1u) << "he chooses himself what follows";
}

TEST(RoyaleAtSea, ASkillGivenWhileTheLineWasLostComesWithHerShip) {
  Royale battle;
  const auto found = FirstRow<StdDiamondBattleSkill>(
      [](const StdDiamondBattleSkill& row) { return row.Level == 1 && row.InitiativePassive == 2; });
  TSM_INIT_WARSHIP news = ShipMessage(1, int(battle.Own().ShipData()->id));
  news.Skills = {
      TSkillInfo{.StdSkillID = std::uint32_t(found->Id), .StdSkillRank = 1, .StdSkillLevel = 1, .count_left = ~0u}};
  // The second round sends the same ship again, and one icon must remain rather than two.
  for (int line = 0; line < 2; ++line) {
    battle.Receive(news);
    battle.Pass(0.5f);
    EXPECT_EQ(battle.SlotsWith(found->Id), 1);
  }
}

TEST(RoyaleAtSea, TheRingClosesOnSeaAndChartAlike) {
  Royale battle;
  for (const float radius : {300.f, 180.f}) {
    const glm::vec3 middle{radius / 10, 0, -20};
    // The centre moves along with the radius, from x = 30 to x = 18, so a ring that merely shrinks
    // in place fails. Radii travel as hundredths: 300 is sent as 30000.
    battle.Receive(TSM_DRUGCIRCLE{.range_drug = std::uint32_t(radius * 100),
                                  .position_x_drug = middle.x,
                                  .position_z_drug = middle.z,
                                  .range_safe = 5000});
    battle.Pass(0.5f);
    const auto rings = Scene().Top().GetBelow<LightRing>();
    EXPECT_TRUE(std::ranges::any_of(rings, [&](auto& ring) {
      // Comparing floats exactly works because both radii are whole numbers.
      return ring->radius == radius && glm::distance(ring->Object().WorldPosition(), middle) < 1;
    }));
    EXPECT_TRUE(battle.IsOnChart(middle, radius)) << radius;
  }
}

TEST(RoyaleAtSea, SuppliesAreHalfWayAtHalfTime) {
  Royale battle;
  constexpr std::uint32_t kFlight = 20, kFall = 2;   // seconds
  const auto now = std::uint32_t(CurServerTime());
  battle.Receive(TSM_INIT_AIRDROP{.unitindex = 7,
                                  .time_begin = now,
                                  .position_x_begin = -300,
                                  .position_x_end = 100,
                                  .position_z_end = 80,
                                  .time_end = now + kFlight + kFall});
  battle.Pass(1);
  EXPECT_TRUE(battle.Node("AirWarning").IsActiveInHierarchy());
  // One second has passed already, so this brings the clock to 10, half of the flight.
  battle.Pass(kFlight / 2 - 1);
  EXPECT_FALSE(battle.Node("AirWarning").IsActiveInHierarchy());
  const auto plane = GameUtil::FindSubGameObject(&RoyaleSea::Here().Object(), "FlySkill20105");
  ASSERT_TRUE(plane);
  // Half way from -300 to 100 is -100, and from 0 to 80 is 40. The plane makes 20 units a second
  // in x and 4 in z, so both tolerances allow a little over one second of error.
  EXPECT_NEAR(plane->position.x, -100, 25);
  EXPECT_NEAR(plane->position.z, 40, 5);
  // Ends at 23 seconds, one after the crate has come down.
  battle.Pass(kFlight / 2 + kFall + 1);
  EXPECT_FALSE(GameUtil::FindSubGameObject(&RoyaleSea::Here().Object(), "SupplyCrate03"))
      << "the server lays the crate";
}
