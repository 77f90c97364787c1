// Reads the file when the first value is asked for.
#include "core/device/services.h"

#include <sys/stat.h>
#include <unistd.h>

#include <optional>
#include <set>

#include "core/device/command_line.h"
#include "core/text/edit_distance.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

// Stays without a value until the first Read. Named() tests for that and not for entries, so a
// file that names nothing is read only once.
static std::optional<Dict<std::string, std::string>> sValues;
static std::string sFault;

static std::string WhyUnreadable(const std::string& file) {
  struct stat about{};
  if (stat(file.c_str(), &about) != 0 || !S_ISREG(about.st_mode)) return "there is no such file";
  // Modes 0600 and 0400 pass; 0640 doesn't, because one bit for the group is enough to refuse the
  // file.
  const bool isSecret = about.st_uid == getuid() && (about.st_mode & (S_IRWXG | S_IRWXO)) == 0;
  return isSecret ? "" : "only its owner may read it (chmod 600)";
}
static bool IsChannelMisspelt(std::string name) {
  constexpr int kMostSlips = 2;   // "chanel", "Channel"
  return name != "channel" && EditDistance(name, "channel") <= kMostSlips;
}
static std::string TakeLine(std::string_view line) {   // what is wrong with it
  line = Trim(line);
  if (line.empty() || line.starts_with('#')) return "";
  // The first equals sign divides the line, so a value may contain more of them: "a=b=c" gives a
  // the value "b=c".
  const std::size_t equal = line.find('=');
  if (equal == line.npos) return "a line isn't name=value";
  const std::string name(Trim(line.substr(0, equal)));
  (*sValues)[name] = Trim(line.substr(equal + 1));
  // The value is stored by now, even under a misspelt name, and a name that comes twice keeps its
  // last value.
  return IsChannelMisspelt(name) ? Format("{0} is no name, channel is", name) : "";
}

void Services::Read(const std::string& file) {
  // Has to come before the early return: Named() dereferences sValues right after this call, even
  // when no file was given.
  sValues.emplace();
  sFault.clear();
  if (file.empty()) return;
  sFault = WhyUnreadable(file);
  // A faulty line doesn't stop the reading; of several faults the last one is kept.
  if (sFault.empty())
    for (const std::string& line : Split(ReadFile(file).value_or(""), "\n"))
      if (const std::string fault = TakeLine(line); !fault.empty()) sFault = fault;
  if (!sFault.empty()) LogError(App, "the services in {0} can't be used: {1}", file, sFault);
}
static const Dict<std::string, std::string>& Named() {
  if (!sValues) Services::Read(ProcessCommandLine::GetCommandLineParameterValue("SERVICES"));
  return *sValues;
}
std::string Services::Fault() {
  // Called for its effect: before the first reading sFault would be empty and look like no fault.
  Named();
  return sFault;
}
std::string Services::Value(const std::string& name) {
  const std::string* value = Named().TryGet(name);
  return value ? *value : "";
}
std::string Services::Address(const std::string& name, const std::string& path) {
  static std::set<std::string> told;   // screens ask in every frame
  const std::string address = Value(name);
  if (address.empty()) return "";
  if (IsTrustedUrl(address)) return address + path;
  // insert tells whether the address is new, so each one is logged once.
  if (told.insert(address).second) LogError(App, "{0} is left out: its address has to begin with https://", name);
  return "";
}
