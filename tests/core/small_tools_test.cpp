// Tables as text, distances between texts, ways through a map.
#include <gtest/gtest.h>

#include "core/map_tree.h"
#include "core/text/csv_reader.h"
#include "core/text/edit_distance.h"

// Exercises the reader of comma-separated tables, the distance between two texts and the search
// through a map's links. Read turns a table into one line, with cells in brackets and a slash
// after each row, or into the fault's message, so that good and bad tables share one list of
// cases.
static std::string Read(const std::string& text) {
  try {
    std::string rows;
    const CsvStreamReader csv(text);
    for (int i = 0; i < csv.RowCount(); ++i) {
      for (const std::string& cell : csv[i]) rows += "[" + cell + "]";
      rows += "/";
    }
    return rows;
  } catch (const GameError& fault) {
    return fault.what();
  }
}

TEST(CsvStreamReader, ReadsCells) {
  const std::pair<const char*, const char*> tables[] = {
      {"", ""},
      {"a,b\r\nc\n\nd", "[a][b]/[c]/[]/[d]/"},
      {"\xEF\xBB\xBF"
       "a,\"b,c\",d",
       "[a][b,c][d]/"},
      {"\"say \"\"yes\"\"\",2", "[say \"yes\"][2]/"},
      {"\"a\nb\",c", "[a\r\nb][c]/"},
      {"\"\",x", "[\"\"][x]/"},
      {"\",\",x", "[,][x]/"},
      {"a\n\"b", "CSV文件的格式有错误"},
      {"\"a\"b\",c\"", "[a\"b\",c]/"},
      {"\"a\"b,c", "数据格式有问题"},
  };
  for (const auto& [text, rows] : tables) EXPECT_EQ(Read(text), rows) << text;
}

TEST(CsvStreamReader, ShortRowsHaveEmptyCells) {
  const CsvStreamReader csv("a,b,c,d,e\nx,y,z");
  EXPECT_EQ(csv.At(2, 3), "z");
  EXPECT_EQ(csv.At(2, 5), "");
  // At counts from 1, so row 0 and column 0 are refused. The five cells of the first row bound the
  // columns: (2, 5) is empty, but (1, 6) throws.
  for (const auto& [row, col] : {std::pair(0, 1), {3, 1}, {1, 0}, {1, 6}}) EXPECT_THROW(csv.At(row, col), GameError);
}

TEST(EditDistance, CountsLetters) {
  EXPECT_EQ(EditDistance("flaw", "lawn"), 2);
  EXPECT_EQ(EditDistance("", "abc"), 3);
  EXPECT_EQ(EditDistance("战舰", "战船"), 1);
}

TEST(MapTree, FollowsLinksForwards) {
  MapTree map;
  // 1, 2 and 3 form a ring, so the search for 4 from 1 must notice where it has been to come to an
  // end.
  for (const auto& [parent, key] : {std::pair(0, 1), {0, 2}, {0, 3}, {0, 4}, {1, 2}, {2, 3}, {3, 1}})
    map.AddMapTreeNode(parent, key);
  EXPECT_TRUE(map.IsChildTreeNode(1, 3));
  EXPECT_TRUE(map.IsChildTreeNode(4, 4));
  EXPECT_FALSE(map.IsChildTreeNode(1, 4));
  EXPECT_FALSE(map.IsChildTreeNode(1, 9));
  // A start of 0 is refused, though 1 hangs below it.
  EXPECT_FALSE(map.IsChildTreeNode(0, 1));
}
