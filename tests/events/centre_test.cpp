// The pages of the activity centre.
#include <deque>
#include <random>

#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/red_points.h"
#include "data/global/activities/sign_in.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"
#include "events/centre/ActivityMainLogic.h"
#include "events/centre/ActivityTaskLogic.h"
#include "events/centre/LotteryCoreTurntableUILogic.h"
#include "events/centre/SigninLogic.h"
#include "events/centre/StaminaLogic.h"
#include "events/navigation/CurrencyExchangeUILogic.h"
#include "handlers/activities/sign_in.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TASK.h"
#include "messages/WARSHIP.h"
#include "tables/StdCapsule.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreShow.h"
#include "tables/StdLotteryCoreStage.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ACTIVITY;

namespace {
// Tries the pages of the activity centre against a lobby server in the same process. The fixture
// loads the tables, gives the server a captain and logs him in, which fills the client's Datas. A
// test changes what the server keeps in room or lets him do deeds, has it told by a login, a
// morning or a second passing, then opens a page, touches it and compares labels, purse and
// records. Some tests put their own function into gLink.send to hold back, count or refuse what
// the client asks.
struct Centre : Lobby, testing::Test {
  Centre() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    // The server's clock is the member now, read anew at each call. Pass doesn't move it, so a
    // test that depends on both clocks has to advance both.
    room.time = [this] { return now; };
    Login();
  }
  // What the client knows of the player lives outside the fixture and would otherwise reach the
  // next test.
  ~Centre() override { ForgetPlayer(); }
  // Also called in the middle of tests, after the server's records were changed by hand: the
  // client forgets the player and hears everything anew. The role and the time are told before the
  // events of the login.
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    ForgetServerTime();
    SetServerTime(now);
    standin::Happen(standin::EachLogin, room);
  }
  template <class Page>
  Page& Show(EActivityType type) {
    auto& page = Open<Page>(Datas<Activities>().GetActivityByActivityType(type));
    Pass(0.3f);
    return page;
  }
  // Index 0 of the list is Item1, so a place counted from 0 can be compared directly.
  static List<bool> Shown(UIBase& page, const char* name) {   // on each day of the week
    List<bool> shown;
    for (int day = 1; day <= 7; ++day)
      shown.push_back(GetUIGameObject(*page.GetGameObject(), Format("Item{0}/{1}", day, name))->IsActive());
    return shown;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
  std::int64_t now = 1'766'563'200;   // 2025-12-24 08:00
};
}   // namespace

TEST_F(Centre, EachDayIsSignedOnceAndItsWeekFollows) {
  using namespace PROTO_SIGN_IN;
  // Whole weeks and lengths that end within a week, so the last page is tried both full and partly
  // filled.
  for (const int days : {7, 14, 30, 31}) {
    auto& all = room.Kept(SM_SIGNIN_INFO).SignInData;
    all = {TSignInInfo{.MaxDayCout = days}};
    for (int day = 1; day <= days; ++day) all[0]->Data.push_back(TSignInData{.CurDay = day, .id = 1201012, .num = 1});
    Login();
    auto& page = Show<SigninLogic>(ID_Signin);
    for (int day = 0; day < days; ++day) {
      List<bool> expected(7, false);
      // Seven days are shown at a time, so day 9, counted from 0, shines in place 2, which is
      // Item3.
      expected[std::size_t(day % 7)] = true;
      EXPECT_EQ(Shown(page, "HighlightPanel"), expected) << "day " << day << " of " << days;
      EXPECT_TRUE(HasActivityNews(*Datas<Activities>().GetActivityByActivityType(ID_Signin)));
      // The second touch must give nothing: below, the store holds one piece for each day so far.
      for (int again = 0; again < 2; ++again) {
        Touch(page, Format("Item{0}", day % 7 + 1));
        Frame();
      }
      EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(1201012), std::uint32_t(day + 1));
      EXPECT_EQ(Shown(page, "HighlightPanel"), List<bool>(7, false));
      // Touches the day after tomorrow, if it is on the same page and within the calendar. For day
      // 4 that is Item7, and the toast speaks of 2 days.
      if (day % 7 < 5 && day + 2 < days) {
        Touch(page, Format("Item{0}", day % 7 + 3));
        EXPECT_EQ(Toasts().back(), Localise("ID_Task_SurplusDays", 2));
      }
      if (day + 1 < days) {
        // After the last day no morning follows, since nothing would be left to sign.
        standin::Happen(standin::EachMorning, room);
        Frame();
      }
    }
    // Empties the store at the server, so that the count of the next length starts from 0 again.
    room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items.clear();
  }
}

TEST_F(Centre, FuelOpensByItself) {
  auto& meals = room.Kept(PROTO_STAMINA::SM_STAMINA_GET_LIST).List;
  // Seconds from now, fixed at the moment of the call: moving now later doesn't move the meals.
  const auto at = [&](int seconds) { return std::uint32_t(now + seconds); };
  meals = {PROTO_STAMINA::TStaminaGetInfo{1, at(-200), at(-100), 60, false},
           PROTO_STAMINA::TStaminaGetInfo{2, at(70), at(200), 150, false}};
  Pass(20);
  now += 20;
  standin::Happen(standin::EachLogin, room);   // told anew, its times still count from now
  auto& page = Show<StaminaLogic>(ID_Stamina);
  // The meal opens at 70 seconds; 20 have passed and Show took another 0.3, which leaves 49 whole
  // seconds.
  EXPECT_EQ(TextOf(page, "CountDownValue"), "49");
  EXPECT_EQ(TextOf(page, "CountDownValue2"), "");
  // Before its time a touch takes nothing.
  Touch(page, "OKButton");
  EXPECT_FALSE(meals[1]->IsGeted);
  // 51 seconds are more than the 49.7 that were left, so the page has to open the meal without
  // being shown again.
  Pass(51);
  now += 51;
  EXPECT_EQ(TextOf(page, "Amount"), "150");
  Touch(page, "OKButton");
  EXPECT_TRUE(meals[1]->IsGeted);
  Frame();
  EXPECT_EQ(TextOf(page, "CountDownLabel"), Localise("ID_Activity_Stamina_Hint"));
}

TEST_F(Centre, AFinishedTaskComesFirstAndPaysOnce) {
  using namespace PROTO_ACTIVITY_TASK;
  auto& page = Show<ActivityTaskLogic>(ID_Task);
  const std::uint32_t activity = Datas<Activities>().GetActivityByActivityType(ID_Task)->id;
  // Ten wins finish a task, which moves to the top while its prize waits and to the end once it is
  // taken.
  standin::Did(room, standin::Goal::WINS, 10);
  Frame();
  const auto first = SortedTasks(activity)[0];
  EXPECT_EQ(StateOf(*first), Prize::Waits);
  Touch(GetUIGameObject(CellOf(page, "Grid", 0), "GoToButton"));
  EXPECT_EQ(StateOf(*first), Prize::Taken);
  EXPECT_EQ(SortedTasks(activity).back()->TaskID, first->TaskID);
}

TEST_F(Centre, AloneAPrizeCanStillBeTakenAfterItsTime) {
  const auto activity = Datas<Activities>().GetActivityByActivityType(ID_Task);
  standin::Did(room, standin::Goal::WINS, 10);
  Frame();
  // Ended ten seconds ago but shown for another day: in this span nothing more is to be done, yet
  // a finished task still pays.
  activity->StopTime = std::uint32_t(now) - 10;
  activity->ShowStopTime = std::uint32_t(now) + 86400;
  OpenByName("BreakawayActivityUILogic", int(activity->id));
  Pass(0.5f);
  const auto first = SortedTasks(activity->id)[0];
  Touch(GetUIGameObject(CellOf(*GameManager::UIManager().GetTopUI(), "Grid", 0), "GoToButton"));
  EXPECT_EQ(StateOf(*first), Prize::Taken);
}

TEST_F(Centre, TasksStandWhereTheyWereWhenHeComesBackFromDoingOne) {
  auto& screen = Open<ActivityMainLogic>(
      ActivityPath{.activity = int(Datas<Activities>().GetActivityByActivityType(ID_Task)->id)});
  Pass(0.5f);
  ScrollView& view = *screen.GetSubUI<ActivityTaskLogic>()->GetGameObject()->GetBelow<ScrollView>()[0];
  const float top = view.Object().position.y;
  view.MoveRelative({0, 60, 0});
  Pass(0.5f);
  const float place = view.Object().position.y;
  // Makes sure the list stayed where it was pushed and didn't spring back, or the last check would
  // prove nothing.
  ASSERT_GT(place, top + 10);
  OpenByName("EmailUILogic");
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_NEAR(view.Object().position.y, place, 1);
}

TEST_F(Centre, EachMachineHasItsOwnPage) {
  auto& screen = Open<ActivityMainLogic>();
  // Goes back to the first machine after the second, so a page that kept the name of the one
  // before would be noticed.
  for (const int machine : {1, 2, 1}) {
    const auto row = GetMetaData<StdCapsule>(machine);
    screen.ShowUI(ActivityPath{.activity = row->ActivityID});
    Pass(0.3f);
    EXPECT_EQ(TextOf(screen, "MachineName"), ToText(row->Name));
  }
}

TEST_F(Centre, ADailyGiftOpensAtTheFirstOneThatWaits) {
  constexpr std::uint32_t kContinuousLogin = 1005;
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->CreateTime = std::uint32_t(now - 4 * 86400);
  // Three days of logins leave several prizes waiting, so the list first stands at the earliest of
  // them.
  standin::Did(room, standin::Goal::LOGIN, 3);
  Login();
  const auto gift = FindBy(Datas<Activities>().GetAllActivityList(), &TActivity::id, kContinuousLogin);
  auto& page = Open<ActivityTaskLogic>(gift);
  const auto top = [&] {
    Pass(0.5f);
    return GetUIGameObject(*page.GetGameObject(), "Grid")->WorldPosition().y;
  };
  const float atFirst = top();
  // Takes each waiting prize, after which the place to open at lies further down.
  for (const auto& task : room.Kept(PROTO_ACTIVITY_TASK::SM_LIST).Tasks)
    if (StateOf(*task) == Prize::Waits) SendToServerActTaskRewards(task->TaskID);
  // Shown again while it is open, the list must not jump, although the first waiting prize has
  // changed. Only hiding and showing it begins anew.
  page.ShowUI(gift);
  EXPECT_NEAR(top(), atFirst, 1) << "he stays where he is";
  page.HideUI();
  page.ShowUI(gift);
  EXPECT_GT(top(), atFirst + 10) << "today";
}

TEST_F(Centre, ADailyGiftOpensAtTodayHoweverOftenItIsShown) {
  constexpr std::uint32_t kContinuousLogin = 1005;
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->CreateTime = std::uint32_t(now - 2 * 86400);
  Login();
  const auto gift = FindBy(Datas<Activities>().GetAllActivityList(), &TActivity::id, kContinuousLogin);
  ASSERT_TRUE(gift);
  auto& page = Open<ActivityTaskLogic>(gift);
  const auto top = [&] {
    Pass(0.5f);
    return GetUIGameObject(*page.GetGameObject(), "Grid")->WorldPosition().y;
  };
  const float once = top();
  // Showing it twice more must leave the list in the same place: the way to today may not be added
  // up.
  page.ShowUI(gift);
  page.ShowUI(gift);
  EXPECT_NEAR(top(), once, 1);
}

TEST_F(Centre, TheWheelsRulesSayWhatEachTurnCosts) {
  // Patterns of bare numbers replace the sentences, so the turn and its cost can be read in any
  // language.
  SetLocalTexts({{"ID_LotteryCoreConsume_title", "{0}"}, {"ID_LotteryCoreConsume_miaoshu", "{0} for {2}"}});
  auto& page = Show<LotteryCoreTurntableUILogic>(ID_ActivityTurntable);
  Touch(page, "HelpButton");
  Frame();
  const std::string rules = TextsOf(*UIByName("CommonHelpUILogic"), "ContentLabel");
  EXPECT_NE(rules.find("1 for 1\n2 for 1\n3 for 2\n"), std::string::npos) << rules;
  EXPECT_TRUE(rules.ends_with("\n12 for 15")) << rules;
  // Takes the patterns back, as the texts aren't part of the fixture.
  SetLocalTexts({});
}

TEST_F(Centre, TheWheelMarksWhatIsWonWhereItIsShownAndPaysForManyTurns) {
  constexpr std::uint32_t kWheel = 111;
  StdLotteryCore wheel = *GetMetaData<StdLotteryCore>(int(kWheel));
  // Points the wheel at the stage row made below, which has the same number.
  wheel.StageAwardLib = kWheel;
  SetMetaData(wheel);
  // The third stage is reached after a single turn, while the counts of the first two stay 0.
  SetMetaData(StdLotteryCoreStage{.Id = int(kWheel), .StageCnt3 = 1, .StageLib3 = 14121});   // two aren't in use
  const auto shown = GetStdLotteryCoreShow(Row(&wheel));
  // Each place keeps its Id but takes the prize from the mirrored one: the first shows what the
  // last had. A page that marked by the order of drawing would now mark the wrong place.
  for (std::size_t i = 0; i < shown.size(); ++i) {   // in another order than they are drawn from
    StdLotteryCoreShow place = *shown[shown.size() - 1 - i];
    place.Id = shown[i]->Id;
    SetMetaData(place);
  }
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 100);
  auto& page = Show<LotteryCoreTurntableUILogic>(ID_ActivityTurntable);
  Touch(GetUIGameObject(CellOf(page, "Buttons", 0), "btnDraw"));
  // Long enough for the wheel to come to rest and mark the prize.
  Pass(12);
  const auto won = Datas<LotteryCore>().GotRewards(kWheel);
  ASSERT_EQ(won.size(), 1u);
  const int item = GetMetaData<StdLotteryCorePool>(int(won[0]))->ItemID;
  const auto places = GetStdLotteryCoreShow(Row(&wheel));
  // Compared by item and not by position, and the other places must stay unmarked.
  for (int i = 0; i < int(places.size()); ++i)
    EXPECT_EQ(GetUIGameObject(CellOf(page, "Prizes", i), "StatusFinish")->IsActive(), places[i]->ItemId == item) << i;
  ASSERT_TRUE(IsShown(page, "Stages"));
  Touch(&CellOf(page, "grdReward", 0));
  Frame();
  // Stages count from 0 here, so 2 is the third one. It fills the first cell, as the unused stages
  // aren't listed.
  EXPECT_EQ(GetLottoryStageRewardState(Row(&wheel), Datas<LotteryCore>().GetLotteryInfo(kWheel), 2),
            LotteryStage_Taken);
}

TEST_F(Centre, ATurnWithoutAPriceIsNotFree) {
  StdLotteryCore wheel = *GetMetaData<StdLotteryCore>(111);
  wheel.LotteryStyleID2 = 987654;   // the rules lack it
  // The other style is set to 0, so no price can be found there either. The page may neither call
  // this turn free nor draw for it.
  wheel.LotteryStyleID1 = 0;
  SetMetaData(wheel);
  auto& page = Show<LotteryCoreTurntableUILogic>(ID_ActivityTurntable);
  EXPECT_FALSE(GetUIGameObject(CellOf(page, "Buttons", 0), "lblFree")->IsActive());
  Touch(GetUIGameObject(CellOf(page, "Buttons", 0), "btnDraw"));
  Pass(12);
  EXPECT_TRUE(Datas<LotteryCore>().GotRewards(111).empty());
}

TEST_F(Centre, EachPageIsItsActivitysHoweverLateTheAnswers) {
  std::mt19937 dice(13);
  const auto serve = gLink.send;
  std::deque<std::pair<Command, std::string>> asked;
  // Questions are kept in order instead of being served, so answers can come as late as the dice
  // want, even after another page was opened.
  gLink.send = [&](Command command, const std::string& body) { asked.emplace_back(command, body); };
  const auto activities =
      Where(Datas<Activities>().GetAllActivityList(), [](auto& one) { return IsInCentre(*one) && IsInShowTime(one); });
  // With only a few activities the rounds below would hardly ever change the page.
  ASSERT_GT(activities.size(), 10u);
  int periods = 0;   // some pages show none
  for (int i = 0; i < 150; ++i) {
    const auto& chosen = *activities[dice() % activities.size()];
    GetUI<ActivityMainLogic>().Close();
    Pass(1);
    auto& screen = Open<ActivityMainLogic>(ActivityPath{.activity = int(chosen.id)});
    // Between none and five steps, with at most one answer in each. What remains is served during
    // later rounds, when it belongs to a page that is gone.
    for (std::uint32_t moments = dice() % 6; moments > 0; --moments) {
      Pass(0.3f);
      if (asked.empty()) continue;
      const auto [command, body] = asked.front();
      asked.pop_front();
      serve(command, body);
    }
    const std::string period = TextsOf(screen, "ActivityTime");
    // Empty is allowed, as a page may show no period or still wait for its data. What may not
    // appear is the period of another activity.
    EXPECT_TRUE(period.empty() || period == PeriodOf(chosen)) << ToText(chosen.title) << ": " << period;
    periods += !period.empty();
    const std::string title = TextsOf(screen, "ActivityTitle");
    EXPECT_TRUE(title.empty() || title == Localise(ToText(chosen.title))) << ToText(chosen.title) << ": " << title;
  }
  // Guards against a test that passes because the label was empty all along.
  EXPECT_GT(periods, 20);
}

TEST_F(Centre, AnOfferIsBoughtAtThePriceThatWasShown) {
  using namespace PROTO_SHOP;
  auto dice = [engine = std::mt19937(12)]() mutable { return std::uint32_t(engine()); };
  const auto activity = Datas<Activities>().GetActivityByActivityType(ID_Recharge);
  ASSERT_TRUE(OpenByName("PurchaseLogic", activity));
  Pass(0.3f);
  const UIBase& page = *GameManager::UIManager().GetTopUI();
  List<PROTO_SHOP::TCM_SHOP_BUY> asked;
  // Purchases don't reach the server: each is written down and answered with success, so only the
  // price that was asked counts.
  gLink.send = [&](Command command, const std::string& body) {
    if (command != Command(PROTO_SHOP::CM_SHOP_BUY)) return;
    asked.push_back(Decode<PROTO_SHOP::TCM_SHOP_BUY>(body));
    room.Send(SM_SHOP_BUY_SUCCESS, {});
  };
  // Each shelf gets item 1 to 4 or the same number plus 10, so new goods may differ from the old
  // ones in the item as well as in the price.
  const auto restock = [&] {
    TSM_SHOP_ITEM_LIST list{.ShopID = activity->ShopID};
    for (std::uint32_t item = 1; item <= 4; ++item)
      list.items.push_back(
          TShopItem{.ShopItemID = item + dice() % 2 * 10,
                    .ShopGoods = {TShopGoods{.ItemStdID = 1201012,
                                             .BuyCount = 1 + dice() % 20,
                                             .CurrencyType = 1 + dice() % 2,   // diamonds ask once more
                                             .Price = 1 + dice() % 3000,
                                             .Discount = 1 + dice() % 10}}});
    room.Send(SM_SHOP_ITEM_LIST, list);
    Frame();
  };
  for (std::size_t i = 0; i < 40; ++i) {
    Pass(1);
    restock();
    // A touch right after new goods have come must buy nothing, since he aimed at the old ones.
    // After the 1.6 seconds below it counts again.
    TouchAtOnce(GetUIGameObject(CellOf(page, "Grid", 0), "OKButton"));
    ASSERT_EQ(asked.size(), i) << "it came under his finger";
    Pass(1.6f);
    SceneObject& offer = CellOf(page, "Grid", int(dice() % 4));
    const std::string price = GetUIComponet<Label>(offer, "NewPriceValue")->text;
    Touch(GetUIGameObject(offer, "OKButton"));
    // Nothing was asked yet, so a question is open. The goods change before the answer, and the
    // purchase must still carry the price he read at his touch.
    if (asked.size() == i) {
      restock();
      Answer();
    }   // the shelves change while he thinks
    ASSERT_EQ(asked.size(), i + 1);
    EXPECT_EQ(ToText(asked[i].Price), price) << "purchase " << i;
  }
}

// Numbers below a node, without colours; of "3/5" the second.
static List<int> NumbersIn(const UIBase& screen, std::string_view node) {
  List<int> numbers;
  for (auto& label : GetUIGameObject(*screen.GetGameObject(), node)->GetBelow<Label>()) {
    std::string text = label->text;
    // A text that begins with a colour loses its marks: "[ff0000]3/5[-]" becomes "3/5", of which
    // the next line keeps "5".
    if (text.starts_with("[")) text = Split(text.substr(text.find(']') + 1), "[")[0];
    text = Replace(Split(text, "/").back(), ",", "");
    // Words and empty labels are skipped, so the numbers come in the order of the labels that hold
    // one.
    if (!text.empty() && std::ranges::all_of(text, ::isdigit)) numbers.push_back(ParseOrZero<int>(text));
  }
  return numbers;
}

TEST_F(Centre, AnExchangeTakesAndGivesWhatItShows) {
  using namespace PROTO_EXCHANGE;
  constexpr std::uint32_t kPlate = 1201012, kGold = 2101, kCrate = 1203009;
  auto dice = [engine = std::mt19937(49)]() mutable { return std::uint32_t(engine()); };
  const auto activity = Datas<Activities>().GetActivityByActivityType(ID_ExChange);
  // Writes an offer with new amounts into the server's record and has the client ask for it, so
  // both know the same one afterwards.
  const auto offerAnew = [&] {
    room.Kept(SM_LIST_DATA).ExchangeDatas = {TExchangeData{.ExchangeID = 900,
                                                           .ActivityID = activity->id,
                                                           .TimeRange = {TTimeRange{0, 24}},
                                                           .MoneyType = WARSHIP::ECurrencyType_Gold,
                                                           .MoneyNum = 1 + dice() % 900,
                                                           .MoneyItemStdID = kGold,
                                                           .ItemFrom = {TItem{kPlate, 1 + dice() % 20}},
                                                           .ItemTo = {TItem{kCrate, 1 + dice() % 9}}}};
    AskForExchanges();
    Frame();
  };
  // The members read the client's stock when a Purse is created, so the place where one is
  // declared is the moment that is counted.
  struct Purse {
    int gold = Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
    int plates = int(Datas<Storage>().GetStuffCountByStdID(kPlate)),
        crates = int(Datas<Storage>().GetStuffCountByStdID(kCrate));
  };
  (*room.numbers)["offers are known"] = 1;
  standin::Earn(room, WARSHIP::ECurrencyType_Gold, 1'000'000);
  // Forty rounds of at most 20 plates take 800, so he never runs out.
  standin::Give(room, kPlate, 5000);
  offerAnew();
  ASSERT_TRUE(OpenByName("ExChangeLogic", activity));
  Pass(0.3f);
  const UIBase& page = *GameManager::UIManager().GetTopUI();
  for (int i = 0; i < 40; ++i) {
    offerAnew();
    Touch(GetUIGameObject(CellOf(page, "ExchangeGrid", 0), "ExChangeButton"));
    if (dice() % 2) offerAnew();   // while he thinks
    // Read after the offer may have changed and right before the touch: this is what he agrees to.
    const List<int> cost = NumbersIn(page, "S_ItemGrid"), gain = NumbersIn(page, "T_ItemGrid");
    const Purse before;
    Touch(page, "ExChangeBox/OKButton");
    Frame();
    const Purse after;
    // The grid lists the plates first and the money after them, so the differences stand in the
    // same order.
    EXPECT_EQ(cost, (List<int>{before.plates - after.plates, before.gold - after.gold}));
    EXPECT_EQ(gain, List<int>{after.crates - before.crates});

    // The same offer through the window for money. Counting goes on from the purse taken after the
    // first exchange.
    ASSERT_TRUE(CurrencyExchangeUILogic::Show(activity->id, 1 + dice() % 9));
    Pass(0.3f);
    auto& money = GetUI<CurrencyExchangeUILogic>();
    if (dice() % 2) offerAnew();
    const int price = NumbersIn(money, "lblLeftMoneyPrice")[0], yield = NumbersIn(money, "lblRightMoneyPrice")[0];
    Touch(money, "btnOk");
    Frame();
    const Purse last;
    EXPECT_EQ(after.gold - last.gold, price);
    EXPECT_EQ(last.crates - after.crates, yield);
    EXPECT_FALSE(money.IsVisible());
  }
}

// Whatever he touches, on whichever page.
TEST_F(Centre, ARefusalChangesNothing) {
  // From a module to the number of the message with which it refuses. A module that isn't listed
  // is skipped below.
  static const std::map<std::uint8_t, std::uint8_t> errors{{16, 100}, {22, 3},    {24, 3},   {35, 3},
                                                           {37, 100}, {38, 100},  {49, 100}, {61, 100},
                                                           {93, 100}, {171, 100}, {186, 100}};
  std::mt19937 dice(3);
  gLink.hideWaiting = HideWaitingUI;
  standin::Earn(room, WARSHIP::ECurrencyType_Gold, 1'000'000);
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 9000);
  standin::Did(room, standin::Goal::WINS, 10);
  const auto activities =
      Where(Datas<Activities>().GetAllActivityList(), [](auto& one) { return IsInCentre(*one) && IsInShowTime(one); });
  const auto serve = gLink.send;
  std::set<int> refused;   // modules
  for (int i = 0; i < 400; ++i) {
    const auto& chosen = *activities[dice() % activities.size()];
    // The real link is back in each round, so that the next page opens with its data before a
    // question is caught.
    gLink.send = serve;
    GameManager::UIManager().PopAllUIS();
    GetUI<ActivityMainLogic>().Close();
    Pass(1);
    ForgetFaults();   // some buttons lead to screens that find no servers here
    auto& screen = Open<ActivityMainLogic>(ActivityPath{.activity = int(chosen.id)});
    Pass(0.6f);
    const auto page = screen.GetSubTopUI();
    List<Weak<SceneObject>> buttons;
    if (page)
      for (auto& button : page->GetGameObject()->GetBelow<Button>())
        if (ClickPoint(button->Object())) buttons.push_back(&button->Object());
    if (buttons.empty()) continue;
    const std::string before = AllTextsOf(screen);
    const auto& button = buttons[dice() % buttons.size()];
    Command asked{};
    // Swallows the question and remembers just the last command, whose module decides which
    // refusal is sent.
    gLink.send = [&](Command command, const std::string&) { asked = command; };
    Touch(button);
    Frame();
    Frame();
    // Some buttons ask him first, and their command goes out only after his yes.
    if (IsOpenByName("DialogUILogic")) Answer();
    if (const auto error = errors.find(asked.module); error != errors.end()) {
      refused.insert(error->first);
      const std::size_t toasts = Toasts().size();
      // The refusal has to do three things: tell him by a toast, end the waiting and leave each
      // text on the screen as it was.
      Dispatch({asked.module, error->second}, "\x08\x01");
      Pass(0.5f);
      EXPECT_GT(Toasts().size(), toasts) << ToText(chosen.title) << ": " << button->name;
      EXPECT_FALSE(IsWaitingUIVisible());
      EXPECT_EQ(AllTextsOf(screen), before) << ToText(chosen.title) << ": " << button->name;
    }
  }
  // Makes sure the dice met at least five different modules, or the test would have tried too
  // little.
  EXPECT_GE(refused.size(), 5u);
  ForgetFaults();
}

TEST_F(Centre, AnActivityThatEndsWhileItIsShownMakesRoomForTheNext) {
  const auto ending = Datas<Activities>().GetActivityByActivityType(ID_Signin);
  auto& screen = Open<ActivityMainLogic>(ActivityPath{.activity = int(ending->id)});
  Pass(0.5f);
  const std::string title = Localise(ToText(ending->title));
  const auto page = screen.GetSubTopUI();
  ASSERT_TRUE(page);
  // Changed at the server only; the client learns of it when the server's next second passes.
  FindBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, ending->id)->ShowStopTime = std::uint32_t(now) - 1;
  standin::Happen(standin::EachSecond, room);
  Pass(0.5f);
  EXPECT_FALSE(Datas<Activities>().GetActivityByActivityType(ID_Signin));
  EXPECT_NE(screen.GetSubTopUI(), page);
  // The colon in front and the line end behind make this match a whole text and not a piece of a
  // longer one.
  EXPECT_EQ(AllTextsOf(screen).find(": " + title + "\n"), std::string::npos);
}

TEST_F(Centre, WhatBelongsToAPassHasItsOwnScreen) {
  const auto activity = Datas<Activities>().GetActivityByActivityType(ID_Notice);
  EXPECT_TRUE(IsInCentre(*activity));
  // The activity itself isn't touched: a row that names it is enough to take it out of the centre.
  SetMetaData(StdInvitationGroup{.ID = 99, .ActivityID = int(activity->id)});
  EXPECT_FALSE(IsInCentre(*activity));
}

TEST_F(Centre, AListStandsAtTheChosenActivityAndEachPartAsItWasLeft) {
  for (int part = 0; const auto& activity : room.Kept(SM_ACTIVITY).Activitys)   // two long lists
  {
    const bool isPictured = activity->type == ID_ActivityBox || activity->type == ID_ActivityCommanderBox;
    activity->GroupID = isPictured ? 2 : 1;
    // Deals the activities out in turn, 1, 2, 1, 2, so that both parts become long.
    activity->Group2ID = std::uint32_t(1 + part++ % 2);
  }
  room.Tell(SM_ACTIVITY);
  // Keeps the order of the list on the screen, since positions in it are used below as cell
  // numbers.
  const auto inPart = [](std::uint32_t part) {
    return Where(Datas<Activities>().GetAllActivityList(), [=](auto& one) {
      return IsInCentre(*one) && IsInShowTime(one) && one->GroupID == 1 && one->Group2ID == part;
    });
  };
  // In a short list the last tag would be in view without any scrolling.
  ASSERT_GT(inPart(1).size(), 9u);
  auto& screen = Open<ActivityMainLogic>(ActivityPath{.activity = int(inPart(1).back()->id)});
  Pass(0.5f);
  // A tag counts as in view only if there is a point on it to touch; being chosen isn't enough.
  const auto isChosenInView = [&](std::size_t place) {
    const SceneObject& tag = CellOf(screen, "TagGrid", int(place));
    return ClickPoint(*GetUIGameObject(tag, "Item")) && GetUIGameObject(tag, "lblChoose")->IsActive();
  };
  EXPECT_TRUE(isChosenInView(inPart(1).size() - 1));
  Touch(&CellOf(screen, "Page2Grid", 1));
  Pass(0.5f);
  // A part that is opened for the first time stands at its first activity, while the one he left
  // keeps its last.
  EXPECT_TRUE(isChosenInView(0));
  Touch(&CellOf(screen, "Page2Grid", 0));
  Pass(0.5f);
  EXPECT_TRUE(isChosenInView(inPart(1).size() - 1));
}

TEST_F(Centre, ItOpensAtSomethingThatWaits) {
  auto& screen = Open<ActivityMainLogic>();
  Pass(0.5f);
  const auto& tags = GetUIGameObject(*screen.GetGameObject(), "TagGrid")->Children();
  const auto isShown = [](const SceneObject& tag, const char* name) { return GetUIGameObject(tag, name)->IsActive(); };
  // Exactly one tag may be chosen, and it has to be one with a red point, though no activity was
  // named on opening.
  EXPECT_EQ(
      std::ranges::count_if(
          tags, [&](auto& tag) { return tag->IsActive() && isShown(*tag, "lblChoose") && isShown(*tag, "RedPoint"); }),
      1);
}

TEST_F(Centre, WhoRaisesTenTimesReadsThatItGetsDearer) {
  Datas<Player>().PlayerVIPLevel = 9;
  // A reference to the server's own number, so the check at the end sees what was really taken.
  auto& diamonds = room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 1000;
  OpenByName("RaiseWarFundLogic", Ref<TActivity>(TActivity{.type = ID_RaiseWarFund}));
  Pass(0.5f);
  const UIBase& page = *UIByName("RaiseWarFundLogic");
  EXPECT_FALSE(IsShown(page, "DearerLabel"));
  Touch(page, "RaiseTenButton");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(page, "DearerLabel"));
  Touch(page, "RaiseButton");
  Pass(0.5f);
  // Five raises, each 10 dearer than the one before, cost 150 in all and leave 850.
  EXPECT_EQ(diamonds, 1000u - 10 - 20 - 30 - 40 - 50);
}

TEST_F(Centre, TheBackKeyLeavesItFromEachPage) {
  OpenByName("ActivityNavigationUILogic");
  Pass(0.5f);   // the last screen of all never closes
  for (const auto& activity : Datas<Activities>().GetAllActivityList()) {
    if (!IsInCentre(*activity) || !IsInShowTime(activity)) continue;
    auto& screen = Open<ActivityMainLogic>(ActivityPath{.activity = int(activity->id)});
    Pass(0.5f);
    // Without this, a page that never opened would pass as one that was left.
    ASSERT_TRUE(screen.IsVisible());
    GameManager::UIManager().BackUIFrame();
    Pass(0.5f);
    EXPECT_FALSE(screen.IsVisible()) << ToText(activity->title);
  }
}

TEST_F(Centre, ATrialTicksItsConditionsAndLightsItsPrize) {
  Datas<Player>().HaveArriveDepotSence = true;
  Send(PROTO_TASK::CM_LIST);
  const auto trials = Datas<Activities>().GetActivityByActivityType(ID_MuchConditionTask);
  standin::Did(room, standin::Goal::HITS, 100);
  const auto hits = FindBy(Datas<Tasks>().GetMTaskInfos(ETaskType_Other), &PROTO_TASK::TTaskInfo::taskid, 1508011u);
  ASSERT_TRUE(trials && hits);
  EXPECT_EQ(hits->status, PROTO_TASK::ETaskStatus_finish);
  // One condition is fulfilled and its task finished, but the prize lights up only when the sunk
  // ships and the damage are there too.
  EXPECT_FALSE(HasActivityNews(*trials));
  standin::Did(room, standin::Goal::SINK, 10);
  standin::Did(room, standin::Goal::DAMAGE, 100000);
  EXPECT_TRUE(HasActivityNews(*trials));
}

TEST_F(Centre, AfterAMissedDayTheFirstOneThatIsNotSignedShines) {
  using namespace PROTO_SIGN_IN;
  auto& all = room.Kept(SM_SIGNIN_INFO).SignInData;
  all = {TSignInInfo{.MaxDayCout = 14}};
  for (int day = 1; day <= 14; ++day)
    all[0]->Data.push_back(TSignInData{.CurDay = day, .bSignIn = day == 1 || day == 3, .id = 1201012, .num = 1});
  Login();
  auto& page = Show<SigninLogic>(ID_Signin);
  // Days 1 and 3 are signed, so day 2 shines, and not day 4 after the last signed one.
  EXPECT_EQ(Shown(page, "HighlightPanel"), (List<bool>{false, true, false, false, false, false, false}));
  // Signing day 7 ends the week although days before it are missing: the page then starts at 7,
  // counted from 0, which is day 8.
  all[0]->Data[6]->bSignIn = true;
  EXPECT_EQ(FirstDayShown(*all[0]), 7);
}

TEST_F(Centre, WhoeverWasAwayAtMidnightSignsTheNewDay) {
  using namespace PROTO_SIGN_IN;
  Login();
  SendToServerHeadSionin();
  // Kept across the second login, so the checks below also show that the same record is brought up
  // to date.
  const auto own = Datas<SignIn>().GetSignInDataByIndex(ESignInType_Common);
  ASSERT_TRUE(own && own->Is_SignIn && own->Data[0]->bSignIn);
  // Only the server knows of the new day; the client still believes that he has signed.
  room.Kept(SM_SIGNIN_INFO).SignInData[0]->Is_SignIn = false;   // in the morning, which he didn't hear of
  standin::Happen(standin::EachLogin, room);
  EXPECT_FALSE(own->Is_SignIn);
  SendToServerHeadSionin();
  EXPECT_TRUE(own->Is_SignIn && own->Data[1]->bSignIn);
}

TEST_F(Centre, AWheelWhoseAnswerNeverComesTurnsAgain) {
  constexpr std::uint32_t kWheel = 111;
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 100);
  auto& page = Show<LotteryCoreTurntableUILogic>(ID_ActivityTurntable);
  const auto serve = std::exchange(gLink.send, [](Command, const std::string&) {});
  Touch(GetUIGameObject(CellOf(page, "Buttons", 0), "btnDraw"));
  // After half a minute without an answer the wheel has to give up, or toasts would stay held back
  // and the button dead.
  Pass(31);
  ShowToast("News");
  Pass(0.2f);
  EXPECT_TRUE(AreToastsShown()) << "nothing is held back for it";
  gLink.send = serve;
  Touch(GetUIGameObject(CellOf(page, "Buttons", 0), "btnDraw"));
  Answer();   // the first one may still come
  Pass(12);
  // Only the second turn reached the server, so there is one prize and not two.
  EXPECT_EQ(Datas<LotteryCore>().GotRewards(kWheel).size(), 1u);
}

TEST_F(Centre, AFrameIsNamedToWhoLeavesTheWheelWhileItTurns) {
  using namespace PROTO_LOTTERY_CORE;
  constexpr std::uint32_t kWheel = 111;
  constexpr int kFrame = 1502013;
  const auto prize = FirstRow(&StdLotteryCorePool::ItemID, kFrame);
  auto& page = Show<LotteryCoreTurntableUILogic>(ID_ActivityTurntable);
  // The answer is handed over directly, so the prize is sure to be the frame and not left to a
  // draw.
  Receive(SCM_LOTTERY_CORE_WAY,
          {.LotteryInfo = TLotteryInfo{.StdLotteryCorelID = kWheel}, .LotteryAward = {std::uint32_t(prize->id)}});
  Pass(1);
  // One second is too short for the wheel to finish, so leaving has to bring up the prize that it
  // would have shown at its end.
  page.HideUI();
  Pass(1);
  EXPECT_TRUE(IsOpenByName("ItemToastUILogic"));
}

TEST_F(Centre, NewsDontBeginAPageAnew) {                   // money comes, say
  const auto open = [&](EActivityType type) -> UIBase& {   // from another one, too
    auto& screen =
        Open<ActivityMainLogic>(ActivityPath{.activity = int(Datas<Activities>().GetActivityByActivityType(type)->id)});
    Pass(0.5f);
    return screen;
  };
  int asked = 0;
  const auto serve = gLink.send;
  gLink.send = [&](Command command, const std::string& message) {
    ++asked;
    serve(command, message);
  };
  UIBase& race = open(ID_FirstReach);
  // Not the first tab, so a page that began anew would fall back to another text.
  Touch(&CellOf(race, "Tabs", 1));
  Frame();
  const std::string goal = TextOf(race, "ContentLabel");
  // Opening the page and changing the tab ask questions of their own; only those after this point
  // count.
  asked = 0;
  GameManager::UIManager().Reflesh();
  Frame();
  EXPECT_EQ(TextOf(race, "ContentLabel"), goal);
  EXPECT_EQ(asked, 0);

  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 100);
  UIBase& wheel = open(ID_ActivityTurntable);
  gLink.send = [&](Command, const std::string&) { ++asked; };   // the answer takes its time
  asked = 0;
  // No answer comes, so the wheel is still waiting at the second touch. The refresh between the
  // two must not make it forget that a turn is under way.
  for (int touch = 0; touch < 2; ++touch) {
    Touch(GetUIGameObject(CellOf(wheel, "Buttons", 0), "btnDraw"));
    GameManager::UIManager().Reflesh();
  }
  EXPECT_EQ(asked, 1) << "one turn is paid";
  gLink.send = serve;
}
