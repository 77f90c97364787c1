#include "platform/launcher_url.h"

#include "core/device/game_prefs.h"
#include "engine/lang/parse.h"
#include "net/session/resolve_host.h"

// "http://play.example:8000" may have several addresses; others are used as they stand.
static List<std::string> HostAndPort() {
  const List<std::string> parts = Split(gLauncherUrl, ":");
  const bool isPlain =
      parts.size() == 3 && parts[0] == "http" && parts[1].starts_with("//") && ParseOrZero(parts[2]) > 0;
  return isPlain ? List<std::string>{parts[1].substr(2), parts[2]} : List<std::string>();
}
// What was looked up belongs to this launcher: another one is never asked in its place.
static std::string KeptAddresses() {
  const std::string kept = GamePrefs::GetStringValue(PrefsType_ServerIP), own = gLauncherUrl + "|";
  return kept.starts_with(own) ? kept.substr(own.size()) : "";
}
void FindLauncher() {
  const List<std::string> place = HostAndPort();
  if (place.empty()) return;
  ResolveHost::StartResolveDNS({.domainName = place[0],
                                .httpPort = ParseOrZero(place[1]),
                                .load = KeptAddresses,
                                .save = [](const std::string& ips) {
                                  GamePrefs::SetStringValue(PrefsType_ServerIP, gLauncherUrl + "|" + ips);
                                }});
}
std::string LauncherUrl() { return HostAndPort().empty() ? gLauncherUrl : ResolveHost::HttpURL(); }
