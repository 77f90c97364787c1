// Whoever has commands gets what is typed.
#include "core/console.h"

#include "core/console_command.h"
#include "core/doors/links.h"
#include "core/doors/screens.h"
#include "core/game_manager.h"
#include "engine/lang/parse.h"

// Takes what is typed along two ways that share nothing: commands by name, kept in one list for
// the whole program, and callbacks, kept by the subsystem. ConsoleOKCallback runs named commands
// first, then opens screens or follows links, and tells the callbacks last. The functions of
// GameManager only pass callbacks on to the subsystem, if there is one.
static const StartSubsystem<ConsoleSubSystem> kStart{SubSystemType::ConsoleManager};

namespace {
struct KnownCommand {
  std::string name, description;
  void (*run)(const List<std::string>& words);
};
}
static List<KnownCommand>& KnownCommands() {
  // Made at the first use, since ConsoleCommand objects in other files may be constructed before
  // the statics of this one.
  static List<KnownCommand> commands;
  return commands;
}
static std::string Lowered(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return text;
}
ConsoleCommand::ConsoleCommand(const char* name, const char* description, void (*run)(const List<std::string>&)) {
  KnownCommands().push_back({name, description, run});
}
Dict<std::string, std::string> ConsoleCommands() {
  Dict<std::string, std::string> descriptions;
  for (const KnownCommand& command : KnownCommands()) descriptions[command.name] = command.description;
  return descriptions;
}
// Case counts only behind the name: "MALLFILE /Tmp/A" finds "MallFile" and gives it "/Tmp/A"
// unchanged. The loop goes on after a hit, so commands that share a name all run.
void RunConsoleCommand(const std::string& typed) {
  List<std::string> words = Split(Trim(typed), " ");
  const std::string name = Lowered(words[0]);
  words.erase(words.begin());
  for (const KnownCommand& command : KnownCommands())
    if (Lowered(command.name) == name) Guard(command.name.c_str(), [&] { command.run(words); });
}

// Null before the manager exists. A callback registered then is dropped, not kept for later.
static Weak<ConsoleSubSystem> Console() {
  if (!GameManager::Exists()) return nullptr;
  return GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager);
}
void GameManager::RegisterConsoleCallback(const ConsoleSubSystem::ConsoleCallback& callback) {
  if (const auto console = Console()) console->RegisterCallback(callback);
}
void GameManager::UnRegisterConsoleCallback(const ConsoleSubSystem::ConsoleCallback& callback) {
  if (const auto console = Console()) console->UnRegisterCallback(callback);
}

static void Call(const ConsoleSubSystem::ConsoleCallback& callback, const std::string& command,
                 ConsoleSubSystem& console) {
  ConsoleSubSystem::Commands one;
  one += callback;
  one(command, console);
}

void ConsoleSubSystem::RegisterCallback(const ConsoleCallback& callback) {
  // One that is already there isn't greeted with the empty command again.
  if (!EnableConsole || mFuncs.Contains(callback)) return;
  Call(callback, "", *this);
  mFuncs.push_back(callback);
}
void ConsoleSubSystem::UnRegisterCallback(const ConsoleCallback& callback) {
  if (EnableConsole) std::erase(mFuncs, callback);
}
void ConsoleSubSystem::RegisterCommandInfo(const std::string& command, const std::string& description) {
  if (!mCommandsInfo.Contains(command)) mCommandsInfo.Add(command, description);
}

void ConsoleSubSystem::ConsoleOKCallback(const std::string& typed) {
  const std::string command = Lowered(typed);
  RunConsoleCommand(typed);
  // The lower-case text only decides; the name is cut from what was typed, because classes are
  // told apart by case. "OPEN ConsoleGUI" opens "ConsoleGUI".
  if (command.starts_with("open ")) OpenByName(typed.substr(5));   // any screen, by the name of its class
  if (command == "gm") OpenByName("GMConsole");
  if (command == "gmlist") OpenByName("CommonGMUILogic");
  if (command == "memoryleak") OpenByName("MemoryLeak");
  if (command.starts_with("go ")) FollowLink(command.substr(3));   // "go 104_2042": as a link in a text leads
  // Goes through a copy, since a callback may register or unregister others, which would spoil the
  // iterators of mFuncs.
  for (const ConsoleCallback& callback : List<ConsoleCallback>(mFuncs)) Call(callback, command, *this);
}

void ConsoleSubSystem::ShowConsoleGUI() {
  if (EnableConsole) OpenByName("ConsoleGUI");
}
