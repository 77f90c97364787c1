// Friends who are more than that: comrades, partners (feres) and best friends. One asks, the other answers; what ends
// has to wait for a while. They go by their role ids and stand in Datas<Companions>(). `type`: ERelationShip.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveCompanionList;   // any relation or request has changed
inline Notification<> OnDelegateReceiveCompanionTaskStatus, OnDelegateReceiveCompanionLog;

void SendToServerCompanionApply(const std::string& role, int type);
void SendToServerCompanionCancel(const std::string& role);
void SendToServerCompanionAccept(const std::string& role, int type);
void SendToServerCompanionRefuse(const std::string& role);
void SendToServerCompanionRelieve(const std::string& role, int type);   // ends it, after a while
void SendToServerCompanionRelieveComp(const std::string& role);         // at once
void SendToServerCompanionCancelRelieve(const std::string& role);
void EndPartnershipWhenDue();   // in every frame: the client reports a partnership whose time is over

// Intimacy, a gift between partners
void SendToServerCompanionSendIntimacy(const std::string& role, std::uint32_t count, const std::string& message);
void SendToServerCompanionReceiveIntimacy(const std::string& role);
void SendToserverCompanionLog();

void SendToServerCompanionTaskReward(const std::string& role, std::uint32_t taskId);
}
