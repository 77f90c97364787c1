// Columns by their names.
#include "data/tables/meta_data.h"

// Some records have hundreds of columns, and a ship's properties ask for most of them.
using ColumnsByName = std::unordered_map<std::string_view, const Column*>;
// The map points into record.columns and its names, so both must outlive it. When two columns
// share a name, emplace keeps the first.
static ColumnsByName ByName(const Record& record) {
  ColumnsByName columns;
  for (const Column& column : record.columns) columns.emplace(column.name, &column);
  return columns;
}
// Each record is indexed once, on the first question about it, and the index is kept for the whole
// run. It is found by the record's address, so a record must neither move nor change its columns
// afterwards.
static const Column* FindColumn(const Record& record, std::string_view name) {
  static std::unordered_map<const Record*, ColumnsByName> records;
  // Asks contains() first because the argument ByName(record) would be built on every call, even
  // where emplace then found the record present.
  const auto columns =
      records.contains(&record) ? records.find(&record) : records.emplace(&record, ByName(record)).first;
  const auto found = columns->second.find(name);
  return found == columns->second.end() ? nullptr : found->second;
}

// The column must be an element of record.columns, not a copy: its distance from the first one is
// its number. With columnsRead at 5, numbers 0 to 4 were stored, so an empty text in number 4 is a
// real empty text, and one in number 5 gives nothing.
static Any ReadText(const Record& record, const void* row, const Column& column, const std::string& text) {
  const auto columnsRead = *reinterpret_cast<const std::int32_t*>(static_cast<const char*>(row) + record.columnsRead);
  const bool wasSet = record.shape != RecordShape::Older && &column - record.columns.data() < columnsRead;
  return text.empty() && !wasSet ? Any() : Any(text);
}

Any GetProperty(const Record& record, const void* row, std::string_view name) {
  const Column* column = FindColumn(record, name);
  // Looks the same as a stored -1. EndsList relies on it to stop where the columns run out.
  if (!column) return std::int32_t{-1};
  const char* field = static_cast<const char*>(row) + column->offset;
  switch (column->type) {
    case ColumnType::Int: return *reinterpret_cast<const std::int32_t*>(field);
    case ColumnType::Float: return *reinterpret_cast<const float*>(field);
    case ColumnType::Bool: return *reinterpret_cast<const bool*>(field);
    case ColumnType::Text: return ReadText(record, row, *column, *reinterpret_cast<const std::string*>(field));
    case ColumnType::LocalText: return ReadText(record, row, *column, reinterpret_cast<const LocalText*>(field)->key);
  }
  return {};
}

// False for the shapes WorldMap and Older, even when the column exists.
bool HasProperty(const Record& record, std::string_view name) {
  return record.shape == RecordShape::Common && FindColumn(record, name);
}

// Tests the three types that can carry the mark: the whole number, the fraction and the text "-1".
// A Bool column can't end a list.
static bool EndsList(const Any& value) {
  const auto* number = value.TryGet<std::int32_t>();
  const auto* fraction = value.TryGet<float>();
  const auto* text = value.TryGet<std::string>();
  return (number && *number == -1) || (fraction && *fraction == -1) || (text && *text == "-1");
}

// The length of the list picks the next column: with two values in it and the prefix "Rank", the
// next is Rank3.
List<Any> GetPropertyList(const Record& record, const void* row, std::string_view prefix) {
  List<Any> values;
  if (record.shape == RecordShape::Older) return values;
  while (true) {
    const std::string name = std::string(prefix) + std::to_string(values.size() + 1);
    Any value = GetProperty(record, row, name);
    // In a WorldMap record the first -1 cuts the list, whatever columns follow. In a Common one a
    // -1 is a value like others, and only a missing column ends it.
    const bool ends = record.shape == RecordShape::WorldMap ? EndsList(value) : !FindColumn(record, name);
    if (ends) return values;
    values.push_back(std::move(value));
  }
}
