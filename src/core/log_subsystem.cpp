// Each line is written at once: a crash leaves no time for a later one.
#include "core/log_subsystem.h"

#include <execinfo.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <mutex>
#include <set>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/text/dates.h"
#include "core/versions.h"
#include "engine/lang/parse.h"

static const StartSubsystem<LogSubsystem> kStart{SubSystemType::Log};

static std::mutex gLock;        // sessions log from their threads
static List<LogLine> gFaults;   // wait for the end of the frame: the file of faults is the main thread's
static std::FILE* gFile = nullptr;

static bool IsWanted(const LogLine& line) { return line.level >= LogLevel::Error || LogSubsystem::bActiveLog; }

static void Write(std::FILE* to, const LogLine& line) {
  static constexpr const char* levels[] = {"", "warning: ", "ERROR: ", "FAULT: "};
  std::fprintf(to, "[%s] %s%s\n", ToText(line.category), levels[int(line.level)], line.text.c_str());
  std::fflush(to);
}

static void Take(const LogLine& line) {
  constexpr long kMost = 10 << 20;
  std::lock_guard lock(gLock);
  if (line.text.empty()) return;
  if (gFile && std::ftell(gFile) < kMost) Write(gFile, line);
  if (IsWanted(line)) Write(stderr, line);
  if (line.level == LogLevel::Exception) gFaults.push_back(line);
}

// Where the program was, for whoever looks into its end. Sanitizers tell it better.
static void TellOfCrash(int signal) {
  const int file = gFile ? fileno(gFile) : STDERR_FILENO;
  dprintf(file, "ended by signal %d\n", signal);
  void* calls[64];   // asking for them may end it a second time
  const int count = backtrace(calls, int(std::size(calls)));
  backtrace_symbols_fd(calls, count, file);
  std::signal(signal, SIG_DFL), std::raise(signal);
}
static void WatchForCrashes() {
  for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
    if (const auto other = std::signal(signal, TellOfCrash); other != SIG_DFL) std::signal(signal, other);
}

// The last three runs can be looked at.
static void OpenFile() {
  const auto name = [](const char* number) {
    return Format("{0}log{1}.txt", PathManager::GetPersistentPath(), number);
  };
  std::lock_guard lock(gLock);
  if (gFile) std::fclose(gFile);
  std::rename(name("-2").c_str(), name("-3").c_str());
  std::rename(name("").c_str(), name("-2").c_str());
  gFile = std::fopen(name("").c_str(), "we");
  if (gFile)
    std::fprintf(gFile, "Brackmoor %s, %s, %s\n", VERSION, gBuild, ToText(Now(), "yyyy-MM-dd HH:mm:ss").c_str());
}

static std::string FileOfToday(std::string_view name) {
  const DateTime now = Now();
  return PathManager::GetPersistentPath() + Format("{0}_{1}_{2}_{3}.log", name, now.year, now.month, now.day);
}

void LogSubsystem::Init() {
  bActiveLog = bIsWriteSelfLOG = GameManager::DebugMode();
  OpenFile();
  WatchForCrashes();
  gOnLog = Take;
  GameManager::RegisterConsoleCallback({this, &LogSubsystem::OnConsoleCallback});
}

void LogSubsystem::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  console.RegisterCommandInfo("ShowLog", "Show/Hide Log.");
  if (command == "showlog") bActiveLog = !bActiveLog;
}

void LogSubsystem::Exit() { Update(); }

void LogSubsystem::Update() {
  List<LogLine> faults;
  {
    std::lock_guard lock(gLock);
    std::swap(faults, gFaults);
  }
  for (const LogLine& line : faults) WriteLOG(ToText(Now(), "\nyyyy-MM-dd HH:mm:ss\n") + line.text);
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
