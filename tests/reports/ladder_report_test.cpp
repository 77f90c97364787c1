// What players may do to each other over the report of a ladder battle.
#include "tests/fixtures/refusals.h"

#include "core/text/server_time.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TIPOFF.h"
#include "reports/BattleAthleticsReportUILogic.h"
#include "reports/BattleReportDialogUILogic.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdSports.h"
using namespace PROTO_MATCH;
using namespace PROTO_TIPOFF;

namespace {
// Receives the report of a finished ladder battle, opens the report screen on it, and checks what
// the screen shows and which messages its buttons send. Opened() is the common start: it delivers
// one report with three players in two camps, lets two frames pass and switches on the
// ZCTongjiButton toggle. The tests then find widgets by their paths and read them, or touch them
// and look at what was sent.
struct LadderReport : Lobby, testing::Test {
  LadderReport() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    SetMetaData(StdGlobalVariables{.ID = Variable::HasFlowersAndEggs, .type_int = 1});
  }
  static TReportPlayer Entry(const char* id, std::uint32_t camp) {
    return {.Camp = camp,
            .RoleID = id,
            .RoleName = id,
            .Warship = TFightWarship{},
            .Ladder_Score = 1500,
            .Ladder_AwardScore = 20,
            .VivudezInfo = TVivudezInfo{},
            .random_task = TRandomTaskReport{},
            .Ladder_AwardNoTeamScore = 5,
            .TopHonorScore = -1};
  }
  // Field 28 carries what a camp gained and 29 what it lost; the score shown is the difference, as
  // 12 - 2 = 10 and 8 - 3 = 5 in Opened().
  static Ref<TReportCamp> Camp(std::uint32_t camp, int gained, int lost) {
    return TReportCamp{.Camp = camp, .Fields = {TReportField{28, gained}, TReportField{29, lost}}};
  }
  // The end of the battle is reckoned back from the server's clock, so a test chooses how old the
  // report is. The mate comes second in the list, and the tests find him in cell 1 of the top
  // grid.
  BattleAthleticsReportUILogic& Opened(std::int64_t secondsAgo = 10, const TReportPlayer& mate = Entry("ann", 1)) {
    Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 1,
                                    .Players = {Entry("me", 1), mate, Entry("bob", 2)},
                                    .Camps = {Camp(1, 12, 2), Camp(2, 8, 3)},
                                    .BattleManagerBattleType = 3,
                                    .FightEndTime = std::uint32_t(CurServerTime() - secondsAgo)});
    Open<BattleAthleticsReportUILogic>();
    Frame();
    Frame();
    auto& screen = GetUI<BattleAthleticsReportUILogic>();
    GetUIGameObject(*screen.GetGameObject(), "ZCTongjiButton")->Get<Toggle>()->Set(true);
    Frame();
    return screen;
  }
};
}

TEST_F(LadderReport, DividesTheBarByWhatBothSidesGained) {
  SetMetaData(StdSports{.id = 101, .mark = 1000, .name = "Bronze", .ranktype = 1});
  auto& screen = Opened();
  EXPECT_EQ(TextOf(screen, "NameItem/Value"), "Bronze") << "not every server says which ladder it was";
  EXPECT_EQ(TextOf(screen, "ZCTongJi/TeamScore"), "10");
  EXPECT_EQ(TextOf(screen, "ZCTongJi/EnemyScore"), "5");
  // His side has 10 of the 15 points that both gained: 10 / (10 + 5).
  EXPECT_NEAR(GetUIComponet<Sprite>(*screen.GetGameObject(), "ZCTongJi/Team")->fillAmount, 2 / 3.f, 0.001f);
  // The award of 20 and the 5 of Ladder_AwardNoTeamScore in one sum; the cell below shows them
  // apart.
  EXPECT_EQ(TextOf(screen, "JieSuan/Score"), "+25");
  EXPECT_EQ(GetUIComponet<Label>(CellOf(screen, "ReportBottomScroll/ReportGrid", 0), "Score")->text,
            "1500 [00FF00]+20[-][FFFF00]+5[-]");

  struct Bar {
    int own, other;
    float team, enemy;
    bool hasArrow;
  };
  const SceneObject& scores = *GetUIGameObject(*screen.GetGameObject(), "ZCTongJi/TianTiScore");
  // A loss counts as nothing gained: 5 against -10 fills the team's bar as 5 / 5, and -5 against
  // 10 leaves it at 0 / 10. When nobody gained, both bars stay empty and nothing is divided by
  // zero. The enemy's fill is 1 as soon as either side gained, and the arrow shows only where both
  // did.
  constexpr Bar bars[] = {{0, 0, 0, 0, false}, {30, 10, 0.75f, 1, true}, {5, -10, 1, 1, false}, {-5, 10, 0, 1, false}};
  for (const Bar& bar : bars) {
    SCOPED_TRACE(Format("{0} to {1}", bar.own, bar.other));
    Datas<BattleReports>().MBattleReport->Camps = {Camp(1, bar.own, 0), Camp(2, bar.other, 0)};
    screen.ReloadDatas();
    // These fills have exact float values, so they need no tolerance as 2 / 3 does.
    EXPECT_EQ(GetUIComponet<Sprite>(scores, "Team")->fillAmount, bar.team);
    EXPECT_EQ(GetUIComponet<Sprite>(scores, "Enemy")->fillAmount, bar.enemy);
    EXPECT_EQ(GetUIGameObject(scores, "JianTou")->IsActive(), bar.hasArrow);
  }
}

TEST_F(LadderReport, ShowsTheFeatsThatItsServerLeavesOut) {
  const auto& screen = Opened();
  GetUIGameObject(*screen.GetGameObject(), "TongjiButton")->Get<Toggle>()->Set(true);
  Frame();
  const SceneObject& feat = CellOf(screen, "TongJi/DataGrid", 0);
  EXPECT_EQ(GetUIComponet<Label>(feat, "Num")->text, "×0");
  EXPECT_EQ(GetUIComponet<Sprite>(feat, "Background")->color, Colour4());
}

TEST_F(LadderReport, GivesOneFlowerATouchAndMoreWhileItIsHeld) {
  const auto& screen = Opened();
  SceneObject& friendly = CellOf(screen, "ReportTopScroll/ReportGrid", 1);
  const Weak<SceneObject> flower = GetUIGameObject(friendly, "FlowerButton");
  EventListener& touched = EventListener::Get(*flower);
  // Five taps within 0.75 seconds may send only one flower.
  for (int tap = 0; tap < 5; ++tap) {
    touched.Click();
    Pass(0.15f);
  }
  EXPECT_EQ(CountSent(CM_ROOM_TIP_GIVE_REWARD), 1);
  Pass(1);
  touched.HearPress(true);
  Pass(4.6f);
  touched.HearPress(false);
  touched.Click();
  EXPECT_EQ(CountSent(CM_ROOM_TIP_GIVE_REWARD), 5) << "three while he held it, and one as he let go";
  touched.HearPress(true);
  // He is still pressing when the screen hides, and the four seconds after that must send nothing
  // more.
  GetUI<BattleAthleticsReportUILogic>().HideUI();
  Pass(4);
  EXPECT_EQ(CountSent(CM_ROOM_TIP_GIVE_REWARD), 5);
}

TEST_F(LadderReport, TheComputersCaptainsGetFlowersToo) {
  TReportPlayer mate = Entry("ann", 1);
  mate.isAIControl = true;
  const auto& screen = Opened(10, mate);
  Touch(GetUIGameObject(CellOf(screen, "ReportTopScroll/ReportGrid", 1), "FlowerButton"));
  EXPECT_EQ(Sent(CM_ROOM_TIP_GIVE_REWARD).TargetID, "ann");
}

TEST_F(LadderReport, AFlowerThatHeHasNotGotChangesNothing) {
  const auto& screen = Opened();
  const Weak<SceneObject> flower = GetUIGameObject(CellOf(screen, "ReportTopScroll/ReportGrid", 1), "FlowerButton");
  ExpectRefusal(*this, screen, SM_ROOM_TIP_ERROR, [&] { Touch(flower); });
}

TEST_F(LadderReport, TakesComplaintsForThreeMinutes) {
  // 175 of the 180 seconds are gone, so the button must still be enabled.
  const auto& screen = Opened(175);
  Touch(screen, "ReportBtn");
  const Weak<SceneObject> complain = GetUIGameObject(CellOf(screen, "ReportTopScroll/ReportGrid", 1), "ReportButton");
  EXPECT_TRUE(complain->Get<Button>()->isEnabled);
  Touch(complain);
  Frame();
  Frame();
  const auto& dialog = GetUI<BattleReportDialogUILogic>();
  for (const char* reason : {"AbuseToggle", "OnhookToggle"})
    GetUIGameObject(*dialog.GetGameObject(), reason)->Get<Toggle>()->Set(true);
  // Another window covers the dialog and goes away again; both reasons chosen before must still be
  // in the complaint that is sent.
  OpenByName("SettingLogic");
  Pass(0.5f);
  EXPECT_FALSE(dialog.IsVisible());
  CloseByName("SettingLogic");
  Pass(0.5f);
  Touch(dialog, "ReportButton");
  const auto sent = Sent(CM_ROOM_TIP_OFF);
  EXPECT_EQ(sent.roleID, "ann");
  EXPECT_EQ(sent.tipoffID, (List<std::uint32_t>{4, 1}));
  Receive(SM_ROOM_TIP_OFF, {});
  EXPECT_FALSE(complain->Get<Button>()->isEnabled) << "once is enough";
}
