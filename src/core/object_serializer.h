// Bytes that one client makes of a record and another turns back: the actions of skills travel so. Both sides must have
// the same fields; a record is at most 512 bytes long.
//   struct VolcanoSkillAction : ActionBase {
//     List<glm::vec3> FirePos;
//     int PlayerIndex = 0;
//     void DeclareFields(Fields& fields) override { fields("FirePos", FirePos)("PlayerIndex", PlayerIndex); }
//   };
//   const SerializedClass<VolcanoSkillAction> kVolcano;
#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <string>

#include "core/subsystem.h"

class Fields;

class SerializedObject {
 public:
  virtual ~SerializedObject() = default;
  virtual void DeclareFields(Fields& fields) { (void)fields; }   // by name, without those of a base
};

namespace ObjectSerializer {
std::string SerializeObjToBytes(SerializedObject& object);   // throws when it is too long
// None when no class of that name is registered, or the bytes don't fit it.
Ref<SerializedObject> SerializeObjFromBytes(const std::string& className, std::string_view bytes);
}

// Only these can be made from outside.
struct AnySerializedClass {
  using Make = Ref<SerializedObject> (*)();
  AnySerializedClass(const std::type_info& type, Make make);
};
template <std::derived_from<SerializedObject> T>
struct SerializedClass : AnySerializedClass {
  SerializedClass() : AnySerializedClass(typeid(T), [] { return Ref<SerializedObject>(New<T>()); }) {}
};

// Writes or reads the fields one after the other. Their order is that of the names, capitals or not; another one
// throws. Lists and records with fields of their own may stand in each other.
class Fields {
 public:
  Fields() = default;   // writes
  explicit Fields(std::string_view from) : mFrom(from), mIsReading(true) {}

  template <class T>
  Fields& operator()(const char* name, T& value) {
    CheckOrder(name);
    Pass(value);
    return *this;
  }
  template <class Enum>
    requires std::is_enum_v<Enum>
  Fields& operator()(const char* name, Enum& value,
                     const List<std::string>& names) {   // of its values from 0 on
    CheckOrder(name);
    value = Enum(PassName(int(value), names));
    return *this;
  }

  const std::string& Written() const { return mWritten; }
  bool Fits() const { return mFits; }   // false: something read wasn't there

 private:
  void Pass(std::int32_t& value);
  void Pass(float& value);
  void Pass(bool& value);
  void Pass(std::string& value);
  void Pass(glm::vec2& value) {
    Pass(value.x);
    Pass(value.y);
  }
  void Pass(glm::vec3& value) {
    Pass(value.x);
    Pass(value.y);
    Pass(value.z);
  }
  template <class T>
  void Pass(List<T>& list) {
    list.resize(PassCount(list.size()));
    for (T& value : list) Pass(value);
  }
  template <class T>
    requires requires(T& record, Fields& fields) { record.DeclareFields(fields); }
  void Pass(T& record) {
    const std::string outer = std::exchange(mLastName, "");
    record.DeclareFields(*this);
    mLastName = outer;
  }
  int PassName(int index, const List<std::string>& names);
  std::size_t PassCount(std::size_t count);
  void CheckOrder(const char* name);
  std::string_view Take(std::size_t size);

  std::string_view mFrom;
  std::string mWritten, mLastName;
  bool mIsReading = false, mFits = true;
};
