// Passes: what levels cost and bring, tracks for money, tasks, the wheel.
#include "core/device/edition.h"
#include "core/scenes/scene_objects.h"
#include "core/text/server_time.h"
#include "data/global/activities/red_points.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/esports/season.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/global/shops/web_shop.h"
#include "events/passes/pass.h"
#include "handlers/activities/carnival.h"
#include "handlers/shops/mall.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_SVRLIST.h"
#include "messages/WARSHIP.h"
#include "tables/StdESportsSeason.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationTurntable.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/topics/shops/mall.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/toasts/ToastUILogic.h"
#include "ui/framework/screen.h"
using namespace PROTO_CARNIVAL_PARTY;

namespace {
// Numbers in these tests build on each other: pass 1001 has the tracks 10011 and 10012, and level
// 50 of track 10011 is row 10011 * 100 + 50 = 1001150 of StdInvitationAward. The ladder's pass
// 6001 follows the same pattern with 60011 and 60012.
struct Passes : CaptainHere {
  static constexpr int kSeason = 1001, kLadder = 6001;
  // Fits an unsigned 32-bit number but not a signed one, so it must stay std::uint32_t.
  static constexpr std::uint32_t kLater = 4'000'000'000;
  // The activities are kept in the room before the client asks for its passes, tasks, packages and
  // wheels. A start of 1 and an end at kLater keep them open on the room's clock, even when a test
  // moves it by minutes.
  Passes() {
    SetServerTime(room.time());
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    for (const std::uint32_t id : {2051, 2052, 2053, 2054})
      room.Kept(PROTO_ACTIVITY::SM_ACTIVITY)
          .Activitys.push_back(PROTO_ACTIVITY::TActivity{.id = id,
                                                         .StartTime = 1,
                                                         .StopTime = kLater,
                                                         .Status = PROTO_ACTIVITY::EActivityStatus_Open,
                                                         .ShowStopTime = kLater});
    for (const auto type : {eInvitation, eTask, eLevelPackage, eLOTTERY}) SendServerCarnivalListInfo(type);
  }
  // The pass must be known to the client, as the result is used without a check.
  static int Level(int pass) { return int(Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(pass))->Level); }
  static int Diamonds() { return Money(WARSHIP::ECurrencyType_Diamond); }
  // Gives the store's latest order, and makes one only if there is none at all. After a request
  // that the store turns down, it therefore returns the order from before, which
  // ATrackIsSoldAgainWhenItsPassComesBack relies on.
  std::string LastOrder() {
    const std::string last = room.State<standin::Store>().lastOrder;
    return last.empty() ? standin::NewOrder(room) : last;   // the client may have had to cool down
  }
  // Asks the store by message, without a page, so a test can order goods that no open page offers.
  std::string OrderInMall(int goods) {
    Send(PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY, {.GoodsID = std::uint32_t(goods), .Num = 1, .Version = 1});
    return LastOrder();
  }
  // Builds the receipt of a payment and hands it to the server. For 68 it names "gift_68" and the
  // amount 6800, in hundredths. The outer braces are added outside Format, where braces mark the
  // places to fill.
  void PayFor(const std::string& order, int yuan) {
    const std::string what = Format(R"("itemId": "gift_{0}", "amount": {0}00)", yuan);
    standin::TakePayment(room, "{" + Format(R"("orderId": "{0}", "roleId": "{1}", {2})", order, room.role, what) + "}");
  }
};
}

// Three levels for 450 take the pass from 1 to 4. Level 4 of the first track is then due and level
// 5 lies ahead, while the second track is locked even at level 1, because it has not been paid
// for.
TEST_F(Passes, LevelsCostMoneyAndBringWhatTheyPromise) {
  const int before = Diamonds();
  SendServerBuyCarnivalBuyLevel(kSeason, 3);
  EXPECT_EQ(before - Diamonds(), 450);
  EXPECT_EQ(Level(kSeason), 4);
  EXPECT_EQ(StateOfLevel(kSeason, 10011, 4), LevelReward::Due);
  EXPECT_EQ(StateOfLevel(kSeason, 10011, 5), LevelReward::Ahead);
  EXPECT_EQ(StateOfLevel(kSeason, 10012, 1), LevelReward::Locked);
  // The request names no level and claims what is due. The range 0 to 50 then counts as received
  // although levels from 5 on are not reached, so levels ahead and locked ones do not stand in its
  // way.
  SendServerGetCarnivalLevelReward(kSeason);
  EXPECT_EQ(StateOfLevel(kSeason, 10011, 4), LevelReward::Taken);
  EXPECT_TRUE(IsRangeCarnivalRewardRecived(kSeason, 0, 50));
}

// Sets a level above whatever the tables hold, so the test does not depend on how many levels the
// ladder has.
TEST_F(Passes, AtTheTopNoLevelIsSold) {
  OpenByName("PeaksCombatUILogic", OpenCombatParam{.groupId = kLadder});
  Pass(0.5f);
  auto& frame = *UIByName("PeaksCombatUILogic");
  TInvitationGroup pass = *Datas<Carnival>().GetCarnivalInviationInfo(kLadder);
  pass.Level = std::numeric_limits<std::uint32_t>::max();
  // IsInit is false, so this is news of one pass and not a new list of all of them.
  Receive(SM_INVITATION, {.IsInit = false, .InvitationGroups = {pass}});
  Pass(0.5f);
  // The page that tells of new levels would lie over the frame, so it is closed before the button
  // is tapped.
  if (IsOpenByName("PeaksCombatRewardLevelUpShowLogic"))   // new levels are told first
    Tap(*UIByName("PeaksCombatRewardLevelUpShowLogic"), "Mask");
  Tap(frame, "AddLevelBtn");
  EXPECT_EQ(TextOf(frame, "PeaksCombatLevelUp/LevelUpDesc"), Localise("ID_PeaksCombat_LevelUpMax"));
  EXPECT_FALSE(IsShown(frame, "PeaksCombatLevelUp/CostLabel"));
}

// Twelve levels on top of the first make 13, which lies in the range 11-15. The client's list is
// then emptied, so on the first visit the page opens before it knows the level and has to move to
// the range once it is told; the second visit finds the data there.
TEST_F(Passes, LevelsBeginWhereThePlayerIsHoweverLateHeIsTold) {
  SendServerBuyCarnivalBuyLevel(kLadder, 12);
  SendServerGetCarnivalLevelReward(kLadder);
  Pass(0.5f);
  // Guards the test itself: at level 10 or below, the range 11-15 would be the wrong one to
  // expect.
  ASSERT_GT(Level(kLadder), 10);
  Datas<Carnival>().SetCarnivalInfo({.IsInit = true});   // nothing yet
  for (const char* visit : {"the first one", "the next one"}) {
    OpenByName("PeaksCombatUILogic", OpenCombatParam{.groupId = kLadder});
    Pass(0.5f);
    const SceneObject& frame = *UIByName("PeaksCombatUILogic")->GetGameObject();
    const std::string range = GetUIComponet<PopupList>(frame, "CountPop")->Value();
    EXPECT_NE(range.find("11-15"), range.npos) << range << " at " << visit;
    CloseByName("PeaksCombatUILogic");
    Pass(0.5f);
  }
}

// The player stands at level 13 but has claimed nothing, so the page starts at 1-5. Once these
// five are taken on all tracks, the next to claim is level 6 and the page goes on to 6-10.
TEST_F(Passes, LevelsGoOnToTheNextThatCanBeClaimed) {
  SendServerBuyCarnivalBuyLevel(kLadder, 12);
  Pass(0.5f);
  OpenByName("PeaksCombatUILogic", OpenCombatParam{.groupId = kLadder});
  Pass(0.5f);
  const SceneObject& frame = *UIByName("PeaksCombatUILogic")->GetGameObject();
  const auto range = [&] { return GetUIComponet<PopupList>(frame, "CountPop")->Value(); };
  EXPECT_EQ(range(), "1-5");
  // The copy is const, yet its tracks and rewards are reached through pointers, so their status
  // can still be written in the loop below.
  const TInvitationGroup pass = *Datas<Carnival>().GetCarnivalInviationInfo(kLadder);
  for (const auto& track : pass.Invitations)
    for (const auto& reward : track->RewardList)
      if (reward->Level <= 5) reward->Status = EGetaward;
  Receive(SM_INVITATION, {.IsInit = false, .InvitationGroups = {pass}});
  Pass(0.5f);
  EXPECT_EQ(range(), "6-10");
}

// Level 3 is reached before the track is bought. The payment must open the levels already passed
// as well, so level 3 of track 60012 is due at once, and the page that celebrates it comes up over
// the open frame.
TEST_F(Passes, APaidTrackOpensWithAllLevelsReached) {
  SendServerBuyCarnivalBuyLevel(kLadder, 2);
  OpenByName("PeaksCombatUILogic", OpenCombatParam{.groupId = kLadder});
  Pass(0.5f);
  const auto frame = UIByName("PeaksCombatUILogic");
  ASSERT_TRUE(frame && frame->IsVisible());
  SendServerBuyRecharge(60012);
  PayFor(LastOrder(), 68);
  EXPECT_EQ(StateOfLevel(kLadder, 60012, 3), LevelReward::Due);
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("PeaksCombatUnLockUILogic"));
}

// The track alone, both at once, or the rest for who has the track.
TEST_F(Passes, TheLargerPackRaisesItsOwnPass) {
  // The mall numbers a track's goods by the track: 10022 is the track alone, 110022 the rest for
  // those who own it, and 210012 below is the track of pass 1001 with its levels in one.
  constexpr int kCadet = 1002, kTrack = 10022, kRest = kTrack + 100000;
  const auto buy = [&](int goods, int yuan) { PayFor(OrderInMall(goods), yuan); };
  EXPECT_EQ(StateOfLevel(kCadet, kTrack, 1), LevelReward::Locked);
  buy(kTrack, 68);
  EXPECT_EQ(StateOfLevel(kCadet, kTrack, 1), LevelReward::Due);
  EXPECT_EQ(Level(kCadet), 1);
  buy(kRest, 68);
  EXPECT_EQ(Level(kCadet), 11);
  // Without this the store would not sell the same goods a second time. The levels then go from 11
  // to 21, so the pack adds ten each time and does not lift the pass to a fixed level.
  standin::SellAgain(room, kRest);   // as malls do that count anew each week
  buy(kRest, 68);
  EXPECT_EQ(Level(kCadet), 21) << "it brings the same each time";
  // Both at once costs 128 where the two parts cost 68 each. It opens the track and adds ten
  // levels on pass 1001, and leaves the cadets' pass at 21.
  buy(10012 + 200000, 128);
  EXPECT_EQ(StateOfLevel(kSeason, 10012, 1), LevelReward::Due);
  EXPECT_EQ(Level(kSeason), 11);
  EXPECT_EQ(Level(kCadet), 21);
}

// Both orders are paid with 68, so the amount cannot tell them apart; what is delivered has to
// follow from the order's number, even if a newer order has been made since.
TEST_F(Passes, AnOrderPaysForItsOwnGoods) {
  constexpr int kCadet = 1002, kTrack = 10022;
  const std::string late = OrderInMall(kTrack);   // he closes the store's window, and buys something else
  Send(PROTO_ROOM_MAIN::CM_GET_ORDER_ID);
  PayFor(LastOrder(), 68);
  EXPECT_EQ(StateOfLevel(kCadet, kTrack, 1), LevelReward::Locked);
  PayFor(late, 68);
  EXPECT_EQ(StateOfLevel(kCadet, kTrack, 1), LevelReward::Due);
}

// Two of the store's windows were open, or he reads the last one until the pass is over.
TEST_F(Passes, ATrackThatCannotBeOpenedAnyMoreIsPaidBack) {
  // All five orders are made before the first is paid. Orders 0 and 1 open their tracks; 2 and 3
  // ask for the same two tracks again and come back as currency. Order 4 is for a track he does
  // not own, but its pass is over by the time he pays.
  constexpr int kTrack = 10022, kOther = 10012;
  // Takes a new order outright. LastOrder would give back the one from the mall, since the store
  // already has a last order by then.
  const auto ordered = [&] {
    Send(CM_RECHARGE, {.InvitationId = 60012});
    return standin::NewOrder(room);
  };
  // A braced list is evaluated from left to right, so the orders are made in the order in which
  // they are written.
  const std::string orders[] = {OrderInMall(kTrack), ordered(), OrderInMall(kTrack), ordered(), OrderInMall(kOther)};
  // Pays and looks at what the purse gained: 68 comes back as at least 680, ten for each.
  const auto isPaidBack = [&](const std::string& order) {
    const int before = Money(WARSHIP::ECurrencyType_SuperDiamond);
    PayFor(order, 68);
    return Money(WARSHIP::ECurrencyType_SuperDiamond) - before >= 680;   // and his VIP level brings some
  };
  for (int i = 0; i < 4; ++i) EXPECT_EQ(isPaidBack(orders[i]), i >= 2) << i;
  room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys.clear();
  EXPECT_TRUE(isPaidBack(orders[4]));
}

// He wanted its prizes, and they are gone.
TEST_F(Passes, ATrackThatHeOrderedInTheLastSeasonIsPaidBack) {
  // Neither track has been paid for and both passes are open, so the only ground for paying back
  // is that the orders are older than the season.
  Send(CM_RECHARGE, {.InvitationId = 60012});
  const std::string orders[] = {standin::NewOrder(room), OrderInMall(10022)};
  lobby.world.MoveClock("10 minutes");
  // The orders were made ten minutes ago and the season now begins one minute ago, so they fall
  // before its start.
  for (const auto& activity : room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys)
    activity->StartTime = std::uint32_t(room.time()) - 60;
  for (const std::string& order : orders) {
    const int before = Money(WARSHIP::ECurrencyType_SuperDiamond);
    PayFor(order, 68);
    EXPECT_GE(Money(WARSHIP::ECurrencyType_SuperDiamond) - before, 680);
  }
}

// Malls may count their sales anew each week, and this one has none of them.
TEST_F(Passes, ATrackThatIsHisIsNotSoldAgain) {
  // Opens the page anew and reads the first label below the button of the first pack; it runs once
  // before the payment and once after it.
  const auto caption = [this] {
    OpenByName("IntegrationWarorderBuyUILogic", int(kSeason));
    Pass(0.5f);
    const auto button =
        GetUIGameObject(*UIByName("IntegrationWarorderBuyUILogic")->GetGameObject(), "PackItem1/LockBtn");
    return button->GetBelow<Label>(true)[0]->text;
  };
  const std::string bought = Localise("ID_PeaksCombat_HasBuy");
  EXPECT_NE(caption(), bought);
  PayFor(OrderInMall(10012), 68);
  Pass(0.5f);
  EXPECT_EQ(caption(), bought);
}

// A pass comes back when its activity has another end. The track must then be locked again and be
// sold with a new order, though it was his before.
TEST_F(Passes, ATrackIsSoldAgainWhenItsPassComesBack) {
  constexpr int kCadet = 1002, kTrack = 10022;
  // Lets the room see the passes with their present end, so that it can notice the change made
  // further down.
  standin::Happen(standin::EachSecond, room);
  PayFor(OrderInMall(kTrack), 68);
  const std::string first = LastOrder();
  // The store makes no second order for a track he owns, so LastOrder still gives the first.
  EXPECT_EQ(OrderInMall(kTrack), first) << "he has it already";
  // One second less is enough: the end is still far ahead, so the pass stays open and differs from
  // the one before by its end alone.
  for (const auto& activity : room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys) --activity->StopTime;
  standin::Happen(standin::EachSecond, room);
  EXPECT_EQ(StateOfLevel(kCadet, kTrack, 1), LevelReward::Locked);
  PayFor(OrderInMall(kTrack), 68);
  EXPECT_NE(LastOrder(), first);
  EXPECT_EQ(StateOfLevel(kCadet, kTrack, 1), LevelReward::Due);
}

// Progress in a task must change it where it stands. If it were added to another list, or twice to
// its own, one of the three counts would grow.
TEST_F(Passes, ATaskMovesInItsOwnList) {
  const auto lists = [&] { return Datas<Carnival>().GetCarnivalInviationTasksGroups(kSeason); };
  // The test stops here if a list is missing, because the lines below reach for all three by
  // index.
  ASSERT_EQ(lists().size(), 3u);
  const std::size_t before[] = {lists()[0]->TaskLists.size(), lists()[1]->TaskLists.size(),
                                lists()[2]->TaskLists.size()};
  standin::Did(room, standin::Goal::BATTLES);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(lists()[i]->TaskLists.size(), before[i]);
  EXPECT_FALSE(IsHasCarnivalTaskCanGetReward(kSeason, 1));
  // Eight wins finish a task of list 1. Asked without a list, the check covers the whole pass and
  // has to agree.
  standin::Did(room, standin::Goal::WINS, 8);   // of the week
  EXPECT_TRUE(IsHasCarnivalTaskCanGetReward(kSeason, 1));
  EXPECT_TRUE(IsHasCarnivalTaskCanGetReward(kSeason));
}

// Nobody claims these tasks. What they are worth must be credited when the week or the pass ends,
// and it is read from what the room keeps, not from the client.
TEST_F(Passes, TasksThatAreDoneCountBeforeTheyEnd) {
  standin::Happen(standin::EachSecond, room);
  const auto& passes = room.Kept(SM_INVITATION).InvitationGroups;
  // Pairs compare by level first and by points second, so a new level counts as progress even if
  // its points start low again.
  const auto reached = [&] {
    const auto pass = FindBy(passes, &TInvitationGroup::GroupID, std::uint32_t(kSeason));
    return std::pair(pass->Level, pass->Exp);
  };
  const auto ends = [&](standin::Moment moment) {
    const auto before = reached();
    standin::Did(room, standin::Goal::WINS, 8);
    // The pass is ended after the wins and before the moment passes, so the tasks are done while
    // it still runs. This case has to come last, since it removes the activities for good.
    if (moment == standin::EachSecond) room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys.clear();
    standin::Happen(moment, room);
    return reached() > before;
  };
  EXPECT_TRUE(ends(standin::EachMonday)) << "the week";
  EXPECT_TRUE(ends(standin::EachSecond)) << "the pass";
}

// The first wheel has thirteen prizes, 1001 to 1013, so fifteen turns empty it and the last two
// must cost nothing. With 200 tickets given, 69 spent cannot be a matter of running short. The
// second wheel stays untouched.
TEST_F(Passes, TheWheelRunsOutForSixtyNineTickets) {
  const auto ticket = std::uint32_t(GetMetaData<StdInvitationTurntable>(1)->item);
  standin::Give(room, ticket, 200);
  const std::uint32_t before = Held(ticket);
  for (int i = 0; i < 15; ++i) SendServerGetCarnivalLottery(1);
  EXPECT_EQ(before - Held(ticket), 69u);
  EXPECT_TRUE(Datas<Carnival>().IsCarnivalLotteryItemHasGet(kSeason, 1, 1013));
  EXPECT_FALSE(Datas<Carnival>().IsCarnivalLotteryItemHasGet(kSeason, 2, 2001));
}

// The button leads to a dialog with a price, and the order comes from the dialog's own button. The
// log is counted once the dialog is open, so the one that is added belongs to that touch.
TEST_F(Passes, TheCarnivalAsksBeforeATrackIsPaidFor) {
  standin::Happen(standin::EachLogin, room);   // what the store sells
  OpenByName("CarnivalActivityUILogic", int(kLadder));
  Pass(0.5f);
  const UIBase& screen = *GameManager::UIManager().GetTopUI();
  Touch(screen, "Unlockbtn");
  Pass(0.5f);
  const UIBase& dialog = *GameManager::UIManager().GetTopUI();
  EXPECT_NE(TextOf(dialog, "Price"), "");
  const int orders = Logged("an order for gift_68");
  Touch(dialog, "OKButton");
  Pass(1);
  EXPECT_EQ(Logged("an order for gift_68"), orders + 1);
}

// Gives the ladder a third track, 60013, made from the row of 60012. It is added both to the table
// and to what the room tells, since the page needs its description as well as its state.
TEST_F(Passes, EachTrackOfACarnivalIsSoldByItself) {
  auto second = *GetMetaData<StdInvitation>(kLadder * 10 + 2);
  second.ID = kLadder * 10 + 3;
  second.sort = 3;
  second.name = LocalText{"Third"};
  SetMetaData(second);
  auto& tracks = room.Kept(SM_INVITATION).InvitationGroups;
  for (auto& group : tracks)
    if (group->GroupID == kLadder) group->Invitations.push_back(TInvitation{.InvitationId = std::uint32_t(second.ID)});
  room.Tell(SM_INVITATION);
  OpenByName("CarnivalActivityUILogic", int(kLadder));
  Pass(0.5f);
  // Cells count from 0, so 2 is the added track with sort 3. The dialog has to name that one and
  // not the first or second.
  TapCell(*GameManager::UIManager().GetTopUI(), "PackGrid", 2, "Offer");
  EXPECT_NE(TextOf(*GameManager::UIManager().GetTopUI(), "Description").find("Third"), std::string::npos);
}

// Moves the sign of a great prize from one row of StdInvitationAward to another.
static void MoveSign(int from, int to) {
  // Both rows are written in one loop: the sign goes off at from and on at to, so the number of
  // signs stays the same if from had one.
  for (const int id : {from, to}) {
    auto award = *GetMetaData<StdInvitationAward>(id);
    award.showSign = id == to;
    SetMetaData(award);
  }
}
// Counts the lights that are really visible: one that is switched on below a hidden parent does
// not count. The cast is there because the search takes a pointer that is not const; nothing is
// changed through it.
static auto LightsIn(const SceneObject& cell) {
  return std::ranges::count_if(GameUtil::FindSubGameObjects(const_cast<SceneObject*>(&cell), "GreatLight"),
                               [](auto& light) { return light->IsActiveInHierarchy(); });
}
// kFirstTrack is 6001 * 1000 + 100 = 6001100, the base of track 60011, so adding 10 gives the row
// of its level 10. Nine levels bought on top of the first bring the player to level 10, near the
// levels looked at.
TEST_F(Passes, AGreatPrizeBearsALightOnItsLevel) {
  constexpr int kFirstTrack = kLadder * 1000 + 100;
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  SendServerBuyCarnivalBuyLevel(kLadder, 9);
  SendServerGetCarnivalLevelReward(kLadder);
  OpenByName("CarnivalActivityUILogic", int(kLadder));
  Pass(0.5f);
  // Finds a level's cell by the label whose parent is called LevelItem. A level that is not in
  // view throws, so it cannot pass for a level without lights.
  const auto lights = [&](std::string_view level) {
    for (auto& label : UIByName("CarnivalActivityUILogic")->GetGameObject()->GetBelow<Label>())
      if (label->text == level && label->Object().Parent()->name == "LevelItem")
        return LightsIn(*label->Object().Parent());
    throw GameError("no such level is in view");
  };
  EXPECT_EQ(lights("10"), 2) << "on each track";
  EXPECT_EQ(lights("11"), 0);
  // The sign moves on the first track alone. Level 10 keeps the light of the other track, and
  // level 11 gets one, so both counts are 1.
  MoveSign(kFirstTrack + 10, kFirstTrack + 11);
  UIByName("CarnivalActivityUILogic")->ReloadDatas();
  EXPECT_EQ(lights("10"), 1);
  EXPECT_EQ(lights("11"), 1);
}
// The great prize has a place of its own on the wheel, and the first cell of the grid is prize
// 1001. When the sign goes from 1013 to 1001, the light has to follow the sign and not the place.
TEST_F(Passes, AGreatPrizeBearsALightOnTheWheel) {
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  OpenByName("CarnivalActivityUILogic", int(kSeason));
  Pass(0.5f);
  UIBase& screen = *UIByName("CarnivalActivityUILogic");
  GetUIComponet<Toggle>(*screen.GetGameObject(), "Pages/LotteryBtn")->HearClick();
  Pass(0.3f);
  const SceneObject& great = *GetUIGameObject(*screen.GetGameObject(), "CarnivalLottery/Great");
  const SceneObject& first = CellOf(screen, "CarnivalLottery/Prizes", 0);
  EXPECT_EQ(LightsIn(great), 1);
  EXPECT_EQ(LightsIn(first), 0);
  MoveSign(1013, 1001);
  // The page is already built, so it has to read the changed rows again before the lights can
  // move.
  screen.ReloadDatas();
  EXPECT_EQ(LightsIn(great), 0);
  EXPECT_EQ(LightsIn(first), 1);
}

// The client is told of pass 1001 alone, and what it sends is dropped, so no answer can bring the
// ladder's pass. Its tab must come from the tables.
TEST_F(Passes, TheLaddersPassHasItsTabBeforeTheServerTellsOfIt) {
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  Receive(SM_INVITATION, {.IsInit = true, .InvitationGroups = {TInvitationGroup{.GroupID = kSeason}}});
  gLink.send = [](Command, const std::string&) {};
  OpenByName("CarnivalActivityUILogic", int(kSeason));
  Pass(0.1f);
  const auto labels = UIByName("CarnivalActivityUILogic")->GetGameObject()->GetBelow<Label>();
  EXPECT_TRUE(std::ranges::any_of(labels, [](auto& label) { return label->text == NameOfPass(kLadder); }));
}

// The second message is a full list without the ladder's pass. The page that shows it has to
// change over on that message itself, as no time passes before the title is read again.
TEST_F(Passes, APassThatIsGoneGivesWayToOneThatIsThere) {
  OpenByName("IntegrationWarorderUILogic", OpenCombatParam{.groupId = kLadder});
  Pass(0.5f);
  const UIBase& frame = *UIByName("IntegrationWarorderUILogic");
  EXPECT_EQ(TextOf(frame, "TitleLabelDesc"), NameOfPass(kLadder));
  Receive(SM_INVITATION, {.IsInit = true, .InvitationGroups = {TInvitationGroup{.GroupID = kSeason}}});
  EXPECT_EQ(TextOf(frame, "TitleLabelDesc"), NameOfPass(kSeason));
}

// The list is empty and no answer can come, so the page has just the number it was opened with. It
// must show that pass and not fall back on another.
TEST_F(Passes, TheCarnivalKeepsToItsPassUntilTheServerTellsOfIt) {
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  Receive(SM_INVITATION, {.IsInit = true});
  gLink.send = [](Command, const std::string&) {};
  OpenByName("CarnivalActivityUILogic", int(kSeason));
  Pass(0.1f);
  EXPECT_EQ(TextOf(*UIByName("CarnivalActivityUILogic"), "TitleLabelDesc"), NameOfPass(kSeason));
}

// The server calls level 1 complete, which would normally offer a claim. Its row has no item,
// though, and that alone must keep the button away.
TEST_F(Passes, ALevelThatGivesNothingHasNothingToTouch) {
  const auto row = AwardAt(10011, 1);
  ASSERT_TRUE(row);
  StdInvitationAward empty = *row;
  empty.item = 0;
  SetMetaData(empty);
  Receive(SM_INVITATION,
          {.InvitationGroups = {TInvitationGroup{
               .Level = 1,
               .Invitations = {TInvitation{
                   .InvitationId = 10011, .IsOpen = true, .RewardList = {Reward{.Level = 1, .Status = EComplete}}}},
               .GroupID = kSeason}}});
  OpenByName("PeaksCombatUILogic", OpenCombatParam{.groupId = kSeason});
  Pass(0.5f);
  EXPECT_FALSE(IsShown(*UIByName("PeaksCombatUILogic"), "PeaksCombatContent/Claim"));
}

// The preview opens within the same screen, so it is looked for there and not in a new page on
// top.
TEST_F(Passes, ThePreviewOfTheLargerPackListsItsExtras) {
  standin::Happen(standin::EachLogin, room);
  OpenByName("IntegrationWarorderBuyUILogic", int(kSeason));
  Pass(0.5f);
  const UIBase& screen = *GameManager::UIManager().GetTopUI();
  Touch(screen, "PackItem2/MoreReward");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "IntegrationWarorderPreview/SuperGrid"));
}

// The bars at both ends and the two in the middle leave empty parts, and the list must skip them:
// "|First||Second|" gives two entries. Describe1 is empty and must add none. All tracks of the
// pass are changed, so no other text can slip in.
TEST_F(Passes, APackWithoutExtrasListsNone) {
  for (const auto& row : GetCarnivalInvitations(kSeason)) {
    StdInvitation track = *row;
    track.Describe1 = "";
    track.Describe2 = "|First||Second|";
    SetMetaData(track);
  }
  OpenByName("IntegrationWarorderBuyUILogic", int(kSeason));
  Pass(0.5f);
  EXPECT_EQ(TextsOf(*GameManager::UIManager().GetTopUI(), "ItemDesc"), "First, Second");
}

// Two passes are compared on one page. The one from SeasonPass() bears the season's name and a
// time. The first tab leads to kSeason, which despite its name is an ordinary pass here: it shows
// the name of its own group and no time.
TEST_F(Passes, OnlyTheSeasonsPassBearsTheSeasonsName) {
  OpenByName("IntegrationWarorderUILogic", OpenCombatParam{.groupId = SeasonPass()});
  Pass(0.5f);
  const UIBase& screen = *UIByName("IntegrationWarorderUILogic");
  const auto season = GetMetaData<StdESportsSeason>(int(Datas<EsportsSeason>().EsportSeasonInfo->StdESportsSeasonID));
  EXPECT_EQ(TextOf(screen, "TitleLabelDesc"), Localise(season->seasonName));
  EXPECT_NE(TextOf(screen, "TitleTime"), "");
  TapCell(screen, "Passes", 0);
  EXPECT_EQ(TextOf(screen, "TitleLabelDesc"), Localise(GetStdInvitationGroup(kSeason)->Names));
  EXPECT_EQ(TextOf(screen, "TitleTime"), "");
}

// The first three places stand outside the grid, so the grid has to begin with rank 4. If they
// were listed twice, its first cell would show 1.
TEST_F(Passes, TheCarnivalsBestThreeStandOnAPodium) {
  OpenByName("CarnivalActivityRankUILogic", int(kSeason));
  Pass(1);
  const UIBase& ranking = *UIByName("CarnivalActivityRankUILogic");
  for (const char* place : {"TopThreeRankItem1/Name", "TopThreeRankItem2/Name", "TopThreeRankItem3/Name"})
    EXPECT_GT(TextOf(ranking, place).size(), 1u) << place;
  EXPECT_EQ(GetUIComponet<Label>(CellOf(ranking, "RankGrid", 0), "RankingValue")->text, "4");
}

// The player's own row must be there whether he is unlisted, on the podium or further down. His
// name comes from the client's own data, since the rows sent here leave it empty.
TEST_F(Passes, EverybodyHasHisRowBelowTheCarnivalsRanking) {
  using PROTO_RANKING::TSheetRow;
  // Someone who is not listed has no row to take a server from, so his server's name comes from
  // here.
  Datas<Servers>().DepotServerInfo = PROTO_SVRLIST::TRoomSvrInfo{.name = "Home"};
  OpenByName("CarnivalActivityRankUILogic", int(kSeason));
  Pass(1);
  const UIBase& ranking = *UIByName("CarnivalActivityRankUILogic");
  const auto type = std::uint32_t(GetStdInvitationGroup(kSeason)->RankType);
  const std::string none = Localise("ID_Rank_NotListed");
  // The first pair fixes the type for the other two. A row holds rank, name, score and server, so
  // {"2", "", "55", "S2"} has to read "2 55 S2", and no row at all reads as not listed with a
  // score of 0.
  for (const auto& [row, read] : {std::pair(Ref<TSheetRow>(), none + " 0 Home"),
                                  {TSheetRow{.value = {"2", "", "55", "S2"}}, "2 55 S2"},
                                  {TSheetRow{.value = {"10", "", "31", "S1"}}, "10 31 S1"}}) {
    Receive(PROTO_RANKING::SM_RANKING_RESULT_TEMPLATE_3, {.ranking_type = type, .own_row = row});
    EXPECT_TRUE(IsShown(ranking, "OwnRankItem/BGSprite"));
    EXPECT_EQ(TextOf(ranking, "OwnRankItem/RankingValue") + " " + TextOf(ranking, "OwnRankItem/ScoreValue") + " " +
                  TextOf(ranking, "OwnRankItem/ServerName"),
              read);
    EXPECT_EQ(TextOf(ranking, "OwnRankItem/NameValue"), Datas<Player>().PlayerInfo->Name.Get());
  }
}

// The same page is opened twice with different wishes, so the heading has to follow the kind of
// pass and not the page. Each page is closed before the next case, so nothing is left over from
// the last.
TEST_F(Passes, RankingsNameWhatTheyGoBy) {
  constexpr int kFishing = 151, kEve = 3001;
  const struct {
    const char* screen;
    OpenCombatParam wish;
    const char* heading;
  } cases[] = {
      {"PeaksCombatRankUILogic", {.groupId = kLadder}, "ID_PeaksCombat_Level"},
      {"PeaksCombatRankUILogic", {.groupId = kEve, .stageId = 1, .isTheme = true}, "ID_Themewarorder_RankScore"},
      {"CarnivalActivityRankUILogic", {.groupId = kSeason}, "ID_CarnivalLevel"},
      {"ActivtyDrawRankUILogic", {.groupId = kFishing}, "ID_Rank_Score"}};
  for (const auto& [screen, wish, heading] : cases) {
    OpenByName(screen, wish);
    Pass(0.5f);
    EXPECT_EQ(TextOf(*UIByName(screen), "SortRankLabel"), Localise(heading)) << screen;
    CloseByName(screen);
    Pass(0.5f);
  }
}

// Finished tasks would light the event as well, so they are all set back first. What remains is
// the reward of the bought levels: it lights the event, and claiming it puts the light out.
TEST_F(Passes, AFestivalsMapLightsThePassThatHasARewardWaiting) {
  constexpr int kEve = 3001, kEveEvent = 2054, kFeastEvent = 2055;
  for (const auto& group : room.Kept(SM_TASK).TaskGroups)   // his ships have done some tasks already
    for (const auto& task : group->TaskLists) task->Status = 0;
  room.Tell(SM_TASK);
  SendServerBuyCarnivalBuyLevel(kEve, 2);
  EXPECT_TRUE(IsRedPoint(0, kEveEvent));
  SendServerGetCarnivalLevelReward(kEve);
  EXPECT_FALSE(IsRedPoint(0, kEveEvent));
  // The first argument is a type and the second an event. The number of the lit event given as a
  // type must not light another event.
  EXPECT_FALSE(IsRedPoint(kEveEvent, kFeastEvent)) << "an event's number is no type";
}

TEST_F(Passes, AWheelTurnsUntilEveryPrizeIsWon) {
  constexpr std::uint32_t kWheel = 1, kGreat = 1013;
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  OpenByName("CarnivalActivityUILogic", int(kSeason));
  Pass(0.5f);
  const UIBase& screen = *UIByName("CarnivalActivityUILogic");
  GetUIComponet<Toggle>(*screen.GetGameObject(), "Pages/LotteryBtn")->HearClick();
  Pass(0.3f);
  // Tells the client that the prizes from first to last are won, as a full list, and returns
  // whether the wheel can still be turned.
  const auto tell = [&](std::uint32_t first, std::uint32_t last) {
    TLotteryGroup won{.LotteryId = kWheel, .GroupID = kSeason};
    for (std::uint32_t id = first; id <= last; ++id) won.LotteryList.push_back(TLottery{.Id = id, .Num = 1});
    Receive(SM_LOTTERY, {.IsInit = true, .LotteryGroups = {won}});
    Pass(0.3f);
    return GetUIComponet<Button>(*screen.GetGameObject(), "CarnivalLottery/LotteryChoseBtn2")->isEnabled;
  };
  // The highest number is won and twelve prizes are left, so the end cannot be judged by the great
  // prize or by the last number. The wheel stops when all thirteen are won.
  EXPECT_TRUE(tell(kGreat, kGreat)) << "the great one came first";
  EXPECT_FALSE(tell(1001, kGreat));
}

// A prize is to be announced once, by the server if it does so and by the client otherwise. Two
// turns go the usual way, one is answered without an announcement, and one gets no answer at all.
TEST_F(Passes, AWheelTellsOfItsPrizeUnlessTheServerHas) {
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  // The whole wheel costs 69, so 100 tickets are enough whatever the turns here bring.
  standin::Give(room, std::uint32_t(GetMetaData<StdInvitationTurntable>(1)->item), 100);
  OpenByName("CarnivalActivityUILogic", int(kSeason));
  Pass(0.5f);
  const UIBase& screen = *UIByName("CarnivalActivityUILogic");
  GetUIComponet<Toggle>(*screen.GetGameObject(), "Pages/LotteryBtn")->HearClick();
  Pass(0.3f);
  // Counts the toasts that match the text for a prize of this wheel, whichever is won, since the
  // server's draw is not known beforehand.
  const auto gains = [&] {
    return std::ranges::count_if(Toasts(), [](const std::string& text) {
      return AnyOf(GetStdInvitationAwards(GetMetaData<StdInvitationTurntable>(1)->awardGroup), [&](auto& prize) {
        return text ==
               Localise("ID_Info_GainStuff", GetMetaData<StdItem_Stuff>(prize->item)->item_name, prize->itemNum);
      });
    });
  };
  const auto before = gains();
  Tap(screen, "CarnivalLottery/LotteryChoseBtn2");
  // Long enough for the turn to end, so a second toast from the client would have come by now and
  // made the count too high.
  Pass(10);
  EXPECT_EQ(gains(), before + 1) << "the server has told";
  Tap(screen, "CarnivalLottery/LotteryChoseBtn2");
  Pass(10);
  EXPECT_EQ(gains(), before + 2);
  const TLotteryGroup won{.LotteryId = 1, .LotteryList = {TLottery{.Id = 1002, .Num = 1}}, .GroupID = kSeason};
  // Each command is now answered with prize 1002 alone and no toast, so the one that is counted
  // next must be the client's own.
  gLink.send = [&](auto&&...) { Receive(SM_LOTTERY, {.LotteryGroups = {won}}); };
  Tap(screen, "CarnivalLottery/LotteryChoseBtn2");
  Pass(10);
  EXPECT_EQ(gains(), before + 3) << "it gave the prize without a word";
  // From here on nothing is answered. Toasts are held back while the wheel turns, and they must be
  // let go again even though no prize arrives.
  gLink.send = [](auto&&...) {};
  GetUIComponet<Toggle>(*screen.GetGameObject(), "WheelSkipAnimation")->Set(false);
  Tap(screen, "CarnivalLottery/LotteryChoseBtn2");
  EXPECT_TRUE(GetUI<ToastUILogic>().mIsPauseToast);
  Pass(5);
  EXPECT_FALSE(GetUI<ToastUILogic>().mIsPauseToast) << "no answer is to come";
}

// Goods without a limit stay for sale: whether he has bought them is what their count says.
TEST_F(Passes, WhoHasTheTrackPaysLessForTheRest) {
  // The row names three goods: the track alone, the rest for those who own it, and both at once.
  // The second pack has to offer the rest or both, depending on whether the first of them has been
  // bought.
  const auto track = GetMetaData<StdInvitation>(10012);
  // The price is the goods' own number, so each of the three has a different price text and the
  // label tells which goods the button sells.
  const auto sell = [&](int id, int bought) {
    webShopGoodsUnit goods;
    goods.id = id;
    goods.payType = MallPrice::Coins;
    goods.coinType = WARSHIP::ECurrencyType_Diamond;
    goods.coinPriceFen = id;
    goods.cycleBuyCount = bought;
    Datas<WebShop>().mOtherGoods[id] = goods;
  };
  OpenByName("IntegrationWarorderBuyUILogic", int(kSeason));
  Pass(0.5f);
  UIBase& screen = *UIByName("IntegrationWarorderBuyUILogic");
  // With a count of 0 the track's button is shown and the second pack costs the price of both.
  // With a count of 1 the button is gone and the pack costs the price of the rest.
  for (const int bought : {0, 1}) {
    sell(track->BDCrecharge1, bought);
    sell(track->BDCrecharge2, 0);
    sell(track->BDCrecharge3, 0);
    screen.ReloadDatas();
    const auto full = Datas<WebShop>().GetWebShopGoodsUnit(bought ? track->BDCrecharge2 : track->BDCrecharge3);
    EXPECT_EQ(IsShown(screen, "PackItem1/LockBtn"), !bought);
    EXPECT_EQ(TextOf(screen, "PackItem2/LockBtn/Label"), MallPriceText(*full));
  }
}

// With the row marked for overseas and the edition switched, the button takes 20 diamonds from the
// purse and opens the track without an order or a payment.
TEST_F(Passes, AbroadATrackCostsACurrencyOfTheGame) {
  StdInvitation track = *GetMetaData<StdInvitation>(60012);
  track.isOverseas = 1;
  track.currencyType = WARSHIP::ECurrencyType_Diamond;
  track.currencyNum = 20;
  SetMetaData(track);
  // The edition is global, so it is changed before the page opens and put back before the checks,
  // and later tests see the old one.
  const auto edition = std::exchange(VeridaSDKTypeDefine::gEdition, VeridaKorea);
  const int before = Diamonds();
  OpenByName("PeaksCombatBuyUILogic", int(kLadder));
  Pass(0.5f);
  Tap(*UIByName("PeaksCombatBuyUILogic"), "PackItem2/LockBtn");
  VeridaSDKTypeDefine::gEdition = edition;
  EXPECT_EQ(before - Diamonds(), 20);
  EXPECT_NE(StateOfLevel(kLadder, 60012, 1), LevelReward::Locked);
}

// The showcase comes from the last level, 50. By default it is a ship; once the row has a picture,
// the picture takes its place and the ship is 0. The second track's picture is cleared, so the one
// that is found can only be the first track's.
TEST_F(Passes, ThePassShowsWhatItsFirstTrackLeadsTo) {
  const PassShowcase first = ShowcaseOfPass(kSeason);
  EXPECT_EQ(std::pair(first.ship, first.level), std::pair(13005, 50));
  for (const int track : {10011, 10012}) {
    StdInvitationAward last = *GetMetaData<StdInvitationAward>(track * 100 + 50);
    last.res_id = track == 10011 ? "golden_anchor" : "";
    SetMetaData(last);
  }
  const PassShowcase picture = ShowcaseOfPass(kSeason);
  EXPECT_EQ(picture.ship, 0);
  EXPECT_EQ(std::pair(picture.picture, picture.level), std::pair(std::string("golden_anchor"), 50));
}

// Both passes are given the same ranking type, so the activity's number is all that tells their
// prizes apart. Each page must list its own item and not the other's.
TEST_F(Passes, EachPassShowsThePrizesOfItsOwnRanking) {
  using namespace PROTO_RANKING;
  constexpr std::uint32_t kItems[] = {2101, 2102};
  TSM_RANK_REWARD_DATA all;
  for (const int i : {0, 1}) {
    StdInvitationGroup pass = *GetStdInvitationGroup(i ? kLadder : kSeason);
    pass.RankType = pass.RankType2 = 15011;
    SetMetaData(pass);
    all.RewardDatas.push_back(TRankRewardData{.ID = std::uint32_t(i + 1),
                                              .RankType = 15011,
                                              .ActivityID = std::uint32_t(pass.ActivityID),
                                              .RankMax = 1,
                                              .RankMin = 9,
                                              .Reward = {TItem{kItems[i], 5}}});
  }
  // Prizes already known are removed first, so what the pages list comes from the message sent
  // next.
  Datas<RankRewards>().StdRankingDatas.Clear();
  Receive(SM_RANK_REWARD_DATA, all);
  for (const int i : {0, 1}) {
    OpenByName("PeaksCombatRankUILogic", OpenCombatParam{.groupId = i ? kLadder : kSeason});
    Pass(0.5f);
    const UIBase& ranking = *UIByName("PeaksCombatRankUILogic");
    Tap(ranking, "RewardButton");
    const std::string listed = TextsOf(ranking, "ItemName");
    EXPECT_NE(listed.find(ToText(GetMetaData<StdItem_Stuff>(int(kItems[i]))->item_name)), listed.npos) << listed;
    // 1 - i is the other pass's item: for pass 0 it is 2102, for pass 1 it is 2101.
    EXPECT_EQ(listed.find(ToText(GetMetaData<StdItem_Stuff>(int(kItems[1 - i]))->item_name)), listed.npos) << listed;
    Tap(ranking, "LadderRewardPanel/RewardCloseButton");
    CloseByName("PeaksCombatRankUILogic");
    Pass(0.5f);
  }
}
