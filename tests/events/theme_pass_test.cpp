// The pass of a festival, and money for its currencies.
#include "core/text/server_time.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/widgets/touch_count.h"
#include "events/navigation/CurrencyExchangeUILogic.h"
#include "events/passes/ThemeWarorderUILogic.h"
#include "events/passes/pass.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdInvitation.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_CARNIVAL_PARTY;

namespace {
// Plays the pass of a festival through its screens, against a server that lives inside the
// fixture. The constructor loads the tables, logs in a player of level 60 and leaves him 1,000
// diamonds. A test then opens a screen, lets time run with Pass, touches parts by name and reads
// back texts, buttons or shared data. Time is held twice, in `now` for the room and in the global
// server time, so a test that moves it must change both.
struct Theme : Lobby, testing::Test {
  Theme() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    // Captures the fixture and not the number, so the room follows when a test adds to `now`
    // later.
    room.time = [this] { return now; };
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    // Server time is global and outlives a fixture: a test that went 90 days ahead would otherwise
    // leave its date to the next one.
    ForgetServerTime();
    SetServerTime(now);
    standin::Happen(standin::EachLogin, room);
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 1000);
  }
  // Must stay above `room`, which is a reference into it and is bound in the order of declaration.
  standin::LobbyHere server;
  standin::Room& room = server.room;
  std::int64_t now = 1'766'563'200;
};
}   // namespace

TEST_F(Theme, EverybodysStepsAreFullHalfOrEmpty) {
  auto& screen = Open<ThemeWarorderUILogic>();
  Pass(0.3f);
  Touch(screen, "AllSeverProgress");
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_TRUE(IsShown(screen, "ServerProgressContent")) << "another page only covered it";
  List<int> parts;
  // Each bar covers only the stretch from the step before to its own. With 12,500 reached, the
  // third runs from 5,000 to 20,000, so it shows 7,500 of 15,000, which is 50; measured from zero
  // it would be 62.
  for (int i = 0; i < 5; ++i)
    parts.push_back(int(GetUIComponet<ProgressBar>(CellOf(screen, "FreeRewards/Grid", i), "Bar")->Value() * 100));
  EXPECT_EQ(parts, (List<int>{100, 100, 50, 0, 0}));   // of 12,500: 1,000, 5,000, 20,000 …
  // Only the two full steps can be claimed, the half one not. One touch on the first cell then
  // takes both, not just its own.
  EXPECT_EQ(GetThemeWarorderCanReward(3001).size(), 2u);
  Touch(&CellOf(screen, "FreeRewards/Grid", 0));
  EXPECT_EQ(GetThemeWarorderCanReward(3001).size(), 0u);
}

TEST_F(Theme, MoneyBecomesAnEventsOwnCurrency) {
  constexpr std::uint32_t kOffer = 2132;
  SendToServerExChangeListData();
  SendToServerGetExChangeList();
  EXPECT_FALSE(CurrencyExchangeUILogic::Show(1, 7));
  // Both rounds buy 7 for 140, so 1,000 diamonds become 860 and then 720. The purchase goes
  // through either way; what differs is the callback, which runs in the first round and is held
  // back in the second.
  for (const int left : {860, 720}) {
    const bool isChosen = left == 860;   // else the page had lit the draw for which he lacks some
    // These globals describe the click that led here. They are set anew before each Show, since
    // the Pass calls of the first round have let time go by.
    gClickedAt = gClock.seconds;
    gWasUnchosen = !isChosen;
    bool isDone = false;
    ASSERT_TRUE(CurrencyExchangeUILogic::Show(kOffer, 7, [&] { isDone = true; }));
    Pass(1);
    auto& screen = GetUI<CurrencyExchangeUILogic>();
    EXPECT_EQ(TextOf(screen, "lblLeftMoneyPrice"), "140");
    EXPECT_EQ(TextOf(screen, "lblRightMoneyPrice"), "7");
    Touch(screen, "btnOk");
    Pass(1);
    EXPECT_EQ(isDone, isChosen);
    EXPECT_EQ(Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond), left);
  }
}

TEST_F(Theme, ThePassFollowsTheStage) {
  constexpr int kStageLasts = 20 * 24 * 3600;
  auto& screen = Open<ThemeWarorderUILogic>();
  Pass(0.3f);
  const auto turnTo = [&](const char* page) {
    GetUIComponet<Toggle>(*screen.GetGameObject(), page)->HearClick();
    Pass(0.3f);
  };
  // Checks the title, dates and level for a group, then visits the tasks. It goes back to
  // PeaksCombatBtn at the end, so that the second call doesn't start on the task page.
  const auto expect = [&](int group) {
    EXPECT_EQ(TextOf(screen, "TitleLabelDesc"), NameOfPass(group));
    EXPECT_EQ(TextOf(screen, "TitleTime"), DatesOfPass(group, "yyyy.MM.dd HH:mm:ss"));
    EXPECT_EQ(TextOf(screen, "CombatLevel"), Localise("ID_UtilityLV_1", 1));
    EXPECT_NE(TextsOf(screen, "NextLevel"), "");
    turnTo("Pages/TaskBtn");
    EXPECT_NE(TextsOf(screen, "TaskDesc"), "");
    turnTo("Pages/PeaksCombatBtn");
  };
  expect(3001);
  // Moves the room's clock and the server time in one go, before the new stage is announced, so
  // that 3002 arrives at a time after 3001's twenty days.
  SetServerTime(now += kStageLasts);
  Receive(SM_STAGE, {.Stages = {TStage{.ID = 1, .CurGroupID = 3002, .Level = 1}}});
  Pass(0.3f);
  expect(3002);
  // Only the stage was delivered by hand, so the global rewards must have followed from it.
  EXPECT_EQ(Datas<ThemeWarOrder>().ThemeGlobalRewardInfo->GroupID, 3002u);
}

TEST_F(Theme, ALockedTrackIsOfferedUntilItOpens) {
  auto& screen = Open<ThemeWarorderUILogic>();
  Pass(0.3f);
  Touch(GetUIGameObject(CellOf(screen, "PackGrid", 1), "Offer"));
  Pass(0.5f);
  const auto offer = UIByName("ThemeWarorderBuyUILogic");
  ASSERT_TRUE(offer && offer->IsVisible());
  TInvitationGroup pass = *Datas<Carnival>().GetCarnivalInviationInfo(3001);
  for (auto& track : pass.Invitations) {
    // The tracks are reached through handles, so each is copied, opened and put back. Changing one
    // in place could open it in the player's data before the message arrives.
    TInvitation open = *track;
    open.IsOpen = true;
    track = open;
  }
  Receive(SM_INVITATION, {.IsInit = false, .InvitationGroups = {pass}});
  // Nobody touches the offer after the message: it has to close by itself.
  Pass(0.5f);
  EXPECT_FALSE(offer->IsVisible());
  EXPECT_FALSE(GetUIGameObject(CellOf(screen, "PackGrid", 1), "Offer")->IsActive());
}

// The mall has his money, and the lobby is slow: he mustn't pay for the next pack, too.
TEST_F(Theme, ATrackThatIsPaidIsNotSoldAgainBeforeItOpens) {
  const auto track = GetMetaData<StdInvitation>(30012);
  // Puts goods straight into the shop's data, with one purchase in all: left 1 means none bought,
  // left 0 means one bought.
  const auto sell = [](int id, int left) {
    webShopGoodsUnit goods;
    goods.id = id;
    goods.payType = MallPrice::Coins;
    goods.coinType = WARSHIP::ECurrencyType_Diamond;
    goods.cycleRemainBuyCount = left;
    goods.cycleBuyCount = 1 - left;
    Datas<WebShop>().mOtherGoods[id] = goods;
  };
  Open<ThemeWarorderUILogic>();
  Pass(0.3f);
  OpenByName("ThemeWarorderBuyUILogic", track->ID);
  Pass(0.5f);
  UIBase& offer = *UIByName("ThemeWarorderBuyUILogic");
  // The track itself stays locked in both rounds. In the second its first pack is used up while
  // the other two can still be had, and the button must go dark instead of moving on to them.
  for (const int left : {1, 0}) {
    sell(track->BDCrecharge1, left);
    sell(track->BDCrecharge2, 1);
    sell(track->BDCrecharge3, 1);
    // The shop's data was written without a message, so the page has to be told to read it again.
    offer.ReloadDatas();
    EXPECT_EQ(GetUIComponet<Button>(*offer.GetGameObject(), "BuyBtn")->isEnabled, left == 1);
  }
}

TEST_F(Theme, ThePassClosesWhenItsEventIsOver) {
  auto& screen = Open<ThemeWarorderUILogic>();
  Pass(1);
  ASSERT_TRUE(screen.IsVisible());
  constexpr int kAllStagesLast = 90 * 24 * 3600;
  // No message says that the event is over; the screen has to find out from the clock.
  SetServerTime(now += kAllStagesLast);
  Pass(2);
  EXPECT_FALSE(screen.IsVisible());
}

TEST_F(Theme, ThePassThatWasNamedIsShownWhileAnotherOneRuns) {
  auto& screen = Open<ThemeWarorderUILogic>(OpenCombatParam{.groupId = 3002});
  Pass(0.3f);
  Receive(SM_STAGE, {.Stages = {TStage{.ID = 1, .CurGroupID = 3001, .Level = 1}}});
  Pass(0.3f);
  // The title stays with the group named on opening, while the dates are those of the group that
  // runs.
  EXPECT_EQ(TextOf(screen, "TitleLabelDesc"), NameOfPass(3002));
  EXPECT_EQ(TextOf(screen, "TitleTime"), DatesOfPass(3001, "yyyy.MM.dd HH:mm:ss"));
}

TEST_F(Theme, ATrackForRealMoneyCanBeUnlocked) {
  for (const int id : {30011, 30012}) {
    StdInvitation track = *GetMetaData<StdInvitation>(id);
    // With all three ids at zero no goods of the shop belong to the track, and unlocking must lead
    // to PeaksCombatBuyUILogic.
    track.BDCrecharge1 = track.BDCrecharge2 = track.BDCrecharge3 = 0;
    SetMetaData(track);
  }
  auto& screen = Open<ThemeWarorderUILogic>();
  Pass(0.3f);
  Touch(screen, "Unlockbtn");
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("PeaksCombatBuyUILogic"));
}
