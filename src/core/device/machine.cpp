// Reads what the system's kernel tells.
#include "core/device/machine.h"

#include <sys/utsname.h>

#include <cstdlib>
#include <filesystem>

#include "engine/device/files.h"
#include "engine/lang/parse.h"

// The kernel's file may be missing or blank; then the processor's kind, such as "x86_64", stands
// in.
std::string GetDeviceModel() {
  const std::string name(Trim(ReadFile("/sys/class/dmi/id/product_name").value_or("")));
  if (!name.empty()) return name;
  utsname system{};
  uname(&system);
  return system.machine;
}

// The line break in front keeps "Pss:" from matching inside a longer word. From "   1234 kB" atoi
// skips the blanks and stops at the unit, giving 1234; a missing line gives 0.
static int OwnMemory(const std::string& name) {
  const List<std::string> parts = Split(ReadFile("/proc/self/smaps_rollup").value_or(""), "\n" + name + ":");
  return parts.size() > 1 ? std::atoi(parts[1].c_str()) : 0;
}
int GetAppPhysicMemory() { return OwnMemory("Rss"); }
int GetAppPssMemory() { return OwnMemory("Pss"); }

int GetBatteryLevel() {
  // With an error code, a missing folder gives an empty loop instead of an exception.
  std::error_code missing;
  for (const auto& supply : std::filesystem::directory_iterator("/sys/class/power_supply", missing)) {
    int level = 0;
    if (TryParse(ReadFile(supply.path() / "capacity").value_or(""), level)) return level;
  }
  return 100;
}
