// Reckons with the machine's own time zone.
#include "tools/standin/servers/world/clock.h"

#include <cstdio>
#include <ctime>

#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace standin {
// Reckons with local calendar time: where a day or week begins, how many nights lie between two
// moments, and which moment some words mean. Nearly all of it goes through At, which changes the
// fields of a local date and lets mktime carry days beyond a month's end. So a step of a day keeps
// the hour even when that day has 23 or 25 hours.
constexpr int kMorning = 5;
// The order matters: kDays follows tm_wday, which is 0 on Sunday, and kUnits shares its index with
// kSeconds.
constexpr const char *kDays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"},
                     *kUnits[] = {"minute", "hour", "day", "week"};
constexpr int kSeconds[] = {60, 3600, 86400, 604800};

static std::int64_t At(std::int64_t time, int days, int hour, int minute) {   // so many days after its midnight
  const std::time_t seconds = time;
  std::tm day = *std::localtime(&seconds);
  day.tm_mday += days;
  day.tm_hour = hour;
  day.tm_min = minute;
  day.tm_sec = 0;
  // mktime finds out itself whether summer time holds on the new date. The old date's flag could
  // move the result by an hour.
  day.tm_isdst = -1;
  return std::mktime(&day);
}
int WeekdayOf(std::int64_t time) {
  const std::time_t seconds = time;
  return std::localtime(&seconds)->tm_wday;
}

int SecondsOfDay(std::int64_t time) {
  const std::time_t seconds = time;
  const std::tm day = *std::localtime(&seconds);
  return (day.tm_hour * 60 + day.tm_min) * 60 + day.tm_sec;
}

std::int64_t MorningOf(std::int64_t time) {
  const std::int64_t morning = At(time, 0, kMorning, 0);
  // At 03:00 on Tuesday, five o'clock is still ahead, so the day began on Monday at 05:00.
  return morning <= time ? morning : At(time, -1, kMorning, 0);
}
std::int64_t MidnightOf(std::int64_t time) { return At(time, 0, 0, 0); }
std::int64_t MondayOf(std::int64_t time) {
  const std::int64_t morning = MorningOf(time);
  // Days since Monday: 0 for Monday (1), 6 for Sunday (0). Monday at 03:00 has its morning on
  // Sunday, and so belongs to the week before.
  return At(morning, -((WeekdayOf(morning) + 6) % 7), kMorning, 0);
}

int NightsBetween(std::int64_t start, std::int64_t end) {
  constexpr int kDay = 86400;   // one is an hour shorter or longer when summer time begins or ends
  // Half a day is added before dividing, so 23 hours and 25 hours both make one night.
  return int((At(end, 0, 0, 0) - At(start, 0, 0, 0) + kDay / 2) / kDay);
}

int MorningsBetween(std::int64_t start, std::int64_t end) { return NightsBetween(MorningOf(start), MorningOf(end)); }
int DaysBetween(std::int64_t start, std::int64_t end) { return int((end - start) / 86400); }

std::int64_t WeeksLater(std::int64_t time, std::int64_t least) {
  constexpr std::int64_t kWeek = 604800;
  const int second = SecondsOfDay(time);
  std::int64_t later = time;
  // The first guess may fall short: ten days ahead gives one week, which is too early, then two.
  // At clears the seconds, so they are added again.
  for (int weeks = int((least - time) / kWeek); later < least; ++weeks)
    later = At(time, 7 * weeks, second / 3600, second / 60 % 60) + second % 60;
  return later;
}

static int IndexOf(const auto& words, const std::string& word) {   // -1: none of them
  for (int i = 0; i < int(std::size(words)); ++i)
    if (word == words[i] || word == std::string(words[i]) + "s") return i;
  return -1;
}

static std::int64_t Ahead(std::int64_t time, std::int64_t seconds) {
  constexpr std::int64_t kYear = 31'536'000, kLatest = (1LL << 32) - kYear;   // messages count seconds in 32 bits
  if (seconds <= 0 || time + seconds > kLatest) throw GameError("the clock goes ahead, and to the year 2105 at most");
  return time + seconds;
}
std::int64_t Later(std::int64_t time, const std::string& text) {
  const auto words = Split(std::string(Trim(text)), " ");
  if (const int unit = words.size() == 2 ? IndexOf(kUnits, words[1]) : -1; unit >= 0)
    return Ahead(time, std::int64_t(ParseStrict<int>(words[0])) * kSeconds[unit]);
  int hour = kMorning, minute = 0;
  const bool hasHour = std::sscanf(words.back().c_str(), "%d:%d", &hour, &minute) == 2;
  const int weekday = IndexOf(kDays, words[0]);
  if (words.size() > 1 && !hasHour) throw GameError(Format("no time: {0}", text));
  if (words[0] == "tomorrow") return At(time, 1, hour, minute);
  if (weekday < 0 && !(hasHour && words.size() == 1)) throw GameError(Format("no time: {0}", text));
  int days = weekday < 0 ? 0 : (weekday - WeekdayOf(time) + 7) % 7;
  // On Sunday at 21:00, "Sunday 20:00" has passed and means a week later, but "20:00" means
  // tomorrow.
  if (At(time, days, hour, minute) <= time) days += weekday < 0 ? 1 : 7;
  return At(time, days, hour, minute);
}
std::int64_t TimeIn(const std::string& rule) {
  std::tm time{};
  if (std::sscanf(rule.c_str(), "%d/%d/%d %d:%d:%d", &time.tm_year, &time.tm_mon, &time.tm_mday, &time.tm_hour,
                  &time.tm_min, &time.tm_sec) != 6)
    throw GameError(Format("no time: {0}", rule));
  // A tm counts years from 1900 and months from 0: 2026/10 becomes 126 and 9.
  time.tm_year -= 1900;
  --time.tm_mon;
  time.tm_isdst = -1;
  return std::mktime(&time);
}
}
