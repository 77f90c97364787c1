// Days, weeks and periods of the player's calendar. All times are Unix seconds.
#pragma once
#include <cstdint>
#include <string>

#include "core/text/dates.h"

namespace GameUtil {
inline DateTime GetTime(std::int64_t timeStamp) { return LocalTime(timeStamp); }
inline DateTime TimeSpanToDateTime(std::int64_t span) { return LocalTime(span); }
inline std::int64_t ConvertDateTimeInt(const DateTime& time) { return UnixSecondsOf(time); }

std::int64_t GetDayStartTimestamp(std::int64_t timeStamp);
std::int64_t GetWeekStartTimestamp(std::int64_t timeStamp);   // weeks begin on Monday
std::int64_t GetMonthStartTimestamp(std::int64_t timeStamp);
std::int64_t GetMonthEndTimestamp(std::int64_t timeStamp);   // the start of the next
std::int64_t GetYearStartTimestamp(std::int64_t timeStamp);
std::int64_t GetYearEndTimestamp(std::int64_t timeStamp);

// The period that runs now, by the servers' clock. 1 day, 2 week, 3 month, 4 year; 7, 9, 99 and 999: periods of `param`
// minutes, seconds, hours and days that began at StartTime.
void GetStartAndEndTimestamp(int timeType, std::uint32_t& startTime, std::uint32_t& endTime, std::uint32_t param);

bool IsSameDay(std::int64_t time1, std::int64_t time2);
int IsTheWeek(std::int64_t curTime);                               // 0 Sunday to 6 Saturday
int DelayDayTimer(std::int64_t startTime, std::int64_t endTime);   // days between their dates
int DaysSince(std::int64_t start, std::int64_t now);   // a day of an event begins at the hour at which the event began
// Whether it is that day of the week (-1: any) and between those times of day.
bool TheTimeSpan(int week, const std::string& min, const std::string& max,
                 std::int64_t curTime);                               // "18:30", `max` not included
bool TheTimeSpan(int week, int min, int max, std::int64_t curTime);   // seconds of the day, both included
bool IsNight();                                                       // before 6 and from 18 o'clock on
bool IsNewYear();                                                     // the rules say when
}
