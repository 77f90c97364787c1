// A value of any kind, as screens' parameters and list entries carry it. Reading it as another type throws. Whole
// numbers of 32 bits, also enumerations, are all kept as int: asking for another of them doesn't compile.
#pragma once
#include <any>
#include <cstdint>
#include <string>

#include "engine/lang/ref.h"

template <class T>
concept Whole32 = (std::is_integral_v<T> || std::is_enum_v<T>) && sizeof(T) == 4;

class Any {
 public:
  Any() = default;
  Any(std::nullptr_t) {}
  Any(const char* text) : mValue(std::string(text)) {}
  template <class T>
    requires(!std::same_as<std::decay_t<T>, Any> && !Whole32<std::decay_t<T>>)
  Any(T&& value) : mValue(std::forward<T>(value)) {}
  template <Whole32 T>
  Any(T number) : mValue(std::int32_t(number)) {}

  explicit operator bool() const { return mValue.has_value(); }
  template <class T>
  const T* TryGet() const {
    static_assert(!Whole32<T> || std::same_as<T, std::int32_t>, "ask for an int, and make the other type from it");
    return std::any_cast<T>(&mValue);
  }
  template <class T>
  const T& Get() const {
    const T* value = TryGet<T>();
    if (!value) throw GameError("a value of another type");
    return *value;
  }

 private:
  std::any mValue;
};
