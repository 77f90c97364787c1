// The system lists whose each socket is: "0: 0100007F:8A3C 0100007F:1F90 01 0:0 0:0 0 1000 …".
#include "tools/standin/transport/neighbours.h"

#include <unistd.h>

#include <fstream>
#include <sstream>

#include "engine/lang.h"

namespace standin {

static std::string InTable(std::uint16_t port) { return ":" + NumberText(std::uint64_t(port), "X4"); }

// A datagram's socket may be connected elsewhere, or to nobody, so that its own port alone tells whose it is.
bool IsOfOtherUser(const sockaddr_in& sender, std::uint16_t to, const std::string& protocol) {
  const std::string port = InTable(ntohs(sender.sin_port)),
                    address = NumberText(std::uint64_t(sender.sin_addr.s_addr), "X8");
  const bool isDatagram = protocol == "udp", isHere = ntohl(sender.sin_addr.s_addr) >> 24 == IN_LOOPBACKNET;
  bool isOwn = false;
  for (const std::string version : {"", "6"}) {
    std::ifstream table("/proc/net/" + protocol + version);
    for (std::string line; std::getline(table, line);) {
      std::istringstream words(line);
      std::string number, from, other, state, queues, timer, retries;
      uid_t user = 0;
      words >> number >> from >> other >> state >> queues >> timer >> retries >> user;
      const bool isFromThere = from.ends_with(address + port) || from.ends_with("00000000" + port);
      if (!words || !isFromThere || !(isDatagram || other.ends_with(InTable(to)))) continue;
      if (user != getuid()) return true;
      isOwn = true;
    }
  }
  return isDatagram && isHere && !isOwn;   // it's gone already, and nobody knows whose it was
}

}   // namespace standin
