// Times the game's rules beside the same rows in SQLite: opening, lookups by id, and a first scan of the largest table.
#include <sqlite3.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>

#include "data/tables/MetaDataSerializer.h"
#include "data/tables/meta_data.h"
#include "engine/device/files.h"
#include "engine/lang/format.h"

// Picks the table with the most bytes, copies its rows into an SQLite database and times both
// stores at a full scan and at lookups by id. Opening is timed for the game's own store alone,
// twice: the folder is emptied beforehand, so the first opening can't find files of an earlier
// run. Fill must come before both comparisons, since they query the table it creates, and its
// column order is what ReadRow relies on.
static double Milliseconds(auto&& step) {
  const auto start = std::chrono::steady_clock::now();
  step();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// The factor is SQLite's time over ours: 10 ms beside 25 ms prints 2.5x. The wanted factor is only
// printed, and falling short of it doesn't fail the run.
static void Compare(const char* what, double ours, double theirs, double wanted) {
  std::printf("%-34s %8.2f ms   SQLite %8.2f ms   %5.1fx (at least %.0fx)\n", what, ours, theirs, theirs / ours,
              wanted);
}

// Size is the sum of the row lengths in a table's index, not the number of rows. Among equals the
// first in the manifest wins. At least one table must have bytes, as the result is dereferenced.
static const Record& LargestTable() {
  const Record* largest = nullptr;
  std::size_t most = 0;
  const auto names = MetaDataSerializer::GetManifestList();
  for (const std::string& name : *names) {
    const auto index = MetaDataSerializer::GetMetaDataIndexCollection(name);
    std::size_t bytes = 0;
    for (const auto& [id, place] : *index) bytes += place.Length;
    if (bytes > most) {
      most = bytes;
      largest = FindRecord(name);
    }
  }
  return *largest;
}

// Owns the connection. Statements from Prepare belong to the caller, who must finalize them before
// the Database goes, because sqlite3_close refuses to close while any are left.
class Database {
 public:
  explicit Database(const std::string& path) { sqlite3_open(path.c_str(), &mDatabase); }
  ~Database() { sqlite3_close(mDatabase); }
  void Run(const std::string& query) { sqlite3_exec(mDatabase, query.c_str(), nullptr, nullptr, nullptr); }
  sqlite3_stmt* Prepare(const std::string& query) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(mDatabase, query.c_str(), -1, &statement, nullptr);
    return statement;
  }

 private:
  sqlite3* mDatabase = nullptr;
};

// SQLite counts places from 1. SQLITE_TRANSIENT makes it copy the text, so the value needn't
// outlive the call.
static void Bind(sqlite3_stmt* statement, int place, const Any& value) {
  if (auto* number = value.TryGet<std::int32_t>()) sqlite3_bind_int(statement, place, *number);
  if (auto* number = value.TryGet<float>()) sqlite3_bind_double(statement, place, *number);
  if (auto* flag = value.TryGet<bool>()) sqlite3_bind_int(statement, place, *flag);
  if (auto* text = value.TryGet<std::string>())
    sqlite3_bind_text(statement, place, text->c_str(), -1, SQLITE_TRANSIENT);
}

// The first column becomes the INTEGER PRIMARY KEY, which in SQLite is the row's own key, so a
// lookup by id needs no further index. Three columns give "id INTEGER PRIMARY KEY, c1, c2" and
// "?,?,?".
static void Fill(Database& database, const Record& record) {
  std::string columns = "id INTEGER PRIMARY KEY", places = "?";
  for (std::size_t i = 1; i < record.columns.size(); ++i) {
    columns += Format(", c{0}", i);
    places += ",?";
  }
  // One transaction around all rows; otherwise each insert would be a commit of its own and wait
  // for the disk.
  database.Run("BEGIN");
  database.Run(Format("CREATE TABLE rows({0})", columns));
  sqlite3_stmt* insert = database.Prepare(Format("INSERT INTO rows VALUES({0})", places));
  for (const auto& [id, row] : AllRows(record)) {
    for (std::size_t i = 0; i < record.columns.size(); ++i)
      Bind(insert, i + 1, GetProperty(record, row, record.columns[i].name));
    sqlite3_step(insert);
    // A statement that has been stepped takes new values only after a reset.
    sqlite3_reset(insert);
  }
  sqlite3_finalize(insert);
  database.Run("COMMIT");
}

// The same rows as the client's, so that both sides end with the same thing in memory.
static void ReadRow(sqlite3_stmt* select, const Record& record) {
  char* row = static_cast<char*>(RoomForRow(record.size));
  // Comes before the assignments below, which need living strings in the fields they write to.
  record.make(row);
  for (std::size_t i = 0; i < record.columns.size(); ++i) {
    char* field = row + record.columns[i].offset;
    switch (record.columns[i].type) {
      case ColumnType::Int: *reinterpret_cast<std::int32_t*>(field) = sqlite3_column_int(select, i); break;
      case ColumnType::Float: *reinterpret_cast<float*>(field) = sqlite3_column_double(select, i); break;
      case ColumnType::Bool: *reinterpret_cast<bool*>(field) = sqlite3_column_int(select, i); break;
      default:   // both kinds of text begin with the string
        *reinterpret_cast<std::string*>(field) = reinterpret_cast<const char*>(sqlite3_column_text(select, i));
    }
  }
}

// Sorts its own copy. Nine times give index 4, the middle one; the list must not be empty.
static double Median(std::vector<double> times) {
  std::sort(times.begin(), times.end());
  return times[times.size() / 2];
}

static void CompareScans(Database& database, const Record& record) {
  std::vector<double> ours, theirs;
  for (int i = 0; i < 9; ++i) {
    OpenMetaData();   // forgets the rows that were read
    ours.push_back(Milliseconds([&] { AllRows(record); }));
    // Preparing and finalizing the statement count as part of SQLite's scan.
    theirs.push_back(Milliseconds([&] {
      sqlite3_stmt* select = database.Prepare("SELECT * FROM rows");
      while (sqlite3_step(select) == SQLITE_ROW) ReadRow(select, record);
      sqlite3_finalize(select);
    }));
  }
  Compare("first scan", Median(ours), Median(theirs), 2);
}

static void CompareLookups(Database& database, const Record& record) {
  std::vector<std::int32_t> ids;
  for (const auto& [id, row] : AllRows(record)) ids.push_back(id);
  constexpr int kCount = 100'000;
  // Goes up for each row found on our side and down for each found by SQLite, so anything but zero
  // at the end means that the two disagree on how many ids exist.
  long found = 0;
  const double ours = Milliseconds([&] {
    // The step of 7919 scatters the lookups: among 1,000 ids the indexes begin 0, 919, 838. SQLite
    // gets the same sequence below.
    for (int i = 0; i < kCount; ++i) found += FindRow(record, ids[i * 7919ull % ids.size()], true) != nullptr;
  });
  // Prepared once and outside the timing, so each lookup pays only for bind, step and reset.
  sqlite3_stmt* select = database.Prepare("SELECT * FROM rows WHERE id = ?");
  const double theirs = Milliseconds([&] {
    for (int i = 0; i < kCount; ++i) {
      sqlite3_bind_int(select, 1, ids[i * 7919ull % ids.size()]);
      found -= sqlite3_step(select) == SQLITE_ROW;
      sqlite3_reset(select);
    }
  });
  sqlite3_finalize(select);
  Compare(found ? "lookups that DIFFER" : "100,000 lookups by id", ours, theirs, 10);
}

int main() {
  const std::string folder = std::filesystem::temp_directory_path() / "brackmoor_bench_tables";
  std::filesystem::remove_all(folder);
  SetPersistentFolder(folder);
  std::printf("first opening, with unpacking      %8.2f ms\n", Milliseconds(OpenMetaData));
  std::printf("opening                            %8.2f ms (at most 50)\n", Milliseconds(OpenMetaData));
  const Record& record = LargestTable();
  std::printf("largest table: %s, %zu rows of %zu columns\n", record.name.data(), AllRows(record).Count(),
              record.columns.size());
  {
    // The block closes the database before its folder is removed.
    Database database(folder + "/rows.sqlite");
    Fill(database, record);
    CompareScans(database, record);
    CompareLookups(database, record);
  }
  std::filesystem::remove_all(folder);
}
