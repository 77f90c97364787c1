// Capsules, the jackpot, draws of paints, the first purchase and the voyage, with the stand-in's captain.
#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/jackpots.h"
#include "data/global/activities/period.h"
#include "data/global/activities/red_points.h"
#include "data/global/minigames/jackpot.h"
#include "data/global/minigames/small_games.h"
#include "data/global/records.h"
#include "data/global/shops/gold_exchange.h"
#include "data/global/shops/paint_draws.h"
#include "data/tables/queries.h"
#include "events/capsules/GachaMachineLogic.h"
#include "events/centre/ActivityMainLogic.h"
#include "events/jackpot/BonusJackpotUILogic.h"
#include "events/paint_draws/PrintLuckDrawItemUILogic.h"
#include "events/paint_draws/PrintLuckDrawUILogic.h"
#include "events/voyage/PeriodActivityMainUILogic.h"
#include "handlers/activities/capsules.h"
#include "handlers/activities/first_recharge.h"
#include "handlers/activities/jackpot.h"
#include "handlers/shops/gold_exchange.h"
#include "handlers/shops/paint_draws.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_SKIN.h"
#include "messages/WARSHIP.h"
#include "tables/StdCapsule.h"
#include "tables/StdCapsuleAward.h"
#include "tables/StdCapsuleLevel.h"
#include "tables/StdCapsuleSynopsis.h"
#include "tables/StdCapsuleVarWt.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdJackpotActivity.h"
#include "tables/StdJackpotItem.h"
#include "tables/StdPaintingShop.h"
#include "tables/StdPeriodEvent.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
#include "ui/common/rewards/prize_news.h"
#include "ui/framework/touch.h"

namespace {
struct Machines : CaptainHere {
  Machines() {
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    room.Tell(PROTO_DIAMOND::SM_SUPER_DIAMOND);
  }
};
constexpr int kCoins = WARSHIP::ECurrencyType_GashaponCurrency;
}

TEST(Voyage, TheBarEndsBetweenTheLighthouses) {
  // The numbers fit lighthouses 160 apart with the first at 240. 340 points lie 80 of 220 beyond
  // the third one at 260, which gives 240 + 320 + 58 = 618.
  EXPECT_EQ(WidthOfVoyage({0, 100, 260, 480, 800}, 340), 618);
  EXPECT_EQ(WidthOfVoyage({0, 100, 260, 480, 800}, 0), 240);
  // Points beyond the last lighthouse give one fixed end, 992, instead of reading past the list.
  EXPECT_EQ(WidthOfVoyage({0, 100, 260, 480, 800}, 900), 992);
}

// Whatever happens: something on the dialog leads on.
TEST_F(Machines, EachEventOfTheVoyageCanBeLeft) {
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  // A path that doesn't exist counts as not there, and so does a node whose parent is hidden.
  const auto isThere = [&](std::string_view path) {
    const auto node = GetUIGameObject(*screen.GetGameObject(), path);
    return node && node->IsActiveInHierarchy();
  };
  int kinds = 0;
  for (const auto& event : EveryRow<StdPeriodEvent>()) {
    // Raised directly instead of by sailing, so that each row of the table gets its turn.
    OnPeriodEvent(std::uint32_t(event->eventID));
    Pass(0.1f);
    if (!isThere("EventPanel")) continue;   // it happens by itself
    ++kinds;
    // A dialog must offer a way on, by its button or by something to choose, and besides that a
    // way to close it.
    EXPECT_TRUE(isThere("EventPanel/OKButton") || isThere("EventPanel/OfferGrid")) << event->eventID;
    EXPECT_TRUE(isThere("EventPanel/CloseDialogButton")) << event->eventID;
    // After a success the dialog is either gone or has a button that leads on; it may not stay
    // without one.
    OnPeriodEventEnd(std::uint32_t(event->eventID), true);
    Pass(0.1f);
    EXPECT_TRUE(!isThere("EventPanel") || isThere("EventPanel/OKButton")) << event->eventID;
    // The failed ending is played as well before the next event is raised, though nothing is
    // checked after it.
    OnPeriodEventEnd(std::uint32_t(event->eventID), false);
  }
  // Guards the loop: if dialogs no longer opened, each event would be skipped and nothing would
  // have been tested.
  EXPECT_GE(kinds, 8);
}

TEST_F(Machines, TheVoyageSaysWhatItsChestWaitsFor) {
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  // Reads the label at each call. The test follows it from the chest that can be opened, through
  // the choice still due, to the points still lacking.
  const auto hint = [&] { return TextOf(screen, "RewardLabel"); };
  EXPECT_EQ(hint(), Localise("ID_Period_OpenChest"));
  EXPECT_TRUE(HasPeriodNews());
  Touch(screen, "MainRewardButton");
  Pass(1);
  Touch(screen, "EventPanel/OKButton");
  Pass(1);
  // Closing without a choice must not lose the event, so the hint changes but the news stays.
  Touch(screen, "EventPanel/CloseDialogButton");
  Pass(1);   // without a choice
  EXPECT_EQ(hint(), Localise("ID_Period_GoOn"));
  EXPECT_TRUE(HasPeriodNews());
  Touch(screen, "MainRewardButton");
  Pass(1);
  Touch(&CellOf(screen, "EventPanel/OfferGrid", 0));
  Pass(0.5f);
  Confirm();
  Pass(1);
  // One battle after the choice leaves 90 to go. Only sailing helps now, so there is no news any
  // more.
  standin::Did(room, standin::Goal::BATTLES);
  Pass(1);
  EXPECT_EQ(hint(), Localise("ID_Period_RewardTis", 90));
  EXPECT_FALSE(HasPeriodNews());
}

TEST_F(Machines, PointsThatComeWhileTheChestIsOpenCount) {
  using namespace PROTO_PERIODACTIVITY;
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  // The real score is kept aside and replaced by -1, so the chest is opened while the points don't
  // suffice.
  const int score = std::exchange(Datas<PeriodActivity>().PeriodSailScore, -1);
  Touch(screen, "MainRewardButton");
  Pass(1);
  // The points come back while the dialog is open. The button must judge by the score at the
  // moment of the touch, not by the one at opening.
  Datas<PeriodActivity>().PeriodSailScore = score;
  Touch(screen, "EventPanel/OKButton");
  // Read from what the room keeps, which shows that the request reached the server and was
  // granted.
  EXPECT_TRUE(room.Kept(SM_SENDACTIVITYINFO).periodinfo[0]->mileageinfo.back()->isgetawards);
}

// With touches alone: what the chest gives, then what happens at the lighthouse, until the last one lies behind.
TEST_F(Machines, TheVoyageLeadsPastFiveLighthouses) {
  // Fought beforehand, so that a lack of points doesn't hold the voyage up and only the touches
  // drive it.
  for (int battle = 0; battle < 200; ++battle) standin::Did(room, standin::Goal::BATTLES);
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  // A reference into the room's own data, so the list is seen growing while the voyage goes on.
  const auto& steps = room.Kept(PROTO_PERIODACTIVITY::SM_SENDACTIVITYINFO).periodinfo[0]->mileageinfo;
  // The bound turns a voyage that is stuck into a failed check after the loop instead of an
  // endless one.
  for (int touch = 0; touch < 80; ++touch) {
    if (IsOpenByName("GoodsChangeUILogic")) {
      UIByName("GoodsChangeUILogic")->OnClose();
      Pass(0.5f);
    }   // he had her
    if (!IsShown(screen, "EventPanel")) {
      // Five steps alone aren't the end: the last one's award must have been taken, too.
      if (steps.size() == 5 && steps.back()->isgetawards) break;
      Touch(screen, "MainRewardButton");
      Pass(1);
      continue;
    }
    // The order matters: the button leads on wherever it is shown, then something is chosen, and
    // closing is left for dialogs that have neither.
    if (IsShown(screen, "EventPanel/OKButton"))
      Touch(screen, "EventPanel/OKButton");
    else if (IsShown(screen, "EventPanel/OfferGrid")) {
      Touch(&CellOf(screen, "EventPanel/OfferGrid", 0));
      Pass(0.5f);
      Confirm();
    } else
      Touch(screen, "EventPanel/CloseDialogButton");
    Pass(3);
  }
  EXPECT_EQ(steps.size(), 5u);
  EXPECT_FALSE(HasPeriodNews()) << "nothing more waits";
}

// A server may tell the whole voyage only later.
TEST_F(Machines, WhatIsChosenOnTheVoyageCountsAtOnce) {
  using namespace PROTO_PERIODACTIVITY;
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  // The server falls silent, so what the screen shows next can only come from the client's own
  // record of the choice.
  gLink.send = [](Command, std::string) {};
  const auto nameOf = [&](int offer) {
    return GetUIComponet<Label>(CellOf(screen, "EventPanel/OfferGrid", offer), "Name")->text;
  };
  // Raises the first event with that action, picks an offer, confirms and reports success. The
  // name is read before the touch, while the offers are still in the dialog.
  const auto choose = [&](int action, int offer) {
    const auto event = RowsWhere(&StdPeriodEvent::eventAction1, action)[0];
    OnPeriodEvent(std::uint32_t(event->eventID));
    Pass(0.5f);
    const std::string name = nameOf(offer);
    Touch(&CellOf(screen, "EventPanel/OfferGrid", offer));
    Pass(0.5f);
    Confirm();
    // The message tells only that the event succeeded and not what was chosen, so the client has
    // to remember that itself.
    Receive(SM_EVENTCOMPLETE, {.eventid = std::uint32_t(event->eventID), .isSuccess = true});
    Pass(0.5f);
    return name;
  };
  const std::string ship = choose(EVENT_SelWarShip, 1);
  // The ship picked from place 1 is now named in place 0, without word from the server.
  EXPECT_EQ(nameOf(0), ship);
  choose(EVENT_SelSkill, 1);
  // The second offer, index 1, is expected to stand for value1_3 of the event's row.
  EXPECT_EQ(int(Datas<PeriodActivity>().PeriodSelectSkillType),
            RowsWhere(&StdPeriodEvent::eventAction1, int(EVENT_SelSkill))[0]->value1_3);
}

TEST_F(Machines, TheVoyagesScreenClosesWithTheVoyage) {
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  EXPECT_TRUE(screen.IsVisible());
  // The end is set to the present in what the server keeps; the tick of a second then brings it to
  // the client, and the open screen must close by itself.
  room.Kept(PROTO_PERIODACTIVITY::SM_SENDACTIVITYINFO).periodinfo[0]->timeout = std::uint32_t(room.time());
  standin::Happen(standin::EachSecond, room);
  Pass(0.5f);
  EXPECT_FALSE(screen.IsVisible());
  Open<PeriodActivityMainUILogic>(101);   // from somewhere that hasn't heard of it
  Pass(0.5f);
  EXPECT_FALSE(screen.IsVisible());
}

TEST_F(Machines, TheFirstCapsuleIsFree) {
  standin::Earn(room, kCoins, 100);
  SetServerTime(room.time());
  Open<ActivityMainLogic>();   // asks for each machine that is open
  Pass(0.5f);
  const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_GachaMachine);
  EXPECT_TRUE(HasActivityNews(*activity));
  // Returns a copy made at each call, so each check sees the machine as it is after the latest
  // answer.
  const auto machine = [] { return *Datas<SmallGames>().GachaDic.TryGet(1); };
  DrawCapsule(1);
  EXPECT_FALSE(HasActivityNews(*activity));
  // The free draw leaves all 100 coins, and with it the news about the machine is gone.
  EXPECT_EQ(Money(kCoins), 100);
  EXPECT_EQ(machine().gachaLv, 1u);
  RaiseCapsule(1, true);
  // The protected raise costs 10, from 100 to 90. Whether it succeeds is left to the server, hence
  // a lower bound for the level and not a fixed one.
  EXPECT_EQ(Money(kCoins), 90);
  EXPECT_GE(machine().gachaLv, 1u);   // a protected one never falls
  // The offer is asked for before it is taken, so that there is something to choose from; once
  // taken, the machine holds no ball, which is id 0.
  AskCapsuleOffer(1);
  ASSERT_TRUE(machine().awardInfo);
  TakeCapsuleOffer(1, 0);
  EXPECT_EQ(machine().gachaID, 0u);
  DrawCapsule(1);
  // The second draw is no longer free. At least 10 of the 90 coins must be gone.
  EXPECT_LE(Money(kCoins), 80);
}

TEST_F(Machines, WhoTouchesTwiceForABallDoesNotPayForItsProtection) {
  standin::Earn(room, kCoins, 100);
  auto& screen = Open<GachaMachineLogic>(List<int>{1, 0});
  Pass(0.5f);
  Touch(screen, "DrawButton");
  Pass(0.9f);
  ASSERT_FALSE(IsShown(screen, "CapsuleOffer"));
  // The first quick touch right after the draw must cost nothing, so 100 are left. Two seconds
  // later the same touch is meant and costs 10, so 90 are left.
  for (const int left : {100, 90}) {
    TouchAtOnce(screen, "ProtectButton");   // it stands where the other was
    EXPECT_EQ(Money(kCoins), left);
    Pass(2);
  }
}

TEST_F(Machines, WhoLacksCoinsIsLedToThemByEachWayToRaiseABall) {
  // No coins are earned beforehand; only the free draw is possible.
  auto& screen = Open<GachaMachineLogic>(List<int>{1, 0});
  Pass(0.5f);
  Touch(screen, "DrawButton");   // free
  Pass(2);
  for (const char* button : {"RaiseButton", "ProtectButton"}) {
    // Checked before each touch, so a dialog left from the former button can't pass for the new
    // one.
    EXPECT_FALSE(IsOpenByName("DialogUILogic"));
    Touch(screen, button);
    Pass(0.5f);
    EXPECT_TRUE(IsOpenByName("DialogUILogic")) << button;
    CloseByName("DialogUILogic");
    Pass(1);
  }
  gLink.send = [](Command, const std::string&) {};
  // This time the refusal has another reason than missing coins. The change that follows it must
  // not bring up the dialog that leads to them.
  Touch(screen, "RaiseButton");
  Receive(PROTO_GASHAPON::SCM_GASHAPON_ERROR, {.error = PROTO_ERROR::eError_Cashapon_UnkownAdd});
  OnCapsuleChange();
  Pass(1);
  EXPECT_FALSE(IsOpenByName("DialogUILogic")) << "coins weren't what it lacked";
}

TEST_F(Machines, ACapsuleThatFellToNothingIsTakenForAConsolation) {
  const auto rules = GetMetaData<StdCapsule>(1);
  auto& screen = Open<GachaMachineLogic>(List<int>{1, 0});
  Pass(0.5f);
  // An empty machine shows the headline from the rules in place of a ball's name.
  EXPECT_EQ(TextOf(screen, "BallName"), ToText(rules->HeadlineName1));
  const auto ball = FirstRow(&StdCapsuleVarWt::CapsuleID, 1);
  const auto serve = std::exchange(gLink.send, [](Command, const std::string&) {});   // a server that keeps it
  // Names a ball but gives no level.
  Receive(PROTO_GASHAPON::SCM_GASHAPON_INFO,
          {.StdCapsuleId = 1,
           .gashaponinfo = PROTO_GASHAPON::TGashaponInfo{.gashaponId = std::uint32_t(ball->StdCapsuleVarWtID)}});
  EXPECT_TRUE(IsShown(screen, "OfferButton"));
  // The award is empty, and still the offer must open, with the number of the consolation from the
  // rules.
  Receive(PROTO_GASHAPON::SCM_GASHAPON_GETAWARDINFO, {.awardinfo = PROTO_GASHAPON::TAwardInfo{}, .StdCapsuleId = 1});
  EXPECT_TRUE(IsShown(screen, "CapsuleOffer"));
  EXPECT_EQ(TextOf(screen, "CapsuleOffer/Num"), ToText(rules->Num));
  gLink.send = serve;
}

TEST_F(Machines, OfTwoPrizesOfAKindTheOneThatWasShownIsAskedFor) {
  using namespace PROTO_GASHAPON;
  constexpr int kPlate = 1201012;
  auto& screen = Open<GachaMachineLogic>(List<int>{1, 0});
  Pass(0.5f);
  const auto ball = FirstRow(&StdCapsuleVarWt::CapsuleID, 1);
  StdCapsuleAward award = *AwardOf(1, ball->CapsuleType, 1);
  // Both prizes become the same item, 50 of it or 1, so only the count tells which one was shown.
  award.Reward1ID = award.Reward2ID = kPlate;
  award.Reward1Num = 50;
  award.Reward2Num = 1;
  SetMetaData(award);
  // Starts at 9 because the expected answer is 0: a request that was never sent would otherwise
  // look right.
  TCSM_GASHAPON_GETAWARD asked{.awardIdx = 9};
  const auto serve = std::exchange(gLink.send, [&](Command command, const std::string& body) {
    if (command == CSM_GASHAPON_GETAWARD) asked = Decode<TCSM_GASHAPON_GETAWARD>(body);
  });
  Receive(SCM_GASHAPON_INFO,
          {.StdCapsuleId = 1,
           .gashaponinfo = TGashaponInfo{.gashaponId = std::uint32_t(ball->StdCapsuleVarWtID), .lv = 1}});
  // 50 pieces match the first prize, so taking it must ask for index 0.
  Receive(SCM_GASHAPON_GETAWARDINFO, {.awardinfo = TAwardInfo{.ItemID = kPlate, .Count = 50}, .StdCapsuleId = 1});
  Tap(screen, "CapsuleOffer/TakeButton");
  EXPECT_EQ(asked.awardIdx, 0u);
  gLink.send = serve;
}

TEST_F(Machines, TheCapsulesHelpFollowsTheNumbersOfItsPages) {
  // Chosen so that wrong orders show: by id the pages would run 10, 9, 1 and as text 1, 10, 9.
  // Only their numbers give 1, 9, 10.
  for (const auto& [id, page] : {std::pair(901, "10"), {902, "9"}, {903, "1"}})   // there is a page 1 already
    SetMetaData(StdCapsuleSynopsis{
        .StdCapsuleSynopsisID = id, .CapsuleSynopsis = page, .Synopsis = Format("On {0}.", page), .CapsuleID = 1});
  auto& screen = Open<GachaMachineLogic>(List<int>{1, 0});
  Pass(0.5f);
  Tap(screen, "HelpButton");
  Pass(0.5f);
  const std::string text = TextsOf(*UIByName("CommonHelpUILogic"), "ContentLabel");
  // The full stop keeps "On 1." from matching "On 10.".
  const auto first = text.find("On 1."), ninth = text.find("On 9."), tenth = text.find("On 10.");
  EXPECT_LT(first, ninth) << text;
  EXPECT_LT(ninth, tenth) << text;
  // find gives npos, the largest value, for a missing page, so the comparison above would hold
  // even without page 10.
  EXPECT_NE(tenth, std::string::npos) << text;
  // The new page 1 must begin the text; with the old page still before it, it would start later.
  EXPECT_LT(first, 20u) << "in place of the old page: " << text;
}

TEST_F(Machines, TheVaultTakesATicketBeforeDiamonds) {
  const auto rules = GetMetaData<StdJackpotActivity>(2023);
  const auto activity = std::uint32_t(rules->id), ticket = std::uint32_t(rules->voucheritemid);
  standin::Give(room, ticket, 1);
  OpenJackpot(activity);
  const int before = Money(WARSHIP::ECurrencyType_Diamond);
  // The ticket pays for this draw and is used up, and the draw still counts towards the extra
  // rewards.
  DrawWithTicket(activity, ticket, 1);
  EXPECT_EQ(Held(ticket), 0u);
  EXPECT_EQ(Datas<JackPots>().JackPotDatas(activity)->CountOfRewardEx, 1u);
  for (int i = 0; i < 4; ++i) DrawForMoney(activity, WARSHIP::ECurrencyType_Diamond, 50);
  // Four draws at 50 cost at most 200. Prizes may bring diamonds back, hence no exact sum.
  EXPECT_GE(Money(WARSHIP::ECurrencyType_Diamond), before - 200);
  // With the ticket's draw that makes five, enough for the first extra reward but not for the
  // second, whose claim must change nothing.
  ClaimJackpotReward(activity, 1);
  EXPECT_TRUE(Datas<JackPots>().JackPotDatas(activity)->GetRewardExRecordsGetState(1));
  ClaimJackpotReward(activity, 2);
  EXPECT_FALSE(Datas<JackPots>().JackPotDatas(activity)->GetRewardExRecordsGetState(2));
}

TEST_F(Machines, ATouchOnAPrizeForManyDrawsTakesIt) {
  constexpr std::uint32_t kVault = 2023;
  for (int i = 0; i < 5; ++i) DrawForMoney(kVault, WARSHIP::ECurrencyType_Diamond, 50);
  Datas<JackPots>().JackPotActivityList = {kVault};
  ASSERT_TRUE(OpenByName("BonusJackpotUILogic"));
  Pass(0.7f);
  SceneObject& box = CellOf(*UIByName("BonusJackpotUILogic"), "Boxes", 0);
  // Touches a place on the screen and not a given object, so whatever lies on top there receives
  // it, as with a finger.
  TouchAt(PlaceOnScreen(*GetUIGameObject(box, "Item")));
  Pass(0.7f);   // a crate, whose contents others list
  EXPECT_TRUE(Datas<JackPots>().JackPotDatas(kVault)->GetRewardExRecordsGetState(1));
}

TEST_F(Machines, TheVaultIsAskedOnceForEachTouchAndSaysWhyNot) {
  using namespace PROTO_JACKPOT;
  Datas<JackPots>().JackPotActivityList = {2023};
  int draws = 0;
  // Counts the draws and answers none, so each answer below comes from the test at a chosen
  // moment.
  gLink.send = [&](Command command, const std::string&) { draws += command == CM_JACKPOT_LAUNCH; };
  ASSERT_TRUE(OpenByName("BonusJackpotUILogic"));
  const UIBase& screen = *UIByName("BonusJackpotUILogic");
  Pass(0.7f);
  Tap(screen, "DrawButton");
  // An update about the pot isn't the answer to the draw, so the button must stay locked and the
  // count stays at 1.
  Receive(SM_JACKPOT_UPDATE_JACKPOT, {.ActivityID = 2023, .JackpotNum = 5});   // others draw, too
  Tap(screen, "DrawButton");
  EXPECT_EQ(draws, 1);
  // A refusal does end the wait: it is told in a toast, and the next touch may ask again.
  Receive(SM_JACKPOT_ERROR, {.Error = PROTO_ERROR::eError_LevelLack});
  Frame();
  Frame();
  EXPECT_TRUE(AreToastsShown());
  Tap(screen, "DrawButton");
  EXPECT_EQ(draws, 2);
  // After 31 seconds without an answer a touch asks no longer by itself. It brings up a question,
  // and only agreeing sends the third request.
  Pass(31);   // the server is silent
  Tap(screen, "DrawButton");
  EXPECT_EQ(draws, 2) << "it may still come";
  Confirm();
  EXPECT_EQ(draws, 3);
}

TEST_F(Machines, NewsWaitWhileTheVaultAsksAndRunsAndAreToldThen) {
  Datas<JackPots>().JackPotActivityList = {2023};
  ASSERT_TRUE(OpenByName("BonusJackpotUILogic"));
  const UIBase& screen = *UIByName("BonusJackpotUILogic");
  Pass(0.7f);
  // First he declines and the news comes at once; then he agrees and it has to wait until the
  // light has stopped.
  for (const bool isAgreed : {false, true}) {
    // Two different values in turn make sure that the last one is a change, whichever the button
    // stood for before.
    for (const char* price : {"free", "money"})   // he can't have read it
      StandsFor(*GetUIGameObject(*screen.GetGameObject(), "DrawButton"), std::string(price));
    Tap(screen, "DrawButton");
    ShowToast("Anna has come.");
    Pass(6);
    EXPECT_FALSE(AreToastsShown());
    Tap(*UIByName("DialogUILogic"), isAgreed ? "OKButton" : "CancelButton");
    Pass(1);
    EXPECT_EQ(AreToastsShown(), !isAgreed) << "the light runs";
    // Waits up to 10 seconds for the light to stop, and then as long for the toast to go, so the
    // next round starts without one.
    for (int i = 0; i < 100 && !AreToastsShown(); ++i) Pass(0.1f);
    EXPECT_TRUE(AreToastsShown());
    for (int i = 0; i < 100 && AreToastsShown(); ++i) Pass(0.1f);
  }
  EXPECT_TRUE(Toasts().Contains("Anna has come."));
  const auto prize = Datas<JackPots>().JackPotDatas(2023)->JackpotItem[0];
  // Nobody has touched the button this time, but the answer still sets the light going and holds
  // back the news.
  Receive(PROTO_JACKPOT::SM_JACKPOT_HIT, {.ActivityID = 2023, .JackpotItem = *prize});   // an answer that comes late
  ShowToast("Bo has come.");
  Pass(1);
  EXPECT_FALSE(AreToastsShown());
}

TEST_F(Machines, TheVaultTellsOfAPrizeThatTheServerGivesWithoutAWord) {
  using namespace PROTO_JACKPOT;
  Datas<JackPots>().JackPotActivityList = {2023};
  ASSERT_TRUE(OpenByName("BonusJackpotUILogic"));
  Pass(0.7f);
  // Picked by its quality of 1, so the outcome doesn't hang on the order of the prizes in the
  // vault.
  const auto prize = *std::ranges::find_if(Datas<JackPots>().JackPotDatas(2023)->JackpotItem, [](auto& one) {
    return GetMetaData<StdJackpotItem>(int(one->JackpotItemID))->quality == 1;
  });
  // The answer comes from within the sending itself and brings only the hit. No message about
  // gained goods follows, so the vault has to tell of the prize.
  gLink.send = [&](Command command, const std::string&) {
    if (command == CM_JACKPOT_LAUNCH) Receive(SM_JACKPOT_HIT, {.ActivityID = 2023, .JackpotItem = *prize});
  };
  const auto before = Toasts().size();
  Tap(*UIByName("BonusJackpotUILogic"), "DrawButton");
  // Long enough for the light to stop. The count must rise by exactly one, so the prize is told
  // once and not twice.
  Pass(15);
  EXPECT_EQ(Toasts().size(), before + 1);
  Tap(*UIByName("BonusJackpotUILogic"), "DrawButton");
  Pass(1);
  // Closing the screen in the middle of the run must not swallow the prize; it is told without the
  // light.
  GetUI<BonusJackpotUILogic>().Close();   // the light still runs
  Pass(2);
  EXPECT_EQ(Toasts().size(), before + 2);
  // The screen is closed already when this hit arrives, and it must still be told once.
  AwaitPrize();
  Receive(SM_JACKPOT_HIT, {.ActivityID = 2023, .JackpotItem = *prize});   // it comes when he has left
  Pass(2);
  EXPECT_EQ(Toasts().size(), before + 3);
}

TEST_F(Machines, TheVaultNamesItsLastWinnerWithHisServer) {
  using namespace PROTO_JACKPOT;
  Datas<JackPots>().JackPotActivityList = {2023};
  ASSERT_TRUE(OpenByName("BonusJackpotUILogic"));
  Pass(0.7f);
  const auto ticket = std::uint32_t(GetMetaData<StdJackpotActivity>(2023)->voucheritemid);
  // Delivers a winner with the given prize, lets a frame pass and reads the line on the board.
  const auto lineOf = [this](std::uint32_t prize) {
    Receive(SM_JACKPOT_TOP_ROLE,
            {.activityid = 2023, .top_role = TLogUnit{.role_name = "Ada", .svr_name = "S7", .item_id = prize}});
    Frame();
    return TextOf(*UIByName("BonusJackpotUILogic"), "Board/Log/TopRole");
  };
  // Only the beginning is compared, name and server with their colours; the prize follows on the
  // next line.
  EXPECT_TRUE(lineOf(ticket).starts_with("[C8DCF0]Ada[-] [969696]S7[-]\n")) << lineOf(ticket);
  // The id fits an unsigned 32-bit number but no signed one. With a prize that can't be named, the
  // whole line stays empty.
  EXPECT_EQ(lineOf(4000000000), "") << "a prize that these rules don't know";
}

TEST_F(Machines, ATicketThatIsGoneIsntPaidInDiamondsUnseen) {
  const auto rules = GetMetaData<StdJackpotActivity>(2023);
  const auto ticket = std::uint32_t(rules->voucheritemid);
  standin::Give(room, ticket, 1);
  Datas<JackPots>().JackPotActivityList = {std::uint32_t(rules->id)};
  ASSERT_TRUE(OpenByName("BonusJackpotUILogic"));
  const UIBase& screen = *UIByName("BonusJackpotUILogic");
  Pass(0.7f);
  // Taken away only after the screen has opened, so the button was offered for a ticket that no
  // longer exists.
  standin::TakeAll(room, {{ticket, 1}});
  const int before = Money(rules->potcurrencytype);
  const auto drawn = [&] { return Datas<JackPots>().JackPotDatas(std::uint32_t(rules->id))->CountOfRewardEx; };
  // The first touch must neither pay nor draw, since he agreed to a ticket and not to a price. The
  // second one, with the price before him, draws.
  Tap(screen, "DrawButton");
  EXPECT_EQ(Money(rules->potcurrencytype), before) << "he has read of a ticket";
  EXPECT_EQ(drawn(), 0u);
  Tap(screen, "DrawButton");
  EXPECT_EQ(drawn(), 1u);
}

TEST_F(Machines, TheFirstPurchaseBringsItsFirstGiftAtOnce) {
  SetServerTime(room.time());
  Send(PROTO_FIRST_RECHARGE::CSM_FIRST_RECHARGE_INFO);
  EXPECT_EQ(DayOfPurchase(), 0);
  // The outer braces of the order are added afterwards, because Format takes braces for places to
  // fill in.
  const std::string order = Format(R"("orderId": "{0}", "roleId": "{1}", "itemId": "gift_68", "amount": 6800)",
                                   standin::NewOrder(room), room.role);
  standin::TakePayment(room, "{" + order + "}");
  EXPECT_EQ(DayOfPurchase(), 1);
  EXPECT_GT(standin::LatestGain(room), 0) << "named at each login until he has heard of it";
  EXPECT_TRUE(HasThreeDayRewardNews());
  OnSendToServerFIRST_RECHARGE_GET_AWARD(2);   // too early
  OnSendToServerFIRST_RECHARGE_GET_AWARD(1);
  // Once the first gift is taken the news ends, although the second is still to come.
  EXPECT_FALSE(HasThreeDayRewardNews());
}

TEST_F(Machines, TenPaintsOpenABox) {
  const auto shop = GetMetaData<StdPaintingShop>(1);
  standin::Give(room, std::uint32_t(shop->TenConsumeId), 100);
  const std::uint32_t before = Held(std::uint32_t(shop->TenConsumeId));
  AskPaintDraws();
  DrawPaints(1, true);
  // The cost of the ten is taken from the shop's row, so the test holds when the price changes.
  EXPECT_EQ(before - Held(std::uint32_t(shop->TenConsumeId)), std::uint32_t(shop->TenConsumeNum));
  ClaimPaintBox(101);
  // Ten draws are enough for box 101 only; the claim for 102 must leave no entry behind.
  ClaimPaintBox(102);
  const auto& boxes = Datas<PaintDraws>().boxes;
  ASSERT_EQ(boxes.size(), 1u);
  EXPECT_EQ(boxes[0]->BoxId, 101u);
}

TEST_F(Machines, PaintsThatHeHadAreShownAsTheirChips) {
  constexpr std::uint32_t kChips = 1190024;
  const auto shop = GetMetaData<StdPaintingShop>(1);
  standin::Give(room, std::uint32_t(shop->TenConsumeId), 1000);
  // Tells the client which paints he has before he starts drawing.
  room.Tell(PROTO_SKIN::SM_SKIN_LIST);
  auto& screen = Open<PrintLuckDrawUILogic>();
  Pass(0.5f);
  // Several rounds of ten, so that paints he already had turn up among the prizes.
  for (int i = 0; i < 5; ++i) {
    const std::uint32_t before = Held(kChips);
    Touch(screen, "TenButton");
    Pass(0.5f);
    auto& won = GetUI<PrintLuckDrawItemUILogic>();
    // The line breaks on both sides keep the name from matching within a longer text.
    const std::string name = Format("\nName: {0}\n", GetMetaData<StdItem_Stuff>(int(kChips))->item_name),
                      texts = AllTextsOf(won);
    std::uint32_t shown = 0;   // some draws bring chips themselves
    // The count stands at the end of the line before the name. From the break at which the match
    // starts, rfind goes back to the last space, so a line ending in " 20" adds 20.
    for (auto at = texts.find(name); at != texts.npos; at = texts.find(name, at + 1))
      shown += std::uint32_t(std::atoi(texts.c_str() + texts.rfind(' ', at) + 1));
    EXPECT_EQ(shown, Held(kChips) - before) << texts;
    for (int prize = 0; prize < 10; ++prize) {
      const auto& cell = CellOf(won, "ItemGrid", prize);
      const std::string called = GetUIComponet<Label>(cell, "Name")->text;
      // The cell is judged by the name it shows, looked up in the table. A name without a row must
      // have no glow.
      const auto item = FirstRow<StdItem_Stuff>([&](auto& row) { return ToText(row.item_name) == called; });
      EXPECT_EQ(GetUIGameObject(cell, "Glow")->IsActive(), item && item->effect_type == 1) << "rare ones: " << called;
    }
    won.Close();
    Pass(0.5f);
  }
  // Without chips in all five rounds the comparisons above would only have matched zero with zero.
  EXPECT_GT(Held(kChips), 0u);
}

TEST_F(Machines, ExchangesEarnTurnsAtTheParty) {
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 5000);
  // Ten exchanges earn exactly one turn, and the spin below uses it up.
  SendServerExchangeGoldType(10);
  AskGoldParty();
  EXPECT_EQ(Datas<GoldExchangeRecords>().Party->dial_times, 1u);
  SpinAtGoldParty();
  EXPECT_EQ(Datas<GoldExchangeRecords>().Party->dial_times, 0u);
}

TEST_F(Machines, APartyThatAnswersLateHoldsNoNewsBackUntilItsLampsTurn) {
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 5000);
  SendServerExchangeGoldType(10);
  ASSERT_TRUE(OpenByName("CollectingPartyUILogic"));
  Pass(0.5f);
  const UIBase& party = *UIByName("CollectingPartyUILogic");
  // Each request reaches the server 7 seconds late. The inner function copies the command and its
  // body, because the references are gone by the time it runs.
  gLink.send = [serve = gLink.send](Command command, const std::string& body) {
    GameManager::TimeManager().RegisteTime(7, [=] { serve(command, body); });
  };
  Tap(party, "CollectingButton");
  // Counted from the touch, the checks fall at 1, 5, 8 and 11 seconds. News is held at first, let
  // through while the answer is late, held again once it came at 7 and the lamps turn, and shown
  // when they have stopped.
  const std::pair<float, bool> moments[] = {{1, false}, {4, true}, {3, false}, {3, true}};
  for (const auto& [seconds, areShown] : moments) {   // he waits, and then the lamps turn
    ShowToast("News");
    Pass(seconds);
    EXPECT_EQ(AreToastsShown(), areShown) << "they would tell the prize";
  }
  EXPECT_FALSE(GetUIComponet<Button>(*party.GetGameObject(), "CollectingButton")->isEnabled) << "its only turn";
}

TEST_F(Machines, TheTopCapsuleHoldsEachOfItsPrizesOnceAndThenFragments) {
  using namespace PROTO_GASHAPON;
  const auto top = FirstRow<StdCapsuleLevel>([](auto& row) { return row.CapsuleID == 1 && row.CapsuleLevel == 7; });
  AskCapsuleMachine(1);
  const auto take = [&] {
    // Puts a ball of level 7 into what the room keeps before each offer, so none has to be raised
    // by luck.
    room.Kept(SCM_GASHAPON_INFO, 1).gashaponinfo = TGashaponInfo{.gashaponId = 11, .lv = 7, .isSuccess = true};
    AskCapsuleOffer(1);
    // Read before the offer is taken, while the machine still holds it.
    const std::uint32_t offered = Datas<SmallGames>().GachaDic.TryGet(1)->awardInfo->ItemID;
    TakeCapsuleOffer(1, 0);
    return offered;
  };
  std::set<std::uint32_t> prizes;
  for (int i = 0; i < 5; ++i) prizes.insert(take());
  // A set drops duplicates, so five entries after five balls mean that no prize came twice.
  EXPECT_EQ(prizes.size(), 5u);
  EXPECT_FALSE(prizes.contains(0));
  const int before = Money(top->MoneyType);
  // The sixth ball finds no prize left: item 0 is offered, and taking it pays AwardReuse in the
  // currency of the level's row.
  EXPECT_EQ(take(), 0u);
  EXPECT_EQ(Money(top->MoneyType) - before, top->AwardReuse);
}

TEST_F(Machines, AChangeOfShipsCostsNothingForOnesOwn) {
  using namespace PROTO_PERIODACTIVITY;
  auto& screen = Open<PeriodActivityMainUILogic>(101);
  Pass(0.5f);
  const auto change = RowsWhere(&StdPeriodEvent::eventAction1, int(EVENT_WarshipChange))[0];
  // The event alone must not open the dialog; further down the player asks for it with the button.
  OnPeriodEvent(std::uint32_t(change->eventID));
  Pass(0.3f);
  EXPECT_FALSE(IsShown(screen, "EventPanel")) << "nobody has asked for it";
  StdPeriodEvent own = *change;
  // The first ship on offer becomes one that he owns already, so one cell is free of charge and
  // the next isn't.
  own.value1_1 = int(room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID);
  SetMetaData(own);
  auto& info = *room.Kept(SM_SENDACTIVITYINFO).periodinfo[0];
  // The event is entered as still open in what the server keeps and then told, so the button has
  // something to show.
  info.specialgroupid = std::uint32_t(own.eventID);
  info.specialgroupidstatus = false;
  room.Tell(SM_SENDACTIVITYINFO);
  Pass(0.3f);
  Tap(screen, "SwitchShipButton");
  SceneObject& cell = CellOf(screen, "EventPanel/OfferGrid", 0);
  EXPECT_FALSE(GetUIGameObject(cell, "Price")->IsActive());
  EXPECT_EQ(GetUIGameObject(cell, "CurSelectLabel")->Get<Label>()->text, Localise("ID_Shop_Have"));
  // His own ship needs no question about a price, unlike the other one touched below.
  Touch(&cell);
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
  TouchAt(PlaceOnScreen(CellOf(screen, "EventPanel/OfferGrid", 1)));
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("DialogUILogic")) << "nothing lies over the middle of the others";
}

TEST_F(Machines, TheFirstPurchasesPageComesBackOnlyIfItWasClosed) {
  // A reference, so each check sees the flag as it is after the latest message.
  const bool& comes = Datas<FirstRecharge>().isReceiveThreeDayRewardShow;
  OpenByName("ReceiveThreeDayRewardUILogic");
  Pass(0.5f);
  // The same message comes twice: with the page open it must not call for the page again, with the
  // page closed it must.
  Receive(PROTO_FIRST_RECHARGE::SCM_FIRST_RECHARGE_INFO, {.PopBox = true});
  EXPECT_FALSE(comes) << "he looks at it";
  CloseByName("ReceiveThreeDayRewardUILogic");
  Pass(0.5f);
  Receive(PROTO_FIRST_RECHARGE::SCM_FIRST_RECHARGE_INFO, {.PopBox = true});
  EXPECT_TRUE(comes);
}
