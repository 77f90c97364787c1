// Names what belongs to an account.
#include "core/device/account_secrets.h"

#include "engine/device/web_requests.h"

Secrets& AccountSecrets() {
  static Secrets secrets;
  return secrets;
}

// Servers on this machine take free ports, so all of them count as one; they hear nobody but its user.
static std::string PlaceOf(const std::string& launcher) {
  if (launcher.starts_with("http://") && IsTrustedUrl(launcher)) return "here";
  return launcher.ends_with('/') ? launcher.substr(0, launcher.size() - 1) : launcher;
}

// The first launcher's have plain names, as all had in earlier versions.
std::string AtThisLauncher(const std::string& name) {
  constexpr const char* kFirst = "launcher";
  const std::string place = PlaceOf(gLauncherUrl);
  if (place.empty()) return name;
  if (!AccountSecrets().Get(kFirst)) AccountSecrets().Set(kFirst, place);
  return AccountSecrets().Get(kFirst) == place ? name : name + "@" + place;
}
