// The texts of the language in use.
#include "engine/lang/localise.h"

#include "engine/lang/fault.h"
#include "engine/lang/figures.h"
#include "engine/lang/log.h"

// Looks texts up by key in one table that is shared by the whole program, and cleans up bytes that
// claim to be UTF-8. Localise tries the key with each variant ending, then the plain key, and
// falls back on the key itself. FillLocalText puts values into what Localise found, so a missing
// text shows its key.
static TextsByKey gTexts;
static std::vector<std::string> gVariants;

std::string Localise(std::string_view key) {
  std::string name(key);
  // Otherwise an ending alone would be looked up as a key.
  if (name.empty()) return name;
  for (const std::string& ending : gVariants)
    if (const auto text = gTexts.find(name + ending); text != gTexts.end()) return text->second;
  const auto text = gTexts.find(name);
  return text == gTexts.end() ? name : text->second;
}
// Whole numbers are grouped where the text doesn't say how they are written. What only looks like one, such as the
// number of a room, comes as ToText(number).
static std::string WithFormats(const std::string& text) {
  std::string pattern;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // True only at the end of a place with one digit and no format: "{0}" gets one, while "{0:00}"
    // and "{12}" stay as they are.
    const bool endsPlace = text[i] == '}' && i > 1 && text[i - 1] >= '0' && text[i - 1] <= '9' && text[i - 2] == '{';
    if (endsPlace) pattern.append(":").append(kForPlayers);
    pattern += text[i];
  }
  return pattern;
}
std::string FillLocalText(std::string_view key, std::initializer_list<FormatValue> values) {
  const std::string text = Localise(key);
  try {
    return FormatTexts(WithFormats(text), values);
  } catch (const GameError&) {
    LogError(App, " Loc err:{0} count:{1}", key, values.size());
    return text;
  }
}
// Asks for the plain key only; a text under a variant ending doesn't count.
bool HasLocalText(std::string_view key) { return gTexts.contains(std::string(key)); }
void SetLocalTexts(TextsByKey texts) {
  gTexts = std::move(texts);
  gDrawsThrees = false;
}
void SetLocalText(const std::string& key, const std::string& text) { gTexts[key] = text; }
void SetTextVariants(std::vector<std::string> endings) { gVariants = std::move(endings); }

// How many bytes the character at the start takes; 0 when it is none.
static std::size_t CharacterLength(std::string_view bytes) {
  // Past the end this gives 0, which is no continuation byte, so a character that is cut off fails
  // the check below.
  const auto at = [&](std::size_t i) { return i < bytes.size() ? static_cast<unsigned char>(bytes[i]) : 0u; };
  const unsigned first = at(0), second = at(1);
  if (first < 0x80) return 1;
  const std::size_t length = first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
  for (std::size_t i = 1; i < length; ++i)
    if ((at(i) & 0xC0) != 0x80) return 0;
  // These would fit into fewer bytes: E0 80 80 is a long form of zero.
  const bool tooLong = (first == 0xE0 && second < 0xA0) || (first == 0xF0 && second < 0x90);
  // ED A0 and up are surrogates, and F4 90 and up lie beyond U+10FFFF.
  const bool noCharacter = (first == 0xED && second > 0x9F) || (first == 0xF4 && second > 0x8F);
  return tooLong || noCharacter ? 0 : length;
}

std::string FromUtf8(std::string_view bytes) {
  std::string text;
  for (;;) {
    std::size_t sound = 0;
    while (sound < bytes.size() && CharacterLength(bytes.substr(sound))) sound += CharacterLength(bytes.substr(sound));
    text += bytes.substr(0, sound);
    if (sound == bytes.size()) return text;
    text += "\uFFFD";
    // Drops one byte and tries again from the next: E2 82 without its third byte becomes two
    // U+FFFD.
    bytes.remove_prefix(sound + 1);
  }
}
