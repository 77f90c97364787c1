// What the lobby offers for a time: cards, the Monday shop, the egg beside the ship.
#include "lobby/offers/recharge_tip.h"
#include "tests/fixtures/lobby.h"

#include "core/doors/lobby.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/player/whole_datas.h"
#include "data/global/shops/monday_shop.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdCardReward.h"
#include "tables/StdFirstRechargeParam.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdRechargeTips.h"

namespace {
// The other times are counted from this one, in seconds.
constexpr std::uint32_t kNow = 1700000000;

// Every test starts with a player of level 3 and military rank 10. The limits in the rules below
// are chosen around these two numbers.
struct Offers : Lobby, testing::Test {
  Offers() {
    SetServerTime(kNow);
    Receive(PROTO_ROLE::SM_ROLE_INFO,
            {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3, .CreateTime = 100, .MilitaryRank = 10}});
  }
  // The screens need two frames after they are opened before a test looks at them. Call this after
  // setting the rules that the lobby should open with.
  DepotMainUILogic& Shown() {
    OpenLobbyScreens();
    Frame();
    Frame();
    return GetUI<DepotMainUILogic>();
  }
};
}

TEST_F(Offers, OneCardAtATimePointsAtItself) {
  using namespace PROTO_DIAMOND;
  // Unlocktime is compared with the military rank: 10 is enough for rows 3 and 4, which ask for 1,
  // but not for row 5, which asks for 11.
  for (const int row : {3, 4, 5}) SetMetaData(StdCardReward{.protoID = row, .Unlocktime = row == 5 ? 11 : 1});
  auto& lobby = Shown();
  // One sign for each card, in the order of the buttons: '-' is hidden, '!' has a red point, '.'
  // is shown without one. "!.-" therefore means that the first card points at itself, the second
  // is merely there and the third is missing.
  const auto dots = [&] {
    std::string shown;
    for (const char* card : {"CardButton98", "CardButton128", "CardButton218"})
      shown += !IsShown(lobby, card) ? '-' : IsShown(lobby, Format("{0}/RedPoint", card)) ? '!' : '.';
    return shown;
  };
  EXPECT_EQ(dots(), "!.-") << "an offer that the player hasn't seen, and a rank that is too low";
  const auto card = [](ECardId id) { return TCard{.Id = id, .Remain = 1, .CanGet = true}; };
  // Both cards have a gift to take, yet only the first may have the point.
  Receive(SM_CARD_LIST, {.Cards = {card(ECardId_Week), card(ECardId_NewPlayer)}});
  EXPECT_EQ(dots(), "!.-");
  // CanGet is left out, so the week card has nothing more to give and the point moves on to the
  // second card.
  Receive(SM_CARD_UPDATE, {.Card = TCard{.Id = ECardId_Week, .Remain = 1}});
  EXPECT_EQ(dots(), ".!-") << "the week card's gift was taken";
  SetMetaData(StdCardReward{.protoID = 3, .Unlocktime = 21});
  EXPECT_EQ(dots(), ".!-") << "the rules ask for a higher rank now, but he has paid for it";
}

TEST_F(Offers, TheMondayShopCountsItsLastMinute) {
  using namespace PROTO_ACTIVITY_CYCLE;
  SetLocalText("ID_MondayShopFarme", "Soon");
  SetLocalText("ID_MondayShopFarmeCountDown", "In {0}");
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::MondayShop, .isOpen = 1, .unlockLevel = 1});
  auto& lobby = Shown();
  EXPECT_FALSE(IsShown(lobby, "ShopMondayClose"));
  // The clock is put back because frames have moved it on since the last call; the number of
  // seconds in the label depends on it. The node refers to the activity in the list by its id, 1.
  const auto opensIn = [&](std::uint32_t seconds) {
    SetServerTime(kNow);
    Receive(SCM_AC_LIST, {.ac_list = {TAC{.id = 1, .Status = 10}}});
    Receive(SCM_AC_TIME_NODE_LIST,
            {.TimeNode_List = {TACTimeNode{.ACID = 1, .NodeStatus = 100, .CurWeekExeTime = kNow + seconds}}});
  };
  // An hour is more than the last minute, so the button stays folded and, once unfolded by hand,
  // shows the plain text without a number.
  opensIn(3600);
  EXPECT_TRUE(IsShown(lobby, "ShopMondayClose"));
  EXPECT_FALSE(IsShown(lobby, "ShopMondayBtn")) << "folded for a minute";
  Touch(lobby, "ShopMondayClose");
  EXPECT_EQ(TextOf(lobby, "ShopMondayBtn/Label"), "Soon");
  // Folded again by hand, so that the next check can only succeed if the button unfolds by itself.
  Touch(lobby, "ShopMondayClose");
  opensIn(60);
  EXPECT_TRUE(IsShown(lobby, "ShopMondayBtn")) << "it unfolds by itself";
  EXPECT_EQ(TextOf(lobby, "ShopMondayBtn/Label"), "In 60");
  Receive(SCM_AC_LIST, {.ac_list = {TAC{.id = 1, .Status = 200}}});
  EXPECT_TRUE(IsShown(lobby, "ShopMondayBtn")) << "it stays as it was after the sale";
  Receive(SCM_AC_UPDATE, {.id = 1, .Status = 0});
  // The button gets a little more than a second to disappear.
  Pass(1.1f);
  EXPECT_FALSE(IsShown(lobby, "ShopMondayClose")) << "until the server closes it";
}

TEST_F(Offers, TheBestRechargeIsTheFirstThatThePlayerLacks) {
  SetLocalText("ID_First", "First");
  SetLocalText("ID_Week", "Week");
  SetMetaData(StdFirstRechargeParam{.id = 3, .Param = 200});
  SetMetaData(StdRechargeTips{.Id = 1, .Type = 5, .Order = 2, .Show = 1, .Tip = {"ID_Week"}, .MaxLevel = 9});
  // Order decides, not the id or the order of adding: row 2 has Order 1 and comes before row 1
  // with Order 2. Both have a MaxLevel of 9, which leaves room for the player's level 3.
  SetMetaData(StdRechargeTips{.Id = 2, .Type = 1, .Order = 1, .Show = 1, .Tip = {"ID_First"}, .MaxLevel = 9});
  EXPECT_TRUE(IsRechargeTipDue());
  EXPECT_EQ(RechargeTipText(), "First");
  // A first recharge whose reward is waiting has been made, so that tip is passed over and the
  // next in order is taken.
  Receive(PROTO_DIAMOND::SM_FIRST_RECHARGE, {.status = PROTO_DIAMOND::ERewardStatus_waitReward});
  EXPECT_EQ(RechargeTipText(), "Week");
}

TEST_F(Offers, TheEggOpensOnceItsTimeHasCome) {
  using namespace PROTO_COLOR_EGG;
  using PROTO_ACTIVITY::TActivity;
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::LobbyEgg, .active = 1});
  Receive(PROTO_ACTIVITY::SM_ACTIVITY,
          {.Activitys = {
               TActivity{.id = 31, .type = PROTO_ACTIVITY::ID_ColorEgg, .StartTime = 1, .StopTime = kNow + 9999}}});
  auto& lobby = Shown();
  // An egg can be opened again 600 seconds after the last time, and twice a day at most.
  const auto egg = [](std::uint32_t opened, std::uint32_t count) {
    return TEgg{.LastOpenedTime = opened, .TodayOpendCount = count, .TodayOpenCountMax = 2, .RefreshCycle = 600};
  };
  struct Case {
    TEgg egg;
    int requests;
  };
  // 500 seconds are too few, and exactly 600 are enough. After 900 the time has come, but both of
  // the day's openings are used up. An egg last opened at time 0 has its two openings on a day
  // long past, so they don't count any more.
  for (const auto& [now, requests] :
       {Case{egg(kNow - 500, 1), 0}, Case{egg(kNow - 600, 1), 1}, Case{egg(kNow - 900, 2), 0}, Case{egg(0, 2), 1}}) {
    // Pass(1) at the end of each round moves the clock, and the case of exactly 600 seconds needs
    // it back at kNow.
    SetServerTime(kNow);
    Receive(SCM_EGG_INFO, {.ColorEgg_info = now});
    ForgetSent();
    Touch(lobby, "BtnColorEgg");
    EXPECT_EQ(CountSent(CSM_EGG_OPEN), requests) << now.LastOpenedTime;
    Pass(1);
  }
  // A touch on the sea folds the panel, unless there is something to take.
  for (const auto& [now, isFolded] : {std::pair{egg(kNow - 900, 1), false}, std::pair{egg(kNow - 100, 1), true}}) {
    SetServerTime(kNow);
    Receive(SCM_EGG_INFO, {.ColorEgg_info = now});
    // After 900 seconds, with one opening left, there is something to take and the panel stays
    // open. After 100 seconds there isn't, and the same touch folds it.
    PointerDown(0, {0, 60});
    Frame();
    PointerUp(0, {0, 60});
    Frame();
    EXPECT_EQ(IsShown(lobby, "BtnColorEgg"), !isFolded);
  }
}
