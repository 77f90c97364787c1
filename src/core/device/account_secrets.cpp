// Names what belongs to an account.
#include "core/device/account_secrets.h"

#include <algorithm>
#include <cctype>
#include <regex>

#include "engine/device/web_requests.h"

Secrets& AccountSecrets() {
  static Secrets secrets;
  return secrets;
}

namespace {
struct Address {
  std::string scheme, host, port, path;   // no port: the scheme's own
};
}   // namespace
static std::optional<Address> Parse(const std::string& launcher) {
  static const std::regex form(R"((https?)://([^/:?#\\@\[]+|\[[^@\]]*\])(:\d+)?([^@]*?)/*)", std::regex::icase);
  std::smatch parts;
  if (!std::regex_match(launcher, parts, form)) return std::nullopt;
  Address address{parts[1], parts[2], parts[3], parts[4]};
  for (std::string* part : {&address.scheme, &address.host})
    std::transform(part->begin(), part->end(), part->begin(),
                   [](unsigned char letter) { return std::tolower(letter); });
  if (address.port == (address.scheme == "http" ? ":80" : ":443")) address.port.clear();
  return address;
}
// However it is written
static std::string Plain(const std::string& launcher) {
  const auto address = Parse(launcher);
  return address ? address->scheme + "://" + address->host + address->port + address->path : launcher;
}
// Servers on this machine take free ports, so all of them count as one; they hear nobody but its user.
constexpr const char* kHere = "here";
static std::string PlaceOf(const std::string& launcher) {
  return launcher.starts_with("http://") && IsTrustedUrl(launcher) ? kHere : Plain(launcher);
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
// What the same launcher was called. An operator who moves from http to https keeps his players; nothing that https has
// ever goes to http.
static std::string PlaceBefore(const Secrets::ByName& all, const std::string& place) {
  const List<std::string> known = KnownPlaces(all);
  const auto own = Parse(place);
  if (!own || known.Contains(place)) return "";
  List<std::string> unsafe;
  for (const std::string& one : known) {
    if (Plain(one) == place) return one;
    const auto other = Parse(one);
    if (other && other->host == own->host && other->scheme == "http") unsafe.push_back(one);
  }
  return own->scheme == "https" && unsafe.size() == 1 ? unsafe[0] : "";   // of several, nobody knows which
}

static std::string& NamesOf(Secrets::ByName& all, const std::string& place) {
  return all.try_emplace(kNames + place, all[kFirst] == place ? "" : "@" + place).first->second;
}
static void GiveNames(Secrets::ByName& all, const std::string& place) {
  const std::string before = PlaceBefore(all, place);
  const auto isFar = [](const std::string& one) { return one != kHere; };
  const bool isNew = before.empty() && isFar(place) && std::ranges::any_of(KnownPlaces(all), isFar);
  all.try_emplace(kFirst, place);
  std::string& names = NamesOf(all, place);
  if (isNew) all[kNewAddress + names] = "1";
  if (!before.empty()) std::swap(names, NamesOf(all, before));   // whoever comes back to http is new there
}

std::string AtThisLauncher(const std::string& name) {
  static std::string launcher, place;
  if (launcher != gLauncherUrl) {
    launcher = gLauncherUrl;
    place = PlaceOf(launcher);
  }
  if (place.empty()) return name;
  if (!AccountSecrets().Get(kNames + place))
    AccountSecrets().Change([at = place](Secrets::ByName& all) { GiveNames(all, at); });
  return name + *AccountSecrets().Get(kNames + place);
}
