// Bytes of messages with a value in every field, written without the codec.
#pragma once
#include <random>
#include <set>
#include <string>

#include "net/codec/schema.h"

inline void PutVarint(std::string& out, std::uint64_t value) {
  for (; value > 127; value >>= 7) out += static_cast<char>(value | 128);
  out += static_cast<char>(value);
}

inline void PutCounted(std::string& out, std::uint32_t field, std::string_view bytes) {
  PutVarint(out, field << 3 | 2);
  PutVarint(out, bytes.size());
  out += bytes;
}

inline std::string Filled(const Schema& schema, std::mt19937& random);

// Never a default, which optional fields leave out, and only values that an enumeration has.
inline void PutValue(std::string& out, const Field& field, std::mt19937& random) {
  const std::uint32_t number = random() >> random() % 32 | 1;   // small ones are as likely as large ones
  if (field.kind == Kind::Text) return PutCounted(out, field.Number(), "text " + std::to_string(number));
  if (field.kind == Kind::Record) return PutCounted(out, field.Number(), Filled(*field.record, random));
  PutVarint(out, field.key);
  if (field.kind == Kind::Float) {
    const float value = static_cast<float>(number) / 8;
    out.append(reinterpret_cast<const char*>(&value), sizeof value);
  } else if (field.kind == Kind::Bool) PutVarint(out, 1);
  else if (!field.members.empty()) PutVarint(out, std::int64_t{field.members.back().value});
  else if (field.kind == Kind::Int32) PutVarint(out, std::int64_t{static_cast<std::int32_t>(number)});
  else if (field.kind == Kind::Uint32) PutVarint(out, number);
  else PutVarint(out, std::uint64_t{number} << 32 | number);
}

// Two entries in each list. Also tells where the fields end.
inline std::string Filled(const Schema& schema, std::mt19937& random, std::set<std::size_t>& ends) {
  std::string out;
  for (const Field& field : schema.fields)
    for (int i = 0; i < (field.rule == Rule::Repeated ? 2 : 1); ++i) {
      PutValue(out, field, random);
      ends.insert(out.size());
    }
  return out;
}
inline std::string Filled(const Schema& schema, std::mt19937& random) {
  std::set<std::size_t> ends;
  return Filled(schema, random, ends);
}
