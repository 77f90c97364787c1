// Asks the system.
#include "core/device/network.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>

// The loopback runs even without a network, so it must not count. An interface may have no
// address, hence the check before its family is read.
static bool LeadsOut(const ifaddrs& way) {
  const bool isUp = (way.ifa_flags & IFF_RUNNING) && !(way.ifa_flags & IFF_LOOPBACK);
  return isUp && way.ifa_addr && (way.ifa_addr->sa_family == AF_INET || way.ifa_addr->sa_family == AF_INET6);
}
int GameUtil::GetNetWork() {
  ifaddrs* ways = nullptr;
  if (getifaddrs(&ways) != 0) return 0;
  int found = 0;
  // One way out is enough, and the result stays 0 or 1.
  for (const ifaddrs* way = ways; way; way = way->ifa_next) found |= LeadsOut(*way);
  freeifaddrs(ways);
  return found;
}
bool GameUtil::IsIpFormat(const std::string& text) {
  // Large enough for either kind: an IPv4 address fills only its first 4 bytes.
  in6_addr address;
  return inet_pton(AF_INET, text.c_str(), &address) == 1 || inet_pton(AF_INET6, text.c_str(), &address) == 1;
}
