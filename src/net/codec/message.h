// What a message is made of: plain structs with these types inside, and commands that know their body.
#pragma once
#include <compare>
#include <cstdint>
#include <string>

#include "engine/lang/list.h"
#include "engine/lang/ref.h"

// A text or counted bytes. Unset differs from empty, and stays off the wire.
class Text {
 public:
  Text() = default;
  Text(std::string text) : mText(std::move(text)), mIsSet(true) {}
  Text(std::string_view text) : mText(text), mIsSet(true) {}
  Text(const char* text) : mText(text), mIsSet(true) {}
  void Set(std::string_view text) {
    mText = text;
    mIsSet = true;
  }
  bool IsSet() const { return mIsSet; }
  const std::string& Get() const { return mText; }   // empty when unset
  operator const std::string&() const { return mText; }
  bool operator==(const Text&) const = default;
  friend const std::string& ToText(const Text& text) { return text.mText; }

 private:
  std::string mText;
  bool mIsSet = false;
};

// Fields that a newer server sent: kept as they came, and written back.
class UnknownFields {
 public:
  UnknownFields() = default;
  UnknownFields(const UnknownFields& other) : UnknownFields() { Append(other.Get()); }
  UnknownFields(UnknownFields&& other) noexcept : mBytes(std::exchange(other.mBytes, nullptr)) {}
  UnknownFields& operator=(UnknownFields other) noexcept {
    std::swap(mBytes, other.mBytes);
    return *this;
  }
  ~UnknownFields() { delete mBytes; }
  std::string_view Get() const { return mBytes ? std::string_view(*mBytes) : std::string_view(); }
  void Append(std::string_view bytes);

 private:
  std::string* mBytes = nullptr;   // one pointer: nearly all messages have none
};

struct Schema;   // a message's name and fields, for the codec
template <class Message>
const Schema& SchemaOf() {
  return Message::kSchema;
}

struct Command {
  std::uint8_t module, number;
  auto operator<=>(const Command&) const = default;
};
template <class Body = void>   // void: the command has no body
struct ToServer : Command {};
template <class Body = void>
struct FromServer : Command {};
