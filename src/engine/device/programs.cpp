#include "engine/device/programs.h"

#include <spawn.h>

extern char** environ;

int StartProgram(List<std::string> words) {
  List<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t process = 0;
  return posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0 ? process : 0;
}
