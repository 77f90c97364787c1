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

// Every value may be missing, or something else than a text or a number.
static std::string TextIn(const ordered_json& object, const char* key) {
  const auto value = object.find(key);
  if (value == object.end()) return "";
  return value->is_string() ? value->get<std::string>() : value->is_number() ? value->dump() : "";
}

// Always printed: it keeps players out.
static void TellOperator(const std::string& fault) { LogError(Net, "the launcher {0}: {1}", gLauncherUrl, fault); }

static void TakePort(const ordered_json& server, int& port) {
  if (const std::string text = TextIn(server, "Port"); !text.empty() && !TryParse(text, port))
    TellOperator(Format("{0} is no port", text));
}

static void TakeLoginServer(const ordered_json& server) {
  if (TextIn(server, "Address").empty()) return;
  NetSubSystem::SERVER_IP = TextIn(server, "Address");
  TakePort(server, NetSubSystem::SERVER_PORT);
  TryParse(TextIn(server, "ServerProtoType"), NetSubSystem::SERVER_SOCKET_TYPE);
}

static void TakeChatServer(const ordered_json& server) {
  NetSubSystem::SERVER_CHAT_IP = TextIn(server, "Address");
  TakePort(server, NetSubSystem::SERVER_CHAT_PORT);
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

// Over plain http anybody on the way may have written the answer. It opens no page then, and takes nothing back.
static bool IsSafe() { return IsTrustedUrl(gLauncherUrl); }

static void Delete(const std::string& type) {
  if (IsSafe()) {
    CDNHelper::DeleteCDNCache(type);
    CDNHelper::DeleteMD5Configs({type});
  } else if (!CDNHelper::GetMD5ByType(type).empty())
    LogError(Assets, "{0} stays: only a launcher that is asked over https takes it back", type);
}

// Who can't go on without the update reads of it until he has it.
static void Show(DialogData question, bool isForced) {
  question.mCanBackOneByOne = !isForced;
  ShowDialog(question);
}
static void OfferPage(const std::string& version, const std::string& url, bool isForced) {
  const auto open = [=] {
    OpenInBrowser(url);
    if (isForced) OfferPage(version, url, isForced);
  };
  Show({Localise("ID_Forced update_tips", version), Localise("ID_Forced update_OK"), open,
        isForced ? "" : Localise("ID_Cancel")},
       isForced);
}
static void NameVersion(const std::string& version, bool isForced) {
  const std::string text = Localise("ID_Forced update_where", version);
  Show(isForced ? DialogData(text, Localise("ID_Setting_QuitGame"), GameManager::QuiteGame)
                : DialogData(text, Localise("ID_OK")),
       isForced);
}

// False: this client is too old to go on.
static bool TakeUpgrade(const ordered_json& info) {
  const auto upgrade = info.find("Upgrade");
  if (upgrade == info.end() || !upgrade->is_object()) return true;
  const auto force = upgrade->find("Force");
  const std::string version = TextIn(*upgrade, "Version");
  if (version.empty() || force == upgrade->end() || !force->is_boolean()) return true;
  if (*force) std::for_each(CDNHelper::CDNTypes.begin(), CDNHelper::CDNTypes.end(), Delete);
  const std::string url = TextIn(*upgrade, "URL");
  IsSafe() && !url.empty() ? OfferPage(version, url, *force) : NameVersion(version, *force);
  return !*force;
}

static List<std::string> ListIn(const ordered_json& entry, const char* key) {
  List<std::string> parts = Split(TextIn(entry, key), ";");
  std::erase(parts, "");
  return parts;
}
// Languages have a version and an address each, joined by ";". None: the one in use is up to date.
static std::optional<std::string> LanguageAddress(const ordered_json& entry) {
  const List<std::string> versions = ListIn(entry, "Version"), addresses = ListIn(entry, "URL");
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
    if (url->empty()) {
      Delete(type);
      CDNHelper::UseInstalled(type);
    } else if (ParseOrZero(TextIn(*entry, "match")) <= 0 && type != "notice") {
      CDNHelper::AddCDNProvider({type, *url, TextIn(*entry, "Description")});
      gRunFlags.DirecLogin = false;
    }
  }
}

namespace {
enum class Answer { Unreadable, TooOld, Taken };
}   // namespace
static Answer Apply(const std::string& answer) {
  CDNHelper::InitCDNProvider();
  const ordered_json info = ParseOrderedJson(answer);
  if (!info.is_object()) {
    TellOperator("its answer is no JSON object");
    return Answer::Unreadable;
  }
  if (!TakeUpgrade(info)) return Answer::TooOld;
  if (const auto server = info.find("ListSvr"); server != info.end() && server->is_object()) TakeLoginServer(*server);
  if (NetSubSystem::SERVER_IP.empty()) {   // of an earlier answer, too
    gLoginNotice = TextIn(info, "Notice");
    TellOperator("its answer names no login server (ListSvr, Address)");
    return Answer::Unreadable;
  }
  TakeNotice(TextIn(info, "Notice"));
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
            if (!reply) {
              TellOperator("no answer, " + reply.error);
              return onError();
            }
            const Answer answer = Apply(reply.body);
            if (answer == Answer::TooOld) return;
            if (answer == Answer::Unreadable) return onError();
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
