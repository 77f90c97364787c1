// Finds a member's name by its value.
#include "net/codec/enumeration.h"

#include <algorithm>
#include <ranges>

std::string NameOf(Enumeration members, std::int32_t value) {
  const auto member = std::ranges::lower_bound(members, value, {}, &EnumMember::value);
  return member != members.end() && member->value == value ? member->name : std::to_string(value);
}
