// Other users of this machine reach its ports too, and these servers obey whoever talks to them.
#pragma once
#include <netinet/in.h>

#include <string>

namespace standin {
// Whether somebody else's program has sent this to a port of ours; protocol: "tcp" or "udp". Other machines aren't
// meant.
bool IsOfOtherUser(const sockaddr_in& sender, std::uint16_t to, const std::string& protocol);
}   // namespace standin
