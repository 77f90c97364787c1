// A value of any kind, as screens' parameters and list entries carry it. Reading it as another type throws.
#pragma once
#include <any>
#include <string>

#include "engine/lang/ref.h"

class Any {
 public:
  Any() = default;
  Any(std::nullptr_t) {}
  Any(const char* text) : mValue(std::string(text)) {}
  template <class T>
    requires(!std::same_as<std::decay_t<T>, Any>)
  Any(T&& value) : mValue(std::forward<T>(value)) {}

  explicit operator bool() const { return mValue.has_value(); }
  template <class T>
  const T* TryGet() const { return std::any_cast<T>(&mValue); }
  template <class T>
  const T& Get() const {
    const T* value = TryGet<T>();
    if (!value) throw GameError("a value of another type");
    return *value;
  }

 private:
  std::any mValue;
};
