// Announcements that run across the screen. They wait in Datas<Notices>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveNotice;
}
