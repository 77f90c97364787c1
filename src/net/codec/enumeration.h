// The names of enumerations' members, for texts and logs.
#pragma once
#include <cstdint>
#include <span>
#include <string>

struct EnumMember {
  std::int32_t value;
  const char* name;
};
using Enumeration = std::span<const EnumMember>;               // by value
std::string NameOf(Enumeration members, std::int32_t value);   // its digits when no member has it
