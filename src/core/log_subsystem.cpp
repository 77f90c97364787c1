// The log of this run, its faults, and where a crash has happened.
#include "core/log_subsystem.h"

#include <execinfo.h>
#include <link.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstring>
#include <mutex>
#include <set>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/text/dates.h"
#include "core/versions.h"
#include "engine/lang/log_file.h"
#include "engine/lang/parse.h"
#include "engine/lang/thread.h"

static const StartSubsystem<LogSubsystem> kStart{SubSystemType::Log};

static std::mutex gLock;        // sessions log from their threads
static List<LogLine> gFaults;   // wait for the end of the frame: the file of faults is the main thread's
static std::FILE* gFile = nullptr;

static bool IsWanted(const LogLine& line) { return line.level >= LogLevel::Error || LogSubsystem::bActiveLog; }

static void Take(const LogLine& line) {
  std::lock_guard lock(gLock);
  if (line.text.empty()) return;
  if (gFile) WriteLine(gFile, line);
  if (IsWanted(line)) WriteLine(stderr, line);
  if (line.level == LogLevel::Exception) gFaults.push_back(line);
}

// A part of the program has several notes: a head, a name and bytes, each filled up to the part's alignment.
static std::string BuildIdIn(const char* notes, std::size_t size, std::size_t alignment) {
  const auto filled = [=](std::size_t length) { return (length + alignment - 1) / alignment * alignment; };
  for (const char* end = notes + size; notes < end;) {
    const auto& head = *reinterpret_cast<const ElfW(Nhdr)*>(notes);
    const char* bytes = notes + filled(sizeof head + head.n_namesz);
    std::string id;
    for (std::size_t i = 0; i < head.n_descsz; ++i) id += Format("{0:x2}", std::uint8_t(bytes[i]));
    if (head.n_type == NT_GNU_BUILD_ID) return id;
    notes = bytes + filled(head.n_descsz);
  }
  return "";
}
// What the linker has named this program, whose symbols are kept under the same name.
static std::string BuildId() {
  std::string id;
  const auto read = [](dl_phdr_info* program, std::size_t, void* found) {
    for (int i = 0; i < program->dlpi_phnum; ++i) {
      const auto& part = program->dlpi_phdr[i];
      const auto* notes = reinterpret_cast<const char*>(program->dlpi_addr + part.p_vaddr);
      if (part.p_type == PT_NOTE) *static_cast<std::string*>(found) += BuildIdIn(notes, part.p_memsz, part.p_align);
    }
    return 1;   // the first is the program itself, libraries follow
  };
  dl_iterate_phdr(read, &id);
  return id;
}

// Where the program was, for whoever looks into its end. Sanitizers tell it better. Whatever it stood in may hold a
// lock for good, so nothing here asks for memory or a stream.
static int gCrashFile = STDERR_FILENO;
static char gBuildLine[100];   // ready to be written
static void TellOfCrash(int signal) {
  char line[] = "ended by signal 00\n";
  line[16] = signal < 10 ? ' ' : char('0' + signal / 10);
  line[17] = char('0' + signal % 10);
  (void)!write(gCrashFile, line, sizeof line - 1);
  (void)!write(gCrashFile, gBuildLine, std::strlen(gBuildLine));
  void* calls[64];   // asking for them may end it a second time
  backtrace_symbols_fd(calls, backtrace(calls, int(std::size(calls))), gCrashFile);
  std::signal(signal, SIG_DFL);
  std::raise(signal);
}
// On a stack of its own: the usual one may be what has run out.
static void WatchForCrashes() {
  static const CrashStack mainThreads;
  std::snprintf(gBuildLine, sizeof gBuildLine, "build %s\n", BuildId().c_str());
  void* here = nullptr;
  backtrace(&here, 1);   // loads what it needs
  struct sigaction tell{};
  tell.sa_handler = TellOfCrash;
  tell.sa_flags = SA_ONSTACK;
  for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) {
    struct sigaction other{};
    sigaction(signal, nullptr, &other);
    if (other.sa_handler == SIG_DFL) sigaction(signal, &tell, nullptr);
  }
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
  gCrashFile = gFile ? fileno(gFile) : STDERR_FILENO;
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
