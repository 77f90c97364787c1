// The first week of a new captain: what is asked, and what it brings.
#pragma once
#include "engine/lang.h"

struct StdNew7DayStage;
struct StdTaskManage;

inline namespace NetDataReceiver_Depot {
inline Notification<> OnNewcomerWeekUpdate;   // of tasks or prizes

void OnSendToServerGuideTaskInfo();
void OnSendToServerGuideTaskReward(const StdTaskManage& task);
void OnSendToServerGuideTaskReward(const StdNew7DayStage& stage);
void SendToServerGuideDayReward(int day);
}
