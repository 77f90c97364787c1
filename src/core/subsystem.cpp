// The register of subsystems, and their names.
#include "core/subsystem.h"

#include <cxxabi.h>

// Turns a type into a readable class name, and keeps the map of makers that StartSubsystem fills.
std::string ClassName(const std::type_info& type) {
  const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                         std::free);
  const std::string full = name ? name.get() : type.name();
  const std::string local = "(anonymous namespace)::";
  return full.starts_with(local) ? full.substr(local.size()) : full;
}

// Made on first use, since StartSubsystem objects in other files may register before this file's
// globals are set up.
std::map<SubSystemType, SubsystemMaker>& SubsystemMakers() {
  static std::map<SubSystemType, SubsystemMaker> makers;
  return makers;
}
