// Looks through the words of the command line.
#include "core/device/command_line.h"

#include "engine/device/files.h"
#include "engine/lang/parse.h"

std::string ProcessCommandLine::GetCommandLineParameterValue(const std::string& key) {
  static const std::string words = ReadFile("/proc/self/cmdline").value_or("");
  return FindParameter(words, key, std::string_view("\0", 1));   // a file's name may have blanks
}
std::string ProcessCommandLine::FindParameter(const std::string& commandLine, const std::string& key,
                                              std::string_view between) {
  for (const std::string& word : Split(commandLine, between))
    if (word.starts_with(key + "=")) return word.substr(key.size() + 1);
  return "";
}
