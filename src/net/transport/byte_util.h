// Numbers and texts as they travel and as files keep them: little-endian. Reading past the end throws GameError.
#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/lang/fault.h"

namespace ByteUtil {

static_assert(std::endian::native == std::endian::little);

inline std::string_view Take(std::string_view bytes, std::size_t& offset, std::size_t count) {
  if (offset > bytes.size() || count > bytes.size() - offset) throw GameError("bytes end early");
  offset += count;
  return bytes.substr(offset - count, count);
}
template <class Number>
Number Read(std::string_view bytes, std::size_t& offset) {
  Number number;
  std::memcpy(&number, Take(bytes, offset, sizeof number).data(), sizeof number);
  return number;
}
template <class Number>
Number ReadAt(std::string_view bytes, std::size_t offset) {
  return Read<Number>(bytes, offset);
}
template <class Number>
void Append(std::string& bytes, std::type_identity_t<Number> number) {
  bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

// Each moves the offset past what it read.
inline std::int16_t BytesToShort(std::string_view bytes, std::size_t& offset) {
  return Read<std::int16_t>(bytes, offset);
}
inline std::int32_t BytesToInt(std::string_view bytes, std::size_t& offset) {
  return Read<std::int32_t>(bytes, offset);
}
inline std::int64_t BytesToLong(std::string_view bytes, std::size_t& offset) {
  return Read<std::int64_t>(bytes, offset);
}
inline float BytesToFloat(std::string_view bytes, std::size_t& offset) { return Read<float>(bytes, offset); }
// A counted text; at the very end of the bytes an empty one.
inline std::string ToUTF8String(std::string_view bytes, std::size_t& offset) {
  if (offset >= bytes.size()) return "";
  const std::int32_t count = BytesToInt(bytes, offset);
  if (count < 0) throw GameError("a text of negative length");
  return std::string(Take(bytes, offset, count));
}

}   // namespace ByteUtil
