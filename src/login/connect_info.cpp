// One question to the launcher, and what its answer changes.
#include "login/connect_info.h"

#include <nlohmann/json.hpp>

#include "core/assets/package_update.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/doors/links.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/stages/run_flags.h"
#include "core/switches.h"
#include "core/text/StringMessageLoc.h"
#include "core/versions.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "login/cdn/installed.h"
#include "login/cdn/update.h"
#include "net/session/net_subsystem.h"
#include "platform/launcher_url.h"
using nlohmann::ordered_json;

std::string HttpArgs() {
  ordered_json data = ordered_json::array();
  for (const std::string& type : CDNHelper::CDNTypes) {
    const std::string md5 = CDNHelper::GetMD5ByType(type);
    data.push_back({{"type", type}, {"md5", md5.empty() ? "default_md5" : md5}});
  }
  return JsonText(ordered_json{{"packagename", SDKConnectorManager::GetPackageName()},
                               {"version", SERVER_VERSION},
                               {"resdata", data},
                               {"deviceID", SDKConnectorManager::GetDeviceInfo()},
                               {"language", GameUtil::GetCurLanguage()}});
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

static void TakeChatServer(const ordered_json& server) {
  NetSubSystem::SERVER_CHAT_IP = TextIn(server, "Address");
  TryParse(TextIn(server, "Port"), NetSubSystem::SERVER_CHAT_PORT);
}

static void TakeEntry(const ordered_json& entry) {
  if (!entry.is_object() || !entry.contains("Version")) return;
  const std::string type = TextIn(entry, "Type");
  if (type == "NewestVersion") gNewestVersion = TextIn(entry, "Version");
  Guard("a switch of the launcher", [&] { ApplySwitch(type, TextIn(entry, "Version"), TextIn(entry, "URL")); });
}

static void TakeNotice(const std::string& notice) {
  if (gRunFlags.NotShowNotice) return;
  gLoginNotice = notice;
  GameManager::HandleMessage(MsgType_Logic, MsgCmd_Login_Notice, notice);
}

// False: this client is too old to go on.
static bool TakeUpgrade(const ordered_json& info) {
  const auto upgrade = info.find("Upgrade");
  if (upgrade == info.end() || !upgrade->is_object()) return true;
  const auto force = upgrade->find("Force");
  const std::string version = TextIn(*upgrade, "Version"), url = TextIn(*upgrade, "URL");
  if (version.empty() || force == upgrade->end() || !force->is_boolean()) return true;
  if (*force) {
    for (const std::string& type : CDNHelper::CDNTypes) CDNHelper::DeleteCDNCache(type);
    CDNHelper::DeleteMD5Configs(CDNHelper::CDNTypes);
  }
  ShowDialog(DialogData(
      Format(Localise("ID_Forced update_tips"), version), Localise("ID_Forced update_OK"),
      [url] { OpenInBrowser(url); }, *force ? "" : Localise("ID_Cancel")));
  return !*force;
}

// Languages have a version and an address each, joined by ";". None: the one in use is up to date.
static std::optional<std::string> LanguageAddress(const ordered_json& entry) {
  const List<std::string> versions = Split(TextIn(entry, "Version"), ";"), addresses = Split(TextIn(entry, "URL"), ";");
  if (TextIn(entry, "Version") == "1") return std::nullopt;
  for (std::size_t i = 0; i < addresses.size(); ++i) {
    if (addresses[i].find(StringMessageLoc::LanguageName()) == std::string::npos) continue;
    const bool isNew = i < versions.size() && versions[i] != CDNHelper::GetMD5ByType("ResMultiLang");
    return isNew ? std::optional(addresses[i]) : std::nullopt;
  }
  return "";
}

// Where each kind of content can be had. An empty address takes back what was installed.
static void TakeAddresses(const ordered_json& entries) {
  for (const std::string& type : CDNHelper::CDNTypes) {
    const auto entry = std::find_if(entries.begin(), entries.end(), [&](const ordered_json& one) {
      return one.is_object() && TextIn(one, "Type") == type && one.contains("URL");
    });
    if (entry == entries.end()) continue;
    const std::optional<std::string> url = type == "ResMultiLang" ? LanguageAddress(*entry) : TextIn(*entry, "URL");
    if (!url) continue;
    if (url->empty())
      CDNHelper::DeleteCDNCache(type), CDNHelper::DeleteMD5Configs({type});
    else if (ParseOrZero(TextIn(*entry, "match")) <= 0 && type != "notice")
      CDNHelper::AddCDNProvider({type, *url, TextIn(*entry, "Description")}), gRunFlags.DirecLogin = false;
  }
}

namespace {
enum class Answer { Unreadable, TooOld, Taken };
}   // namespace
static Answer Apply(const std::string& answer) {
  CDNHelper::InitCDNProvider();
  const ordered_json info = ParseOrderedJson(answer);
  if (!info.is_object()) return Answer::Unreadable;
  if (!TakeUpgrade(info)) return Answer::TooOld;
  TakeNotice(TextIn(info, "Notice"));
  if (const auto server = info.find("ListSvr"); server != info.end() && server->is_object()) TakeLoginServer(*server);
  if (const auto server = info.find("ChatSvr"); server != info.end() && server->is_object()) TakeChatServer(*server);
  if (const auto entries = info.find("resdata"); entries != info.end() && entries->is_array()) {
    for (const ordered_json& entry : *entries) TakeEntry(entry);
    TakeAddresses(*entries);
  }
  return Answer::Taken;
}

void InitConnectInfo(Callback onSuccess, Callback onError) {
  PointEvent("检查更新开始", "1");
  PointEvent(GetHttpContent);
  gLoginNotice.clear();
  if (gLauncherUrl.empty()) return onError();
  Request({.url = LauncherUrl() + "/?r=Random.Range(0,1)",
           .body = HttpArgs(),
           .headers = {"Content-Type: application/json"}},
          [=](const WebReply& reply) {
            PointEvent(reply ? HttpContentSuccess : HttpContentError);
            if (!reply) return LogWarn(Net, "the launcher doesn't answer: {0}", reply.error), onError();
            const Answer answer = Apply(reply.body);
            if (answer == Answer::TooOld) return;
            if (answer == Answer::Unreadable) return LogWarn(Net, "the launcher's answer can't be read"), onError();
            OnConnectInfoDone();
            PointEvent("检查更新返回", "0");
            PakUpdateRes([=] {
              CDNHelper::StartDownloadCDNData([=] {
                SDKConnectorManager::mIsInitSuccess = true;   // nobody logs in before everything is there
                onSuccess();
              });
            });
          });
}
