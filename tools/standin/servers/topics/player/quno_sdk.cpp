// The class "QunoGameSDK", as the publisher's wrapper has it on a phone. Its callbacks are numbers among the values.
#include <nlohmann/json.hpp>

#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/topics/player/platform.h"

namespace standin {
using nlohmann::json;

// The data is a string within the array, so JSON in it is escaped once more. Callback 5 with
// "Success" becomes 5|["","","Success"].
static void Answer(Platform& platform, const json& callback, const std::string& data) {
  const json values{"", "", data};
  platform.reports.push_back({"OpenHarmonyJSCallback", Format("{0}|{1}", callback.get<int>(), values.dump())});
}
void Platform::Report(const std::string& line) {
  const std::size_t blank = std::min(line.find(' '), line.size());
  reports.push_back({line.substr(0, blank), std::string(Trim(line.substr(blank)))});
}
void AnswerScript(Platform& platform, const std::string& method, const json& values) {
  // These are positions in the login's list; position 0 is the login's own callback, which the
  // loop below answers.
  enum { KickOff = 1, Logout, Unbind };   // what it was given at the login
  const std::string done = R"({"code":0,"msg":"ok"})";
  if (method == "LoginUsdk") platform.listeners = values.get<List<int>>();
  // This news goes ahead of the answer to the call itself, since reports are added at the end.
  if (method == "usdkHmUnbind" && !platform.listeners.empty()) Answer(platform, platform.listeners[Unbind], done);
  if (method == "InitUsdk") Answer(platform, values[2], R"({"agreed":true})");
  // Only the first number among the values is answered; a call without one gets nothing here.
  for (const json& callback : values) {
    if (!callback.is_number()) continue;
    return Answer(platform, callback,
                  method == "ReproRole"           ? "Success"
                  : method == "GetProtocolResult" ? R"({"code":0,"data":{"agreement":"https://example.com/agreement"}})"
                                                  : done);
  }
}
}
