// Puts what players wrote into another language, by a service that the launcher names. Whoever waits for the same text
// shares one question; what was translated is remembered.
#pragma once
#include <functional>
#include <optional>
#include <string>

struct TranslateResultData {
  int Mark = 0;   // 1: a translation, or empty since the text needs none; 0: an original, or it failed
  std::string TranslateText;
  std::string ErrorMsg;   // for the player; empty when all went well
};

namespace TranslateManger {
void SetTranslateKey(const std::string& key, const std::string& url);   // no key: there is no such service
void TranslateText(const std::string& text, std::function<void(const TranslateResultData&)> callback);
std::optional<TranslateResultData> GetTranslate(const std::string& text);   // what is remembered, either way round
}

std::string LanguageOf(const std::string& deviceLanguage);   // "zh-TW": zh-CHT, "ja-JP": ja, as the service names them
