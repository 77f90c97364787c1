/*
 * Starts a program directly from a list of words, looking through PATH when the first has no
 * slash, and tests the folders of PATH for an executable name.
 */
#include "engine/device/programs.h"

#include <spawn.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/lang/parse.h"

extern char** environ;

int StartProgram(List<std::string> words, int talk) {
  List<char*> arguments;
  // posix_spawnp wants writable char pointers, so these point into the by-value copy, which lives
  // until the call is over.
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  for (const int standard : {STDIN_FILENO, STDOUT_FILENO})
    if (talk >= 0) posix_spawn_file_actions_adddup2(&files, talk, standard);
  pid_t process = 0;
  const bool isStarted = posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&files);
  return isStarted ? process : 0;
}

bool HasProgram(const std::string& name) {
  const char* folders = std::getenv("PATH");
  return std::ranges::any_of(Split(folders ? folders : "", ":"), [&](const std::string& folder) {
    return access((folder + "/" + name).c_str(), X_OK) == 0;
  });
}
