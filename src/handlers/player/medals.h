// The wall of medals and honours. They go by their rows in the rules and stand in Datas<Medals>().
#pragma once
#include "engine/lang.h"

enum class HonorChange { None, Activated, Deactivated, Lit, Updated };

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServerUPDATE_MEDALUILogic;
inline Notification<HonorChange> OnReceiveServerHONOR_UPDATEUILogic;

void OnSendToServerMEDAL_LIST();
void OnSendToServerHONOR_LIST();
void OnSendToServerHONOR_LIGHT(std::uint32_t honor);
void OnSendToServerHONOR_ACTIVE(std::uint32_t honor, bool isActive);
}
