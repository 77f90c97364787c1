// Asks for a token, for the languages that there are, which one this is, and then for the words.
#include "core/text/translation.h"

#include <cstdlib>

#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"

// The codes count on from 10200, so the last is 10204. Players see them at the end of the message,
// and one put in between would shift those after it.
enum TranslateError {
  TRANSLATE_ERRORCODE_Token = 10200,
  TRANSLATE_ERRORCODE_GetLanguage,
  TRANSLATE_ERRORCODE_Detect,
  TRANSLATE_ERRORCODE_Nonsupport,
  TRANSLATE_ERRORCODE_Fail
};

namespace {
using Told = std::function<void(const TranslateResultData&)>;
using Answered = std::function<void(const std::string& body)>;   // empty: it failed
// The token and the languages belong to this url and key, so they are replaced together with them.
struct Service {
  std::string url, key, token;
  double tokenAt = 0;
  List<std::string> languages;
};
// An entry in `waiting` means that a question for this text is under way; Tell ends it.
struct Memory {
  List<std::pair<std::string, std::string>> pairs;   // original and translation, oldest first
  Dict<std::string, List<Told>> waiting;             // by original
};
}
static Service gService;
static Memory gMemory;

// The language

std::string LanguageOf(const std::string& deviceLanguage) {
  const List<std::string> parts = Split(deviceLanguage, "-");
  // Only Chinese needs more than the first part: "ja-JP" is "ja".
  if (parts.empty() || parts[0] != "zh") return parts.empty() ? "en" : parts[0];
  constexpr std::string_view kSimplified = "Hans, CN, Hans-CN, CHS, zh-CHS",
                             kTraditional = "Hant, TW, HK, MO, Hant-CN, CHT, zh-CHT";
  // The first part that is known decides: "zh-Hant-TW" stops at "Hant" and gives zh-CHT, and
  // "zh-Hans-HK" gives zh-CHS although HK alone would not.
  for (std::size_t i = 1; i < parts.size(); ++i) {
    if (kSimplified.find(parts[i]) != kSimplified.npos) return "zh-CHS";
    if (kTraditional.find(parts[i]) != kTraditional.npos) return "zh-CHT";
  }
  return "zh-CHS";
}
static std::string OwnLanguage() {   // "zh_CN.UTF-8"
  const char* named = std::getenv("LANG");
  // Cuts off the encoding: "zh_CN.UTF-8" leaves "zh_CN", and "C.UTF-8" leaves "C", which names no
  // language and becomes "en".
  const std::string tag = Split(named ? named : "", ".")[0];
  return tag.empty() || tag == "C" ? "en" : LanguageOf(Replace(tag, "_", "-"));
}

// What is remembered

std::optional<TranslateResultData> TranslateManger::GetTranslate(const std::string& text) {
  // Originals are looked through first, so a text that is both an original and a translation gets
  // its translation.
  for (const auto& [original, translation] : gMemory.pairs)
    if (original == text) return TranslateResultData{1, translation, ""};
  for (const auto& [original, translation] : gMemory.pairs)
    if (translation == text) return TranslateResultData{0, original, ""};
  return {};
}
static void Remember(const std::string& original, const std::string& translation) {
  constexpr std::size_t kMost = 200;
  gMemory.pairs.push_back({original, translation});
  if (gMemory.pairs.size() > kMost) gMemory.pairs.erase(gMemory.pairs.begin());
}

// The service

static void Tell(const std::string& text, const TranslateResultData& result) {
  // Copied and removed before anyone is told: a callback may ask for the same text again, which
  // must start a new question and not change the list being walked.
  const List<Told> all = gMemory.waiting[text];
  gMemory.waiting.Remove(text);
  for (const Told& told : all) told(result);
}
static void Fail(const std::string& text, TranslateError error) {
  // The other errors share the general words; only the number tells them apart.
  const char* reason = error == TRANSLATE_ERRORCODE_Detect       ? "ID_Translate_DetectFail"
                       : error == TRANSLATE_ERRORCODE_Nonsupport ? "ID_Translate_Nonsupport"
                                                                 : "ID_Translate_Fail";
  LogWarn(App, "a text wasn't translated: {0}", int(error));
  Tell(text, {0, "", Format("{0} {1}", Localise(reason), int(error))});
}

static List<std::string> StringsIn(const std::string& xml) {   // <string …>text</string>
  List<std::string> texts;
  // The closing tag has a "/" after its "<", so a search that goes on from there finds the next
  // opening one. Attributes are skipped up to the ">".
  for (std::size_t at = xml.find("<string"); at != xml.npos; at = xml.find("<string", at)) {
    const std::size_t from = xml.find('>', at), to = xml.find("</string>", at);
    if (from == xml.npos || to == xml.npos || from > to) break;
    std::string text = xml.substr(from + 1, to - from - 1);
    // "&amp;" comes last, or "&amp;lt;" would be decoded twice and end as "<" instead of "&lt;".
    for (const auto& [code, letter] :
         {std::pair("&lt;", "<"), {"&gt;", ">"}, {"&quot;", "\""}, {"&apos;", "'"}, {"&amp;", "&"}})
      text = Replace(text, code, letter);
    texts.push_back(text);
    at = to;
  }
  return texts;
}

static void Ask(const std::string& question, Answered answered) {
  // A failed request gives an empty body, in which StringsIn finds nothing, so each caller reports
  // the failure with its own code.
  Request({.url = gService.url + "/v2/Http.svc/" + question, .headers = {"Authorization: " + gService.token}},
          [=](const WebReply& reply) { answered(reply ? reply.body : ""); });
}
static void WithToken(std::function<void(bool isThere)> next) {
  constexpr double kLasts = 4800;   // seconds
  if (gService.key.empty()) return next(false);
  if (!gService.token.empty() && gClock.seconds - gService.tokenAt < kLasts) return next(true);
  // The age is counted from the question, not the answer, so the token is taken for older than it
  // is rather than younger.
  gService.tokenAt = gClock.seconds;
  Request({.url = gService.url + "/sts/v1.0/issueToken",
           .body = " ",
           .headers = {"Content-Type: text/plain; charset=utf-8", "Ocp-Apim-Subscription-Key: " + gService.key}},
          [=](const WebReply& reply) {
            // A failure empties the token, so the next text asks for a new one.
            gService.token = reply ? "Bearer " + reply.body : "";
            next(!gService.token.empty());
          });
}
static void WithLanguages(std::function<void()> next) {
  if (!gService.languages.empty()) return next();
  Ask("GetLanguagesForTranslate?", [=](const std::string& body) {
    // After a failure the list stays empty, and the next text asks for it again.
    gService.languages = StringsIn(body);
    next();
  });
}

static void TranslateFrom(const std::string& text, const std::string& language) {
  Ask(Format("Translate?text={0}&from={1}&to={2}", EncodeForm(text), language, OwnLanguage()),
      [=](const std::string& body) {
        const List<std::string> words = StringsIn(body);
        if (words.empty() || words[0].empty()) return Fail(text, TRANSLATE_ERRORCODE_Fail);
        // Remembered before anyone is told, so that a callback already finds the pair with
        // GetTranslate.
        Remember(text, words[0]);
        Tell(text, {1, words[0], ""});
      });
}
static void Detect(const std::string& text) {
  Ask("Detect?text=" + EncodeForm(text), [=](const std::string& body) {
    const List<std::string> found = StringsIn(body);
    if (found.empty()) return Fail(text, TRANSLATE_ERRORCODE_Detect);
    if (!gService.languages.Contains(found[0])) return Fail(text, TRANSLATE_ERRORCODE_Nonsupport);
    // The text is in the player's language already. It isn't remembered, so asking again sends a
    // new question.
    if (found[0] == OwnLanguage()) return Tell(text, {1, "", ""});
    TranslateFrom(text, found[0]);
  });
}

void TranslateManger::SetTranslateKey(const std::string& key, const std::string& url) {
  // A url that IsTrustedUrl turns down leaves an empty key, and each new text then fails with
  // 10200.
  gService = IsTrustedUrl(url) ? Service{.url = url, .key = key} : Service();
}
void TranslateManger::TranslateText(const std::string& text, Told callback) {
  if (const auto known = GetTranslate(text)) return callback(*known);
  auto& waiting = gMemory.waiting[text];
  waiting.push_back(std::move(callback));
  // Only the first who waits sends the question. The callback is stored before WithToken, which
  // may fail at once and then removes this entry, so `waiting` isn't used after it.
  if (waiting.size() > 1) return;
  WithToken([text](bool isThere) {
    if (!isThere) return Fail(text, TRANSLATE_ERRORCODE_Token);
    WithLanguages([text] { gService.languages.empty() ? Fail(text, TRANSLATE_ERRORCODE_GetLanguage) : Detect(text); });
  });
}
