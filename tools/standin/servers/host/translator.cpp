// Knows Chinese by its letters, and writes in front of a text into which language it was put.
#include "tools/standin/servers/host/translator.h"

#include <httplib.h>

#include <algorithm>

#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace standin {
// Plays a translation service over HTTP without translating anything: a client fetches a token,
// and the other paths answer in XML only when it is sent along.
static std::string Xml(std::string text) {
  // & has to go first: once < is &lt;, replacing & would turn it into &amp;lt;.
  for (const auto& [letter, code] : {std::pair("&", "&amp;"), {"<", "&lt;"}, {">", "&gt;"}})
    text = Replace(text, letter, code);
  return "<string xmlns=\"urn:text\">" + text + "</string>";
}
static bool IsChinese(const std::string& text) {
  // A byte of a non-ASCII letter is negative as a signed char, so one such letter is enough; empty
  // text counts as English.
  return std::any_of(text.begin(), text.end(), [](char letter) { return letter < 0; });
}

void OfferTranslations(httplib::Server& http) {
  const auto say = [&](const char* path, std::string (*answer)(const httplib::Request&)) {
    http.Get(path, [=](const httplib::Request& request, httplib::Response& response) {
      if (request.get_header_value("Authorization") != "Bearer words")
        response.status = 401;
      else
        response.set_content(answer(request), "application/xml");
    });
  };
  // The text given out here is the one that say checks for after "Bearer"; change both together.
  http.Post("/sts/v1.0/issueToken",
            [](const httplib::Request&, httplib::Response& response) { response.set_content("words", "text/plain"); });
  say("/v2/Http.svc/GetLanguagesForTranslate",
      [](const httplib::Request&) { return "<Array>" + Xml("en") + Xml("zh-CHS") + "</Array>"; });
  say("/v2/Http.svc/Detect",
      [](const httplib::Request& ask) { return Xml(IsChinese(ask.get_param_value("text")) ? "zh-CHS" : "en"); });
  say("/v2/Http.svc/Translate", [](const httplib::Request& ask) {
    // "hi" with to=zh-CHS comes back as "[zh-CHS] hi".
    return Xml("[" + ask.get_param_value("to") + "] " + ask.get_param_value("text"));
  });
}
}
