// Numbers from texts that may be wrong. Signs and blanks round the number are fine; a locale plays no part.
// Three habits, each by its name: ParseOrZero (unreadable counts as 0), TryParse (tells), ParseStrict (throws
// GameError).
#pragma once
#include <charconv>
#include <string_view>

#include "engine/lang/fault.h"
#include "engine/lang/list.h"

inline std::string_view Trim(std::string_view text) {
  const std::size_t first = text.find_first_not_of(" \t\r\n");
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

template <class Number>
bool TryParse(std::string_view text, Number& number) {
  text = Trim(text);
  if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
  Number read{};
  const auto end = std::from_chars(text.data(), text.data() + text.size(), read);
  if (end.ec != std::errc{} || end.ptr != text.data() + text.size()) return false;
  number = read;
  return true;
}
template <class Number = int>
Number ParseOrZero(std::string_view text) {
  Number number{};
  TryParse(text, number);
  return number;
}
template <class Number = int>
Number ParseStrict(std::string_view text) {
  Number number{};
  if (!TryParse(text, number)) throw GameError("a text that is no number");
  return number;
}

List<std::string> Split(std::string_view text, std::string_view separator);   // keeps empty parts
std::string Replace(std::string_view text, std::string_view from, std::string_view to);
