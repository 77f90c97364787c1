// Compares letter by letter: how much of the longer line both have in common.
#include "core/text/chat_ads.h"

#include <regex>

#include "engine/lang/letters.h"
#include "engine/lang/list.h"
#include "engine/lang/parse.h"

// Refuses a chat line that is too similar to one it remembers. CheckAd lets short lines through,
// strips emoticons from longer ones and measures the longest common subsequence with each
// remembered line; only accepted lines are added. The list is shared by all calls and lasts until
// Clear.
static List<std::u32string>& Lines() {   // the oldest first
  static List<std::u32string> lines;
  return lines;
}
static std::u32string Plain(const std::string& line) {   // without its emoticons
  static const std::regex kEmoticon("E[0-9][0-9]");
  // Takes out codes such as "E05", so that other emoticons do not make an old line look new.
  const std::string plain = std::regex_replace(line, kEmoticon, "");
  return ToLetters(Trim(plain));
}

// How many letters both have in the same order
static std::size_t Common(const std::u32string& one, const std::u32string& other) {
  // One row of the usual table: row[i + 1] is the best count for the letters of `one` so far and
  // the first i + 1 of `other`. "abcd" and "abxd" give 3.
  List<std::size_t> row(other.size() + 1);
  for (const char32_t letter : one)
    for (std::size_t i = 0, diagonal = 0; i < other.size(); ++i) {
      // Kept before it is overwritten, since the next column needs it as its diagonal.
      const std::size_t above = row[i + 1];
      row[i + 1] = letter == other[i] ? diagonal + 1 : std::max(above, row[i]);
      diagonal = above;
    }
  return row.back();
}
static bool IsNew(const std::u32string& line) {
  // Measured against the longer line: with 20 and 16 letters, 16 in common refuse the line and 15
  // do not. A line of emoticons alone has nothing in common with any, so it counts as new.
  for (const std::u32string& old : Lines())
    if (double(Common(old, line)) > 0.75 * double(std::max(old.size(), line.size()))) return false;
  return true;
}
bool ChatAdChecker::CheckAd(const std::string& line) {
  constexpr std::size_t kHarmless = 7, kMost = 50;
  // Counted with the emoticons; such short lines are not remembered either.
  if (ToLetters(line).size() <= kHarmless) return true;
  const std::u32string plain = Plain(line);
  if (!IsNew(plain)) return false;
  Lines().push_back(plain);
  // The 51st line drops the 25 oldest and leaves 26.
  if (Lines().size() > kMost) Lines().erase(Lines().begin(), Lines().begin() + std::ptrdiff_t(Lines().size() / 2));
  return true;
}
void ChatAdChecker::Clear() { Lines().clear(); }
