// What all reports have in common: names are read as their players wrote them.
#include "career/PveCareerMainUI.h"
#include "core/lookups/report_fields.h"
#include "core/scenes/scene_objects.h"
#include "core/text/server_time.h"
#include "data/global/battle/battle_state.h"
#include "data/global/guild/bosses.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "events/festival/FestivalPVEMainUILogic.h"
#include "messages/PROTO_BATTLE_SUPPLIES.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_TIPOFF.h"
#include "reports/BattleReportDialogUILogic.h"
#include "reports/BattleReportLotteryUILogic.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalVariables.h"
#include "tests/fixtures/refusals.h"
#include "tests/fixtures/strange_names.h"
using namespace PROTO_MATCH;

namespace {
// Each test hands a report message to Receive, opens a screen by name, lets some time pass and
// then reads what the screen shows. The message has to come before the screen, since the screens
// are opened without arguments. Tests that open several screens in turn call PopAllUIS1 between
// them, as GetTopUI would otherwise find the wrong page.
struct AllReports : Lobby, testing::Test {
  AllReports() {
    OpenMetaData();
    // The markup is wrapped around the first argument on purpose: a test that looks for a name in
    // such a text has to strip the markup first.
    SetLocalText("ID_FlowerRankGiftTips", "[b]{0}[/b] {1}");
    SetLocalText("ID_BattleReport_PlayerName", "{0}");
    // This id is the one Entry gives to camp 1, which makes that entry the player's own.
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
  }
  // Texts that single tests add, such as the reasons for a defeat, go with the rest here and don't
  // reach the next test.
  ~AllReports() override { SetLocalTexts({}); }
  // The camp decides the id: 1 gives "me", any other gives "he". Two entries of camp 1 would
  // therefore be the same person, unless the caller sets another RoleID. The name goes into both
  // RoleName and TeamName, so a screen may show either.
  static TReportPlayer Entry(const std::string& name, std::uint32_t camp) {
    return {.Camp = camp,
            .RoleID = camp == 1 ? "me" : "he",
            .RoleName = name,
            .TeamName = name,
            .Warship = TFightWarship{.StdWarShipID = 11012},
            .is_mvp = true,
            .VivudezInfo = TVivudezInfo{},
            .stake_price = 100,
            .random_task = TRandomTaskReport{}};
  }
  // Returns how many names were checked, summed over the tabs and the last state. A name that
  // stays visible across tabs counts more than once, so the result is only good for comparing with
  // 0.
  int NamesIn(const char* screen, std::uint32_t kind) {
    SCOPED_TRACE(screen);
    Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 1,
                                    .Players = {Entry(kStrange, 1), Entry(kStrange, 2)},
                                    .PVE_RandRoleId = {"me"},
                                    .BattleManagerBattleType = kind});
    EXPECT_TRUE(OpenByName(screen));
    Pass(0.5f);
    // Held for the whole walk through the tabs, so that the same screen is read even if another
    // one should open above it.
    const auto open = GameManager::UIManager().GetTopUI();
    int names = 0;
    for (const char* tab : {"JieSuanButton", "TongjiButton", "ZCTongjiButton"})   // as far as it has them
      if (const auto button = GameUtil::FindSubGameObject(open->GetGameObject(), tab))
        if (const auto toggle = button->Get<Toggle>()) {
          // Names on a closed tab may not be there yet, so each tab is opened and given a moment
          // before it is read.
          toggle->Set(true);
          Pass(0.2f);
          names += ExpectAsWritten(*open->GetGameObject());
        }
    // A screen without these tabs is read only here; without this line it would return 0.
    names += ExpectAsWritten(*open->GetGameObject());
    GameManager::UIManager().PopAllUIS1();
    return names;
  }
};
}

// Each screen gets the battle type that is paired with it. A count above 0 is demanded because a
// screen that showed no names at all would otherwise pass without a single check.
TEST_F(AllReports, ShowNamesAsTheyWereWritten) {
  // A second source of names beside the report: "he" has the strange name here as well, so a
  // screen that takes it from the boss list is held to the same rule.
  Datas<GuildBoss>().BossPersonalInfo = Received(PROTO_FLEET_BOSS::TSM_BOSS_PERSONAL_INFO{
      .info = {PROTO_FLEET_BOSS::TPERSONAINFO{.roleid = "he", .rolename = kStrange}}});
  for (const auto& [screen, kind] :
       std::initializer_list<std::pair<const char*, std::uint32_t>>{{"BattleReportUILogic", 0},
                                                                    {"BattleAthleticsReportUILogic", 3},
                                                                    {"BattlePveRepotUILogic", 4},
                                                                    {"RoomBattleAthleticsReportUILogic", 7},
                                                                    {"BattleSocialPveRepotUILogic", 15},
                                                                    {"BattleBossPveReportUILogic", 17},
                                                                    {"DiamondBattleReportLogic", 18},
                                                                    {"BattleTerritorialWar2ReportUILogic", 20}})
    EXPECT_GT(NamesIn(screen, kind), 0) << screen;
}

TEST_F(AllReports, OfRaidsHaveNoEmptyBoxes) {
  constexpr int kFestival = 5, kMap = 7;   // AwardType
  // The report names its map only by MapId, so this row must have the same id for the award type
  // to be found.
  SetMetaData(StdGlobalPVE{.Id = kMap, .AwardType = kFestival});
  // The turn with prizes proves that the box can appear at all; without it, a box that is always
  // hidden would pass.
  for (const bool hasPrizes : {false, true}) {
    TReportPlayer own = Entry("Me", 1);
    if (hasPrizes) own.PVEAwardItems = {TItem{.stdId = 1, .num = 1}};
    Receive(SM_ROOM_BATTLE_REPORT, {.MapId = kMap, .WinCamp = 2, .Players = {own}});
    EXPECT_TRUE(OpenByName("BattleSocialPveRepotUILogic"));
    Pass(0.5f);
    EXPECT_EQ(IsShown(*GameManager::UIManager().GetTopUI(), "GrdReward"), hasPrizes);
    GameManager::UIManager().PopAllUIS1();
  }
}

// Three flowers for "he" are left over from before. Once the new report has come and its screen is
// open, the count must be 0.
TEST_F(AllReports, OfRaidsBeginWithoutTheGiftsOfTheBattleBeforeAndGiveNothingToTheComputers) {
  SetMetaData(StdGlobalVariables{.ID = Variable::HasFlowersAndEggs, .type_int = 1});
  Datas<FlowersAndEggs>().Flower["he"] = 3;
  TReportPlayer other = Entry("He", 2);
  other.isAIControl = true;
  Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 1, .Players = {Entry("Me", 1), other}});
  EXPECT_TRUE(OpenByName("BattleSocialPveRepotUILogic"));
  Pass(0.5f);
  EXPECT_EQ(Datas<FlowersAndEggs>().GetFlowerNum("he"), 0u);
  // A gift button may be hidden or shown but disabled; both are right. The loop takes in the
  // buttons of every entry, the player's own included.
  for (auto& button : GameManager::UIManager().GetTopUI()->GetGameObject()->GetBelow<Button>(true))
    if (button->Object().name == "FlowerButton" && button->Object().IsActive()) EXPECT_FALSE(button->isEnabled);
  GameManager::UIManager().PopAllUIS1();
}

TEST_F(AllReports, OfRaidsWithoutGiftsTakeComplaintsAndShowWhereEverybodyIsFrom) {
  // Without type_int the row keeps its default, where the test before sets 1 to turn the gifts on.
  SetMetaData(StdGlobalVariables{.ID = Variable::HasFlowersAndEggs});
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Complaints, .active = 1});
  TReportPlayer other = Entry("He", 1);
  // Entry gives "me" to camp 1, so a comrade in the same camp needs an id of his own; otherwise
  // both entries would be the player himself.
  other.RoleID = "he";
  other.Country = 1;
  Receive(SM_ROOM_BATTLE_REPORT,
          {.WinCamp = 1, .Players = {Entry("Me", 1), other}, .FightEndTime = std::uint32_t(CurServerTime())});
  EXPECT_TRUE(OpenByName("BattleSocialPveRepotUILogic"));
  Pass(0.5f);
  // Counts the objects of that name that are active together with all their parents; one inside a
  // hidden box adds 0.
  const auto count = [](const char* name) {
    int shown = 0;
    GameManager::UIManager().GetTopUI()->GetGameObject()->Walk([&](const SceneObject& object) {
      shown += object.name == name && object.IsActiveInHierarchy();
      return true;
    });
    return shown;
  };
  EXPECT_EQ(count("ReportButton"), 1) << "not for himself";
  // Only the other player has a Country, so one flag is expected for two entries.
  EXPECT_EQ(count("Flag"), 1);
  GameManager::UIManager().PopAllUIS1();
}

TEST_F(AllReports, OfFestivalsLeadOnToTheNextOneButBackToThoseWhoWait) {
  // Plays one festival report from its arrival to its closing and tells whether the festival page
  // is open afterwards. It clears all screens before it returns, so that the second call can't
  // find the page of the first.
  const auto next = [&] {
    Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 1, .Players = {Entry("Me", 1)}, .BattleManagerBattleType = 27});
    EXPECT_TRUE(OpenByName("BattleSocialPveRepotUILogic"));
    Pass(0.5f);
    GameManager::UIManager().GetTopUI()->OnClose();
    Pass(0.5f);
    const bool isFestival = bool(GameManager::UIManager().GetStackUI<FestivalPVEMainUILogic>());
    GameManager::UIManager().PopAllUIS1();
    return isFestival;
  };
  EXPECT_TRUE(next());
  // An empty room is enough to count as waiting. It stays set from here on, so the call without a
  // room has to come first.
  Datas<BattleRoom>().RoomData = PROTO_CLIENT_GLOBAL_ROOM::TRoomInfo{};
  EXPECT_FALSE(next());
}

// Both buttons leave the report, but only AgainBtn may lead to the chart.
TEST_F(AllReports, OfTheRouteLeadToItsChartOnlyOnWish) {
  for (const char* button : {"CloseButton", "AgainBtn"}) {
    Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 1, .Players = {Entry("Me", 1)}, .BattleManagerBattleType = 19});
    EXPECT_TRUE(OpenByName("PveCarrerBattleReport"));
    Pass(0.5f);
    Touch(*UIByName("PveCarrerBattleReport"), button);
    Pass(0.5f);
    // The cast gives null for a screen of another type and also for no screen at all, so both
    // count as not being on the chart.
    const bool isOnChart = dynamic_cast<PveCareerMainUI*>(GameManager::UIManager().GetTopUI().Get());
    // The string_view makes this a comparison of the characters; two plain char pointers would be
    // compared by address.
    EXPECT_EQ(isOnChart, std::string_view(button) == "AgainBtn");
    GameManager::UIManager().PopAllUIS1();
  }
}

TEST_F(AllReports, OfTheRouteSayWhyItWasLostAndAgainstWhom) {
  SetLocalText("ID_BattleReport_LostByTime", "too late");
  SetLocalText("ID_BattleReport_WinRewardLose", "sunk");
  // The battle is lost both times, as camp 2 wins. With 0 in the field for sinking, the ship
  // survived and time ran out; with 1 it was sunk. The first pair is spelled out because the type
  // of the second is taken from it.
  for (const auto& [sunk, why] : {std::pair(0, "too late"), {1, "sunk"}}) {
    TReportPlayer own = Entry("Me", 1);
    own.Fields = {TReportField{.id = EReportField_Die, .value = sunk}};
    Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 2, .Players = {own, Entry("Shadow", 2)}, .BattleManagerBattleType = 19});
    EXPECT_TRUE(OpenByName("PveCarrerBattleReport"));
    Pass(0.5f);
    const UIBase& report = *UIByName("PveCarrerBattleReport");
    EXPECT_EQ(TextOf(report, "WinOrLost"), why);
    EXPECT_NE(TextsOf(report, "Ship").find("Shadow"), std::string::npos) << TextsOf(report, "Ship");
    GameManager::UIManager().PopAllUIS1();
  }
}

TEST_F(AllReports, AlsoTellOnlookersAndComplaintsWhoItWas) {
  using namespace PROTO_ROOM_WATCH;
  // Both message namespaces have a TReportPlayer, and both are opened here, so the bare name would
  // be ambiguous and must be written in full.
  Receive(SM_WATCH_REPORT,
          {.WinCamp = 1,
           .Players = {PROTO_ROOM_WATCH::TReportPlayer{
               .Camp = 1, .RoleName = kStrange, .TeamName = kStrange, .warship = PROTO_ROOM_WATCH::TFightWarship{}}}});
  EXPECT_TRUE(OpenByName("BattleWatchReportUILogic"));
  Pass(0.5f);
  EXPECT_GT(ExpectAsWritten(*GameManager::UIManager().GetTopUI()->GetGameObject()), 0);
  // The dialog opens over the onlookers' report, which is still there, so it is then asked for by
  // its type and not as the top screen.
  Open<BattleReportDialogUILogic>(Ref<PROTO_MATCH::TReportPlayer>(Received(Entry(kStrange, 2))));
  Pass(0.5f);
  EXPECT_GT(ExpectAsWritten(*GetUI<BattleReportDialogUILogic>().GetGameObject()), 0);
}

// Camp 1 comes in two records, a gain of 300 and a loss of 40, and must show 300 - 40 = 260.
// Taking only its first record would give 300. Camp 2 has a single record and keeps its 120.
TEST_F(AllReports, AddUpWhatACampGainedFromAllItsRecords) {
  namespace Watch = PROTO_ROOM_WATCH;
  const auto camp = [](std::uint32_t id, std::uint32_t field, int value) {
    return Watch::TReportCamp{.Camp = id, .Fields = {Watch::TReportField{.id = field, .value = value}}};
  };
  Receive(
      Watch::SM_WATCH_REPORT,
      {.Camps = {camp(1, EReportField_DeathModeValue, 300), camp(2, EReportField_DeathModeValue, 120),
                 camp(1, EReportField_DeathModeLossValue, 40), Watch::TReportCamp{.Camp = 3}}});   // it doesn't score
  OpenByName("BattleWatchReportUILogic");
  Pass(0.5f);
  const SceneObject& page = *GameManager::UIManager().GetTopUI()->GetGameObject();
  EXPECT_EQ(GetUIComponet<Label>(page, "TeamScore")->text, "260");
  EXPECT_EQ(GetUIComponet<Label>(page, "EnemyScore")->text, "120");
}

TEST_F(AllReports, TellOfGiftsByTheGiversName) {
  using namespace PROTO_TIPOFF;
  Receive(SM_ROOM_BATTLE_REPORT, {.Players = {Entry("Me", 1), Entry(kStrange, 2)}});
  // The gift message gives only ids here. The name of "he" has to come from the report, which must
  // therefore be received first.
  Receive(SM_ROOM_TIP_GIVE_REWARD, {.RoleID = "he", .TargetID = "me", .GiveType = 1, .ItemCnt = 1});
  // Stops the test if there is no toast, as the next line reads the first one.
  ASSERT_EQ(Toasts().size(), 1u);
  EXPECT_NE(StripMarkup(Toasts()[0]).find(kStrange), std::string::npos) << Toasts()[0];
}

TEST_F(AllReports, OfferACrateThatWasFoundBeforeTheyOpened) {
  // The crate is announced before any report is open, so the offer has to be kept until the page
  // is there.
  Receive(PROTO_BATTLE_SUPPLIES::SM_SUPPLIES_INFO, {.max_count = 3, .cost_fule = 10});
  Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 1, .Players = {Entry("Me", 1)}});
  OpenByName("BattleReportUILogic");
  Pass(6);   // he reads the report first
  EXPECT_TRUE(IsOpenByName("BattleReportLotteryUILogic"));
}

TEST_F(AllReports, SayWhyACrateOfSuppliesStaysClosed) {
  using namespace PROTO_BATTLE_SUPPLIES;
  // Two of three are used, so one crate is left and the button can still be touched. The update to
  // 3 below reaches max_count and takes the button away.
  Receive(SM_SUPPLIES_INFO, {.max_count = 3, .use_count = 2, .cost_fule = 10});
  Open<BattleReportLotteryUILogic>();
  Pass(0.5f);
  const auto& crate = GetUI<BattleReportLotteryUILogic>();
  ExpectRefusal(*this, crate, SM_ERROR, [&] { Touch(crate, "OpenButton"); });
  Receive(SM_UPDATE_SUPPLIES_COUNT, {.use_count = 3});
  EXPECT_FALSE(IsShown(crate, "OpenButton")) << "there are none left";
  Pass(1);
  EXPECT_NEAR(GetUIGameObject(*crate.GetGameObject(), "CloseButton")->position.x, 0, 1) << "it stands alone";
  // No text is set for this key here, so the label shows the key itself.
  EXPECT_EQ(TextOf(crate, "Desc"), "ID_BattleSupplies_Not_Count");
}
