// The long voyage: what its steps ask, give and bring. What is known stands in data/global/activities/period.h.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnPeriodChange;
inline Notification<std::uint32_t> OnPeriodEvent;            // of StdPeriodEvent: it begins
inline Notification<std::uint32_t, bool> OnPeriodEventEnd;   // whether it succeeded

void SendToServerGetPeriodActivityInfo();
void SendToServerGetPeriodActivityAwards(std::uint32_t period, std::uint32_t step);
void SendToServerPeriodActivityEvent(std::uint32_t period, std::uint32_t event, std::uint32_t choice);
void SendToServerNotHaveAwardEvent(std::uint32_t period, std::uint32_t step);   // the next event
void SendToServerGetTaskAwards(std::uint32_t period, std::uint32_t step);       // of all that is done
}
