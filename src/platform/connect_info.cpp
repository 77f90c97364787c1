// One question to the launcher, and what its answer changes.
#include "platform/connect_info.h"

#include <nlohmann/json.hpp>

#include "core/assets/package_update.h"
#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/stages/run_flags.h"
#include "core/switches.h"
#include "core/text/StringMessageLoc.h"
#include "core/versions.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "net/session/net_subsystem.h"
#include "net/session/resolve_host.h"
#include "platform/account.h"
using nlohmann::ordered_json;

// "http://play.example:8000" may have several addresses; others are used as they stand.
static List<std::string> HostAndPort() {
  // The example falls into "http", "//play.example" and "8000", which gives "play.example" and
  // "8000". A URL without a port has only two parts, and one with https fails the first
  // comparison; both give an empty list.
  const List<std::string> parts = Split(gLauncherUrl, ":");
  const bool isPlain = parts.size() == 3 && parts[0] == "http" && parts[1].starts_with("//") && ParseOrZero(parts[2]) > 0;
  return isPlain ? List<std::string>{parts[1].substr(2), parts[2]} : List<std::string>();
}
void FindLauncher() {
  const List<std::string> place = HostAndPort();
  if (place.empty()) return;
  // The addresses are kept in GamePrefs, so a later run can start from those found before.
  ResolveHost::StartResolveDNS({.domainName = place[0],
                                .httpPort = ParseOrZero(place[1]),
                                .load = [] { return GamePrefs::GetStringValue(PrefsType_ServerIP); },
                                .save = [](const std::string& ips) { GamePrefs::SetStringValue(PrefsType_ServerIP, ips); }});
}
// Makes the same distinction as FindLauncher: the resolver is asked only for a URL that it was
// given to resolve.
static std::string LauncherUrl() { return HostAndPort().empty() ? gLauncherUrl : ResolveHost::HttpURL(); }

static std::string HttpArgs() {
  static constexpr const char* resources[] = {"script1", "script2", "script3", "script4", "data", "notice",
                                              "LoadingImg", "ResMini", "ResMultiLang", "resource", "DataLang"};
  ordered_json data = ordered_json::array();
  // JSON lists of pairs that begin with a text become objects: {"type": "script1", "md5":
  // "default_md5"}.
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
  // Port and type are expected as texts, "8000" and not 8000: TextIn gives an empty text for a
  // number.
  TryParse(TextIn(server, "Port"), NetSubSystem::SERVER_PORT);
  TryParse(TextIn(server, "ServerProtoType"), NetSubSystem::SERVER_SOCKET_TYPE);
}

static void TakeEntry(const ordered_json& entry) {
  // An entry without a version says nothing and is passed over.
  if (!entry.is_object() || !entry.contains("Version")) return;
  const std::string type = TextIn(entry, "Type");
  // There is no return here: this type goes on to ApplySwitch like the others.
  if (type == "NewestVersion") gNewestVersion = TextIn(entry, "Version");
  Guard("a switch of the launcher", [&] { ApplySwitch(type, TextIn(entry, "Version"), TextIn(entry, "URL")); });
}

static void TakeNotice(const std::string& notice) {
  if (gRunFlags.NotShowNotice) return;
  // Stored before the message goes out, so that whoever hears it can already read gLoginNotice. An
  // empty notice is announced as well.
  gLoginNotice = notice;
  GameManager::HandleMessage(MsgType_Logic, MsgCmd_Login_Notice, notice);
}

static void Apply(const std::string& answer) {
  // With false as the last argument, bad JSON throws nothing and gives a value that is no object,
  // so nothing is changed.
  const ordered_json info = ordered_json::parse(answer, nullptr, false);
  if (!info.is_object()) return;
  TakeNotice(TextIn(info, "Notice"));
  // Server and entries are each optional; what the answer leaves out stays as it was.
  if (const auto server = info.find("ListSvr"); server != info.end() && server->is_object()) TakeLoginServer(*server);
  if (const auto entries = info.find("resdata"); entries != info.end() && entries->is_array())
    for (const ordered_json& entry : *entries) TakeEntry(entry);
}

// Runs in a fixed order: request, answer, assets, success. onError is called without an address or
// a reply, onSuccess only after PakUpdateRes has called back.
void InitConnectInfo(Callback onSuccess, Callback onError) {
  // Otherwise the notice of an earlier try would remain if this one fails.
  gLoginNotice.clear();
  if (gLauncherUrl.empty()) return onError();
  Request({.url = LauncherUrl() + "/?r=Random.Range(0,1)", .body = HttpArgs(), .headers = {"Content-Type: application/json"}},
          [=](const WebReply& reply) {
            if (!reply) return LogWarn(Net, "the launcher doesn't answer: {0}", reply.error), onError();
            // A reply that can't be read isn't an error here: Apply leaves everything as it is,
            // and the assets follow all the same.
            Apply(reply.body);
            OnConnectInfoDone();
            PakUpdateRes([=] {
              SDKConnectorManager::mIsInitSuccess = true;   // nobody logs in before the assets are there
              onSuccess();
            });
          });
}
