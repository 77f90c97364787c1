// The calendar, on the system's zone rules.
#include "core/text/dates.h"

#include <cstdio>
#include <ctime>

#include "engine/lang.h"
#include "engine/scene/clock.h"

// Converts between Unix seconds, local date fields and text by way of the C library's tm. That
// structure counts years from 1900 and months from 0, and From and ToTm make up for it in either
// direction. Local conversions follow the zone of the whole process, which SetTimeZone changes;
// day numbers are reckoned in UTC.
static DateTime From(const std::tm& time) {
  return {time.tm_year + 1900, time.tm_mon + 1, time.tm_mday, time.tm_hour, time.tm_min, time.tm_sec};
}
static std::tm ToTm(const DateTime& time) {
  std::tm fields{};
  fields.tm_year = time.year - 1900;
  fields.tm_mon = time.month - 1;
  fields.tm_mday = time.day;
  fields.tm_hour = time.hour;
  fields.tm_min = time.minute;
  fields.tm_sec = time.second;
  // Lets mktime find out whether summer time holds; 0 would claim standard time and put summer
  // dates an hour off.
  fields.tm_isdst = -1;
  return fields;
}

DateTime LocalTime(std::int64_t unixSeconds) {
  const std::time_t time = unixSeconds;
  std::tm fields{};
  localtime_r(&time, &fields);
  return From(fields);
}

std::int64_t UnixSecondsOf(const DateTime& local) {
  std::tm fields = ToTm(local);
  return std::mktime(&fields);
}

DateTime Now() { return LocalTime(gClock.UnixMilliseconds() / 1000); }

std::optional<DateTime> ReadTime(const std::string& text) {
  DateTime time;
  // The starred parts read a separator without storing or counting it, so a date alone gives 3 and
  // its time stays 00:00:00. Ranges are not checked.
  const int read = std::sscanf(text.c_str(), "%d%*1[-/.]%d%*1[-/.]%d %d:%d:%d", &time.year, &time.month, &time.day,
                               &time.hour, &time.minute, &time.second);
  return read >= 3 ? std::optional(time) : std::nullopt;
}

int DateTime::DayNumber() const {
  std::tm fields = ToTm({year, month, day});
  // In UTC every day has 86400 seconds, so no change of the clocks can disturb the count, and
  // midnight divides without a remainder.
  return int(timegm(&fields) / 86400);
}
// Day 0 was a Thursday, hence the 4. The second step is for days before 1970, where % can be
// negative: day -5 gives -1, then 6, a Saturday.
int DateTime::DayOfWeek() const { return ((DayNumber() + 4) % 7 + 7) % 7; }

static std::string Digits(int number, std::size_t width) {
  return NumberText(std::int64_t(number), std::string(width, '0'));
}

static std::string Field(const DateTime& time, char letter, std::size_t width) {
  switch (letter) {
    case 'y': return width == 2 ? Digits(time.year % 100, 2) : Digits(time.year, width);
    case 'M': return Digits(time.month, width);
    case 'd': return Digits(time.day, width);
    case 'H': return Digits(time.hour, width);
    // Hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 % 12 + 1 = 1.
    case 'h': return Digits((time.hour + 11) % 12 + 1, width);
    case 'm': return Digits(time.minute, width);
    case 's': return Digits(time.second, width);
    case 't': return time.hour < 12 ? "AM" : "PM";
    default: return std::string(width, letter);
  }
}

std::string ToText(const DateTime& time, std::string_view pattern) {
  std::string text;
  while (!pattern.empty()) {
    // The length of the run of equal characters; if it reaches the pattern's end the search gives
    // npos, and the size takes its place.
    const std::size_t width = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
    text += Field(time, pattern[0], width);
    pattern.remove_prefix(width);
  }
  return text;
}

std::string SpanText(std::int64_t start, std::int64_t stop, std::string_view pattern) {
  constexpr std::int64_t kDecades = 20LL * 365 * 86400;
  return stop - start < kDecades ? ToText(LocalTime(start), pattern) + " - " + ToText(LocalTime(stop), pattern) : "";
}

void SetTimeZone(const char* name) {
  if (name)
    setenv("TZ", name, 1);
  else
    unsetenv("TZ");
  // Needed because localtime_r may not look at TZ again by itself.
  tzset();
}
