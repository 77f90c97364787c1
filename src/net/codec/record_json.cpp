// Goes by the wire form of a record, which its schema describes.
#include "net/codec/record_json.h"

#include <map>
#include <nlohmann/json.hpp>

#include "engine/lang/json.h"
#include "net/codec/schema.h"
using nlohmann::ordered_json;

// Two records stand in every line of the chat, and are short there.
static const std::map<std::string_view, std::string_view>& ShortKeys(const Schema& schema) {
  // Schema names stand left, JSON keys right. A field that isn't listed keeps its schema name, and
  // so do the fields of other records.
  static const std::map<std::string_view, std::string_view> none,
      line{{"Channel", "Ch"},  {"ChatType", "Ct"},       {"RoleInfoExt", "Role"},
           {"ChatTag", "cta"}, {"ChannelId", "qunocid"}, {"VoiceContent", "vc"}},
      sender{{"RoleIcon", "I"},    {"Rank", "R"},       {"VipLevel", "VL"},     {"RoleId", "ID"},
             {"FleetName", "FN"},  {"FleetID", "FID"},  {"ServerName", "SN"},   {"FleetPos", "FP"},
             {"FleetLevel", "FL"}, {"ServerId", "SID"}, {"RoleTitleId", "RTD"}, {"RoleNumId", "RUD"}};
  const std::string_view name = schema.name;
  return name == "CHAT_SERVICE.MessageInfoExt" ? line : name == "CHAT_SERVICE.RoleInfoExt" ? sender : none;
}
// Both directions ask here for the key, so what BytesToJson writes under "Ch" is found again under
// "Ch" by BytesFromJson.
static std::string KeyOf(const Schema& schema, const Field& field) {
  const auto& keys = ShortKeys(schema);
  const auto found = keys.find(field.name);
  return found == keys.end() ? field.name : std::string(found->second);
}

// Writing

static ordered_json ReadRecord(const Schema& schema, std::string_view bytes);

// Takes exactly one value off the reader, so that a key comes next again. A nested record gets a
// reader of its own over its counted bytes and can't run into its neighbours.
static ordered_json ReadValue(const Field& field, WireReader& in) {
  switch (field.kind) {
    case Kind::Record: return ReadRecord(*field.record, in.Counted());
    case Kind::Text: return std::string(in.Counted());
    case Kind::Float: return Load<float>(in.Take(4).data());
    case Kind::Bool: return in.Varint() != 0;
    case Kind::Uint32:
    case Kind::Uint64: return in.Varint();
    // Int32 and Int64. A negative number travels as 64 bits in ten bytes: -1 has them all set, and
    // the cast turns that back into -1.
    default: return std::int64_t(in.Varint());
  }
}
static ordered_json ReadRecord(const Schema& schema, std::string_view bytes) {
  ordered_json object = ordered_json::object();
  for (WireReader in(bytes); in.at != in.end;) {
    const std::uint32_t key = in.Key();
    // The whole key must match, not just the field's number: 8 is field 1 as a varint, 10 is field
    // 1 as counted bytes. Where the schema has 8, a 10 is skipped as unknown.
    const auto field =
        std::find_if(schema.fields.begin(), schema.fields.end(), [&](const Field& one) { return one.key == key; });
    if (field == schema.fields.end()) {
      Skip(in, key, 1);
      continue;
    }
    ordered_json value = ReadValue(*field, in);
    // The first push_back turns the new null entry into an array, so a repeated field without
    // elements gets no key. Of a single field that comes twice, the last value stays.
    if (field->rule == Rule::Repeated)
      object[KeyOf(schema, *field)].push_back(std::move(value));
    else
      object[KeyOf(schema, *field)] = std::move(value);
  }
  return object;
}
std::string BytesToJson(const Schema& schema, std::string_view bytes) { return JsonText(ReadRecord(schema, bytes)); }

// Reading

static void PutVarint(std::string& bytes, std::uint64_t value) {
  // Seven bits at a time, the lowest first: 300 gives 0xAC (44 with the highest bit set), then
  // 0x02. Zero still takes one byte.
  for (; value > 127; value >>= 7) bytes += char(value | 128);
  bytes += char(value);
}
static void PutCounted(std::string& bytes, std::string_view content) {
  PutVarint(bytes, content.size());
  bytes += content;
}
static std::string WriteRecord(const Schema& schema, const ordered_json& object, int depth);

static void WriteValue(std::string& bytes, const Field& field, const ordered_json& value, int depth) {
  // This must come before the key is written: a key without its value would damage the record.
  if (value.is_null()) return;
  PutVarint(bytes, field.key);
  if (field.kind == Kind::Record)
    PutCounted(bytes, WriteRecord(*field.record, value, depth + 1));
  else if (field.kind == Kind::Text)
    PutCounted(bytes, value.get<std::string>());
  else if (field.kind == Kind::Float) {
    const float number = value.get<float>();
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
  } else if (value.is_boolean())
    PutVarint(bytes, value.get<bool>());
  else if (value.is_number_unsigned())
    PutVarint(bytes, value.get<std::uint64_t>());
  else
    PutVarint(bytes, std::uint64_t(value.get<std::int64_t>()));
}
static std::string WriteRecord(const Schema& schema, const ordered_json& object, int depth) {
  // The outermost record has depth 0, so a record at depth 100 still passes and one at 101 throws.
  if (!object.is_object() || depth > kMostNested) throw GameError("JSON that is no record");
  std::string bytes;
  // Goes by the schema, not by the object: the order of the JSON's keys doesn't matter, and keys
  // that the schema lacks are dropped.
  for (const Field& field : schema.fields) {
    const auto value = object.find(KeyOf(schema, field));
    if (value == object.end()) continue;
    if (field.rule != Rule::Repeated)
      WriteValue(bytes, field, *value, depth);
    else if (value->is_array())
      for (const ordered_json& one : *value) WriteValue(bytes, field, one, depth);
  }
  return bytes;
}
std::string BytesFromJson(const Schema& schema, const std::string& json) {
  try {
    return WriteRecord(schema, ParseOrderedJson(json), 0);
  } catch (const ordered_json::exception& damage) {
    // A value of the wrong type throws the library's own exception, but FromJson catches only
    // GameError.
    throw GameError(damage.what());
  }
}
