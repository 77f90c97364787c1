// Starts the launcher as a process of its own.
#include "platform/launcher.h"

#include <spawn.h>

#include "core/device/command_line.h"
#include "core/device/files.h"
#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "engine/lang/localise.h"

extern char** environ;

static std::string Entrance() { return ProcessCommandLine::GetCommandLineParameterValue("ENTRANCE"); }

bool Launcher::IsCanReboot() { return !Entrance().empty() && GameUtil::FileExsit(Entrance()); }

List<std::string> Launcher::CommandLine(const Dict<std::string, std::string>& more) {
  List<std::string> words{"LAUNCHER_REBOOT=TRUE"};
  for (const auto& [name, value] : more) words.push_back(name + "=" + value);
  return words;
}

// Without a shell: a path is a path.
static bool Start(const std::string& program, List<std::string> words) {
  words.insert(words.begin(), program);
  List<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t process = 0;
  return posix_spawn(&process, program.c_str(), nullptr, nullptr, arguments.data(), environ) == 0;
}

void Launcher::Reboot() {
  if (IsCanReboot() && Start(Entrance(), CommandLine())) return GameManager::QuiteGame();
  ShowDialog(DialogData(Localise("ID_Launcher_Failed"), Localise("ID_OK"), GameManager::QuiteGame));
}
