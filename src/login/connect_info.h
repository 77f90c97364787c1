// Asks the launcher where the servers are, and what this client may do.
#pragma once
#include "core/callback.h"

inline std::string gLoginNotice, gNewestVersion;   // what it said last; may be empty
inline Notification<> OnConnectInfoDone;
std::string HttpArgs();   // what it is told of this client
void InitConnectInfo(Callback onSuccess, Callback onError);
