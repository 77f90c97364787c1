// The device's way to the internet. Names of hosts are looked up by the sessions (net/session/resolve_host.h).
#pragma once
#include <string>

namespace GameUtil {
int GetNetWork();                           // 0: none, 1: cable or Wi-Fi
bool IsIpFormat(const std::string& text);   // a numeric address, of either kind
}
