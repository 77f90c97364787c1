// Joins lines until all quotes are closed, and pieces between commas until a cell is whole.
#include "core/text/csv_reader.h"

#include "engine/lang/parse.h"

// Turns CSV text into rows of cells by joining what was split too far. The constructor gathers
// lines until their quotes are even in number and passes the whole record to AddNewDataLine, which
// splits it at commas, rejoins the pieces of quoted cells and lets ValueOf unwrap them. An odd run
// of quotes at an edge holds a delimiter, an even one only doubled quotes. What never closes
// throws a GameError.
static std::size_t Quotes(std::string_view text) { return std::count(text.begin(), text.end(), '"'); }
static bool HasOddStart(std::string_view text) { return std::min(text.find_first_not_of('"'), text.size()) % 2 == 1; }
static bool HasOddEnd(std::string_view text) {
  const std::size_t last = text.find_last_not_of('"');
  return (last == text.npos ? text.size() : text.size() - last - 1) % 2 == 1;
}

CsvStreamReader::CsvStreamReader(std::string_view buffer) {
  // The byte order mark would otherwise stick to the first cell and hide its opening quote.
  if (buffer.starts_with("\xEF\xBB\xBF")) buffer.remove_prefix(3);
  const std::string text = Replace(Replace(buffer, "\r\n", "\n"), "\r", "\n");
  std::string line;
  bool isOpen = false;
  List<std::string> lines = Split(text, "\n");
  if (lines.back().empty()) lines.pop_back();   // behind the last line's end
  for (const std::string& next : lines) {
    // Breaks inside a cell come out as "\r\n", whichever kind the text had.
    line = isOpen ? line + "\r\n" + next : next;
    // Doubled quotes add two and so do not change whether the count is odd.
    isOpen = Quotes(line) % 2 == 1;
    if (!isOpen) AddNewDataLine(line);
  }
  if (isOpen) throw GameError("CSV文件的格式有错误");
}

static std::string ValueOf(const std::string& cell) {
  if (HasOddStart(cell) && !HasOddEnd(cell)) throw GameError("数据引号无法匹配" + cell);
  if (!cell.starts_with('"') || (!HasOddStart(cell) && cell.size() < 3)) return cell;
  // Takes off the outer quotes, then halves the inner ones: "say ""hi""" becomes say "hi".
  return Replace(std::string_view(cell).substr(1, cell.size() - 2), "\"\"", "\"");
}

static bool IsWhole(const std::string& piece) {
  // A lone quote is an odd start and an odd end at once, yet only opens a cell, as in ",a"; the
  // size rules it out. The even count rules out three quotes in a row, an opening one and a
  // doubled one.
  return !HasOddStart(piece) || (HasOddEnd(piece) && piece.size() >= 3 && Quotes(piece) % 2 == 0);
}

void CsvStreamReader::AddNewDataLine(const std::string& line) {
  List<std::string> row;
  std::string cell;
  bool isInside = false;
  for (const std::string& piece : Split(line, ",")) {
    cell = isInside ? cell + "," + piece : piece;
    // For "a,b",c the piece "a opens a cell, b" closes it, and c stands alone.
    isInside = isInside ? !HasOddEnd(piece) : !IsWhole(piece);
    if (!isInside) row.push_back(ValueOf(cell));
  }
  if (isInside) throw GameError("数据格式有问题");
  rowAL.push_back(std::move(row));
}

int CsvStreamReader::ColCount() const {
  std::size_t most = 0;
  for (const auto& row : rowAL) most = std::max(most, row.size());
  return int(most);
}

const std::string& CsvStreamReader::At(int row, int col) const {
  static const std::string none;
  if (row < 1) throw GameError("行数不能小于0");
  if (row > RowCount()) throw GameError("没有当前行的数据");
  if (col < 1) throw GameError("列数不能小于0");
  if (col > ColCount()) throw GameError("没有当前列的数据");
  // The static empty string keeps the returned reference valid after the call.
  return col <= int(rowAL[row - 1].size()) ? rowAL[row - 1][col - 1] : none;
}
