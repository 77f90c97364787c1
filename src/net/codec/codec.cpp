// The proto2 encoding. A field is a key (its number and how it is written), then a varint, or four, eight or counted
// bytes. Messages are written from their last byte to their first: a record's length is known when its turn comes.
#include "net/codec/codec.h"

#include <cstring>

#include "net/codec/schema.h"

enum Wire : std::uint32_t { kVarint = 0, kEight = 1, kCounted = 2, kOpen = 3, kClose = 4, kFour = 5 };
constexpr int kMostNested = 100;
// Small bodies can ask for large records. A body may need this much memory, and so much more for each of its bytes.
constexpr std::size_t kFreeMemory = 65536, kMemoryPerByte = 40;

// Refs look alike whatever they lead to. So one piece of code serves the records of all types; this file is compiled
// without the assumption that different types never share memory.
using AnyRecord = Ref<std::byte>;

namespace {
class Writer {
 public:
  std::string Take() && {
    mBytes.erase(0, mStart);
    return std::move(mBytes);
  }
  std::size_t Size() const { return mBytes.size() - mStart; }

  void Bytes(std::string_view bytes) {
    std::memcpy(Room(bytes.size()), bytes.data(), bytes.size());
  }
  void Varint(std::uint64_t value) {
    const int count = value < 128 ? 1 : (std::bit_width(value) + 6) / 7;
    char* out = Room(count);
    for (; value > 127; value >>= 7) *out++ = static_cast<char>(value | 128);
    *out = static_cast<char>(value);
  }
  void Key(const Field& field, Wire wire) { Varint(std::uint32_t{field.number} << 3 | wire); }

 private:
  char* Room(std::size_t count) {
    if (count > mStart) Grow(count);
    mStart -= count;
    return mBytes.data() + mStart;
  }
  void Grow(std::size_t count) {
    const std::size_t more = std::max(count, mBytes.size());
    std::string bytes(mBytes.size() + more, '\0');
    std::memcpy(bytes.data() + mStart + more, mBytes.data() + mStart, Size());
    mBytes = std::move(bytes);
    mStart += more;
  }
  std::string mBytes = std::string(256, '\0');          // written from the end
  std::size_t mStart = mBytes.size();
};

template <class T>
T Load(const void* value) {
  T loaded;
  std::memcpy(&loaded, value, sizeof loaded);           // also from an enumeration
  return loaded;
}

void WriteNumber(Writer& out, const Field& field, std::uint64_t number) {
  if (field.rule == Rule::Optional && number == 0) return;
  out.Varint(number);
  out.Key(field, kVarint);
}

void WriteFloat(Writer& out, const Field& field, float number) {
  if (field.rule == Rule::Optional && number == 0) return;
  out.Bytes({reinterpret_cast<const char*>(&number), sizeof number});
  out.Key(field, kFour);
}

void WriteText(Writer& out, const Field& field, const Text& text) {
  if (!text.IsSet() || (field.rule == Rule::Optional && text.Get().empty())) return;
  out.Bytes(text.Get());
  out.Varint(text.Get().size());
  out.Key(field, kCounted);
}

void WriteMessage(Writer& out, const Schema& schema, const void* message);

void WriteRecord(Writer& out, const Field& field, const AnyRecord& record) {
  if (!record) return;
  const std::size_t before = out.Size();
  WriteMessage(out, *field.record, &*record);
  out.Varint(out.Size() - before);
  out.Key(field, kCounted);
}

void WriteValue(Writer& out, const Field& field, const void* value) {
  switch (field.kind) {
    case Kind::Int32: return WriteNumber(out, field, static_cast<std::int64_t>(Load<std::int32_t>(value)));
    case Kind::Uint32: return WriteNumber(out, field, Load<std::uint32_t>(value));
    case Kind::Int64:
    case Kind::Uint64: return WriteNumber(out, field, Load<std::uint64_t>(value));
    case Kind::Bool: return WriteNumber(out, field, Load<bool>(value));
    case Kind::Float: return WriteFloat(out, field, Load<float>(value));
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
  out.Bytes(reinterpret_cast<const UnknownFields*>(at + schema.unknownFields)->Get());
  for (std::size_t i = schema.fields.size(); i-- > 0;) {
    const Field& field = schema.fields[i];
    if (field.rule == Rule::Repeated) WriteListOf(out, field, at + field.offset);
    else WriteValue(out, field, at + field.offset);
  }
}

struct Reader {
  const char* at;
  const char* end;

  bool AtEnd() const { return at == end; }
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
    case kCounted: in.Take(in.Varint()); return;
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

class Decoder {
 public:
  explicit Decoder(std::size_t size) : mMemory(kFreeMemory + size * kMemoryPerByte) {}

  void Read(const Schema& schema, void* message, std::string_view bytes, int depth) {
    if (depth > kMostNested) throw GameError("a message is nested too deeply");
    Reader in{bytes.data(), bytes.data() + bytes.size()};
    char* to = static_cast<char*>(message);
    std::size_t next = 0;                               // fields come in order nearly always
    while (!in.AtEnd()) {
      const char* start = in.at;
      const std::uint32_t key = in.Key();
      const Field* field = Find(schema, key >> 3, next);
      if (field && ReadValue(in, *field, key & 7, to + field->offset, depth)) continue;
      Skip(in, key, depth);
      reinterpret_cast<UnknownFields*>(to + schema.unknownFields)->Append({start, in.at});
    }
  }

 private:
  static const Field* Find(const Schema& schema, std::uint32_t number, std::size_t& next) {
    const std::size_t count = schema.fields.size();
    for (std::size_t tried = 0; tried < count; ++tried, ++next) {
      if (next == count) next = 0;
      if (schema.fields[next].number == number) return &schema.fields[next];
    }
    return nullptr;
  }

  // False when the field is written in a way that its type can't be.
  bool ReadValue(Reader& in, const Field& field, std::uint32_t wire, void* to, int depth) {
    switch (field.kind) {
      case Kind::Text:
        if (wire != kCounted) return false;
        if (field.rule == Rule::Repeated) static_cast<List<Text>*>(to)->emplace_back(in.Take(in.Varint()));
        else *static_cast<Text*>(to) = in.Take(in.Varint());
        return true;
      case Kind::Record:
        if (wire != kCounted) return false;
        ReadRecord(field, to, in.Take(in.Varint()), depth);
        return true;
      case Kind::Float: return ReadNumbers<float>(in, field, wire, to);
      case Kind::Bool: return ReadNumbers<bool>(in, field, wire, to);
      case Kind::Int32: return ReadNumbers<std::int32_t>(in, field, wire, to);
      case Kind::Uint32: return ReadNumbers<std::uint32_t>(in, field, wire, to);
      case Kind::Int64: return ReadNumbers<std::int64_t>(in, field, wire, to);
      case Kind::Uint64: return ReadNumbers<std::uint64_t>(in, field, wire, to);
    }
    return false;
  }

  void ReadRecord(const Field& field, void* to, std::string_view bytes, int depth) {
    AnyRecord& record = field.rule == Rule::Repeated ? static_cast<List<AnyRecord>*>(to)->emplace_back()
                                                     : *static_cast<AnyRecord*>(to);
    if (!record) record = Make(*field.record);
    Read(*field.record, &*record, bytes, depth + 1);
  }

  AnyRecord Make(const Schema& schema) {
    if (schema.size > mMemory) throw GameError("a message asks for too much memory");
    mMemory -= schema.size;
    return AnyRecord(std::static_pointer_cast<std::byte>(MakeMessage(schema)));
  }

  template <class T>
  static T ReadNumber(Reader& in) {
    if constexpr (std::same_as<T, float>) return Load<float>(in.Take(sizeof(float)).data());
    else return static_cast<T>(in.Varint());
  }

  template <class T>
  static bool ReadNumbers(Reader& in, const Field& field, std::uint32_t wire, void* to) {
    const bool isPacked = field.rule == Rule::Repeated && wire == kCounted;
    if (!isPacked && wire != (std::same_as<T, float> ? kFour : kVarint)) return false;
    if (field.rule != Rule::Repeated) {
      const T number = ReadNumber<T>(in);
      std::memcpy(to, &number, sizeof number);          // also into an enumeration
      return true;
    }
    auto& list = *static_cast<List<T>*>(to);
    if (!isPacked) return list.push_back(ReadNumber<T>(in)), true;
    const std::string_view packed = in.Take(in.Varint());
    for (Reader entries{packed.data(), packed.data() + packed.size()}; !entries.AtEnd();)
      list.push_back(ReadNumber<T>(entries));
    return true;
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
  return std::move(out).Take();
}

void Decode(const Schema& schema, void* message, std::string_view bytes) {
  Decoder(bytes.size()).Read(schema, message, bytes, 1);
}
