// Texts of labels that carry a key of their own in the template: `Name label UILocalization(key=a1b2c3d4e5f6)`. They
// stand in Language/LT_CH and the like, a "key=text" a line. All other texts: engine/lang/localise.h.
#pragma once
#include "engine/scene/component.h"
#include "ui/framework/singletons.h"

enum LanguageType { LT_CH, LT_EN, LT_KN, LT_MAX };

class LocalizeChunk {   // of one language
 public:
  explicit LocalizeChunk(LanguageType language);
  void Read(std::string_view lines);   // a later line of the same key wins; what follows a second "=" is dropped
  void SetValue(const std::string& key, const std::string& value) { mLoc[key] = value; }
  std::string GetValue(const std::string& key) const;   // empty: there is none
  bool HasValue(const std::string& key) const { return mLoc.Contains(key); }

 private:
  Dict<std::string, std::string> mLoc;
};

class UILocalization : public Component {
 public:
  std::string mKey;   // empty: it gets a new one
  const std::string& GetKey();
  void UpdateUIText();   // a label whose key has no text lends it its own
  void Start() override;
  void OnDestroy() override;
};

class LocalizationManager : public TSingleton<LocalizationManager> {
 public:
  LanguageType Language() const { return mLanguage; }
  void SetLanguage(LanguageType language);                // all labels follow
  LocalizeChunk& Chunk() { return mChunks[mLanguage]; }   // of the language that is shown
  std::string NewKey() const;                             // 12 digits that no text has yet
  void RegisterLocalization(UILocalization& label) { mLocalizations.push_back(&label); }
  void UnregisterLocalization(UILocalization& label);

 private:
  LanguageType mLanguage = LT_CH;
  List<LocalizeChunk> mChunks{LocalizeChunk(LT_CH), LocalizeChunk(LT_EN), LocalizeChunk(LT_KN)};
  List<Weak<UILocalization>> mLocalizations;
};
