// One signed question for each text.
#include "core/text/text_shield.h"

#include <nlohmann/json.hpp>

#include "core/device/files.h"
#include "core/doors/account.h"
#include "core/switches.h"
#include "core/text/durations.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
using nlohmann::json;

std::string SignatureOf(const std::string& text) {
  std::string digits = GameUtil::GetMd5Hash(text);
  // The cast matters: std::tolower is undefined for a negative char.
  for (char& digit : digits) digit = char(std::tolower(static_cast<unsigned char>(digit)));
  return digits;
}
// {"code": 0, "data": {"result": "1", "replace_content": "…"}}; whatever else comes changes nothing.
static std::string Replaced(const std::string& text, const std::string& answer) {
  const json reply = ParseJson(answer);
  const auto says = [](const json& object, const char* name, int number) {
    // Takes the number both as 1 and as "1".
    return object.contains(name) && (object[name] == number || object[name] == ToText(number));
  };
  // The order counts: `contains` must come before the `[]` below, which on a const json is
  // undefined for a missing name.
  if (!reply.is_object() || !says(reply, "code", 0) || !reply.contains("data")) return text;
  const json& data = reply["data"];
  const bool isNew = data.is_object() && says(data, "result", 1) && data.contains("replace_content");
  // Anything but a string would make `get` throw, so the text stays as it was.
  return isNew && data["replace_content"].is_string() ? data["replace_content"].get<std::string>() : text;
}

static int Channel() {   // that the player comes from; 0: none
  constexpr int kGameHall = 24;
  const bool isFromHall = SDKConnectorManager::GetPackageName().find("4399") != std::string::npos;
  // The package name goes before the channel code. A code that isn't a number gives 0, and the
  // question then leaves the channel out.
  return isFromHall ? kGameHall : ParseOrZero(SDKConnectorManager::GetChannelCode());
}
void TextShieldTool::ChekShiledWordText(const std::string& text, std::function<void(const std::string&)> checked) {
  const SignedService& service = gSwitches.TextShield;
  // Here `checked` is called before this method returns, so callers can't count on a later answer.
  if (!gSwitches.TextShiledOpen || service.url.empty() || text.empty()) return checked(text);
  // Taken once, because the header and the signature must carry the same time.
  const std::string time = ToText(GameUtil::GetTimestamp());
  json body{{"content", text}};
  if (const int channel = Channel()) body["qunocid"] = channel;
  // The answer comes after this method has returned, so the text and the callback are copied into
  // it. A failed request hands back the text unchanged.
  Request({.url = service.url + "/v2/api/content/validate",
           .body = JsonText(body),
           .headers = {"Content-Type: application/json", "gameId: " + service.game, "timestamp: " + time,
                       "sign: " + SignatureOf(service.key + time)},
           .timeout = 2},
          [=](const WebReply& reply) { checked(reply ? Replaced(text, reply.body) : text); });
}
