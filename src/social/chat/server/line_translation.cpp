// Which lines are read in translation is remembered by their words, as the service remembers them.
#include "social/chat/server/line_translation.h"

#include <regex>

#include "core/device/edition.h"
#include "core/doors/toasts.h"
#include "core/text/translation.h"
#include "data/global/store.h"
#include "engine/lang/parse.h"
#include "engine/view/pictograms.h"
#include "social/chat/lines/ChatRow.h"
#include "ui/chat/chat_texts.h"

namespace {
// Shared by every row, so the same words in two lines switch together. Both lists hold text from
// WithoutEmoji, and lookups must use that form too.
struct ReadInTranslation : Facet {
  List<std::string> words, asked;   // asked: the answer is on its way
};
}

// "E05 hello E12" becomes "hello", and a line of such codes alone becomes empty, for which no
// translation is offered.
static std::string WithoutEmoji(const std::string& text) {
  static const std::regex codes("E[0-3][1-9]");
  return std::string(Trim(std::regex_replace(text, codes, "")));
}
static void Toggle(const std::string& words) {
  auto& translated = Datas<ReadInTranslation>().words;
  if (translated.Contains(words))
    std::erase(translated, words);
  else
    translated.push_back(words);
  OnLineTranslated();
}

void OfferTranslation(ChatRow& row, const std::string& text) {
  const std::string words = WithoutEmoji(text);
  if (!VeridaSDKTypeDefine::IsVerIdaSDK() || words.empty()) return;
  const auto known = TranslateManger::GetTranslate(words);
  // Both are needed: words may still be marked here when the service no longer has their
  // translation, and then the original is shown.
  const bool isTranslated = known && Datas<ReadInTranslation>().words.Contains(words);
  row.text = (isTranslated ? AsTyped(known->TranslateText) : row.text) + "  " +
             view::Pictogram(isTranslated ? "translated" : "translate");
  // The words are captured by value because the touch comes after this call has returned.
  row.act = [words] {
    auto& [translated, asked] = Datas<ReadInTranslation>();
    if (asked.Contains(words)) return;
    if (TranslateManger::GetTranslate(words)) return Toggle(words);
    std::erase(translated, words);   // the service has forgotten it since
    asked.push_back(words);
    TranslateManger::TranslateText(words, [words](const TranslateResultData& result) {
      std::erase(Datas<ReadInTranslation>().asked, words);
      if (!result.ErrorMsg.empty()) return ShowToast(result.ErrorMsg);
      // The words were erased before asking, and touches are ignored while asked holds them, so
      // this Toggle can only switch the translation on.
      if (!result.TranslateText.empty()) Toggle(words);
    });
  };
}
