// Reads the lists that the rules write for servers.
#include "tools/standin/servers/world/lists.h"

#include <map>

#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/world/message_text.h"

namespace standin {
// A column that the list lacks and a cell that is empty read alike, as an empty text, so a caller
// can't tell them apart; Number makes 0 of both.
std::string ServerRow::Words(const std::string& column) const {
  const std::string* cell = mCells.TryGet(column);
  return cell ? *cell : "";
}
std::uint32_t ServerRow::Number(const std::string& column) const { return ParseOrZero<std::uint32_t>(Words(column)); }

// Goes by the fields of the schema and not by the columns, so a column that is no field is passed
// over without an error. Empty cells are left out, which keeps the field unset. A row with ShopID
// 4 and an empty Name becomes `ShopID: 4 `, and EncodeText makes the bytes of it.
std::string ServerRow::Encoded(const Schema& schema) const {
  std::string text;
  for (const Field& field : schema.fields)
    if (const std::string cell = Words(std::string(field.name)); !cell.empty())
      text += field.kind == Kind::Text   ? Format("{0}: \"{1}\" ", field.name, cell)
              : field.kind == Kind::Bool ? Format("{0}: {1} ", field.name, cell == "1" ? "true" : "false")
                                         : Format("{0}: {1} ", field.name, cell);
  return EncodeText(schema, text);
}

static List<ServerRow> Read(const std::string& name) {
  const auto text = ReadFile(AssetFile("rules/" + name + ".tsv"));
  if (!text) throw GameError(Format("the rules have no list {0}", name));
  List<ServerRow> rows;
  List<std::string> head;
  for (const std::string& line : Split(*text, "\n")) {
    const List<std::string> cells = Split(line, "\t");
    if (head.empty()) {
      head = cells;
      continue;
    }
    if (cells.size() != head.size()) continue;   // the end of the file
    Dict<std::string, std::string> row;
    for (std::size_t i = 0; i < head.size(); ++i) row[head[i]] = cells[i];
    rows.push_back(ServerRow(std::move(row)));
  }
  return rows;
}
// The map doesn't move its entries, so a reference given out stays good while other lists are
// added. Read runs before the entry is made: when it throws, nothing is remembered and the next
// call tries again.
const List<ServerRow>& ServerList(const std::string& name) {
  static std::map<std::string, List<ServerRow>> lists;
  const auto known = lists.find(name);
  return known != lists.end() ? known->second : lists[name] = Read(name);
}
}
