// The log's queue and its files.
#include "core/log_subsystem.h"

#include <cstdio>
#include <mutex>
#include <set>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/text/dates.h"
#include "engine/lang/parse.h"

static const StartSubsystem<LogSubsystem> kStart{SubSystemType::Log};

static std::mutex gLock;        // sessions log from their threads
static List<LogLine> gQueue;

static bool IsWanted(const LogLine& line) { return line.level >= LogLevel::Error || LogSubsystem::bActiveLog; }

static void Enqueue(const LogLine& line) {
  if (!IsWanted(line)) return;
  std::lock_guard lock(gLock);
  gQueue.push_back(line);
}

static List<LogLine> TakeQueue() {
  std::lock_guard lock(gLock);
  return std::exchange(gQueue, {});
}

static void Show(const LogLine& line) {
  static constexpr const char* levels[] = {"", "warning: ", "ERROR: ", "FAULT: "};
  if (!line.text.empty())
    std::fprintf(stderr, "[%s] %s%s\n", ToText(line.category), levels[int(line.level)], line.text.c_str());
}

static std::string FileOfToday(std::string_view name) {
  const DateTime now = Now();
  return PathManager::GetPersistentPath() + Format("{0}_{1}_{2}_{3}.log", name, now.year, now.month, now.day);
}

void LogSubsystem::Init() {
  bActiveLog = bIsWriteSelfLOG = GameManager::DebugMode();
  gOnLog = Enqueue;
  GameManager::RegisterConsoleCallback({this, &LogSubsystem::OnConsoleCallback});
}

void LogSubsystem::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  console.RegisterCommandInfo("ShowLog", "Show/Hide Log.");
  if (command == "showlog") bActiveLog = !bActiveLog;
}

void LogSubsystem::Exit() {
  Update();
  gOnLog = [](const LogLine& line) {   // no frame comes any more
    if (IsWanted(line)) Show(line);
  };
}

void LogSubsystem::Update() {
  for (const LogLine& line : TakeQueue()) {
    Show(line);
    if (line.level == LogLevel::Exception) WriteLOG(ToText(Now(), "\nyyyy-MM-dd HH:mm:ss\n") + line.text);
  }
}

void LogSubsystem::WriteLOG(const std::string& logString) {
  static std::set<std::string> written;
  if (written.insert(logString).second) GameUtil::SaveStringToFile(FileOfToday("Exception"), logString, true);
}

void LogSubsystem::WriteSelfLOG(const std::string& logString) {
  if (!bIsWriteSelfLOG) return;
  const std::string text = logString.starts_with('\n') ? Replace(logString, "\n", "") : logString;
  GameUtil::SaveStringToFile(FileOfToday("SelfLog"), ToText(Now(), "\n[yyyy-M-d H:m:s] ") + text, true);
}
