// How long something takes or lasts, in the player's words. Seconds go in.
#pragma once
#include <cstdint>
#include <string>

enum class TimeFormat {
  HM,           // 02:05: minutes and seconds
  HM_L,         // nothing
  HMS,          // 1:02:05
  HMS1,         // 01:02:05
  DHM_L,        // days, hours and minutes, up to a minute in seconds
  Auto,         // the largest unit alone
  Auto2,        // the two largest units
  YMDHMS,       // 2026 - 01 - 31 12:00:00, of a Unix time
  MMDDHHMM,     // 01 - 31 12:00
};

namespace GameUtil {
std::string FormatTimeToStr(std::int64_t Time, TimeFormat format);
std::string RefreshTimeString(std::int64_t Time, bool minimumUnitSecond);   // days round up; false: at least "1 minute"
}
