// Asks, and offers the way to the launcher.
#include "login/cdn/update_check.h"

#include <nlohmann/json.hpp>

#include "core/device/command_line.h"
#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "login/connect_info.h"
#include "platform/connector.h"
#include "platform/launcher_url.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using enum CDNUpdateCheckerResult;
using nlohmann::json;

static std::string InstalledHash() { return ProcessCommandLine::GetCommandLineParameterValue("RESOURCE_HASH"); }

static std::string NewestHash(const json& entries) {
  for (const json& entry : entries)
    if (entry.is_object() && entry.value("Type", json()).is_string() &&
        entry["Type"].get<std::string>().find("pkg") != std::string::npos) {
      const json version = entry.value("Version", json());
      return version.is_string() ? version.get<std::string>() : "";
    }
  return "";
}

CDNUpdateCheckerResult CDNUpdateChecker::Compare(const std::string& answer, const std::string& installed) {
  const json info = ParseJson(answer);
  if (!info.is_object()) return SerializeError;
  const auto entries = info.find("resdata");
  if (entries == info.end()) return NotFoundConfig;
  const std::string newest = NewestHash(*entries);
  return newest.empty() || installed.empty() || newest == installed ? None : NeedUpdate;
}

void CDNUpdateChecker::StartCheck(std::function<void(CDNUpdateCheckerResult)> onResult) {
  if (InstalledHash().empty()) return onResult(None);
  const std::string url = LauncherUrl() + "/package_manager/resource_upgrade";
  Request({.url = url, .body = HttpArgs(), .timeout = 20}, [onResult](const WebReply& reply) {
    if (!reply) LogError(Assets, "PC_CDN_Update_Check_Error {0}", reply.error);
    onResult(reply ? Compare(reply.body, InstalledHash()) : Error);
  });
}

static void TellOfUpdate() {
  ShowDialog(DialogData(Localise("ID_Launcher_Update"), Localise("ID_OK"), [] { Connector().StartResourceUpdater(); }));
}

static bool IsMainScreenOnTop() {
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  return top && top->IsMainUI() && top->IsVisible();
}

void UpdateResourceUpdateChecker() {
  constexpr double kPause = 20;   // seconds
  static double nextCheck = 0;
  static bool isDue = false, isTold = false;
  if (isTold || InstalledHash().empty()) return;
  if (isDue && IsMainScreenOnTop()) {
    isTold = true;
    return TellOfUpdate();
  }
  if (isDue || gClock.seconds < nextCheck) return;
  nextCheck = gClock.seconds + kPause;
  CDNUpdateChecker::StartCheck([](CDNUpdateCheckerResult result) { isDue = result == NeedUpdate; });
}
