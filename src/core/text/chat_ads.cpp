// Compares by letters: how many of an old line's are in the new one.
#include "core/text/chat_ads.h"

#include <regex>
#include <set>

#include "engine/lang/letters.h"
#include "engine/lang/list.h"
#include "engine/lang/parse.h"

static List<std::u32string>& Lines() {   // the oldest first
  static List<std::u32string> lines;
  return lines;
}
static std::u32string Plain(const std::string& line) {   // without its emoticons
  static const std::regex kEmoticon("E[0-9][0-9]");
  const std::string plain = std::regex_replace(line, kEmoticon, "");
  return ToLetters(Trim(plain));
}

static bool IsNew(const std::u32string& line) {
  const std::set<char32_t> letters(line.begin(), line.end());
  for (const std::u32string& old : Lines()) {
    const auto shared =
        std::count_if(old.begin(), old.end(), [&](char32_t letter) { return letters.contains(letter); });
    if (double(shared) > 0.75 * double(line.size())) return false;
  }
  return true;
}
bool ChatAdChecker::CheckAd(const std::string& line) {
  constexpr std::size_t kHarmless = 7, kMost = 50;
  if (ToLetters(line).size() <= kHarmless) return true;
  const std::u32string plain = Plain(line);
  if (!IsNew(plain)) return false;
  Lines().push_back(plain);
  if (Lines().size() > kMost) Lines().erase(Lines().begin(), Lines().begin() + std::ptrdiff_t(Lines().size() / 2));
  return true;
}
void ChatAdChecker::Clear() { Lines().clear(); }
