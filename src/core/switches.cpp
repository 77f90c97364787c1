// Entries of the launcher's answer, by their type.
#include "core/switches.h"

#include <map>

#include "core/text/translation.h"
#include "core/versions.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/session/net_hooks.h"
#include "net/session/net_session.h"

// Turns the launcher's entries into settings. ApplySwitch() takes one entry at a time and looks
// for its type in a table of plain flags first, then in a chain of types that need work of their
// own. The results go to gSwitches, to gNetHooks or to the translator. IsOlderVersion() stands
// apart and also serves the "Version" entry.
static bool IsOn(const std::string& version) { return version.find('1') != version.npos; }

// "5;name;address;port;status"
static void InitDefaultServer(const std::string& text) {
  const List<std::string> parts = Split(text, ";");
  // Too few parts leave an earlier DefaultServer as it was; parts after the fifth are ignored.
  if (parts.size() < 5) return;
  const auto id = ParseStrict(parts[0]), port = ParseStrict(parts[3]), status = ParseStrict(parts[4]);
  // The server gets this single gateway, and both carry the same id.
  PROTO_SVRLIST::TGatewayInfo gateway{.id = id, .ip = parts[2], .port = port, .socket_type = NetSessionProtocol::TCP};
  gSwitches.DefaultServer = PROTO_SVRLIST::TRoomSvrInfo{.id = id,
                                                        .name = parts[1],
                                                        .Status = PROTO_SVRLIST::ERoomSvrStatus(status),
                                                        .gateways = {gateway},
                                                        .recommend = true};
}

static void SetService(SignedService& service, const std::string& version, const std::string& url) {   // "game;key"
  const List<std::string> parts = Split(version, ";");
  // Anything but exactly two parts, or a url that IsTrustedUrl() refuses, empties the service,
  // even when an earlier entry had filled it.
  service = parts.size() == 2 && IsTrustedUrl(url) ? SignedService{url, parts[0], parts[1]} : SignedService();
}

static void SetProtocols(const std::string& version) {
  std::uint32_t protocols = 0;
  // Zero, or text that doesn't parse, leaves the present protocols in force.
  if (TryParse(version, protocols) && protocols > 0) gNetHooks.clientProtoType = protocols;
}

static void SetLowestVersion(const std::string& version) {
  // Kept only when this client is older than the entry's version. If the entry says 1.2.0, a
  // VERSION of 1.1.9 stores it, while 1.2.0 or later clears the field.
  gSwitches.LowerVersionStr = IsOlderVersion(VERSION, version) ? version : "";
}

void ApplySwitch(const std::string& type, const std::string& version, const std::string& url) {
  struct Flag {
    bool Switches::* flag;
    bool valueWhenOn;
  };
  // A valueWhenOn of false turns the entry round. For LandGameOpenFlag, "1" compares true with
  // false and switches the flag off; "0" compares false with false and switches it on.
  static const std::map<std::string, Flag> flags = {
      {"ad", {&Switches::IsReView, true}},
      {"NationalFlag", {&Switches::NationalFlagShow, true}},
      {"LandGameOpenFlag", {&Switches::LandGameOpenFlag, false}},
      {"CustomerServiceOpenFlag", {&Switches::CustomerServiceOpenFlag, false}},
      {"UnregisterRole", {&Switches::UnregisterRole, true}},
      {"NewChat", {&Switches::IsUseNewChat, true}},
      {"WebShopPCOpenFlag", {&Switches::WebShopPCOpenFlag, false}},
      {"WebShopH5OpenFlag", {&Switches::WebShopH5OpenFlag, false}},
      {"QRCodeOpenFlag", {&Switches::QRCodeOpenFlag, false}},
      {"MiniClientFlag", {&Switches::MiniClientFlag, true}},
      {"WXHelp", {&Switches::IsWxHelpOpen, true}},
      {"RecommendServer", {&Switches::RecommendServer, true}},
      {"Intranet", {&Switches::Intranet, true}},
      {"ClearGuest", {&Switches::ClearGuest, true}},
      {"Firecracker", {&Switches::Firecracker, true}},
      {"QuilletSDK", {&Switches::QuilletSDK, true}},
      {"Subscription", {&Switches::Subscription, true}},
      {"ZhiBo", {&Switches::ZhiBo, true}},
      {"FBSDK", {&Switches::FBSDK, true}},
      {"FBSDKInvite", {&Switches::FBSDKInvite, true}},
  };
  if (const auto flag = flags.find(type); flag != flags.end())
    gSwitches.*flag->second.flag = IsOn(version) == flag->second.valueWhenOn;
  else if (type == "ClientProtoType")
    SetProtocols(version);
  else if (type == "KCPEncryptionFlag")
    gNetHooks.closeKCPEncryption = IsOn(version);
  else if (type == "ExamineAccount")
    gSwitches.ExamineAccounts = IsOn(version) ? url : "";
  else if (type == "ChatReport")
    SetService(gSwitches.ChatReport, version, url);
  else if (type == "TextShield")
    SetService(gSwitches.TextShield, version, url);
  else if (type == "Market")
    SetService(gSwitches.Market, version, url);
  else if (type == "TranslationKey")
    TranslateManger::SetTranslateKey(version, url);
  else if (type == "DefaultServer")
    InitDefaultServer(version);
  else if (type == "Version")
    SetLowestVersion(version);
}

bool IsOlderVersion(const std::string& version, const std::string& than) {
  const List<std::string> own = Split(version, "."), other = Split(than, ".");
  // Runs to the end of the longer version and takes missing parts as 0. So 1.2 and 1.2.0 are
  // equal, while 1.2 is older than 1.2.1, because 0 < 1 in the third part.
  for (std::size_t i = 0; i < std::max(own.size(), other.size()); ++i) {
    const int left = i < own.size() ? ParseOrZero(own[i]) : 0, right = i < other.size() ? ParseOrZero(other[i]) : 0;
    if (left != right) return left < right;
  }
  return false;
}
