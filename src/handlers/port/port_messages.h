// What happened in the home port. The news are in Datas<PortMessages>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveNavalPortMessageAdd;
}
