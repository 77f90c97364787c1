// Activities that open and close by a timetable: Datas<CycleActivities>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveRycleActivityListInfoCall;     // the timetable came
inline Notification<> OnReceiveRycleActivityInfoUpdateCall;   // a time in it changed
}
