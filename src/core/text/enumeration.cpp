// The marks between them are texts.
#include "core/text/enumeration.h"

#include "engine/lang/localise.h"

// Builds lists and labels from localised patterns, so that separators and word order belong to the
// language. Enumerate folds from the left, putting the row so far and the next name into one
// pattern; no names give an empty text.
std::string Enumerate(const List<std::string>& names) {
  std::string row;
  for (const std::string& name : names) row = row.empty() ? name : Localise("ID_List_AndNext", row, name);
  return row;
}
std::string EnumerateAll(const List<std::string>& names) {
  // A single name needs no joint, and an empty list has no last name to take.
  if (names.size() < 2) return Enumerate(names);
  // With two names the inner list is just the first, so only the pattern for the last joint is
  // used.
  return Localise("ID_List_AndLast", Enumerate({names.begin(), names.end() - 1}), names.back());
}

std::string Labelled(const std::string& label, const std::string& text) {
  return Localise("ID_List_Labelled", label, text);
}
std::string Counted(const std::string& name, const std::string& count) {
  return Localise("ID_List_Counted", name, count);
}
std::string Numbered(int number, const std::string& text) { return Localise("ID_List_Numbered", number, text); }
