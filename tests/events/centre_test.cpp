// The pages of the activity centre.
#include <deque>
#include <random>

#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/red_points.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/tween.h"
#include "events/centre/ActivityMainLogic.h"
#include "events/centre/ActivityTaskLogic.h"
#include "events/centre/SigninLogic.h"
#include "events/centre/StaminaLogic.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_STAMINA.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/captain/deeds.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_ACTIVITY;

namespace {
struct Centre : Lobby, testing::Test {
  Centre() {
    OpenMetaData();
    room.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.time = [this] { return now; };
    Login();
  }
  ~Centre() override { ForgetPlayer(), ForgetSetMetaData(); }
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    ForgetServerTime(), SetServerTime(now);
    standin::Happen(standin::EachLogin, room);
  }
  template <class Page>
  Page& Show(EActivityType type) {
    auto& page = Open<Page>(Datas<Activities>().GetActivityByActivityType(type));
    Pass(0.3f);
    return page;
  }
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
  for (const int days : {7, 14, 30, 31}) {
    auto& all = room.Said(SM_SIGNIN_INFO).SignInData;
    all = {TSignInInfo{.MaxDayCout = days}};
    for (int day = 1; day <= days; ++day) all[0]->Data.push_back(TSignInData{.CurDay = day, .id = 1201012, .num = 1});
    Login();
    auto& page = Show<SigninLogic>(ID_Signin);
    for (int day = 0; day < days; ++day) {
      List<bool> expected(7, false);
      expected[std::size_t(day % 7)] = true;
      EXPECT_EQ(Shown(page, "HighlightPanel"), expected) << "day " << day << " of " << days;
      EXPECT_TRUE(HasActivityNews(*Datas<Activities>().GetActivityByActivityType(ID_Signin)));
      for (int again = 0; again < 2; ++again) Touch(page, Format("Item{0}", day % 7 + 1)), Frame();
      EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(1201012), std::uint32_t(day + 1));
      EXPECT_EQ(Shown(page, "HighlightPanel"), List<bool>(7, false));
      if (day + 1 < days) standin::Happen(standin::EachMorning, room), Frame();
    }
    room.Said(PROTO_ITEM::SM_ITEM_PACK).Items.clear();
  }
}

TEST_F(Centre, FuelOpensByItself) {
  auto& meals = room.Said(PROTO_STAMINA::SM_STAMINA_GET_LIST).List;
  const auto at = [&](int seconds) { return std::uint32_t(now + seconds); };
  meals = {PROTO_STAMINA::TStaminaGetInfo{1, at(-200), at(-100), 60, false},
           PROTO_STAMINA::TStaminaGetInfo{2, at(70), at(200), 150, false}};
  Pass(20);
  now += 20;
  standin::Happen(standin::EachLogin, room);   // told anew, its times still count from now
  auto& page = Show<StaminaLogic>(ID_Stamina);
  EXPECT_EQ(TextOf(page, "CountDownValue"), "49");
  EXPECT_EQ(TextOf(page, "CountDownValue2"), "");
  Touch(page, "OKButton");
  EXPECT_FALSE(meals[1]->IsGeted);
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
  standin::Did(room, standin::Goal::WINS, 10);
  Frame();
  const auto first = SortedTasks(activity)[0];
  EXPECT_EQ(StateOf(*first), Prize::Waits);
  Touch(GetUIGameObject(CellOf(page, "Grid", 0), "GoToButton"));
  EXPECT_EQ(StateOf(*first), Prize::Taken);
  EXPECT_EQ(SortedTasks(activity).back()->TaskID, first->TaskID);
}

TEST_F(Centre, EachPageIsItsActivitysHoweverLateTheAnswers) {
  std::mt19937 dice(13);
  const auto serve = gLink.send;
  std::deque<std::pair<Command, std::string>> asked;
  gLink.send = [&](Command command, const std::string& body) { asked.emplace_back(command, body); };
  const auto activities =
      Where(Datas<Activities>().GetAllActivityList(), [](auto& one) { return IsInCentre(*one) && IsInShowTime(one); });
  ASSERT_GT(activities.size(), 10u);
  int periods = 0;   // some pages show none
  for (int i = 0; i < 150; ++i) {
    const auto& chosen = *activities[dice() % activities.size()];
    GetUI<ActivityMainLogic>().Close(), Pass(1);
    auto& screen = Open<ActivityMainLogic>(ActivityPath{.activity = int(chosen.id)});
    for (std::uint32_t moments = dice() % 6; moments > 0; --moments) {
      Pass(0.3f);
      if (asked.empty()) continue;
      const auto [command, body] = asked.front();
      asked.pop_front(), serve(command, body);
    }
    const std::string period = TextsOf(screen, "ActivityTime");
    EXPECT_TRUE(period.empty() || period == PeriodOf(chosen)) << ToText(chosen.title) << ": " << period;
    periods += !period.empty();
  }
  EXPECT_GT(periods, 20);
}

TEST_F(Centre, AnOfferIsBoughtAtThePriceThatWasShown) {
  using namespace PROTO_SHOP;
  std::mt19937 dice(12);
  const auto activity = Datas<Activities>().GetActivityByActivityType(ID_Recharge);
  ASSERT_TRUE(OpenByName("PurchaseLogic", activity));
  Pass(0.3f);
  const UIBase& page = *GameManager::UIManager().GetTopUI();
  List<TCM_SHOP_BUY> asked;
  gLink.send = [&](Command command, const std::string& body) {
    if (command == Command(CM_SHOP_BUY)) asked.push_back(Decode<TCM_SHOP_BUY>(body));
  };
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
    restock();
    SceneObject& offer = CellOf(page, "Grid", int(dice() % 4));
    const std::string price = GetUIComponet<Label>(offer, "NewPriceValue")->text;
    Touch(GetUIGameObject(offer, "OKButton"));
    if (asked.size() == i) restock(), Answer();   // the shelves change while he thinks
    ASSERT_EQ(asked.size(), i + 1);
    EXPECT_EQ(ToText(asked[i].Price), price) << "purchase " << i;
  }
}
