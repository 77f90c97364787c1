// Tables as text: cells between commas, in quotes when they hold commas, quotes or line breaks. A damaged text throws.
#pragma once
#include <string>

#include "engine/lang/list.h"

class CsvStreamReader {
 public:
  explicit CsvStreamReader(std::string_view buffer);   // UTF-8
  int RowCount() const { return int(rowAL.size()); }
  int ColCount() const;                            // of the longest row
  const std::string& At(int row, int col) const;   // both from 1 on; empty where a row is shorter than others
  const List<std::string>& operator[](int row) const { return rowAL[row]; }   // from 0 on

 private:
  void AddNewDataLine(const std::string& line);
  List<List<std::string>> rowAL;
};
