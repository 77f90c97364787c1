// Keeping and choosing the service's addresses.
#include "net/session/resolve_host.h"

#include "engine/lang/parse.h"
#include "net/transport/datagram.h"
#include "net/transport/name_lookup.h"

// Keeps a pool of server addresses and draws one at random for each request. StartResolveDNS comes
// first and fills the pool from the saved list or the fallback; Update replaces it once the lookup
// has a result. The address handed out stays in sHandedOut, so that the next request can strike it
// from the pool.
static ServiceSettings sSettings;
static std::optional<NameLookup> sLookup;
static List<std::string> sLeft;   // neither handed out nor given up
static std::string sHandedOut;

static void SetServerIps(const std::vector<std::string>& addresses) {
  std::string joined;
  for (const std::string& address : addresses) joined += (joined.empty() ? "" : "|") + address;
  // An empty result must neither overwrite the saved list nor empty the pool.
  if (joined.empty()) return;
  if (sSettings.save) sSettings.save(joined);
  sLeft.assign(addresses.begin(), addresses.end());
}

void ResolveHost::StartResolveDNS(ServiceSettings settings) {
  sSettings = std::move(settings);
  sLeft.clear();
  sHandedOut.clear();
  if (sSettings.load)
    for (const std::string& address : Split(sSettings.load(), "|"))
      if (!address.empty()) sLeft.push_back(address);
  if (sLeft.empty()) SetServerIps(sSettings.fallback);
  if (!sSettings.domainName.empty() && !sSettings.domainName.starts_with("https://"))
    sLookup.emplace(sSettings.domainName);
}

void ResolveHost::Update() {
  const auto addresses = sLookup ? sLookup->Result() : std::nullopt;
  if (!addresses) return;
  sLookup.reset();
  SetServerIps(*addresses);
}

std::string ResolveHost::GetServerIP() {
  // Asking again gives up the last address; with none left the result is empty.
  DisableCurUserIP();
  if (!sLeft.empty()) sHandedOut = sLeft[RandomNumber() % sLeft.size()];
  return sHandedOut;
}

void ResolveHost::DisableCurUserIP() {
  std::erase(sLeft, sHandedOut);
  sHandedOut.clear();
}

std::string ResolveHost::HttpURL() {
  if (sSettings.domainName.starts_with("https://")) return sSettings.domainName;
  // After the lookup each call draws anew and so gives up the address before.
  const std::string address = sLookup ? "" : GetServerIP();
  return Format("http://{0}:{1}", address.empty() ? sSettings.domainName : address, sSettings.httpPort);
}
