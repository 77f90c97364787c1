// The system lists whose each socket is: "0: 0100007F:8A3C 0100007F:1F90 01 0:0 0:0 0 1000 …".
#include "tools/standin/transport/neighbours.h"

#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <sstream>

#include "engine/lang.h"

namespace standin {

static std::string InTable(std::uint16_t port) { return ":" + NumberText(std::uint64_t(port), "X4"); }

static bool IsThisMachines(const in_addr& address) {   // no other one's can be bound
  const sockaddr_in place{.sin_family = AF_INET, .sin_addr = address};
  const int bound = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  const bool isHere = bind(bound, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0;
  close(bound);
  return isHere;
}

namespace {
enum class Owner { User, Other, Unknown };
}
// A datagram's socket may be connected elsewhere, or to nobody, so that its own port alone tells whose it is.
static Owner OwnerOf(const sockaddr_in& sender, std::uint16_t to, const std::string& protocol) {
  const std::string port = InTable(ntohs(sender.sin_port)),
                    address = NumberText(std::uint64_t(sender.sin_addr.s_addr), "X8");
  const bool isDatagram = protocol == "udp";
  Owner owner = Owner::Unknown;
  for (const std::string version : {"", "6"}) {
    std::ifstream table("/proc/net/" + protocol + version);
    for (std::string line; std::getline(table, line);) {
      std::istringstream words(line);
      std::string number, from, other, state, queues, timer, retries, timeout;
      uid_t user = 0;
      ino_t file = 0;   // none: it was closed, and counts as root's
      words >> number >> from >> other >> state >> queues >> timer >> retries >> user >> timeout >> file;
      const bool isFromThere = from.ends_with(address + port) || from.ends_with("00000000" + port);
      if (!words || !isFromThere || !(isDatagram || other.ends_with(InTable(to)))) continue;
      if (user != getuid() || !file) return Owner::Other;
      owner = Owner::User;
    }
  }
  return owner;
}

// Who is in none of the lists has gone already, and nobody knows whose he was. One that changes while it is read may
// leave somebody out, but hardly twice.
bool IsOfOtherUser(const sockaddr_in& sender, std::uint16_t to, const std::string& protocol) {
  Owner owner = OwnerOf(sender, to, protocol);
  if (owner == Owner::Unknown && IsThisMachines(sender.sin_addr)) owner = OwnerOf(sender, to, protocol);
  return owner == Owner::Other || (owner == Owner::Unknown && IsThisMachines(sender.sin_addr));
}

}   // namespace standin
