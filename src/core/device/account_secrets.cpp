// Names what belongs to an account.
#include "core/device/account_secrets.h"

#include <algorithm>
#include <cctype>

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

static std::string HostOf(const std::string& place) {
  const std::size_t start = place.find("//");
  if (start == place.npos || place.find('@') != place.npos) return "";   // what stands before an "@" is no host
  std::string host = place.substr(start + 2);
  host.resize(std::min(host.size(), host.find_first_of("/:?#\\", host.starts_with('[') ? host.find(']') : 0)));
  std::transform(host.begin(), host.end(), host.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return host;
}

// "launcher" tells the first one, whose things have plain names, as all had in earlier versions. Others' are called
// "guest@https://play.example", unless "names@https://play.example" tells something else to put behind.
constexpr const char *kFirst = "launcher", *kNames = "names@";

static List<std::string> KnownPlaces(const Secrets::ByName& all) {
  List<std::string> places;
  for (const auto& [name, secret] : all) {
    const std::size_t at = name.find('@');
    const std::string place = name == kFirst ? secret : at == name.npos ? "" : name.substr(at + 1);
    if (!place.empty() && !places.Contains(place)) places.push_back(place);
  }
  return places;
}
// An operator who moves from http to https keeps his players. Nothing that https has ever goes to http.
static std::string PlaceBefore(const Secrets::ByName& all, const std::string& place) {
  List<std::string> places = KnownPlaces(all);
  const std::string host = HostOf(place);
  if (!place.starts_with("https://") || host.empty() || places.Contains(place)) return "";
  std::erase_if(places, [&](const std::string& one) { return !one.starts_with("http://") || HostOf(one) != host; });
  return places.size() == 1 ? places[0] : "";   // of several, nobody knows which
}

static std::string& NamesOf(Secrets::ByName& all, const std::string& place) {
  return all.try_emplace(kNames + place, all[kFirst] == place ? "" : "@" + place).first->second;
}
static void GiveNames(Secrets::ByName& all, const std::string& place) {
  const std::string before = PlaceBefore(all, place);
  all.try_emplace(kFirst, place);
  std::string& names = NamesOf(all, place);
  if (!before.empty()) std::swap(names, NamesOf(all, before));   // whoever comes back to http is new there
}

std::string AtThisLauncher(const std::string& name) {
  const std::string place = PlaceOf(gLauncherUrl);
  if (place.empty()) return name;
  if (!AccountSecrets().Get(kNames + place))
    AccountSecrets().Change([=](Secrets::ByName& all) { GiveNames(all, place); });
  return name + *AccountSecrets().Get(kNames + place);
}
