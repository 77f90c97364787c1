// The log: a category, a level and a text. Never pass a token, a password or a message's body.
#pragma once
#include "engine/lang/format.h"

enum LogCategory { App, Assets, Data, Net, Sound, Ui };
enum class LogLevel { Info, Warning, Error, Exception };

struct LogLine {
  LogCategory category;
  LogLevel level;
  std::string text;
};
const char* ToText(LogCategory category);
inline void (*gOnLog)(const LogLine& line) = nullptr;   // none: the line goes to standard error
void WriteLog(LogLine line);                            // from any thread

template <class... Values>
void LogInfo(LogCategory category, std::string_view pattern, const Values&... values) {
  WriteLog({category, LogLevel::Info, Format(pattern, values...)});
}
template <class... Values>
void LogWarn(LogCategory category, std::string_view pattern, const Values&... values) {
  WriteLog({category, LogLevel::Warning, Format(pattern, values...)});
}
template <class... Values>
void LogError(LogCategory category, std::string_view pattern, const Values&... values) {
  WriteLog({category, LogLevel::Error, Format(pattern, values...)});
}
