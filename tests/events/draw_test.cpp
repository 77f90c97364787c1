// The draw that is a hunt for fish.
#include <random>

#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/player/currencies.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "events/draw/ActivityDrawUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCorePool.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/rewards/ItemToastUILogic.h"
using namespace PROTO_LOTTERY_CORE;

namespace {
// The room's clock and the client's clock both start from the same moment, and the purse is filled
// so that even draws of a hundred can be paid. Note hears the answers to draws and adds up what
// they bring, which lets the tests compare the purse and the announcements with what was really
// won.
struct DrawsOfFish : Lobby, testing::Test {
  DrawsOfFish() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    // The room reads the time anew at each call, so moving it on in a test moves the server too.
    // The client's clock doesn't follow and needs its own SetServerTime.
    room.time = [this] { return now; };
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    ForgetServerTime();
    SetServerTime(now);
    standin::Happen(standin::EachLogin, room);
    TypeEvent<TSCM_LOTTERY_CORE_WAY>() += {this, &DrawsOfFish::Note};
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 1'000'000);
  }
  ActivityDrawUILogic& Show() {
    const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_ActivityFishing);
    auto& screen = Open<ActivityDrawUILogic>(int(activity->id));
    Pass(0.3f);
    return screen;
  }
  // Prizes come as ids of pool rows. An id that stands there twice is counted twice, and one
  // without a row adds nothing.
  void Note(const TSCM_LOTTERY_CORE_WAY& answer) {
    constexpr int kDiamonds = 2102;
    for (const std::uint32_t prize : answer.LotteryAward)
      if (const auto row = GetMetaData<StdLotteryCorePool>(int(prize))) {
        mPrizes += row->ItemCnt;
        if (row->ItemID == kDiamonds) mWon += row->ItemCnt;
      }
  }
  static int Diamonds() { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond); }
  static void TouchTwice(const UIBase& screen, const std::string& button) {   // the second one does nothing
    // The place is found before the first touch, because that touch may hide or cover the button.
    // The second touch then goes to the bare point on the screen, whatever is there by then.
    const glm::vec2 place = PlaceOnScreen(*GetUIGameObject(*screen.GetGameObject(), button));
    Touch(screen, button);
    TouchAt(place);
  }
  void PutAwayPrizes() {   // a ship has a card of her own
    // One step back closes one card, and the wait gives a following card time to open before the
    // loop looks again.
    while (IsOpenByName("ItemToastUILogic") || IsOpenByName("NewGetWarShipUILogic")) {
      GameManager::UIManager().BackUI();
      Pass(1);
    }
  }
  // Diamonds can be among the prizes, so they are added back. With 1000 before, a price of 232 and
  // 50 won, 818 are left, and 1000 + 50 - 818 is 232 again. The button is touched twice, so a draw
  // paid twice would show as a wrong price.
  int PriceOf(ActivityDrawUILogic& screen, const char* button) {   // what a draw takes
    const int before = Diamonds();
    mWon = 0;
    TouchTwice(screen, Format("{0}/btnDraw", button));
    Pass(6);
    PutAwayPrizes();
    return before + mWon - Diamonds();
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
  std::int64_t now = 1'766'563'200;
  int mWon = 0;      // diamonds, by the last draw
  int mPrizes = 0;   // all that was won, in pieces
};
}   // namespace

TEST_F(DrawsOfFish, ManyShotsCostLessWhileTheMermaidIsThere) {
  auto& screen = Show();
  EXPECT_EQ(TextsOf(screen, "lblCost"), "30, 232, 1890");
  EXPECT_EQ(PriceOf(screen, "goprefabDrwaTen"), 232);
  // Both clocks go on by 601 seconds, and then the lower prices are over: 232 becomes 290 and 1890
  // becomes 2700, while a single draw stays at 30.
  now += 601;
  SetServerTime(now);
  Pass(0.2f);
  EXPECT_EQ(TextsOf(screen, "lblCost"), "30, 290, 2700");
  EXPECT_EQ(PriceOf(screen, "goprefabDrwaOne"), 30);
  EXPECT_EQ(PriceOf(screen, "goprefabDrwaHundred"), 2700);
}

TEST_F(DrawsOfFish, AWayWithoutAPriceIsNoFreeOne) {
  // A copy is changed and set in place of the row. Only the third way loses its price, so the
  // button for ten has to stay while the one for a hundred goes.
  StdLotteryCore lottery = *GetMetaData<StdLotteryCore>(151);
  lottery.LotteryStyleID3 = 0;
  SetMetaData(lottery);
  auto& screen = Show();
  EXPECT_TRUE(IsShown(screen, "goprefabDrwaTen"));
  EXPECT_FALSE(IsShown(screen, "goprefabDrwaHundred"));
  ForgetSetMetaData();
}

TEST_F(DrawsOfFish, WhoIsAskedFirstAndDoesntWantItCanGoOnAtOnce) {
  const auto& screen = Show();
  for (int i = 0; i < 3; ++i) {   // the light, the question, no
    gLight.Press();
    gLight.Release();
    Pass(1);
  }
  // A point to click is found only if nothing from the question still lies over the button.
  EXPECT_TRUE(ClickPoint(*GetUIGameObject(*screen.GetGameObject(), "goprefabDrwaTen/btnDraw")));
}

TEST_F(DrawsOfFish, GiftsForManyDrawsAreTakenOnce) {
  auto& screen = Show();
  PriceOf(screen, "goprefabDrwaHundred");
  PriceOf(screen, "goprefabDrwaTen");
  // 100 and 10 draws make 110, so the first gift is within reach and the bar already counts
  // towards 200.
  EXPECT_EQ(TextOf(screen, "lblProgress"), "110/200");
  Touch(screen, "goPersonal");
  // The second touch comes after the first was answered, and it must not add another entry to the
  // gifts taken.
  for (int i = 0; i < 2; ++i) {
    Touch(&CellOf(screen, "goPersonProgressContent/Strip/Grid", 0));
    Pass(0.2f);
  }
  EXPECT_EQ(Datas<LotteryCore>().GetLotteryInfo(151)->StageGotAward.size(), 1u);
}

TEST_F(DrawsOfFish, EachPrizeIsAnnouncedOnceHoweverHeDraws) {
  constexpr const char* kButtons[] = {"goprefabDrwaOne", "goprefabDrwaTen", "goprefabDrwaHundred"};
  // The seed is fixed, so a failing draw comes back under the same number in the next run. Adding
  // or moving a throw of the dice changes all that follow it.
  std::mt19937 dice(40);
  const auto serve = gLink.send;
  std::string asked;   // and not answered yet
  int asks = 0;
  // Asks for a draw are held back here and handed to the server later, so that the answer can come
  // late or after he has left. Other commands go straight through.
  gLink.send = [&](Command command, const std::string& body) {
    if (command != Command(CSM_LOTTERY_CORE_WAY)) return serve(command, body);
    EXPECT_EQ(asked, "") << "two at a time";
    asked = body;
    ++asks;
  };
  auto& manager = GameManager::UIManager();
  auto& rewards = GetUI<ItemToastUILogic>();
  auto& screen = Show();
  for (int i = 0; i < 40; ++i) {
    mPrizes = 0;
    const std::string button = Format("{0}/btnDraw", kButtons[dice() % 3]);
    if (dice() % 2) GetUIComponet<Toggle>(*screen.GetGameObject(), "btnSkipAnim")->HearClick();
    dice() % 2 ? TouchTwice(screen, button) : Touch(screen, button);
    const bool leaves = dice() % 3 == 0, isEarly = dice() % 2;
    if (leaves && isEarly) manager.BackUIFrame();
    Pass(0.1f * float(dice() % 30));   // the answer is late
    // The held ask is emptied before the server gets it, so an ask that came during the answer
    // would not be taken for two at a time.
    serve(CSM_LOTTERY_CORE_WAY, std::exchange(asked, ""));
    if (leaves && !isEarly) manager.BackUIFrame();
    Pass(12);
    // The prizes must appear even if he left the screen before or after the answer.
    ASSERT_TRUE(rewards.IsVisible()) << "draw " << i;
    int announced = 0;
    // Numbers are joined by a comma and a space but have bare commas inside. "1,200, 5" splits
    // into "1,200" and "5", and without the commas they add up to 1205.
    for (const std::string& number : Split(TextsOf(rewards, "lblNumber"), ", "))
      announced += ParseOrZero(Replace(number, ",", ""));
    ASSERT_EQ(announced, mPrizes) << "draw " << i;
    PutAwayPrizes();
    EXPECT_FALSE(rewards.IsVisible());
    if (!screen.IsVisible()) Show();
  }
  // Forty rounds make forty asks, although in some of them the button was touched twice.
  EXPECT_EQ(asks, 40);
}
