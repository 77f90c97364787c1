// Composite formats and number formats, free of the machine's locale.
#include "engine/lang/format.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

#include "engine/lang/fault.h"
#include "engine/lang/figures.h"

namespace {
std::string Digits(double number, int decimals) {   // half away from zero, as players expect of a price
  // Room for the 309 digits that the largest double has in front of its point, a sign, the point
  // and the 30 decimals that Real allows behind a letter.
  char text[400];
  const double scale = std::pow(10.0, decimals), moved = number * scale;
  // 1.005 * 100 comes out as 100.49999999999999; the nudge by 1e-15 of its size lifts it over the
  // half, so the text is "1.01" and not "1.00". From 1e15 on, only to_chars rounds.
  if (std::abs(moved) < 1e15) number = std::round(moved + std::copysign(std::abs(moved) * 1e-15, moved)) / scale;
  const auto end = std::to_chars(text, text + sizeof text, number, std::chars_format::fixed, decimals).ptr;
  std::string written(text, end);
  // -0.001 with two decimals would read "-0.00"; a minus before nothing but zeros goes.
  return written.find_first_not_of("-0.") == written.npos && written[0] == '-' ? written.substr(1) : written;
}

// Groups of three, and only in front of the point: "-1234.5" has its point at 5 and gives
// "-1,234.5".
std::string Grouped(std::string digits) {
  const std::size_t first = digits[0] == '-', point = std::min(digits.find('.'), digits.size());
  for (std::size_t i = point; i > first + 3;) digits.insert(i -= 3, ",");
  return digits;
}

// The width counts what stands in front of the point, and zeros go behind the minus: "-5" with
// width 3 gives "-005".
std::string Padded(std::string digits, std::size_t width) {
  const std::size_t first = digits.starts_with('-'), point = std::min(digits.find('.'), digits.size());
  if (point - first < width) digits.insert(first, width - (point - first), '0');
  return digits;
}

// A pattern of '0' (always a digit), '#' (a digit if there is one), a point, and literal text round them.
std::string ByPattern(double number, std::string_view pattern) {
  // Cuts the pattern in three: literal text, the places from the first 0 or # on, and literal text
  // again.
  const std::size_t start = std::min(pattern.find_first_of("0#"), pattern.size());
  const std::size_t end = std::min(pattern.find_first_not_of("0#.,", start), pattern.size());
  const std::string_view places = pattern.substr(start, end - start);
  const std::size_t point = std::min(places.find('.'), places.size());
  std::size_t whole = 0, fixed = 0;
  // A 0 demands its digit, while a # behind the point only allows one. 1.5 as "0.0#" is first
  // written "1.50"; fixed is 1, so one zero goes again.
  for (std::size_t i = 0; i < places.size(); ++i) (i < point ? whole : fixed) += places[i] == '0';
  // The sign itself stays as literal text: 0.25 as "0%" gives "25%".
  if (pattern.find('%') != pattern.npos) number *= 100;
  std::string digits = Digits(number, point < places.size() ? int(places.size() - point - 1) : 0);
  if (const std::size_t written = digits.find('.'); written != digits.npos) {
    while (digits.size() > written + 1 + fixed && digits.back() == '0') digits.pop_back();
    // 3 as "0.##" is down to "3." here.
    if (digits.back() == '.') digits.pop_back();
  }
  // Only a comma in front of the point asks for groups; without one, npos is not below point.
  if (places.find(',') < point) digits = Grouped(digits);
  // So "#.0" writes 0.5 as ".5", and "#" writes 0 as nothing.
  if (whole == 0 && digits.starts_with("0")) digits.erase(0, 1);
  return std::string(pattern.substr(0, start)) + Padded(digits, whole) + std::string(pattern.substr(end));
}

// Stays in the number's own type: 0.1f gives "0.1", where a double made from it would show
// 0.10000000149011612.
std::string Shortest(auto number) {
  if (std::isnan(number)) return "NaN";
  if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
  // In this range the digits are written out; elsewhere to_chars takes the shorter of plain and
  // exponent form.
  char text[64];
  const bool plain = number == 0 || (std::abs(number) >= 1e-5 && std::abs(number) < 1e15);
  const auto end = plain ? std::to_chars(text, text + sizeof text, number, std::chars_format::fixed)
                         : std::to_chars(text, text + sizeof text, number);
  return std::string(text, end.ptr);
}

std::string Real(auto number, std::string_view specifier) {
  if (specifier.empty() || specifier == kForPlayers || specifier == "g0" || specifier == "G" || std::isnan(number) ||
      std::isinf(number))
    return Shortest(number);
  // Clears the bit that tells small letters from capitals, so "f2" works like "F2".
  const char kind = specifier[0] & ~0x20;
  // Anything but digits behind the letter makes the specifier a pattern.
  const bool letter =
      (kind == 'F' || kind == 'N' || kind == 'P') && specifier.find_first_not_of("0123456789", 1) == specifier.npos;
  if (!letter) return ByPattern(number, specifier);
  const int decimals = specifier.size() > 1 ? std::min(std::atoi(std::string(specifier.substr(1)).c_str()), 30) : 2;
  if (kind == 'F') return Digits(number, decimals);
  // 0.256 as "P1" becomes 25.6, then "25.6%".
  return kind == 'N' ? Grouped(Digits(number, decimals)) : Grouped(Digits(double(number) * 100, decimals)) + "%";
}

// D and X work on the whole number itself; F, N, P and patterns go through a double, which holds
// every whole number only up to 2 to the 53rd.
std::string Integer(auto number, std::string_view specifier) {
  // Has to come first, as specifier[0] and substr(1) below need a letter.
  if (specifier.empty()) return std::to_string(number);
  if (specifier == kForPlayers) return InFours(std::to_string(number));
  const char kind = specifier[0] & ~0x20;
  const std::size_t width = std::min(std::atoi(std::string(specifier.substr(1)).c_str()), 99);
  if (kind == 'D') return Padded(std::to_string(number), width);
  if (kind != 'X') return Real(static_cast<double>(number), specifier);
  char text[20];
  // A negative number shows its two's complement in 64 bits: -1 gives sixteen times f.
  std::string digits(text, std::to_chars(text, text + sizeof text, std::uint64_t(number), 16).ptr);
  if (specifier[0] == 'X')
    for (char& digit : digits) digit = digit > '9' ? digit - 32 : digit;
  return Padded(digits, width);
}
}

std::string NumberText(double number, std::string_view specifier) { return Real(number, specifier); }
std::string NumberText(float number, std::string_view specifier) { return Real(number, specifier); }
std::string NumberText(std::int64_t number, std::string_view specifier) { return Integer(number, specifier); }
std::string NumberText(std::uint64_t number, std::string_view specifier) { return Integer(number, specifier); }

// The kind tells which member of the union holds the value. A text takes no notice of the
// specifier.
std::string FormatValue::Written(std::string_view specifier) const {
  switch (mKind) {
    case Kind::Signed: return NumberText(mSigned, specifier);
    case Kind::Unsigned: return NumberText(mUnsigned, specifier);
    case Kind::Float: return NumberText(mFloat, specifier);
    case Kind::Double: return NumberText(mDouble, specifier);
    case Kind::Text: break;
  }
  return mText;
}

// One of two words: "{0|day|days}", the first for a value of 1.
static std::string Worded(std::string_view place, std::initializer_list<FormatValue> values) {
  const std::size_t first = place.find('|'), second = place.find('|', first + 1);
  std::size_t index = 0;
  const auto read = std::from_chars(place.data(), place.data() + first, index);
  // The number has to reach right up to the bar: a blank before it, or no number at all, throws.
  if (read.ec != std::errc{} || read.ptr != place.data() + first || second == place.npos)
    throw GameError("a pattern with damaged words");
  if (index >= values.size()) ThrowRange(index, values.size());
  // Compared as text, so 1, 1.0 and the text "1" all take the first word.
  const bool isOne = values.begin()[index].Written("") == "1";
  return std::string(isOne ? place.substr(first + 1, second - first - 1) : place.substr(second + 1));
}

// One place: "{number}", "{number,width}" or "{number,width:specifier}".
static std::string Place(std::string_view place, std::initializer_list<FormatValue> values) {
  // Looked for first, so that the words may hold colons and commas.
  if (place.find('|') != place.npos) return Worded(place, values);
  // A comma behind the colon belongs to the specifier: "0:#,0" has no width.
  const std::size_t colon = std::min(place.find(':'), place.size()), comma = std::min(place.find(','), colon);
  std::size_t index = 0;
  const auto read = std::from_chars(place.data(), place.data() + comma, index);
  if (read.ec != std::errc{} || read.ptr != place.data() + comma) throw GameError("a pattern with a damaged place");
  if (index >= values.size()) ThrowRange(index, values.size());
  std::string text = values.begin()[index].Written(place.substr(std::min(colon + 1, place.size())));
  const int width = comma < colon ? std::atoi(std::string(place.substr(comma + 1, colon - comma - 1)).c_str()) : 0;
  // A longer text isn't cut, and a width of 1000 or more is ignored. 42 with width 5 gets three
  // blanks in front, with -5 three behind.
  const std::size_t missing =
      std::abs(width) > int(text.size()) && std::abs(width) < 1000 ? std::abs(width) - text.size() : 0;
  return width < 0 ? text + std::string(missing, ' ') : std::string(missing, ' ') + text;
}

// Goes through the pattern once; what a value brings in isn't read again, so braces in it stay. A
// lone "}" is copied.
std::string FormatTexts(std::string_view pattern, std::initializer_list<FormatValue> values) {
  std::string text;
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    const char letter = pattern[i];
    // Pairs are looked for before places: "{{0}}" gives "{0}" and needs no value.
    if ((letter == '{' || letter == '}') && i + 1 < pattern.size() && pattern[i + 1] == letter) {
      text += letter;
      ++i;
    } else if (letter == '{') {
      const std::size_t end = pattern.find('}', i);
      if (end == pattern.npos) throw GameError("a pattern with an open brace");
      text += Place(pattern.substr(i + 1, end - i - 1), values);
      i = end;
    } else
      text += letter;
  }
  return text;
}
