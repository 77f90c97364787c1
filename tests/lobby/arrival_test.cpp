// What happens by itself after a login: requests in batches, and pop-ups one after another.
#include "tests/fixtures/lobby.h"

#include "core/doors/lobby.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/whole_datas.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/staged_requests.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdGiftResource.h"
#include "tables/StdMysteryReward.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdWarship.h"
#include "ui/notices/GameNoticeUILogic.h"
#include "ui/notices/pop_up_queue.h"
using namespace PROTO_ACTIVITY;

namespace {
// The role is there from the start, but the lobby opens only with Arrive, so a test can first set
// up what the player is to find.
struct Arrival : Lobby, testing::Test {
  Arrival() { Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3}}); }
  void Arrive() {
    OpenLobbyScreens();
    Frame();
    Frame();
  }
  // Two frames pass before the look, so that a notice which is due has time to open.
  bool AreNoticesOpen() {
    Frame();
    Frame();
    return GetUI<GameNoticeUILogic>().IsVisible();
  }
};
// These notices differ in nothing but their id, which is what tells one already shown from a new
// one.
const Ref<TNotice> Notice(std::uint32_t id) { return TNotice{.id = id, .Content = "News", .popup = true}; }
}

TEST_F(Arrival, TheRestOfTheStateIsAskedForInFourBatches) {
  SetMetaData(StdStarAtlas{.id = 1});
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::SLG, .isOpen = 1});
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::LobbyEgg, .active = 1});
  SetMetaData(StdWarship{.id = 11001, .type = 1});
  SetMetaData(StdNew7DayInstall{.ID = 4});
  SetMetaData(StdNew7DayInstall{.ID = 5, .Value = 2'000'000'000});
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST,
          {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11001, .Rank = 1, .Equiped = 1}}});
  Arrive();
  // These three go out on arrival, before the batches. They are forgotten next, so that the first
  // batch can be compared whole.
  EXPECT_EQ(CountSent(PROTO_TASKMANAGE::CM_LIST_SOURCE), 3);
  ForgetSent();
  // Neighbouring literals join into one batch, so the blank at the end of a piece matters. There
  // are six entries: four batches, then two empty ones which show that nothing follows.
  for (const char* batch : {"104/1 105/1 195/1 197/1 19/1 111/1 145/90 184/1 12/4 25/23 12/7 198/1 30/16 30/20 187/1 "
                            "44/2 30/22 194/11 194/31 "
                            "194/21 194/5 194/1",
                            "128/1 127/5 25/10 25/9 192/1 25/51 172/1 138/7 189/5 174/1 174/10 174/20 176/1 11/8 139/1 "
                            "139/2 143/26 185/1 22/1 101/1 "
                            "136/1 186/1 115/1 28/9 146/1 178/2 177/4",   // in no guild: nothing of 112
                            "80/1 53/2 69/8 25/8 118/1 117/1 102/1 27/12 132/3 132/1 132/4 114/1 114/4 106/1 116/1 "
                            "120/3 122/1 122/2 125/1 12/1 "
                            "125/1 52/3 33/37",
                            "137/1 137/2 137/3 137/4 137/5 137/12 49/3 49/1", "", ""}) {
    Pass(1);
    // The whole text is compared, so order and repeats count as well: 125/1 is expected twice in
    // the third batch.
    EXPECT_EQ(TakeSent(), batch);
  }
  EXPECT_TRUE(Datas<LobbyState>().FirstToDepotFinish);
  // With this answer in hand, the return to the lobby has no need to ask for the gift shop again.
  Receive(PROTO_NEW_PLAYER_GIFT::SM_GIFTSHOP_INFO,
          {.IsOpen = true, .GiftGroupList = {PROTO_NEW_PLAYER_GIFT::TGiftGroup{.GiftGroupID = 1}}});
  GetUI<DepotMainUILogic>().ShowUI(nullptr);   // back from a battle
  // Six seconds are as long as the whole first round took. Of its requests 25/9 and 117/1 come
  // again, while 52/12 was in none of the batches.
  Pass(6);
  EXPECT_EQ(TakeSent(), "25/9 117/1 52/12") << "only what nobody answered, the egg, and a newcomer's tasks";
}

// A request may have won him something, and its answer was lost.
TEST_F(Arrival, AfterALostLineTheRestIsAskedForAgain) {
  Arrive();
  // The first round has to be over before the requests are forgotten, or its later batches would
  // be counted below.
  Pass(5);
  // This list has been answered, and yet it is expected among the requests below: after a lost
  // line an answer from before doesn't count.
  Receive(PROTO_STARMAP::SM_STARMAP_STARCARD_INFO,
          {.StarCardData = {PROTO_STARMAP::TStarCardData{.StarCardSId = "1"}}});
  ForgetSent();
  AskServerSomeInfoAgain();
  Pass(5);
  for (const Command list : {PROTO_POKEMON::CM_POKEMON_LIST, PROTO_KEEPSAKE::CSM_KEEPSAKE_LIST,
                             PROTO_STARMAP::CM_STARMAP_STARCARD_INFO, PROTO_LOTTERY_CORE::CSM_LOTTERY_CORE_ALL_INFO})
    EXPECT_EQ(CountSent(list), 1) << NameOf(Direction::ToServer, list);
}

namespace {
// A page that does nothing but count how often it is told to load its data again.
struct PageOfFigures : Screen {
  void ReloadDatas() override { ++draws; }
  int draws = 0;
};
// Ties the type to its name. The tests that open it add a layout under the same name first.
const TemplateOf<PageOfFigures> kPageOfFigures{"PageOfFigures"};
}
TEST_F(Arrival, AfterALostLineOpenPagesShowWhatHasComeAgain) {
  Arrive();
  AddTemplates("@ PageOfFigures page\n", "test.ui");
  auto& page = Open<PageOfFigures>();
  Pass(5);
  // Opening the page and the end of the arrival may have drawn it already, so the count starts
  // afresh here.
  page.draws = 0;
  AskServerSomeInfoAgain();
  Pass(5.2f);
  // It is a lower bound, since the page may well be drawn more often than the batches require.
  EXPECT_GE(page.draws, 4);
}

TEST_F(Arrival, NoticesPopUpOnceAndTheNextPopUpFollows) {
  Datas<WholeDatas>().GuideFinish = true;
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  EXPECT_TRUE(AreNoticesOpen());
  GetUI<GameNoticeUILogic>().Close();
  Pass(1);
  // Once the notice is closed the queue goes on by itself, and with nothing more to show it
  // reports its end.
  EXPECT_TRUE(Datas<PopUpQueue>().MainUIElasticFramAllEnd) << "there is no gift to show";
  // Notice 7 has been shown, so the same list opens nothing. With 8 beside it, below, the notices
  // open again.
  Receive(SM_NOTICE, {.Notices = {Notice(7)}});
  EXPECT_FALSE(AreNoticesOpen());
  Receive(SM_NOTICE, {.Notices = {Notice(7), Notice(8)}});
  EXPECT_TRUE(AreNoticesOpen());
}

TEST_F(Arrival, WhoReadsNoticesOnAnotherPageStaysThere) {
  Datas<WholeDatas>().GuideFinish = true;
  auto& news = Datas<Activities>();
  news.GameNotice = {Notice(7)};
  // With 7 already on this list, arriving doesn't open the notices, so the page can be opened over
  // the lobby.
  news.mPopupList = {7};   // it came during the tutorial, and nothing popped up
  news.mIsOpenGameNotice = true;
  Arrive();
  AddTemplates("@ PageOfFigures page\n", "test.ui");
  auto& page = Open<PageOfFigures>();
  Pass(1);
  // Here the notices are opened by hand from the page, and closing them has to lead back to it and
  // not to the lobby.
  Open<GameNoticeUILogic>();
  Pass(1);
  GetUI<GameNoticeUILogic>().Close();
  Pass(1);
  EXPECT_TRUE(page.IsVisible());
  page.Close();
  Pass(1);
  EXPECT_TRUE(Datas<PopUpQueue>().MainUIElasticFramAllEnd) << "the lobby goes on with what popped up";
}

TEST_F(Arrival, WhatElsePopsUpWaitsForWhomANoticeLedToAPage) {
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  ASSERT_TRUE(AreNoticesOpen());
  AddTemplates("@ PageOfFigures page\n", "test.ui");
  // The page opens while the notices are still up, as if one of them had led there.
  auto& page = Open<PageOfFigures>();
  GetUI<GameNoticeUILogic>().Close();
  Pass(1);
  EXPECT_TRUE(page.IsVisible());
  // The notices are closed, but the queue waits until the page is closed too.
  EXPECT_FALSE(Datas<PopUpQueue>().MainUIElasticFramAllEnd);
  page.Close();
  Pass(1);
  EXPECT_TRUE(Datas<PopUpQueue>().MainUIElasticFramAllEnd);
}

TEST_F(Arrival, AGiftThatIsQueuedOpensAtOnceForANewCaptainToo) {
  using namespace PROTO_MYSTERY_GIFT;
  constexpr std::uint32_t kNow = 1'900'000'000;
  SetServerTime(kNow);
  // The captain is created at this very moment, the newest he can be, and the gifts have to open
  // for him all the same.
  Datas<Player>().PlayerInfo->CreateTime = kNow;
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::LimitTimeGift, .isOpen = 1});
  for (const int id : {1, 2, 3}) {
    SetMetaData(StdMysteryReward{.ID = id, .BuyType = 2});
    SetMetaData(StdGiftResource{.ID = id, .AnimationType = "1"});
  }
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  // The notices must be open before the gifts come, so that the gifts have to queue behind them.
  ASSERT_TRUE(AreNoticesOpen());
  Receive(SCM_MYSTERY_GIFT_APPEND, {.GiftInfo = {TGiftInfo{.GiftID = 1, .BeginTime = kNow, .EndTime = kNow + 600},
                                                 TGiftInfo{.GiftID = 2, .BeginTime = kNow, .EndTime = kNow + 600},
                                                 TGiftInfo{.GiftID = 3, .BeginTime = kNow, .EndTime = kNow + 60}}});
  // After 70 seconds the third gift, which had 60, is ten seconds over, while the other two still
  // have 530.
  SetServerTime(kNow + 70);
  ForgetEndedGifts();   // as the lobby does each second
  GetUI<GameNoticeUILogic>().Close();
  // The number is how many gifts remain in the queue after one is closed: two after the first, one
  // after the second. The third is still counted then, although its time is up.
  for (const int left : {2, 1}) {
    Pass(1);
    UpdateLobbyPopUps();
    Frame();
    Frame();
    // This has to stop the test when it fails, because the next line closes whatever screen is on
    // top.
    ASSERT_TRUE(IsOpenByName("LimitedTimeGiftUILogic")) << left;
    GameManager::UIManager().GetTopUI()->OnClose();
    Frame();
    Frame();
    EXPECT_EQ(int(Datas<LimitTimeGifts>().GiftInfoQueue.size()), left);
  }
  Pass(1);
  UpdateLobbyPopUps();
  Pass(0.1f);
  EXPECT_FALSE(IsOpenByName("LimitedTimeGiftUILogic")) << "the third one is over";
}

TEST_F(Arrival, TheTutorialIsNotDisturbed) {
  Datas<WholeDatas>().GuideFinish = false;
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  EXPECT_FALSE(AreNoticesOpen());
  // The notice is noted as if it had popped up, though nothing opened. That is the state in which
  // a player later comes out of the tutorial.
  EXPECT_EQ(Datas<Activities>().mPopupList, List<std::uint32_t>{7});
  ForgetFaults();   // the lesson begins, and has no scene here
}

TEST_F(Arrival, WhoKnowsTheGameLeavesTheTutorialOut) {
  // The flag is set before the lobby opens. Within two seconds of the arrival the tutorial counts
  // as finished, and eight settings have gone to the server.
  Datas<LobbyFlags>().CancleGuide = true;
  Arrive();
  Pass(2);
  EXPECT_TRUE(Datas<WholeDatas>().GuideFinish);
  EXPECT_EQ(CountSent(PROTO_SETTING::CM_SETTING), 8);
}

TEST_F(Arrival, HiddenNoticesHoldNothingBack) {
  // Notices are shut off as a feature, so the one that is there must neither open nor keep the
  // queue from reaching its end.
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::DepotNotice, .isOpen = 0});
  Datas<WholeDatas>().GuideFinish = true;
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  EXPECT_FALSE(AreNoticesOpen());
  EXPECT_TRUE(Datas<PopUpQueue>().MainUIElasticFramAllEnd);
}

TEST_F(Arrival, ShotsAtTheRangeComeBeforeTheBattlesReport) {
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::XingYunDaBa, .isOpen = 1});
  // Both a report and shots at the range are waiting when the lobby opens, so the order in which
  // they come is the lobby's choice.
  Datas<BattleReports>().MBattleReport = PROTO_MATCH::TSM_ROOM_BATTLE_REPORT{
      .Players = {PROTO_MATCH::TReportPlayer{.Camp = 1,
                                             .Warship = PROTO_MATCH::TFightWarship{},
                                             .VivudezInfo = PROTO_MATCH::TVivudezInfo{},
                                             .random_task = PROTO_MATCH::TRandomTaskReport{}}}};
  Datas<SmallGames>().StInfo = PROTO_SHOOTING::TSM_SHOOTINGINFO{.DayShootingTimes_Total = 3};
  Arrive();
  ASSERT_TRUE(IsOpenByName("SmallGameOilLotteryUILogic"));
  GameManager::UIManager().BackUIFrame();
  // No shot was fired and the three are still there, but the range doesn't open a second time. The
  // report takes its turn.
  Pass(2);
  EXPECT_FALSE(IsOpenByName("SmallGameOilLotteryUILogic"));
  EXPECT_TRUE(IsOpenByName("BattleReportUILogic"));
}
