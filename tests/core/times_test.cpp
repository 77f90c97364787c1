// Durations, dates and periods as players read them, wherever they live.
#include <gtest/gtest.h>

#include "core/text/calendar.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"

using namespace GameUtil;

namespace {
// Clock, time zone and texts are global, so they are put back after a test, whatever it has set.
struct Times : testing::Test {
  Times() { gClock = {}; }
  ~Times() override {
    SetTimeZone(nullptr);
    SetLocalTexts({});
    gClock = {};
  }
  // The two sets share their keys but not the shape of their patterns, so a result shows which
  // pattern it was made from. The English ID_Hour_Minute ends in a space because seconds may be
  // appended to it.
  static void Speak(bool chinese) {
    if (chinese)
      SetLocalTexts({{"ID_Day", "天"},
                     {"ID_Hour", "小时"},
                     {"ID_Minute", "分"},
                     {"ID_Second", "秒"},
                     {"ID_Second_Format", "{0}秒"},
                     {"ID_Day_Hour_Minute", "{0}天{1}时{2}分"},
                     {"ID_Hour_Minute", "{0}时{1}分"},
                     {"ID_Timer_Day", "{0}天{1}时"},
                     {"ID_Timer_Hour", "{0}时{1}分"},
                     {"ID_Timer_Minute", "{0}分{1}秒"},
                     {"ID_Timer_Second", "{0}秒"}});
    else
      SetLocalTexts({{"ID_Day", "d"},
                     {"ID_Hour", "h"},
                     {"ID_Minute", "m"},
                     {"ID_Second", "s"},
                     {"ID_Second_Format", "{0} s"},
                     {"ID_Day_Hour_Minute", "{0} d {1}:{2}"},
                     {"ID_Hour_Minute", "{0} h {1} m "},
                     {"ID_Timer_Day", "{0} d {1} h"},
                     {"ID_Timer_Hour", "{0} h {1} m"},
                     {"ID_Timer_Minute", "{0} m {1} s"},
                     {"ID_Timer_Second", "{0} s"}});
  }
};
}

TEST_F(Times, ClocksInDigits) {
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds. HM has no hours and shows 62:05, while the
  // others carry the hour over but do not turn 24 hours into a day: 360000 stays 100 hours. A
  // negative time reads like zero.
  const struct {
    std::int64_t time;
    const char *minutes, *clock, *padded, *hours;
  } cases[] = {
      {-5, "00:00", "0", "00:00:00", "00:00"},
      {0, "00:00", "0", "00:00:00", "00:00"},
      {599, "09:59", "0:09:59", "00:09:59", "00:09"},
      {3725, "62:05", "1:02:05", "01:02:05", "01:02"},
      {360000, "6000:00", "100:00:00", "100:00:00", "100:00"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(FormatTimeToStr(c.time, TimeFormat::HM), c.minutes);
    EXPECT_EQ(FormatTimeToStr(c.time, TimeFormat::HMS), c.clock);
    EXPECT_EQ(FormatTimeToStr(c.time, TimeFormat::HMS1), c.padded);
    // Hours and minutes with the seconds cut off, not rounded: 599 gives 00:09.
    EXPECT_EQ(FormatDayTimerString(c.time), c.hours);
    EXPECT_EQ(FormatTimeToStr(c.time, TimeFormat::HM_L), "");
  }
}

TEST_F(Times, DurationsInTwoLanguages) {
  // FormatTimerStringClockDay rounds up to minutes once past 60 seconds, so 61 gives two minutes.
  // RefreshTimeStringDHMS puts the seconds straight behind the longer pattern: for 86400 in
  // English, "1 d 0:0" and "0 s" join to "1 d 0:00 s".
  const struct {
    std::string (*text)(std::int64_t);
    std::int64_t time;
    const char *chinese, *english;
  } cases[] = {
      {FormatTimerStringClockDay, 60, "60秒", "60 s"},
      {FormatTimerStringClockDay, 61, "0天00时02分", "0 d 00:02"},
      {FormatTimerStringClockDay, 90000, "1天01时00分", "1 d 01:00"},
      {FormatTimerString, 0, "0", "0"},
      {FormatTimerString, 45, "45秒", "45 s"},
      {FormatTimerString, 3725, "1时2分", "1 h 2 m"},
      {FormatTimerString, 90000, "1天1时", "1 d 1 h"},
      {RefreshTimeStringDHMS, 61, "1分1秒", "1 m 1 s"},
      {RefreshTimeStringDHMS, 3661, "1时1分1秒", "1 h 1 m 1 s"},
      {RefreshTimeStringDHMS, 86400, "1天0时0分0秒", "1 d 0:00 s"},
      {FormatVavUzTimerString, 45, "45秒", "45 s"},
      {FormatVavUzTimerString, 3600, "1小时", "1h"},
      {FormatVavUzTimerString, 3660, "1小时1分", "1h 1m"},
      {FormatVavUzTimerString2, -1, "0小时0分0秒", "0h 0m 0s"},
      {FormatVavUzTimerString2, 86400, "1天0小时0分", "1d 0h 0m"},
  };
  for (const bool chinese : {true, false}) {
    Speak(chinese);
    for (const auto& c : cases) EXPECT_EQ(c.text(c.time), chinese ? c.chinese : c.english) << c.time;
  }
  // Days are rounded up and hours down: 86401 seconds are already "2d", but 7199 are still "1h".
  const std::pair<std::int64_t, const char*> oneUnit[] = {
      {86400, "1d"}, {86401, "2d"}, {7199, "1h"}, {59, "59s"}, {0, "0s"}};
  for (auto [time, text] : oneUnit) EXPECT_EQ(RefreshTimeString(time, true), text);
  // Without seconds the smallest unit is the minute, and 59 seconds count as a whole one.
  EXPECT_EQ(RefreshTimeString(59, false), "1m");
  // The pattern asks for two values where the seconds give one. It is then shown as it stands
  // instead of failing.
  SetLocalText("ID_Timer_Second", "{0} of {1}");
  EXPECT_EQ(FormatTimerString(5), "{0} of {1}") << "a text that doesn't fit its values";
}

TEST_F(Times, PartsOfADuration) {
  int hour, minute, second;
  EXPECT_TRUE(ComputingTime(90061, hour, minute, second));
  // 90061 is 25 * 3600 + 60 + 1. The hours run on past a day, and the sum packs 25, 1 and 1 into
  // 250101.
  EXPECT_EQ(hour * 10000 + minute * 100 + second, 250101);
  // A negative time is refused, and the three results are set to zero, so nothing of the call
  // before is left in them.
  EXPECT_FALSE(ComputingTime(-1, hour, minute, second));
  EXPECT_EQ(hour + minute + second, 0);
  // A month is 30 days here, 30 * 86400 = 2592000, and exactly that many seconds already count as
  // more.
  EXPECT_FALSE(TimerMoreThanOneMonth(2591999));
  EXPECT_TRUE(TimerMoreThanOneMonth(2592000));
}

// 2024-03-31: summer time begins in Berlin at 01:00 UTC, and ends on 2024-10-27.
TEST_F(Times, DaysBeginAtLocalMidnight) {
  // Weeks start on Monday and a month ends with the first second of the next. Berlin's day starts
  // at UTC+1 and ends at UTC+2, so 1711922400 - 1711839600 is 82800 seconds, 23 hours; adding
  // 86400 to the start would miss the next midnight.
  const struct {
    const char* zone;
    std::int64_t time, day, week, monthEnd;
  } cases[] = {
      {"UTC", 1711886400, 1711843200, 1711324800, 1711929600},   // Sunday 31 March 2024, 12:00 UTC
      {"Asia/Shanghai", 1711886400, 1711814400, 1711296000, 1711900800},
      {"Europe/Berlin", 1711886400, 1711839600, 1711321200, 1711922400},      // a day of 23 hours
      {"America/New_York", 1733029200, 1733029200, 1732510800, 1735707600},   // Sunday 1 December 2024, 00:00
  };
  for (const auto& c : cases) {
    SetTimeZone(c.zone);
    EXPECT_EQ(GetDayStartTimestamp(c.time), c.day) << c.zone;
    EXPECT_EQ(GetWeekStartTimestamp(c.time), c.week) << c.zone;
    EXPECT_EQ(GetMonthEndTimestamp(c.time), c.monthEnd) << c.zone;
    // Each of these times falls on a Sunday in its own zone, and Sunday is 0 although the week
    // starts on Monday.
    EXPECT_EQ(IsTheWeek(c.time), 0) << c.zone;
  }
  SetTimeZone("Europe/Berlin");
  EXPECT_EQ(FormatTimeToStr(1711886400, TimeFormat::YMDHMS), "2024 - 03 - 31 14:00:00");
  // Each end takes the offset of its own date: noon UTC is 13:00 in January and 14:00 on the last
  // day of March.
  EXPECT_EQ(SpanText(1704110400, 1711886400, "MM/dd HH:mm"), "01/01 13:00 - 03/31 14:00");
  EXPECT_EQ(SpanText(1, 4'000'000'000), "") << "no end";
  // The last second of the short day still belongs to it, and the next one is 1 April.
  EXPECT_TRUE(IsSameDay(1711839600, 1711839600 + 23 * 3600 - 1));
  EXPECT_FALSE(IsSameDay(1711839600, 1711839600 + 23 * 3600));
  // Midnights are counted, not hours: the two times are 13 hours and one second apart, but one
  // midnight lies between them, and the second time is the earlier.
  EXPECT_EQ(DelayDayTimer(1711886400, 1711839599), -1);
  EXPECT_EQ(GetYearEndTimestamp(1711886400), 1735686000);
  constexpr std::int64_t kMorning = 1711771200;   // 30 March, 5:00: a day of 23 hours begins
  EXPECT_EQ(DaysSince(kMorning, kMorning + 23 * 3600 - 1), 0) << "the night belongs to it";
  // The day changes at 5:00 by the local clock, so 23 hours are enough in this night.
  EXPECT_EQ(DaysSince(kMorning, kMorning + 23 * 3600), 1);
}

TEST_F(Times, Periods) {
  SetTimeZone("UTC");
  SetServerTime(1250);
  std::uint32_t start = 1000, end = 0;
  // The start is read as well as written. From 1000 to 1250 two whole periods of 100 have passed,
  // so the current one runs from 1200 to 1300.
  GetStartAndEndTimestamp(9, start, end, 100);
  EXPECT_EQ(start, 1200u);
  EXPECT_EQ(end, 1300u);
  // A length of zero gives an empty period and must not be divided by.
  GetStartAndEndTimestamp(9, start, end, 0);
  EXPECT_EQ(end, start);
  SetServerTime(1711886400);
  // Kind 2 is the calendar week around the server's time, whatever the start was before: from
  // Monday 25 March, seven days long.
  GetStartAndEndTimestamp(2, start, end, 0);
  EXPECT_EQ(start, 1711324800u);
  EXPECT_EQ(end, start + 7 * 86400);
  // For a kind that is not known the start keeps the value of the call before.
  GetStartAndEndTimestamp(5, start, end, 0);
  EXPECT_EQ(start, 1711324800u) << "no such period";
}

TEST_F(Times, WhatTheServerEndsIsTimedByItsClock) {
  gClock.startUnixMilliseconds = 0;   // the device's clock is wrong by years
  SetServerTime(1711886400);
  // Time left is measured from the server's time, so the zero set above does not show in the
  // result.
  EXPECT_EQ(GameUtil::DelayTimer(1711886400 + 7 * 86400), 7 * 86400);
  EXPECT_EQ(GameUtil::DelayTimer(GameUtil::InitTimer(60)), 60);
  EXPECT_EQ(GameUtil::OffineTime(1711886400 - 60), 60);
}

TEST_F(Times, SpansOfTheDay) {
  SetTimeZone("UTC");
  const std::int64_t noon = 1711886400;   // a Sunday
  // The first argument is the weekday, with 0 for Sunday and -1 for any day. A span given as text
  // includes its start and excludes its end.
  EXPECT_TRUE(TheTimeSpan(0, "12:00", "13:00", noon));
  // The date in the text is passed over and its time of day alone counts, or a day in January
  // would not match.
  EXPECT_TRUE(TheTimeSpan(-1, "2024/1/1 12:00:00", "12:00:01", noon));
  EXPECT_FALSE(TheTimeSpan(-1, "11:00", "12:00", noon));
  // Given in seconds, the span includes its end as well: noon is still inside 11:00 to 12:00.
  EXPECT_TRUE(TheTimeSpan(-1, 11 * 3600, 12 * 3600, noon));
  EXPECT_FALSE(TheTimeSpan(1, "12:00", "13:00", noon));
  // Night lasts from 18:00 until just before 6:00; both borders are tried a second before and on
  // the hour.
  for (const auto& [second, isNight] :
       {std::pair(5 * 3600 + 3599, true), {6 * 3600, false}, {18 * 3600 - 1, false}, {18 * 3600, true}}) {
    gClock.startUnixMilliseconds = std::int64_t(second) * 1000;
    EXPECT_EQ(IsNight(), isNight) << second;
  }
}
