// Texts made from patterns such as "{0}/{1:0.00}", and numbers as the game writes them.
#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

// Specifiers: "0.00" and "#0.0" (digits), "F2", "N1" (groups of three), "P1" (per cent), "X2", "D4"; none: the shortest.
std::string NumberText(double number, std::string_view specifier = "");
std::string NumberText(float number, std::string_view specifier = "");
std::string NumberText(std::int64_t number, std::string_view specifier = "");
std::string NumberText(std::uint64_t number, std::string_view specifier = "");

inline std::string ToText(std::string_view text) { return std::string(text); }
inline std::string ToText(float number) { return NumberText(number); }
inline std::string ToText(double number) { return NumberText(number); }
std::string ToText(std::integral auto number) { return std::to_string(number); }

// One argument of a pattern: a number, or the text of whatever has a ToText. An enumeration without one shows its number.
class FormatValue {
 public:
  template <class T>
  FormatValue(const T& value) {
    if constexpr (std::same_as<T, bool>) mValue = value ? "True" : "False";
    else if constexpr (std::unsigned_integral<T>) mValue = std::uint64_t{value};
    else if constexpr (std::integral<T>) mValue = std::int64_t{value};
    else if constexpr (std::floating_point<T>) mValue = value;
    else if constexpr (requires { ToText(value); }) mValue = std::string(ToText(value));
    else mValue = static_cast<std::int64_t>(value);
  }
  std::string Written(std::string_view specifier) const;

 private:
  std::variant<std::string, std::int64_t, std::uint64_t, float, double> mValue;
};

// "{{" and "}}" stand for braces. A place without argument, or an open brace, throws GameError.
std::string FormatTexts(std::string_view pattern, std::initializer_list<FormatValue> values);
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  return FormatTexts(pattern, {FormatValue(values)...});
}
