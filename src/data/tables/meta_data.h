// The game's rules: GetMetaData<StdItem_Stuff>(id) gives a row, GetMetaDataMap<StdItem_Stuff>() a table.
// Rows are read when first asked for, never change and live for the whole run. Main thread only.
#pragma once
#include <cstddef>
#include <cstdint>
#include <span>

#include "engine/lang/any.h"
#include "engine/lang/list.h"
#include "engine/lang/localise.h"
#include "engine/lang/ref.h"

enum class ColumnType : std::uint8_t { Int, Float, Bool, Text, LocalText };
struct Column {
  std::string_view name;
  std::uint32_t offset;   // of its field in the record
  ColumnType type;
};

// WorldMap: lists of numbered columns end at a value of -1. Older: there are no lists, and empty texts count as absent.
enum class RecordShape : std::uint8_t { Common, WorldMap, Older };
struct Record {
  std::string_view name;
  std::span<const Column> columns;   // in the order of the stored row; the first is the id
  RecordShape shape;
  std::uint32_t size, columnsRead;   // bytes of a row, and where the field that counts them stands
  void (*make)(void* room);
};
template <class T>
constexpr Record MakeRecord(std::string_view name, std::span<const Column> columns, RecordShape shape) {
  return {name, columns, shape, sizeof(T), offsetof(T, columnsRead), [](void* room) { new (room) T; }};
}
struct Records {   // makes records known by their names
  Records(std::initializer_list<const Record*> records);
};
const Record* FindRecord(std::string_view name);
template <class T>
concept RecordType = requires { T::kRecord; };

// The rows of a table by id: those that were asked for first come first.
using RowsById = Dict<std::int32_t, const void*>;
const void* FindRow(const Record& record, std::int32_t id, bool printError);
const RowsById& AllRows(const Record& record);

template <RecordType T>
class MetaDataMap {
 public:
  class Walk {
   public:
    using At = decltype(std::declval<const RowsById&>().begin());
    explicit Walk(At at) : mAt(at) {}
    std::pair<std::int32_t, Row<T>> operator*() const {
      return {mAt->first, Row<T>(static_cast<const T*>(mAt->second))};
    }
    Walk& operator++() {
      ++mAt;
      return *this;
    }
    bool operator==(const Walk&) const = default;

   private:
    At mAt;
  };
  explicit MetaDataMap(const RowsById& rows) : mRows(&rows) {}
  Walk begin() const { return Walk(mRows->begin()); }
  Walk end() const { return Walk(mRows->end()); }
  std::size_t Count() const { return mRows->Count(); }
  bool Contains(std::int32_t id) const { return mRows->Contains(id); }
  Row<T> operator[](std::int32_t id) const {   // none when there is no such row
    const void* const* row = mRows->TryGet(id);
    return Row<T>(row ? static_cast<const T*>(*row) : nullptr);
  }

 private:
  const RowsById* mRows;
};

// None when there is no such row. A table that the rules lack is an error in the log, unless printError is false.
template <RecordType T>
Row<T> GetMetaData(std::int32_t id, bool printError = true) {
  return Row<T>(static_cast<const T*>(FindRow(T::kRecord, id, printError)));
}
// The same without a word in the log.
template <RecordType T>
Row<T> FindMetaData(std::int32_t id) {
  return Row<T>(static_cast<const T*>(FindRow(T::kRecord, id, false)));
}
// for (auto [id, item] : GetMetaDataMap<StdItem_Stuff>()) …
template <RecordType T>
MetaDataMap<T> GetMetaDataMap() {
  return MetaDataMap<T>(AllRows(T::kRecord));
}

// At the start, once PersistentFolder() is set, and again when new rules were downloaded.
void OpenMetaData();

// Columns by name. Localised ones give their key; a name that is no column gives -1, a text that was never set nothing.
bool HasProperty(const Record& record, std::string_view name);
Any GetProperty(const Record& record, const void* row, std::string_view name);
// The values of the numbered columns PREFIX1, PREFIX2, … up to the first number that the record lacks.
List<Any> GetPropertyList(const Record& record, const void* row, std::string_view prefix);

template <RecordType T>
Any GetProperty(const T& row, std::string_view name) {
  return GetProperty(T::kRecord, &row, name);
}
template <RecordType T>
Any GetProperty(const Row<T>& row, std::string_view name) {
  return GetProperty(*row, name);
}
// Throws when a column is of another type than std::int32_t, float, bool or std::string, as asked.
template <class Value, RecordType T>
List<Value> GetPropertyList(const T& row, std::string_view prefix) {
  List<Value> values;
  for (const Any& value : GetPropertyList(T::kRecord, &row, prefix))
    values.push_back(value ? value.template Get<Value>() : Value{});
  return values;
}
template <class Value, RecordType T>
List<Value> GetPropertyList(const Row<T>& row, std::string_view prefix) {
  return GetPropertyList<Value>(*row, prefix);
}

// Tests put rows in, by their first column, and forget them again: SetMetaData(StdCannonBall{.ID = 7, .param1 = 30}).
void SetRow(const Record& record, const void* row);
void* RoomForRow(std::size_t size);
template <RecordType T>
void SetMetaData(T row) {
  SetRow(T::kRecord, new (RoomForRow(sizeof row)) T(std::move(row)));
}
void ForgetSetMetaData();
