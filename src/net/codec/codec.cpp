// The proto2 encoding. A field is a key (its number and how it is written), then a varint, or four, eight or counted
// bytes. Messages are written from their last byte to their first: a record's length is known when its turn comes.
#include "net/codec/codec.h"

#include <cstring>

#include "net/codec/schema.h"

constexpr int kMostNested = 100;
// Small bodies can ask for large records. A body may need this much memory, and so much more for each of its bytes.
constexpr std::size_t kFreeMemory = 65536, kMemoryPerByte = 40;

// Refs look alike whatever they lead to. So one piece of code serves the records of all types; this file is compiled
// without the assumption that different types never share memory.
using AnyRecord = Ref<std::byte>;

namespace {
struct Buffer {
  std::size_t size = 65536;                             // holds what a frame can carry
  std::unique_ptr<char[]> bytes = std::make_unique_for_overwrite<char[]>(size);
};
thread_local Buffer gBuffer;

// Fills its thread's buffer from the end.
class Writer {
 public:
  std::string Written() const { return {mAt, Size()}; }
  std::size_t Size() const { return mBuffer.bytes.get() + mBuffer.size - mAt; }

  void Number(std::uint32_t key, std::uint64_t number) {
    MakeRoom(kLongestKeyAndNumber);
    Put(number);
    Put(key);
  }
  void Float(std::uint32_t key, float number) {
    MakeRoom(kLongestKeyAndNumber);
    std::memcpy(mAt -= sizeof number, &number, sizeof number);
    Put(key);
  }
  void Bytes(std::string_view bytes) {
    MakeRoom(bytes.size());
    std::memcpy(mAt -= bytes.size(), bytes.data(), bytes.size());
  }

 private:
  static constexpr std::size_t kLongestKeyAndNumber = 15;
  void Put(std::uint64_t number) {
    if (number < 128) {
      *--mAt = static_cast<char>(number);
      return;
    }
    char* out = mAt -= (std::bit_width(number) + 6) / 7;
    for (; number > 127; number >>= 7) *out++ = static_cast<char>(number | 128);
    *out = static_cast<char>(number);
  }
  void MakeRoom(std::size_t count) {
    if (static_cast<std::size_t>(mAt - mBuffer.bytes.get()) < count) Grow(count);
  }
  void Grow(std::size_t count) {
    const std::size_t size = Size();
    Buffer larger{2 * mBuffer.size + count};
    char* at = larger.bytes.get() + larger.size - size;
    std::memcpy(at, mAt, size);
    mBuffer = std::move(larger);
    mAt = at;
  }

  Buffer& mBuffer = gBuffer;
  char* mAt = mBuffer.bytes.get() + mBuffer.size;
};

template <class T>
T Load(const void* value) {
  T loaded;
  std::memcpy(&loaded, value, sizeof loaded);           // also from an enumeration
  return loaded;
}

void WriteMessage(Writer& out, const Schema& schema, const void* message);

void WriteNumber(Writer& out, const Field& field, std::uint64_t number) {
  if (number != 0 || field.rule != Rule::Optional) out.Number(field.key, number);
}

void WriteText(Writer& out, const Field& field, const Text& text) {
  if (!text.IsSet() || (field.rule == Rule::Optional && text.Get().empty())) return;
  out.Bytes(text.Get());
  out.Number(field.key, text.Get().size());
}

void WriteRecord(Writer& out, const Field& field, const AnyRecord& record) {
  if (!record) return;
  const std::size_t before = out.Size();
  WriteMessage(out, *field.record, &*record);
  out.Number(field.key, out.Size() - before);
}

void WriteValue(Writer& out, const Field& field, const void* value) {
  switch (field.kind) {
    case Kind::Int32: return WriteNumber(out, field, static_cast<std::int64_t>(Load<std::int32_t>(value)));
    case Kind::Uint32: return WriteNumber(out, field, Load<std::uint32_t>(value));
    case Kind::Int64:
    case Kind::Uint64: return WriteNumber(out, field, Load<std::uint64_t>(value));
    case Kind::Bool: return WriteNumber(out, field, Load<bool>(value));
    case Kind::Float: {
      const float number = Load<float>(value);
      if (number != 0 || field.rule != Rule::Optional) out.Float(field.key, number);
      return;
    }
    case Kind::Text: return WriteText(out, field, *static_cast<const Text*>(value));
    case Kind::Record: return WriteRecord(out, field, *static_cast<const AnyRecord*>(value));
  }
}

template <class T>
void WriteList(Writer& out, const Field& field, const void* value) {
  const auto& list = *static_cast<const List<T>*>(value);
  for (auto entry = list.rbegin(); entry != list.rend(); ++entry) WriteValue(out, field, &*entry);
}

void WriteListOf(Writer& out, const Field& field, const void* value) {
  switch (field.kind) {
    case Kind::Int32: return WriteList<std::int32_t>(out, field, value);
    case Kind::Uint32: return WriteList<std::uint32_t>(out, field, value);
    case Kind::Int64: return WriteList<std::int64_t>(out, field, value);
    case Kind::Uint64: return WriteList<std::uint64_t>(out, field, value);
    case Kind::Float: return WriteList<float>(out, field, value);
    case Kind::Text: return WriteList<Text>(out, field, value);
    case Kind::Record: return WriteList<AnyRecord>(out, field, value);
    case Kind::Bool: break;                             // no message has a list of flags
  }
}

void WriteMessage(Writer& out, const Schema& schema, const void* message) {
  const char* at = static_cast<const char*>(message);
  const std::string_view unknown = reinterpret_cast<const UnknownFields*>(at + schema.unknownFields)->Get();
  if (!unknown.empty()) out.Bytes(unknown);
  const Field* first = schema.fields.data();
  for (const Field* field = first + schema.fields.size(); field-- != first;) {
    if (field->rule == Rule::Repeated) WriteListOf(out, *field, at + field->offset);
    else WriteValue(out, *field, at + field->offset);
  }
}

struct Reader {
  const char* at;
  const char* end;
  explicit Reader(std::string_view bytes) : at(bytes.data()), end(at + bytes.size()) {}

  std::uint64_t Varint() {
    std::uint64_t value = 0;
    for (int shift = 0; shift < 64 && at != end; shift += 7) {
      const auto byte = static_cast<unsigned char>(*at++);
      value |= std::uint64_t(byte & 127) << shift;
      if (byte < 128) return value;
    }
    throw GameError("a damaged number in a message");
  }
  std::string_view Take(std::uint64_t count) {
    if (count > static_cast<std::uint64_t>(end - at)) throw GameError("a message ends early");
    return {std::exchange(at, at + count), static_cast<std::size_t>(count)};
  }
  std::string_view Counted() { return Take(Varint()); }
  std::uint32_t Key() {
    const std::uint64_t key = Varint();
    if (key >> 32 || key >> 3 == 0) throw GameError("a damaged key in a message");
    return static_cast<std::uint32_t>(key);
  }
};

void Skip(Reader& in, std::uint32_t key, int depth) {
  switch (key & 7) {
    case kVarint: in.Varint(); return;
    case kEight: in.Take(8); return;
    case kCounted: in.Counted(); return;
    case kFour: in.Take(4); return;
    case kOpen: {
      if (depth > kMostNested) throw GameError("a message is nested too deeply");
      std::uint32_t inner;
      while ((inner = in.Key()) != ((key & ~7u) | kClose)) Skip(in, inner, depth + 1);
      return;
    }
    default: throw GameError("an unknown way of writing a field");
  }
}

template <class T>
T ReadNumber(Reader& in) {
  if constexpr (std::same_as<T, float>) return Load<float>(in.Take(sizeof(float)).data());
  else return static_cast<T>(in.Varint());
}

template <class T>
void ReadNumberInto(Reader& in, const Field& field, void* to) {
  const T number = ReadNumber<T>(in);
  if (field.rule == Rule::Repeated) static_cast<List<T>*>(to)->push_back(number);
  else std::memcpy(to, &number, sizeof number);         // also into an enumeration
}

class Decoder {
 public:
  explicit Decoder(std::size_t size) : mMemory(kFreeMemory + size * kMemoryPerByte) {}

  void Read(const Schema& schema, void* message, std::string_view bytes, int depth) {
    if (depth > kMostNested) throw GameError("a message is nested too deeply");
    char* to = static_cast<char*>(message);
    const Field* next = schema.fields.data();
    for (Reader in(bytes); in.at != in.end;) {
      const char* start = in.at;
      const std::uint32_t key = in.Key();
      if (const Field* field = Find(schema, key, next)) {
        ReadValue(in, *field, to + field->offset, depth);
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

  void ReadValue(Reader& in, const Field& field, void* to, int depth) {
    switch (field.kind) {
      case Kind::Int32: return ReadNumberInto<std::int32_t>(in, field, to);
      case Kind::Uint32: return ReadNumberInto<std::uint32_t>(in, field, to);
      case Kind::Int64: return ReadNumberInto<std::int64_t>(in, field, to);
      case Kind::Uint64: return ReadNumberInto<std::uint64_t>(in, field, to);
      case Kind::Bool: return ReadNumberInto<bool>(in, field, to);
      case Kind::Float: return ReadNumberInto<float>(in, field, to);
      case Kind::Text:
        if (field.rule == Rule::Repeated) static_cast<List<Text>*>(to)->emplace_back(in.Counted());
        else static_cast<Text*>(to)->Set(in.Counted());
        return;
      case Kind::Record: return ReadRecord(in, field, to, depth);
    }
  }

  void ReadRecord(Reader& in, const Field& field, void* to, int depth) {
    const std::string_view bytes = in.Counted();
    AnyRecord& record = field.rule == Rule::Repeated ? static_cast<List<AnyRecord>*>(to)->emplace_back()
                                                     : *static_cast<AnyRecord*>(to);
    if (!record) record = Make(*field.record);
    Read(*field.record, &*record, bytes, depth + 1);
  }

  // A list of numbers may also come as one counted field.
  bool ReadPacked(Reader& in, const Schema& schema, std::uint32_t key, char* to, int depth) {
    for (const Field& field : schema.fields) {
      if (field.Number() != key >> 3 || field.rule != Rule::Repeated || (key & 7) != kCounted) continue;
      for (Reader numbers(in.Counted()); numbers.at != numbers.end;)
        ReadValue(numbers, field, to + field.offset, depth);
      return true;
    }
    return false;
  }

  AnyRecord Make(const Schema& schema) {
    if (schema.size > mMemory) throw GameError("a message asks for too much memory");
    mMemory -= schema.size;
    return AnyRecord(std::static_pointer_cast<std::byte>(MakeMessage(schema)));
  }

  std::size_t mMemory;                                  // what records may still take
};
}

// One allocation holds the counters and the message. Done here once, since std::make_shared for each of 4,000 types takes
// the compiler minutes.
namespace {
struct Holder {
  explicit Holder(const Schema& schema) : schema(schema) { schema.construct(this + 1); }
  ~Holder() { schema.destroy(this + 1); }
  alignas(std::max_align_t) const Schema& schema;
};
template <class T>
struct WithRoom {                                       // behind what is allocated
  using value_type = T;
  std::size_t room;
  explicit WithRoom(std::size_t room) : room(room) {}
  template <class U>
  WithRoom(const WithRoom<U>& other) : room(other.room) {}
  T* allocate(std::size_t) { return static_cast<T*>(::operator new(sizeof(T) + room)); }
  void deallocate(T* memory, std::size_t) { ::operator delete(memory); }
  bool operator==(const WithRoom&) const = default;
};
}

std::shared_ptr<void> MakeMessage(const Schema& schema) {
  auto holder = std::allocate_shared<Holder>(WithRoom<Holder>(schema.size), schema);
  void* message = holder.get() + 1;
  return {std::move(holder), message};
}

void UnknownFields::Append(std::string_view bytes) {
  if (bytes.empty()) return;
  if (!mBytes) mBytes = new std::string;
  *mBytes += bytes;
}

std::string Encode(const Schema& schema, const void* message) {
  Writer out;
  WriteMessage(out, schema, message);
  return out.Written();
}

void Decode(const Schema& schema, void* message, std::string_view bytes) {
  Decoder(bytes.size()).Read(schema, message, bytes, 1);
}
