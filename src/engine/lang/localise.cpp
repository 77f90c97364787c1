// The texts of the language in use.
#include "engine/lang/localise.h"

static TextsByKey gTexts;

std::string Localise(std::string_view key) {
  std::string name(key);
  const auto text = gTexts.find(name);
  return text == gTexts.end() ? name : text->second;
}
bool HasLocalText(std::string_view key) { return gTexts.contains(std::string(key)); }
void SetLocalTexts(TextsByKey texts) { gTexts = std::move(texts); }
void SetLocalText(const std::string& key, const std::string& text) { gTexts[key] = text; }
