// The system lists whose each socket is: "0: 0100007F:8A3C 0100007F:1F90 01 0:0 0:0 0 1000 …".
#include "tools/standin/transport/neighbours.h"

#include <unistd.h>

#include <fstream>
#include <sstream>

#include "engine/lang.h"

namespace standin {

static std::string InTable(std::uint16_t port) { return ":" + NumberText(std::uint64_t(port), "X4"); }

bool IsOfOtherUser(const sockaddr_in& sender, std::uint16_t to, const std::string& protocol) {
  const std::string port = InTable(ntohs(sender.sin_port)), nowhere = InTable(0),
                    address = NumberText(std::uint64_t(sender.sin_addr.s_addr), "X8");
  for (const std::string version : {"", "6"}) {
    std::ifstream table("/proc/net/" + protocol + version);
    for (std::string line; std::getline(table, line);) {
      std::istringstream words(line);
      std::string number, from, other, state, queues, timer, retries;
      uid_t user = 0;
      words >> number >> from >> other >> state >> queues >> timer >> retries >> user;
      const bool isFromThere = from.ends_with(address + port) || from.ends_with("00000000" + port),
                 isToHere = other.ends_with(InTable(to)) || (protocol == "udp" && other.ends_with(nowhere));
      if (words && isFromThere && isToHere) return user != getuid();
    }
  }
  return false;
}

}   // namespace standin
