// Texts made from patterns such as "{0}/{1:0.00}", and numbers as the game writes them.
#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

// Specifiers: "0.00" and "#0.0" (digits), "F2", "N1" (groups of three), "P1" (per cent), "X2", "D4"; none: the
// shortest.
std::string NumberText(double number, std::string_view specifier = "");
std::string NumberText(float number, std::string_view specifier = "");
std::string NumberText(std::int64_t number, std::string_view specifier = "");
std::string NumberText(std::uint64_t number, std::string_view specifier = "");

inline std::string ToText(std::string_view text) { return std::string(text); }
inline std::string ToText(float number) { return NumberText(number); }
inline std::string ToText(double number) { return NumberText(number); }
std::string ToText(std::integral auto number) { return std::to_string(number); }

// One argument of a pattern: a number, or the text of whatever has a ToText. An enumeration without one shows its
// number.
class FormatValue {
 public:
  FormatValue(std::string text) : mText(std::move(text)) {}
  FormatValue(std::int64_t number) : mKind(Kind::Signed), mSigned(number) {}
  FormatValue(std::uint64_t number) : mKind(Kind::Unsigned), mUnsigned(number) {}
  FormatValue(float number) : mKind(Kind::Float), mFloat(number) {}
  FormatValue(double number) : mKind(Kind::Double), mDouble(number) {}
  template <class T>
  FormatValue(const T& value) : FormatValue(Plain(value)) {}
  std::string Written(std::string_view specifier) const;

 private:
  template <class T>
  static auto Plain(const T& value) {
    if constexpr (std::same_as<T, bool>)
      return std::string(value ? "True" : "False");
    else if constexpr (std::unsigned_integral<T>)
      return std::uint64_t{value};
    else if constexpr (requires { ToText(value); } && !std::integral<T>)
      return std::string(ToText(value));
    else
      return static_cast<std::int64_t>(value);
  }

  enum class Kind { Text, Signed, Unsigned, Float, Double } mKind = Kind::Text;
  std::string mText;
  union {   // a variant here would cost every file a moment of its compilation
    std::int64_t mSigned = 0;
    std::uint64_t mUnsigned;
    float mFloat;
    double mDouble;
  };
};

// "{{" and "}}" stand for braces. A place without argument, or an open brace, throws GameError.
std::string FormatTexts(std::string_view pattern, std::initializer_list<FormatValue> values);
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  return FormatTexts(pattern, {FormatValue(values)...});
}
