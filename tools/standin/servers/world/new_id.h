// The id of a new thing of his. None had it before: a request that comes late may still mean what is gone.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
inline const NumberName kLastId{"last id of his {0}"};

template <class Things, class Thing>
std::uint32_t NewId(Room& room, const char* kind, const Things& all, std::uint32_t Thing::* id) {
  std::int64_t& last = room.Number(kLastId, kind);
  for (const auto& one : all) last = std::max(last, std::int64_t((*one).*id));
  return std::uint32_t(++last);
}
}
