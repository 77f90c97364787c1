// The tables in use: where their rows lie, and those that were read.
#include "data/tables/meta_data.h"

#include <sys/mman.h>

#include <cstdlib>
#include <map>
#include <unordered_map>

#include "data/tables/MetaDataSerializer.h"
#include "data/tables/byte_reader.h"
#include "data/tables/queries.h"
#include "engine/lang/log.h"

namespace {   // the widgets have a Table too
struct Table {
  const Record* record;
  MetaDataIndexCollection unread;   // where the rows lie that nobody asked for so far
  List<std::int32_t> order;         // the ids of all, read or not
  RowsById rows;
  List<const void*> inOrder;     // made when somebody asks
  const void* blank = nullptr;   // what their ids give while there is no row file
  RowsById replaced;             // by a test; none: there was no such row, or it was unread
};
}

static auto& KnownRecords() {
  static std::unordered_map<std::string_view, const Record*> records;
  return records;
}
static std::unordered_map<const Record*, Table> gTables;

Records::Records(std::initializer_list<const Record*> records) {
  for (const Record* record : records) KnownRecords()[record->name] = record;
}
const Record* FindRecord(std::string_view name) {
  const auto record = KnownRecords().find(name);
  return record == KnownRecords().end() ? nullptr : record->second;
}

// Rows are never freed: whoever holds one, holds it for the whole run, also after an update of the rules. So they lie
// in blocks of the size of a large page, which the system hands out in one piece.
static char* gRoom = nullptr;
static std::size_t gRoomLeft = 0;

void* RoomForRow(std::size_t size) {
  constexpr std::size_t kBlock = 2 << 20, kAlignment = alignof(std::max_align_t);
  size = (size + kAlignment - 1) / kAlignment * kAlignment;
  if (size > gRoomLeft) {
    static auto& blocks = *new std::vector<void*>;
    gRoom = static_cast<char*>(blocks.emplace_back(std::aligned_alloc(kBlock, kBlock)));
    gRoomLeft = kBlock;
    madvise(gRoom, kBlock, MADV_HUGEPAGE);
  }
  gRoomLeft -= size;
  return std::exchange(gRoom, gRoom + size);
}

static void ReadColumn(const Column& column, ByteReader& reader, char* row) {
  char* field = row + column.offset;
  switch (column.type) {
    case ColumnType::Int: *reinterpret_cast<std::int32_t*>(field) = reader.Read(); break;
    case ColumnType::Float: *reinterpret_cast<float*>(field) = reader.Read<float>(); break;
    case ColumnType::Bool: *reinterpret_cast<bool*>(field) = reader.Read() == 1; break;
    case ColumnType::Text: *reinterpret_cast<std::string*>(field) = FromUtf8(reader.ReadText()); break;
    case ColumnType::LocalText: reinterpret_cast<LocalText*>(field)->key = FromUtf8(reader.ReadText()); break;
  }
}

// A row may end before the last column, and may go on behind it: older and newer clients share the tables.
static void ReadColumns(const Record& record, std::string_view bytes, char* row) {
  auto& columnsRead = *reinterpret_cast<std::int32_t*>(row + record.columnsRead);
  ByteReader reader(bytes);
  for (const Column& column : record.columns) {
    if (reader.AtEnd()) break;
    ReadColumn(column, reader, row);
    ++columnsRead;
  }
}

static const void* ReadRow(const Record& record, std::string_view bytes) {
  void* row = RoomForRow(record.size);
  record.make(row);
  ReadColumns(record, bytes, static_cast<char*>(row));
  return row;
}

static const void* FindRowIn(Table& table, std::int32_t id) {
  if (const void* const* row = table.rows.TryGet(id)) return *row;
  const MetaDataIndexInfo* place = table.unread.TryGet(id);
  if (!place) return nullptr;
  const auto bytes = MetaDataSerializer::GetMetaDataBytes(place->StartIndex, place->Length);
  if (!bytes) return table.blank ? table.blank : table.blank = ReadRow(*table.record, "");
  table.unread.Remove(id);   // a damaged row fails once, then there is none
  return table.rows[id] = ReadRow(*table.record, *bytes);
}

const void* FindRow(const Record& record, std::int32_t id, bool printError) {
  const auto table = gTables.find(&record);
  if (table != gTables.end()) return FindRowIn(table->second, id);
  if (printError) LogError(Data, ">>> [MetaData] Type {0} - ID [{1}] NOT FOUND", record.name, id);
  return nullptr;
}

const RowsById& AllRows(const Record& record) {
  static const RowsById none;
  const auto found = gTables.find(&record);
  if (found == gTables.end()) return none;
  Table& table = found->second;
  for (const auto& [id, place] : table.unread) Guard(record.name.data(), [&] { FindRowIn(table, id); });
  return table.rows;
}

const List<const void*>& RowsInOrder(const Record& record) {
  static const List<const void*> none;
  const std::size_t count = AllRows(record).Count();
  if (count == 0) return none;
  Table& table = gTables.at(&record);
  if (table.inOrder.size() == count) return table.inOrder;
  table.inOrder.clear();
  for (const std::int32_t id : table.order)
    if (const void* const* row = table.rows.TryGet(id)) table.inOrder.push_back(*row);
  return table.inOrder;
}

// Rows by the values of columns that were asked for; forgotten when the rules change.
using RowsByValue = Dict<std::int32_t, List<const void*>>;
static std::map<std::pair<const Record*, std::size_t>, RowsByValue> gRowsByValue;

const List<const void*>& RowsWithValue(const Record& record, std::size_t offset, std::int32_t value) {
  static const List<const void*> none;
  const auto [column, isNew] = gRowsByValue.try_emplace({&record, offset});
  if (isNew)
    for (const void* row : RowsInOrder(record))
      column->second[*reinterpret_cast<const std::int32_t*>(static_cast<const char*>(row) + offset)].push_back(row);
  const auto* rows = column->second.TryGet(value);
  return rows ? *rows : none;
}

void CloseMetaData() {
  gTables.clear();
  gRowsByValue.clear();
  MetaDataSerializer::Clear();
}

// Tables without a record are those of newer clients.
static void ReadIndexes() {
  CloseMetaData();
  MetaDataSerializer::OpenRows();   // these indexes belong to them, whatever another client puts there later
  for (const std::string& name : MetaDataSerializer::GetManifestList().value_or(List<std::string>())) {
    const Record* record = FindRecord(name);
    if (!record) continue;
    auto index = MetaDataSerializer::GetMetaDataIndexCollection(name);
    Table& table = gTables[record] = {.record = record};
    if (index) table.unread = std::move(*index);
    for (const auto& [id, place] : table.unread) table.order.push_back(id);
  }
}

void OpenMetaData() {
  const MetaDataSerializer::FolderLock lock;
  MetaDataSerializer::Clear();
  MetaDataSerializer::CheckMetaData();
  if (Guard("the rules", ReadIndexes)) return;
  MetaDataSerializer::ForgetVersion();   // damaged on the disk: unpack them once more
  MetaDataSerializer::CheckMetaData();
  if (!Guard("the rules", ReadIndexes)) CloseMetaData();   // some of them are worse than none
}

bool HasMetaData() { return !gTables.empty(); }

void SetRow(const Record& record, const void* row) {
  gRowsByValue.clear();
  const std::int32_t id = *static_cast<const std::int32_t*>(row);
  Table& table = gTables[&record];
  table.record = &record;
  const void* const* old = table.rows.TryGet(id);
  if (!table.replaced.Contains(id)) table.replaced.Add(id, old ? *old : nullptr);
  if (!old && !table.unread.Contains(id)) table.order.push_back(id);
  table.rows[id] = row;
  table.inOrder.clear();
}

void ForgetSetMetaData() {
  gRowsByValue.clear();
  for (auto& [record, table] : gTables) {
    for (const auto& [id, old] : table.replaced) {
      if (old)
        table.rows[id] = old;
      else
        table.rows.Remove(id);
      if (!old && !table.unread.Contains(id)) std::erase(table.order, id);
    }
    table.replaced.Clear();
    table.inOrder.clear();
  }
}
