// Where days, weeks and periods begin and end.
#include "core/text/calendar.h"

#include "core/lookups/global_variables.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"

// Finds the bounds of calendar periods and answers questions about dates. Unix seconds become
// local date fields, the fields are moved, and UnixSecondsOf turns them back, so the C library
// takes care of month lengths and leap years. GetStartAndEndTimestamp chooses a period by its type
// and goes by the servers' clock, while the functions below it compare dates or times of day that
// the caller hands in.
constexpr std::int64_t kDay = 86400;

std::int64_t GameUtil::GetDayStartTimestamp(std::int64_t time) {
  const DateTime day = LocalTime(time);
  // The time fields left out are 0, which makes it midnight.
  return UnixSecondsOf({day.year, day.month, day.day});
}
std::int64_t GameUtil::GetWeekStartTimestamp(std::int64_t time) {
  const DateTime day = LocalTime(time);
  // Sunday is 0 and must go back six days: (0 + 6) % 7 = 6, while Monday gives 0. The day may fall
  // below 1: for Wednesday the 1st it is 1 - 2 = -1, which mktime carries into the month before.
  return UnixSecondsOf({day.year, day.month, day.day - (day.DayOfWeek() + 6) % 7});
}
std::int64_t GameUtil::GetMonthStartTimestamp(std::int64_t time) {
  const DateTime day = LocalTime(time);
  return UnixSecondsOf({day.year, day.month, 1});
}
std::int64_t GameUtil::GetMonthEndTimestamp(std::int64_t time) {
  const DateTime day = LocalTime(time);
  return UnixSecondsOf({day.year, day.month + 1, 1});
}
std::int64_t GameUtil::GetYearStartTimestamp(std::int64_t time) { return UnixSecondsOf({LocalTime(time).year, 1, 1}); }
std::int64_t GameUtil::GetYearEndTimestamp(std::int64_t time) {
  return UnixSecondsOf({LocalTime(time).year + 1, 1, 1});
}

// On entry `start` holds the first beginning, not after the servers' time because the difference
// is unsigned. It moves on by whole periods: from 1000 with a period of 300, at 1700, it becomes
// 1600 and the end 1900. A period of 0 would divide by zero, so it leaves `start` and gives an
// empty span.
static void Repeat(std::uint32_t& start, std::uint32_t& end, std::uint32_t period) {
  if (period) start += (std::uint32_t(CurServerTime()) - start) / period * period;
  end = start + period;
}

// Types 1 to 4 overwrite both bounds, whereas the repeating ones read `start` first, so the caller
// must have filled it. An unknown type leaves both as they were.
void GameUtil::GetStartAndEndTimestamp(int type, std::uint32_t& start, std::uint32_t& end, std::uint32_t param) {
  const std::int64_t now = CurServerTime();
  const auto set = [&](std::int64_t from, std::int64_t to) {
    start = std::uint32_t(from);
    end = std::uint32_t(to);
  };
  switch (type) {
    case 1: return set(GetDayStartTimestamp(now), GetDayStartTimestamp(now) + kDay);
    case 2: return set(GetWeekStartTimestamp(now), GetWeekStartTimestamp(now) + 7 * kDay);
    case 3: return set(GetMonthStartTimestamp(now), GetMonthEndTimestamp(now));
    case 4: return set(GetYearStartTimestamp(now), GetYearEndTimestamp(now));
    case 7: return Repeat(start, end, param * 60);
    case 9: return Repeat(start, end, param);
    case 99: return Repeat(start, end, param * 3600);
    case 999: return Repeat(start, end, param * 86400);
  }
}

bool GameUtil::IsSameDay(std::int64_t a, std::int64_t b) { return DelayDayTimer(a, b) == 0; }
int GameUtil::IsTheWeek(std::int64_t time) { return LocalTime(time).DayOfWeek(); }
int GameUtil::DelayDayTimer(std::int64_t start, std::int64_t end) {
  // Counts midnights, not spans of 24 hours: from 23:59 to 00:01 is 1. It is negative if the end
  // lies on an earlier date.
  return LocalTime(end).DayNumber() - LocalTime(start).DayNumber();
}

int GameUtil::DaysSince(std::int64_t start, std::int64_t now) {
  // Takes a day off until the hour of the start is reached: begun on Monday at 10:00, Tuesday
  // 09:00 gives 1 - 1 = 0 and Tuesday 10:00 gives 1.
  return DelayDayTimer(start, now) - (LocalTime(now).SecondOfDay() < LocalTime(start).SecondOfDay());
}

static bool IsDay(int week, const DateTime& time) { return week == -1 || week == time.DayOfWeek(); }

// "18:30" or "18:30:15"; a date before it plays no part.
static int SecondOfDay(std::string_view text) {
  text = Trim(text);
  // Without a blank rfind gives npos, and npos + 1 is 0, so the whole text is kept.
  const List<std::string> parts = Split(text.substr(text.rfind(' ') + 1), ":");
  int second = 0;
  // Missing parts count as 0, so "18:30" runs 18, 1110, 66600.
  for (std::size_t i = 0; i < 3; ++i) second = second * 60 + (i < parts.size() ? ParseOrZero(parts[i]) : 0);
  return second;
}
bool GameUtil::TheTimeSpan(int week, const std::string& min, const std::string& max, std::int64_t now) {
  const DateTime time = LocalTime(now);
  // A `max` of "24:00" reads as 86400 and so includes the last second of the day.
  return IsDay(week, time) && SecondOfDay(min) <= time.SecondOfDay() && time.SecondOfDay() < SecondOfDay(max);
}
bool GameUtil::TheTimeSpan(int week, int min, int max, std::int64_t now) {
  const DateTime time = LocalTime(now);
  return IsDay(week, time) && min <= time.SecondOfDay() && time.SecondOfDay() <= max;
}

bool GameUtil::IsNight() {
  const int hour = Now().hour;
  return hour < 6 || hour >= 18;
}

bool GameUtil::IsNewYear() {
  std::int64_t start = 0, end = 0;
  // If either bound cannot be read there is no new year; both bounds are included.
  return TryParse(GetStdGlobalVariablesString(Variable::NewYearStart), start) &&
         TryParse(GetStdGlobalVariablesString(Variable::NewYearEnd), end) && start <= CurServerTime() &&
         CurServerTime() <= end;
}
