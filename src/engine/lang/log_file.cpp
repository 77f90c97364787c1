// What a line looks like, and whether there is room for it.
#include "engine/lang/log_file.h"

#include <ctime>

#include "engine/lang/log.h"

static bool HasRoom(std::FILE* file, LogLevel level) {
  constexpr long kMost = 10 << 20, kMostErrors = 2 * kMost;                     // bytes
  return std::ftell(file) < (level >= LogLevel::Error ? kMostErrors : kMost);   // a terminal is at no place
}

static std::string TimeOfDay() {
  std::timespec now{};
  std::timespec_get(&now, TIME_UTC);
  std::tm local{};
  localtime_r(&now.tv_sec, &local);
  return Format("{0:00}:{1:00}:{2:00}.{3:000}", local.tm_hour, local.tm_min, local.tm_sec, now.tv_nsec / 1'000'000);
}

void WriteLine(std::FILE* to, const LogLine& line) {
  static constexpr const char* levels[] = {"", "warning: ", "ERROR: ", "FAULT: "};
  if (!HasRoom(to, line.level)) return;
  std::fprintf(to, "%s [%s] %s%s\n", TimeOfDay().c_str(), ToText(line.category), levels[int(line.level)],
               line.text.c_str());
  std::fflush(to);
}
