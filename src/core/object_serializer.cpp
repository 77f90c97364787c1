// Numbers take four bytes, the low one first; a text follows its length in two bytes, a list its count in four.
#include "core/object_serializer.h"

#include <strings.h>

// Turns records into bytes and back with one DeclareFields for both ways: each Pass appends to
// mWritten or takes from mFrom. Bytes that run short don't throw; they clear mFits, and
// SerializeObjFromBytes then drops the object.
constexpr std::size_t kMostBytes = 512;

static std::map<std::string, AnySerializedClass::Make>& Classes() {
  // Made on first use, so that static SerializedClass objects in other files can register in
  // whatever order they are constructed.
  static std::map<std::string, AnySerializedClass::Make> classes;
  return classes;
}
AnySerializedClass::AnySerializedClass(const std::type_info& type, Make make) { Classes()[ClassName(type)] = make; }

std::string ObjectSerializer::SerializeObjToBytes(SerializedObject& object) {
  Fields fields;
  object.DeclareFields(fields);
  if (fields.Written().size() > kMostBytes) throw GameError("a record of more than 512 bytes");
  return fields.Written();
}

Ref<SerializedObject> ObjectSerializer::SerializeObjFromBytes(const std::string& className, std::string_view bytes) {
  const auto make = Classes().find(className);
  if (make == Classes().end() || bytes.size() > kMostBytes) return nullptr;
  Ref<SerializedObject> object = make->second();
  Fields fields(bytes);
  object->DeclareFields(fields);
  return fields.Fits() ? object : nullptr;
}

void Fields::CheckOrder(const char* name) {
  // Equal names throw too, so "FirePos" can't be followed by "firepos".
  if (strcasecmp(mLastName.c_str(), name) >= 0) throw GameError(Format("field {0} stands behind {1}", name, mLastName));
  mLastName = name;
}

std::string_view Fields::Take(std::size_t size) {
  // One failure lasts: a smaller field later can't succeed by reading from the wrong place.
  mFits = mFits && size <= mFrom.size();
  if (!mFits) return {};
  const std::string_view taken = mFrom.substr(0, size);
  mFrom.remove_prefix(size);
  return taken;
}

template <class Number>
static void Put(std::string& bytes, Number number) {
  // Copies the memory as it is, so the low byte comes first only on little-endian processors.
  bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}
template <class Number>
static Number NumberIn(std::string_view bytes) {   // 0 when there was none to take
  Number number{};
  // Copies no more than the view holds, so an empty one leaves the zero.
  bytes.copy(reinterpret_cast<char*>(&number), sizeof number);
  return number;
}

void Fields::Pass(std::int32_t& value) {
  if (mIsReading)
    value = NumberIn<std::int32_t>(Take(4));
  else
    Put(mWritten, value);
}
void Fields::Pass(float& value) {
  if (mIsReading)
    value = NumberIn<float>(Take(4));
  else
    Put(mWritten, value);
}
void Fields::Pass(bool& value) {
  std::int32_t number = value;
  Pass(number);
  // Only 1 reads as true; 2 gives false.
  value = number == 1;
}

void Fields::Pass(std::string& value) {
  if (mIsReading) {
    const auto size = NumberIn<std::int16_t>(Take(2));
    // A negative length counts as an empty text.
    value = Take(std::max<int>(size, 0));
  } else {
    Put(mWritten, std::int16_t(std::min(value.size(), kMostBytes)));
    mWritten += value;   // a longer one is refused with the whole record
  }
}

int Fields::PassName(int index, const List<std::string>& names) {
  // When writing, the index must lie within names; the search below then finds it again.
  std::string name = mIsReading ? "" : names[index];
  Pass(name);
  for (std::size_t i = 0; i < names.size(); ++i)
    if (strcasecmp(names[i].c_str(), name.c_str()) == 0) return int(i);
  mFits = false;
  return 0;
}

// Every entry takes bytes, so that a count can't ask for more memory than the record is long.
std::size_t Fields::PassCount(std::size_t count) {
  auto number = std::int32_t(count);
  Pass(number);
  if (!mIsReading) return count;
  // With 20 bytes left, a count of 21 fails, and the 0 returned empties the caller's list.
  mFits = mFits && number >= 0 && std::size_t(number) <= mFrom.size();
  return mFits ? number : 0;
}
