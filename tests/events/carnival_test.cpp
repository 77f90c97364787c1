// Events of seven days: a new captain's two weeks, a homecoming, a carnival.
#include "events/carnival/carnivals.h"

#include "core/text/StringMessageLoc.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/WARSHIP.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/deeds.h"
using namespace PROTO_THE7DAYACTIVITY;

namespace {
// Tests the events that run day by day: the first weeks, the homecoming and the spring carnival.
// DailyEvent looks at one of them by its source number, and SevenDays keeps what the server told
// about all three. Begin sets a captain's age in days at the server and tells the client, after
// which the tests open a screen, tap on it and compare it with DailyEvent or the purse.
struct CarnivalDays : CaptainHere {
  static constexpr std::uint32_t kDay = 86'400, kSpring = 22;
  // Days count from 1: day 1 puts his creation at this moment, day 8 seven days back. With 0 the
  // unsigned subtraction would wrap and place it a day ahead.
  void Begin(std::uint32_t day) {   // of his first weeks
    auto& role = *room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
    role.CreateTime = std::uint32_t(room.time()) - (day - 1) * kDay;
    role.MilitaryRank = 1;
    room.Kept(PROTO_WARSHIP::SM_TOTAL, 0).Totals.clear();
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    Receive(SM_CREATE_ROLE_DAYTIME, {.daytime = day});
    Send(CM_TASKLIST);
  }
};
}

TEST_F(CarnivalDays, TwoWeeksFollowOneAnother) {
  // From 0 to 16, so that the days just outside the two weeks are tried as well.
  for (std::uint32_t day = 0; day <= 16; ++day) {
    Receive(SM_CREATE_ROLE_DAYTIME, {.daytime = day});
    const DailyEvent event(SevenDays::FirstWeeks);
    // The second week starts over at day 8: day 7 still gives 1, while day 16 still gives 8.
    EXPECT_EQ(event.FirstDay(), day < 8 ? 1 : 8) << day;
    // Still due on day 15, one day after the second week, and no longer on day 16, though the news
    // below goes on.
    EXPECT_EQ(IsFirstWeekDue(), day >= 1 && day <= 15) << day;
    EXPECT_EQ(HasFirstWeekNews(), day >= 1) << "a bargain waits on day " << day;
  }
}

TEST_F(CarnivalDays, BargainTasksAndChestsAreTakenOnce) {
  Begin(1);
  auto& screen = Open<SevenDaysCarnivalUILogic>();
  Pass(1);
  EXPECT_EQ(TextOf(screen, "XianJiaNumLabel"), "160");
  const int diamonds = Money(WARSHIP::ECurrencyType_Diamond);
  Tap(screen, "LimitBuy");
  // The price on the label is the price that is taken, 160.
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), diamonds - 160);
  EXPECT_TRUE(DailyEvent(SevenDays::FirstWeeks).IsBought(1));
  EXPECT_FALSE(IsShown(screen, "TaskTypeGrid/Button3/RedPoint"));

  Datas<Player>().HaveArriveDepotSence = true;     // he hears of his tasks
  standin::Did(room, standin::Goal::BATTLES, 6);   // two of the day's tasks
  GetUIComponet<Toggle>(*screen.GetGameObject(), "TaskTypeGrid/Button1")->HearClick();
  Pass(0.7f);
  for (const int row : {0, 1}) TapCell(screen, "Tasks/Grid", row, "LingQuButton");   // each stays where it is
  // The two tasks brought 10 points together, which is enough for the first chest below.
  EXPECT_EQ(DailyEvent(SevenDays::FirstWeeks).Points(), 10);
  TapCell(screen, "Boxes/Grid", 0, "AwarddBox");
  Tap(screen, "AwardFrame/BuyButton");
  const DailyEvent event(SevenDays::FirstWeeks);
  EXPECT_EQ(event.StateOf(*event.Chests()[0]), DailyEvent::Chest::Opened);
  EXPECT_FALSE(IsShown(screen, "AwardFrame"));
}

TEST_F(CarnivalDays, ABargainOfTheFirstWeekDoesntGiveWayUnderTheFingerToOneOfTheSecond) {
  Begin(7);
  auto& screen = Open<SevenDaysCarnivalUILogic>();
  Pass(1);
  Tap(screen, "Day1");
  ASSERT_TRUE(IsShown(screen, "LimitBuy"));
  Pass(1);
  // The second week begins while the page of the first is still open, so the same button now
  // stands for the bargain of day 8.
  Begin(8);
  const auto isBought = [] { return DailyEvent(SevenDays::FirstWeeks).IsBought(8); };
  TouchAtOnce(screen, "LimitBuy");
  Pass(0.7f);
  // Answers a question if the touch raised one. Otherwise the check below could pass merely
  // because the purchase was still waiting for a yes.
  Confirm();
  EXPECT_FALSE(isBought());
  // After two seconds in view the new bargain can be bought like any other.
  Pass(2);
  Tap(screen, "LimitBuy");
  Confirm();
  EXPECT_TRUE(isBought());
}

TEST_F(CarnivalDays, LockedDaysSayWhenTheyOpen) {
  Begin(3);
  auto& screen = Open<SevenDaysCarnivalUILogic>();
  Pass(1);
  EXPECT_TRUE(IsShown(screen, "Day3/Select"));
  Tap(screen, "Day5");
  // The toast names the day that was tapped, 5, and not the two days that are left to wait.
  EXPECT_EQ(Toasts().back(), Localise("ID_Carnival_OpenLimit", 5));
  // A day that has passed can still be chosen.
  Tap(screen, "Day1");
  EXPECT_TRUE(IsShown(screen, "Day1/Select"));
}

TEST_F(CarnivalDays, NoneChangesAnother) {
  Receive(SM_CREATE_ROLE_DAYTIME, {.daytime = 2});
  Receive(SM_OLDPLAYERSRETURN_INFO, {.isreturn = 1, .daytime = 2, .returnactivityid = 2022, .returnvip = 3});
  // The spring carnival's day is written straight into the data, while the other two get theirs by
  // message.
  Datas<SevenDays>().events[kSpring].day = 2;
  const std::uint32_t sources[] = {SevenDays::FirstWeeks, SevenDays::Homecoming, kSpring};
  for (const std::uint32_t source : sources) {
    const auto task = DailyEvent(source).Tasks(2, 1)[0];
    Receive(
        SM_TASKLIST,
        {.src = source, .list = {PROTO_THE7DAYACTIVITY::Task{.taskstdid = std::uint32_t(task->protoID), .status = 1}}});
  }
  // Looked at only after all three lists have come, so a list that replaced another event's would
  // be noticed.
  for (const std::uint32_t source : sources) EXPECT_TRUE(DailyEvent(source).HasTaskNews(2, 1)) << source;
  // Day 2 runs in all three events, but the record names just one source, and only that one may
  // count as bought.
  Receive(SM_BUYED_INFO, {.records = {BuyRecord{.src = kSpring, .daytime = 2}}});
  for (const std::uint32_t source : sources) EXPECT_EQ(DailyEvent(source).IsBought(2), source == kSpring) << source;
  Receive(SM_BUYED_INFO, {});
  EXPECT_TRUE(DailyEvent(kSpring).IsBought(2)) << "an empty list says nothing";
}

TEST_F(CarnivalDays, TitlesHavePicturesInThreeLanguages) {
  EXPECT_EQ(TitlePicture("qiri_meishuzi9", Language_SimpleChinese), "qiri_meishuzi9");
  // The number at the end of the name picks the language: 9 is the simplified picture, one less
  // the traditional one, two less the English one. A name without a number stays as it is.
  EXPECT_EQ(TitlePicture("qiri_meishuzi9", Language_OldChinese), "qiri_meishuzi8");
  EXPECT_EQ(TitlePicture("qiri_meishuzi9", Language_English), "qiri_meishuzi7");
  EXPECT_EQ(TitlePicture("spring", Language_English), "spring");
  // Eleven digits don't fit into 32 bits, and the name must come back unchanged.
  EXPECT_EQ(TitlePicture("99999999999", Language_English), "99999999999");
}

TEST_F(CarnivalDays, TheNewYearKeepsItsTitleUnderAnotherPage) {
  auto& screen = Open<SpringFestivalCarnivalUILogic>(Ref<PROTO_ACTIVITY::TActivity>({.Image = "spring"}));
  Pass(1);
  const auto title = [&] { return GetUIComponet<Sprite>(*screen.GetGameObject(), "TitleBG")->spriteName; };
  EXPECT_EQ(title(), "spring");
  OpenByName("TaskUILogic");
  Pass(1);
  // Makes sure the carnival was really covered, or the way back would not be tried at all.
  ASSERT_FALSE(screen.IsVisible());
  GameManager::UIManager().PopUIPlugin();
  Pass(1);
  ASSERT_TRUE(screen.IsVisible());
  EXPECT_EQ(title(), "spring");
}

// A week away: once, and anew after another one.
TEST_F(CarnivalDays, WhoWasAwayForAWeekIsWelcomedBack) {
  // Logs in, lets the clock run and logs in again, so the absence counts from the first login.
  // Meanwhile nothing can be sent to him, as he is away.
  const auto comesBackAfter = [&](const char* absence) {
    standin::Happen(standin::EachLogin, room);
    lobby.captain.send = nullptr;
    lobby.world.MoveClock(absence);
    lobby.captain.send = [](Command command, const std::string& body) { Dispatch(command, body); };
    standin::Happen(standin::EachLogin, room);
    return Datas<SevenDays>().mIsRegression;
  };
  EXPECT_FALSE(comesBackAfter("2 days"));
  EXPECT_TRUE(comesBackAfter("8 days"));
  EXPECT_EQ(DailyEvent(SevenDays::Homecoming).Today(), 1);
  // The return was day 1, so five days later it is day 6 and the welcome still runs. Three more
  // make it day 9, past its seven days, and three days away are too few for a new one.
  EXPECT_TRUE(comesBackAfter("5 days"));
  EXPECT_FALSE(comesBackAfter("3 days")) << "it is over";
  EXPECT_TRUE(comesBackAfter("1 week"));
}

TEST_F(CarnivalDays, TheSpringCarnivalFollowsTheFirst) {
  const auto now = [&] {
    standin::Happen(standin::EachLogin, room);
    lobby.world.Pass();
    // Both carnivals have the same activity type; TypeEx tells the first, 0, from the spring one,
    // 1.
    return Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_Carnival)->TypeEx;
  };
  EXPECT_EQ(now(), 0u);
  lobby.world.MoveClock("17 days");
  EXPECT_EQ(now(), 1u);
  EXPECT_EQ(DailyEvent(kSpring).Today(), 1);
}

TEST_F(CarnivalDays, FourDaysSparkleUnlessAWindowLiesOverThem) {
  Begin(1);
  auto& carnival = Open<SevenDaysCarnivalUILogic>();
  Pass(0.5f);
  // Joins the numbers of the sparkling days into one text: "2367" stands for days 2, 3, 6 and 7,
  // and an empty text for none.
  const auto sparkling = [&] {
    std::string days;
    for (int day = 1; day <= 7; ++day)
      if (IsShown(carnival, Format("Day{0}/YRLA_fx_ui_qrkh1", day))) days += ToText(day);
    return days;
  };
  EXPECT_EQ(sparkling(), "2367");
  Tap(carnival, "Day7Award");
  EXPECT_EQ(sparkling(), "");
  Tap(carnival, "AwardCloseButton");
  EXPECT_EQ(sparkling(), "2367");
}
