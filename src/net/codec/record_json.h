// Records of the schema as JSON objects: keys are the fields' names, numbers are always there, unset texts never. The
// chat's payloads travel so.
#pragma once
#include <string>

#include "net/codec/codec.h"

std::string BytesToJson(const Schema& schema, std::string_view bytes);
std::string BytesFromJson(const Schema& schema, const std::string& json);   // throws GameError when it doesn't fit

template <class Record>
std::string ToJson(const Record& record) {
  return BytesToJson(SchemaOf<Record>(), Encode(record));
}
template <class Record>
Ref<Record> FromJson(const std::string& json) {   // none: it isn't such a record
  try {
    return Decode<Record>(BytesFromJson(SchemaOf<Record>(), json));
  } catch (const GameError&) {
    return nullptr;
  }
}
