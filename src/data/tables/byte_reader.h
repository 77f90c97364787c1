// Reads the little-endian numbers and texts of table files. What ends too early throws GameError.
#pragma once
#include <cstdint>
#include <cstring>
#include <string_view>

#include "engine/lang/fault.h"

class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes) : mBytes(bytes) {}
  bool AtEnd() const { return mBytes.empty(); }
  template <class Number = std::int32_t>
  Number Read() {
    Number number;
    std::memcpy(&number, Take(sizeof number).data(), sizeof number);
    return number;
  }
  std::string_view ReadText() {   // its length in front; below 1 there are no bytes
    const auto length = Read();
    return Take(length > 0 ? length : 0);
  }

 private:
  std::string_view Take(std::size_t count) {
    if (count > mBytes.size()) throw GameError("the rules' data end too early");
    const std::string_view taken = mBytes.substr(0, count);
    mBytes.remove_prefix(count);
    return taken;
  }
  std::string_view mBytes;
};
