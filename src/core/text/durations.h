// Texts of durations in seconds, and countdowns. What is over reads "0" or "00:00".
#pragma once
#include <cstdint>
#include <string>

enum class TimeFormat { HM, HM_L, HMS, HMS1, DHM_L, Auto, Auto2, YMDHMS };

namespace GameUtil {
std::string FormatTimeToStr(std::int64_t time, TimeFormat format);
std::string FormatTimerStringMinuteSecond(std::int64_t time);               // 62:05
std::string FormatTimerStringClock(std::int64_t time);                      // 1:02:05
std::string TimeLeft(std::int64_t time);                                    // the same; empty: none is left
std::string FormatTimerStringClock1(std::int64_t time);                     // 01:02:05
std::string FormatDayTimerString(std::int64_t time);                        // 01:02, hours and minutes
std::string FormatTimerStringClockDay(std::int64_t time);                   // days, hours and minutes, rounded up
std::string RefreshTimeString(std::int64_t time, bool minimumUnitSecond);   // one unit; days are rounded up
std::string FormatTimerString(std::int64_t time);                           // two units
std::string RefreshTimeStringDHMS(std::int64_t time);                       // down to the second
std::string FormatVavUzTimerString(std::int64_t time);                      // one or two units, none of them 0
std::string FormatVavUzTimerString2(std::int64_t time);                     // always three units
bool TimerMoreThanOneMonth(std::int64_t time);
bool ComputingTime(std::int64_t time, int& mHour, int& mMinute, int& second);   // its parts; false: it is over

std::int64_t GetTimestamp();                        // Unix seconds, by the device
std::int64_t InitTimer(std::int64_t delayTime);     // when that many seconds will be over
std::int64_t DelayTimer(std::int64_t endTime);      // seconds left, at least 0
std::int64_t OffineTime(std::int64_t offineTime);   // seconds since then
float RealtimeDelayTimer(float endTime);            // seconds left until a time of GameTime(), at least 0
float RealtimeDelayTimer(
    float endTime, float startTime);   // of a span that began then, by the client's clock; below 0 once it is over
}
