// What opens the player's accounts, encrypted between runs. Each launcher's servers have accounts of their own, so that
// none of them learns what opens another one's.
#pragma once
#include "engine/device/secrets.h"

inline std::string gLauncherUrl;   // "http://127.0.0.1:8000"; set at the start

Secrets& AccountSecrets();                             // one for all, since each change writes the whole file
std::string AtThisLauncher(const std::string& name);   // under which something of an account is kept
// Kept there until he has read it: he has played at other launchers, and this may be one of them that moved.
constexpr const char* kNewAddress = "new";
