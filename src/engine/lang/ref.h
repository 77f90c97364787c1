// Counted records, and checked pointers to rows of the game's rules.
#pragma once
#include <concepts>
#include <memory>
#include <utility>

#include "engine/lang/fault.h"

// A counted record. A forward declaration is enough to keep one, copy it and let it go.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <std::same_as<T> U = T>
  Ref(U record) : mRecord(std::make_shared<T>(std::move(record))) {}
  explicit Ref(std::shared_ptr<T> record) : mRecord(std::move(record)) {}
  template <class Derived>
    requires(!std::same_as<Derived, T> && std::convertible_to<Derived*, T*>)
  Ref(const Ref<Derived>& other) : mRecord(other.Share()) {}
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!mRecord) ThrowNull("a record");
    return *mRecord;
  }
  explicit operator bool() const { return mRecord != nullptr; }
  bool operator==(const Ref&) const = default;   // the same record, not an equal one
  const std::shared_ptr<T>& Share() const { return mRecord; }
  template <class Derived>
  Ref<Derived> As() const {
    return Ref<Derived>(std::dynamic_pointer_cast<Derived>(mRecord));
  }   // none for another class

 private:
  std::shared_ptr<T> mRecord;
};

template <class T, class... Values>
Ref<T> New(Values&&... values) {
  return Ref<T>(std::make_shared<T>(std::forward<Values>(values)...));
}

// A new T, owned as its base: every owner of another type costs its own time to compile.
template <class Base, std::derived_from<Base> T, class... Values>
std::unique_ptr<Base> MakeAs(Values&&... values) {
  return std::unique_ptr<Base>(new T(std::forward<Values>(values)...));
}

// A record of the game's rules: lives for the whole run, may be missing.
template <class T>
class Row {
 public:
  Row() = default;
  explicit Row(const T* row) : mRow(row) {}
  const T* operator->() const { return &**this; }
  const T& operator*() const {
    if (!mRow) ThrowNull("a row");
    return *mRow;
  }
  explicit operator bool() const { return mRow != nullptr; }
  bool operator==(const Row&) const = default;

 private:
  const T* mRow = nullptr;
};
