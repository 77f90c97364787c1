// Where the launcher is, which tells where the game's servers are. It is the store of some platforms, too.
#pragma once
#include "core/device/account_secrets.h"

void FindLauncher();         // looks its addresses up, at the start
std::string LauncherUrl();   // with the address that was found
