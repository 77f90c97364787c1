// The report after a battle: what was earned adds up, and players are shown as they call themselves.
#include "tests/fixtures/covered.h"
#include "tests/fixtures/lobby.h"

#include "data/global/matches/battle_reports.h"
#include "data/global/player/medals.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/written.h"
#include "messages/PROTO_BATTLE_SUPPLIES.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_ROLE.h"
#include "profile/medals/MedalPopupUIPlanel.h"
#include "reports/BattleReportLotteryUILogic.h"
#include "reports/BattleReportUILogic.h"
#include "reports/RoomBattleAthleticsReportUILogic.h"
#include "reports/awards.h"
#include "tables/StdItem_Stuff.h"
#include "ui/gamepad/light.h"
using namespace PROTO_MATCH;

namespace {
// Most tests build the player's own entry, add awards or drops to it and pass it to Opened, which
// delivers the report and returns the open screen. The labels are then compared as one joined
// string, so their order is tested along with their values.
struct Reports : Lobby, testing::Test {
  Reports() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    // The two items differ in both respects that matter for the grid: 70 stacks up to 99 and sorts
    // second, 71 takes a cell for each piece and sorts first despite its higher id.
    SetMetaData(StdItem_Stuff{.id = 70, .stack_limit = 99, .showsort = 2});
    SetMetaData(StdItem_Stuff{.id = 71, .stack_limit = 1, .showsort = 1});
  }
  // Field 3 holds the kills and field 4 the damage. Everybody is in camp 1, the winning side in
  // Opened.
  static TReportPlayer Entry(const char* id, const char* name, int kills, int damage) {
    return {.Camp = 1,
            .RoleID = id,
            .RoleName = name,
            .Warship = TFightWarship{},
            .Fields = {TReportField{3, kills}, TReportField{4, damage}},
            .VivudezInfo = TVivudezInfo{},
            .random_task = TRandomTaskReport{}};
  }
  // Ann and Bob are always there. They have 2 kills each, so only their damage, 900 against 1200,
  // can part them. The own entry comes first in the message, whatever its rank.
  BattleReportUILogic& Opened(const TReportPlayer& own) {
    Receive(SM_ROOM_BATTLE_REPORT,
            {.WinCamp = 1, .Players = {own, Entry("ann", "[ff0000]x[-]", 2, 900), Entry("bob", "Bob", 2, 1200)}});
    Open<BattleReportUILogic>();
    Frame();
    Frame();
    return GetUI<BattleReportUILogic>();
  }
};
}

// Of the labels so named that are shown below a node: "a, b".
static std::string TextsBelow(const UIBase& screen, std::string_view node, std::string_view name) {
  // Nothing is sorted here: the texts come in the order in which the labels are found. Without a
  // matching label the result is empty, which differs from "0", a label that shows nothing earned.
  std::string texts;
  for (auto& label : GetUIGameObject(*screen.GetGameObject(), node)->GetBelow<Label>())
    if (label->Object().name == name) texts += (texts.empty() ? "" : ", ") + label->text;
  return texts;
}

// Kind 1 earns 60 + 40 = 100, and its factor 1.5 makes 150, of which 50 is the bonus. Kind 0 earns
// 10 with factor 1, so its bonus is 0. The 99999 of the year card must not slip into any of these
// sums.
TEST_F(Reports, AddUpWhatWasEarned) {
  TReportPlayer own = Entry("me", "Me", 0, 5);
  own.Awards = {TValueAward{1, 60}, TValueAward{1, 40}, TValueAward{0, 10}};
  own.Mul_Awards = {TFloatAward{1, 1.5f}, TFloatAward{0, 1}};
  own.YCard_Awards = {TValueAward{0, 99999}};
  // 70 stacks to 2 + 3 = 5 in one cell, while 71 fills two cells of 1 and sorts first: "1, 1, 5".
  own.DropItems = {TItem{70, 2}, TItem{71, 1}, TItem{70, 3}, TItem{71, 1}};   // 71 doesn't stack
  BattleReportUILogic& screen = Opened(own);
  // The second turn reads the page after ReloadDatas: a reload must replace the cells and sums,
  // not add to them.
  for (int time = 0; time < 2; ++time, screen.ReloadDatas()) {
    EXPECT_EQ(TextsBelow(screen, "AllAward", "Count"), "150, 10, 0");
    EXPECT_EQ(TextsBelow(screen, "BaseAward", "Count"), "100, 10");
    EXPECT_EQ(TextsBelow(screen, "OtherAward", "Count"), "50, 0");
    EXPECT_EQ(TextsBelow(screen, "DCardAward", "Count"), "0") << "the first card isn't his: he is offered it";
    EXPECT_EQ(TextsBelow(screen, "AwardGrid", "Count"), "1, 1, 5");
  }
}

TEST_F(Reports, CountEverySumButThatOfAYearCardThatGaveNothing) {
  constexpr std::uint32_t kExperience = 0, kGold = 1, kSum = 99999;
  TReportPlayer own = Entry("me", "Me", 0, 5);
  own.Awards = {TValueAward{kGold, kSum}};
  own.YCard_Awards = {TValueAward{kExperience, kSum}};
  // Formatted by the game's own function, so the test doesn't depend on how long numbers are
  // written.
  const std::string sum = GameUtil::SpiltMoney(kSum);
  BattleReportUILogic& screen = Opened(own);
  EXPECT_EQ(TextsBelow(screen, "AllAward", "Count"), sum + ", 0, 0");
  EXPECT_EQ(TextsBelow(screen, "BaseAward", "Count"), sum + ", 0");
}

// The same points are sent under field 28 or under field 72. Only 28 counts as a score, so with 72
// the box stays hidden and its label reads "0", although the camp has 993.
TEST_F(Reports, TellTheScoreWhereTheServerCountsIt) {
  constexpr std::uint32_t kBeacons = 1, kDeath = 4, kSeason = 23;   // BATTLE_TYPE
  for (const std::uint32_t mode : {kBeacons, kDeath, kSeason})
    for (const bool counts : {true, false}) {
      SCOPED_TRACE(Format("{0} {1}", mode, counts));
      const auto camp = [&](std::uint32_t id, int points) {
        return TReportCamp{id, {TReportField{std::uint32_t(counts ? 28 : 72), points}}};
      };
      Receive(SM_ROOM_BATTLE_REPORT, {.WinCamp = 2,
                                      .Players = {Entry("me", "Me", 0, 5)},
                                      .BattleType = mode,
                                      .Camps = {camp(1, 12), camp(2, 993)}});
      Open<BattleReportUILogic>();
      Frame();
      Frame();
      EXPECT_EQ(IsShown(GetUI<BattleReportUILogic>(), "Scores"), counts);
      EXPECT_EQ(TextOf(GetUI<BattleReportUILogic>(), "OtherScore"), counts ? "993" : "0");
      // No new message is sent: the second screen has to show the report that the first one was
      // opened with.
      Open<RoomBattleAthleticsReportUILogic>();
      Frame();
      Frame();
      const auto& room = GetUI<RoomBattleAthleticsReportUILogic>();
      EXPECT_EQ(IsShown(room, "DefaultScore"), mode == kBeacons) << "kills, mode and condition";
      EXPECT_EQ(IsShown(room, "VictoryDesc"), mode == kBeacons);
      // The points are empty exactly when the server doesn't count them.
      if (mode == kBeacons) EXPECT_EQ(TextOf(room, "EnemyPoints").empty(), !counts);
      // The other two modes have their score in a box of their own.
      if (mode != kBeacons && counts) EXPECT_EQ(TextOf(room, "TianTiScore/EnemyScore"), "993");
    }
}

TEST_F(Reports, TellANewcomerWhenTheShopOpens) {
  BattleReportUILogic& screen = Opened(Entry("me", "Me", 0, 5));
  // Empty, not "0": the entry has no year card award, so there is no sum to show.
  EXPECT_EQ(TextsBelow(screen, "DCardAward", "Count"), "") << "he has neither card";
  Touch(GetUIGameObject(CellOf(screen, "DCardAward/Award", 0), "link"));
  EXPECT_EQ(Toasts().size(), 1u);
}

// The factor 1.5 applies to the 40 of kind 4 and makes 60; the 100 of kind 3 are added as they
// are, which gives 160. Multiplying those as well would give 210. The second factor, 1, changes
// nothing.
TEST_F(Reports, GiveHonourABonusOnItsOwnAwardsOnly) {
  constexpr std::uint32_t kHonour = 3, kForBonus = 4;
  TReportPlayer own = Entry("me", "Me", 0, 5);
  own.Awards = {TValueAward{kHonour, 100}, TValueAward{kForBonus, 40}};
  own.Mul_Awards = {TFloatAward{kHonour, 1.5f}, TFloatAward{kHonour, 1}};
  EXPECT_EQ(AddUp(own).all[kHonour], 100 + 60u);
}

// The report stays on top for the first 2 seconds. After 4 the medal comes, unless the player has
// left by then. The crate follows only when the medal is closed, however long that takes.
TEST_F(Reports, LetThePageBeReadBeforeWindowsComeOneByOne) {
  const auto top = [] { return GameManager::UIManager().GetTopUI().Get(); };
  for (const bool leaves : {false, true}) {
    SCOPED_TRACE(leaves);
    // Given anew in each turn and before the page opens, so that the second turn has a medal to
    // hold back too.
    Datas<Medals>().MedalDropList = {PROTO_MEDAL_WALL::TMedalDrop{1, 5}};
    BattleReportUILogic& screen = Opened(Entry("me", "Me", 3, 0));
    Receive(PROTO_BATTLE_SUPPLIES::SM_SUPPLIES_INFO, {.max_count = 3, .cost_fule = 10});
    Pass(2);
    EXPECT_EQ(top(), &screen) << "he reads";
    if (leaves) {
      screen.OnClose();
      Frame();
    }
    Pass(2);
    EXPECT_EQ(top() == &GetUI<MedalPopupUIPlanel>(), !leaves);
    if (leaves) continue;
    Pass(5);
    EXPECT_EQ(top(), &GetUI<MedalPopupUIPlanel>()) << "the crate waits";
    GetUI<MedalPopupUIPlanel>().Close();
    Pass(1);
    EXPECT_EQ(top(), &GetUI<BattleReportLotteryUILogic>());
    // Both windows are closed and given a second, so that the next turn starts without them.
    GetUI<BattleReportLotteryUILogic>().OnClose();
    screen.OnClose();
    Pass(1);
  }
}

// The page must come back with the tab that was open when it was covered, not start over with
// another one.
TEST_F(Reports, StayAtTheOpenTabBehindAnotherPage) {
  BattleReportUILogic& screen = Opened(Entry("me", "Me", 3, 0));
  Touch(screen, "ZCTongjiButton");
  Frame();
  CoverForAWhile(*this);
  EXPECT_TRUE(IsShown(screen, "ZCTongJi"));
  EXPECT_FALSE(IsShown(screen, "JieSuan"));
}

TEST_F(Reports, HaveTheirTabsNextToTheWayOut) {
  TReportPlayer own = Entry("me", "Me", 0, 5);
  // Five single pieces of 71 and one stack of 70 fill six cells, so the light has other places to
  // go than the tabs.
  own.DropItems = {TItem{70, 2}, TItem{71, 1}, TItem{71, 1}, TItem{71, 1}, TItem{71, 1}, TItem{71, 1}};
  const BattleReportUILogic& screen = Opened(own);
  for (int i = 0; i < 40; ++i) Frame();
  for (const char* tab : {"JieSuanButton", "TongjiButton", "ZCTongjiButton"}) {
    GetUIGameObject(*screen.GetGameObject(), tab)->Get<Toggle>()->Set(true);
    Frame();
    // The light is put on the way out again for each tab, then moved left. It must reach the same
    // button whichever tab is open.
    gLight.Lead(*GetUIGameObject(*screen.GetGameObject(), "CloseButton"));
    gLight.Move({-1, 0});
    EXPECT_EQ(gKeyFocus->name, "ZCTongjiButton") << "from " << tab;
  }
}

TEST_F(Reports, RankPlayersAndOfferThemFriendship) {
  BattleReportUILogic& screen = Opened(Entry("me", "Me", 3, 0));
  GetUIGameObject(*screen.GetGameObject(), "ZCTongjiButton")->Get<Toggle>()->Set(true);
  // Me leads with 3 kills; Bob and Ann tie at 2, and Bob's 1200 damage puts him ahead of her 900.
  // Her name holds colour markup, which must be shown as text.
  EXPECT_EQ(TextsBelow(screen, "ReportGrid", "Name"), "Me, Bob, " + AsWritten("[ff0000]x[-]"));
  screen.HighlightSelectRole("ann");
  // Cell 2 is Ann's, as the ranking above has her third. The request must carry her id, not her
  // name.
  Touch(GetUIGameObject(CellOf(screen, "ReportGrid", 2), "FriendButton"));
  EXPECT_EQ(Sent(PROTO_FRIEND::CM_FRIEND_ADD).role_id, "ann");
}
