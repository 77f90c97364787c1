// Durations in digits and in the player's language.
#include "core/text/durations.h"

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "engine/lang.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"

// Writes spans of seconds as clock digits or as localised units, and works out countdowns.
// FormatTimeToStr picks a formatter by TimeFormat; those that name units mostly split the span
// with Parts and choose by its largest part that is not 0. The countdowns in whole seconds go by
// the servers' clock, those in floats by the client's, so values of the two kinds must not be
// mixed.
constexpr std::int64_t kMinute = 60, kHour = 3600, kDay = 86400;

namespace {
struct Parts {
  // Only the days are unbounded: 93784 gives 1 day, 2 hours, 3 minutes and 4 seconds. Negative
  // spans would give negative parts, so callers return early or clamp first.
  explicit Parts(std::int64_t time)
      : days(time / kDay), hours(time / kHour % 24), minutes(time / kMinute % 60), seconds(time % 60) {}
  std::int64_t days, hours, minutes, seconds;
};
}

static std::string Unit(std::int64_t count, const char* key) { return ToText(count) + Localise(key); }
static std::string UnitUnless0(std::int64_t count, const char* key) { return count ? Unit(count, key) : ""; }
static std::string Joined(const List<std::string>& units) {   // "1h 5m", but "1小时5分"
  std::string text;
  for (const std::string& unit : units) {
    // A blank follows only a Latin letter, and an empty unit adds none. The cast matters because
    // isalpha must not get a negative char, as bytes of UTF-8 can be.
    if (!text.empty() && !unit.empty() && std::isalpha(std::uint8_t(text.back()))) text += ' ';
    text += unit;
  }
  return text;
}

std::string GameUtil::FormatTimeToStr(std::int64_t time, TimeFormat format) {
  switch (format) {
    case TimeFormat::HM: return FormatTimerStringMinuteSecond(time);
    case TimeFormat::HMS: return FormatTimerStringClock(time);
    case TimeFormat::HMS1: return FormatTimerStringClock1(time);
    case TimeFormat::DHM_L: return FormatTimerStringClockDay(time);
    case TimeFormat::Auto: return RefreshTimeString(time, true);
    case TimeFormat::Auto2: return FormatTimerString(time);
    // Here the time is a moment in Unix seconds, not a span.
    case TimeFormat::YMDHMS: return ToText(LocalTime(time), "yyyy - MM - dd HH:mm:ss");
    // Formats without a case, such as HM_L, give an empty text.
    default: return "";
  }
}

std::string GameUtil::FormatTimerStringMinuteSecond(std::int64_t time) {
  return time <= 0 ? "00:00" : Format("{0:00}:{1:00}", time / kMinute, time % 60);
}
std::string GameUtil::FormatTimerStringClock(std::int64_t time) {
  return time <= 0 ? "0" : Format("{0}:{1:00}:{2:00}", time / kHour, time / kMinute % 60, time % 60);
}
std::string GameUtil::TimeLeft(std::int64_t Time) { return Time > 0 ? FormatTimerStringClock(Time) : ""; }
std::string GameUtil::FormatTimerStringClock1(std::int64_t time) {
  return time <= 0 ? "00:00:00" : Format("{0:00}:{1:00}:{2:00}", time / kHour, time / kMinute % 60, time % 60);
}
std::string GameUtil::FormatDayTimerString(std::int64_t time) {
  return time <= 0 ? "00:00" : Format("{0:00}:{1:00}", time / kHour, time / kMinute % 60);
}

std::string GameUtil::FormatTimerStringClockDay(std::int64_t time) {
  if (time <= 0) return "0";
  if (time <= kMinute) return Localise("ID_Second_Format", time);
  // Rounds up before splitting, so that the carry reaches the larger units: 3541 becomes 3600 and
  // reads as 1 hour and 00 minutes, not as 60 minutes.
  const Parts parts((time + kMinute - 1) / kMinute * kMinute);
  return Localise("ID_Day_Hour_Minute", parts.days, Format("{0:00}", parts.hours), Format("{0:00}", parts.minutes));
}

std::string GameUtil::RefreshTimeString(std::int64_t time, bool withSeconds) {
  // Only days round up: 86401 seconds read as 2 days, but 7199 as 1 hour.
  if (time >= kDay) return Unit((time + kDay - 1) / kDay, "ID_Day");
  if (time >= kHour) return Unit(time / kHour, "ID_Hour");
  if (time >= kMinute) return Unit(time / kMinute, "ID_Minute");
  // Without seconds, anything under a minute reads as 1 minute.
  return withSeconds ? Unit(time % 60, "ID_Second") : Unit(1, "ID_Minute");
}

std::string GameUtil::FormatTimerString(std::int64_t time) {
  if (time <= 0) return "0";
  const Parts parts(time);
  // The largest unit and the one below it, the rest cut off: 93784 shows 1 and 2, for days and
  // hours.
  if (parts.days) return Localise("ID_Timer_Day", parts.days, parts.hours);
  if (parts.hours) return Localise("ID_Timer_Hour", parts.hours, parts.minutes);
  if (parts.minutes) return Localise("ID_Timer_Minute", parts.minutes, parts.seconds);
  return Localise("ID_Timer_Second", parts.seconds);
}

std::string GameUtil::RefreshTimeStringDHMS(std::int64_t time) {
  if (time <= 0) return "0";
  // A full minute still reads as 60 seconds; minutes begin at 61.
  if (time <= kMinute) return Localise("ID_Second_Format", time);
  const Parts parts(time);
  const std::string seconds = Localise("ID_Second_Format", parts.seconds);
  // The text for days, hours and minutes has no place for seconds, so they are joined on behind
  // it.
  if (parts.days) return Joined({Localise("ID_Day_Hour_Minute", parts.days, parts.hours, parts.minutes), seconds});
  if (parts.hours) return Joined({Localise("ID_Hour_Minute", parts.hours, parts.minutes), seconds});
  return Localise("ID_Timer_Minute", parts.minutes, parts.seconds);
}

std::string GameUtil::FormatVavUzTimerString(std::int64_t time) {
  if (time <= 0) return "0";
  const Parts parts(time);
  // Only the next smaller unit may follow: 86700, a day and five minutes, reads as 1 day, because
  // its hours are 0.
  if (parts.days) return Joined({Unit(parts.days, "ID_Day"), UnitUnless0(parts.hours, "ID_Hour")});
  if (parts.hours) return Joined({Unit(parts.hours, "ID_Hour"), UnitUnless0(parts.minutes, "ID_Minute")});
  if (parts.minutes) return Joined({Unit(parts.minutes, "ID_Minute"), UnitUnless0(parts.seconds, "ID_Second")});
  return Localise("ID_Timer_Second", parts.seconds);
}

std::string GameUtil::FormatVavUzTimerString2(std::int64_t time) {
  // Unlike FormatVavUzTimerString it keeps units of 0: 65 reads as 0 hours, 1 minute and 5
  // seconds. From a day on, the seconds give way to the days.
  const Parts parts(std::max<std::int64_t>(0, time));
  if (parts.days)
    return Joined({Unit(parts.days, "ID_Day"), Unit(parts.hours, "ID_Hour"), Unit(parts.minutes, "ID_Minute")});
  return Joined({Unit(parts.hours, "ID_Hour"), Unit(parts.minutes, "ID_Minute"), Unit(parts.seconds, "ID_Second")});
}

// A month is taken as 30 days, and exactly 30 already count.
bool GameUtil::TimerMoreThanOneMonth(std::int64_t time) { return time >= 30 * kDay; }
bool GameUtil::ComputingTime(std::int64_t time, int& hour, int& minute, int& second) {
  // The outputs are set even when the time is over, to 0. Hours do not wrap at 24: 90000 gives 25.
  const bool isLeft = time > 0;
  hour = isLeft ? int(time / kHour) : 0;
  minute = isLeft ? int(time / kMinute % 60) : 0;
  second = isLeft ? int(time % 60) : 0;
  return isLeft;
}

std::int64_t GameUtil::GetTimestamp() { return gClock.UnixMilliseconds() / 1000; }
// The result is an end that DelayTimer can count down to, as both use the servers' clock.
std::int64_t GameUtil::InitTimer(std::int64_t delay) { return CurServerTime() + delay; }
std::int64_t GameUtil::DelayTimer(std::int64_t end) { return std::max<std::int64_t>(0, end - CurServerTime()); }
std::int64_t GameUtil::OffineTime(std::int64_t since) { return CurServerTime() - since; }
// `end` must come from GameTime(); the overload below compares with gClock.seconds instead.
float GameUtil::RealtimeDelayTimer(float end) { return std::max(0.f, end - GameTime()); }
float GameUtil::RealtimeDelayTimer(float span, float start) {
  // With a span of 30 begun at 100, the clock at 112 leaves 18 and at 135 gives -5. A negative
  // span gives 0 whatever the start.
  return span < 0 ? 0 : span - (float(gClock.seconds) - start);
}
