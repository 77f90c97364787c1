// The tables in use: where their rows lie, and those that were read.
#include "data/tables/meta_data.h"

#include <unordered_map>

#include "data/tables/MetaDataSerializer.h"
#include "data/tables/byte_reader.h"
#include "engine/lang/log.h"

struct Table {
  const Record* record;
  MetaDataIndexCollection index;
  RowsById rows;
  const void* blank = nullptr;   // what all ids give while there is no row file
  bool isComplete = false;
  bool isChanged = false;   // by a test
};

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

// Rows are never freed: whoever holds one, holds it for the whole run, also after an update of the rules.
using OwnedRow = std::unique_ptr<void, void (*)(void*)>;
static const void* Keep(OwnedRow row) {
  static auto& rows = *new std::vector<OwnedRow>;
  return rows.emplace_back(std::move(row)).get();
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
static OwnedRow ReadRow(const Record& record, std::string_view bytes) {
  OwnedRow row(record.make(), record.drop);
  char* start = static_cast<char*>(row.get());
  auto& columnsRead = *reinterpret_cast<std::int32_t*>(start + record.columnsRead);
  ByteReader reader(bytes);
  for (const Column& column : record.columns) {
    if (reader.AtEnd()) break;
    ReadColumn(column, reader, start);
    ++columnsRead;
  }
  return row;
}

static const void* FindRowIn(Table& table, std::int32_t id) {
  if (const void* const* row = table.rows.TryGet(id)) return *row;
  const MetaDataIndexInfo* place = table.index.TryGet(id);
  if (!place) return nullptr;
  const auto bytes = MetaDataSerializer::GetMetaDataBytes(place->StartIndex, place->Length);
  if (bytes) return table.rows[id] = Keep(ReadRow(*table.record, *bytes));
  if (!table.blank) table.blank = Keep(ReadRow(*table.record, ""));
  return table.blank;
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
  if (!table.isComplete)
    for (auto& [id, place] : table.index) FindRowIn(table, id);
  table.isComplete = true;
  return table.rows;
}

// Tables without a record are those of newer clients.
static void ReadIndexes() {
  gTables.clear();
  for (const std::string& name : MetaDataSerializer::GetManifestList().value_or(List<std::string>())) {
    const Record* record = FindRecord(name);
    if (!record) continue;
    auto index = MetaDataSerializer::GetMetaDataIndexCollection(name);
    gTables[record] = {record, index ? std::move(*index) : MetaDataIndexCollection()};
  }
}

void OpenMetaData() {
  MetaDataSerializer::Clear();
  MetaDataSerializer::CheckMetaData();
  if (Guard("the rules", ReadIndexes)) return;
  MetaDataSerializer::ForgetVersion();   // damaged on the disk: unpack them once more
  MetaDataSerializer::CheckMetaData();
  Guard("the rules", ReadIndexes);
}

void SetRow(const Record& record, void* row) {
  Table& table = gTables[&record];
  table.record = &record;
  table.isChanged = true;
  table.rows[*static_cast<const std::int32_t*>(row)] = Keep(OwnedRow(row, record.drop));
}
void ForgetSetMetaData() {
  std::erase_if(gTables, [](const auto& entry) { return entry.second.isChanged && entry.second.index.Count() == 0; });
  for (auto& [record, table] : gTables)
    if (table.isChanged) table = {record, std::move(table.index)};
}
