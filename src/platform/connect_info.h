// Asks the launcher where the servers are, and what this client may do.
#pragma once
#include "core/callback.h"

inline std::string gLauncherUrl;                        // "http://127.0.0.1:8000"; set at the start
void FindLauncher();                                    // looks its addresses up, at the start
void InitConnectInfo(Callback onSuccess, Callback onError);
