// Durations in the player's words.
#include "ui/common/durations.h"

#include "core/dates.h"
#include "engine/lang/format.h"
#include "engine/lang/localise.h"

// Hours don't wrap at a day: 90000 seconds give 25:00:00. `hours` is the number format, "D2" for
// two digits.
static std::string Clock(std::int64_t seconds, const char* hours) {
  return NumberText(seconds / 3600, hours) + Format(":{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60);
}

// Rounds up to whole minutes, so 3601 seconds count as 61 minutes: 0 days, 01 hours, 01 minutes.
static std::string DaysHoursMinutes(std::int64_t seconds) {
  if (seconds <= 60) return Format(Localise("ID_Second_Format"), seconds);
  const std::int64_t minutes = (seconds + 59) / 60;
  return Format(Localise("ID_Day_Hour_Minute"), minutes / 1440, Format("{0:D2}", minutes / 60 % 24),
                Format("{0:D2}", minutes % 60));
}

// Cuts off what is below the second unit: 90061 seconds become 1 day and 1 hour. The hours can be
// taken modulo 24 because whole days return first.
static std::string TwoUnits(std::int64_t seconds) {
  const std::int64_t hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
  if (seconds >= 86400) return Format(Localise("ID_Timer_Day"), seconds / 86400, hours);
  if (hours) return Format(Localise("ID_Timer_Hour"), hours, minutes);
  if (minutes) return Format(Localise("ID_Timer_Minute"), minutes, seconds % 60);
  return Format(Localise("ID_Timer_Second"), seconds);
}

// Only days round up: 90000 seconds are 2 days, but 7199 are 1 hour. Without seconds as a unit,
// anything below a minute reads as 1 minute, even zero.
std::string GameUtil::RefreshTimeString(std::int64_t Time, bool minimumUnitSecond) {
  const auto text = [](std::int64_t number, const char* unit) { return std::to_string(number) + Localise(unit); };
  if (Time >= 86400) return text((Time + 86399) / 86400, "ID_Day");
  if (Time >= 3600) return text(Time / 3600, "ID_Hour");
  if (Time >= 60) return text(Time / 60, "ID_Minute");
  return minimumUnitSecond ? text(Time % 60, "ID_Second") : text(1, "ID_Minute");
}

std::string GameUtil::FormatTimeToStr(std::int64_t Time, TimeFormat format) {
  // The last two formats ignore this, since they take a point in time and not a duration.
  const bool isOver = Time <= 0;
  switch (format) {
    // Minutes run past 59, as there are no hours here: 3725 gives 62:05.
    case TimeFormat::HM: return isOver ? "00:00" : Format("{0:D2}:{1:D2}", Time / 60, Time % 60);
    case TimeFormat::HM_L: return "";
    case TimeFormat::HMS: return isOver ? "0" : Clock(Time, "");
    case TimeFormat::HMS1: return isOver ? "00:00:00" : Clock(Time, "D2");
    case TimeFormat::DHM_L: return isOver ? "0" : DaysHoursMinutes(Time);
    case TimeFormat::Auto: return RefreshTimeString(Time, true);
    case TimeFormat::Auto2: return isOver ? "0" : TwoUnits(Time);
    case TimeFormat::YMDHMS: return ToText(LocalTime(Time), "yyyy - MM - dd HH:mm:ss");
    case TimeFormat::MMDDHHMM: return ToText(LocalTime(Time), "MM - dd HH:mm");
  }
  return "";
}
