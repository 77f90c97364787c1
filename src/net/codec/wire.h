// Reads the proto2 encoding piece by piece. A field is a key (its number and how it is written), then a varint, or
// four, eight or counted bytes.
#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <string_view>
#include <utility>

#include "engine/lang/fault.h"

enum Wire : std::uint32_t { kVarint = 0, kEight = 1, kCounted = 2, kOpen = 3, kClose = 4, kFour = 5 };
constexpr int kMostNested = 100;

template <class T>
T Load(const void* value) {
  T loaded;
  std::memcpy(&loaded, value, sizeof loaded);   // also from an enumeration
  return loaded;
}

// A varint has a number's bits in groups of seven, the lowest first; all its bytes but the last have their highest bit
// set. Those of up to eight bytes go without branches, since nobody can predict their lengths.
constexpr std::uint64_t kHighest = 0x8080808080808080;

inline std::uint64_t JoinGroups(std::uint64_t bytes) {
  bytes = (bytes & 0x007F007F007F007F) | (bytes & 0x7F007F007F007F00) >> 1;
  bytes = (bytes & 0x00003FFF00003FFF) | (bytes & 0x3FFF00003FFF0000) >> 2;
  return (bytes & 0x000000000FFFFFFF) | (bytes & 0x0FFFFFFF00000000) >> 4;
}

struct WireReader {
  const char* at;
  const char* end;
  explicit WireReader(std::string_view bytes) : at(bytes.data()), end(at + bytes.size()) {}

  [[gnu::always_inline]] std::uint64_t Varint() {
    if (end - at < 8) return LongVarint();
    const std::uint64_t bytes = Load<std::uint64_t>(at), last = ~bytes & kHighest;
    if (last == 0) return LongVarint();
    at += std::countr_zero(last) / 8 + 1;
    return JoinGroups(bytes & (last ^ (last - 1)));
  }
  [[gnu::noinline]] std::uint64_t LongVarint() {
    std::uint64_t value = 0;
    for (int shift = 0; shift < 64 && at != end; shift += 7) {
      const auto byte = static_cast<unsigned char>(*at++);
      value |= std::uint64_t(byte & 127) << shift;
      if (byte < 128) return value;
    }
    throw GameError("a damaged number in a message");
  }
  std::string_view Take(std::uint64_t count) {
    if (count > static_cast<std::uint64_t>(end - at)) throw GameError("a message ends early");
    return {std::exchange(at, at + count), static_cast<std::size_t>(count)};
  }
  std::string_view Counted() { return Take(at != end && *at >= 0 ? *at++ : Varint()); }
  std::uint32_t Key() {
    if (at != end && *at >= 8) return *at++;
    const std::uint64_t key = Varint();
    if (key >> 32 || key >> 3 == 0) throw GameError("a damaged key in a message");
    return static_cast<std::uint32_t>(key);
  }
};

// Steps over what stands behind a key.
inline void Skip(WireReader& in, std::uint32_t key, int depth) {
  switch (key & 7) {
    case kVarint: in.Varint(); return;
    case kEight: in.Take(8); return;
    case kCounted: in.Counted(); return;
    case kFour: in.Take(4); return;
    case kOpen: {
      if (depth > kMostNested) throw GameError("a message is nested too deeply");
      std::uint32_t inner;
      while ((inner = in.Key()) != ((key & ~7u) | kClose)) Skip(in, inner, depth + 1);
      return;
    }
    default: throw GameError("an unknown way of writing a field");
  }
}
