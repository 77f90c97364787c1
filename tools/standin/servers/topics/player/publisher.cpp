// The publisher's services beside the game: they test the client's signature and answer in their own words. The keys
// stand in scenarios/player.txt too, where the launcher tells them.
#include "tools/standin/servers/topics/player/publisher.h"

#include <openssl/evp.h>

#include <map>
#include <nlohmann/json.hpp>

#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/world/web.h"
using nlohmann::json;

namespace standin {
// MD5 has 16 bytes, so this gives 32 digits. Each byte takes two, with a leading zero where
// needed: 10 is "0a". Without it the length would vary and signatures wouldn't match.
std::string Md5(const std::string& text) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
  std::string digits;
  for (unsigned i = 0; i < size; ++i) digits += NumberText(std::uint64_t(digest[i]), "x2");
  return digits;
}
std::string FromForm(const std::string& text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // A percent sign without two characters after it stays as it is.
    if (text[i] == '%' && i + 2 < text.size()) {
      plain += char(std::stoi(text.substr(i + 1, 2), nullptr, 16));
      i += 2;
    } else
      plain += text[i] == '+' ? ' ' : text[i];
  }
  return plain;
}

static std::string TakeReport(Room&, WebAsk& ask) {   // "ok", or what is wrong
  std::map<std::string, std::string> fields;          // by name, as they are signed
  // Pairs are split before they are decoded, so a "%26" within a value doesn't end it. Of equal
  // names the last counts.
  for (const std::string& pair : Split(ask.body, "&"))
    if (const std::size_t at = pair.find('='); at != pair.npos)
      fields[FromForm(pair.substr(0, at))] = FromForm(pair.substr(at + 1));
  const std::string sign = fields["sign"];
  // The signature can't cover itself. The rest is joined sorted by name, whatever order it came
  // in: "b=2&a=1" is signed as "a=1&b=2".
  fields.erase("sign");
  std::string text;
  for (const auto& [name, value] : fields) text += (text.empty() ? "" : "&") + name + "=" + value;
  const bool isSigned = sign == Md5(Md5(text + "standin-reports"));
  return !isSigned ? "a wrong signature" : fields["remark"].empty() ? "no reason" : "ok";
}

static std::string CheckText(Room&, WebAsk& ask) {
  const json said = ParseJson(ask.body);
  const bool isSigned =
      ask.header("gameId") == "7" && ask.header("sign") == Md5("standin-texts" + ask.header("timestamp"));
  // A body without "content" gets the same answer as a wrong signature.
  if (!isSigned || !said.is_object() || !said.contains("content"))
    return json{{"code", 1}, {"msg", "not signed"}}.dump();
  const std::string text = said["content"];
  const std::string clean = Replace(text, "外挂", "**");
  // The result is "1" if something was replaced, else "0"; the text comes back either way.
  return json{{"code", 0}, {"data", {{"result", clean == text ? "0" : "1"}, {"replace_content", clean}}}}.dump();
}

const WebAnswers kPublishersServices{{"/report", TakeReport}, {"/text/v2/api/content/validate", CheckText}};
}
