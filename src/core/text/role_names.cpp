// Counts the letters of names, and makes random ones.
#include "core/text/role_names.h"

#include "core/assets/resources.h"
#include "core/random.h"
#include "core/text/StringMessageLoc.h"
#include "engine/lang/letters.h"
#include "engine/lang/parse.h"
#include "engine/view/font.h"

// As UTF-16 counts: a letter above 0xFFFF takes a pair of units.
static int UnitsOf(char32_t letter) { return letter > 0xFFFF ? 2 : 1; }

int NameManager::GetStringLength(const std::string& text, bool isCheckASCII) {
  int length = 0;
  for (const char32_t letter : ToLetters(text)) {
    const bool isWide = isCheckASCII && (letter > 0x7F || letter == '?');   // servers see a "?" for each of these
    // The two factors multiply: with the check on, "a" counts 1, "é" 2, and a letter above 0xFFFF
    // 4.
    length += UnitsOf(letter) * (isWide ? 2 : 1);
  }
  return length;
}

std::string NameManager::Cut(const std::string& text) {
  std::u32string kept;
  for (int length = 0; const char32_t letter : ToLetters(text)) {
    // The length is tested before the letter is added, so no letter is split: after six plain
    // letters, one that counts 2 would make 8, and it is left out with all that follows.
    if ((length += UnitsOf(letter)) > GetNameLengthLimit) break;
    kept += letter;
  }
  return ToBytes(kept);
}

bool NameManager::IsLegible(const std::string& name) { return std::ranges::all_of(ToLetters(name), view::HasLetter); }

// Three columns of name parts, a line for each row.
using Columns = List<std::string>[3];
static const Columns& NameParts() {
  static Columns columns;
  static std::string path;
  // The parts are read again only when the path changes. The columns are refilled in place, so
  // nobody should hold on to their strings across calls.
  if (path == StringMessageLoc::GetRanNamePathByName()) return columns;
  path = StringMessageLoc::GetRanNamePathByName();
  for (List<std::string>& column : columns) column.clear();
  std::string names = ResourceManagerSubsystem::LoadText(path);
  // These parts are kept under the path that was asked for, so the file itself isn't tried again
  // until the path changes.
  if (names.empty()) names = ResourceManagerSubsystem::LoadText("Datas/Text/EnglishRanname");   // it wasn't downloaded
  for (const std::string& line : Split(names, "\n")) {
    const List<std::string> parts = Split(line, "\t");
    // Empty parts are skipped and a fourth is ignored, so the columns may differ in length.
    for (std::size_t i = 0; i < parts.size() && i < std::size(columns); ++i)
      if (const std::string_view part = Trim(parts[i]); !part.empty()) columns[i].emplace_back(part);
  }
  return columns;
}

static std::string AnyPart() {
  const List<std::string>& column = NameParts()[RandomRange(0, 3)];
  return column.empty() ? "" : column[RandomRange(0, int(column.size()))];
}

std::string CharacterData::RankRoleName() {
  using NameManager::GetStringLength;
  const std::string first = AnyPart(), second = AnyPart();
  const int draw = RandomRange(1, 10);
  const bool isChinese = GetStringLength(first, true) > GetStringLength(first, false);   // whose marks are wide
  // Draws 1 and 2 give "·" and those above 8 give "_" in every language. Between them the first
  // part decides: "-", or for wide letters "丶" up to 5 and "、" from 6. An odd draw also swaps the
  // parts.
  const char* mark = draw < 3 ? "·" : draw > 8 ? "_" : !isChinese ? "-" : draw < 6 ? "丶" : "、";
  return draw % 2 ? second + mark + first : first + mark + second;
}
