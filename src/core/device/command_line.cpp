// Looks through the words of the command line.
#include "core/device/command_line.h"

#include "engine/device/files.h"
#include "engine/lang/parse.h"

std::string ProcessCommandLine::GetCommandLineParameterValue(const std::string& key) {
  static const std::string words = Replace(ReadFile("/proc/self/cmdline").value_or(""), std::string_view("\0", 1), " ");
  return FindParameter(words, key);
}
std::string ProcessCommandLine::FindParameter(const std::string& commandLine, const std::string& key) {
  for (const std::string& word : Split(commandLine, " "))
    if (word.starts_with(key + "=")) return word.substr(key.size() + 1);
  return "";
}
