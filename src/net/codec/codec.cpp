// The proto2 encoding. Messages are written from their last byte to their first: so a record's length is known when its
// turn comes.
#include "net/codec/codec.h"

#include <cstring>

#include "engine/lang/written.h"
#include "net/codec/given_names.h"
#include "net/codec/schema.h"
#include "net/codec/wire.h"

// Small bodies can ask for large records. A body may need this much memory, and so much more for each of its bytes.
constexpr std::size_t kFreeMemory = 65536, kMemoryPerByte = 40;

// Refs look alike whatever they lead to. So one piece of code serves the records of all types; this file is compiled
// without the assumption that different types never share memory.
using AnyRecord = Ref<std::byte>;

namespace {
std::uint64_t SpreadGroups(std::uint64_t number) {
  number = (number & 0x000000000FFFFFFF) | (number & 0x00FFFFFFF0000000) << 4;
  number = (number & 0x00003FFF00003FFF) | (number & 0x0FFFC0000FFFC000) << 2;
  return (number & 0x007F007F007F007F) | (number & 0x3F803F803F803F80) << 1;
}

// Filled from its end. `at` is where the bytes written so far begin; it travels by value, to stay in a register.
class Buffer {
 public:
  char* End() const { return mBytes.get() + mSize; }
  char* MakeRoom(char* at, std::size_t count) {
    return static_cast<std::size_t>(at - mBytes.get()) < count ? Grow(at, count) : at;
  }

 private:
  char* Grow(char* at, std::size_t count) {
    const std::size_t written = End() - at, size = 2 * mSize + count;
    auto bytes = std::make_unique_for_overwrite<char[]>(size);
    std::memcpy(bytes.get() + size - written, at, written);
    mBytes = std::move(bytes);
    mSize = size;
    return End() - written;
  }
  std::size_t mSize = 65536;   // holds what a frame can carry
  std::unique_ptr<char[]> mBytes = std::make_unique_for_overwrite<char[]>(mSize);
};

[[gnu::noinline]] char* PutLongVarint(char* at, std::uint64_t number) {
  char* out = at -= (std::bit_width(number) + 6) / 7;
  for (; number > 127; number >>= 7) *out++ = static_cast<char>(number | 128);
  *out = static_cast<char>(number);
  return at;
}

[[gnu::always_inline]] inline char* PutVarint(char* at, std::uint64_t number) {
  if (number < 128) {
    *--at = static_cast<char>(number);
    return at;
  }
  if (number >> 56) return PutLongVarint(at, number);
  const std::uint64_t groups = SpreadGroups(number);
  const int unused = std::countl_zero(groups) & ~7;   // bits
  const std::uint64_t bytes = (groups | kHighest >> 8 >> unused) << unused;
  std::memcpy(at - sizeof bytes, &bytes, sizeof bytes);   // what this writes too much is replaced by what comes next
  return at - 8 + unused / 8;
}

inline char* PutNumber(Buffer& out, char* at, std::uint32_t key, std::uint64_t number) {
  at = out.MakeRoom(at, 18);   // a long number, and the eight bytes that a key may touch
  return PutVarint(PutVarint(at, number), key);
}

char* PutBytes(Buffer& out, char* at, std::string_view bytes) {
  at = out.MakeRoom(at, bytes.size()) - bytes.size();
  std::memcpy(at, bytes.data(), bytes.size());
  return at;
}

char* WriteMessage(Buffer& out, char* at, const Schema& schema, const void* message);

char* WriteBytes(Buffer& out, char* at, const Field& field, std::string_view bytes) {
  return PutNumber(out, PutBytes(out, at, bytes), field.key, bytes.size());
}

char* WriteText(Buffer& out, char* at, const Field& field, const Text& text) {
  if (!text.IsSet() || (field.rule == Rule::Optional && text.Get().empty())) return at;
  if (text.Get().find('[') != std::string::npos && MayHoldName(field))
    return WriteBytes(out, at, field, WithoutNoMarks(text.Get()));
  return WriteBytes(out, at, field, text.Get());
}

char* WriteRecord(Buffer& out, char* at, const Field& field, const AnyRecord& record) {
  if (!record) return at;
  const std::size_t before = out.End() - at;
  at = WriteMessage(out, at, *field.record, &*record);
  return PutNumber(out, at, field.key, out.End() - at - before);
}

// What the number looks like on the wire; floats are written as they are.
inline std::uint64_t NumberOf(const Field& field, const void* value) {
  switch (field.kind) {
    case Kind::Int32: return static_cast<std::int64_t>(Load<std::int32_t>(value));
    case Kind::Bool: return Load<bool>(value);
    case Kind::Int64:
    case Kind::Uint64: return Load<std::uint64_t>(value);
    default: return Load<std::uint32_t>(value);
  }
}

inline char* WriteValue(Buffer& out, char* at, const Field& field, const void* value) {
  if (field.kind == Kind::Text) return WriteText(out, at, field, *static_cast<const Text*>(value));
  if (field.kind == Kind::Record) return WriteRecord(out, at, field, *static_cast<const AnyRecord*>(value));
  const std::uint64_t number = NumberOf(field, value);
  if (field.rule == Rule::Optional && number == 0) return at;
  if (field.kind != Kind::Float) return PutNumber(out, at, field.key, number);
  at = out.MakeRoom(at, 18) - sizeof(float);
  std::memcpy(at, value, sizeof(float));
  return PutVarint(at, field.key);
}

template <class T>
char* WriteList(Buffer& out, char* at, const Field& field, const void* value) {
  const auto& list = *static_cast<const List<T>*>(value);
  for (auto entry = list.rbegin(); entry != list.rend(); ++entry) at = WriteValue(out, at, field, &*entry);
  return at;
}

char* WriteListOf(Buffer& out, char* at, const Field& field, const void* value) {
  switch (field.kind) {
    case Kind::Int32: return WriteList<std::int32_t>(out, at, field, value);
    case Kind::Uint32: return WriteList<std::uint32_t>(out, at, field, value);
    case Kind::Int64: return WriteList<std::int64_t>(out, at, field, value);
    case Kind::Uint64: return WriteList<std::uint64_t>(out, at, field, value);
    case Kind::Float: return WriteList<float>(out, at, field, value);
    case Kind::Text: return WriteList<Text>(out, at, field, value);
    case Kind::Record: return WriteList<AnyRecord>(out, at, field, value);
    case Kind::Bool: break;   // no message has a list of flags
  }
  return at;
}

char* WriteMessage(Buffer& out, char* at, const Schema& schema, const void* message) {
  const char* from = static_cast<const char*>(message);
  const std::string_view unknown = reinterpret_cast<const UnknownFields*>(from + schema.unknownFields)->Get();
  if (!unknown.empty()) at = PutBytes(out, at, unknown);
  const Field* first = schema.fields.data();
  for (const Field* field = first + schema.fields.size(); field != first;) {
    --field;
    if (field->rule == Rule::Repeated)
      at = WriteListOf(out, at, *field, from + field->offset);
    else
      at = WriteValue(out, at, *field, from + field->offset);
  }
  return at;
}

// A new entry of a list. Most lists are short: the first few entries cost one allocation.
template <class T>
auto& Append(void* field) {
  auto& list = *static_cast<List<T>*>(field);
  if (list.capacity() == 0) list.reserve(std::max<std::size_t>(1, 64 / sizeof(T)));
  return list.emplace_back();
}

template <class T>
T ReadNumber(WireReader& in) {
  if constexpr (std::same_as<T, float>)
    return Load<float>(in.Take(sizeof(float)).data());
  else
    return static_cast<T>(in.Varint());
}

template <class T>
void ReadNumberInto(WireReader& in, const Field& field, void* to) {
  const T number = ReadNumber<T>(in);
  if (field.rule != Rule::Repeated) {
    std::memcpy(to, &number, sizeof number);   // also into an enumeration
    return;
  }
  Append<T>(to) = number;
}

namespace {
class Decoder {
 public:
  explicit Decoder(std::size_t size) : mMemory(kFreeMemory + size * kMemoryPerByte) {}

  void Read(const Schema& schema, void* message, std::string_view bytes, int depth) {
    if (depth > kMostNested) throw GameError("a message is nested too deeply");
    char* to = static_cast<char*>(message);
    const Field* next = schema.fields.data();
    for (WireReader in(bytes); in.at != in.end;) {
      const char* start = in.at;
      const std::uint32_t key = in.Key();
      if (const Field* field = Find(schema, key, next)) {
        ReadValue(in, schema, *field, to + field->offset, depth);
        next = field->rule == Rule::Repeated ? field : field + 1;
      } else if (!ReadPacked(in, schema, key, to, depth)) {
        Skip(in, key, depth);
        reinterpret_cast<UnknownFields*>(to + schema.unknownFields)->Append({start, in.at});
      }
    }
  }

 private:
  // Fields come in order nearly always: the search goes round from the expected one.
  static const Field* Find(const Schema& schema, std::uint32_t key, const Field* next) {
    const Field *first = schema.fields.data(), *end = first + schema.fields.size();
    for (const Field* field = next; field != end; ++field)
      if (field->key == key) return field;
    for (const Field* field = first; field != next; ++field)
      if (field->key == key) return field;
    return nullptr;
  }

  [[gnu::always_inline]] void ReadValue(WireReader& in, const Schema& schema, const Field& field, void* to, int depth) {
    switch (field.kind) {
      case Kind::Int32: return ReadNumberInto<std::int32_t>(in, field, to);
      case Kind::Uint32: return ReadNumberInto<std::uint32_t>(in, field, to);
      case Kind::Int64: return ReadNumberInto<std::int64_t>(in, field, to);
      case Kind::Uint64: return ReadNumberInto<std::uint64_t>(in, field, to);
      case Kind::Bool: *static_cast<bool*>(to) = in.Varint() != 0; return;   // no message has a list of flags
      case Kind::Float: return ReadNumberInto<float>(in, field, to);
      case Kind::Text: return ReadText(in, schema, field, to);
      case Kind::Record: return ReadRecord(in, field, to, depth);
    }
  }

  static void ReadText(WireReader& in, const Schema& schema, const Field& field, void* to) {
    const std::string_view bytes = in.Counted();
    Text& text = field.rule == Rule::Repeated ? Append<Text>(to) : *static_cast<Text*>(to);
    if (bytes.find('[') != bytes.npos && IsGivenName(schema, field))
      text.Set(AsWritten(bytes));
    else
      text.Set(bytes);
  }

  void ReadRecord(WireReader& in, const Field& field, void* to, int depth) {
    const std::string_view bytes = in.Counted();
    AnyRecord& record = field.rule == Rule::Repeated ? Append<AnyRecord>(to) : *static_cast<AnyRecord*>(to);
    if (!record) record = Make(*field.record);
    Read(*field.record, &*record, bytes, depth + 1);
  }

  // A list of numbers may also come as one counted field.
  bool ReadPacked(WireReader& in, const Schema& schema, std::uint32_t key, char* to, int depth) {
    for (const Field& field : schema.fields) {
      if (field.Number() != key >> 3 || field.rule != Rule::Repeated || (key & 7) != kCounted) continue;
      for (WireReader numbers(in.Counted()); numbers.at != numbers.end;)
        ReadValue(numbers, schema, field, to + field.offset, depth);
      return true;
    }
    return false;
  }

  AnyRecord Make(const Schema& schema) {
    if (schema.size > mMemory) throw GameError("a message asks for too much memory");
    mMemory -= schema.size;
    return AnyRecord(std::static_pointer_cast<std::byte>(MakeMessage(schema)));
  }

  std::size_t mMemory;   // what records may still take
};
}   // namespace
}

// One allocation holds the counters and the message. Done here once: std::make_shared for each of 4,000 types takes the
// compiler minutes.
namespace {
struct Start {   // of a message, whose type only its schema knows
  std::uint64_t first;
};
template <class T>
struct Allocator {
  using value_type = T;
  const Schema* schema;
  explicit Allocator(const Schema* schema) : schema(schema) {}
  template <class U>
  Allocator(const Allocator<U>& other) : schema(other.schema) {}
  T* allocate(std::size_t) { return static_cast<T*>(::operator new(sizeof(T) - sizeof(Start) + schema->size)); }
  void deallocate(T* memory, std::size_t) { ::operator delete(memory); }
  void construct(Start* message) { schema->construct(message); }
  void destroy(Start* message) { schema->destroy(message); }
  bool operator==(const Allocator&) const = default;
};
}

std::shared_ptr<void> MakeMessage(const Schema& schema) {
  return std::allocate_shared<Start>(Allocator<Start>(&schema));
}

void UnknownFields::Append(std::string_view bytes) {
  if (bytes.empty()) return;
  if (!mBytes) mBytes = new std::string;
  *mBytes += bytes;
}

std::string Encode(const Schema& schema, const void* message) {
  thread_local Buffer buffer;
  char* start = WriteMessage(buffer, buffer.End(), schema, message);
  return std::string(start, buffer.End());
}

void Decode(const Schema& schema, void* message, std::string_view bytes) {
  Decoder(bytes.size()).Read(schema, message, bytes, 1);
}
