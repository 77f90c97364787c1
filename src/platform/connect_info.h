// Asks the launcher where the servers are, and what this client may do.
#pragma once
#include "core/callback.h"

inline std::string gLauncherUrl;                        // "http://127.0.0.1:8000"; set at the start
inline std::string gLoginNotice, gNewestVersion;        // what it said last; may be empty
inline Notification<> OnConnectInfoDone;
void FindLauncher();                                    // looks its addresses up, at the start
void InitConnectInfo(Callback onSuccess, Callback onError);
