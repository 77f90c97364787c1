// Reads an expression and answers it in one go.
#include "tools/standin/servers/world/tags.h"

#include <regex>

#include "engine/lang/parse.h"

namespace standin {
// The 4 counts the quotes and colon around the key: for tag, the value starts 7 characters after
// the match. Without the key the answer is empty.
static std::string ValueOf(const std::string& term, const std::string& key) {
  const std::size_t found = term.find("\"" + key + "\":\"");
  if (found == term.npos) return "";
  const std::size_t from = found + key.size() + 4;
  return term.substr(from, term.find('"', from) - from);
}
static bool IsMatch(const std::string& term, const List<std::string>& tags) {
  const std::string tag = ValueOf(term, "tag");
  if (ValueOf(term, "matchType") != "matchType") return tags.Contains(tag);
  try {
    const std::regex pattern(tag);
    // The pattern may match anywhere in a tag: 1 also fits 21.
    return std::any_of(tags.begin(), tags.end(), [&](auto& one) { return std::regex_search(one, pattern); });
  } catch (const std::regex_error&) {
    return false;
  }
}

bool FitsTags(const std::string& text, const List<std::string>& tags) {
  std::optional<bool> fits;
  std::string word;   // the operator before the next term
  for (std::size_t at = 0; at < text.size(); ++at) {
    if (text[at] != '{' && text[at] != '(') {
      if (text[at] != ' ') word += text[at];
      continue;
    }
    const std::size_t end = text.find(text[at] == '{' ? '}' : ')', at);
    if (end == text.npos) break;
    const std::string inner = text.substr(at + 1, end - at - 1);
    // Empty brackets are no term, and leave the word standing for the next one.
    if (!inner.empty()) {
      const bool next = text[at] == '{' ? IsMatch(inner, tags) : FitsTags(inner, tags);
      // Neither operator binds tighter: with A true, B and C false, "A or B and C" gives false. A
      // word that doesn't end in "or" counts as "and".
      fits = !fits ? next : word.ends_with("or") ? *fits || next : *fits && next;
      word.clear();
    }
    at = end;
  }
  return fits.value_or(false);
}
}
