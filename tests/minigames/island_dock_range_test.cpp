// Treasure Island, the salvage dock, the target range and the trading game, against the stand-in.
#include "core/doors/lobby.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "data/global/activities/digger.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/gold_exchange.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/tables/queries.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_GOLD_EXCHANGE_GAME.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_SUDOKU.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/WARSHIP.h"
#include "minigames/digger/SmallGameActivityDiggerUILogic.h"
#include "minigames/range/SmallGameOilLotteryUILogic.h"
#include "minigames/salvage/SmallGameFactoryUILogic.h"
#include "minigames/trade/SmallGameDianJinLogic.h"
#include "tables/StdFactory.h"
#include "tables/StdGoldExchangeGoods.h"
#include "tables/StdMysteryReward.h"
#include "tables/StdShootingReward.h"
#include "tables/StdSudoku.h"
#include "tables/StdSudokuTask.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lobby_in_time.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/lists/WrapContentEx.h"

namespace {
// Runs the server's events for a first login and for each login before a test body opens a screen.
// The tests then act as the player with Touch, or change the server's record through room.Kept and
// pass it on with room.Tell or room.Send. Kept by itself changes only the server's side, so the
// two belong together once a screen is open.
struct SmallGame : LobbyInTime, testing::Test {
  SmallGame() {
    standin::Happen(standin::FirstLogin, room);
    standin::Happen(standin::EachLogin, room);
  }
};
}

TEST_F(SmallGame, NineStonesAreShownOnceAndOnePrizeIsChosen) {
  using namespace PROTO_SUDOKU;
  auto& island = Open<SmallGameActivityDiggerUILogic>();
  Pass(0.5f);
  // The client's table now has one stone more than the server reports. The nine effects and the
  // prize below must come without it.
  SetMetaData(StdSudoku{.id = 99, .progress = 1});   // which the server doesn't dig
  // Each cell is shared with the server's kept list, so raising its progress finishes the stone
  // there and also fills the update for the client. The updates come 0.3 apart, so the stones are
  // finished one after another and not in one batch.
  for (const auto& cell : room.Kept(SM_SUDOKU_INFO).sudokuPro) {
    cell->sudokuProgress = std::uint32_t(GetMetaData<StdSudoku>(int(cell->sudokuid))->progress);
    room.Send(SM_SUDOKUPRO_UPDATE, {.sudokupro = cell});
    Pass(0.3f);
  }
  Pass(8);
  EXPECT_EQ(CountSent(CM_SUDOKU_SHOWEFFCT), 9);
  // The first touch brings a question, which Answer confirms. The same cell is touched again after
  // the prize window has closed, and the count of requests must still be 1.
  Touch(&CellOf(island, "GridCompleteReward", 0));
  Answer();
  CloseByName("NewGetWarShipUILogic");
  Pass(0.5f);
  Touch(&CellOf(island, "GridCompleteReward", 0));   // it is chosen: no question any more
  EXPECT_EQ(CountSent(CM_SUDOKU_AWARDID), 1);
  standin::Happen(standin::EachMorning, room);
  // The morning event changes the server's side, so the client asks for the round anew. Index 3 is
  // the fourth prize, one that was not chosen before.
  Send(CM_SUDOKU_INFO);
  Pass(0.5f);
  EXPECT_TRUE(CellOf(island, "GridCompleteReward", 3).IsActiveInHierarchy()) << "the next round offers all four again";
}

TEST_F(SmallGame, WhoFollowsATaskOfAnIslandThatPoppedUpComesBackToIt) {
  // The clock is set to the start of the island's showing time before the lobby opens, since here
  // the island has to pop up by itself and is not opened by the test.
  SetServerTime(DiggerAcitityData()->ShowStartTime);
  Datas<Player>().PlayerVIPLevel = 0;
  // A copy of the row is edited and then put back with SetMetaData. The goal of 1,000,000 keeps
  // the task undone, so its button still leads to the recharge screen.
  StdTaskManage task = *GetMetaData<StdTaskManage>(EveryRow<StdSudokuTask>()[0]->id);
  task.completeCondition = 7;   // to top up
  task.ConditionP1 = 1'000'000;
  SetMetaData(task);
  const int gift = EveryRow<StdMysteryReward>()[0]->ID;
  // The gift is queued before the lobby opens, so it competes with the island for the player's
  // attention from the start.
  Datas<LimitTimeGifts>().GiftInfoQueue = {gift};
  const auto isGiftOpen = [] { return IsOpenByName("LimitedTimeGiftUILogic"); };
  OpenLobbyScreens();
  Pass(1);
  CloseByName("GameNoticeUILogic");
  Pass(1);
  auto& island = GetUI<SmallGameActivityDiggerUILogic>();
  ASSERT_TRUE(island.IsVisible());
  Touch(GetUIGameObject(CellOf(island, "GridTask", 0), "BtnJump"));
  Pass(1);
  ASSERT_TRUE(UIByName("RechargeUILogic")->IsVisible());
  // Neither the way to the recharge screen nor the way back may let the gift in: the island counts
  // as still being visited while another screen covers it.
  EXPECT_FALSE(isGiftOpen());
  CloseByName("RechargeUILogic");
  Pass(1);
  EXPECT_TRUE(island.IsVisible());
  EXPECT_FALSE(isGiftOpen());
  // The gift gets its details while the island is still open. ~0u is the largest 32-bit time, so
  // the gift can't run out before the island closes.
  Datas<LimitTimeGifts>().UpDateTGiftInfo(
      {PROTO_MYSTERY_GIFT::TGiftInfo{.GiftID = std::uint32_t(gift), .EndTime = ~0u}});
  island.Close();
  Pass(1);
  EXPECT_TRUE(isGiftOpen()) << "what else pops up waits until he has left the island";
  ForgetFaults();   // some of the lobby's requests find no answer here
}

TEST_F(SmallGame, WhatAnIslandsTaskAsksForSaysWhereItIsDone) {
  // The goals pair by index with expected below: 7 and 45 lead to topping up, 82 to a plain "go",
  // and 38 to no button.
  constexpr int kGoals[] = {7, 45, 82, 38};   // completeCondition: to recharge in all, or at once; activity; a login
  const auto tasks = EveryRow<StdSudokuTask>();
  for (std::size_t i = 0; i < std::size(kGoals); ++i) {
    StdTaskManage task = *GetMetaData<StdTaskManage>(tasks[i]->id);
    task.completeCondition = kGoals[i];
    // Of the fields set here only completeCondition differs from task to task, so the captions can
    // be put down to it.
    task.guideButton = 0;
    task.ConditionP1 = 1'000'000;
    SetMetaData(task);
  }
  const auto& island = Open<SmallGameActivityDiggerUILogic>();
  Pass(0.5f);
  const std::string topUp = Localise("ID_Recharge"), go = Localise("ID_Member_GoTo");
  const std::string expected[] = {topUp, topUp, go, ""};
  for (int i = 0; i < int(std::size(expected)); ++i) {
    SceneObject& button = *GetUIGameObject(CellOf(island, "GridTask", i), "BtnJump");
    const std::string caption = GetUIComponet<Label>(button, "Label")->text;
    // A hidden button is read as an empty caption, which is how the "" expected for goal 38 is
    // met.
    EXPECT_EQ(button.IsActiveInHierarchy() ? caption : "", expected[i]) << i;
  }
}

TEST_F(SmallGame, ASecondTapDoesNotEndTheBuildingJustBegun) {
  const auto& dock = Open<SmallGameFactoryUILogic>();
  Pass(0.5f);
  // The place is taken once and pressed with raw pointer events, so each tap lands on whatever is
  // at that spot by then, as a real finger would.
  const glm::vec2 key = PlaceOnScreen(*GetUIGameObject(*dock.GetGameObject(), "GameButton"));
  // The init-capture copies the old handler before the assignment replaces it; reading gLink.send
  // inside the lambda would make it call itself. The inner [=] copies the body too, since the
  // reference may be gone when the timer fires 0.05 later.
  gLink.send = [serve = gLink.send](Command command, const std::string& body) {
    GameManager::TimeManager().RegisteTime(0.05f, [=] { serve(command, body); });
  };
  const auto tap = [&] {
    PointerDown(0, key);
    PointerUp(0, key);
    Pass(0.4f);
  };
  // The taps are about 0.4 apart. The first starts the building, those at 0.4 and 0.8 do nothing,
  // and the one at 1.2 asks whether to finish. Ignored taps must not prolong the pause, or the
  // fourth would be ignored as well.
  for (const bool isAsked : {false, false, false, true}) {   // the same button: it says "Finish Building" by now
    tap();
    EXPECT_EQ(IsOpenByName("DialogUILogic"), isAsked);
  }
  EXPECT_EQ(CountSent(PROTO_WARSHIPFACTORY::CM_WARSHIPFACTORY_START), 1);
  EXPECT_EQ(CountSent(PROTO_WARSHIPFACTORY::CM_WARSHIPFACTORY_OVER), 0);
  CloseByName("DialogUILogic");
  Pass(2);
  tap();
  EXPECT_EQ(CountSent(PROTO_WARSHIPFACTORY::CM_WARSHIPFACTORY_OVER), 1);
}

TEST_F(SmallGame, ThreePartsOfAWreckBringThreeNameplates) {
  using namespace PROTO_WARSHIPFACTORY;
  constexpr std::uint32_t kDock = 1;
  constexpr int kNameplate = 1500301, kSteel = 1190001;
  auto& dock = Open<SmallGameFactoryUILogic>();
  Pass(0.5f);
  Touch(dock, "GameButton");
  Pass(0.5f);
  // Three finds are put into the record of a building that has already begun, and Tell shows them
  // to the client.
  room.Kept(SM_WARSHIPFACTORY_SALVAGEPOSLIST, kDock).poslist = {SalvagePosUnit{1, 1}, SalvagePosUnit{2, 4},
                                                                SalvagePosUnit{3, 6}};
  room.Tell(SM_WARSHIPFACTORY_SALVAGEPOSLIST, kDock);
  Pass(4);
  // Gold is read before finishing because only the gain is checked. The nameplates and steel below
  // are compared as absolute counts, so the test relies on a store that holds neither at the
  // start.
  const int gold = GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
  for (const char* find : {"BasicPartItem1", "BasicPartItem2"}) {   // the third is fitted as he finishes
    Touch(dock, find);
    Pass(4);
  }
  Touch(dock, "GameButton");
  Pass(1);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kNameplate), 3u);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kSteel), 30u);
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold) - gold, 15000);
}

TEST_F(SmallGame, AWholeWreckSailsAwayInItsColours) {
  using namespace PROTO_WARSHIPFACTORY;
  constexpr std::uint32_t kDock = 1;
  auto& dock = Open<SmallGameFactoryUILogic>();
  Pass(0.5f);
  Touch(dock, "GameButton");
  Pass(0.5f);
  // All six joints are set, so the next press of the button finishes a whole ship.
  room.Kept(SM_WARSHIPFACTORY_SPLITJOINTLIST, kDock).poslist = {1, 2, 3, 4, 5, 6};
  room.Tell(SM_WARSHIPFACTORY_SPLITJOINTLIST, kDock);
  Pass(0.5f);
  Touch(dock, "GameButton");
  Pass(1);
  // The reload comes while the finished ship is still sailing away. It must not bring the next
  // ship's parts on screen early; they may appear only once she has gone.
  dock.ReloadDatas();   // as when the reward arrives
  EXPECT_FALSE(IsShown(dock, "SpiltPartItem1"));
  Pass(5);
  EXPECT_TRUE(IsShown(dock, "SpiltPartItem1")) << "the next one waits for its parts";
}

TEST_F(SmallGame, TheCraneComesHomeThoughTheSeaGivesTwice) {
  using namespace PROTO_WARSHIPFACTORY;
  constexpr std::uint32_t kDock = 1;
  const auto& dock = Open<SmallGameFactoryUILogic>();
  Pass(0.5f);
  Touch(dock, "GameButton");
  Pass(0.5f);
  const SceneObject& hook = *GetUIGameObject(*dock.GetGameObject(), "HookV");
  // Home is measured before any find is reported, while the hook is at rest.
  const glm::vec2 home = PlaceOnScreen(hook);
  room.Kept(SM_WARSHIPFACTORY_SALVAGEPOSLIST, kDock).poslist = {SalvagePosUnit{1, 1}, SalvagePosUnit{2, 4}};
  // The second report comes 0.4 after the first, with the hook still out. A run that took the
  // hook's place at that moment for its home would leave it hanging there.
  for (int i = 0; i < 2; ++i) {
    room.Tell(SM_WARSHIPFACTORY_SALVAGEPOSLIST, kDock);
    Pass(0.4f);
    EXPECT_NE(PlaceOnScreen(hook), home);
  }
  Pass(4);
  // The comparison is exact, so the hook has to be back at its very starting point and not just
  // near it.
  EXPECT_EQ(PlaceOnScreen(hook), home);
  EXPECT_TRUE(IsShown(dock, "BasicPartItem2"));
}

TEST_F(SmallGame, WhoTouchesTwiceCollectsHisShipOnce) {
  using namespace PROTO_WARSHIPFACTORY;
  constexpr std::uint32_t kDock = 1;
  const auto& dock = Open<SmallGameFactoryUILogic>();
  Pass(0.5f);
  const auto rules = GetMetaData<StdFactory>(int(kDock));
  // Exactly the pieces needed for one ship are given, so the zero at the end shows that they were
  // spent, and spent once.
  standin::Give(room, std::uint32_t(rules->pieceid), std::uint32_t(rules->needpiece));
  room.Kept(SM_WARSHIPFACTORY_STATUS, kDock).status = Game_Over;
  room.Tell(SM_WARSHIPFACTORY_STATUS, kDock);
  Pass(1);
  // Holds the latest request until the test lets the server have it. There is one slot: a later
  // request replaces one that is still waiting.
  std::function<void()> answer;
  const auto serve = gLink.send;
  gLink.send = [&](Command command, const std::string& body) { answer = [=] { serve(command, body); }; };
  Touch(dock, "GameButton");
  Pass(2);
  Touch(dock, "GameButton");   // on a slow line
  // exchange empties the slot before the call, so the check for answer further down finds only a
  // request sent after this point.
  std::exchange(answer, nullptr)();
  Pass(2);
  if (answer) answer();
  // The handler holds answer and serve by reference, so the old one must be back before these
  // locals go out of scope.
  gLink.send = serve;
  EXPECT_EQ(CountSent(CM_WARSHIPFACTORY_GETWARSHIP), 1);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(rules->pieceid), 0u);
}

TEST_F(SmallGame, AfterABattleTheRangeLeadsToTheReport) {
  constexpr int kAfterBattle = 1;
  auto& range = Open<SmallGameOilLotteryUILogic>(kAfterBattle);
  Pass(0.5f);
  // Neither may be shown: the check fails if even one of them is visible.
  EXPECT_FALSE(IsShown(range, "GotGrid") || IsShown(range, "CloseButton"));
  Touch(range, "RightCloseButton");
  Pass(1);
  EXPECT_TRUE(!range.IsVisible() && IsOpenByName("BattleReportUILogic"));
  // range still refers to the same screen, so opening it with 0 must undo what the opening after a
  // battle had changed.
  Open<SmallGameOilLotteryUILogic>(0);
  Pass(0.5f);
  EXPECT_TRUE(IsShown(range, "GotGrid") && !IsShown(range, "RightCloseButton"));
}

TEST_F(SmallGame, TheRangesWinnersCanBeScrolledBeforeThereIsNews) {
  using namespace PROTO_SHOOTING;
  auto& range = Open<SmallGameOilLotteryUILogic>();
  Pass(0.5f);
  // One winner is reported while the screen is open. The list must bear a refresh right after the
  // screen reopens, with no time passed and no new log sent by the test.
  room.Send(SM_SHOOTINGLOG, {.log = {LogUnit{.owner_name = "Hook"}}});
  Pass(0.5f);
  range.Close();
  Pass(1);
  Open<SmallGameOilLotteryUILogic>();
  EXPECT_NO_THROW(GetUIComponet<WrapContentEx>(*range.GetGameObject(), "GotGrid")->RefreshChildData());
}

TEST_F(SmallGame, RapidFireEndsWithTheOilAndWithTheScreen) {
  using namespace PROTO_SHOOTING;
  // Seeded so that each run draws the same prizes; oil among them would pay for further shots and
  // upset the counts.
  standin::gChance.seed(7);   // no prize is oil
  auto& range = Open<SmallGameOilLotteryUILogic>();
  const auto fill = [this](std::uint32_t oil) {
    room.Kept(PROTO_STAMINA::SM_STAMINA).Value = oil;
    room.Tell(PROTO_STAMINA::SM_STAMINA);
  };
  // 70 pays for two shots at 30 and leaves 10, too little for a third. A single tap must therefore
  // lead to exactly two shots.
  fill(70);   // 30 for each of the first shots
  Pass(0.5f);
  const auto fire = [&range] {
    const glm::vec2 key = PlaceOnScreen(*GetUIGameObject(*range.GetGameObject(), "CommonFire"));
    PointerDown(0, key);
    PointerUp(0, key);
  };
  fire();
  Pass(30);
  EXPECT_EQ(CountSent(CM_SHOOTING), 2);
  // Now there is oil for many shots, so only closing the screen can end the firing. The count goes
  // from 2 to 3 and stays there for the 20 that follow.
  fill(1000);
  constexpr std::uint32_t kTargetShell = 40319;
  standin::Give(room, kTargetShell, 1);
  fire();
  Pass(0.5f);
  range.Close();
  Pass(20);
  EXPECT_EQ(CountSent(CM_SHOOTING), 3);
  EXPECT_EQ(GameUtil::GetCurrencyNum(0), 1000) << "a shell takes the place of oil";
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kTargetShell), 0u);
}

TEST_F(SmallGame, EachShotBringsTheExtrasThatThePageNames) {
  using namespace PROTO_SHOOTING;
  room.Kept(PROTO_STAMINA::SM_STAMINA).Value = 100;
  Open<SmallGameOilLotteryUILogic>();
  Pass(0.5f);
  const auto extras = GetMetaData<StdShootingReward>(int(Datas<SmallGames>().StInfo->WarShipStar));
  const auto item = std::uint32_t(extras->unLvReward2);
  // What is held already plus the extra that the page names. The shot itself may hit the same
  // item, and such hits are added below: 2 held, 5 extra and 1 hit would make 8.
  std::uint32_t expected = Datas<Storage>().GetStuffCountByStdID(item) + std::uint32_t(extras->unLvRewardNum2);
  Send(CM_SHOOTING, {});
  for (const auto& hit : room.Kept(SM_HITITEMLIST).items)
    if (hit->id == item) expected += hit->num;
  Send(CM_SHOOTING_EFFECT_END);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(item), expected);
}

TEST_F(SmallGame, EachTypeOfShipHasPartsOfHerOwn) {
  auto& dock = Open<SmallGameFactoryUILogic>();   // a submarine, a destroyer
  Pass(0.5f);
  const auto boat = [&] { return GetUIComponet<Texture>(*dock.GetGameObject(), "Boat")->path; };
  EXPECT_EQ(boat(), "Gui/Textures/Factory_QT_rgb");
  Touch(dock, "RightArrow");
  Pass(0.5f);
  EXPECT_EQ(boat(), "Gui/Textures/Factory_QZ_rgb");
  // The sprite's name joins the ship's type and the number of the part, so both must follow the
  // arrow.
  EXPECT_EQ(GetUIComponet<Sprite>(*dock.GetGameObject(), "SpiltPartItem3/Shadow")->spriteName, "salvage_QZ_3");
}

TEST_F(SmallGame, ATraderMayBuyAsSoonAsTheGameBegins) {
  const auto& trade = Open<SmallGameDianJinLogic>();
  Pass(0.5f);
  Touch(trade, "PlayGameButton");
  Pass(0.5f);
  // The goods read next belong to a running game, so the test stops here if none has begun.
  ASSERT_TRUE(Datas<GoldExchange>().DianJinIsInGame());
  const auto goods = GetMetaData<StdGoldExchangeGoods>(int(Datas<GoldExchange>().GetDianJinGood(0)->id));
  // The trader earns the price of the first goods in the currency that their row asks for, which
  // can be looked up only after the game has offered them.
  standin::Earn(room, std::uint32_t(goods->BuyCurrencyType), std::uint32_t(goods->CurrencyCount));
  Touch(Weak<SceneObject>(&CellOf(trade, "ResTable", 0)));
  Pass(0.5f);
  EXPECT_FALSE(Datas<GoldExchange>().IsNewDianJinGame());
}

TEST_F(SmallGame, AMerchantBuysOnceHoweverSlowTheLineIs) {
  using namespace PROTO_GOLD_EXCHANGE_GAME;
  auto& trade = Open<SmallGameDianJinLogic>();
  Pass(0.5f);
  Touch(trade, "PlayGameButton");
  Pass(0.5f);
  Touch(trade, "AnimtionButton");   // nobody waits for words
  int asked = 0;
  // Requests to exchange are counted and swallowed, so the client gets no answer to them; other
  // commands still reach the old handler, copied before it is replaced.
  gLink.send = [&, answer = gLink.send](Command command, const std::string& body) {
    if (command == CM_AKS_EXCHANGE)
      ++asked;
    else
      answer(command, body);
  };
  room.Send(SM_UPDATE_NEXT_BUY_PLAYER, {.wait_buy_index = 1});
  Pass(0.5f);
  // The same buyer is named again while the first request is unanswered, which must not lead to a
  // second one.
  room.Send(SM_UPDATE_NEXT_BUY_PLAYER, {.wait_buy_index = 1});
  Pass(0.5f);
  EXPECT_EQ(asked, 1);
  Pass(5);
  EXPECT_EQ(asked, 2) << "the answer may be lost";
  // The test now gives by hand the answer that was held back: the goods first, then the result for
  // buyer 1. The wait of 6 is longer than the 5 in which the request was repeated, so a repeat
  // still pending would show up.
  room.Send(SM_UPDATE_EXCHANGE_DATA, {.buy_player = TBuyPlayer{.index = 1, .is_npc = true}, .exchange_goods = TGOOD{}});
  room.Send(SM_EXCHANGE_RESULT, {.buy_player_index = 1});
  Pass(6);
  EXPECT_EQ(asked, 2) << "the next buyer may be named later";
}
