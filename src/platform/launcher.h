// The program that started the game, if one did: it installs the game's files, and can be asked to do so again. It
// passes words of the form NAME=value (core/device/command_line.h).
#pragma once
#include <string>

#include "engine/lang/list.h"

namespace Launcher {
bool IsCanReboot();   // it told where it lies
// It starts anew and brings the game up to date; this run ends. `more`: words for it, by their names.
void Reboot(const Dict<std::string, std::string>& more = {});
List<std::string> CommandLine(const Dict<std::string, std::string>& more = {});
}
