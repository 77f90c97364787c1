// The servers' calendar: days begin at five in the morning.
#pragma once
#include <cstdint>
#include <string>

namespace standin {
// A price that has risen by the clock alone stays as it was for so many seconds: whoever asks may have seen the old
// one.
constexpr std::int64_t kOnTheWay = 5;

std::int64_t MorningOf(std::int64_t time);                        // when its day began
std::int64_t MidnightOf(std::int64_t time);                       // when its date began
std::int64_t MondayOf(std::int64_t time);                         // when its week began
int WeekdayOf(std::int64_t time);                                 // 0 Sunday to 6 Saturday, from midnight on
int SecondsOfDay(std::int64_t time);                              // since midnight
int NightsBetween(std::int64_t start, std::int64_t end);          // by the calendar: how often it was midnight
int MorningsBetween(std::int64_t start, std::int64_t end);        // how often a new day began
int DaysBetween(std::int64_t start, std::int64_t end);            // of 24 hours each
std::int64_t WeeksLater(std::int64_t time, std::int64_t least);   // the first from then on: same weekday, same hour
// "tomorrow", "Sunday 20:00", "21:30", "3 weeks": the next such moment. A day alone means its morning. Throws
// GameError.
std::int64_t Later(std::int64_t time, const std::string& words);
std::int64_t TimeIn(const std::string& rule);   // "2026/10/01 10:00:00"
}
