// Four letters stand for three bytes; "=" fills up the last four.
#include "engine/lang/base64.h"

#include <cstdint>

constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// After two "=" are taken off the end, another one is no letter of kLetters and makes it fail.
// Bits left over at the end are dropped.
std::optional<std::string> FromBase64(std::string_view text) {
  if (text.size() % 4 != 0) return std::nullopt;
  for (int i = 0; i < 2 && text.ends_with('='); ++i) text.remove_suffix(1);
  std::string bytes;
  std::uint32_t bits = 0;
  int count = 0;   // of the bits that aren't written yet
  for (const char letter : text) {
    const std::size_t value = kLetters.find(letter);
    if (value == kLetters.npos) return std::nullopt;
    bits = bits << 6 | std::uint32_t(value);
    count += 6;
    // The char keeps the lowest eight bits, so those written before may stay above them.
    if (count >= 8) bytes += char(bits >> (count -= 8));
  }
  return bytes;
}
std::string ToBase64(const std::string& bytes) {
  std::string text;
  std::uint32_t bits = 0;
  int count = 0;
  for (const char byte : bytes) {
    bits = bits << 8 | std::uint8_t(byte);
    count += 8;
    while (count >= 6) text += kLetters[bits >> (count -= 6) & 63];
  }
  // One byte leaves 2 bits, moved up by 4 to fill a letter; two bytes leave 4, moved up by 2.
  if (count > 0) text += kLetters[bits << (6 - count) & 63];
  text.append((4 - text.size() % 4) % 4, '=');
  return text;
}
