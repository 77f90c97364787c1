// Starts the launcher as a process of its own.
#include "platform/launcher.h"

#include "core/device/command_line.h"
#include "core/device/files.h"
#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "engine/device/programs.h"
#include "engine/lang/localise.h"

// Starts the launcher from the path that this process was given as ENTRANCE and then ends the
// game, or, where no such file exists or it doesn't start, shows a dialog whose button ends the
// game.
static std::string Entrance() { return ProcessCommandLine::GetCommandLineParameterValue("ENTRANCE"); }

bool Launcher::IsCanReboot() { return !Entrance().empty() && GameUtil::FileExsit(Entrance()); }

// {"A": "1"} gives LAUNCHER_REBOOT=TRUE and A=1.
List<std::string> Launcher::CommandLine(const Dict<std::string, std::string>& more) {
  List<std::string> words{"LAUNCHER_REBOOT=TRUE"};
  for (const auto& [name, value] : more) words.push_back(name + "=" + value);
  return words;
}

void Launcher::Reboot(const Dict<std::string, std::string>& more) {
  List<std::string> words = CommandLine(more);
  // The program's path has to be the first word.
  words.insert(words.begin(), Entrance());
  if (IsCanReboot() && StartProgram(words)) return GameManager::QuiteGame();
  ShowDialog(DialogData(Localise("ID_Launcher_Failed"), Localise("ID_OK"), GameManager::QuiteGame));
}
