// One of the developers' commands, beside what it does:
//   const ConsoleCommand kMallFile{"MallFile", "Take malls and their entrances from a file: mallfile PATH",
//   ReadMallFile};
#pragma once
#include <string>

#include "engine/lang/list.h"

struct ConsoleCommand {
  ConsoleCommand(const char* name, const char* description, void (*run)(const List<std::string>& words));   // behind it
};
// For the console: by name, as the list of commands shows them
Dict<std::string, std::string> ConsoleCommands();
void RunConsoleCommand(const std::string& typed);   // nothing when nobody has a command of that name
