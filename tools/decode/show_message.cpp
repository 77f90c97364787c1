// Walks a body's bytes with its schema at hand.
#include "tools/decode/show_message.h"

#include "engine/lang/format.h"
#include "net/codec/schema.h"
#include "net/codec/wire.h"

namespace {
// Prints a message body as indented text. ShowMessage finds the schema by direction and command,
// and Show walks the body key by key: a field the schema has goes to Value, any other to Unknown.
// Nested records come back to Message with a deeper indent. All lines gather in one text, so a
// body that proves damaged half way still shows what was read before.
char Digit(int value) { return static_cast<char>('0' + value); }

std::string Quoted(std::string_view text) {
  std::string quoted = "\"";
  for (const char letter : text) {
    // Where char is signed, bytes from 128 up would be negative and pass for control characters;
    // as unsigned they go through unchanged, which keeps UTF-8 readable.
    const auto byte = static_cast<unsigned char>(letter);
    if (letter == '"' || letter == '\\')
      quoted += {'\\', letter};
    else if (letter == '\n')
      quoted += "\\n";
    else if (byte < 32 || byte == 127)
      quoted += {'\\', Digit(byte / 64), Digit(byte / 8 % 8), Digit(byte % 8)};
    else
      quoted += letter;
  }
  return quoted + '"';
}

// The unsigned kinds come before the cast: 64 set bits are the largest number for them but -1 for
// a signed field.
std::string ShowNumber(const Field& field, std::uint64_t number) {
  if (field.kind == Kind::Bool) return number ? "true" : "false";
  if (!field.members.empty()) return NameOf(field.members, static_cast<std::int32_t>(number));
  if (field.kind == Kind::Uint32 || field.kind == Kind::Uint64) return std::to_string(number);
  return std::to_string(static_cast<std::int64_t>(number));
}

class Show {
 public:
  void Message(const Schema& schema, std::string_view body) {
    for (WireReader in(body); in.at != in.end;) {
      const std::uint32_t key = in.Key();
      const Field* field = FieldOf(schema, key);
      if (field)
        Value(in, *field, key & 7);
      else
        Unknown(in, key);
    }
  }
  std::string text;

 private:
  // The key holds the field's number above its lowest three bits, which tell the wire type: 42 is
  // number 5 with type 2. A repeated field also matches when only the number agrees and the value
  // is counted, as a packed list is.
  static const Field* FieldOf(const Schema& schema, std::uint32_t key) {
    for (const Field& field : schema.fields)
      if (field.key == key || (field.Number() == key >> 3 && field.rule == Rule::Repeated && (key & 7) == kCounted))
        return &field;
    return nullptr;
  }

  void Value(WireReader& in, const Field& field, std::uint32_t wire) {
    // Text and records are counted too, so they must be dealt with before a counted value is taken
    // for a packed list.
    if (field.kind == Kind::Text) return Line(field.name, Quoted(in.Counted()));
    if (field.kind == Kind::Record) return Record(field, in.Counted());
    if (wire == kCounted)   // a packed list
      for (WireReader numbers(in.Counted()); numbers.at != numbers.end;) Value(numbers, field, field.key & 7);
    else if (wire == kFour)
      Line(field.name, ToText(Load<float>(in.Take(4).data())));
    else
      Line(field.name, ShowNumber(field, in.Varint()));
  }

  // If the inner body is damaged, the error passes through here and the text ends without the
  // closing brace.
  void Record(const Field& field, std::string_view body) {
    text += mIndent + field.name + " {\n";
    mIndent += "  ";
    Message(*field.record, body);
    mIndent.resize(mIndent.size() - 2);
    text += mIndent + "}\n";
  }

  // Shows the raw bytes after the key under the field's number; for a counted value these include
  // its length.
  void Unknown(WireReader& in, std::uint32_t key) {
    const char* start = in.at;
    Skip(in, key, 1);
    Line(std::to_string(key >> 3), Quoted({start, in.at}));
  }

  void Line(const std::string& name, const std::string& value) { text += mIndent + name + ": " + value + "\n"; }

  std::string mIndent;
};
}

std::string ShowMessage(const Schema& schema, std::string_view body) {
  Show show;
  try {
    show.Message(schema, body);
  } catch (const GameError& damage) {
    show.text += Format("# {0}\n", damage.what());
  }
  return show.text;
}

std::string ShowMessage(Direction direction, Command command, std::string_view body) {
  const CommandEntry* entry = FindCommand(direction, command);
  if (entry && entry->body) return ShowMessage(*entry->body, body);
  return Format("# {0} has no known body; {1} bytes\n", NameOf(direction, command), body.size());
}
