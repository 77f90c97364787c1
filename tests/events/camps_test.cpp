// The fight of two camps.
#include <random>

#include "core/text/server_time.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "events/camps/CampFightUILogic.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCampFightLike.h"
#include "tables/StdCampText.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/widgets/small_widgets.h"
#include "ui/framework/lookup.h"
using namespace PROTO_CAMP_FIGHT;

namespace {
// Plays the fight of two camps against a lobby server in the same process. The fixture loads the
// tables, gives the server a captain of level 60 with 1000 diamonds and logs him in. A test then
// asks for the camp data, whose answer opens the screen, touches it as a player would, and
// compares the labels with the record the server keeps in room.
struct Camps : Lobby, testing::Test {
  Camps() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    standin::Happen(standin::EachLogin, room);
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 1000);
  }
  CampFightUILogic& Show() {
    SendToServerCampBaseData();
    Pass(1);
    return GetUI<CampFightUILogic>();
  }
  standin::LobbyHere server;
  // Must stay below server: members are initialised in the order of their declaration, and this
  // one binds to a part of it.
  standin::Room& room = server.room;
};
}   // namespace

TEST_F(Camps, TouchesAtRandomLeaveBothToChoose) {
  auto& screen = Show();
  // With a fixed seed the same touches fall in each run, so a failure can be repeated.
  std::mt19937 dice(7);
  for (int i = 0; i < 200; ++i) {
    const char* places[] = {"TweenLeft/JoinButton", "TweenRight/JoinButton", "Mask"};
    const char* place = places[dice() % 3];
    // Only the two join buttons begin with T, and the letter at index 5 tells Left from Right. If
    // the opposite side is hidden, this one is already chosen and another touch would join.
    const bool isSecond = place[0] == 'T' && !IsShown(screen, place[5] == 'L' ? "TweenRight" : "TweenLeft");
    if (!isSecond && IsShown(screen, place)) Touch(screen, place);   // a second one would join for good
    // Waits of 0 to 0.3 seconds, shorter than the half second given below for things to settle, so
    // touches also fall in the middle of a change.
    Pass(0.1f * float(dice() % 4));
  }
  Touch(screen, "Mask");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "TweenLeft") && IsShown(screen, "TweenRight"));
  // The first touch chooses the right side, the second one joins it, which is the red camp.
  for (int i = 0; i < 2; ++i) Touch(screen, "TweenRight/JoinButton");
  Pass(0.5f);
  EXPECT_EQ(room.Kept(SM_CAMP_BASE_DATA).JoincampId, std::uint32_t(ECampType_Red));
  EXPECT_TRUE(IsShown(screen, "CampHome"));
}

TEST_F(Camps, WhoPressesOnIsAskedBeforeHeIsBound) {
  auto& screen = Show();
  const auto press = [this] {
    gLight.Press();
    gLight.Release();
    Pass(1);
  };
  for (int i = 0; i < 3; ++i) press();   // the first one only lights it
  // Reads the server's record and not the screen, so it tells whether a join really arrived; 0
  // means no camp.
  const auto joined = [this] { return room.Kept(SM_CAMP_BASE_DATA).JoincampId; };
  EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), TextOf(screen, "SelectTips"));
  // The fourth press falls on the question itself and must close it without joining, so pressing
  // on blindly binds nobody.
  press();
  EXPECT_FALSE(GetUI<DialogUILogic>().IsVisible());
  EXPECT_EQ(joined(), 0u);
  // After the light has been moved on purpose, a single press joins.
  gLight.Move({0, -1});
  press();
  EXPECT_EQ(joined(), std::uint32_t(ECampType_Blue)) << "he has chosen it";
}

TEST_F(Camps, WhoHasJoinedComesHome) {
  // Joined before the screen is asked for, so the first data it gets already names a camp.
  SendToServerCampAskJoinCamp(ECampType_Blue);
  auto& screen = Show();
  EXPECT_TRUE(IsShown(screen, "CampHome"));
  EXPECT_FALSE(IsShown(screen, "CampSelect"));
}

TEST_F(Camps, TheirScoresCanStillBeReadWhenOneHasWon) {
  SendToServerCampAskJoinCamp(ECampType_Blue);
  // A copy, so the victory is told to the client while the server's own record stays as it was.
  TSM_CAMP_BASE_DATA data = room.Kept(SM_CAMP_BASE_DATA);
  data.WinCampId = ECampType_Blue;
  data.CampData = {TCampData{.campId = ECampType_Blue, .score = 70}, TCampData{.campId = ECampType_Red, .score = 30}};
  auto& screen = Show();
  Receive(SM_CAMP_BASE_DATA, data);
  EXPECT_EQ(TextOf(screen, "CampHome/BlueScoreLabel"), "70");
  Touch(screen, "EnterButton");
  // The same label name on two pages: at home it keeps the score, in the menu it names the winner.
  EXPECT_EQ(TextOf(screen, "CampMenu/BlueScoreLabel"), Localise("ID_Battle_ReportWin"));
}

TEST_F(Camps, CheeringIsSeen) {
  auto& screen = Show();
  screen.ShowCampHomePage();
  const auto likes = [&] { return TextOf(screen, "LeftSide/LeaderLike/Label"); };
  EXPECT_EQ(likes(), "90");
  Touch(screen, "LeftSide/LeaderLike");
  Answer();
  EXPECT_EQ(likes(), "91");
}

// With his last pennant he has agreed to one.
TEST_F(Camps, WhoCheersWithAPennantPaysNoDiamonds) {
  const auto rules = GetMetaData<StdCampFightLike>(1);
  const auto pennant = std::uint32_t(rules->propId);
  // Counted at the server, so the number holds even while nothing is sent to the client.
  const auto diamonds = [&] { return standin::AmountOf(room, WARSHIP::ECurrencyType_Diamond); };
  auto& screen = Show();
  screen.ShowCampHomePage();
  const auto take = [&] { standin::TakeAll(room, {{pennant, standin::HeldOf(room, pennant)}}); };
  take();
  // Exactly enough for one cheer, so that a second one could only be paid with diamonds.
  standin::Give(room, pennant, std::uint32_t(rules->propCount));
  const std::uint32_t before = diamonds();

  Touch(screen, "LeftSide/LeaderLike");
  Frame();
  take();   // in another window, while he reads the question
  Answer();
  EXPECT_EQ(diamonds(), before) << "it was gone";

  standin::Give(room, pennant, std::uint32_t(rules->propCount));
  // The server still works but its answers are dropped, so the client doesn't learn that the first
  // cheer has used up the pennant. The cheer on the other side must not turn into a payment in
  // diamonds.
  const auto send = std::exchange(server.captain.send, [](Command, const std::string&) {});   // a slow line
  for (const char* side : {"LeftSide", "RightSide"}) {
    Touch(screen, Format("{0}/LeaderLike", side));
    Answer();
    Pass(1);
  }
  EXPECT_EQ(diamonds(), before) << "it was on its way";
  server.captain.send = send;
}

// Once he needn't be asked any more, and pays with diamonds.
TEST_F(Camps, AHeldButtonGoesOnCheering) {
  auto& screen = Show();
  screen.ShowCampHomePage();
  const auto hold = [&] {
    auto& button = *GetUIGameObject(*screen.GetGameObject(), "LeftSide/LeaderLike")->Get<UIButtonRepeated>();
    button.HearPress(true);
    Pass(3.5f);
    button.HearPress(false);
    return TextOf(screen, "LeftSide/LeaderLike/Label");
  };
  // As long as cheering still needs a question, holding the button changes nothing.
  EXPECT_EQ(hold(), "90");
  Touch(screen, "LeftSide/LeaderLike");
  Frame();
  Frame();
  Touch(*GameManager::UIManager().GetTopUI(), "ToggleButton");
  Answer();
  // One cheer came from the answered touch, and three more from 3.5 seconds of holding: 90 + 1 +
  // 3.
  EXPECT_EQ(hold(), "94");
}

TEST_F(Camps, OpenOnlyForWhoStillWaits) {
  SetServerTime(room.time());
  const auto data = room.Kept(SM_CAMP_BASE_DATA);
  const auto isOpened = [&](auto&& meanwhile) {
    // The question goes nowhere, so the data arrives exactly when the test hands it over, after
    // whatever happens meanwhile.
    gLink.send = [](Command, const std::string&) {};
    SendToServerCampBaseData();
    meanwhile();
    Receive(SM_CAMP_BASE_DATA, data);
    Pass(0.5f);
    return GetUI<CampFightUILogic>().IsVisible();
  };
  EXPECT_FALSE(isOpened([&] { Receive(PROTO_CAMP_FIGHT::SM_ERROR, {.code = 1}); }));
  EXPECT_FALSE(isOpened([&] { Pass(20); }));
  // The case that opens the screen comes last, since nothing here closes it again for another try.
  EXPECT_TRUE(isOpened([&] { Pass(1); }));
}

TEST_F(Camps, TheirShopAsksForWhatItShows) {
  using namespace PROTO_SHOP;
  SetLocalText(GetMetaData<StdCampText>(8)->text, "6");   // the shop
  auto& screen = Show();
  screen.ShowCampMenuPage();
  auto dice = [engine = std::mt19937(40)]() mutable { return std::uint32_t(engine()); };
  List<TCM_SHOP_BUY> asked;
  std::uint32_t shop = 0;
  // Stands between client and server: it notes which shop is asked for, so that restock can fill
  // that one, and answers each purchase with success at once.
  gLink.send = [&](Command command, const std::string& body) {
    if (command == Command(CM_SHOP_GET)) shop = Decode<TCM_SHOP_GET>(body).ShopID;
    if (command != Command(CM_SHOP_BUY)) return;
    asked.push_back(Decode<TCM_SHOP_BUY>(body));
    room.Send(SM_SHOP_BUY_SUCCESS, {});
  };
  Touch(&CellOf(screen, "Tabs", CampFightCampMenu::Shop));
  Pass(0.5f);
  // Braced initialisers are evaluated from left to right, so the dice give the same goods in each
  // run.
  const auto restock = [&] {
    TSM_SHOP_ITEM_LIST list{.ShopID = shop};
    for (std::uint32_t item = 1; item <= 4; ++item)
      list.items.push_back(TShopItem{.ShopItemID = item,
                                     .ShopGoods = {TShopGoods{.ItemStdID = 1201012,
                                                              .BuyCount = dice() % 3,
                                                              .CurrencyType = 1 + dice() % 2,
                                                              .Price = 1 + dice() % 900,
                                                              .Discount = 1 + dice() % 10}}});
    room.Send(SM_SHOP_ITEM_LIST, list);
    Frame();
  };
  for (std::size_t i = 0; i < 40; ++i) {
    restock();
    Touch(&CellOf(screen, "StuffGrid", int(dice() % 4)));
    if (dice() % 2) restock();   // while he thinks
    Pass(2);                     // right after a new price nothing is bought
    // Read after the shelves may have changed, since the purchase must match what is on the screen
    // at the touch. The label groups its digits with commas, the message doesn't.
    const std::string price = Replace(TextOf(screen, "Buy/MoneyNumber"), ",", "");
    Touch(screen, "Buy/BuyButton");
    Frame();
    // Stops the test if a touch bought nothing or twice, as asked[i] would then be missing or
    // belong to another round.
    ASSERT_EQ(asked.size(), i + 1);
    EXPECT_EQ(ToText(asked[i].Price * asked[i].BuyCount), price) << "purchase " << i;
  }
}
