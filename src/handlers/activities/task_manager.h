// Tasks of many features that the server keeps in one place. The row of a task (StdTaskManage) says whose it is.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServerTaskManagerUpdate;   // any of them: open screens draw themselves anew
// Of the main voyage: that task's prize was given, or that chapter was opened.
inline Notification<std::uint32_t> OnReceiveServerMainlineGuidanceTaskAward;

void SendToServerMainTasks();                                   // asks for all that are known
void SendToServerTaskManagerListSource(std::uint32_t source);   // those of one feature
void SendToServerTaskAward(std::uint32_t taskstdid);
void SendToServerSKIPTask(std::uint32_t taskstdid);
void SendToServerTaskLoad(const List<std::uint32_t>& list);
void SendToServerTaskStdIdList(const List<std::uint32_t>& tasks);   // asks for these, which screens show by themselves
}
