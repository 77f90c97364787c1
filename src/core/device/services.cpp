// Reads the file when the first value is asked for.
#include "core/device/services.h"

#include <sys/stat.h>
#include <unistd.h>

#include <optional>

#include "core/device/command_line.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

static std::optional<Dict<std::string, std::string>> sValues;

static bool IsSecret(const std::string& file) {
  struct stat about {};
  return stat(file.c_str(), &about) == 0 && about.st_uid == getuid() && (about.st_mode & (S_IRWXG | S_IRWXO)) == 0;
}
void Services::Read(const std::string& file) {
  sValues.emplace();
  if (file.empty()) return;
  if (!IsSecret(file)) return LogError(App, "{0} is left out: only its owner may read it (chmod 600)", file);
  for (const std::string& line : Split(ReadFile(file).value_or(""), "\n")) {
    const std::size_t equal = line.find('=');
    if (equal == line.npos || line.starts_with('#')) continue;
    (*sValues)[std::string(Trim(line.substr(0, equal)))] = Trim(std::string_view(line).substr(equal + 1));
  }
}
std::string Services::Value(const std::string& name) {
  if (!sValues) Read(ProcessCommandLine::GetCommandLineParameterValue("SERVICES"));
  const std::string* value = sValues->TryGet(name);
  return value ? *value : "";
}
std::string Services::Address(const std::string& name, const std::string& path) {
  const std::string address = Value(name);
  if (address.empty()) return "";
  if (!IsTrustedUrl(address)) return LogWarn(App, "the address of {0} isn't safe", name), "";
  return address + path;
}
