// What the battle's screen tells at a glance: points, places taken, ways back, what the server counts down.
#include <gtest/gtest.h>

#include "battle/hud/BattleUILogic.h"
#include "battle/hud/loading_boss.h"
#include "battle/hud/news/BattleMapTipUILogic.h"
#include "core/device/path_manager.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/interface.h"
#include "messages/WARSHIP.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdMapGuide.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBossType.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/interface.h"
#include "tests/fixtures/sea_battle.h"
#include "ui/framework/lookup.h"
using namespace WARSHIP;

namespace {
// The win value and the mode are set before the half second passes, so the screen spends that time
// with both in place. A win value of 1000 is what turns 500 points into half a bar further down.
struct Informed : SeaBattle {
  explicit Informed(int mode = emBattleType_CTF) {
    Datas<Arena>().ArenaLoadingInfo->win_value = 1000;
    Datas<Arena>().SetArenaBattleMode(mode);
    Pass(0.5f);
  }
  SceneObject& Node(const char* name) { return *GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); }
  std::string Text(const char* name) { return Node(name).Get<Label>()->text; }
  // Unit 1 is the player's own ship and unit 2 the one that sinks her. Two seconds go by before
  // the caller looks, so checks see the screen after that time, not in the frame of the message.
  void SinkOwn() {
    Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
    Pass(2);
  }
};
}

TEST(BattleInfo, PointsStandBesideTheKillsUnlessTheyDecideAlone) {
  for (const int mode : {emBattleType_CTF, emBattleType_Die}) {
    Informed battle(mode);
    // Field 29 is taken off field 28: camp 1 has 300 - 50 = 250 points. Camp 2 sends no field 29
    // and keeps its full 500.
    battle.Receive(TSM_CAMP_REPORT_UPDATE{
        .CampID = 1, .Report = {TReportField{.ID = 28, .Value = 300}, TReportField{.ID = 29, .Value = 50}}});
    battle.Receive(TSM_CAMP_REPORT_UPDATE{.CampID = 2, .Report = {TReportField{.ID = 28, .Value = 500}}});
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_UpdateTeamKillCount, List<int>{3, 4});
    // In CTF the two counters carry the kills, 3 and 4, and the points move to TeamPoints. In the
    // other mode the counters carry the points, so the kill message must not overwrite them and
    // TeamPoints stays empty.
    const bool hasKills = mode == emBattleType_CTF;
    EXPECT_EQ(battle.Text("TeamCounter"), hasKills ? "3" : "250");
    EXPECT_EQ(battle.Text("EnemyCounter"), hasKills ? "4" : "500");
    EXPECT_EQ(battle.Text("TeamPoints"), hasKills ? "250" : "");
    // The enemy's 500 of the 1000 needed to win, the same in both modes.
    EXPECT_FLOAT_EQ(battle.Node("ForeBG_R").Get<Sprite>()->fillAmount, 0.5f);
  }
}

TEST(BattleInfo, ASingleFlagHasABarAndSeveralHaveARow) {
  Informed battle;
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 70, .TimeCount = 10000, .CampID = 1, .progress = 2000});
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Node("FlagTime").IsActive());
  // A different UnitIndex makes this a second place, so the bar gives way to the row.
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 71, .TimeCount = 10000});
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Node("FlagTime").IsActive());
  EXPECT_TRUE(battle.Node("DieFlagTimeGrid").IsActive());
}

TEST(BattleInfo, ASingleFlagTellsWhoHoldsItAndForHowLong) {
  Informed battle;
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 70, .TimeCount = 10000});
  battle.Receive(TSM_FLAG_UPDATE{.UnitIndex = 70, .CampID = 2, .progress = 9000});
  battle.Receive(TSM_FLAG_BELONG{.UnitIndex = 70, .CampID = 2});
  battle.Pass(0.2f);
  EXPECT_TRUE(battle.Node("FlagTime").IsActive());
  // Progress is in milliseconds and runs on between messages: 65000 is 65 s, and 3.5 s later it
  // stands at 68.5 s, shown rounded down as 01:08. It may exceed TimeCount, since it now tells how
  // long the flag has been held.
  battle.Receive(TSM_FLAG_UPDATE{.UnitIndex = 70, .CampID = 2, .progress = 65000});
  battle.Pass(3.5f);
  EXPECT_EQ(battle.Text("FTime"), Localise("ID_FLAG_TIME_EnTeam") + " 01:08");
  battle.Receive(TSM_INIT_FLAG{.UnitIndex = 71, .TimeCount = 10000});
  battle.Pass(0.2f);
  // The second flag brings up the row. Camp 2 already holds unit 70 and nobody has touched 71, so
  // neither may show a capture under way, even though 70 still carries a large progress.
  for (auto& part : battle.Node("DieFlagTimeGrid").GetBelow<Sprite>())
    if (part->Object().name == "Fill") EXPECT_EQ(part->fillAmount, 0) << "nobody takes it";
}

TEST(BattleInfo, FlagsStandInOrderHoweverTheyAreTold) {
  // Reads the active cells in child order into one string, skipping those the grid keeps inactive.
  // A part with a label gives its text; otherwise the sprite's red tells the side, below 0.5 being
  // ours.
  const auto row = [](Informed& battle, const char* part) {
    std::string shown;
    battle.Pass(0.2f);
    for (auto& flag : battle.Node("DieFlagTimeGrid").Children()) {
      if (!flag->IsActive()) continue;
      const auto found = GetUIGameObject(*flag, part);
      const auto name = found->Get<Label>();
      shown += name ? name->text : found->Get<Sprite>()->color.r < 0.5f ? "ours " : "theirs ";
    }
    return shown;
  };
  {
    Informed flags(emBattleType_Die);
    // The places arrive as C, A, B and then A once more. The repeated unit 70 must reuse its cell,
    // or the row would show a fourth letter.
    for (const auto& [unit, name] : {std::pair(72, "C"), {70, "A"}, {71, "B"}, {70, "A"}})
      flags.Receive(TSM_INIT_FLAG{.UnitIndex = std::uint32_t(unit), .Name = name, .TimeCount = 10000});
    EXPECT_EQ(row(flags, "Name"), "ABC");
  }
  // 3 - first is the other camp, so the crystals come as 1, 2 and then as 2, 1. Our own must stand
  // first both times.
  for (const int first : {1, 2}) {
    Informed crystals(emBattleType_Crystal);
    for (const int camp : {first, 3 - first})
      crystals.Receive(TSM_INIT_FLAG_MULTISTAGE{
          .UnitIndex = std::uint32_t(80 + camp), .CampInit = std::uint32_t(camp), .TimeCount = {60000}});
    EXPECT_EQ(row(crystals, "Face"), "ours theirs ");
  }
}

TEST(BattleInfo, PlacesFallOneAfterTheOther) {
  Informed battle(emBattleType_FlagDefine);
  battle.Receive(TSM_INIT_FLAG_MULTISTAGE{.UnitIndex = 80, .TimeCount = {60000, 40000, 60000}});
  battle.Pass(0.2f);
  // Stages count from zero, so stage 1 is the 40000 one and 20000 is half of it. RedG stands at a
  // third, which agrees with one of three stages being done.
  battle.Receive(TSM_FLAG_UPDATE_MULTISTAGE{.UnitIndex = 80, .progress = 20000, .stage = 1, .CampID = 1});
  battle.Pass(0.1f);
  EXPECT_NEAR(battle.Node("RedG").Get<Sprite>()->fillAmount, 1 / 3.f, 0.01f);
  EXPECT_NEAR(battle.Node("WhiteG").Get<Sprite>()->fillAmount, 0.5f, 0.02f);   // half of the second
}

TEST(BattleInfo, TheWayBackDependsOnTheMode) {
  Informed usual;
  usual.SinkOwn();
  EXPECT_FALSE(usual.Node("Relive").IsActive());
  // The death alone did not open the panel. It waits for this message from the server.
  usual.Receive(TSM_RELIVE_CD{.time = 0, .ForceTime = 10});
  usual.Pass(0.3f);
  EXPECT_TRUE(usual.Node("Relive").IsActive());
  EXPECT_FALSE(usual.Node("BattleLeaveButton").IsActive());
}

TEST(BattleInfo, WhoIsOutForGoodSeesBothFleets) {
  // No TSM_RELIVE_CD follows in this test: in this mode the death by itself must bring up the team
  // grid and take the joystick away.
  Informed battle(emBattleType_Die);
  EXPECT_FALSE(battle.Node("MyTeamGrid").IsActiveInHierarchy());
  battle.SinkOwn();
  EXPECT_TRUE(battle.Node("MyTeamGrid").IsActiveInHierarchy());
  EXPECT_FALSE(battle.Node("JoyStick").IsActive());
  GetUI<BattleUILogic>().GetBattleMapLogic().TurnMap();
  battle.Pass(0.5f);
  EXPECT_TRUE(battle.Node("SmallMap/Buttons").IsActive()) << "he still has mates to speak to";
}

TEST(BattleInfo, TipsOfALaddersMapAreReadInThePlayersLanguage) {
  Informed battle;
  Datas<Arena>().ArenaLoadingInfo->map_id = kId;
  SetLocalText("ID_Tip", "Mind the reef");
  // Only the second, third and fifth entries of the guide are filled. The empty ones get no cell,
  // so the filled ones close up as cells 0, 1 and 2, and asking for cell 3 throws.
  SetMetaData(StdMapGuide{.Id = kId, .Times = 10, .Language2 = "ID_Tip", .Title3 = "ID_Tip", .GuidePicture5 = "reef"});
  const auto& tips = Open<BattleMapTipUILogic>();
  battle.Pass(0.5f);
  EXPECT_EQ(GetUIComponet<Label>(CellOf(tips, "Grid", 0), "TipDesc")->text, "Mind the reef");
  EXPECT_EQ(GetUIComponet<Label>(CellOf(tips, "Grid", 1), "TipTitle")->text, "Mind the reef");
  EXPECT_TRUE(GetUIGameObject(CellOf(tips, "Grid", 2), "Texture")->IsActive());
  EXPECT_THROW(CellOf(tips, "Grid", 3), GameError);
  EXPECT_TRUE(GetUI<BattleUILogic>().IsVisible());
  // With the half second above this is 11.5 s, past the 10 in Times, so the tips have closed
  // themselves and the battle's screen is on top again.
  battle.Pass(11);
  EXPECT_EQ(GameManager::UIManager().GetTopUI()->GetUIID(), "BattleUILogic");
}

TEST(BattleInfo, WhileItLoadsTheEnemyIsSeen) {
  constexpr std::uint32_t kCareer = 7, kWorldBoss = 8;   // map_mode
  Informed battle;
  SetMetaData(StdCampaignCheckPoint{.id = kId, .pic = "ship_11012"});
  // Both rows share kId, so map_mode alone decides which table is read. The checkpoint names its
  // picture directly; the world boss names a ship, whose icon is looked up in StdWarship.
  SetMetaData(StdWorldBossType{.id = kId, .mapId = kId, .shipId = 13013});
  const auto seen = [](std::uint32_t mode) {
    return BossOf(PROTO_ARENA_LOADING::TSM_LOADING_INFO{.map_id = kId, .map_mode = mode})->picture;
  };
  EXPECT_EQ(seen(kCareer), "Gui/Icons/Ship/ship_11012");
  EXPECT_EQ(seen(kWorldBoss), PathManager::GetShipIconPath(GetMetaData<StdWarship>(13013)->icon_id));
}

TEST(BattleInfo, NewsOfTheMapGoByThemselves) {
  Informed battle;
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_NoticeMobaTransAppear, std::string("convoy"));
  battle.Pass(0.3f);
  // Each line of news has one label, so counting labels counts lines.
  const auto shown = [&] { return battle.Node("PVPInfoGrid").GetBelow<Label>().size(); };
  EXPECT_EQ(shown(), 1u);
  battle.Pass(11);
  EXPECT_EQ(shown(), 0u);
}

TEST(BattleInfo, ASunkBossTakesOnlyHerOwnNewsAlong) {   // the computer's captains may be without a role
  constexpr std::uint32_t kDawn = 1252;                 // StdPveDialog
  Informed battle;
  battle.Receive(TSM_INIT_ROLE{.Index = 3, .Camp = 2, .Name = "boss", .RoleID = ""});
  battle.Receive(ShipMessage(3, 11010, {-60, 0, 60}));
  const auto tell = [&](MsgCommand news) { GameManager::HandleMessage(MsgType_Arena, news, battle.Ship(3)); };
  const auto shown = [&] {
    battle.Pass(0.3f);
    return battle.Node("PVPInfoGrid").GetBelow<Label>().size();
  };
  tell(MsgCmd_NoticeMobaBossAppear);
  // The same tip sent twice must give one line. With the boss's own that makes 2, not 3.
  for (int time = 0; time < 2; ++time)   // after a lost line it is told again
    battle.Receive(TSM_ADJUST_ENV_VALUE{.type = WARSHIP::TimeTips, .id = kDawn, .param = 60});
  EXPECT_EQ(shown(), 2u);
  // Less than a second has passed since the news came, so the boss's line goes because of this
  // message and not by age. The tip has no ship and must stay.
  tell(MsgCmd_NoticeMobaBossDie);
  EXPECT_EQ(shown(), 1u);
}
