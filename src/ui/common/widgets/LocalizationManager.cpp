// Labels with a key of their own, and their texts in each language.
#include "ui/common/widgets/LocalizationManager.h"

#include "core/assets/resources.h"
#include "core/random.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/widgets/label.h"

// Holds a table of keys and texts for each language and passes texts between these tables and the
// labels. A label registers in Start, then takes the text of its key, or puts its own words into
// the table if there is none. SetLanguage switches the table and updates the registered labels, so
// one that gets its words there for the first time leaves them as that language's text.
LocalizeChunk::LocalizeChunk(LanguageType language) {
  // In the order of LanguageType, which is the index here and in mChunks; a new language needs an
  // entry in both.
  static constexpr const char* kNames[] = {"LT_CH", "LT_EN", "LT_KN"};
  Read(ResourceManagerSubsystem::LoadText(Format("Language/{0}", kNames[language])));
}

void LocalizeChunk::Read(std::string_view lines) {
  for (const std::string& line : Split(lines, "\n")) {
    const List<std::string> parts = Split(Trim(line), "=");
    // A line without "=", such as an empty one, has fewer than two parts and is passed over.
    if (parts.size() > 1) SetValue(parts[0], parts[1]);
  }
}

std::string LocalizeChunk::GetValue(const std::string& key) const {
  const std::string* value = mLoc.TryGet(key);
  return value ? *value : "";
}

void LocalizationManager::SetLanguage(LanguageType language) {
  mLanguage = language;
  // Goes through a copy, so that a label that registers or leaves meanwhile doesn't disturb the
  // loop; those destroyed are skipped.
  for (auto& label : List<Weak<UILocalization>>(mLocalizations))
    if (label) label->UpdateUIText();
}

std::string LocalizationManager::NewKey() const {
  std::string key;
  do {
    key.clear();
    // The digits have the indices 0 to 15, so 16 must stay outside the range.
    for (int i = 0; i < 12; ++i) key += "0123456789abcdef"[RandomRange(0, 16)];
  } while (mChunks[mLanguage].HasValue(key));
  return key;
}

void LocalizationManager::UnregisterLocalization(UILocalization& label) {
  const auto found = std::find(mLocalizations.begin(), mLocalizations.end(), Weak<UILocalization>(&label));
  // A label destroyed before its Start was never registered, and then there is nothing to erase.
  if (found != mLocalizations.end()) mLocalizations.erase(found);
}

const std::string& UILocalization::GetKey() {
  if (mKey.empty()) mKey = LocalizationManager::GetInstance().NewKey();
  return mKey;
}

void UILocalization::UpdateUIText() {
  const auto label = Object().Get<Label>();
  if (!label) return;
  LocalizeChunk& texts = LocalizationManager::GetInstance().Chunk();
  // GetKey also fills an empty mKey, which SetValue below relies on. An entry with an empty text
  // counts as none and is overwritten.
  const std::string text = texts.GetValue(GetKey());
  if (text.empty())
    texts.SetValue(mKey, label->text);
  else
    label->text = text;
}

void UILocalization::Start() {
  LocalizationManager::GetInstance().RegisterLocalization(*this);
  UpdateUIText();
}
void UILocalization::OnDestroy() { LocalizationManager::GetInstance().UnregisterLocalization(*this); }

const ComponentWord kWord{"UILocalization", [](SceneObject& object, const TemplateSettings& settings) {
                            object.Add<UILocalization>().mKey = settings.Text("key");
                          }};
