// One question to the launcher, and what its answer changes.
#include "platform/connect_info.h"

#include <nlohmann/json.hpp>

#include "core/text/StringMessageLoc.h"
#include "core/versions.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "net/session/net_subsystem.h"
#include "platform/account.h"
using nlohmann::ordered_json;

static std::string HttpArgs() {
  static constexpr const char* resources[] = {"script1", "script2", "script3", "script4", "data", "notice",
                                              "LoadingImg", "ResMini", "ResMultiLang", "resource", "DataLang"};
  ordered_json data = ordered_json::array();
  for (const char* type : resources) data.push_back({{"type", type}, {"md5", "default_md5"}});
  return ordered_json{{"packagename", SDKConnectorManager::GetPackageName()},
                      {"version", SERVER_VERSION},
                      {"resdata", data},
                      {"deviceID", SDKConnectorManager::GetDeviceInfo()},
                      {"language", std::to_string(StringMessageLoc::LangType)}}
      .dump();
}

// Every value may be missing, or something else than a text.
static std::string TextIn(const ordered_json& object, const char* key) {
  const auto value = object.find(key);
  return value != object.end() && value->is_string() ? value->get<std::string>() : "";
}

static void TakeLoginServer(const ordered_json& server) {
  NetSubSystem::SERVER_IP = TextIn(server, "Address");
  TryParse(TextIn(server, "Port"), NetSubSystem::SERVER_PORT);
  TryParse(TextIn(server, "ServerProtoType"), NetSubSystem::SERVER_SOCKET_TYPE);
}

static void Apply(const std::string& answer) {
  const ordered_json info = ordered_json::parse(answer, nullptr, false);
  if (!info.is_object()) return;
  if (const auto server = info.find("ListSvr"); server != info.end() && server->is_object()) TakeLoginServer(*server);
}

void InitConnectInfo(Callback onSuccess, Callback onError) {
  if (gLauncherUrl.empty()) return onError();
  Request({.url = gLauncherUrl + "/?r=Random.Range(0,1)", .body = HttpArgs(), .headers = {"Content-Type: application/json"}},
          [=](const WebReply& reply) {
            if (!reply) return LogWarn(Net, "the launcher doesn't answer: {0}", reply.error), onError();
            Apply(reply.body);
            SDKConnectorManager::mIsInitSuccess = true;
            onSuccess();
          });
}
