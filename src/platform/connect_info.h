// Asks the launcher where the servers are, and what this client may do.
#pragma once
#include "core/callback.h"

void InitConnectInfo(Callback onSuccess, Callback onError);
