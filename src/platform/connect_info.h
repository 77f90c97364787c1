// Asks the launcher where the servers are, and what this client may do.
#pragma once
#include "core/callback.h"

inline std::string gLauncherUrl;                   // "http://127.0.0.1:8000"; set at the start
inline std::string gLoginNotice, gNewestVersion;   // what it said last; may be empty
inline Notification<> OnConnectInfoDone;
void FindLauncher();         // looks its addresses up, at the start
std::string LauncherUrl();   // with the address that was found
std::string HttpArgs();      // what it is told of this client
void InitConnectInfo(Callback onSuccess, Callback onError);
