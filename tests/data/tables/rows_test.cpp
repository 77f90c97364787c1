// Rows as they are stored, and as screens read them.
#include <gtest/gtest.h>

#include <fstream>
#include <random>

#include "data/tables/queries.h"
#include "engine/lang/log.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdCannonBall.h"
#include "tables/StdMedal.h"
#include "tables/StdPVEShipLimit.h"
#include "tables/StdSLGWarNPC.h"
#include "tables/StdTask.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/packer.h"

// One random number decides both the bytes returned and the value that reading them must give.
static std::string RandomCell(ColumnType type, std::mt19937& random, Any& expected) {
  const auto number = static_cast<std::int32_t>(random());
  if (type == ColumnType::Int) {
    expected = number;
    return Cell(number);
  }
  if (type == ColumnType::Float) {
    expected = float(number) / 1000;
    return Cell(float(number) / 1000);
  }
  if (type == ColumnType::Bool) {
    // The remainder lies between -2 and 2, and only 1 counts as true, so a stored 2 or -1 must
    // read as false.
    expected = number % 3 == 1;
    return Cell(number % 3);
  }
  std::string text;
  // Gives 0 to 15 characters, also for negative numbers. Each fourth one takes three bytes, so
  // that a length in bytes differs from one in characters: 4 gives one such character and three k,
  // 6 bytes.
  for (int i = number & 15; i > 0; --i) text += i % 4 ? "k" : "舰";
  expected = text;
  return Cell(text);
}

static bool IsSame(const Any& a, const Any& b) {
  if (auto* number = a.TryGet<std::int32_t>()) return *number == b.Get<std::int32_t>();
  if (auto* number = a.TryGet<float>()) return *number == b.Get<float>();
  if (auto* flag = a.TryGet<bool>()) return *flag == b.Get<bool>();
  // Texts are what remains. An Any that holds nothing counts as an empty text here.
  return (a ? a.Get<std::string>() : "") == (b ? b.Get<std::string>() : "");
}

TEST(Rows, RandomOnesReadBackByTheNamesOfTheirColumns) {
  Device device;
  // The fixed seed brings the same bytes in each run, so a failure can be repeated.
  std::mt19937 random(5);
  std::map<std::string, std::vector<Any>> expected;
  std::vector<std::pair<std::string, Rows>> tables;
  for (const char* name : {"StdWarship", "StdTask", "StdSLGWarNPC", "StdMedal", "Std6StarWarshipRank"}) {
    std::string row;
    // Cells carry no names, so they must be packed in the order of the record's columns.
    for (const Column& column : FindRecord(name)->columns)
      row += RandomCell(column.type, random, expected[name].emplace_back());
    tables.push_back({name, {{7, row + std::string(20, 'x')}}});   // newer rules have more columns
  }
  device.Download(PackTables(tables));
  OpenMetaData();
  for (auto& [name, values] : expected) {
    const Record& record = *FindRecord(name);
    const void* row = FindRow(record, 7, true);
    for (std::size_t i = 0; i < values.size(); ++i)
      EXPECT_TRUE(IsSame(GetProperty(record, row, record.columns[i].name), values[i]))
          << name << record.columns[i].name;
  }
}

TEST(Rows, OddOnesAreRead) {
  Device device;
  // A length below zero, with no bytes behind it.
  const std::string noText = Cell(-5);
  device.Download(PackTables({
      {"StdCannonBall", {{1, Cells(1, "\xE8\x88")}, {2, Cells(2) + noText}, {3, Cells(3).substr(1)}, {4, ""}}},
      {"StdPVEShipLimit", {{1, Cells(1, 0, 0, 0, 0, 2, 9)}, {2, Cells(2, 0, 0, 0, 0, 1, 9)}}},
      {"StdMedal", {{1, Cells(1) + noText}}},
      {"StdFromANewerClient", {{1, ""}}},
  }));
  OpenMetaData();
  // The text ends inside a character, and each of its two stray bytes becomes a replacement
  // character of its own.
  EXPECT_EQ(GetMetaData<StdCannonBall>(1)->name.key, "\uFFFD\uFFFD");
  EXPECT_EQ(GetProperty(GetMetaData<StdCannonBall>(2), "name").Get<std::string>(), "");
  EXPECT_FALSE(GetProperty(GetMetaData<StdCannonBall>(2), "des"));   // the row ends before it
  // Three bytes are left of a number of four. Asked for by its id such a row throws, while a walk
  // through the table leaves it out.
  EXPECT_THROW(GetMetaData<StdCannonBall>(3), GameError);
  EXPECT_EQ(GetMetaDataMap<StdCannonBall>().Count(), 3u);   // those that are whole
  // A row without bytes is whole too: its columns keep their defaults.
  EXPECT_EQ(GetMetaData<StdCannonBall>(4)->ID, 0);
  // The flag is the sixth cell, 2 in the first row and 1 in the second.
  EXPECT_FALSE(GetMetaData<StdPVEShipLimit>(1)->IsForbid_1);
  EXPECT_TRUE(GetMetaData<StdPVEShipLimit>(2)->IsForbid_1);
  EXPECT_EQ(GetMetaData<StdPVEShipLimit>(2)->MinCount_1, 9);
  // The same negative length gives nothing at all for this column, not an empty text as for the
  // name above.
  EXPECT_FALSE(GetProperty(GetMetaData<StdMedal>(1), "MedalName"));
}

TEST(Rows, NumberedColumnsAreLists) {
  const StdPVEShipLimit limit{.MinCount_1 = 5, .MinCount_2 = -1, .MinCount_3 = 7};
  // Here -1 is an entry like others and unset places count as 0; the lists of StdSLGWarNPC below
  // end before their first -1, so the 7 behind it is lost.
  EXPECT_EQ(GetPropertyList<std::int32_t>(limit, "MinCount_"), (List<std::int32_t>{5, -1, 7, 0, 0}));
  EXPECT_EQ(GetPropertyList<std::int32_t>(limit, "Other"), List<std::int32_t>());
  // Flags asked for as numbers throw instead of being converted.
  EXPECT_THROW(GetPropertyList<std::int32_t>(limit, "IsForbid_"), GameError);
  const StdSLGWarNPC onTheMap{.Attribute_1 = 5, .Value_1 = 1.5f, .Attribute_2 = -1, .Value_2 = -1, .Attribute_3 = 7};
  EXPECT_EQ(GetPropertyList<std::int32_t>(onTheMap, "Attribute_"), List<std::int32_t>{5});
  EXPECT_EQ(GetPropertyList<float>(onTheMap, "Value_"), List<float>{1.5f});
  EXPECT_TRUE(HasProperty(StdPVEShipLimit::kRecord, "MinCount_1"));
  for (const Record& record : {StdSLGWarNPC::kRecord, StdMedal::kRecord}) EXPECT_FALSE(HasProperty(record, "ID"));
  // An unknown name gives the number -1 here, while a list of unknown columns is just empty.
  EXPECT_EQ(GetProperty(limit, "Other").Get<std::int32_t>(), -1);
}

TEST(Rows, ALocalisedColumnGivesTheTextAndByItsNameTheKey) {
  SetLocalText("ID_Shell", "Shell");
  const StdCannonBall ball{.name = {"ID_Shell"}};
  EXPECT_EQ(std::string(ball.name), "Shell");
  EXPECT_EQ(Format("{0} x2", ball.name), "Shell x2");
  EXPECT_EQ(GetProperty(ball, "name").Get<std::string>(), "ID_Shell");
  // The texts are shared by all tests, so they are emptied again.
  SetLocalTexts({});
}

TEST(Tables, RowsStayAndThoseAskedForFirstComeFirst) {
  Device device;
  device.Download(PackTables({{"StdCannonBall", {{1, Cells(1)}, {2, Cells(2)}, {3, Cells(3)}, {2, Cells(22)}}}}));
  OpenMetaData();
  // This lookup is what puts row 3 ahead of the others in the walk below. The pointer is kept to
  // see later whether it is still the same row.
  const auto third = GetMetaData<StdCannonBall>(3);
  std::vector<std::int32_t> order;
  for (const auto [id, ball] : GetMetaDataMap<StdCannonBall>()) order.push_back(ball->ID);
  EXPECT_EQ(order, (std::vector<std::int32_t>{3, 1, 22}));   // of two rows with one id, the later counts
  EXPECT_EQ(GetMetaDataMap<StdCannonBall>()[3], third);
  // The first round sees the stored rows, all of level 0. The second replaces row 3 and adds a row
  // 9, after RowsWhere has already been asked once, so an answer kept from the first round would
  // be wrong.
  for (const int level : {0, 7}) {   // whatever was looked up, and put in by a test
    if (level) {
      SetMetaData(StdCannonBall{.ID = 3, .level = level});
      SetMetaData(StdCannonBall{.ID = 9, .level = level});
    }
    const auto all = EveryRow<StdCannonBall>(), equal = RowsWhere(&StdCannonBall::level, level);
    const auto ids = [](const auto& rows) {
      List<int> found;
      for (const auto& row : rows) found.push_back(row->ID);
      return found;
    };
    // EveryRow keeps the order of the table whatever was looked up: 22 stands where id 2 came
    // first, the replaced 3 stays in its place and the new 9 goes to the end.
    EXPECT_EQ(ids(all), level ? (List<int>{1, 22, 3, 9}) : (List<int>{1, 22, 3}));
    EXPECT_EQ(ids(equal), level ? (List<int>{3, 9}) : (List<int>{1, 22, 3}));
    EXPECT_EQ(FirstRow<StdCannonBall>([](auto&) { return true; })->ID, 1);
  }
  ForgetSetMetaData();
  // The stored row is back, and it is the very same object as before.
  EXPECT_EQ(EveryRow<StdCannonBall>().back(), third);
  device.Download(PackTables({{"StdCannonBall", {{3, Cells(33)}}}}));
  OpenMetaData();
  EXPECT_EQ(GetMetaData<StdCannonBall>(3)->ID, 33);
  EXPECT_EQ(third->ID, 3);   // whoever holds a row, keeps it
}

TEST(Tables, ADamagedRowCostsNoOther) {
  Device device;
  device.Download(PackTables({{"StdCannonBall", {{1, Cells(1)}, {2, Cells(2).substr(1)}, {3, Cells(3)}}}}));
  OpenMetaData();
  // Asked twice, because the second call may build on what the first one kept after meeting the
  // damaged row.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(RowsWhere(&StdCannonBall::level, 0).size(), 2u);
}

TEST(Tables, OnlyAMissingTableIsLogged) {
  Device device;
  device.Download(PackTables({{"StdCannonBall", {}}}));
  OpenMetaData();
  // Static, so that the lambda can reach it without a capture; cleared below in case the test runs
  // again in one process.
  static std::vector<std::string> lines;
  lines.clear();
  gOnLog = [](const LogLine& line) { lines.push_back(line.text); };
  // A missing row in a table that exists is silent, and so are FindMetaData and a walk when the
  // table itself is missing. Only GetMetaData on a missing table writes a line.
  EXPECT_FALSE(GetMetaData<StdCannonBall>(5));
  EXPECT_FALSE(FindMetaData<StdMedal>(5));
  EXPECT_EQ(GetMetaDataMap<StdMedal>().Count(), 0u);
  EXPECT_FALSE(GetMetaData<StdMedal>(5));
  gOnLog = nullptr;
  EXPECT_EQ(lines, std::vector<std::string>{">>> [MetaData] Type StdMedal - ID [5] NOT FOUND"});
}

TEST(Tables, TestsPutRowsInAndTakeThemOut) {
  Device device;
  device.Download(PackTables({{"StdCannonBall", {{1, Cells(1)}}}}));
  OpenMetaData();
  SetMetaData(StdCannonBall{.ID = 1, .param1 = 30});
  SetMetaData(StdMedal{.ID = 4});
  EXPECT_EQ(GetMetaData<StdCannonBall>(1)->param1, 30);
  // This archive has no such table, yet a row put in is found.
  EXPECT_TRUE(GetMetaData<StdMedal>(4));
  ForgetSetMetaData();
  EXPECT_EQ(GetMetaData<StdCannonBall>(1)->param1, 0);
  EXPECT_FALSE(FindMetaData<StdMedal>(4));
}

static long ResidentBytes() {
  long total = 0, resident = 0;
  // The second number in statm counts the resident pages, hence the page size below.
  std::ifstream("/proc/self/statm") >> total >> resident;
  return resident * sysconf(_SC_PAGESIZE);
}

TEST(Tables, AHugeRowFileTakesNoMemory) {
  Device device;
  device.Download(PackTables({{"StdCannonBall", {}}}));
  OpenMetaData();
  const std::string root = MetaDataSerializer::GetDestMetaDataRoot();
  constexpr std::int32_t kSize = 1 << 30;
  // Growing a file this way writes no data, so 1 GiB costs hardly any disk. It has to follow
  // OpenMetaData, which unpacks the file.
  std::filesystem::resize_file(root + "Brackmoor.bytes", kSize);
  // One row at the start, one in the middle and one in the last four bytes. The last claims a
  // length far beyond the end, and its start plus length, 1073741820 + 2147483647, doesn't fit
  // into 32 bits.
  const std::string places = Cells(1, 0, 4) + Cells(2, kSize / 2, 4) + Cells(3, kSize - 4, 0x7fffffff);
  ASSERT_TRUE(WriteFileAtomically(root + "StdCannonBall.bytes", Cell(3) + places));
  OpenMetaData();
  const long before = ResidentBytes();
  EXPECT_EQ(GetMetaDataMap<StdCannonBall>().Count(), 3u);
  // The limit is 4 MiB, against a row file of 1024 MiB.
  EXPECT_LT(ResidentBytes() - before, 4 << 20);
}
