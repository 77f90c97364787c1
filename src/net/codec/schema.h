// The tables that describe messages to the codec. Generated sources fill them.
#pragma once
#include <cstddef>
#include <memory>
#include <span>

#include "net/codec/enumeration.h"
#include "net/codec/message.h"

enum class Kind : std::uint8_t { Int32, Int64, Uint32, Uint64, Bool, Float, Text, Record };
enum class Rule : std::uint8_t { Required, Optional, Repeated };   // optional: not written while it is 0, false or ""

// Reaches the records of one field, a Ref or a list of them, without knowing their type.
struct RecordField {
  const Schema* schema;
  void* (*open)(void* field);                           // the record to read into; lists get a new one
  std::size_t (*count)(const void* field);
  const void* (*at)(const void* field, std::size_t index);   // may be none
};

struct Field {
  std::uint16_t number;
  Rule rule;
  Kind kind;
  std::uint32_t offset;
  const char* name;
  const RecordField* record = nullptr;                  // for records
  Enumeration members{};                                // for enumerations, whose kind is Int32
};

struct Schema {
  const char* name;                                     // "PROTO_ROLE.TSM_EXP"
  std::span<const Field> fields;                        // by number
  std::uint32_t size;
  std::uint32_t unknownFields;                          // their offset
  std::shared_ptr<void> (*make)();
};

template <class T>
std::shared_ptr<void> Make() { return std::make_shared<T>(); }

template <class T>
inline constexpr RecordField kRecord{
    &T::kSchema,
    [](void* field) -> void* {
      auto& record = *static_cast<Ref<T>*>(field);
      if (!record) record = New<T>();
      return &*record;
    },
    [](const void* field) -> std::size_t { return *static_cast<const Ref<T>*>(field) ? 1 : 0; },
    [](const void* field, std::size_t) -> const void* { return static_cast<const Ref<T>*>(field)->Share().get(); }};

template <class T>
inline constexpr RecordField kRecords{
    &T::kSchema,
    [](void* field) -> void* { return &*static_cast<List<Ref<T>>*>(field)->emplace_back(New<T>()); },
    [](const void* field) { return static_cast<const List<Ref<T>>*>(field)->size(); },
    [](const void* field, std::size_t index) -> const void* {
      return (*static_cast<const List<Ref<T>>*>(field))[index].Share().get();
    }};
