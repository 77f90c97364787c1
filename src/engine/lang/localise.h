// The player's texts: every text on screen is looked up by its key.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/lang/format.h"

using TextsByKey = std::unordered_map<std::string, std::string>;

std::string Localise(std::string_view key);   // the key itself when there is no such text
// With its places filled: Localise("ID_LevelStar", 3). A text that doesn't fit its values is logged and comes unfilled.
std::string FillLocalText(std::string_view key, std::initializer_list<FormatValue> values);
template <class First, class... Values>
std::string Localise(std::string_view key, const First& first, const Values&... values) {
  return FillLocalText(key, {FormatValue(first), FormatValue(values)...});
}
bool HasLocalText(std::string_view key);
void SetLocalTexts(TextsByKey texts);   // replaces all: a language was chosen
void SetLocalText(const std::string& key, const std::string& text);
// Endings of keys, such as "_905", whose texts win over the plain ones; the first that has a text counts.
void SetTextVariants(std::vector<std::string> endings);

// A text of the game's rules that is stored as a key and read in the player's language.
struct LocalText {
  std::string key;
  operator std::string() const { return Localise(key); }
};
inline std::string ToText(const LocalText& text) { return Localise(text.key); }

std::string FromUtf8(std::string_view bytes);   // what is no UTF-8 becomes U+FFFD
