// Where the launcher is, which tells where the game's servers are. It is the store of some platforms, too.
#pragma once
#include <string>

inline std::string gLauncherUrl;   // "http://127.0.0.1:8000"; set at the start
void FindLauncher();               // looks its addresses up, at the start
std::string LauncherUrl();         // with the address that was found
