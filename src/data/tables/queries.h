// Questions to whole tables, and to columns that count: RowsWhere<StdTaskManage>(&StdTaskManage::Taskgroup, 7).
#pragma once
#include "data/tables/meta_data.h"

// All rows, in the order of the table. (GetMetaDataMap begins with those that somebody looked up before.)
const List<const void*>& RowsInOrder(const Record& record);
// Rows whose whole number at that offset has that value, in the order of the table. Fast: they are sorted once.
const List<const void*>& RowsWithValue(const Record& record, std::size_t offset, std::int32_t value);

template <RecordType T>
List<Row<T>> RowsWhere(auto keep) {   // in the order of the table
  List<Row<T>> rows;
  for (const void* row : RowsInOrder(T::kRecord))
    if (keep(*static_cast<const T*>(row))) rows.push_back(Row<T>(static_cast<const T*>(row)));
  return rows;
}
template <RecordType T>
List<Row<T>> RowsWhere(std::int32_t T::* column, std::int32_t value) {
  static const T example;
  const std::size_t offset =
      reinterpret_cast<const char*>(&(example.*column)) - reinterpret_cast<const char*>(&example);
  List<Row<T>> rows;
  for (const void* row : RowsWithValue(T::kRecord, offset, value)) rows.push_back(Row<T>(static_cast<const T*>(row)));
  return rows;
}
template <RecordType T>
List<Row<T>> EveryRow() {
  return RowsWhere<T>([](const T&) { return true; });
}

// Those with the ids 1, 2, 3 and so on: what stands behind a gap isn't in use.
template <RecordType T>
List<Row<T>> RowsInARow() {
  List<Row<T>> rows;
  while (const auto row = GetMetaData<T>(int(rows.size()) + 1)) rows.push_back(row);
  return rows;
}

// Ascending; rows with the same value stay as they were.
template <RecordType T>
List<Row<T>> SortedBy(std::int32_t T::* column, List<Row<T>> rows) {
  Sort(rows, [=](const Row<T>& a, const Row<T>& b) { return (*a).*column < (*b).*column; });
  return rows;
}

template <RecordType T>
Row<T> FirstRow(auto keep) {   // none when none fits
  for (const void* row : RowsInOrder(T::kRecord))
    if (keep(*static_cast<const T*>(row))) return Row<T>(static_cast<const T*>(row));
  return Row<T>();
}
template <RecordType T>
Row<T> FirstRow(std::int32_t T::* column, std::int32_t value) {
  const List<Row<T>> rows = RowsWhere(column, value);
  return rows.empty() ? Row<T>() : rows[0];
}

// NumberedColumn(row, "Rank", 3) is its column Rank3; -1 when it has none.
template <RecordType T>
int NumberedColumn(const Row<T>& row, std::string_view prefix, int number) {
  const Any value = GetProperty(row, std::string(prefix) + std::to_string(number));
  const std::int32_t* whole = value.TryGet<std::int32_t>();
  return whole ? *whole : -1;
}
