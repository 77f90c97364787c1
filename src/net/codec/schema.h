// The tables that describe messages to the codec. Generated sources fill them.
#pragma once
#include <cstddef>
#include <memory>
#include <span>

#include "net/codec/enumeration.h"
#include "net/codec/message.h"
#include "net/codec/wire.h"

enum class Kind : std::uint8_t { Int32, Int64, Uint32, Uint64, Bool, Float, Text, Record };
enum class Rule : std::uint8_t { Required, Optional, Repeated };   // optional: not written while it is 0, false or ""

struct Field {
  std::uint16_t key;   // as on the wire: its number << 3 | how it is written
  Rule rule;
  Kind kind;
  std::uint32_t offset;
  const char* name;
  const Schema* record = nullptr;   // for records
  Enumeration members{};            // for enumerations, whose kind is Int32
  std::uint32_t Number() const { return key >> 3; }
};

struct Schema {
  const char* name;                // "PROTO_ROLE.TSM_EXP"
  std::span<const Field> fields;   // by number
  std::uint32_t size;
  std::uint32_t unknownFields;   // their offset
  void (*construct)(void* memory);
  void (*destroy)(void* message);
};
std::shared_ptr<void> MakeMessage(const Schema& schema);

template <class T>
void Construct(void* memory) {
  static_assert(alignof(T) <= 8);
  new (memory) T;
}
template <class T>
void Destroy(void* message) {
  static_cast<T*>(message)->~T();
}
