// Calendar times of the player's zone and of UTC, and the texts that show them.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct DateTime {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  int DayOfWeek() const;   // 0 Sunday to 6 Saturday
  int DayNumber() const;   // days since 1970-01-01
  int SecondOfDay() const { return hour * 3600 + minute * 60 + second; }
  auto operator<=>(const DateTime&) const = default;
};

DateTime LocalTime(std::int64_t unixSeconds);        // summer time counts where it holds
std::int64_t UnixSecondsOf(const DateTime& local);   // fields may run over: month 13 is the next January
DateTime Now();                                      // local

// "yyyy/MM/dd HH:mm": y M d H h m s, repeated as often as digits are wanted; "tt" AM or PM; all else stands for itself.
std::string ToText(const DateTime& time, std::string_view pattern);
// "12/24 - 12/31"; what lasts for decades has no end, and no text.
std::string SpanText(std::int64_t start, std::int64_t stop, std::string_view pattern = "yyyy/MM/dd HH:mm");
std::optional<DateTime> ReadTime(
    const std::string& text);   // "2026/12/24 18:00:00", as the rules write it; none: unreadable

void SetTimeZone(const char* name);   // "Europe/Berlin"; none: the device's
